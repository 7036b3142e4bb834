import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { capitalise, fold } from '#/core/text';
import { NUMBERS_SAID } from '#/data/agenda/dateWords';
import { isDone } from '#/rules/agenda/alreadyDone';
import { daysOf, readMoment } from '#/rules/agenda/naturalDate';
import { phrase, readPhrases } from '#/rules/agenda/phrases';
import { isMedicineTaken, readEnd, readSeries, SEVERAL_A_DAY } from '#/rules/agenda/seriesReading';
import { readTime } from '#/rules/agenda/timeReading';
import { isForPet } from '#/rules/agenda/titles';
import { AS_NEEDED, type Rhythm, rhythmSaid } from '#/rules/health/medicationTimes';

/** A medicine that is taken several times a day, as its form has it. */
export type SaidCourse = {
  name: string;
  dose: string;
  rhythm: Rhythm;
  durationDays: number | null;
  startDate: DayKey | null;
  notes: string;
};

const DOSE = phrase(
  '\\d+(?:[.,]\\d+)? ?(?:mg|mcg|ml|g|ui|iu|gotas|drops|comprimidos?|capsulas?|tablets?|puffs?|pastillas?(?= de ))',
);
/** "Mañana y noche": with a medicine that isn't tomorrow. */
const PARTS_OF_DAY = phrase(
  '(?:por la )?manana(?<third>,? (?:y )?(?:por la )?(?:mediodia|tarde))? y (?:por la )?noche|(?:in the )?morning(?<noon>,? (?:and )?(?:noon|afternoon))?,? and (?:at )?(?:night|evening)',
);
const WITH_FOOD = phrase(
  '(?:con|despues de|antes de) (?:la |las |cada )?comidas?|(?:with|after|before) (?:food|meals|each meal)',
);
/** Nobody is reminded of what is only taken against a pain. */
const NEEDED = phrase(
  'si (?:me |le |te )?(?:duele|hay|tengo|tiene|fiebre|dolor|lo necesit[oa]|es necesario|hace falta)(?: (?:dolor|fiebre|mucho))?|(?:if|when|as) needed|if (?:necessary|(?:there is |i have |in )?(?:pain|fever)|it hurts)|a demanda',
);
const VERB = /^(?:tomar(?:me|se)?|take)\s+(?:(?:el|la|los|las|un|una|my|the|a)\s+)?/i;

const MOST_TIMES = 6;

/**
 * "Amoxicilina cada 8 horas durante 7 días", "pills at 8am and 8pm". An event comes once a day at most, so such a course
 * belongs to the medicines. Null for anything else.
 */
export function readMedicineCourse(sentence: string, now: Date): SaidCourse | null {
  // An animal's medicines stand on its own page.
  if (!isMedicineTaken(fold(sentence)) || isDone(sentence) || isForPet(sentence, [])) return null;
  const phrases = readPhrases(sentence);
  const often =
    phrases.take(SEVERAL_A_DAY, ({ hours, times, twice, said }) => {
      const many = (count?: string) => NUMBERS_SAID[count!] ?? Number(count);
      return hours
        ? { said, everyHours: many(hours), timesPerDay: null }
        : { said, everyHours: null, timesPerDay: twice ? 2 : many(times) };
    }) ??
    phrases.take(PARTS_OF_DAY, ({ third, noon, said }) => ({
      said,
      everyHours: null,
      timesPerDay: third || noon ? 3 : 2,
    }));
  const needed = often && phrases.take(NEEDED, ({ said }) => said);
  const dose = phrases.take(DOSE, ({ said }) => said) ?? '';
  const withFood = phrases.take(WITH_FOOD, () => true) ?? false;
  const days = { now, weekday: (ahead: number) => ahead };
  const series = readSeries(phrases, now);
  // Medicines have no weekdays.
  if (series && (series.freq !== 'daily' || series.interval > 1)) return null;
  const end = readEnd(phrases, daysOf(days), true);
  const { day, time } = readMoment(phrases, days, true);
  const times = time ? [time] : [];
  while (times.length && times.length < MOST_TIMES) {
    const next = readTime(phrases, { daysAhead: 1 });
    if (!next) break;
    times.push(next);
  }
  if (!often && times.length < 2) return null;
  const first = day ? dayKey(day.date) : dayKey(now);
  const last = end?.(first).until?.slice(0, 10);
  // "Medicinas de mamá: rosa a las 8, blanca a las 20"
  const [name, ...notes] = phrases
    .title()
    .replace(VERB, '')
    .split(/[\s,;:.(]+(?:(?:y|and)(?=\s|$))?(?:\s*[,;:.)]|$)|[,;:.(]\s*/i)
    .map((part) => part.trim())
    .filter(Boolean);
  return {
    name: capitalise(name ?? ''),
    notes: [...notes, ...(needed ? [`${often.said} ${needed}`] : [])].join(', '),
    dose,
    rhythm: needed
      ? AS_NEEDED
      : rhythmSaid({
          everyHours: often?.everyHours ?? null,
          timesPerDay: often ? often.timesPerDay : times.length,
          withFood,
          times: times.map(({ hour, minute }) => ({ hour: hour % 24, minute, notifId: null })),
        }),
    durationDays: last ? daysBetween(first, last) + 1 : null,
    startDate: day ? first : null,
  };
}
