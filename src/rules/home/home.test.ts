/*
 * Tests how the feed learns from what is shown, opened and dismissed, how it draws repeatable
 * random numbers, and how it ranks cards from both scores and that memory. The record returned by
 * one call is handed to the next, as the feed itself would grow it. Times and seeds are fixed, so
 * no result depends on when the tests run.
 */
import { expect, test } from 'vitest';
import { DAY } from '#/core/days';
import {
  decayed,
  moduleAffinity,
  recordFeedEvent,
  recordImpressions,
  shownRecentlyNoClick,
} from './affinity';
import { sampleBeta, seededRng } from './chance';
import { mmrSelect, rankCards } from './ranking';
import { emptyAffinity, normAffinity } from './record';

/**
 * Months count from 0, so this is 10 March at 16:00 local time. It belongs to the part of the day
 * written as tarde; 19:00 already belongs to another.
 */
const afternoon = new Date(2026, 2, 10, 16);
const evening = new Date(2026, 2, 10, 19);

test('a kind of card counts as shown once in a part of a day', () => {
  const cards = [{ kind: 'water', module: 'water' }, { kind: 'water' }, { id: 'feed:mood' }, {}];
  const first = recordImpressions(emptyAffinity(), cards, afternoon)!;
  // Four cards leave three impressions: the second water repeats the first, a card without a kind
  // goes by its id, and one with neither by the word card.
  expect(first.impressions.map(({ kind, hb }) => `${kind} ${hb}`)).toEqual([
    'water tarde',
    'feed:mood tarde',
    'card tarde',
  ]);
  expect(recordImpressions(first, cards, new Date(2026, 2, 10, 16, 1))).toBeNull();
  expect(recordImpressions(first, cards, evening)!.impressions).toHaveLength(6);

  const many = Array.from({ length: 250 }, (_, at) => ({ kind: `kind ${at}` }));
  // The 3 from before and 250 new ones would make 253; the record keeps 200.
  expect(recordImpressions(first, many, afternoon)!.impressions).toHaveLength(200);
});

test('opening and dismissing teach the arm of that hour and the module', () => {
  const shown = recordImpressions(
    emptyAffinity(),
    [{ kind: 'water', module: 'water' }],
    new Date(2026, 2, 9, 16),
  )!;
  const opened = recordFeedEvent(shown, { kind: 'water', module: 'water', event: 'open' }, afternoon);
  expect(opened.arms['water|tarde']).toEqual({ a: 1.5, b: 1, t: afternoon.getTime() });
  // The card was shown on the 9th and opened on the 10th: the opening still marks that earlier
  // impression.
  expect(opened.impressions[0]!.clicked).toBe(true);
  expect(moduleAffinity(opened, 'water')).toBe(1);
  expect(moduleAffinity(opened, 'mood')).toBeNull();

  const dismissed = recordFeedEvent(opened, { kind: 'water', module: 'water', event: 'dismiss' }, afternoon);
  expect(moduleAffinity(dismissed, 'water')).toBe(0.75);

  const old = decayed({ a: 3, b: 1, t: afternoon.getTime() - 30 * DAY }, afternoon);
  // In 30 days what lies above 1 shrinks by the factor e, from 2 to about 0.74. b is at 1 already
  // and stays there.
  expect([old.a, old.b]).toEqual([expect.closeTo(1 + 2 / Math.E, 9), 1]);
});

test('the same seed gives the same numbers, evenly spread and true to the odds', () => {
  const [one, two] = [seededRng('7'), seededRng('7')];
  const drawn = Array.from({ length: 2000 }, one);
  expect(Array.from({ length: 2000 }, two)).toEqual(drawn);
  expect(drawn.reduce((sum, value) => sum + value, 0) / 2000).toBeCloseTo(0.5, 1);

  const rng = seededRng('odds');
  const mean = Array.from({ length: 2000 }, () => sampleBeta(6, 2, rng)).reduce((a, b) => a + b, 0) / 2000;
  // The mean of a beta distribution is a / (a + b), here 6 / 8. One digit of precision allows a
  // difference below 0.05.
  expect(mean).toBeCloseTo(0.75, 1);
});

test('cards are ranked by what is known, with at most two of a module, alike all day', () => {
  const cards = [
    { id: 'a', module: 'water', score: 50 },
    { id: 'b', module: 'water', score: 60 },
    { id: 'c', module: 'water', score: 70 },
    { id: 'd', module: 'mood', score: 40 },
    { id: 'e' },
  ];
  const ids = (affinity = emptyAffinity(), max?: number) =>
    rankCards(cards, affinity, { now: afternoon, max }).map((card) => card.id);
  // Card a scores more than d and still drops out, because c and b have taken both places of their
  // module.
  expect(ids()).toEqual(['c', 'b', 'd', 'e']);
  expect(ids(undefined, 2)).toEqual(['c', 'b']);

  const ignored = { kind: 'c', module: 'water', clicked: false, ts: afternoon.getTime() - DAY };
  const bored = normAffinity({ impressions: [ignored, ignored, ignored, null] });
  expect(shownRecentlyNoClick(bored, 'c', 3, afternoon)).toBe(3);
  // Ignored three times, c loses its lead and then its place: b and a now fill the two of water.
  expect(ids(bored)).toEqual(['b', 'a', 'd', 'e']);

  const learned = { ...emptyAffinity(), arms: { 'a|tarde': { a: 9, b: 3, t: afternoon.getTime() } } };
  expect(ids(learned)).toEqual(ids(learned));
});

test('among equally good cards the one unlike those taken comes first', () => {
  const entry = (id: string, finalScore: number, idx: number) => ({
    card: { id, module: id[0]! },
    finalScore,
    idx,
  });
  const entries = [entry('a1', 10, 0), entry('a2', 10, 1), entry('b1', 10, 2)];
  const sim = (one: { module: string }, other: { module: string }) => (one.module === other.module ? 1 : 0);
  // All score 10, so a1 leads by its index. Then b1 passes a2, whose similarity to a1 is 1.
  expect(mmrSelect(entries, { sim }).map((card) => card.id)).toEqual(['a1', 'b1', 'a2']);
  expect(mmrSelect(entries, { sim, perModule: 1 })).toHaveLength(2);
  expect(mmrSelect([])).toEqual([]);
});
