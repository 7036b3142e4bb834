import { G, Path, Rect, Text } from 'react-native-svg';
import { cut } from '#/core/text';
import type { Pencil as Due } from '#/rules/household/schoolWords';
import { mix } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { useAccentColours } from '#/ui/accent';
import { useColors } from '#/ui/theme';

export function useWood() {
  const { isDark } = useColors();
  const wood = isDark ? '#D9AE62' : '#F4CE85';
  return { wood, edge: mix(wood, LINE, 0.35), line: LINE };
}
const LINE = '#6B4413';

/**
 * A pencil with the child's name, which marks the day of a payment: orange for the next payment, red for an overdue
 * one.
 */
export function Pencil({
  x,
  foot,
  tall,
  name,
  look,
}: Pick<Due, 'name' | 'look'> & { x: number; foot: number; tall: number }) {
  const { hill, accent } = useAccentColours();
  const { isDark } = useColors();
  const later = isDark ? mix(hill, '#FFFFFF', 0.2) : mix(accent, '#FFFFFF', 0.07);
  const body = { next: '#F08A45', late: '#C6372F', later }[look];
  const [dark, light] = [mix(body, '#000000', 0.14), mix(body, '#FFFFFF', 0.16)];
  return (
    <G transform={`translate(${x} ${foot - tall})`}>
      <Path d="M-12 15V6Q-12 0 -6 0H6Q12 0 12 6V15Z" fill={isDark ? '#D98A8A' : '#F2A6A0'} />
      <Rect x={-12} y={11} width={24} height={8} fill={isDark ? '#9AA6AE' : '#C3CCD2'} />
      <Path d="M-12 13.5H12M-12 16.5H12" stroke="#000000" strokeOpacity={0.16} strokeWidth={1} />
      <Path d={`M-12 19H-5V${tall - 20}H-9L-12 ${tall - 27}Z`} fill={light} />
      <Path d={`M-5 19H5V${tall - 20}H-5Z`} fill={body} />
      <Path d={`M12 19H5V${tall - 20}H9L12 ${tall - 27}Z`} fill={dark} />
      <Path
        d={`M-11.8 ${tall - 26}Q-8.2 ${tall - 20.5} -5 ${tall - 26}Q0 ${tall - 19} 5 ${tall - 26}Q8.2 ${tall - 20.5} 11.8 ${tall - 26}L0 ${tall}Z`}
        fill="#F6DDB4"
      />
      <Path
        d={`M-3.7 ${tall - 7.5}L0 ${tall}L3.7 ${tall - 7.5}Q0 ${tall - 5.5} -3.7 ${tall - 7.5}Z`}
        fill={mix(body, '#000000', 0.22)}
      />
      {name ? (
        <Text
          transform={`translate(4.3 ${19 + (tall - 45) / 2}) rotate(-90)`}
          textAnchor="middle"
          fontSize={12}
          fontFamily={fontFamilyForWeight(700)}
          fill={look === 'next' ? '#4A1F06' : '#FFFFFF'}
        >
          {name.length > 9 ? `${cut(name, 8)}…` : name}
        </Text>
      ) : null}
    </G>
  );
}
