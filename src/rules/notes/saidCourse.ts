import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { capitalise, fold } from '#/core/text';
import { HOUR_OF_PART, NUMBERS_SAID } from '#/data/agenda/dateWords';
import { isMedicineName, isOnlyMedicine } from '#/data/health/medicines';
import { isDone } from '#/rules/agenda/alreadyDone';
import { daysOf, readMoment } from '#/rules/agenda/naturalDate';
import { phrase, readPhrases } from '#/rules/agenda/phrases';
import { isMedicineTaken, readEnd, readSeries, SEVERAL_A_DAY } from '#/rules/agenda/seriesReading';
import { readTime } from '#/rules/agenda/timeReading';
import { isForPet } from '#/rules/agenda/titles';
import { usualHours } from '#/rules/agenda/usualHours';
import { AS_NEEDED, type Rhythm, rhythmSaid } from '#/rules/health/medicationTimes';

/** A medicine that is taken every day, as its form has it. */
export type SaidCourse = {
  name: string;
  dose: string;
  rhythm: Rhythm;
  durationDays: number | null;
  startDate: DayKey | null;
  notes: string;
};

const DOSE = phrase(
  '\\d+(?:[.,]\\d+)? ?(?:mg|mcg|ml|g|ui|iu|unidades|units|gotas|drops|comprimidos?|capsulas?|tablets?|puffs?|pastillas?(?= de ))',
);
/** "Mañana y noche": with a medicine that isn't tomorrow. */
const PARTS_OF_DAY = phrase(
  '(?:por la )?manana(?<third>,? (?:y )?(?:por la )?(?:mediodia|tarde))? y (?:por la )?noche|(?:in the )?morning(?<noon>,? (?:and )?(?:noon|afternoon))?,? and (?:at )?(?:night|evening)',
);
/** Behind a name, a number tells how much is taken: "Dalsy 7,5", "Sintrom 4"; but "8:30" and "8 de la mañana" are hours. */
const AMOUNT = phrase(
  '(?<=(?<name>[a-z]+) )\\d+(?:[.,]\\d+)?(?![:.,]\\d| (?:[ap]\\.? ?m|h|horas|hrs|de|in)(?![a-z]))',
);
const WITH_FOOD = phrase(
  '(?:con|despues de|antes de) (?:la |las |cada )?comidas?|(?:with|after|before) (?:food|meals|each meal)',
);
/** Nobody is reminded of what is only taken against a pain. */
const NEEDED = phrase(
  'si (?:me |le |te )?(?:duele|hay|tengo|tiene|fiebre|dolor|lo necesit[oa]|es necesario|hace falta)(?: (?:dolor|fiebre|mucho))?|(?:if|when|as) needed|if (?:necessary|(?:there is |i have |in )?(?:pain|fever)|it hurts)|a demanda',
);
/** What stands before the name: "tomar la", "my". */
const BEFORE_NAME = /^(?:(?:tomar(?:me|se)?|take)\s+)?(?:(?:el|la|los|las|una?|mis?|my|the|a)\s+)?/i;
/** Brackets around what was read: "(500 mg)", "(8am and 8pm)". */
const EMPTIED = /\s*\((?:\s|y|and)*\)/gi;
/** What divides a name from notes; "38,7" is one number. */
const DIVIDES = /(?:\s*\b(?:y|and))?(?:\s*(?<!\d(?=.\d))[,;:.]\s*|$)/i;

const MOST_TIMES = 6;

/**
 * "Amoxicilina cada 8 horas durante 7 días", "pills at 8am and 8pm", "Lantus cada noche": what is taken every day belongs to
 * the medicines. Once a day it has to begin with its name, or be nothing but a "pill": "revisar la medicación cada noche" and
 * "pill check every day" are things to do. Null for anything else.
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
  const dose = phrases.take(DOSE, ({ said }) => said) ?? '';
  const withFood = phrases.take(WITH_FOOD, () => true) ?? false;
  const days = { now, weekday: (ahead: number) => ahead };
  const series = readSeries(phrases, now);
  // Medicines have no weekdays.
  if (series && (series.freq !== 'daily' || series.interval > 1)) return null;
  const needed = (often || series) && phrases.take(NEEDED, ({ said }) => said);
  const end = readEnd(phrases, daysOf(days), true);
  while (phrases.keep(AMOUNT, ({ name }) => isMedicineName(name!) || null));
  const part = series?.part;
  const { day, time } = readMoment(phrases, { ...days, part }, true);
  // "Cada noche", "con la cena"
  const usual = part ? HOUR_OF_PART[part] : usualHours(fold(sentence)).start;
  const taken = time ?? (!often && usual ? { hour: usual, minute: 0, usual: null } : null);
  const times = taken ? [taken] : [];
  while (time && times.length < MOST_TIMES) {
    const next = readTime(phrases, { daysAhead: 1 });
    if (!next) break;
    const last = times.at(-1)!;
    const isLate = next.hour >= 12;
    // "A las 8 después de cenar" is one dose: the meal only tells in which half of the day its hour is.
    if (next.isGuess && !phrases.has(phrase('y|and'))) {
      if (last.usual) last.hour = (last.hour % 12) + (isLate ? 12 : 0);
      break;
    }
    // "A las 5 y a las 17" begins in the morning, and "a las 8, a la 1 y a las 6" ends in the evening.
    if (last.usual && isLate && last.hour >= next.hour) last.hour -= 12;
    else if (next.usual && last.hour >= next.hour && (last.usual || last.hour < 12)) next.hour += 12;
    times.push(next);
  }
  // "Medicinas de mamá: rosa a las 8, blanca a las 20"
  const [name = '', ...notes] = phrases
    .title()
    .replace(EMPTIED, '')
    .replace(BEFORE_NAME, '')
    .split(DIVIDES)
    .filter(Boolean);
  const isOnceADay = series !== null && (isMedicineName(name.split(' ')[0]!) || isOnlyMedicine(name));
  if (!often && times.length < 2 && !isOnceADay) return null;
  const first = day ? dayKey(day.date) : dayKey(now);
  const last = end?.(first).until?.slice(0, 10);
  return {
    name: capitalise(name),
    notes: [...notes, ...(needed ? [[often?.said, needed].filter(Boolean).join(' ')] : [])].join(', '),
    dose,
    rhythm: needed
      ? AS_NEEDED
      : rhythmSaid({
          name,
          everyHours: often?.everyHours ?? null,
          timesPerDay: often ? often.timesPerDay : times.length || 1,
          withFood,
          times: times.map(({ hour, minute }) => ({ hour: hour % 24, minute, notifId: null })),
        }),
    durationDays: last ? daysBetween(first, last) + 1 : null,
    startDate: day ? first : null,
  };
}
