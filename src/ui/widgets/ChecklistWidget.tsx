import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { dimensions, spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { useCalmRows } from '#/ui/lists/useCalmRows';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from './WidgetShell';

/** How many rows are shown. */
const ROWS = 5;

export type CheckRow = {
  id: string;
  name: string;
  /** The time, shown beside the name. */
  when?: string;
  done: boolean;
  toggle: () => void;
  /** Opens the screen where the task is done. */
  open?: () => void;
};

const waitingFirst = (rows: readonly CheckRow[]) =>
  rows.length > ROWS ? [...rows].sort((a, b) => Number(a.done) - Number(b.done)) : rows;

/** A widget with today's tasks. Open ones come first; if there are none, it shows a short text. */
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
    // The tick appears at once; the stored data follows a moment later.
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
  // The functions aren't compared: `toggle` always uses the latest data, so an older one works too. A tap therefore
  // only draws its own row.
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
