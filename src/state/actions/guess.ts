import { dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { withoutIllness } from '#/rules/mood/toldNews';
import { navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import type { AppState } from '../running';

/**
 * Lets somebody correct what only their notes say. Who is well says so; of a pregnancy or an eating disorder the questions about
 * health ask, and a no takes it back.
 */
export async function correctGuess(app: AppState): Promise<void> {
  if (app.limits.seeming.includes('unwell')) {
    const isWell = await chooseOption({
      title: t('profile.guessed.title'),
      message: t('profile.guessed.body'),
      icon: 'medkit-outline',
      options: [{ label: t('profile.guessed.well'), tone: 'primary', value: true }],
    });
    if (!isWell) return;
    const today = dayKey();
    app.setToldNews((told) => withoutIllness(told, today));
  }
  if (app.limits.isGuessed) navigate('MiPlanIntake', { round: 'fasting', tellsOnly: true });
}
