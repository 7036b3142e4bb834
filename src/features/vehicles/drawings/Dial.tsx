import { Image, StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { t } from '#/i18n/t';
import { URGENCIES, type Urgency } from '#/services/ai/prompts/vehicles';
import { mix } from '#/theme/colour';
import { DRAWN_WIDTH } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { useDrawing } from '#/ui/surfaces/useDrawing';
import { Words } from '#/ui/text/Words';

// The dashboard of a car. The photo is in the middle, and the arc around it shows how urgent the problem is.

const X = DRAWN_WIDTH / 2;
const Y = 130;
const HEIGHT = 260;
const ARC = 112;
const LENS = 90;
/** How far the centre of the dial is below the upper edge of the dashboard. */
const BELOW_HOOD = 60;
const HOOD = 80;

const on = (degrees: number, radius: number) => {
  const angle = (degrees * Math.PI) / 180;
  return `${(X + radius * Math.cos(angle)).toFixed(2)} ${(Y + radius * Math.sin(angle)).toFixed(2)}`;
};
const arc = (from: number, to: number) => `M${on(from, ARC)}A${ARC} ${ARC} 0 0 1 ${on(to, ARC)}`;

/** The ranges of the dial, from "no hurry" at the left to "stop now" at the right. */
const PARTS: Record<Urgency, { from: number; to: number; color: string }> = {
  watch: { from: 150, to: 226, color: '#BFE3F5' },
  soon: { from: 232, to: 308, color: '#FFC04D' },
  now: { from: 314, to: 390, color: '#FF6B61' },
};

/** A needle that points at its range. */
function Needle({ urgency }: { urgency: Urgency }) {
  const { from, to } = PARTS[urgency];
  return (
    <Path
      transform={`rotate(${(from + to) / 2 - 270} ${X} ${Y})`}
      d={`M${X} ${Y - ARC + 15}L${X - 9} ${Y - ARC - 1}Q${X - 10} ${Y - ARC - 4} ${X - 6} ${Y - ARC - 4}H${X + 6}Q${X + 10} ${Y - ARC - 4} ${X + 9} ${Y - ARC - 1}Z`}
      fill="#FFFFFF"
    />
  );
}

/** The warning lights for engine, oil and battery. */
const Lamps = () => (
  <G
    stroke="#FFFFFF"
    strokeOpacity={0.62}
    strokeWidth={4}
    fill="none"
    strokeLinejoin="round"
    strokeLinecap="round"
  >
    <Path
      d="M-19 -9H11L18 -2H24V-8H30V17H24V11H18V19H-8L-15 11H-19ZM-4 -9V-16M-13 -16H5M-19 1H-27M-27 -8V10"
      transform={`translate(${X - 1} ${Y - 36}) scale(0.84)`}
    />
    <Path
      d="M-22 -10H0L6 -4L24 -12M-22 -10V10H8L24 -8M-8 -10V-17M-14 -17H-2M27 4C30 9 30 12 27 12S24 9 27 4"
      transform={`translate(${X - 40} ${Y + 24}) scale(0.84)`}
    />
    <G transform={`translate(${X + 40} ${Y + 22}) scale(0.84)`}>
      <Rect x={-19} y={-10} width={38} height={24} rx={3} />
      <Path d="M-13 -10V-15H-6V-10M6 -10V-15H13V-10M-12 2H-5M5 2H12M8.5 -1.5V5.5" />
    </G>
  </G>
);

/** The upper edge of the dashboard. Pass it as the `crest` of a `Hill`. */
export function Hood() {
  const { hill } = useAccentColours();
  return (
    <Svg
      width="100%"
      height={HOOD}
      viewBox={`0 0 ${DRAWN_WIDTH} ${HOOD}`}
      preserveAspectRatio="none"
      aria-hidden
    >
      <Path d="M0 62C52 60 62 26 112 10C150 -2 262 -2 300 10C350 26 360 60 412 62V80H0Z" fill={hill} />
    </Svg>
  );
}

/** The dial. It must be the first child of the `Hill`. */
export function Dial({ photo, urgency }: { photo?: string | null; urgency: Urgency | null }) {
  const { hillFoot } = useAccentColours();
  const { gutter } = useFrame();
  const { scale, left, width } = useDrawing();
  const lens = 2 * LENS * scale;
  return (
    <View style={{ height: 168 * scale, pointerEvents: 'none' }} aria-hidden>
      <View style={[styles.dial, { left: -gutter - spacing.cardPad, top: (BELOW_HOOD - Y) * scale, width }]}>
        {photo ? (
          <Image
            source={{ uri: photo }}
            resizeMode="cover"
            alt=""
            style={[
              styles.photo,
              {
                width: lens,
                height: lens,
                borderRadius: lens / 2,
                left: left + X * scale - lens / 2,
                top: Y * scale - lens / 2,
              },
            ]}
          />
        ) : null}
        <Svg
          width={DRAWN_WIDTH * scale}
          height={HEIGHT * scale}
          viewBox={`0 0 ${DRAWN_WIDTH} ${HEIGHT}`}
          style={{ marginLeft: left }}
        >
          {URGENCIES.map((part) => {
            const isLit = part === urgency;
            const { from, to, color } = PARTS[part];
            return (
              <Path
                key={part}
                d={isLit ? arc(from + 2, to - 2) : arc(from, to)}
                stroke={isLit ? color : '#FFFFFF'}
                strokeOpacity={isLit ? 1 : 0.28}
                strokeWidth={isLit ? 13 : 9}
                strokeLinecap="round"
                fill="none"
              />
            );
          })}
          {!photo && <Circle cx={X} cy={Y} r={LENS} fill={mix(hillFoot, '#06121A', 0.35)} />}
          {!photo && <Lamps />}
          <Circle
            cx={X}
            cy={Y}
            r={LENS + 1}
            stroke="#FFFFFF"
            strokeWidth={photo ? 3 : 2}
            strokeDasharray={photo ? undefined : '6 7'}
            fill="none"
          />
          {urgency && <Needle urgency={urgency} />}
        </Svg>
        {(['watch', 'now'] as const).map((end) => (
          <Words
            key={end}
            as="bodySmall"
            center
            color="#FFFFFF"
            maxFontSizeMultiplier={1.1}
            style={[
              styles.end,
              { top: (Y + 66) * scale, left: left + (end === 'watch' ? 28 : 304) * scale, width: 80 * scale },
            ]}
          >
            {t(`vehicles.diag.${end}`)}
          </Words>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  dial: { position: 'absolute' },
  photo: { position: 'absolute' },
  end: { position: 'absolute' },
});
