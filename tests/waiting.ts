import type { Page } from '@playwright/test';

/** The reminders of one kind that the device will call out: their keys, and in which minute each is due. */
export const waiting = (page: Page, kind: string): Promise<{ key: string; at: string }[]> =>
  page.evaluate(async (prefix) => {
    const asked = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const db = await asked(indexedDB.open('tolvex'));
    const kept = await asked(db.transaction('entries').objectStore('entries').get('@gavro:armedReminders'));
    db.close();
    const armed = Object.entries(JSON.parse(kept ?? '{}') as Record<string, { at?: number }>);
    const minute = (at?: number) =>
      at ? new Date(at).toLocaleString('sv', { dateStyle: 'short', timeStyle: 'short' }) : '';
    return armed
      .filter(([key]) => key.startsWith(prefix))
      .map(([key, { at }]) => ({ key, at: minute(at) }))
      .sort((a, b) => a.key.localeCompare(b.key));
  }, `${kind}/`);

/** The clock times of daily reminders. */
export const dailyTimes = async (page: Page, kind: string): Promise<string[]> =>
  (await waiting(page, kind)).map(({ key }) => key.slice(-5)).sort();
