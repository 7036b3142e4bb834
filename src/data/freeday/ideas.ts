import type { Pair } from '#/i18n/pick';
import type { InterestCategory } from './interests';

/** How much room the month leaves, as the pocket says it. */
type Level = 'negative' | 'tight' | 'ok' | 'roomy';

type Idea = Pair & { levels: readonly Level[] };

/** An idea for any free day, or only for several in a row. */
export type FreeDayIdea = Idea & { key: string; minDays: number };

/** An idea for whoever said that they like this. */
export type TasteIdea = Idea & { taste: readonly [InterestCategory, string] };

const ANY: readonly Level[] = ['negative', 'tight', 'ok', 'roomy'];
const SOME: readonly Level[] = ['tight', 'ok', 'roomy'];

export const FREE_DAY_IDEAS: readonly FreeDayIdea[] = [
  {
    key: 'escapada',
    minDays: 2,
    levels: ['ok', 'roomy'],
    es: 'Escapada corta: 2 días dan para salir de la ciudad',
    en: 'Short getaway: 2 days is enough to leave town',
  },
  {
    key: 'familia',
    minDays: 1,
    levels: SOME,
    es: 'Plan con los tuyos: parque, mercado o comida en casa',
    en: 'Time with your people: park, market or a home-cooked meal',
  },
  {
    key: 'batch',
    minDays: 1,
    levels: ANY,
    es: 'Cocina por adelantado: 2 h hoy y dejas resuelta la comida de toda la semana',
    en: 'Batch-cooking: 2 h today and the whole week’s meals are sorted',
  },
  {
    key: 'entreno',
    minDays: 1,
    levels: ANY,
    es: 'Tu sesión LARGA de entreno: hoy hay tiempo de sobra',
    en: 'Your LONG training session: today there’s time to spare',
  },
  {
    key: 'gratis',
    minDays: 1,
    levels: ['negative', 'tight'],
    es: 'Plan de $0: sendero, biblioteca o película en casa',
    en: '$0 plan: a trail, the library or a movie night at home',
  },
  {
    key: 'compras',
    minDays: 1,
    levels: ['ok', 'roomy'],
    es: 'Compras de la semana con calma (tu lista ya está en TOLVEX)',
    en: 'Weekly shopping without rush (your list is already in TOLVEX)',
  },
];

export const TASTE_IDEAS: readonly TasteIdea[] = [
  {
    taste: ['foodie', 'parrilla'],
    levels: SOME,
    es: 'Tarde de parrilla: date un buen BBQ o asador cerca',
    en: 'BBQ afternoon: treat yourself to a good grill nearby',
  },
  {
    taste: ['foodie', 'brunch'],
    levels: SOME,
    es: 'Brunch bonito: un café con encanto y sin prisa',
    en: 'Pretty brunch: a charming café, no rush',
  },
  {
    taste: ['foodie', 'streetfood'],
    levels: ANY,
    es: 'Ruta de comida callejera: mercado y antojos',
    en: 'Street-food run: market stalls and cravings',
  },
  {
    taste: ['outdoor', 'fotografia'],
    levels: ANY,
    es: 'Salida fotográfica: caza los miradores de tu zona',
    en: 'Photo walk: hunt the best viewpoints around',
  },
  {
    taste: ['outdoor', 'hiking'],
    levels: ANY,
    es: 'Senderismo: un buen sendero y aire limpio',
    en: 'Hiking: a good trail and fresh air',
  },
  {
    taste: ['outdoor', 'correr'],
    levels: ANY,
    es: 'Carrera larga: hoy hay tiempo para tus kilómetros',
    en: 'Long run: today there is time for your miles',
  },
  {
    taste: ['spirituality', 'yoga'],
    levels: ANY,
    es: 'Mañana de yoga y calma: cuerpo y mente a su ritmo',
    en: 'Yoga morning: body and mind at their own pace',
  },
  {
    taste: ['spirituality', 'meditacion'],
    levels: ANY,
    es: 'Día de calma: meditación y un paseo sin prisa',
    en: 'Calm day: meditation and an unhurried walk',
  },
  {
    taste: ['music', 'latina'],
    levels: SOME,
    es: 'Música en vivo: busca dónde suena algo esta noche',
    en: 'Live music: find where something plays tonight',
  },
];
