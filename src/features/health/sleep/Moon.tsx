import Svg, { Circle, G, Path } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';

/** How much of the moon is lit, by the quality of the night: from thin to full. */
const LIT = [0.1, 0.26, 0.5, 0.74, 1];
const LEAN = -17;

/** The lit part of a moon around 0,0: half its rim, and the edge of the shadow. */
function phase(share: number, r: number): string {
  const edge = Math.abs(1 - 2 * share) * r;
  return `M0 ${-r}A${r} ${r} 0 0 1 0 ${r}A${edge} ${r} 0 0 ${share < 0.5 ? 0 : 1} 0 ${-r}Z`;
}

/** For drawings that hold several moons. The dark side is always there, or a moon looks like an egg. */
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

/** How a night was, 1 to 5. */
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
