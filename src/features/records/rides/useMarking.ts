import { type DayKey, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { normalizeRideBilling, type RideEntry } from '#/rules/records/record';
import { entryFor, hasOwnPrice, removeEntry } from '#/rules/records/rides';
import { showToast } from '#/services/toast';
import { changeRides, toggleRide } from '#/state/actions/rides';
import { useApp } from '#/state/app';
import { offerUndo } from '#/state/undo';

/** Marks a day, or explains why it can't be changed any more. A removed day with a price of its own can be put back. */
export function useMarking() {
  const app = useApp();
  return (day: DayKey = dayKey()) => {
    const rides = normalizeRideBilling(app.rideBilling);
    const known = entryFor(rides, day);
    let action: ReturnType<typeof toggleRide> | undefined;
    const takeBack = app.undoable(() => {
      action = toggleRide(app, day);
    });
    if (action === 'removed' && known && hasOwnPrice(rides, known)) offerUndo(t('rides.unmarked'), takeBack);
    if (action === 'locked')
      showToast({ title: t('rides.locked.title'), message: t('rides.locked.message'), tone: 'warn' });
  };
}

/** Takes a day off the invoice, in the same way. */
export function useRemoving() {
  const app = useApp();
  return (entry: RideEntry) => {
    const rides = normalizeRideBilling(app.rideBilling);
    const takeBack = app.undoable(() => changeRides(app, (now) => removeEntry(now, entry.id)));
    if (hasOwnPrice(rides, entry)) offerUndo(t('rides.unmarked'), takeBack);
  };
}
