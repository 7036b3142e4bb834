import { clamp, numberOr, round } from '#/core/read';
import type { PersonMask } from './picture';
import { SILHOUETTE_MIN_FILL, type SilhouetteProfile, silhouetteProfile } from './silhouette';

/** What keeps a picture from being taken, the gravest last. */
const FRAMING_ISSUES = [
  'ready',
  'moving',
  'off-center',
  'too-close',
  'too-far',
  'cropped',
  'no-person',
] as const;
export type FramingIssue = (typeof FRAMING_ISSUES)[number];

export const severity = (issue: FramingIssue): number => FRAMING_ISSUES.indexOf(issue);

export const FRAMING_FILL_RANGE = { min: SILHOUETTE_MIN_FILL, max: 0.92 };
const OFF_CENTRE = 0.1;
/** Somebody who sways by less than this share of the picture's height counts as standing still. */
const STILL = 0.02;
const STEADY_FRAMES = 3;

export type Framing = {
  issue: FramingIssue;
  /** How much of the height of the picture the body takes. */
  fill: number;
  /** How far the body stands from the middle, as a share of the width; to the left below 0. */
  offset: number;
  profile: SilhouetteProfile | null;
};

/** Whether a person stands as a photo wants them. */
export function evaluateFraming(person: PersonMask): Framing {
  const profile = silhouetteProfile(person);
  if (!profile) return { issue: 'no-person', fill: 0, offset: 0, profile };
  const fill = profile.heightPx / person.h;
  const offset = (profile.cx - person.w / 2) / person.w;
  const issue =
    profile.frameIssue ??
    (fill > FRAMING_FILL_RANGE.max ? 'too-close' : Math.abs(offset) > OFF_CENTRE ? 'off-center' : 'ready');
  return { issue, fill, offset, profile };
}

export type TrackedFraming = Framing & {
  /** Framed and still for long enough. */
  ready: boolean;
  /** 0 to 1 */
  progress: number;
};

/** Calls a person ready only once they have stood still for a few pictures. */
export function framingTracker() {
  let last: SilhouetteProfile | null = null;
  let streak = 0;
  const result = (framing: Framing, ready = false): TrackedFraming => ({
    ...framing,
    ready,
    progress: Math.min(1, streak / STEADY_FRAMES),
  });
  return {
    push(person: PersonMask): TrackedFraming {
      const framing = evaluateFraming(person);
      const { profile } = framing;
      if (framing.issue !== 'ready' || !profile) {
        [last, streak] = [null, 0];
        return result(framing);
      }
      const before = last;
      last = profile;
      const moved = before
        ? Math.max(
            ...(['top', 'bottom', 'cx'] as const).map((edge) => Math.abs(profile[edge] - before[edge])),
          ) / person.h
        : 0;
      if (moved > STILL) {
        streak = 1;
        return result({ ...framing, issue: 'moving' });
      }
      streak++;
      return result(framing, streak >= STEADY_FRAMES);
    },
    reset() {
      [last, streak] = [null, 0];
    },
  };
}

const URGENT: readonly FramingIssue[] = ['no-person', 'cropped'];
/** Both counted in looks through the camera. */
const CONFIRMED_AFTER = 2;
const LEAST_HOLD = 2;

/** Keeps the word on the screen from flickering: better news waits a moment, worse news is confirmed first. */
export function hintStabilizer() {
  let shown: FramingIssue = 'no-person';
  let held = LEAST_HOLD;
  let candidate: FramingIssue | null = null;
  let seen = 0;
  const show = (issue: FramingIssue) => {
    [shown, held, candidate, seen] = [issue, 0, null, 0];
    return shown;
  };
  return {
    push(issue: FramingIssue): FramingIssue {
      held++;
      if (issue === shown) {
        candidate = null;
        return shown;
      }
      const isWorse = severity(issue) > severity(shown);
      if (isWorse && URGENT.includes(issue)) return show(issue);
      if (!isWorse) {
        candidate = null;
        return held >= LEAST_HOLD ? show(issue) : shown;
      }
      seen = issue === candidate ? seen + 1 : 1;
      candidate = issue;
      return seen >= CONFIRMED_AFTER && held >= LEAST_HOLD ? show(issue) : shown;
    },
    reset() {
      [shown, held, candidate, seen] = ['no-person', LEAST_HOLD, null, 0];
    },
  };
}

/** After so many looks through the camera with the same problem, or with any, somebody counts as stuck. */
const SAME_LIMIT = 14;
const TOTAL_LIMIT = 24;

/** Notices when somebody is stuck, so that they are offered another way. Who wants to go on is asked later each time. */
export function rescueWatch() {
  let last: FramingIssue | null = null;
  let tripped: FramingIssue | null = null;
  let [same, total, patience] = [0, 0, 1];
  const clear = () => {
    [last, tripped, same, total] = [null, null, 0, 0];
  };
  return {
    push(issue: FramingIssue, ready: boolean): FramingIssue | null {
      if (ready) {
        clear();
        last = issue;
        return null;
      }
      if (tripped) return tripped;
      same = issue === 'no-person' ? 0 : issue === last ? same + 1 : 1;
      last = issue;
      total++;
      if (same >= SAME_LIMIT * patience || total >= TOTAL_LIMIT * patience) tripped = issue;
      return tripped;
    },
    snooze() {
      clear();
      patience *= 2;
    },
    reset() {
      clear();
      patience = 1;
    },
  };
}

export type FramingArrow = 'left' | 'right' | 'in' | 'out';

/**
 * Which way to go on the screen. Who stands left of the photo's middle goes to its right; the picture of a selfie camera
 * is shown as a mirror, where that is the left.
 */
export function framingArrow(issue: FramingIssue, offset: number, isMirror: boolean): FramingArrow | null {
  if (issue === 'off-center') return offset < 0 !== isMirror ? 'right' : 'left';
  if (issue === 'too-far') return 'out';
  return issue === 'too-close' || issue === 'cropped' ? 'in' : null;
}

export type Tilt = { deg: number; ox: number; oz: number };

/** How far the phone leans from upright, from what it feels of gravity; null in free fall. */
export function readTilt(x: unknown, y: unknown, z: unknown): Tilt | null {
  const [ax, ay, az] = [x, y, z].map((axis) => numberOr(axis, Number.NaN)) as [number, number, number];
  const g = Math.hypot(ax, ay, az);
  if (!(g > 0.35)) return null;
  return { deg: (Math.acos(Math.min(1, Math.abs(ay) / g)) * 180) / Math.PI, ox: ax / g, oz: az / g };
}

const TILT = { okDeg: 5, offDeg: 8 };

/** Upright within five degrees, and until it leans more than eight. */
export const isLevel = (deg: number, was: boolean): boolean => deg <= (was ? TILT.offDeg : TILT.okDeg);

/** Where a body that fills so much of the picture stands between far (0) and near (1). */
export function nearness(fill: number): number {
  const { min, max } = FRAMING_FILL_RANGE;
  const beyond = 0.35 * (max - min);
  const [far, near] = [Math.max(0, min - beyond), Math.min(1, max + beyond)];
  return round(clamp((fill - far) / (near - far), 0, 1), 4);
}
