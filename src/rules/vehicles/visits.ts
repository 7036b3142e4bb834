import type { DayKey } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { fold } from '#/core/text';
import type { AgendaEvent } from '#/rules/agenda/record';
import { whoseIs } from '#/rules/profile/whose';
import { dueItems, RENEWAL_DAYS, type VehicleDueItem } from './due';
import { isMotorbike } from './kind';
import type { Vehicle } from './record';
import { isSurelyInspection, servicesIn } from './serviceWords';

// Which appointment sees to what falls due on a vehicle.

const CAR = /\b(coche|carro|auto|furgoneta|furgo|car)\b/;
const VEHICLE = /\b(vehiculo|moto|vehicle|motorbike|motorcycle|scooter)\b/;

/** Its name as people say it: "ITV del Picasso" is that of "El Picasso". */
const isNamed = (title: string, { name, make, model }: Vehicle): boolean =>
  [name, make, model]
    .map((called) => fold(called).replace(/^(el|la|mi|the|my) /, ''))
    .some((called) => called !== '' && ` ${title.replace(/[^\p{L}\p{N}]+/gu, ' ')} `.includes(` ${called} `));

/** Whether it is time to see to it. */
export const isNear = (due: VehicleDueItem): boolean =>
  (due.daysLeft ?? RENEWAL_DAYS) < RENEWAL_DAYS || (due.urgency !== 'ok' && due.service !== 'inspection');

export const dueKey = ({ id }: Pick<Vehicle, 'id'>, due: Pick<VehicleDueItem, 'id'>): string =>
  `vehicle:${id}:${due.id}`;

type Visit = { vehicle: Vehicle; dues: readonly VehicleDueItem[] };

/** What somebody has typed: "ITV del coche", "Cambio de aceite del Clio". Where no vehicle is named, it is the only one due. */
function typedVisit(words: string, vehicles: readonly Vehicle[], day: DayKey): Visit | null {
  const title = fold(words);
  const services = servicesIn(title);
  if (!services.length) return null;
  const isSure = isSurelyInspection(title);
  const named = vehicles.filter((vehicle) => isNamed(title, vehicle));
  // "ITV del coche de papá"
  if (!named.length && whoseIs(title) !== 'mine') return null;
  const [isCar, isMoto] = [CAR.test(title), isMotorbike({ name: title, make: '', model: '' })];
  if (!named.length && !isSure && !isCar && !isMoto && !VEHICLE.test(title)) return null;
  const all = named.length
    ? named
    : vehicles.filter((vehicle) => (isCar || isMoto ? isMotorbike(vehicle) === isMoto : true));
  const near = all.flatMap((vehicle) => {
    const dues = dueItems(vehicle, day).filter(
      (due) => due.service && services.includes(due.service) && isNear(due),
    );
    return dues.length ? [{ vehicle, dues }] : [];
  });
  return near.length === 1 ? near[0]! : null;
}

const isMadeFor = ({ source }: Pick<AgendaEvent, 'source'>) => source?.startsWith('vehicle:') === true;

/** Whether an appointment may be for a vehicle, whatever falls due on it. `visitOf` then says for which. */
export const mayBeVisit = rememberFor(
  (event: AgendaEvent): boolean => isMadeFor(event) || servicesIn(fold(event.title)).length > 0,
);

/** What falls due on a vehicle and is seen to by an appointment: one made for it, or one with its words. */
export function visitOf(
  { title, source }: Pick<AgendaEvent, 'title' | 'source'>,
  vehicles: readonly Vehicle[],
  day: DayKey,
): Visit | null {
  if (!isMadeFor({ source })) return typedVisit(title, vehicles, day);
  for (const vehicle of vehicles) {
    const dues = dueItems(vehicle, day).filter(
      (due) => dueKey(vehicle, due) === source && (isNear(due) || due.service !== 'inspection'),
    );
    if (dues.length) return { vehicle, dues };
  }
  return null;
}
