import { capitalise } from '#/core/text';
import { pick } from '#/i18n/pick';

/** Whether today, or this week, is a hard one, as `app.dayNow` says. The app fills it in when it starts: no prompt has to be handed it. */
export const dayAtHand = { isHard: (): boolean => false, isHardWeek: (): boolean => false };

/** What a model is told while somebody feels bad, has a funeral or a treatment, or mourns. The cause stays here. */
const ofHardDays = (): string =>
  pick(
    'son días difíciles: acompaña, sin celebrar, sin animar a rendir y sin sacar metas, rachas, planes de antes, un embarazo ni a personas o animales de los que no hable, y no adivines por qué',
    'these are hard days: keep them company, no cheering, no push to achieve, no word on goals, streaks, earlier plans, a pregnancy, people or pets unless they speak of them, and no guess at the reason',
  );

/**
 * Puts the day last, where it outweighs the task: a review "that motivates" doesn't on the day of a funeral. It is no fact
 * among the data, in which a model follows no instructions.
 */
export const withDay = (system: string): string =>
  dayAtHand.isHard() || dayAtHand.isHardWeek() ? `${system}\n\n${capitalise(ofHardDays())}.` : system;
