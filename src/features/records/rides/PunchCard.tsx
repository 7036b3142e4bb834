import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import type { DayKey } from '#/core/days';
import { monthOf, parseDay, twoDigits } from '#/core/days';
import { t, weekdays } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { monthLabel } from '#/rules/records/invoice';
import type { RideBilling } from '#/rules/records/record';
import { monthGrid, type RideCell } from '#/rules/records/rides';
import { dimensions, spacing, onHill as white } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Car } from './Car';

const HEAD = 68;
const ROW = 44;
const PAD = 16;
const HOLE = 19;
/** The size of the cut corner. */
const CUT = 34;
const CORNER = 24;

const hole = (x: number, y: number) =>
  `M${x - HOLE} ${y}a${HOLE} ${HOLE} 0 1 0 ${2 * HOLE} 0a${HOLE} ${HOLE} 0 1 0 ${-2 * HOLE} 0Z`;

/** A month as a punch card. Each unpaid day is a hole, through which the hill is visible. */
export function PunchCard({
  rides,
  month,
  today,
  width,
  onMonth,
  onDay,
}: {
  rides: RideBilling;
  /** "2026-05". */
  month: string;
  today: DayKey;
  width: number;
  onMonth: (step: -1 | 1) => void;
  onDay: (day: DayKey) => void;
}) {
  const colors = useColors();
  const { hill, fill, track } = useAccentColours();
  const paper = colors.isDark ? colors.surface : '#FFFEF9';
  const cells = monthGrid(rides, month);
  const height = HEAD + (cells.length / 7) * ROW + spacing.sm;
  const column = (width - 2 * PAD) / 7;
  const place = (at: number) => ({
    x: PAD + (at % 7) * column + column / 2,
    y: HEAD + Math.floor(at / 7) * ROW + ROW / 2,
  });
  const open = cells.flatMap((cell, at) => (cell?.entry?.status === 'pending' ? [place(at)] : []));
  const free = cells.findIndex(Boolean);
  const right = width - CORNER;
  const outline = `M${CUT} 0H${right}A${CORNER} ${CORNER} 0 0 1 ${width} ${CORNER}V${height - CORNER}A${CORNER} ${CORNER} 0 0 1 ${right} ${height}H${CORNER}A${CORNER} ${CORNER} 0 0 1 0 ${height - CORNER}V${CUT}Z`;

  return (
    <HillContext.Provider value={false}>
      <View style={{ width, height }}>
        <Svg width={width} height={height} style={styles.card} aria-hidden>
          {colors.isDark
            ? open.map(({ x, y }) => <Circle key={`${x} ${y}`} cx={x} cy={y} r={HOLE + 1} fill={hill} />)
            : null}
          <Path fill={paper} fillRule="evenodd" d={outline + open.map(({ x, y }) => hole(x, y)).join('')} />
          {open.map(({ x, y }) => (
            <Path
              key={`${x} ${y}`}
              d={`M${x - HOLE} ${y}a${HOLE} ${HOLE} 0 0 1 ${2 * HOLE} 0a${HOLE} ${HOLE - 3.5} 0 0 0 ${-2 * HOLE} 0Z`}
              fill="#000000"
              opacity={0.22}
            />
          ))}
          {free > 1 ? (
            <Car
              x={PAD}
              y={HEAD + 14}
              room={free * column}
              colour={fill}
              road={track}
              paper={colors.isDark ? '#BFE3CF' : paper}
            />
          ) : null}
        </Svg>
        <View style={styles.head}>
          <Step icon="chevron-back" label={t('rides.previousMonth')} onPress={() => onMonth(-1)} />
          <Words as="h3" role="heading" aria-level={2} maxFontSizeMultiplier={1.1}>
            {monthLabel(month)}
          </Words>
          <Step icon="chevron-forward" label={t('rides.nextMonth')} onPress={() => onMonth(1)} />
        </View>
        <View style={styles.week} aria-hidden>
          {[1, 2, 3, 4, 5, 6, 0].map((day) => (
            <Words
              key={day}
              as="caption"
              center
              tone="secondary"
              maxFontSizeMultiplier={1.1}
              style={styles.cell}
            >
              {weekdays('narrow')[day]}
            </Words>
          ))}
        </View>
        <View style={styles.days}>
          {cells.map((cell, at) => (
            <Day
              key={cell?.iso ?? at}
              cell={cell}
              column={column}
              isToday={cell?.iso === today}
              onDay={onDay}
            />
          ))}
        </View>
      </View>
    </HillContext.Provider>
  );
}

function Step({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) {
  return (
    <ScalePressable accessibilityLabel={label} haptic={8} dim={0.6} onPress={onPress} style={styles.step}>
      <Icon name={icon} size={20} color={useColors().textSecondary} />
    </ScalePressable>
  );
}

function Day({
  cell,
  column,
  isToday,
  onDay,
}: {
  cell: RideCell;
  column: number;
  isToday: boolean;
  onDay: (day: DayKey) => void;
}) {
  const colors = useColors();
  const { ink } = useAccentColours();
  const size = { width: column, height: ROW };
  if (!cell) return <View style={size} />;
  const status = cell.entry?.status;
  const isOpen = status === 'pending';
  const isPaid = status === 'paid';
  const color = isOpen
    ? isToday
      ? white.now
      : white.text
    : isToday
      ? colors.warningInk
      : isPaid
        ? colors.textSecondary
        : colors.text;
  const name = longDate(parseDay(cell.iso)!);
  return (
    <ScalePressable
      role="checkbox"
      aria-checked={isOpen || isPaid}
      accessibilityLabel={[name, isPaid ? t('rides.paid') : isOpen ? t('rides.pending') : '']
        .filter(Boolean)
        .join(', ')}
      haptic={10}
      onPress={() => onDay(cell.iso)}
      style={[styles.day, size]}
    >
      <Words
        as={isOpen || isToday ? 'numeric' : 'bodyLarge'}
        center
        color={color}
        maxFontSizeMultiplier={1.1}
        style={styles.number}
      >
        {cell.day}
      </Words>
      {isPaid ? <Icon name="checkmark" size={13} color={ink} /> : null}
    </ScalePressable>
  );
}

/** The previous or next month. */
export function stepMonth(month: string, step: -1 | 1): string {
  const first = parseDay(`${month}-01`)!;
  first.setMonth(first.getMonth() + step);
  return monthOf(`${first.getFullYear()}-${twoDigits(first.getMonth() + 1)}-01`);
}

const styles = StyleSheet.create({
  card: { position: 'absolute', top: 0, left: 0 },
  head: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
  },
  step: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    alignItems: 'center',
    justifyContent: 'center',
  },
  week: { height: HEAD - 44, flexDirection: 'row', paddingHorizontal: PAD },
  cell: { flex: 1 },
  days: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: PAD },
  day: { alignItems: 'center', justifyContent: 'center' },
  number: { lineHeight: 20 },
});
