import { t } from '#/i18n/t';
import { daysUntil } from '#/rules/health/events';
import type { HealthEvent, HealthType } from '#/rules/health/record';
import type { Colors } from '#/theme/tokens';
import type { IconName } from '#/ui/text/Icon';

const SIGNS: Readonly<Record<HealthType, { icon: IconName; color?: keyof Colors }>> = {
  appt: { icon: 'medkit-outline' },
  vaccine: { icon: 'shield-checkmark-outline', color: 'successInk' },
  lab: { icon: 'flask-outline', color: 'infoInk' },
  condition: { icon: 'pulse-outline', color: 'warningInk' },
};

/** The sign of a kind and the theme's colour for it; an appointment has that of the place. */
export const signOf = (type: HealthType) => SIGNS[type];

/** "Hoy", "En 22 días" */
export function relCaption(event: Pick<HealthEvent, 'whenISO'>): string {
  const days = daysUntil(event);
  if (days === null) return t('health.rel.undated');
  if (Math.abs(days) > 1)
    return t(days > 0 ? 'health.rel.inDays' : 'health.rel.agoDays', { count: Math.abs(days) });
  return t(days ? (days > 0 ? 'health.rel.tomorrow' : 'health.rel.yesterday') : 'health.rel.today');
}
