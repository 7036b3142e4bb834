/*
 * Describes the therapy data that is kept (aches, assessments, the program, the history) and
 * rebuilds it from values of unknown shape. The readers go field by field: what is unusable gets a
 * fallback, and a list entry that lacks its essential field is left out. Both `readBodyCare` and
 * `readProgram` pass their nested answers through `readAssessment`, so the screening rules get the
 * same complete shape from either. A reader returns undefined where the whole value can't be used,
 * and `readProgram` keeps null apart from that, as the absence of a program.
 */
import { type DayKey, isDayKey } from '#/core/days';
import {
  clamp,
  isRecord,
  listOr,
  numberOr,
  oneOf,
  readList,
  readNumber,
  readText,
  recordsOf,
  textList,
  textOr,
} from '#/core/read';

/** How an area feels, asked once a day. */
export type Feeling = 'better' | 'same' | 'worse';
/**
 * Also the list that `readFeeling` accepts. A new answer has to be added here as well as to the
 * type, or it is read back as null.
 */
export const FEELINGS: readonly Feeling[] = ['worse', 'same', 'better'];

/**
 * Only 'acute' changes where a program begins: the other two, and null, start it in the second
 * phase unless the severity is high.
 */
export type Onset = 'acute' | 'subacute' | 'chronic';

/** Where the body hurts, and how much. */
export type BodyCareRegion = {
  /** A key of `REGION_LABELS`, unless an older version has left another. */
  region: string;
  muscle: string | null;
  symptom: string | null;
  /** 0 to 10. */
  severity: number;
  onset: string | null;
  since: string | null;
  trend: Feeling | null;
  lastCheck: string | null;
  /** The day on which "how is it today?" was answered last. */
  answeredOn: DayKey | null;
};

export type BodyCare = {
  /** What was changed last stands at the end. */
  regions: BodyCareRegion[];
  /** An assessment has spoken of something serious. */
  anyRedFlag: boolean;
  /** What was told then. It holds until a later assessment is without such signs. */
  stop: { at: string; told: TherapyAssessment } | null;
  /** The day on which a pregnancy was told, unless the latest answers were without one. */
  pregnantOn: DayKey | null;
  updatedAt: string | null;
};

/** What somebody tells of an ache before they are shown any exercise. */
export type TherapyAssessment = {
  region: string | null;
  regions: string[];
  muscles: string[];
  symptom: string | null;
  onset: Onset | null;
  /**
   * Null means that it wasn't told. `buildTherapyProgram` then counts it as 0.
   */
  severity: number | null;
  neuro: string[];
  systemic: string[];
  history: string[];
  nightPain: boolean;
  swelling: boolean;
  swellingWeeks: number;
  incontinence: boolean;
  bilateralPain: boolean;
};

export type Phase = 'acute' | 'subacute' | 'loading';

export type TherapyProgramDay = {
  /**
   * Counts from 1, and is matched with the result of `dayIndexFor` to find the plan for today.
   */
  day: number;
  kind: 'session' | 'light' | 'reassess';
  phase: Phase;
  /**
   * Multiplies the sets of each exercise when the day is shown: 4 sets at 0.75 become 3. At least
   * one set remains.
   */
  doseFactor: number;
  exerciseIds: string[];
  recheck: boolean;
};

/**
 * 'hold' also stands for a step that has nowhere to go: "worse" in the acute phase is clamped to
 * the acute phase, so nothing regresses.
 */
export type ProgramChange = 'progress' | 'regress' | 'hold' | 'paused' | 'completed';

export type TherapyProgram = {
  v: 1;
  id: string;
  region: string;
  /**
   * 'completed' is set by `adaptProgram` once the region has healed, 'ended' by `finishProgram`
   * whatever the outcome.
   */
  status: 'active' | 'paused' | 'completed' | 'ended';
  /** Null while it runs, and when the user has paused it. */
  pausedReason: 'severity' | 'redflag' | null;
  /** The day of a pause. The days until it goes on don't count. */
  pausedOn: DayKey | null;
  /**
   * Day 1 of the program. Resuming moves it forward by the days of the pause, so the day index
   * goes on where it stopped; `startedAt` keeps the real beginning.
   */
  startDate: DayKey;
  startedAt: string;
  totalDays: number;
  /**
   * What later severities are compared with, so it must stay as it was at the start.
   */
  baseline: { severity: number; onset: string | null; symptom: string | null; muscles: string[] };
  /**
   * Kept whole because each adaptation screens it again and picks the exercises that its history
   * leaves.
   */
  assessment: TherapyAssessment;
  phase: Phase;
  /**
   * A day of the program, not a date. It counts as the first day of the phase: with 4 here, day 7
   * is the fourth day.
   */
  phaseStartDay: number;
  /**
   * Answers "the same" in a row; any other answer sets it back to 0.
   */
  sameStreak: number;
  /** It takes so long that somebody should look at it. */
  professionalNudge: boolean;
  days: TherapyProgramDay[];
  /**
   * By calendar day, then by exercise. Removing a tick deletes its key, so an entry is either true
   * or absent.
   */
  checksByDay: Record<DayKey, Record<string, true>>;
  completedDays: DayKey[];
  /**
   * The newest stands last; `adaptProgram` drops the oldest beyond its limit.
   */
  adjustments: {
    at: string;
    day: number;
    feedback: Feeling;
    from: Phase;
    to: Phase;
    changed: ProgramChange;
  }[];
};

/** What happened, the oldest first. Each kind has fields of its own. */
export type TherapyHistoryEntry = { at: string } & (
  | { type: 'blocked'; region: string | null; level: string; flags: string[] }
  | { type: 'programStart'; programId: string; region: string; severity: number | null }
  | { type: 'programEnd'; programId: string; outcome: Outcome; adherencePct: number }
  | { type: 'programPause' | 'programResume'; programId: string }
  | ({ type: 'programDay'; programId: string; day: number } & Done)
  | ({ type: 'session'; region: string | null; regions: string[]; severity: number | null } & Done)
  | { type: 'recheck'; region: string; feedback: Feeling }
);

/**
 * Unless the ache has resolved, it is measured against the baseline: from 6, a severity of 4 or
 * less is 'improved', 5 or 6 is 'same', and 7 or more is 'worse'.
 */
export type Outcome = 'resolved' | 'improved' | 'same' | 'worse';

/** How a session ended. The first `doneCount` of its exercises are the finished ones. */
export type SessionResult = { completed: boolean; worsened: boolean; doneCount: number };
type Done = SessionResult & { exerciseIds: string[] };

const readFeeling = (value: unknown): Feeling | null => oneOf(value, FEELINGS, null);

const dayOr = (value: unknown): DayKey | null => (isDayKey(value) ? (value as DayKey) : null);

export function readBodyCare(value: unknown): BodyCare | undefined {
  if (!isRecord(value)) return undefined;
  // An entry without a region is dropped, since the rules find an ache by its region. The others
  // are kept even if only the region is usable.
  const regions = recordsOf(value.regions).flatMap((entry): BodyCareRegion[] => {
    const region = readText(entry.region);
    if (!region) return [];
    return [
      {
        region,
        muscle: readText(entry.muscle),
        symptom: readText(entry.symptom),
        severity: clamp(numberOr(entry.severity, 0), 0, 10),
        onset: readText(entry.onset),
        since: readText(entry.since),
        trend: readFeeling(entry.trend),
        lastCheck: readText(entry.lastCheck),
        answeredOn: dayOr(entry.answeredOn),
      },
    ];
  });
  const stop = isRecord(value.stop) ? value.stop : null;
  // The time decides whether there is a stop at all. If it is there but the answers are damaged,
  // the stop still holds, with empty answers.
  const at = readText(stop?.at);
  return {
    regions,
    anyRedFlag: value.anyRedFlag === true,
    stop: at ? { at, told: readAssessment(stop?.told) } : null,
    pregnantOn: dayOr(value.pregnantOn),
    updatedAt: readText(value.updatedAt),
  };
}

const PHASES: readonly Phase[] = ['acute', 'subacute', 'loading'];

/**
 * Has no failing case: anything that isn't a record is read as an assessment without answers. A
 * sign counts only if it is exactly true, so the text "true" doesn't.
 */
export function readAssessment(value: unknown): TherapyAssessment {
  const given = isRecord(value) ? value : {};
  const regions = textList(given.regions);
  return {
    region: readText(given.region) ?? regions[0] ?? null,
    regions,
    muscles: textList(given.muscles),
    symptom: readText(given.symptom),
    onset: oneOf(given.onset, ['acute', 'subacute', 'chronic'] as const, null),
    severity: readNumber(given.severity),
    neuro: textList(given.neuro),
    systemic: textList(given.systemic),
    history: textList(given.history),
    nightPain: given.nightPain === true,
    swelling: given.swelling === true,
    swellingWeeks: numberOr(given.swellingWeeks, 0),
    incontinence: given.incontinence === true,
    bilateralPain: given.bilateralPain === true,
  };
}

/**
 * A factor that can't be read becomes 1, which leaves the sets as the library gives them.
 */
const readProgramDay = (value: Record<string, unknown>): TherapyProgramDay => ({
  day: numberOr(value.day, 0),
  kind: oneOf(value.kind, ['session', 'light', 'reassess'] as const, 'session'),
  phase: oneOf(value.phase, PHASES, 'acute'),
  doseFactor: numberOr(value.doseFactor, 1),
  exerciseIds: textList(value.exerciseIds),
  recheck: value.recheck === true,
});

const CHANGES: readonly ProgramChange[] = ['progress', 'regress', 'hold', 'paused', 'completed'];

/**
 * Without a known feedback the whole entry is null, while the other fields have fallbacks.
 */
const readAdjustment = (value: Record<string, unknown>): TherapyProgram['adjustments'][number] | null => {
  const feedback = readFeeling(value.feedback);
  return (
    feedback && {
      at: textOr(value.at),
      day: numberOr(value.day, 1),
      feedback,
      from: oneOf(value.from, PHASES, 'acute'),
      to: oneOf(value.to, PHASES, 'acute'),
      changed: oneOf(value.changed, CHANGES, 'hold'),
    }
  );
};

export function readProgram(value: unknown): TherapyProgram | null | undefined {
  if (value === null) return null;
  const region = isRecord(value) ? readText(value.region) : null;
  // These are the parts that no fallback could replace: without a region or a start date, neither
  // the exercises nor the current day can be determined. An empty list of days is accepted.
  if (!isRecord(value) || !region || !Array.isArray(value.days) || !isDayKey(value.startDate))
    return undefined;
  const baseline = isRecord(value.baseline) ? value.baseline : {};
  const checks = isRecord(value.checksByDay) ? value.checksByDay : {};
  return {
    v: 1,
    id: readText(value.id) ?? `tp_${region}`,
    region,
    status: oneOf(value.status, ['active', 'paused', 'completed', 'ended'] as const, 'active'),
    pausedReason: oneOf(value.pausedReason, ['severity', 'redflag'] as const, null),
    pausedOn: dayOr(value.pausedOn),
    startDate: value.startDate as DayKey,
    startedAt: readText(value.startedAt) ?? '',
    totalDays: numberOr(value.totalDays, 14),
    baseline: {
      severity: numberOr(baseline.severity, 0),
      onset: readText(baseline.onset),
      symptom: readText(baseline.symptom),
      muscles: textList(baseline.muscles),
    },
    assessment: readAssessment(value.assessment),
    phase: oneOf(value.phase, PHASES, 'acute'),
    phaseStartDay: numberOr(value.phaseStartDay, 1),
    sameStreak: numberOr(value.sameStreak, 0),
    professionalNudge: value.professionalNudge === true,
    days: recordsOf(value.days).map(readProgramDay),
    checksByDay: Object.fromEntries(
      Object.entries(checks).map(([day, ticks]) => [
        day,
        Object.fromEntries(
          Object.entries(isRecord(ticks) ? ticks : {}).flatMap(([id, done]) =>
            done === true ? [[id, true]] : [],
          ),
        ),
      ]),
    ),
    completedDays: listOr(value.completedDays).filter(isDayKey) as DayKey[],
    adjustments: readList(value.adjustments, readAdjustment),
  };
}

/**
 * The filter looks at `type` and `at` alone; the fields that belong to each kind aren't checked
 * here.
 */
export const readTherapyHistory = (value: unknown): TherapyHistoryEntry[] | undefined =>
  Array.isArray(value)
    ? recordsOf<TherapyHistoryEntry>(value).filter(({ type, at }) => type && at)
    : undefined;
