/*
 * Asks the model for a day-by-day plan of a stay in one destination, along with a packing list, a
 * budget split and tips. The facts of the trip go into one question, and the JSON answer is read
 * field by field into a plan that has all its lists, if need be empty. What the packing, budget
 * and tips look like, and how the budget is read, is shared through tripExtras. Without a
 * destination no request is made.
 */
import {
  clamp,
  isRecord,
  listOr,
  readNumber,
  readText,
  recordOr,
  round,
  textList,
  textOr,
} from '#/core/read';
import { pick } from '#/i18n/pick';
import { GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt, wishesCount } from '../jsonPrompt';
import { heedLimits, limitsFact } from '../person';
import {
  currencyFact,
  destinationFact,
  extrasAnswer,
  extrasRules,
  readTripBudget,
  type TripBudget,
} from './tripExtras';

const SYS_TRIPPLAN = () =>
  jsonPrompt({
    task: pick(
      'Eres un planificador de viajes experto, cercano y práctico. Diseñas un plan realista y bien ordenado para un destino.',
      'You are an expert travel planner, warm and practical. You design a realistic, well-organised plan for one destination.',
    ),
    answer: {
      itinerary: [
        {
          day: pick('número, desde 1', 'number, from 1'),
          title: pick('el día en una frase', 'the day in a phrase'),
          items: [pick('lugar, actividad o comida concretos', 'a concrete place, activity or meal')],
        },
      ],
      ...extrasAnswer(),
    },
    rules: [
      pick(
        'Un objeto por día, con 3 a 5 puntos en un orden lógico por cercanía y hora. Todo a medida del destino real y del tipo de viaje.',
        'One object per day, with 3 to 5 items in a logical order by proximity and time. Everything tailored to the real destination and the kind of trip.',
      ),
      ...extrasRules(),
      heedLimits(),
      wishesCount(),
      inAppLanguage(),
    ],
  });

export type TripPlan = {
  itinerary: { day: number; title: string; items: string[] }[];
  packing: string[];
  budgetBreakdown: TripBudget;
  tips: string[];
};

/**
 * Keeps whatever part of the answer is usable rather than demanding all of it. A day needs a title
 * or at least one item. A day without a readable number takes its place in the list, counted
 * before empty days are dropped: if the first is empty and the second has only a title, the second
 * is still day 2.
 */
function readPlan(answer: unknown): TripPlan | null {
  const said = recordOr(answer);
  const plan = {
    itinerary: listOr(said.itinerary)
      .filter(isRecord)
      .map((day, at) => ({
        day: round(readNumber(day.day) ?? at + 1),
        title: textOr(day.title),
        items: textList(day.items),
      }))
      .filter(({ title, items }) => title || items.length),
    packing: textList(said.packing),
    budgetBreakdown: readTripBudget(said.budgetBreakdown),
    tips: textList(said.tips),
  };
  const { itinerary, packing, budgetBreakdown, tips } = plan;
  // The budget has its four amounts even when the answer gave none, so its presence proves
  // nothing; only an amount above 0 counts as content.
  const hasMoney = Object.values(budgetBreakdown).some((amount) => amount > 0);
  return itinerary.length || packing.length || tips.length || hasMoney ? plan : null;
}

/** A day-by-day plan for one destination; null when nothing usable came back. A failure of the connection is thrown. */
export async function aiTripPlan(trip: {
  destination?: unknown;
  days?: unknown;
  type?: unknown;
  travelers?: unknown;
  budget?: unknown;
  interests?: unknown;
  /** Of the amounts; left out, that of the device's region. */
  currency?: string;
}): Promise<TripPlan | null> {
  if (!readText(trip.destination)) return null;
  // The || also replaces 0, so 0 or no number means 3 days. The rounded number is then held
  // between 1 and 7: 12 becomes 7 and -2 becomes 1.
  const days = clamp(round(readNumber(trip.days) || 3), 1, 7);
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_TRIPPLAN(),
    prompt: askAbout(
      [
        destinationFact(trip.destination),
        pick(`Duración del viaje: ${days} día(s).`, `Trip length: ${days} day(s).`),
        fact(pick('Tipo de viaje', 'Trip type'), trip.type),
        fact(pick('Viajeros', 'Travelers'), trip.travelers),
        fact(pick('Presupuesto total para todo el viaje', 'Total budget for the whole trip'), trip.budget),
        currencyFact(trip.currency),
        fact(pick('Intereses/preferencias', 'Interests/preferences'), trip.interests),
        await limitsFact(),
      ],
      pick(
        'Planifica mi viaje con itinerario día a día, lista de equipaje, reparto del presupuesto y consejos.',
        'Plan my trip with a day-by-day itinerary, packing list, budget breakdown and tips.',
      ),
    ),
    maxTokens: 4000,
    read: readPlan,
  });
}
