import { attempt, isRecord } from '#/core/read';
import { handleUncaught } from '#/platform/uncaught';
import { isProxyConfigured, proxyPost } from './proxy';

export type ErrorReport = {
  message: string;
  stack: string;
  context: string;
  fatal: boolean;
  deviceId: string;
  appVersion: string;
  platform: 'android';
  lang: string;
};

const EMAIL = /[A-Za-z0-9._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,}/g;
const NUMBER = /\d[\d ().-]{6,}\d/g;

/** Takes out what could tell who the user is. Addresses go first, so that no number is cut out of one. */
export const scrub = (value: unknown): string =>
  String(value ?? '')
    .replace(EMAIL, '[email]')
    .replace(NUMBER, '[number]');

const REPEAT_MS = 15_000;
const MOST_KNOWN = 50;
const KEPT = 30;
const sent = new Map<string, number>();

/** Whether the same report left less than 15 s ago: an error in a loop is told once. */
function isRepeat(key: string): boolean {
  const now = Date.now();
  if (now - (sent.get(key) ?? 0) < REPEAT_MS) return true;
  sent.set(key, now);
  if (sent.size > MOST_KNOWN) {
    for (const old of [...sent.keys()].slice(0, sent.size - KEPT)) sent.delete(old);
  }
  return false;
}

/** Tells the app's makers of an error. Never fails; answers whether the report arrived. */
export async function logError(
  error: { message?: unknown; stack?: unknown; context?: unknown; fatal?: unknown } | null = {},
): Promise<boolean> {
  try {
    if (!isProxyConfigured()) return false;
    const { message, stack, context, fatal } = error ?? {};
    const said = scrub(message || 'Error').slice(0, 500);
    const where = scrub(context).slice(0, 600);
    if (isRepeat(`${where}|${said.slice(0, 120)}`)) return false;
    const report = await proxyPost(
      '/error',
      ({ deviceId, appVersion, lang }): ErrorReport => ({
        message: said,
        stack: scrub(stack).slice(0, 12_000),
        context: where,
        fatal: Boolean(fatal),
        deviceId,
        appVersion,
        platform: 'android',
        lang,
      }),
    );
    return report.ok || report.reason === 'unreadable';
  } catch {
    return false;
  }
}

/** The words of whatever was thrown. */
export const messageOf = (error: unknown): string =>
  (isRecord(error) || error instanceof Error) && error.message ? String(error.message) : String(error);

export const stackOf = (error: unknown): string =>
  error instanceof Error || isRecord(error) ? String(error.stack ?? '') : '';

let isInstalled = false;

/** Reports errors that no code has caught. Earlier handlers are still called. */
export function initErrorLogging(): void {
  if (isInstalled) return;
  isInstalled = true;
  attempt(
    () =>
      handleUncaught((error, fatal) => {
        void logError({ message: messageOf(error), stack: stackOf(error), context: 'global-handler', fatal });
      }),
    () => undefined,
  );
}
