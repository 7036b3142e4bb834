import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { keyValue } from './keyValue';

test('a step happens as a whole, and only while its condition holds', async () => {
  await keyValue.write({
    set: [
      ['day/1', 'a'],
      ['day/2', 'b'],
      ['other', 'c'],
    ],
  });
  expect(await keyValue.write({ when: [['other', 'x']], clear: ['day/'] })).toBe(false);
  expect(await keyValue.entries('day/')).toEqual([
    ['day/1', 'a'],
    ['day/2', 'b'],
  ]);
  expect(
    await keyValue.write({
      when: [
        ['other', 'c'],
        ['missing', null],
      ],
      clear: ['day/'],
      remove: ['other'],
      set: [['day/3', 'd']],
    }),
  ).toBe(true);
  expect(await keyValue.keys()).toEqual(['day/3']);
  expect(await keyValue.getMany(['other', 'day/3'])).toEqual([null, 'd']);
});
