import { type DayKey, dayKey, dayOf } from '#/core/days';
import { onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { announcingOf } from '#/rules/vehicles/announced';
import type { Vehicle } from '#/rules/vehicles/record';
import type { OpenDue } from '#/rules/vehicles/seenTo';
import { announcedOn } from '#/services/reminders/deadlines';
import { showToast } from '#/services/toast';
import { announceDue } from '#/state/actions/vehicles';
import { useApp } from '#/state/app';
import { useCanRemind } from '#/ui/useCanRemind';

/** The reminder of a vehicle's due date: whether and when it will appear, and the function that turns it on or off. */
export function useVehicleReminder(vehicle: Vehicle) {
  const app = useApp();
  const { canRemind, allow } = useCanRemind();

  /** The next morning on which the reminder appears. Null if there is none left. */
  const nextOn = (due: OpenDue, askedISO?: string | null): DayKey | null => {
    const day = dayOf(due.dueISO);
    const [next] = day
      ? announcedOn({ day, askedISO, plannedOn: due.plannedOn }, new Date()).sort(
          (a, b) => a.getTime() - b.getTime(),
        )
      : [];
    return next ? dayKey(next) : null;
  };
  const stateOf = (due: OpenDue) => {
    const { remind, askedISO } = announcingOf(vehicle, due);
    const next = nextOn(due, askedISO);
    return {
      isOn: canRemind && remind && next !== null,
      /** The date for use in a sentence, and a short form of it. */
      next: next && onDay(next),
      short: shortDay(next),
    };
  };
  const toggle = async (due: OpenDue) => {
    if (stateOf(due).isOn) {
      announceDue(app, vehicle.id, due, false);
      showToast({ message: t('vehicles.road.notReminded'), icon: 'notifications-off-outline' });
      return;
    }
    const can = await allow(t('vehicles.road.prime'));
    announceDue(app, vehicle.id, due, true);
    const day = nextOn(due, new Date().toISOString());
    showToast(
      can && day
        ? {
            message: t('vehicles.road.remindedOn', { day: onDay(day) }),
            tone: 'success',
            icon: 'notifications-outline',
          }
        : { message: t('vehicles.road.cantRemind'), tone: 'warn', icon: 'notifications-off-outline' },
    );
  };
  return { stateOf, toggle };
}
