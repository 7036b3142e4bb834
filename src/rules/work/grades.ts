import { readNumber, readText, round } from '#/core/read';
import { sum } from '#/core/stats';
import { GRADE_SCALE } from '#/data/work/grades';
import type { Assignment, Course } from './record';

// Grades count on a scale of four points. A percentage counts by the letter it earns.

/** Sums of decimals are off by a tiny bit: 3.7 × 3 is 11.100000000000001. */
const NEARLY = 1e-9;

export const percentToLetter = (percent: number): string =>
  GRADE_SCALE.find(({ from }) => from <= percent)?.letter ?? 'F';

export const letterToPoints = (letter: string): number | null => {
  const plain = letter.toUpperCase().replace(/\s/g, '').replace('−', '-');
  return GRADE_SCALE.find((grade) => grade.letter === plain)?.points ?? null;
};

const percentToPoints = (percent: number): number => letterToPoints(percentToLetter(percent))!;

const PLAIN_SCALE = GRADE_SCALE.filter(({ letter }) => letter !== 'A+');

/** The letter that so many points are worth. */
export const pointsToLetter = (points: number): string =>
  PLAIN_SCALE.find((grade) => grade.points <= points + NEARLY)?.letter ?? 'F';

/** A grade in grade points, however it was written: up to 4 it is points, above that a percentage, else a letter. */
export function readGrade(value: unknown): number | null {
  const number = readNumber(value);
  if (number === null) return letterToPoints(readText(value) ?? '');
  return number > 4 ? percentToPoints(number) : Math.max(0, number);
}

const gradedOf = (courseId: string, assignments: readonly Assignment[]) =>
  assignments.filter((one) => one.courseId === courseId && one.grade !== null);

/** The average of what was graded, by weight where anything has one; null while nothing was. */
export function courseAveragePct(courseId: string, assignments: readonly Assignment[]): number | null {
  const graded = gradedOf(courseId, assignments);
  if (!graded.length) return null;
  const isWeighted = graded.some(({ weightPct }) => weightPct > 0);
  const weights = graded.map(({ weightPct }) => (isWeighted ? weightPct : 1));
  return round(sum(graded.map(({ grade }, at) => grade! * weights[at]!)) / sum(weights), 1);
}

/** How much of a course's grade is settled, in percent; null while nobody has said how much anything counts. */
export function gradedShare(courseId: string, assignments: readonly Assignment[]): number | null {
  const isWeighted = assignments.some((one) => one.courseId === courseId && one.weightPct > 0);
  if (!isWeighted) return null;
  return Math.min(100, sum(gradedOf(courseId, assignments).map(({ weightPct }) => weightPct)));
}

export type NeededGrade = {
  /** In percent; null when nothing is left to be graded. */
  needed: number | null;
  achievable: boolean;
  alreadyMet: boolean;
};

/** What the rest of a course has to bring for it to end at a target. */
export function gradeNeeded(currentPct: number, donePct: number, targetPct: number): NeededGrade {
  const rest = (100 - donePct) / 100;
  if (rest <= 0) {
    const isMet = currentPct >= targetPct;
    return { needed: null, achievable: isMet, alreadyMet: isMet };
  }
  const needed = (targetPct - (currentPct * donePct) / 100) / rest;
  if (needed <= 0) return { needed: 0, achievable: true, alreadyMet: true };
  return { needed: round(needed, 1), achievable: needed <= 100 + NEARLY, alreadyMet: false };
}

/**
 * Each course with its points, of its final grade or else of its average, and the credits by which it counts: all alike
 * where no course has any.
 */
export function gradedState(courses: readonly Course[], assignments: readonly Assignment[]) {
  const hasCredits = courses.some(({ credits }) => credits > 0);
  return courses.map((course) => {
    const average = courseAveragePct(course.id, assignments);
    return {
      course,
      credits: hasCredits ? course.credits : 1,
      points: readGrade(course.grade) ?? (average === null ? null : percentToPoints(average)),
    };
  });
}

type Standing = ReturnType<typeof gradedState>;

const creditsOf = (standing: Standing) => sum(standing.map(({ credits }) => credits));
const earned = (standing: Standing) => sum(standing.map(({ credits, points }) => points! * credits));

const split = (standing: Standing) => ({
  graded: standing.filter(({ points }) => points !== null),
  open: standing.filter(({ points }) => points === null),
});

const gpaOf = (standing: Standing): number | null => {
  const { graded } = split(standing);
  const credits = creditsOf(graded);
  return credits ? round(earned(graded) / credits, 2) : null;
};

/** The average over all courses by their credits; null while none that counts has a grade. */
export const currentGPA = (courses: readonly Course[], assignments: readonly Assignment[]): number | null =>
  gpaOf(gradedState(courses, assignments));

/** The same if some courses ended with these letters, by their ids. */
export const whatIf = (
  courses: readonly Course[],
  letters: Readonly<Record<string, string>>,
  assignments: readonly Assignment[],
): number | null =>
  currentGPA(
    courses.map((course) => ({ ...course, grade: letters[course.id] ?? course.grade })),
    assignments,
  );

export type GpaTargetPlan = {
  /** The lowest letter that is enough; null when no course is open. */
  neededLetter: string | null;
  /** And the percentage from which it is given. */
  neededPct: number | null;
  achievable: boolean;
  alreadyMet: boolean;
};

/** What the courses without a grade have to bring for the average to reach a target. */
export function neededFor(
  courses: readonly Course[],
  target: number,
  assignments: readonly Assignment[],
): GpaTargetPlan {
  const { graded, open } = split(gradedState(courses, assignments));
  const [done, left] = [creditsOf(graded), creditsOf(open)];
  if (!left) {
    const isMet = done > 0 && earned(graded) / done >= target - NEARLY;
    return { neededLetter: null, neededPct: null, achievable: isMet, alreadyMet: isMet };
  }
  const needed = (target * (done + left) - earned(graded)) / left;
  const enough = PLAIN_SCALE.findLast(({ points }) => points >= needed - NEARLY);
  return {
    neededLetter: enough?.letter ?? null,
    neededPct: enough?.from ?? null,
    achievable: enough !== undefined,
    alreadyMet: needed <= NEARLY,
  };
}
