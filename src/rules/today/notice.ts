import { addDays, type DayKey, dayKey, parseDay } from '#/core/days';
import { plain } from '#/core/text';
import { NOTICE } from '#/data/mood/whatIsGone';
import { parseNaturalDateTime } from '#/rules/agenda/naturalDate';
import { MOURNING } from '#/rules/mood/toldNews';

const CLAUSES = /[.,;!?\n]+/;
/** "Two weeks’ notice" is over in two weeks. */
const LENGTH =
  /[\p{L}\d]+ (?:(?:weeks?|months?)(?=.* notice)|(?:d[ií]as|semanas?|mes(?:es)?) (?=de preaviso))/iu;

/** The last day on which somebody goes to the job that they have lost: that of the news, or "My last day is Friday". */
export function lastDayOf({ on, text }: { on: DayKey; text: string }): DayKey {
  const notice = text.split(CLAUSES).find((clause) => NOTICE.test(plain(clause)));
  if (!notice) return on;
  const said = notice.replace(LENGTH, (length) => `${length.endsWith(' ') ? 'en' : 'in'} ${length}`);
  const { date } = parseNaturalDateTime(said, { now: parseDay(on)! });
  const last = date && dayKey(date);
  return last && last > on ? last : addDays(on, MOURNING);
}
