import Svg, { Circle, G, Path } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';

/** How much of the moon is lit for each quality, from 1 to 5. */
const LIT = [0.1, 0.26, 0.5, 0.74, 1];
const LEAN = -17;

/** The outline of the lit part, around the point 0,0. */
function phase(share: number, r: number): string {
  const edge = Math.abs(1 - 2 * share) * r;
  return `M0 ${-r}A${r} ${r} 0 0 1 0 ${r}A${edge} ${r} 0 0 ${share < 0.5 ? 0 : 1} 0 ${-r}Z`;
}

/** A moon as part of a larger drawing. The dark part is drawn too, otherwise it would look like an egg. */
export function MoonShape({
  x,
  y,
  r,
  quality,
  lit,
  dark,
}: {
  x: number;
  y: number;
  r: number;
  quality: number;
  lit: string;
  dark: string;
}) {
  const share = LIT[quality - 1] ?? 0.5;
  return (
    <G transform={`translate(${x} ${y}) rotate(${LEAN})`}>
      <Circle r={r} fill={share === 1 ? lit : dark} />
      {share === 1 ? null : <Path d={phase(share, r)} fill={lit} />}
    </G>
  );
}

/** The quality of a night, from 1 to 5, as a moon. */
export function Moon({ quality, size = 26 }: { quality: number; size?: number }) {
  const { accent } = useAccentColours();
  const { surface } = useColors();
  const r = size / 2;
  return (
    <Svg width={size} height={size} aria-hidden>
      <MoonShape x={r} y={r} r={r} quality={quality} lit={accent} dark={mix(surface, accent, 0.28)} />
    </Svg>
  );
}
