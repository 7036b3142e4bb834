import { readText } from '#/core/read';
import { createStored } from '#/storage/stored';

/** The token of the plan that this phone shares; null while it shares none. */
export const sharedToken = createStored<string | null>({
  key: '@gavro:cleaning:sharedToken',
  initial: null,
  bare: true,
  read: (stored) => readText(stored),
});

export const getSharedToken = (): Promise<string | null> => sharedToken.get();
