import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { spacing } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { SunriseWindow } from '#/ui/surfaces/SunriseWindow';
import { Words } from '#/ui/text/Words';

const WIDTH = 356;
const HEIGHT = 98;
/** The radius of the key's round handle, and the vertical position of its centre. */
const BOW = 37;
const AXIS = 40;
const FIRST = 100;
const PITCH = 20;
const GROUP = 7;
/** Smaller letters would be hard to copy by hand. */
const LEAST_LETTER = 15;
/** If text is larger than this, the letters don't fit below their teeth. */
const LARGE_TEXT = 1.15;

const placeOf = (at: number) => FIRST + at * PITCH + Math.floor(at / 4) * GROUP;
const depthOf = (letter: string) => 5 + ((letter.charCodeAt(0) * 11) % 31) * 0.66;

/** The outline of the key: a flat section for each letter, connected by slopes. */
function outlineOf(letters: readonly string[]): string {
  const end = placeOf(letters.length - 1) + PITCH / 2 + 4;
  const foot = AXIS - 3;
  const teeth = letters
    .map((letter, at) => `L${placeOf(at) + 6} ${foot + depthOf(letter)}H${placeOf(at) - 6}`)
    .reverse();
  return `M${BOW + 30} ${AXIS - 12}H${end - 8}L${end + 2} ${AXIS - 5}V${foot + 1}${teeth.join('')}L${FIRST - 14} ${AXIS + 12}H${BOW + 30}Z`;
}

/**
 * The recovery code drawn as a key, in which each letter gives one tooth, so everybody's key looks different. Once
 * there is a backup, its handle shows a sun. On a new phone its letters would be taken for those of the old one
 * (`isBlank`).
 */
export function CodeKey({ code, isLit, isBlank }: { code: string; isLit: boolean; isBlank?: boolean }) {
  const { fontScale } = useWindowDimensions();
  const { width, gutter } = useFrame();
  const room = Math.min(WIDTH, width - 2 * (gutter + spacing.cardPad));
  const scale = room / WIDTH;
  // All codes have the same prefix, which doesn't have to be typed.
  const letters = [...code.replace(/^[^-]*-/, '').replace(/-/g, '')];
  const end = placeOf(letters.length - 1);
  const isLarge = fontScale > LARGE_TEXT;
  return (
    <View style={[styles.key, isLarge && styles.alone]}>
      <View style={{ width: room, height: (isLarge ? 80 : HEIGHT) * scale }}>
        <Svg width={room} height={80 * scale} viewBox={`0 0 ${WIDTH} 80`} aria-hidden>
          <Defs>
            <LinearGradient id="metal" x1={0} y1={0} x2={0} y2={72} gradientUnits="userSpaceOnUse">
              <Stop offset={0} stopColor="#FFFFFF" />
              <Stop offset={0.45} stopColor="#F8F2E2" />
              <Stop offset={1} stopColor="#D9CDB2" />
            </LinearGradient>
          </Defs>
          <Path
            d={outlineOf(letters)}
            fill="url(#metal)"
            stroke="url(#metal)"
            strokeWidth={2}
            strokeLinejoin="round"
          />
          <Path d={`M78 ${AXIS - 17}h6a3 3 0 0 1 3 3v28a3 3 0 0 1 -3 3h-6Z`} fill="url(#metal)" />
          <Circle cx={BOW} cy={AXIS} r={BOW} fill="url(#metal)" />
          <Path
            d={`M94 ${AXIS - 6}H${end + 5}`}
            stroke="#B9AB8C"
            strokeWidth={1.4}
            strokeLinecap="round"
            opacity={0.7}
          />
        </Svg>
        <View style={{ position: 'absolute', left: (BOW - 28) * scale, top: (AXIS - 28) * scale }}>
          <SunriseWindow isLit={isLit} size={56 * scale} />
        </View>
        {!isLarge &&
          !isBlank &&
          letters.map((letter, at) => (
            <View
              key={placeOf(at)}
              style={[styles.letter, { left: placeOf(at) * scale - 12, top: 74 * scale }]}
            >
              <Words
                as="h3"
                style={{ fontSize: Math.max(LEAST_LETTER, 17 * scale), lineHeight: 22 }}
                aria-hidden
              >
                {letter}
              </Words>
            </View>
          ))}
        {/* The letters are drawn one by one. This invisible text contains the whole code, so that it can be selected and read by screen readers. */}
        {!isLarge && !isBlank && (
          <View style={[styles.whole, { left: (FIRST - 10) * scale, top: 74 * scale }]}>
            <Words as="h4" selectable lines={1} style={styles.unseen}>
              {code}
            </Words>
          </View>
        )}
      </View>
      {isLarge && !isBlank && (
        <Words as="h3" selectable>
          {code}
        </Words>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  key: { marginVertical: 6 },
  alone: { gap: spacing.sm },
  letter: { position: 'absolute', width: 24, alignItems: 'center', pointerEvents: 'none' },
  whole: { position: 'absolute', right: 0 },
  unseen: { color: 'transparent', lineHeight: 24, letterSpacing: 1.2 },
});
