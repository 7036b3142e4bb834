import { type ReactNode, startTransition, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { whenIdle } from '#/platform/idle';
import { useInSight } from '#/ui/useInSight';

/** More than fit into a window, so that most lists are drawn at once. */
export const AT_ONCE = 24;

/**
 * The rows of a list that can have hundreds. The first ones are drawn at once, the others shortly before they come into
 * view. Until then there is as much empty space as they will take, given the `height` of a row. `least` is for a page that
 * scrolls to one of them.
 */
export function Rows({
  children,
  height = 56,
  least = 0,
}: {
  children: readonly ReactNode[];
  height?: number;
  least?: number;
}) {
  const [drawn, setDrawn] = useState(AT_ONCE);
  const count = Math.max(drawn, least);
  const left = children.length - count;
  return (
    <>
      {left > 0 ? children.slice(0, count) : children}
      {left > 0 && (
        <Ahead
          key="ahead"
          count={count}
          height={left * height}
          onNear={() => startTransition(() => setDrawn(count + AT_ONCE))}
        />
      )}
    </>
  );
}

/** The place of the rows that aren't drawn yet. Phones can't tell whether it is near: there the rows follow while idle. */
function Ahead({ count, height, onNear }: { count: number; height: number; onNear: () => void }) {
  const { ref, isInSight } = useInSight();
  // biome-ignore lint/correctness/useExhaustiveDependencies: asks once for each `count`
  useEffect(() => (isInSight ? whenIdle(onNear) : undefined), [isInSight, count]);
  return (
    <View style={{ height }} aria-hidden>
      <View ref={ref} style={styles.near} />
    </View>
  );
}

const styles = StyleSheet.create({
  /** Begins two windows above the missing rows. */
  near: { position: 'absolute', top: -1800, bottom: 0, left: 0, right: 0, pointerEvents: 'none' },
});
