/*
 * Puts every listed function through four ways in which an AI can let it down and checks that each
 * ends in its agreed fallback or error within a time limit. The table holds the expected outcomes,
 * the scripted proxy plays the bad reply, and outcomeOf moves a fake clock forward so that long
 * timeouts pass at once.
 */
import { readMealPlan } from '#/rules/meals/eaten';
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { freeDayPlanFallback } from '#/rules/freeday/fallback';
import { scriptProxy } from '../proxy.fixture';
import { summarizeImagesAsDocument } from '../vision/documents';
import { aiSuggestDestinations } from './destinations';
import { aiFreeDayIdeas } from './freeDay';
import { aiFreeDayPlan } from './freeDayPlan';
import { aiTripItinerary } from './itinerary';
import { aiEstimateGroceryCost, aiLeftovers, aiLogMealFromText, aiMealSteps } from './kitchen';
import { aiMealPlanAdvanced } from './mealPlan';
import { aiBudgetSetup } from './moneyAdvice';
import { aiExtractEmails, aiFinanceExtract, aiParseMoney, aiParseRideNote } from './moneyReading';
import { aiPlaceReasons } from './placeReasons';
import { aiRecordingSummary } from './recording';
import { aiTrainerPlan } from './training';
import { aiTripPlan } from './trip';
import { aiTripPriceRanges } from './tripPrices';
import { aiTripTips } from './tripTips';
import { aiMealPrepPlan, aiShoppingFromMealPlan } from './weekKitchen';

// Only these timers are faked. setImmediate has to stay real, because outcomeOf uses it to let the
// storage do its work.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
afterEach(() => void vi.useRealTimers());

/**
 * A symbol equals nothing but itself, so no real answer can be mistaken for a thrown error.
 */
const TOLD = Symbol('a failed connection is thrown, for the caller to tell');

const dest = 'Roma';
/**
 * The third entry is the result of a reply that can't be used, the fourth that of a failed
 * connection. Without a fourth, both are the same, as for the free day, which gets its ready-made
 * plan either way.
 */
const FUNCTIONS: [name: string, ask: () => Promise<unknown>, unusable: unknown, failed?: unknown][] = [
  ['a week of meals', () => aiMealPlanAdvanced(), null],
  ['a cooking session', () => aiMealPrepPlan(), null, TOLD],
  [
    'a shopping list',
    () => aiShoppingFromMealPlan(readMealPlan({ lun: { lunch: 'Sopa' } })),
    { items: [] },
    TOLD,
  ],
  ['steps', () => aiMealSteps({ name: 'Sopa' }), [], TOLD],
  ['leftovers', () => aiLeftovers('arroz'), [], TOLD],
  ['a meal in words', () => aiLogMealFromText('pan'), { items: [] }, TOLD],
  [
    'prices of groceries',
    () => aiEstimateGroceryCost([{ name: 'Pan' }]),
    { perItem: [], total: 0, currency: 'USD' },
    TOLD,
  ],
  ['money in words', () => aiParseMoney('x'), { expenses: [], incomes: [] }, TOLD],
  ['finances in words', () => aiFinanceExtract('x'), null, TOLD],
  ['emails', () => aiExtractEmails([{ body: 'x' }]), TOLD, TOLD],
  ['a note about rides', () => aiParseRideNote('x'), null, TOLD],
  ['a budget', () => aiBudgetSetup(1500), null, TOLD],
  ['a trip plan', () => aiTripPlan({ destination: dest }), null, TOLD],
  ['travel prices, which nobody waits for', () => aiTripPriceRanges({ dest }), null],
  ['travel tips', () => aiTripTips({ dest }), null, TOLD],
  ['destinations', () => aiSuggestDestinations(), null, TOLD],
  ['reasons', () => aiPlaceReasons({ places: [dest] }), null, TOLD],
  ['an itinerary', () => aiTripItinerary({ segments: [{ city: dest }, { city: 'Pisa' }] }), null],
  ['ideas for a free day', () => aiFreeDayIdeas(), null, TOLD],
  ['a free day', () => aiFreeDayPlan(), freeDayPlanFallback()],
  ['a long recording', () => aiRecordingSummary({ transcript: 'a'.repeat(30_000) }), null],
  ['a document of many pages', () => summarizeImagesAsDocument({ pages: [...'abcd'] }), null, TOLD],
  ['a week of training', () => aiTrainerPlan(), null, TOLD],
];

/**
 * The first two are failures of the connection; the last two arrive but hold nothing usable.
 */
const WAYS = [
  ['refuses', { status: 503 }],
  ['is silent', 'silence'],
  ['says nothing', ''],
  ['answers in prose', 'Claro, aquí lo tienes.'],
] as const;

/** The longest that anybody waits for an AI that doesn't answer, however many questions there are. */
const PATIENCE = 90_000;

/** What comes of it within that time. */
async function outcomeOf(ask: () => Promise<unknown>): Promise<unknown> {
  // Stays in place when the promise never settles, and then matches no expected outcome, so a
  // hanging function fails the test.
  let outcome: unknown = 'still waiting';
  // Not awaited, since the promise may settle only once the clock below moves. Handling the
  // rejection here also keeps it from being reported as unhandled.
  void ask().then(
    (answer) => (outcome = answer),
    () => (outcome = TOLD),
  );
  // The clock moves in steps and not in one leap, because a function may set its next timer only
  // after an earlier question or a storage access has finished.
  for (let waited = 0; outcome === 'still waiting' && waited <= PATIENCE; waited += 10_000) {
    await vi.advanceTimersByTimeAsync(10_000);
    // The device's storage has a clock of its own.
    for (let turn = 0; turn < 20; turn++) await new Promise((next) => setImmediate(next));
  }
  return outcome;
}

test.each(WAYS)(
  'an AI that %s gives every function its fallback or its error, within the time limit',
  async (_, reply) => {
    // Tells the two kinds of trouble apart by the reply itself: a status object or silence is a
    // failed connection, any other text an unusable answer.
    const isFailure = typeof reply === 'object' || reply === 'silence';
    for (const [name, ask, unusable, failed = unusable] of FUNCTIONS) {
      // The same reply nine times over, so that a function that asks more than once doesn't run
      // out of script.
      scriptProxy(...Array(9).fill(reply));
      // A soft expectation lets the loop go on after a mismatch, so one run reports every function
      // that is off, each by its name.
      expect.soft(await outcomeOf(ask), name).toEqual(isFailure ? failed : unusable);
    }
  },
);
