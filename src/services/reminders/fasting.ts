import { HOUR, readDate } from '#/core/days';
import { fastNotices, plannedFastHoursFor } from '#/rules/fasting/notices';
import type { FastingState } from '#/rules/fasting/record';
import { type Owner, withIdList } from './owners';

type Fasting = FastingState & { id: string };

/** What accompanies the fast that runs. When it ends or its start is moved, these go with it. */
export const runningFast: Owner<Fasting> = {
  wants(fasting) {
    const start = readDate(fasting.startedAt);
    if (!start) return [];
    // The event keeps its id when the user corrects the start, and so the fast keeps its words.
    const seed = fasting.log.findLast(({ type }) => type === 'fast')?.id ?? start.toISOString();
    return fastNotices(plannedFastHoursFor({ fasting }), seed).map(({ title, body, ...data }) => ({
      part: `${data.kind} ${data.h}`,
      when: new Date(start.getTime() + data.h * HOUR),
      about: title,
      request: { title, body, data },
    }));
  },
  withIds: (fasting, scheduled) => withIdList(fasting, 'notifIds', scheduled),
};
