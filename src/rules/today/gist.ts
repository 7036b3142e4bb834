import { anyWord, fold, hasWord, plain } from '#/core/text';
import { LOST_JOB, LOST_STUDIES, NOTICE } from '#/data/mood/whatIsGone';
import type { KnownByName } from '#/rules/profile/whose';
import { tellsEndOfLove } from '#/rules/today/endOfLove';
import {
  dangerIn,
  type Fate,
  fateIn,
  isSomebody,
  othersIn,
  sharedLifeWith,
  tellsDying,
  tellsLostChildOf,
} from '#/rules/today/fate';
import { alsoCalled, isRelative } from '#/rules/today/kin';
import { tellsLostChild } from '#/rules/today/lostChild';
import { ownChildIn } from '#/rules/today/ownChild';
import { type Place, placeIn } from '#/rules/today/whereabouts';

/** Who was in danger, and no longer is. */
export const isHome = (who: string): string => `${who} ya está en casa`;

/** Who was taken for dead, and isn't. */
export const isAlive = (who: string): string => `${who} está vivo`;

/** How notes say it in the fewest words. */
const SAYS: Readonly<Record<Fate, (who: string) => string>> = {
  died: (who) => `Hoy ha muerto ${who}`,
  hits: (who) => `${who} me ha pegado. ${who} y yo hemos roto`,
  left: (who) => `${who} y yo hemos roto`,
  unfriended: (who) => `${who} y yo ya no somos amigos`,
  perhaps: (who) => `Ha fallecido alguien. Se ha ido ${who}`,
};
export const gistOfFate = (fate: Fate, who: string): string => SAYS[fate](who);

const inDanger = (who: string, isDying: boolean, place: Place | null): string => {
  if (isDying) return `${who} está en paliativos`;
  if (place === 'care') return `${who} está en la UCI`;
  return place === 'hospital' || place === 'awake'
    ? `${who} está en el hospital`
    : `${who} ha tenido un accidente`;
};

/** "Leo", "dad": beside a hospital any word may stand. */
const isNamed = (word: string): boolean => /^\p{Lu}/u.test(word) || isRelative(word);

const [OF_JOB, OF_STUDIES] = [anyWord(...LOST_JOB), anyWord(...LOST_STUDIES)];

/** A talk is short. Whoever pastes a letter into it tells little of their own. */
const MOST_WORDS = 200;

/**
 * What a talk tells of whom somebody has lost, in words that the rules for notes understand. "Perhaps" only counts in one that was
 * heard as a loss. What is told of a pet is kept with the pet.
 */
export function gistOf(said: string, isLoss: boolean, pets: KnownByName['pets'] = []): string[] {
  const words = [...new Set(said.match(/\p{L}{2,}/gu) ?? [])]
    .slice(0, MOST_WORDS)
    .filter((word) => isSomebody(word) && !pets.some(({ name }) => hasWord(name, word)));
  const fates = words.map((word) => ({ word, fate: fateIn(said, alsoCalled(word)) }));
  const sure = fates.filter(({ fate }) => fate && fate !== 'perhaps');
  const told = sure.length || !isLoss ? sure : fates.filter(({ fate }) => fate);
  const named = words.filter(isNamed);
  const halves = sharedLifeWith(said);
  // "My brother Tom": of his name alone nobody could say that he wasn't the other half of whoever tells it.
  const others = othersIn(said);
  const calledThere = (word: string) => (others.includes(fold(word)) ? `mi amigo ${word}` : word);
  const isOfHalf = told.some(({ word, fate }) => fate === 'died' && halves.includes(fold(word)));
  const ownChild = ownChildIn(said);
  // Which of several children it is, "hijo" would tell.
  const child = ownChild?.who ? `mi ${ownChild.who === 'boy' ? 'hijo' : 'hija'}` : 'my child';
  const ofChild =
    ownChild?.fate === 'died'
      ? [SAYS.died(child)]
      : ownChild?.danger
        ? [inDanger(child, ownChild.isDying, ownChild.place)]
        : [];
  return [
    ...told.map(({ word, fate }) => SAYS[fate!](fate === 'died' ? calledThere(word) : word)),
    ...named
      .filter((word) => !told.some((one) => one.word === word) && dangerIn(said, alsoCalled(word)))
      .map((word) => inDanger(word, tellsDying(said, [fold(word)]), placeIn(said, alsoCalled(word)))),
    ...named
      .filter((word) => tellsLostChildOf(said, [fold(word)]))
      .map((word) => `El bebé de ${word} ha muerto`),
    ...ofChild,
    ...(tellsLostChild(said, isLoss) ? ['Hemos perdido al bebé'] : []),
    ...(isLoss && OF_JOB.test(plain(said)) && !NOTICE.test(plain(said)) ? ['Me han despedido'] : []),
    ...(OF_STUDIES.test(plain(said)) ? ['Me han echado de la universidad'] : []),
    ...(tellsEndOfLove(said, isLoss) && !told.length ? ['Hemos roto'] : []),
    ...(isOfHalf ? [SAYS.died('mi pareja')] : []),
  ];
}
