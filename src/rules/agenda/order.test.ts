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
  event('gym', '14:00', 60),
  event('call', '14:30', 30),
  event('walk', '18:00', 60),
];

const moves = (at: string) =>
  buildOrderProposal(DAY, '2026-05-12', new Date(`2026-05-12T${at}`)).proposal.map(
    ({ e, startMin }) => `${e.id} ${fmtMinutes(startMin)}`,
  );

test.each([
  ['the evening before, around the visit', '00:00', ['gym 08:00', 'call 09:10', 'walk 11:10']],
  ['at noon, only what is ahead of it', '12:02', ['gym 12:05', 'call 13:15', 'walk 13:55']],
  ['at four, nothing in the morning, and what has begun stays', '16:00', ['walk 16:00']],
])('a day is ordered %s', (_, at, expected) => {
  expect(moves(at)).toEqual(expected);
});

test('a plan adds what the day does not hold yet, once and as long as it takes', () => {
  const block = { id: 'h', source: 'habit' as const, startMin: 1030, endMin: 1050, durationMin: 20 };
  const blocks = [
    { ...block, title: ' Leer ', fixed: false },
    { ...block, id: 'h2', title: 'leer', fixed: false },
    { ...block, id: 'g', title: 'GYM', fixed: false },
    { ...block, id: 'm', title: 'Hierro', fixed: true },
  ];
  const planned = notYetPlanned(blocks, DAY, '2026-05-12').map((one) => eventOfBlock(one, '2026-05-12'));
  expect(planned).toEqual([
    { title: 'Leer', category: 'activity', date: '2026-05-12T17:10', durationMin: 20 },
  ]);
});
