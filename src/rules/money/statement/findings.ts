import { DAY, readDate } from '#/core/days';
import { round } from '#/core/read';
import { mean } from '#/core/stats';
import { money } from '../amount';
import { monthlyFromCadence } from '../cadence';
import { catalogName, matchCatalogEntry } from '../catalog';
import { spreadOf } from '../charges';
import type { StatementAlert } from '../statementInsights';
import type { StatementLine } from './lines';
import { merchantKey, merchantName } from './merchant';

/** A charge that will come again. */
export type RecurringLine = { key: string; name: string; amount: number; cadence: 'monthly' | 'yearly' };

const isMonth = (days: number) => days >= 23 && days <= 36;
const isYear = (days: number) => days >= 346 && days <= 384;
const MOST_SPREAD = 0.3;
/** Less is no rise, but another exchange rate. */
const RISE = 1.1;

function seriesOf(lines: readonly StatementLine[]): Map<string, StatementLine[]> {
  const series = new Map<string, StatementLine[]>();
  for (const line of lines) {
    const key = merchantKey(line.description);
    if (line.flow !== 'out' || key.length < 3) continue;
    series.set(key, [...(series.get(key) ?? []), line]);
  }
  for (const charges of series.values()) charges.sort((a, b) => (a.day < b.day ? -1 : 1));
  return series;
}

/** Charges a month or a year apart that cost about the same, and single ones of services that everybody pays monthly. */
function recurringOf(key: string, charges: readonly StatementLine[]): RecurringLine | null {
  const amounts = charges.map(({ amount }) => amount);
  const days = charges.map(({ day }) => readDate(day)?.getTime() ?? Number.NaN);
  const gaps = days.slice(1).map((day, at) => (day - days[at]!) / DAY);
  const service = matchCatalogEntry(charges[0]!.description);
  const isSteady = gaps.length > 0 && spreadOf(amounts) <= MOST_SPREAD;
  const cadence =
    isSteady && gaps.every(isMonth) ? 'monthly' : isSteady && gaps.every(isYear) ? 'yearly' : null;
  if (!cadence && !service) return null;
  const name = service ? catalogName(service) : merchantName(charges[0]!.description);
  return { key, name, amount: money(mean(amounts) ?? 0), cadence: cadence ?? 'monthly' };
}

/**
 * What a statement says of the user's subscriptions: those it holds, and what is new about them. `lastAmounts` are
 * those of the last statement, by the same keys.
 */
export function findingsOf(
  lines: readonly StatementLine[],
  {
    subscriptions = [],
    lastAmounts = {},
  }: { subscriptions?: readonly { name: string }[]; lastAmounts?: Readonly<Record<string, number>> } = {},
): { recurring: RecurringLine[]; alerts: StatementAlert[] } {
  const series = seriesOf(lines);
  const recurring = [...series]
    .map(([key, charges]) => recurringOf(key, charges))
    .filter((found) => found !== null);
  const kept = new Set(subscriptions.flatMap(({ name }) => [merchantKey(name), matchCatalogEntry(name)?.id]));
  const alerts = recurring.flatMap(({ key, name, amount, cadence }): StatementAlert[] => {
    const found: StatementAlert[] = [];
    const charges = series.get(key)!;
    const [before = lastAmounts[key] ?? 0, current] =
      charges.length > 1 ? charges.slice(-2).map((charge) => charge.amount) : [undefined, charges[0]!.amount];
    if (current !== undefined && before > 0 && current > before * RISE) {
      const pct = round(((current - before) * 100) / before);
      found.push({
        type: 'price-increase',
        key,
        name,
        amount: current,
        meta: { previous: before, current, pct },
        message_es: `Posible subida de precio en ${name}: subió ~${pct}% respecto al cargo anterior.`,
        message_en: `Possible price increase on ${name}: up ~${pct}% from the previous charge.`,
      });
    }
    if (!kept.has(key) && !kept.has(matchCatalogEntry(name)?.id)) {
      const monthly = money(monthlyFromCadence(amount, cadence));
      found.push({
        type: 'new-subscription',
        key,
        name,
        amount: monthly,
        cadence,
        message_es: `Suscripción nueva detectada: ${name} (~${monthly} al mes).`,
        message_en: `New subscription detected: ${name} (~${monthly} a month).`,
      });
    }
    if (cadence === 'yearly') {
      found.push({
        type: 'annual-charge',
        key,
        name,
        amount,
        cadence,
        message_es: `${name} es un cargo anual (~${amount} al año). Anótalo para que no te sorprenda.`,
        message_en: `${name} is a yearly charge (~${amount}/year). Note it so it doesn't surprise you.`,
      });
    }
    return found;
  });
  return { recurring, alerts };
}
