/*
 * Draws places around the user by travel time, as numbered badges on a set of rings. The frame
 * width gives a reach, `radiusOf` turns minutes into a radius within it, and `at` turns a radius
 * and the angle of a place into coordinates. Rings, dots and badges share these functions, so they
 * agree on one scale. No state is kept: the caller passes the chosen place and gets taps back
 * through `onChoose`.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { clamp } from '#/core/read';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { Around } from '#/rules/travel/around';
import { mix } from '#/theme/colour';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

type Named = { id?: string | null; name: string | null; openNow?: boolean | null };

/** The distance from the middle to the outer ring, including the space for its name. */
const REACH = 160;
/**
 * The space between the top edge and the outer ring. The ring's name starts 8 above the line, so 4
 * remain over it.
 */
const ABOVE = 12;
const SMALL = 15;
const LARGE = 19;
/** The minimum distance of a place from the middle, so that it doesn't cover the symbol there. */
const NEAREST = 0.16;

const inMinutes = (count: number) => t('nearby.minutes', { count });
const ringInMinutes = (count: number) => t('nearby.ring', { count });

/**
 * A map of distances with the user in the middle. Each place is at the end of a line with a dot for every minute of
 * travel. For distant places another unit can be used, which `measure` and `ringName` format.
 */
export function Rings<Place extends Named>({
  rings,
  spots,
  chosen,
  onChoose,
  icon = 'walk',
  measure = inMinutes,
  ringName = ringInMinutes,
}: {
  rings: readonly number[];
  spots: readonly Around<Place>[];
  /**
   * Compared by identity, so it has to be an object out of `spots`; an equal copy would leave
   * every badge small.
   */
  chosen: Around<Place> | null;
  onChoose: (spot: Around<Place>) => void;
  icon?: IconName;
  measure?: (away: number) => string;
  ringName?: (away: number) => string;
}) {
  type Spot = Around<Place>;
  const { hill, hillFoot } = useAccentColours();
  const { width, gutter } = useFrame();
  const reach = Math.min(REACH, (width - 2 * gutter - 30) / 2);
  // The last ring sets the scale, so the rings have to be in ascending order. A larger one before
  // it would be clamped onto the outer edge.
  const most = rings.at(-1) ?? 15;
  const side = 2 * reach + 24;
  const middle = side / 2;
  const centre = reach + ABOVE;
  // With a reach of 160 and 15 as the last ring, 5 minutes give 53, 1 minute is raised to 0.16 and
  // gives 26, and 40 minutes stay on the outer ring at 160.
  const radiusOf = (minutes: number) => clamp(minutes / most, NEAREST, 1) * reach;
  // Angles are in radians. As y grows downwards, 0 is right of the middle and a quarter turn is
  // below it.
  const at = (spot: Spot, radius = radiusOf(spot.minutes)) => ({
    x: middle + radius * Math.cos(spot.turn),
    y: centre + radius * Math.sin(spot.turn),
  });
  /** A ring with a gap at its top, for its name. */
  const ring = (minutes: number) => {
    const r = radiusOf(minutes);
    // Half the gap as an angle: 26 along the ring, so 0.16 at a radius of 160. The limit of 0.9
    // keeps more than half the circle on small rings, which the large-arc flag in the path relies
    // on.
    const gap = Math.min(0.9, 26 / r);
    const [x, y] = [r * Math.sin(gap), r * Math.cos(gap)];
    return `M${middle + x} ${centre - y}A${r} ${r} 0 1 1 ${middle - x} ${centre - y}`;
  };
  // Unknown opening hours, null or undefined, count as open.
  const isClosed = ({ place }: Spot) => place.openNow === false;
  return (
    <View style={[styles.rings, { width: side, height: centre + reach + 18 }]}>
      <Svg width={side} height={centre + reach + 18} style={styles.over} aria-hidden>
        {[...rings].reverse().map((minutes) => (
          <G key={minutes}>
            <Circle cx={middle} cy={centre} r={radiusOf(minutes)} fill="#FFFFFF" fillOpacity={0.06} />
            <Path
              d={ring(minutes)}
              fill="none"
              stroke="#FFFFFF"
              strokeOpacity={0.3}
              strokeWidth={1.5}
              strokeLinecap="round"
            />
          </G>
        ))}
        {spots.flatMap((spot, index) =>
          Array.from({ length: Math.min(most, spot.minutes) }, (_, minute) => {
            const radius =
              ((minute + 0.5) / Math.max(1, Math.min(most, spot.minutes))) * radiusOf(spot.minutes);
            // Dots under the middle disc or the badge are left out. 10 minutes at a radius of
            // 106.7 have dots 10.7 apart from 5.3 on; only the six from 26.7 to 80 lie between 21
            // and 87.7.
            const free = radiusOf(spot.minutes) - (spot === chosen ? LARGE : SMALL) - 4;
            if (radius < SMALL + 6 || radius > free) return null;
            const { x, y } = at(spot, radius);
            return (
              <Circle
                key={`${index} ${minute}`}
                cx={x}
                cy={y}
                r={2.3}
                fill={isClosed(spot) ? mix(hill, '#FFFFFF', 0.5) : '#FFFFFF'}
              />
            );
          }),
        )}
        <Circle cx={middle} cy={centre} r={SMALL} fill={onHill.now} />
      </Svg>
      <Icon
        name={icon}
        size={20}
        color={hillFoot}
        style={[styles.over, { left: middle - 10, top: centre - 10 }]}
      />
      {rings.map((minutes) => (
        <Words
          key={minutes}
          as="caption"
          center
          maxFontSizeMultiplier={1.1}
          style={[styles.over, styles.name, { left: middle - 30, top: centre - radiusOf(minutes) - 8 }]}
        >
          {ringName(minutes)}
        </Words>
      ))}
      {spots.map((spot) => {
        const r = spot === chosen ? LARGE : SMALL;
        const { x, y } = at(spot);
        const face = isClosed(spot)
          ? {
              backgroundColor: hill,
              borderWidth: 1.7,
              borderColor: '#FFFFFF',
              borderStyle: 'dashed' as const,
            }
          : { backgroundColor: spot === chosen ? '#FFFFFF' : mix(hill, '#FFFFFF', 0.82) };
        // The slop brings each badge up to a target of 44: 30 + 2 * 7 or 38 + 2 * 3. Without an
        // id, x helps to tell places of the same name apart.
        return (
          <ScalePressable
            key={spot.place.id ?? `${spot.place.name} ${x}`}
            accessibilityLabel={`${spot.place.name ?? t('nearby.unnamed')}, ${measure(spot.minutes)}`}
            aria-selected={spot === chosen}
            hitSlop={22 - r}
            haptic={8}
            onPress={() => onChoose(spot)}
            style={[
              styles.over,
              styles.spot,
              face,
              { left: x - r, top: y - r, width: 2 * r, height: 2 * r, borderRadius: r },
            ]}
          >
            <Words
              as="numeric"
              color={isClosed(spot) ? '#FFFFFF' : hillFoot}
              maxFontSizeMultiplier={1}
              style={{ fontSize: spot === chosen ? 17 : 14 }}
            >
              {figure(spot.minutes, 0)}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  rings: { alignSelf: 'center', marginTop: -10 },
  over: { position: 'absolute' },
  name: { width: 60 },
  spot: { alignItems: 'center', justifyContent: 'center' },
});
