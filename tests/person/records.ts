import { addDays, at, type DayKey, MINUTE, monthOf } from '#/core/days';
import type { RideEntry } from '#/rules/records/record';
import type { Area } from '.';
import { chance, instant, isWeekend, pick, whole } from './life';

const PRICE = 12;
/** The time at which pictures of screens are usually taken. */
const NOW = '09:41';

/** Trips to school, for which a bill is sent on the 5th of each month. */
function rides(days: readonly DayKey[], say: (es: string, en: string) => string) {
  const concept = say('Ruta al cole', 'School run');
  const driven = days.filter((day) => !isWeekend(day));
  const lastBill = driven.findLast((day) => day.endsWith('-05'));
  const closeOf = (day: DayKey) => {
    const own = `${monthOf(day)}-05`;
    return day <= own ? own : `${monthOf(addDays(own, 31))}-05`;
  };
  const cycles = new Map<DayKey, DayKey[]>();
  const entries = driven.map((dateISO): RideEntry => {
    const closed = closeOf(dateISO);
    const isPaid = lastBill !== undefined && dateISO <= lastBill;
    if (isPaid) cycles.set(closed, [...(cycles.get(closed) ?? []), dateISO]);
    return {
      id: `rb_${dateISO}`,
      dateISO,
      concept,
      price: PRICE,
      ...(isPaid
        ? { status: 'paid', paidAt: instant(closed, '18:00'), invoiceId: `inv_${closed}` }
        : { status: 'pending' }),
    };
  });
  const invoices = [...cycles].toReversed().map(([createdISO, billed]) => ({
    id: `inv_${createdISO}`,
    createdISO,
    fromISO: billed[0]!,
    toISO: billed.at(-1)!,
    count: billed.length,
    total: billed.length * PRICE,
    template: 'corporate' as const,
    currency: '€',
  }));
  return {
    concept,
    defaultPrice: PRICE,
    issuerName: 'Lucía Vidal',
    billTo: say('Familia Ortega', 'The Ortega family'),
    entries,
    invoices: invoices.slice(0, 60),
    closed: invoices.length,
  };
}

type Line = { id: string; date: DayKey; note: string; [field: string]: unknown };

const book = (
  id: string,
  name: string,
  look: { type: 'money' | 'log'; icon: string; color: string },
  entries: Line[],
  more: object = {},
) => ({
  id,
  name,
  ...look,
  currency: '€',
  categories: [],
  checklistTemplate: [],
  entries,
  createdAt: '',
  ...more,
});

export const records: Area = ({ days, today, say }) => {
  const cash = days
    .filter((day) => chance(`cash ${day}`) < 0.07 && day < addDays(today, -12))
    .map((date) => {
      const isIn = chance(`in ${date}`) < 0.45;
      const amount = isIn ? whole(`a ${date}`, 15, 40) : -whole(`a ${date}`, 10, 34) - 0.5;
      const what = isIn
        ? say('Bote', 'Kitty')
        : pick(`w ${date}`, [
            say('Material', 'Supplies'),
            say('Excursión', 'Trip'),
            say('Regalos', 'Presents'),
          ]);
      return { id: `c_${date}`, date, note: '', amount, category: what };
    });
  const sum = cash.reduce((all, { amount }) => all + amount, 0);
  const may = (ago: number, amount: number, category: string, note: string) => ({
    id: `c_may${ago}`,
    date: addDays(today, -ago),
    amount,
    category,
    note,
  });
  const dues = days
    .filter((day) => day.endsWith('-03') || day.endsWith('-17'))
    .map((date) => ({ id: `d_${date}`, date, note: '', amount: 26, category: say('Cuotas', 'Dues') }));
  const choir = days
    .filter((day) => new Date(`${day}T12:00`).getDay() === 4 && chance(`choir ${day}`) < 0.85)
    .map((date) => ({
      id: `s_${date}`,
      date,
      note: '',
      kind: say('Ensayo', 'Rehearsal'),
      count: whole(`voices ${date}`, 12, 19),
      checklist: Array.from({ length: 6 }, (_, at) => ({
        label: `${at + 1}`,
        done: chance(`${at} ${date}`) < 0.9,
      })),
    }));
  const timer = (id: string, label: string, totalMin: number, leftMin: number, isRunning = true) => ({
    id,
    label,
    preset: null,
    totalMs: totalMin * MINUTE,
    leftMs: leftMin * MINUTE,
    endsAt: isRunning ? at(today, NOW)!.getTime() + leftMin * MINUTE : null,
  });
  return {
    timers: [
      timer('tmr_eggs', say('Huevos', 'Eggs'), 7, 3.33),
      timer('tmr_rice', say('Arroz', 'Rice'), 18, 11.1),
      timer('tmr_focus', say('Enfoque', 'Focus'), 25, 17.7),
      timer('tmr_nap', say('Siesta', 'Nap'), 25, 24, false),
    ],
    visionScans: [
      {
        id: 'scan_1',
        kind: 'species',
        title: say('Adelfa', 'Oleander'),
        subtitle: 'Nerium oleander',
        details: {
          result: {
            kind: 'plant',
            commonName: say('Adelfa', 'Oleander'),
            scientificName: 'Nerium oleander',
            confidence: 'alta',
            safety: [say('Toda la planta es venenosa.', 'The whole plant is poisonous.')],
          },
          detail: null,
        },
        imageUri: null,
        createdAt: instant(addDays(today, -9), '18:20'),
      },
      {
        id: 'scan_2',
        kind: 'count',
        title: say('29 contados', '29 counted'),
        subtitle: say('pinturas', 'crayons'),
        details: { total: 29, label: say('pinturas', 'crayons'), items: [], note: null },
        imageUri: null,
        createdAt: instant(addDays(today, -20), '17:25'),
      },
    ],
    rideBilling: rides(days, say),
    registros: [
      book(
        'reg_class',
        say('Caja de clase', 'Class kitty'),
        { type: 'money', icon: 'wallet', color: '#B45309' },
        [
          {
            id: 'c_0',
            date: days[0]!,
            note: '',
            amount: 34.6 - sum,
            category: say('Saldo inicial', 'Opening balance'),
          },
          ...cash,
          may(8, -18.5, say('Material', 'Supplies'), say('Cartulinas', 'Cardboard')),
          may(6, 40, say('Bote de mayo', 'May kitty'), say('Ocho familias', 'Eight families')),
          may(4, -45, say('Regalos', 'Presents'), say('La seño Ana', 'Miss Ana')),
          may(1, -23.5, say('Excursión', 'Trip'), say('Fotos de la granja', 'Photos of the farm')),
        ],
        { categories: [say('Material', 'Supplies'), say('Regalos', 'Presents'), say('Excursión', 'Trip')] },
      ),
      book(
        'reg_dues',
        say('Cuotas del AMPA', 'Parents’ dues'),
        { type: 'money', icon: 'card', color: '#0E7490' },
        dues,
      ),
      book(
        'reg_choir',
        say('Coro de los jueves', 'Thursday choir'),
        { type: 'log', icon: 'people', color: '#7C3AED' },
        choir,
      ),
      book(
        'reg_fair',
        say('Mercadillo de Vega', 'Vega flea market'),
        { type: 'money', icon: 'create', color: '#64748B' },
        [{ id: 'f_1', date: addDays(today, -41), note: '', amount: 63.5, category: say('Ventas', 'Sales') }],
      ),
    ],
  };
};
