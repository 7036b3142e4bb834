import Svg, { G, Path } from 'react-native-svg';
import { oneOf } from '#/core/read';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';

/** Pieces of clothing, 40 wide and aligned at their top: the outline, the details and the colours. */
const CLOTHES = {
  kitchen: {
    outline:
      'M19 0H21L28.500 12C28.500 18 31 21 36 22.500L41 29L39.500 30.200L36 26.500V41Q36 45 32 45H8Q4 45 4 41V26.500L.5 30.200L-1 29L4 22.500C9 21 11.500 18 11.500 12ZM20 3L14 12H26Z',
    detail: 'M13 28H27V34Q27 37.500 23.500 37.500H16.500Q13 37.500 13 34Z',
    tone: 0,
  },
  bathroom: { outline: 'M7 0H33V46H7Z', detail: 'M7 34H33V37H7ZM7 39.500H33V41H7Z', tone: 2 },
  bedroom: { outline: 'M2 0H38V29Q38 31 36 31H4Q2 31 2 29Z', detail: 'M2 23H38V25H2Z', tone: 3 },
  laundry: {
    outline:
      'M11 0H15.500C15.500 6 24.500 6 24.500 0H29L40 9.500L34.500 17L31 14.500V41H9V14.500L5.500 17L0 9.500Z',
    detail: 'M9 20H31V24H9ZM9 28H31V32H9Z',
    tone: 1,
  },
  living: {
    outline:
      'M8 0H17V20C17 23 15.500 25 13 27L8.500 30.500C5.500 32.500 1 31 1 27C1 24.500 2.500 23 4.500 21.500L8 19ZM29 0H38V20C38 23 36.500 25 34 27L29.500 30.500C26.500 32.500 22 31 22 27C22 24.500 23.500 23 25.500 21.500L29 19Z',
    detail: 'M8 3H17V6H8ZM29 3H38V6H29Z',
    tone: 0,
  },
  kids: {
    outline:
      'M13 0H16.500C16.500 5 23.500 5 23.500 0H27L34 8L28.500 13L26.500 11.500L34 35Q20 40 6 35L13.500 11.500L11.500 13L6 8Z',
    detail: 'M12.500 15H27.500L28.300 18H11.700Z',
    tone: 3,
  },
  pets: {
    outline: 'M3 0H37L21.500 26Q20 28 18.500 26Z',
    detail:
      'M20 9a3.200 3 0 0 1 3.200 3c0 1.800-1.500 2.400-3.200 2.400s-3.200-.6-3.200-2.400a3.200 3 0 0 1 3.200-3zM15 6.500h2.600v3h-2.600zM22.400 6.500h2.600v3h-2.600z',
    tone: 1,
  },
} as const;
const KINDS = Object.keys(CLOTHES) as (keyof typeof CLOTHES)[];

/** The positions of the clothes pegs, relative to the middle. */
export const pegsOf = (zone: string): readonly number[] =>
  zone === 'living' ? [-7, 12] : ['kitchen', 'laundry', 'kids'].includes(zone) ? [0] : [-9, 9];

/** A chore as a piece of clothing on a washing line. It is dotted until the chore is done. */
export function Garment({ zone, done }: { zone: string; done: boolean }) {
  const { ink } = useAccentColours();
  const { isDark } = useColors();
  const { outline, detail, tone } = CLOTHES[oneOf(zone, KINDS, 'bathroom')];
  const red = isDark ? '#C4562A' : '#B5481C';
  const tones = [
    [red, mix(red, '#FFFFFF', 0.3)],
    ['#F08A45', '#FFD9A6'],
    ['#FFFFFF', '#F0A06A'],
    ['#FFD489', '#F0A254'],
  ] as const;
  if (!done) {
    return (
      <Path
        d={outline}
        fill="none"
        stroke={ink}
        strokeWidth={1.5}
        strokeDasharray="3 3.4"
        strokeLinejoin="round"
        opacity={0.75}
      />
    );
  }
  const [main, more] = tones[tone];
  return (
    <G>
      <Path
        d={outline}
        fillRule="evenodd"
        fill={main}
        stroke={main}
        strokeWidth={1.6}
        strokeLinejoin="round"
      />
      <Path d={detail} fill={more} />
    </G>
  );
}

/** The same as an icon for a row. */
export const GarmentPicture = (garment: { zone: string; done: boolean }) => (
  <Svg width={40} height={40} viewBox="-1 -2 42 49" aria-hidden>
    <Garment {...garment} />
  </Svg>
);
