import { expect, test } from 'vitest';
import { getPreset } from '#/data/tools/timers';
import type { Timer } from './record';
import {
  formatClock,
  parseDuration,
  pauseOrStart,
  phaseOf,
  presetTotalMs,
  remainingMs,
  resetTimer,
  statusOf,
} from './timer';

const timer = (part: Partial<Timer> = {}): Timer => ({
  id: 't',
  label: 'Té',
  preset: null,
  totalMs: 60_000,
  endsAt: null,
  leftMs: 60_000,
  ...part,
});

test.each([
  [0, '00:00'],
  [1, '00:01'],
  [59_001, '01:00'],
  [3_600_000, '1:00:00'],
  [-5, '00:00'],
])('%i ms are %s', (ms, text) => {
  expect(formatClock(ms)).toBe(text);
});

test('a duration is made of whole minutes and seconds, at most 99 hours', () => {
  expect([parseDuration(1, 90), parseDuration(-3, 20), parseDuration(6000)]).toEqual([
    150_000, 20_000, 356_400_000,
  ]);
});

const at = (ms: number) => new Date(ms);

test('a timer goes on while nobody looks, keeps what is left when paused, and starts anew after its end', () => {
  const running = pauseOrStart(timer(), at(1000));
  expect(remainingMs(running, at(21_000))).toBe(40_000);
  const paused = pauseOrStart(running, at(21_000));
  expect([statusOf(paused, at(999_999)), remainingMs(paused, at(999_999))]).toEqual(['paused', 40_000]);
  const over = pauseOrStart(paused, at(100_000));
  expect([statusOf(over, at(139_999)), statusOf(over, at(140_000))]).toEqual(['running', 'done']);
  expect(pauseOrStart(over, at(500_000)).endsAt).toBe(560_000);
  expect(statusOf(resetTimer(over), at(500_000))).toBe('ready');
});

test('a timer with rounds knows whether it is time to work or to rest', () => {
  const totalMs = presetTotalMs(getPreset('tabata')!);
  expect(totalMs).toBe(240_000);
  const tabata = timer({ preset: 'tabata', totalMs, endsAt: totalMs, leftMs: totalMs });
  const phaseAt = (ms: number) => {
    const phase = phaseOf(tabata, at(ms))!;
    return `${phase.kind} ${phase.round} ${phase.leftMs}`;
  };
  expect([phaseAt(0), phaseAt(20_000), phaseAt(29_999), phaseAt(30_000)]).toEqual([
    'work 1 20000',
    'rest 1 10000',
    'rest 1 1',
    'work 2 20000',
  ]);
  expect(phaseOf(timer(), at(0))).toBeNull();
});
