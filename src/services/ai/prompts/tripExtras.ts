/*
 * Holds the pieces that prompts about trips share: lines for the destination, dates and currency,
 * the JSON shape and rules for packing, budget and tips, and the reader of the budget. The shape,
 * the rules and the reader speak of the same keys, so a change to one has to be made in the
 * others. Texts go through a say function that defaults to the app language and that most helpers
 * let the caller replace. Without a currency, that of the region is used.
 */
import { recordOr, round, textOr } from '#/core/read';
import { currencyOfRegion } from '#/i18n/countryLines';
import { pick } from '#/i18n/pick';
import { readPositive } from '#/rules/money/amount';
import { fact } from '../facts';
import type { Say } from '../jsonPrompt';

// What the prompts about trips have in common.

export const destinationFact = (destination: unknown, say: Say = pick) =>
  fact(say('Destino', 'Destination'), destination);

/**
 * The line is there even without dates: a missing end shows as "?", so the model sees that it is
 * unknown.
 */
export const datesFact = (start: unknown, end: unknown) =>
  pick(
    `Fechas: ${textOr(start, '?')} a ${textOr(end, '?')}.`,
    `Dates: ${textOr(start, '?')} to ${textOr(end, '?')}.`,
  );

/** Costs are given in the traveller's own currency, so that they can be compared. */
export const currencyFact = (currency?: unknown, say: Say = pick) =>
  fact(say('Moneda del viajero', 'Traveller’s currency'), currency || currencyOfRegion());

/**
 * These keys give both the type and the fields that are read. extrasAnswer spells them out again,
 * so a new share has to be added there as well, or the model is not asked for it.
 */
const SHARES = ['transport', 'lodging', 'food', 'activities'] as const;

export type TripBudget = Record<(typeof SHARES)[number], number>;

/** Whole amounts; 0 where there is none. */
export const readTripBudget = (value: unknown): TripBudget =>
  Object.fromEntries(
    SHARES.map((share) => [share, round(readPositive(recordOr(value)[share]))]),
  ) as TripBudget;

/**
 * Meant to be spread into the answer of a larger specification, beside the keys of that prompt.
 */
export const extrasAnswer = (say: Say = pick) => {
  const amount = say('número', 'number');
  return {
    packing: [say('algo que llevar', 'something to pack')],
    budgetBreakdown: { transport: amount, lodging: amount, food: amount, activities: amount },
    tips: [say('un consejo', 'a tip')],
  };
};

/**
 * Each rule opens with the key it is about, which ties it to the shape from extrasAnswer.
 */
export const extrasRules = (say: Say = pick): string[] => [
  say(
    'packing: de 10 a 18 cosas para el destino, el tiempo que suele hacer, la duración y el tipo de viaje, con los documentos que hagan falta (pasaporte o DNI, reservas).',
    'packing: 10 to 18 items for the destination, its usual weather, the length and the kind of trip, with the documents it takes (passport or ID, bookings).',
  ),
  say(
    'budgetBreakdown: cuatro números para todo el viaje y todos los viajeros, en la moneda del viajero. Si hay un presupuesto total, suman cerca de él; si no, son estimaciones realistas.',
    'budgetBreakdown: four numbers for the whole trip and all travellers, in the traveller’s currency. With a total budget they add up close to it; otherwise they are realistic estimates.',
  ),
  say(
    'tips: de 3 a 5, propios del destino: zonas para alojarse, transporte local, reservas, seguridad, ahorro, costumbres.',
    'tips: 3 to 5, specific to the destination: areas to stay in, local transport, bookings, safety, saving, customs.',
  ),
];
