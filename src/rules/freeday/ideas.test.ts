import { expect, test } from 'vitest';
import { nextWeeklyAskAt } from './freeTime';
import { freeDayIdeas } from './ideas';
import { normalizeBook, normalizePodcast, rankBooks, rankPodcasts } from './media';
import { rankPlacesNear } from './nearby';
import { normalizeFreeTime } from './record';

const tastes = { foodie: ['brunch', 'parrilla'], outdoor: ['hiking'] };
const names = (asked: Parameters<typeof freeDayIdeas>[0]) =>
  freeDayIdeas(asked).map((idea) => ('key' in idea ? idea.key : idea.taste[1]));

test.each([
  [{ days: 3, level: 'roomy' }, ['escapada', 'familia', 'batch', 'entreno']],
  [{ days: 1, level: 'negative' }, ['batch', 'entreno', 'gratis']],
  [{ days: 1, level: null }, ['familia', 'batch', 'entreno', 'compras']],
  [{ level: 'ok', interests: tastes }, ['parrilla', 'brunch', 'familia', 'batch']],
  [{ level: 'negative', interests: tastes }, ['hiking', 'batch', 'entreno', 'gratis']],
])('ideas for %o', (asked, expected) => {
  expect(names(asked)).toEqual(expected);
});

test('a week whose days off are known is not asked about on its Monday', () => {
  const early = new Date('2026-05-11T07:59');
  const at = (freeTime: unknown) => nextWeeklyAskAt(normalizeFreeTime(freeTime), early).getDate();
  expect(at({ mode: 'varies' })).toBe(11);
  expect(at({ mode: 'varies', weekOverrides: { '2026-05-11': [] } })).toBe(18);
});

test('podcasts that ended are left out, and loved or recent books come first', () => {
  const podcast = (trackName: string, releaseDate?: string) => normalizePodcast({ trackName, releaseDate })!;
  const heard = [
    podcast('undated', '2026-13-01'),
    podcast('ended', '2024-05-01'),
    podcast('on', '2024-05-10'),
  ];
  expect(rankPodcasts(heard, new Date('2025-01-01')).map(({ title }) => title)).toEqual(['on', 'undated']);
  const book = (title: string, averageRating?: number, ratingsCount?: number, publishedDate = '1950') =>
    normalizeBook({ volumeInfo: { title, averageRating, ratingsCount, publishedDate } })!;
  const read = [book('unrated'), book('new', undefined, undefined, '2024-03'), book('loved', 4.5, 100)];
  expect(rankBooks(read, new Date('2026-05-01')).map(({ title }) => title)).toEqual([
    'loved',
    'new',
    'unrated',
  ]);
});

test('a good place nearby beats a better one further off, and far ones are left out', () => {
  const place = (name: string, km: number | null, rating: number | null = null) => ({
    name,
    rating,
    lng: km === null ? null : -3.7,
    lat: km === null ? null : 40.4 + km / 111.2,
  });
  const near = rankPlacesNear(
    [place('far', 16, 5), place('lost', null), place('2 km', 2, 4), place('here', 0.5)],
    {
      lat: 40.4,
      lng: -3.7,
    },
  );
  expect(near.map(({ name, distanceKm }) => `${name} ${distanceKm}`)).toEqual([
    'here 0.5',
    '2 km 2',
    'lost null',
  ]);
});
