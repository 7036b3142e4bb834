import { expect, test, vi } from 'vitest';

test('what came due while the laptop slept is shown when somebody looks, unless it is yesterday’s', async () => {
  vi.useFakeTimers({ now: new Date('2026-05-12T11:00') });
  const page = new EventTarget();
  vi.stubGlobal('document', page);
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('navigator', {});
  const shown: string[] = [];
  const closed: string[] = [];
  const show = class {
    constructor(private readonly title: string) {
      shown.push(title);
    }
    close() {
      closed.push(this.title);
    }
  };
  vi.stubGlobal('Notification', show);
  const { dismissNotices, scheduledNotices, scheduleNotice } = await import('./notifications');
  const plan = (title: string, trigger: Parameters<typeof scheduleNotice>[2]) =>
    scheduleNotice(title, { title, body: '', data: { about: title } }, trigger, '');
  await plan('Dentista', { at: new Date('2026-05-12T12:00').getTime() });
  await plan('Cena', { at: new Date('2026-05-12T21:00').getTime() });
  await plan('Pastilla de la mañana', { hour: 8, minute: 0 });
  await plan('Pastilla de la tarde', { hour: 15, minute: 30 });
  const lookAt = (time: string) => {
    vi.setSystemTime(new Date(time));
    page.dispatchEvent(new Event('visibilitychange'));
    return shown.splice(0);
  };
  expect(lookAt('2026-05-12T16:00')).toEqual(['Dentista', 'Pastilla de la tarde']);
  expect(lookAt('2026-05-14T08:30')).toEqual(['Pastilla de la mañana']);
  await dismissNotices(({ about }) => about === 'Pastilla de la tarde');
  expect(closed).toEqual(['Pastilla de la tarde']);
  expect((await scheduledNotices()).map(({ id }) => id)).toEqual([
    'Pastilla de la mañana',
    'Pastilla de la tarde',
  ]);
  // Midnight alone makes nothing old.
  await plan('Tren', { at: new Date('2026-05-14T23:50').getTime() });
  expect(lookAt('2026-05-15T00:10')).toEqual(['Tren']);
  vi.unstubAllGlobals();
});
