import type { Page } from '@playwright/test';
import type { AgendaEvent } from '#/rules/agenda/record';
import { expect, journey } from './harness';

const event = (fields: Partial<AgendaEvent>): AgendaEvent => ({
  ...{ id: 'e', title: 'Dentista', category: 'medical', date: '2026-05-12T09:50', location: '', notes: '' },
  ...fields,
});

const ALLOWED = { context: { permissions: ['notifications'] } };

/** What the browser shows, in words. It shows it outside the page, where nobody can look. */
async function shown(page: Page): Promise<string[]> {
  return page.evaluate(() => (window as unknown as { shown: string[] }).shown);
}

async function watchNotices(page: Page) {
  await page.evaluate(() => {
    const all: string[] = [];
    const shownBy = class {
      static permission = 'granted';
      constructor(title: string, { body }: { body: string }) {
        all.push(`${title}: ${body}`);
      }
      close() {}
    };
    Object.assign(window, { shown: all, Notification: shownBy });
  });
}

journey(
  'an appointment is called out when it begins, and not once all is silent',
  async ({ open, picture }) => {
    const later = event({ id: 'f', title: 'Yoga', date: '2026-05-12T10:30' });
    const page = await open({
      route: '/NotificationSettings',
      state: { agenda: [event({}), later] },
      ...ALLOWED,
    });
    await watchNotices(page);
    await expect(page.getByText('El siguiente, a las 09:50: Dentista')).toBeVisible();
    await picture(page, 'notices');
    await page.clock.runFor('10:00');
    await expect.poll(() => shown(page)).toEqual(['En tu agenda: Dentista · 09:50']);

    await page.getByRole('switch', { name: /^Todos los avisos/ }).click();
    await page.getByRole('button', { name: 'Apagar todo' }).click();
    await expect(page.getByText('Todo en silencio')).toBeVisible();
    await page.clock.runFor('59:00');
    expect(await shown(page)).toHaveLength(1);
  },
);
