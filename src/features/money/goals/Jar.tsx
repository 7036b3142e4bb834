import { StyleSheet, View } from 'react-native';
import Svg, { ClipPath, Defs, G, Path, Rect } from 'react-native-svg';
import { clamp } from '#/core/read';
import { motion, onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useGrownValues } from '#/ui/charts/marks';
import { Icon } from '#/ui/text/Icon';
import { useSvgId } from '#/ui/useSvgId';

/**
 * The size of the largest and the smallest jar. A jar's volume stands for the target, so its sides grow with the cube
 * root.
 */
const LARGE = { width: 100, height: 148 };
const SMALL = { width: 44, height: 52 };

export const jarSize = (target: number, largest: number) => {
  const scale = largest > 0 ? Math.cbrt(target / largest) : 0;
  const height = Math.round(clamp(LARGE.height * scale, SMALL.height, LARGE.height));
  return { height, width: Math.round(clamp(LARGE.width * scale, SMALL.width, LARGE.width)) };
};

const LID = 5;

/** The outline of the jar below its lid. */
function glass(w: number, h: number): string {
  const neck = w * 0.13;
  const round = Math.min(12, w * 0.16);
  return [
    `M${neck} ${LID}V${h * 0.09}`,
    `C${neck} ${h * 0.17} 1 ${h * 0.17} 1 ${h * 0.28}`,
    `V${h - round}Q1 ${h - 1} ${round} ${h - 1}H${w - round}Q${w - 1} ${h - 1} ${w - 1} ${h - round}`,
    `V${h * 0.28}C${w - 1} ${h * 0.17} ${w - neck} ${h * 0.17} ${w - neck} ${h * 0.09}V${LID}Z`,
  ].join('');
}

/** A goal as a jar: its size stands for the target, its level for what has been saved. */
export function Jar({
  width: w,
  height: h,
  share,
  dashed = false,
}: {
  width: number;
  height: number;
  share: number;
  /** Drawn with a dashed outline: the example on the empty screen. */
  dashed?: boolean;
}) {
  const clip = useSvgId();
  const { fill } = useAccentColours();
  const [level = 0] = useGrownValues([clamp(share, 0, 1)], { ms: motion.duration.base });
  const shape = glass(w, h);
  const top = h - 2 - level * (h * 0.86);
  const isFull = share >= 1;
  return (
    <View style={{ width: w, height: h }}>
      <Svg width={w} height={h} aria-hidden>
        <Defs>
          <ClipPath id={clip}>
            <Path d={shape} />
          </ClipPath>
        </Defs>
        {dashed ? null : <Path d={shape} fill={onHill.pill} />}
        <G clipPath={`url(#${clip})`}>
          {level > 0 ? (
            <Path
              d={`M0 ${top}C${w * 0.2} ${top - 3} ${w * 0.35} ${top + 4} ${w * 0.55} ${top + 2}S${w * 0.85} ${top - 4} ${w} ${top - 1}V${h}H0Z`}
              fill={onHill.text}
            />
          ) : null}
        </G>
        <Path
          d={shape}
          fill="none"
          stroke={onHill.textSoft}
          strokeOpacity={0.8}
          strokeWidth={1.6}
          strokeDasharray={dashed ? '5 5' : undefined}
        />
        <Rect x={w * 0.1} y={0} width={w * 0.8} height={LID} rx={LID / 2} fill={onHill.text} />
      </Svg>
      {isFull ? (
        <View style={styles.tick}>
          <Icon name="checkmark" size={Math.min(28, w / 2)} color={fill} />
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  tick: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: '24%',
    alignItems: 'center',
  },
});
