import { addDays, type DayKey, dayKey, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { pick } from './pick';
import { months, t, weekdays } from './t';

/**
 * A day as a heading: "Hoy", "Ayer", "Domingo 10"; "Jueves 30 de abril" in another month, "30 de abril de 2025" in
 * another year.
 */
export function dayName(day: DayKey, today: DayKey = dayKey()): string {
  if (day === today) return t('common.today');
  if (day === addDays(today, -1)) return t('common.yesterday');
  const date = parseDay(day);
  if (!date) return day;
  const [weekday, month, number] = [
    weekdays('long')[date.getDay()] ?? '',
    months('long')[date.getMonth()],
    date.getDate(),
  ];
  if (day.slice(0, 4) !== today.slice(0, 4)) {
    return pick(
      `${number} de ${month} de ${date.getFullYear()}`,
      `${month} ${number}, ${date.getFullYear()}`,
    );
  }
  if (day.slice(0, 7) === today.slice(0, 7)) return capitalise(`${weekday} ${number}`);
  return capitalise(pick(`${weekday} ${number} de ${month}`, `${weekday}, ${month} ${number}`));
}
