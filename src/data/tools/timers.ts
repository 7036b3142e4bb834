import { MINUTE } from '#/core/days';

const SECOND = 1000;

export type Interval = { kind: 'work' | 'rest'; durationMs: number };

/** A timer that is ready to be lit. Its name is the text "timers.preset." and its id. */
export type TimerPreset = {
  id: string;
  icon: string;
  tag: 'kitchen' | 'focus' | 'hiit';
  /** The whole time, or that of one interval of work. */
  durationMs: number;
  rounds?: number;
  /** One round. */
  intervals?: readonly Interval[];
};

const plain = (id: string, tag: TimerPreset['tag'], icon: string, minutes: number): TimerPreset => ({
  id,
  tag,
  icon,
  durationMs: minutes * MINUTE,
});

const rounds = (id: string, icon: string, work: number, rest: number): TimerPreset => ({
  id,
  tag: 'hiit',
  icon,
  durationMs: work * SECOND,
  rounds: 8,
  intervals: [
    { kind: 'work', durationMs: work * SECOND },
    { kind: 'rest', durationMs: rest * SECOND },
  ],
});

export const PRESETS: readonly TimerPreset[] = [
  plain('steak', 'kitchen', 'flame-outline', 3),
  plain('tea', 'kitchen', 'cafe-outline', 4),
  plain('egg', 'kitchen', 'egg-outline', 7),
  plain('pasta', 'kitchen', 'restaurant-outline', 10),
  plain('rice', 'kitchen', 'nutrition-outline', 18),
  plain('shortBreak', 'focus', 'cafe-outline', 5),
  plain('pomodoro', 'focus', 'timer-outline', 25),
  plain('plank', 'hiit', 'body-outline', 1),
  rounds('tabata', 'fitness-outline', 20, 10),
  rounds('hiit', 'barbell-outline', 30, 15),
];

export const getPreset = (id: string | null | undefined): TimerPreset | null =>
  PRESETS.find((preset) => preset.id === id) ?? null;
