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

/** These speak of losing weight: only who does so should read them. */
const ON_LOSING: readonly string[] = ['n1', 'n2', 'n4', 't1', 'h3'];
/** This one praises food with few calories. */
const ON_EATING_LITTLE = 'n3';
/** This one asks for more at each workout. */
const ON_STRAINING = 't2';

/** What somebody may be taught. */
export type Taught = { mayFast?: boolean; isLosing?: boolean; mayLose?: boolean; mayStrain?: boolean };

/** Whoever must not fast is taught nothing about fasting. */
export const suits = (
  { id, area }: MicroLesson,
  { mayFast = true, isLosing = true, mayLose = true, mayStrain = true }: Taught,
): boolean =>
  (mayFast || area !== 'fasting') &&
  (isLosing || !ON_LOSING.includes(id)) &&
  (mayLose || id !== ON_EATING_LITTLE) &&
  (mayStrain || id !== ON_STRAINING);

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
