import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import {
  type AmbientId,
  type Condition,
  MEDITATION_PROGRAMS,
  type MeditationPhase,
  type MeditationProgram,
  type ProgramId,
} from '#/data/meditation/programs';
import type { TextPair } from '#/i18n/pick';
import type { Limits } from '#/rules/profile/safety';

export const SESSION_MIN_MINUTES = 3;
export const SESSION_MAX_MINUTES = 60;
/** The first and the last phase last between 20 and 90 seconds, also in a long session. */
const EDGE = { least: 20, most: 90 };
const SHORTEST_PHASE = 10;
/** The phase that takes up the difference to the whole keeps at least this. */
const LEAST_OF_LONGEST = 30;

export type SessionPhase = Pick<MeditationPhase, 'type' | 'focus' | 'script'> & { seconds: number };

export type MeditationSession = {
  programId: ProgramId;
  name: TextPair;
  minutes: number;
  totalSec: number;
  /** Null for silence. */
  ambient: AmbientId | null;
  bellIntervalSec: number;
  phases: SessionPhase[];
};

export const getProgram = (id: string | undefined): MeditationProgram | null =>
  MEDITATION_PROGRAMS.find((program) => program.id === id) ?? null;

/** A session of this length. Its phases keep their proportions, apart from the first and the last one. */
export function buildMeditationSession(
  program: MeditationProgram,
  wantedMinutes: number,
  ambient: AmbientId | null = program.ambientDefault,
): MeditationSession {
  const offered = program.durationsAvailable.includes(wantedMinutes);
  const minutes = clamp(
    offered ? wantedMinutes : program.defaultDuration,
    SESSION_MIN_MINUTES,
    SESSION_MAX_MINUTES,
  );
  const target = round(60 * minutes);
  const factor = target / sum(program.phases.map(({ baseSec }) => baseSec));
  const phases = program.phases.map(({ type, baseSec, focus, script }) => {
    const seconds = round(baseSec * factor);
    const bounded = type === 'body' ? seconds : clamp(seconds, EDGE.least, EDGE.most);
    return { type, focus, script, seconds: Math.max(SHORTEST_PHASE, bounded) };
  });
  const longest = phases.reduce((before, phase) => (phase.seconds > before.seconds ? phase : before));
  const difference = target - sum(phases.map(({ seconds }) => seconds));
  if (difference) longest.seconds = Math.max(LEAST_OF_LONGEST, longest.seconds + difference);
  return {
    programId: program.id,
    name: program.name,
    minutes,
    totalSec: sum(phases.map(({ seconds }) => seconds)),
    ambient,
    bellIntervalSec: program.bellIntervalSec,
    phases,
  };
}

// ---------- what is said ----------

const MARK = /\[PAUSE ([^\]]*)\]|\[BELL\]/g;

/** A script as it is read on the screen. */
export const cleanScript = (script: string): string => script.replace(MARK, ' ').replace(/\s+/g, ' ').trim();

/** A calm voice says so many characters in a second. */
const PACE = 13;
/** The voice doesn't begin in the same moment as the phase. */
const LEAD = 2;
const USUAL_PAUSE = 4;

export type SpokenLine = { text: string; phase: number; at: number };

/** The sentences of a phase that are said in one go, each with the pause that follows it. */
function linesOf(script: string): { text: string; pause: number }[] {
  const parts = script.split(/(\[PAUSE [^\]]*\])/);
  return parts.flatMap((part, index) => {
    const text = part.startsWith('[PAUSE') ? '' : cleanScript(part);
    const pause = Number.parseFloat(parts[index + 1]?.slice('[PAUSE '.length) ?? '') || USUAL_PAUSE;
    return text ? [{ text, pause }] : [];
  });
}

/** How long the words of a script take without any pause. */
export const spokenSeconds = (script: string): number => cleanScript(script).length / PACE;

/** When each line is said, in seconds from the start. The pauses share the time that the words leave. */
export function spokenLines({ phases }: MeditationSession, language: keyof TextPair): SpokenLine[] {
  let begins = 0;
  return phases.flatMap(({ script, seconds }, phase) => {
    const lines = linesOf(script[language]);
    const free = Math.max(0, seconds - LEAD - spokenSeconds(script[language]));
    const pauses = sum(lines.map(({ pause }) => pause));
    let at = begins + LEAD;
    begins += seconds;
    return lines.map(({ text, pause }) => {
      const line = { text, phase, at };
      at += text.length / PACE + (free * pause) / pauses;
      return line;
    });
  });
}

// ---------- for whom ----------

export type MeditationCheck = { level: 'ok' | 'caution' | 'block'; reasons: readonly Condition[] };

/** Whether somebody with these conditions can follow a program. */
export function validateMeditation(
  { block, caution }: MeditationProgram,
  conditions: readonly Condition[],
): MeditationCheck {
  const has = (condition: Condition) => conditions.includes(condition);
  if (block.some(has)) return { level: 'block', reasons: block.filter(has) };
  const reasons = caution.filter(has);
  return { level: reasons.length ? 'caution' : 'ok', reasons };
}

/** What speaks against some exercises. */
export function conditionsOf(limits: Limits): Condition[] {
  const known: Record<Condition, boolean> = {
    chestPain: limits.hasChestPain,
    heart: limits.hasWeakHeart,
    dizziness: limits.isDizzy,
    hypertension: limits.hasHighBloodPressure,
    pregnant: limits.isPregnant,
    dementia: limits.hasDementia,
  };
  return (Object.keys(known) as Condition[]).filter((condition) => known[condition]);
}

/** What suits the hour, the latest mood, from 1 to 5, and the person. */
export function recommendProgram({
  hour,
  moodScore,
  conditions = [],
}: {
  hour: number;
  moodScore?: number;
  conditions?: readonly Condition[];
}): ProgramId {
  if (hour >= 21 || hour < 5) return 'sleep';
  if (moodScore !== undefined && moodScore <= 2) return 'gratitude';
  if (hour < 11) return 'focus';
  if (moodScore === 3) return 'anxiety';
  return validateMeditation(getProgram('breathing')!, conditions).level === 'ok' ? 'breathing' : 'gratitude';
}

/** Whether somebody feels so bad afterwards that they should hear of help, however they felt before. */
export const moodDropAlert = (after: number | null): boolean => after === 1;
