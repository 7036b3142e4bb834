import { clamp } from '#/core/read';

/** The colours from weak to strong pain. */
const HEAT = [
  [0, 20, 184, 166],
  [1.5, 94, 234, 212],
  [3, 255, 196, 84],
  [5, 255, 122, 61],
  [7, 255, 84, 46],
  [10, 224, 52, 38],
] as const;

/** The colour of a pain from 0 to 10. */
export function heatColor(severity: number): string {
  const value = clamp(severity || 0, 0, 10);
  const next = Math.max(
    1,
    HEAT.findIndex(([from]) => from >= value),
  );
  const [low, high] = [HEAT[next - 1]!, HEAT[next]!];
  const share = (value - low[0]) / (high[0] - low[0]);
  const channels = ([1, 2, 3] as const).map((at) => Math.round(low[at] + (high[at] - low[at]) * share));
  return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}
