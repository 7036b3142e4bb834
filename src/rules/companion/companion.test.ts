/*
 * Pins down how the companion grows, what it gives as reasons for its mood, and which line it says
 * at a given hour, and what it reads out of a week of entries. Small builders make log entries and
 * life scores, which go through petState, reasonsInWords, vazuDailyMessage and weeklyReading. The
 * outcomes are compared as whole Spanish sentences, so a change of wording in the data fails here
 * as much as a change of rule. Days and clock times are passed in, so no result hangs on the day
 * the tests run.
 */
import { expect, test } from 'vitest';
import { readMoodEntry } from '#/rules/mood/record';
import { type Limits, NO_LIMITS } from '#/rules/profile/safety';
import type { LifeScore, LifeScoreKey } from '#/rules/today/lifeScore';
import type { ActivityLogEntry } from '#/rules/today/record';
import { reasonsInWords, vazuDailyMessage } from './message';
import { petState, readHighest } from './state';
import { weeklyReading } from './week';

/**
 * Months count from zero, so 4 is May. The id is made of day, module and kind, so two entries
 * alike in all three would share it.
 */
const entry = (day: number, module = 'agenda', kind = `${module}.done`): ActivityLogEntry => ({
  id: `${day}${module}${kind}`,
  module,
  kind,
  title: '',
  source: 'user',
  createdAt: new Date(2026, 4, day, 10).toISOString(),
});
/**
 * A null score also makes it unavailable, and petState then ignores the parts. Only key and value
 * of a part matter to the reasons, so the other figures can stay at zero.
 */
const lifeScore = (score: number | null, parts: Partial<Record<LifeScoreKey, number>> = {}): LifeScore => ({
  available: score !== null,
  score,
  missing: [],
  parts: Object.entries(parts).map(([key, value]) => ({
    key: key as LifeScoreKey,
    value,
    pct: 0,
    weight: 0,
    contribution: 0,
  })),
});
const quiet = { streak: 0, todayActions: 0, lifeScore: lifeScore(null) };

test('Vazu grows with what is done, and never falls back', () => {
  expect(petState([], quiet)).toMatchObject({ stageIndex: 0, xp: 0, xpToNext: 60, level: 1, mood: 'tierno' });
  const days = [9, 10, 11, 12].flatMap((day) => [entry(day), entry(day, 'habits')]);
  const log = [...days, entry(12, 'meals'), entry(12, 'fasting', 'fasting.completed')];
  const grown = petState(log, { ...quiet, streak: 4, todayActions: 4 });
  // Ten entries on four days, of which the streak gives 4 × 6 = 24 points. Level is 1 + floor(92 /
  // 80) = 2, and 88 more points lead to the stage that begins at 180.
  expect(grown).toMatchObject({ stageIndex: 1, xp: 92, xpToNext: 88, level: 2 });
  // Even with an empty log, a stage once reached lifts the experience to that stage's threshold,
  // here 420.
  expect(petState([], { ...quiet, maxStageIndex: 3 })).toMatchObject({
    stageIndex: 3,
    xp: 420,
    xpToNext: 480,
  });
  // The kept 500 outweighs the 92 from the log: 900 − 500 = 400 to go, and level 1 + floor(500 /
  // 80) = 7.
  expect(petState(log, { ...quiet, maxXp: 500 })).toMatchObject({ stageIndex: 3, xpToNext: 400, level: 7 });
  // A known key wins over the stored index, an index beyond the last stage is clamped to it, and
  // something that is no record counts as the first stage.
  expect(
    [{ maxStageIndex: 1, maxStageKey: 'aurora' }, { maxStageIndex: 7 }, 'x'].map(
      (kept) => readHighest(kept).maxStageIndex,
    ),
  ).toEqual([3, 5, 0]);
});

// At most two reasons are given and the good ones come first, so with sleep at 0.9 and habits at
// 0.7 the low mood goes unmentioned. Without a score, a single entry is enough to no longer be
// newly born.
test.each([
  [lifeScore(null), [], 'Acabo de nacer de tu luz, cuéntame de tu día.'],
  [lifeScore(80, { sleep: 0.9, habits: 0.7, mood: 0.2 }), [], 'Descansaste bien y cumpliste tus hábitos.'],
  [
    lifeScore(50, { sleep: 0.9, finance: 0.1 }),
    [],
    'Descansaste bien. Un pequeño paso con tus finanzas y brillas más.',
  ],
  [lifeScore(null), [entry(12)], 'Hoy brillas a tu ritmo, y eso está bien.'],
])('it says why it feels as it does', (score, log, words) => {
  expect(reasonsInWords(petState(log, { ...quiet, lifeScore: score }).reasons)).toBe(words);
});

test('nobody on a streak is asked for a habit', () => {
  const said = (streak: number) =>
    reasonsInWords(petState([], { ...quiet, streak, lifeScore: lifeScore(30, { habits: 0 }) }).reasons);
  expect([said(0), said(30)]).toEqual([
    'Un hábito hoy te dará chispa.',
    'Hoy brillas a tu ritmo, y eso está bien.',
  ]);
});

// The reminder of the streak needs noon, two days in a row and nothing done. At four the streak of
// 5 is therefore passed over, and at 18 a streak of 1 is too short.
test.each([
  [4, 0, 5, 'La noche es para descansar — mañana brillamos juntos.'],
  [12, 0, 2, 'Llevas 2 días seguidos. Hoy aún no has apuntado nada.'],
  [18, 0, 1, 'La tarde es buen momento para empezar — una cosa basta.'],
  [9, 6, 0, '¡6 antes del mediodía! Hoy vas a toda máquina.'],
])('at %i o’clock with %i things done', (hour, todayActions, streak, line) => {
  expect(vazuDailyMessage({ todayActions, streak, now: new Date(2026, 4, 12, hour) })).toBe(line);
});

test('nobody who goes to work at night is sent to bed', () => {
  // Ten hours from 22:00, so the shift ends at 08:00 on the 13th.
  const shift = { title: 'Turno de noche', date: '2026-05-12T22:00', durationMin: 600 };
  const at = (day: number, hour: number, todayActions: number) =>
    vazuDailyMessage({ todayActions, streak: 0, agenda: [shift], now: new Date(2026, 4, day, hour, 30) });
  // Before and during the shift the night lines give way to those for being out. At 9:30 it is
  // over, and the long night is spoken of before anything done is counted.
  expect([at(12, 19, 4), at(13, 0, 0), at(13, 9, 0)]).toEqual([
    'Qué día, 4 cosas ya. Que vaya bien la noche.',
    'Que vaya bien la noche.',
    'Qué noche más larga. Descansa cuando puedas.',
  ]);
});

test('on a hard day only what can’t wait is asked for', () => {
  const line = vazuDailyMessage({
    todayActions: 2,
    streak: 3,
    isHard: true,
    now: new Date(2026, 4, 12, 23, 55),
  });
  expect(line).toBe('Hoy, solo lo que no puede esperar. Estoy contigo.');
});

// The same entries with shorter nights: at four hours rest is neither praised nor linked with
// moving, at six it is both.
test.each([
  [4, /^Estos siete días/, 'Regálate un poco más de descanso esta semana, sin prisa', 0],
  [
    6,
    /^Tu descanso fue el protagonista/,
    'Date un momento para ti esta semana: anota cómo te sientes, sin presión',
    1,
  ],
])('after a week with nights of %i hours', (hours, highlight, gentleNudge, links) => {
  const log = [10, 11, 12].flatMap((day) => [
    entry(day, 'sleep'),
    ...(day > 10 ? [entry(day, 'exercise')] : []),
  ]);
  const reading = weeklyReading(log, '2026-05-12', undefined, hours * 60);
  expect(reading).toMatchObject({ highlight: expect.stringMatching(highlight), gentleNudge });
  expect(reading.correlations).toHaveLength(links);
});

test('the week tells what shone, what goes together and what wants a wink', () => {
  const log = [10, 11].flatMap((day) => [entry(day, 'exercise'), entry(day, 'sleep')]);
  // The entry of the 4th lies outside the seven days that end on the 12th, so three active days
  // remain. Exercise on three of them outweighs sleep on two.
  const reading = weeklyReading([...log, entry(4, 'budget'), entry(12, 'exercise')], '2026-05-12');
  expect(reading).toMatchObject({
    highlight: 'Estos siete días brillaste: cuidaste de tu cuerpo con constancia',
    gentleNudge: 'Date un momento para ti esta semana: anota cómo te sientes, sin presión',
    correlations: ['Los días que descansas bien, también te mueves más'],
    daysActive: 3,
  });
  // Taking medicine on the days one sleeps isn't told as a link.
  const pills = [10, 11].flatMap((day) => [entry(day, 'meds'), entry(day, 'sleep')]);
  expect(weeklyReading(pills, '2026-05-12').correlations).toEqual([]);
  // Adding a habit isn't keeping it: only the kind that completes one may link habits with mood.
  const linksOf = (kind: string) => {
    const log = [10, 11].flatMap((day) => [entry(day, 'habits', kind), entry(day, 'mood')]);
    return weeklyReading(log, '2026-05-12').correlations;
  };
  expect(linksOf('habits.complete')).toEqual(['Los días que sostienes tus hábitos, tu ánimo agradece']);
  expect(linksOf('habits.add')).toEqual([]);
  const still = [10, 11].flatMap((day) => [entry(day, 'mood'), entry(day, 'sleep')]);
  const isSentToWalk = (limits: Partial<Limits>) =>
    weeklyReading(still, '2026-05-12', { ...NO_LIMITS, ...limits }).gentleNudge.includes('un paseo corto');
  expect([{}, { usesWheelchair: true }, { hasHurtLeg: true }].map(isSentToWalk)).toEqual([
    true,
    false,
    false,
  ]);
  expect(weeklyReading([], '2026-05-12').daysActive).toBe(0);
  // Two entries on one day are still one active day, too few to name what shone.
  const { highlight } = weeklyReading([entry(12, 'budget'), entry(12, 'exercise')], '2026-05-12');
  expect(highlight).toMatch(/^Tu semana apenas empieza/);
});

test.each([
  ['worse', 2, 4, false],
  ['better', 4, 2, true],
  ['no moods', undefined, undefined, true],
])(
  'that moving lifts the mood isn’t said to whom it was denied by their own: %s',
  (_, moved, still, isSaid) => {
    const log = [9, 10, 11, 12].flatMap((day) => [
      entry(day, 'journal'),
      ...(day > 10 ? [entry(day, 'exercise')] : []),
    ]);
    // Days 11 and 12 have exercise and take the first score, 9 and 10 the second. The replace pads
    // the single-digit day to 09. Without scores the list is empty, nothing contradicts the link,
    // and it is still said.
    const moods = [9, 10, 11, 12].flatMap((day) => {
      const score = day > 10 ? moved : still;
      return score ? [readMoodEntry({ date: `2026-05-${day}`.replace('-9', '-09'), score })!] : [];
    });
    const { correlations } = weeklyReading(log, '2026-05-12', undefined, null, moods);
    expect(correlations.includes('Los días que mueves el cuerpo, tu ánimo se enciende')).toBe(isSaid);
  },
);
