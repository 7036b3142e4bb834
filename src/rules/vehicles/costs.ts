import { DAY, readDate } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import type { Vehicle } from './record';

const MONTH = 30.4375 * DAY;

export type OwnershipCost = {
  maintenanceTotal: number;
  fuelTotal: number;
  total: number;
  /** By the key of the service, and "fuel". */
  byCategory: Record<string, number>;
};

const paid = (entries: readonly { cost: number | null }[]): number =>
  sum(entries.map(({ cost }) => cost ?? 0));

/** What a vehicle has cost since it was first written down. */
export function costOfOwnership({ maintenance, fuel }: Vehicle): OwnershipCost {
  const services = maintenance.filter(({ cost }) => cost !== null);
  const types = [...new Set(services.map(({ type }) => type))];
  const maintenanceTotal = round(paid(services), 2);
  const fuelTotal = round(paid(fuel), 2);
  return {
    maintenanceTotal,
    fuelTotal,
    total: round(maintenanceTotal + fuelTotal, 2),
    byCategory: {
      ...Object.fromEntries(
        types.map((type) => [type, round(paid(services.filter((service) => service.type === type)), 2)]),
      ),
      ...(fuelTotal > 0 && { fuel: fuelTotal }),
    },
  };
}

export type VehicleMonthlyCost = { perMonth: number; total: number; monthsTracked: number };

export function costPerMonth(vehicle: Vehicle, now: Date = new Date()): VehicleMonthlyCost {
  const { total } = costOfOwnership(vehicle);
  const times = [...vehicle.maintenance, ...vehicle.fuel].flatMap(
    ({ dateISO }) => readDate(dateISO)?.getTime() ?? [],
  );
  if (!times.length || total <= 0) return { perMonth: 0, total, monthsTracked: 0 };
  const months = Math.max(1, (now.getTime() - Math.min(...times)) / MONTH);
  return { perMonth: round(total / months, 2), total, monthsTracked: round(months, 1) };
}
