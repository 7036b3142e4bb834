import { expect, test } from 'vitest';
import { parseBlocks, parseInline } from './markup';

test.each([
  ['Eat **2 eggs** now', ['t:Eat ', 'b:2 eggs', 't: now']],
  ['***x***', ['b:x']],
  ['a ** b', ['t:a  b']],
  ['*uno* y `a*b`', ['i:uno', 't: y ', 'c:a*b']],
  [undefined, []],
])('«%s» is read as %j', (text, runs) => {
  expect(parseInline(text).map(({ k, v }) => `${k}:${v}`)).toEqual(runs);
});

test('one block a line, and one gap between two', () => {
  const text = '\n\n## Plan\r\n\n\n\n   - leche\n1) pan\n100. x\n##No\n\n';
  expect(parseBlocks(text)).toEqual([
    { type: 'h', level: 2, text: 'Plan' },
    { type: 'space' },
    { type: 'bullet', text: 'leche' },
    { type: 'num', num: '1', text: 'pan' },
    { type: 'p', text: '100. x' },
    { type: 'p', text: '##No' },
  ]);
});
