import { expect, test } from 'vitest';
import { addDays, dayKey, lastDays } from '#/core/days';
import { readHabit } from '#/rules/habits/habit';
import type { HomeState } from '#/rules/home/state';
import { stateWith } from '#/rules/home/state.fixture';
import { readMoodEntry } from '#/rules/mood/record';
import { NO_LIMITS } from '#/rules/profile/safety';
import type { LifeScore, LifeScoreKey } from '#/rules/today/lifeScore';
import type { ActivityLogEntry } from '#/rules/today/record';
import { reasonsInWords, vazuDailyMessage } from './message';
import { petState, readHighest } from './state';
import { reasonsThatHold, type WeekRecords } from './truth';
import { weeklyReading } from './week';

const entry = (day: number, module = 'agenda', kind = `${module}.done`): ActivityLogEntry => ({
  id: `${day}${module}${kind}`,
  module,
  kind,
  title: '',
  source: 'user',
  createdAt: new Date(2026, 4, day, 10).toISOString(),
});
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
  expect(grown).toMatchObject({ stageIndex: 1, xp: 92, xpToNext: 88, level: 2 });
  expect(petState([], { ...quiet, maxStageIndex: 3 })).toMatchObject({
    stageIndex: 3,
    xp: 420,
    xpToNext: 480,
  });
  expect(petState(log, { ...quiet, maxXp: 500 })).toMatchObject({ stageIndex: 3, xpToNext: 400, level: 7 });
  expect(
    [{ maxStageIndex: 1, maxStageKey: 'aurora' }, { maxStageIndex: 7 }, 'x'].map(
      (kept) => readHighest(kept).maxStageIndex,
    ),
  ).toEqual([3, 5, 0]);
});

const NOON = new Date(2026, 4, 12, 12);
const TODAY = dayKey(NOON);
const GOOD_NIGHT = { isNightBad: false, isNightDoubted: false };
const sleeping = (...hours: number[]) =>
  lastDays(TODAY, hours.length).map((dateISO, at) => ({ dateISO, hours: hours[at]!, quality: 3 }));
const drunk = (glasses: number) => Object.fromEntries(lastDays(TODAY, 7).map((day) => [day, glasses]));
const habit = (name: string, ...ago: number[]) =>
  readHabit({ id: name, name, dates: ago.map((days) => addDays(TODAY, -days)) })!;
const [reading, guitar] = [habit('Leer', 1, 2, 3, 4), habit('Guitarra', 5, 6, 7, 8)];

test.each<[string, Partial<Record<LifeScoreKey, number>>, Partial<HomeState>, string, hour?: number]>([
  ['nights that are enough', { sleep: 1 }, { sleep: sleeping(7, 8, 8, 7.5) }, 'Vienes descansando bien.'],
  ['one good night after bad ones', { sleep: 1 }, { sleep: sleeping(4, 3.5, 4, 7.5) }, ''],
  ['too much sleep', { sleep: 0.1 }, { sleep: sleeping(8, 8, 11.8) }, ''],
  ['a morning on a streak', { habits: 0 }, { habits: [reading, guitar] }, ''],
  ['a first habit', { habits: 0 }, { habits: [habit('Leer')] }, ''],
  ['habits left', { habits: 0 }, { habits: [guitar] }, 'Retomar un hábito hoy te dará chispa.'],
  ['habits left, at ten past midnight', { habits: 0 }, { habits: [guitar] }, '', 0],
  ['no savings yet', { finance: 0.3 }, {}, ''],
  ['no money noted for weeks', { finance: 1 }, {}, ''],
  [
    'habits left in a bad week',
    { habits: 0 },
    { habits: [guitar], mood: [readMoodEntry({ date: '2026-05-10', score: 2 })!] },
    '',
  ],
  ['yesterday’s mood', { mood: 1 }, { mood: [readMoodEntry({ date: '2026-05-11', score: 5 })!] }, ''],
])('the reasons for its mood are true: %s', (_, parts, given, words, hour = 12) => {
  const now = new Date(2026, 4, 12, hour);
  const records = { ...stateWith(given, now), dayNow: GOOD_NIGHT };
  expect(reasonsInWords(lifeScore(50, parts), reasonsThatHold(records, null, now))).toBe(words);
});

test('who has noted nothing yet is asked for their day', () => {
  const holds = reasonsThatHold({ ...stateWith({}, NOON), dayNow: GOOD_NIGHT }, null, NOON);
  expect(
    [{ isNew: true }, { mayShine: true }].map((day) => reasonsInWords(lifeScore(null), holds, day)),
  ).toEqual(['Acabo de nacer de tu luz, cuéntame de tu día.', 'Hoy brillas a tu ritmo, y eso está bien.']);
});

test.each([
  [4, 0, 5, 'La noche es para descansar — mañana brillamos juntos.'],
  [12, 0, 2, 'Tu racha de 2 días sigue viva con una sola cosa hoy.'],
  [12, 0, 1, 'Es buen momento para empezar — una cosa basta.'],
  [18, 0, 1, 'La tarde es buen momento para empezar — una cosa basta.'],
  [9, 6, 0, '¡6 cosas antes del mediodía! Hoy vas a toda máquina.'],
  [20, 1, 0, 'El día ya casi está. Ahora toca descansar.'],
])('at %i o’clock with %i things done', (hour, todayActions, streak, line) => {
  expect(vazuDailyMessage({ todayActions, streak, now: new Date(2026, 4, 12, hour) })).toBe(line);
});

test.each<[string, hour: number, Partial<Parameters<typeof vazuDailyMessage>[0]>, RegExp]>([
  ['a short night and a pill', 9, { todayActions: 3, isNightBad: true }, /^Tu luz de descanso está bajita/],
  ['a night, a mood and a pill noted', 9, { todayActions: 3, deeds: 1 }, /^Buen arranque/],
  ['up with a baby', 4, { todayActions: 0, isOftenAwake: true }, /^Que vaya bien la noche/],
  ['a streak that can be saved', 20, { mayBeSaved: true }, /cosa hoy\.$/],
])('it only praises what was done: %s', (_, hour, day, line) => {
  const now = new Date(2026, 4, 12, hour);
  expect(vazuDailyMessage({ todayActions: 0, streak: 0, now, ...day })).toMatch(line);
});

test('nobody who goes to work at night is sent to bed', () => {
  const shift = { title: 'Turno de noche', date: '2026-05-12T22:00', durationMin: 600 };
  const at = (day: number, hour: number, todayActions: number) =>
    vazuDailyMessage({ todayActions, streak: 0, agenda: [shift], now: new Date(2026, 4, day, hour, 30) });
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

const week = (given: Partial<WeekRecords>) =>
  weeklyReading(
    { ...stateWith({}, NOON), water: {}, workoutLog: [], foodLog: {}, dailyTargets: null, ...given },
    TODAY,
  );
const daily = (...modules: string[]) =>
  [8, 9, 10, 11, 12].flatMap((day) => modules.map((module) => entry(day, module)));
const feeling = (...scores: number[]) =>
  lastDays(TODAY, scores.length).map((date, at) => readMoodEntry({ date, score: scores[at] })!);

test.each<[string, Partial<WeekRecords>, RegExp | null]>([
  ['one day', { activityLog: [entry(12), entry(12, 'exercise')] }, /^Tu semana apenas empieza/],
  ['five short nights', { activityLog: daily('sleep'), sleep: sleeping(4, 3.5, 5, 4.5, 4) }, null],
  ['five good nights', { activityLog: daily('sleep'), sleep: sleeping(8, 8, 8, 7.5, 8) }, /^Tu descanso/],
  [
    'the same in bed',
    { activityLog: daily('sleep'), sleep: sleeping(8, 8, 8, 7.5, 8), mood: feeling(2, 2, 3) },
    null,
  ],
  ['habits written down, none kept', { activityLog: daily('habits'), habits: [habit('Leer')] }, null],
  ['a habit kept', { activityLog: daily('habits'), habits: [reading] }, /^Tus hábitos/],
  ['sad notes', { activityLog: daily('journal', 'mood'), mood: feeling(4, 2, 2, 3, 5) }, null],
  ['good days', { activityLog: daily('mood'), mood: feeling(4, 4, 3, 5, 4) }, /^Tu mundo interior/],
  ['a fever noted daily', { activityLog: daily('health') }, null],
  ['water each day', { activityLog: daily('water'), water: drunk(8) }, /cuidaste de tu cuerpo/],
])('the week is praised for what was good in it: %s', (_, given, line) => {
  const { highlight } = week(given);
  if (line) expect(highlight).toMatch(line);
  else expect(highlight).toBeNull();
});

test.each<[string, Partial<WeekRecords>, RegExp]>([
  ['short nights', { sleep: sleeping(5, 5, 5, 5) }, /descanso/],
  [
    'short nights with a baby',
    { sleep: sleeping(5, 5, 5, 5), profile: { kids: { has: true, ages: ['baby'] } } },
    /cómo te sientes/,
  ],
  ['no night known', { sleep: [] }, /cómo te sientes/],
  [
    'a run each day, and good moods',
    { habits: [habit('Salir a correr', 0, 1, 2)], mood: feeling(4, 4, 4) },
    /comida/,
  ],
  [
    'back after a month',
    { activityLog: [{ ...entry(12), createdAt: '2026-04-02T10:00' }] },
    /cómo va tu semana/,
  ],
  ['nothing but moods', { sleep: sleeping(8, 8, 8), mood: feeling(4, 4, 4) }, /paseo/],
  [
    'the same in a wheelchair',
    { sleep: sleeping(8, 8, 8), mood: feeling(4, 4, 4), limits: { ...NO_LIMITS, usesWheelchair: true } },
    /comida/,
  ],
])('its wink makes sense: %s', (_, given, line) => {
  expect(week({ activityLog: daily('agenda'), ...given }).gentleNudge).toMatch(line);
});

test('what goes together is told once weeks of days bear it out', () => {
  const nights = (days: number) => Array.from({ length: days }, (_, at) => (at % 3 ? 8 : 5));
  const known = (days: number, moods: number[]) =>
    week({
      activityLog: lastDays(TODAY, days).map((createdAt) => ({ ...entry(12, 'sleep'), createdAt })),
      sleep: sleeping(...nights(days)),
      mood: feeling(...moods),
    }).correlations;
  const better = nights(30).map((hours) => (hours > 6 ? 4 : 3));
  expect([
    known(30, better),
    known(10, better.slice(-10)),
    known(
      30,
      nights(30).map(() => 4),
    ),
  ]).toEqual([['Los días que descansas, tu ánimo respira mejor'], [], []]);
});
