import { addMonths, type DayKey, firstOfMonth, monthOf } from '#/core/days';
import type { Medication } from './record';

// Every dose that was taken has a key of its own in the log. Three a day for ten years are 11 000 keys, and a tick
// would copy and write all of them: so those of earlier months are folded up, a bit for each day.

type Taken = Pick<Medication, 'id' | 'takenLog' | 'takenBefore'>;

/** The name under which a medication remembers that a dose was taken. */
export const takenKey = (medId: string, day: DayKey, time: string): string => `${medId}:${day}:${time}`;

const bitOf = (day: DayKey): number => 1 << (Number(day.slice(8)) - 1);

/** Whether the dose of a clock time, "HH:MM", was taken on a day. */
export const isTaken = ({ id, takenLog, takenBefore }: Taken, day: DayKey, time: string): boolean =>
  takenLog[takenKey(id, day, time)] === true ||
  ((takenBefore?.[monthOf(day)]?.[time] ?? 0) & bitOf(day)) !== 0;

const dayOf = (key: string, id: string): DayKey => key.slice(id.length + 1, id.length + 11);

/** A medicine without its log, which may grow for years. */
export const withoutLog = ({
  takenLog: _log,
  takenBefore: _before,
  ...medication
}: Medication): Omit<Medication, 'takenLog' | 'takenBefore'> => medication;

/** Whether any dose was taken since the first day of a treatment and before another one. */
export function wasTakenBefore(
  { id, takenLog, takenBefore, startDate }: Taken & Pick<Medication, 'startDate'>,
  day: DayKey,
): boolean {
  const first = startDate ?? '';
  return (
    Object.keys(takenLog).some((key) => dayOf(key, id) >= first && dayOf(key, id) < day) ||
    Object.keys(takenBefore ?? {}).some((month) => month >= monthOf(first) && month < monthOf(day))
  );
}

function folded({ id, takenLog, takenBefore }: Taken, today: DayKey): Omit<Taken, 'id'> {
  const since = firstOfMonth(addMonths(today, -1));
  const old: string[] = [];
  for (const key in takenLog) if (dayOf(key, id) < since) old.push(key);
  if (!old.length) return { takenLog, takenBefore };
  const months: NonNullable<Medication['takenBefore']> = {};
  for (const [month, times] of Object.entries(takenBefore ?? {})) months[month] = { ...times };
  for (const key of old) {
    const [day, time] = [dayOf(key, id), key.slice(id.length + 12)];
    const times = months[monthOf(day)] ?? {};
    times[time] = (times[time] ?? 0) | bitOf(day);
    months[monthOf(day)] = times;
  }
  const recent = Object.keys(takenLog).filter((key) => dayOf(key, id) >= since);
  return { takenLog: Object.fromEntries(recent.map((key) => [key, true])), takenBefore: months };
}

/** The log with a dose that was taken, or was not after all. */
export function withDose(
  medication: Taken,
  day: DayKey,
  time: string,
  taken: boolean,
  today: DayKey,
): Omit<Taken, 'id'> {
  const { takenLog, takenBefore } = folded(medication, today);
  const key = takenKey(medication.id, day, time);
  const { [key]: _, ...others } = takenLog;
  const times = takenBefore?.[monthOf(day)];
  const before =
    !taken && times?.[time]
      ? { ...takenBefore, [monthOf(day)]: { ...times, [time]: times[time] & ~bitOf(day) } }
      : takenBefore;
  return { takenLog: taken ? { ...others, [key]: true } : others, ...(before && { takenBefore: before }) };
}
