import { rememberText } from '#/core/remember';
import { hasWord, plain } from '#/core/text';
import { mayFind } from '#/data/health/pattern';
import * as MISSING from '#/data/mood/missingPerson';
import * as SAID from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { tellsDeath, tellsLoss } from '#/rules/mood/hardNews';
import { ofNamed } from '#/rules/mood/spokenOf';
import { anyOf } from '#/rules/pets/farewell';
import type { KnownByName } from '#/rules/profile/whose';
import { IT, MESSENGER, NAMED, NOT_SO, namesIn, SAVED, sentencesAbout, simply } from './fate';
import { RELATIVES } from './kin';

/** Where somebody is: in intensive care, in hospital, or home again; or nobody knows. Who is awake is where they were. */
export type Place = 'care' | 'hospital' | 'awake' | 'home' | 'missing';

const [isMissing, isNotThere, isFound] = [MISSING.MISSING, MISSING.NOT_THERE, MISSING.FOUND].map((ways) =>
  anyOf(ways),
);

const [isInCare, isInHospital] = [SAID.IN_CARE, SAID.IN_HOSPITAL].map((ways) => anyOf(ways));

/** "… she is in intensive care", "… está en la UCI", "… ICU.": it is whoever the words before tell of. */
const LIES_THERE =
  /^(?:(?:y|ya|ahora|and|but|pero|now|todavia|aun|sigue) )*(?:(?:hes|shes|(?:he|she) is) (?:now |still )*(?=in |at |un)|(?=(?:esta|sigue|lleva)\b)|(?=(?:(?:in|en) )?(?:(?:the|la) )?(?:p?icu|nicu|uci|uti|intensive care|cuidados intensivos)\b))/;
/** "Cian visited grandad, he is in hospital" */
const VISITOR = ofNamed('@ (?:\\w+ ){0,2}(?:visit\\w*|saw|see|ver|vio)\\b');
const whereTheyAre = (sentences: readonly string[]): string[] =>
  sentences.flatMap((said, at) => {
    const before = sentences[at - 1] ?? '';
    const clauses = said.split(/, ?| (?=(?:and|but|y|pero) )/);
    const isTheirs = [said, before].some(
      (one) => NAMED.test(one) && ![MESSENGER, VISITOR].some((words) => words.test(one)),
    );
    return [said, ...(isTheirs ? clauses.map((one) => one.replace(LIES_THERE, `${IT} `)) : [])];
  });

/** "Eli’s out!!" */
const IS_OUT = ofNamed('@(?:s| is)(?: finally| already)* out(?= ?(?:$|,))');
/** Where a note tells one of them to be. Who lies in hospital can't take part in anything. */
export function placeIn(written: string, names: readonly string[]): Place | null {
  const said = whereTheyAre(sentencesAbout(written, names))
    .map(simply)
    .filter((one) => NAMED.test(one) && !NOT_SO.test(one));
  const isSought = () => MISSING.SEARCHED.test(plain(written));
  if (said.some((one) => isFound!(one)) && !MISSING.FOUND_DEAD.test(plain(written))) return 'home';
  if (said.some((one) => isMissing!(one) || (isNotThere!(one) && isSought()))) return 'missing';
  if (said.some((one) => SAVED.test(one) || IS_OUT.test(one))) return 'home';
  if (said.some((one) => SAID.OUT_OF_CARE.test(one))) return 'hospital';
  const isAwake = said.some((one) => SAID.AWAKE.test(one));
  if (said.some((one) => isInCare!(one))) return isAwake ? 'hospital' : 'care';
  if (said.some((one) => isInHospital!(one))) return 'hospital';
  return isAwake ? 'awake' : null;
}

/** Whether a note tells, without a name, that somebody who lay in intensive care is getting better: "¡¡Ha despertado!!" */
export const tellsWaking = rememberText((written: string): boolean => {
  const said = plain(written);
  return (
    !tellsDeath(written) &&
    (SAID.OUT_OF_DANGER.test(said) ||
      said.split(/[.!?¡\n]+ */).some((one) => SAID.WAKES.some((words) => words.test(one))))
  );
});

const FOUND_AT_LAST = new RegExp(MISSING.FOUND_AT_LAST);
/** Whether a note tells that somebody who was missing is found: "Found him!!" */
export const tellsFound = rememberText(
  (written: string): boolean =>
    plain(written)
      .split(/[.!?¡\n]+ */)
      .some((one) => FOUND_AT_LAST.test(one)) && !tellsLoss(written),
);

/** Whom people have: "my little niece", "mi vecino" */
const SOMEBODYS = new RegExp(
  `\\b(?:${RELATIVES.join('|')}|niece|nephew|cousin|friend|neighbou?r|boy|girl|kid|student|grand(?:son|daughter|child)|sobrin[oa]|prim[oa]|niet[oa]|amig[oa]|vecin[oa]|nin[oa]|suegr[oa]|cunad[oa]|alumn[oa])\\b`,
  'g',
);
/** Whether a note tells that somebody is missing: "My son Josh went missing last night". */
export const tellsMissing = (written: string, { children = [], pets = [] }: KnownByName = {}): boolean =>
  mayFind([...MISSING.MISSING, ...MISSING.NOT_THERE], plain(written)) &&
  [
    // "Passport went missing"
    ...namesIn(written).filter(
      (name) => FIRST_NAMES.has(name) || children.some((child) => hasWord(child.name, name)),
    ),
    ...(plain(written).match(SOMEBODYS) ?? []),
  ]
    .filter((name) => !pets.some((pet) => hasWord(pet.name, name)))
    .some((name) => placeIn(written, [name]) === 'missing');
