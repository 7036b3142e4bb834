import { getLang } from '#/i18n/language';
import { watchAppPhase } from '#/platform/appState';
import { sweepMedicationNotices } from '#/services/notifications/medications';
import { registerPushToken, sweepRemoteOrphans } from '#/services/notifications/mirror';
import { notifPrefs } from '#/services/notifications/prefs';
import { cancel, listScheduled, setupNotificationHandler } from '#/services/notifications/schedule';
import { reminders } from '#/services/reminders/registry';
import type { Reminding } from '#/state/reminding';
import { type RunningApp, running } from '#/state/running';
import { slots } from '#/state/slots';

/** Waits until a record has stopped changing: one that is being edited changes many times. */
export const QUIET_MS = 1000;

/** From now on the reminders follow the records of these areas. The function that it returns ends that. */
export function followRecords(app: RunningApp, areas: readonly Reminding[]): () => void {
  const { store, state } = app;
  const leave = areas
    .flatMap(({ sources }) => Object.entries(sources(app)))
    .map(([name, source]) => reminders.register(name, source));
  const read = [...new Set(areas.flatMap(({ reads }) => reads))];

  let timer: ReturnType<typeof setTimeout> | undefined;
  const armNow = () => {
    clearTimeout(timer);
    timer = undefined;
    void reminders.arm();
  };
  const soon = () => {
    clearTimeout(timer);
    timer = setTimeout(armNow, QUIET_MS);
  };
  const look = () => [
    getLang(),
    notifPrefs.peek(),
    store.isLoaded(...read),
    ...read.map((name) => state[name]),
  ];
  let seen = look();
  const unsubscribe = store.keeper.subscribe(() => {
    const now = look();
    if (now.every((value, at) => Object.is(value, seen[at]))) return;
    seen = now;
    soon();
  });
  const stopPhases = watchAppPhase((phase) => {
    // Meanwhile the user may have travelled, or allowed notifications in the settings.
    if (phase === 'active') soon();
    // Whoever leaves right after typing a reminder counts on it, and a phone rests the timers of an app that is left.
    else if (timer !== undefined) armNow();
  });
  soon();
  return () => {
    clearTimeout(timer);
    for (const stop of [...leave, unsubscribe, stopPhases]) stop();
  };
}

let following: Promise<unknown> | null = null;

/** The same for this run of the app. It starts with the first call. */
export function followOwnRecords(): Promise<unknown> {
  following ??= (slots.reminding?.() ?? Promise.resolve([])).then((areas) => followRecords(running, areas));
  return following;
}

/** Called once, after the first screen. */
export async function startNotices(): Promise<void> {
  setupNotificationHandler();
  slots.cancelNotices = (ids) => {
    for (const id of ids) void cancel(id);
  };
  slots.sweepMedicationNotices = async (meds) => {
    // Before that, the reminders that are scheduled now aren't all known by their ids.
    await reminders.arm();
    await sweepMedicationNotices(meds, reminders.ids());
  };
  await followOwnRecords();
  void registerPushToken();
  // What was cancelled without a connection would still be sent, also when nothing else is scheduled any more.
  const stop = reminders.subscribe(async () => {
    stop();
    const scheduled = (await listScheduled()).map(({ id }) => id);
    void sweepRemoteOrphans('nat:', [...scheduled, ...reminders.ids()]);
  });
}
