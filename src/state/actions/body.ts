import { recordId } from '#/core/ids';
import { withDay, withLast, withoutId, withPatch } from '#/core/lists';
import { isRecord, listOr, readNumber, readText, round } from '#/core/read';
import { inBoth } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtWeight } from '#/i18n/units';
import type { BodyScan } from '#/rules/body/fat';
import type { BodyMeasurement, WeightEntry } from '#/rules/body/record';
import { applyWeightEntry, latestWeightKg, localDayOf } from '#/rules/body/weight';
import { withWeighed } from '#/rules/habits/goal';
import type { PetWeightEntry } from '#/rules/pets/record';
import type { WorkoutSession } from '#/rules/training/record';
import { vault } from '#/storage/vault';
import type { Live } from '../store';
import { logActivity, tickDeed } from './activity';
import { saveWorkout } from './training';

/** What was trained and what the scale says, of the user and of their pets. */
export function bodyActions(live: Live) {
  return {
    /** Answers whether anything was done that is worth keeping. */
    logWorkoutSession: (session: WorkoutSession): boolean => saveWorkout(live, session) !== null,
    removeWorkoutSession(id: string): void {
      if (id) live.setWorkoutLog((log) => log.filter((session) => session && session.id !== id));
    },

    /** For whoever tells their weight beside other things: it gets no line in the history, and ticks its step all the same. */
    addWeight(kg: number, source?: string): void {
      fileWeight(live, kg, source);
      tickDeed(live, WEIGHED);
    },
    addBodyMeasurement(measurement: BodyMeasurement): void {
      if (!isRecord(measurement)) return;
      const whole = {
        dateISO: new Date().toISOString(),
        ...measurement,
        id: readText(measurement.id) ?? recordId('scan'),
      };
      live.setBody((body) => ({ ...body, measurements: withLast(body.measurements, whole) }));
    },
    /** A second weighing on the same day takes the place of the first, as it does for people. */
    addPetWeight(petId: string, kg: number): void {
      const weight = readNumber(kg) ?? 0;
      if (!petId || weight <= 0) return;
      const entry = { dateISO: new Date().toISOString(), kg: round(weight, 3) };
      live.setPets((pets) =>
        withPatch(pets, petId, ({ weightLog }) => ({
          weightLog: withDay(listOr<PetWeightEntry>(weightLog), entry),
        })),
      );
    },
  };
}

const WEIGHED = 'body.weight.add';

/** Notes today's weight where the body is reckoned with; `noteWeight` tells the history of it. */
export function fileWeight(app: Live, kg: number, source?: string): void {
  const now = new Date().toISOString();
  const before = app.profile?.weightKg;
  app.setBody((body) => ({
    ...body,
    weightLog: applyWeightEntry(body.weightLog, kg, now, before, source),
  }));
  if (kg > 0) app.setGoals((goals) => withWeighed(goals, kg));
}

/** A day has one weight, and one line in the history. */
const lineOf = (moment: string): string => `${WEIGHED}:${localDayOf(moment)}`;

export const noteWeight = (app: Live, kg: number): void =>
  logActivity(app, {
    module: 'body',
    kind: WEIGHED,
    title: fmtWeight(kg, app.profile?.units),
    subtitle: inBoth(() => t('body.history.latest')),
    source: 'user',
    id: lineOf(new Date().toISOString()),
  });

/** Files today's weight. False when the device couldn't keep it. */
export async function logWeight(app: Live, kg: number): Promise<boolean> {
  fileWeight(app, kg);
  if (!(await vault.save())) return false;
  noteWeight(app, kg);
  return true;
}

/** Takes a weighing out of the log. After the last one, the profile gets back the weight it had before. */
export function removeWeight(app: Live, { dateISO: moment }: Pick<WeightEntry, 'dateISO'>): void {
  const removed = app.body.weightLog.find(({ dateISO }) => dateISO === moment);
  app.setBody((body) => ({
    ...body,
    weightLog: body.weightLog.filter(({ dateISO }) => dateISO !== moment),
  }));
  app.setActivityLog((log) => withoutId(log, lineOf(moment)));
  const left = latestWeightKg(app.body.weightLog) ?? removed?.profileKg;
  if (left) app.setGoals((goals) => withWeighed(goals, left));
  if (removed?.profileKg && !app.body.weightLog.length) app.setProfile({ weightKg: removed.profileKg });
}

/** Files a measurement. One that the device can't write is taken back, so that a second try doesn't add it twice. */
export async function saveBodyScan(
  app: Live,
  { confidenceNotes: _, ...measurement }: BodyScan,
): Promise<boolean> {
  const whole = { ...measurement, id: recordId('scan'), dateISO: new Date().toISOString() };
  app.setBody((body) => ({ ...body, measurements: withLast(body.measurements, whole) }));
  if (!(await vault.save())) {
    app.setBody((body) => ({
      ...body,
      measurements: body.measurements.filter(({ id }) => id !== whole.id),
    }));
    return false;
  }
  logActivity(app, {
    module: 'wellness',
    kind: 'body.scan',
    title: { es: 'Escaneo corporal', en: 'Body scan' },
  });
  return true;
}
