import { addDays, type DayKey, dayKey, weekdayIndex } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import type { EventLike } from '#/rules/agenda/calendar';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { isAtWork } from './day';

const WEEK_OF_NIGHTS = anyWord(
  '(de )?noches? (toda )?(la|esta) semana|(esta|toda la) semana (\\w+ ){0,3}(noches?|turno de noche)|semana de noches?',
  '(nights?|night shifts?|graveyards?) (all|this) week|(this|all) week (\\w+ ){0,4}(nights|night shifts?)|(a |my )?week of nights',
);
const IS_OVER = anyWord(
  'que viene|proxima|pasada|tuve|he (tenido|hecho|dormido)|hice|dormi\\w*|duerm\\w+|sueno|llor\\w+|next|last|had|did|done|slept|sleep\\w*|cried|awake',
);

const tellsNights = rememberFor((written: Written) =>
  textsOf(written).some((text) =>
    fold(text)
      .split(/[.!?;\n]+/)
      .some((said) => WEEK_OF_NIGHTS.test(said) && !IS_OVER.test(said)),
  ),
);

type Records = KnownByName & {
  agenda?: readonly EventLike[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
};

const [NIGHT_BEGINS, NIGHT_ENDS] = [21, 7];

/** Whether somebody works at this hour, by their agenda, or because they have written that all nights of this week are shifts. */
export function worksAt(records: Records, when: Date): boolean {
  const { agenda = [], journal = [], mood = [] } = records;
  if (isAtWork(agenda, when)) return true;
  const hour = when.getHours();
  if (hour < NIGHT_BEGINS && hour >= NIGHT_ENDS) return false;
  const evening: DayKey = hour < NIGHT_ENDS ? addDays(dayKey(when), -1) : dayKey(when);
  return Array.from({ length: weekdayIndex(evening) + 1 }, (_, ago) => addDays(evening, -ago)).some((day) =>
    writtenOn(journal, mood, day).some(
      (note) => tellsNights(note) && textsOf(note).every((text) => whoseIs(text, records) === 'mine'),
    ),
  );
}
