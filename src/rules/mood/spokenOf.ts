import { anyWord } from '#/core/text';
import { STORY } from '#/data/mood/hardNews';
import * as SAID from '#/data/mood/toldNext';
import { IN_DANGER, UNREAL } from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { WORD_NAMES } from '#/data/profile/wordNames';
import { meantAsSaid, withoutWhen } from './hardNews';

/** It stands for whoever is spoken of, a person or an animal, while a note is read. */
export const IT = 'xpetx';
/** A pattern with "@" for whoever is spoken of. */
export const ofNamed = (pattern: string, flags?: string): RegExp =>
  new RegExp(pattern.replaceAll('@', IT), flags);

const NAMED = ofNamed('@');
const IS_ILL = anyWord(...IN_DANGER, SAID.ILL_OR_HURT);
const IS_UNREAL = anyWord(UNREAL);
const NOT_THEM = ofNamed(`\\b(?:${SAID.NOT_THEM.join('|')})`);
const SOMEBODY = anyWord(`(?:${SAID.SOMEBODY_ELSE})s?`);
/** "Murió en el hospital su padre" */
const WHOSE =
  /(?<=\w )(?<!\b(?:de|con|a|en|por|y|junto a|of|with|to|by|and|in) )(?:(?:su|mi|el|la|un|una|tu) \w+|others)$/;
const CIRCUMSTANCE = / (?:antes|mientras|cuando|porque|que|sin|justo)\b/;

/** Whom a sentence may be about. */
type Spoken = {
  /** What others are called: the other animals of a home. */
  others?: readonly string[];
  /** By which word they can't be meant: "he" is no mother. */
  notBy?: RegExp;
};

const namesSomebody = (said: string, others: readonly string[]): boolean =>
  SOMEBODY.test(said) ||
  (said.match(/\p{L}{3,}/gu) ?? []).some(
    (word) => word !== IT && ((FIRST_NAMES.has(word) && !WORD_NAMES.has(word)) || others.includes(word)),
  );

const [HELPER, HELPS] = [new RegExp(`\\b${SAID.HELPED_BY}\\w+`, 'g'), ofNamed(`\\b${SAID.HELPED_BY}@`)];
/** Whether the next sentence may tell of them, as nobody else is named behind them. */
export const isLastNamed = (said: string, others: readonly string[] = []): boolean =>
  !HELPS.test(said) &&
  !SAID.HAS_FOUND_THEM.test(said) &&
  !namesSomebody(said.slice(said.lastIndexOf(IT) + IT.length).replace(HELPER, ''), others);

const NUMBER =
  '(\\d+|\\w+teen|\\w+ty(?:[- ]\\w+)?|one|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve|\\w+ (?=anos))';
/** "Dan.", "Se llamaba Luna", "Dan was only 29": who was meant in the sentence before. */
const SAYS_WHO = ofNamed(
  `^(?:(?:(?:his|her|its) name (?:was|is)|se llamaba|(?:it|that) was|era|fue|mi|my|our|nuestr[oa]|pobre|poor) )*@(?:,? (?:(?:was|tenia|iba a cumplir|would have been|only|just|barely|nearly|solo|apenas|casi|recien) )*${NUMBER}(?: ?(?:years?|yrs?|months?|weeks?|anos|anitos|meses|semanas)\\b.*)?)?$`,
);
const OF_ELDERS =
  /\b(?:padres?|madre|papa|mama|viej[oa]|abuel\w+|dad|mum|mom|mam|mother|father|gran\w*|nan)\b/;
/** "My dad died. Dan was only 12": no father, but his child. */
const FOR_ELDERS = /\b(?:name|llamaba|[4-9]\d|1\d\d)\b/;
/**
 * With a name that only the next sentence says: "My brother killed himself. Dan." `who` finds the brother, but not "her brother".
 */
export const withNameOfNext = (sentences: readonly string[], who: RegExp): string[] =>
  sentences.map((said, at) => {
    const next = [1, 2]
      .map((further) => sentences[at + further] ?? '')
      // "Car crash."
      .find((one, after) => after || NAMED.test(one) || one.split(' ').length > 3);
    const isMeant =
      next &&
      !NAMED.test(said) &&
      SAYS_WHO.test(next) &&
      (!OF_ELDERS.test(said) || FOR_ELDERS.test(sentences.slice(at + 1, at + 4).join(' ')));
    // "Dan. My brother. He …"
    const isSame = sentences[at - 1] === IT && said.replace(who, '') === '';
    return isMeant || isSame ? said.replace(who, IT) : said;
  });

/** The clauses of a sentence behind the first: "tuvo un ictus | murió en la ambulancia". */
const clausesOf = (said: string): string[] =>
  said.split(/, (?:(?:y|and) )?| (?:y|and|pero|but) (?!media\b|cuarto\b)/);

/**
 * Whether a note tells of a death without a name, and it is that of whoever was named last before and was ill, hurt or the topic:
 * "Mum fell. She died at four".
 */
export function diesNext(sentences: readonly string[], { others = [], notBy }: Spoken = {}): boolean {
  /** What was last said of them, until somebody else is named. */
  let spoken = '';
  for (const said of sentences.flatMap(clausesOf).map((clause) => clause.trim())) {
    if (NAMED.test(said)) {
      spoken = isLastNamed(said, others) && !STORY.test(said) && !SAID.DREAMT.test(said) ? said : '';
    } else if (spoken) {
      const [isIll, short] = [IS_ILL.test(spoken), withoutWhen(meantAsSaid(said))];
      const isDeath = isIll
        ? SAID.DIED_NEXT.test(short) || SAID.LOST_NEXT.test(short)
        : SAID.DIED_NEXT.test(short) && !NOT_THEM.test(spoken);
      const isOther = () =>
        notBy?.test(said) || IS_UNREAL.test(said) || WHOSE.test(short.split(CIRCUMSTANCE)[0]!);
      if (isDeath && !isOther()) return true;
      // "Bloody road"
      const isMeanwhile =
        IS_ILL.test(said) || SAID.MEANWHILE.test(said) || (isIll && said.split(' ').length < 6);
      const isOfAnother = namesSomebody(said.replace(SAID.WHO_TENDS_THEM, ''), others) || STORY.test(said);
      spoken = isMeanwhile && !isOfAnother ? `${spoken} ${said}` : '';
    }
  }
  return false;
}
