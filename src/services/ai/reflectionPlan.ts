import { dayKey } from '#/core/days';
import {
  composeDay,
  describeDay,
  type ReflectionPlan,
  type ReflectionPlanEntry,
  readReflections,
  withDay,
} from '#/rules/coach/reflection';
import { createStored } from '#/storage/stored';

const history = createStored<ReflectionPlanEntry[]>({
  key: '@gavro:reflectionPlanHistory',
  initial: [],
  read: readReflections,
});

/** The theme and form of today's reflections, the same for all of a day. */
export async function planReflection(now: Date = new Date()): Promise<ReflectionPlan> {
  const known = await history.get();
  const entry = composeDay(known, dayKey(now));
  if (!known.includes(entry)) void history.set((days) => withDay(days, entry));
  return describeDay(known, entry, now);
}
