/*
 * Each row pairs a model's answer, often cut off or malformed, with the value `extractJSON` must
 * still get out of it, or null where nothing can be saved.
 */
import { expect, test } from 'vitest';
import { extractJSON } from './json';

// In 'cut in a figure' the last 12 might have gone on as 12.5, so it is dropped, then its key
// "sum" and the comma before it, and `}]` closes what is left: the second record keeps only "n".
test.each([
  ['a fenced answer', '```JSON\n{"a":1}\n```', { a: 1 }],
  ['a fence in a text', '{"a":"```b```"}', { a: '```b```' }],
  ['words around it', 'Here: {"a":1} thanks', { a: 1 }],
  ['cut in a string', '{"items":[{"n":"ab', { items: [{ n: 'ab' }] }],
  ['cut after a comma', '[1,2,', [1, 2]],
  ['cut after a key', '{"a":1,"b": ', { a: 1 }],
  ['cut in a figure', '[{"n":"a","sum":12.5},{"n":"b","sum":12', [{ n: 'a', sum: 12.5 }, { n: 'b' }]],
  ['cut in a word', '{"a":[1,2],"b":{"c":tru', { a: [1, 2] }],
  ['closers that do not match', '{"a":[1,2}', null],
  ['two records in a row', '{"a":1}{"b":2}', { a: 1 }],
  ['two paragraphs in a text', '{"a":"one\n\ntwo \\"b\\"", "c":[1]}', { a: 'one\n\ntwo "b"', c: [1] }],
  [
    'quotes in a text',
    '{"a":"the "b" plan", "c":"\\"d\\" "e"", "f":"cut "g',
    { a: 'the "b" plan', c: '"d" "e"', f: 'cut "g' },
  ],
  ['a comma too many', '{"a":[1,2,],"b":", ]",\n}', { a: [1, 2], b: ', ]' }],
  [
    'a broken line among others',
    '{"days":[{"items":[{"n":"a"},{"n":2 slices},{"n":"c"}]},{"items":[{"n":"d]"}]}],"sum":3}',
    { days: [{ items: [{ n: 'a' }, { n: 'c' }] }, { items: [{ n: 'd]' }] }], sum: 3 },
  ],
  ['nothing but broken lines', '{"items":[{"n":2 slices}]}', null],
  ['the word for nothing', '{"a":"null","b":["null","c"]}', { a: null, b: [null, 'c'] }],
  ['an empty list', '[]', []],
  ['no JSON', 'Sorry, I cannot.', null],
  ['nothing', undefined, null],
])('%s', (_, answer, value) => {
  // Null means that nothing could be read; an empty list is a result of its own.
  expect(extractJSON(answer)).toEqual(value);
});
