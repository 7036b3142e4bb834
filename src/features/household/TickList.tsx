import type { ReactNode } from 'react';
import { useCalmRows } from '#/ui/lists/useCalmRows';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';

/**
 * A list with the open items in a panel and the completed ones below. An item stays in its place for a moment after it
 * is ticked.
 */
export function TickList<Row extends { id: string; done: boolean }>({
  rows,
  draw,
}: {
  rows: readonly Row[];
  /** `before` is the previous row, so that a row needn't repeat its text. */
  draw: (row: Row, before?: Row) => ReactNode;
}) {
  const open = useCalmRows(
    rows.filter(({ done }) => !done),
    ({ id }) => rows.some((row) => row.id === id && row.done),
  );
  const finished = rows.filter(({ id, done }) => done && !open.some((row) => row.id === id));
  const drawn = (of: readonly Row[]) => of.map((row, at) => draw(row, of[at - 1]));
  return (
    <>
      {open.length > 0 && <Panel>{drawn(open)}</Panel>}
      {finished.length > 0 && <FlatPanel>{drawn(finished)}</FlatPanel>}
    </>
  );
}
