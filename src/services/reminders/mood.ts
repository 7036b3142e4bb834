import { dayKey } from '#/core/days';
import { clamp, isRecord, numberOr } from '#/core/read';
import { t } from '#/i18n/t';
import type { MoodEntry } from '#/rules/mood/record';
import { createStored } from '#/storage/stored';
import { keyed, repeated } from './owners';
import type { ClockTime, ReminderRequest, ReminderSource } from './registry';

/** When the user wants to be asked how they are. */
export const moodReminderTime = createStored<ClockTime & { isOn: boolean }>({
  key: '@gavro:moodReminder',
  initial: { isOn: false, hour: 20, minute: 30 },
  read: (stored) => {
    const { isOn, hour, minute } = isRecord(stored) ? stored : {};
    return {
      isOn: isOn === true,
      hour: clamp(numberOr(hour, 20), 0, 23),
      minute: clamp(numberOr(minute, 30), 0, 59),
    };
  },
});

/** Asks every day, but not who has told it already. `read` answers null until the moods have been read. */
export const moodReminder = (read: () => readonly MoodEntry[] | null): ReminderSource => ({
  async wishes(now) {
    const { isOn, ...clock } = await moodReminderTime.get();
    const moods = read();
    if (!moods) return null;
    const request: ReminderRequest = {
      title: t('mood.ask'),
      body: t('mood.reminder.body'),
      data: { kind: 'mood', opens: 'Mood' },
    };
    const isDone = (next: Date) =>
      moods.some(({ date, score }) => date === dayKey(next) && score !== undefined);
    const times = isOn ? repeated(clock, { isDone, now }) : [];
    return keyed(times.map((time) => ({ ...time, about: request.title, request })));
  },
});
