import { withPatch } from '#/core/lists';
import { tickChore } from '#/rules/household/cleaningState';
import type { Live } from '../store';

export const toggleChore = (app: Live, id: string, now: Date = new Date()): void =>
  app.setCleaning((chores) => withPatch(chores, id, (chore) => tickChore(chore, now)));
