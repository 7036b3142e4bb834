import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Words } from '#/ui/text/Words';

/** Without these values the energy target can't be computed. */
const NEEDED = ['sex', 'age', 'heightCm', 'weightKg'] as const;

/** Lists the values that the profile needs for the energy target, with a button that opens it. For use on a hill. */
export function EnergyMissing() {
  const { profile } = useApp();
  const missing = NEEDED.filter((fact) => !profile?.[fact]);
  const what = listed(missing.map((fact) => t(`profile.you.lacks.${fact}`)));
  return (
    <>
      <Words as="h2" role="heading" aria-level={2}>
        {t('profile.you.missing', { what, count: missing.length })}
      </Words>
      <PrimaryButton
        tone="white"
        title={t('profile.you.complete')}
        onPress={() => navigate('Profile')}
        style={{ alignSelf: 'flex-start' }}
      />
    </>
  );
}
