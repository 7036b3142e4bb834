import { describe, expect, test } from 'vitest';
import { localText } from '#/rules/agenda/record';
import { DEFAULTS, type NotifGateState } from './prefs';
import {
  bucketForKind,
  inQuietHours,
  ledgerKey,
  noteSent,
  notifDecision,
  shiftOutOfQuiet,
} from './wellnessGate';
import { commitState, gateDecision, releaseStanding } from './wellnessSlots';

const ms = (text: string) => new Date(text).getTime();
const quiet = (quietStart: number, quietEnd: number, quietEndMinute = 0) => ({
  quietStart,
  quietEnd,
  quietEndMinute,
});

describe('quiet hours', () => {
  test.each([
    ['the last minute before them', '2026-05-12T21:59', quiet(22, 7), '2026-05-12T21:59'],
    ['before midnight', '2026-05-12T23:30', quiet(22, 7), '2026-05-13T07:00'],
    ['after midnight', '2026-05-13T03:00', quiet(22, 7), '2026-05-13T07:00'],
    ['their end', '2026-05-13T07:00', quiet(22, 7), '2026-05-13T07:00'],
    ['a siesta', '2026-05-12T14:00', quiet(13, 15), '2026-05-12T15:00'],
    ['no length', '2026-05-12T22:00', quiet(22, 22), '2026-05-12T22:00'],
    ['an hour that no clock has', '2026-05-12T23:00', quiet(24, 7.5), '2026-05-13T07:00'],
    ['the night that is an hour shorter', '2026-03-28T23:30', quiet(22, 7), '2026-03-29T07:00'],
    ['the night that is an hour longer', '2026-10-24T23:30', quiet(22, 7), '2026-10-25T07:00'],
    // 02:15 for the second time: the half hour it waits for has passed once, and comes again.
    ['an hour that comes twice', '2026-10-25T01:15:00Z', quiet(22, 2, 30), '2026-10-25T01:30:00Z'],
  ])('%s: %s', (_, from, prefs, to) => {
    expect(localText(new Date(shiftOutOfQuiet(ms(from), prefs)))).toBe(localText(new Date(to)));
    expect(shiftOutOfQuiet(ms(from), prefs)).toBe(ms(to));
  });

  test('switched off they move nothing', () => {
    expect(inQuietHours(ms('2026-05-12T23:30'), { quietEnabled: false })).toBe(false);
  });
});

test('only wellness notices are held back, and critical ones never are', () => {
  expect([' Wellness-Nudge ', 'water', 'vehicleDue', 'med', ''].map(bucketForKind)).toEqual([
    'bienestar',
    null,
    null,
    null,
    null,
  ]);
  const water = notifDecision({ kind: 'water', bucket: 'bienestar', proposedMs: ms('2026-05-12T23:30') });
  expect(water).toMatchObject({ allow: true, atMs: ms('2026-05-12T23:30'), reason: 'not-gated' });
  expect(notifDecision({ kind: 'wellness-nudge' })).toMatchObject({ allow: false, reason: 'invalid-time' });
});

test('the ledger names day, bucket and slot, and forgets what is a week older than its newest', () => {
  const [day, later] = [ms('2026-05-12T09:05'), ms('2026-05-20T09:05')];
  expect(ledgerKey('bienestar', day)).toBe('2026-05-12:bienestar:0905');
  expect(ledgerKey('a:b', day, 'C:d')).toBe('2026-05-12:a_b:c_d');
  const noted = noteSent(
    { ...noteSent({}, 'bienestar', day, 'progress'), rubbish: 1 },
    'bienestar',
    later,
    'x',
  );
  expect(Object.keys(noted)).toEqual(['2026-05-20:bienestar:x']);
});

describe('a day has room for few', () => {
  const EMPTY: NotifGateState = { ledger: {}, standing: {} };
  const ask = (kind: string, at: string, state = EMPTY, more: object = {}) =>
    gateDecision({
      kind,
      proposedMs: ms(at),
      prefs: DEFAULTS,
      state,
      nowMs: ms('2026-05-12T08:00'),
      ...more,
    });
  const daily = { repeating: true, userChosen: true };

  test('each slot once a day, and again the next day', () => {
    const first = ask('wellness-progress', '2026-05-12T10:00');
    const state = commitState(EMPTY, first, 'a');
    expect(ask('wellness-progress', '2026-05-12T18:00', state).reason).toBe('slot-used');
    expect(ask('wellness-progress', '2026-05-13T10:00', state).allow).toBe(true);
    // Late at night it belongs to the next morning.
    const night = commitState(EMPTY, ask('wellness-progress', '2026-05-12T23:00'), 'b');
    expect(ask('wellness-progress', '2026-05-13T10:00', night).reason).toBe('slot-used');
  });

  test('a daily one keeps its slot and counts every day until it is cancelled', () => {
    const own = ask('wellness-nudge', '2026-05-12T23:00', EMPTY, daily);
    expect(own).toMatchObject({ allow: true, atMs: ms('2026-05-12T23:00'), slot: 'contextual' });
    expect(ask('wellness-nudge', '2026-05-12T23:00', EMPTY, { repeating: true }).atMs).toBe(
      ms('2026-05-13T07:00'),
    );
    const state = commitState(EMPTY, own, 'a');
    expect(ask('wellness-nudge', '2026-05-20T10:00', state).reason).toBe('slot-taken');
    const one = { prefs: { ...DEFAULTS, bienestarDailyCap: 1 } };
    expect(ask('bienestar-progress', '2026-05-20T10:00', state, one).reason).toBe('daily-cap');
    const none = { prefs: { ...DEFAULTS, bienestarDailyCap: 0 } };
    expect(ask('wellness-nudge', '2026-05-20T09:00', state, { ...none, ...daily }).allow).toBe(true);
    expect(releaseStanding(state, 'other')).toBeNull();
    expect(ask('wellness-nudge', '2026-05-20T10:00', releaseStanding(state, 'a')!).allow).toBe(true);
  });

  test('with a cap of nothing nothing comes', () => {
    const none = { prefs: { ...DEFAULTS, bienestarDailyCap: 0 } };
    expect(ask('bienestar-progress', '2026-05-12T10:00', EMPTY, none).reason).toBe('daily-cap');
  });
});
