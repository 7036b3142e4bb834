import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { onHill } from '#/theme/tokens';
import { FadeInUp } from '#/ui/motion';
import { PAPER } from './board';
import type { End } from './Sentence';

type Way = {
  width: number;
  /** The end of the sentence. */
  from: End;
  /** The selected day or category: its horizontal centre, its top and its bottom. */
  through: { x: number; top: number; bottom: number };
  /** The top of the paper, and the point where the line ends. */
  paper: number;
  to: { x: number; y: number };
};

const STROKE = 2.6;

/** The line from the sentence to its day or category. It is amber on the hill and darker on the paper. */
export const Thread = memo(function Thread({ width, from, through, paper, to }: Way) {
  const { x, top, bottom } = through;
  const turn = Math.min(width - 34, Math.max(from.x + 40, x + 60));
  const side = to.x - 8;
  const first = [
    `M${from.x + 8} ${from.y}`,
    `C${turn - 10} ${from.y} ${turn} ${from.y + 8} ${turn} ${from.y + 22}`,
    `C${turn} ${from.y + 46} ${x} ${top - 30} ${x} ${top}`,
  ].join('');
  const second = `M${x} ${bottom}C${x} ${bottom + 34} ${side} ${paper - 14} ${side} ${paper + 28}V${to.y - 13}C${side} ${to.y - 4} ${side + 2} ${to.y} ${to.x} ${to.y}`;
  const height = to.y + 4;
  return (
    <FadeInUp distance={0} style={styles.over}>
      <Svg width={width} height={height} aria-hidden>
        <Path d={first} stroke={onHill.now} strokeWidth={STROKE} strokeLinecap="round" fill="none" />
      </Svg>
      <View style={[styles.over, { height: paper, width, overflow: 'hidden' }]}>
        <Svg width={width} height={height} aria-hidden>
          <Path d={second} stroke={onHill.now} strokeWidth={STROKE} fill="none" />
        </Svg>
      </View>
      <View style={[styles.over, { top: paper, height: height - paper, width, overflow: 'hidden' }]}>
        <Svg width={width} height={height} style={{ marginTop: -paper }} aria-hidden>
          <Path d={second} stroke={PAPER.thread} strokeWidth={STROKE} fill="none" />
        </Svg>
      </View>
    </FadeInUp>
  );
});

const styles = StyleSheet.create({
  over: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});
