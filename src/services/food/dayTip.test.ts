import 'fake-indexeddb/auto';
import { afterEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { getLiaDayTip } from './dayTip';

afterEach(() => changeLang('es'));

test('the coach is asked once a day, signal and language', async () => {
  const coach = vi.fn(async () => ({ mensaje: ' Bebe agua ' }));
  const ask = (dateKey: string, flag = 'onTrack') => getLiaDayTip({ flags: { flag }, dateKey, coach });
  expect(await Promise.all([ask('2026-03-01'), ask('2026-03-01')])).toEqual([
    { text: 'Bebe agua' },
    { text: 'Bebe agua' },
  ]);
  await ask('2026-03-01');
  expect(coach).toHaveBeenCalledTimes(1);
  changeLang('en');
  await ask('2026-03-01');
  await ask('2026-03-01', 'plateau');
  expect(coach).toHaveBeenCalledTimes(3);
  changeLang('es');
  await ask('2026-03-02');
  await ask('2026-03-01');
  expect(coach, 'another day has taken the place of the first').toHaveBeenCalledTimes(5);
});

test('an empty or failed answer is not kept as the tip of the day', async () => {
  const coach = vi.fn().mockResolvedValueOnce({ mensaje: ' ' }).mockRejectedValueOnce(new Error('busy'));
  const ask = () => getLiaDayTip({ flags: { flag: 'onTrack' }, dateKey: '2026-04-01', coach });
  expect([await ask(), await ask()]).toEqual([null, null]);
  coach.mockResolvedValueOnce({ mensaje: 'Sal a andar' });
  expect(await ask()).toEqual({ text: 'Sal a andar' });
  expect(await getLiaDayTip({ flags: {}, dateKey: '2026-04-01', coach })).toBeNull();
});
