import { rememberFor, rememberText } from '#/core/remember';
import { anyWord, fold, hasWord, plain, wordsOf } from '#/core/text';
import { mayFind } from '#/data/health/pattern';
import { NOT_NEWS } from '#/data/mood/hardNews';
import * as SAID from '#/data/pets/farewells';
import { meantAsSaid, withoutStories } from '#/rules/mood/hardNews';
import { diesNext, IT, withNameOfNext } from '#/rules/mood/spokenOf';
import type { PetSpecies } from './record';

export type Animal = { name: string; species?: PetSpecies };

/** It stands for "la" or "him" while a note is read, as `IT` does for the animal. */
const PRONOUN = 'xitx';

/** One pattern for each way: a single one of them all would take the start ten times as long to prepare. */
export const anyOf = (ways: readonly string[], after = '') => {
  const patterns = ways.map(
    (way) =>
      new RegExp(
        `\\b(?:${way})${after}`
          .replaceAll('@', IT)
          .replaceAll('~', PRONOUN)
          .replaceAll('&', `(?:${IT}|${PRONOUN})`),
      ),
  );
  return (said: string): boolean => mayFind(ways, said) && patterns.some((pattern) => pattern.test(said));
};

const hasDied = anyOf(SAID.DIED);
const hasDiedAtEnd = anyOf([`(?:${SAID.DIED_AT_END.join('|')})${SAID.ENDS}`]);
const hasLeft = anyOf(SAID.LEFT);
const isGrief = anyOf(SAID.GRIEF_FOR_PET);
const tellsOfUnnamed = anyOf(SAID.UNNAMED);
const isStillHere = anyOf(SAID.STILL_HERE, '\\b');
const hasReturned = anyOf([SAID.RETURNED], '\\b');
/** "Came home with just the lead" needs no name. */
const SPEAKS_OF_ONE = new RegExp(`${IT}|${PRONOUN}|collar|lead|leash|correa`);
const NOT_SO = anyWord(...SAID.NOT_TOLD_OF_PET);
const NEIGHBOUR_NEAR_IT = new RegExp(`\\b(?:${SAID.NEIGHBOUR_NEAR_IT})\\b`, 'g');
const SUPPOSED = new RegExp(`\\b(?:${SAID.SUPPOSED}) .*?${IT}|${IT} (?:${SAID.NOT_YET})\\b`);
const RELATIVE = anyWord(...SAID.RELATIVES);

/** "La hemos dormido", "sacrificarlo", "put her to sleep": what is only done to animals, or to one that was named. */
const withPronouns = (said: string): string =>
  said
    .replace(
      /\bl[oae] ((?:(?:hemos|han|he|tuvimos que|tuve que) )?(?:dorm|durm|sacrifi|eutan|enterr|inciner|(?:pus|puest)\w+ a dormir)\w*)/g,
      `$1 a ${PRONOUN}`,
    )
    .replace(/\b(dormir|sacrificar|eutanasiar|enterrar|incinerar)l[oae]\b/g, `$1 a ${PRONOUN}`)
    .replace(
      /\b(put|have|had|euthani[sz]ed?) (?:him|her|it) (?=(?:put )?(?:down|to sleep|pts)|$)/g,
      `$1 ${PRONOUN} `,
    );

const called = rememberText(
  (name: string) => new RegExp(`\\b${wordsOf(name).join('[^a-z0-9]+') || '(?!)'}(?=s?\\b)`, 'g'),
);

const DEAR =
  '(?:old|little|poor|sweet|lovely|dear|darling|beautiful|beloved|pobre|querid[oa]|viej(?:it)?[oa]|pequen[oa]|amad[oa]|lind[oa]|hermos[oa]|precios[oa]|ador\\w+)';

const calledByKind = rememberText(
  (kinds: string) =>
    new RegExp(
      `(?:\\b(a|de)l |(?<=^|[.!?] )|\\b(?:mis?|nuestr[oa]|la|el|my|our|the) )(?:${DEAR} )*(?:${kinds})\\b(?! de (?!\\d|casa|toda|l[oa]s (?:nin|crio|peque|chic)))`,
      'g',
    ),
);

type Meant = {
  names: readonly string[];
  /** Its kinds, where "la gata" can only be this one. */
  kinds: string;
  /** Whether "la" and "him" can only be this one. */
  isOnly: boolean;
  /** What the other animals are called. */
  others?: readonly string[];
  /** Whether it is an animal: "mi perra Luna" means it, but "mi perro Dan" no brother of this name. */
  isAnimal?: boolean;
};

const OWN_PET = `\\b(?:mis?|nuestr[oa]s?|la|el|my|our) (?:${DEAR} )*(?:${Object.values(SAID.PET_WORDS).join('|')})(?: ${DEAR})*\\b`;
const SOME_PET = new RegExp(`${OWN_PET}(?! de\\b)`);
/** "Se murió mi perrita Canela", "murió mi gata, Luna", but not "ha muerto mi gata, Luna la busca" */
const INTRODUCED = new RegExp(`${OWN_PET}(?: (?=${IT})|, (?=${IT} ?(?:$|[.,;:!(-])))`, 'g');

/** "Nuestra Luna", "our dog Luna", and "la Luna", as people say in Chile or Catalonia */
const OWN = new RegExp(`(?:\\b(?:mi|nuestr[oa]|my|our|la|el) (?:${DEAR} )*)?${IT}(?:,? ${IT})*`, 'g');

/** "Luna, la perra de mi vida, ha muerto" */
const ASIDE = new RegExp(
  `${IT},? [^,.!?]{2,40},(?= (?:se |has |just )?(?:ha |murio|muerto|fallecio|died|passed))`,
  'g',
);

/** The sentences of a note, with the animals that are meant as `IT`; none if it speaks of no such animal. */
function sentencesOf(written: string, { names, kinds, isOnly, isAnimal }: Meant): string[] {
  const said = plain(written.replace(/\n+/g, '. '));
  const withName = names.reduce((text, name) => text.replace(called(name), IT), said);
  const named = (isAnimal ? withName.replace(INTRODUCED, '') : withName)
    .replace(new RegExp(`\\b(a|de)l (?=${IT})`, 'g'), '$1 ')
    .replace(calledByKind(kinds), (_, of?: string) => (of ? `${of} ${IT}` : IT));
  // "Lo dormimos a Tobi"
  const meant = isOnly ? withPronouns(named).replace(`a ${PRONOUN} a ${IT}`, `a ${IT}`) : named;
  if (!meant.includes(IT) && !meant.includes(PRONOUN)) return [];
  // A question tells nothing: "Should we let Luna go?"
  const sentences = (
    meant
      .replace(OWN, IT)
      .replace(ASIDE, IT)
      .match(/[^.!?]+[.!?]*/g) ?? []
  ).map((sentence) => (sentence.includes('?') ? '' : sentence.replace(/[.!]+$/, '').trim()));
  return isAnimal ? withNameOfNext(sentences, SOME_PET) : sentences;
}

/**
 * Whether a note tells that an animal with one of these names has died. "Dormimos a Luna" does, "dormimos a Luna en su cama"
 * doesn't, and after "nos despedimos de Luna" what stands beside it has to tell. In doubt it lives: it needs its medicine.
 */
function tells(written: string, meant: Meant): boolean {
  if (!SAID.MAY_TELL.test(plain(written))) return false;
  const sentences = sentencesOf(withoutStories(written), meant);
  if (diesNext(sentences, meant)) return true;
  return sentences.some((said, at) => {
    if (!SPEAKS_OF_ONE.test(said) || !SAID.MAY_TELL.test(said)) return false;
    const isDeath = hasDied(said);
    const isDeathAtEnd = !isDeath && hasDiedAtEnd(said);
    if (!isDeath && !isDeathAtEnd && !hasLeft(said)) return false;
    if (!isToldOf(said)) return false;
    // "Luna está muerta de sueño"
    if (isDeath) return hasDied(meantAsSaid(said));
    if (isStillHere(said) || hasReturned(sentences[at + 1] ?? '')) return false;
    const around = sentences.slice(Math.max(0, at - 1), at + 2).join('. ');
    return isDeathAtEnd || (isGrief(around) && !RELATIVE.test(around));
  });
}

const NO_KIND = '(?!)';
const kindsOf = (pets: readonly Animal[]): string =>
  [...new Set(pets.map(({ species }) => (species ? SAID.PET_WORDS[species] : NO_KIND)))].join('|');

const ACCENTED: Record<string, string> = {
  a: 'aáàâ',
  e: 'eéèê',
  i: 'iíìî',
  o: 'oóòô',
  u: 'uúùü',
  n: 'nñ',
  c: 'cç',
};
const anyAccent = (name: string): string =>
  (wordsOf(name)[0] ?? NO_KIND)
    .replace(/(?<=..)[aeo]$/, '')
    .replace(/[aeiounc]/g, (letter) => `[${ACCENTED[letter]}]`);

const OF_A_DOG = new RegExp(`\\b${SAID.OF_A_DOG}\\b`);
const onlyDog = <Pet extends Animal>(pets: readonly Pet[]): Pet | undefined => {
  const dogs = pets.filter(({ species }) => species === 'dog');
  return dogs.length === 1 ? dogs[0] : undefined;
};

/** What a note has that may speak of them, as it was written: a year of notes is read when the app starts. */
const mentions = rememberFor(
  (pets: readonly Animal[]) =>
    new RegExp(
      [
        ...pets.map(({ name }) => anyAccent(name)),
        kindsOf(pets),
        SAID.ANY_PET,
        SAID.DONE_TO_PETS,
        ...(pets.length === 1 || onlyDog(pets) ? ['correa|collar|ladrar|maullar|lead|leash|bark|meow'] : []),
      ].join('|'),
      'i',
    ),
);

/** "Lunita" for Luna, "Frijolito" for Frijol */
const alsoNamed = rememberText((name: string): readonly string[] => {
  const stem = fold(name).replace(/[aeo]$/, '');
  return stem.length > 2 && !/it$/.test(stem) ? [name, `${stem}ita`, `${stem}ito`] : [name];
});
const isNamed = (written: string, { name }: Animal): boolean =>
  alsoNamed(name).some((one) => hasWord(written, one));

/** By what a note may speak of one of them: "la gata" where there is only one. */
function meantBy(written: string, pet: Animal, pets: readonly Animal[]): Meant {
  const named = pets.filter((one) => isNamed(written, one));
  const [only] = named.length ? named : pets;
  const isOnlyOfKind = pets.filter(({ species }) => species === pet.species).length === 1;
  const kinds = [isOnlyOfKind ? kindsOf([pet]) : NO_KIND, pets.length === 1 ? SAID.ANY_PET : NO_KIND];
  const isOnly = pet === only && (named.length || pets.length) === 1;
  const others = pets.filter((one) => one !== pet).flatMap(({ name }) => wordsOf(name));
  return { names: alsoNamed(pet.name), kinds: kinds.join('|'), isOnly, others, isAnimal: true };
}

/** The sentences of a note that speaks of an animal, with "@" for it. */
export const sentencesAbout = (written: string, pet: Animal, pets: readonly Animal[]): string[] =>
  mentions(pets).test(written) ? sentencesOf(withoutStories(written), meantBy(written, pet, pets)) : [];

/** Whether a sentence is meant: not dreamt, feared or told of somebody else's. */
export const isToldOf = (said: string): boolean => {
  const text = said.replace(NEIGHBOUR_NEAR_IT, '');
  return ![NOT_SO, NOT_NEWS, SUPPOSED].some((words) => words.test(text));
};

/** Those of whose death a note tells: "We had to put Rex down". */
export function deathsIn<Pet extends Animal>(written: string, pets: readonly Pet[]): readonly Pet[] {
  if (!mentions(pets).test(written)) return [];
  const said = plain(written);
  const dog = OF_A_DOG.test(said) ? onlyDog(pets) : undefined;
  const isOtherNamed = () => pets.some((pet) => pet !== dog && hasWord(written, pet.name));
  const only = pets.length === 1 ? pets[0] : dog && !isOtherNamed() ? dog : undefined;
  // Beside a father's death its lead may only hang there.
  if (only && tellsOfUnnamed(said) && !RELATIVE.test(said) && !NOT_SO.test(said)) return [only];
  return pets.filter((pet) => tells(written, meantBy(written, pet, pets)));
}

/** The sentences of a note as `anyOf` and `ofNamed` read them, with "@" for whoever is called by one of these names. */
export const sentencesWith = (written: string, names: readonly string[]): string[] =>
  sentencesOf(withoutStories(written), { names, kinds: NO_KIND, isOnly: false });

/** Whether a note tells of the death of any of them, also if nobody can say of which. */
export const tellsDeathOf = (written: string, pets: readonly Animal[]): boolean =>
  pets.length > 0 &&
  mentions(pets).test(written) &&
  (deathsIn(written, pets).length > 0 ||
    tells(written, {
      names: pets.map(({ name }) => name),
      kinds: `${kindsOf(pets)}|${SAID.ANY_PET}`,
      isOnly: true,
    }));
