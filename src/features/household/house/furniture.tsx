import type { ReactNode } from 'react';
import { Circle, G, Path, Rect } from 'react-native-svg';
import type { Zone } from '#/data/household/zones';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';
import { Dog } from './Dog';

/** The colours of a room: the furniture in front, the furniture at the back, and the colour of unlit rooms. */
export type RoomColours = { front: string; back: string; night: string };

export function useHouseColours() {
  const { hill } = useAccentColours();
  const { isDark } = useColors();
  const night = mix(hill, '#1A0A08', isDark ? 0.5 : 0.34);
  return {
    wall: hill,
    night,
    lit: { front: mix(hill, '#FFB765', 0.34), back: mix(hill, '#FFB765', 0.1), night },
    dark: { front: mix(hill, '#1A0A08', 0.02), back: mix(hill, '#FFFFFF', 0.1), night },
  };
}

export type Furniture = {
  /** The vertical position of the floor, and the horizontal centre. */
  floor: number;
  middle: number;
  width: number;
  height: number;
  /** The part that is shown if the room is too narrow for the rest. */
  core?: { middle: number; width: number };
  draw: (colours: RoomColours, isWhole: boolean) => ReactNode;
};

/** Every area of the home has its own room. Some homes have more rooms. */
export type RoomKind = Zone | 'office' | 'garage';

/** The furniture of each room. It is drawn once and then moved and scaled. */
export const FURNITURE: Readonly<Record<RoomKind, Furniture>> = {
  office: {
    floor: 50,
    middle: 30,
    width: 60,
    height: 50,
    draw: ({ front, back }) => (
      <G>
        <Path d="M4 28H42V32H38V50H34V32H12V50H8V32H4Z" fill={front} />
        <Path d="M14 14H30V25H14ZM11 25H33V28H11Z" fill={back} />
        <Path d="M46 20h4v16h6v4h-3v10h-4V40h-8v-4h5z" fill={front} />
      </G>
    ),
  },
  garage: {
    floor: 50,
    middle: 30,
    width: 62,
    height: 44,
    draw: ({ front, back }) => (
      <G>
        <Path d="M2 44V34Q2 30 8 29L16 20Q18 18 21 18H36Q39 18 41 20L48 28Q58 29 58 35V44Z" fill={front} />
        <Path d="M19 22H27V28H14ZM30 22H37L42 28H30Z" fill={back} />
        <Circle cx={15} cy={44} r={6} fill={back} />
        <Circle cx={45} cy={44} r={6} fill={back} />
      </G>
    ),
  },
  kids: {
    floor: 198,
    middle: 219,
    width: 100,
    height: 58,
    core: { middle: 252, width: 36 },
    draw: ({ front, back }, isWhole) => (
      <G>
        {isWhole && (
          <>
            <Path d="M172 198v-16a4 4 0 0 1 8 0v3h36a8 8 0 0 1 8 8v5z" fill={front} />
            <Rect x={181} y={179} width={16} height={8} rx={4} fill={back} />
            <Path d="M222 140v14" stroke={back} strokeWidth={1.8} />
            <Path d="M214 162a8 8 0 0 1 16 0z" fill={back} />
          </>
        )}
        <Circle cx={258} cy={190} r={8} fill={front} />
        <Path d="M250 190a8 8 0 0 1 16 0zM236 198v-8h8v8zM236 188l4-6 4 6z" fill={back} />
      </G>
    ),
  },
  bedroom: {
    floor: 268,
    middle: 164.5,
    width: 117,
    height: 56,
    core: { middle: 150.5, width: 90 },
    draw: ({ front, back }, isWhole) => (
      <G>
        <Rect x={106} y={236} width={7} height={32} rx={3} fill={back} />
        <Path d="M113 250h74a8 8 0 0 1 8 8v10h-82z" fill={front} />
        <Rect x={116} y={242} width={24} height={10} rx={5} fill={back} />
        <Rect x={142} y={214} width={30} height={18} rx={3} fill={front} />
        {isWhole && (
          <>
            <Rect x={203} y={252} width={20} height={16} rx={2} fill={back} />
            <Path d="M213 252v-9" stroke={back} strokeWidth={2} />
            <Path d="M206 244l3-9h8l3 9z" fill={front} />
          </>
        )}
      </G>
    ),
  },
  bathroom: {
    floor: 268,
    middle: 298,
    width: 94,
    height: 56,
    core: { middle: 280, width: 60 },
    draw: ({ front, back }, isWhole) => (
      <G>
        <Path d="M252 246h56v6a14 14 0 0 1 -14 14h-28a14 14 0 0 1 -14 -14z" fill={front} />
        <Path d="M264 264v4M296 264v4" stroke={front} strokeWidth={4} />
        <Path d="M258 246v-26a6 6 0 0 1 12 0v2" stroke={back} strokeWidth={3} fill="none" />
        <Path d="M264 224h12l-2-4h-8z" fill={back} />
        {isWhole && (
          <>
            <Rect x={320} y={240} width={24} height={6} rx={3} fill={back} />
            <Rect x={329} y={246} width={6} height={22} fill={front} />
            <Circle cx={332} cy={224} r={9} fill={front} />
          </>
        )}
      </G>
    ),
  },
  kitchen: {
    floor: 344,
    middle: 143.5,
    width: 97,
    height: 82,
    draw: ({ front, back }) => (
      <G>
        <Rect x={98} y={318} width={66} height={26} fill={front} />
        <Rect x={96} y={314} width={70} height={5} rx={2} fill={back} />
        <Rect x={110} y={302} width={20} height={12} rx={3} fill={back} />
        <Path d="M106 305h28" stroke={back} strokeWidth={3} strokeLinecap="round" />
        <Rect x={170} y={292} width={21} height={52} rx={3} fill={front} />
        <Path d="M170 310h21M175 300v6M175 315v8" stroke={back} strokeWidth={2} />
        <Path d="M144 262v22" stroke={back} strokeWidth={1.8} />
        <Path d="M135 294a9 9 0 0 1 18 0z" fill={back} />
      </G>
    ),
  },
  living: {
    floor: 344,
    middle: 250,
    width: 84,
    height: 62,
    core: { middle: 238, width: 60 },
    draw: ({ front }, isWhole) => (
      <G>
        <Path d="M210 344v-18a5 5 0 0 1 10 0v4h36v-4a5 5 0 0 1 10 0v18z" fill={front} />
        <Path d="M220 328v-8a6 6 0 0 1 6-6h24a6 6 0 0 1 6 6v8z" fill={front} />
        <Rect x={222} y={286} width={30} height={18} rx={3} fill={front} />
        {isWhole && (
          <>
            <Path d="M281 344v-40" stroke={front} strokeWidth={2.4} />
            <Path d="M272 306l4-12h10l4 12z" fill={front} />
          </>
        )}
      </G>
    ),
  },
  laundry: {
    floor: 344,
    middle: 327,
    width: 46,
    height: 60,
    draw: ({ front, night }) => (
      <G>
        <Rect x={312} y={314} width={30} height={30} rx={4} fill={front} />
        <Circle cx={327} cy={331} r={8.5} fill={night} />
        <Path d="M316 318.5h7" stroke={night} strokeWidth={2} />
        <Path d="M305 288h44" stroke={front} strokeWidth={2} />
        <Path d="M312 288h8v10h-8zM325 288h12v7h-12z" fill={front} />
      </G>
    ),
  },
  pets: {
    floor: 388,
    middle: 43,
    width: 36,
    height: 32,
    draw: () => (
      <G>
        <Path d="M31 388c0-10 4-16 12-16s12 6 12 16z" fill="#DE9455" />
        <G transform="translate(43 372) scale(0.155)">
          <Dog />
        </G>
      </G>
    ),
  },
  outdoor: {
    floor: 44,
    middle: 28,
    width: 56,
    height: 44,
    draw: ({ front, back }) => (
      <G>
        <Path d="M-20 38C14 32 36 33 80 37V44H-20Z" fill={front} />
        <Path d="M33 37V20M33 27L39 21" stroke={back} strokeWidth={3} strokeLinecap="round" />
        <Circle cx={33} cy={14} r={9} fill={back} />
        <Circle cx={26} cy={20} r={6} fill={back} />
        <Circle cx={41} cy={19} r={6.5} fill={back} />
        <Path d="M8 38V31M13 38V29M18 38V31M5 33H21" stroke={back} strokeWidth={2} strokeLinecap="round" />
      </G>
    ),
  },
  home: {
    floor: 44,
    middle: 28,
    width: 56,
    height: 44,
    draw: ({ front, back }) => (
      <G>
        <Rect x={34} y={10} width={6} height={14} fill={back} />
        <Path d="M12 26L28 11L44 26Z" fill={back} stroke={back} strokeWidth={3} strokeLinejoin="round" />
        <Rect x={15} y={25} width={26} height={19} fill={front} />
        <Path d="M24 44V34a4 4 0 0 1 8 0v10z" fill={back} />
      </G>
    ),
  },
};
