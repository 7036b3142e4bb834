import { type DayKey, dayKey, dayOf } from '#/core/days';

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

export type AutoSource = 'water' | 'exercise' | 'fasting' | 'breathing' | 'journal';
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

type Family = {
  source: AutoSource;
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
  return habits.flatMap((habit) => {
    if (isDoneOn(habit.dates, today)) return [];
    const name = deedOf(normName(habit.name));
    const family = AUTO_SOURCES.find((item) => item.words.test(name) && done.has(item));
    return family ? [{ habitId: habit.id, source: family.source, label: pickText(family.label) }] : [];
  });
}

export const sourceIcon = (source: AutoSource): string =>
  AUTO_SOURCES.find((family) => family.source === source)?.icon ?? 'sparkles';
