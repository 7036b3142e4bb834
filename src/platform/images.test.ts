import { expect, test, vi } from 'vitest';

vi.mock('expo-image-picker', () => ({}));
vi.mock('expo-image-manipulator', () => ({}));

const { shrunkWidth } = await import('./images');

test.each([
  ['a long receipt', { srcWidth: 3000, srcHeight: 12000 }, 1000],
  ['a wide photo', { srcWidth: 6000, srcHeight: 2000 }, 1400],
  ['a small one stays', { srcWidth: 800, srcHeight: 600 }, 800],
  ['an unknown size', { srcWidth: 800 }, 1400],
])('%s', (_, size, width) => {
  expect(shrunkWidth(size)).toBe(width);
});
