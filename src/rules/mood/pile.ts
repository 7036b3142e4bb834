/*
 * Turns the day's records into a short row of stones, each with a text to show and a share between
 * 0 and 1. `pileOf` first builds every candidate in a fixed order, then picks by what is known and
 * what the person chose as their focus, and last limits the shares. The order of the candidates is
 * therefore the order of the pile, whatever the reason a stone was picked for.
 */
import type { DayKey } from '#/core/days';
import { clamp, round, textList } from '#/core/read';
import { MOOD_NAMES } from '#/data/mood/moods';
import type { RouteName } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { WaterLog } from '#/rules/food/record';
import { glassesOn, waterGoal } from '#/rules/food/water';
import { dosesInAll } from '#/rules/health/medicationDay';
import type { BodyToday } from '#/rules/home/body';
import type { Dose } from '#/rules/today/doses';
import { moodOn } from './day';
import type { MoodEntry } from './record';

/** One thing that somebody looks after: how much of it is well today. */
export type Stone = {
  key: 'sleep' | 'steps' | 'mood' | 'habits' | 'water' | 'meds';
  icon: string;
  /** Null where nothing is known yet. */
  value: string | null;
  /**
   * Null together with `value`. `pileOf` cuts it at 1, so 12,000 steps still give a full stone.
   */
  share: number | null;
  route: RouteName;
};

type Today = {
  body: BodyToday;
  mood: readonly MoodEntry[];
  habits: { done: number; due: number };
  water: WaterLog;
  doses: readonly Dose[];
  goalHours: number | null;
  /** What they said matters to them. */
  focus: unknown;
};

/** What the widget counts down to, too. */
export const STEPS_GOAL = 10_000;
/**
 * Hours of sleep that make a full stone where no goal is set: 6 hours give 0.8.
 */
const HOURS = 7.5;
const [LEAST, MOST] = [3, 6];

const AREA_OF: Partial<Record<Stone['key'], string>> = {
  sleep: 'sleep',
  steps: 'movement',
  mood: 'mood',
  habits: 'habits',
};

/** The day as a pile of stones, from the ground up. */
export function pileOf(
  { body, mood, habits, water, doses, goalHours, focus }: Today,
  today: DayKey,
): Stone[] {
  // `asleep` is in minutes. Zero is taken as unknown further down, not as a night without sleep.
  const hours = body.asleep / 60;
  const score = moodOn(mood, today)?.score;
  const taken = doses.filter(({ done }) => done).length;
  const [glasses, goal] = [glassesOn(water, today), waterGoal(water)];
  // A total of 0 gives null for both, which also avoids dividing by zero. Water passes 0 until the
  // first glass, so an untouched day reads as unknown and not as a failure.
  const counted = (done: number, total: number) => ({
    value: total ? t('wellness.of', { done, total }) : null,
    share: total ? done / total : null,
  });
  const all: Stone[] = [
    {
      key: 'sleep',
      icon: 'moon',
      value: hours ? t('wellness.hours', { hours: figure(round(hours, 1), 1) }) : null,
      share: hours ? hours / (goalHours ?? HOURS) : null,
      route: 'Sleep',
    },
    {
      key: 'steps',
      icon: 'footsteps',
      value: body.steps ? figure(body.steps, 0) : null,
      share: body.steps ? body.steps / STEPS_GOAL : null,
      route: 'Health',
    },
    {
      key: 'mood',
      icon: 'happy',
      value: score ? pickText(MOOD_NAMES[score - 1]!) : null,
      share: score ? score / 5 : null,
      route: 'Mood',
    },
    { key: 'habits', icon: 'repeat', ...counted(habits.done, habits.due), route: 'Habits' },
    { key: 'water', icon: 'water', ...counted(glasses, glasses ? goal : 0), route: 'Water' },
    { key: 'meds', icon: 'medkit', ...counted(taken, dosesInAll(doses)), route: 'Meds' },
  ];
  const chosen = textList(focus);
  // An area is wanted if it was chosen, if nothing at all was chosen, or if something is known of
  // it today. Medication ignores the focus and depends only on there being doses.
  const isWanted = ({ key, value }: Stone) => {
    if (key === 'meds') return value !== null;
    const area = AREA_OF[key];
    // Water can't be chosen among the areas: it only fills up a pile of fewer than three.
    return area ? !chosen.length || chosen.includes(area) || value !== null : false;
  };
  const wanted = all.filter(isWanted);
  // Medication is kept out of the fillers, or somebody without any doses could be shown an empty
  // stone for them.
  const others = all.filter((stone) => !wanted.includes(stone) && stone.key !== 'meds');
  // Filters `all` again instead of joining the two lists, which keeps the fixed order. With only
  // sleep chosen and nothing known, two places are free and go to steps and mood.
  return all
    .filter(
      (stone) =>
        wanted.includes(stone) || others.slice(0, Math.max(0, LEAST - wanted.length)).includes(stone),
    )
    .slice(0, MOST)
    .map((stone) => ({ ...stone, share: stone.share === null ? null : clamp(stone.share, 0, 1) }));
}
