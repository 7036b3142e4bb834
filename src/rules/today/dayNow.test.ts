import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readMoodEntry } from '#/rules/mood/record';
import { type DayNow, type DayRecords, dayNow, isGentleDay } from './dayNow';

const [YESTERDAY, TODAY] = ['2026-05-11', '2026-05-12'];

const on = (records: Partial<DayRecords>, time = '10:00') =>
  dayNow(
    { mood: [], agenda: [], sleep: [], healthDaily: {}, healthLive: null, profile: null, ...records },
    new Date(`${TODAY}T${time}`),
  );
const event = (title: string, date = `${TODAY}T12:00`, more: object = {}) =>
  normalizeEvent({ id: title, title, date, ...more })!;
const ill = (title: string, whenISO = TODAY) => [
  { id: title, type: 'condition' as const, title, whenISO, doctor: '', notes: '', result: '' },
];
const wrote = (note: string, dateISO = TODAY) => [{ dateISO, good: [], note }];
const felt = (score: number, date = TODAY) => [readMoodEntry({ date, score })!];

test.each<[string, Partial<DayRecords>, string, boolean]>([
  ['“Muy mal”', { mood: felt(1) }, '20:00', true],
  ['a bad evening, the next morning', { mood: felt(2, YESTERDAY) }, '09:00', true],
  ['a funeral', { agenda: [event('Funeral de la abuela')] }, '08:00', true],
  ['a funeral that was ticked', { agenda: [event('Entierro', undefined, { done: true })] }, '20:00', true],
  ['the morning after it', { agenda: [event('Funeral', `${YESTERDAY}T12:00`)] }, '11:00', true],
  ['the afternoon after it', { agenda: [event('Funeral', `${YESTERDAY}T12:00`)] }, '13:00', false],
  ['the evening before it', { agenda: [event('Funeral', '2026-05-13T12:00')] }, '21:00', true],
  ['two days after an operation', { agenda: [event('Knee surgery', '2026-05-10T08:00')] }, '15:00', true],
  ['two days after a mother’s', { agenda: [event('Operación de mamá', '2026-05-10T08:00')] }, '15:00', false],
  ['a night of two hours', { sleep: [{ dateISO: TODAY, hours: 2, quality: 1 }] }, '10:00', true],
  ['a better mood since', { agenda: [event('Chemo', `${YESTERDAY}T12:00`)], mood: felt(4) }, '11:00', false],
  [
    'a funeral that was put off',
    { agenda: [event('Funeral', undefined, { deferred: true })] },
    '8:00',
    false,
  ],
  ['dialysis', { agenda: [event('Dialysis')] }, '08:00', true],
  [
    'a shift there',
    { agenda: [event('Turno en diálisis', undefined, { durationMin: 480 })] },
    '08:00',
    false,
  ],
  ['a film', { agenda: [event('Cine: Cuatro bodas y un funeral')] }, '08:00', false],
  ['a lecture', { agenda: [event('Surgery lecture')] }, '08:00', false],
  ['the doctor’s surgery', { agenda: [event('Doctor’s surgery')] }, '08:00', false],
  ['a visit there', { agenda: [event('Blood test at the surgery')] }, '08:00', false],
  ['a fever since yesterday', { healthEvents: ill('Fiebre', YESTERDAY) }, '08:00', true],
  ['one that is better', { healthEvents: ill('Flu', YESTERDAY), mood: felt(4) }, '08:00', false],
  ['a leg broken yesterday', { healthEvents: ill('Pierna rota', YESTERDAY) }, '10:00', true],
  ['a flu of last week', { healthEvents: ill('Flu', '2026-05-06') }, '08:00', false],
  ['a child’s fever', { healthEvents: ill('Fiebre de mi hijo') }, '08:00', false],
  ['that of Leo', { healthEvents: ill('Leo: fiebre'), children: [{ name: 'Leo' }] }, '08:00', false],
  ['yesterday’s migraine', { healthEvents: ill('Migraine', YESTERDAY) }, '08:00', false],
  ['a loss in the diary', { journal: wrote('We lost the baby this morning') }, '14:00', true],
  ['a panic attack', { journal: wrote('Me dio un ataque de pánico en el metro') }, '14:00', true],
  ['the next morning', { journal: wrote('Hoy me han despedido', YESTERDAY) }, '08:00', true],
  ['a job that is lost, and gladly', { journal: wrote('Me han despedido'), mood: felt(5) }, '14:00', false],
])('%s: hard or not', (_, records, time, isHard) => {
  expect(on(records, time.padStart(5, '0')).isHard).toBe(isHard);
});

test.each<[string, boolean]>([
  ['Misa por papá', true],
  ['Novenario de la abuela', true],
  ['Papá cumpliría 70', true],
  ['Visita a mamá en la UCI', true],
  ['Divorce hearing', true],
  ['Move dad into the care home', true],
  ['Mum’s heavenly birthday', true],
  ['Esparcir las cenizas de papá', true],
  ['Celebration of life for Joe', true],
  ['Grandma’s wake', true],
  ['Wake for Joe', true],
  ['Wake for school', false],
  ['Eutanasia de Toby', true],
  ['Put our dog to sleep', true],
  ['Put the kids to sleep', false],
  ['Put phone down', false],
  ['Put tent down', false],
  ['Misa por la paz', false],
  ['Misa por la tarde', false],
  ['Dad’s death anniversary', true],
  ['D&C at hospital', true],
  ['Put Mia down for a nap', false],
  ['Vet: say goodbye to Luna', true],
  ['Operación de mamá', true],
  ['Operación salida: maletas', false],
  ['Entierro de la sardina', false],
  ['Marcha por el aborto libre', false],
])('“%s” makes a day hard: %s', (title, isHard) => {
  expect(on({ agenda: [event(title)] }).isHard).toBe(isHard);
});

test.each<[string, string, boolean]>([
  ['Maratón de Madrid', YESTERDAY, true],
  ['10k race', TODAY, true],
  ['Half marathon', '2026-05-13', true],
  ['London Marathon', '2026-05-09', false],
  ['Netflix marathon', YESTERDAY, false],
  ['Maratón de papá', YESTERDAY, false],
])('“%s” on %s lets the legs rest: %s', (title, day, isNear) => {
  const now = on({ agenda: [event(title, `${day}T09:00`)] });
  expect([now.isNearRace, isGentleDay(now), now.isHard]).toEqual([isNear, isNear, false]);
});

test('a bedtime that comes every day is nobody’s death', () => {
  const bedtime = event('Put Leo to sleep', undefined, { recur: { freq: 'daily' } });
  expect(on({ agenda: [bedtime] }).isHard).toBe(false);
});

test.each<[number, number, Partial<DayNow>]>([
  [8, 4, { isNightBad: false, isNightDoubted: false }],
  // Who needs eight hours and sleeps seven trains all the same.
  [7, 4, { isNightBad: false, isNightDoubted: true }],
  [5, 4, { isNightBad: true, isNightDoubted: true }],
  [8, 1, { isNightBad: true, isNightDoubted: true }],
])('a night of %i hours with %i moons', (hours, quality, expected) => {
  expect(on({ sleep: [{ dateISO: TODAY, hours, quality }] })).toMatchObject(expected);
});

test('a night shift, the day before and the morning after', () => {
  const shift = (date: string) => event('Turno de noche', `${date}T22:00`, { durationMin: 600 });
  expect(on({ agenda: [shift(TODAY)] }, '20:30')).toMatchObject({
    isUpTonight: true,
    isAtWork: false,
    busyUntil: 0,
  });
  const lunch = event('Comida', `${TODAY}T14:00`);
  expect(on({ agenda: [lunch, shift(TODAY)] }, '09:00').isUpTonight).toBe(true);
  expect(on({ agenda: [lunch, shift(YESTERDAY)] }, '09:00').isUpTonight).toBe(false);
  expect(on({ agenda: [shift(YESTERDAY)] }, '07:30').isAtWork).toBe(true);
  expect(on({ agenda: [{ ...shift(YESTERDAY), done: true }] }, '09:00')).toMatchObject({
    isAtWork: false,
    wasUpAllNight: true,
    busyUntil: 480,
    isNightBad: true,
  });
});
