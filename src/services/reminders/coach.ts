import { t } from '#/i18n/t';
import { dailyCoach } from '#/services/coach/dailyCoach';
import type { ReminderSource } from './registry';

const KEY = 'daily';

/** The coach's daily reminder, or wake-up alarm. */
export const coachCall: ReminderSource = {
  async wishes() {
    const { enabled, alarm, hour, minute } = await dailyCoach.get();
    if (!enabled) return [];
    // An alarm later in the day wakes nobody up.
    const wakes = alarm && hour < 12;
    const title = t(wakes ? 'coach.settings.wakeTitle' : 'coach.settings.callTitle');
    const body = t(wakes ? 'coach.settings.wakeBody' : 'coach.settings.callBody');
    const data = {
      kind: alarm ? 'daily-coach-alarm' : 'daily-coach',
      userChosen: true,
      opens: 'DailyCoach',
    } as const;
    return [
      {
        key: KEY,
        about: t('coach.settings.callTitle'),
        when: { hour, minute },
        alarm,
        request: { title, body, data },
      },
    ];
  },
  keep(ids) {
    const notifId = ids.get(KEY) ?? null;
    return dailyCoach.set((state) => (state.notifId === notifId ? state : { ...state, notifId }));
  },
};
