import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { t } from '#/i18n/t';
import { fmtTimeLocale, writeDate } from '#/i18n/time';

/** When a copy was made: "de hoy a las 9:41", "del 12 de mayo". */
export function whenOf(ms: number, today: DayKey = dayKey()): string {
  const date = new Date(ms);
  const time = fmtTimeLocale(date);
  const days = daysBetween(dayKey(date), today);
  if (days === 0) return t('backup.today', { time });
  if (days === 1) return t('backup.yesterday', { time });
  const year = days > 300 ? 'numeric' : undefined;
  return t('backup.onDay', { day: writeDate(date, { day: 'numeric', month: 'long', year }) });
}
