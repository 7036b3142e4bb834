import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { lastDays } from '#/core/days';
import type { MoodEntry } from '#/rules/mood/record';
import { running } from '#/state/running';
import { syncHealthScoreNudge } from './healthScoreNudge';

const scheduleAt = vi.hoisted(() => vi.fn());
vi.mock('#/services/notifications/schedule', () => ({ scheduleAt }));

const at = (day: number, hour: number) => new Date(2026, 4, day, hour);
const feeling = (date: string, score: number) => ({ date, score }) as MoodEntry;

test('a notification that could not be scheduled is tried again the same evening', async () => {
  const state = {
    healthDaily: {},
    healthLive: null,
    sleep: lastDays('2026-05-13', 20).map((dateISO) => ({ dateISO, hours: 7.5, quality: 4 })),
    mood: [feeling('2026-05-12', 1), feeling('2026-05-13', 5)],
    profile: null,
  };
  const outcomes: string[] = [];
  const look = async (day: number, hour: number) =>
    outcomes.push((await syncHealthScoreNudge(state, at(day, hour))).reason);
  await look(12, 19);
  scheduleAt.mockResolvedValueOnce(null);
  await look(13, 18);
  scheduleAt.mockResolvedValue('nat:1');
  await look(13, 19);
  await look(13, 20);
  expect(outcomes).toEqual(['first-band', 'band-changed', 'band-changed', 'already-pushed']);
  expect(scheduleAt.mock.calls.at(-1)).toMatchObject([
    new Date(at(13, 19).getTime() + 900_000),
    { title: 'Tu día va a mejor', data: { kind: 'bienestar-progress', route: 'Health', dir: 'up' } },
  ]);
});

test('whoever feels bad gets no figure, and nobody reads on a locked phone what it is made of', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const { setMood, setSleep } = running.state;
  setSleep(() => lastDays('2026-06-13', 20).map((dateISO) => ({ dateISO, hours: 7.5, quality: 4 })));
  scheduleAt.mockClear();
  for (const [day, score] of [
    ['2026-06-10', 5],
    ['2026-06-11', 1],
    ['2026-06-12', 1],
    ['2026-06-13', 5],
  ] as const) {
    vi.setSystemTime(new Date(`${day}T19:00`));
    setMood((moods) => [...moods, feeling(day, score)]);
    await syncHealthScoreNudge(running.state, new Date());
  }
  expect(scheduleAt.mock.calls.map(([when, { body }]) => [when.getDate(), body])).toEqual([
    [13, expect.stringMatching(/^Tu día va \w+: \d+ de 100\.$/)],
  ]);
});
