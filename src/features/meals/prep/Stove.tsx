/*
 * Draws the steps of a session as a row of vessels that scrolls sideways. `standingOn` turns the
 * steps into vessels with a kind, a position and a width, and the first step that is not done
 * becomes the current one. That index drives the rest: the hot colours, the steam, the marked
 * piece of the edge, the highlighted minutes and the scroll position. The drawing, the edge and
 * the minutes are three separate rows, which line up because they share the same margin, widths
 * and gap.
 */
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { MealPrepStep } from '#/rules/meals/record';
import { GAP, standingOn, type VesselKind } from '#/rules/meals/stove';
import { mix } from '#/theme/colour';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';

/**
 * The y of the surface on which the vessels stand, in SVG units. Shapes are measured upwards from
 * it, so a new shape must end at this height to touch the edge.
 */
const TALL = 150;
const EDGE = 9;

/**
 * The colours of one state of a vessel. `line` is the outline and also the handles, `detail` is
 * used for the stripe on the pot, and `food` also colours the lids of the boxes.
 */
type Look = { body: string; line: string; detail: string; food: string };

/** The pot, pan or board used in a step. Its width stands for the length of the step. */
function Vessel({
  kind,
  x,
  width,
  look: { body, line, detail, food },
}: {
  kind: VesselKind;
  /**
   * The left side in the SVG, with the margin already added.
   */
  x: number;
  /**
   * The width of the main body. Handles, rims and lids may reach a little beyond it, such as the
   * handle of the pan, which ends 6 to the right.
   */
  width: number;
  look: Look;
}) {
  const s = { stroke: line, strokeWidth: 1.8, strokeLinejoin: 'round', strokeLinecap: 'round' } as const;
  const y = TALL;
  const r = x + width;
  const middle = x + width / 2;
  switch (kind) {
    // The two pieces of food have fixed sizes and need room. The left one ends at x + 22 and the
    // base of the right one starts at r - 17, which is x + 24 for a width of 41. A narrower board
    // stays empty.
    case 'board':
      return (
        <G>
          {width > 40 && (
            <>
              <Path d={`M${x + 7} ${y - 11}a7.5 7.5 0 0 1 15 0Z`} fill={food} {...s} />
              <Path
                d={`M${r - 17} ${y - 11}C${r - 22} ${y - 27} ${r - 15} ${y - 41} ${r - 9} ${y - 47}C${r - 3} ${y - 38} ${r - 1} ${y - 25} ${r - 8} ${y - 11}Z`}
                fill={food}
                {...s}
              />
            </>
          )}
          <Rect x={x} y={y - 11} width={width} height={11} rx={4} fill={body} {...s} />
        </G>
      );
    // The food spans x + 4 to x + 27, so it is left out of a pan of 34 or less. The body comes
    // after the handle and the food and covers their lower ends.
    case 'pan':
      return (
        <G>
          <Path
            d={`M${r - 4} ${y - 19}L${r + 6} ${y - 33}`}
            stroke={line}
            strokeWidth={6}
            strokeLinecap="round"
          />
          {width > 34 && <Path d={`M${x + 4} ${y - 25}q6 -7 12 0q5 -6 11 0Z`} fill={food} {...s} />}
          <Path
            d={`M${x - 1} ${y - 25}H${r + 1}L${r - 4} ${y - 4}Q${r - 5} ${y} ${r - 8} ${y}H${x + 8}Q${x + 5} ${y} ${x + 4} ${y - 4}Z`}
            fill={body}
            {...s}
          />
        </G>
      );
    // The largest piece of food reaches about x + 71 whatever the width, so a tray of 70 or less
    // is drawn without any. The rim is painted later and hides the lower part of the food.
    case 'tray':
      return (
        <G>
          {width > 70 && (
            <>
              <Circle cx={x + 16} cy={y - 37} r={8} fill={food} {...s} />
              <Circle cx={r - 15} cy={y - 37} r={8.5} fill={food} {...s} />
              <Path
                d={`M${x + 24} ${y - 35}C${x + 24} ${y - 62} ${x + 50} ${y - 64} ${x + 56} ${y - 47}L${x + 66} ${y - 55}q5 -1 4 4q4 2 1 5l-9 6Z`}
                fill={food}
                {...s}
              />
            </>
          )}
          <Rect x={x - 2} y={y - 37} width={width + 4} height={7} rx={3.5} fill={body} {...s} />
          <Path
            d={`M${x + 3} ${y - 28}H${r - 3}L${r - 5} ${y - 6}Q${r - 6} ${y} ${r - 9} ${y}H${x + 9}Q${x + 6} ${y} ${x + 5} ${y - 6}Z`}
            fill={body}
            {...s}
          />
        </G>
      );
    // Has no food, so nothing here depends on the width being large enough.
    case 'jug':
      return (
        <G>
          <Path
            d={`M${x + 2} ${y - 37}L${x - 5} ${y - 42}`}
            stroke={line}
            strokeWidth={5.5}
            strokeLinecap="round"
          />
          <Path
            d={`M${middle + 3} ${y - 45}L${middle + 7} ${y - 72}`}
            stroke={line}
            strokeWidth={4}
            strokeLinecap="round"
          />
          <Path
            d={`M${x + 2} ${y - 42}H${r - 2}V${y - 10}Q${r - 2} ${y} ${r - 8} ${y}H${x + 8}Q${x + 2} ${y} ${x + 2} ${y - 10}Z`}
            fill={body}
            {...s}
          />
          <Rect x={x} y={y - 47} width={width} height={6} rx={3} fill={body} {...s} />
        </G>
      );
    // Three boxes, counted from the bottom, each 21 above the one before. Their bodies start at y
    // - 16, y - 37 and y - 58. A lid is painted after its own body and overlaps the top of it.
    case 'boxes':
      return (
        <G>
          {[0, 1, 2].map((at) => (
            <G key={at}>
              <Rect
                x={x + 1}
                y={y - 16 - at * 21}
                width={width - 2}
                height={16}
                rx={3.5}
                fill={body}
                {...s}
              />
              <Rect x={x - 1} y={y - 20 - at * 21} width={width + 2} height={6} rx={3} fill={food} {...s} />
            </G>
          ))}
        </G>
      );
    // Draws the pot, and also any kind that has no case above. The stripe starts 14 from the left
    // side and is left out when the width is 44 or less.
    default:
      return (
        <G>
          <Path
            d={`M${x + 2} ${y - 53}H${x - 4}M${r - 2} ${y - 53}H${r + 4}`}
            stroke={line}
            strokeWidth={7}
            strokeLinecap="round"
          />
          <Path
            d={`M${x + 2} ${y - 72}H${r - 2}V${y - 17}Q${r - 2} ${y} ${r - 10} ${y}H${x + 10}Q${x + 2} ${y} ${x + 2} ${y - 17}Z`}
            fill={body}
            {...s}
          />
          <Rect x={x} y={y - 77} width={width} height={8} rx={4} fill={body} {...s} />
          {width > 44 && (
            <Path
              d={`M${x + 14} ${y - 55}V${y - 22}`}
              stroke={detail}
              strokeWidth={4}
              strokeLinecap="round"
            />
          )}
        </G>
      );
  }
}

/**
 * Chooses the colours for the three states of a step. Done and ahead follow the accent and the
 * theme, while the body, detail and food of the hot look are fixed, so the current vessel stands
 * out under any accent. The colours and `isDark` are passed on because `Stove` needs them for the
 * edge.
 */
function useLooks() {
  const colours = useAccentColours();
  const { colors, isDark } = useTheme();
  const { nearHill, accent, track, soft } = colours;
  return {
    done: {
      body: mix(nearHill, accent, isDark ? 0.3 : 0.26),
      line: mix(nearHill, accent, isDark ? 0.12 : 0.02),
      detail: track,
      food: mix(nearHill, accent, isDark ? 0.22 : 0.16),
    },
    ahead: {
      body: isDark ? mix(nearHill, '#000000', 0.45) : colors.surface,
      line: accent,
      detail: soft,
      food: soft,
    },
    hot: { body: '#E4572E', line: isDark ? '#FFB08A' : '#8A2F0E', detail: '#FFA37E', food: '#FFD489' },
    spoon: isDark ? '#C98F5A' : '#B9793F',
    colours,
    isDark,
  };
}

/** The steps of a cooking session as pots, pans and boards on the edge of the hill. The current one steams. */
export function Stove({ steps, isStill = false }: { steps: readonly MealPrepStep[]; isStill?: boolean }) {
  const { width: window } = useWindowDimensions();
  const { gutter } = useFrame();
  // Added on both sides inside the scrolling content, so the first and last vessels can be
  // scrolled clear of the screen edge.
  const margin = gutter + spacing.cardPad;
  const { done, ahead, hot, spoon, colours, isDark } = useLooks();
  const { hill } = colours;
  const { vessels, width } = standingOn(steps, window - 2 * margin);
  // The index is -1 when the drawing is still or all steps are done, and then nothing is hot.
  // Steps may be finished out of order: with done, open, done the current one is index 1.
  const now = isStill ? -1 : steps.findIndex((step) => !step.done);
  const line = useRef<ScrollView>(null);
  const here = vessels[now];
  // The scroll offset that puts the centre of the current vessel in the middle of the window. With
  // a window of 390, a margin of 40 and a vessel at 300 that is 60 wide, it is 300 + 30 + 40 - 195
  // = 175. Without a current vessel it is 0, the start of the row.
  const middle = here ? here.x + here.width / 2 + margin - window / 2 : 0;
  // Runs after the first render and whenever the target moves, for example when a step is ticked
  // off. Vessels near the start give a negative offset, which is raised to 0.
  useEffect(() => {
    line.current?.scrollTo({ x: Math.max(0, middle), animated: true });
  }, [middle]);

  // Scrolling is enabled only when the content is wider than the window. The steam gradient uses
  // fixed coordinates from y 68 up to y 18, so the wisps fade at the same heights although their
  // lengths differ. In the bottom row a done step shows a checkmark, an open one its minutes, and
  // one without minutes stays blank. The unit is added only for the current step if it is wider
  // than 50.
  return (
    <ScrollView
      ref={line}
      horizontal
      scrollEnabled={width + 2 * margin > window}
      showsHorizontalScrollIndicator={false}
      style={styles.worktop}
      aria-hidden
    >
      <View style={{ width: width + 2 * margin }}>
        <Svg width={width + 2 * margin} height={TALL + 2} style={styles.vessels}>
          <Defs>
            <LinearGradient id="steam" x1={0} y1={18} x2={0} y2={68} gradientUnits="userSpaceOnUse">
              <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0} />
              <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0.95} />
            </LinearGradient>
          </Defs>
          {vessels.map(({ kind, x, width: wide }, at) => {
            // `x` counts from the first vessel, but the SVG includes the margins. The spoon below
            // is painted before the pot, which hides its lower end.
            const left = x + margin;
            // `steps[at]` is read with the index of the vessel, so `vessels` must hold one entry
            // per step, in the same order. Steam rises from the hot vessel unless it is a board or
            // boxes.
            const isHot = at === now;
            return (
              <G key={at}>
                {isHot && kind === 'pot' && wide > 44 && (
                  <Path
                    d={`M${left + wide * 0.7} 90L${left + wide * 0.9} 42`}
                    stroke={spoon}
                    strokeWidth={5.5}
                    strokeLinecap="round"
                  />
                )}
                <Vessel
                  kind={kind}
                  x={left}
                  width={wide}
                  look={steps[at]!.done ? done : isHot ? hot : ahead}
                />
                {isHot &&
                  kind !== 'board' &&
                  kind !== 'boxes' &&
                  [0.2, 0.4, 0.6].map((share, wisp) => (
                    <Path
                      key={share}
                      d={`M${left + wide * share} 65c-7 -8 7 -14 0 -${wisp === 1 ? 24 : 20}c-7 -8 5 -10 2 -${wisp === 1 ? 18 : 12}`}
                      stroke="url(#steam)"
                      strokeWidth={5}
                      strokeLinecap="round"
                      fill="none"
                    />
                  ))}
              </G>
            );
          })}
        </Svg>
        <View
          style={[styles.edge, { backgroundColor: mix(hill, '#FFFFFF', 0.2), paddingHorizontal: margin }]}
        >
          {vessels.map(({ width: wide }, at) => (
            <View
              key={at}
              style={{
                width: wide,
                height: EDGE,
                backgroundColor: steps[at]!.done
                  ? mix(hill, '#FFFFFF', isDark ? 0.5 : 0.62)
                  : at === now
                    ? onHill.now
                    : 'transparent',
              }}
            />
          ))}
        </View>
        <HillContext.Provider value={true}>
          <View style={[styles.minutes, { backgroundColor: hill, paddingHorizontal: margin }]}>
            {vessels.map(({ width: wide, minutes }, at) => (
              <View key={at} style={[styles.minute, { width: wide }]}>
                {steps[at]!.done ? (
                  <Icon name="checkmark" size={16} color={onHill.textSoft} />
                ) : minutes ? (
                  <Words
                    as="caption"
                    lines={1}
                    maxFontSizeMultiplier={1.1}
                    color={at === now ? onHill.now : onHill.textSoft}
                  >
                    {at === now && wide > 50
                      ? t('mealPrepPrint.minsShort', { n: minutes })
                      : figure(minutes, 0)}
                  </Words>
                ) : null}
              </View>
            ))}
          </View>
        </HillContext.Provider>
      </View>
    </ScrollView>
  );
}

/**
 * The SVG is 2 taller than `TALL` so that the outlines at the bottom are not cut off, and
 * `vessels` takes these 2 back. The gap must be the one `standingOn` uses, or the edge and the
 * minutes drift away from the vessels.
 */
const styles = StyleSheet.create({
  worktop: { flexGrow: 0, marginTop: -24 },
  vessels: { marginBottom: -2 },
  edge: { height: EDGE, flexDirection: 'row', gap: GAP },
  minutes: { flexDirection: 'row', gap: GAP, paddingTop: 9, paddingBottom: 16, marginTop: -0.5 },
  minute: { alignItems: 'center', minHeight: 18 },
});
