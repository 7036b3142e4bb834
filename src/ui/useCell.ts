import { useState, useSyncExternalStore } from 'react';
import { type Cell, createCell } from '#/core/cell';

/** The value of a cell in a component, which draws again when it changes. */
export const useCell = <T>({ subscribe, peek }: Pick<Cell<T>, 'subscribe' | 'peek'>): T =>
  useSyncExternalStore(subscribe, peek, peek);

/**
 * A cell of a page's own, such as which sheet is open over it. What reads it stands beside the page, so that a tap that
 * opens or closes a sheet doesn't draw the page again.
 */
export const useOwnCell = <T>(initial: T): Cell<T> => useState(() => createCell(initial))[0];
