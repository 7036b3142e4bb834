import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { ClipPath, Defs, G, Image, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { crest, DRAWN_WIDTH, FOOT } from '#/theme/ground';
import { useAccent } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';

const HEIGHT = 336;
const FOOT_HEIGHT = 28;
const VEIL = '#1E2257';

/** The photo in place of the hill, with the same curved edge. */
const Picture = memo(function Picture({ base64, land }: { base64: string; land: string }) {
  const name = useSvgId();
  const { background, isDark } = useColors();
  const { width } = useFrame();
  const light = isDark ? 0.2 : 0;
  return (
    <Svg
      width={width}
      height={HEIGHT}
      viewBox={`0 0 ${DRAWN_WIDTH} ${HEIGHT}`}
      preserveAspectRatio="none"
      aria-hidden
    >
      <Defs>
        <ClipPath id={`${name}c`}>
          <Path d={crest(land).replace('V57H0Z', `V${HEIGHT}H0Z`)} />
        </ClipPath>
        <LinearGradient id={`${name}v`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={VEIL} stopOpacity={light} />
          <Stop offset={0.62} stopColor={VEIL} stopOpacity={light} />
          <Stop offset={1} stopColor={VEIL} stopOpacity={isDark ? 0.66 : 0.42} />
        </LinearGradient>
      </Defs>
      <G clipPath={`url(#${name}c)`}>
        <Image
          href={{ uri: `data:image/jpeg;base64,${base64}` }}
          width={DRAWN_WIDTH}
          height={HEIGHT}
          preserveAspectRatio="xMidYMid slice"
        />
        <Rect width={DRAWN_WIDTH} height={HEIGHT} fill={`url(#${name}v)`} />
      </G>
      <G transform={`translate(0 ${HEIGHT - FOOT_HEIGHT})`}>
        <Path d={FOOT} fill={background} />
      </G>
    </Svg>
  );
});

export function PhotoHill({ base64, children }: { base64: string; children?: ReactNode }) {
  const { gutter } = useFrame();
  const { section } = useAccent();
  return (
    <View style={[styles.hill, { marginHorizontal: -gutter }]}>
      <Picture base64={base64} land={section} />
      <View style={[styles.signs, { left: gutter + 16, right: gutter }]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  hill: { marginTop: -8, marginBottom: -6 },
  signs: { position: 'absolute', bottom: 38, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
