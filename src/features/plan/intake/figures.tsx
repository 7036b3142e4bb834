import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import type { Round } from './questions';

// The figure on the hill of each group, in one colour. It stands on the point 0, 0.

type Figure = (props: { color: string }) => React.ReactNode;

const Trees: Figure = ({ color }) => (
  <G fill={color}>
    <Rect x={-2.2} y={-16} width={4.4} height={22} />
    <Ellipse cx={0} cy={-29} rx={14} ry={17} />
    <Rect x={23} y={-14} width={3.6} height={24} />
    <Ellipse cx={24.8} cy={-21} rx={10} ry={12.5} />
  </G>
);

const Lifter: Figure = ({ color }) => (
  <G fill="none" stroke={color} strokeLinecap="round" strokeLinejoin="round">
    <Path d="M-9 3L-7 -10L0 -20L7 -10L9 3" strokeWidth={5.2} />
    <Path d="M0 -20V-32" strokeWidth={8.5} />
    <Path d="M-13 -51L-11 -38L0 -33L11 -38L13 -51" strokeWidth={4.4} />
    <Path d="M-25 -52H25" strokeWidth={2.6} />
    <Path d="M-23 -58V-46M23 -58V-46" strokeWidth={5.4} />
    <Circle cx={0} cy={-43} r={5.2} fill={color} stroke="none" />
  </G>
);

const Hourglass: Figure = ({ color }) => (
  <G fill={color}>
    <Rect x={-14} y={-42} width={28} height={5} rx={2.5} />
    <Rect x={-14} y={-4} width={28} height={6} rx={2.5} />
    <Path d="M-10.5 -38H10.5C10.5 -27 2.6 -25 2.6 -20S10.5 -13 10.5 -2H-10.5C-10.5 -13 -2.6 -15 -2.6 -20S-10.5 -27 -10.5 -38Z" />
  </G>
);

const Stones: Figure = ({ color }) => (
  <G fill={color}>
    <Ellipse cx={0} cy={-3} rx={18} ry={6.6} />
    <Ellipse cx={1.5} cy={-14} rx={13.5} ry={5.6} />
    <Ellipse cx={-1} cy={-23.5} rx={9.8} ry={4.8} />
    <Ellipse cx={0.8} cy={-31.4} rx={6.2} ry={3.8} />
  </G>
);

export const FIGURES: Record<Round, Figure> = {
  nutrition: Trees,
  exercise: Lifter,
  fasting: Hourglass,
  habits: Stones,
};

export const ROUND_COLOURS: Record<Round, string> = {
  nutrition: '#10B981',
  exercise: '#6366F1',
  fasting: '#F59E0B',
  habits: '#EC4899',
};
