import { expect, test } from 'vitest';
import {
  isEmptyNote,
  normalizeNote,
  noteExcerpt,
  removeNote,
  searchNotes,
  sortNotes,
  togglePin,
  upsertNote,
  withLinesOf,
  wordCount,
} from './notes';

const note = (id: string, more: object = {}) => normalizeNote({ id, createdAt: 1000, ...more });
const ids = (notes: { id: string }[]) => notes.map(({ id }) => id).join('');

test('a note of any origin becomes a whole one, and a whole one stays as it is', () => {
  expect(normalizeNote('x', new Date(7))).toEqual({
    id: '',
    title: '',
    body: '',
    pinned: false,
    color: null,
    createdAt: 7,
    updatedAt: 7,
  });
  expect(normalizeNote({ id: 5, title: 'a'.repeat(250), pinned: 'true', createdAt: 3 })).toMatchObject({
    id: '5',
    title: 'a'.repeat(200),
    pinned: false,
    updatedAt: 3,
  });
  const whole = note('a');
  expect(normalizeNote(whole)).toBe(whole);
});

test('a note that is written in two windows keeps the lines of both', () => {
  const before = 'Medir la puerta\nPintura';
  expect(withLinesOf(before, 'Medir la puerta', before)).toBe('Medir la puerta');
  expect(withLinesOf(`${before}\nPintor: 600 €`, `${before}\nLa ventana`, before)).toBe(
    `${before}\nLa ventana\nPintor: 600 €`,
  );
});

test('pinned notes come first, then the newest; those alike keep their order', () => {
  const notes = [note('a'), note('b', { updatedAt: 9000 }), note('c', { pinned: true }), note('d')];
  expect(ids(sortNotes(notes))).toBe('cbad');
  expect(ids(togglePin(notes, 'd', 9999))).toBe('dcba');
  expect(ids(togglePin(notes, 'x'))).toBe('cbad');
  expect(ids(removeNote(notes, 'c'))).toBe('bad');
});

test('a saved note takes the place of the one with its id', () => {
  const notes = [note('a'), note('b')];
  expect(upsertNote(notes, { ...note('a'), body: 'new', updatedAt: 5000 })[0]).toMatchObject({ body: 'new' });
  expect(ids(upsertNote(notes, note('c', { updatedAt: 5000 })))).toBe('cab');
});

test('what is too long for a title goes on in the note', () => {
  const typed = 'Palabra '.repeat(40).trim();
  const { title, body } = normalizeNote({ id: 'a', title: typed, body: 'Fin' });
  expect(`${title} ${body}`).toBe(`${typed}\n\nFin`);
  expect(title.endsWith('Palabra')).toBe(true);
});

test.each([
  ['Tel. 612 345 678', '612345678'],
  ['Wi-Fi: hola', 'wifi'],
  ['O’Neill’s', "o'neill"],
  ['Huevos\nlista', 'lista, huevos'],
  ['1234 KLM', '1234klm'],
])('"%s" is found by "%s"', (body, query) => {
  expect(searchNotes([note('a', { body })], query)).toHaveLength(1);
});

test.each([
  ['leche pan', 'a'],
  ['CAFE', 'b'],
  ['caf', 'b'],
  ['  ', 'ab'],
  ['leche café', ''],
])('searching "%s" finds %s', (query, found) => {
  const notes = [note('a', { title: 'Pan', body: 'y leche' }), note('b', { body: 'Un café' })];
  expect(ids(searchNotes(notes, query))).toBe(found);
});

test('excerpts are one line, and words are counted as people do', () => {
  expect(noteExcerpt('a\n\n   b')).toBe('a b');
  expect(noteExcerpt('x'.repeat(100), 40)).toBe(`${'x'.repeat(39)}…`);
  expect(noteExcerpt('x'.repeat(130))).toHaveLength(120);
  expect([wordCount(''), wordCount('  hola   mundo '), wordCount('anti-ruido')]).toEqual([0, 2, 1]);
  expect(isEmptyNote({ title: ' ', body: '\n' })).toBe(true);
});
