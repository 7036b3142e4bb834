import { GLASS_KEY, GOAL_KEY, glassesOn, setGlasses, waterGoal } from '#/rules/food/water';
import { useApp } from '#/state/app';
import { useToday } from '#/ui/useToday';

/** Today's glasses and what can be done with them, for the screen and its widget alike. */
export function useWater() {
  const { water, setWater, logActivity } = useApp();
  const today = useToday();
  const goal = waterGoal(water);

  function change(next: (count: number) => number): void {
    let [before, after] = [0, 0];
    setWater((log) => {
      before = glassesOn(log, today);
      after = Math.max(0, next(before));
      return setGlasses(log, today, after);
    });
    if (after <= before) return;
    logActivity({
      module: 'water',
      kind: 'water.glass.add',
      title: { es: 'Agua', en: 'Water' },
      subtitle: `${after} / ${goal}`,
      source: 'user',
    });
  }

  return {
    water,
    today,
    goal,
    count: glassesOn(water, today),
    drink: (glasses: number) => change((count) => count + glasses),
    /** A tap on a glass fills up to it; on the last full one it empties that. */
    tapGlass: (number: number) => change((count) => (count === number ? number - 1 : number)),
    setGoal: (glasses: number) => setWater((log) => ({ ...log, [GOAL_KEY]: glasses })),
    setGlassMl: (ml: number) => setWater((log) => ({ ...log, [GLASS_KEY]: ml })),
  };
}
