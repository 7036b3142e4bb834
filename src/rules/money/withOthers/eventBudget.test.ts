import { expect, test } from 'vitest';
import { type EventBudget, readEventBudget } from '../record';
import { apportion, eventSaving, eventSplit, eventTotal, withProposal } from './eventBudget';
import { readEventPlan, usualEventPlan } from './eventPlan';

const TODAY = '2026-05-12';
const people = ['ana', 'luz', 'ivo'].map((id) => ({ id, name: id, income: 0 }));
const event = (more: object = {}): EventBudget =>
  readEventBudget({ id: 'e', items: [{ key: 'cake', label: 'Tarta', amount: 300 }], people, ...more })!;

test('an event of anything is whole', () => {
  expect(
    readEventBudget({ dateISO: '2026-02-30', guests: 0, splitMode: 'x', items: [null, { amount: -5 }] }),
  ).toMatchObject({
    type: 'custom',
    title: '',
    dateISO: '',
    guests: null,
    splitMode: 'equal',
    items: [{ amount: 0, label: { es: '', en: '' } }],
  });
  expect(event().items[0]!.label).toEqual({ es: 'Tarta', en: 'Tarta' });
});

test.each([
  ['without a day', '', { monthly: null, isLate: false }],
  ['in two months', '2026-07-18', { monthly: 150, monthsLeft: 2 }],
  ['later this month', '2026-05-20', { monthly: 300, monthsLeft: 0, isLate: false }],
  ['on its day', '2026-05-12', { isLate: true, missing: 300 }],
])('saving for an event %s', (_, dateISO, saving) => {
  expect(eventSaving(event({ dateISO }), TODAY)).toMatchObject(saving);
});

test.each([
  ['equally, to the cent', { items: [{ amount: 100 }] }, [33.34, 33.33, 33.33], false],
  ['equally, as an income is missing', { splitMode: 'income' }, [100, 100, 100], true],
  [
    'by income',
    { splitMode: 'income', people: people.map((one, at) => ({ ...one, income: at + 1 })) },
    [50, 100, 150],
    false,
  ],
  ['with a fixed share', { splitMode: 'manual', shares: { ana: 100 } }, [100, 100, 100], false],
  ['with a share above the cost', { splitMode: 'manual', shares: { ana: 400 } }, [400, 0, 0], false],
])('it is split %s', (_, more, shares, fellBack) => {
  const split = eventSplit(event(more));
  expect([split.shares.map(({ share }) => share), split.fellBack]).toEqual([shares, fellBack]);
});

test('who gave more than their share owes nothing, and cents always add up', () => {
  const contributions = [
    { personId: 'ana', amount: 120 },
    { personId: 'luz', amount: 60 },
    { personId: 'gone', amount: 500 },
  ];
  const given = event({ contributions });
  expect(eventSplit(given).shares.map(({ owes }) => owes)).toEqual([0, 40, 100]);
  expect(eventSaving(given, TODAY).missing).toBe(120);
  expect([apportion(10, [1, 2]), apportion(1000, [0, 0]), apportion(0, [1])]).toEqual([
    [3, 7],
    [500, 500],
    [0],
  ]);
});

test('a proposal never touches what the user wrote, and changes nothing the second time', () => {
  const own = event({ items: [{ key: 'food', label: 'Bocadillos', amount: 40 }] }).items;
  const proposal = usualEventPlan({ type: 'party', guests: 10 });
  const once = withProposal(own, proposal);
  expect(once[0]).toMatchObject({ label: { es: 'Bocadillos' }, amount: 40 });
  expect(once).toHaveLength(proposal.length);
  expect(withProposal(once, proposal)).toEqual(once);
});

test('the usual plan keeps within what there is', () => {
  const amounts = (...question: Parameters<typeof usualEventPlan>) =>
    usualEventPlan(...question).map(({ amount }) => amount);
  expect(eventTotal({ items: usualEventPlan({ type: 'wedding', guests: 100 }) })).toBe(18_850);
  const inMexico = usualEventPlan({ type: 'wedding', guests: 100, currency: 'MXN' });
  expect(eventTotal({ items: inMexico })).toBe(377_000);
  expect(amounts({ type: 'party', guests: 10, targetBudget: 500 })).toEqual([164, 66, 39, 132, 56, 26, 16]);
  expect(amounts({ type: 'purchase', targetBudget: 2000 })).toEqual([1640, 180, 100, 60, 20]);
  expect(amounts({ type: 'purchase', targetBudget: 1 })).toEqual([1]);
});

test('of what a model answers only whole items are taken', () => {
  const items = [
    { label_es: 'Globos', label_en: 'Balloons', amount: '30' },
    { label_es: 'Sin precio' },
    { label: 'plain', amount: 5 },
  ];
  expect(readEventPlan({ items })).toEqual([
    { key: 'balloons', label: { es: 'Globos', en: 'Balloons' }, amount: 30 },
  ]);
  expect(readEventPlan({ items: [{ amount: 4 }] })).toBeNull();
});
