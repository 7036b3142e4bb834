import { djb2 } from '#/core/ids';
import { amountOr0, isRecord, oneOf, readAmount, readText, recordOr, textOr } from '#/core/read';
import { readOnce } from '#/rules/readOnce';

type Raw = Record<string, unknown>;

/** A countdown. It goes on by itself: while it runs only its end is known, and while it stands only what is left. */
export type Timer = {
  id: string;
  label: string;
  /** The preset it was made from, whose rounds it follows. */
  preset: string | null;
  totalMs: number;
  /** Epoch milliseconds; null while it stands. */
  endsAt: number | null;
  leftMs: number;
};

export function readTimer(value: unknown): Timer | null {
  if (!isRecord(value)) return null;
  const totalMs = amountOr0(value.totalMs);
  if (totalMs <= 0) return null;
  return {
    id: readText(value.id) ?? `timer_${djb2(JSON.stringify(value))}`,
    label: textOr(value.label),
    preset: readText(value.preset),
    totalMs,
    endsAt: readAmount(value.endsAt),
    leftMs: Math.min(totalMs, readAmount(value.leftMs) ?? totalMs),
  };
}

export const SCAN_KINDS = ['count', 'species', 'document', 'med', 'pet'] as const;

/** What the AI read from a photo. `details` is its whole answer, whose shape depends on the kind. */
export type VisionScan = {
  id: string;
  kind: (typeof SCAN_KINDS)[number];
  /** In the language of the moment. */
  title: string;
  subtitle: string;
  details: Raw;
  /** A small copy of the photo. Old records name a file, which the phone may have deleted. */
  imageUri: string | null;
  createdAt: string;
};

export const readVisionScan = readOnce<VisionScan>((raw) => ({
  ...(raw as object),
  id: readText(raw.id) ?? `scan_${djb2(JSON.stringify([raw.title, raw.createdAt]))}`,
  kind: oneOf(raw.kind, SCAN_KINDS, 'document'),
  title: textOr(raw.title),
  subtitle: textOr(raw.subtitle),
  details: recordOr(raw.details),
  imageUri: readText(raw.imageUri),
  createdAt: textOr(raw.createdAt),
}));
