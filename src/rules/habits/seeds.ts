import { attempt, own, textOr } from '#/core/read';
import { fold } from '#/core/text';
import { habitKeyFor } from '#/data/habits/kinds';
import {
  AREA_SEEDS,
  DEFAULT_SEEDS,
  HABIT_ANCHORS,
  HABIT_SEEDS,
  type HabitAnchor,
  type HabitSeed,
  SEED_SOURCE,
} from '#/data/habits/seeds';
import { getLang, type Lang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { RECURRENCE } from '#/rules/agenda/routine';
import { normName, tombstoneKey, VALID_HABIT_ICONS } from './habit';
import type { Habit } from './record';

export type SeedPick = { key: string; anchor: string | null };

/** What is known of somebody who has no habits yet: the answers of the plan's questions, or older ones. */
export type SeedAnswers = {
  habitAreas?: readonly string[];
  habitAnchors?: readonly string[];
  habitCount?: string;
  /** How long a habit may take. */
  habitMinutes?: number;
  goal?: string | null;
  dietStyle?: string | null;
  conditions?: readonly string[];
  intents?: readonly string[];
  injuries?: readonly string[];
};

const CAPS: Readonly<Record<string, number>> = { one: 1, few: 3, auto: 4 };

/** How many habits somebody begins with, by their answer. People who begin with many give them up. */
export const capFor = (habitCount: string | undefined): number => own(CAPS, habitCount) ?? 3;

export const chooseAnchor = ({ anchors }: HabitSeed, answered: readonly string[]): HabitAnchor | null =>
  anchors.find((anchor) => answered.includes(anchor)) ?? anchors[0] ?? null;

type Anchor = string | null | undefined;

/** "Pasear diez minutos después de comer". */
export function composeName(action: HabitSeed['action'], anchor: Anchor, lang: Lang = getLang()): string {
  const when = own(HABIT_ANCHORS, anchor)?.[lang];
  return when ? `${action[lang]} ${when}` : action[lang];
}

const lowered = (list: readonly string[] = []) => list.map((item) => item.toLowerCase());

/** The seeds that exist, each once, in this order, without those that would strain an injury. */
const fitting = (keys: readonly string[], { injuries = [] }: SeedAnswers) =>
  [...new Set(keys)].filter((key) => {
    const seed = own(HABIT_SEEDS, key);
    return seed && !seed.strains?.some((injury) => injuries.includes(injury));
  });

/** Every chosen area gets its first habit before any gets a second. */
export function recommendFromQuestionnaire(answers: SeedAnswers): SeedPick[] {
  const { habitMinutes = Number.POSITIVE_INFINITY } = answers;
  const isShort = (key: string) => (HABIT_SEEDS[key]!.minutes ?? 0) <= habitMinutes;
  const wanted = lowered(answers.habitAreas).map((area) => {
    const keys = fitting(own(AREA_SEEDS, area) ?? [], answers);
    // Who has two minutes isn't sent for a walk of ten, unless nothing shorter is left.
    return [...keys.filter(isShort), ...keys.filter((key) => !isShort(key))];
  });
  const first = wanted.flatMap(([key]) => key ?? []);
  const others = [...wanted.flat(), ...DEFAULT_SEEDS];
  return fitting([...first, ...others.filter(isShort), ...others], answers)
    .slice(0, capFor(answers.habitCount))
    .map((key) => ({ key, anchor: chooseAnchor(HABIT_SEEDS[key]!, answers.habitAnchors ?? []) }));
}

const RESTLESS = ['stress', 'estr', 'anx', 'ansied', 'sleep', 'sue', 'insom'];
const MOST_UNASKED = 6;

/** The same from what an older profile says. */
export function legacyPicks(answers: SeedAnswers): SeedPick[] {
  const [goal, diet] = [answers.goal, answers.dietStyle].map((answer) => answer?.toLowerCase());
  const [conditions, intents] = [lowered(answers.conditions), lowered(answers.intents)];
  const is = (value: string | undefined, ...among: string[]) => among.includes(value ?? '');
  const wants = (...among: string[]) => intents.some((intent) => among.includes(intent));
  const isRestless =
    wants('sleepstress') || conditions.some((condition) => RESTLESS.some((word) => condition.includes(word)));
  const picks: [when: boolean, ...keys: string[]][] = [
    [true, 'water', 'walk', 'sleep'],
    [is(goal, 'lose', 'recomp'), 'protein', 'veggies'],
    [is(goal, 'gain'), 'protein'],
    [is(goal, 'maintain'), 'veggies'],
    [is(diet, 'highprotein', 'keto'), 'protein'],
    [is(diet, 'vegetarian', 'vegan', 'mediterranean'), 'veggies'],
    [isRestless, 'breathe', 'noScreen', 'gratitude'],
    [wants('study'), 'read', 'planDay'],
    [wants('organizeday'), 'planDay'],
    [wants('train', 'loseweight', 'health'), 'stretch'],
    [true, 'stretch', 'gratitude', 'sunlight'],
  ];
  const most = answers.habitCount ? capFor(answers.habitCount) : MOST_UNASKED;
  return fitting(
    picks.flatMap(([when, ...keys]) => (when ? keys : [])),
    answers,
  )
    .slice(0, most)
    .map((key) => ({ key, anchor: HABIT_SEEDS[key]!.anchors[0] ?? null }));
}

export function buildSeededHabits(
  answers: SeedAnswers,
  { createdAt, makeId }: { createdAt?: string; makeId?: (key: string) => string } = {},
): Habit[] {
  const born = createdAt ?? new Date().toISOString();
  const idOf = makeId ?? ((key: string) => `${key}_${Date.now().toString(36)}`);
  const picks = answers.habitAreas?.length ? recommendFromQuestionnaire(answers) : legacyPicks(answers);
  return picks.map(({ key, anchor }) => {
    const { action, icon, recurrence = RECURRENCE.DAILY } = HABIT_SEEDS[key]!;
    return {
      id: idOf(key),
      name: composeName(action, anchor),
      icon: VALID_HABIT_ICONS.has(icon) ? icon : 'sparkles',
      recurrence,
      days: [],
      dates: [],
      createdAt: born,
      source: SEED_SOURCE,
      anchor,
      seedKey: key,
    };
  });
}

type Named = Partial<Habit> | null | undefined;

const isComposed = (name: string, { action }: HabitSeed, anchor: Anchor): boolean =>
  (['es', 'en'] as const).some((lang) => fold(composeName(action, anchor, lang)) === name);

/** Which seed a habit came from that was stored without saying so. */
export function inferSeedKey(habit: Named): string | null {
  const name = fold(habit?.name);
  if (!name) return null;
  return Object.keys(HABIT_SEEDS).find((key) => isComposed(name, HABIT_SEEDS[key]!, habit?.anchor)) ?? null;
}

const seedKeyOf = (habit: Named): string | null =>
  own(HABIT_SEEDS, habit?.seedKey) ? habit!.seedKey! : inferSeedKey(habit);

/**
 * The name under which a habit is shown everywhere. A ready-made one speaks the language of the app until its user
 * gives it another name.
 */
export function seedDisplayName(habit: Named): string {
  const stored = textOr(habit?.name);
  if (habit?.source !== SEED_SOURCE) return stored;
  return attempt(
    () => {
      const seed = own(HABIT_SEEDS, seedKeyOf(habit));
      if (!seed || (stored && !isComposed(fold(stored), seed, habit.anchor))) return stored;
      return composeName(seed.action, habit.anchor);
    },
    () => stored,
  );
}

/**
 * The kind of a habit, which chooses its picture and its tip. That of a ready-made one is known: its name also holds the
 * moment it hangs on, and "Respirar hondo antes de dormir" isn't about sleep.
 */
export function kindOf(habit: Habit): string {
  const seed = habit.source === SEED_SOURCE ? own(HABIT_SEEDS, seedKeyOf(habit)) : undefined;
  return seed && isComposed(fold(habit.name), seed, habit.anchor) ? seed.kind : habitKeyFor(habit);
}

/** What a habit hangs on, in words: a ready-made one keeps a key for it. */
export function anchorWords(habit: Named): string {
  const key = own(HABIT_ANCHORS, habit?.anchor);
  return textOr(habit?.anchorText) || (key ? pickText(key) : textOr(habit?.anchor));
}

/** The habits with those seeds that the user neither has nor once deleted. */
export function mergeSeededHabits(
  habits: readonly Habit[],
  seeds: readonly Habit[],
  tombstones: readonly string[],
): { habits: Habit[]; added: number } {
  const merged = habits.map((habit) => {
    if (habit.source !== SEED_SOURCE || own(HABIT_SEEDS, habit.seedKey)) return habit;
    const seedKey = inferSeedKey(habit);
    return seedKey ? { ...habit, seedKey } : habit;
  });

  // Who walks after lunch already needn't tick a second walk.
  const ownKinds = new Set(merged.filter(({ source }) => source !== SEED_SOURCE).map(kindOf));
  ownKinds.delete('generic');
  const names = new Set(merged.map((habit) => normName(habit.name)));
  const keys = new Set(merged.filter(({ source }) => source === SEED_SOURCE).map(({ seedKey }) => seedKey));
  for (const seed of seeds) {
    const name = normName(seed.name);
    if (names.has(name) || keys.has(seed.seedKey) || tombstones.includes(tombstoneKey(seed)!)) continue;
    if (ownKinds.has(kindOf(seed))) continue;
    names.add(name);
    keys.add(seed.seedKey);
    merged.push(seed);
  }
  return { habits: merged, added: merged.length - habits.length };
}
