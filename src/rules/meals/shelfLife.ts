import { addDays, type DayKey, dayKey } from '#/core/days';
import { own, round } from '#/core/read';
import { remember } from '#/core/remember';
import { fold } from '#/core/text';
import { COOKING_WORDS } from '#/data/meals/grocery';
import {
  __FOODKEEPER,
  CATEGORY_SHELF_LIFE,
  COOKED,
  COOKED_RICE,
  DEFAULT_PLACE,
  DISHES,
  FLAVOURED,
  type FoodKeeperEntry,
  FRESH,
  FRESH_FOOD,
  GARLIC_IN_OIL,
  HOME_MADE,
  HOME_MADE_MAYONNAISE,
  JARS,
  LEFTOVERS,
  MAYONNAISE,
  NUTS,
  PRESERVING,
  STAPLES,
  STORAGE_PLACES,
  type StoragePlace,
} from '#/data/meals/shelfLife';
import { figure } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { foodsIn, foodWords } from './foodWords';

export type ShelfLifeEstimate = {
  days: number;
  expiresISO: DayKey;
  where: StoragePlace;
  source: 'name' | 'category';
  category: string;
  matchEs: string;
  matchEn: string;
  labelEs: string;
  labelEn: string;
  label: string;
  whereLabel: string;
};

export const whereLabel = (place: StoragePlace): string => pickText(STORAGE_PLACES[place]);

const normName = (name: string): string => foodWords(name).join(' ');

const keywords = remember(() =>
  __FOODKEEPER.flatMap((entry) => entry.match.map((word) => ({ entry, word: normName(word) }))),
);

/** "Tomate frito", "roasted peppers": it sounds cooked, and is sold so. */
export const isSoldAs = (name: string): boolean =>
  keywords().some(({ entry, word }) => entry.category === 'despensa' && word === normName(name));

type Match = { entry: FoodKeeperEntry; word: string };

const anyOf = (words: readonly string[]) => words.map(normName);
const preserving = remember(() => anyOf(PRESERVING));
const jars = remember(() => anyOf(JARS));
const flavoured = remember(() => anyOf(FLAVOURED));
const fresh = remember(() => anyOf(FRESH));
const staples = remember(() => anyOf(STAPLES));
const dishes = remember(() => anyOf(DISHES));
const homeMade = remember(() => anyOf(HOME_MADE));
const garlic = remember(() => anyOf(['ajo', 'garlic']));
const oil = remember(() => anyOf(['aceite', 'oil']));
const rice = remember(() => anyOf(['arroz', 'rice', 'paella', 'risotto']));
/** Toast keeps as bread does. */
const cooked = remember(() =>
  anyOf([...HOME_MADE, ...[...COOKING_WORDS].filter((word) => !/^(?:tostad|toasted)/.test(word))]),
);

const has = (text: string, words: readonly string[]) =>
  words.some((word) => ` ${text} `.includes(` ${word} `));

/** "Arroz para paella", "noodles for soup": it isn't cooked yet. */
const FOR_WHAT = /(?<=\S) (?:para|for) (?:(?:la|el|the) )?\S+/;

/** "Lentejas a la riojana", "pasta al pesto". */
const STYLE = / (?:al|a la|alla) /;
/** "Pollo con arroz", "rice and beans": more than one thing. */
const WITH = / (con|en|y|with|in|and) /;

/**
 * The food whose life a name has. What preserves it decides ("pollo congelado"), then that it is cooked ("lentejas
 * guisadas"), unless it is sold under that name ("tomate frito"); then what only tastes of the rest ("vinagre de
 * manzana"); else whatever in it spoils first.
 */
export function matchFoodKeeper(name: string): { entry: FoodKeeperEntry; keyword: string } | null {
  const text = normName(name).replace(FOR_WHAT, '');
  const foods = foodsIn(text, keywords());
  const rest = foods.reduce((left, { word }) => left.replaceAll(` ${word} `, ' | '), ` ${text} `);
  // A jar alone may hold shampoo.
  const isJar = (word: string) => jars().includes(word);
  const contents = foods.filter(({ word }) => !isJar(word));
  const kept = foods.find(
    ({ word }) => has(word, preserving()) || (isJar(word) && contents.length > 0 && !has(rest, homeMade())),
  );
  const isMixed = WITH.test(` ${fold(name)} `);
  // "Vinagre de manzana", "apple vinegar"; but in "pollo en aceite" the chicken counts.
  const base = foods.find(
    ({ word }) => !isMixed && flavoured().includes(word) && (text.startsWith(word) || text.endsWith(word)),
  );
  // Without air, what lives on garlic makes a poison that nobody tastes.
  const isGarlicInOil = has(text, garlic()) && has(text, oil());
  const shortest = contents.reduce<Match | null>(
    (least, next) => (least && least.entry.days <= next.entry.days ? least : next),
    null,
  );
  const found =
    isGarlicInOil && (base || !shortest || shortest.entry.days > GARLIC_IN_OIL.days)
      ? { entry: GARLIC_IN_OIL, word: '' }
      : (base ?? shortest);
  const isCooked =
    has(rest, dishes()) ||
    (has(rest, cooked()) && found?.entry !== NUTS) ||
    found?.entry === LEFTOVERS ||
    ((isMixed || STYLE.test(` ${text} `)) &&
      !foods[0]?.word.startsWith(text) &&
      staples().includes(text.split(' ')[0]!));
  const isFresh = has(rest, fresh()) && found?.entry.category === 'despensa';
  const entry = kept?.entry ?? (isCooked ? cookedOf(text, found) : isFresh ? FRESH_FOOD : found?.entry);
  return entry ? { entry, keyword: entry.match[0]! } : null;
}

/** Cooking makes nothing keep longer. */
function cookedOf(text: string, found: Match | null | undefined): FoodKeeperEntry {
  if (found?.entry === MAYONNAISE && !has(text, dishes())) return HOME_MADE_MAYONNAISE;
  if (has(text, rice())) return COOKED_RICE;
  if (found?.entry === GARLIC_IN_OIL) return GARLIC_IN_OIL;
  return found && found.entry.days < COOKED.days && found.entry.category === 'otros' ? found.entry : COOKED;
}

/** "≈ ~2 semanas": as exact as such a guess deserves. */
export function expiryPhrase(days: number, en: boolean): string {
  const whole = round(days);
  const say = (count: number, es: string, english: string) =>
    `≈ ~${figure(count, 1, en ? 'en' : 'es')} ${en ? english : es}`;
  if (whole === 0) return en ? '≈ expires today' : '≈ caduca hoy';
  if (whole === 1) return say(1, 'día', 'day');
  if (whole < 14) return say(whole, 'días', 'days');
  if (whole < 60) return say(round(whole / 7), 'semanas', 'weeks');
  if (whole < 365) return say(round(whole / 30), 'meses', 'months');
  const years = round(whole / 365, 1);
  return years === 1 ? say(1, 'año', 'year') : say(years, 'años', 'years');
}

const FROZEN = 'congelado';

/** When a food that came `since` is likely to expire, by its name, else by its shelf; null where neither says anything. */
export function estimateExpiry(
  name: string,
  { category = '', since }: { category?: string; since?: Date | null } = {},
): ShelfLifeEstimate | null {
  const named = matchFoodKeeper(name)?.entry;
  // On that shelf it is frozen, whatever its name says.
  const isFrozen = category === 'congelados' && named?.category !== category;
  const entry = isFrozen ? matchFoodKeeper(`${name} ${FROZEN}`)?.entry : named;
  const shelf = own(CATEGORY_SHELF_LIFE, category);
  const life = entry ?? shelf;
  if (!life || life.days <= 0) return null;
  const days = round(life.days);
  const where = life.where ?? DEFAULT_PLACE;
  const [labelEs, labelEn] = [expiryPhrase(life.days, false), expiryPhrase(life.days, true)];
  return {
    days,
    expiresISO: addDays(dayKey(since ?? new Date()), days),
    where,
    source: entry ? 'name' : 'category',
    category: entry?.category ?? category,
    matchEs: entry?.labelEs ?? '',
    matchEn: entry?.labelEn ?? '',
    labelEs,
    labelEn,
    label: isEN() ? labelEn : labelEs,
    whereLabel: whereLabel(where),
  };
}
