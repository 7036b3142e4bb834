import { Circle, Ellipse, G, Path, Rect, Text as SvgText } from 'react-native-svg';
import { fontFamilyForWeight } from '#/theme/fonts';

export const BODY = '#F28B45';
export const LOW = '#D26E2C';
export const GLASS = '#2A3C4A';
export const TYRE = '#1A2229';
export const LAMP = '#C5262E';
const PLATE = 70;

/** A number plate in the position of a car's. */
export function Plate({ plate }: { plate?: string | null }) {
  return (
    <G>
      <Rect x={-PLATE / 2} y={-50} width={PLATE} height={18} rx={3.5} fill="#FFFFFF" />
      <Path
        d="M-31.5 -50H-27V-32H-31.5A3.5 3.5 0 0 1 -35 -35.5V-46.5A3.5 3.5 0 0 1 -31.5 -50Z"
        fill="#2456B0"
      />
      {plate ? (
        <SvgText
          x={4}
          y={-36.8}
          fontSize={Math.min(11.5, 92 / plate.length)}
          fontFamily={fontFamilyForWeight(700)}
          fill={TYRE}
          textAnchor="middle"
        >
          {plate}
        </SvgText>
      ) : null}
    </G>
  );
}

/** A car from behind, 128 wide and 102 high, centred at its wheels, with its real number plate. */
export function CarBehind({ plate }: { plate?: string | null }) {
  return (
    <G>
      <Ellipse cx={0} cy={2} rx={70} ry={7} fill="#000000" opacity={0.28} />
      <Rect x={-56} y={-22} width={20} height={24} rx={6} fill={TYRE} />
      <Rect x={36} y={-22} width={20} height={24} rx={6} fill={TYRE} />
      <Path d="M-44 -92C-40 -100 -30 -102 0 -102S40 -100 44 -92L56 -60H-56Z" fill={BODY} />
      <Path d="M-38 -88C-36 -93 -30 -94 0 -94S36 -93 38 -88L46 -63H-46Z" fill={GLASS} />
      <Path d="M-30 -90L-40 -65H-20L-10 -92Z" fill="#FFFFFF" opacity={0.14} />
      <Path
        d="M-58 -62C-62 -60 -64 -52 -64 -44V-20C-64 -14 -60 -10 -54 -10H54C60 -10 64 -14 64 -20V-44C64 -52 62 -60 58 -62Z"
        fill={BODY}
      />
      <Path d="M-64 -26H64V-20C64 -14 60 -10 54 -10H-54C-60 -10 -64 -14 -64 -20Z" fill={LOW} />
      <Rect x={-60} y={-52} width={20} height={15} rx={6} fill={LAMP} />
      <Rect x={40} y={-52} width={20} height={15} rx={6} fill={LAMP} />
      <Plate plate={plate} />
    </G>
  );
}

/** A car from the side, driving to the right, 82 wide. */
export function CarBeside() {
  return (
    <G>
      <Path
        d="M-40 -4V-16C-40 -20 -37 -22 -33 -22L-24 -23L-15 -36C-13 -39 -10 -40 -7 -40H9C13 -40 16 -38 18 -35L26 -23L36 -20C40 -19 42 -16 42 -12V-4Z"
        fill={BODY}
      />
      <Path
        d="M-18 -23L-11 -33C-10 -34.5 -9 -35 -7 -35H0V-23ZM4 -23V-35H9C11 -35 13 -34 14 -32.5L19.5 -23Z"
        fill={GLASS}
      />
      <Path d="M-40 -10H42V-4H-40Z" fill={LOW} />
      <Rect x={36} y={-18} width={6} height={5} rx={2} fill="#FFE9B4" />
      <Rect x={-40} y={-18} width={5} height={6} rx={2} fill={LAMP} />
      {[-22, 24].map((x) => (
        <G key={x}>
          <Circle cx={x} cy={-3} r={8.5} fill={TYRE} />
          <Circle cx={x} cy={-3} r={3.6} fill="#C9D3DA" />
        </G>
      ))}
    </G>
  );
}

/** A petrol pump, standing at the height 0. */
export function Pump({ color }: { color: string }) {
  return (
    <G>
      <Rect x={-9} y={-38} width={18} height={38} rx={4} fill={color} />
      <Rect x={-5.5} y={-33} width={11} height={9} rx={2} fill="#FFFFFF" />
      <Path
        d="M9 -26H12.5V-9A3 3 0 0 0 18.5 -9V-27L14 -32"
        stroke={color}
        strokeWidth={2.6}
        fill="none"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Rect x={-12} y={-2} width={24} height={4} rx={2} fill={color} />
    </G>
  );
}
