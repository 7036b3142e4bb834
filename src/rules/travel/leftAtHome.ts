import { type DayKey, dayKey, dayOf, MINUTE, readDate } from '#/core/days';
import { rememberDays } from '#/core/remember';
import { anyWord, fold, hasAnyWord } from '#/core/text';
import { isMedicine } from '#/data/health/medicines';
import type { EventLike } from '#/rules/agenda/calendar';
import { isMedicalTitle } from '#/rules/agenda/titles';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import type { KnownByName } from '#/rules/profile/whose';
import type { Trip } from './record';

// Which habits wait for their user's return: somebody else waters the garden meanwhile, and walks the dog. In doubt they are called.

type Travels = Pick<KnownByName, 'children' | 'pets'> & {
  trips?: readonly Trip[] | null;
  agenda?: readonly EventLike[];
};

const FLIGHT = anyWord('vuelos?|volamos|avion', 'flights?|fly(ing)?|plane');

const flightsOn = (agenda: readonly EventLike[], day: DayKey): EventLike[] =>
  agenda.filter(({ date, title }) => dayOf(date) === day && FLIGHT.test(fold(title)));

/** The trip on which somebody is surely away: on its first day from their flight on, on its last until they have landed. */
function tripAt({ trips, agenda = [] }: Travels, when: Date): Trip | null {
  const day = dayKey(when);
  const isAway = ({ startISO, endISO }: Trip): boolean => {
    if (!startISO || !endISO || day < startISO || day > endISO) return false;
    if (day > startISO && day < endISO) return true;
    const flights = flightsOn(agenda, day).flatMap(({ date, durationMin }) => {
      const start = readDate(date);
      return start ? [{ start, end: new Date(start.getTime() + (durationMin ?? 0) * MINUTE) }] : [];
    });
    return flights.some(({ start, end }) => (day === startISO ? start <= when : when < end));
  };
  return trips?.find(isAway) ?? null;
}

const ANIMALS = ['perro', 'perra', 'gato', 'gata', 'mascota', 'correa', 'dog', 'cat', 'pet', 'leash', 'lead'];

/** Whether pets are at home without their people: who drives may take the dog along, and who flies would pack for it. */
export function arePetsLeft(travels: Travels, when: Date): boolean {
  const trip = tripAt(travels, when);
  if (!trip) return false;
  const flies =
    flightsOn(travels.agenda ?? [], trip.startISO as DayKey).length > 0 || FLIGHT.test(fold(trip.transport));
  const names = [...ANIMALS, ...(travels.pets ?? []).map(({ name }) => name)];
  const packed = [trip.dest, trip.notes, ...[...trip.packing, ...trip.checklist].map(({ label }) => label)];
  return flies && !packed.some((text) => hasAnyWord(text, names));
}

const AT_HOME = anyWord(
  'en (casa|el (living|salon|jardin|patio|garaje|balcon|huerto)|la (sala|cocina|terraza|huerta))(?! de\\b)',
  'at home|in the (living ?room|lounge|garden|kitchen|garage|(back)?yard|greenhouse)',
  'regar|riego|water(ing)? (the |my |our )?(garden|(house ?)?plants|lawn|flowers|tomatoes|veg\\w*|allotment)',
  '(sacar|bajar|tirar) (la )?basura|(take|put)(ing)? out the (bins?|trash|rubbish|garbage)',
);
/** A dinner is still called to: should the trip have fallen through, nobody goes hungry. */
const WALKS_PET = anyWord('pase(ar|o)|sacar|bajar|cepillar|jugar', 'walk(ing)?|take out|brush|groom|play');
const ANY_DOG = /\b(perr(it)?[oa]s?|dogs?|dog walk|puppy)\b/;
/** "No picar en casa" is kept to anywhere, and pills are taken. */
const ANYWHERE = anyWord(
  '^(no|sin|nada de|without|stop)',
  'pastillas?|pills?|tablets?|gotas|drops|dosis|inyec\\w+|inject\\w*|insulin\\w*|llamar|call|ring',
);

/** Whether a habit waits until its user is home again. Who has ticked it since they left is at home. */
export function waitsForReturn(habit: Habit, travels: Travels, when: Date): boolean {
  const trip = travels.trips?.length ? tripAt(travels, when) : null;
  if (!trip || habit.dates.some((day) => day > trip.startISO && day <= trip.endISO)) return false;
  const name = seedDisplayName(habit);
  const said = fold(name);
  if (ANYWHERE.test(said) || isMedicine(name) || isMedicalTitle(name)) return false;
  const names = (list: readonly { name: string }[] = []) =>
    hasAnyWord(
      name,
      list.map((one) => one.name),
    );
  if (names(travels.children)) return false;
  return names(travels.pets) || ANY_DOG.test(said)
    ? WALKS_PET.test(said) && arePetsLeft(travels, when)
    : AT_HOME.test(said);
}

/** The habits of a day on a trip. The same list as long as none waits. */
export const habitsOnTrip = rememberDays(
  (
    habits: readonly Habit[],
    trips: Travels['trips'],
    agenda: Travels['agenda'],
    pets: Travels['pets'],
    children: Travels['children'],
    day: DayKey,
  ): readonly Habit[] => {
    // In the morning before the flight, and once they are back, it can still be done.
    const hours = ['00:00', '23:59'].map((clock) => readDate(`${day}T${clock}`)!);
    const travels = { trips, agenda, pets, children };
    const left = habits.filter((habit) => !hours.every((when) => waitsForReturn(habit, travels, when)));
    return left.length < habits.length ? left : habits;
  },
);
