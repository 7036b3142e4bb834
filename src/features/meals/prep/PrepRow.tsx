/*
 * Turns one cooking session into a list row that opens its detail screen. The finished steps are
 * counted first, because that count helps decide whether the session is complete, and completion
 * then chooses the note, the checkmark and whether a progress bar may appear.
 */
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { doneCount, fmtMins, sumStepMinutes } from '#/rules/meals/prep';
import type { MealPrepPlan } from '#/rules/meals/record';
import { navigate } from '#/services/navigation';
import { useAccentColours } from '#/ui/accent';
import { Tally } from '#/ui/charts/Progress';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';

/** A cooking session in a list: its length, its dishes and its progress. */
export function PrepRow({ prep }: { prep: MealPrepPlan }) {
  const { ink } = useAccentColours();
  const { id, title, steps, dishes, totalMinutes } = prep;
  const done = doneCount(steps);
  // A session without steps has 0 of 0 done, so the length check keeps it from counting as
  // complete unless `prep.done` is set.
  const isComplete = prep.done || (steps.length > 0 && done === steps.length);
  // A total of 0 or none falls back to the sum of the steps.
  const note = facts(
    fmtMins(totalMinutes || sumStepMinutes(steps)),
    dishes.length > 0 && t('mealPrep.row.dishes', { count: dishes.length }),
    isComplete
      ? formatDate(prep.createdAt) || t('mealPrep.row.complete')
      : steps.length > 0 && t('mealPrep.row.steps', { done, count: steps.length }),
  );
  return (
    <Thing
      icon="fast-food"
      title={title}
      note={note}
      done={isComplete}
      label={`${title}. ${note}`}
      onPress={() => navigate('MealPrepDetail', { prepId: id! })}
      trailing={isComplete ? <Icon name="checkmark" size={22} color={ink} /> : undefined}
    >
      {!isComplete && done > 0 && (
        <Tally done={done} total={steps.length} height={6} style={{ marginTop: 8, maxWidth: 220 }} />
      )}
    </Thing>
  );
}
