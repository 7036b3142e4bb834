import { dayKey, HOUR, MINUTE, nextAt } from '#/core/days';
import { uid } from '#/core/ids';
import { recordOr } from '#/core/read';
import type {
  DeviceNotice,
  NoticeContent,
  NoticePermission,
  NoticeTrigger,
  ShownNotice,
} from './notifications';

export type { DeviceNotice, NoticeContent, NoticePermission, NoticeTrigger };

/**
 * A page can show notices, but isn't started for them: they come while the app is open in a tab, also a hidden one, and
 * are scheduled again when it is opened.
 */
export const REACHES_CLOSED_APP = false;

type Waiting = DeviceNotice & { content: NoticeContent; trigger: NoticeTrigger; due: number };

const waiting = new Map<string, Waiting>();
let timer: ReturnType<typeof setTimeout> | undefined;

type Tap = { notification: { request: { content: NoticeContent } } };
const tapListeners = new Set<(tap: Tap) => void>();

/** Tells of every notice that is clicked. Returns a function that stops it. */
export function onNoticeClick(listener: (tap: Tap) => void): () => void {
  tapListeners.add(listener);
  return () => void tapListeners.delete(listener);
}

const tapped = (content: NoticeContent) => {
  for (const listener of tapListeners) listener({ notification: { request: { content } } });
};

/** The notices that a window has shown, by their ids. */
const shown = new Map<string, { content: NoticeContent; at: number; close: () => void }>();

const isAble = () => typeof Notification !== 'undefined';

const ICON = '/favicon.ico';

// Also for a notice that the page has shown before it was loaded anew.
if (globalThis.navigator?.serviceWorker)
  navigator.serviceWorker.onmessage = ({ data }) => data?.tapped && tapped(data.tapped);

/**
 * Shows or reads the worker's notices, never both at once, in whichever window. Chromium forgets a notice that is still
 * being shown while they are read: it stays on the screen, but a tap on it does nothing, and the app can't take it away.
 */
const oneByOne = <Result>(act: () => Promise<Result>) => navigator.locks.request('notices', act);

/** Browsers on phones show notices only through a service worker. */
async function showByWorker({ id, content }: Waiting): Promise<void> {
  const { serviceWorker } = navigator;
  await serviceWorker.register('/notices.js');
  const worker = await serviceWorker.ready;
  await oneByOne(() =>
    worker.showNotification(content.title, { body: content.body, tag: id, icon: ICON, data: content }),
  );
}

function show(waiting: Waiting): void {
  const { id, content } = waiting;
  try {
    // Two windows of the app share the tag, and so show one notice.
    const notice = new Notification(content.title, { body: content.body, tag: id, icon: ICON });
    shown.set(id, { content, at: Date.now(), close: () => notice.close() });
    notice.onclose = () => void shown.delete(id);
    notice.onclick = () => {
      window.focus();
      notice.close();
      tapped(content);
    };
  } catch {
    showByWorker(waiting).catch((error) => console.warn('The browser did not show a notice', error));
  }
}

const dueAt = (trigger: NoticeTrigger, now = Date.now()): number => {
  if ('at' in trigger) return trigger.at;
  if ('seconds' in trigger) return now + trigger.seconds * 1000;
  return nextAt(trigger.hour, trigger.minute, new Date(now), trigger.weekday).getTime();
};

/** One timer for all. It looks at the clock every minute, because timers stop while a laptop sleeps. */
function awaitNext(): void {
  clearTimeout(timer);
  if (!waiting.size) return;
  const next = Math.min(...[...waiting.values()].map(({ due }) => due));
  timer = setTimeout(showDue, Math.min(MINUTE, Math.max(0, next - Date.now())));
}

/** After the laptop has slept, today's notices are still shown, older ones only if they are less than an hour late. */
const isTimely = (due: Date): boolean => due.getTime() > Date.now() - HOUR || dayKey(due) === dayKey();

function showDue(): void {
  for (const notice of [...waiting.values()]) {
    if (notice.due > Date.now()) continue;
    const due = new Date(notice.due);
    if ('hour' in notice.trigger) {
      notice.due = dueAt(notice.trigger);
      // While the laptop slept it may have been due several times.
      due.setTime(notice.due);
      due.setDate(due.getDate() - (notice.trigger.weekday === undefined ? 1 : 7));
    } else waiting.delete(notice.id);
    if (isTimely(due)) show(notice);
  }
  awaitNext();
}

// What came due while the laptop slept is shown as soon as somebody looks.
if (typeof document !== 'undefined') {
  document.addEventListener('visibilitychange', showDue);
  window.addEventListener('focus', showDue);
}

const STATUS = { granted: 'granted', denied: 'denied', default: 'undetermined' } as const;

const permission = (state: NotificationPermission): NoticePermission => ({
  status: STATUS[state],
  canAskAgain: state === 'default',
});

export const noticePermission = async (): Promise<NoticePermission> =>
  permission(isAble() ? Notification.permission : 'denied');

export const askForNotices = async (): Promise<NoticePermission> =>
  permission(isAble() ? await Notification.requestPermission() : 'denied');

export async function createChannel(_id: string, _name: string, _as?: { isAlarm?: boolean }): Promise<void> {}
export async function deleteChannel(_id: string): Promise<void> {}

export async function scheduleNotice(
  id: string | undefined,
  content: NoticeContent,
  trigger: NoticeTrigger,
  _channel: string,
): Promise<string> {
  const notice = { id: id ?? uid(), content, trigger, due: dueAt(trigger) };
  waiting.set(notice.id, notice);
  awaitNext();
  return notice.id;
}

export async function cancelNotice(id: string): Promise<void> {
  waiting.delete(id);
  awaitNext();
}

export async function cancelAllNotices(): Promise<void> {
  waiting.clear();
  awaitNext();
}

/** Without those that a service worker shows, on phones: they don't tell when they came. */
export const shownNotices = async (): Promise<ShownNotice[]> =>
  [...shown.values()].map(({ content, at }) => ({ data: content.data, at }));

/** Takes notices that are showing off the screen, if what they carry is meant. */
export async function dismissNotices(isMeant: (data: Record<string, unknown>) => boolean): Promise<void> {
  for (const { content, close } of [...shown.values()]) if (isMeant(content.data)) close();
  const worker = await navigator.serviceWorker?.getRegistration();
  if (!worker) return;
  for (const notice of await oneByOne(() => worker.getNotifications()))
    if (isMeant(recordOr(recordOr(notice.data).data))) notice.close();
}

/** Callers may cancel notices whose time has passed, so those are shown before the list is given out. */
export async function scheduledNotices(): Promise<DeviceNotice[]> {
  showDue();
  return [...waiting.values()];
}

/** A browser gives no address to a page without a push service of its own. */
export const pushToken = async (): Promise<string> => '';
