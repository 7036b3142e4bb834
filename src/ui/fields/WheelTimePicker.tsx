import { memo, useCallback, useLayoutEffect, useRef } from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { twoDigits } from '#/core/days';
import { t } from '#/i18n/t';
import { uses24h } from '#/i18n/time';
import { vibrate } from '#/platform/haptics';
import { withAlpha } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import {
  hmToWheel,
  MORNING,
  settledRow,
  type TimeOfDay,
  WHEEL_ROW,
  WHEEL_ROWS,
  type WheelIndexes,
  wheelToHm,
} from './timeWheel';
import { useWheelKeys } from './useWheelKeys';

const HOURS_24 = Array.from({ length: 24 }, (_, at) => twoDigits(at));
const HOURS_12 = Array.from({ length: 12 }, (_, at) => String(at + 1));
const MINUTES = Array.from({ length: 60 }, (_, at) => twoDigits(at));

const OFF_CENTRE = ((WHEEL_ROWS - 1) / 2) * WHEEL_ROW;

/** One row of a wheel. `away` is its distance from the centre; from two rows on, all look the same. */
const Label = memo(function Label({
  label,
  row,
  away,
  ink,
  small,
  onPress,
}: Pick<ColumnProps, 'ink' | 'small'> & {
  label: string;
  row: number;
  away: number;
  onPress: (row: number) => void;
}) {
  return (
    <View style={styles.row}>
      <Words
        as="numericLarge"
        maxFontSizeMultiplier={1.1}
        color={away === 0 ? ink : undefined}
        onPress={() => onPress(row)}
        suppressHighlighting
        lines={1}
        style={[
          styles.label,
          away === 0 ? styles.chosen : { opacity: away === 1 ? 0.5 : 0.28 },
          small && styles.small,
        ]}
      >
        {label}
      </Words>
    </View>
  );
});

type ColumnProps = {
  labels: readonly string[];
  selected: number;
  width: number;
  name: string;
  ink: string;
  /** For text instead of numbers. */
  small?: boolean;
  /** Whether digits that follow a whole number belong to the next wheel. */
  leadsOn?: boolean;
  onTurn: (row: number) => void;
};

/** It reports every row that passes its centre: whoever taps "Done" while it still turns means what they see. */
const Column = memo(function Column({
  labels,
  selected,
  width,
  name,
  ink,
  small,
  leadsOn,
  onTurn,
}: ColumnProps) {
  const list = useRef<ScrollView>(null);
  const known = useRef<number>(undefined);
  /** Where the wheel turns by itself: after a tap or a key, or to a new value. The rows on the way don't count. */
  const goal = useRef<number>(null);
  const rested = useRef(selected);
  const start = useRef({ x: 0, y: selected * WHEEL_ROW }).current;

  useLayoutEffect(() => {
    // The change came from this column, which is already in the right place.
    if (known.current === selected) return;
    known.current = selected;
    goal.current = selected * WHEEL_ROW;
    list.current?.scrollTo({ y: goal.current, animated: false });
  }, [selected]);

  const turn = useCallback(
    (row: number) => {
      if (row === known.current) return;
      known.current = row;
      onTurn(row);
    },
    [onTurn],
  );
  const turnTo = useCallback(
    (row: number) => {
      goal.current = row * WHEEL_ROW;
      list.current?.scrollTo({ y: goal.current });
      turn(row);
    },
    [turn],
  );
  const rowAt = (offset: number) => settledRow(offset, labels.length);
  const pass = (offset: number) => {
    if (goal.current !== null && Math.abs(offset - goal.current) >= 1) return;
    goal.current = null;
    turn(rowAt(offset));
  };
  /**
   * A finger takes the wheel over. Where the wheel is doesn't tell: sent elsewhere while it turns, it first goes on in
   * its old direction for a moment.
   */
  const takeOver = () => {
    goal.current = null;
  };
  const rest = (offset: number) => {
    const row = rowAt(offset);
    goal.current = null;
    // The browser moves the row to the centre by itself.
    if (Platform.OS !== 'web' && Math.abs(offset - row * WHEEL_ROW) > 0.5)
      list.current?.scrollTo({ y: row * WHEEL_ROW });
    turn(row);
    if (row !== rested.current) vibrate(8);
    rested.current = row;
  };
  const step = (by: number) => turnTo(rowAt(((known.current ?? selected) + by) * WHEEL_ROW));
  const onKeyDown = useWheelKeys({ labels, leadsOn, step, turnTo });

  return (
    <ScrollView
      ref={list}
      contentOffset={start}
      style={[{ width }, styles.column]}
      contentContainerStyle={styles.rows}
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      snapToInterval={WHEEL_ROW}
      decelerationRate="fast"
      scrollEventThrottle={16}
      {...(Platform.OS === 'web'
        ? {
            role: 'spinbutton',
            tabIndex: 0,
            'aria-label': name,
            'aria-valuemin': Number(labels[0]) || 0,
            'aria-valuemax': Number(labels.at(-1)) || labels.length - 1,
            'aria-valuenow': Number(labels[selected]) || selected,
            'aria-valuetext': labels[selected],
            onKeyDown,
            onPointerDown: takeOver,
            onWheel: takeOver,
          }
        : {
            onTouchStart: takeOver,
            accessible: true,
            accessibilityRole: 'adjustable',
            accessibilityLabel: name,
            accessibilityValue: { text: labels[selected] },
          })}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onScroll={({ nativeEvent }) => pass(nativeEvent.contentOffset.y)}
      onScrollEndDrag={({ nativeEvent: { velocity, contentOffset } }) => {
        // After a fast swipe the wheel keeps turning; then `onMomentumScrollEnd` reports the row.
        if (Math.abs(velocity?.y ?? 0) < 0.05) rest(contentOffset.y);
      }}
      onMomentumScrollEnd={({ nativeEvent }) => rest(nativeEvent.contentOffset.y)}
    >
      {labels.map((label, row) => (
        <Label
          key={label}
          label={label}
          row={row}
          away={Math.min(2, Math.abs(row - selected))}
          ink={ink}
          small={small}
          onPress={turnTo}
        />
      ))}
    </ScrollView>
  );
});

type Props = {
  value?: TimeOfDay;
  onChange?: (time: TimeOfDay) => void;
  accent?: string;
  is24h?: boolean;
};

/** Wheels for a time of day. The caller stores the value. */
export function WheelTimePicker({ value = MORNING, onChange, accent, is24h = uses24h() }: Props) {
  const { colors } = useTheme();
  const { ink, soft } = useAccentColours(accent || colors.primary);
  const wheel = hmToWheel(value, is24h);

  // The second wheel may turn before the new value has arrived from the caller, so the latest state is kept here.
  const latest = useRef({ wheel, is24h, onChange });
  latest.current = { wheel, is24h, onChange };
  const report = useCallback((column: keyof WheelIndexes, row: number) => {
    const now = latest.current;
    now.wheel = { ...now.wheel, [column]: row };
    now.onChange?.(wheelToHm(now.wheel, now.is24h));
  }, []);
  const onHour = useCallback((row: number) => report('hourIdx', row), [report]);
  const onMinute = useCallback((row: number) => report('minIdx', row), [report]);
  const onHalf = useCallback((row: number) => report('ampmIdx', row), [report]);

  return (
    <View style={styles.picker}>
      <View style={[styles.band, { backgroundColor: soft, borderColor: withAlpha(ink, '44') }]} />
      <Column
        key={is24h ? 'hour24' : 'hour12'}
        labels={is24h ? HOURS_24 : HOURS_12}
        selected={wheel.hourIdx}
        width={is24h ? 74 : 66}
        name={t('wheelTime.hour')}
        leadsOn
        ink={ink}
        onTurn={onHour}
      />
      <Words as="numericLarge" aria-hidden maxFontSizeMultiplier={1.1} style={styles.colon}>
        {':'}
      </Words>
      <Column
        labels={MINUTES}
        selected={wheel.minIdx}
        width={66}
        name={t('wheelTime.minute')}
        ink={ink}
        onTurn={onMinute}
      />
      {is24h ? null : (
        <Column
          labels={[t('date.am'), t('date.pm')]}
          selected={wheel.ampmIdx}
          width={68}
          small
          name={t('wheelTime.ampm')}
          ink={ink}
          onTurn={onHalf}
        />
      )}
    </View>
  );
}

const onWeb = (style: object) => (Platform.OS === 'web' ? style : undefined);

const styles = StyleSheet.create({
  picker: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    height: WHEEL_ROWS * WHEEL_ROW,
  },
  band: {
    position: 'absolute',
    top: OFF_CENTRE,
    left: 0,
    right: 0,
    height: WHEEL_ROW,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderRadius: radius.md,
    pointerEvents: 'none',
  },
  column: { flexGrow: 0, height: WHEEL_ROWS * WHEEL_ROW, ...onWeb({ scrollSnapType: 'y mandatory' }) },
  rows: { paddingVertical: OFF_CENTRE },
  row: {
    height: WHEEL_ROW,
    alignItems: 'center',
    justifyContent: 'center',
    ...onWeb({ scrollSnapAlign: 'center' }),
  },
  label: { fontSize: 24, lineHeight: 32, fontFamily: fontFamilyForWeight(600) },
  chosen: { fontSize: 28, lineHeight: 36, fontFamily: fontFamilyForWeight(800) },
  small: { fontSize: 20 },
  colon: { fontSize: 26, lineHeight: 34, fontFamily: fontFamilyForWeight(800) },
});
