import { beforeEach, describe, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import type { Expense } from '../record';
import {
  annualFromCadence,
  cadenceLabel,
  cadencePerYear,
  monthlyFromCadence,
  normalizeCadence,
} from './cadence';
import { matchCatalogEntry, suggestFromCatalog } from './catalog';
import {
  detectDuplicateSubs,
  detectRecurringFromExpenses,
  snapCadence,
  staleSubReminders,
} from './recurring';

// Only the charges of the last months are looked at.
beforeEach(() => void vi.setSystemTime('2026-12-20T12:00'));

/** The same charge in one month after the other. */
const monthly = (note: string, amounts: number[], first = 1, more: Partial<Expense> = {}) =>
  amounts.map((amount, at) => ({
    id: `${note}${at}`,
    amount,
    note,
    category: 'ocio',
    date: `2026-${String(first + at).padStart(2, '0')}-05`,
    ...more,
  })) as Expense[];

test.each([
  ['biweekly', 'biweekly', 26, 'Every two weeks'],
  [' Mensual ', 'monthly', 12, 'Monthly'],
  ['', 'monthly', 12, 'Monthly'],
  ['anual', 'yearly', 1, 'Yearly'],
  ['trimestral', 'quarterly', 4, 'Quarterly'],
  ['wk', 'weekly', 52, 'Weekly'],
])('"%s" comes %s, %d times a year', (word, cadence, perYear, label) => {
  expect([normalizeCadence(word), cadencePerYear(word), cadenceLabel(word, true)]).toEqual([
    cadence,
    perYear,
    label,
  ]);
});

test('an unknown cadence counts as monthly and says so once', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect([normalizeCadence('a veces'), annualFromCadence(10, 'a veces'), cadenceLabel('a veces')]).toEqual([
    null,
    120,
    'Mensual',
  ]);
  cadencePerYear(' A veces');
  expect(warn).toHaveBeenCalledTimes(1);
  expect([monthlyFromCadence(120, 'yearly'), annualFromCadence(5, 'monthly')]).toEqual([10, 60]);
});

test('a gap of days is the cadence it is nearest to', () => {
  expect([7, 33, 45, 91, 370, 0].map(snapCadence)).toEqual([
    'weekly',
    'monthly',
    null,
    'quarterly',
    'yearly',
    null,
  ]);
});

describe('charges that recur', () => {
  test('are found by their name, their rhythm and their price', () => {
    expect(detectRecurringFromExpenses(monthly('Netflix', [10, 10, 10]))).toEqual([
      {
        label: 'Netflix',
        amount: 10,
        cadence: 'monthly',
        confidence: 0.75,
        count: 3,
        lastDate: '2026-03-05',
        annualTotal: 120,
      },
    ]);
  });

  test.each([
    ['with a small change of price', monthly('A', [10, 10, 13]), [0.43]],
    ['with a great one', monthly('A', [10, 10, 20]), []],
    ['twice', monthly('A', [10, 10]), []],
    ['all at once', monthly('A', [10, 10, 10], 1, { date: '2026-01-05' }), []],
    ['as transfers', monthly('A', [10, 10, 10], 1, { flow: 'transfer' }), []],
    ['under a category alone', monthly('', [10, 10, 10]), [0.75]],
  ])('%s', (_, expenses, confidences) => {
    expect(detectRecurringFromExpenses(expenses).map(({ confidence }) => confidence)).toEqual(confidences);
  });

  test.each([
    ['Tesco Stores', 'comida', 0],
    ['Tesco Petrol', 'transporte', 0],
    ['Spotify', 'comida', 1],
    ['Yoga', 'ocio', 1],
  ])('each week to %s are a subscription, or the shopping', (note, category, count) => {
    const weeks = ['01', '08', '15', '22'].map((day) => ({
      id: day,
      note,
      category,
      amount: 40,
      date: `2026-05-${day}`,
    }));
    expect(detectRecurringFromExpenses(weeks as Expense[], '2026-05-24')).toHaveLength(count);
  });

  test('and ended are not counted among those that are paid', () => {
    const expenses = [...monthly('Gimnasio', [30, 30, 30]), ...monthly('Luz', [40, 40, 40], 7)];
    expect(detectRecurringFromExpenses(expenses, '2026-10-01').map(({ label }) => label)).toEqual(['Luz']);
  });

  test('for one service are shown together', () => {
    const [spotify, other] = [monthly('Spotify', [12, 12, 12]), monthly('Spotify AB', [6, 6, 6])];
    expect(detectDuplicateSubs([...spotify, ...other])).toMatchObject([
      { label: 'Spotify', charges: [{ label: 'Spotify', annualTotal: 144 }, { label: 'Spotify AB' }] },
    ]);
    expect(detectDuplicateSubs(spotify)).toEqual([]);
  });

  test.each([
    ['2026-05-15', []],
    ['2026-05-30', ['renew', 25, 'Luz: se renueva en ~5 días', 'Luz: renews in ~5 days']],
    [
      '2026-06-24',
      [
        'stale',
        50,
        'Luz: sin cargo hace 50 días — ¿sigues pagándola?',
        'Luz: no charge for 50 days — are you still paying for it?',
      ],
    ],
  ])('deserve a word on %s: %s', (day, told) => {
    // Other money was spent until that day: the ledger is kept.
    const luz = [...monthly('Luz', [40, 40, 40, 40, 40]), { ...monthly('Pan', [2])[0]!, date: day }];
    const hints = () => staleSubReminders(luz, day);
    const spanish = hints();
    changeLang('en');
    expect(
      spanish.flatMap(({ kind, lastChargedDaysAgo, msg }, at) => [
        kind,
        lastChargedDaysAgo,
        msg,
        hints()[at]!.msg,
      ]),
    ).toEqual(told);
  });

  test('say nothing of what has stopped while nothing at all was noted', () => {
    expect(staleSubReminders(monthly('Luz', [40, 40, 40, 40, 40]), '2026-07-12')).toEqual([]);
  });

  test('that began a month ago may be a trial that ended', () => {
    const [hint] = staleSubReminders(monthly('Luz', [40, 40, 40]), '2026-03-06');
    expect(hint).toMatchObject({ kind: 'trial', lastChargedDaysAgo: 1 });
  });
});

test.each([
  ['NETFLIX.COM 12/2026', 'netflix'],
  ['YouTube Music', 'ytmusic'],
  ['Máximo', undefined],
  ['Maxi Dia', undefined],
  ['Vet Max', undefined],
  ['HELP.MAX.COM', 'hbomax'],
  ['Pago Disney+', 'disney'],
  ['', undefined],
])('%s is the service %s', (label, id) => {
  expect(matchCatalogEntry(label)?.id).toBe(id);
});

test('services nobody has named yet are suggested, the dearest first', () => {
  const names = (items: { name: string }[]) => suggestFromCatalog(items).map(({ name }) => name);
  expect(names([])).toHaveLength(12);
  expect(names([]).slice(0, 3)).toEqual(['Gimnasio', 'ChatGPT Plus', 'Netflix']);
  expect(names([{ name: 'gym' }, { name: 'Netflix' }])).not.toContain('Netflix');
  changeLang('en');
  expect(names([])[0]).toBe('Gym');
});
