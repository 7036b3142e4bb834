import type { Vehicle } from '#/rules/vehicles/record';
import { roadsAhead } from '#/rules/vehicles/road';
import type { VehicleDues } from '#/rules/vehicles/seenTo';
import { useApp } from '#/state/app';
import { useToday } from '#/ui/useToday';

/** What falls due on a vehicle and nobody has seen to yet, the nearest first. */
export function useRoad(vehicle: Vehicle): VehicleDues {
  const { vehicles, agenda } = useApp();
  const today = useToday();
  const roads = roadsAhead({ vehicles, agenda }, today);
  return roads.find((road) => road.vehicle.id === vehicle.id) ?? { vehicle, dues: [], renewed: [] };
}
