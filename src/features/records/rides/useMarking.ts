import type { DayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { showToast } from '#/services/toast';
import { toggleRide } from '#/state/actions/rides';
import { useApp } from '#/state/app';

/** Marks a day, or explains why it can't be changed any more. */
export function useMarking() {
  const app = useApp();
  return (day?: DayKey) => {
    if (toggleRide(app, day) !== 'locked') return;
    showToast({ title: t('rides.locked.title'), message: t('rides.locked.message'), tone: 'warn' });
  };
}
