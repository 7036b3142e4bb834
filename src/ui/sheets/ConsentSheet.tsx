import { t } from '#/i18n/t';
import { aiConsent } from '#/services/ai/consent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ExplainedSheet, type Opened } from './ExplainedSheet';

/** Explains what the AI reads of the user's days, and asks for their yes. Nothing of it is sent before. */
export const ConsentSheet = ({ onAgreed, ...opened }: Opened & { onAgreed?: () => void }) => (
  <ExplainedSheet
    {...opened}
    title={t('coach.consent.title')}
    body={t('coach.consent.body')}
    icon="checkmark-circle-outline"
    points={[t('coach.consent.b1'), t('coach.consent.b2'), t('coach.consent.b3')]}
  >
    <PrimaryButton
      size="lg"
      fullWidth
      leadingIcon="checkmark"
      title={t('coach.consent.accept')}
      onPress={() => {
        void aiConsent.set(true);
        opened.onClose();
        onAgreed?.();
      }}
    />
    <PrimaryButton variant="ghost" fullWidth title={t('coach.consent.notNow')} onPress={opened.onClose} />
  </ExplainedSheet>
);
