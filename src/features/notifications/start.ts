import { noteFailure } from '#/core/failure';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { watchAppPhase } from '#/platform/appState';
import { dismissNotices, REACHES_CLOSED_APP } from '#/platform/notifications';
import { isHelping } from '#/services/crisisHelp';
import { sweepMedicationNotices } from '#/services/notifications/medications';
import { registerPushToken, sweepRemoteOrphans } from '#/services/notifications/mirror';
import { notifPrefs } from '#/services/notifications/prefs';
import { listScheduled, setupNotificationHandler } from '#/services/notifications/schedule';
import { optionSheetSlot } from '#/services/optionSheet';
import { reminders } from '#/services/reminders/registry';
import { afterToasts } from '#/services/toast';
import type { Reminding } from '#/state/reminding';
import { type RunningApp, running } from '#/state/running';
import { slots } from '#/state/slots';
import { mayRemind } from '#/ui/mayRemind';

/**
 * The reminders are updated when a record hasn't changed for this time, because it changes many times while it is
 * edited.
 */
export const QUIET_MS = 1000;

/**
 * Asks for the permission as soon as something has a reminder, whoever has added it: a form, the assistant, a restore.
 * The question waits until the messages are read, and takes no other's place.
 */
async function askForReminders(): Promise<void> {
  if (!reminders.isUnasked()) return;
  await afterToasts();
  if (isHelping.peek() || optionSheetSlot.isOpen()) return;
  await mayRemind(t(REACHES_CLOSED_APP ? 'notifications.prime.all' : 'notifications.reliable.browserWhy'));
}

/** Updates the reminders whenever the records of these areas change. Returns a function that stops this. */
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
    reminders.arm().then(askForReminders).catch(noteFailure);
  };
  const soon = () => {
    clearTimeout(timer);
    timer = setTimeout(armNow, QUIET_MS);
  };
  const look = () => [
    getLang(),
    notifPrefs.peek(),
    store.isLoaded(...read),
    // What was told to Therapy limits somebody, too, and belongs to no collection.
    state.limits,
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
    // The time zone or the permission for notifications may have changed meanwhile.
    if (phase === 'active') soon();
    // If the user leaves the app right after adding a reminder, it must be scheduled at once, because phones stop the
    // timers of apps in the background.
    else if (timer !== undefined) armNow();
  });
  soon();
  return () => {
    clearTimeout(timer);
    for (const stop of [...leave, unsubscribe, stopPhases]) stop();
  };
}

let following: Promise<unknown> | null = null;

/** The same for the running app. Only the first call starts it. */
export function followOwnRecords(): Promise<unknown> {
  following ??= (slots.reminding?.() ?? Promise.resolve([])).then((areas) => followRecords(running, areas));
  return following;
}

/** Called once, after the first screen is visible. */
export async function startNotices(): Promise<void> {
  setupNotificationHandler();
  // After the tap that has done it was answered: browsers take a moment to say what they show.
  slots.dismissNotices = (isMeant) => void setTimeout(() => dismissNotices(isMeant).catch(noteFailure));
  slots.sweepMedicationNotices = async (meds) => {
    // Before this, not all ids of the current reminders are known.
    await reminders.arm();
    await sweepMedicationNotices(meds, reminders.ids());
  };
  await followOwnRecords();
  void registerPushToken();
  // Reminders that were cancelled without a connection would still be sent by the server, so they are removed there.
  const stop = reminders.subscribe(async () => {
    stop();
    const scheduled = (await listScheduled()).map(({ id }) => id);
    void sweepRemoteOrphans('nat:', [...scheduled, ...reminders.ids()]);
  });
}
