import { useState } from 'react';
import { t } from '#/i18n/t';
import { firstNameOf } from '#/rules/coach/person';
import { canShareReflection, type ShareStage, shareReflection } from '#/services/coach/shareReflection';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { PillButton } from '#/ui/buttons/PillButton';

/** Shares a reflection as a link that everybody can open. */
export function ShareReflectionButton({ text, audioUri }: { text: string; audioUri?: string }) {
  const app = useApp();
  const [stage, setStage] = useState<ShareStage | null>(null);
  if (!text.trim() || !canShareReflection(audioUri)) return null;

  async function share() {
    if (stage) return;
    setStage('audio');
    const result = await shareReflection(text, { name: firstNameOf(app), audioUri, onStage: setStage });
    setStage(null);
    if (result.ok) {
      if (result.isCopied) showToast({ tone: 'success', message: t('coach.share.copied') });
      return;
    }
    const { reason } = result;
    showToast({
      title: t('coach.share.dialog'),
      tone: reason === 'cap' ? 'info' : 'error',
      message: t(reason === 'cap' || reason === 'tts' ? `coach.share.${reason}` : 'coach.share.failed'),
    });
  }

  return (
    <PillButton
      icon={stage ? 'hourglass-outline' : 'share-social-outline'}
      title={t(`coach.share.${stage ?? 'idle'}`)}
      label={t('coach.share.label')}
      onPress={() => void share()}
    />
  );
}
