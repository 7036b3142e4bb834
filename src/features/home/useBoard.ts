import { useEffect, useMemo } from 'react';
import type { WidgetKey } from '#/data/home/catalog';
import { autoOrderEnabled } from '#/rules/home/blockOrder';
import { arrange, type Board, normalizeActive, proposedBoard, toggleWidget } from '#/rules/home/board';
import { isOnHome } from '#/rules/home/sections';
import { useApp } from '#/state/app';
import { createFlag, createStored, useStored } from '#/storage/stored';
import { SURFACE } from './blocks/Block';

const stored = createStored<Board | null>({
  key: 'gavro.homeWidgets.v1',
  initial: null,
  read: normalizeActive,
});

/** The widgets known at the first render. */
export const boardNow = (): Board => stored.peek() ?? proposedBoard();

/**
 * The shopping list was added later than other widgets, so it is added once to the widgets of existing users. If they
 * remove it, it stays removed.
 */
const knowsShopping = createFlag('@gavro:widget_shopping_seeded_v2');

async function addShoppingOnce(): Promise<void> {
  const board = await stored.get();
  if (!board || board.includes('Shopping') || (await knowsShopping.get())) return;
  change((latest) => [...latest, 'Shopping']);
}

function change(update: (board: Board) => Board, shown: Board = []): void {
  void knowsShopping.set(true);
  void stored.set((board) => normalizeActive(update(board ?? shown)));
}

const NONE: Board = [];

/** The widgets on the home, and the functions that change them. */
export function useBoard() {
  const { personalization, profile, limits } = useApp();
  const { pinnedSpace } = personalization;
  const chosen = useStored(stored);
  const board = useMemo(
    () => chosen ?? proposedBoard(pinnedSpace, profile, limits),
    [chosen, pinnedSpace, profile, limits],
  );
  const isShown = isOnHome({ personalization, profile }, 'space');
  const isAuto = autoOrderEnabled(personalization, SURFACE);
  useEffect(() => void addShoppingOnce(), []);
  return {
    board,
    /** Whether the app orders the blocks. A home that was arranged by hand stays as it is, with all that its blocks have. */
    isAuto,
    /** What the other blocks needn't repeat: the widgets that can be seen. */
    inSight: isShown && isAuto ? board : NONE,
    toggle: (key: WidgetKey) => change((latest) => toggleWidget(latest, key), board),
    reorder: (order: Board) => change((latest) => arrange(latest, order), board),
  };
}
