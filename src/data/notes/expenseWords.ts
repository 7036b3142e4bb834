/*
 * Guesses a budget category from a short Spanish or English note by looking its words up in fixed
 * lists. The lists are split once at load. categoryMatching first adds singular forms to the note,
 * settles the two ambiguous cases of gas and water, and then takes the first list that matches.
 * isPricedThing builds on that result, so a change to the servicios list also changes what counts
 * as a priced thing.
 */
import { hasAnyWord, hasWord, wordsOf } from '#/core/text';
import { deviceRegion } from '#/i18n/countryLines';
import { isEN } from '#/i18n/language';

/**
 * The lists are template strings that begin with a line break. Without the trim, the split would
 * put an empty string first: "\n pan leche" would give "", "pan" and "leche". Since white space
 * separates the entries, a phrase of two words can't be one entry.
 */
const words = (list: string): readonly string[] => list.trim().split(/\s+/);

/** What is bought and never has an hour: "taxi 12" tells a price. */
const PRICED = words(`
  gasolina gasoil diesel nafta petrol fuel taxi uber cab parking peaje farmacia pharmacy chemist super supermercado
  groceries tabaco propina tip`);

/** Words that tell what somebody has paid for, without an AI. */
const WORDS: Readonly<Record<string, readonly string[]>> = {
  comida: words(`
    pan leche fruta verdura carne pollo pescado queso huevos agua vino cerveza canas tapas super supermercado mercado
    mandado despensa compra cafe helado almuerzo desayuno cena comida menu bar restaurante pizza tacos sushi kebab
    hamburguesa panaderia carniceria fruteria pescaderia rappi glovo bread milk fruit meat chicken fish cheese eggs
    water wine beer pints groceries supermarket market bakery butcher coffee lunch breakfast dinner food restaurant
    burger takeaway takeout deliveroo doordash
    tortillas tortilla garrafon bocadillo bocata sandwich cana`),
  transporte: words(`
    transporte transport gasolina gasoil taxi metro bus autobus camion combi tren parking peaje uber coche nafta bencina combustible diesel
    tanquear tanqueada tanqueo transmilenio tullave soat colectivo subte pasaje bencinera patinete llantas neumaticos
    mecanico taller grua gas petrol fuel cab subway train toll car bike scooter tires tyres mechanic garage`),
  hogar: words(`
    alquiler arriendo renta hipoteca comunidad expensas muebles sofa colchon fontanero plomero electricista cerrajero
    jardinero ferreteria limpieza rent mortgage furniture mattress plumber electrician locksmith gardener hardware
    cleaning cleaner`),
  servicios: words(`
    luz internet movil celular telefono seguro recibo recarga factura wifi electricidad electricity electric phone
    insurance broadband`),
  salud: words(`
    farmacia medico medica pediatra dentista medicinas medicamento gafas lentillas fisio psicologo psicologa terapia vitaminas pharmacy doctor
    dentist medicine glasses physio therapist therapy vitamins prescription copay`),
  ocio: words(`
    cine teatro concierto libro juego juguete copas regalo loteria hotel cinema movie theatre concert book game toy
    drinks gift present lottery`),
  ropa: words(`
    zapatos zapatillas camisa camiseta pantalon vaqueros jeans vestido chaqueta abrigo botas uniforme ropa shoes
    sneakers trainers shirt trousers dress jacket coat boots uniform clothes`),
  educacion: words(`
    colegiatura matricula academia mensualidad guarderia tuition childcare daycare nursery`),
  otros: words(`
    peluqueria peluquero barberia barbero manicura flores veterinario veterinaria pienso ninera canguro papeleria
    multa tabaco cigarros haircut hairdresser barber nails manicure flowers vet babysitter childminder stationery
    cigarettes tanda limosna propina tip`),
};

/** "Haircuts" are a haircut, too. */
const withSingulars = (note: string): string =>
  `${note} ${wordsOf(note)
    .map((word) => word.replace(/s$/, ''))
    .join(' ')}`;

/** "Gas" is what cars run on in North America. Elsewhere a house is heated with it. */
const isFuel = (things: string): boolean =>
  isEN() && ['US', 'CA'].includes(deviceRegion() ?? 'US') && !hasAnyWord(things, ['bill', 'heating']);

/** The budget's category that a thing mostly belongs to; null where nobody knows. */
export function categoryMatching(note: string): string | null {
  // The note's own words stay in front of the shortened ones, because entries such as "tapas" or
  // "gas" are listed with their final s. "Haircuts" becomes "haircuts haircut", and "gas" becomes
  // "gas ga", which still holds "gas".
  const things = withSingulars(note);
  if (hasWord(things, 'gas') && !isFuel(things)) return 'servicios';
  // Has to come before the search below: "agua" and "water" are also in comida, the first list, so
  // "water bill" would end up as food. "Water" alone passes through here and does become comida.
  if (hasAnyWord(things, ['agua', 'water']) && hasAnyWord(things, [...WORDS.servicios!, 'bill', 'alta']))
    return 'servicios';
  // The order of the keys in WORDS decides where several lists match: "uniforme hotel" gives ocio,
  // which stands before ropa. Moving a category changes such answers.
  return Object.keys(WORDS).find((key) => hasAnyWord(things, WORDS[key]!)) ?? null;
}

/** Nor has a bill: "factura del móvil 22". */
export const isPricedThing = (note: string): boolean =>
  hasAnyWord(note, PRICED) || categoryMatching(note) === 'servicios';
