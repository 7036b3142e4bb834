import { memo, type ReactNode } from 'react';
import Svg, { Circle, ClipPath, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import type { ProgramId } from '#/data/meditation/programs';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';

export const WATER = '#2C6E96';

/** The colours of the sky for each program, from top to bottom. */
const SKIES: Record<ProgramId, readonly [string, string]> = {
  sleep: ['#1F3358', '#5D7FA3'],
  anxiety: ['#5F7FA0', '#A9C6D4'],
  focus: ['#7FB9CC', '#DDEFF2'],
  breathing: ['#B0C4E0', '#F0D9D6'],
  body_scan: ['#3F5B86', '#8FA9C8'],
  gratitude: ['#F2A27E', '#FFD9A8'],
  sos_panic: ['#22375C', '#4F6A8F'],
};

const LINE = { fill: 'none', stroke: '#FFFFFF', strokeWidth: 2, strokeLinecap: 'round' } as const;

/** The drawing for each program: a different kind of water that suits its purpose. */
const SCENES: Record<ProgramId, (sea: string) => ReactNode> = {
  sleep: (sea) => (
    <>
      <Circle cx={32} cy={15} r={6.5} fill="#FDFCF3" />
      <Rect y={27} width={52} height={25} fill={sea} />
      <Path d="M26 33H40M23 39H41M28 45H38" {...LINE} opacity={0.85} />
    </>
  ),
  anxiety: (sea) => (
    <>
      <Path
        d="M-2 30C0 14 10 8 18 13C11 14 11 24 18 27C21 18 28 16 33 20C28 21 29 27 34 29C40 27 46 29 54 29V52H-2Z"
        fill={sea}
      />
      <Path d="M4 40C12 36 18 43 26 40S42 37 49 40" {...LINE} opacity={0.7} />
    </>
  ),
  focus: (sea) => (
    <>
      <Rect y={24} width={52} height={28} fill={sea} />
      <Circle cx={26} cy={14} r={3.4} fill="#FFFFFF" />
      <Path
        d="M20 37a6 2.4 0 1 0 12 0a6 2.4 0 1 0 -12 0M12 37a14 5.4 0 1 0 28 0a14 5.4 0 1 0 -28 0M3 37a23 9 0 1 0 46 0a23 9 0 1 0 -46 0"
        {...LINE}
        strokeWidth={1.8}
      />
    </>
  ),
  breathing: (sea) => (
    <>
      <Path d="M0 30C7 18 13 18 20 30S33 42 40 30S50 20 56 28V52H0Z" fill={sea} />
      <Path d="M-2 41C5 31 12 31 19 41S32 51 39 41S50 33 56 39" {...LINE} opacity={0.7} />
    </>
  ),
  body_scan: (sea) => (
    <>
      <Circle cx={26} cy={17} r={6.5} fill="#FFFFFF" opacity={0.9} />
      <Path d="M10 52V40C10 30 17 26.5 26 26.5S42 30 42 40V52Z" fill="#FFFFFF" opacity={0.9} />
      <Rect y={35} width={52} height={17} fill={sea} opacity={0.72} />
      <Path d="M4 35H48" {...LINE} stroke="#FFD489" strokeWidth={2.6} />
    </>
  ),
  gratitude: (sea) => (
    <>
      <Circle cx={26} cy={27} r={11} fill="#FFF3D0" />
      <Rect y={27} width={52} height={25} fill={sea} />
      <Path d="M17 33H35M20 39H32M23 45H29" {...LINE} stroke="#FFE1A8" strokeWidth={2.6} />
    </>
  ),
  sos_panic: (sea) => (
    <>
      <Path d="M27 15L54 4V26Z" fill="#FFD489" opacity={0.55} />
      <Path d="M22 20H30L32 38H20Z" fill="#FFFFFF" />
      <Path d="M21.3 27H30.7L31.2 31.5H20.8Z" fill="#E5636B" />
      <Rect x={22.5} y={12} width={7} height={7} rx={1.5} fill="#FFD489" />
      <Path d="M0 38C10 34 18 35 26 36S44 40 52 37V52H0Z" fill={sea} />
    </>
  ),
};

/** A round picture of water, different for each program. */
export const WaterWindow = memo(function WaterWindow({ program }: { program: ProgramId }) {
  const name = useSvgId();
  const { hill } = useAccentColours(WATER);
  const { isDark } = useColors();
  const [top, foot] = SKIES[program].map((colour) => (isDark ? mix(colour, '#0B1B2E', 0.28) : colour));
  return (
    <Svg width={52} height={52} viewBox="0 0 52 52" aria-hidden>
      <Defs>
        <ClipPath id={`${name}c`}>
          <Circle cx={26} cy={26} r={26} />
        </ClipPath>
        <LinearGradient id={`${name}s`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={top} />
          <Stop offset={1} stopColor={foot} />
        </LinearGradient>
      </Defs>
      <G clipPath={`url(#${name}c)`}>
        <Rect width={52} height={52} fill={`url(#${name}s)`} />
        {SCENES[program](mix(hill, '#FFFFFF', 0.06))}
      </G>
    </Svg>
  );
});
