import { rememberFor, rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import {
  BIRTHS,
  EMPTYING,
  FAREWELL,
  HARD_TO_BEAR,
  TREATMENTS,
  VISITS,
  WATCHED,
} from '#/data/agenda/hardDays';
import { finds } from '#/data/health/pattern';
import { meaningsAmong } from '#/rules/profile/conditionWords';
import type { UserProfile } from '#/rules/profile/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import type { EventLike } from './calendar';
import { isShift, isStudied } from './titles';

/** In ten years most titles come many times. */
const soundsHard = rememberText((title: string): boolean => {
  const said = fold(title);
  return HARD_TO_BEAR.some((words) => finds(words, said));
});

/** Whether an event makes its day a hard one. The shift of a nurse in the dialysis ward doesn't. */
export const isHardToBear = rememberFor((event: EventLike): boolean => {
  const title = event.title ?? '';
  const isHard = soundsHard(title) || (!event.recur && FAREWELL.some((words) => words.test(title)));
  return isHard && !WATCHED.test(fold(title)) && !isStudied(fold(title)) && !isShift(event);
});

/** "Cesárea Vale", "Surgery Tom" */
const NAMED_LAST = /^\S+ (de )?(\p{Lu}\p{Ll}+)$/u;
/** "Cesárea Programada", "Surgery Hospital", "Operación Rodilla", "Surgery Monday" */
const NO_NAME =
  /^(progr|hosp|clin|quiro|sanat|day|date|book|plan|sched|privad|urgen|lunes|martes|mierc|jueves|viern|sabad|doming|\w+day$|hern|rodill|menis|cader|hombr|espald|column|ojo|catarat|vesicul|apend|muela|diente|nariz|tabiqu|amigd|varic|juanet|tobill|pie|mano|munec|corazon|prostat|mama|pecho|utero|ovari|tiroid|rinon|colon|knee|hip|shoulder|back|spin|eye|gall|append|tooth|teeth|wisdom|nose|tonsil|vein|bunion|ankle|foot|hand|wrist|heart|breast|womb|thyroid|kidney|bowel)/;

type Known = KnownByName & { profile?: Pick<UserProfile, 'sex'> | null };

/** "Nani’s cataract surgery", but not "Women’s clinic", "Tomorrow’s surgery", "Guy’s hospital" */
const NAMED_FIRST =
  /^(?!Wom[ae]n|M[ae]n|Child|Doctor|Dr|Today|Tomorrow|Next|Last|Surgeon|Saint|St|King|Queen|It|That|What|Let|Here|There)(\p{Lu}\p{Ll}+)['’]s (?!hospital|clinic|surgery$)/u;

/** Whether a title names somebody who isn't the user, also if nobody knows who that is. */
function isOfAnother(title: string, { user }: Known): boolean {
  const name = fold(NAMED_LAST.exec(title.trim())?.[2] ?? NAMED_FIRST.exec(title.trim())?.[1]);
  return name !== '' && !NO_NAME.test(name) && !fold(user?.name).startsWith(name);
}

/** Whether an event is a treatment or a test of the user's own, and no visit to speak of one. */
const isOwn = (event: EventLike, known: Known): boolean =>
  !event.childId &&
  !VISITS.test(fold(event.title)) &&
  !isOfAnother(event.title ?? '', known) &&
  whoseIs(event.title, known) === 'mine';

const isDraining = rememberFor(
  (event: EventLike): boolean => meaningsAmong(fold(event.title), ['drained']).length > 0 && !isShift(event),
);

/** Whether nobody is sent to exercise on its day: blood is given, an anaesthetic wears off. */
export const drains = (event: EventLike, known: Known): boolean => isDraining(event) && isOwn(event, known);

const isSedating = rememberFor(
  (event: EventLike): boolean => meaningsAmong(fold(event.title), ['sedated']).length > 0 && !isShift(event),
);

/** Whether nobody drives home from it. */
export const sedates = (event: EventLike, known: Known): boolean => isSedating(event) && isOwn(event, known);

/** Whether nobody eats on the day before it. */
export const empties = (event: EventLike, known: Known): boolean =>
  drains(event, known) && EMPTYING.test(fold(event.title));

/** A tooth that is taken out, an implant or a biopsy: nobody lies down for long after it, but it bleeds. */
const WOUNDS =
  /\bextraccion(?! de (sangre|datos|humos))|\b(sac|quit|extra)\w+ (\w+ ){0,3}(muelas?|dientes?|cordal(es)?)\b|\b(muelas? del juicio|cordales)\b|\bimplantes?\b|\bbiops(ia|y|ies)|\b(tooth|teeth|molars?) (\w+ )?(out|pulled|remov\w+|extract\w+)\b|\b(pull\w*|tak\w+ out|remov\w+|extract\w+) (\w+ ){0,2}(tooth|teeth|molars?)\b|\b(dental|tooth|teeth) implants?\b|\bimplant (surgery|appointment)\b/;
/** Whether words tell of a small operation that bleeds. */
export const tellsWound = rememberText((said: string): boolean => WOUNDS.test(fold(said)));
/** Whether an event is one of the user's own. */
export const wounds = (event: EventLike, known: Known): boolean =>
  tellsWound(event.title ?? '') && isOwn(event, known);

/** "Llevar a Marisa a la quimio" */
const TAKEN_THERE = /\b(llevar|acompanar|take|drive|bring) (a )?\w+ (a|to|for)\b/;

const isAgainstCancer = rememberFor((event: EventLike): boolean => {
  if (!isHardToBear(event)) return false;
  const said = fold(event.title);
  return (
    TREATMENTS.some((words) => words.test(said)) &&
    meaningsAmong(said, ['cancerNow']).length > 0 &&
    !TAKEN_THERE.test(said)
  );
});

/** Whether it is a chemotherapy or the like of the user's own, also one that comes again each week. */
export const treatsCancer = (event: EventLike, known: Known): boolean =>
  isAgainstCancer(event) && isOwn(event, known);

/** An operation or a chemotherapy of the user's own, after which they need some days. A mother's is hers. */
export function weakens(event: EventLike, known: Known): boolean {
  const [title, said] = [event.title ?? '', fold(event.title)];
  if (event.recur || event.childId || VISITS.test(said) || isOfAnother(title, known)) return false;
  const isTreatment = BIRTHS.test(said)
    ? known.profile?.sex !== 'm' && !WATCHED.test(said) && !isShift(event)
    : isHardToBear(event) && TREATMENTS.some((words) => words.test(said));
  return isTreatment && whoseIs(title, known) === 'mine';
}
