import { round } from '#/core/read';
import { sum } from '#/core/stats';
import type { PersonMask } from './picture';

/** A smaller silhouette is too far away to be measured. */
export const SILHOUETTE_MIN_FILL = 0.45;

export type SilhouetteProfile = {
  /** For each row the width of the body, and where it begins; 0 and -1 where there is none. */
  widths: number[];
  lefts: number[];
  top: number;
  bottom: number;
  heightPx: number;
  /** The column in which the body has its middle. */
  cx: number;
  area: number;
  frameIssue: 'cropped' | 'too-far' | null;
};

/** The run of a row that belongs to the body: an arm held away, or somebody beside it, is another one. */
function bodyRun(row: Uint8Array, cx: number): { start: number; length: number } | null {
  let best: { start: number; length: number; away: number } | null = null;
  for (let x = 0; x < row.length; x++) {
    if (!row[x]) continue;
    const start = x;
    while (row[x]) x++;
    const length = x - start;
    const away = cx >= start && cx < x ? 0 : Math.abs(start + length / 2 - cx);
    if (!best || away < best.away || (away === best.away && length > best.length))
      best = { start, length, away };
  }
  return best;
}

/** The outline of the person in a mask, row by row; null where there is nobody. */
export function silhouetteProfile({ mask, w, h }: PersonMask): SilhouetteProfile | null {
  let [area, columns] = [0, 0];
  for (let at = 0; at < mask.length; at++) {
    if (!mask[at]) continue;
    area++;
    columns += at % w;
  }
  if (!area) return null;
  const cx = round(columns / area);
  const runs = Array.from({ length: h }, (_, y) => bodyRun(mask.subarray(y * w, (y + 1) * w), cx));
  const top = runs.findIndex(Boolean);
  const bottom = runs.findLastIndex(Boolean);
  const heightPx = bottom - top + 1;
  const frameIssue =
    top <= 1 || bottom >= h - 2 ? 'cropped' : heightPx < h * SILHOUETTE_MIN_FILL ? 'too-far' : null;
  return {
    widths: runs.map((run) => run?.length ?? 0),
    lefts: runs.map((run) => run?.start ?? -1),
    top,
    bottom,
    heightPx,
    cx,
    area,
    frameIssue,
  };
}

/** The width at a row, calmed by its neighbours. */
function widthAt({ widths }: SilhouetteProfile, y: number): number {
  const near = [y - 1, y, y + 1].map((row) => widths[row] ?? 0).filter((width) => width > 0);
  return near.length ? sum(near) / near.length : 0;
}

export type LevelName = 'neck' | 'waist' | 'hip';
export type Level = { y: number; widthPx: number; frac: number };

type Band = { from: number; to: number; pick: 'narrowest' | 'widest' | 'mean' };

/** Where each level lies between head and feet. A man's waist is measured at the navel. */
const BANDS: Record<LevelName | 'navel', Band> = {
  neck: { from: 0.09, to: 0.18, pick: 'narrowest' },
  waist: { from: 0.32, to: 0.46, pick: 'narrowest' },
  navel: { from: 0.39, to: 0.43, pick: 'mean' },
  hip: { from: 0.46, to: 0.58, pick: 'widest' },
};

const LEVELS = ['neck', 'waist', 'hip'] as const;

function findLevel(profile: SilhouetteProfile, { from, to, pick }: Band): Level | null {
  const { top, heightPx } = profile;
  const [first, last] = [round(top + heightPx * from), round(top + heightPx * to)];
  const rows = Array.from({ length: last - first + 1 }, (_, at) => first + at)
    .map((y) => ({ y, width: widthAt(profile, y) }))
    .filter(({ width }) => width > 0);
  if (!rows.length) return null;
  const best = rows.reduce((found, row) =>
    (pick === 'narrowest' ? row.width < found.width : row.width > found.width) ? row : found,
  );
  const { y, width } =
    pick === 'mean'
      ? { y: round((first + last) / 2), width: sum(rows.map((row) => row.width)) / rows.length }
      : best;
  return { y, widthPx: width, frac: (y - top) / heightPx };
}

export function findLevels(
  profile: SilhouetteProfile,
  sex?: string | null,
): { levels: Record<LevelName, Level> } | { missing: LevelName } {
  const levels: Partial<Record<LevelName, Level>> = {};
  for (const name of LEVELS) {
    const level = findLevel(profile, BANDS[name === 'waist' && sex !== 'f' ? 'navel' : name]);
    if (!level) return { missing: name };
    levels[name] = level;
  }
  return { levels: levels as Record<LevelName, Level> };
}

/** The width near a height of the body, as a share from head to feet; 0 where there is none. */
export function widthAtFrac(
  profile: SilhouetteProfile,
  frac: number,
  mode: 'exact' | 'min' | 'max' = 'exact',
  band = 0.02,
): number {
  const centre = profile.top + profile.heightPx * frac;
  const half = Math.max(1, round(profile.heightPx * band));
  const widths: number[] = [];
  for (let y = round(centre - half); y <= round(centre + half); y++) {
    const width = widthAt(profile, y);
    if (width > 0) widths.push(width);
  }
  if (!widths.length) return 0;
  if (mode === 'min') return Math.min(...widths);
  if (mode === 'max') return Math.max(...widths);
  return sum(widths) / widths.length;
}
