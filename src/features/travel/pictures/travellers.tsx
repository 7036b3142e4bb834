import { Circle, G, Path, Rect } from 'react-native-svg';
import { paintFor } from './scenes';

const PEOPLE = [
  { at: 0, size: 1, coat: '#D9643F', hair: '#4A2F25' },
  { at: 26, size: 0.86, coat: '#3A6EA5', hair: '#6B4630', bag: '#F2B93B' },
  { at: -23, size: 0.64, coat: '#F2B93B', hair: '#7A4B2E', bag: '#C9558A' },
  { at: -46, size: 0.92, coat: '#4E8A6A', hair: '#2F2320', bag: '#E9D8B6' },
  { at: 50, size: 0.7, coat: '#C9558A', hair: '#B98A4E' },
] as const;

/** The travellers and their suitcase from behind. At most five people are drawn. */
export function Travellers({
  count,
  x,
  y,
  size,
  isDark,
}: {
  count: number;
  x: number;
  y: number;
  size: number;
  isDark: boolean;
}) {
  const n = paintFor(isDark);
  const people = PEOPLE.slice(0, Math.max(1, Math.min(PEOPLE.length, count)));
  const metal = n('#463A36');
  return (
    <G transform={`translate(${x} ${y}) scale(${size})`}>
      {people.map((person) => (
        <G key={person.at} transform={`translate(${person.at} 0) scale(${person.size})`}>
          <Path d="M-4.500 -18V0M4.500 -18V0" stroke={n('#2F3B4C')} strokeWidth={5.5} strokeLinecap="round" />
          <Path d="M-9 -40Q-9 -47 0 -47T9 -40L10 -16H-10Z" fill={n(person.coat)} />
          <Circle cx={0} cy={-54} r={7.6} fill={n('#E8B48E')} />
          <Path d="M-8.400 -53Q-9 -63 0 -63T8.400 -53Q6 -47 0 -47T-8.400 -53Z" fill={n(person.hair)} />
          {'bag' in person ? (
            <Rect x={-6.5} y={-42} width={13} height={17} rx={4.5} fill={n(person.bag)} />
          ) : null}
        </G>
      ))}
      <G transform={`translate(${Math.max(...people.map(({ at }) => at)) + 28} 0)`}>
        <Path d="M-5 -24V-36H5V-24" stroke={metal} strokeWidth={2} fill="none" />
        <Rect x={-10} y={-25} width={20} height={24} rx={4} fill={n('#B14D3A')} />
        <Path d="M-4 -21V-5M4 -21V-5" stroke={metal} strokeWidth={1.6} opacity={0.5} />
        <Circle cx={-6} cy={0} r={2} fill={metal} />
        <Circle cx={6} cy={0} r={2} fill={metal} />
      </G>
    </G>
  );
}
