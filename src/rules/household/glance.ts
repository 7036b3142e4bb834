import { t } from '#/i18n/t';
import type { HogarState } from './hogar';

type Coming = { title: string; daysLeft: number } | null;

/** What comes next, with its day. A payment that is late is overdue; a dose or a service is simply due. */
function coming(next: Coming, isPayment = false): string | undefined {
  if (!next) return undefined;
  const { title: name, daysLeft: count } = next;
  if (count > 0) return t('household.glance.in', { name, count });
  if (!isPayment) return t('household.glance.due', { name });
  return t(count < 0 ? 'household.glance.late' : 'household.glance.now', { name });
}

/** A few words for each part of the household that has something to say. */
export function householdGlance({
  tasksDone,
  tasksTotal,
  tasksAhead,
  nextVehicle,
  nextPetCare,
  nextPayment,
}: HogarState) {
  const today = tasksTotal - tasksDone;
  return {
    cleaning: today
      ? t('household.glance.today', { count: today })
      : tasksAhead
        ? t('household.glance.ahead', { count: tasksAhead })
        : undefined,
    vehicles: coming(nextVehicle),
    pets: coming(nextPetCare),
    school: coming(nextPayment, true),
  };
}
