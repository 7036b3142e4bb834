import { expect, test } from 'vitest';
import { byDay } from './byDay';

const drawn = (rows: string[]) => {
  const list = byDay(rows, (row) => row.slice(0, 2));
  return Array.from({ length: list.length }, (_, index) => {
    const cell = list.at(index);
    if (cell.kind === 'day') return `# ${cell.day} ${cell.items.length}`;
    expect(list.find((row) => row === cell.item)).toBe(index);
    return [cell.isFirst && '┌', cell.item, cell.isLast && '└', cell.saysDay && cell.day]
      .filter(Boolean)
      .join(' ');
  });
};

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
