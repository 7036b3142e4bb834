import { twoDigits } from '#/core/days';
import { round } from '#/core/read';
import { figure } from '#/i18n/figure';
import type { Lang } from '#/i18n/language';

/** "7h32", "7h" where the minutes hardly count, "45min". For sentences that speak of "about" so much. */
export function roughSleep(minutes: number): string {
  const all = round(Math.abs(minutes));
  const [hours, rest] = [Math.floor(all / 60), all % 60];
  if (!hours) return `${rest}min`;
  return rest < 8 ? `${hours}h` : `${hours}h${twoDigits(rest)}`;
}

/** "8,4k", "640" */
export function roughCount(count: number, lang?: Lang): string {
  const whole = round(Math.abs(count));
  return whole < 1000 ? String(whole) : `${figure(whole / 1000, 1, lang)}k`;
}
