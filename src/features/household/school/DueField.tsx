import { useRef, useState } from 'react';
import { PanResponder, StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';
import { addDays, type DayKey, dayKey, dayOf, daysBetween } from '#/core/days';
import { clamp, readNumber } from '#/core/read';
import { capitalise } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { DateDialog } from '#/ui/fields/DateDialog';
import { seedDate } from '#/ui/fields/dateValue';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { Pencil, useWood } from './Pencil';
import { dayMark, RULER_WORDS } from './Ruler';

const [HEIGHT, RULER, MARGIN] = [148, 108, 15];
/** The length of the ruler in days. For a payment further ahead it is longer. */
const USUAL_DAYS = 15;

/** The due date, chosen by dragging a pencil along a ruler. A tap on the date opens the calendar. */
export function DueField({
  value,
  name,
  onChange,
}: {
  value: DayKey | '';
  name: string;
  onChange: (day: DayKey | '') => void;
}) {
  const { hill, ink } = useAccentColours();
  const { wood, line } = useWood();
  const [width, setWidth] = useState(356);
  const [isOpen, setOpen] = useState(false);
  const today = dayKey();
  const due = dayOf(value);
  const left = due ? daysBetween(today, due) : 7;
  /** The ruler's length doesn't change while the pencil is dragged. */
  const [days, setDays] = useState(() => Math.max(USUAL_DAYS, left + 1));
  const first = Math.min(0, left);
  const step = (width - 2 * MARGIN) / (days - first);
  const xOf = (day: number) => MARGIN + (day - first) * step;
  const move = (day: number) => {
    if (day !== left || !due) onChange(addDays(today, day));
  };
  const drag = useRef({ first, step, move });
  drag.current = { first, step, move };
  const slide = (x: unknown) => {
    const now = drag.current;
    now.move(clamp(Math.round(((readNumber(x) ?? 0) - MARGIN) / now.step) + now.first, now.first, days));
  };
  const pull = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > Math.abs(dy),
    onPanResponderGrant: ({ nativeEvent }) => slide(nativeEvent.locationX),
    onPanResponderMove: ({ nativeEvent }) => slide(nativeEvent.locationX),
    onPanResponderTerminationRequest: () => false,
  });
  const marks = Array.from({ length: days - first + 1 }, (_, at) => first + at);
  const isMonday = (day: number) => new Date(`${addDays(today, day)}T12:00`).getDay() === 1;
  const beside = xOf(left) > width / 2 ? { right: width - xOf(left) + 22 } : { left: xOf(left) + 22 };
  return (
    <View style={styles.field} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View
        {...pull.panHandlers}
        accessible
        role="slider"
        aria-label={t('schoolPayments.form.drag')}
        aria-valuetext={due ? dayName(due) : t('schoolPayments.noDate')}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) =>
          move(clamp(left + (nativeEvent.actionName === 'increment' ? 1 : -1), first, days))
        }
        style={styles.whole}
      >
        <View style={styles.inert}>
          <Svg width={width} height={HEIGHT}>
            <Rect x={0} y={RULER} width={width} height={40} rx={8} fill={wood} />
            {marks.map((day) => (
              <Rect
                key={day}
                x={xOf(day) - 0.8}
                y={RULER}
                width={1.6}
                height={isMonday(day) ? 14 : 9}
                fill={line}
                opacity={isMonday(day) ? 1 : 0.7}
              />
            ))}
            <Rect x={xOf(0) - 1.5} y={RULER} width={3} height={14} fill={hill} />
            {due && <Pencil x={xOf(left)} foot={RULER} tall={104} name={name} look="next" />}
          </Svg>
          {marks
            .filter((day) => day === 0 || (isMonday(day) && Math.abs(xOf(day) - xOf(0)) > 34 && day < days))
            .filter((_, at) => marks.length < 60 || at % 4 === 0)
            .map((day) => (
              <Words
                key={day}
                as="caption"
                center
                lines={1}
                maxFontSizeMultiplier={1.1}
                color={day ? RULER_WORDS.dark : RULER_WORDS.today}
                style={[styles.mark, { left: Math.max(xOf(day), 20) - 30 }]}
              >
                {day ? dayMark(addDays(today, day)) : t('common.today').toLowerCase()}
              </Words>
            ))}
        </View>
      </View>
      <ScalePressable
        accessibilityLabel={`${t('schoolPayments.form.due')}: ${due ? dayName(due) : t('schoolPayments.noDate')}`}
        dim={0.6}
        haptic={8}
        onPress={() => setOpen(true)}
        style={[styles.date, due ? beside : styles.none]}
      >
        <Words as="h4" maxFontSizeMultiplier={1.1}>
          {due ? dayName(due) : capitalise(t('schoolPayments.noDate'))}
        </Words>
        <Icon name="chevron-down" size={16} color={ink} />
      </ScalePressable>
      {due && (
        <ScalePressable dim={0.6} haptic={8} onPress={() => onChange('')} style={[styles.clear, beside]}>
          <Words as="bodySmall" tone="secondary" maxFontSizeMultiplier={1.1}>
            {capitalise(t('schoolPayments.noDate'))}
          </Words>
        </ScalePressable>
      )}
      <DateDialog
        open={isOpen ? 'date' : null}
        value={seedDate(value || null)}
        onDone={(picked) => {
          setOpen(false);
          if (!picked) return;
          const day = dayKey(picked);
          setDays(Math.max(USUAL_DAYS, daysBetween(today, day) + 1));
          onChange(day);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { height: HEIGHT, marginVertical: 8 },
  whole: { height: HEIGHT },
  inert: { pointerEvents: 'none' },
  mark: { position: 'absolute', top: 123, width: 60 },
  date: { position: 'absolute', top: 16, flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  clear: { position: 'absolute', top: 60, minHeight: 44, justifyContent: 'center' },
  none: { left: 0, top: 38 },
});
