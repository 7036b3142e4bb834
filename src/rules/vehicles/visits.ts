import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import { MAINTENANCE_TYPES, type ServiceKey } from '#/data/vehicles/services';
import type { AgendaEvent } from '#/rules/agenda/record';
import { dueItems, isInspection, RENEWAL_DAYS, type VehicleDueItem } from './due';
import { isMotorbike } from './kind';
import type { Vehicle } from './record';

// Which appointment sees to what falls due on a vehicle. The words are looked for in folded titles.

const INSPECTION = /\b(itv|vtv|mot|tecnomecanica)\b/;
/** These are also said of a house, a kitchen or a remote control: only the vehicle beside them tells. */
const SERVICES: readonly [ServiceKey, RegExp][] = [
  ['inspection', /\b(inspeccion|revision tecnica|verificacion|inspection)\b/],
  ['oil', /\b(aceite|oil)\b/],
  ['tires', /\b(ruedas?|neumaticos?|cubiertas|tires?|tyres?)\b/],
  ['brakes', /\b(frenos?|brakes?)\b/],
  ['filters', /\b(filtros?|filters?)\b/],
  ['battery', /\b(bateria|battery)\b/],
];
const CAR = /\b(coche|carro|auto|furgoneta|furgo|car|van)\b/;
const VEHICLE = /\b(vehiculo|moto|vehicle|motorbike|motorcycle|scooter)\b/;

/** What only leads up to it, or is a small thing done at home: nobody has passed an inspection by asking for an appointment. */
const NOT_IT =
  /\b(pedir|coger|sacar|reservar|llamar|preguntar|buscar|comprar|encargar|presupuesto|mirar|comprobar|revisar|presion|nivel|inflar|hinchar|rellenar|cargar|lavar|book|call|ask|find|buy|order|quote|check|pressure|level|inflate|top up|charge|wash)\b/;

/** Its name as people say it: "ITV del Picasso" is that of "El Picasso". */
const isNamed = (title: string, { name, make, model }: Vehicle): boolean =>
  [name, make, model]
    .map((called) => fold(called).replace(/^(el|la|mi|the|my) /, ''))
    .some((called) => called !== '' && ` ${title.replace(/[^\p{L}\p{N}]+/gu, ' ')} `.includes(` ${called} `));

/** The service that is noted once it is done; none for a licence, or for what only its owner has a name for. */
export function serviceOf(due: VehicleDueItem): ServiceKey | null {
  if (isInspection(due)) return 'inspection';
  return MAINTENANCE_TYPES.find(({ key }) => key === due.typeKey && key !== 'other')?.key ?? null;
}

const isNear = (due: VehicleDueItem): boolean =>
  (due.daysLeft ?? RENEWAL_DAYS) < RENEWAL_DAYS || (due.urgency !== 'ok' && !isInspection(due));

export const dueKey = ({ id }: Pick<Vehicle, 'id'>, due: Pick<VehicleDueItem, 'id'>): string =>
  `vehicle:${id}:${due.id}`;

export type Visit = { vehicle: Vehicle; dues: readonly VehicleDueItem[] };

/** What somebody has typed: "ITV del coche", "Cambio de aceite del Clio". Where no vehicle is named, it is the only one due. */
function typedVisit(words: string, vehicles: readonly Vehicle[], day: DayKey): Visit | null {
  const title = fold(words);
  const isSure = INSPECTION.test(title);
  const services: (ServiceKey | null)[] = SERVICES.filter(([, said]) => said.test(title)).map(
    ([service]) => service,
  );
  if (isSure) services.push('inspection');
  if (!services.length || NOT_IT.test(title)) return null;
  const named = vehicles.filter((vehicle) => isNamed(title, vehicle));
  const [isCar, isMoto] = [CAR.test(title), isMotorbike({ name: title, make: '', model: '' })];
  if (!named.length && !isSure && !isCar && !isMoto && !VEHICLE.test(title)) return null;
  const all = named.length
    ? named
    : vehicles.filter((vehicle) => (isCar || isMoto ? isMotorbike(vehicle) === isMoto : true));
  const near = all.flatMap((vehicle) => {
    const dues = dueItems(vehicle, day).filter((due) => services.includes(serviceOf(due)) && isNear(due));
    return dues.length ? [{ vehicle, dues }] : [];
  });
  return near.length === 1 ? near[0]! : null;
}

/** What falls due on a vehicle and is seen to by an appointment: one made for it, or one with its words. */
export function visitOf(
  { title, source = '' }: Pick<AgendaEvent, 'title' | 'source'>,
  vehicles: readonly Vehicle[],
  day: DayKey,
): Visit | null {
  if (!source.startsWith('vehicle:')) return typedVisit(title, vehicles, day);
  for (const vehicle of vehicles) {
    const dues = dueItems(vehicle, day).filter(
      (due) => dueKey(vehicle, due) === source && (isNear(due) || !isInspection(due)),
    );
    if (dues.length) return { vehicle, dues };
  }
  return null;
}
