import { listOr } from '#/core/read';
import { WIDGET_CATALOG, type WidgetKey } from '#/data/home/catalog';

/** The widgets on a person's home, in their order. */
export type Board = readonly WidgetKey[];

/**
 * What is tapped most often comes first: a glass many times a day, then what can be ticked off. The day's events have
 * a block of their own.
 */
const DEFAULT_BOARD: Board = ['water', 'Habits', 'ComidasTab', 'registros', 'Shopping'];

/** More would have to be looked for; whoever wants them adds them. */
const MOST_PROPOSED = 6;

/** The board of somebody who hasn't arranged one: what they wanted of the app comes first. */
export function proposedBoard(pinned: readonly string[] = []): Board {
  const wanted = pinned.flatMap(
    (route) => WIDGET_CATALOG.find((widget) => widget.route === route)?.key ?? [],
  );
  return [...new Set([...wanted.slice(0, MOST_PROPOSED), ...DEFAULT_BOARD])];
}

/** The widgets that a list names, each once. */
export const normalizeActive = (list: unknown): Board => {
  const named = new Set(listOr(list));
  const known = new Set<unknown>(WIDGET_CATALOG.map(({ key }) => key));
  return [...named].filter((key): key is WidgetKey => known.has(key));
};

/** Off the board, or at its end. */
export const toggleWidget = (board: Board, key: WidgetKey): Board =>
  board.includes(key) ? board.filter((known) => known !== key) : [...board, key];

/** Some widgets in a new order among their own places; those that can't be seen stay where they are. */
export function arrange(board: Board, order: Board): Board {
  const next = order.filter((key) => board.includes(key));
  let at = 0;
  return board.map((key) => (next.includes(key) ? next[at++]! : key));
}
