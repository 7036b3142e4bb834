import { clamp } from '#/core/read';

/** A time of day: hour 0 to 23, minute 0 to 59. */
export type TimeOfDay = { hour: number; minute: number };

/** The selected row of each wheel. `ampmIdx` is also set on the 24-hour clock. */
export type WheelIndexes = { hourIdx: number; minIdx: number; ampmIdx: number };

export const MORNING: TimeOfDay = { hour: 8, minute: 0 };

export const WHEEL_ROW = 44;
export const WHEEL_ROWS = 5;

const whole = (value: number, most: number) => clamp(Math.trunc(value) || 0, 0, most);

/**
 * The 12-hour wheel goes from 1 to 12, so 12 is its last row, although noon and midnight begin a new half of the day.
 */
export function hmToWheel(time: TimeOfDay, is24h: boolean): WheelIndexes {
  const hour = whole(time.hour, 23);
  return {
    hourIdx: is24h ? hour : (hour + 11) % 12,
    minIdx: whole(time.minute, 59),
    ampmIdx: hour < 12 ? 0 : 1,
  };
}

export function wheelToHm({ hourIdx, minIdx, ampmIdx }: WheelIndexes, is24h: boolean): TimeOfDay {
  const hour = is24h ? whole(hourIdx, 23) : ((whole(hourIdx, 11) + 1) % 12) + (ampmIdx === 1 ? 12 : 0);
  return { hour, minute: whole(minIdx, 59) };
}

/** The row at which a wheel stops when it is released at this position. The wheels don't turn endlessly. */
export const settledRow = (offset: number, rows: number): number =>
  clamp(Math.round(offset / WHEEL_ROW) || 0, 0, Math.max(0, rows - 1));

/** The given time, or eight in the morning. */
export const timeOr8 = (time: TimeOfDay | null | undefined): TimeOfDay =>
  Number.isFinite(time?.hour) ? { hour: time!.hour, minute: time!.minute || 0 } : MORNING;
