import { instead, noteFailure } from '#/core/failure';
import { measured } from '#/rules/health/day';
import { mergeHistory, readingFromLive, upsertDay } from '#/rules/health/history';
import { mergeHealthWeight, newHCSessions } from '#/rules/health/imports';
import type { HealthReading } from '#/rules/health/record';
import { saveSession } from '#/rules/training/session';
import { slots } from '../slots';
import type { Live } from '../store';

/** What the phone's health store knows. None of these ever throws. */
export function healthActions(live: Live) {
  const mayRead = async () => {
    const store = slots.health;
    return store && (await store.available()) && (await store.hasAnyPermission()) ? store : null;
  };

  return {
    healthAvailable: async (): Promise<boolean> => {
      try {
        return (await slots.health?.available()) ?? false;
      } catch (error) {
        noteFailure(error);
        return false;
      }
    },

    async refreshHealth(): Promise<HealthReading | null> {
      try {
        const store = await mayRead();
        const reading = await store?.readToday();
        if (!store || !reading) return null;
        live.setHealthLive(reading);
        live.setHealthDaily((days) => upsertDay(days, readingFromLive(reading)));
        const atMs = [reading.weightAt, reading.at].map(measured).find(Boolean);
        live.setBody((body) => {
          const { log, inserted } = mergeHealthWeight(body.weightLog, reading.weightKg, { atMs });
          return inserted ? { ...body, weightLog: log } : body;
        });
        // Without the day's exercise the rest of the reading is still worth having.
        const sessions = await store.readSessions().catch(instead([]));
        live.setWorkoutLog((log) => newHCSessions(log, sessions).reduce(saveSession, log));
        return reading;
      } catch (error) {
        console.warn('The health store could not be read', error);
        return null;
      }
    },

    async backfillHealth(): Promise<void> {
      try {
        const store = await mayRead();
        const history = await store?.readHistory();
        if (store && history) live.setHealthDaily((days) => mergeHistory(days, history));
      } catch (error) {
        console.warn('The health history could not be read', error);
      }
    },
  };
}
