import { addDays, at, dayKey } from '#/core/days';
import { textList } from '#/core/read';
import { t } from '#/i18n/t';
import { allowReminders } from '#/services/reminders/allow';
import { moodReminderTime } from '#/services/reminders/mood';
import { reminders } from '#/services/reminders/registry';
import { addReminder } from '#/state/actions/reminders';
import { running } from '#/state/running';

/** When somebody is asked for last night, and for the day. */
const TIMES = { sleep: '09:00', journal: '21:30' } as const;

/**
 * Switches on what somebody wants to be reminded of: the mood by its own switch, night and journal as daily reminders
 * that stand among the others. Medicines and habits have their times on each of them.
 */
export async function remindOf(chosen: unknown): Promise<void> {
  const app = running.state;
  const wanted = textList(chosen);
  const mood = await moodReminderTime.get();
  const isMoodNew = wanted.includes('mood') && !mood.isOn;
  const idOf = (kind: string) => `wellness-${kind}`;
  const missing = (['sleep', 'journal'] as const).filter(
    (kind) => wanted.includes(kind) && !app.reminders.some(({ id }) => id === idOf(kind)),
  );
  if (!isMoodNew && !missing.length) return;
  if (!(await allowReminders(t('mood.reminder.reason')))) return;
  if (isMoodNew) {
    await moodReminderTime.set((time) => ({ ...time, isOn: true }));
    await reminders.arm();
  }
  for (const kind of missing) {
    const next = [dayKey(), addDays(dayKey(), 1)].map((day) => at(day, TIMES[kind])!);
    const first = next.find((moment) => moment > new Date())!;
    addReminder(app, {
      id: idOf(kind),
      kind: 'reminder',
      repeat: 'daily',
      title: t(`wellness.remind.${kind}`),
      dateISO: first.toISOString(),
    });
  }
}
