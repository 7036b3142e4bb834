import { addDays, at, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { allowReminders } from '#/services/reminders/allow';
import { moodReminderTime } from '#/services/reminders/mood';
import { reminders } from '#/services/reminders/registry';
import { addReminder } from '#/state/actions/reminders';
import type { AppState } from '#/state/running';

/** The times of the daily reminders. */
const TIMES = { sleep: '09:00', habits: '20:00', journal: '21:30' } as const;

/**
 * Turns on the selected reminders. The mood has a setting of its own. The others become daily reminders in the
 * list of reminders. Medications aren't handled here, because each has its own times.
 */
export async function turnOnReminders(app: AppState, wanted: readonly string[]): Promise<void> {
  const mood = await moodReminderTime.get();
  const isMoodNew = wanted.includes('mood') && !mood.isOn;
  const idOf = (kind: string) => `wellness-${kind}`;
  const missing = (['sleep', 'habits', 'journal'] as const).filter(
    (kind) => wanted.includes(kind) && !app.reminders.some(({ id }) => id === idOf(kind)),
  );
  if (!isMoodNew && !missing.length) return;
  if (!(await allowReminders(t(isMoodNew ? 'mood.reminder.reason' : 'wellness.remind.reason')))) return;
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
