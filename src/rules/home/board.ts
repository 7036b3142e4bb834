import { listOr } from '#/core/read';
import { WIDGET_CATALOG, type WidgetKey } from '#/data/home/catalog';
import { isAreaEnabled, moduleToArea } from '#/rules/profile/interests';
import type { UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';

/** The widgets on a person's home, in their order. */
export type Board = readonly WidgetKey[];

/**
 * What is tapped most often comes first: a glass many times a day, then what can be ticked off. The day's events have
 * a block of their own.
 */
const DEFAULT_BOARD: Board = ['water', 'Habits', 'ComidasTab', 'registros', 'Shopping'];

/** More would have to be looked for; whoever wants them adds them. */
const MOST_PROPOSED = 6;

/** They show kilos and calories. After an eating disorder only who adds them has them. */
const OF_FIGURES: Board = ['Body', 'ComidasTab'];

/**
 * The board of somebody who hasn't arranged one: what they wanted of the app comes first, then the usual. Who has named
 * the areas they care about gets nothing of the others.
 */
export function proposedBoard(
  pinned: readonly string[] = [],
  profile: Pick<UserProfile, 'interests' | 'intents'> | null = null,
  { hadEatingDisorder }: Partial<Limits> = {},
): Board {
  const isWanted = ({ key, route }: (typeof WIDGET_CATALOG)[number]) =>
    isAreaEnabled(moduleToArea(route), profile) && !(hadEatingDisorder && OF_FIGURES.includes(key));
  const widgets = WIDGET_CATALOG.filter(isWanted);
  const wanted = pinned.flatMap((route) => widgets.find((widget) => widget.route === route)?.key ?? []);
  const usual = DEFAULT_BOARD.filter((key) => widgets.some((widget) => widget.key === key));
  return [...new Set([...wanted.slice(0, MOST_PROPOSED), ...usual])];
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
