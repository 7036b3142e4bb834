import { plain } from '#/core/text';
import * as SAID from '#/data/pets/missing';
import { type Animal, anyOf, isToldOf, sentencesAbout } from './farewell';

const [isMissing, hasEscaped, isNotFound, isFound, isHere] = [
  SAID.MISSING,
  SAID.ESCAPED,
  SAID.NOT_FOUND,
  SAID.FOUND,
  SAID.HERE,
].map((ways) => anyOf(ways));
const FOUND_UNNAMED = new RegExp(SAID.FOUND_UNNAMED);

/** Whether a sentence tells that somebody or something was found, without saying who. */
const tellsFound = (said: string): boolean => FOUND_UNNAMED.test(said) && !isNotFound!(said);

const CLAUSES = /, ?| (?=(?:y|and) )/;

/** Where a note leaves an animal: missing, back, or neither. What it says last counts. */
function leaves(sentences: readonly string[]): 'missing' | 'back' | null {
  const isLooking = sentences.some((said) => isNotFound!(said));
  return sentences.reduce<'missing' | 'back' | null>((known, said) => {
    // "La trajo el vecino"
    if (!isToldOf(said)) return known && tellsFound(said) ? 'back' : known;
    if (isMissing!(said)) return 'missing';
    // "Se salió la Canela, la buscamos por todo el barrio y volvió sola"
    if (isLooking && hasEscaped!(said)) return said.split(CLAUSES).some(tellsFound) ? 'back' : 'missing';
    return isFound!(said) || isHere!(said) || (known && tellsFound(said)) ? 'back' : known;
  }, null);
}

const left = <Pet extends Animal>(how: 'missing' | 'back', written: string, pets: readonly Pet[]) =>
  pets.filter((pet) => leaves(sentencesAbout(written, pet, pets)) === how);

/** Most notes have none of it, as it was written: a year of them is read when the app starts. */
const MAY_TELL =
  /perdi|(?:port[oó]n|puerta|reja|valla|verja)\W.*\Wfue\W|nowhere|anywhere|ning[uú]n|desapar|extravi|apare|vuelto|volvi|volver|venir|enc[ou]|cartel|escap|arranc|\b(?:se|nos|me|h?a)\W+(?:larg|sali)|corriendo|disparad|missing|gone|come|came|been|find|found|no sign|seen|poster|ran |run |got out|bolted|took off|slipped|lost/i;

/** Those that a note tells to be missing: "Luna se ha perdido". */
export const missingIn = <Pet extends Animal>(written: string, pets: readonly Pet[]): readonly Pet[] =>
  MAY_TELL.test(written) ? left('missing', written, pets) : [];

/** Of those that are missing, the ones that a note tells to be back. "¡Apareció!" is said of all. */
export function backIn<Pet extends Animal>(written: string, pets: readonly Pet[]): readonly Pet[] {
  const sentences = plain(written)
    .replace(/[¡¿]/g, '')
    .split(/[.!?\n]+ */);
  return sentences.some(tellsFound) && !missingIn(written, pets).length ? pets : left('back', written, pets);
}
