/*
 * Turns a health event into what a page shows of it: an icon with a colour taken from the current
 * theme, and a translated caption for how far it is from today. The caption rests on the signed
 * day count of daysUntil, where null means there is no date.
 */
import { t } from '#/i18n/t';
import { daysUntil } from '#/rules/health/events';
import type { HealthEvent, HealthType } from '#/rules/health/record';
import type { Theme } from '#/theme/tokens';
import type { IconName } from '#/ui/text/Icon';

type Sign = { icon: IconName; colorIn: (colors: Theme['colors']) => string };

const SIGNS: Readonly<Record<HealthType, Sign>> = {
  appt: { icon: 'medkit-outline', colorIn: ({ modules }) => modules.selfCare.ink },
  vaccine: { icon: 'shield-checkmark-outline', colorIn: ({ successInk }) => successInk },
  lab: { icon: 'flask-outline', colorIn: ({ infoInk }) => infoInk },
  condition: { icon: 'pulse-outline', colorIn: ({ warningInk }) => warningInk },
};

/** The icon of a kind of event, and its colour in the current theme. */
export const signOf = (type: HealthType): Sign => SIGNS[type];

/** "Hoy", "En 22 días" */
export function relCaption(event: Pick<HealthEvent, 'whenISO'>): string {
  const days = daysUntil(event);
  if (days === null) return t('health.rel.undated');
  // The count goes without its sign, as the key already tells the direction: -3 becomes agoDays
  // with 3.
  if (Math.abs(days) > 1)
    return t(days > 0 ? 'health.rel.inDays' : 'health.rel.agoDays', { count: Math.abs(days) });
  return t(days ? (days > 0 ? 'health.rel.tomorrow' : 'health.rel.yesterday') : 'health.rel.today');
}
