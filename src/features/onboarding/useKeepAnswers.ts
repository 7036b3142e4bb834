import { readText } from '#/core/read';
import { GOAL_KEY, glassesForWeight } from '#/rules/food/water';
import type { UserProfile } from '#/rules/profile/record';
import { useApp } from '#/state/app';

/** Files what the user has said about themselves, each thing where the app looks for it. */
export function useKeepAnswers() {
  const { setUser, setProfile, addWeight, setWater } = useApp();
  return (said: { name?: unknown }, patch: Partial<UserProfile>) => {
    const name = readText(said.name);
    if (name) setUser((user) => ({ ...user, name }));
    setProfile(patch);
    const { weightKg } = patch;
    if (!weightKg) return;
    // The log of weighings has the last word on what somebody weighs.
    addWeight(weightKg);
    setWater((log) => (log[GOAL_KEY] ? log : { ...log, [GOAL_KEY]: glassesForWeight(weightKg, log) ?? 0 }));
  };
}
