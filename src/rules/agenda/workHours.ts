import { twoDigits } from '#/core/days';
import { isRecord, readNumber } from '#/core/read';
import type { Span } from './day';
import type { MinuteFormat } from './load';

/** The fixed hours of a working day, in minutes after midnight. */
export type WorkHours = {
  enabled: boolean;
  startMin: number;
  endMin: number;
  /** Both ends of a lunch break, or neither. */
  lunchStartMin?: number | null;
  lunchEndMin?: number | null;
};

export const EMPTY_WORK_HOURS: Readonly<WorkHours> = Object.freeze({
  enabled: false,
  startMin: 540,
  endMin: 1020,
  lunchStartMin: null,
  lunchEndMin: null,
});

function readMinute(value: unknown): number | null {
  const minute = readNumber(value);
  return minute !== null && Number.isInteger(minute) && minute >= 0 && minute < 1440 ? minute : null;
}

/** Two minutes in their order, or nothing. */
function readSpan(start: unknown, end: unknown): Span | null {
  const [from, to] = [readMinute(start), readMinute(end)];
  return from !== null && to !== null && to > from ? [from, to] : null;
}

export function normalizeWorkHours(value: unknown): WorkHours {
  const work = isRecord(value) ? readSpan(value.startMin, value.endMin) : null;
  if (!isRecord(value) || !work) return { ...EMPTY_WORK_HOURS };
  const lunch = readSpan(value.lunchStartMin, value.lunchEndMin);
  const fits = lunch && lunch[0] >= work[0] && lunch[1] <= work[1];
  return {
    enabled: value.enabled === true,
    startMin: work[0],
    endMin: work[1],
    lunchStartMin: fits ? lunch[0] : null,
    lunchEndMin: fits ? lunch[1] : null,
  };
}

/** What the user has said of when they work; that they have no fixed hours is an answer, too. */
export const readWorkHours = (value: unknown): WorkHours | null =>
  isRecord(value) && typeof value.enabled === 'boolean' ? normalizeWorkHours(value) : null;

export const hasWorkHours = (hours: WorkHours): boolean => hours.enabled;

/** When the user is at work; never on a day off. */
export function workBusyIntervals(hours: WorkHours = EMPTY_WORK_HOURS, { isFreeDay = false } = {}): Span[] {
  const { enabled, startMin, endMin, lunchStartMin = null, lunchEndMin = null } = hours;
  if (!enabled || isFreeDay) return [];
  if (lunchStartMin === null || lunchEndMin === null) return [[startMin, endMin]];
  const halves: Span[] = [
    [startMin, lunchStartMin],
    [lunchEndMin, endMin],
  ];
  return halves.filter(([from, to]) => to > from);
}

const shortTime: MinuteFormat = (minutes) => `${Math.floor(minutes / 60)}:${twoDigits(minutes % 60)}`;

export const fmtWorkHours = ({ enabled, startMin, endMin }: WorkHours, write = shortTime): string =>
  enabled ? `${write(startMin)}–${write(endMin)}` : '';

export const setWorkHoursEnabled = (hours: WorkHours, on: boolean): WorkHours => ({
  ...hours,
  enabled: on,
});

/** New hours, switched on; hours that make no sense change nothing. */
export function setWorkHoursRange(hours: WorkHours, startMin: number, endMin: number): WorkHours {
  const span = readSpan(startMin, endMin);
  if (!span) return hours;
  return normalizeWorkHours({ ...hours, startMin: span[0], endMin: span[1], enabled: true });
}

/** A new lunch break; one that does not lie within the hours is none. */
export const setWorkLunch = (
  hours: WorkHours,
  lunchStartMin: number | null,
  lunchEndMin: number | null,
): WorkHours => normalizeWorkHours({ ...hours, lunchStartMin, lunchEndMin });
