import { memo, useCallback, useEffect, useLayoutEffect, useRef } from 'react';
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

const HOURS_24 = Array.from({ length: 24 }, (_, at) => twoDigits(at));
const HOURS_12 = Array.from({ length: 12 }, (_, at) => String(at + 1));
const MINUTES = Array.from({ length: 60 }, (_, at) => twoDigits(at));

const OFF_CENTRE = ((WHEEL_ROWS - 1) / 2) * WHEEL_ROW;
/** Browsers don't report the end of scrolling, so it counts as ended after this time without movement. */
const STILL_MS = 120;

type ColumnProps = {
  labels: readonly string[];
  selected: number;
  width: number;
  name: string;
  ink: string;
  /** For text instead of numbers. */
  small?: boolean;
  onSettle: (row: number) => void;
};

const Column = memo(function Column({ labels, selected, width, name, ink, small, onSettle }: ColumnProps) {
  const list = useRef<ScrollView>(null);
  const known = useRef<number>(undefined);
  const still = useRef<ReturnType<typeof setTimeout>>(undefined);
  const start = useRef({ x: 0, y: selected * WHEEL_ROW }).current;

  useLayoutEffect(() => {
    // The change came from this column, which is already in the right place.
    if (known.current === selected) return;
    known.current = selected;
    list.current?.scrollTo({ y: selected * WHEEL_ROW, animated: false });
  }, [selected]);
  useEffect(() => () => clearTimeout(still.current), []);

  const scrollToRow = (row: number) => list.current?.scrollTo({ y: row * WHEEL_ROW });
  const settle = (offset: number) => {
    const row = settledRow(offset, labels.length);
    // The browser moves the row to the centre by itself.
    if (Platform.OS !== 'web' && Math.abs(offset - row * WHEEL_ROW) > 0.5) scrollToRow(row);
    if (row === known.current) return;
    known.current = row;
    vibrate(8);
    onSettle(row);
  };
  const step = (by: number) => {
    const row = settledRow((selected + by) * WHEEL_ROW, labels.length);
    scrollToRow(row);
    settle(row * WHEEL_ROW);
  };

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
      role="spinbutton"
      aria-label={name}
      aria-valuetext={labels[selected]}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onScrollEndDrag={({ nativeEvent: { velocity, contentOffset } }) => {
        // After a fast swipe the wheel keeps turning; then `onMomentumScrollEnd` reports the row.
        if (Math.abs(velocity?.y ?? 0) < 0.05) settle(contentOffset.y);
      }}
      onMomentumScrollEnd={({ nativeEvent }) => settle(nativeEvent.contentOffset.y)}
      onScroll={
        Platform.OS === 'web'
          ? ({ nativeEvent }) => {
              clearTimeout(still.current);
              still.current = setTimeout(settle, STILL_MS, nativeEvent.contentOffset.y);
            }
          : undefined
      }
    >
      {labels.map((label, row) => {
        const away = Math.abs(row - selected);
        return (
          <View key={label} style={styles.row}>
            <Words
              as="numericLarge"
              maxFontSizeMultiplier={1.1}
              color={away === 0 ? ink : undefined}
              onPress={() => scrollToRow(row)}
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
      })}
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

  // The second wheel may stop before the new value has arrived from the caller, so the latest state is kept here.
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
        ink={ink}
        onSettle={onHour}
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
        onSettle={onMinute}
      />
      {is24h ? null : (
        <Column
          labels={[t('date.am'), t('date.pm')]}
          selected={wheel.ampmIdx}
          width={68}
          small
          name={t('wheelTime.ampm')}
          ink={ink}
          onSettle={onHalf}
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
