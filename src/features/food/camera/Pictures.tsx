import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  LinearGradient as Fade,
  G,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';
import { useAccentColours } from '#/ui/accent';
import type { CameraPicture } from '#/ui/camera/CameraGate';
import { inOutQuad, thereAndBack, useLoop } from '#/ui/motion';

// Previews of what the camera will show. Everything is dark with outlines; only the inside of the frame is lit.

const DIM = '#5B3A42';
const CORNERS = {
  fill: 'none',
  stroke: '#FFFFFF',
  strokeWidth: 4,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const;

/** The dark background is larger than the drawing, which is scaled to fit into its window. */
const FAR = { x: -800, y: -600, width: 2000, height: 1600 };

function Scene({
  viewBox,
  width,
  height,
  light,
  isLit,
  outlines,
  children,
}: CameraPicture & {
  viewBox: string;
  light: { cx: number; cy: number; r: number };
  outlines: ReactNode;
  children: ReactNode;
}) {
  return (
    <Svg width={width} height={height} viewBox={viewBox} aria-hidden>
      <Defs>
        <Fade id="cameraNight" x1={0} y1={-70} x2={0} y2={430} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#2A1720" />
          <Stop offset={1} stopColor="#43212B" />
        </Fade>
        <RadialGradient id="cameraLight" {...light} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FFD9A6" stopOpacity={0.65} />
          <Stop offset={0.55} stopColor="#FF9E7A" stopOpacity={0.2} />
          <Stop offset={1} stopColor="#FF9E7A" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect {...FAR} fill="url(#cameraNight)" />
      <G fill="none" stroke={DIM} strokeWidth={2.5} strokeLinecap="round" strokeLinejoin="round">
        {outlines}
      </G>
      {isLit && <Rect {...FAR} fill="url(#cameraLight)" />}
      <G opacity={isLit ? 1 : 0.45}>{children}</G>
    </Svg>
  );
}

/** The widths of the lines of a barcode. */
const BARS = [3, 1.5, 1.5, 4, 1.5, 3, 1.5, 1.5, 3, 4, 1.5, 1.5, 3, 1.5, 4, 1.5];
const LINES = BARS.map((width, at) => ({
  left: 0.93 * BARS.slice(0, at).reduce((sum, one) => sum + one + 1.3, 0),
  width: 0.93 * width,
}));

const SHELF = { left: 26, top: -52, width: 336, height: 395 };
/** The positions between which the scanner's light moves, and its position without animation. */
const BEAM = { from: 64, to: 252, still: 202 };

/** A carton of milk on a shelf, with the light that reads its barcode. */
export function Shelf({ width, height, isLit }: CameraPicture) {
  const { accent } = useAccentColours();
  const sweep = useLoop(0, thereAndBack(1700, inOutQuad), {
    still: (BEAM.still - BEAM.from) / (BEAM.to - BEAM.from),
  });
  const scale = Math.min(width / SHELF.width, height / SHELF.height);
  const yOf = (y: number) => height / 2 + (y - SHELF.top - SHELF.height / 2) * scale;
  const translateY = sweep.interpolate({ inputRange: [0, 1], outputRange: [yOf(BEAM.from), yOf(BEAM.to)] });
  return (
    <View>
      <Scene
        width={width}
        height={height}
        isLit={isLit}
        viewBox={`${SHELF.left} ${SHELF.top} ${SHELF.width} ${SHELF.height}`}
        light={{ cx: 194, cy: 146, r: 190 }}
        outlines={
          <>
            <Path d="M18 250V150Q18 140 26 134V112H50V134Q58 140 58 150V250Z" />
            <Path d="M26 122H50M18 176H58M18 218H58" />
            <Path d="M74 250V186Q74 178 82 178H106Q114 178 114 186V250Z" />
            <Path d="M78 178V166H110V178M74 200H114M74 230H114" />
            <Path d="M274 250V128H326V250ZM274 150H326M286 196A14 14 0 1 0 314 196A14 14 0 1 0 286 196" />
            <Path d="M340 250V206H376V250ZM340 206Q340 200 346 200H370Q376 200 376 206" />
            <Path d="M30 390V330Q30 322 38 322H84Q92 322 92 330V390M34 322V310H88V322M30 344H92" />
            <Path d="M112 390V338H166V390M112 338Q139 322 166 338" />
            <Path d="M226 390V318H290V390M226 334H290M306 390V344Q306 336 314 336H350Q358 336 358 344V390M306 352H358" />

            <Path d="M-800 252.500H1200" stroke="#6B434B" strokeWidth={5} />
          </>
        }
      >
        <Ellipse cx={194} cy={252} rx={62} ry={5} fill="#1D0F15" opacity={0.5} />
        <Path d="M148 106L164 74H224L240 106Z" fill="#E9EFEA" />
        <Rect x={164} y={62} width={60} height={13} rx={2} fill="#F7F6F0" />
        <Rect x={148} y={106} width={92} height={145} fill="#FFFDF7" />
        <Path d="M148 132Q172 118 194 130T240 126V162Q216 172 194 160T148 166Z" fill="#8CC7D6" />
        <Path d="M148 148Q172 136 194 148T240 142V162Q216 172 194 160T148 166Z" fill="#4FA2B8" />
        <Circle cx={216} cy={119} r={7} fill="#FFB545" />
        <G transform="translate(167 184)">
          {LINES.map(({ left, width }, at) => (
            <Rect key={left} x={left} width={width} height={at % 5 === 0 ? 42 : 37} fill="#10231F" />
          ))}
        </G>

        <Path
          d="M126 68V56Q126 44 138 44H150M238 44H250Q262 44 262 56V68M262 248V260Q262 272 250 272H238M150 272H138Q126 272 126 260V248"
          {...CORNERS}
        />
      </Scene>
      {isLit && (
        <Animated.View
          style={[
            styles.beam,
            {
              width: 112 * scale,
              left: width / 2 - 56 * scale,
              backgroundColor: accent,
              transform: [{ translateY }],
            },
          ]}
        />
      )}
    </View>
  );
}

const GRAINS = [
  [216, 192],
  [230, 184],
  [242, 192],
  [222, 206],
  [236, 206],
  [246, 208],
  [226, 220],
  [212, 210],
] as const;

/** A laid table seen from above. */
export const Table = (size: CameraPicture) => (
  <Scene
    {...size}
    viewBox="0 -46 388 468"
    light={{ cx: 194, cy: 188, r: 200 }}
    outlines={
      <>
        <Circle cx={322} cy={18} r={36} />
        <Circle cx={322} cy={18} r={26} />
        <Path d="M24 128V166Q24 178 34 180V272M44 128V166Q44 178 34 180M34 128V164" />
        <Path d="M350 272V130Q366 150 364 206H350" />
        <Path d="M34 22Q40 -12 82 -10Q128 -12 130 22Q132 48 110 50H54Q32 48 34 22ZM66 8L73 32M92 6L99 30" />
        <Path d="M30 334H134V430M30 334V430M30 350H134M238 378A58 58 0 0 1 354 378A58 58 0 0 1 238 378M254 378A42 42 0 0 1 338 378" />
      </>
    }
  >
    <Circle cx={194} cy={194} r={92} fill="#1D0F15" opacity={0.35} />
    <Circle cx={194} cy={188} r={92} fill="#FFFDF7" />
    <Circle cx={194} cy={188} r={70} fill="#F1EEE4" />
    {/* Salmon, rice and green beans. */}
    <Path d="M142 176Q146 138 186 130Q216 128 222 146Q220 168 194 176Q164 188 142 176Z" fill="#F58E63" />
    <Path
      d="M158 172Q160 152 176 138M176 172Q180 152 194 134M194 168Q200 152 210 136"
      stroke="#FFC3A0"
      strokeWidth={3.5}
      strokeLinecap="round"
      fill="none"
    />
    <Path d="M208 182Q232 162 250 176Q262 198 246 222Q226 238 208 226Q192 206 208 182Z" fill="#FFFFFF" />
    {GRAINS.map(([x, y], at) => (
      <Ellipse
        key={x}
        cx={x}
        cy={y}
        rx={4.4}
        ry={1.9}
        fill="#DFD9C8"
        transform={`rotate(${at * 47} ${x} ${y})`}
      />
    ))}
    <G stroke="#4E9A55" strokeWidth={8} strokeLinecap="round" fill="none">
      <Path d="M142 202Q162 192 190 206M144 216Q166 206 190 220M152 230Q172 222 194 234" />
    </G>
    <Path
      d="M146 200Q162 193 186 205M156 228Q172 221 190 231"
      stroke="#84C27B"
      strokeWidth={2}
      strokeLinecap="round"
      fill="none"
    />
    <Path d="M214 242A14 14 0 0 1 236 234L228 250Z" fill="#FFD24F" />

    <Path
      d="M82 100V88Q82 76 94 76H106M282 76H294Q306 76 306 88V100M306 276V288Q306 300 294 300H282M106 300H94Q82 300 82 288V276"
      {...CORNERS}
    />
  </Scene>
);

const styles = StyleSheet.create({
  beam: { position: 'absolute', top: 0, height: 3, borderRadius: 2 },
});
