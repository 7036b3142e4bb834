import { expect, test } from 'vitest';
import type { RouteName } from '#/data/routes';
import { normalizeEvent } from '#/rules/agenda/record';
import { readFasting } from '#/rules/fasting/record';
import { totalsForDay } from '#/rules/food/log';
import { readHabit } from '#/rules/habits/habit';
import { readHealthEvent } from '#/rules/health/event';
import { readMoodEntry } from '#/rules/mood/record';
import { readPetAppointment } from '#/rules/pets/record';
import { readExercisePlan } from '#/rules/training/day';
import { buildHomeFeed, type FeedState, rankPersonalized, worthDoing } from './feed';
import { emptyAffinity } from './record';
import { stateWith } from './state.fixture';

const NOW = new Date('2026-05-12T13:00');
const REST = {
  cleaning: [],
  vehicles: [],
  school: [],
  pets: [],
  petAppointments: [],
  healthEvents: [],
  exercise: {},
  dailyTargets: null,
  foodLog: {},
  savedPlans: [],
  goals: [],
  earnedKcalToday: 0,
  todayFoodTotals: totalsForDay({}, '2026-05-12'),
  homeAffinity: emptyAffinity(),
};
const feed = (given: Partial<FeedState>, now = NOW, canOpen?: (route: RouteName) => boolean) =>
  buildHomeFeed({ ...REST, ...stateWith(given, now), ...given } as FeedState, { now, canOpen });
const kinds = (given: Partial<FeedState>, now = NOW) => feed(given, now).map(({ kind }) => kind);

test('a new user is offered water, a face, and what they could begin with', () => {
  expect(kinds({})).toEqual(['water', 'seedPlan', 'mood', 'seedBudget', 'seedGoal']);
});

test('on a hard day nothing new is offered', () => {
  const agenda = [normalizeEvent({ id: 'f', title: 'Funeral', date: '2026-05-12T11:00' })!];
  expect(kinds({ agenda })).toEqual(['water', 'mood']);
});

test('today’s workout stays also after a short night and in a week of falling moods', () => {
  const exercise = readExercisePlan({ mar: { type: 'gym', focus: 'Pierna', duration: 60 } });
  const mood = [4, 4, 4, 3, 3, 2].map((score, at) => readMoodEntry({ date: `2026-05-${at + 7}`, score })!);
  const sleep = [{ id: 's', dateISO: '2026-05-12', hours: 5, quality: 2 }];
  expect(kinds({ exercise, mood, sleep })).toContain('exercise');
});

test('who only cares for their pets is asked for no water, and for no plan of meals or money', () => {
  expect(kinds({ profile: { interests: { areas: ['pets'] } } })).toEqual(['mood', 'seedGoal']);
});

test('nothing leads where the user cannot go', () => {
  expect(feed({}, NOW, (route) => route === 'Mood').map(({ kind }) => kind)).toEqual(['mood']);
});

test.each([
  ['07:00', 'La siguiente fase, en 1 hora'],
  // The next phase would begin at 14:00.
  ['11:00', 'Puedes comer a las 12:00 p. m.'],
  ['13:00', '17 horas de ayuno'],
])('at %s a fast of 16 hours since 20:00 says “%s”', (time, sub) => {
  const fasting = readFasting({ enabled: true, protocol: '16:8', startedAt: '2026-05-11T20:00:00' });
  const card = feed({ fasting }, new Date(`2026-05-12T${time}`)).find(({ kind }) => kind === 'fasting');
  expect(card?.sub.replaceAll('\u00a0', ' ')).toBe(sub);
});

test('a row of days that ends tonight is worth more than what can wait', () => {
  const habits = [
    readHabit({
      id: 'h',
      name: 'Leer',
      recurrence: 'daily',
      dates: ['2026-05-09', '2026-05-10', '2026-05-11'],
    })!,
  ];
  const card = feed({ habits }).find(({ kind }) => kind === 'habit');
  expect(card).toMatchObject({ kind: 'habit', title: 'Leer', atRisk: true });
  const state = { ...REST, ...stateWith({ habits }, NOW) } as FeedState;
  expect(worthDoing(state, { now: NOW })[0]?.kind).toBe('habit');
});

test('an appointment without an hour counts until its day is over, one with an hour until then', () => {
  const visit = (whenISO: string) => [
    readHealthEvent({ id: 'e', type: 'appointment', title: 'Dentista', whenISO })!,
  ];
  const evening = new Date('2026-05-12T20:00');
  expect(kinds({ healthEvents: visit('2026-05-12') }, evening)).toContain('health');
  expect(kinds({ healthEvents: visit('2026-05-12T10:00') }, evening)).not.toContain('health');
  expect(kinds({ healthEvents: visit('2026-05-15') }, evening)).not.toContain('health');
});

test('the next event of the calendar says when it is', () => {
  const agenda = [normalizeEvent({ id: 'a', title: 'Junta', date: '2026-05-12T16:00' })!];
  expect(feed({ agenda }).find(({ kind }) => kind === 'agenda')).toMatchObject({
    title: 'Junta',
    sub: expect.stringMatching(/^Hoy · (16|4):00/),
  });
});

test('a visit to the vet that stands in the calendar is one card', () => {
  const agenda = [normalizeEvent({ id: 'v', title: 'Vacuna de Nala', date: '2026-05-12T16:00' })!];
  const visit = { id: 'p', reason: 'Vacuna de Nala', agendaId: 'v', whenISO: '2026-05-12T16:00' };
  const cards = feed({ agenda, petAppointments: [readPetAppointment(visit)!] });
  expect(cards.filter(({ title }) => title === 'Vacuna de Nala').map(({ kind }) => kind)).toEqual(['pet']);
});

test('whoever switched the learning off sees the plain order', () => {
  const state = { ...REST, ...stateWith({ personalization: { adaptiveFeed: false } }, NOW) } as FeedState;
  expect(rankPersonalized(state, { now: NOW, max: 2 }).map(({ kind }) => kind)).toEqual([
    'water',
    'seedPlan',
  ]);
});
