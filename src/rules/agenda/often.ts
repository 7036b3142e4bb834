import { type DayKey, dayKey } from '#/core/days';
import { withinSentence } from '#/core/text';
import { dateWords } from '#/i18n/dayName';
import { listed } from '#/i18n/listed';
import { pick } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import type { RecurrenceRule } from './record';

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
