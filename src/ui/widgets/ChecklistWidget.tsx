import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { dimensions, spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { useCalmRows } from '#/ui/lists/useCalmRows';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from './WidgetShell';

/** As many rows fit a card that stands among others. */
const ROWS = 5;

export type CheckRow = {
  id: string;
  name: string;
  /** Beside the name: its hour. */
  when?: string;
  done: boolean;
  toggle: () => void;
  /** To the place where it is done. */
  open?: () => void;
};

const waitingFirst = (rows: readonly CheckRow[]) =>
  rows.length > ROWS ? [...rows].sort((a, b) => Number(a.done) - Number(b.done)) : rows;

/** A widget of things to tick off today. Those that wait come first; where there is nothing, it says so in a line. */
export function ChecklistWidget({
  rows,
  empty,
  ...shell
}: Omit<Parameters<typeof WidgetShell>[0], 'subtitle' | 'children'> & {
  rows: readonly CheckRow[];
  empty: string;
}) {
  const done = rows.filter((row) => row.done).length;
  const calm = useCalmRows(waitingFirst(rows));
  return (
    <WidgetShell
      {...shell}
      subtitle={rows.length ? t('home.widget.done', { done, total: rows.length }) : empty}
    >
      {calm.length > 0 && (
        <View>
          {calm.slice(0, ROWS).map((row) => (
            <Row key={row.id} {...row} />
          ))}
          {rows.length > ROWS && (
            <Words as="caption" tone="secondary">
              {t('home.widget.more', { count: rows.length - ROWS })}
            </Words>
          )}
        </View>
      )}
    </WidgetShell>
  );
}

const SHOWN = ['name', 'when', 'done'] as const;

const Row = memo(
  ({ name, when, done: isDone, toggle, open }: CheckRow) => {
    // The finger gets its answer at once; the records follow a moment later.
    const [done, setDone] = useState(isDone);
    useEffect(() => setDone(isDone), [isDone]);
    const tick = () => {
      setDone(!done);
      toggle();
    };
    return (
      <View style={styles.row}>
        <Tappable onPress={open} dim={0.6} style={styles.name}>
          <Words lines={2} tone={done ? 'secondary' : undefined}>
            {name}
          </Words>
        </Tappable>
        {when ? (
          <Words as="caption" tone="secondary">
            {when}
          </Words>
        ) : null}
        <Tick done={done} size={28} label={name} onPress={tick} />
      </View>
    );
  },
  // A tick starts from the latest records whenever its function was made: a tap draws one row, not the board.
  (before, now) => SHOWN.every((field) => before[field] === now[field]),
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: dimensions.touchMin,
  },
  name: { flex: 1, minHeight: dimensions.touchMin, justifyContent: 'center' },
});
