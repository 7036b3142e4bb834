import { type DayKey, dayKey } from '#/core/days';
import { readList, readText, recordOr, textOr } from '#/core/read';
import { readCleaningTask } from '#/rules/household/chore';
import type { CleaningTask } from '#/rules/household/record';
import type { Tick } from '#/rules/household/sharedPlan';
import { createStored } from '#/storage/stored';

/** The token of the plan that this phone shares; null while it shares none. */
export const sharedToken = createStored<string | null>({
  key: '@gavro:cleaning:sharedToken',
  initial: null,
  bare: true,
  read: (stored) => readText(stored),
});

/** The chores of that plan as this phone sent them last. */
export const sentPlan = createStored<{ token: string; text: string } | null>({
  key: '@gavro:cleaning:sentPlan',
  initial: null,
  read: (stored) => {
    const { token, text } = recordOr(stored);
    return typeof token === 'string' && typeof text === 'string' ? { token, text } : null;
  },
});

/** The token of somebody else's plan that was opened here last, so that it is found again without its link. */
export const joinedPlan = createStored<string | null>({
  key: '@gavro:cleaning:joinedPlan',
  initial: null,
  bare: true,
  read: (stored) => readText(stored),
});

/** The chores of that plan as they were read last: who has been given some is reminded of them. */
export const joinedChores = createStored<{ readOn: DayKey; chores: CleaningTask[] } | null>({
  key: '@gavro:cleaning:joinedChores',
  initial: null,
  read: (stored) => {
    const { readOn, chores } = recordOr(stored);
    return { readOn: textOr(readOn), chores: readList(chores, readCleaningTask) };
  },
});

/** Ticks on that plan that were made without a connection, the last one of each chore. */
export const waitingTicks = createStored<{ id: string; tick: Tick }[]>({
  key: '@gavro:cleaning:ticks',
  initial: [],
  read: (stored) =>
    readList(stored, ({ id, tick }) => {
      const { done, done_by, done_at, changed_at } = recordOr(tick);
      return readText(id) && readText(changed_at)
        ? {
            id: textOr(id),
            tick: {
              done: done === true,
              done_by: readText(done_by),
              done_at: readText(done_at),
              changed_at: textOr(changed_at),
            },
          }
        : null;
    }),
});

/** Null where the plan has ended. */
export async function keepJoined(chores: CleaningTask[] | null): Promise<void> {
  await joinedChores.set(chores && { readOn: dayKey(), chores });
}

export const getSharedToken = (): Promise<string | null> => sharedToken.get();
