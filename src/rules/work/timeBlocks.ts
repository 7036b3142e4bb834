import { clockText, type DayKey, dayKey, minuteOfDay, monthOf, readClock } from '#/core/days';
import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import type { Span } from '#/rules/agenda/day';
import { localText } from '#/rules/agenda/record';
import type { TimeBlock } from './record';

type Times = Pick<TimeBlock, 'start' | 'end'>;

/** What can't be read comes last. */
const minuteOr = (time: string) => readClock(time) ?? 1440;

/** The blocks of a day in order of time. */
export const dayPlan = (blocks: readonly TimeBlock[], day: DayKey): TimeBlock[] =>
  blocks
    .filter(({ dateISO }) => dateISO === day)
    .sort((a, b) => minuteOr(a.start) - minuteOr(b.start) || minuteOr(a.end) - minuteOr(b.end));

const spanOf = ({ start, end }: Times): Span | null => {
  const [from, to] = [readClock(start), readClock(end)];
  return from !== null && to !== null && to > from ? [from, to] : null;
};

/** How long a block is; nothing for one that ends before it begins. */
export function minutesOf(block: Times): number {
  const span = spanOf(block);
  return span ? span[1] - span[0] : 0;
}

/** Those that only touch don't overlap. */
export function overlaps(a: Times, b: Times): boolean {
  const [one, other] = [spanOf(a), spanOf(b)];
  return Boolean(one && other && one[0] < other[1] && other[0] < one[1]);
}

const LAST_MINUTE = 1439;

/** A new block begins with the hour and takes one; late in the evening it ends with the day. */
export function proposedBlock(now: Date): Times {
  const start = now.getHours() * 60;
  return { start: clockText(start), end: clockText(Math.min(start + 60, LAST_MINUTE)) };
}

const END_OF_WORK = 17 * 60;

/** When hours were worked of which only the number is known: until now, or until five on another day. */
export function workedTimes(hours: number, day: DayKey, now: Date): Times {
  const minutes = round(hours * 60);
  const end = clamp(day === dayKey(now) ? minuteOfDay(now) : END_OF_WORK, 1, LAST_MINUTE);
  return end >= minutes
    ? { start: clockText(end - minutes), end: clockText(end) }
    : { start: '00:00', end: clockText(Math.min(minutes, LAST_MINUTE)) };
}

/**
 * The hours of a month under one name, say those that "Marta" is to pay. What was planned for a day and then noted counts
 * once: whichever is more, and what is planned only when it is over.
 */
export function hoursFor(
  blocks: readonly TimeBlock[],
  label: string,
  month: string,
  now: Date = new Date(),
): number {
  const days = new Map<string, { planned: number; noted: number }>();
  for (const block of blocks) {
    if (monthOf(block.dateISO || '') !== month || fold(block.label) !== fold(label)) continue;
    const day = days.get(block.dateISO) ?? { planned: 0, noted: 0 };
    const isOver = `${block.dateISO}T${block.end}` <= localText(now);
    if (block.hours !== undefined) day.noted += block.hours;
    else if (isOver) day.planned += minutesOf(block) / 60;
    days.set(block.dateISO, day);
  }
  return round(sum([...days.values()].map(({ planned, noted }) => Math.max(planned, noted))), 2);
}
