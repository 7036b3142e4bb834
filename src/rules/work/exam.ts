import { type DayKey, daysBetween } from '#/core/days';
import { hasAnyWord } from '#/core/text';
import type { Assignment } from './record';

const EXAM_WORDS = ['examen', 'parcial', 'final', 'test', 'exam', 'midterm', 'quiz', 'prueba'];

export const isExam = ({ title }: Assignment): boolean => hasAnyWord(title, EXAM_WORDS);

/** Open work from today on, the nearest first. */
const ahead = (assignments: readonly Assignment[], today: DayKey) =>
  assignments
    .filter(({ done, dueISO }) => !done && dueISO >= today)
    .sort((a, b) => a.dueISO.localeCompare(b.dueISO));

const MOST_ROWS = 10;

export type Hall = {
  exam: Assignment;
  days: number;
  /** Each row is a day, or a week when the exam is far off. The user sits in the last one, a row nearer each time. */
  rows: number;
  /** What is due before the exam, each in the row in which the user will sit that day. */
  before: { assignment: Assignment; row: number }[];
};

/** The days until the next exam, as rows of seats. Without an exam it is the work that counts most. */
export function lectureHall(assignments: readonly Assignment[], today: DayKey): Hall | null {
  const open = ahead(assignments, today);
  const heaviest = Math.max(...open.map(({ weightPct }) => weightPct));
  const exam = open.find(isExam) ?? open.find(({ weightPct }) => weightPct === heaviest);
  if (!exam) return null;
  const days = daysBetween(today, exam.dueISO);
  const perRow = days > MOST_ROWS ? 7 : 1;
  const rows = Math.min(MOST_ROWS, Math.max(1, Math.ceil(days / perRow)));
  const rowOn = (day: DayKey) => rows - 1 - Math.floor(daysBetween(today, day) / perRow);
  const before = open
    .filter((one) => one !== exam && one.dueISO <= exam.dueISO)
    .map((assignment) => ({ assignment, row: Math.max(0, rowOn(assignment.dueISO)) }));
  return { exam, days, rows, before };
}
