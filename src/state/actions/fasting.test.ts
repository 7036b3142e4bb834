import { beforeEach, expect, test, vi } from 'vitest';
import { localText } from '#/rules/agenda/record';
import { closingWindow } from '#/rules/fasting/changes';
import { countedFast } from '#/rules/fasting/running';
import { NO_LIMITS } from '#/rules/profile/safety';
import { eatingWindow, runningFast } from '#/services/reminders/fasting';
import { type ToastRequest, toastSlot } from '#/services/toast';
import { newApp } from '../newApp.fixture';
import type { Live } from '../store';
import {
  askAboutForgotten,
  chooseFastingPlan,
  endAndTell,
  endFast,
  endFastWithWayBack,
  keepFasting,
  planFasting,
  removeFastingEvent,
  startFast,
} from './fasting';
import { logFoodEntries, removeFoodEntry } from './food';

const HOUR = 3_600_000;
let app: Live;
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 9, 41), toFake: ['Date'] });
  app = newApp().state;
});
const ago = (hours: number) => new Date(Date.now() - hours * HOUR);

test('a fast whose start is corrected stays one fast, and ends once', () => {
  startFast(app);
  startFast(app, { whenDate: ago(16) });
  expect(app.fasting.log).toHaveLength(1);
  expect(endFast(app)).toEqual({ hours: 16, planned: 16, full: true, celebrate: true, rank: 1, streak: 1 });
  expect(endFast(app)).toBeNull();
  expect(app.fasting.log.map(({ type }) => type)).toEqual(['fast', 'eat']);

  // It was ended by mistake, and goes on: it can be ended again.
  startFast(app, { whenDate: ago(1) });
  expect(app.fasting.startedAt).toBe(new Date().toISOString());
  vi.setSystemTime(Date.now() + 2 * HOUR);
  expect(endFast(app)).toMatchObject({ hours: 2, celebrate: false, rank: null });
});

test('a fast with friends lasts as long as theirs, also after its start was corrected; the next follows the plan', () => {
  planFasting(app, { protocol: '16:8' });
  startFast(app, { goalHours: 14 });
  startFast(app, { whenDate: ago(14) });
  expect(endFast(app)).toMatchObject({ planned: 14, full: true });
  startFast(app);
  vi.setSystemTime(Date.now() + 14 * HOUR);
  expect(endFast(app)).toMatchObject({ planned: 16, full: false });
});

test.each([
  ['a reached fast is praised', 16, {}, '🏆 Ayuno completado', '16 h · ¡nueva mejor marca!'],
  ['a short one isn’t', 9, {}, undefined, 'Ayuno terminado'],
  ['nor is one that harms', 16, { age: 16 }, undefined, 'Ayuno terminado'],
])('%s', (_, hours, profile, title, message) => {
  const { state } = newApp();
  state.setProfile(profile);
  const shown: ToastRequest[] = [];
  const leave = toastSlot.host((toast) => void shown.push(toast));
  startFast(state, { whenDate: ago(hours) });
  endAndTell(state);
  leave();
  expect(shown).toMatchObject([{ message }]);
  expect(shown[0]?.title).toBe(title);
});

test('a beginner who forgot to eat is not cheered for it', () => {
  planFasting(app, { protocol: '12:12' });
  startFast(app, { whenDate: ago(20) });
  expect(endFast(app)).toMatchObject({ full: true, celebrate: false, rank: null });
  expect(app.activityLog.some(({ kind }) => kind === 'fasting.completed')).toBe(true);
});

test('a fast that is running keeps its start when it is started again', () => {
  startFast(app, { whenDate: ago(14) });
  startFast(app);
  expect(app.fasting.startedAt).toBe(ago(14).toISOString());
});

test('another fasting plan leaves the hour at which the user begins to eat', () => {
  planFasting(app, { protocol: '16:8', windowStart: '10:00' });
  planFasting(app, { protocol: '18:6' });
  expect(closingWindow(app.fasting, NO_LIMITS)).toMatchObject({ eatStart: 10 * 60, eatEnd: 16 * 60 });
});

test('a fast ended by mistake goes on, and one begun by mistake never was', () => {
  startFast(app, { whenDate: ago(10) });
  const before = app.fasting;
  endFastWithWayBack(app).takeBack();
  expect([app.fasting, app.activityLog.length]).toEqual([before, 1]);

  endFast(app);
  const logged = app.activityLog.length;
  startFast(app);
  vi.setSystemTime(Date.now() + HOUR / 4);
  expect(endFast(app)).toMatchObject({ isNone: true, celebrate: false });
  expect([app.fasting.log.length, app.fasting.startedAt, app.activityLog.length]).toEqual([2, null, logged]);
});

test('a fast ended by mistake, and begun again at once, goes on from its first start', () => {
  startFast(app, { whenDate: ago(13) });
  const { takeBack } = endFastWithWayBack(app);
  vi.setSystemTime(Date.now() + HOUR / 60);
  startFast(app);
  takeBack();
  vi.setSystemTime(Date.now() + 3 * HOUR);
  expect(endFast(app)).toMatchObject({ full: true, rank: 1 });
  expect(app.fasting.log).toHaveLength(2);
});

test('a fast that nobody has ended stops at its goal, unless its user says that it goes on', () => {
  planFasting(app, { protocol: '16:8' });
  startFast(app, { whenDate: ago(27) });
  askAboutForgotten(app);
  expect(app.fasting.ateISO).toBeUndefined();
  expect(countedFast(app.fasting, new Date())).toMatchObject({ hours: 27 });
  vi.setSystemTime(Date.now() + 2 * HOUR);
  expect(countedFast(app.fasting, new Date())).toBeNull();
  askAboutForgotten(app);
  expect(app.fasting.ateISO).toBe(ago(13).toISOString());
  keepFasting(app);
  askAboutForgotten(app);
  expect(app.fasting.ateISO).toBeUndefined();
  vi.setSystemTime(Date.now() + 25 * HOUR);
  askAboutForgotten(app);
  expect(endFast(app)).toMatchObject({ hours: 16, full: true });
});

test.each([
  ['a dinner while it runs', '20:30', '21:20', 'dinner', true],
  ['a lunch, noted in the evening', '20:30', '22:00', 'lunch', false],
  ['what was eaten a few minutes after it began', '20:30', '20:36', 'dinner', false],
  ['a snack at night', '20:30', '22:00', 'snack', true],
])('food asks whether the fast has ended: %s', (_, start, eaten, slot, asks) => {
  vi.setSystemTime(new Date(`2026-05-12T${start}`));
  startFast(app);
  vi.setSystemTime(new Date(`2026-05-12T${eaten}`));
  const [food] = logFoodEntries(app, [{ name: 'Pizza', kcal: 700, slot }]);
  expect(Boolean(app.fasting.ateISO)).toBe(asks);
  removeFoodEntry(app, food!.id);
  expect(app.fasting.ateISO).toBeUndefined();
});

test.each([
  ['lunch after last night’s late dinner', '20:45', 'dinner 21:30, lunch 37:40', '37:40'],
  ['the lunch that nobody was asked about yet', '00:15', 'lunch 14:00, breakfast 32:00', '14:00'],
  ['the first food of the evening', '20:45', 'dinner 21:30, snack 22:40', '21:30'],
])('the question whether a fast has ended is about %s', (_, start, meals, asked) => {
  const moment = (text: string) => {
    const [hour, minute] = text.split(':').map(Number);
    return new Date(2026, 4, 12, hour, minute);
  };
  vi.setSystemTime(moment(start));
  startFast(app);
  for (const meal of meals.split(', ')) {
    const [slot, time] = meal.split(' ');
    vi.setSystemTime(moment(time!));
    logFoodEntries(app, [{ name: 'Arroz', kcal: 400, slot }]);
  }
  expect(app.fasting.ateISO).toBe(moment(asked).toISOString());
});

test('a plan chosen after that of My Plan has its own hours, and keeps those that the user has set', () => {
  planFasting(app, { protocol: '12:12', windowStart: '08:00', source: 'miplan' });
  chooseFastingPlan(app, '16:8');
  expect(app.fasting).toMatchObject({ windowStart: '12:00', source: 'manual' });
  planFasting(app, { protocol: '16:8', windowStart: '10:00', source: 'manual' });
  chooseFastingPlan(app, '18:6');
  expect(app.fasting.windowStart).toBe('10:00');
});

test('somebody who must not fast gets no notice that encourages them to hold out', () => {
  startFast(app);
  const heard = [true, false].map((isSafe) =>
    runningFast(() => isSafe).wants({ id: '', ...app.fasting }, new Date()),
  );
  expect(heard.map(({ length }) => length > 0)).toEqual([true, false]);
});

test.each([
  ['16:8', '2026-05-12T20:00', '2026-05-13 12:00'],
  // Reached at 2:00, it is said in the morning.
  ['12:12', '2026-05-12T14:00', '2026-05-13 07:00'],
])('a %s fast begun at %s lets its user sleep, and says little', (protocol, start, last) => {
  const fasting = { id: '', log: [], protocol, startedAt: new Date(start).toISOString() };
  const wants = runningFast(() => true).wants(fasting, new Date(start));
  const times = wants.map(({ when }) => localText(when as Date).replace('T', ' ')).sort();
  expect(times.filter((time) => time.slice(11) >= '22' || time.slice(11) < '07')).toEqual([]);
  expect(times.at(-1)).toBe(last);
  for (const day of ['2026-05-12', '2026-05-13'])
    expect(times.filter((time) => time.startsWith(day)).length).toBeLessThanOrEqual(3);
});

test('removing the start event ends the running fast', () => {
  startFast(app);
  removeFastingEvent(app, app.fasting.log[0]!.id);
  expect([app.fasting.log, app.fasting.startedAt]).toEqual([[], null]);
});

test.each([
  [
    'a window that the user has set',
    { protocol: '16:8', windowStart: '12:00' },
    {},
    { hour: 19, minute: 45 },
  ],
  [
    'one that closes after midnight',
    { protocol: 'custom', windowStart: '16:00', windowEnd: '00:10' },
    {},
    { hour: 23, minute: 55 },
  ],
  ['nobody has set one', { protocol: '16:8' }, {}, null],
  ['a fast of a whole day', { protocol: '24h', windowStart: '12:00' }, {}, null],
  ['the user wants no notice', { protocol: '16:8', windowStart: '12:00', tellsOfClosing: false }, {}, null],
  [
    'a fast is running',
    { protocol: '16:8', windowStart: '12:00', startedAt: '2026-05-12T06:00:00Z' },
    {},
    null,
  ],
  ['fasting is switched off', { protocol: '16:8', windowStart: '12:00', enabled: false }, {}, null],
  ['somebody who must not fast', { protocol: '16:8', windowStart: '12:00' }, { mustNotFast: true }, null],
])('the notice before the eating window closes: %s', (_, plan, limits, expected) => {
  const owner = eatingWindow((fasting) => closingWindow(fasting, { ...NO_LIMITS, ...limits }));
  const wants = owner.wants({ id: '', log: [], startedAt: null, ...plan }, new Date());
  expect(wants[0]?.when ?? null).toEqual(expected);
});

test('a fast whose end was a mistake goes on', () => {
  startFast(app, { whenDate: ago(14) });
  const { startedAt } = app.fasting;
  endFast(app);
  removeFastingEvent(app, app.fasting.log.at(-1)!.id);
  expect(app.fasting).toMatchObject({ startedAt, log: [{ type: 'fast' }] });
});
