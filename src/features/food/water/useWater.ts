import { glassesOn, waterGoal } from '#/rules/food/water';
import { drinkWater, fillGlass, setGlassSize, setWaterGoal } from '#/state/actions/water';
import { useApp } from '#/state/app';
import { useToday } from '#/ui/useToday';

/** Today's glasses and the functions that change them, for the screen and its widget. */
export function useWater() {
  const app = useApp();
  const today = useToday();
  const { water } = app;
  return {
    water,
    today,
    goal: waterGoal(water),
    count: glassesOn(water, today),
    drink: (glasses: number) => drinkWater(app, glasses, today),
    tapGlass: (number: number) => fillGlass(app, number, today),
    setGoal: (glasses: number) => setWaterGoal(app, glasses),
    setGlassMl: (ml: number) => setGlassSize(app, ml),
  };
}
