import type { Page } from '@playwright/test';

/** The reminders that the device will call out, by the keys that an area gives them ("meds", "subscriptions"). */
export const armed = (page: Page, area: string): Promise<string[]> =>
  page.evaluate(async (start) => {
    const asked = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const db = await asked(indexedDB.open('tolvex'));
    const kept = await asked(db.transaction('entries').objectStore('entries').get('@gavro:armedReminders'));
    db.close();
    return Object.keys(JSON.parse(kept ?? '{}')).filter((key) => key.startsWith(start));
  }, `${area}/`);
