import { type DayKey, dayKey, dayOf } from '#/core/days';
import { remember, rememberText } from '#/core/remember';
import { plain, wordsOf } from '#/core/text';
import { GIVES_UP } from '#/data/habits/lapseWords';
import * as SAID from '#/data/habits/toldDone';
import { isMedicine } from '#/data/health/medicines';
import { pickText, type TextPair } from '#/i18n/pick';
import { isDoneOn } from '#/rules/agenda/routine';
import type { FastingLogEvent } from '#/rules/fasting/record';
import type { WaterLog } from '#/rules/food/record';
import { isGoalReached } from '#/rules/food/water';
import type { JournalEntry } from '#/rules/mood/record';
import type { ActivityLogEntry } from '#/rules/today/record';
import type { WorkoutSession } from '#/rules/training/record';
import { normName } from './habit';
import type { Habit } from './record';

type AreaSource = 'water' | 'exercise' | 'fasting' | 'breathing' | 'journal';
/** `told`: no area knows of it, but the diary says so. */
export type AutoSource = AreaSource | 'told';
export type AutoCompletion = { habitId: string; source: AutoSource; label: string };

/** What other areas know of the day; every part may be missing. */
export type AreaData = {
  water?: WaterLog;
  workoutLog?: readonly Pick<WorkoutSession, 'date'>[];
  fasting?: { log: readonly Pick<FastingLogEvent, 'type' | 'dateISO'>[] };
  activityLog?: readonly Pick<ActivityLogEntry, 'kind' | 'createdAt'>[];
  journal?: readonly Pick<JournalEntry, 'dateISO' | 'good' | 'note'>[];
};

const waterReachedToday = ({ water = {} }: AreaData, today: DayKey): boolean =>
  (water.__goal ?? 0) > 0 && isGoalReached(water, today);

const workoutDoneToday = ({ workoutLog = [] }: AreaData, today: DayKey) =>
  workoutLog.some(({ date }) => dayOf(date) === today);

const fastedToday = ({ fasting }: AreaData, today: DayKey) =>
  fasting?.log.some(({ type, dateISO }) => type === 'fast' && dayOf(dateISO) === today) ?? false;

/** What the breathing exercise and the meditation log. */
const CALMING = ['breathing.session.complete', 'meditation.session.complete'];

const breathedToday = ({ activityLog = [] }: AreaData, today: DayKey) =>
  activityLog.some(({ kind, createdAt }) => CALMING.includes(kind) && dayOf(createdAt) === today);

function journaledToday({ journal = [] }: AreaData, today: DayKey): boolean {
  const entry = journal.find(({ dateISO }) => dateISO === today);
  return entry !== undefined && [entry.note, ...entry.good].some((line) => line.trim());
}

/** Which words of a habit's name tell what is done: "Entrenamiento de básquet en silla" */
const wordsOfDeed = rememberText((name: string): string[] => {
  // "Buen café con azúcar" keeps no "Sin azúcar", and a pill is asked for until it is taken.
  if (GIVES_UP.test(plain(name)) || isMedicine(name)) return [];
  return wordsOf(name)
    .filter((word) => word.length > 2 && !SAID.NO_DEED.test(word))
    .slice(0, 2)
    .map((word) => word.slice(0, 4));
});

/** Whether today's page tells that it was done: "Absolutely killed it at bowls" */
function toldToday(name: string, { journal = [] }: AreaData, today: DayKey): boolean {
  const deed = wordsOfDeed(name);
  const page = journal.find(({ dateISO }) => dateISO === today);
  if (!page || !deed.length) return false;
  return [page.note, ...page.good]
    .flatMap((line) => plain(line).split(SAID.CLAUSES))
    .some((clause) => {
      const words = wordsOf(clause).filter((word) => !SAID.ANOTHER_DEED.test(word));
      const isNamed = deed.every((start) => words.some((word) => word.startsWith(start)));
      return isNamed && SAID.DONE.test(clause) && !SAID.NOT_DONE_TODAY.test(clause);
    });
}

type Page = Pick<JournalEntry, 'dateISO' | 'good' | 'note'>;
/** Tells of each name whether the page of a day says that it was done. */
export const toldDoneOn = remember((journal: readonly Page[], day: DayKey) =>
  rememberText((name: string): boolean => toldToday(name, { journal }, day)),
);

type Family = {
  source: AreaSource;
  label: TextPair;
  icon: string;
  /** Whole words of a folded name: "ayuno" is not in "desayuno", nor "agua" in "aguacate". */
  words: RegExp;
  isDone: (data: AreaData, today: DayKey) => boolean;
};

/** A habit takes the first family whose words are in its name and whose area shows it done. */
export const AUTO_SOURCES: readonly Family[] = [
  {
    source: 'water',
    label: { es: 'Agua', en: 'Water' },
    icon: 'water',
    // "Regar las plantas" is about water, but not about drinking it.
    words: /\b(agua|water(?! (the |my )?(plants?|flowers?|garden|lawn)\b)|hidrat\w*|hydrat\w*)\b/,
    isDone: waterReachedToday,
  },
  {
    source: 'exercise',
    label: { es: 'Ejercicio', en: 'Exercise' },
    icon: 'barbell',
    words:
      /^train\b|\b(entren\w*|ejerci\w*|gym|gimnasio|work ?outs?|exercis\w*|pesas|fuerza|lift\w*|training)\b/,
    isDone: workoutDoneToday,
  },
  {
    source: 'fasting',
    label: { es: 'Ayuno', en: 'Fasting' },
    icon: 'time',
    words: /\b(ayun[aeo]\w*|fast|fasting|intermittent)\b/,
    isDone: fastedToday,
  },
  {
    source: 'breathing',
    label: { es: 'Respiración', en: 'Breathing' },
    icon: 'leaf',
    words: /\b(respir\w*|breath\w*|medita\w*|medito|mindful\w*|calma|calm|relaj\w*|atencion plena)\b/,
    isDone: breathedToday,
  },
  {
    source: 'journal',
    label: { es: 'Diario', en: 'Journal' },
    icon: 'book',
    // "Diario" is a journal in "diario de gratitud", but means "daily" in "paseo diario". Who writes to somebody sends a
    // message.
    words:
      /^diario\b|\b((el|mi|un|en) diario|journal\w*|escrib\w*\b(?! al? (?!diario\b|mano\b))|escritura|writ\w*\b(?! to\b)|gratitude?|reflexi\w*|reflect\w*|bitacora)\b/,
    isDone: journaledToday,
  },
];

/** "Beber agua después de entrenar" is about water: what comes first has its own habit. */
const deedOf = (name: string): string => name.split(/\b(?:despues de|after)\b/)[0]!;

/** The habits still open today that another area already shows done. Nothing is ticked: the user is offered it. */
export function satisfiedToday(
  habits: readonly Habit[],
  data: AreaData,
  today: DayKey = dayKey(),
): AutoCompletion[] {
  const done = new Set(AUTO_SOURCES.filter((family) => family.isDone(data, today)));
  return habits.flatMap((habit): AutoCompletion[] => {
    if (isDoneOn(habit.dates, today)) return [];
    const name = deedOf(normName(habit.name));
    const family = AUTO_SOURCES.find((item) => item.words.test(name) && done.has(item));
    if (family) return [{ habitId: habit.id, source: family.source, label: pickText(family.label) }];
    return toldToday(name, data, today) ? [{ habitId: habit.id, source: 'told', label: '' }] : [];
  });
}

export const sourceIcon = (source: AutoSource): string =>
  AUTO_SOURCES.find((family) => family.source === source)?.icon ?? 'book';
