import { StyleSheet, View } from 'react-native';
import type { RideEntry } from '#/rules/records/record';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { FadeInUp } from '#/ui/motion';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const SIDE = 38;
const WIDTH = 118;
/** The positions from the right and from the bottom, and the rotation: three discs below, two on top. */
const PLACES = [
  [80, 0, -14],
  [40, -2, 6],
  [0, 0, -8],
  [59, 33, 10],
  [20, 33, -5],
] as const;
const MOST_BEHIND = 6;

/** The unpaid days as paper discs, as if punched out of the card. Only the last five are readable. */
export function Heap({ days }: { days: readonly RideEntry[] }) {
  const colors = useColors();
  const { hill } = useAccentColours();
  const paper = colors.isDark ? colors.surface : '#FFFEF9';
  const edge = mix(hill, '#000000', 0.3);
  const behind = Math.min(MOST_BEHIND, Math.max(0, days.length - PLACES.length));
  const look = { backgroundColor: paper, borderColor: edge };
  return (
    <View style={styles.heap} aria-hidden>
      {Array.from({ length: behind }, (_, at) => (
        <View key={at} style={[styles.disc, look, { right: 12 + at * 14, bottom: at % 2 ? 20 : 14 }]} />
      ))}
      {days.slice(-PLACES.length).map(({ id, dateISO }, at) => {
        const [right, bottom, turn] = PLACES[at]!;
        return (
          <FadeInUp key={id} distance={-60} style={[styles.place, { right, bottom }]}>
            <View style={[styles.disc, look, { transform: [{ rotate: `${turn}deg` }] }]}>
              <Words as="h4" center color={colors.isDark ? colors.text : hill} maxFontSizeMultiplier={1}>
                {Number(dateISO.slice(8, 10))}
              </Words>
            </View>
          </FadeInUp>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  heap: { width: WIDTH, height: SIDE + 36, marginBottom: -8 },
  place: { position: 'absolute', width: SIDE, height: SIDE },
  disc: {
    position: 'absolute',
    width: SIDE,
    height: SIDE,
    borderRadius: SIDE / 2,
    borderBottomWidth: 2.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
