/*
 * Builds a report on each kind of health data the app can read: whether it is permitted, a short
 * text of its latest value, and which apps wrote it. diagnose asks lately about the granted kinds
 * in parallel, and lately returns the records together with the text, so one read serves both the
 * row and the list of sources. Without a reader it stops early with empty lists. A dash stands
 * wherever there is no permission or no value.
 */
import { DAY } from '#/core/days';
import { capitalise } from '#/core/text';
import {
  HEALTH_READ_TYPES,
  HEALTH_SOURCES,
  HEALTH_TYPE_NAMES,
  type HealthReadType,
} from '#/data/health/store';
import { figure } from '#/i18n/figure';
import type { TextPair } from '#/i18n/pick';
import { measured } from '#/rules/health/day';
import { sleepOf } from '#/rules/health/nights';
import type { HealthDiagnostics } from '#/state/slots';
import { percentageIn, type Span, type StoreReader } from './reader';

/** "Oura" for a known package, otherwise the last part of its name. */
export const sourceName = (packageId: string): string =>
  HEALTH_SOURCES[packageId] ?? capitalise(packageId.split('.').at(-1) ?? '');

const NOTHING = '—';
/**
 * A value of 0 or less, and NaN too, becomes the dash, so an unmeasured pulse never reads "0 bpm".
 */
const withUnit = (value: number, unit: string, decimals = 0) =>
  value > 0 ? `${figure(value, decimals)}${unit}` : NOTHING;

/** The latest records of one kind, and their value as text. */
async function lately(reader: StoreReader, type: HealthReadType, span: Span) {
  switch (type) {
    case 'Steps':
    case 'ActiveCaloriesBurned':
    case 'TotalCaloriesBurned':
    case 'Distance': {
      const [total, records] = await Promise.all([reader.total(type, span), reader.records(type, span)]);
      // The records decide about the dash, not the total: records that add up to 0 give "0", while
      // no records at all give the dash.
      const value = records.length ? figure(total, 0) + (type === 'Distance' ? ' m' : '') : NOTHING;
      return { records, value };
    }
    case 'HeartRate': {
      const records = await reader.records(type, span);
      // The last sample of the last record counts as the latest, which relies on the records
      // coming oldest first.
      return { records, value: withUnit(measured(records.at(-1)?.samples.at(-1)?.beatsPerMinute), ' bpm') };
    }
    case 'RestingHeartRate': {
      const records = await reader.records(type, span);
      return { records, value: withUnit(measured(records.at(-1)?.beatsPerMinute), ' bpm') };
    }
    case 'HeartRateVariabilityRmssd': {
      const records = await reader.records(type, span);
      return { records, value: withUnit(measured(records.at(-1)?.heartRateVariabilityMillis), ' ms') };
    }
    case 'OxygenSaturation': {
      const records = await reader.records(type, span);
      return { records, value: withUnit(percentageIn(records.at(-1)?.percentage), '%') };
    }
    case 'SleepSession': {
      const records = await reader.records(type, span);
      // Sleep is counted in minutes and shown in hours with one decimal: 450 minutes are 7.5
      // hours.
      return { records, value: withUnit(sleepOf(records).minutes / 60, ' h', 1) };
    }
    case 'ExerciseSession': {
      const records = await reader.records(type, span);
      return { records, value: withUnit(records.length, '') };
    }
    case 'Weight': {
      // The start moves to 30 days before the end of the span, so a weighing from last week still
      // shows. The other kinds keep the span they are given.
      const records = await reader.records(type, { ...span, from: span.to - 30 * DAY });
      return { records, value: withUnit(measured(records.at(-1)?.weight.inKilograms), ' kg', 1) };
    }
  }
}

/** Which data the health store may share and what has arrived lately, to find out why a value is missing. */
export async function diagnose(
  reader: StoreReader | null,
  granted: readonly HealthReadType[],
): Promise<HealthDiagnostics> {
  const known = { available: reader !== null, granted: granted.length, total: HEALTH_READ_TYPES.length };
  if (!reader) return { ...known, types: [], sources: [] };
  const span = { from: Date.now() - DAY, to: Date.now() };
  const packages = new Set<string>();
  const rows = Object.entries(HEALTH_TYPE_NAMES) as [HealthReadType, TextPair][];
  const types = await Promise.all(
    rows.map(async ([key, names]) => {
      // A kind without permission gets its row without any call to the store.
      if (!granted.includes(key)) return { key, ...names, granted: false, value: NOTHING };
      const { records, value } = await lately(reader, key, span);
      // The parallel rows all add to this one set, so it may only be read after Promise.all has
      // finished.
      for (const { metadata } of records) if (metadata?.dataOrigin) packages.add(metadata.dataOrigin);
      return { key, ...names, granted: true, value };
    }),
  );
  // Two packages can share one display name, so the names go through a set again after the
  // packages did. Empty names are dropped.
  return { ...known, types, sources: [...new Set([...packages].map(sourceName).filter(Boolean))] };
}
