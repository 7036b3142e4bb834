import { capitalise } from '#/core/text';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { signsOf } from '#/rules/pets/foodGuide';
import { checkFood, type FoodAnswer, type FoodPart, saferFoods } from '#/rules/pets/petFood';
import type { Pet } from '#/rules/pets/record';
import type { PetFoodVerdict } from '#/services/ai/prompts/pets';
import type { Mood } from '../animals/Animals';

/** Whom the question is about: a pet, or any dog or cat of somebody who has written down none. */
export type Eater = Pick<Pet, 'species' | 'breed' | 'allergies'> & { id: string; name: string };

/** What the hill says. */
export type Said = {
  word: string;
  reason: string;
  mood: Mood;
  /** The head tilted: "a little". */
  isTilted?: boolean;
  /** The hill turns red. */
  isDanger?: boolean;
  /** It may be poisoned: the nearest emergency vet is called from here. */
  isPoison?: boolean;
  /** What to do if it was eaten already. */
  eaten?: string;
  better?: readonly string[];
  byAi?: boolean;
};

/** The first sentence stands on the hill; the rest below it. */
function split(text: string): [string, string] {
  const end = text.search(/[.!?](\s|$)/) + 1;
  return end > 0 ? [text.slice(0, end), text.slice(end).trim()] : [text, ''];
}

const betterThan = ({ alt = [] }: FoodPart, eater: Eater) => saferFoods(alt.map(pickText), eater, String);

const poison = (part: FoodPart): Pick<Said, 'mood' | 'isDanger' | 'isPoison' | 'eaten'> => {
  const signs = signsOf(part.note);
  const [, more] = split(part.note ? pickText(part.note) : '');
  const watch = signs ? pickText(signs) : '';
  // Some notes say already whom to call.
  const saysCall = /\b(llam|call)/i.test(more);
  const words = [more, saysCall ? watch : t('petFood.eatenWhy', { signs: watch })];
  return { mood: 'no', isDanger: true, isPoison: true, eaten: words.filter(Boolean).join(' ').trim() };
};

const allergyText = ({ allergy = '' }: FoodPart) => allergy.charAt(0).toLowerCase() + allergy.slice(1).trim();

const unknownText = ({ unknown }: FoodAnswer) => t('petFood.unknown', { foods: unknown.join(', ') });

/** What is said about a food, out of what the app knows by itself. */
export function sayAbout(food: string, eater: Eater): Said {
  const answer = checkFood(food, eater);
  const { finding, worst } = answer;
  const [why, more] = split(worst?.note ? pickText(worst.note) : '');
  switch (finding) {
    case 'toxic':
      return { word: t('petFood.never'), reason: why, better: betterThan(worst!, eater), ...poison(worst!) };
    case 'allergen':
      return {
        word: t('petFood.no'),
        reason: t('petFood.allergic', { allergy: allergyText(worst!) }),
        mood: 'no',
        isDanger: true,
      };
    case 'unclear':
      return {
        word: t('petFood.unsure'),
        reason: t('petFood.maybe', { allergy: allergyText(worst!) }),
        mood: 'calm',
      };
    case 'caution':
      return {
        word: t('petFood.little'),
        reason: [why, more].join(' ').trim(),
        mood: 'calm',
        isTilted: true,
        better: betterThan(worst!, eater),
      };
    case 'safe':
      return { word: t('petFood.yes'), reason: [why, more].join(' ').trim(), mood: 'happy' };
    default: {
      const isOther = eater.species === 'other';
      const rest = isOther
        ? t('petFood.onlyDogsAndCats', { name: eater.name })
        : `${unknownText(answer)} ${t('petFood.unknownWhy')}`;
      return { word: t('petFood.unsure'), reason: rest, mood: 'calm' };
    }
  }
}

/** The same out of an answer of the AI. */
export function sayVerdict({ level, note, alternatives }: PetFoodVerdict, eater: Eater): Said {
  const better = saferFoods(alternatives, eater, String);
  const said = { reason: note, better, byAi: true };
  if (level === 'toxic') {
    const [why, more] = split(note);
    const eaten = [more, t('petFood.eatenWhy', { signs: '' })].filter(Boolean).join(' ').trim();
    return {
      ...said,
      word: t('petFood.never'),
      reason: why,
      mood: 'no',
      isDanger: true,
      isPoison: true,
      eaten,
    };
  }
  return level === 'safe'
    ? { ...said, word: t('petFood.yes'), mood: 'happy', better: [] }
    : { ...said, word: t('petFood.little'), mood: 'calm', isTilted: true };
}

/** What is said about an ingredient list: its title names the worst. */
export function sayLabel(answer: FoodAnswer, eater: Eater): Said {
  const { finding, worst, parts } = answer;
  const food = worst?.name ?? '';
  switch (finding) {
    case 'toxic':
      return {
        word: t('petFood.label.has', { food }),
        reason: t('petFood.label.hasToxic'),
        ...poison(worst!),
      };
    case 'allergen':
      return {
        word: t('petFood.label.has', { food: allergyText(worst!) }),
        reason: t('petFood.label.hasAllergen', { name: eater.name }),
        mood: 'no',
        isDanger: true,
      };
    case 'unclear':
      return {
        word: t('petFood.unsure'),
        reason: `${capitalise(food)}: ${t('petFood.maybe', { allergy: allergyText(worst!) }).toLowerCase()}`,
        mood: 'calm',
      };
    case 'caution':
      return {
        word: t('petFood.label.careful'),
        reason: t('petFood.label.carefulWhy', { food }),
        mood: 'calm',
        isTilted: true,
      };
    case 'safe':
      return { word: t('petFood.label.fine'), reason: t('petFood.label.fineWhy'), mood: 'happy' };
    default: {
      const isKnown = parts.some((part) => part.finding === 'safe' || part.finding === 'caution');
      const isOther = eater.species === 'other';
      return {
        word: t(isKnown ? 'petFood.label.partly' : 'petFood.unsure'),
        reason: isOther ? t('petFood.onlyDogsAndCats', { name: eater.name }) : unknownText(answer),
        mood: 'calm',
      };
    }
  }
}
