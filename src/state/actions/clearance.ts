import { t } from '#/i18n/t';
import { ownConditions } from '#/rules/profile/health';
import type { WorkoutSession } from '#/rules/training/record';
import { needsClearance } from '#/rules/training/spare';
import { chooseOption } from '#/services/optionSheet';
import { bodyCare, trainingCleared } from '#/services/therapy/store';
import type { AppState } from '../app';

/**
 * Asks somebody with an ill heart whether their doctor allows a workout that strains it. Until then a walk is what does
 * them good.
 */
export async function whatToTrain(
  app: AppState,
  session: WorkoutSession,
): Promise<'planned' | 'walk' | null> {
  const { limits, toldOfBody: told, profile, mayWalk } = app;
  if (!needsClearance(session, { care: bodyCare.peek(), told, limits, age: profile?.age })) return 'planned';
  const known = JSON.stringify(ownConditions(app));
  if ((await trainingCleared.get()) === known) return 'planned';
  const chosen = await chooseOption({
    title: t('exercise.clearance.title'),
    message: t(mayWalk ? 'exercise.clearance.body' : 'exercise.session.gentle'),
    icon: 'medkit-outline',
    options: [
      ...(mayWalk
        ? [{ label: t('exercise.clearance.walk'), icon: 'walk', tone: 'primary', value: 'walk' } as const]
        : []),
      { label: t('exercise.clearance.given'), value: 'planned' as const },
    ],
  });
  if (chosen === 'planned') await trainingCleared.set(known);
  return chosen;
}
