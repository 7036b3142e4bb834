import { type DayKey, dayKey } from '#/core/days';
import { readList, readText, recordOr, textOr } from '#/core/read';
import { readCleaningTask } from '#/rules/household/chore';
import type { CleaningTask } from '#/rules/household/record';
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

/** Null where the plan has ended. */
export async function keepJoined(chores: CleaningTask[] | null): Promise<void> {
  await joinedChores.set(chores && { readOn: dayKey(), chores });
}

export const getSharedToken = (): Promise<string | null> => sharedToken.get();
