import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { identityOf } from '#/rules/habits/habit';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { showToast } from '#/services/toast';
import { toggleHabit } from '#/state/actions/habits';
import type { AppState } from '#/state/running';

/** Marks a habit as done or not done, with a message about the streak. */
export function tickHabit(app: AppState, habit: Habit): void {
  const ticked = toggleHabit(app, habit.id);
  if (!ticked) return;
  const identity = identityOf(habit);
  const title = identity ? t('habits.vote.identityTitle', { identity }) : t('habits.vote.genericTitle');
  showToast({
    tone: 'success',
    icon: ticked.froze ? 'snow' : 'checkmark-circle',
    title: `${title} ${textOr(habit.celebration) || '✨'}`,
    message: ticked.froze
      ? t('habits.vote.frozeNote', { count: ticked.freezesLeft })
      : t('habits.vote.encourage', { name: seedDisplayName(habit) || t('habits.unnamed') }),
  });
}
