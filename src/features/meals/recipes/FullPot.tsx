import { StyleSheet, View } from 'react-native';
import Svg, { G, Path, Rect } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { Pack } from '../Pack';

const WHITE = '#FFFFFF';
const PLACES = [
  { left: 8, top: 16, turn: '-14deg' },
  { left: 36, top: 4, turn: '0deg' },
  { left: 62, top: 18, turn: '14deg' },
] as const;

/** A pot, and what should be cooked first looks out of it. */
export function FullPot({ kinds }: { kinds: readonly string[] }) {
  const { hill, hillFoot } = useAccentColours();
  const line = mix(hill, hillFoot, 0.5);
  return (
    <View style={styles.pot} aria-hidden>
      {kinds.slice(0, PLACES.length).map((kind, at) => {
        const { turn, ...place } = PLACES[kinds.length === 1 ? 1 : at]!;
        return (
          <View key={`${kind} ${at}`} style={[styles.food, place, { transform: [{ rotate: turn }] }]}>
            <Pack kind={kind} color={WHITE} line={line} size={38} />
          </View>
        );
      })}
      <Svg width={108} height={128} style={styles.food}>
        <G transform="translate(54 122) scale(1.04)">
          <Path d="M-40 -42H-49M40 -42H49" stroke={WHITE} strokeWidth={7} strokeLinecap="round" />
          <Path d="M-40 -56H40V-16Q40 0 25 0H-25Q-40 0 -40 -16Z" fill={WHITE} stroke={line} strokeWidth={3} />
          <Rect x={-44} y={-61} width={88} height={10} rx={5} fill={WHITE} stroke={line} strokeWidth={3} />
          <Path d="M-27 -42V-18" stroke={line} strokeWidth={4} strokeLinecap="round" opacity={0.3} />
        </G>
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  pot: { position: 'absolute', right: 28, top: -18, width: 108, height: 128, pointerEvents: 'none' },
  food: { position: 'absolute' },
});
