/*
 * Asks the model for practical tips about a destination on given dates and cuts the answer to what
 * can be shown. The question carries the destination, the dates, the kind of trip, the interests
 * and the person's limits. Each tip is then fitted to a known category and a maximum length, and a
 * result needs at least one tip. Without a destination no request is made.
 */
import { oneOf, readList, readText, recordOr, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt, oneOfKeys, wishesCount } from '../jsonPrompt';
import { heedLimits, limitsFact } from '../person';
import { datesFact, destinationFact } from './tripExtras';

/**
 * Keys, not words to show: they stay the same in both languages, since the prompt offers this list
 * and the reader compares with it. "cultura" is also the fallback of readTips and has to stay in
 * it.
 */
const TIP_CATEGORIES = [
  'clima',
  'dinero',
  'transporte',
  'seguridad',
  'comida',
  'cultura',
  'temporada',
  'apps',
  'barrios',
  'ahorro',
] as const;

/**
 * The summary may be empty; the list of tips never is, because readTips gives null instead.
 */
export type TripTips = {
  summary: string;
  tips: { category: (typeof TIP_CATEGORIES)[number]; title: string; body: string }[];
};

const SYS_TRIP_TIPS = () =>
  jsonPrompt({
    task: pick(
      'Eres un guía local experto, cercano y muy concreto.',
      'You are an expert local guide, warm and very concrete.',
    ),
    answer: {
      summary: pick(
        'lo más importante que saber del destino en esas fechas, en una frase',
        'the most important thing to know about the destination on those dates, in one sentence',
      ),
      tips: [
        {
          category: oneOfKeys(TIP_CATEGORIES),
          title: pick('corto y concreto', 'short and concrete'),
          body: pick(
            '1 o 2 frases que sirven para algo: barrios, platos, apps y transportes con su nombre, importes en moneda local, costumbres reales',
            '1 or 2 sentences one can act on: neighbourhoods, dishes, apps and transport by name, amounts in local currency, real customs',
          ),
        },
      ],
    },
    rules: [
      pick(
        'De 8 a 12 consejos variados: tiempo y qué llevar, dinero y propinas, moverse, seguridad y timos habituales, qué comer y dónde, cultura y modales, qué se celebra, apps útiles, en qué barrio alojarse y uno o dos trucos para ahorrar.',
        '8 to 12 varied tips: weather and what to pack, money and tipping, getting around, safety and common scams, what and where to eat, culture and etiquette, what is on, useful apps, which neighbourhood to stay in and one or two saving tricks.',
      ),
      pick(
        'Todo es propio del destino y de las fechas; si es época de lluvias, huracanes o fiestas, dilo. Nada de relleno.',
        'Everything is specific to the destination and the dates; when it is a rainy, hurricane or festival season, say so. No filler.',
      ),
      heedLimits(),
      wishesCount(),
      inAppLanguage(),
    ],
  });

/**
 * An answer with a summary but no usable tip gives null. The prompt asks for 8 to 12 tips, and up
 * to 14 are kept, so a slightly longer answer loses nothing.
 */
function readTips(answer: unknown): TripTips | null {
  const said = recordOr(answer);
  const tips = readList(
    said.tips,
    ({ category, title, body }) => {
      // An unknown category doesn't cost the tip its place: it becomes "cultura". The title is cut
      // at 90 characters and the body at 360, so 100 letters of title leave 90.
      const tip = {
        category: oneOf(category, TIP_CATEGORIES, 'cultura' as const),
        title: textOr(title, '', 90),
        body: textOr(body, '', 360),
      };
      // Either text is enough; a tip with only a category is dropped.
      return tip.title || tip.body ? tip : null;
    },
    14,
  );
  return tips.length ? { summary: textOr(said.summary, '', 200), tips } : null;
}

export async function aiTripTips(trip: {
  dest?: unknown;
  startISO?: unknown;
  endISO?: unknown;
  tripType?: unknown;
  interests?: unknown;
}): Promise<TripTips | null> {
  // Checked before anything else, so an empty destination costs neither a request nor a look at
  // the person's limits.
  if (!readText(trip.dest)) return null;
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_TRIP_TIPS(),
    prompt: askAbout(
      [
        destinationFact(trip.dest),
        datesFact(trip.startISO, trip.endISO),
        fact(pick('Tipo', 'Type'), trip.tripType),
        fact(pick('Intereses', 'Interests'), trip.interests),
        await limitsFact(),
      ],
      pick('Dame los consejos.', 'Give me the tips.'),
    ),
    maxTokens: 2200,
    read: readTips,
  });
}
