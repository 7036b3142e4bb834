// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { act, cleanup, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test, vi } from 'vitest';
import type { Habit } from '#/rules/habits/record';
import { setNotifPrefs } from '#/services/notifications/prefs';
import { AppProvider } from '#/state/app';
import { HabitEditor } from './HabitEditor';

vi.mock('#/services/notifications/delivery', async (original) => ({
  ...(await original<object>()),
  getPermissionStatus: async () => 'granted',
}));

afterEach(cleanup);

test('a reminder is shown as off while notifications are turned off in the app', async () => {
  const habit = { id: 'h', name: 'Leer', dates: [], remindOn: true, remindAt: '20:00' } as unknown as Habit;
  render(
    <SafeAreaInsetsContext.Provider value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <HabitEditor visible habit={habit} onClose={() => {}} />
    </SafeAreaInsetsContext.Provider>,
    { wrapper: AppProvider },
  );
  const isOn = () => screen.getByRole('switch').getAttribute('aria-checked');
  await act(() => setNotifPrefs({ masterEnabled: true }));
  expect(isOn()).toBe('true');
  await act(() => setNotifPrefs({ masterEnabled: false }));
  expect(isOn()).toBe('false');
});
