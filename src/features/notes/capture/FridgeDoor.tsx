import { StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
  Text as SvgText,
} from 'react-native-svg';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { ownCurrency } from '#/rules/money/currency';
import { useAppNow } from '#/state/app';
import { fontFamilyForWeight } from '#/theme/fonts';
import type { CameraPicture } from '#/ui/camera/CameraGate';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';

const INK = '#232838';
const DIM = '#474B82';
/** The middle of the paper, and the height around it that always has to be visible. */
const MIDDLE = { x: 194, y: 250 };
const LEAST_SHOWN = 320;
const WIDTH = 388;
/** The dark background is larger than the drawing, which is scaled to fit into its window. */
const FAR = { x: -800, y: -600, width: 2000, height: 1700 };

/** A line of words that needn't be read. */
const Bar = ({ x, y, w }: { x: number; y: number; w: number }) => (
  <Rect x={x} y={y} width={w} height={5} rx={2.5} fill="#D5D8E2" />
);

function Written({
  x,
  y,
  size,
  text,
  soft = false,
}: {
  x: number;
  y: number;
  size: number;
  text: string;
  soft?: boolean;
}) {
  return (
    <SvgText
      x={x}
      y={y}
      fontSize={size}
      fontFamily={fontFamilyForWeight(size > 16 ? 800 : 700)}
      fill={soft ? '#5B6376' : INK}
    >
      {text}
    </SvgText>
  );
}

/** Everything else that hangs on the door. */
const OUTLINES = (
  <G fill="none" stroke={DIM} strokeWidth={2.5} strokeLinejoin="round" strokeLinecap="round">
    <Path d="M-800 20H1200M-800 27H1200" />
    <Rect x={16} y={118} width={13} height={264} rx={6.5} />
    <G transform="translate(46 46) rotate(-5)">
      <Rect width={62} height={46} />
      <Path d="M7 7H55V32H7ZM7 27Q24 15 38 23T55 19" />
    </G>
    <G transform="translate(276 40) rotate(4)">
      <Rect width={84} height={50} rx={7} />
      <Path d="M0 17H84M12 32H56" />
    </G>
    <Path d="M352 198L436 194V306L352 300ZM366 222H420M366 244H420M366 266H406" />
    <G transform="translate(52 424) rotate(3)">
      <Path d="M0 120V0H84V120M16 24H60M16 46H66" />
      <Circle cx={42} cy={0} r={7} />
    </G>
    <G transform="translate(250 420) rotate(-4)">
      <Path d="M0 120V0H108V120M18 120V46L38 28L58 46V120" />
      <Circle cx={84} cy={24} r={9} />
    </G>
  </G>
);

/** A school's letter on a fridge door. The words that the app can use are marked. */
function Letter({ isRead }: { isRead: boolean }) {
  const { budget } = useAppNow();
  return (
    <G transform="translate(108 138) rotate(-2 86 112)">
      <Rect x={4} y={7} width={172} height={226} fill="#0B0D22" opacity={0.4} />
      <Rect width={172} height={226} fill="#FFFFFF" />
      <Circle cx={26} cy={30} r={10} fill="#5A8F4E" />
      <Path d="M21 33l5-10 5 10z" fill="#FFFFFF" />
      <Written x={44} y={35} size={13.5} soft text="Los Tilos" />
      <Written x={16} y={70} size={19} text={pick('Excursión', 'School trip')} />
      <Written x={16} y={93} size={19} text={pick('a la granja', 'to the farm')} />
      <Bar x={16} y={108} w={126} />
      <Bar x={16} y={120} w={92} />
      {isRead ? (
        <>
          <Rect x={10} y={136} width={130} height={27} rx={7} fill="#C9E8E3" />
          <Rect x={10} y={176} width={46} height={27} rx={7} fill="#CDEBD6" />
          <Path
            d="M64 190H148"
            stroke="#1E804F"
            strokeWidth={3}
            strokeLinecap="round"
            strokeDasharray="0.1 8"
          />
        </>
      ) : null}
      <Written x={16} y={155} size={15.5} text={pick('jueves 21 mayo', 'Thu, May 21')} />
      <Written x={16} y={195} size={15.5} text={fmtMoney(12, ownCurrency(budget))} />
      <Bar x={16} y={212} w={78} />
      <Circle cx={86} cy={2} r={9} fill="#3D8FB5" />
      <Circle cx={83} cy={-1} r={3.4} fill="#8CCBE6" />
    </G>
  );
}

/**
 * A fridge door in the dark. Light falls only on the letter in the frame of the camera. Each word that the app can use
 * has the sign of the area that it will reach.
 */
export function FridgeDoor({ width, height, isLit }: CameraPicture) {
  const { modules } = useColors();
  const scale = Math.min(width / WIDTH, height / LEAST_SHOWN);
  const left = MIDDLE.x - width / scale / 2;
  const top = MIDDLE.y - height / scale / 2;
  const signs = [
    { icon: 'calendar', color: modules.agenda.fill, x: 278, y: 281 },
    { icon: 'wallet', color: modules.economy.fill, x: 280, y: 330 },
  ];
  return (
    <View aria-hidden>
      <Svg width={width} height={height} viewBox={`${left} ${top} ${width / scale} ${height / scale}`}>
        <Defs>
          <LinearGradient id="fridgeNight" x1={0} y1={0} x2={0} y2={500} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor="#15172F" />
            <Stop offset={1} stopColor="#292C5C" />
          </LinearGradient>
          <RadialGradient id="fridgeLamp" cx={194} cy={252} r={240} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor="#FFDCA6" stopOpacity={0.85} />
            <Stop offset={0.55} stopColor="#E2B9C8" stopOpacity={0.24} />
            <Stop offset={1} stopColor="#8C8EF0" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect {...FAR} fill="url(#fridgeNight)" />
        {OUTLINES}
        {isLit ? <Rect {...FAR} fill="url(#fridgeLamp)" /> : null}
        <G opacity={isLit ? 1 : 0.45}>
          <Letter isRead={isLit} />
          <Path
            d="M70 132V118Q70 104 84 104H100M288 104H304Q318 104 318 118V132M318 372V386Q318 400 304 400H288M100 400H84Q70 400 70 386V372"
            fill="none"
            stroke="#FFFFFF"
            strokeWidth={4}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </G>
      </Svg>
      {isLit
        ? signs.map(({ icon, color, x, y }) => (
            <View
              key={icon}
              style={[
                styles.sign,
                {
                  left: (x - left) * scale - 20,
                  top: (y - top) * scale - 20,
                  backgroundColor: color,
                  transform: [{ scale }],
                },
              ]}
            >
              <Icon name={icon} size={18} color="#FFFFFF" />
            </View>
          ))
        : null}
    </View>
  );
}

const styles = StyleSheet.create({
  sign: {
    position: 'absolute',
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 2.5,
    borderColor: '#FFFFFF',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
