import { hasAnyWord } from '#/core/text';

/** What is bought and never has an hour: "taxi 12" tells a price. */
const PRICED =
  'gasolina gasoil diesel nafta petrol fuel taxi uber cab parking peaje farmacia pharmacy chemist super supermercado groceries tabaco'.split(
    ' ',
  );

/** Words that tell what somebody has paid for, without an AI. */
const WORDS: Readonly<Record<string, readonly string[]>> = {
  comida:
    'pan leche fruta verdura carne pescado huevos agua vino cerveza super supermercado mercado compra cafe almuerzo desayuno cena comida menu restaurante pizza bread milk fruit meat fish eggs water wine beer groceries market coffee lunch breakfast dinner food restaurant'.split(
      ' ',
    ),
  transporte:
    'gasolina gasoil taxi metro bus autobus camion combi tren parking peaje uber coche gas petrol fuel cab subway train toll car nafta bencina combustible diesel tanquear tanqueada tanqueo transmilenio tullave soat colectivo subte pasaje pasajes bencinera bike scooter patinete'.split(
      ' ',
    ),
  hogar:
    'alquiler arriendo renta hipoteca comunidad muebles fontanero plomero electricista ferreteria limpieza rent mortgage furniture plumber electrician hardware cleaning cleaner'.split(
      ' ',
    ),
  servicios:
    'luz internet movil celular telefono seguro recibo factura wifi electricity phone insurance broadband'.split(
      ' ',
    ),
  salud: 'farmacia medico dentista medicinas gafas pharmacy doctor dentist medicine glasses'.split(' '),
  ocio: 'cine teatro concierto libro juego copas regalo cinema movie theatre concert book game drinks gift present'.split(
    ' ',
  ),
  ropa: 'zapatos zapatillas camisa pantalon vestido abrigo ropa shoes sneakers shirt trousers dress coat clothes'.split(
    ' ',
  ),
};

/** The budget's category that a thing mostly belongs to; null where nobody knows. */
export const categoryMatching = (note: string): string | null =>
  Object.keys(WORDS).find((key) => hasAnyWord(note, WORDS[key]!)) ?? null;

export const isPricedThing = (note: string): boolean => hasAnyWord(note, PRICED);
