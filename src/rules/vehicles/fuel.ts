import { DAY, readDate } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { mean, sum } from '#/core/stats';
import { deviceRegion } from '#/i18n/countryLines';
import { isElectric } from './kind';
import type { Vehicle, VehicleFuelEntry } from './record';

/** Where people drive miles, but buy litres, and a gallon is a fifth larger than in America. */
export const isImperialGallon = (): boolean => ['GB', 'IE'].includes(deviceRegion() ?? '');

const litresPerGallon = (): number => (isImperialGallon() ? 4.54609 : 3.785411784);

/** A smaller difference can come from the weather or the load. */
const WORSE_BY = 0.12;
const MONTH = 30.44 * DAY;

/**
 * How the consumption is counted: in litres for each 100 km, in miles for each gallon, or in kWh for each 100 of either.
 * What an electric car has charged stands in the same fields as litres.
 */
export type Measure = 'km' | 'mi' | 'kWh';

export const measureOf = (vehicle: Pick<Vehicle, 'fuelType' | 'odometer'>): Measure =>
  isElectric(vehicle) ? 'kWh' : (vehicle.odometer?.unit ?? 'km');

/** The way from one full tank to the next, and everything that was filled in on it. */
export type FuelLeg = {
  fromOdo: number;
  toOdo: number;
  dist: number;
  volume: number;
  volUnit: 'L' | 'gal';
  /** One of the two, by the unit of the odometer. */
  l100km?: number;
  mpg?: number;
  cost: number | null;
  costPerDist: number | null;
};

export type FuelEconomySummary = {
  perFull: FuelLeg[];
  avgL100kmOrMpg: number | null;
  costPerDist: number | null;
  monthlySpend: number | null;
};

type Fill = VehicleFuelEntry & { time: number | null };

const fillsOf = (entries: Fuel, measure: Measure): Fill[] =>
  entries.map((fill) => ({
    ...fill,
    ...(measure === 'kWh' && { volUnit: 'L' }),
    time: readDate(fill.dateISO)?.getTime() ?? null,
  }));

const litresOf = ({ volume, volUnit }: Fill): number =>
  (volume ?? 0) * (volUnit === 'gal' ? litresPerGallon() : 1);

/** What was burnt between two full tanks; null where a fill in between didn't say how much it was. */
function legOf(from: Fill, fills: readonly Fill[], measure: Measure): FuelLeg | null {
  const last = fills.at(-1)!;
  const [fromOdo, toOdo] = [from.odo!, last.odo!];
  const dist = toOdo - fromOdo;
  if (dist <= 0 || !fills.every(({ volume }) => volume)) return null;
  const litres = sum(fills.map(litresOf));
  const gallons = litres / litresPerGallon();
  const cost = fills.every((fill) => fill.cost !== null) ? sum(fills.map((fill) => fill.cost!)) : null;
  return {
    fromOdo,
    toOdo,
    dist,
    volume: last.volUnit === 'gal' ? gallons : litres,
    volUnit: last.volUnit,
    ...(measure === 'mi' ? { mpg: dist / gallons } : { l100km: (litres * 100) / dist }),
    cost,
    costPerDist: cost === null ? null : cost / dist,
  };
}

/** The legs in the order of the odometer. A fill without a reading is put in its place by its date. */
function legsOf(fills: readonly Fill[], measure: Measure): FuelLeg[] {
  const unread = fills
    .filter(({ odo, time }) => odo === null && time !== null)
    .sort((a, b) => a.time! - b.time!);
  const legs: FuelLeg[] = [];
  let full: Fill | null = null;
  let since: Fill[] = [];
  for (const fill of readingsOf(fills)) {
    while (fill.time !== null && unread[0] && unread[0].time! <= fill.time) since.push(unread.shift()!);
    since.push(fill);
    if (!fill.full) continue;
    const leg = full && legOf(full, since, measure);
    if (leg) legs.push(leg);
    full = fill;
    since = [];
  }
  return legs;
}

const readingsOf = (fills: readonly Fill[]): Fill[] =>
  fills.filter(({ odo }) => odo !== null).sort((a, b) => a.odo! - b.odo!);

function monthlySpendOf(fills: readonly Fill[]): number | null {
  const paid = fills.filter(({ cost, time }) => cost !== null && time !== null);
  if (!paid.length) return null;
  const times = paid.map(({ time }) => time!);
  const months = Math.max(1, (Math.max(...times) - Math.min(...times)) / MONTH);
  return round(sum(paid.map(({ cost }) => cost!)) / months, 2);
}

const economyOf = ({ l100km, mpg }: FuelLeg): number => l100km ?? mpg ?? 0;

const roundedMean = (values: readonly number[], decimals: number): number | null =>
  values.length ? round(mean(values)!, decimals) : null;

type Fuel = readonly VehicleFuelEntry[];

/** The latest fill. Of several on one day it is the one that was noted last. */
export const lastFill = (entries: Fuel): VehicleFuelEntry | null =>
  entries.reduce<VehicleFuelEntry | null>(
    (last, fill) => (last && (last.dateISO ?? '') > (fill.dateISO ?? '') ? last : fill),
    null,
  );

function economyIn(measure: Measure, entries: Fuel): FuelEconomySummary {
  const fills = fillsOf(entries, measure);
  const perFull = legsOf(fills, measure);
  if (!perFull.length) return { perFull, avgL100kmOrMpg: null, costPerDist: null, monthlySpend: null };
  const costs = perFull.map(({ costPerDist }) => costPerDist).filter((cost) => cost !== null);
  return {
    perFull,
    avgL100kmOrMpg: roundedMean(perFull.map(economyOf), 1),
    costPerDist: roundedMean(costs, 3),
    monthlySpend: monthlySpendOf(readingsOf(fills)),
  };
}

const ECONOMY = {
  km: rememberFor((entries: Fuel) => economyIn('km', entries)),
  mi: rememberFor((entries: Fuel) => economyIn('mi', entries)),
  kWh: rememberFor((entries: Fuel) => economyIn('kWh', entries)),
};

/** How much a vehicle burns and costs, from full tank to full tank. */
export const fuelEconomy = (entries: Fuel, measure: Measure = 'km'): FuelEconomySummary =>
  ECONOMY[measure](entries);

/** What was burnt until this fill, and whether that is what the vehicle usually burns. Null where nothing tells it. */
export function burntUntil(
  vehicle: Pick<Vehicle, 'fuel' | 'fuelType' | 'odometer'>,
  fill: VehicleFuelEntry,
): { economy: number; than: 'usual' | 'more' | 'less' | null } | null {
  const measure = measureOf(vehicle);
  const others = vehicle.fuel.filter(({ id }) => id !== fill.id);
  const before = fuelEconomy(others, measure).avgL100kmOrMpg;
  const leg = legsOf(fillsOf([...others, fill], measure), measure).find(({ toOdo }) => toOdo === fill.odo);
  if (!leg) return null;
  const economy = economyOf(leg);
  const worse = before === null ? 0 : (measure === 'mi' ? before - economy : economy - before) / before;
  const than = Math.abs(worse) <= WORSE_BY ? 'usual' : worse > 0 ? 'more' : 'less';
  return { economy, than: before === null ? null : than };
}

export type FuelAnomalyCheck = {
  anomaly: boolean;
  /** How much worse than usual, in percent; negative when it is better. */
  pct: number;
  latest: number | null;
  baseline: number | null;
  unit: Measure;
};

const LEGS_BEFORE = 3;

/** Whether the last tank lasted clearly less far than the three before it. */
export function fuelAnomaly(vehicle: Vehicle): FuelAnomalyCheck {
  const unit = measureOf(vehicle);
  const legs = fuelEconomy(vehicle.fuel, unit).perFull.map(economyOf);
  const latest = legs.at(-1);
  if (latest === undefined || legs.length <= LEGS_BEFORE) {
    return { anomaly: false, pct: 0, latest: null, baseline: null, unit };
  }
  const baseline = mean(legs.slice(-LEGS_BEFORE - 1, -1))!;
  const worse = (unit === 'mi' ? baseline - latest : latest - baseline) / baseline;
  return {
    anomaly: worse > WORSE_BY,
    pct: round(worse * 100, 1),
    latest,
    baseline: round(baseline, 1),
    unit,
  };
}
