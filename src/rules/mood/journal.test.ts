import { expect, test } from 'vitest';
import { noteAfter, pageOn, withJournalText, withPage, writtenDays } from './journal';
import { promptForDay } from './prompts';
import { readJournalEntry } from './record';

const DAY = '2026-05-12';
const read = (...pages: object[]) => pages.map((page) => readJournalEntry({ ...page })!);

/** The assistant added a second page to a day that had been written and closed. */
const twice = () =>
  read(
    { dateISO: '2026-05-11', good: ['Ana', '', ''], note: '' },
    { dateISO: DAY, good: ['Sol', '', 'Pan'], note: 'Río', closedAt: '2026-05-12T20:00:00.000Z', mood: null },
    { id: 'c1', dateISO: DAY, good: [], note: 'Cine', mood: '4', source: 'coach' },
  );

test('the pages of a day are read as one, and whoever writes leaves one with all their words', () => {
  const whole = {
    good: ['Sol', '', 'Pan'],
    note: 'Río\nCine',
    mood: 4,
    closedAt: '2026-05-12T20:00:00.000Z',
  };
  expect(pageOn(twice(), DAY)).toMatchObject(whole);
  const added = withJournalText(twice(), DAY, ' Cena ');
  expect(added).toHaveLength(2);
  expect(pageOn(added, DAY)).toMatchObject({ ...whole, id: 'c1', note: 'Río\nCine\nCena' });
});

test('a line that finds no place among the three goes to the note', () => {
  const pages = read({ dateISO: DAY, good: ['a', 'b', 'c', 'd'] }, { dateISO: DAY, good: ['e'], note: 'f' });
  expect(pageOn(pages, DAY)).toMatchObject({ good: ['a', 'b', 'c'], note: 'd\ne\nf' });
});

test('a page written anew replaces the words and keeps the rest; left blank it is gone', () => {
  const next = withPage(twice(), DAY, { good: [' uno  '], note: ' dos ' });
  expect(next.filter(({ dateISO }) => dateISO === DAY)).toEqual([
    expect.objectContaining({ good: [' uno', '', ''], note: 'dos', mood: 4, source: 'coach' }),
  ]);
  const blank = withPage(twice(), '2026-05-11', { good: [' '], note: '' });
  expect(blank.map(({ dateISO }) => dateISO)).toEqual([DAY, DAY]);
  expect(withPage(blank, '2026-05-11', { good: [], note: ' ' })).toBe(blank);
  const closed = withPage(twice(), DAY, { good: [], note: '' });
  expect(pageOn(closed, DAY)?.closedAt).toBeDefined();
  expect(writtenDays(closed)).toEqual(['2026-05-11']);
});

test.each([
  ['nothing else was written', 'A', 'A', 'A B', 'A B'],
  ['the widget has added a line', 'A\nC', 'A', 'A B', 'A B\nC'],
  ['it was saved already', 'A B', 'A', 'A B ', 'A B '],
  ['it was saved, and the widget has added a line', 'A B\nC', 'A', 'A B', 'A B\nC'],
  ['it was saved, and went on', 'B', '', 'B D', 'B D'],
  ['the beginning was changed', 'A', 'A', 'Z', 'Z'],
])('a note where %s', (_, stored, before, typed, expected) => {
  expect(noteAfter(stored, typed, before)).toBe(expected);
});

test.each([
  ['2024-01-01', [], 22],
  ['2024-01-01', [22, 23], 24],
  ['2024-01-10', [], 13],
  ['2024-01-10', Array.from({ length: 41 }, (_, at) => at), 13],
])('the question of %s without %j is number %i', (day, passedOver, index) => {
  expect(promptForDay(day, passedOver).index).toBe(index);
});
