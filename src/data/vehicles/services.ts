export type ServiceKey =
  | 'oil'
  | 'tires'
  | 'brakes'
  | 'filters'
  | 'battery'
  | 'coolant'
  | 'transmission'
  | 'inspection'
  | 'insurance'
  | 'other';

export type ServiceType = {
  key: ServiceKey;
  labelKey: `vehicles.maintType.${ServiceKey}`;
  /** After how many kilometres, and after how many months, it is due again. */
  intervalKm: number | null;
  intervalMonths: number | null;
};

const INTERVALS: [ServiceKey, km: number | null, months: number | null][] = [
  ['oil', 8000, 6],
  ['tires', 50_000, 36],
  ['brakes', 40_000, 24],
  ['filters', 15_000, 12],
  ['battery', null, 48],
  ['coolant', 60_000, 48],
  ['transmission', 60_000, 48],
  ['inspection', null, 12],
  ['insurance', null, 12],
  ['other', null, null],
];

export const MAINTENANCE_TYPES: readonly ServiceType[] = INTERVALS.map(([key, km, months]) => ({
  key,
  labelKey: `vehicles.maintType.${key}`,
  intervalKm: km,
  intervalMonths: months,
}));
