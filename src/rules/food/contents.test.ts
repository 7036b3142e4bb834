/*
 * Sends each name in the food tables back through whatIsSaid, asked for the very contents that its
 * own row lists, and gathers the names that lose one of them.
 */
import { expect, test } from 'vitest';
import { DISHES } from '#/data/food/dishes';
import { type Content, FOODS, GROUPS } from '#/data/food/foods';
import { includes, namesIn, whatIsSaid } from './contents';

/** "leche de PLANTA" with one of its plants. */
const spoken = (name: string) =>
  name.replace('^', '').replace(/[A-Z]{3,}/g, (group) => namesIn(GROUPS[group] ?? group)[0]!);

test('whoever avoids something is warned of every food in the tables that has it', () => {
  const tables = [
    ...DISHES,
    ...Object.entries(FOODS).map(([content, { has }]) => [[content as Content], has] as const),
  ];
  const missed = tables.flatMap(([has, list]) =>
    namesIn(list).filter((name) => {
      const said = whatIsSaid(spoken(name), has).has;
      return has.some((content) => !includes(said, content));
    }),
  );
  // Compared with an empty list, a failure shows the missed names themselves.
  expect(missed).toEqual([]);
});
