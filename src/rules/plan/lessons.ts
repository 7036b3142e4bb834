import type { DayKey } from '#/core/days';
import { type LessonArea, MICRO_LESSONS, type MicroLesson } from '#/data/plan/lessons';

/** A number that is the same all day and another one tomorrow. */
const dayHash = (day: DayKey): number =>
  [...day].reduce((hash, sign) => (hash * 33 + sign.charCodeAt(0)) >>> 0, 5381);

/** What today teaches: training on a day with a workout, else the others in turn. */
export function areaForDay(day: DayKey, isTraining: boolean, isFasting: boolean): LessonArea {
  if (isTraining) return 'training';
  const others: LessonArea[] = isFasting ? ['nutrition', 'fasting', 'habits'] : ['nutrition', 'habits'];
  return others[dayHash(day) % others.length]!;
}

/** Something new of the area, else something new, else something known of the area. */
export function pickLesson(day: DayKey, area: LessonArea, read: readonly string[]): MicroLesson {
  const fresh = MICRO_LESSONS.filter(({ id }) => !read.includes(id));
  const ofArea = (lessons: readonly MicroLesson[]) => lessons.filter((lesson) => lesson.area === area);
  const choice = [ofArea(fresh), fresh, ofArea(MICRO_LESSONS)].find((lessons) => lessons.length)!;
  return choice[dayHash(day) % choice.length]!;
}
