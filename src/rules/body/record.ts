import { readDate } from '#/core/days';
import { clamp, isRecord, oneOf, readAmount, readNumber, readText, round } from '#/core/read';
import { isPlainInstant, momentText } from '#/rules/moment';
import { readOnce, readRecords } from '#/rules/readOnce';

/** The source of a weight that was answered to a question. */
export const TOLD = 'told';

export type WeightEntry = {
  /** The moment of the weighing; the entry's day is its local day. */
  dateISO: string;
  kg: number;
  /** "healthConnect" for a weight that the phone's health store reported, "told" for one answered to a question. */
  source?: string;
  /** What the profile weighed before, for when this was a mistake and no other weighing is left. */
  profileKg?: number;
};

const BODY_FAT_CATEGORIES = ['essential', 'athlete', 'fitness', 'average', 'high'] as const;
export type BodyFatCategory = (typeof BODY_FAT_CATEGORIES)[number];

/** A body-fat measurement, from photos or from a tape. */
export type BodyMeasurement = {
  id?: string;
  dateISO?: string;
  method: 'photo' | 'tape';
  neckCm: number;
  waistCm: number;
  hipCm: number | null;
  bodyFatPct: number;
  category: BodyFatCategory;
  /** 0.3 to 1. */
  confidence: number;
};

/** Both lists oldest first. */
export type Body = { weightLog: WeightEntry[]; measurements: BodyMeasurement[] };

const instant = (moment: unknown) => readDate(moment)?.getTime() ?? 0;

const isLater = (a: string | undefined, b: string | undefined) =>
  isPlainInstant(a) && isPlainInstant(b) ? a > b : instant(a) > instant(b);

/** Oldest first, by the instant of each record. A list that is in order already is returned as it is. */
export const inOrder = <T extends { dateISO?: string }>(records: T[]): T[] =>
  records.some((record, at) => at > 0 && isLater(records[at - 1]!.dateISO, record.dateISO))
    ? [...records].sort((a, b) => instant(a.dateISO) - instant(b.dateISO))
    : records;

const readWeight = readOnce(
  ({ dateISO, kg, source, profileKg }): WeightEntry | null => {
    const weight = round(readNumber(kg) ?? 0, 2);
    const moment = momentText(dateISO);
    if (!moment || weight <= 0) return null;
    return {
      dateISO: moment,
      kg: weight,
      ...(readText(source) && { source: readText(source)! }),
      ...(readAmount(profileKg) && { profileKg: readAmount(profileKg)! }),
    };
  },
  ({ dateISO, kg, source, profileKg }) =>
    isPlainInstant(dateISO) &&
    typeof kg === 'number' &&
    kg > 0 &&
    (source === undefined || typeof source === 'string') &&
    (profileKg === undefined || typeof profileKg === 'number'),
);

const readMeasurement = readOnce((record): BodyMeasurement | null => {
  const bodyFatPct = readAmount(record.bodyFatPct);
  if (!bodyFatPct) return null;
  const cm = (field: string) => round(readAmount(record[field]) ?? 0, 1);
  return {
    ...(readText(record.id) && { id: readText(record.id)! }),
    ...(momentText(record.dateISO) && { dateISO: momentText(record.dateISO)! }),
    method: oneOf(record.method, ['photo', 'tape'] as const, 'tape'),
    neckCm: cm('neckCm'),
    waistCm: cm('waistCm'),
    hipCm: cm('hipCm') || null,
    bodyFatPct: round(clamp(bodyFatPct, 2, 60), 1),
    category: oneOf(record.category, BODY_FAT_CATEGORIES, 'average'),
    confidence: round(clamp(readNumber(record.confidence) ?? 1, 0.3, 1), 2),
  };
});

const readRecord = readOnce(
  (body): Body => ({
    weightLog: inOrder(readRecords(body.weightLog, readWeight)),
    measurements: readRecords(body.measurements, readMeasurement),
  }),
);

export const readBody = (value: unknown): Body =>
  isRecord(value) ? readRecord(value) : { weightLog: [], measurements: [] };
