export type WeightEntry = {
  /** The moment of the weighing; the entry's day is its local day. */
  dateISO: string;
  kg: number;
  /** "healthConnect" for a weight that the phone's health store reported. */
  source?: string;
};

export type BodyFatCategory = 'essential' | 'athlete' | 'fitness' | 'average' | 'high';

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
