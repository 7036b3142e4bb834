/*
 * Runs followRecords against a real app state and an IndexedDB in memory, and checks when the user
 * is asked for permission and when reminders get scheduled. The phases of the app are replaced by
 * a set of listeners, so each test can send the app to the background itself.
 */
import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import type { AppPhase } from '#/platform/appState';
import { normalizeReminder } from '#/rules/agenda/record';
import { listScheduled } from '#/services/notifications/schedule';
import { optionSheetSlot } from '#/services/optionSheet';
import { reminders } from '#/services/reminders/registry';
import { ownReminders } from '#/services/reminders/time';
import { type Reminding, remindOfEach } from '#/state/reminding';
import { createRunningApp } from '#/state/running';
import { followRecords, QUIET_MS } from './start';

const reminding: Reminding = {
  reads: ['reminders'],
  sources: (app) => ({ reminders: remindOfEach(app, 'reminders', ownReminders) }),
};

/**
 * vi.mock is moved above the imports, so the set it uses must be created by vi.hoisted.
 */
const phases = vi.hoisted(() => new Set<(phase: AppPhase) => void>());
vi.mock('#/platform/appState', () => ({
  watchAppPhase(listener: (phase: AppPhase) => void) {
    phases.add(listener);
    return () => phases.delete(listener);
  },
}));

test('who adds the first reminder is asked once whether notices may come', async () => {
  // The permission stays 'default' throughout, so a granted permission can't be the reason why the
  // second reminder brings no further question.
  const browser = { permission: 'default', requestPermission: vi.fn(async () => 'default') };
  vi.stubGlobal('Notification', browser);
  const asked = vi.fn();
  const leave = optionSheetSlot.host(({ title, message }, answer) => {
    asked(title, message);
    answer('cancelled');
  });
  const app = createRunningApp();
  await app.store.load();
  const stop = followRecords(app, [reminding]);
  // Going to the background arms the reminders at once if a timer is waiting, which saves the test
  // the wait of QUIET_MS.
  const leaveApp = () => {
    for (const phase of phases) phase('background');
    return reminders.arm();
  };
  await leaveApp();
  // Without any reminder there is nothing to ask for.
  expect(asked).not.toHaveBeenCalled();
  for (const title of ['Sacar el pastel', 'Llamar']) {
    const dateISO = new Date(Date.now() + 3_600_000).toISOString();
    const added = normalizeReminder({ title, dateISO })!;
    app.state.setReminders((all) => [...all, added]);
    await leaveApp();
    await vi.waitFor(() =>
      expect(asked).toHaveBeenCalledWith('¿Te aviso?', expect.stringContaining('con la página abierta')),
    );
  }
  expect(asked).toHaveBeenCalledOnce();
  app.state.setReminders([]);
  leave();
  stop();
});

test('a reminder added right before leaving the app is scheduled although timers stop, and its text follows the language', async () => {
  vi.stubGlobal('Notification', { permission: 'granted' });
  const app = createRunningApp();
  await app.store.load();
  const stop = followRecords(app, [reminding]);
  for (const phase of phases) phase('background');
  // Starts from an empty schedule, so the one entry found later must be the new reminder.
  await vi.waitFor(async () => expect(await listScheduled()).toEqual([]));

  // The timer never fires from here on, because a phone stops timers when the user leaves the app.
  const { setTimeout } = globalThis;
  // Swallows only the timers of QUIET_MS, and others still run. The 0 it returns isn't undefined,
  // so followRecords still sees a waiting timer when the app is left.
  vi.stubGlobal('setTimeout', (run: () => void, ms?: number) => (ms === QUIET_MS ? 0 : setTimeout(run, ms)));
  const dateISO = new Date(Date.now() + 3_600_000).toISOString();
  app.state.setReminders([normalizeReminder({ title: 'Sacar el pastel', dateISO })!]);
  for (const phase of phases) phase('background');
  await vi.waitFor(async () => expect(await listScheduled()).toHaveLength(1));
  vi.stubGlobal('setTimeout', setTimeout);

  changeLang('en');
  // No record has changed here. Telling the subscribers makes followRecords compare again, and it
  // finds the new language.
  app.store.keeper.tell();
  const inEnglish = [{ content: { title: 'Reminder' } }];
  // The timer works again and takes 1000 ms, so the wait must be longer than that.
  await vi.waitFor(async () => expect(await listScheduled()).toMatchObject(inEnglish), { timeout: 2000 });
  stop();
});
