import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import type { PersonMask } from './picture';
import type { BodyFatCategory, BodyMeasurement } from './record';
import {
  findLevels,
  type LevelName,
  type SilhouetteProfile,
  silhouetteProfile,
  widthAtFrac,
} from './silhouette';

/** The circumference of an ellipse with these diameters. */
export function ellipseCircumference(width: number, depth: number): number {
  const [a, b] = [Math.max(0, width) / 2, Math.max(0, depth) / 2];
  return a && b ? Math.PI * (3 * (a + b) - Math.sqrt((3 * a + b) * (a + 3 * b))) : 0;
}

export type Girths = { neckCm: number; waistCm: number; hipCm: number };
type Who = { sex?: string | null; heightCm: number };

const { log10 } = Math;

/**
 * The share of fat from three girths and the height, by the formula of the US Navy. Null where the formula gives
 * nothing sensible.
 */
export function navyBodyFat({ sex, heightCm, neckCm, waistCm, hipCm }: Who & Girths): number | null {
  const [height, neck, waist, hip] = [heightCm, neckCm, waistCm, hipCm ?? 0];
  if (height < 90 || height > 250 || neck <= 0 || waist <= 0) return null;
  const isHer = sex === 'f';
  const round3 = isHer ? waist + hip - neck : waist - neck;
  if ((isHer && hip <= 0) || round3 < (isHer ? 30 : 12)) return null;
  const density = isHer
    ? 1.29579 - 0.35004 * log10(round3) + 0.221 * log10(height)
    : 1.0324 - 0.19077 * log10(round3) + 0.15456 * log10(height);
  const share = 495 / density - 450;
  return Number.isFinite(share) && share >= 1 && share <= 65 ? clamp(round(share, 1), 2, 60) : null;
}

const UP_TO: readonly [BodyFatCategory, her: number, his: number][] = [
  ['essential', 13.9, 5.9],
  ['athlete', 20.9, 13.9],
  ['fitness', 24.9, 17.9],
  ['average', 31.9, 24.9],
  ['high', Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY],
];

export const bodyFatCategory = (share: number, sex?: string | null): BodyFatCategory =>
  UP_TO.find(([, her, his]) => share <= (sex === 'f' ? her : his))![0];

export type ScanView = 'front' | 'side';
export type ScanNote = 'far-front' | 'far-side' | 'distance-mismatch';
export type ScanReason =
  | 'height'
  | `${ScanView}-${'no-person' | 'cropped' | 'too-far'}`
  | `level-${LevelName}`
  | 'side-level'
  | `range-${LevelName}`
  | 'formula';

export type BodyScan = Omit<BodyMeasurement, 'id' | 'dateISO'> & { confidenceNotes: ScanNote[] };
export type BodyScanResult = { ok: true; scan: BodyScan } | { ok: false; reason: ScanReason };

const failed = (reason: ScanReason): BodyScanResult => ({ ok: false, reason });

/** What a body can measure. */
const RANGES: Record<LevelName, readonly [number, number]> = {
  neck: [20, 70],
  waist: [45, 220],
  hip: [55, 220],
};
const isOutside = (name: LevelName, cm: number) => cm < RANGES[name][0] || cm > RANGES[name][1];

/**
 * The photos give the width and the depth of the body. An ellipse with these diameters is a little smaller than a real
 * waist or hip, so its circumference is multiplied by these factors.
 */
const ROUNDER: Record<LevelName, number> = { neck: 1, waist: 1.04, hip: 1.04 };
const DEPTH = { neck: 'min', waist: 'exact', hip: 'max' } as const;
/** A smaller silhouette is measured less exactly. */
const NEAR = 0.55;

/** The share of fat from what a front and a side photo show. The silhouette is as tall as the person. */
export function estimateBodyFromMasks({
  front,
  side,
  heightCm,
  sex,
}: Who & { front: PersonMask; side: PersonMask }): BodyScanResult {
  if (!(heightCm >= 90 && heightCm <= 250)) return failed('height');
  const seen: Partial<Record<ScanView, SilhouetteProfile>> = {};
  for (const [view, mask] of [
    ['front', front],
    ['side', side],
  ] as const) {
    const profile = silhouetteProfile(mask);
    if (!profile) return failed(`${view}-no-person`);
    if (profile.frameIssue) return failed(`${view}-${profile.frameIssue}`);
    seen[view] = profile;
  }
  const { front: ahead, side: aside } = seen as Record<ScanView, SilhouetteProfile>;
  const found = findLevels(ahead, sex);
  if ('missing' in found) return failed(`level-${found.missing}`);

  const girth = (name: LevelName) => {
    const { widthPx, frac } = found.levels[name];
    const depthPx = widthAtFrac(aside, frac, DEPTH[name]);
    const [width, depth] = [widthPx / ahead.heightPx, depthPx / aside.heightPx];
    return round(ellipseCircumference(width * heightCm, depth * heightCm) * ROUNDER[name], 1);
  };
  const girths = { neck: girth('neck'), waist: girth('waist'), hip: girth('hip') };
  const names = Object.keys(girths) as LevelName[];
  if (names.some((name) => !girths[name])) return failed('side-level');
  const outside = names.find((name) => isOutside(name, girths[name]));
  if (outside) return failed(`range-${outside}`);
  const measured = { neckCm: girths.neck, waistCm: girths.waist, hipCm: girths.hip };
  const bodyFatPct = navyBodyFat({ sex, heightCm, ...measured });
  if (bodyFatPct === null) return failed('formula');

  const ratio = ahead.heightPx / aside.heightPx;
  const doubts: [ScanNote, isSo: boolean, less: number][] = [
    ['far-front', ahead.heightPx < NEAR * front.h, 0.15],
    ['far-side', aside.heightPx < NEAR * side.h, 0.15],
    ['distance-mismatch', ratio < 0.85 || ratio > 1.18, 0.2],
  ];
  const real = doubts.filter(([, isSo]) => isSo);
  const confidence = clamp(round(1 - sum(real.map(([, , less]) => less)), 2), 0.3, 1);
  return {
    ok: true,
    scan: {
      method: 'photo',
      ...measured,
      bodyFatPct,
      category: bodyFatCategory(bodyFatPct, sex),
      confidence,
      confidenceNotes: real.map(([note]) => note),
    },
  };
}

/** The same from a tape. A man's hips don't count. */
export function estimateBodyFromTape({
  neckCm,
  waistCm,
  hipCm,
  ...who
}: Who & { neckCm: number | null; waistCm: number | null; hipCm: number | null }): BodyScanResult {
  const [neck, waist, hip] = [neckCm ?? 0, waistCm ?? 0, hipCm ?? 0];
  if (isOutside('neck', neck)) return failed('range-neck');
  if (isOutside('waist', waist)) return failed('range-waist');
  if (hip > 0 && isOutside('hip', hip)) return failed('range-hip');
  const bodyFatPct = navyBodyFat({ ...who, neckCm: neck, waistCm: waist, hipCm: hip });
  if (bodyFatPct === null) return failed('formula');
  return {
    ok: true,
    scan: {
      method: 'tape',
      neckCm: neck,
      waistCm: waist,
      hipCm: hip || null,
      bodyFatPct,
      confidence: 1,
      category: bodyFatCategory(bodyFatPct, who.sex),
      confidenceNotes: [],
    },
  };
}
