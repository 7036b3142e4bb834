import Svg, { Circle, Path } from 'react-native-svg';
import { useAccentColours } from '#/ui/accent';

const WEEK = [0, 1, 2, 3, 4, 5, 6];
const DAY = 16;
const HEIGHT = 16;

/** Draws an answer like "twice a week" as a week with two marks: drops for washing, dots for everything else. */
export function DaysOfOption({
  days,
  wet,
  accent,
}: {
  days: readonly number[];
  wet: boolean;
  accent: string;
}) {
  const colours = useAccentColours(accent);
  return (
    <Svg width={WEEK.length * DAY} height={HEIGHT} aria-hidden>
      {WEEK.map((day) => {
        const x = (day + 0.5) * DAY;
        if (!days.includes(day)) return <Circle key={day} cx={x} cy={9} r={2.4} fill={colours.rim} />;
        if (!wet) return <Circle key={day} cx={x} cy={9} r={5.4} fill={colours.accent} />;
        const drop = `M${x} .5c1.6 3.3 5.2 6 5.2 9.6a5.2 5.2 0 0 1-10.4 0c0-3.6 3.6-6.3 5.2-9.6Z`;
        return <Path key={day} d={drop} fill={colours.accent} />;
      })}
    </Svg>
  );
}
