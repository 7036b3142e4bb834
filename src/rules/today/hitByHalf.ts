import type { DayKey } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { HITS } from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { withoutWhen } from '#/rules/mood/hardNews';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { othersIn } from './fate';
import { FAMILY, HALVES } from './kin';
import { isNameOf, type Notes } from './notesAbout';

/** "Andrés me pegó": who he is, a note rarely says. A mother or a child is no marriage. */
const HIT_BY = anyWord(
  ...HITS.map((way) =>
    way.replaceAll(
      '@',
      `(?<!\\w)(?!(?:(?:mi|my|our|nuestr[oa]|el|la|the) )?(?:${FAMILY.join('|')}|amig[oa]|friend)\\b)\\w+`,
    ),
  ),
);
/** "Me volvió a pegar": by whom, it doesn't say. */
const HIT_BY_NOBODY = anyWord(
  '(?<=^|[.!?,\\n] ?|\\by )(?:otra vez )?me (?:ha )?(?:(?:volvio|vuelto) a )?(?:peg|golpe|abofete)(?:o|ado|ar)(?= ?(?:$|[.,!?\\n]|otra vez|de nuevo|y |delante))',
);
/** Who may have hit: "A car hit me" tells of no marriage. */
const mayBeHalf = (who: string): boolean =>
  HALVES.includes(who) || FIRST_NAMES.has(who) || /^(?:s?he|ella?)$/.test(who);
const hitIn = rememberFor((written: Written) =>
  textsOf(written).flatMap((text) => {
    const said = withoutWhen(plain(text));
    // "Mi marido me pegó", "Julián me pegó"
    const hit = HIT_BY.exec(said)?.[0] ?? '';
    // "29 weeks, she kicked me awake"
    const who = /^s?he .*kick/.test(hit) ? null : hit.split(' ').slice(0, 2).find(mayBeHalf);
    return who && !othersIn(text).includes(who) ? who : HIT_BY_NOBODY.test(said) ? 'el' : [];
  }),
);
/** Whether a note tells of a day that their other half may have hit them. */
export const isHitOn = (notes: Notes, on: DayKey): boolean =>
  toldOn(notes, on)
    .flatMap(hitIn)
    .some((who) => !isNameOf(notes.children, who));
export const isHitByHalf = (notes: Notes, on: DayKey): boolean =>
  toldOn(notes, on)
    .flatMap(hitIn)
    .some((who) => !FIRST_NAMES.has(who));
