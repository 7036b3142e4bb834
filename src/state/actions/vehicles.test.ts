import { expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { statusOf } from '#/rules/agenda/day';
import { announcedDues } from '#/rules/vehicles/announced';
import { dueItems } from '#/rules/vehicles/due';
import type { VehicleReminder } from '#/rules/vehicles/record';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { addEvent, toggleEvent } from './agenda';
import {
  addFuel,
  addMaintenance,
  addVehicle,
  finishReminder,
  removeFuel,
  removeMaintenance,
  saveDocument,
  saveVehicle,
  updateVehicle,
} from './vehicles';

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
  ['Pedir cita para la ITV', 10, false],
  ['ITV de la moto', 10, false],
  ['ITV del coche de papá', 10, false],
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

const paper = (days: number, more: object = {}) => ({
  kind: 'itv' as const,
  expiryISO: `${addDays(today, days)}T12:00`,
  ...more,
});
const yearAgo = (days: number) => addDays(today, days - 365);

test('with a car and a motorbike, “ITV del coche” is that of the car', () => {
  const app = newApp().state;
  addVehicle(app, { id: 'moto', name: 'La moto' });
  addVehicle(app, { id: 'car', name: 'El Picasso' });
  saveDocument(app, 'moto', paper(20));
  saveDocument(app, 'car', paper(8));
  toggleEvent(app, addEvent(app, { title: 'ITV del coche', date: `${today}T09:20` })!.id);
  expect(app.vehicles.map(({ maintenance }) => maintenance.length)).toEqual([0, 1]);
});

test.each([
  ['Cambio de aceite del coche', ['oil']],
  ['Oil and filters, Clio', ['oil', 'filters']],
  ['Comprar aceite para el coche', []],
  ['Cambiar el aceite de la freidora', []],
])('“%s”, ticked, is noted as %j', (title, noted) => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio' });
  addMaintenance(app, 'v', { type: 'oil', dateISO: addDays(today, -190) });
  addMaintenance(app, 'v', { type: 'filters', dateISO: yearAgo(3) });
  toggleEvent(app, addEvent(app, { title, date: `${today}T09:20` })!.id);
  expect(app.vehicles[0]!.maintenance.slice(2).map((service) => service.type)).toEqual(noted);
});

test('taking back a tick leaves the service whose cost was written down', () => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio' });
  saveDocument(app, 'v', paper(8));
  const { id } = addEvent(app, { title: 'ITV del coche', date: `${today}T09:20` })!;
  toggleEvent(app, id);
  const [service] = app.vehicles[0]!.maintenance;
  addMaintenance(app, 'v', { ...service!, cost: 45 });
  toggleEvent(app, id);
  toggleEvent(app, id);
  expect(app.vehicles[0]!.maintenance).toMatchObject([{ type: 'inspection', cost: 45 }]);
});

test.each([
  [true, [1]],
  [false, []],
])('whoever was told of an inspection (%s) is told of the next one', (remind, years) => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio' });
  saveDocument(app, 'v', paper(8, { remind }));
  addMaintenance(app, 'v', { type: 'inspection', dateISO: today });
  const told = announcedDues(app, today).map(
    ({ day }) => Number(day.slice(0, 4)) - Number(today.slice(0, 4)),
  );
  expect(told).toEqual(years);
});

test.each<[string, Partial<VehicleReminder>, boolean]>([
  ['in a week', { kind: 'oil', dueISO: addDays(today, 7) }, true],
  ['in the words of its owner', { kind: 'Cambio de aceite', dueISO: addDays(today, -3) }, true],
  ['by its kilometres', { kind: 'oil', dueOdo: 74_500 }, true],
  ['for the next time', { kind: 'oil', dueISO: addDays(today, 170) }, false],
  ['of something else', { kind: 'tires', dueISO: addDays(today, 7) }, false],
])('an oil change sees to the reminder %s, until it is taken back', (_, reminder, isSeen) => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio', odometer: { value: 74_000, unit: 'km', updatedAt: null } });
  updateVehicle(app, 'v', {
    reminders: [{ id: 'r', note: null, dueISO: null, dueOdo: null, ...reminder }] as never,
  });
  const isOpen = () => dueItems(app.vehicles[0]!, today).some(({ id }) => id === 'r');
  addMaintenance(app, 'v', { id: 's', type: 'oil', dateISO: today });
  expect(isOpen()).toBe(!isSeen);
  removeMaintenance(app, 'v', 's');
  expect(isOpen()).toBe(true);
  finishReminder(app, 'v', 'r');
  expect(isOpen()).toBe(false);
  expect(app.vehicles[0]!.maintenance).toMatchObject([{ dateISO: today }]);
});

test('an insurance renewed without its new date is due again after a year, and late after that', () => {
  const app = newApp().state;
  addVehicle(app, { id: 'v', name: 'Clio' });
  saveDocument(app, 'v', paper(5, { id: 'd', kind: 'insurance' }));
  toggleEvent(app, addEvent(app, { title: 'Renovar el seguro del coche', date: `${today}T09:20` })!.id);
  const left = (days: number) =>
    dueItems(app.vehicles[0]!, addDays(today, days)).map(({ daysLeft }) => daysLeft);
  expect([left(0)[0]! > 360, left(380)[0]! < 0]).toEqual([true, true]);
  saveDocument(app, 'v', paper(370, { id: 'd', kind: 'insurance' }));
  expect(left(0)).toEqual([370]);
});
