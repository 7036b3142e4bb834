import { foodMeant, restrictionsMeant, thingsIn } from '#/rules/food/avoided';
import { isRestriction } from '#/rules/food/restrictions';
import type { MiPlanIntake } from '#/rules/plan/record';
import { getSectionAnswers, sectionIntakePatch } from '#/rules/questionnaire/section';
import type { UserProfile } from './record';

// What somebody doesn't eat is told in several places: in the profile, to the food section, for the personal plan. Every
// warning goes by all of them, so the profile lists all of them too, and what is taken off there is taken off everywhere.

type Profile = UserProfile | null;

/** The restriction that is meant ("nuts" for "cacahuetes"), else the user's own word ("kiwi"). */
function namesOf(said: string): string[] {
  if (isRestriction(said)) return [said];
  const meant = restrictionsMeant(said);
  return meant.length ? meant : [foodMeant(said)];
}

const without = (list: unknown, thing: string): string[] =>
  thingsIn(list).filter((said) => !namesOf(said).includes(thing));

const toldToFood = (profile: Profile) => getSectionAnswers(profile, 'food').restrictions;

export const avoidedThings = (profile: Profile, plan: MiPlanIntake | null): string[] => [
  ...new Set(
    [profile?.restrictions, profile?.allergies, toldToFood(profile), plan?.allergies]
      .flatMap(thingsIn)
      .flatMap(namesOf),
  ),
];

export const withAvoided = (profile: Profile, thing: string): UserProfile => ({
  ...profile,
  restrictions: [...new Set([...(profile?.restrictions ?? []), thing])],
});

export const withoutAvoided = (profile: Profile, thing: string): UserProfile => ({
  ...profile,
  restrictions: without(profile?.restrictions, thing),
  ...(profile?.allergies ? { allergies: without(profile.allergies, thing) } : null),
  ...(toldToFood(profile)
    ? sectionIntakePatch(profile, 'food', { restrictions: without(toldToFood(profile), thing) })
    : null),
});

export const planWithoutAvoided = (plan: MiPlanIntake, thing: string): MiPlanIntake => ({
  ...plan,
  allergies: without(plan.allergies, thing),
});
