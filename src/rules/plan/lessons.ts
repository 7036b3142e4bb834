import type { DayKey } from '#/core/days';
import { type LessonArea, MICRO_LESSONS, type MicroLesson } from '#/data/plan/lessons';

/** A number for choosing: the same all day, another one tomorrow. */
const dayHash = (day: DayKey): number =>
  [...day].reduce((hash, sign) => (hash * 33 + sign.charCodeAt(0)) >>> 0, 5381);

/** What today teaches: training on a day with a workout, else the others in turn. */
export function areaForDay(day: DayKey, isTraining: boolean, isFasting: boolean): LessonArea {
  if (isTraining) return 'training';
  const others: LessonArea[] = isFasting ? ['nutrition', 'fasting', 'habits'] : ['nutrition', 'habits'];
  return others[dayHash(day) % others.length]!;
}

/** What somebody may be taught: all of it, unless said otherwise. */
export type Taught = {
  mayFast?: boolean;
  isLosing?: boolean;
  mayLose?: boolean;
  mayStrain?: boolean;
  /** False for ill kidneys and a weak heart: neither much protein nor much water. */
  mayHaveMuch?: boolean;
};

/** What must hold for who reads these. Who isn't losing weight, say, has no use for advice on it. */
const NEEDS: Readonly<Record<string, readonly (keyof Taught)[]>> = {
  n1: ['isLosing'],
  n2: ['isLosing', 'mayHaveMuch'],
  // Full of food with few calories, and of water.
  n3: ['mayLose', 'mayHaveMuch'],
  n4: ['isLosing'],
  t1: ['isLosing'],
  t2: ['mayStrain'],
  // Burning energy by the way.
  t3: ['mayLose', 'mayStrain'],
  h3: ['isLosing'],
};

/** Whoever must not fast is taught nothing about fasting. */
export const suits = ({ id, area }: MicroLesson, taught: Taught): boolean =>
  (taught.mayFast !== false || area !== 'fasting') &&
  (NEEDS[id] ?? []).every((need) => taught[need] !== false);

/** An unread lesson of the area, else any unread one, else one of the area again, where it has one for this person. */
export function pickLesson(
  day: DayKey,
  area: LessonArea,
  read: readonly string[],
  taught: Taught = {},
): MicroLesson {
  const lessons = MICRO_LESSONS.filter((lesson) => suits(lesson, taught));
  const unread = lessons.filter(({ id }) => !read.includes(id));
  const ofArea = (some: readonly MicroLesson[]) => some.filter((lesson) => lesson.area === area);
  const choice = [ofArea(unread), unread, ofArea(lessons), lessons].find((some) => some.length)!;
  return choice[dayHash(day) % choice.length]!;
}
