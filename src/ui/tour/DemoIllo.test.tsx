// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Animated } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { DEMO_SCENES, DemoIllo } from './DemoIllo';
import { seg } from './scenes/pieces';

const ACCENT = '#0F766E';
const drawn = (props: { name?: string; icon?: string }) => {
  const { container, unmount } = render(<DemoIllo accent={ACCENT} {...props} />);
  const html = container.innerHTML;
  unmount();
  return html;
};

beforeEach(() => void vi.useFakeTimers());
afterEach(async () => {
  cleanup();
  vi.useRealTimers();
  await changeLang('es');
});

test.each([
  [0, 0],
  [0.2, 0],
  [0.3, 0.5],
  [0.4, 1],
  [1, 1],
])('a part of the animation from 0.2 to 0.4 is at %s of its driver → %s', (at, open) => {
  const window = seg(new Animated.Value(at), 0.2, 0.4) as unknown as { __getValue(): number };
  expect(window.__getValue()).toBeCloseTo(open);
});

test('a step without a known scene shows its icon, and no two scenes are the same', () => {
  const sparkles = drawn({ icon: 'sparkles' });
  for (const name of [undefined, '', 'nothing', 'constructor']) expect(drawn({ name })).toBe(sparkles);
  expect(drawn({ name: 'nothing', icon: 'leaf' })).not.toBe(sparkles);

  const pictures = Object.keys(DEMO_SCENES).map((name) => drawn({ name }));
  expect(new Set([sparkles, ...pictures]).size).toBe(34);
});

test('the muscles light up one by one, then start again', () => {
  const { container } = render(<DemoIllo name="muscle" accent={ACCENT} />);
  const lit = () => container.querySelectorAll(`g[fill="${ACCENT}" i]`).length;
  const seen = [lit()];
  for (let step = 0; step < 5; step += 1) {
    act(() => vi.advanceTimersByTime(950));
    seen.push(lit());
  }
  expect(seen).toEqual([2, 3, 4, 5, 1, 2]);
});

test('a tap on a coach shows their text; after mounting again it is that of the first one', async () => {
  await changeLang('en');
  const { unmount } = render(<DemoIllo name="team" accent={ACCENT} />);
  expect(screen.getByText('Your nutritionist')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Vud · Fasting' }));
  expect(screen.getByText('What is autophagy?')).toBeTruthy();
  unmount();
  render(<DemoIllo name="team" accent={ACCENT} />);
  expect(screen.getByText('Your nutritionist')).toBeTruthy();
});
