import { Circle, G, Path, Rect } from 'react-native-svg';

/** A car, drawn in the empty part of a month that has few marked days. The space begins at `x` and is `room` wide. */
export function Car({
  x,
  y,
  room,
  colour,
  road,
  paper,
}: {
  x: number;
  y: number;
  room: number;
  colour: string;
  road: string;
  paper: string;
}) {
  const scale = Math.min(0.86, room / 184);
  return (
    <G transform={`translate(${x + (room + 174 * scale) / 2} ${y}) scale(${-scale} ${scale})`}>
      <Path d="M-2 34H176" stroke={road} strokeWidth={3} strokeLinecap="round" strokeDasharray="12 8" />
      <Path
        d="M40 24V12C40 8 43 6 47 5L58 -8C60 -11 63 -12 67 -12H98C103 -12 106 -10 108 -6L114 5L124 8C128 9 130 12 130 16V24Z"
        fill={colour}
      />
      <Path d="M64 -5H80V5H56ZM85 -5H98C100 -5 101 -4 102 -2L106 5H85Z" fill={paper} />
      <Circle cx={72} cy={1.5} r={4.5} fill="#A85F30" />
      <Circle cx={92} cy={1.5} r={4.5} fill="#33201A" />
      <Rect x={40} y={13} width={6} height={5} rx={2} fill="#FFD489" />
      {[60, 111].map((wheel) => (
        <G key={wheel}>
          <Circle cx={wheel} cy={24} r={9} fill="#12262B" stroke={road} strokeWidth={1} />
          <Circle cx={wheel} cy={24} r={3.5} fill={road} />
        </G>
      ))}
    </G>
  );
}
