import type { Page } from '@playwright/test';
import { kept } from './harness';

/** The scheduled reminders of one kind: their keys and the minute at which each is due. */
export async function waiting(page: Page, kind: string): Promise<{ key: string; at: string }[]> {
  const armed = ((await kept(page, '@gavro:armedReminders')) ?? {}) as Record<string, { at?: number }>;
  const own = Object.entries(armed).filter(([key]) => key.startsWith(`${kind}/`));
  // Formatted in the page, because it has the phone's time zone.
  const due = await page.evaluate(
    (times) =>
      times.map((at) =>
        at ? new Date(at).toLocaleString('sv', { dateStyle: 'short', timeStyle: 'short' }) : '',
      ),
    own.map(([, { at }]) => at),
  );
  return own.map(([key], index) => ({ key, at: due[index]! })).sort((a, b) => a.key.localeCompare(b.key));
}

/** The clock times at which the reminders of one kind come. */
export const dailyTimes = async (page: Page, kind: string): Promise<string[]> =>
  [...new Set((await waiting(page, kind)).map(({ at }) => at.slice(-5)))].sort();
