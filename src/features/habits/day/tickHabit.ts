import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { identityOf } from '#/rules/habits/habit';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { isUnfit } from '#/rules/habits/unfit';
import { showToast } from '#/services/toast';
import { toggleHabit } from '#/state/actions/habits';
import type { AppState } from '#/state/running';

/** Marks a habit as done or not done, with a message about the streak. */
export function tickHabit(app: AppState, habit: Habit): void {
  const ticked = toggleHabit(app, habit.id);
  if (!ticked) return;
  const done = t('habits.vote.encourage', { name: seedDisplayName(habit) || t('habits.unnamed') });
  // Nobody is cheered on to what would harm them, nor on the day of a funeral.
  if (app.dayNow.isHard || isUnfit(seedDisplayName(habit), app.limits)) {
    showToast({ tone: 'success', title: done });
    return;
  }
  const identity = identityOf(habit);
  const title = identity ? t('habits.vote.identityTitle', { identity }) : t('habits.vote.genericTitle');
  showToast({
    tone: 'success',
    icon: ticked.froze ? 'snow' : 'checkmark-circle',
    title: `${title} ${textOr(habit.celebration) || '✨'}`,
    message: ticked.froze ? t('habits.vote.frozeNote', { count: ticked.freezesLeft }) : done,
  });
}
