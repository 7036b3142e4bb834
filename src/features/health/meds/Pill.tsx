import { memo } from 'react';
import Svg, { G, Line, Path, Rect } from 'react-native-svg';
import { djb2 } from '#/core/ids';
import { isSupplement } from '#/rules/health/medication';
import type { Medication } from '#/rules/health/record';

const CAPSULES = ['#D95F5C', '#3C86C8', '#DD9A2F', '#7A62BF', '#4B9669'];

/** The colour of a medication's capsule, the same on every screen. Null for supplements, which are white tablets. */
export const pillOf = (medication: Medication): string | null => {
  if (isSupplement(medication)) return null;
  const number = Number.parseInt(djb2(medication.id), 36);
  return CAPSULES[(Number.isNaN(number) ? 0 : number) % CAPSULES.length]!;
};

export const Pill = memo(function Pill({
  color,
  width = 38,
  tilt = -18,
  outlined = false,
}: {
  /** The colour of one half, the other one is white. Null for a white tablet. */
  color: string | null;
  width?: number;
  tilt?: number;
  /** For light backgrounds, where the white half would be invisible. */
  outlined?: boolean;
}) {
  return (
    <Svg width={width} height={width * 0.8} viewBox="-20 -16 40 32" aria-hidden>
      <G transform={`rotate(${tilt})`}>
        <Rect x={-19} y={-8} width={38} height={16} rx={8} fill="#FFFFFF" />
        {color ? (
          <Path d="M0-8H11A8 8 0 0 1 11 8H0Z" fill={color} />
        ) : (
          <Line x1={0} x2={0} y1={-8} y2={8} stroke="#9DB2B3" strokeWidth={1.8} />
        )}
        {outlined ? (
          <Rect x={-19} y={-8} width={38} height={16} rx={8} fill="none" stroke="#8FA9AA" strokeWidth={1.6} />
        ) : null}
      </G>
    </Svg>
  );
});
