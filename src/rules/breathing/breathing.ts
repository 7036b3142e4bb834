import { clamp, own, round } from '#/core/read';
import { sum } from '#/core/stats';
import {
  ASSISTANT_PATTERNS,
  BREATHING_LIBRARY,
  type BreathingPattern,
  type IntentKey,
} from '#/data/breathing/library';
import type { Condition } from '#/data/meditation/programs';

/** A longer time in a link or in an AI's answer is a mistake. */
const MOST_MINUTES = 60;

/** From this many seconds on, holding the breath strains the heart and raises the blood pressure. */
const LONG_HOLD = 3;

const MUST_NOT_HOLD: readonly Condition[] = ['chestPain', 'heart', 'dizziness', 'hypertension', 'pregnant'];

export const mustNotHold = (conditions: readonly Condition[]): boolean =>
  conditions.some((condition) => MUST_NOT_HOLD.includes(condition));

export const holdsLong = ({ phases }: BreathingPattern): boolean =>
  phases.some(({ label, seconds }) => (label === 'hold' || label === 'hold2') && seconds >= LONG_HOLD);

/** The patterns for a purpose. For somebody who must not hold their breath, those without a long hold come first. */
export function patternsByIntent(intent: IntentKey, isGentle = false): BreathingPattern[] {
  const patterns = BREATHING_LIBRARY.filter((pattern) => pattern.intent === intent);
  return isGentle ? patterns.sort((a, b) => Number(holdsLong(a)) - Number(holdsLong(b))) : patterns;
}

/** For a moment of panic: a long way out, and no holding of the breath. */
export const sosPattern = (): BreathingPattern => patternsByIntent('sos')[0]!;

/**
 * The pattern that another area asks for: by its id, by what it is for, or as the assistant calls it. Only an id stands
 * for the user's own choice. Otherwise somebody who must not hold their breath gets a pattern without a long hold.
 */
export function patternFor(protocol: string | undefined, isGentle = false): BreathingPattern {
  const byId = (id: string | undefined) => BREATHING_LIBRARY.find((pattern) => pattern.id === id);
  const chosen = byId(protocol);
  if (chosen) return chosen;
  const named = byId(own(ASSISTANT_PATTERNS, protocol));
  if (named && !(isGentle && holdsLong(named))) return named;
  const intent = named?.intent ?? BREATHING_LIBRARY.find((pattern) => pattern.intent === protocol)?.intent;
  return patternsByIntent(intent ?? 'calm', isGentle)[0]!;
}

/** "4-7-8" */
export const patternRhythm = ({ phases }: BreathingPattern): string =>
  phases.map(({ seconds }) => seconds).join('-');

/** The seconds of one breath. */
export const totalCycle = ({ phases }: BreathingPattern): number => sum(phases.map(({ seconds }) => seconds));

/** How many breaths fill so many minutes; without minutes as many as the pattern has. */
export const roundsOf = (pattern: BreathingPattern, minutes?: number): number =>
  minutes ? Math.max(1, round((Math.min(minutes, MOST_MINUTES) * 60) / totalCycle(pattern))) : pattern.rounds;

/** How far a session is, from 0 to 1, measured by what was breathed out. */
export function breathedOut(pattern: BreathingPattern, rounds: number, at: number, left: number): number {
  const { phases } = pattern;
  const phase = at % phases.length;
  const out = phases.findIndex(({ label }) => label === 'exhale');
  const { seconds } = phases[out]!;
  const ofThis = phase < out ? 0 : phase > out ? 1 : (seconds - left + 1) / seconds;
  return clamp((Math.floor(at / phases.length) + ofThis) / rounds, 0, 1);
}
