import { expect, test } from 'vitest';
import { lectureHall } from './exam';
import { makeCard, previewIntervals, scheduleCard } from './flashcards';
import {
  courseAveragePct,
  currentGPA,
  gradedShare,
  gradeNeeded,
  neededFor,
  readGrade,
  whatIf,
} from './grades';
import { readAssignment, readCourse, readDeck } from './record';

const course = (id: string, credits: number, grade?: unknown) =>
  readCourse({ id, name: id, credits, grade })!;
const work = (courseId: string, grade: number | null, weightPct = 0, more = {}) =>
  readAssignment({ id: `${courseId}${grade}${weightPct}`, courseId, title: 'x', grade, weightPct, ...more })!;

test.each([
  [4, 4],
  [5, 0],
  ['4.5', 0],
  ['85', 3],
  ['a −', 3.7],
  ['A+', 4],
  ['', null],
  ['Z', null],
])('the grade %j is worth %j points', (grade, points) => expect(readGrade(grade)).toBe(points));

test('an average counts by weight where anything has one', () => {
  expect(courseAveragePct('a', [work('a', 90, 40), work('a', 70)])).toBe(90);
  expect(courseAveragePct('a', [work('a', 90), work('a', 70)])).toBe(80);
  expect(gradedShare('a', [work('a', 90, 40), work('a', null, 60)])).toBe(40);
  expect(gradedShare('a', [work('a', 90)])).toBeNull();
});

test('without any credits all courses count alike', () =>
  expect(currentGPA([course('a', 0, 'A'), course('b', 0, 'B')], [])).toBe(3.5));

test('failing everything is an average of 0; without grades there is none', () => {
  expect(currentGPA([course('a', 3, 'A-'), course('b', 4, 85)], [])).toBe(3.3);
  expect(currentGPA([course('a', 3, 'F')], [])).toBe(0);
  expect(currentGPA([course('a', 3), course('b', 0, 'A')], [])).toBeNull();
  expect(whatIf([course('a', 3, 'A'), course('b', 3)], { b: 'B' }, [])).toBe(3.5);
});

test.each([
  [80, 60, 85, { needed: 92.5, achievable: true, alreadyMet: false }],
  [80, 60, 90, { needed: 105, achievable: false, alreadyMet: false }],
  [90, 95, 80, { needed: 0, achievable: true, alreadyMet: true }],
  [80, 100, 85, { needed: null, achievable: false, alreadyMet: false }],
])('with %d %% in %d %% of the course, %d %% needs …', (current, done, target, needed) =>
  expect(gradeNeeded(current, done, target)).toEqual(needed),
);

test.each([
  ['the lowest letter that is enough', 3.25, { neededLetter: 'A-', neededPct: 90, achievable: true }],
  ['the best there is', 3.5, { neededLetter: 'A', achievable: true }],
  ['out of reach', 3.7, { neededLetter: null, achievable: false }],
  ['met already', 1.5, { neededLetter: 'F', alreadyMet: true }],
])('an average to aim for: %s', (_, target, plan) =>
  expect(neededFor([course('a', 3, 3), course('b', 3)], target, [])).toMatchObject(plan),
);

test('a card stays away longer each time it is known, and is due from the morning on', () => {
  const now = new Date('2026-05-12T20:00');
  const days = (card: ReturnType<typeof makeCard>) => previewIntervals(card).map((next) => next.days);
  let card = makeCard('c', ' ¿? ', 'a', now);
  expect(days(card)).toEqual([1, 1, 1, 1]);
  card = scheduleCard(scheduleCard(card, 'good', now), 'good', now);
  expect(card).toMatchObject({ q: '¿?', reps: 2, intervalDays: 6, dueMs: Date.parse('2026-05-18T00:00') });
  expect(days(card)).toEqual([1, 14, 15, 16]);
  expect(scheduleCard({ ...card, ease: 1.5 }, 'again', now)).toMatchObject({
    ease: 1.3,
    reps: 0,
    intervalDays: 1,
  });
});

test('cards without an id keep the one they are given, also when they are read again', () => {
  const stored = {
    name: 'A',
    cards: [
      { front: 'uno', back: '1' },
      { q: 'dos', a: '2' },
      { q: 'dos', a: '2' },
    ],
  };
  const deck = readDeck(stored)!;
  expect(new Set(deck.cards.map(({ id }) => id)).size).toBe(3);
  expect(readDeck(structuredClone(stored))).toEqual(deck);
  expect(deck.cards[0]).toMatchObject({ q: 'uno', a: '1' });
});

test('one sits a row nearer to the exam each morning', () => {
  const due = (title: string, dueISO: string, weightPct = 0) =>
    work('a', null, weightPct, { id: title, title, dueISO });
  const all = [due('Ensayo', '2026-05-15', 50), due('Parcial', '2026-05-21'), due('Otro', '2026-06-30')];
  const hall = (today: string) => {
    const { exam, days, rows, before } = lectureHall(all, today)!;
    return [exam.title, days, rows, before.map(({ row }) => row)];
  };
  expect(hall('2026-05-12')).toEqual(['Parcial', 9, 9, [5]]);
  expect(hall('2026-05-20')).toEqual(['Parcial', 1, 1, []]);
  expect(hall('2026-05-21')).toEqual(['Parcial', 0, 1, []]);
  expect(hall('2026-04-20')).toEqual(['Parcial', 31, 5, [1]]);
  expect(hall('2026-05-22')).toEqual(['Otro', 39, 6, []]);
  expect(lectureHall(all, '2026-07-01')).toBeNull();
});

test('what the assistant writes as an instant is due on the day of the clock here', () => {
  const dueISO = new Date('2026-05-12T00:30').toISOString();
  expect(work('a', null, 0, { dueISO }).dueISO).toBe('2026-05-12');
});
