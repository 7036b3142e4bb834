import { addDays, type DayKey, dayOf, daysBetween } from '#/core/days';
import { remember } from '#/core/remember';
import { eventDay, eventsBetween } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import { dueItems, isYearly, RENEWAL_DAYS, renewedOn, type VehicleDueItem } from './due';
import type { Vehicle, VehicleDocument } from './record';
import { dueKey, isNear, mayBeVisit, visitOf } from './visits';

// Whether what falls due on a vehicle is seen to. The home, the notices and every page that names it ask here.

/** The records that tell of it. The app state will do as it is. */
export type Garage = { vehicles: readonly Vehicle[]; agenda: readonly AgendaEvent[] };

export type OpenDue = VehicleDueItem & {
  /** The day on which the agenda has it, in time. Until then nobody has to be told of it. */
  plannedOn: DayKey | null;
};

export type VehicleDues = {
  vehicle: Vehicle;
  /** What nobody has seen to yet, the most urgent first. */
  dues: readonly OpenDue[];
  /** The papers that were renewed, and lack the day until which they hold now. */
  renewed: readonly { paper: VehicleDocument; on: DayKey }[];
};

/** So many days ahead people know what they have in the agenda. What is late, or can wait, may be planned for then. */
const DAYS_KNOWN = 14;

type Found = { key: string; day: DayKey };

/** The open appointments of the next weeks that are for something that falls due. */
function planned({ vehicles, agenda }: Garage, today: DayKey): Found[] {
  // Looked for among few: after each tick, weeks of the whole agenda would hold up the home.
  const visits = agenda.filter(
    (event) => (event.recur || (eventDay(event) ?? '') >= today) && mayBeVisit(event),
  );
  return eventsBetween(visits, today, addDays(today, RENEWAL_DAYS)).flatMap((event) => {
    const day = statusOf(event) === 'live' && eventDay(event);
    const visit = day ? visitOf(event, vehicles, today) : null;
    return visit && day ? visit.dues.map((due) => ({ key: dueKey(visit.vehicle, due), day })) : [];
  });
}

/** The ticked appointments that were made for something that falls due. */
const ticked = ({ agenda }: Garage): Found[] =>
  agenda
    .filter((event) => event.source?.startsWith('vehicle:') && statusOf(event) === 'done')
    .flatMap((event) => {
      const day = eventDay(event);
      return day ? [{ key: event.source!, day }] : [];
    });

const reckoned = remember(
  (vehicles: Garage['vehicles'], agenda: Garage['agenda'], today: DayKey): VehicleDues[] => {
    if (!vehicles.length) return [];
    // Most of the year nothing is near, and the agenda needn't be looked through after each tick.
    const isQuiet = !vehicles.some((vehicle) => dueItems(vehicle, today).some(isNear));
    const garage = { vehicles, agenda };
    const [coming, done] = isQuiet ? [[], []] : [planned(garage, today), ticked(garage)];
    return vehicles.map((vehicle) => {
      const all = dueItems(vehicle, today).map((due) => {
        const ends = dayOf(due.dueISO) ?? today;
        const isDue = ({ key }: Found) => key === dueKey(vehicle, due);
        // An insurance ends on its day; the tyres can wait for Saturday.
        const last = isYearly(due) && !due.overdue ? ends : [ends, addDays(today, DAYS_KNOWN)].sort()[1]!;
        return {
          due: { ...due, plannedOn: coming.find((one) => isDue(one) && one.day <= last)?.day ?? null },
          // A service is noted with the tick. That of last year was for last year's paper.
          seenOn:
            due.source === 'maintenance'
              ? undefined
              : done.find((one) => isDue(one) && daysBetween(one.day, ends) < RENEWAL_DAYS)?.day,
        };
      });
      const renewed = vehicle.documents.flatMap((paper) => {
        const seenOn = all.find(({ due }) => due.id === paper.id)?.seenOn;
        const on = seenOn ?? renewedOn(vehicle, paper);
        return on ? [{ paper, on }] : [];
      });
      return { vehicle, dues: all.flatMap(({ due, seenOn }) => (seenOn ? [] : [due])), renewed };
    });
  },
);

/** What falls due on each vehicle, without what is seen to. */
export const vehicleDues = ({ vehicles, agenda }: Garage, today: DayKey): readonly VehicleDues[] =>
  reckoned(vehicles, agenda, today);

/** What somebody has to be told of: neither seen to nor planned. */
export const waitingDues = (garage: Garage, today: DayKey): { vehicle: Vehicle; due: OpenDue }[] =>
  vehicleDues(garage, today).flatMap(({ vehicle, dues }) =>
    dues.filter(({ plannedOn }) => !plannedOn).map((due) => ({ vehicle, due })),
  );
