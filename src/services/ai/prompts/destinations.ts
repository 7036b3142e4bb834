/*
 * Asks a model for places to travel to, from whatever the person has said about origin, dates,
 * tastes and budget, and reads the answer into plain text fields. The trip's details become facts
 * in the prompt, next to the person's limits, which are awaited before the question is sent. An
 * answer without a single usable destination gives null, whereas a failed connection rejects, so a
 * caller has to handle both.
 */
import { readList, readText, recordOr, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt, wishesCount } from '../jsonPrompt';
import { heedLimits, limitsFact } from '../person';
import { currencyFact, datesFact } from './tripExtras';

/**
 * A function and not a constant, so that the texts are picked in the app's language at the time of
 * each question.
 */
const SYS_SUGGEST_DEST = () =>
  jsonPrompt({
    task: pick(
      'Eres un asesor de viajes que inspira sin perder el realismo. La persona aún no sabe adónde ir.',
      'You are a travel adviser who inspires and stays realistic. The person doesn’t know yet where to go.',
    ),
    answer: {
      suggestions: [
        {
          city: pick('ciudad', 'city'),
          country: pick('país', 'country'),
          why: pick(
            'por qué le va bien en esas fechas (tiempo, evento o precio), en una frase',
            'why it suits them on those dates (weather, event or price), in one sentence',
          ),
          bestFor: pick('de 2 a 4 palabras', '2 to 4 words'),
          vibe: pick(
            'una palabra: relax, aventura, ciudad, playa, naturaleza, cultura, fiesta o romántico',
            'one word: relax, adventure, city, beach, nature, culture, nightlife or romantic',
          ),
          approxFlight: pick(
            'rango de precio del vuelo de ida y vuelta desde el origen, en la moneda de la persona; "" si no se sabe',
            'price range of the return flight from the origin, in the person’s currency; "" when unknown',
          ),
        },
      ],
    },
    rules: [
      pick(
        'De 6 a 8 destinos variados, cerca y lejos, famosos y por descubrir, a los que se llega desde el origen.',
        '6 to 8 varied destinations, near and far, famous and hidden, reachable from the origin.',
      ),
      pick(
        'Primero los que están en buena época y dentro del presupuesto. Ninguno en temporada de huracanes, monzón o cierre en esas fechas.',
        'First those in a good season and within budget. None in hurricane, monsoon or closed season on those dates.',
      ),
      heedLimits(),
      wishesCount(),
      inAppLanguage(),
    ],
  });

/**
 * Each field is text, so a missing detail is an empty string and can be shown without a null
 * check.
 */
export type DestinationIdea = Record<
  'city' | 'country' | 'why' | 'bestFor' | 'vibe' | 'approxFlight',
  string
>;

function readDestinations(answer: unknown): { suggestions: DestinationIdea[] } | null {
  const read = (idea: Record<string, unknown>): DestinationIdea | null => {
    const city = readText(idea.city);
    // The city is the one field an idea can't do without: lacking it the idea is dropped, while
    // any other gap is filled.
    if (!city) return null;
    // The vibe stays as the model wrote it and isn't checked against the words offered in the
    // prompt, so don't use it as a closed set of keys.
    return {
      city,
      country: textOr(idea.country),
      why: textOr(idea.why, '', 200),
      bestFor: textOr(idea.bestFor, '', 40),
      vibe: textOr(idea.vibe, '', 20),
      approxFlight: textOr(idea.approxFlight, '', 40),
    };
  };
  // Eight is also the most that the prompt asks for.
  const suggestions = readList(recordOr(answer).suggestions, read, 8);
  // An empty list becomes null, so whoever receives an object can count on at least one idea in
  // it.
  return suggestions.length ? { suggestions } : null;
}

/** Where somebody could go who hasn't decided yet. */
export const aiSuggestDestinations = async (
  trip: {
    /**
     * When missing, the prompt says outright that the origin is unspecified, because the rules ask
     * for places that can be reached from it.
     */
    origin?: unknown;
    startISO?: unknown;
    endISO?: unknown;
    tripType?: unknown;
    interests?: unknown;
    budget?: unknown;
    currency?: string;
  } = {},
): Promise<{ suggestions: DestinationIdea[] } | null> =>
  promptCall({
    ...GEMINI_PRESET,
    system: SYS_SUGGEST_DEST(),
    prompt: askAbout(
      [
        fact(pick('Salgo de', 'I depart from'), textOr(trip.origin, pick('(no dice)', '(unspecified)'))),
        datesFact(trip.startISO, trip.endISO),
        fact(pick('Tipo', 'Type'), trip.tripType),
        fact(pick('Me gusta', 'I like'), trip.interests),
        fact(pick('Presupuesto', 'Budget'), trip.budget),
        currencyFact(trip.currency),
        await limitsFact(),
      ],
      pick('Sugiéreme adónde ir.', 'Suggest where to go.'),
    ),
    maxTokens: 1800,
    read: readDestinations,
  });
