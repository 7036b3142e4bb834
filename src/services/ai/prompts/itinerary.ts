import { clockText, readClock } from '#/core/days';
import {
  clamp,
  isRecord,
  listOr,
  oneOf,
  readAmount,
  readList,
  readNumber,
  readText,
  recordOr,
  recordsOf,
  round,
  textList,
  textOr,
} from '#/core/read';
import { sum } from '#/core/stats';
import { BLOCK_KINDS } from '#/data/travel/kinds';
import { isEN } from '#/i18n/language';
import { readPositive } from '#/rules/money/amount';
import type { ItineraryBlock, ItineraryDay, ItinerarySegment } from '#/rules/travel/record';
import { asData, askJSON, GEMINI_PRESET } from '../ask';
import { sayIn } from '../jsonPrompt';
import { limitsFact } from '../person';
import { isOffline, isSilence } from '../transport';
import { withoutRepeats } from './itineraryPlaces';
import {
  fromHome,
  type ItineraryWishes,
  itineraryPrompt,
  notAgain,
  onlyExtras,
  onlyThisCity,
  type RouteStop,
  SYS_TRIPITINERARY,
} from './itineraryPrompt';
import { readTripBudget, type TripBudget } from './tripExtras';

export type TripItinerary = {
  segments: ItinerarySegment[];
  packing: string[];
  tips: string[];
  budgetBreakdown: TripBudget;
  /** Some city is missing. */
  _partial?: true;
};

export type TripItineraryOptions = ItineraryWishes & {
  segments?: readonly { city?: unknown; days?: unknown }[];
  /** The whole trip, if only a part of it is asked for: the packing list and the costs are for all of it. */
  route?: readonly RouteStop[];
  lang?: string | null;
  /** Places that the trip has already. */
  avoid?: readonly string[];
  feature?: string;
  /** With `false` only the days are asked for: a trip needs one packing list, not one for each city. */
  withExtras?: boolean;
  /** With `false` the first day that is asked for isn't that of the departure. */
  isFromHome?: boolean;
  /** The dates of the days that are asked for. The packing list and the costs are for those of the whole trip. */
  daysOn?: string;
  /** Told why nothing came, where something went wrong: see `orFailure`. */
  onFailure?: (error: unknown) => void;
};

const MOST_DAYS = 10;
const MOST_TO_AVOID = 60;

/** "HH:MM" of a time as models write it: "9:30", "19:45:00", "7:30 pm". */
export function _normTime(value: unknown): string | null {
  const [, clock, half] = /^(\d{1,2}:\d{2})(?::\d{2})?\s*(?:([ap])\.?\s?m\b)?/i.exec(textOr(value)) ?? [];
  const minutes = readClock(clock);
  if (minutes === null) return null;
  const isHalf = half && minutes < 13 * 60;
  return clockText(isHalf ? (minutes % 720) + (half.toLowerCase() === 'p' ? 720 : 0) : minutes);
}

const whole = (value: unknown) => round(readAmount(value) ?? 0);

function readBlock(block: Record<string, unknown>): ItineraryBlock | null {
  const [title, placeQuery] = [textOr(block.title), textOr(block.placeQuery)];
  if (!title && !placeQuery) return null;
  return {
    time: _normTime(block.time) ?? '',
    title,
    kind: oneOf(textOr(block.kind).toLowerCase(), BLOCK_KINDS, 'activity'),
    placeQuery,
    durationMin: whole(block.durationMin),
    cost: round(readPositive(block.cost)),
    note: textOr(block.note),
    why: textOr(block.why),
  };
}

export function _normTripDay(value: unknown, fallbackDay: number): ItineraryDay {
  const day = recordOr(value);
  const blocks = readList(day.blocks, readBlock);
  const costs = sum(blocks.map(({ cost }) => cost));
  return {
    day: round(readNumber(day.day) ?? fallbackDay),
    theme: textOr(day.theme),
    blocks,
    dayBudget: round(readAmount(day.dayBudget) ?? costs),
  };
}

/** The days of the city that were asked for, each once and in order, whatever the model has called them. */
function daysOf(answer: unknown, { city, days }: RouteStop): ItineraryDay[] {
  const segments = recordsOf(recordOr(answer).segments);
  const named = segments.find((segment) => textOr(segment.city).toLowerCase() === city.toLowerCase());
  const said = listOr((named ?? segments[0])?.days)
    .filter(isRecord)
    .map((day, at) => _normTripDay(day, at + 1));
  // Some models go on counting from the city before: then the days are numbered by their order.
  const isOfStay = said.every(({ day }) => day >= 1 && day <= days);
  const inOrder = said
    .map((day, at) => (isOfStay ? day : { ...day, day: at + 1 }))
    .filter(({ day, blocks }) => day <= days && blocks.length)
    .sort((a, b) => a.day - b.day);
  return inOrder.filter(({ day }, at) => day !== inOrder[at - 1]?.day);
}

const readRoute = (segments: unknown): RouteStop[] =>
  readList(segments, ({ city, days }) => {
    const name = readText(city);
    return name ? { city: name, days: clamp(round(readNumber(days) || 1), 1, MOST_DAYS) } : null;
  });

/**
 * The hour-by-hour itinerary of a trip, one request for each city. What could not be made is left out;
 * null without a single day.
 */
export async function aiTripItinerary(options: TripItineraryOptions = {}): Promise<TripItinerary | null> {
  const route = readRoute(options.segments);
  if (!route.length) return null;
  const say = sayIn(options.lang == null ? isEN() : options.lang === 'en');
  const known = textList(options.avoid);
  const limits = await limitsFact(null, say);
  const about = (stops: readonly RouteStop[], dates = options.dates) =>
    itineraryPrompt(stops, { ...options, dates }, limits, say);

  let { feature } = options;
  let isOver = false;
  let failure: unknown = null;
  const ask = async (parts: readonly string[], maxTokens: number): Promise<unknown> => {
    if (isOver) return undefined;
    const answer = await askJSON(SYS_TRIPITINERARY(say), parts.join('\n\n'), {
      ...GEMINI_PRESET,
      maxTokens,
      feature,
    }).catch((error) => {
      failure = error;
      isOver = isSilence(error) || isOffline(error);
    });
    // The proxy counts a trip once, however many requests it takes.
    if (answer !== undefined) feature = undefined;
    return answer;
  };

  const extras =
    options.withExtras === false
      ? {}
      : recordOr(await ask([about(options.route ?? route), onlyExtras(say)], 3000));
  const segments: ItinerarySegment[] = [];
  const places = [...known];
  for (const stop of route) {
    const taken = places.slice(-MOST_TO_AVOID).join('; ');
    const avoid = taken ? [`${notAgain(say)}\n${asData(taken)}`] : [];
    const departure = stop === route[0] && options.isFromHome !== false ? [fromHome(say)] : [];
    const parts = [about(route, options.daysOn), onlyThisCity(stop, say), ...departure, ...avoid];
    const days = daysOf(await ask(parts, 8192), stop);
    if (days.length) segments.push({ city: stop.city, days });
    places.push(...days.flatMap(({ blocks }) => blocks.map(({ placeQuery, title }) => placeQuery || title)));
  }
  const kept = withoutRepeats(
    segments,
    route.map(({ city }) => city),
    known,
  );
  if (!kept.length) {
    if (failure) options.onFailure?.(failure);
    return null;
  }
  return {
    segments: kept,
    packing: textList(extras.packing),
    tips: textList(extras.tips),
    budgetBreakdown: readTripBudget(extras.budgetBreakdown),
    ...(segments.length < route.length && { _partial: true as const }),
  };
}
