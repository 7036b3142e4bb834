import { Ellipse, G, Path } from 'react-native-svg';

/** A thread tied to a bow, with its knot at x, y. */
export function Bow({
  x,
  y,
  scale = 1,
  color,
  fill,
}: {
  x: number;
  y: number;
  scale?: number;
  color: string;
  fill: string;
}) {
  const stroke = { stroke: color, strokeWidth: 3.5, strokeLinecap: 'round' as const, fill: 'none' };
  return (
    <G transform={`translate(${x} ${y}) scale(${scale})`}>
      <Path
        d="M0 0C-12 -20 -32 -44 -50 -41C-68 -37 -63 -13 -45 -8C-28 -3 -10 -2 0 0Z"
        {...stroke}
        fill={fill}
      />
      <Path d="M0 0C12 -21 34 -48 54 -45C71 -40 65 -15 47 -8C30 -2 10 -2 0 0Z" {...stroke} fill={fill} />
      <Path d="M-2 4C-12 18 -24 38 -40 47M2 4C14 14 26 34 34 53" {...stroke} />
      <Ellipse rx={8.5} ry={7.5} fill={color} />
    </G>
  );
}

/** The thread from one edge to the other, through the knot if there is one. */
export const threadPath = (width: number, y: number, knot?: number): string => {
  const third = width / 3;
  if (knot === undefined)
    return `M0 ${y}C${third * 0.5} ${y - 12} ${third} ${y + 10} ${third * 1.5} ${y}S${third * 2.5} ${y - 14} ${width} ${y + 4}`;
  return `M0 ${y + 13}C${knot * 0.2} ${y} ${knot * 0.38} ${y + 18} ${knot * 0.52} ${y + 14}C${knot * 0.7} ${y + 10} ${knot * 0.86} ${y - 4} ${knot} ${y}C${knot + (width - knot) * 0.4} ${y + 6} ${knot + (width - knot) * 0.66} ${y + 24} ${width} ${y + 11}`;
};
