import { type DayKey, dayKey, dayOf, daysBetween } from '#/core/days';
import { clamp, isRecord, readNumber, readText, recordsOf, round, textOr } from '#/core/read';
import { groupedBy } from '#/core/remember';
import { onDay } from '#/i18n/dayName';
import { pick } from '#/i18n/pick';
import { type AgendaEvent, momentOf } from '#/rules/agenda/record';
import { courseOn } from '#/rules/health/medication';
import type { Medication } from '#/rules/health/record';
import type { SchoolPayment } from '#/rules/household/record';
import type { Trip } from '#/rules/travel/record';
import { isService } from '#/rules/vehicles/due';
import type { Vehicle } from '#/rules/vehicles/record';
import { waitingDues } from '#/rules/vehicles/seenTo';
import { dueName } from '#/rules/vehicles/words';
import type { DeedResult, ProcessRun, ToolAction } from './record';

// What is due in the user's life, and how far each of their undertakings has come.

// ---------- deadlines ----------

/** The names under which a record may hold its deadline, the surest first. */
const DUE_FIELDS = [
  'deadline',
  'dueDate',
  'dueAt',
  'expiresAt',
  'expiresOn',
  'expiry',
  'limitDate',
  'dueOn',
  'endISO',
  'endDate',
  'date',
  'when',
  'startISO',
];

const dueOf = (record: unknown): DayKey | null => {
  if (!isRecord(record)) return null;
  for (const field of DUE_FIELDS) {
    const day = Object.hasOwn(record, field) ? dayOf(momentOf(record[field])) : null;
    if (day) return day;
  }
  return null;
};

/** What an undertaking has added, as it is now. */
export type Kept = { agenda: readonly AgendaEvent[]; trips: readonly Trip[] };

const KEPT_IN: Readonly<Record<string, keyof Kept>> = {
  'agenda.addEvent': 'agenda',
  'travel.createTrip': 'trips',
};

const byId = groupedBy(({ id }: { id: string }) => id);

/**
 * The next day on which something of it is due; once all are past, the last of them. What was spent isn't due any more, and
 * what was added has the day that it was moved to, or none once it is deleted.
 */
function nextDue(run: ProcessRun, today: DayKey, kept?: Kept): DayKey | null {
  const results = recordsOf<DeedResult>(run.results);
  const deeds = recordsOf<ToolAction>(run.actions).flatMap(({ toolId, params }, at): readonly object[] => {
    const [place, id] = [KEPT_IN[toolId], results[at]?.id];
    if (kept && place && id) return byId(kept[place]).get(id) ?? [];
    return toolId === 'budget.addExpense' ? [] : [params];
  });
  const days = [run, ...deeds]
    .map(dueOf)
    .filter((day) => day !== null)
    .sort();
  return days.find((day) => day >= today) ?? days.at(-1) ?? null;
}

/** "vence en 3 días"; a treatment ends, it isn't due. */
export function dueText(days: number, ends = false): string {
  if (days === 0) return ends ? pick('acaba hoy', 'ends today') : pick('vence hoy', 'due today');
  const count = Math.abs(days);
  const inWords = pick(count === 1 ? '1 día' : `${count} días`, count === 1 ? '1 day' : `${count} days`);
  if (days > 0 && ends) return pick(`acaba en ${inWords}`, `ends in ${inWords}`);
  return days > 0
    ? pick(`vence en ${inWords}`, `due in ${inWords}`)
    : pick(`vencido hace ${inWords}`, `overdue by ${inWords}`);
}

export type LifeDeadline = {
  /** No two deadlines have the same. */
  key: string;
  source: 'process' | 'vehicle' | 'school' | 'meds';
  title: string;
  subtitle: string | null;
  day: DayKey;
  daysLeft: number;
  overdue: boolean;
  label: string;
};

export type LifeRecords = Kept & {
  processes: readonly ProcessRun[];
  /** The agenda tells what of them is seen to. */
  vehicles: readonly Vehicle[];
  school: readonly SchoolPayment[];
  meds: readonly Medication[];
};

type Found = { key: string; title: string; subtitle?: string; day: DayKey | null; isOver?: boolean };

const SCANNERS: { [Source in LifeDeadline['source']]: (records: LifeRecords, today: DayKey) => Found[] } = {
  process: (records, today) =>
    records.processes.map((run) => ({
      key: run.id ?? '',
      title: caseTitle(run),
      day: nextDue(run, today, records),
      isOver: progressOf(run) === 100,
    })),
  // A service can wait, and has its place on the page of the vehicle.
  vehicle: (records, today) =>
    waitingDues(records, today)
      .filter(({ due }) => !isService(due))
      .map(({ vehicle, due }) => ({
        key: `${vehicle.id}:${due.id}`,
        title: dueName(due),
        subtitle: vehicle.name || pick('Vehículo', 'Vehicle'),
        day: dayOf(due.dueISO),
      })),
  school: ({ school }) =>
    school
      .filter(({ paid }) => !paid)
      .map(({ id, title, dueDate }) => ({
        key: id,
        title: title || pick('Pago escolar', 'School payment'),
        day: dayOf(dueDate),
      })),
  meds: ({ meds }, today) =>
    meds.map((medication) => {
      const course = courseOn(medication, today);
      return {
        key: medication.id,
        title: medication.name || pick('Medicina', 'Medication'),
        subtitle: pick('Fin del tratamiento', 'Course ends'),
        // After a pack of the contraceptive pill comes the next one.
        day: course && !course.again ? course.last : null,
        isOver: true,
      };
    }),
};

/**
 * All that falls due in the next days, and whatever is overdue, the earliest first. What is over once its day has passed
 * (a finished undertaking, the last day of a treatment) is then left out.
 */
export function upcomingLifeDeadlines(
  records: LifeRecords,
  { today = dayKey(), withinDays = 60 }: { today?: DayKey; withinDays?: number } = {},
): LifeDeadline[] {
  return (Object.keys(SCANNERS) as LifeDeadline['source'][])
    .flatMap((source) =>
      SCANNERS[source](records, today).flatMap(({ key, title, subtitle = null, day, isOver }) => {
        const daysLeft = day ? daysBetween(today, day) : Number.NaN;
        if (!day || !(daysLeft <= withinDays) || (isOver && daysLeft < 0)) return [];
        const about = { key: `${source}:${key}`, source, title, subtitle };
        return {
          ...about,
          day,
          daysLeft,
          overdue: daysLeft < 0,
          // What is finished is no longer due: the dinner is simply today.
          label: source === 'process' && isOver ? onDay(day, today) : dueText(daysLeft, source === 'meds'),
        };
      }),
    )
    .sort((a, b) => a.day.localeCompare(b.day));
}

// ---------- a case file ----------

export const caseTitle = ({ title }: ProcessRun): string => readText(title) ?? pick('Proceso', 'Process');

type Flagged = { title: string; done: boolean };

const flagged = (entries: unknown): Flagged[] =>
  recordsOf(entries)
    .filter((entry) => ['done', 'completed', 'checked'].some((flag) => typeof entry[flag] === 'boolean'))
    .map((entry) => ({
      title: textOr(entry.title) || textOr(entry.label) || textOr(entry.text) || textOr(entry.name),
      done: entry.done === true || entry.completed === true || entry.checked === true,
    }));

/** The things of it that can be ticked one by one, where it has any. */
const ticksOf = ({ plan, checklist }: ProcessRun): Flagged[] => {
  const steps = flagged(isRecord(plan) ? plan.steps : null);
  return steps.length ? steps : flagged(checklist);
};

/** 0 to 100: what was ticked, else how much of what was confirmed could be done. */
function progressOf(run: ProcessRun): number {
  const ticks = ticksOf(run);
  const [done, total] = ticks.length
    ? [ticks.filter(({ done }) => done).length, ticks.length]
    : [readNumber(run.appliedCount) ?? 0, readNumber(run.totalCount) ?? 0];
  return total > 0 ? clamp(round((done / total) * 100), 0, 100) : 0;
}

function nextStepOf(run: ProcessRun): string | null {
  const ticks = ticksOf(run);
  if (ticks.length) return ticks.find(({ title, done }) => title && !done)?.title ?? null;
  const failed = recordsOf(run.results).findIndex(({ ok }) => ok !== true);
  const action = recordsOf(run.actions)[failed];
  const [step] = recordsOf(isRecord(run.plan) ? run.plan.steps : null);
  return readText(action?.label) ?? readText(step?.title) ?? readText(step?.detail);
}

export type CaseStatus = 'done' | 'overdue' | 'empty' | 'almost' | 'in_progress';

export type ProcessView = {
  status: CaseStatus;
  statusLabel: string;
  /** What comes next; null when nothing does. */
  nextStep: string | null;
  progressPct: number;
  expiresInDays: number | null;
  expiresLabel: string | null;
};

const STATUS_NAMES: Record<CaseStatus, () => string> = {
  done: () => pick('Completado', 'Completed'),
  overdue: () => pick('Vencido', 'Overdue'),
  almost: () => pick('Casi listo', 'Almost there'),
  in_progress: () => pick('En curso', 'In progress'),
  empty: () => pick('Sin empezar', 'Not started'),
};

function statusOf(pct: number, days: number | null): CaseStatus {
  if (pct >= 100) return 'done';
  if (days !== null && days < 0) return 'overdue';
  if (pct <= 0) return 'empty';
  return pct >= 80 ? 'almost' : 'in_progress';
}

export function expedienteView(run: ProcessRun, today: DayKey = dayKey(), kept?: Kept): ProcessView {
  const progressPct = progressOf(run);
  const day = nextDue(run, today, kept);
  const expiresInDays = day === null ? null : daysBetween(today, day);
  const status = statusOf(progressPct, expiresInDays);
  return {
    status,
    statusLabel: STATUS_NAMES[status](),
    progressPct,
    nextStep: status === 'done' ? null : nextStepOf(run),
    expiresInDays,
    expiresLabel: expiresInDays === null ? null : dueText(expiresInDays),
  };
}
