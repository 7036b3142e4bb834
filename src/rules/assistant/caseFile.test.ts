import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readMedication } from '#/rules/health/medicationRecord';
import { normalizeVehicle } from '#/rules/vehicles/record';
import { expedienteView, type LifeRecords, upcomingLifeDeadlines } from './caseFile';
import type { ProcessRun } from './record';

const today = '2026-05-12';

const file = (appliedCount: number, totalCount: number, ...dates: string[]): ProcessRun => ({
  id: `${appliedCount}/${totalCount}`,
  title: 'Cena',
  appliedCount,
  totalCount,
  actions: dates.map((date) => ({ toolId: 'agenda.addEvent', params: { date }, label: 'Cena' })),
  results: dates.map((_, at) => ({ toolId: 'agenda.addEvent', ok: at < appliedCount })),
});

test.each([
  ['done in full', file(3, 3, '2026-05-05'), 'Completado', 'vencido hace 7 días', null],
  ['most of it done', file(4, 5, '2026-05-12T20:00'), 'Casi listo', 'vence hoy', null],
  ['late at night it is still today', file(1, 2, '2026-05-12T23:59'), 'En curso', 'vence hoy', null],
  ['nothing done, and over', file(0, 2, '2026-05-11'), 'Vencido', 'vencido hace 1 día', 'Cena'],
  [
    'the next of its days counts',
    file(1, 3, '2026-05-11', '2026-05-13'),
    'En curso',
    'vence en 1 día',
    'Cena',
  ],
  ['nothing is due', file(0, 2), 'Sin empezar', null, null],
  [
    'what was spent for it is due on no day',
    {
      ...file(1, 2, '2026-05-17'),
      actions: [
        { toolId: 'budget.addExpense', params: { date: today } },
        { toolId: 'agenda.addEvent', params: { date: '2026-05-17' } },
      ],
    },
    'En curso',
    'vence en 5 días',
    null,
  ],
])('a case file: %s', (_, run, status, due, next) => {
  expect(expedienteView(run, today)).toMatchObject({
    statusLabel: status,
    expiresLabel: due,
    nextStep: next,
  });
});

test.each<[string, string, string | null]>([
  ['moved to Monday', 'e', 'vence en 6 días'],
  ['deleted', 'gone', null],
  ['never added', '', 'vence en 5 días'],
])('a dinner that was planned for Sunday, and %s', (_, id, due) => {
  const event = normalizeEvent({ id: 'e', title: 'Cena: Paella', date: '2026-05-18T21:00' })!;
  const run = { ...file(1, 1, '2026-05-17'), results: [{ toolId: 'agenda.addEvent', ok: id !== '', id }] };
  expect(expedienteView(run, today, { agenda: [event], trips: [] }).expiresLabel).toBe(due);
});

test('what is due is listed in its order; finished files and treatments leave once their day is over', () => {
  const med = (name: string, startDate: string, durationDays = 7) =>
    readMedication({ id: name, name, startDate, durationDays });
  const records = {
    processes: [file(1, 1, '2026-05-11'), file(0, 1, '2026-05-10')],
    vehicles: [
      normalizeVehicle({
        name: 'Clio',
        documents: [
          { kind: 'itv', expiryISO: '2026-05-17' },
          { kind: 'insurance', expiryISO: '2025-06-01' },
          { kind: 'insurance', expiryISO: '2026-12-01' },
        ],
      }),
    ],
    agenda: [],
    school: [{ id: 's', title: 'Comedor', dueDate: '2026-07-12', paid: false }],
    meds: [
      med('Amoxicilina', '2026-05-06'),
      med('Ibuprofeno', '2026-05-01'),
      med('Yasmin', '2026-05-01', 21),
    ],
  } as unknown as LifeRecords;
  expect(upcomingLifeDeadlines(records, { today }).map(({ title, label }) => `${title} ${label}`)).toEqual([
    'Cena vencido hace 2 días',
    'Amoxicilina acaba hoy',
    'ITV vence en 5 días',
  ]);
});
