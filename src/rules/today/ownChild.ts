import { anyWord, fold, plain } from '#/core/text';
import { boyOrGirl } from '#/data/profile/boysAndGirls';
import { tellsLoss } from '#/rules/mood/hardNews';
import type { KnownByName } from '#/rules/profile/whose';
import { dangerIn, type Fate, fateIn, tellsDying } from './fate';
import { type Place, placeIn } from './whereabouts';

/** "My son", "nuestra niña", but not "my son Tom", "my son's teacher", "my son-in-law" */
const OWN_CHILD =
  /(?<!\p{L})(?:[Mm]y|[Oo]ur|[Mm]i|[Nn]uestr[oa]) (?:(?:little|baby|only|sweet|beautiful|darling|pequeñ[oa]|querid[oa]) )*(?:son|daughter|boy|girl|child|hij[oa]|niñ[oa])(?!\p{L}|['’]s (?!gone|dead|in\b)|[ -]in[ -]law| pol[ií]tic|,? \p{Lu})/gu;
/** A child that wasn't born yet, or a dog */
const NO_CHILD = anyWord(
  'stillborn|born (?:dead|sleeping|asleep|still|without)|naci(?:o|do) (?:ya )?(?:muert[oa]|sin (?:vida|llorar|respirar))|heartbeat|latido|embaraz\\w+|pregnan\\w+|miscarr\\w+|aborto|(at|a las|de) \\w+ (weeks|semanas)|vets?|veterinari[oa]|dogs?|cats?|perr[oa]|gat[oa]',
);
/** Whether a note tells of a child that is none of those at home. */
export const isOfUnborn = (written: string): boolean => NO_CHILD.test(plain(written));
const [SON, DAUGHTER] = [anyWord('son|boy|hijo|nino'), anyWord('daughter|girl|hija|nina')];
const CHILD_IS_GONE =
  /\bhijo(?: ?i?s gone| has gone| (?:ya )?no esta| se (?:nos )?(?:ha ido|fue))(?= ?(?:[.,;!\n]|$))/;

export type OwnChild = {
  /** Which of several it may be: "my son" */
  who: 'boy' | 'girl' | null;
  danger: boolean | null;
  place: Place | null;
  isDying: boolean;
  fate: Fate | null;
};

/** What a note tells of the user's own child without a name: "My son died last night"; null if it speaks of none. */
export function ownChildIn(written: string): OwnChild | null {
  const said = written.replace(OWN_CHILD, 'hijo');
  if (said === written || isOfUnborn(written)) return null;
  const called = fold(written.match(OWN_CHILD)!.join(' '));
  const [isSon, isDaughter] = [SON.test(called), DAUGHTER.test(called)];
  const told = fateIn(said, ['hijo']);
  // A child that hits still needs them, and one that was lost at the fair was found.
  const isHere =
    told === 'hits' ||
    (told === 'left' && !/\b(?:without|sin) hijo\b/.test(said)) ||
    (told === 'perhaps' && /\blost hijo at (?!\d|birth)/.test(said));
  const fate = isHere ? null : told;
  const isHeard = fate !== 'perhaps' || tellsLoss(written) || CHILD_IS_GONE.test(plain(said));
  return {
    who: isSon === isDaughter ? null : isSon ? 'boy' : 'girl',
    danger: dangerIn(said, ['hijo']),
    place: placeIn(said, ['hijo']),
    isDying: tellsDying(said, ['hijo']),
    fate: isHeard ? fate : null,
  };
}

/** Which of the children a note means by "my son"; none where it may be one of two. */
export function childMeant(children: KnownByName['children'] = [], { who }: OwnChild): string | undefined {
  const may = children.filter(({ name }) => !who || [who, null].includes(boyOrGirl(name)));
  return may.length === 1 ? fold(may[0]!.name).trim() : undefined;
}
