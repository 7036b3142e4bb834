// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { cleanup, render, screen } from '@testing-library/react';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import type { TourKey } from '#/data/tourFlags';
import { keyValue } from '#/platform/keyValue';
import { FirstTour, fetchTours } from './FirstTour';

vi.mock('./SectionDemo', () => ({ default: () => 'on stage' }));

beforeAll(fetchTours);

afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

test.each<[string, TourKey, () => Promise<(string | null)[]>, boolean]>([
  ['has not seen it', 'fan', async () => [null], true],
  ['has seen it', 'economia', async () => ['1'], false],
  ['may have seen it', 'miplan', () => Promise.reject(new Error('The disk is full')), false],
])('whether a tour plays for somebody who %s', async (_, tour, stored, plays) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(keyValue, 'getMany').mockImplementation(stored);
  render(<FirstTour tour={tour} isDue />);
  const stage = screen.findByText('on stage', {}, { timeout: plays ? 5000 : 300 });
  expect(await stage.then(Boolean, () => false)).toBe(plays);
});
