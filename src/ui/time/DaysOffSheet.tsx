import { needsInitialAsk, needsWeeklyAsk } from '#/rules/freeday/freeTime';
import { useApp } from '#/state/app';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useKept } from '#/ui/useKept';
import { DaysOffQuestion, daysOffTitle } from './DaysOffCard';

/** The question for the days off as a sheet, for screens that need the answer. */
export function DaysOffSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { freeTime } = useApp();
  const due = needsInitialAsk(freeTime) ? 'first' : needsWeeklyAsk(freeTime) ? 'weekly' : 'edit';
  // The answer changes which question is due; the old one stays until the sheet has closed.
  const question = useKept(visible ? due : null) ?? due;
  return (
    <BottomSheet visible={visible} onClose={onClose} title={daysOffTitle(question)}>
      <DaysOffQuestion key={question} question={question} onDone={onClose} />
    </BottomSheet>
  );
}
