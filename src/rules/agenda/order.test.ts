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
  buildOrderProposal({ agenda: DAY }, '2026-05-12', new Date(`2026-05-12T${at}`)).proposal.map(
    ({ e, startMin }) => `${e.id} ${fmtMinutes(startMin)}`,
  );

test.each([
  ['the evening before: of two at once the later one goes to the nearest free time', '00:00', ['call 15:10']],
  ['at 14:10, when the earlier one has begun', '14:10', ['call 15:10']],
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

test.each([
  ['Lavar el coche', 'Vuelo a Cancún', 'Lavar el coche'],
  ['Dormir', 'Junta de la escuela de Sofi', 'Dormir'],
  ['Gym', 'Job interview', 'Gym'],
])('«%s» makes room for «%s»', (own, set, moved) => {
  const day = [event(own, '10:00', 120, 'other'), event(set, '11:00', 60, 'other')];
  const { proposal } = buildOrderProposal({ agenda: day }, '2026-05-12', new Date('2026-05-12T08:00'));
  expect(proposal.map(({ e }) => e.title)).toEqual([moved]);
});

test('with work hours, a meeting moves within them, and what is private around them', () => {
  const workHours = { enabled: true, startMin: 540, endMin: 1020 };
  const at = (agenda: AgendaEvent[]) =>
    buildOrderProposal(
      { agenda, personalization: { workHours } },
      '2026-05-12',
      new Date('2026-05-11T20:00'),
    );
  const [meeting, padel] = [event('meeting', '10:30', 60, 'meeting'), event('padel', '17:30', 60)];
  const day = at([event('visit', '10:00', 60, 'medical'), meeting, padel, event('cinema', '17:45', 120)]);
  expect(day.proposal.map(({ e, startMin }) => `${e.id} ${fmtMinutes(startMin)}`)).toEqual([
    'meeting 11:10',
    'cinema 18:40',
  ]);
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
    { title: 'Leer', category: 'activity', date: '2026-05-12T17:10', durationMin: 20, source: 'h' },
  ]);
});
