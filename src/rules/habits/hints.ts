import { type DayKey, dayKey, dayOf } from '#/core/days';
import { attempt, isRecord, listOr, readNumber, readText } from '#/core/read';
import { pickText } from '#/i18n/pick';
import { isDoneOn } from '#/rules/agenda/routine';
import { normName } from './habit';
import type { Habit } from './record';

export type AutoSource = 'water' | 'exercise' | 'fasting' | 'breathing' | 'journal';
export type AutoCompletion = { habitId: string; source: AutoSource; label: string };

/** What other areas know of the day; every part may be missing. */
export type AreaData = {
  water?: unknown;
  workoutLog?: unknown;
  fasting?: unknown;
  breathSessions?: unknown;
  breathing?: unknown;
  breathLog?: unknown;
  activityLog?: unknown;
  healthDaily?: unknown;
  journal?: unknown;
};

const on = (today: DayKey, moment: unknown) => dayOf(moment) === today;

function waterReachedToday({ water }: AreaData, today: DayKey): boolean {
  if (!isRecord(water)) return false;
  const [goal, drunk] = [readNumber(water.__goal) ?? 0, readNumber(water[today])];
  return goal > 0 && drunk !== null && drunk >= goal;
}

const workoutDoneToday = ({ workoutLog }: AreaData, today: DayKey) =>
  listOr(workoutLog).some((session) => isRecord(session) && on(today, session.date));

const fastedToday = ({ fasting }: AreaData, today: DayKey) =>
  listOr(isRecord(fasting) && fasting.log).some(
    (event) => isRecord(event) && event.type === 'fast' && on(today, event.dateISO),
  );

/** What the breathing exercise and the meditation log. */
const CALMING = ['breathing.session.complete', 'meditation.session.complete'];

function breathedToday(data: AreaData, today: DayKey): boolean {
  const isLogged = listOr(data.activityLog).some(
    (entry) => isRecord(entry) && CALMING.includes(String(entry.kind)) && on(today, entry.createdAt),
  );
  if (isLogged) return true;
  const sessions = [data.breathSessions, data.breathing, data.breathLog].flatMap((list) => listOr(list));
  const health = isRecord(data.healthDaily) ? data.healthDaily[today] : null;
  return (
    sessions.some(
      (session) =>
        isRecord(session) && on(today, session.dateISO ?? session.date ?? session.atISO ?? session.at),
    ) || (readNumber(isRecord(health) && health.mindfulMin) ?? 0) > 0
  );
}

function journaledToday({ journal }: AreaData, today: DayKey): boolean {
  const entry = listOr(journal).find((item) => isRecord(item) && on(today, item.dateISO));
  return isRecord(entry) && [entry.note, ...listOr(entry.good)].some((line) => readText(line) !== null);
}

type Family = {
  source: AutoSource;
  label: { es: string; en: string };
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
    words: /\b(entren\w*|ejerci\w*|gym|gimnasio|work ?outs?|exercis\w*|pesas|fuerza|lift\w*|training)\b/,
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
    // "Diario" is a journal in "diario de gratitud", but means "daily" in "paseo diario".
    words:
      /^diario\b|\b((el|mi|un|en) diario|journal\w*|escrib\w*|escritura|writ\w*|gratitude?|reflexi\w*|reflect\w*|bitacora)\b/,
    isDone: journaledToday,
  },
];

/** The habits still open today that another area already shows done. Nothing is ticked: the user is offered it. */
export function satisfiedToday(
  habits: unknown,
  data: AreaData,
  { nowMs }: { nowMs?: number } = {},
): AutoCompletion[] {
  const today = dayKey(new Date(readNumber(nowMs) ?? Date.now()));
  const answers = new Map<AutoSource, boolean>();
  const isDone = (family: Family) => {
    const known = answers.get(family.source);
    const answer =
      known ??
      attempt(
        () => family.isDone(data, today),
        () => false,
      );
    answers.set(family.source, answer);
    return answer;
  };
  return listOr<Habit | null>(habits).flatMap((habit) => {
    if (habit?.id == null || isDoneOn(habit.dates, today)) return [];
    const name = normName(habit.name);
    const family = AUTO_SOURCES.find((item) => item.words.test(name) && isDone(item));
    return family ? [{ habitId: habit.id, source: family.source, label: pickText(family.label) }] : [];
  });
}

export const sourceIcon = (source: unknown): string =>
  AUTO_SOURCES.find((family) => family.source === source)?.icon ?? 'sparkles';
