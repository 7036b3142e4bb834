import { readText, textList } from '#/core/read';
import { remember, rememberFor, rememberText } from '#/core/remember';
import { fold, wordsOf } from '#/core/text';
import { OTHER_NAMES } from '#/data/food/otherNames';
import {
  RESTRICTION_DEFS,
  RESTRICTION_KEYS,
  type RestrictionDef,
  type RestrictionKey,
} from '#/data/food/restrictions';
import { speller } from '#/data/health/spelling';
import { getLang } from '#/i18n/language';
import { foodWords } from '#/rules/meals/foodWords';
import { splitItems } from '#/rules/meals/macros';
import type { MiPlanIntake } from '#/rules/plan/record';
import type { UserProfile } from '#/rules/profile/record';
import { namesIn } from './contents';
import { dietStyleKeyOf, userFoodRestrictions } from './diet';
import type { ProductFacts } from './record';
import { isFreeOf, restrictionHits, restrictionLabel } from './restrictions';
import { normalizeIngredientText, termRe, thingsRe } from './words';

/**
 * What somebody must not eat, wherever they have told it. The AI plans around it, and every warning goes by it: of
 * a product, a dish, a recipe, a thing to buy.
 */
export type Avoided = {
  /** Restrictions that the app recognises under all their names: "nuts" also finds a praline. */
  keys: readonly RestrictionKey[];
  /** Other foods, in the user's own words: "kiwi". */
  foods: readonly string[];
};

/** Where it was told. `app.avoidedFood` is this: it is looked through when the first warning is asked for. */
export type AllergySources = {
  profile: UserProfile | null;
  plan: MiPlanIntake | null;
  isPregnant?: boolean;
};

// ---------- what the user has told ----------

/** Answers that name no food. "None" in one place doesn't cancel an allergy that was told in another. */
const NOTHING = ['none', 'no', 'nothing', 'ninguna', 'ninguno', 'nada'];

const AND = /(?:^|\s+)(?:y|e|o|u|ni|and|or|nor|&)\s+/i;

/** The things in a list, or in a sentence that lists them: "soy alérgico al kiwi y al mango" are two. */
export const thingsIn = (value: unknown): string[] =>
  (Array.isArray(value) ? textList(value) : splitItems(readText(value) ?? ''))
    .flatMap((thing) => thing.split(AND))
    .filter((thing) => thing && !NOTHING.includes(fold(thing)));

const WITHOUT = /\b(?:sin|no|without) \w+|\b\w+ free\b/g;

/** All names in `OTHER_NAMES`, each with those that warn of it. */
const warningNames = remember(() => {
  const known = new Map<string, string[]>();
  for (const row of OTHER_NAMES) {
    const [names = [], kinds = []] = row.split(':').map(namesIn);
    const add = (name: string, warning: string[]) => {
      const words = foodWords(name).join(' ');
      known.set(words, [...(known.get(words) ?? []), ...warning]);
    };
    for (const name of names) add(name, [...names, ...kinds]);
    for (const kind of kinds) add(kind, [kind]);
  }
  return known;
});

const LONGEST_NAME = 3;

/**
 * The foods of `OTHER_NAMES` in a text, as they are written there. The longest name decides: "passion fruit" isn't "fruit".
 */
function othersIn(text: string) {
  const written = text.toLowerCase().match(/[\p{L}\p{M}]+/gu) ?? [];
  const words = written.flatMap((word) => foodWords(word));
  const found: { food: string; names: readonly string[] }[] = [];
  for (let at = 0; at < words.length; at++)
    for (let end = at + LONGEST_NAME; end > at; end--) {
      const food = written.slice(at, end).join(' ');
      const names = warningNames().get(words.slice(at, end).join(' '));
      // "Cole" is no "col": what isn't the name itself has to be several of it.
      if (!names || !(names.includes(fold(food)) || /s\b/.test(food))) continue;
      found.push({ food, names });
      at = end - 1;
    }
  return found;
}

/** A food in somebody's own words, under all its names: "fresas" are also "frutillas". */
const allNamesOf = rememberText(
  (food: string): RegExp => thingsRe([food, ...othersIn(food).flatMap(({ names }) => names)]),
);

/** Which foods that no restriction stands for a dish has. A smoothie without kiwi has none. */
function foodsOf(dish: string, foods: readonly string[]): string[] {
  if (!foods.length) return [];
  const words = normalizeIngredientText(dish).replace(WITHOUT, ' ');
  return foods.filter((food) => allNamesOf(food).test(words));
}

/**
 * Whoever can't have one food of a family is warned of all of them: they go by many names, and one often comes with the
 * others.
 */
const FAMILIES: readonly RestrictionKey[] = ['nuts', 'shellfish', 'fish'];

/** Other words with which users name a restriction, or themselves: "celíaca". */
const ALSO_CALLED: Partial<Record<RestrictionKey, RegExp>> = {
  gluten: termRe(['celiac[oa]?', 'celiaquia', 'coeliac', 'trigo(?! sarraceno)', 'wheat']),
  // "APLV", "CMPA": an allergy to the protein of cow's milk.
  milk: termRe(['a?plv', 'cmpa?', 'caseina', 'casein']),
  pork: termRe(['halal', 'haram', 'kosher', 'casher', 'musulman[ao]?', 'muslim', 'judio', 'jewish']),
  shellfish: termRe(['kosher', 'casher', 'judio', 'jewish']),
  soy: /\bsoybean|\bsoy$|\bto soy\b|\bsoy (?:allerg|intolerance|protein|products?|milk|sauce|lecithin)/,
};

/** Finds a restriction by its own names, but for "soy": whoever writes "soy celíaca" says who they are. */
const ownNames = rememberFor(
  ({ called }: RestrictionDef): RegExp => thingsRe(namesIn(called).filter((name) => name !== 'soy')),
);

/** The restrictions that somebody means in their own words: "intolerante a la lactosa", "no peanuts". */
export function restrictionsMeant(said: string): RestrictionKey[] {
  const words = normalizeIngredientText(said);
  // Of a dish "no peanuts" says that it has none; here it says what mustn't be in it.
  const inFamilies = restrictionHits(FAMILIES, words.replace(/\b(?:no|sin|without|free)\b/g, ' '));
  return RESTRICTION_KEYS.filter(
    (key) =>
      key === said ||
      ownNames(RESTRICTION_DEFS[key]).test(words) ||
      ALSO_CALLED[key]?.test(words) ||
      inFamilies.includes(key),
  );
}

/** What only looks like a food: a tree whose pollen it is, the cow of its milk, somebody's father, "ahí" for "ahi", a tuna. */
const NO_FOOD =
  /.*\bpol+en.*|(?<=\bleche (?:de )?)vaca|(?<=\bpeanut )butter|plátano de sombra|\b(?:papá|ahí)(?!\p{L})|\bde papa\b|\b(?:se|me|le) pasan?\b|\bpulse\b|\bchicken ?pox\b/giu;

/** The restrictions and the other foods that are named in a note, whatever else it says. */
export function foodsNamed(note: string): string[] {
  const [keys, others] = [new Set<string>(), new Set<string>()];
  for (const thing of note.split(/[^\p{L}\p{M}\s'’]+/u).flatMap((part) => part.split(AND))) {
    const words = thing.replace(NO_FOOD, ' ');
    for (const key of restrictionsMeant(words)) keys.add(key);
    for (const { food } of othersIn(words)) others.add(food);
  }
  return [...keys, ...others];
}

const spelt = speller(() =>
  [...OTHER_NAMES, ...RESTRICTION_KEYS.map((key) => RESTRICTION_DEFS[key].called)].flatMap((row) =>
    row.split(':').flatMap(namesIn),
  ),
);

/**
 * The foods whose names are misspelt: "huebo", "tomatoe". Only for words that are sure to name one: it takes "mañana" for
 * "manzana".
 */
export const foodsMisspelt = (words: string): string[] =>
  wordsOf(words)
    .filter((word) => !foodsNamed(word).length)
    .flatMap((word) => foodsNamed(spelt(word) ?? ''));

/** What the user has told of their allergies, each in the words in which it was told. */
export const toldAllergies = (profile: UserProfile | null, plan: MiPlanIntake | null): string[] => [
  ...thingsIn(profile?.allergies),
  ...thingsIn(plan?.allergies),
];

/** "Vegana", "soy vegana": a way of eating is no food. */
function isDiet(thing: string): boolean {
  const words = wordsOf(thing);
  return words.length < 3 && words.some((word) => dietStyleKeyOf(word));
}

/** What stands before and behind a food where somebody tells of it in a sentence. */
const BEFORE_FOOD = [
  // Also "alergia grave al kiwi", "alergias alimentarias: kiwi".
  /^.*\b(?:al[eé]rgi(?:a|c[oa])s?|intoleran(?:cia|te)s?|allergy|allergic|intolerant)(?:(?: .*?)?(?::|(?= al? | to )))? /i,
  /^.*\b(?:como|comer|tolero|tolerar|eat|have) (?:bien )?/i,
  /^(?:sin|no|nada de) /i,
  /^(?:al?|to) /i,
  /^(?:el|la|los|las|an?|the) /i,
];
const BEHIND_FOOD = / (?:(?:allergy|intolerance)|\(.*\))$/i;

/** "Kiwi", for "soy alérgica al kiwi" and "no puedo comer kiwi". */
export const foodMeant = (said: string): string =>
  BEFORE_FOOD.reduce((food, before) => food.replace(before, ''), said).replace(BEHIND_FOOD, '');

/** What must not be on the plate: what the profile and the plan know, and what was `said` just now. */
export function avoidedBy(
  profile: UserProfile | null,
  plan: MiPlanIntake | null,
  said: readonly string[] = [],
): Avoided {
  const told = [...toldAllergies(profile, plan), ...thingsIn(profile?.restrictions)].filter(
    (thing) => !isDiet(thing),
  );
  const meant = [...told, ...said].flatMap(restrictionsMeant);
  return {
    keys: [...new Set([...meant, ...userFoodRestrictions(profile)])],
    foods: told.filter((thing) => !restrictionsMeant(thing).length).map(foodMeant),
  };
}

const known = rememberFor(({ profile, plan, isPregnant }: AllergySources): Avoided => {
  const avoided = avoidedBy(profile, plan);
  return isPregnant ? { ...avoided, keys: [...avoided.keys, 'pregnancy'] } : avoided;
});
const listOf = (avoided: Avoided | AllergySources): Avoided => ('keys' in avoided ? avoided : known(avoided));

/**
 * Whether somebody eats everything, as far as anybody knows. A pregnancy alone doesn't count: the app can't know all that
 * it rules out, so no product may be called free of it.
 */
export function avoidsNothing(avoided: Avoided | AllergySources): boolean {
  const { keys, foods } = listOf(avoided);
  return !keys.some((key) => key !== 'pregnancy') && !foods.length;
}

// ---------- what a food has of it ----------

const labelOf = (key: RestrictionKey) => restrictionLabel(key, getLang());

/**
 * What a dish, a recipe or a thing to buy has of what somebody avoids: "gluten", "kiwi". "Pasta" has no gluten where
 * one of its ingredients is called gluten-free; whatever else is in it speaks for itself.
 */
export function avoidedIn(
  avoided: Avoided | AllergySources,
  name: string,
  ingredients: readonly string[] = [],
): string[] {
  const { keys, foods } = listOf(avoided);
  const whole = [name, ...ingredients].join(' · ');
  const hits = [whole, ...ingredients].flatMap((text) => restrictionHits(keys, text));
  return [...new Set(hits.map(labelOf)), ...foodsOf(whole, foods)];
}

/** The ingredients of a label, one by one, with what stands between them. */
export type LabelPart = { text: string; isAvoided: boolean };

export type ProductCheck = {
  /** What is in it, in words: "frutos secos". */
  has: string[];
  /** What may have got into it. */
  traces: string[];
  label: LabelPart[];
  /** Whether anybody says what is in it. Where nobody does, no warning means nothing. */
  isKnown: boolean;
};

/** A comma between two digits is a decimal mark; "y" and "and" part ingredients as a comma does. */
const BETWEEN = /((?:\s*(?:[;:()[\]{}•·*]|,(?!\d)|\.(?=\s|$))\s*)+|\s+(?:y|e|and)\s+)/;
/** From here to the end of the sentence a label speaks of what may have got into it. */
const TRACES = new RegExp(
  '\\b(?:pueden? contener|trazas|may (?:also )?contain|traces|not suitable for|no apto para' +
    '|(?:fabrica|planta|instalaciones|equipos|lineas?) (?:que|donde|en)|facility|factory|equipment|production line)\\b',
);
/** A sentence that begins so lists what isn't in it: "Free from gluten, wheat and milk". */
const ABSENT = /^(?:free from|libre de|no contienen?|contains no|does not contain)\b/;
/**
 * Whether this part of a label begins such a sentence. "Libre de gluten, leche en polvo, azúcar" goes on with what is in
 * it: nobody has to say that there is no sugar for allergies.
 */
function beginsAbsent(parts: readonly string[], at: number): boolean {
  if (!ABSENT.test(normalizeIngredientText(parts[at]))) return false;
  const end = parts.findIndex((part, index) => index > at && index % 2 === 1 && part.includes('.'));
  return parts
    .slice(at, end < 0 ? parts.length : end)
    .filter((part, index) => part && index % 2 === 0)
    .map((part) => normalizeIngredientText(part).replace(ABSENT, ''))
    .every((thing) => restrictionHits(RESTRICTION_KEYS, thing).length > 0);
}
/** Stands on nearly every British label, whatever it is of: "for allergens, including cereals containing gluten, see …". */
const ADVICE = /^(?:including cereals containing|incluidos (?:los )?cereales (?:con|que contienen)) gluten$/;

type Product = Partial<ProductFacts> & { name: string; brand?: string | null; category?: string | null };

/** What a product has of what somebody avoids. */
export function checkProduct(avoided: Avoided | AllergySources, product: Product): ProductCheck {
  const { keys, foods } = listOf(avoided);
  const { name, brand, category, ingredientsText, allergensTags = [], tracesTags = [] } = product;
  // Only the product itself can say that it is free of something: lactose-free milk declares milk too. Of an
  // ingredient it says nothing about the others.
  const claims = [name, ...(product.labelsTags ?? [])].join(' · ');
  const feared = keys.filter((key) => !isFreeOf(key, claims));
  const found = (text: string) => [...restrictionHits(feared, text).map(labelOf), ...foodsOf(text, foods)];

  const [has, traces] = [new Set<string>(), new Set<string>()];
  const note = (text: string, isTrace = false) => {
    const hits = found(text);
    for (const hit of hits) (isTrace ? traces : has).add(hit);
    return hits.length > 0;
  };
  const isKnown = Boolean(ingredientsText) || allergensTags.length > 0;
  note([name, brand, isKnown ? null : category].filter(Boolean).join(' · '));
  for (const tag of allergensTags) note(tag);
  for (const tag of tracesTags) note(tag, true);
  let [isTrace, isAbsent] = [false, false];
  // A share stays with what it is a share of.
  const label = (ingredientsText ?? '')
    .replace(/(\d) %/g, '$1\u00a0%')
    .split(BETWEEN)
    .map((text, at, parts) => {
      // Every other part is what stands between two ingredients.
      if (at % 2) {
        if (text.includes('.')) [isTrace, isAbsent] = [false, false];
        return { text, isAvoided: false };
      }
      const said = normalizeIngredientText(text);
      isTrace ||= TRACES.test(said);
      isAbsent ||= beginsAbsent(parts, at);
      return { text, isAvoided: !isAbsent && !ADVICE.test(said) && note(text, isTrace) };
    });
  return {
    has: [...has],
    traces: [...traces].filter((hit) => !has.has(hit)),
    label: ingredientsText ? label : [],
    isKnown,
  };
}
