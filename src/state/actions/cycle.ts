import { addDays, type DayKey, dayKey } from '#/core/days';
import { withoutId } from '#/core/lists';
import { textOr } from '#/core/read';
import { dayName } from '#/i18n/dayName';
import { inBoth, pick } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { clampCycle, clampPeriod, SAME_PERIOD } from '#/rules/health/cycle';
import { symptomName } from '#/rules/health/cycleForecast';
import type { CycleDayLog, CyclePeriod, CycleState } from '#/rules/health/record';
import type { Live } from '../store';
import { logActivity } from './activity';

const byStart = (periods: readonly CyclePeriod[]) =>
  [...periods].sort((a, b) => (a.startISO < b.startISO ? 1 : -1));

// What is deleted leaves the history as well: it is nobody's business.
const lineOfPeriod = (startISO: DayKey): string => `cycle.period.add:${startISO}`;
const lineOfDay = (day: DayKey): string => `cycle.log.add:${day}`;

const isDayOf = ({ startISO, endISO }: CyclePeriod, day: DayKey): boolean => {
  const lastDay = addDays(startISO, SAME_PERIOD - 1);
  return day >= startISO && day <= (endISO && endISO < lastDay ? endISO : lastDay);
};

/** The known period that a day belongs to. */
export const periodOn = (periods: readonly CyclePeriod[], day: DayKey): CyclePeriod | undefined =>
  periods.find((period) => isDayOf(period, day));

/**
 * A period, in place of the one that was edited, and of another that began on one of its days: who first noted the
 * second day hasn't had two. Who notes the second day afterwards hasn't, either: the known period only learns its end.
 */
export function savePeriod(
  app: Live,
  { startISO, endISO }: { startISO: DayKey; endISO?: DayKey | null },
  edited?: DayKey,
): void {
  const ownEnd = endISO && endISO >= startISO ? endISO : null;
  const others = app.cycle.periods.filter((known) => known.startISO !== edited);
  const known = periodOn(others, startISO);
  if (known && known.startISO < startISO) {
    if (edited) removePeriod(app, edited);
    savePeriod(app, { startISO: known.startISO, endISO: ownEnd ?? known.endISO }, known.startISO);
    return;
  }
  const isSame = ({ startISO: other }: CyclePeriod) =>
    other !== edited && isDayOf({ startISO, endISO: ownEnd }, other);
  const same = app.cycle.periods.filter(isSame);
  const period: CyclePeriod = { startISO, endISO: ownEnd ?? same[0]?.endISO ?? null };
  app.setCycle((cycle) => ({
    ...cycle,
    periods: byStart([
      period,
      ...cycle.periods.filter((known) => known.startISO !== edited && !isSame(known)),
    ]),
  }));

  const told = app.activityLog.find(({ id }) => edited && id === lineOfPeriod(edited));
  const gone = [edited, ...same.map((known) => known.startISO)].flatMap((day) =>
    day ? [lineOfPeriod(day)] : [],
  );
  app.setActivityLog((log) => log.filter(({ id }) => !gone.includes(id)));
  if (edited && !told) return;
  logActivity(app, () => {
    const [start, end] = [dayName(startISO), period.endISO && dayName(period.endISO)];
    return {
      module: 'cycle',
      kind: 'cycle.period.add',
      id: lineOfPeriod(startISO),
      ...(told && { createdAt: told.createdAt }),
      title: inBoth(() => t('cycle.period.new')),
      subtitle: start,
      detail: { [pick('Inicio', 'Start')]: start, ...(end && { [pick('Fin', 'End')]: end }) },
      source: 'user',
    };
  });
}

export function removePeriod(app: Live, startISO: DayKey): void {
  app.setCycle((cycle) => ({
    ...cycle,
    periods: cycle.periods.filter((known) => known.startISO !== startISO),
  }));
  app.setActivityLog((log) => withoutId(log, lineOfPeriod(startISO)));
}

/** How a day was, in place of what was said of it before. */
export function logCycleDay(app: Live, log: Partial<CycleDayLog>, day: DayKey = dayKey()): void {
  const { flow = null, symptoms = [], mood = null, energy = null } = log;
  const entry: CycleDayLog = { flow, symptoms, mood, energy, note: textOr(log.note) };
  app.setCycle((cycle) => ({ ...cycle, logs: { ...cycle.logs, [day]: entry } }));
  logActivity(app, () => {
    const felt = symptoms.map(symptomName);
    const flowName = flow && t(`cycle.log.flow.${flow}`);
    return {
      module: 'cycle',
      kind: 'cycle.log.add',
      day,
      // A day that is edited keeps its one line in the history.
      id: lineOfDay(day),
      title: inBoth(() => t('cycle.log.title')),
      subtitle: felt.slice(0, 2).join(', ') || flowName || undefined,
      detail: {
        ...(flowName && { [pick('Flujo', 'Flow')]: flowName }),
        ...(felt.length > 0 && { [pick('Síntomas', 'Symptoms')]: felt.join(', ') }),
        ...(mood && { [pick('Ánimo', 'Mood')]: tx(`cycle.log.mood.${mood}`) }),
        ...(energy && { [pick('Energía', 'Energy')]: t(`cycle.log.energy.${energy}`) }),
      },
      source: 'user',
    };
  });
}

export function clearCycleDay(app: Live, day: DayKey = dayKey()): void {
  app.setCycle((cycle) => {
    const { [day]: _, ...logs } = cycle.logs;
    return { ...cycle, logs };
  });
  app.setActivityLog((log) => withoutId(log, lineOfDay(day)));
}

/** What the cycle is reckoned with while few periods are known. */
export const setCycleLengths = (
  app: Live,
  { avgCycle, avgPeriod }: Partial<Pick<CycleState, 'avgCycle' | 'avgPeriod'>>,
): void =>
  app.setCycle((cycle) => ({
    ...cycle,
    avgCycle: clampCycle(avgCycle ?? cycle.avgCycle),
    avgPeriod: clampPeriod(avgPeriod ?? cycle.avgPeriod),
  }));

/** The reminder itself follows the record, wherever the next period moves. */
export const remindOfPeriod = (app: Live, period: boolean): void =>
  app.setCycle((cycle) => ({ ...cycle, remind: { ...cycle.remind, period } }));
