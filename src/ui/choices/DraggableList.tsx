import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import {
  type AccessibilityActionEvent,
  Animated,
  PanResponder,
  Platform,
  StyleSheet,
  View,
} from 'react-native';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import { radius } from '#/theme/tokens';
import { useAnimatedValue } from '#/ui/motion';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { useTheme } from '#/ui/theme';
import type { DragWindow } from './useDragWindow';

type Props<Item> = {
  data?: readonly Item[];
  /** The key of a row, which must not depend on its position. */
  keyExtractor?: (item: Item, index: number) => string;
  itemHeight?: number;
  gap?: number;
  editing?: boolean;
  /** Called at the end of every drag, even if nothing has moved. */
  onReorder?: (items: Item[]) => void;
  renderItem: (item: Item, index: number, isActive: boolean) => ReactNode;
  /**
   * The name of a row for screen readers. It makes the row movable with their actions and with the arrow keys. Only for
   * rows without controls of their own, or with a handle.
   */
  labelOf?: (item: Item) => string;
  /**
   * The width of the handle at the start or end of each row. Then only the handle drags the row, so that the list can
   * still be scrolled elsewhere.
   */
  handle?: number;
  handleAt?: 'start' | 'end';
  /** The scroll view around a longer list, so that it scrolls while a row is held at its edge. */
  within?: DragWindow;
};

type RowKeyEvent = { key: string; preventDefault: () => void; currentTarget: { focus: () => void } };

type Grab = {
  begin: (key: string) => void;
  /** How far the finger has moved, and its position on the screen. */
  move: (dy: number, pageY: number) => void;
  end: () => void;
};

/** How close to the edge of the scroll view a row must be to scroll, and how many points it scrolls per frame. */
const EDGE = 44;
const EDGE_SPEED = 7;

const NOTHING: readonly never[] = [];
const idOf = (item: unknown, index: number) => String((item as { id?: unknown } | null)?.id ?? index);

export function moved<Item>(items: readonly Item[], from: number, to: number): Item[] {
  const rest = items.filter((_, at) => at !== from);
  return [...rest.slice(0, to), items[from]!, ...rest.slice(to)];
}

/** The position of a row that was dragged this far. Two rows swap when the dragged one covers half of the other. */
export const rowUnder = (start: number, dy: number, pitch: number, rows: number): number =>
  clamp(Math.round((start * pitch + dy) / pitch), 0, rows - 1);

/** The current order. A new list from the caller replaces it. */
function useOrder<Item>(data: readonly Item[]) {
  const [given, setGiven] = useState(data);
  const [order, setOrder] = useState(data);
  // A gesture can continue before React has rendered, so it needs the latest order at once.
  const latest = useRef(order);
  const put = (next: readonly Item[]) => {
    latest.current = next;
    setOrder(next);
  };
  if (given !== data && (given.length !== data.length || given.some((item, at) => item !== data[at]))) {
    setGiven(data);
    put(data);
  }
  return { given, order, latest, put };
}

function DraggableRow({
  rowKey,
  grab,
  handle,
  handleAt = 'start',
  spoken,
  children,
}: {
  rowKey: string;
  grab: Grab;
  handle?: number;
  handleAt?: 'start' | 'end';
  /** The accessibility properties of the handle. */
  spoken?: object;
  children: ReactNode;
}) {
  const current = useRef({ rowKey, grab });
  current.current = { rowKey, grab };
  const isDragged = useRef(false);
  const row = useRef<View>(null);

  // After a drag the browser still sends a click to the control under the finger, which is stopped here.
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const swallow = (event: Event) => {
      if (isDragged.current) event.stopPropagation();
    };
    const element = row.current as unknown as HTMLElement | null;
    element?.addEventListener('click', swallow, true);
    return () => element?.removeEventListener('click', swallow, true);
  }, []);

  const pan = useMemo(() => {
    const end = () => {
      current.current.grab.end();
      // The click only comes after this event.
      setTimeout(() => {
        isDragged.current = false;
      });
    };
    return PanResponder.create({
      // A tap goes to the controls inside the row. If the finger then moves up or down, the row takes over.
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponderCapture: (_, { dy }) => Math.abs(dy) > 3,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => current.current.grab.begin(current.current.rowKey),
      onPanResponderMove: (_, { dy, moveY }) => {
        isDragged.current ||= Math.abs(dy) > 3;
        current.current.grab.move(dy, moveY);
      },
      onPanResponderRelease: end,
      onPanResponderTerminate: end,
    }).panHandlers;
  }, []);
  if (handle) {
    return (
      <View style={styles.row}>
        {children}
        <View
          ref={row}
          {...spoken}
          style={[styles.handle, styles[handleAt], styles.held, { width: handle }]}
          {...pan}
        />
      </View>
    );
  }
  return (
    <View ref={row} style={[styles.row, styles.held]} {...pan}>
      {children}
    </View>
  );
}

/** Scrolls while the finger is near the edge of the scroll view, and calls `went` with the distance. */
function useEdgeScroll(within: DragWindow | undefined, went: (by: number) => void) {
  const latest = useRef(went);
  latest.current = went;
  const finger = useRef<number | null>(null);
  const frame = useRef(0);
  const stop = useCallback(() => cancelAnimationFrame(frame.current), []);
  useEffect(() => stop, [stop]);
  return {
    start() {
      if (!within) return;
      finger.current = null;
      stop();
      void within.edges().then(([top, bottom]) => {
        const step = () => {
          const at = finger.current;
          const way = at === null ? 0 : at < top + EDGE ? -1 : at > bottom - EDGE ? 1 : 0;
          const by = way && within.scrollBy(way * EDGE_SPEED);
          if (by) latest.current(by);
          frame.current = requestAnimationFrame(step);
        };
        stop();
        frame.current = requestAnimationFrame(step);
      });
    },
    hold: (pageY: number) => {
      finger.current = pageY;
    },
    stop,
  };
}

/** Rows of equal height that can be ordered by dragging. The list doesn't scroll itself. */
export function DraggableList<Item>({
  data = NOTHING,
  keyExtractor = idOf,
  itemHeight: drawnHeight = 64,
  gap = 10,
  editing = false,
  onReorder,
  renderItem,
  labelOf,
  handle,
  handleAt,
  within,
}: Props<Item>) {
  const growth = useTextGrowth();
  const itemHeight = Math.round(drawnHeight * Math.max(growth, 1));
  const pitch = itemHeight + gap;
  const { given, order, latest, put } = useOrder(data);
  const [activeKey, setActiveKey] = useState<string | null>(null);
  const offset = useAnimatedValue(0);
  const { shadows } = useTheme();
  const drag = useRef<{ key: string; item?: Item; start: number; target: number; dy: number; under: number }>(
    {
      key: '',
      start: 0,
      target: 0,
      dy: 0,
      under: 0,
    },
  );
  const placeOf = (key: string) => latest.current.findIndex((item, at) => keyExtractor(item, at) === key);

  const place = () => {
    const { key, item, start, target, dy, under } = drag.current;
    const way = dy + under;
    offset.setValue(start * pitch + way);
    const next = rowUnder(start, way, pitch, latest.current.length);
    if (next === target) return;
    // If the list was replaced during the drag, the row is a different object, so it is found by its key.
    const from = latest.current.indexOf(item as Item);
    put(moved(latest.current, from < 0 ? placeOf(key) : from, next));
    drag.current.target = next;
  };

  // The scrolled distance counts as part of the drag.
  const edge = useEdgeScroll(within, (by) => {
    drag.current.under += by;
    place();
  });

  const grab: Grab = {
    begin(key) {
      const start = Math.max(0, placeOf(key));
      drag.current = { key, item: latest.current[start], start, target: start, dy: 0, under: 0 };
      offset.setValue(start * pitch);
      setActiveKey(key);
      edge.start();
    },
    move(dy, pageY) {
      drag.current.dy = dy;
      edge.hold(pageY);
      place();
    },
    end() {
      edge.stop();
      setActiveKey(null);
      onReorder?.([...latest.current]);
    },
  };

  const step = (from: number, by: number) => {
    const to = from + by;
    if (to < 0 || to >= latest.current.length) return;
    put(moved(latest.current, from, to));
    onReorder?.([...latest.current]);
  };

  const byName = (item: Item, at: number) =>
    editing && labelOf
      ? {
          accessible: true,
          role: handle ? ('button' as const) : ('listitem' as const),
          'aria-label': t('lists.position', {
            label: labelOf(item),
            at: at + 1,
            count: order.length,
          }),
          accessibilityActions: [
            { name: 'up', label: t('lists.up') },
            { name: 'down', label: t('lists.down') },
          ],
          onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
            step(at, nativeEvent.actionName === 'up' ? -1 : 1),
          ...(Platform.OS === 'web' && {
            tabIndex: 0 as const,
            onKeyDown: (event: RowKeyEvent) => {
              if (event.key !== 'ArrowUp' && event.key !== 'ArrowDown') return;
              event.preventDefault();
              const row = event.currentTarget;
              step(at, event.key === 'ArrowUp' ? -1 : 1);
              // Moving the element removes its focus.
              requestAnimationFrame(() => row.focus());
            },
          }),
        }
      : undefined;

  // During a drag the elements keep their order, because the browser would end the drag if the dragged element were
  // moved.
  const drawn = activeKey === null ? order : given;

  return (
    <View role={labelOf && 'list'} style={{ height: Math.max(0, order.length * pitch - gap) }}>
      {drawn.map((item) => {
        const at = order.indexOf(item);
        const key = keyExtractor(item, at);
        const isActive = key === activeKey;
        const content = renderItem(item, at, isActive);
        const spoken = byName(item, at);
        return (
          <Animated.View
            key={key}
            {...(handle ? { role: labelOf && 'listitem' } : spoken)}
            style={[
              styles.slot,
              { height: itemHeight },
              isActive
                ? [styles.active, shadows.lg, { transform: [{ translateY: offset }, { scale: 1.03 }] }]
                : { transform: [{ translateY: at * pitch }] },
            ]}
          >
            {editing ? (
              <DraggableRow rowKey={key} grab={grab} handle={handle} handleAt={handleAt} spoken={spoken}>
                {content}
              </DraggableRow>
            ) : (
              <View style={styles.row}>{content}</View>
            )}
          </Animated.View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { position: 'absolute', left: 0, right: 0, zIndex: 1 },
  active: { zIndex: 20, opacity: 0.97, borderRadius: radius.lg },
  row: { flex: 1 },
  handle: { position: 'absolute', top: 0, bottom: 0 },
  start: { left: 0 },
  end: { right: 0 },
  // Keeps the browser from scrolling, and from selecting text after a long touch.
  held: Platform.select({
    web: { touchAction: 'none', userSelect: 'none', cursor: 'grab' },
    default: {},
  }) as object,
});
