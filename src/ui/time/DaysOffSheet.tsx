import { type DayKey, dayKey, mondayOf } from '#/core/days';
import { needsInitialAsk, needsWeeklyAsk } from '#/rules/freeday/freeTime';
import { useApp } from '#/state/app';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useKept } from '#/ui/useKept';
import { DaysOffQuestion, daysOffTitle } from './DaysOffCard';

/** The question for the days off in the week of a day, as a sheet, for screens that need the answer. */
export function DaysOffSheet({
  visible,
  day = dayKey(),
  onClose,
}: {
  visible: boolean;
  day?: DayKey;
  onClose: () => void;
}) {
  const { freeTime } = useApp();
  const isThisWeek = mondayOf(day) === mondayOf(dayKey());
  const due = needsInitialAsk(freeTime)
    ? 'first'
    : isThisWeek && needsWeeklyAsk(freeTime)
      ? 'weekly'
      : 'edit';
  // The answer changes which question is due; the old one stays until the sheet has closed.
  const question = useKept(visible ? due : null) ?? due;
  return (
    <BottomSheet visible={visible} onClose={onClose} title={daysOffTitle(question)}>
      <DaysOffQuestion key={question} question={question} day={day} onDone={onClose} />
    </BottomSheet>
  );
}
