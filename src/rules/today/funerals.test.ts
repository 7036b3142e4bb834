/*
 * Checks that an agenda title alone, with no diary entry beside it, tells who has died and whether
 * the next evening is hard. Rows expecting false matter as much: a bereaved friend, a saint's name
 * or a film must not count as a death.
 */
import { expect, test } from 'vitest';
import { dayNow } from './dayNow';
import { isLost } from './lost';

const FUNERAL = '2026-05-13';
/**
 * Without an id nothing tells when the event was noted, so pageOf dates its news one day earlier,
 * 2026-05-12.
 */
const agendaWith = (title: string) => [{ title, date: `${FUNERAL}T11:00` }];

// "Funeral del padre de Ana" stands twice because neither the reader's own father nor Ana may be
// taken for dead: personIn gives null once "de" follows a relative.
test.each([
  ['Entierro de mi hermana Pilar', 'Pilar', true],
  ['Funeral Pilar', 'Pilar', true],
  ['Misa por Pilar', 'Pilar', true],
  ['Margaret’s funeral', 'Margaret', true],
  ["Flowers for mum's funeral", 'Mamá', true],
  ['Entierro del abuelo Paco', 'Paco', true],
  ['Funeral del padre de Ana', 'Papá', false],
  ['Funeral del padre de Ana', 'Ana', false],
  ['Funeral of Dan’s boss', 'Dan', false],
  ['Dan’s mum’s funeral', 'Mum', false],
  ['Tanatorio San José', 'José', false],
  ['Cine: Cuatro bodas y un funeral', 'Ana', false],
])('with "%s" in the agenda %s has died: %s', (title, name, isGone) => {
  expect(isLost(name, { agenda: agendaWith(title) }, FUNERAL)).toBe(isGone);
});

test.each([
  ['Entierro Pilar', true],
  // She may have died years ago.
  ['Misa por Pilar', false],
])('the evening after "%s" is still a hard one: %s', (title, isHard) => {
  // Mood and sleep stay empty so that only the title can make the evening hard.
  const records = { mood: [], sleep: [], healthDaily: {}, healthLive: null, profile: null };
  const evening = new Date('2026-05-14T20:00');
  expect(dayNow({ ...records, agenda: agendaWith(title) }, evening).isHard).toBe(isHard);
});
