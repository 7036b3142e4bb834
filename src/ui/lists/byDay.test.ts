import { expect, test } from 'vitest';
import { byDay } from './byDay';

const drawn = (rows: string[]) =>
  byDay(rows, (row) => row.slice(0, 2)).map((cell) =>
    cell.kind === 'day'
      ? `# ${cell.day} ${cell.items.length}`
      : [cell.isFirst && '┌', cell.item, cell.isLast && '└', cell.saysDay && cell.day]
          .filter(Boolean)
          .join(' '),
  );

test.each<[string, string[], string[]]>([
  [
    'days out of order, rows in theirs',
    ['10 b', '12 z', '10 a', '12 y'],
    ['# 12 2', '┌ 12 z', '12 y └', '# 10 2', '┌ 10 b', '10 a └'],
  ],
  ['one row a day', ['12 a', '10 b', '09 c'], ['┌ 12 a 12', '10 b 10', '09 c └ 09']],
  ['a single row', ['12 a'], ['# 12 1', '┌ 12 a └']],
  ['nothing', [], []],
])('%s', (_, rows, cells) => {
  expect(drawn(rows)).toEqual(cells);
});
