import { expect, test } from 'vitest';
import { lastDays } from '#/core/days';
import { changeLang } from '#/i18n/language';
import { fmtDuration } from '#/i18n/time';
import { normalizeFreeTime } from '#/rules/freeday/record';
import type { EventLike } from './calendar';
import type { Busy } from './freeTime';
import { freeGaps, totalFreeMinutes } from './gaps';
import { holidayFor, isHoliday, resolveHolidayCountry } from './holidays';
import { buildDayTimeline, type Suggestion } from './timeline';

const DAY = '2026-03-10';
const at = (time: string, more: EventLike = {}): EventLike => ({ date: `${DAY}T${time}`, ...more });
const clock = (minute: number) => `${Math.floor(minute / 60)}:${String(minute % 60).padStart(2, '0')}`;
const office = { personalization: { workHours: { enabled: true, startMin: 540, endMin: 1020 } } };
const offOn = (weekday: number) => normalizeFreeTime({ mode: 'fixed', fixedDays: [weekday] });

test.each<[string, EventLike[], Busy & { planBlocks?: Suggestion[] }, string, string]>([
  ['an empty day', [], {}, 'gap 8:00-22:00', 'clear'],
  ['a day at work', [], office, 'gap 8:00-8:50, work 9:00-17:00, gap 17:10-22:00', 'clear'],
  ['a day off', [], { ...office, freeTime: offOn(2) }, 'gap 8:00-22:00', 'clear'],
  [
    'an event at work',
    [at('10:00')],
    office,
    'gap 8:00-8:50, work 9:00-10:00, event 10:00-11:00, work 11:00-17:00, gap 17:10-22:00',
    'normal',
  ],
  [
    'a plan for the evening, with no room left before it',
    [at('06:30', { durationMin: 30 })],
    {
      ...office,
      planBlocks: [
        { startMin: 1030, endMin: 1080 },
        { startMin: 5, endMin: 5 },
      ],
    },
    'event 6:30-7:00, gap 8:00-8:50, work 9:00-17:00, suggested 17:10-18:00, gap 18:00-22:00',
    'normal',
  ],
  [
    'two events at once and a milestone among them',
    [at('10:00'), at('10:30'), at('10:45', { isMilestone: true })],
    {},
    'gap 8:00-9:50, event! 10:00-11:00, event! 10:30-11:30, event 10:45-10:45, gap 11:40-22:00',
    'clash',
  ],
  [
    'a pill taken at work, and an appointment beside both',
    [
      at('06:00', { title: 'Shift', durationMin: 480 }),
      at('09:00', { title: 'Take my Adderall' }),
      at('13:30', { title: 'Adderall check-up', category: 'medical' }),
    ],
    {},
    'event! 6:00-14:00, event 9:00-10:00, event! 13:30-14:30, gap 14:40-22:00',
    'clash',
  ],
])('the timeline of %s', (_, agenda, { planBlocks, ...more }, blocks, tone) => {
  const busy = { ...more, agenda };
  const model = buildDayTimeline(busy, { date: DAY, now: new Date(2026, 2, 10, 0, 5), planBlocks });
  const shown = model.blocks.map((block) => {
    const clash = block.kind === 'event' && block.clash ? '!' : '';
    return `${block.kind}${clash} ${clock(block.startMin)}-${clock(block.endMin)}`;
  });
  expect(shown.join(', ')).toBe(blocks);
  expect(model.verdict.tone).toBe(tone);
  expect(model.nowMin).toBe(5);
  expect(buildDayTimeline(busy, { date: DAY, now: new Date(2026, 2, 11) }).nowMin).toBeNull();
});

test.each<[string, string, EventLike[], string[]]>([
  ['before the day begins', '07:00', [], ['08:00–22:00 · día libre · 14 h deepWork']],
  ['at three past ten', '10:03', [], ['10:05–22:00 · día libre · 11 h 55 min deepWork']],
  ['late at night', '21:40', [], []],
  [
    'around an event at noon',
    '09:00',
    [at('12:00')],
    ['09:00–11:50 · 2 h 50 min deepWork', '13:10–22:00 · 8 h 50 min lunch'],
  ],
  ['after the only event', '21:00', [at('09:00')], ['21:00–22:00 · 1 h task']],
  [
    'around a milestone',
    '14:40',
    [at('15:10', { isMilestone: true }), at('15:50', { durationMin: 400 })],
    [],
  ],
  ['with nothing left to do', '21:00', [at('21:00', { done: true })], ['21:00–22:00 · día libre · 1 h task']],
  [
    'with a weekly event',
    '20:00',
    [{ date: '2026-03-03T20:00', recur: { freq: 'weekly', interval: 1 } }],
    ['21:10–22:00 · 50 min task'],
  ],
])('free time %s', (_, time, events, gaps) => {
  const found = freeGaps({ agenda: events }, { now: new Date(`${DAY}T${time}`) });
  expect(found.map((gap) => `${gap.label} ${gap.suggestion.key}`)).toEqual(gaps);
});

test('the free time of a day is summed and written the same in both languages', () => {
  expect(totalFreeMinutes([{ minutes: 180 }, { minutes: 540 }])).toBe(720);
  expect([720, 75, 20, 0, 'x'].map(fmtDuration)).toEqual(['12 h', '1 h 15 min', '20 min', '0 min', '0 min']);
  changeLang('en');
  const [gap] = freeGaps({}, { now: new Date(2026, 2, 10, 12), fmtHM: () => '', dayEndHour: 24 });
  expect([gap!.label, gap!.suggestion.text]).toEqual(['12:00–00:00 · free day · 12 h', 'Lunch break']);
});

test('holidays that move are found every year', () => {
  const days = (year: number) =>
    lastDays(`${year}-12-31`, 365)
      .filter((day) => isHoliday(day, 'US'))
      .map((day) => day.slice(5).replaceAll(/\b0/g, ''))
      .join(' ');
  expect(days(2025)).toBe('1-1 1-20 2-17 5-26 6-19 7-4 9-1 10-13 11-11 11-27 12-25');
  expect(days(2027)).toContain(' 5-31 ');
  expect(holidayFor('2026-12-25', { country: 'usa' })?.name).toBe('Navidad');
  expect(holidayFor('2026-12-25', { country: 'usa', isEN: true })?.name).toBe('Christmas Day');
});

test.each([
  ...['US', 'usa', ' EE.UU. ', 'ee. uu', 'Estados Unidos', 'Estados Unidos de América', 'U.S.A.'].map(
    (name) => [name, 'US'],
  ),
  ...['México', 'Estados Unidos Mexicanos', 'España', 'Belarus', 'us virgin islands', '', null].map(
    (name) => [name, null],
  ),
])('the calendar of %s is %s', (name, country) => {
  expect(resolveHolidayCountry(name)).toBe(country);
});
