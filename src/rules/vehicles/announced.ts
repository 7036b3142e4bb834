import { type DayKey, dayOf } from '#/core/days';
import { facts } from '#/core/text';
import type { ServiceKey } from '#/data/vehicles/services';
import { isService, type VehicleDueItem } from './due';
import type { Announcing, Vehicle } from './record';
import { type Garage, vehicleDues } from './seenTo';
import { dueName } from './words';

/** Whether something that falls due on a vehicle is announced, and when that was asked for. */
export function announcingOf(
  { documents, reminders, announced = {} }: Pick<Vehicle, 'documents' | 'reminders' | 'announced'>,
  { source, id, typeKey }: Pick<VehicleDueItem, 'source' | 'id' | 'typeKey'>,
): Required<Announcing> {
  if (source === 'maintenance') {
    const askedISO = announced[typeKey as ServiceKey];
    return { remind: askedISO !== undefined, askedISO: askedISO ?? null };
  }
  const record = (source === 'document' ? documents : reminders).find((one) => one.id === id);
  return { remind: record !== undefined && record.remind !== false, askedISO: record?.askedISO ?? null };
}

export type AnnouncedDue = {
  key: string;
  title: string;
  day: DayKey;
  askedISO: string | null;
  needsHome: boolean;
  /** Until then the agenda sees to it. If nobody was there, it is announced after all. */
  plannedOn: DayKey | null;
};

/** All that the owners of these vehicles want to be told of in time. */
export const announcedDues = (garage: Garage, today: DayKey): AnnouncedDue[] =>
  vehicleDues(garage, today).flatMap(({ vehicle, dues }) =>
    dues.flatMap((due) => {
      const day = dayOf(due.dueISO);
      const { remind, askedISO } = announcingOf(vehicle, due);
      if (!day || !remind) return [];
      const { plannedOn } = due;
      const title = facts(dueName(due), vehicle.name);
      return [{ key: `${vehicle.id}:${due.id}`, title, day, askedISO, needsHome: isService(due), plannedOn }];
    }),
  );
