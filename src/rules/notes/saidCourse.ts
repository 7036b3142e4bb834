import { addDays, type DayKey, dayKey, daysBetween } from '#/core/days';
import { capitalise, fold } from '#/core/text';
import { DATE_WORDS, NUMBERS_SAID } from '#/data/agenda/dateWords';
import { isMedicine, isMedicineName, isOnlyMedicine } from '#/data/health/medicines';
import { isDone } from '#/rules/agenda/alreadyDone';
import { A_MONTH, A_WEEKDAY, atHour, readDay, readDayBehind } from '#/rules/agenda/dayReading';
import { daysOf } from '#/rules/agenda/naturalDate';
import { anyOf, type PhraseReader, phrase, readPhrases } from '#/rules/agenda/phrases';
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
      `${A_WEEKDAY}s?|${A_MONTH}|cada|every|c(?=/)|horas?|hours?|hrs|o['’]?clock|min|dias|days|luego|then|si|if|(?:manana|tarde|noche|morning|afternoon|evening|night)s?`,
    ).source
  }`,
);

const COMING = { ...DATE_WORDS.es.days, ...DATE_WORDS.en.days };
const COMING_DAY = phrase(anyOf(Object.keys(COMING).filter((name) => COMING[name]! >= 0)));
/** Something else is named behind an hour that was read: "bisoprolol 8am, simvastatin 10pm". */
const TWO_THINGS = /(?<one>.*?)\s{2}(?:(?<and>y|and)|[,;]) +(?<other>[a-z].*)/;
/** "Pill check from 9am to 5pm" */
const FROM_TO = phrase('(?:from|de|desde)(?: las)? \\d\\S* (?:to|till?|until|a|hasta) .*');
const FROM = '(?:a partir|desde|empezando|from|starting)';

/** What stands before the name: "tomar la", "my". */
const BEFORE_NAME = /^(?:(?:tomar(?:me|se)?|take)\s+)?(?:(?:el|la|los|las|una?|mis?|my|the|a)\s+)?/i;
/** Brackets around what was read: "(500 mg)", "(8am and 8pm)". */
const EMPTIED = /\s*\((?:\s|y|and)*\)/gi;
/** What divides a name from notes; "38,7" is one number. */
const DIVIDES = /(?:\s*\b(?:y|and))?(?:\s*(?<!\d(?=.\d))[,;:.]\s*|$)/i;

/** The form opens with the first words that tell neither an hour nor an amount, and with the whole line beside them. */
function asked(sentence: string, rest: string): SaidCourse {
  const line = sentence.replace(/\s+/g, ' ').trim();
  const { 0: words = '', index = 0 } = /[a-z](?:[a-z'’-]| (?! |una?(?![a-z])))*/.exec(rest) ?? {};
  return {
    name: capitalise(
      line
        .slice(index, index + words.length)
        .replace(BEFORE_NAME, '')
        .trim(),
    ),
    dose: '',
    rhythm: null,
    durationDays: null,
    startDate: null,
    notes: line,
  };
}

type Often = { said: string; isRange: boolean } & Pick<Rhythm, 'everyHours' | 'timesPerDay'>;

function readOften(phrases: PhraseReader): Often | null {
  const many = (count?: string) => NUMBERS_SAID[count!] ?? Number(count);
  return (
    phrases.take(SEVERAL_A_DAY, ({ range, hours, times, twice, said }) => ({
      said,
      isRange: range !== undefined,
      everyHours: hours ? many(hours) : null,
      timesPerDay: hours ? null : twice ? 2 : many(times),
    })) ??
    phrases.take(MORNING_AND_NIGHT, ({ third, noon, said }) => ({
      said,
      isRange: false,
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
  if (phrases.has(FROM_TO)) return null;
  const often = readOften(phrases);
  const dose = phrases.take(DOSE, ({ said }) => said) ?? '';
  const withFood = often ? phrases.take(WITH_FOOD, () => true) !== null : phrases.has(WITH_FOOD);
  const days = daysOf({ now, weekday: (ahead) => ahead });
  const series = readSeries(phrases, now);
  const needed = (often || series) && phrases.take(NEEDED, ({ said }) => said);
  const end = readEnd(phrases, days, true);
  const from = readDayBehind(FROM, phrases, { ...days, isTerse: true });
  const { times, isExact, isDaily, isUnclear } = readDoseHours(phrases, series?.part);
  keepAmounts(phrases);
  const ahead = phrases.take(COMING_DAY, ({ said }) => COMING[said]!);

  // "Medicinas de mamá: rosa a las 8, blanca a las 20"
  const [name = '', ...notes] = phrases
    .title()
    .replace(EMPTIED, '')
    .replace(BEFORE_NAME, '')
    .split(DIVIDES)
    .filter(Boolean);
  const [word = '', next] = name.split(' ');
  const isNamed = isMedicineName(word, next) || isOnlyMedicine(name.replace(/ \d.*/, ''));
  const { one, and, other } = TWO_THINGS.exec(phrases.rest())?.groups ?? {};
  const isMore = and !== undefined && !often;
  // "Pastilla a las 8 y gimnasio a las 10"
  if (isMore && !isNamed && !(isMedicine(one) && isMedicine(other))) return null;

  const isSeveral = often !== null || isDaily || times.length > 1 || isUnclear;
  const isEachDay = series ? series.freq === 'daily' && series.interval === 1 : isSeveral;
  // What is taken once, or on some days only, is an event: medicines have no weekdays.
  const isEvent = !isEachDay || !(isSeveral || isNamed);
  const day = isEvent && !series?.byweekday ? readDay(phrases, days) : null;
  const perDay = often && (often.timesPerDay ?? 24 / often.everyHours!);
  const asks =
    isUnclear ||
    isMore ||
    isMedicine(other) ||
    LEFT.test(phrases.rest()) ||
    (often
      ? often.isRange || (times.length > Number(isExact) && times.length !== perDay)
      : times.length === 0 && series?.isAssumed);
  if (isEvent) {
    const isTimed = series !== null || times.length > 0 || (day !== null && day.date >= atHour(now, 0));
    return isNamed && isTimed && (isSeveral || asks) ? asked(sentence, phrases.rest()) : null;
  }
  if (asks && !needed) return asked(sentence, phrases.rest());
  const first = from ? dayKey(from.date) : addDays(dayKey(now), ahead ?? 0);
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
    startDate: from || ahead !== null ? first : null,
  };
}
