import { anyWord, fold, plain } from '#/core/text';
import { FATE_WEIGHTS } from '#/data/mood/fateWeights';
import { SO_TO_SPEAK } from '#/data/mood/hardNews';
import { BREAKS_DOWN, OF_EXAM } from '#/data/mood/whoIsGone';
import { readWeights } from '#/rules/mood/cries';
import { dangerIn, fateIn, isLivingIn, POPE } from './fate';
import { fateSlots, isUnnamed, SURELY_GONE, whoIsNamed } from './fateSlots';
import { gistOfFate } from './gist';
import { alsoCalled, FAMILY, isRelative, RELATIVES } from './kin';

const FATES = (['died', 'left'] as const).map((fate) => {
  const { bias, step, weights } = FATE_WEIGHTS[fate];
  const known = readWeights(weights);
  return {
    fate,
    sureOf(note: string, who: string): number {
      const { slots, share } = fateSlots(note, who);
      return bias + share * step * slots.reduce((sum, slot) => sum + known[slot]!, 0) - SURELY_GONE[fate];
    },
  };
});

const nameOf = (who: string): string =>
  isRelative(who) ? who : who.replace(/^\p{L}/u, (first) => first.toUpperCase());

const ACCENTED: Readonly<Record<string, string>> = { a: '[aá]', e: '[eé]', i: '[ií]', o: '[oó]' };
const KIN = RELATIVES.map((word) => `${word.replace(/[aeio]/g, (letter) => ACCENTED[letter]!)}s?`).join('|');
/** "Sinéad in work wasn’t in, her mam died", "A Paula se le ha muerto el padre": whoever is named beside it lives as well. */
const DEATH_OF_OTHERS = new RegExp(
  `(?<!\\p{L})(?:her|his|their) (?:${KIN})(?:['’]?s| has| had| just| sadly)* (?:died|dead|passed(?: away)?)(?!\\p{L})|(?:(?<!\\p{L})a \\p{L}+(?: \\p{Ll}+){0,4} )?(?<!\\p{L})se les? (?:ha )?(?:muri[oó]|muerto|falleci[oó]|fallecido) (?:el|la|su) (?:${KIN})(?!\\p{L})`,
  'giu',
);
/** "Ana’s mum", "her mum", "la madre de Ana", "el papá de mi novia": neither her nor one's own. */
const OF_OTHERS = new RegExp(
  `(?:\\p{L}+['’]s|(?<!\\p{L})[Hh]er|(?<!\\p{L})[Hh]is|(?<!\\p{L})[Tt]heir) (?:${KIN})(?!\\p{L})|(?<!\\p{L})(?:${KIN}|beb[eé]|perr[oa]|gat[oa]) de (?:mi |la |el )?\\p{L}+`,
  'gu',
);

const SENTENCES = /[^.!?\n]+[.!?\n]*/g;
const FUNERAL = anyWord('funeral|burial|wake|entierro|velorio|velatorio|tanatorio');
const BURIED = anyWord('buried|enterrad[oa]|enterramos|cremated|incinerad[oa]');
const SAYS_WHO = anyWord('passed|gone|went|lost|left us|slipped|woke|dejo|dejado|ido|fue|apag\\w+|perd\\w+');
/** Whoever stands at a funeral isn't the one who has died: "Funeral today, Dad in his good coat", "Buried her today. Dad held my hand". */
const withoutFunerals = (note: string): string =>
  (note.match(SENTENCES) ?? [])
    .filter((sentence, at) => {
      const said = fold(sentence);
      // "Found Pepper by the road. Buried her"
      return !(FUNERAL.test(said) || (at === 0 && BURIED.test(said))) || SAYS_WHO.test(said);
    })
    .join('');

const FIGURES = new RegExp(SO_TO_SPEAK.source, 'gi');
/** "Kate passed!!! Three goes at the theory", "Raj is dead tired": they live. */
const withoutFigures = (note: string): string => {
  const said = OF_EXAM.test(plain(note)) ? note.replace(/\bpassed\b(?! away)/gi, 'did it') : note;
  return SO_TO_SPEAK.test(fold(said))
    ? said.normalize('NFD').replace(/\p{M}/gu, '').replace(FIGURES, 'tired')
    : said;
};

/** Beside the likeliest one others are meant by the same words: "Nana Pearl". */
const NEAR = 0.5;

/** So much surer one has to be of a death in a note that sounds ordinary. */
const ORDINARY = 0.8;

/**
 * Who has died or left by a note, where no list knows how it is said: "Maureen passed on Sunday". In the fewest words, as of a talk.
 * That a love is over is only believed of a note that was heard as hard news: "Sara se fue a la uni". What this needs is large:
 * import it when there is something to read.
 */
export function hearsFate(written: string, isLoss: boolean): string[] {
  const own = written.replace(DEATH_OF_OTHERS, '').replace(OF_OTHERS, 'somebody').replace(POPE, 'somebody');
  const note = withoutFunerals(withoutFigures(own));
  const people = whoIsNamed(note);
  const isKnown = people.some((who) => !['perhaps', null].includes(fateIn(note, alsoCalled(who))));
  if (isKnown) return [];
  // "Truck battery died. RIP Betsy lol"
  const isOfThing = BREAKS_DOWN.test(plain(written));
  const heard = people
    .filter((who) => !isOfThing || isRelative(who))
    .filter((who) => dangerIn(note, alsoCalled(who)) === null && !isLivingIn(note, alsoCalled(who)))
    .flatMap((who) => FATES.map(({ fate, sureOf }) => ({ who, fate, sure: sureOf(note, who) })))
    // With a mother no love is over.
    .filter(
      ({ who, fate, sure }) =>
        sure > (isLoss ? 0 : ORDINARY) && (fate === 'died' || (isLoss && !FAMILY.includes(fold(who)))),
    );
  const most = Math.max(...heard.map(({ sure }) => sure));
  return heard
    .filter(({ who, sure }) => sure > most - NEAR && !isUnnamed(who))
    .map(({ who, fate }) => gistOfFate(fate, nameOf(who)));
}
