import { dayOf } from '#/core/days';
import {
  clamp,
  isRecord,
  listOr,
  numberOr,
  oneOf,
  readNumber,
  readText,
  recordOr,
  round,
  textList,
  textOr,
} from '#/core/read';
import { readDays, readOnce } from '#/rules/readOnce';
import { type CycleDayLog, type CyclePeriod, type CycleState, ENERGIES, FLOWS } from './record';

export const CYCLE_DAYS = 28;
export const PERIOD_DAYS = 5;
/** So many days after its first one, bleeding still belongs to the same period. */
export const SAME_PERIOD = 10;

export const isBleeding = ({ flow }: Pick<CycleDayLog, 'flow'>): boolean =>
  flow !== null && flow !== 'spotting';

/** Whole days as a person sets them; the usual ones where nothing is set. */
export const clampCycle = (days: number): number => clamp(Math.trunc(days) || CYCLE_DAYS, 15, 60);
export const clampPeriod = (days: number): number => clamp(Math.trunc(days) || PERIOD_DAYS, 1, 14);

/** A period from any shape it was ever kept in: a bare day, or a record with its first day and maybe its last. */
function readPeriod(value: unknown): CyclePeriod | null {
  const period = isRecord(value) ? value : { startISO: value };
  const startISO = dayOf(period.startISO ?? period.start ?? period.dateISO);
  const endISO = dayOf(period.endISO ?? period.end);
  if (!startISO) return null;
  return { startISO, endISO: endISO && endISO >= startISO ? endISO : null };
}

/** Newest first, one for each first day. */
function readPeriods(value: unknown): CyclePeriod[] {
  const periods = new Map<string, CyclePeriod>();
  for (const period of listOr(value).map(readPeriod)) {
    if (period && !periods.get(period.startISO)?.endISO) periods.set(period.startISO, period);
  }
  return [...periods.values()].sort((a, b) => (a.startISO < b.startISO ? 1 : -1));
}

const isText = (value: unknown) => typeof value === 'string' && value === value.trim();

const isWholeLog = ({ flow, symptoms, mood, energy, note, ...rest }: Record<string, unknown>) =>
  (flow === null || FLOWS.includes(flow as never)) &&
  (mood === null || [1, 2, 3, 4, 5].includes(mood as number)) &&
  (energy === null || ENERGIES.includes(energy as never)) &&
  isText(note) &&
  Array.isArray(symptoms) &&
  symptoms.every((symptom, at) => isText(symptom) && symptom && symptoms.indexOf(symptom) === at) &&
  !Object.keys(rest).length;

const readLog = readOnce((log): CycleDayLog => {
  const mood = round(readNumber(log.mood) ?? 0);
  return {
    flow: oneOf(log.flow, FLOWS, null),
    symptoms: [...new Set(textList(log.symptoms))],
    mood: mood >= 1 && mood <= 5 ? mood : null,
    energy: oneOf(log.energy, ENERGIES, null),
    note: textOr(log.note),
  };
}, isWholeLog);

const readState = readOnce((cycle): CycleState => {
  const remind = recordOr(cycle.remind);
  return {
    periods: readPeriods(cycle.periods),
    avgCycle: clampCycle(numberOr(cycle.avgCycle, 0)),
    avgPeriod: clampPeriod(numberOr(cycle.avgPeriod, 0)),
    logs: readDays(cycle.logs, readLog),
    remind: {
      period: remind.period === true,
      notifId: readText(remind.notifId),
      scheduledFor: dayOf(remind.scheduledFor),
    },
  };
});

const NOTHING = {};

export const readCycle = (value: unknown): CycleState => readState(isRecord(value) ? value : NOTHING);
