import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import { eventsOn } from './calendar';
import { fmtMinutes } from './day';
import { isPlaceable, type PlanBlock } from './dayPlan';
import type { AgendaEvent } from './record';
import { hasHour } from './standIn';

/** What a plan proposes for a day and its agenda does not hold yet. A thing is known by its id or its name, and stands there once. */
export function notYetPlanned(
  blocks: readonly PlanBlock[],
  agenda: readonly AgendaEvent[],
  day: DayKey,
): PlanBlock[] {
  const events = eventsOn(agenda, day);
  const known = new Set(events.map(({ title }) => fold(title)));
  return blocks.filter((block) => {
    const name = fold(block.title);
    if (!isPlaceable(block) || known.has(name) || hasHour(events, block.id)) return false;
    known.add(name);
    return true;
  });
}

/** A block of a plan as an event as long as the block. What is ticked elsewhere, too, is ticked together with it. */
export const eventOfBlock = ({ id, title, startMin, durationMin }: PlanBlock, day: DayKey) => ({
  title: title.trim(),
  category: 'activity' as const,
  date: `${day}T${fmtMinutes(startMin)}`,
  durationMin,
  source: id,
});
