import Svg, { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { isMotorbike } from '#/rules/vehicles/kind';
import type { Vehicle } from '#/rules/vehicles/record';
import { BODY, CarBehind, CarBeside, GLASS, LAMP, LOW, Plate, TYRE } from './Cars';

const METAL = '#C9D3DA';

/** From behind, with the same position and height as a car. */
const MotorbikeBehind = ({ plate }: { plate?: string | null }) => (
  <G>
    <Ellipse cx={0} cy={2} rx={40} ry={6} fill="#000000" opacity={0.28} />
    <Path
      d="M-50 -86C-34 -94 34 -94 50 -86"
      stroke={TYRE}
      strokeWidth={6}
      fill="none"
      strokeLinecap="round"
    />
    <Path d="M-40 -90L-47 -103M40 -90L47 -103" stroke={TYRE} strokeWidth={3} strokeLinecap="round" />
    <Ellipse cx={-50} cy={-106} rx={11} ry={7} fill={GLASS} />
    <Ellipse cx={50} cy={-106} rx={11} ry={7} fill={GLASS} />
    <Path d="M-20 -84C-18 -104 -10 -111 0 -111S18 -104 20 -84Z" fill={GLASS} />
    <Path d="M-12 -88C-11 -100 -7 -106 -1 -107L-6 -88Z" fill="#FFFFFF" opacity={0.14} />
    <Rect x={-11} y={-54} width={22} height={56} rx={10} fill={TYRE} />
    <Rect x={17} y={-34} width={13} height={26} rx={6} fill={METAL} />
    <Rect x={19.5} y={-12} width={8} height={4} rx={2} fill={TYRE} />
    <Path
      d="M-30 -88C-30 -94 -24 -96 0 -96S30 -94 30 -88L26 -62C25 -56 21 -54 16 -54H-16C-21 -54 -25 -56 -26 -62Z"
      fill={BODY}
    />
    <Path
      d="M-24 -92C-22 -97 -14 -98 0 -98S22 -97 24 -92L21 -80C20 -77 18 -76 15 -76H-15C-18 -76 -20 -77 -21 -80Z"
      fill={TYRE}
    />
    <Path d="M-27 -66H27L26 -62C25 -56 21 -54 16 -54H-16C-21 -54 -25 -56 -26 -62Z" fill={LOW} />
    <Rect x={-13} y={-71} width={26} height={10} rx={5} fill={LAMP} />
    <Plate plate={plate} />
  </G>
);

/** From the side, driving to the right, with the same width as a car. */
const MotorbikeBeside = () => (
  <G>
    <Path
      d="M-25 -6L-9 -14H7M12 -36L26 -6M-3 -6H-33"
      stroke={METAL}
      strokeWidth={3.6}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path d="M-10 -22H9L11 -13C11 -9 9 -7 6 -7H-6C-9 -7 -11 -9 -11 -13Z" fill={GLASS} />
    {[-25, 26].map((x) => (
      <G key={x}>
        <Circle cx={x} cy={-5.5} r={11} fill={TYRE} />
        <Circle cx={x} cy={-5.5} r={5} fill={METAL} />
      </G>
    ))}
    <Path
      d="M-38 -27C-33 -30 -27 -29 -22 -28L-6 -27C-4 -33 1 -36 7 -36H13C17 -36 19 -33 18 -29L14 -20H-12C-20 -20 -32 -20 -38 -27Z"
      fill={BODY}
    />
    <Path
      d="M-32 -30C-26 -33 -16 -32 -6 -28C-7 -26 -8 -25 -10 -25H-24C-28 -25 -31 -27 -32 -30Z"
      fill={TYRE}
    />
    <Path
      d="M13 -37L9 -43H3"
      stroke={TYRE}
      strokeWidth={3.2}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Circle cx={20} cy={-33} r={4.2} fill="#FFE9B4" />
    <Rect x={-41} y={-29} width={5} height={5} rx={2} fill={LAMP} />
  </G>
);

/** Car or motorbike, from behind. */
export const VehicleBehind = ({ vehicle }: { vehicle: Vehicle }) =>
  isMotorbike(vehicle) ? <MotorbikeBehind plate={vehicle.plate} /> : <CarBehind plate={vehicle.plate} />;

/** Car or motorbike, from the side. */
export const VehicleBeside = ({ vehicle }: { vehicle: Vehicle }) =>
  isMotorbike(vehicle) ? <MotorbikeBeside /> : <CarBeside />;

/** A vehicle as an icon for its row. */
export const VehicleSign = ({ vehicle, size = 44 }: { vehicle: Vehicle; size?: number }) => (
  <Svg width={size} height={size} viewBox="-44 -58 88 76" aria-hidden>
    <VehicleBeside vehicle={vehicle} />
  </Svg>
);
