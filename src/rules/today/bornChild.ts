import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import { rememberDays, rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import { ALSO_AFTER_BIRTH, ONLY_UNTIL_BIRTH } from '#/data/habits/childToCome';
import { TO_UNDO } from '#/data/mood/whoIsGone';
import { toldOn } from '#/rules/mood/talks';
import { tellsBirth, tellsPregnancy } from '#/rules/profile/toldInNotes';
import type { Notes } from './notesAbout';

// After a birth nobody counts kicks, nor goes to the class that prepares for it.

/** By then they may expect another one. */
const DAYS_SINCE = 180;

const lastBirth = rememberDays(
  (journal: Notes['journal'], mood: Notes['mood'], toldNews: Notes['toldNews'], day: DayKey) => {
    const notes = lastDays(day, DAYS_SINCE).flatMap((on) =>
      toldOn({ journal, mood, toldNews }, on).map((written) => ({ on, written })),
    );
    const at = notes.findLastIndex(({ written }) => tellsBirth(written));
    const born = notes[at];
    // The child of a friend, as it turns out.
    const goesOn = notes.slice(at + 1).some(({ written }) => tellsPregnancy(written));
    return born && !goesOn ? born.on : null;
  },
);

const endsWithBirth = rememberText((title: string): boolean => {
  const said = fold(title);
  return ONLY_UNTIL_BIRTH.test(said) && ![ALSO_AFTER_BIRTH, TO_UNDO].some((words) => words.test(said));
});

/** Whether something was noted for a pregnancy, and the child is here. */
export function isOfPastPregnancy(
  { title, createdAt }: { title: string; createdAt?: string | number | null },
  { journal = [], mood = [], toldNews }: Notes,
  day: DayKey,
): boolean {
  if (!endsWithBirth(title)) return false;
  const born = lastBirth(journal, mood, toldNews, day);
  return born !== null && (dayOf(createdAt) ?? addDays(born, -1)) <= born;
}
