import { evaluateFraming } from './framing';
import type { LumaStats, PersonMask } from './picture';

export const PREFLIGHT_ORDER = ['light', 'backdrop', 'spot'] as const;
export type PreflightCheck = (typeof PREFLIGHT_ORDER)[number];
export type PreflightVerdict = 'pass' | 'unknown' | 'dark' | 'backlit' | 'clutter' | 'occupied';
export type PreflightVerdicts = Record<PreflightCheck, PreflightVerdict>;

const DARK = { mean: 42, shadow: 0.55 };
const BACKLIT = { mean: 110, blown: 0.14 };
/** From this contrast on the background counts as cluttered. The model can't tell, because it only finds people. */
const CLUTTER = 62;
const SOMEBODY = 0.05;

function lightOf(luma: LumaStats | null | undefined): PreflightVerdict {
  if (!luma) return 'unknown';
  if (luma.mean < DARK.mean || luma.shadow > DARK.shadow) return 'dark';
  return luma.blown > BACKLIT.blown && luma.mean < BACKLIT.mean ? 'backlit' : 'pass';
}

function spotOf(person: PersonMask): PreflightVerdict {
  const { profile } = evaluateFraming(person);
  return profile && profile.area >= SOMEBODY * person.w * person.h ? 'occupied' : 'pass';
}

export type Scene = PersonMask & { luma: LumaStats | null };

/** Whether the place where somebody will stand is bright, plain and free. */
export const evaluatePreflight = (scene: Scene | null): PreflightVerdicts => ({
  light: lightOf(scene?.luma),
  backdrop: scene?.luma ? (scene.luma.std > CLUTTER ? 'clutter' : 'pass') : 'unknown',
  spot: scene ? spotOf(scene) : 'unknown',
});

export const isPreflightFail = (verdict: PreflightVerdict): boolean => !['pass', 'unknown'].includes(verdict);

/** A warning stands only when both looks agree that something is wrong. */
export function mergePreflight(
  earlier: PreflightVerdicts | null,
  later: PreflightVerdicts,
): PreflightVerdicts {
  if (!earlier) return later;
  const merged = PREFLIGHT_ORDER.map((check) => [
    check,
    isPreflightFail(earlier[check]) && isPreflightFail(later[check]) ? later[check] : 'pass',
  ]);
  return Object.fromEntries(merged);
}

export const preflightBlockers = (verdicts: PreflightVerdicts | null): PreflightCheck[] =>
  verdicts ? PREFLIGHT_ORDER.filter((check) => isPreflightFail(verdicts[check])) : [];
