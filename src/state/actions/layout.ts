import { readText, recordOr } from '#/core/read';
import { isDiscoverable } from '#/data/modules';
import { applyBlueprint, ownChoices } from '#/rules/profile/apply';
import { blueprintSignature, orchestrate } from '#/rules/profile/blueprint';
import { firstBudget, firstWeekPlan } from '#/rules/profile/firstPlan';
import { readIntents } from '#/rules/profile/orchestration';
import type { Limits } from '#/rules/profile/safety';
import type { Live } from '../store';

export type LayoutOptions = {
  /** The questions have just been answered: works everything out anew, first plans included. */
  force?: boolean;
  /** Answers just given, over those of the profile. */
  extraAnswers?: Record<string, unknown>;
};

/** What the user wants of the app, wherever the profile keeps it. */
export const intentsOf = (profile: Live['profile']): string[] =>
  profile?.interests?.intents ?? profile?.intents ?? [];

const given = (fields: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(fields).filter(([, value]) => value !== undefined && value !== null && value !== ''),
  );

/** The answers of the first run, replaced by what the profile says by now, replaced by what is being answered. */
function answersOf(profile: Live['profile'], extra: LayoutOptions['extraAnswers']): Record<string, unknown> {
  const { relationship, sex, kids, firstAnswers } = profile ?? {};
  return {
    ...firstAnswers,
    intents: intentsOf(profile),
    ...given({ relationship, sex, kids: kids && (kids.has ? 'yes' : 'no'), kids_count: kids?.count }),
    ...extra,
  };
}

/** How many records there are in the parts of the app that not everybody needs. */
const countsOf = (live: Live) => ({
  pets: live.pets.length,
  vehicles: live.vehicles.length,
  kids: live.children.length,
  trips: live.trips.length,
  // Only whether there are any: these change every day, and the layout doesn't.
  school: Number(live.school.length > 0),
  periods: Number(live.cycle.periods.length > 0),
  courses: Number(live.courses.length + live.assignments.length > 0),
  projects: Number(live.projects.length > 0),
  shared: Number(live.coupleLedger.length > 0),
  rides: Number(Boolean(live.rideBilling.entries?.length || live.rideBilling.invoices?.length)),
});

/** Makes sections, modules and the home fit the user's answers. Answers whether a new layout was applied. */
export function layoutActions(live: Live & { limits: Limits }, activateModule: (route: string) => void) {
  /** The first plans, each by its kind. */
  const runnersFor = (answers: Record<string, unknown>, firstPlan: Record<string, unknown>) => ({
    firstWeek: () => {
      const plan = firstWeekPlan(readIntents({ answers, profile: {} }), readText(answers.rhythm), {
        ...live.limits,
        weightKg: live.profile?.weightKg,
        relationship: live.profile?.relationship,
      });
      if (plan) live.setSavedPlans((plans) => [plan, ...plans]);
    },
    budget: () => live.setBudget((budget) => firstBudget(budget, recordOr(firstPlan.budget))),
  });

  return {
    reorchestrate({ force = false, extraAnswers }: LayoutOptions = {}): boolean {
      try {
        const { homeAffinity, activityLog, personalization } = live;
        const profile = live.profile ?? {};
        const counts = countsOf(live);
        const about = {
          miplanIntake: live.miplanIntake ?? {},
          sectionIntake: profile.sectionIntake ?? {},
          limits: live.limits,
          signals: { counts, affinity: homeAffinity, activityLog },
        };
        const answers = answersOf(live.profile, extraAnswers);
        const signature = blueprintSignature(profile, answers, about);
        const last = live.userBlueprint;
        if (!force && last?.signature === signature) return false;

        const blueprint = orchestrate({ profile, answers, ...about });
        const current = {
          hiddenModules: live.hiddenModules,
          moduleOrder: live.moduleOrder,
          personalization,
          generatedPlans: profile.generatedPlans,
        };
        const overrides = ownChoices(current, last);
        const { merged } = applyBlueprint(blueprint, {
          overrides,
          current,
          setHiddenModules: live.setHiddenModules,
          setModuleOrder: live.setModuleOrder,
          setPersonalization: live.setPersonalization,
          setProfile: live.setProfile,
          // First plans are made right after the questions only, not for somebody who has used the app for years
          // without them.
          runners: force ? runnersFor(answers, blueprint.firstPlan) : {},
        });
        for (const route of merged?.activeModules ?? []) if (isDiscoverable(route)) activateModule(route);
        const own = { hidden: [...overrides.hiddenModules], shown: [...overrides.shownModules] };
        live.setUserBlueprint({ blueprint, signature, appliedAt: new Date().toISOString(), own });
        return true;
      } catch (error) {
        console.warn('The layout could not be worked out', error);
        return false;
      }
    },
  };
}
