import { clamp, readAmount, readNumber, readText, recordOr, round } from '#/core/read';
import { storedDay } from '#/rules/moment';
import { readDays, readOnce } from '#/rules/readOnce';
import type { HealthDay, HealthDays, HealthReading, SleepNight } from './record';

/** A measured value is above 0. Whatever else stands in its place was never measured. */
export const measured = (value: number | null | undefined): number => (value && value > 0 ? value : 0);

const readMeasured = (value: unknown) => measured(readNumber(value));

/** The numbers a day may hold, in the order in which they are compared and written. */
export const DAY_FIELDS = [
  'steps',
  'activeKcal',
  'distanceKm',
  'sleepMin',
  'restHR',
  'restHRProxy',
  'hrv',
  'spo2',
  'weightKg',
  'sleepDeep',
  'sleepRem',
  'sleepLight',
] satisfies (keyof HealthDay)[];

/** What was measured, by its fields; what wasn't is missing. */
export const readFields = (
  day: Record<string, unknown>,
): Partial<Record<(typeof DAY_FIELDS)[number], number>> =>
  Object.fromEntries(
    DAY_FIELDS.map((field) => [field, readMeasured(day[field])]).filter(([, value]) => value),
  );

const readDay = readOnce((record): HealthDay | null => {
  const fields = readFields(record);
  if (!Object.keys(fields).length) return null;
  // Days that were filed before the mark was kept hold only rates that somebody measured.
  const restHRSource = fields.restHR ? 'real' : fields.restHRProxy ? 'proxy' : null;
  return { ...fields, ...(restHRSource && { restHRSource }) };
});

export const readHealthDays = (value: unknown): HealthDays => readDays(value, readDay);

export const readHealthReading = readOnce((reading): HealthReading => {
  const stages = recordOr(reading.sleepStages);
  return {
    steps: readMeasured(reading.steps),
    activeKcal: readMeasured(reading.activeKcal),
    distanceKm: readMeasured(reading.distanceKm),
    heartRate: readMeasured(reading.heartRate),
    restHR: readMeasured(reading.restHR),
    hrv: readMeasured(reading.hrv),
    spo2: readMeasured(reading.spo2),
    sleepMin: readMeasured(reading.sleepMin) || null,
    sleepStages: {
      deep: readMeasured(stages.deep),
      rem: readMeasured(stages.rem),
      light: readMeasured(stages.light),
      awake: readMeasured(stages.awake),
    },
    weightKg: readMeasured(reading.weightKg),
    weightAt: readMeasured(reading.weightAt),
    at: readMeasured(reading.at),
  };
});

/** Whether a stored night needs no repair. A quick check, as ten years of nights are read at every start. */
const isWholeNight = ({ dateISO, hours, quality, source }: Record<string, unknown>) =>
  dateISO === storedDay(dateISO) &&
  dateISO !== null &&
  typeof hours === 'number' &&
  hours >= 0 &&
  hours <= 24 &&
  [0, 1, 2, 3, 4, 5].includes(quality as number) &&
  (source === undefined || (typeof source === 'string' && source !== ''));

export const readSleepNight = readOnce((night): SleepNight | null => {
  const dateISO = storedDay(night.dateISO);
  const hours = readAmount(night.hours);
  if (!dateISO || hours === null) return null;
  const source = readText(night.source);
  return {
    dateISO,
    hours: Math.min(24, hours),
    quality: clamp(round(readNumber(night.quality) ?? 0), 0, 5),
    ...(source && { source }),
  };
}, isWholeNight);
