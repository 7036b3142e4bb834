/*
 * Checks forecasts, correlations, phase summaries and calendar marks against one invented cycle.
 * Three periods exactly 28 days apart carry four logged days each, so that every expected count
 * can be worked out by hand.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readCycle } from './cycle';
import { buildPhaseClassifier } from './cycleCalendar';
import { correlationLine, findCorrelations, forecastSymptoms, summarizeForecastDays } from './cycleForecast';
import { summarizeByPhase } from './cycleSummary';
import { predictCycle } from './prediction';

/**
 * The next period is therefore foreseen for 12 May 2026.
 */
const STARTS = ['2026-02-17', '2026-03-17', '2026-04-14'];
/** Cramps with every period, tired two days before the next; a headache every single day. */
const cycle = readCycle({
  periods: STARTS,
  logs: Object.fromEntries(
    STARTS.flatMap((start) =>
      [
        [0, 'cramps'],
        [1, 'cramps'],
        [7, 'acne'],
        [26, 'fatigue'],
      ].map(([day, symptom]) => [
        addDays(start, day as number),
        { symptoms: [symptom, 'headache'], mood: 2 },
      ]),
    ),
  ),
});
const { logs, periods } = cycle;
/**
 * The last day before the next period, so that the forecast starts in one cycle and runs into the
 * following.
 */
const TODAY = '2026-05-11';

test('what is felt in a phase again and again is foreseen for it', () => {
  const forecast = forecastSymptoms(logs, periods, { horizon: 14 }, TODAY);
  expect(forecast).toMatchObject({ available: true, daysLogged: 12, horizon: 14 });
  // Two days in each of three periods make 6 of 6. The headache has the same figures, but cramps
  // were logged first and ties keep that order.
  expect(forecast.byPhase.menstrual?.symptoms[0]).toEqual({
    key: 'cramps',
    count: 6,
    ratio: 1,
    strong: true,
  });
  // The headache is likely in the later phases too, but is told for today and so left out of them.
  expect(summarizeForecastDays(forecast.days)).toMatchObject([
    { key: 'today', phase: 'luteal', symptoms: [{ key: 'fatigue' }, { key: 'headache' }] },
    { key: 'up-menstrual', symptoms: [{ key: 'cramps' }] },
    { key: 'up-follicular', symptoms: [{ key: 'acne' }] },
  ]);
});

test('what stands out in a phase or before a period is told, what is always there is not', () => {
  const { correlations } = findCorrelations(logs, periods);
  // It is on every logged day, so its lift is 1 in any sample, below both thresholds.
  expect(correlations.map(({ key }) => key)).not.toContain('headache');
  const lines = correlations.map(correlationLine);
  expect(lines).toContain('En tu fase menstrual sueles registrar cólicos.');
  expect(lines).toContain('Sueles notar más cansancio unos 2 días antes de tu periodo.');
});

test.each([
  ['no period', logs, [], 'no_periods', 'no_periods'],
  [
    'five days',
    Object.fromEntries(Object.entries(logs).slice(0, 5)),
    periods,
    'not_enough_logs',
    'not_enough_logs',
  ],
  [
    'days before the first period only',
    logs,
    [{ startISO: TODAY, endISO: null }],
    'no_signal',
    'not_enough_logs',
  ],
])('with %s nothing is claimed', (_, days, periods, forecast, correlations) => {
  // Days before the first period have no place in a cycle. The forecast counts all 12 logs and
  // then finds no signal, while the correlations count placed days only and stop earlier.
  expect(forecastSymptoms(days, periods, {}, TODAY).reason).toBe(forecast);
  expect(findCorrelations(days, periods).reason).toBe(correlations);
});

test('a phase is summed up by its days, its mood and its symptoms', () => {
  const { byPhase, daysLogged } = summarizeByPhase(cycle);
  expect(daysLogged).toBe(12);
  expect(byPhase.menstrual).toEqual({
    days: 6,
    avgMood: 2,
    topSymptoms: [
      { key: 'cramps', count: 6 },
      { key: 'headache', count: 6 },
    ],
  });
  expect(byPhase.ovulation).toBeUndefined();
  // Whoever always bleeds for eight days has acne in her period.
  const long = { ...cycle, periods: STARTS.map((startISO) => ({ startISO, endISO: addDays(startISO, 7) })) };
  // Days 1, 2 and 8 of each of the three cycles now fall into the period.
  expect(summarizeByPhase(long).byPhase.menstrual?.days).toBe(9);
});

test('a day of the calendar is what was written down, before what is foreseen', () => {
  const classify = buildPhaseClassifier(predictCycle(periods, {}, '2026-04-20'), periods, 5);
  // These periods have no last day, so each lasts the five days passed in: 18 April is the last
  // one and 19 April has no mark.
  expect(['2026-04-14', '2026-04-18', '2026-04-19'].map((day) => classify(day)?.projected)).toEqual([
    false,
    false,
    undefined,
  ]);
  // 8 May is the first of the four days before the period, and 13 June the last day of the second
  // foreseen one, which starts on 9 June.
  expect(
    ['2026-04-24', '2026-04-29', '2026-05-08', '2026-05-12', '2026-06-13'].map((day) => classify(day)?.phase),
  ).toEqual(['fertile', 'ovulation', 'pms', 'menstrual', 'menstrual']);
});
