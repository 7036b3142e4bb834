import { expect, test } from 'vitest';
import { MEDITATION_PROGRAMS, type MeditationProgram, type ProgramId } from '#/data/meditation/programs';
import { type Limits, NO_LIMITS } from '#/rules/profile/safety';
import { bellTimeline, breathingHapticTimeline, heartbeatHapticTimeline } from './haptics';
import { daysOfWeek, meditationStreak, withSession } from './log';
import {
  buildMeditationSession,
  conditionsOf,
  getProgram,
  moodDropAlert,
  recommendProgram,
  spokenLines,
  spokenSeconds,
  validateMeditation,
} from './session';

/** Phases of so many seconds, between arriving and coming back. */
const program = (
  seconds: readonly number[],
  durationsAvailable: readonly number[],
  defaultDuration = 10,
): MeditationProgram => ({
  ...MEDITATION_PROGRAMS[0]!,
  durationsAvailable,
  defaultDuration,
  phases: seconds.map((baseSec, at) => ({
    type: at === 0 ? 'settling' : at === seconds.length - 1 ? 'closing' : 'body',
    baseSec,
    focus: { es: '', en: '' },
    script: { es: '', en: '' },
  })),
});

test.each([
  [3, [26, 128, 26]],
  [10, [86, 428, 86]],
  // However long the session, one arrives and comes back in 90 seconds.
  [60, [90, 3420, 90]],
])('%i minutes are shared among the phases', (minutes, seconds) => {
  const session = buildMeditationSession(program([60, 300, 60], [3, 10, 60]), minutes);
  expect(session.phases.map((phase) => phase.seconds)).toEqual(seconds);
  expect(session.totalSec).toBe(60 * minutes);
});

test.each([
  [7, 10, 10],
  [7, 90, 60],
  [7, 1, 3],
])('%i minutes that are not offered become the usual %i, within bounds', (wanted, usual, minutes) => {
  expect(buildMeditationSession(program([60, 300, 60], [5], usual), wanted).minutes).toBe(minutes);
});

test('in the shortest session the words of each phase leave time to breathe, and none is said late', () => {
  for (const one of MEDITATION_PROGRAMS) {
    const session = buildMeditationSession(one, Math.min(...one.durationsAvailable));
    for (const language of ['es', 'en'] as const) {
      for (const { script, seconds, focus } of session.phases)
        expect(spokenSeconds(script[language]), `${one.id}, ${focus.en}`).toBeLessThan(0.8 * seconds);
      const lines = spokenLines(session, language);
      let begins = 0;
      session.phases.forEach(({ seconds }, phase) => {
        const own = lines.filter((line) => line.phase === phase);
        expect(own.length).toBeGreaterThan(0);
        for (const { at, text } of own) {
          expect(at).toBeGreaterThanOrEqual(begins);
          expect(at + spokenSeconds(text)).toBeLessThan(begins + seconds);
          expect(text).not.toMatch(/[[\]]/);
        }
        begins += seconds;
      });
    }
  }
});

test('who has chest pain does not hold their breath, and who has high blood pressure hears of it', () => {
  const check = (id: ProgramId, limits: Partial<Limits>) =>
    validateMeditation(getProgram(id)!, conditionsOf({ ...NO_LIMITS, ...limits }));
  expect(check('breathing', { hasWeakHeart: true, hasChestPain: true }).level).toBe('block');
  expect(check('breathing', { hasHighBloodPressure: true })).toEqual({
    level: 'caution',
    reasons: ['hypertension'],
  });
  expect(check('breathing', {}).level).toBe('ok');
  expect(check('sos_panic', { hasWeakHeart: true, hasChestPain: true, isDizzy: true }).level).toBe('ok');
});

test.each([
  [22, 1, 'sleep'],
  [8, 2, 'gratitude'],
  [8, undefined, 'focus'],
  [15, 3, 'anxiety'],
  [15, 4, 'breathing'],
  [12, undefined, 'breathing'],
] as const)('at %i with a mood of %s it is time for %s', (hour, moodScore, id) => {
  expect(recommendProgram({ hour, moodScore })).toBe(id);
});

test('who must not hold their breath isn’t sent to an exercise that asks for it', () => {
  expect(recommendProgram({ hour: 12, conditions: ['pregnant'] })).toBe('gratitude');
});

test('only whoever ends at the bottom hears of help', () => {
  expect([moodDropAlert(1), moodDropAlert(2), moodDropAlert(null)]).toEqual([true, false, false]);
});

test('a streak waits for today, and two sessions are one day', () => {
  const log = ['2026-05-10', '2026-05-11', '2026-05-11'].reduce(withSession, { '2026-05-08': true });
  expect(meditationStreak(log, '2026-05-12')).toBe(2);
  expect(meditationStreak(withSession(log, '2026-05-12'), '2026-05-12')).toBe(3);
  expect(meditationStreak(log, '2026-05-13')).toBe(0);
  expect(daysOfWeek(log, '2026-05-14')).toBe(3);
  expect(daysOfWeek(log, '2026-05-15')).toBe(2);
});

test('what can be felt comes at its time', () => {
  const times = (timeline: { events: { atMs: number }[] }) => timeline.events.map(({ atMs }) => atMs / 1000);
  expect(times(bellTimeline(600, 120))).toEqual([120, 240, 360, 480]);
  expect(times(bellTimeline(3700, 1000))).toEqual([900, 1800, 2700]);
  expect(bellTimeline(60, 10).events).toEqual([]);
  const breath = breathingHapticTimeline({ inhale: 4, holdIn: 0, exhale: 6, holdOut: 0 });
  expect(times(breath)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9]);
  expect([breath.events[0]!.kind, breath.events[4]!.kind]).toEqual(['heavy', 'soft']);
  expect(times(heartbeatHapticTimeline(72)).slice(0, 4)).toEqual([0, 0.233, 0.833, 1.067]);
  expect(heartbeatHapticTimeline(500).events).toHaveLength(74);
});
