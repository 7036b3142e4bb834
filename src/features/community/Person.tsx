import { Circle, G, Path, Text } from 'react-native-svg';

/** The colours of a person: the user, others who were active today, and all others. */
export const BODY = { me: '#FFB43E', here: '#F2704A', away: '#8FA8B4' } as const;
export const SKIN = '#FFD9B5';
export const LETTER = '#4A2312';

export const initialOf = (name: string): string => [...name.trim()][0]?.toUpperCase() ?? '?';

/**
 * A person as shoulders and a head, with their initial if there is room. `x` and `y` are the position of their seat.
 */
export function Person({
  x,
  y,
  scale = 1,
  body,
  skin = SKIN,
  initial,
}: {
  x: number;
  y: number;
  scale?: number;
  body: string;
  skin?: string;
  initial?: string;
}) {
  return (
    <G transform={`translate(${x} ${y}) scale(${scale})`}>
      <Path d="M-16 0C-18 -28 -11 -43 0 -43S18 -28 16 0Z" fill={body} />
      <Circle cx={0} cy={-53} r={15.5} fill={skin} />
      {initial ? (
        <Text x={0} y={-48} fontFamily="Lexend_700Bold" fontSize={14} fill={LETTER} textAnchor="middle">
          {initial}
        </Text>
      ) : null}
    </G>
  );
}
