import { useState, useSyncExternalStore } from 'react';
import { type Cell, createCell } from '#/core/cell';

/** The value of a cell. The component is rendered again when it changes. */
export const useCell = <T>({ subscribe, peek }: Pick<Cell<T>, 'subscribe' | 'peek'>): T =>
  useSyncExternalStore(subscribe, peek, peek);

/**
 * A cell that belongs to a page, for example for the sheet that is open. If only the sheet reads it, opening and
 * closing the sheet doesn't render the page again.
 */
export const useOwnCell = <T>(initial: T): Cell<T> => useState(() => createCell(initial))[0];
