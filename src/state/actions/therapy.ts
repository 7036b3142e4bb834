import { type DayKey, dayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { SLUG_TO_REGION } from '#/data/therapy/regions';
import { localMoment } from '#/rules/moment';
import {
  applyDailyCheck,
  isAnswered,
  setRedFlag,
  trainingAdjustments,
  upsertRegion,
  withAnswered,
  withoutStop,
  withPregnancy,
} from '#/rules/therapy/bodyCare';
import {
  adaptProgram,
  type BuiltProgram,
  buildTherapyProgram,
  dayIndexFor,
  finishProgram,
  hasChangedNothing,
  markDayCompleteIfDone,
  pauseProgram,
  programChecksFor,
  programRegion,
  programSummary,
  resolveProgramDay,
  resumeProgram,
  toggleProgramCheck,
  withPregnancyHeeded,
} from '#/rules/therapy/program';
import {
  type BodyCare,
  type Feeling,
  type ProgramChange,
  readAssessment,
  type SessionResult,
  type TherapyAssessment,
  type TherapyProgram,
} from '#/rules/therapy/record';
import { regionOf, regionsOf, SEVERE, therapyScreening, withKnown } from '#/rules/therapy/screening';
import { buildTherapySession, type TherapySession } from '#/rules/therapy/session';
import { bodyCare, noteTherapy, therapyHistory, therapyProgram } from '#/services/therapy/store';
import { type AppState, running } from '../running';
import { planStrength } from './plan';
import { heedCare } from './training';

/** Keeps what hurts. Where training has to spare other muscles than before, its plans are made anew. */
export function keepCare(app: AppState, care: BodyCare): void {
  const spared = () => JSON.stringify(trainingAdjustments(bodyCare.peek(), app.toldOfBody));
  const before = spared();
  void bodyCare.set(care);
  if (spared() === before) return;
  const plan = running.store.load().then(() => {
    heedCare(app, bodyCare.peek());
    return planStrength(app);
  });
  plan.catch(noteFailure);
}

const keepProgram = (program: TherapyProgram) => void therapyProgram.set(program);

/** What was told of the person, and of each marked region with the muscle that was marked there. */
function noted(care: BodyCare, told: TherapyAssessment, regions: readonly string[], now: Date): BodyCare {
  return regions.reduce(
    (all, region) =>
      upsertRegion(all, {
        region,
        severity: told.severity ?? 0,
        now,
        muscle: told.muscles.find((muscle) => SLUG_TO_REGION[muscle] === region),
        symptom: told.symptom,
        onset: told.onset,
      }),
    care,
  );
}

/**
 * Something speaks against exercises. It is kept until a later assessment is without such signs: no screen, no training
 * and no coach offers any until then, and a running program waits.
 */
function stopFor(app: AppState, told: TherapyAssessment, care: BodyCare, now: Date): void {
  const { level, blockedBy } = therapyScreening(told);
  keepCare(app, setRedFlag(care, told, now));
  const program = therapyProgram.peek();
  if (program?.status === 'active') keepProgram(pauseProgram(program, 'redflag', dayKey(now)));
  else if (program?.status === 'paused') keepProgram({ ...program, pausedReason: 'redflag' });
  noteTherapy({ at: localMoment(now), type: 'blocked', region: regionOf(told), level, flags: blockedBy });
}

/**
 * Files what these answers say of a pregnancy: whoever is no longer pregnant has just said so. Returns them with what else
 * is known of the body.
 */
function heard(app: AppState, told: TherapyAssessment, now: Date): TherapyAssessment {
  const { isPregnant } = app.limits;
  void bodyCare.set((care) => withPregnancy(care, told, dayKey(now), isPregnant));
  // A no that My Plan was told ends what Therapy knew before, and not what it hears now.
  if (told.history.includes('pregnant'))
    app.setProfile(
      (profile) => profile && { ...profile, pregnantOn: profile.pregnant ? profile.pregnantOn : undefined },
    );
  return withKnown(told, app.limits);
}

/** A single session for today; where the answers speak of something serious, there is none. */
export function planSession(app: AppState, answers: TherapyAssessment): TherapySession {
  const now = new Date();
  const told = heard(app, answers, now);
  const session = buildTherapySession(told);
  // The ache is noted whether the session is played or not: the next training spares it.
  const care = noted(bodyCare.peek(), told, regionsOf(told), now);
  if (session.allowed) keepCare(app, withoutStop(care, told, now));
  else stopFor(app, told, care, now);
  return session;
}

/** Notes how a program has ended, unless it had before. */
function settle(old: TherapyProgram | null, care: BodyCare, now: Date): void {
  if (!old || old.status === 'ended') return;
  const { outcome } = finishProgram(old, care);
  const { adherencePct } = programSummary(old, dayKey(now));
  noteTherapy({ at: localMoment(now), type: 'programEnd', programId: old.id, outcome, adherencePct });
}

/** Fourteen days for the region that was marked first. */
export function startProgram(app: AppState, answers: TherapyAssessment): BuiltProgram {
  const now = new Date();
  const told = heard(app, answers, now);
  const built = buildTherapyProgram(told, now);
  if (!built.allowed) {
    const care = noted(bodyCare.peek(), told, regionsOf(told), now);
    if (built.reason) keepCare(app, withoutStop(care, told, now));
    else stopFor(app, told, care, now);
    return built;
  }
  const { region, id } = built.program;
  const care = noted(bodyCare.peek(), told, [region], now);
  const old = therapyProgram.peek();
  settle(old, care, now);
  const professionalNudge = old?.region === region && hasChangedNothing(old, care, dayKey(now));
  const program = { ...built.program, professionalNudge };
  keepCare(app, withoutStop(care, told, now));
  keepProgram(program);
  noteTherapy({ at: localMoment(now), type: 'programStart', programId: id, region, severity: told.severity });
  return { allowed: true, program };
}

/** Hands the program the answer of the day, if it is for its region. */
function adapt(region: string, feedback: Feeling, care: BodyCare, now: Date): ProgramChange | null {
  const program = therapyProgram.peek();
  if (program?.region !== region) return null;
  const { program: adapted, changed } = adaptProgram(program, care, { feedback, now });
  // Of a day that has become easier, all that is left may be done already.
  keepProgram(markDayCompleteIfDone(adapted, dayKey(now)));
  return changed;
}

/** An ache that has become as strong as this stops everything, as it would in an assessment. */
function stopIfStrong(app: AppState, region: string, now: Date): void {
  const care = bodyCare.peek();
  const entry = care.regions.find((one) => one.region === region);
  if (!entry || entry.severity < SEVERE) return;
  // What was told before still counts, with the pain as it is now.
  const before = care.stop?.told;
  const told = readAssessment({
    ...before,
    ...entry,
    regions: [region, ...(before?.regions ?? [])],
    muscles: [entry.muscle, ...(before?.muscles ?? [])],
  });
  stopFor(app, told, care, now);
}

/**
 * The answer to "how is it today?", once a day for each region. Answers what it changed in the program and how to take
 * it back: one wrong tap can end a program. Null if today's answer was given before.
 */
export function answerCheck(
  app: AppState,
  region: string,
  feedback: Feeling,
): { changed: ProgramChange | null; takeBack: () => void } | null {
  const now = new Date();
  const today = dayKey(now);
  const before = { care: bodyCare.peek(), program: therapyProgram.peek() };
  if (isAnswered(before.care, region, today)) return null;
  const care = withAnswered(applyDailyCheck(before.care, region, feedback, now), region, today);
  keepCare(app, care);
  noteTherapy({ at: localMoment(now), type: 'recheck', region, feedback });
  const changed = adapt(region, feedback, care, now);
  stopIfStrong(app, region, now);
  const stoppedAt = bodyCare.peek().stop?.at;

  const takeBack = () => {
    const current = bodyCare.peek();
    // What was told of other regions since then stays.
    keepCare(app, {
      ...current,
      regions: [
        ...current.regions.filter((entry) => entry.region !== region),
        ...before.care.regions.filter((entry) => entry.region === region),
      ],
      ...(current.stop?.at === stoppedAt
        ? { stop: before.care.stop, anyRedFlag: before.care.anyRedFlag }
        : {}),
    });
    const program = therapyProgram.peek();
    if (before.program && program?.id === before.program.id && program.status !== 'ended') {
      keepProgram(markDayCompleteIfDone({ ...before.program, checksByDay: program.checksByDay }, today));
    }
    const at = localMoment(now);
    void therapyHistory.set((history) =>
      history.filter(
        (entry) =>
          !(
            (entry.type === 'recheck' || entry.type === 'blocked') &&
            entry.at === at &&
            entry.region === region
          ),
      ),
    );
  };
  return { changed, takeBack };
}

/** "It hurts more" always counts, whatever was answered before. */
function worsened(app: AppState, regions: readonly string[], now: Date): void {
  const care = regions.reduce((all, region) => applyDailyCheck(all, region, 'worse', now), bodyCare.peek());
  keepCare(app, care);
  for (const region of regions) {
    adapt(region, 'worse', care, now);
    stopIfStrong(app, region, now);
  }
}

export function finishSession(
  app: AppState,
  told: TherapyAssessment,
  session: TherapySession,
  result: SessionResult,
): void {
  const now = new Date();
  const regions = regionsOf(told);
  if (result.worsened) worsened(app, regions, now);
  noteTherapy({
    at: localMoment(now),
    type: 'session',
    region: regionOf(told),
    regions,
    severity: told.severity,
    exerciseIds: session.exercises.map(({ id }) => id),
    ...result,
  });
}

/** The exercises that the program has for today. After its last day that one stays. */
export function todaysPlan(program: TherapyProgram, today: DayKey = dayKey()) {
  const day = Math.min(Math.max(1, dayIndexFor(program, today)), program.totalDays);
  return { day, exercises: resolveProgramDay(program, day)?.exercises ?? [] };
}

export function tickExercise(id: string): void {
  const today = dayKey();
  const program = therapyProgram.peek();
  if (program) keepProgram(markDayCompleteIfDone(toggleProgramCheck(program, id, today), today));
}

/** Ticks an exercise as soon as it was played, so that a session that is cut off loses nothing. */
export function tickPlayed(id: string, day: DayKey): void {
  const program = therapyProgram.peek();
  if (!program || programChecksFor(program, day)[id]) return;
  keepProgram(markDayCompleteIfDone(toggleProgramCheck(program, id, day), day));
}

/**
 * Ticks what was done of the exercises that were played, and follows up where it hurt more. A session counts for the day
 * on which it began, also when it ends after midnight.
 */
export function finishProgramDay(
  app: AppState,
  played: readonly string[],
  result: SessionResult,
  begunOn: DayKey,
): void {
  const now = new Date();
  for (const id of played.slice(0, result.doneCount)) tickPlayed(id, begunOn);
  const program = therapyProgram.peek();
  if (!program) return;
  if (result.worsened) worsened(app, [program.region], now);
  noteTherapy({
    at: localMoment(now),
    type: 'programDay',
    programId: program.id,
    day: todaysPlan(program, begunOn).day,
    exerciseIds: [...played],
    ...result,
  });
}

/**
 * A pregnancy or thin bones may have been noted since the program began. Then it waits for new answers, as after any
 * warning sign.
 */
export function heedKnownBody(app: AppState): void {
  const program = therapyProgram.peek();
  if (program?.status !== 'active') return;
  const isTreated = programRegion(program.assessment, app.limits) === program.region;
  const heeded = isTreated
    ? withPregnancyHeeded(program, app.limits)
    : pauseProgram(program, 'redflag', dayKey());
  if (heeded !== program) keepProgram(heeded);
}

export function pauseTherapy(): void {
  const now = new Date();
  const program = therapyProgram.peek();
  if (program?.status !== 'active') return;
  keepProgram(pauseProgram(program, null, dayKey(now)));
  noteTherapy({ at: localMoment(now), type: 'programPause', programId: program.id });
}

export function resumeTherapy(): void {
  const now = new Date();
  const program = therapyProgram.peek();
  if (!program) return;
  keepProgram(resumeProgram(program, dayKey(now)));
  noteTherapy({ at: localMoment(now), type: 'programResume', programId: program.id });
}

/** Answers how to take it back. */
export function endTherapy(): () => void {
  const now = new Date();
  const program = therapyProgram.peek();
  if (!program) return () => {};
  settle(program, bodyCare.peek(), now);
  const { program: ended } = finishProgram(program, bodyCare.peek());
  keepProgram(ended);
  return () => {
    // Another program may have begun since then.
    if (therapyProgram.peek()?.id !== program.id) return;
    keepProgram(program);
    void therapyHistory.set((history) =>
      history.filter((entry) => !(entry.type === 'programEnd' && entry.programId === program.id)),
    );
  };
}
