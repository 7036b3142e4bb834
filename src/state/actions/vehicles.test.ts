import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { statusOf } from '#/rules/agenda/day';
import { dueItems } from '#/rules/vehicles/due';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { addEvent, toggleEvent } from './agenda';
import { addFuel, addMaintenance, addVehicle, removeFuel, saveDocument, saveVehicle } from './vehicles';

type App = AppState;

const FORM = { name: 'Clio', make: '', model: '', year: null, plate: null, fuelType: null, photoUri: null };
const type = (app: App, reading: number) => saveVehicle(app, 'v', { ...FORM, reading, unit: 'km' });
const fill = (id: string, odo: number) => (app: App) => addFuel(app, 'v', { id, odo });

test.each<[string, ((app: App) => unknown)[], number | null]>([
  ['a fill moves it on', [fill('a', 77_486)], 77_486],
  ['a service does, too', [(app) => addMaintenance(app, 'v', { type: 'oil', odo: 75_000 })], 75_000],
  ['an older one leaves it', [fill('a', 70_000)], 74_000],
  ['a digit too many is put right', [fill('a', 774_860), fill('a', 77_486)], 77_486],
  [
    'a removed one takes it back',
    [fill('a', 76_000), fill('b', 774_860), (app) => removeFuel(app, 'v', 'b')],
    76_000,
  ],
  [
    'what was typed since stands',
    [fill('a', 76_000), (app) => type(app, 80_000), (app) => removeFuel(app, 'v', 'a')],
    80_000,
  ],
])('the odometer follows its entries: %s', (_, deeds, reading) => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio' });
  type(app, 74_000);
  for (const deed of deeds) deed(app);
  expect(app.vehicles[0]?.odometer?.value ?? null).toBe(reading);
});

const today = dayKey();

test.each([
  ['ITV del coche', 10, true],
  ['ITV del coche', 200, false],
  ['Llamar al seguro del coche', 10, false],
])('“%s”, ticked %i days before the inspection ends: %s', (title, days, isPassed) => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio' });
  saveDocument(app, 'v', { id: 'd', kind: 'itv', expiryISO: `${addDays(today, days)}T12:00` });
  const { id } = addEvent(app, { title, date: `${today}T09:20` })!;
  const isDue = () => dueItems(app.vehicles[0]!).some((due) => due.id === 'd');
  toggleEvent(app, id);
  expect(isDue()).toBe(!isPassed);
  toggleEvent(app, id);
  expect(isDue()).toBe(true);
});

test.each([
  ['with a new date', { id: 'd' }, []],
  ['with a new paper', {}, []],
  ['but not by another one', { label: 'Asistencia' }, ['d']],
])('an insurance that is renewed %s is done in the agenda', (_, next, stillDue) => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio' });
  const save = (days: number, paper: object) =>
    saveDocument(app, 'v', { kind: 'insurance', expiryISO: `${addDays(today, days)}T12:00`, ...paper });
  save(5, { id: 'd' });
  addEvent(app, { title: 'Seguro', date: `${today}T16:30`, source: 'vehicle:v:d' });
  save(370, next);
  expect(app.agenda.map(statusOf)).toEqual([stillDue.length ? 'live' : 'done']);
  const near = dueItems(app.vehicles[0]!, today).filter(({ daysLeft }) => daysLeft === 5);
  expect(near.map(({ id }) => id)).toEqual(stillDue);
});
