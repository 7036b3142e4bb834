import type { Lang } from '#/i18n/language';

/** The app shows these sentences as they are. For a photo it takes 404, and everything from 500 on, as "no AI". */
const REFUSALS = {
  foreign: [403, 'Esta página no puede preguntar aquí.', 'This page can’t ask here.'],
  unknown: [404, 'Este servidor no hace eso.', 'This server doesn’t do that.'],
  unclear: [400, 'El servidor no entiende la pregunta.', 'The server doesn’t understand the question.'],
  large: [413, 'El archivo es demasiado grande.', 'The file is too large.'],
  noAi: [
    503,
    'Para esto hace falta una IA, y aquí no hay ninguna conectada.',
    'This needs an AI, and none is connected here.',
  ],
  badKey: [
    403,
    'El servicio de IA no acepta la clave que hay en AI_KEY.',
    'The AI service doesn’t accept the key in AI_KEY.',
  ],
  noCredit: [
    402,
    'La cuenta del servicio de IA no tiene saldo.',
    'The AI service’s account has no credit left.',
  ],
  busy: [
    429,
    'El servicio de IA no da abasto. Prueba en un minuto.',
    'The AI service has too much to do. Try again in a minute.',
  ],
  usedUp: [
    429,
    'Las preguntas gratuitas de hoy a la IA se han acabado. Mañana hay más.',
    'Today’s free questions to the AI are used up. There are new ones tomorrow.',
  ],
  noModel: [
    400,
    'El servicio de IA no tiene el modelo pedido. Pon otro en AI_MODEL.',
    'The AI service doesn’t have this model. Name another one in AI_MODEL.',
  ],
  tooLong: [413, 'Es demasiado largo para esta IA.', 'This is too long for this AI.'],
  unreadable: [
    415,
    'La IA conectada no puede leer este tipo de archivo.',
    'The connected AI can’t read this kind of file.',
  ],
  scanned: [
    415,
    'Este PDF no tiene texto, solo imágenes, y la IA conectada no puede leerlas.',
    'This PDF has no text, only pictures, and the connected AI can’t read them.',
  ],
  silent: [502, 'La IA no responde ahora.', 'The AI isn’t answering now.'],
  noSource: [502, 'El servicio no responde ahora.', 'The service isn’t answering now.'],
  noShares: [
    404,
    'Para ver acciones hace falta una clave (MARKET_KEY).',
    'Looking up shares needs a key (MARKET_KEY).',
  ],
} as const satisfies Record<string, readonly [status: number, es: string, en: string]>;

/** Why a question isn't answered. */
export class Refusal extends Error {
  readonly status: number;
  constructor(readonly why: keyof typeof REFUSALS) {
    super(why);
    this.status = REFUSALS[why][0];
  }
  in(lang: Lang): string {
    return REFUSALS[this.why][lang === 'es' ? 1 : 2];
  }
}
