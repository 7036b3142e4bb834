import { anyWord, fold, wordsOf } from '#/core/text';
import { isMedicine } from '#/data/health/medicines';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { WORD_NAMES } from '#/data/profile/wordNames';
import { type KnownByName, type Whose, whoseIs } from './whose';

/** "Crohn’s tablets", "Vick’s", "Women’s multivitamin", "Monday’s methotrexate": nobody is called so. */
const NO_PERSON = anyWord(
  'addison|alzheimer|barrett|behcet|bell|crohn|cushing|graves|hashimoto|hodgkin|huntington|meniere|paget|parkinson|raynaud|sjogren|still|tourette|wilson',
  'bach|baker|boots?|brewer|doctor|dr|nature|puritan|vic?k|cat|devil|goat|lady|lion|shepherd|adult|(wo)?m[ae]n|senior|dentist|gp|nurse|pharmacist|it|that|here|there|what',
  '\\w+day|tonight|tomorrow|morning|afternoon|evening|night|week|month|winter|summer',
);
/** "Alan’s insulin" */
const OWNED = /^(\p{Lu}\p{L}+)'s? (?=.*\p{L}{3})/u;

/** Saint John has his wort, and a doctor only prescribes. */
const NOT_THEIRS = /\b(san|santa|santo|saint|st|dr|dra|doctora?)\b\.? [\p{L}]+('s)?/gu;
const NAME = "([a-z]+)(?:'s)?";
const PLACES = [
  // "Julián: insulina"
  new RegExp(`^${NAME}[ :,-]+(?=.*[a-z]{3})`),
  // "Insulina de Paco", "Warfarin for Alan", "Lantus (Paco)"
  new RegExp(`[a-z]{3}.* (?:de|para|of|for) ${NAME}\\b`),
  new RegExp(`[a-z]{3}.*\\(${NAME}\\)`),
  // "Sintrom 4 mg Manolo", but not "Insulina con Paco"
  new RegExp(`[a-z]{3}.*(?<! (?:con|with|y|and|por|by|at|en|como|like)) ${NAME}$`),
];

/**
 * Whose a medicine is, by what it is called. Few note among their own what somebody else takes without a name: "Alan’s
 * insulin" is his, whether or not the app knows an Alan, unless the user is called so.
 */
export function whoseMedicine(name: unknown, known: KnownByName = {}): Whose {
  const whose = whoseIs(name, known);
  if (whose !== 'mine') return whose;
  const written = String(name ?? '')
    .normalize('NFC')
    .replaceAll('’', "'")
    .trim();
  const own = wordsOf(known.user?.name);
  const isOther = (word: string) => !own.includes(word) && !isMedicine(word);
  const owner = fold(OWNED.exec(written)?.[1]);
  if (owner && !NO_PERSON.test(owner)) return isOther(owner) ? 'adult' : 'mine';
  const said = fold(written).replace(NOT_THEIRS, '');
  const isNamed = PLACES.some((place) => {
    const word = place.exec(said)?.[1] ?? '';
    return FIRST_NAMES.has(word) && !WORD_NAMES.has(word) && isOther(word);
  });
  return isNamed ? 'adult' : 'mine';
}
