import { StyleSheet } from 'react-native';
import { t } from '#/i18n/t';
import { panicMayBeMore } from '#/rules/therapy/screening';
import { callNumber } from '#/services/open';
import { bodyCare } from '#/services/therapy/store';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Words } from '#/ui/text/Words';
import { useCrisisLines } from '#/ui/useCrisisLines';

/** What was told that can feel like a panic attack; null where nothing speaks against an exercise at once. */
export function usePanicDoubt() {
  const { stop } = useStored(bodyCare);
  return panicMayBeMore(stop?.told, useApp().limits);
}

/** Stands beside every exercise for a panic attack, because a heart attack can feel like one. A tap calls for help. */
export function ChestPain() {
  const { emergency } = useCrisisLines();
  const words = emergency
    ? t('meditation.chest.ask', { number: emergency })
    : t('meditation.chest.askAnywhere');
  return (
    <Tappable
      accessibilityLabel={words}
      onPress={emergency ? () => void callNumber(emergency) : undefined}
      style={styles.line}
    >
      <Words as="h4" center maxFontSizeMultiplier={1.1}>
        {words}
      </Words>
    </Tappable>
  );
}

/** Comes before such an exercise for whoever has told of pain in the chest, or of what may be a clot. */
export function ChestQuestion({ onGoOn }: { onGoOn: () => void }) {
  const { emergency } = useCrisisLines();
  const about = usePanicDoubt() === 'breath' ? 'breath' : 'chest';
  return (
    <>
      <Words as="h2" center>
        {t(`meditation.${about}.told`)}
      </Words>
      <Words center>{t(`meditation.${about}.why`)}</Words>
      {emergency ? (
        <PrimaryButton
          tone="white"
          leadingIcon="call"
          title={t('therapy.blocked.call', { number: emergency })}
          onPress={() => void callNumber(emergency)}
        />
      ) : null}
      <PrimaryButton variant="ghost" title={t(`meditation.${about}.goOn`)} onPress={onGoOn} />
    </>
  );
}

const styles = StyleSheet.create({ line: { minHeight: 44, justifyContent: 'center' } });
