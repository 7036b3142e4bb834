import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { programSummary } from '#/rules/therapy/program';
import { readAssessment } from '#/rules/therapy/record';
import { bodyCare, therapyHistory, therapyProgram } from '#/services/therapy/store';
import { running } from '../running';
import {
  answerCheck,
  finishProgramDay,
  planSession,
  startProgram,
  tickExercise,
  tickPlayed,
  todaysPlan,
} from './therapy';

const begin = (severity: number) => {
  const built = startProgram(
    running.state,
    readAssessment({ region: 'cervical', severity, onset: 'subacute' }),
  );
  if (!built.allowed) throw new Error('refused');
  return built.program;
};

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 4, 12, 23, 57), toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

test('a session that runs past midnight counts for the day on which it began, and keeps each exercise', () => {
  const ids = todaysPlan(begin(4)).exercises.map(({ id }) => id);
  tickPlayed(ids[0]!, '2026-05-12');
  expect(therapyProgram.peek()?.checksByDay).toEqual({ '2026-05-12': { [ids[0]!]: true } });
  vi.setSystemTime(new Date(2026, 4, 13, 0, 3));
  finishProgramDay(
    running.state,
    ids,
    { completed: true, worsened: false, doneCount: ids.length },
    '2026-05-12',
  );
  expect(therapyProgram.peek()).toMatchObject({ completedDays: ['2026-05-12'] });
  expect(Object.keys(therapyProgram.peek()!.checksByDay)).toEqual(['2026-05-12']);
});

test.each([
  ['worse', 6, 'paused'],
  ['better', 2, 'completed'],
] as const)('a wrong tap on "%s" is taken back whole', (feeling, severity, status) => {
  begin(severity);
  const before = [bodyCare, therapyProgram, therapyHistory].map((stored) => stored.peek());
  const answered = answerCheck(running.state, 'cervical', feeling)!;
  expect(therapyProgram.peek()?.status).toBe(status);
  answered.takeBack();
  expect([bodyCare, therapyProgram, therapyHistory].map((stored) => stored.peek())).toEqual(before);
});

test.each([
  ['nothing done yet', 0, 0, 4],
  ['three of five done', 3, 3, 3],
  ['all done', 5, 5, 5],
])('"worse" adds nothing to a day that has begun: %s', (_, ticked, done, total) => {
  vi.setSystemTime(new Date(2026, 4, 5, 9));
  begin(4);
  vi.setSystemTime(new Date(2026, 4, 12, 20));
  const planned = todaysPlan(therapyProgram.peek()!).exercises;
  for (const { id } of planned.slice(0, ticked)) tickExercise(id);
  const { takeBack } = answerCheck(running.state, 'cervical', 'worse')!;
  const ofDay = () => programSummary(therapyProgram.peek()!);
  expect(ofDay()).toMatchObject({ todayDone: done, todayTotal: total });
  expect(therapyProgram.peek()!.completedDays).toHaveLength(ticked ? 1 : 0);
  takeBack();
  expect(ofDay()).toMatchObject({ todayDone: ticked, todayTotal: 5 });
  expect(therapyProgram.peek()!.completedDays).toHaveLength(ticked === 5 ? 1 : 0);
});

test('a pregnancy told before a single session, or one that is refused, counts until the answers are without it', () => {
  const told = (region: string, history: string[]) =>
    readAssessment({ region, severity: 3, onset: 'subacute', history });
  planSession(running.state, told('cervical', ['pregnant']));
  expect(running.state.limits.isPregnant).toBe(true);
  planSession(running.state, told('cervical', []));
  expect(running.state.limits.isPregnant).toBe(false);
  expect(startProgram(running.state, told('lumbar', ['pregnant'])).allowed).toBe(false);
  expect(running.state.limits.isPregnant).toBe(true);
});
