import { type DayKey, daysBetween, lastDays } from '#/core/days';
import { answerFor } from '#/rules/mood/answers';
import { heardOfBody } from '#/rules/mood/toldNews';
import { ownBodyOn } from '#/rules/profile/ownBody';
import type { Notes } from '#/rules/today/notesAbout';
import type { Unfitting } from './unfit';

// Notes may be misread, and who is pregnant may have asked her midwife about crossfit: what falls silent by them can be switched on again.

/** What nobody can switch on again: it would harm whatever they say, or was told of in the profile. */
export const heldBack = ({ isIll, ...limits }: Unfitting): Unfitting => ({
  mustNotFast: limits.mustNotFast || isIll,
  mustFastGently: limits.mustFastGently,
  keepsWeight: limits.keepsWeight,
  figuresHarm: limits.figuresHarm,
  isMinor: limits.isMinor,
  mustNotDrinkMuch: limits.mustNotDrinkMuch,
  sugarMedicine: limits.sugarMedicine,
  mustRest: limits.mustRest,
  hadSeizure: limits.hadSeizure,
  hasWeakHeart: limits.hasWeakHeart,
  hasLegClot: limits.hasLegClot,
  usesWheelchair: limits.usesWheelchair,
});

/** Whether somebody has said that they want to hear of it, and has told nothing new of their body since. */
function isWantedAnyway(title: string, known: Notes, day: DayKey): boolean {
  const answer = answerFor(title, null, known.toldNews);
  if (!answer?.isWanted || answer.day > day) return false;
  const { journal, mood, toldNews, children } = known;
  const told = { journal, mood, children };
  return (
    !lastDays(day, daysBetween(answer.day, day)).some((on) => ownBodyOn(told, on).size > 0) &&
    !heardOfBody({ journal, mood, toldNews }, day).some((heard) => heard.day > answer.day)
  );
}

/** The limits that speak against a thing, after what somebody has answered about it. */
export const limitsFor = (title: string, limits: Unfitting, known: Notes, day: DayKey): Unfitting =>
  isWantedAnyway(title, known, day) ? heldBack(limits) : limits;
