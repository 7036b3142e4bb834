import { useState } from 'react';
import { t } from '#/i18n/t';
import type { Vehicle, VehicleDocument } from '#/rules/vehicles/record';
import type { OpenDue } from '#/rules/vehicles/seenTo';
import { navigate } from '#/services/navigation';
import { finishReminder } from '#/state/actions/vehicles';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { PrimaryButton, type PrimaryButtonProps } from '#/ui/buttons/PrimaryButton';
import { useOnce } from '#/ui/secondTap';
import { findGarage } from '../findGarage';
import { useVehicleReminder } from '../useVehicleReminder';
import { PaperSheet } from './PaperSheet';

type Deed = { icon: string; title: string; run: () => unknown };

/**
 * The button of what falls due next. It reminds of it, or shows when it is planned; when it is late, a paper gets its new
 * date, something the assistant was to remind of is ticked, and for a service there is a garage.
 */
export function DueButton({
  vehicle,
  due,
  ...look
}: { vehicle: Vehicle; due: OpenDue } & Pick<PrimaryButtonProps, 'tone' | 'variant' | 'size' | 'style'>) {
  const app = useApp();
  const reminder = useVehicleReminder(vehicle);
  const { once } = useOnce();
  const [renewed, setRenewed] = useState<VehicleDocument | 'new' | null>(null);

  const deed = (): Deed => {
    const { isOn, next, short } = reminder.stateOf(due);
    const { plannedOn: day } = due;
    if (day)
      return {
        icon: 'calendar-outline',
        title: t('vehicles.road.seeAgenda'),
        run: () => navigate('Agenda', { day }),
      };
    if (due.dueISO && !due.overdue && next)
      return {
        icon: isOn ? 'notifications' : 'notifications-outline',
        title: isOn ? t('vehicles.road.remindedBy', { day: short }) : t('vehicles.road.remind'),
        run: () => reminder.toggle(due),
      };
    const paper = due.source === 'document' && vehicle.documents.find(({ id }) => id === due.id);
    if (paper)
      return {
        icon: 'calendar-outline',
        title: t('vehicles.road.newDate'),
        run: () => setRenewed(paper),
      };
    if (due.source === 'reminder')
      return {
        icon: 'checkmark',
        title: t('vehicles.entry.done'),
        run: () => withUndo(app, t('vehicles.entry.done'), () => finishReminder(app, vehicle.id, due.id)),
      };
    // An insurance that was only ever noted as a service: no garage renews it. Its paper says until when it lasts.
    if (due.typeKey === 'insurance')
      return { icon: 'calendar-outline', title: t('vehicles.road.newDate'), run: () => setRenewed('new') };
    return { icon: 'location-outline', title: t('vehicles.road.findShop'), run: findGarage };
  };
  const { icon, title, run } = deed();
  return (
    <>
      <PrimaryButton {...look} leadingIcon={icon} title={title} onPress={() => once(run)} />
      <PaperSheet vehicle={vehicle} opened={renewed} onClose={() => setRenewed(null)} />
    </>
  );
}
