import { isDayKey } from '#/core/days';
import { round } from '#/core/read';
import { fold } from '#/core/text';
import { AIRPORT_NAMES, AIRPORTS } from '#/data/travel/airports';
import type { BlockKind } from '#/data/travel/kinds';
import { isEN } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { peopleOf, roomsOf } from './cost';
import type { Trip } from './record';

// Links to where a trip can be booked, with everything that is known of it filled in.

export type BookingLink = {
  key: string;
  label: string;
  url: string;
  /** The link contains the dates, so the user needn't type them again. */
  hasDates: boolean;
  /** Compares prices instead of selling. */
  compares?: true;
  note?: string;
};

const place = (text: string) => fold(text).replace(/[.']/g, '');

/** The code of a city's airport. A name counts as a whole or with its airport, and only in the country it is in. */
export function airportOf(text: string): string | null {
  const [named = '', ...rest] = text.split(',').map(place);
  const country = rest.filter(Boolean).at(-1);
  const airport = Object.hasOwn(AIRPORTS, named)
    ? AIRPORTS[named]
    : Object.entries(AIRPORTS).find(
        ([city]) => named.startsWith(`${city} `) && AIRPORT_NAMES.has(named.slice(city.length + 1)),
      )?.[1];
  return airport && (!country || airport.countries.includes(country)) ? airport.code : null;
}

type Value = string | number | false | null | undefined;

/** An address with those parameters that have a value. A key that comes several times is given as a list. */
const link = (address: string, query: Readonly<Record<string, Value | readonly Value[]>>): string => {
  const pairs = Object.entries(query).flatMap(([key, value]) =>
    (Array.isArray(value) ? value : [value])
      .filter((one) => one !== null && one !== undefined && one !== false && one !== '')
      .map((one) => `${key}=${encodeURIComponent(String(one))}`),
  );
  return pairs.length ? `${address}?${pairs.join('&')}` : address;
};

const cityPart = (text: string) => text.split(',')[0]!.trim();
const slugOf = (text: string) =>
  fold(text)
    .replace(/\s+/g, '-')
    .replace(/[^a-z0-9-]/g, '');

const dayOrNone = (day: string) => (isDayKey(day) ? day : '');

/** What the pages want to know about a trip. */
function queryOf(trip: Trip) {
  const [start, end] = [dayOrNone(trip.startISO), dayOrNone(trip.endISO)];
  const ages = (trip.children ?? []).map(Math.trunc).filter((age) => age >= 0 && age <= 17);
  return {
    dest: trip.dest.trim(),
    origin: trip.origin.trim(),
    arrival: trip.destAirport.trim() || trip.dest.trim(),
    start,
    end,
    stay: start && end ? { start, end } : null,
    adults: Math.trunc(peopleOf(trip)),
    ages,
    rooms: roomsOf(trip),
    infants: round(trip.infants ?? 0) || 0,
    pets: round(trip.pets ?? 0) || 0,
    currency: trip.currency?.trim().toUpperCase() ?? '',
    cabin: trip.cabinClass?.trim() || 'economy',
    isOneWay: trip.tripTypeFlight === 'oneway',
  };
}

export function hotelLinks(trip: Trip): BookingLink[] {
  const { dest, stay, adults, ages, rooms, infants, pets, currency } = queryOf(trip);
  if (!dest) return [];
  const hasDates = Boolean(stay);
  const booking = {
    ss: dest,
    group_adults: adults,
    group_children: ages.length,
    no_rooms: rooms,
    age: ages,
    lang: isEN() ? 'en-us' : 'es-es',
    checkin: stay?.start,
    checkout: stay?.end,
    selected_currency: currency,
  };
  const search = {
    destination: dest,
    rooms,
    adults,
    startDate: stay?.start,
    endDate: stay?.end,
    children: ages.join(','),
  };
  const dates = stay ? pick(` del ${stay.start} al ${stay.end}`, ` from ${stay.start} to ${stay.end}`) : '';
  const searched = `${pick('hoteles en', 'hotels in')} ${dest}${dates} ${adults} ${pick('personas', 'people')}`;
  return [
    {
      key: 'booking',
      label: 'Booking',
      url: link('https://www.booking.com/searchresults.html', booking),
      hasDates,
    },
    {
      key: 'booking_top',
      label: pick('Booking · mejor valorados', 'Booking · top rated'),
      url: link('https://www.booking.com/searchresults.html', {
        ...booking,
        nflt: 'review_score=80',
        order: 'review_score_and_price',
      }),
      hasDates,
    },
    {
      key: 'airbnb',
      label: pick('Airbnb (apartamentos)', 'Airbnb (apartments)'),
      url: link(`https://www.airbnb.com/s/${encodeURIComponent(slugOf(dest) || dest)}/homes`, {
        adults,
        children: ages.length,
        infants,
        pets,
        checkin: stay?.start,
        checkout: stay?.end,
        display_currency: currency,
      }),
      hasDates,
    },
    { key: 'hotels', label: 'Hotels', url: link('https://www.hotels.com/Hotel-Search', search), hasDates },
    { key: 'expedia', label: 'Expedia', url: link('https://www.expedia.com/Hotel-Search', search), hasDates },
    {
      key: 'googlehotels',
      label: pick('Comparar en Google', 'Compare on Google'),
      url: link('https://www.google.com/travel/search', { q: searched, hl: pick('es', 'en') }),
      hasDates: false,
      compares: true,
    },
  ];
}

export function flightLinks(trip: Trip): BookingLink[] {
  const { dest, origin, arrival, start, end, adults, ages, cabin, currency, isOneWay } = queryOf(trip);
  if (!dest) return [];
  const back = isOneWay ? '' : end;
  const asked = [
    pick('Vuelos', 'Flights'),
    origin && `${pick('de', 'from')} ${origin}`,
    `${pick('a', 'to')} ${arrival}`,
    start && `${pick('el', 'on')} ${start}`,
    back && `${pick('vuelta', 'returning')} ${back}`,
    `${adults} ${pick('adultos', 'adults')}`,
  ];
  const general: BookingLink = {
    key: 'googleflights',
    label: 'Google Flights',
    url: link('https://www.google.com/travel/flights', {
      q: asked.filter(Boolean).join(' '),
      hl: pick('es', 'en'),
    }),
    hasDates: Boolean(start),
  };
  const [from, to] = [airportOf(origin), airportOf(arrival)];
  if (!from || !to || !start) return [general];
  const days = `${start}${back && `/${back}`}`;
  const children = ages.length ? `/${ages.length}children` : '';
  return [
    general,
    {
      key: 'kayak',
      label: 'Kayak',
      url: `https://www.kayak.com/flights/${from}-${to}/${days}/${adults}adults${children}?sort=price_a`,
      hasDates: true,
    },
    {
      key: 'momondo',
      label: 'Momondo',
      url: `https://www.momondo.com/flight-search/${from}-${to}/${days}/${adults}adults`,
      hasDates: true,
    },
    {
      key: 'skyscanner',
      label: 'Skyscanner',
      url: link(
        `https://www.skyscanner.com/transport/flights/${from.toLowerCase()}/${to.toLowerCase()}/${days}/`,
        {
          adultsv2: adults,
          cabinclass: cabin,
          locale: pick('es-ES', 'en-US'),
          childrenv2: ages.join('|'),
          currency,
        },
      ),
      hasDates: true,
    },
    {
      key: 'kiwi',
      label: 'Kiwi (low-cost)',
      url: link('https://www.kiwi.com/deep', {
        from,
        to,
        departure: start,
        adults,
        children: ages.length,
        return: back,
        currency,
      }),
      hasDates: true,
    },
  ];
}

const GUIDE = 'https://www.getyourguide.com/s/';
const lang = () => pick('es', 'en');

export function activityLinks(trip: Trip): BookingLink[] {
  const { dest, start, end, stay, adults, currency } = queryOf(trip);
  if (!dest) return [];
  return [
    {
      key: 'gyg',
      label: 'GetYourGuide',
      url: link(GUIDE, { q: dest, lc: lang(), date_from: start, date_to: end, currency }),
      hasDates: Boolean(start),
    },
    {
      key: 'civitatis',
      label: 'Civitatis',
      url: link('https://www.civitatis.com/es/buscar/', { q: dest }),
      hasDates: false,
      note: t('travel.booking.pickDate'),
    },
    {
      key: 'viator',
      label: 'Viator',
      url: link('https://www.viator.com/searchResults/all', { text: dest }),
      hasDates: false,
    },
    {
      key: 'tiqets',
      label: pick('Tiqets (entradas)', 'Tiqets (tickets)'),
      url: link('https://www.tiqets.com/en/all-destinations/', { q: dest }),
      hasDates: false,
      note: t('travel.booking.searchThere', { city: cityPart(dest) }),
    },
    {
      key: 'airbnbexp',
      label: 'Airbnb Experiences',
      url: link(`https://www.airbnb.com/s/${encodeURIComponent(slugOf(dest) || dest)}/experiences`, {
        adults,
        checkin: stay?.start,
        checkout: stay?.end,
      }),
      hasDates: Boolean(stay),
    },
  ];
}

export function guideLinks(trip: Trip): BookingLink[] {
  const { dest } = queryOf(trip);
  if (!dest) return [];
  return [
    {
      key: 'gygguide',
      label: pick('GetYourGuide · guía privado', 'GetYourGuide · private guide'),
      url: link(GUIDE, {
        q: dest + pick(' tour privado guía en español', ' private tour guide'),
        lc: lang(),
      }),
      hasDates: false,
    },
    {
      key: 'toursbylocals',
      label: 'ToursByLocals',
      url: 'https://www.toursbylocals.com/tours',
      hasDates: false,
      note: t('travel.booking.searchThere', { city: cityPart(dest) }),
    },
    {
      key: 'withlocals',
      label: 'Withlocals',
      url: link('https://www.withlocals.com/search/', { q: dest }),
      hasDates: false,
    },
  ];
}

const BOOKED: readonly BlockKind[] = ['sight', 'culture', 'activity', 'photo', 'nightlife'];
const WITH_TICKETS: readonly BlockKind[] = ['sight', 'culture', 'photo'];

/** Where one stop of the itinerary can be booked for its day; nothing for a meal or a walk to the station. */
export function stopLinks(stop: {
  kind: BlockKind;
  place: string;
  city: string;
  date: string | null;
}): BookingLink[] {
  const q = [stop.place.trim(), stop.city.trim()].filter(Boolean).join(' ');
  if (!BOOKED.includes(stop.kind) || !stop.place.trim()) return [];
  const day = dayOrNone(stop.date ?? '');
  const links: BookingLink[] = [
    {
      key: 'gyg',
      label: 'GetYourGuide',
      url: link(GUIDE, { q, lc: lang(), date_from: day, date_to: day }),
      hasDates: Boolean(day),
    },
    {
      key: 'civitatis',
      label: 'Civitatis',
      url: link('https://www.civitatis.com/es/buscar/', { q }),
      hasDates: false,
    },
  ];
  if (WITH_TICKETS.includes(stop.kind))
    links.push({
      key: 'tiqets',
      label: 'Tiqets',
      url: link('https://www.tiqets.com/en/all-destinations/', { q }),
      hasDates: false,
    });
  return links;
}
