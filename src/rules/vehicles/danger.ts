import { fold } from '#/core/text';

/** Lights that mean "stop", and advice to do so. A cold engine has a light of its own, which doesn't. */
const STOP = new RegExp(
  [
    'presion (?:del? )?aceite|oil pressure',
    'sobrecalent|recalent|overheat',
    'temperatura (?:alta|sube)|temperature (?:is )?(?:high|climb|ris)|high temperature|(?:aguja de la temperatura|temperature needle)',
    'temperatura (?:del? |alta del? )(?:motor|refrigerante|agua|liquido)(?! baj)',
    '(?<!low |cold )(?:engine|coolant|water) temp',
    '(?:liquido|sistema|fallo|averia) (?:del?|en) (?:los |el )?fren|brake (?:fluid|system|failure)',
    'direccion (?:asistida|electrica)|fallo de (?:la )?direccion|power steering|steering (?:fault|fail|system)',
    'no (?:sigas|continues|conduzcas|circules)|(?:do not|don.t) (?:drive|continue)|pull over',
    'deten (?:el|tu)|detente|(?:apaga|para) el motor|(?:turn|switch) off the engine|stop (?:the|your) (?:car|engine)',
  ].join('|'),
);
/** The red can of oil and the brakes, where the light has no longer name. */
const STOP_LIGHT = /\b(?:aceite|oil|frenos?|brakes?|stop)\b/;
const HARMLESS_LIGHT =
  /start|nivel|level|cambio|change|service|servicio|vida|life|pastilla|pad|mano|hand|parking|estaciona|luz de|luces|bulb|lamp|abs|anti|assist|asist/;

const STOP_SIGN =
  /humo|smoke|fuego|llamas|\bfire\b|(?:olor|huele) a (?:gasolina|combustible|quemado)|smell(?:s)? (?:of |like )?(?:fuel|petrol|gas|burning)|no (?:me |te )?frena|luz roja|red light|sin frenos|pedal (?:se )?va (?:mas )?(?:hondo|al fondo)|pedal (?:goes|sinks)|brakes? (?:fail|don.t work)/;

/** Whether a light means that one must stop, whatever else was said of it. */
export function isStopLight(light: string | null, ...said: readonly (string | null)[]): boolean {
  const name = fold(light);
  return (
    STOP.test(fold([light, ...said].join('. '))) || (STOP_LIGHT.test(name) && !HARMLESS_LIGHT.test(name))
  );
}

/** Whether nobody should drive on with what the driver notices. */
export const isStopSign = (noticed: string): boolean => {
  const text = fold(noticed);
  return STOP.test(text) || STOP_SIGN.test(text);
};
