import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { capitalise, fold } from '#/core/text';
import { NUMBERS_SAID } from '#/data/agenda/dateWords';
import { isMedicine, isMedicineName, isOnlyMedicine } from '#/data/health/medicines';
import { isDone } from '#/rules/agenda/alreadyDone';
import { A_MONTH, A_WEEKDAY, readDay } from '#/rules/agenda/dayReading';
import { daysOf } from '#/rules/agenda/naturalDate';
import { type PhraseReader, phrase, readPhrases } from '#/rules/agenda/phrases';
import { isMedicineTaken, readEnd, readSeries, SEVERAL_A_DAY } from '#/rules/agenda/seriesReading';
import { isForPet } from '#/rules/agenda/titles';
import { keepAmounts } from '#/rules/agenda/usualHours';
import { AS_NEEDED, type Rhythm, rhythmSaid } from '#/rules/health/medicationTimes';
import { readDoseHours, TOLD_BY_PART } from './doseHours';

/** A medicine that is taken every day, as its form has it. */
export type SaidCourse = {
  name: string;
  dose: string;
  /** Null where the line doesn't tell for certain when it is taken: the form asks. */
  rhythm: Rhythm | null;
  durationDays: number | null;
  startDate: DayKey | null;
  notes: string;
};

const AMOUNT =
  '\\d+(?:[.,]\\d+)? ?(?:mg|mcg|ml|g|ui|iu|unidades|uds?|units?|gotas?|drops?|comprimidos?|capsulas?|capsules?|tab(?:let)?s?|puffs?|pastillas?(?= de ))';
/** "20 mg", "500 mg, 2 tablets" */
const DOSE = phrase(`${AMOUNT}(?:,? ${AMOUNT})?`);
/** "Mañana y noche": with a medicine that isn't tomorrow. */
const MORNING_AND_NIGHT = phrase(
  '(?:por la )?manana(?<third>,? (?:y )?(?:por la )?(?:mediodia|tarde))? y (?:por la )?noche|(?:in the )?morning(?<noon>,? (?:and )?(?:noon|afternoon))?,? and (?:at )?(?:night|evening)',
);
const WITH_FOOD = phrase(
  '(?:con|despues de|antes de) (?:la |las |cada )?comidas?|(?:with|after|before) (?:food|meals|(?:each|every) meal)',
);
/** Nobody is reminded of what is only taken against a pain. */
const NEEDED = phrase(
  'si (?:me |le |te )?(?:duele|hay|tengo|tiene|fiebre|dolor|lo necesit[oa]|es necesario|hace falta)(?: (?:dolor|fiebre|mucho))?|(?:if|when|as) needed|if (?:necessary|(?:there is |i have |in )?(?:pain|fever)|it hurts)|a demanda',
);

/** Whether a line tells when a medicine is taken: "pills 8.30 with breakfast". */
export const isTakenThen = (line: string, isAhead: boolean): boolean =>
  isMedicineTaken(fold(line)) &&
  (TOLD_BY_PART.test(fold(line)) || (isAhead && isMedicineName(line.trim().split(' ')[0]!)));

/**
 * What shows that there was more to a line than was read of it: "Lantus 10 in the morning and 14 at night". Free are "B12",
 * the number with which a line begins ("2 paracetamol"), and strengths ("2.5", "50/250").
 */
const LEFT = new RegExp(
  `(?<![a-z\\d.,]|\\d\\d/|^\\s*)\\d{1,2}(?![\\d.,]*\\d|/\\d\\d)|${
    phrase(
      `${A_WEEKDAY}s?|${A_MONTH}|cada|every|c(?=/)|horas?|hours?|hrs|o['’]?clock|min|dias|days|luego|then|(?:manana|tarde|noche|morning|afternoon|evening|night)s?`,
    ).source
  }`,
);

/** Something else is named behind what was read: "Ramipril por la mañana y atorvastatina por la noche". */
const AND_MORE = /\s{2}(?:y|and) +[a-z]/;

/** "Pill check from 9am to 5pm", "10-11:30"; but "every 4-6 hours" and "8-16-24h" tell how often. */
const SPAN = phrase(
  '(?:from|de|desde)(?: las)? \\d\\S* (?:to|till?|until|a|hasta) \\d.*|(?<![-/])\\d[\\d:]*[-–]\\d[\\d:]*(?![-/])',
);
const EACH = phrase('cada|every');

/** What stands before the name: "tomar la", "my". */
const BEFORE_NAME = /^(?:(?:tomar(?:me|se)?|take)\s+)?(?:(?:el|la|los|las|una?|mis?|my|the|a)\s+)?/i;
/** Brackets around what was read: "(500 mg)", "(8am and 8pm)". */
const EMPTIED = /\s*\((?:\s|y|and)*\)/gi;
/** What divides a name from notes; "38,7" is one number. */
const DIVIDES = /(?:\s*\b(?:y|and))?(?:\s*(?<!\d(?=.\d))[,;:.]\s*|$)/i;

/** The first words that tell neither an hour nor an amount. */
const NAME = /[a-z](?:[a-z'’-]| (?! |una?(?![a-z])))*/;

/** The form opens with the name, and with the whole line beside it. `rest` is what wasn't read of the line. */
function asked(sentence: string, rest: string): SaidCourse {
  const line = sentence.replace(/\s+/g, ' ').trim();
  const { 0: words = '', index = 0 } = NAME.exec(rest) ?? {};
  const name = line.slice(index, index + words.length).replace(BEFORE_NAME, '');
  return {
    name: capitalise(name.trim()),
    dose: '',
    rhythm: null,
    durationDays: null,
    startDate: null,
    notes: line,
  };
}

type Often = { said: string } & Pick<Rhythm, 'everyHours' | 'timesPerDay'>;

function readOften(phrases: PhraseReader): Often | null {
  const many = (count?: string) => NUMBERS_SAID[count!] ?? Number(count);
  return (
    phrases.take(SEVERAL_A_DAY, ({ hours, times, twice, said }) =>
      hours
        ? { said, everyHours: many(hours), timesPerDay: null }
        : { said, everyHours: null, timesPerDay: twice ? 2 : many(times) },
    ) ??
    phrases.take(MORNING_AND_NIGHT, ({ third, noon, said }) => ({
      said,
      everyHours: null,
      timesPerDay: third || noon ? 3 : 2,
    }))
  );
}

/**
 * "Amoxicilina cada 8 horas durante 7 días", "pills at 8am and 8pm", "Lantus cada noche": what is taken every day belongs to
 * the medicines. Once a day it has to begin with its name, or be nothing but a "pill": "revisar la medicación cada noche" and
 * "pill check every day" are things to do. Null for anything else.
 *
 * Nobody must be called to a wrong dose: where a line may tell more than was read of it, the form asks.
 */
export function readMedicineCourse(sentence: string, now: Date): SaidCourse | null {
  // An animal's medicines stand on its own page.
  if (!isMedicineTaken(fold(sentence)) || isDone(sentence) || isForPet(sentence, [])) return null;
  const phrases = readPhrases(sentence);
  if (phrases.has(SPAN) && !phrases.has(EACH)) return null;
  const often = readOften(phrases);
  const dose = phrases.take(DOSE, ({ said }) => said) ?? '';
  const withFood = often ? phrases.take(WITH_FOOD, () => true) !== null : phrases.has(WITH_FOOD);
  const days = daysOf({ now, weekday: (ahead) => ahead });
  const series = readSeries(phrases, now);
  const needed = (often || series) && phrases.take(NEEDED, ({ said }) => said);
  const end = readEnd(phrases, days, true);
  const { times, isDaily, isUnclear } = readDoseHours(phrases, series?.part);
  keepAmounts(phrases);
  const day = readDay(phrases, days);

  // "Medicinas de mamá: rosa a las 8, blanca a las 20"
  const [name = '', ...notes] = phrases
    .title()
    .replace(EMPTIED, '')
    .replace(BEFORE_NAME, '')
    .split(DIVIDES)
    .filter(Boolean);
  const isNamed = isMedicineName(name.split(' ')[0]!) || isOnlyMedicine(name.replace(/ \d.*/, ''));
  const isMore = !often && (AND_MORE.test(phrases.rest()) || notes.some(isMedicine));
  // "Pastilla a las 8 y gimnasio a las 10"
  if (isMore && !isNamed) return null;

  const isSeveral = often !== null || isDaily || times.length > 1;
  // Medicines have no weekdays: what is taken on some of them is an event.
  const isEachDay = series ? series.freq === 'daily' && series.interval === 1 : isSeveral;
  const isCourse = isEachDay && (isSeveral || isNamed);
  const isTimed = series !== null || times.length > 0 || phrases.has(EACH);
  const isUnsure = isUnclear || isMore || LEFT.test(phrases.rest());
  if (isUnsure && (isCourse || (isNamed && isTimed))) return asked(sentence, phrases.rest());
  if (!isCourse) return null;
  const first = dayKey(day?.date ?? now);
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
          times: times.map((time) => ({
            hour: Math.floor(time / 60) % 24,
            minute: time % 60,
            notifId: null,
          })),
        }),
    durationDays: last ? daysBetween(first, last) + 1 : null,
    startDate: day ? first : null,
  };
}
