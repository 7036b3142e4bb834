/*
 * Checks how overlapping events of one day are resolved, and which planned blocks become new
 * events. Small builders make normalised events on a fixed day and hand them, with a chosen clock,
 * to `buildOrderProposal`; the tests then read its moves or the events it leaves stuck. Times
 * carry no offset, so both events and clock are read as local time.
 */
import { expect, test } from 'vitest';
import { fmtMinutes } from './day';
import { buildOrderProposal } from './order';
import { eventOfBlock, notYetPlanned } from './planned';
import { type AgendaEvent, normalizeEvent } from './record';

const event = (id: string, date: string, durationMin: number, category = 'activity') =>
  normalizeEvent({ id, title: id, date: `2026-05-12T${date}`, durationMin, category })!;

/** A doctor's visit that nobody moves, and three things after it. */
const DAY: AgendaEvent[] = [
  event('doctor', '10:00', 60, 'medical'),
  event('laundry', '14:00', 60),
  event('errands', '14:30', 30),
  event('gym', '18:00', 60),
];

const moves = (at: string) =>
  buildOrderProposal({ agenda: DAY }, '2026-05-12', new Date(`2026-05-12T${at}`)).proposal.map(
    ({ e, startMin }) => `${e.id} ${fmtMinutes(startMin)}`,
  );

// Errands (14:30) overlap laundry (14:00 to 15:00) and land at 15:10, ten minutes after it ends.
// At 14:10 only errands can still move, since an event that has begun stays put; at 16:00 neither
// can.
test.each([
  [
    'the evening before: of two at once the later one goes to the nearest free time',
    '00:00',
    ['errands 15:10'],
  ],
  ['at 14:10, when the earlier one has begun', '14:10', ['errands 15:10']],
  ['at four, when both are over', '16:00', []],
])('a day is ordered %s', (_, at, expected) => {
  expect(moves(at)).toEqual(expected);
});

test('where others have set both times, the two are named until they are over', () => {
  const day = [event('dentist', '17:00', 30, 'medical'), event('school', '17:15', 30, 'school')];
  const stuckAt = (at: string) =>
    buildOrderProposal({ agenda: day }, '2026-05-12', new Date(`2026-05-12T${at}`)).stuck.map(({ id }) => id);
  expect([stuckAt('09:41'), stuckAt('20:30')]).toEqual([['dentist', 'school'], []]);
});

test('an errand of one’s own makes room; of everything else the user is asked', () => {
  // Three of these share the category "other", so category alone can't decide what moves. The car
  // wash starts first, yet it gives way because the bus can't.
  const day = [
    event('Lavar el coche', '16:00', 60, 'other'),
    event('Bus a Toledo', '16:30', 60, 'other'),
    event('Pádel', '19:00', 90),
    event('Cena de la abuela', '20:00', 90, 'other'),
  ];
  const order = buildOrderProposal({ agenda: day }, '2026-05-12', new Date('2026-05-12T08:00'));
  expect(order.proposal.map(({ e }) => e.title)).toEqual(['Lavar el coche']);
  expect(order.stuck.map(({ title }) => title)).toEqual(['Pádel', 'Cena de la abuela']);
});

test('with work hours, a chore among them stays there, and what is private moves around them', () => {
  const workHours = { enabled: true, startMin: 540, endMin: 1020 };
  const at = (agenda: AgendaEvent[]) =>
    buildOrderProposal(
      { agenda, personalization: { workHours } },
      '2026-05-12',
      new Date('2026-05-11T20:00'),
    );
  const [laundry, padel] = [event('laundry', '10:30', 60), event('padel', '17:30', 60)];
  // Work runs from 9:00 to 17:00. Laundry needs an hour within it and fits only after the visit,
  // at 11:10; errands start after work, so they go behind padel, which ends at 18:30.
  const day = at([event('visit', '10:00', 60, 'medical'), laundry, padel, event('errands', '17:45', 120)]);
  expect(day.proposal.map(({ e, startMin }) => `${e.id} ${fmtMinutes(startMin)}`)).toEqual([
    'laundry 11:10',
    'errands 18:40',
  ]);
});

test('a plan adds what the day does not hold yet, once and as long as it takes', () => {
  const block = { id: 'h', source: 'habit' as const, startMin: 1030, endMin: 1050, durationMin: 20 };
  // Only the first block survives: "leer" repeats it despite case and spaces, "GYM" is already in
  // the day, and "Hierro" is fixed. Minute 1030 becomes 17:10, and `source` takes the block's id,
  // not "habit".
  const blocks = [
    { ...block, title: ' Leer ', fixed: false },
    { ...block, id: 'h2', title: 'leer', fixed: false },
    { ...block, id: 'g', title: 'GYM', fixed: false },
    { ...block, id: 'm', title: 'Hierro', fixed: true },
  ];
  const planned = notYetPlanned(blocks, DAY, '2026-05-12').map((one) => eventOfBlock(one, '2026-05-12'));
  expect(planned).toEqual([
    { title: 'Leer', category: 'activity', date: '2026-05-12T17:10', durationMin: 20, source: 'h' },
  ]);
});
