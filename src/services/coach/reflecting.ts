import { createCell } from '#/core/cell';
import type { DayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { fieldsOf, isRecord, readNumber, textOr } from '#/core/read';
import { createStored } from '#/storage/stored';
import { getTodayReflections } from './dailyCoach';

/** Tells other windows and later starts of the app that a reflection is being made. */
export type ReflectionFlag = { startedAt: number; dayKey: DayKey; aliveAt?: number };

const alive = fieldsOf<{ aliveAt?: number }>({ aliveAt: readNumber });

export const reflectionFlag = createStored<ReflectionFlag | null>({
  key: 'reflectionJob.inFlight',
  initial: null,
  read: (stored) =>
    isRecord(stored) && typeof stored.startedAt === 'number'
      ? { ...alive(stored), startedAt: stored.startedAt, dayKey: textOr(stored.dayKey) }
      : null,
});

/** While a reflection is being made its flag is renewed this often; one that is older than 90 s was left by a closed app. */
export const RENEW_MS = 30_000;
const LOST_MS = 90_000;

export const isAlive = ({ startedAt, aliveAt = startedAt }: ReflectionFlag, now: number): boolean =>
  Math.abs(now - aliveAt) < LOST_MS;

/** Whose reflection is being made: ours, or that of another window. */
export const reflecting = createCell<'nobody' | 'us' | 'others'>('nobody');

/** Looks after what another window, or an earlier run of the app, has begun. Answers whether a reflection is being made. */
export async function reconcileReflectionJob(): Promise<boolean> {
  if (reflecting.peek() === 'us') return true;
  const known = await reflectionFlag.get();
  const [latest] = known ? await getTodayReflections() : [];
  const isRunning = known !== null && isAlive(known, Date.now()) && !(latest && latest.ts >= known.startedAt);
  if (known && !isRunning) {
    await reflectionFlag.set((later) => (later?.startedAt === known.startedAt ? null : later));
  }
  if (reflecting.peek() === 'us') return true;
  reflecting.set(isRunning ? 'others' : 'nobody');
  if (isRunning) setTimeout(() => void reconcileReflectionJob().catch(noteFailure), RENEW_MS);
  return isRunning;
}
