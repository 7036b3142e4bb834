import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { parseDay } from '#/core/days';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { DebtWay } from '#/rules/money/wealth/debts';
import { mix } from '#/theme/colour';
import { motion, onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { spoken, useGrownValues } from '#/ui/charts/marks';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';

const HEIGHT = 150;
/** Up to five years, each step is a month; beyond, a quarter. More than thirty years aren't drawn. */
const MOST_MONTHLY = 60;
const MOST_MONTHS = 360;
/** How strongly each debt is coloured. The one paid last is white. */
const LAYERS = [1, 0.62, 0.38, 0.26, 0.18];
/** The height of a name with its month, and of the pole that carries it. */
const LABEL = 44;
const POLE = 12;
const LABEL_WIDTH = 116;
/** The height of the word "hoy" above the first step. */
const TODAY = 24;

export const shortMonth = (day: string): string =>
  writeDate(parseDay(day) ?? new Date(), { month: 'short', year: 'numeric' });

type Flag = { way: DebtWay; x: number; foot: number; top: number; begin: number };

const nameOf = ({ debt }: DebtWay): string => debt.name || t('debts.unnamed');
/** The estimated width of a name. */
const widthOf = (way: DebtWay) => Math.min(LABEL_WIDTH, 9 * Math.max(8, nameOf(way).length));

/**
 * Where the names stand above the steps. They are placed from right to left, and a name that would overlap the one to
 * its right is moved up.
 */
function flagsOf(
  ways: readonly DebtWay[],
  width: number,
  months: number,
  heightAt: (month: number) => number,
) {
  const flags: Flag[] = [];
  const ending = ways
    .filter(({ endISO }) => endISO)
    .map((way) => ({ way, end: way.left.findIndex((left) => left <= 0) }))
    .sort((a, b) => b.end - a.end);
  for (const { way, end } of ending) {
    const x = Math.min(width - 2, (end / months) * width);
    const begin = Math.min(x, width - widthOf(way));
    // A name that doesn't fit to the right of its pole begins further left, where the steps are higher.
    const [foot, over] = [end, (begin / width) * months].map(
      (month) => HEIGHT - heightAt(Math.floor(month)) - 4,
    );
    const after = flags.at(-1);
    const isNear = after !== undefined && begin + widthOf(way) + 6 > after.begin;
    const clear = isNear ? after.top - LABEL - 2 : Number.POSITIVE_INFINITY;
    const overToday = begin < 44 ? -TODAY - LABEL : Number.POSITIVE_INFINITY;
    flags.push({ way, x, begin, foot: foot!, top: Math.min(over! - POLE - LABEL, clear, overToday) });
  }
  // If many names would pile up too high, the topmost are left out.
  return flags.filter(({ top }) => top > -TODAY - 2 * LABEL);
}

/**
 * The debts as descending steps: one step per month, one layer per debt, and a pole with the name where a debt ends.
 * The width is that of the plan without extra money, so that paying more visibly shortens it.
 */
export function Stair({
  ways,
  months: planned,
  without,
}: {
  ways: readonly DebtWay[];
  /** How many months the plan without extra money takes. */
  months: number;
  /** The text that marks the end of that plan. */
  without?: string;
}) {
  const { hill } = useAccentColours();
  const frame = useFrame();
  const [width, setWidth] = useState(frame.width - 2 * (frame.gutter + spacing.cardPad));
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width);

  const longest = Math.max(...ways.map(({ left }) => left.length - 1));
  const months = Math.min(MOST_MONTHS, Math.max(planned, longest, 2));
  const stride = months > MOST_MONTHLY ? 3 : 1;
  const steps = Array.from({ length: Math.ceil(months / stride) }, (_, at) => at * stride);
  // A debt whose payments don't reduce it keeps its height to the right edge.
  const leftAt = ({ left, endISO }: DebtWay, month: number) =>
    left[month] ?? (endISO ? 0 : (left.at(-1) ?? 0));
  const most = Math.max(1, ...steps.map((month) => sum(ways.map((way) => leftAt(way, month)))));
  const heightAt = (month: number) => (sum(ways.map((way) => leftAt(way, month))) / most) * HEIGHT;

  // The debt paid last is the lowest layer; the others are stacked on it.
  const layers = [...ways].sort((a, b) => ((a.endISO ?? '~') > (b.endISO ?? '~') ? -1 : 1));
  const heights = useGrownValues(
    layers.flatMap((_, at) =>
      steps.map(
        (month) =>
          Math.round((sum(layers.slice(0, at + 1).map((way) => leftAt(way, month))) / most) * HEIGHT * 10) /
          10,
      ),
    ),
    { ms: motion.duration.base },
  );
  const step = width / steps.length;
  const outline = (layer: number) => {
    const tops = steps.map((_, at) => HEIGHT - (heights[layer * steps.length + at] ?? 0));
    const last = tops.findLastIndex((top) => top < HEIGHT - 0.5);
    if (last < 0) return '';
    const along = tops
      .slice(0, last + 1)
      .map((top, at) => `V${top.toFixed(1)}H${((at + 1) * step).toFixed(1)}`);
    return `M0 ${HEIGHT}${along.join('')}V${HEIGHT}Z`;
  };

  const flags = flagsOf(ways, width, months, heightAt);
  const above = -Math.min(-TODAY, ...flags.map(({ top }) => top));
  const end = Math.max(0, ...ways.map((way) => (way.endISO ? way.left.length - 1 : months)));
  const dots = without ? Math.floor((width - (end / months) * width - 6) / 6.3) : 0;
  const ends = flags.map(({ way }) =>
    t('debts.end', { name: nameOf(way), month: shortMonth(way.endISO ?? '') }),
  );
  return (
    <View onLayout={measure} {...spoken(t('debts.stair', { ends: ends.reverse().join(', ') }))}>
      <View style={{ height: HEIGHT + above }}>
        <Svg width={width} height={HEIGHT + 4} style={[styles.drawing, { top: above }]}>
          {layers
            .map((way, at) => {
              const colour = mix(hill, '#FFFFFF', LAYERS[at] ?? LAYERS.at(-1)!);
              return (
                <Path
                  key={way.debt.id}
                  d={outline(at)}
                  fill={colour}
                  stroke={colour}
                  strokeWidth={1.5}
                  strokeLinejoin="round"
                />
              );
            })
            .reverse()}
          <Rect
            x={0}
            y={HEIGHT - heightAt(0) - 3}
            width={Math.max(14, step)}
            height={5}
            rx={2.5}
            fill={onHill.now}
          />
          {flags.map(({ way, x, foot, top }) => (
            <Rect
              key={way.debt.id}
              x={x}
              y={top + LABEL + 2}
              width={1.6}
              height={foot - top - LABEL - 2}
              fill="#FFFFFF"
            />
          ))}
          {Array.from({ length: Math.max(0, dots) }, (_, at) => (
            <Circle key={at} cx={width - 3 - at * 6.3} cy={HEIGHT - 2} r={1.1} fill={onHill.textSoft} />
          ))}
        </Svg>
        <Words as="bodySmall" color={onHill.now} style={[styles.today, { top: above - TODAY }]}>
          {t('debts.today')}
        </Words>
        {flags.map(({ way, x, top, begin }) => {
          const isLate = begin < x;
          return (
            <View
              key={way.debt.id}
              style={[
                styles.flag,
                { top: above + top },
                isLate ? { right: Math.max(0, width - x - 2) } : { left: x },
              ]}
            >
              <Words as="h4" lines={1} maxFontSizeMultiplier={1.1} style={isLate && styles.right}>
                {nameOf(way)}
              </Words>
              <Words
                as="bodySmall"
                tone="secondary"
                lines={1}
                maxFontSizeMultiplier={1.1}
                style={isLate && styles.right}
              >
                {shortMonth(way.endISO ?? '')}
              </Words>
            </View>
          );
        })}
      </View>
      {without ? (
        <Words as="bodySmall" tone="secondary" style={styles.right}>
          {without}
        </Words>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  drawing: { position: 'absolute', left: 0, overflow: 'visible' },
  today: { position: 'absolute', left: 0 },
  flag: { position: 'absolute', width: LABEL_WIDTH },
  right: { textAlign: 'right' },
});
