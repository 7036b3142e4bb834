import { recordId } from '#/core/ids';
import { withLast, withoutId, withPatch } from '#/core/lists';
import {
  normalizeVehicle,
  type Vehicle,
  type VehicleFuelEntry,
  type VehicleMaintenance,
} from '#/rules/vehicles/record';
import type { Live } from '../store';

/** Adds a vehicle; what isn't known of it yet is filled in. */
export function addVehicle(app: Live, vehicle: Partial<Vehicle>): void {
  const whole = normalizeVehicle({ ...vehicle, id: vehicle.id || recordId('veh') });
  app.setVehicles((vehicles) => withLast(vehicles, whole));
}

/** Changes fields of a vehicle. It is read again, so that new entries in its lists are whole too. */
const change = (app: Live, id: string, patch: (vehicle: Vehicle) => Record<string, unknown>): void =>
  app.setVehicles((vehicles) =>
    withPatch(vehicles, id, (vehicle) => normalizeVehicle({ ...vehicle, ...patch(vehicle) })),
  );

export const updateVehicle = (app: Live, id: string, patch: Partial<Vehicle>): void =>
  change(app, id, () => patch);

export const removeVehicle = (app: Live, id: string): void =>
  app.setVehicles((vehicles) => withoutId(vehicles, id));

/** A service is one of the known ones, or anything that the user or the assistant calls it. */
type NewService = Partial<Omit<VehicleMaintenance, 'type'>> & { type: string };

export function addMaintenance(app: Live, vehicleId: string, service: NewService): void {
  const whole = { ...service, id: service.id || recordId('mnt') };
  change(app, vehicleId, ({ maintenance }) => ({ maintenance: withLast<NewService>(maintenance, whole) }));
}

export function addFuel(app: Live, vehicleId: string, fill: Partial<VehicleFuelEntry>): void {
  const whole = { ...fill, id: fill.id || recordId('fuel') };
  change(app, vehicleId, ({ fuel }) => ({ fuel: withLast<Partial<VehicleFuelEntry>>(fuel, whole) }));
}
