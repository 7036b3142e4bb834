import { isRecord, listOr, recordOr, textOr } from '#/core/read';
import type { Blueprint } from '#/rules/profile/record';
import { slots } from '../slots';
import type { Live } from '../store';

export type LayoutOptions = {
  /** Works the layout out again though nothing has changed that it depends on. */
  force?: boolean;
  /** Answers just given, over those of the profile. */
  extraAnswers?: Record<string, unknown>;
};

/** What the user wants of the app, wherever the profile keeps it. */
export function intentsOf(profile: unknown): unknown[] {
  const { interests, intents } = recordOr(profile);
  const declared = recordOr(interests).intents;
  return Array.isArray(declared) ? declared : listOr(intents);
}

function answersOf(profile: Live['profile'], extra: unknown): Record<string, unknown> {
  const { relationship, sex, kids } = recordOr(profile);
  const { has, count } = recordOr(kids);
  return {
    intents: intentsOf(profile),
    relationship: textOr(relationship),
    sex: textOr(sex),
    ...(Boolean(has) && { kids: 'yes' }),
    ...(count !== undefined && { kids_count: count }),
    ...recordOr(extra),
  };
}

/** The lists of the user's own layout, which stand over every proposal. */
const ownLists = ({ pinnedSpace, sectionOrder, homeSections }: Live['personalization']) =>
  Object.fromEntries(
    Object.entries({ pinnedSpace, sectionOrder, homeSections }).filter(([, list]) => Array.isArray(list)),
  );

/** Makes sections, modules and the home fit the user's answers. Answers whether a new layout was applied. */
export function layoutActions(live: Live) {
  return {
    reorchestrate({ force = false, extraAnswers }: LayoutOptions = {}): boolean {
      const { layout } = slots;
      if (!layout) return false;
      try {
        const { pets, vehicles, children, trips, homeAffinity, activityLog, personalization } = live;
        const profile = live.profile ?? {};
        const counts = {
          pets: pets.length,
          vehicles: vehicles.length,
          kids: children.length,
          trips: trips.length,
        };
        const about = {
          miplanIntake: live.miplanIntake ?? {},
          sectionIntake: isRecord(profile.sectionIntake) ? profile.sectionIntake : {},
          signals: { counts, affinity: homeAffinity, activityLog },
        };
        const answers = answersOf(live.profile, extraAnswers);
        const signature = layout.signatureOf(profile, answers, about);
        if (!force && live.userBlueprint?.signature === signature) return false;

        const blueprint = layout.orchestrate({ profile, answers, ...about, now: Date.now() });
        const { hiddenModules, moduleOrder } = live;
        layout.apply(blueprint, {
          overrides: {
            hiddenModules,
            ...(moduleOrder.length > 0 && { moduleOrder }),
            ...ownLists(personalization),
          },
          current: {
            hiddenModules,
            moduleOrder,
            personalization,
            generatedPlans: listOr(profile.generatedPlans),
          },
          setHiddenModules: live.setHiddenModules,
          setModuleOrder: live.setModuleOrder,
          setPersonalization: live.setPersonalization,
          setProfile: live.setProfile,
          runners: {},
        });
        live.setUserBlueprint({
          blueprint: blueprint as Blueprint,
          signature,
          appliedAt: new Date().toISOString(),
        });
        return true;
      } catch (error) {
        console.warn('The layout could not be worked out', error);
        return false;
      }
    },
  };
}
