import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTypeface } from '#/platform/fonts';
import type { RideBilling } from '#/rules/records/record';
import { flourishPath, HANDS, INK_COLOURS } from '#/rules/records/signature';
import { Words } from '#/ui/text/Words';
import { FAMILIES } from './signatureFonts';

const WIDTH = 150;

/** A name written as a signature, with a line below it. */
export function Signature({
  name,
  hand,
  ink,
  scale = 1,
}: {
  name: string;
  hand: RideBilling['signatureStyle'];
  ink: RideBilling['signatureInk'];
  scale?: number;
}) {
  const isReady = useTypeface(FAMILIES);
  const { font, size, slant, flourish } = HANDS[hand];
  const color = INK_COLOURS[ink];
  if (!isReady || !name.trim()) return null;
  const fontSize = size * scale;
  return (
    <View style={styles.hand} aria-hidden>
      <Words
        lines={1}
        color={color}
        maxFontSizeMultiplier={1}
        style={{
          fontFamily: font,
          fontSize,
          lineHeight: fontSize * 1.25,
          letterSpacing: 0,
          paddingHorizontal: fontSize / 4,
          transform: [{ skewX: `${slant}deg` }],
        }}
      >
        {name.trim()}
      </Words>
      <Svg
        width={(WIDTH + 22) * scale}
        height={16 * scale}
        viewBox={`-4 -4 ${WIDTH + 22} 18`}
        style={styles.stroke}
      >
        <Path
          d={flourishPath(flourish, WIDTH)}
          stroke={color}
          strokeWidth={2.2}
          strokeLinecap="round"
          fill="none"
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ hand: { alignItems: 'center' }, stroke: { marginTop: -8 } });
