import { type DayKey, dayKey } from '#/core/days';
import { addGlasses, GLASS_KEY, GOAL_KEY, glassesOn, setGlasses, waterGoal } from '#/rules/food/water';
import type { Live } from '../store';
import { logActivity } from './activity';

/** Changes the glasses of a day. More of them are logged, fewer are not. */
function change(app: Live, day: DayKey, write: (log: Live['water']) => Live['water']): void {
  let [before, after, goal] = [0, 0, 0];
  app.setWater((log) => {
    const next = write(log);
    [before, after, goal] = [glassesOn(log, day), glassesOn(next, day), waterGoal(next)];
    return next;
  });
  if (after <= before) return;
  logActivity(app, {
    module: 'water',
    kind: 'water.glass.add',
    title: { es: 'Agua', en: 'Water' },
    subtitle: `${after} / ${goal}`,
    source: 'user',
  });
}

/** So many glasses more, or with a negative number fewer. */
export const drinkWater = (app: Live, glasses = 1, day: DayKey = dayKey()): void =>
  change(app, day, (log) => addGlasses(log, day, glasses));

/** A tap on a glass fills up to it; on the last full one it empties that. */
export const fillGlass = (app: Live, number: number, day: DayKey = dayKey()): void =>
  change(app, day, (log) => setGlasses(log, day, glassesOn(log, day) === number ? number - 1 : number));

export const setWaterGoal = (app: Live, glasses: number): void =>
  app.setWater((log) => ({ ...log, [GOAL_KEY]: glasses }));

export const setGlassSize = (app: Live, ml: number): void =>
  app.setWater((log) => ({ ...log, [GLASS_KEY]: ml }));
