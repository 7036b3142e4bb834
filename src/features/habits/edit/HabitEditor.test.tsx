// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { Habit } from '#/rules/habits/record';
import { setNotifPrefs } from '#/services/notifications/prefs';
import { HabitEditor } from './HabitEditor';

vi.mock('#/services/notifications/delivery', async (original) => ({
  ...(await original<object>()),
  getPermissionStatus: async () => 'granted',
}));

afterEach(cleanup);

test('a reminder is shown as off while notifications are turned off in the app', async () => {
  const habit = { id: 'h', name: 'Leer', dates: [], remindOn: true, remindAt: '20:00' } as unknown as Habit;
  render(<HabitEditor visible habit={habit} onClose={() => {}} />);
  const isOn = () => screen.getByRole('switch').getAttribute('aria-checked');
  await act(() => setNotifPrefs({ masterEnabled: true }));
  expect(isOn()).toBe('true');
  await act(() => setNotifPrefs({ masterEnabled: false }));
  expect(isOn()).toBe('false');
});
