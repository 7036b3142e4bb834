import { expect, test, vi } from 'vitest';
import { navigationRef, open, openWaiting, openWhenReady } from './navigation';

test('an event that comes before the navigator waits for it, and one told twice opens once', () => {
  vi.useFakeTimers();
  const isReady = vi.spyOn(navigationRef, 'isReady').mockReturnValue(false);
  const opened = vi.spyOn(navigationRef, 'dispatch').mockImplementation(() => {});
  openWhenReady('DailyCoach', { autoPlay: true, ts: 1 });
  openWhenReady('DailyCoach', { autoPlay: true, ts: 2 });
  openWhenReady('SharedPlan', { token: 'abc', ts: 2 });
  expect([opened.mock.calls.length, open('Water')]).toEqual([0, false]);

  isReady.mockReturnValue(true);
  openWaiting();
  openWaiting();
  expect(opened.mock.calls).toMatchObject([
    [{ payload: { name: 'DailyCoach', params: { autoPlay: true } } }],
    [{ payload: { name: 'SharedPlan', params: { token: 'abc' } } }],
  ]);
  vi.advanceTimersByTime(60_000);
  openWhenReady('DailyCoach', { autoPlay: true, ts: 3 });
  expect(opened).toHaveBeenCalledTimes(3);
});

test('tabs open within the tabs, and old names lead where their place is now', () => {
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  const opened = vi.spyOn(navigationRef, 'dispatch').mockImplementation(() => {});
  open('WellnessTab');
  open('AISettings', { section: 'inicio' });
  expect(opened.mock.calls).toMatchObject([
    [{ payload: { name: 'Tabs', params: { screen: 'HabitsTab' } } }],
    [{ payload: { name: 'Profile', params: { section: 'inicio' } } }],
  ]);
});
