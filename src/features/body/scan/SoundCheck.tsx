import { useEffect, useState } from 'react';
import { t } from '#/i18n/t';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { sayScan, setScanVoice, stopScanVoice } from './voice';

/** Checks whether the user can hear the instructions from where they will stand. */
export function SoundCheck({ onDone }: { onDone: (state: 'heard' | 'dismissed') => void }) {
  const [isFailed, setFailed] = useState(false);
  const speak = () => void sayScan('no-person', { urgent: true }).then((end) => setFailed(end === 'failed'));
  // biome-ignore lint/correctness/useExhaustiveDependencies: it speaks once without a tap
  useEffect(() => {
    const timer = setTimeout(speak, 350);
    return () => {
      clearTimeout(timer);
      stopScanVoice();
    };
  }, []);
  return (
    <Hill>
      <Words as="displayMedium">{t('bodyScan.sound.title')}</Words>
      <Words as="bodyLarge">{t(isFailed ? 'bodyScan.sound.failed' : 'bodyScan.sound.why')}</Words>
      {!isFailed && (
        <PrimaryButton tone="white" title={t('bodyScan.sound.yes')} onPress={() => onDone('heard')} />
      )}
      {!isFailed && <PrimaryButton variant="secondary" title={t('bodyScan.sound.again')} onPress={speak} />}
      <PrimaryButton
        variant="secondary"
        title={t('bodyScan.sound.no')}
        onPress={() => {
          setScanVoice(false);
          onDone('dismissed');
        }}
      />
    </Hill>
  );
}
