/*
 * Learns from logged days which symptoms go with which part of the cycle, and tells it as a
 * forecast, as correlations or in words. Both reckonings start with the same preparation, which
 * gives the learned lengths, the sorted days and a function that places a day in its cycle. The
 * days are then gathered into samples, one for each phase or distance to a period, and a symptom
 * has to be frequent in its sample to count. The forecast carries this over to the coming days;
 * the correlations also demand that the symptom is rarer over all days. If the data don't suffice,
 * the result is empty and carries a reason.
 */
import { addDays, type DayKey } from '#/core/days';
import { round } from '#/core/read';
import { pick } from '#/i18n/pick';
import { tx } from '#/i18n/t';
import { CYCLE_PHASES, type CyclePhase, placeInCycle } from './cyclePhase';
import { learnedCycleLength, learnedPeriodLength } from './prediction';
import type { CycleDayLog, CyclePeriod } from './record';

// What the user's own days say of those to come. With too few of them it says nothing.

const ENOUGH = { logs: 6, days: 3, times: 2, share: 0.34 };
/** A symptom is strong if it was felt on this share of the days. */
const STRONG = 0.6;
/**
 * How many times more often than on all days a symptom must occur to be mentioned: in a phase, and on a certain day
 * before a period.
 */
const LIFT = { phase: 1.25, daysBefore: 1.4 };
const MOST = { daysBefore: 6, correlations: 8, likely: 4 };

export type ForecastReason = 'no_periods' | 'not_enough_logs' | 'no_signal';
export type ForecastSymptom = { key: string; count: number; ratio: number; strong: boolean };
/**
 * `phaseDays` is the number of logged days the ratio rests on, not the length of the phase.
 */
export type LikelySymptom = ForecastSymptom & { phaseDays: number };
export type ForecastDay = {
  iso: DayKey;
  /** 0 is today. */
  offset: number;
  dayInCycle: number | null;
  phase: CyclePhase | null;
  likely: LikelySymptom[];
};
export type SymptomForecast = {
  available: boolean;
  daysLogged: number;
  cycleLength: number;
  horizon: number;
  days: ForecastDay[];
  byPhase: Partial<Record<CyclePhase, { phaseDays: number; symptoms: ForecastSymptom[] }>>;
  /**
   * Set only if nothing is available.
   */
  reason?: ForecastReason;
};

export type SymptomCorrelation = {
  type: 'phase' | 'daysBefore';
  key: string;
  phase?: CyclePhase;
  daysBefore?: number;
  count: number;
  sampleDays: number;
  ratio: number;
  /** How much more often than on all days. */
  lift: number;
  strength: 'clear' | 'soft';
  direction: 'more';
};
export type SymptomCorrelations = {
  available: boolean;
  daysLogged: number;
  cycleLength: number;
  correlations: SymptomCorrelation[];
  reason?: ForecastReason;
};

/**
 * What the user set themselves, handed on to the learning of both lengths.
 */
type Settings = { avgCycle?: number; avgPeriod?: number };
type Logs = Readonly<Record<DayKey, CycleDayLog>>;

/** Days that have something in common, with what was felt on them. */
class Sample {
  days = 0;
  readonly counts = new Map<string, number>();

  /**
   * Days without symptoms count as well and lower every share. The symptoms of one day must be
   * distinct, as `readCycle` leaves them, or a share could exceed 1.
   */
  add(symptoms: readonly string[]): void {
    this.days += 1;
    for (const key of symptoms) this.counts.set(key, (this.counts.get(key) ?? 0) + 1);
  }

  /** What was felt on many of them. */
  frequent(): { key: string; count: number; share: number }[] {
    // All three limits must be met: 2 of 5 days pass with 0.4, 2 of 6 fail with 0.33, and 1 of 3
    // fails for having occurred once.
    if (this.days < ENOUGH.days) return [];
    return [...this.counts]
      .map(([key, count]) => ({ key, count, share: count / this.days }))
      .filter(({ count, share }) => count >= ENOUGH.times && share >= ENOUGH.share);
  }
}

const samplesOf = <Key>(keys: readonly Key[]) => new Map(keys.map((key) => [key, new Sample()]));

function preparedFor(logs: Logs, periods: readonly CyclePeriod[], { avgCycle, avgPeriod }: Settings) {
  const starts = periods.map(({ startISO }) => startISO);
  const { learned: cycleLength } = learnedCycleLength(periods, avgCycle);
  const { learned: periodLength } = learnedPeriodLength(periods, avgPeriod);
  // Oldest first, which also settles ties later: symptoms enter a sample in this order, and stable
  // sorting keeps it.
  const days = Object.entries(logs)
    .map(([iso, { symptoms }]) => ({ iso, symptoms }))
    .sort((a, b) => (a.iso < b.iso ? -1 : 1));
  // Without a period no day can be placed, so this reason comes before the number of logs.
  const reason: ForecastReason | null = !starts.length
    ? 'no_periods'
    : days.length < ENOUGH.logs
      ? 'not_enough_logs'
      : null;
  const place = (day: DayKey) => placeInCycle(day, starts, cycleLength, periodLength);
  return { cycleLength, days, reason, place };
}

/** What the user will probably feel on the coming days, by what they felt in the same phases before. */
export function forecastSymptoms(
  logs: Logs,
  periods: readonly CyclePeriod[],
  { horizon = 7, ...settings }: Settings & { horizon?: number },
  today: DayKey,
): SymptomForecast {
  const { cycleLength, days, place, reason } = preparedFor(logs, periods, settings);
  const nothing = { available: false, daysLogged: days.length, cycleLength, horizon, days: [], byPhase: {} };
  if (reason) return { ...nothing, reason };

  const phases = samplesOf(CYCLE_PHASES);
  // A day that can't be placed yields no phase, finds no sample and is skipped, though it still
  // counts in `daysLogged`.
  for (const { iso, symptoms } of days) phases.get(place(iso)?.phase as CyclePhase)?.add(symptoms);
  const byPhase = Object.fromEntries(
    [...phases].map(([phase, sample]) => {
      // `strong` looks at the share before rounding: 28 of 47 days show a ratio of 0.6 and still
      // aren't strong.
      const symptoms = sample
        .frequent()
        .map(({ key, count, share }) => ({ key, count, ratio: round(share, 2), strong: share >= STRONG }))
        .sort((a, b) => b.ratio - a.ratio || b.count - a.count);
      return [phase, { phaseDays: sample.days, symptoms }];
    }),
  ) as Record<CyclePhase, { phaseDays: number; symptoms: ForecastSymptom[] }>;

  // Today is the first of these days, so a horizon of 7 ends six days from now.
  const ahead = Array.from({ length: horizon }, (_, offset): ForecastDay => {
    const iso = addDays(today, offset);
    const { dayInCycle = null, phase = null } = place(iso) ?? {};
    const { phaseDays, symptoms } = phase ? byPhase[phase] : { phaseDays: 0, symptoms: [] };
    const likely = symptoms.slice(0, MOST.likely).map((symptom) => ({ ...symptom, phaseDays }));
    return { iso, offset, dayInCycle, phase, likely };
  });
  const available = Object.values(byPhase).some(({ symptoms }) => symptoms.length > 0);
  // The days are returned even without a signal, each with its phase and an empty list of
  // symptoms.
  return { ...nothing, available, days: ahead, byPhase, ...(!available && { reason: 'no_signal' }) };
}

/** What the user feels clearly more often in one phase, or so many days before a period, than on their other days. */
export function findCorrelations(
  logs: Logs,
  periods: readonly CyclePeriod[],
  settings: Settings = {},
): SymptomCorrelations {
  const { cycleLength, days, reason, place } = preparedFor(logs, periods, settings);
  const nothing = { available: false, daysLogged: days.length, cycleLength, correlations: [] };
  if (reason) return { ...nothing, reason };

  // The yardstick for every lift. It takes only days that have a place, the same ones that go into
  // the samples.
  const all = new Sample();
  const phases = samplesOf(CYCLE_PHASES);
  const before = samplesOf(Array.from({ length: MOST.daysBefore + 1 }, (_, at) => at));
  for (const { iso, symptoms } of days) {
    const found = place(iso);
    if (!found) continue;
    all.add(symptoms);
    phases.get(found.phase)?.add(symptoms);
    // Days until the next period by the learned length. With 28 days, day 27 gives 2, day 28 gives
    // 1, and day 1 gives 28 % 28 = 0, the first day itself. Day 2 gives 27, for which there is no
    // sample.
    before.get((cycleLength - found.dayInCycle + 1) % cycleLength)?.add(symptoms);
  }
  // Checked again because days without a place have dropped out since the first check.
  if (all.days < ENOUGH.logs) return { ...nothing, reason: 'not_enough_logs' };

  const standingOut = (sample: Sample, least: number) =>
    sample.frequent().flatMap(({ key, count, share }) => {
      // Cramps on all 6 days of a phase but on 6 of 12 days overall give 1 / 0.5 = 2. The count in
      // `all` exists for each key, since every day in a sample was added there too.
      const lift = share / (all.counts.get(key)! / all.days);
      if (lift < least) return [];
      // Two days of three are a share of 0.67 but remain soft, as clear needs three occurrences.
      const strength = share >= STRONG && count >= 3 ? ('clear' as const) : ('soft' as const);
      const figures = { count, sampleDays: sample.days, ratio: round(share, 2), lift: round(lift, 1) };
      return [{ key, ...figures, strength, direction: 'more' as const }];
    });
  const found: SymptomCorrelation[] = [
    ...[...phases].flatMap(([phase, sample]) =>
      standingOut(sample, LIFT.phase).map((one) => ({ type: 'phase' as const, phase, ...one })),
    ),
    ...[...before].flatMap(([daysBefore, sample]) =>
      standingOut(sample, LIFT.daysBefore).map((one) => ({
        type: 'daysBefore' as const,
        daysBefore,
        ...one,
      })),
    ),
  ];
  const isClear = ({ strength }: SymptomCorrelation) => Number(strength === 'clear');
  const told = new Set<string>();
  // Sorting has to come before the filter, which keeps the first of each subject.
  const correlations = found
    .sort((a, b) => isClear(b) - isClear(a) || b.lift - a.lift || b.count - a.count)
    .filter(({ type, key, phase }) => {
      // The number of days before isn't part of the subject, so a symptom that stands out both 2
      // and 3 days ahead is told once, for the stronger of them.
      const subject = [type, key, phase].join();
      return !told.has(subject) && told.add(subject);
    })
    .slice(0, MOST.correlations);
  const available = correlations.length > 0;
  return { ...nothing, available, correlations, ...(!available && { reason: 'no_signal' }) };
}

// ---------- in words ----------

export const phaseName = (phase: string): string => tx(`cycle.phase.${phase}.name`, { defaultValue: phase });
/**
 * A symptom without a translation is shown by its key, "sore_back" as "sore back".
 */
export const symptomName = (key: string): string =>
  tx(`cycle.symptom.${key}`, { defaultValue: key.replaceAll('_', ' ') });

export type ForecastGroup = {
  key: string;
  label: string;
  phase: CyclePhase | null;
  symptoms: { key: string; strong: boolean }[];
};

/** Today's symptoms, then those of each phase ahead. What is likely today isn't said again. */
export function summarizeForecastDays(days: readonly ForecastDay[]): ForecastGroup[] {
  const brief = ({ key, strong }: LikelySymptom) => ({ key, strong });
  const today = days.find(({ offset }) => offset === 0);
  const now = today?.likely.map(brief) ?? [];
  const groups = new Map<CyclePhase, ForecastGroup>();
  for (const { offset, phase, likely } of days) {
    if (offset === 0 || !phase) continue;
    for (const symptom of likely) {
      // A group is created only once it has a symptom to show, so a phase that would merely repeat
      // today's gets none.
      if (now.some(({ key }) => key === symptom.key)) continue;
      const label = `${pick('Próximos', 'Coming')} · ${phaseName(phase)}`;
      const group = groups.get(phase) ?? { key: `up-${phase}`, label, phase, symptoms: [] };
      // Days of the same phase carry the same symptoms, so only the first of them adds to the
      // group.
      if (!group.symptoms.some(({ key }) => key === symptom.key)) group.symptoms.push(brief(symptom));
      groups.set(phase, group);
    }
  }
  const first = { key: 'today', label: pick('Hoy', 'Today'), phase: today?.phase ?? null, symptoms: now };
  // The phases follow in the order in which the coming days reach them.
  return [...(now.length ? [first] : []), ...groups.values()];
}

/** "En tu fase lútea sueles registrar antojos." */
export function correlationLine({ type, key, phase, daysBefore = 0 }: SymptomCorrelation): string {
  const symptom = symptomName(key).toLowerCase();
  if (type === 'phase') {
    const name = phaseName(phase ?? '').toLowerCase();
    return pick(
      `En tu fase ${name} sueles registrar ${symptom}.`,
      `In your ${name} phase you often log ${symptom}.`,
    );
  }
  // Distance 0 is the first day of the period, for which "0 days before" would read wrongly.
  if (daysBefore === 0) {
    return pick(
      `Sueles notar más ${symptom} el día que empieza tu periodo.`,
      `You tend to feel more ${symptom} the day your period starts.`,
    );
  }
  const [es, en] = daysBefore === 1 ? ['un día', '1 day'] : [`unos ${daysBefore} días`, `${daysBefore} days`];
  return pick(
    `Sueles notar más ${symptom} ${es} antes de tu periodo.`,
    `You tend to feel more ${symptom} about ${en} before your period.`,
  );
}
