import { addDays, type DayKey, dayKey } from '#/core/days';
import { withinSentence } from '#/core/text';
import { dateWords, onDay } from '#/i18n/dayName';
import { listed } from '#/i18n/listed';
import { pick } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import { formatTime, shortDay } from '#/i18n/time';
import { isHourOpen } from './filed';
import type { AgendaEvent, RecurrenceRule } from './record';

const WORKDAYS = '1,2,3,4,5';

const plural = (day: string): string => pick(day.endsWith('s') ? day : `${day}s`, day);
/** "El 5 de junio", but "hoy". */
const theDay = (day: DayKey): string => dateWords(day).replace(/^(?=\d)/, pick('el ', ''));

/** On which days it takes place: "cada martes", "los lunes y miércoles", "de lunes a viernes". */
function daysText({ freq, interval, byweekday, count }: RecurrenceRule, weekday: number): string {
  if (freq !== 'weekly' || interval > 1)
    return withinSentence(t(`agenda.recur.every.${freq}`, { count: interval }));
  const days = byweekday ?? [weekday];
  if (String(days) === WORKDAYS) return t('agenda.often.workdays');
  // The week begins on Monday.
  const names = [...days.filter(Boolean), ...days.filter((day) => !day)].map((day) => weekdays('long')[day]!);
  if (names.length === 1) return t('agenda.often.each', { day: names[0]! });
  return count === days.length
    ? t('agenda.often.once', { days: listed(names) })
    : t('agenda.often.days', { days: listed(names.map(plural)) });
}

/** How often something takes place, for a sentence: "cada martes", "cada mes desde el 5 de junio". */
export function oftenText(recur: RecurrenceRule, date: string): string {
  const day = new Date(date);
  const isNear = recur.interval === 1 && (recur.freq === 'daily' || recur.freq === 'weekly');
  const often = daysText(recur, day.getDay());
  return isNear ? often : t('agenda.often.from', { often, day: theDay(dayKey(day)) });
}

/** When it ends: "hasta el 30 de junio", "10 veces". Empty where it doesn't. */
export function endText({ until, count, byweekday }: RecurrenceRule): string {
  if (until) return t('agenda.often.until', { day: theDay(until.slice(0, 10)) });
  return count && count !== byweekday?.length ? t('agenda.recur.times', { count }) : '';
}

type Placed = Pick<AgendaEvent, 'date' | 'recur' | 'placedBy'>;

/** "mañana a las 17:00", "cada martes a las 19:30 hasta el 30 de junio"; without an hour only the day. */
export const whenText = (event: Placed): string => {
  const { date, recur } = event;
  const days = recur ? oftenText(recur, date) : onDay(date.slice(0, 10));
  const hour = isHourOpen(event) ? '' : t('quickAdd.at', { time: formatTime(date) });
  return [days, hour, recur && endText(recur)].filter(Boolean).join(' ');
};

/** "hoy", "jue", "jue 28 may", "cada martes" */
function shortDayOf({ date, recur }: Placed): string {
  if (recur || !date) return recur ? oftenText(recur, date) : '';
  const day = date.slice(0, 10);
  const near = dateWords(day);
  if (!/\d/.test(near)) return near;
  const weekday = weekdays('short')[new Date(date).getDay()]!;
  return day < addDays(dayKey(), 7) ? weekday : `${weekday} ${shortDay(day)}`;
}

/** Each of several events: "dentista jue 17:00 y vacuna vie 9:15". The same on several days is named by these alone. */
export function eachText(events: readonly (Placed & { title: string })[]): string {
  const isOne = events.every(({ title }) => title === events[0]!.title);
  const days = events.map(shortDayOf);
  if (isOne) return listed(new Set(days).size < days.length ? events.map(whenText) : days);
  const hourOf = (event: Placed) => (!event.date || isHourOpen(event) ? '' : formatTime(event.date));
  return listed(events.map((event, at) => [event.title, days[at], hourOf(event)].filter(Boolean).join(' ')));
}
