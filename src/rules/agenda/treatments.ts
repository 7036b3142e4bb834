import { rememberFor } from '#/core/remember';
import { fold } from '#/core/text';
import { BIRTHS, FAREWELL, HARD_TO_BEAR, TREATMENTS, VISITS, WATCHED } from '#/data/agenda/hardDays';
import type { UserProfile } from '#/rules/profile/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import type { EventLike } from './calendar';
import { isShift, isStudied } from './titles';

/** Whether an event makes its day a hard one. The shift of a nurse in the dialysis ward doesn't. */
export const isHardToBear = rememberFor((event: EventLike): boolean => {
  const title = fold(event.title);
  const isHard =
    HARD_TO_BEAR.some((words) => words.test(title)) ||
    (!event.recur && FAREWELL.some((words) => words.test(event.title ?? '')));
  return isHard && !WATCHED.test(title) && !isStudied(title) && !isShift(event);
});

/** "Cesárea Vale", "C-section Amy", but not "Cesárea Programada" */
const OF_ANOTHER = /^\S+ (de )?(?!Progr|Hosp|Cl[ií]n|Day|Date|Book|Plan|Sched)(\p{Lu}\p{Ll}+)$/u;

type Known = KnownByName & { profile?: Pick<UserProfile, 'sex'> | null };

function isOwnBirth(title: string, { profile, user }: Known): boolean {
  const name = OF_ANOTHER.exec(title.trim())?.[2];
  return profile?.sex !== 'm' && (!name || fold(user?.name).startsWith(fold(name)));
}

/** An operation or a chemotherapy of the user's own, after which they need some days. A mother's is hers. */
export function weakens(event: EventLike, known: Known): boolean {
  const [title, said] = [event.title ?? '', fold(event.title)];
  if (event.recur || event.childId || VISITS.test(said)) return false;
  const isTreatment = BIRTHS.test(said)
    ? !WATCHED.test(said) && !isShift(event) && isOwnBirth(title, known)
    : isHardToBear(event) && TREATMENTS.some((words) => words.test(said));
  return isTreatment && whoseIs(title, known) === 'mine';
}
