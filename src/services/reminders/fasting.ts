import { HOUR, readDate } from '#/core/days';
import { t } from '#/i18n/t';
import { fastNotices, plannedFastHoursFor } from '#/rules/fasting/notices';
import type { FastingState } from '#/rules/fasting/record';
import { type EatingWindow, formatHHMM } from '#/rules/fasting/window';
import { firstId, type Owner, withId, withIdList } from './owners';

type Fasting = FastingState & { id: string };

/**
 * The notices of the running fast: they go or move with it. Somebody who shouldn't fast gets none, since they encourage
 * to hold out.
 */
export const runningFast = (isSafe: () => boolean): Owner<Fasting> => ({
  wants(fasting) {
    const start = readDate(fasting.startedAt);
    if (!start || !isSafe()) return [];
    // The words are chosen by the id of the start event, which stays when the user corrects the start.
    const seed = fasting.log.findLast(({ type }) => type === 'fast')?.id ?? start.toISOString();
    return fastNotices(plannedFastHoursFor({ fasting }), seed).map(({ title, body, ...data }) => ({
      part: `${data.kind} ${data.h}`,
      when: new Date(start.getTime() + data.h * HOUR),
      about: title,
      request: { title, body, data },
    }));
  },
  withIds: (fasting, scheduled) => withIdList(fasting, 'notifIds', scheduled),
});

/** Time for a last light meal. */
const BEFORE_CLOSING = 15;
const DAY = 24 * 60;

/** A daily notice before the eating window closes. */
export const eatingWindow = (windowOf: (fasting: FastingState) => EatingWindow | null): Owner<Fasting> => ({
  wants(fasting) {
    const window = windowOf(fasting);
    if (!window) return [];
    const minute = (window.eatEnd - BEFORE_CLOSING + DAY) % DAY;
    const title = t('notif.fasting.window.title');
    const body = t('notif.fasting.window.body', { time: formatHHMM(window.eatEnd) });
    return [
      {
        when: { hour: Math.floor(minute / 60), minute: minute % 60 },
        about: title,
        request: { title, body, data: { kind: 'fasting-window' } },
      },
    ];
  },
  withIds: (fasting, scheduled) => withId(fasting, 'windowNotifId', firstId(scheduled)),
});
