import { type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { clamp } from '#/core/read';
import { rank } from '#/core/stats';
import {
  durationOf,
  ESSENTIAL_CATEGORIES,
  eventsLeft,
  fmtMinutes,
  minutesOfDay,
  type Span,
  spanOf,
} from './day';
import { type Busy, freeTimeOn, isAtWork, workOn } from './freeTime';
import { canWait } from './lighten';
import { planDay } from './placement';
import type { AgendaEvent } from './record';
import { eventBlocks } from './timeline';

export type OrderProposal = {
  count: number;
  /** Doctors, school and lessons. */
  essentials: AgendaEvent[];
  /** What is in nobody's way, or has begun already. */
  stays: AgendaEvent[];
  proposal: { e: AgendaEvent; startMin: number }[];
  /** What finds no room that day. */
  noFit: AgendaEvent[];
  /** Events that are still at once: nobody but their user knows which of them can move. */
  stuck: AgendaEvent[];
};

type Agenda = Busy & { agenda: readonly AgendaEvent[] };

const overlap = (a: Span | null, b: Span | null): boolean =>
  Boolean(a && b && a[0] < b[1] && b[0] < a[1] && a[1] > a[0] && b[1] > b[0]);

/** Of two events at once the later one moves, unless only the earlier one can. */
function movedOut(ordered: readonly AgendaEvent[], canMove: (event: AgendaEvent) => boolean): AgendaEvent[] {
  const moving: AgendaEvent[] = [];
  let kept: AgendaEvent[] = [];
  for (const event of ordered) {
    const crossed = kept.filter((other) => overlap(spanOf(other), spanOf(event)));
    if (crossed.length && canMove(event)) moving.push(event);
    else {
      moving.push(...crossed.filter(canMove));
      kept = [...kept.filter((other) => !crossed.includes(other) || !canMove(other)), event];
    }
  }
  return moving;
}

/**
 * Where events of a day lie over each other, one's own errands and chores move to the nearest free time. Everything else
 * stays, and its user chooses.
 */
export function buildOrderProposal(busy: Agenda, day: DayKey, now: Date = new Date()): OrderProposal {
  const { ordered } = planDay(busy, { date: day, now });
  const minuteNow = dayKey(now) === day ? minuteOfDay(now) : -1;
  const startOf = (event: AgendaEvent) => minutesOfDay(event.date) ?? 0;
  const work = workOn(busy, day);
  const isEssential = ({ category }: AgendaEvent) => ESSENTIAL_CATEGORIES.includes(category);
  const moving = movedOut(ordered, (event) => canWait(event) && startOf(event) > minuteNow);

  const proposal: OrderProposal['proposal'] = [];
  const noFit: AgendaEvent[] = [];
  let agenda = ordered.filter((event) => !moving.includes(event));
  for (const event of moving) {
    const length = Math.max(15, durationOf(event));
    const slots = freeTimeOn(
      { ...busy, agenda },
      { date: day, now, minBlock: length, atWork: isAtWork(spanOf(event), work) },
    );
    const starts = slots.map(({ startMin, endMin }) => clamp(startOf(event), startMin, endMin - length));
    const [startMin] = rank(starts, (start) => -Math.abs(start - startOf(event)));
    if (startMin === undefined) noFit.push(event);
    else {
      proposal.push({ e: event, startMin });
      agenda = [...agenda, { ...event, date: `${day}T${fmtMinutes(startMin)}` }];
    }
  }
  const crossing = eventBlocks(eventsLeft([...agenda, ...noFit], day, now), day).filter(({ clash }) => clash);
  return {
    count: ordered.length,
    essentials: ordered.filter(isEssential),
    stays: ordered.filter((event) => !isEssential(event) && !moving.includes(event)),
    proposal,
    noFit,
    stuck: crossing.map(({ e }) => e),
  };
}
