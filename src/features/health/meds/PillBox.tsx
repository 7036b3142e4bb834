/*
 * Draws the day as four windows in one row, each with its own sky, a shared ridge of hills and the
 * pills still to be taken. PillBox sorts the doses into parts of the day with partOf, works out
 * rim, state and label for each part, and hands the part's doses to Content. Light paints the
 * backdrop and knows nothing of doses. The layout constants tie the pieces together: the ridge
 * only runs on from window to window as long as its offset in Light and the gaps in the styles
 * come from the same WIDTH and GAP.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { t } from '#/i18n/t';
import { DAY_PARTS, type DayPart, type NextDoses, partOf } from '#/rules/health/medicationDay';
import type { Dose } from '#/rules/today/doses';
import { skyPicture } from '#/theme/ground';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { Pill, pillOf } from './Pill';

/**
 * These serve both as units of the drawing and as sizes in the layout. Four windows and three gaps
 * make 4 * 82 + 3 * 9 = 355, which the ridge, 356 wide, just covers.
 */
const [WIDTH, HEIGHT, GAP] = [82, 124, 9];
/**
 * Replaces the usual highlight on both the rim and the name of the part when its next dose is
 * late.
 */
const LATE_COLOUR = '#FFA49B';

/** For each part of the day, the hour of its sky and the position of its sun or moon. */
const SKIES: Record<DayPart, { hour: number; x: number; y: number }> = {
  morning: { hour: 7.6, x: 30, y: 50 },
  noon: { hour: 13.5, x: 44, y: 26 },
  evening: { hour: 18.8, x: 54, y: 48 },
  night: { hour: 23, x: 44, y: 28 },
};
/**
 * The first number also serves as the React key, so no two stars may share it.
 */
const STARS = [
  [16, 21],
  [68, 13],
  [24, 48],
  [64, 48],
] as const;
/** Beside the other three windows, the usual night sky would look like day. */
const DEEP_NIGHT = { overhead: '#9DB3D0', horizon: '#C7D6E3', glow: '#C4D4E2', sun: '#FDFCF3' };
/** The outline of the hills, continued through all four windows. */
const RIDGE = 'M0 70C40 56 74 58 104 63S166 75 192 73S262 58 296 58S346 60 356 63V130H0Z';

/**
 * Both props are plain values that don't depend on the doses, so taking a pill gives memo no
 * reason to draw the sky again.
 */
const Light = memo(function Light({ part, at }: { part: DayPart; at: number }) {
  // The windows differ in their gradients, so the ids must differ too. This prefix goes before the
  // endings s, g and l.
  const name = useSvgId();
  const { isDark } = useColors();
  const { nearHill, farHill } = useAccentColours();
  const { hour, x, y } = SKIES[part];
  // Later entries win: at night in the light theme, four colours are replaced, while isNight and
  // glowOpacity stay as skyPicture gave them. In other cases false is spread, which adds nothing.
  const sky = { ...skyPicture(hour, isDark, 412), ...(part === 'night' && !isDark && DEEP_NIGHT) };
  // A window wider than 82 enlarges the picture and cuts it at top and bottom, a narrower one cuts
  // its sides. The hills are painted last, over sky and glow, and moved left by 91 for each window
  // before: the fourth shows the ridge from 273 to 355.
  return (
    <Svg width="100%" height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`} preserveAspectRatio="xMidYMid slice">
      <Defs>
        <LinearGradient id={`${name}s`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={sky.overhead} />
          <Stop offset={0.6} stopColor={sky.horizon} />
        </LinearGradient>
        <RadialGradient id={`${name}g`} cx={x} cy={y} r={70} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={sky.glow} stopOpacity={sky.glowOpacity} />
          <Stop offset={1} stopColor={sky.glow} stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={`${name}l`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={nearHill} />
          <Stop offset={1} stopColor={farHill} />
        </LinearGradient>
      </Defs>
      <Rect width={WIDTH} height={HEIGHT} fill={`url(#${name}s)`} />
      <Rect width={WIDTH} height={HEIGHT} fill={`url(#${name}g)`} />
      {sky.isNight && STARS.map(([cx, cy]) => <Circle key={cx} cx={cx} cy={cy} r={1.3} fill="#FFFFFF" />)}
      <Circle cx={x} cy={y} r={sky.isNight ? 10 : 12} fill={sky.sun} />
      <G transform={`translate(${-at * (WIDTH + GAP)} 0)`}>
        <Path d={RIDGE} fill={`url(#${name}l)`} />
      </G>
    </Svg>
  );
});

/** Where up to three pills lie in a window, and how they are turned. */
const PLACES = [
  [{ left: 22, top: 79, tilt: -18 }],
  [
    { left: 14, top: 68, tilt: 15 },
    { left: 31, top: 89, tilt: -10 },
  ],
  [
    { left: 8, top: 66, tilt: 15 },
    { left: 38, top: 74, tilt: -24 },
    { left: 20, top: 92, tilt: -4 },
  ],
];

/**
 * Shows nothing without doses, a checkmark when all of them are done, and otherwise the open ones.
 */
function Content({ doses }: { doses: readonly Dose[] }) {
  const { fill } = useAccentColours();
  const { text } = useColors();
  // Must be told apart from an empty list of doses: nothing planned is not the same as everything
  // taken.
  const open = doses.filter(({ done }) => !done);
  if (!doses.length) return null;
  if (!open.length) {
    return (
      <View style={[styles.taken, { backgroundColor: fill }]}>
        <Icon name="checkmark" size={20} color="#FFFFFF" />
      </View>
    );
  }
  // Three pills fit. With more, only two are drawn, to leave room for the count: 4 open doses give
  // two pills and "+2", 5 give two and "+3".
  const shown = open.length > 3 ? open.slice(0, 2) : open;
  return (
    <View style={styles.pills}>
      {shown.map(({ id, medication }, at) => {
        // There are 1 to 3 pills here, because an empty list has returned above, so a place always
        // exists. The tilt goes to the drawing, the rest is the position. When a pill is taken,
        // the others move to the places for the smaller number.
        const { tilt, ...place } = PLACES[shown.length - 1]![at]!;
        return (
          <View key={id} style={[styles.pill, place]}>
            <Pill color={pillOf(medication)} tilt={tilt} />
          </View>
        );
      })}
      {open.length > shown.length && (
        <Words as="h4" color={text} maxFontSizeMultiplier={1.1} style={styles.more}>
          {`+${open.length - shown.length}`}
        </Words>
      )}
    </View>
  );
}

/** A pill box with four compartments, from morning to night. Pills disappear when they are taken. */
export function PillBox({ doses, next }: { doses: readonly Dose[]; next: NextDoses | null }) {
  // Null without a next dose, and then no part matches and no window gets a rim.
  const now = next && partOf(next.at);
  return (
    <View style={styles.box}>
      {DAY_PARTS.map((part, at) => {
        // Doses already taken stay in this list, because the state below needs them to tell
        // "taken" from "none".
        const own = doses.filter(({ sortKey }) => partOf(sortKey) === part);
        const open = own.filter(({ done }) => !done).map(({ name }) => name);
        const isLate = part === now && next?.isLate;
        // Undefined for the other parts: their border turns transparent but keeps its width, so
        // nothing shifts when the highlight moves on, and their name falls back to the normal text
        // colour.
        const rim = part === now ? (isLate ? LATE_COLOUR : onHill.now) : undefined;
        // The order matters, as a late part usually has open doses too. With two doses and one of
        // them done, the state is "open" and the label names only the other.
        const state = isLate ? 'late' : open.length ? 'open' : own.length ? 'taken' : 'none';
        const name = t(`meds.part.${part}`);
        return (
          <View
            key={part}
            accessible
            role="img"
            aria-label={t(`meds.partOf.${state}`, { part: name, names: open.join(', ') })}
            style={styles.place}
          >
            <View style={[styles.rim, { borderColor: rim ?? 'transparent' }]}>
              <View style={styles.window}>
                <Light part={part} at={at} />
                <View style={styles.inside}>
                  <Content doses={own} />
                </View>
              </View>
            </View>
            <Words
              as="caption"
              center
              lines={1}
              maxFontSizeMultiplier={1.1}
              color={rim ?? onHill.text}
              style={styles.name}
            >
              {name}
            </Words>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The room that the rim takes on each side of a window, border and padding together: 2.3 + 1.7.
 */
const RIM = 4;

/**
 * Two rims and the gap of the box, 4 + 1 + 4, add up to GAP between windows. The negative margin
 * lets the outer windows, not their rims, line up with the content around. The rim's radius is the
 * window's 20 plus RIM, which keeps both curves parallel.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: GAP - 2 * RIM, marginHorizontal: -RIM, marginTop: 8 },
  place: { flex: 1, gap: 8 },
  /** A gap between rim and window, so that the rim can be seen in front of any sky. */
  rim: { borderWidth: 2.3, borderRadius: 24, padding: RIM - 2.3 },
  window: { height: HEIGHT, borderRadius: 20, overflow: 'hidden' },
  inside: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, alignItems: 'center' },
  pills: { width: WIDTH, height: HEIGHT },
  pill: { position: 'absolute' },
  more: { position: 'absolute', right: 8, bottom: 6 },
  taken: {
    marginTop: 79,
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: { marginHorizontal: -4 },
});
