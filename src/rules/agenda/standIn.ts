// A plan gives a habit, a chore or the workout an hour: an event stands for it, with the thing's id as its source. On the
// day's list both are one.

type Events = readonly { source?: string }[];

/** Whether an event stands for this thing: "habit:ID", "chore:ID", or "ex:2026-05-12" for the workout of that day. */
export const hasHour = (agenda: Events, id: string): boolean => agenda.some(({ source }) => source === id);

/** The entries without those for which an event stands. */
export const eachOnce = <E extends { type?: string; id?: string }>(
  entries: readonly E[],
  agenda: Events,
): E[] => entries.filter(({ type, id }) => !hasHour(agenda, `${type}:${id}`));
