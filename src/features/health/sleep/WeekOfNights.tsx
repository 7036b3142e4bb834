/*
 * Draws a week as moons hanging on beams above a waterline, with a row of pressable day names on
 * top of the drawing. Hours are turned into heights by bottomOf, scaled so that the needed hours
 * end at the line whatever their number. The drawing and the row of days both go through the same
 * nights in the same order, with the same column width and left offset, which is what keeps a moon
 * above its name.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient as Gradient, Path, Stop } from 'react-native-svg';
import { type DayKey, parseDay } from '#/core/days';
import { round } from '#/core/read';
import { dayName } from '#/i18n/dayName';
import { t, weekdays } from '#/i18n/t';
import { fmtHours, qualityLabel } from '#/rules/health/night';
import { mix } from '#/theme/colour';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { MoonShape } from '#/ui/health/Moon';
import type { KnownNight } from '#/ui/health/useNights';
import { useFrame } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/**
 * Height of one scaled hour, where 8 scaled hours stand for the user's full need.
 */
const PER_HOUR = 14.5;
const R = 13;
const APART = 49;
/**
 * 8 * 14.5 = 116 from the top. The line, the water and the missing dots all start from this value.
 */
const LINE = 8 * PER_HOUR;
const FOOT = 52;
/** Longer nights are cut off here, so that they don't cover the names of the days. */
const LONGEST = 9;
/**
 * Both are also used to name the gradients, without their first character, so they must be
 * different colour codes that begin with #.
 */
const [MOON, TODAY] = ['#FDFCF3', onHill.now];

/** The lower end of the beam for a night of this length. With the hours that the user needs, it reaches the line. */
const bottomOf = (hours: number, need: number) =>
  Math.max(2 * R, Math.min(LONGEST, (hours * 8) / need) * PER_HOUR);

/**
 * Each night as a moon on a beam whose length is the hours slept. A line marks the hours that are needed, and dots show
 * what is missing up to it.
 */
export function WeekOfNights({
  nights,
  need,
  lastNight,
  onPress,
  embedded,
}: {
  /**
   * One entry per column. The drawing is seven columns wide, and nights without hours keep their
   * place.
   */
  nights: readonly KnownNight[];
  /**
   * Divides the hours in bottomOf, so it must be above 0.
   */
  need: number;
  /** The day on which last night ended: after midnight that isn't today. */
  lastNight: DayKey;
  onPress: (night: KnownNight) => void;
  embedded: boolean;
}) {
  const today = useToday();
  const { width, gutter } = useFrame();
  const { hill } = useAccentColours();
  // The width left inside the paddings, with a second pair of them when embedded.
  const column = width - 2 * (gutter + spacing.cardPad) - (embedded ? 2 * spacing.cardPad : 0);
  // Leaves room for the label of the line to the right of the last moon.
  const apart = Math.min(APART, (column - 2) / 7.25);
  // Undoes the insets at both sides, so that line and water run past the moons to the edges.
  const beyond = { left: -gutter - spacing.cardPad, right: -gutter - spacing.cardPad };
  return (
    <View role="group" aria-label={t('sleep.a11y.week', { hours: round(need, 1) })} style={styles.sky}>
      <LinearGradient
        colors={['rgba(255,255,255,0.2)', 'rgba(255,255,255,0)']}
        style={[styles.water, beyond]}
      />
      <View style={[styles.line, beyond]} />
      <Words as="caption" aria-hidden style={styles.eight}>
        {t('sleep.hours', { hours: round(need, 1) })}
      </Words>
      <Svg width={7 * apart} height={LINE + 2 * R} style={styles.drawing} aria-hidden>
        <Defs>
          {[MOON, TODAY].map((color) => (
            <Gradient key={color} id={`beam${color.slice(1)}`} x1={0} y1={0} x2={0} y2={1}>
              <Stop offset={0} stopColor={color} stopOpacity={0} />
              <Stop offset={1} stopColor={color} stopOpacity={0.42} />
            </Gradient>
          ))}
        </Defs>
        {nights.map(({ day, hours, quality }, at) => {
          // Leaves the column empty. The index still counts, so later moons don't move, and the
          // day below can still be pressed.
          if (hours === null) return null;
          const lit = day === lastNight ? TODAY : MOON;
          // The middle of the column, and the lower rim of the moon. With a need of 8, 6 hours end
          // at 87 and 8 hours at 116. Very short nights stop at 26, or the moon would be cut off
          // at the top.
          const [x, bottom] = [(at + 0.5) * apart, bottomOf(hours, need)];
          const y = bottom - R;
          // One dot for each full 5 units up to the line: after 6 of 8 hours, 29 units are left,
          // which gives 5 dots at 90 to 110. Nights that reach or pass the line get none.
          const missing = Math.max(0, Math.floor((LINE - bottom) / 5));
          // The order is the order of painting: the beam widens from 10 to the moon's full width
          // and ends at its centre, so the moon has to cover that end.
          return [
            <Path
              key={`${day} beam`}
              d={`M${x - 5} 0H${x + 5}L${x + R} ${y}H${x - R}Z`}
              fill={`url(#beam${lit.slice(1)})`}
            />,
            <MoonShape key={day} {...{ x, y, r: R, quality, lit }} dark={mix(hill, lit, 0.32)} />,
            ...Array.from({ length: missing }, (_, dot) => (
              <Circle
                key={`${day} ${dot}`}
                cx={x}
                cy={bottom + 3 + dot * 5}
                r={1.1}
                fill={MOON}
                fillOpacity={0.8}
              />
            )),
          ];
        })}
      </Svg>
      <View style={styles.days}>
        {nights.map((night) => {
          const { day, hours, quality } = night;
          // The drawing is hidden from screen readers, so this label is where hours and quality
          // are told.
          const told = hours === null ? '–' : `${fmtHours(hours)}, ${qualityLabel(quality)}`;
          // Each button is as tall as the whole sky, so a tap on the moon counts as well as one on
          // the name. The highlight follows lastNight and the word follows today, which may be
          // different columns.
          return (
            <ScalePressable
              key={day}
              accessibilityLabel={`${dayName(day, today)}: ${told}`}
              haptic={8}
              dim={0.7}
              onPress={() => onPress(night)}
              style={[styles.day, { width: apart }]}
            >
              <Words as="caption" color={day === lastNight ? TODAY : onHill.text} maxFontSizeMultiplier={1.1}>
                {day === today
                  ? t('common.today').toLowerCase()
                  : weekdays('narrow')[parseDay(day)!.getDay()]}
              </Words>
            </ScalePressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The drawing may reach below the line, since the longest nights end at 9 * 14.5 = 130.5. The 52
 * units of water hold that overlap and the names of the days.
 */
const styles = StyleSheet.create({
  sky: { height: LINE + FOOT, marginTop: spacing.sm },
  water: { position: 'absolute', top: LINE, height: FOOT },
  line: { position: 'absolute', top: LINE, height: 1, backgroundColor: 'rgba(255,255,255,0.55)' },
  eight: { position: 'absolute', right: 0, top: LINE - 20 },
  drawing: { position: 'absolute', top: 0, left: -7 },
  days: { ...FILL, left: -7, flexDirection: 'row' },
  day: { height: LINE + FOOT, justifyContent: 'flex-end', alignItems: 'center', paddingBottom: 8 },
});
