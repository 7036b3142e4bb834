import { DAY } from '#/core/days';
import { readNumber, recordOr, recordsOf, round, textOr } from '#/core/read';
import { settings } from '#/platform/settings';
import { USUAL_INFLATION_PCT } from '#/rules/money/wealth/inflation';
import { request } from '#/services/request';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

export type InflationReading = {
  /** A year, in percent. */
  pct: number;
  source: 'bls' | 'cache' | 'fallback';
  /** The month that it was measured in, "YYYY-MM". */
  asOf: string | null;
};

export const FALLBACK_INFLATION_PCT = USUAL_INFLATION_PCT;

const FRESH_MS = 30 * DAY;
/** Consumer prices of all urban households, all items. */
const SERIES = 'CUUR0000SA0';
const LEAST = -5;
const MOST = 50;

type Kept = { pct: number; source: string; asOf: string | null; fetchedAt: number };

/** The last answer. `peek()` gives it at once. */
export const inflationKept = createStored<Kept | null>({
  key: keyOf('inflation_cpi_cache'),
  initial: null,
  read: (value) => {
    const { pct, source, asOf, fetchedAt } = recordOr(value);
    const rate = readNumber(pct);
    return rate === null
      ? null
      : {
          pct: rate,
          source: textOr(source, 'bls'),
          asOf: textOr(asOf) || null,
          fetchedAt: readNumber(fetchedAt) ?? 0,
        };
  },
});

/** The latest month against the same one a year before; at the beginning of a year both lie in earlier ones. */
export function rateOf(answer: unknown): { pct: number; asOf: string } | null {
  const [series] = recordsOf(recordOr(recordOr(answer).Results).series);
  const points = recordsOf(series?.data).flatMap(({ year, period, value }) => {
    const month = /^M(0[1-9]|1[0-2])$/.exec(textOr(period))?.[1];
    const index = Number.parseFloat(String(value));
    return month && Number.isFinite(index) ? [{ year: Number(year), month, index }] : [];
  });
  const [latest] = points;
  const before = points.find(
    ({ year, month }) => latest && year === latest.year - 1 && month === latest.month,
  );
  if (!latest || !before || before.index <= 0) return null;
  const pct = round(((latest.index - before.index) / before.index) * 100, 1);
  return pct > LEAST && pct < MOST ? { pct, asOf: `${latest.year}-${latest.month}` } : null;
}

/** By how much prices rise a year. Asked once a month, and answered also without a connection. */
export async function getInflation(now: Date = new Date()): Promise<InflationReading> {
  const known = await inflationKept.get();
  if (known && now.getTime() - known.fetchedAt < FRESH_MS)
    return { pct: known.pct, source: 'cache', asOf: known.asOf };
  const year = now.getFullYear();
  const answer = settings.pricesUrl
    ? await request(`${settings.pricesUrl}/publicAPI/v2/timeseries/data/`, {
        json: { seriesid: [SERIES], startyear: String(year - 2), endyear: String(year) },
      })
    : null;
  const read = answer?.ok ? rateOf(answer.data) : null;
  if (!read) return { pct: FALLBACK_INFLATION_PCT, source: 'fallback', asOf: null };
  void inflationKept.set({ ...read, source: 'bls', fetchedAt: now.getTime() });
  return { ...read, source: 'bls' };
}
