/*
 * Asks the model what a stay costs in its season, as a minimum and maximum for each kind of price.
 * The prompt asks for pairs of numbers, and the reader puts each pair in order or drops it. PRICES
 * decides which fields are read, and at least one usable range is needed for a result. Without a
 * destination no request is made.
 */
import { listOr, readNumber, readText, recordOr, round, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { PRICES, type PriceRange, type TripPriceRanges } from '#/rules/travel/cost';
import { BRIEFLY, GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { datesFact, destinationFact } from './tripExtras';

const SYS_TRIP_PRICES = () => {
  const level = pick('"alta", "media" o "baja"', '"high", "mid" or "low"');
  // A pair by position, minimum first, which is how readRange takes it apart. Only the first text
  // names the unit, since it holds for both.
  const range = (es: string, en: string) => [
    pick(`mínimo ${es}`, `minimum ${en}`),
    pick('máximo', 'maximum'),
  ];
  const night = range('por noche y habitación o piso', 'a night for the room or place');
  return jsonPrompt({
    task: pick(
      'Eres analista de precios de viaje. Estimas rangos realistas por categoría, según la temporada de las fechas y lo cara que es la ciudad.',
      'You are a travel price analyst. You estimate realistic ranges per category, anchored on the season of the dates and the city’s price level.',
    ),
    answer: {
      currency: pick('código de la moneda local', 'local currency code'),
      season: level,
      confidence: level,
      hotel3: night,
      hotel4: night,
      hotel5: night,
      airbnb: night,
      flightRT: range('por persona, ida y vuelta', 'per person, round trip'),
      activityAvg: range('por persona, una visita típica', 'per person, a typical tour'),
      guideDay: range('al día, guía privado para el grupo', 'a day, a private guide for the group'),
      foodDay: range(
        'por persona y día, tres comidas de precio medio',
        'per person and day, three mid-range meals',
      ),
      note: pick('una frase de contexto', 'one sentence of context'),
    },
    rules: [
      pick(
        'Números enteros y positivos en la moneda local, el mínimo por debajo del máximo.',
        'Positive whole numbers in the local currency, the minimum below the maximum.',
      ),
      pick(
        'Sin origen, estima el vuelo desde una capital cercana.',
        'Without an origin, estimate the flight from a nearby capital.',
      ),
      inAppLanguage(),
    ],
  });
};

/**
 * Takes the first two numbers of a list. Fewer than two, or one that can't be read, gives null, so
 * [80] is no range.
 */
function readRange(value: unknown): PriceRange | null {
  const [low, high] = listOr(value).map((amount) => readNumber(amount));
  if (low == null || high == null) return null;
  // The model may give the two the wrong way round: [300, 120] becomes min 120 and max 300.
  const [min, max] = [round(Math.min(low, high)), round(Math.max(low, high))];
  // A minimum of 0 is allowed as long as the maximum is above it. [0, 0] says nothing about a
  // price, and [-5, 10] is refused rather than raised to 0.
  return min >= 0 && max > 0 ? { min, max } : null;
}

function readPrices(answer: unknown): TripPriceRanges | null {
  const said = recordOr(answer);
  const ranges = Object.fromEntries(PRICES.map((price) => [price, readRange(said[price])]));
  // Currency, season and note alone are worth nothing without a price, so the whole answer is
  // refused.
  if (!Object.values(ranges).some(Boolean)) return null;
  // The code is trimmed and put in capitals, " eur" to "EUR"; without one, USD is assumed. A price
  // that couldn't be read stays in the result as null.
  return {
    currency: readText(said.currency)?.toUpperCase() ?? 'USD',
    season: textOr(said.season),
    confidence: textOr(said.confidence),
    note: textOr(said.note),
    ...ranges,
  } as TripPriceRanges;
}

/** What a stay there costs at that time of the year, from and to; null when nobody can tell. */
export async function aiTripPriceRanges(trip: {
  dest?: unknown;
  startISO?: unknown;
  endISO?: unknown;
  adults?: unknown;
  children?: unknown;
  origin?: unknown;
}): Promise<TripPriceRanges | null> {
  if (!readText(trip.dest)) return null;
  // Only a missing or unreadable number becomes 2; a 0 stays, because ?? doesn't replace it.
  const adults = readNumber(trip.adults) ?? 2;
  // Only how many children there are goes into the question, not what the list says of each.
  const children = listOr(trip.children).length;
  // maxTokens stands after both spread presets, so 900 holds whatever they set.
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_TRIP_PRICES(),
    prompt: askAbout(
      [
        destinationFact(trip.dest),
        fact(pick('Origen', 'Origin'), trip.origin),
        datesFact(trip.startISO, trip.endISO),
        pick(
          `Grupo: ${adults} adultos${children ? ` y ${children} niños` : ''}.`,
          `Party: ${adults} adults${children ? ` and ${children} children` : ''}.`,
        ),
      ],
      pick('Estima los rangos de precios.', 'Estimate the price ranges.'),
    ),
    ...BRIEFLY,
    maxTokens: 900,
    read: readPrices,
    otherwise: () => null,
  });
}
