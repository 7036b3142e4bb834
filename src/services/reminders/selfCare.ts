import { t } from '#/i18n/t';
import type { SelfCareStep } from '#/rules/habits/record';
import { careDay, isCareDone } from '#/rules/habits/selfCare';
import { dailyTime, getNotifPrefs } from '#/services/notifications/prefs';
import { createStored } from '#/storage/stored';
import { keyed, repeated } from './owners';
import type { ReminderRequest, ReminderSource } from './registry';

/**
 * Whether the user has asked for the daily reminder of self-care: "true" or "false". The category in the settings is on
 * for everybody from the start, so it can't tell.
 */
export const selfCareWanted = createStored<string | null>({
  key: '@gavro:selfcareReminderEnabled',
  initial: null,
  bare: true,
  read: String,
});

const selfCareReminderId = createStored<string | null>({
  key: '@gavro:selfcareReminderId',
  initial: null,
  bare: true,
  read: String,
});

/** Daily, until the day's routines are done. `read` answers null until their steps have been read. */
export const selfCareReminder = (read: () => readonly SelfCareStep[] | null): ReminderSource => ({
  async wishes(now) {
    const prefs = await getNotifPrefs();
    const isWanted = prefs.selfcareDaily && (await selfCareWanted.get()) === 'true';
    const request: ReminderRequest = {
      title: t('selfCare.notice.title'),
      body: t('selfCare.notice.body'),
      data: { kind: 'wellness-nudge', userChosen: true, opens: 'SelfCare' },
    };
    const steps = read();
    if (!steps) return null;
    const isDone = (next: Date) => isCareDone(steps, careDay(next));
    const times = isWanted ? repeated(dailyTime(prefs, 'selfcareDaily'), { isDone, now }) : [];
    return keyed(times.map((time) => ({ ...time, about: request.title, request })));
  },
  keep: ([first]) => selfCareReminderId.set(first?.[1] ?? null),
});
