import { clamp, own, round } from '#/core/read';
import { sum } from '#/core/stats';
import {
  ASSISTANT_PATTERNS,
  BREATHING_LIBRARY,
  type BreathingPattern,
  type IntentKey,
} from '#/data/breathing/library';

/** A longer time in a link or in an AI's answer is a mistake. */
const MOST_MINUTES = 60;

export const patternsByIntent = (intent: IntentKey): BreathingPattern[] =>
  BREATHING_LIBRARY.filter((pattern) => pattern.intent === intent);

/** For a moment of panic: a long way out, and no holding of the breath. */
export const sosPattern = (): BreathingPattern => patternsByIntent('sos')[0]!;

/** The pattern that another area asks for: by its id, by what it is for, or as the assistant calls it. */
export function patternFor(protocol: string | undefined): BreathingPattern {
  const id = own(ASSISTANT_PATTERNS, protocol) ?? protocol;
  return (
    BREATHING_LIBRARY.find((pattern) => pattern.id === id) ??
    BREATHING_LIBRARY.find((pattern) => pattern.intent === id) ??
    BREATHING_LIBRARY[0]!
  );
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
