import { type DayKey, WEEKDAYS, weekdayKey } from '#/core/days';
import { serve } from '#/rules/meals/eaten';
import type { MealPlanCell, WeeklyMealPlan } from '#/rules/meals/record';
import type { Area } from '.';
import { around, chance, instant, type Life, pick, whole } from './life';

/** Name in both languages, portion in grams, and kcal, protein, carbohydrate, fat and fibre per 100 g. */
type Dish = readonly [es: string, en: string, grams: number, per100: Figures];
type Figures = readonly [kcal: number, protein: number, carbs: number, fat: number, fiber: number];

const DISHES: Record<string, readonly Dish[]> = {
  breakfast: [
    ['Tostada con tomate y aceite', 'Toast with tomato and olive oil', 110, [245, 6, 34, 9, 3]],
    ['Yogur con avena y plátano', 'Yoghurt with oats and banana', 260, [98, 5, 15, 2, 2]],
    ['Huevos revueltos', 'Scrambled eggs', 140, [168, 12, 2, 12, 0]],
  ],
  snack: [
    ['Manzana', 'Apple', 180, [52, 0.3, 14, 0.2, 2.4]],
    ['Puñado de nueces', 'Handful of walnuts', 25, [654, 15, 14, 65, 7]],
    ['Café con leche', 'Coffee with milk', 200, [32, 2, 3, 1.4, 0]],
  ],
  lunch: [
    ['Lentejas con verduras', 'Lentils with vegetables', 350, [92, 6, 14, 1.5, 4]],
    ['Pollo al horno con patatas', 'Roast chicken with potatoes', 380, [132, 13, 11, 4, 1.5]],
    ['Arroz con verduras', 'Rice with vegetables', 320, [128, 3, 25, 2, 1.8]],
    ['Macarrones con atún', 'Macaroni with tuna', 330, [145, 9, 20, 3, 1.6]],
  ],
  snack2: [
    ['Pan con queso fresco', 'Bread with fresh cheese', 90, [215, 11, 28, 6, 2]],
    ['Mandarinas', 'Mandarins', 160, [47, 0.8, 12, 0.2, 1.8]],
  ],
  dinner: [
    ['Merluza con ensalada', 'Hake with salad', 300, [78, 11, 3, 2.5, 1]],
    ['Tortilla de patatas', 'Spanish omelette', 200, [182, 7, 14, 11, 1.5]],
    ['Crema de calabacín', 'Courgette soup', 320, [48, 1.6, 5, 2.4, 1]],
    ['Salmón con brócoli', 'Salmon with broccoli', 280, [142, 13, 3, 9, 1.6]],
  ],
};

const HOURS: Record<string, number> = { breakfast: 8, snack: 11.2, lunch: 14.3, snack2: 17.8, dinner: 21.2 };

const tenth = (value: number) => Math.round(value * 10) / 10;

function eaten({ say, today }: Life, day: DayKey, slot: string, position: number) {
  const name = `${day}:${slot}:${position}`;
  const [es, en, usual, per100] = pick(name, DISHES[slot]!);
  const grams = Math.round((usual * (80 + whole(`${name}:g`, 0, 40))) / 100);
  const [kcal = 0, proteinG = 0, carbG = 0, fatG = 0, fiberG = 0] = per100.map(
    (value) => (value * grams) / 100,
  );
  const [per100kcal, protein_g, carbs_g, fat_g, fiber_g] = per100;
  const time = around(name, HOURS[slot]! + position / 60, 30);
  return {
    name: say(es, en),
    qty: `${grams} g`,
    slot,
    kcal: Math.round(kcal),
    proteinG: tenth(proteinG),
    carbG: tenth(carbG),
    fatG: tenth(fatG),
    fiberG: tenth(fiberG),
    source: pick(`${name}:from`, ['phrase', 'frequent', 'scan', 'photo']),
    createdAt: instant(day, time),
    qtyN: grams,
    unitId: 'g',
    per100: { kcal: per100kcal, protein_g, carbs_g, fat_g, fiber_g },
    basis: 'g' as const,
    id: `fl_${day}_${slot}_${position}`,
    isLater: day === today && time > '09:41',
  };
}

const PLANNED = ['breakfast', 'lunch', 'dinner'] as const;

/** Most meals are only ticked in the weekly plan, so they aren't in the diary. */
const eatsAsPlanned = ({ today }: Life, day: DayKey, slot: string) =>
  day !== today && PLANNED.includes(slot as 'lunch') && chance(`${day}:${slot}:planned`) > 0.35;

function dayOfFood(life: Life, day: DayKey) {
  const entries = Object.keys(DISHES).flatMap((slot) => {
    if (eatsAsPlanned(life, day, slot)) return [];
    const count = slot.startsWith('snack') ? whole(`${day}:${slot}`, 0, 2) : whole(`${day}:${slot}`, 1, 3);
    return Array.from({ length: count }, (_, position) => eaten(life, day, slot, position));
  });
  // Today only breakfast has been eaten so far.
  return entries.filter(({ isLater }) => !isLater).map(({ isLater, ...entry }) => entry);
}

function planned({ say }: Life, name: string, slot: string): MealPlanCell {
  const [es, en, grams, [kcal, protein, carbs, fat]] = pick(name, DISHES[slot]!);
  const of = (value: number) => Math.round((value * grams) / 100);
  return {
    name: say(es, en),
    ingredients: '',
    calories: of(kcal),
    protein_g: of(protein),
    carbs_g: of(carbs),
    fat_g: of(fat),
  };
}

function plannedWeek(life: Life): WeeklyMealPlan {
  const week: WeeklyMealPlan = {};
  for (const day of WEEKDAYS) {
    const dishes = PLANNED.map((slot) => [slot, planned(life, `${day}:plan`, slot)]);
    week[day] = Object.fromEntries(dishes);
  }
  const days = life.days.map((day) => {
    const meals = PLANNED.filter((slot) => eatsAsPlanned(life, day, slot)).map((slot) =>
      serve(slot, week[weekdayKey(day)]![slot]!, instant(day, around(`${day}:${slot}`, HOURS[slot]!, 30))),
    );
    return [day, { planned: PLANNED.length, meals }] as const;
  });
  // For some evenings nothing is planned yet.
  for (const day of ['jue', 'sab', 'dom'] as const) week[day] = { ...week[day], dinner: null };
  return { ...week, ...Object.fromEntries(days.filter(([, { meals }]) => meals.length)) };
}

export const food: Area = (life) => {
  const { days, today } = life;
  // On a few days each month nothing is logged.
  const logged = days.filter((day) => day === today || chance(`${day}:logged`) > 0.07);
  return {
    foodLog: Object.fromEntries(logged.map((day) => [day, dayOfFood(life, day)])),
    water: {
      ...Object.fromEntries(days.map((day) => [day, day === today ? 2 : whole(`${day}:water`, 3, 10)])),
      __goal: 8,
      __glassMl: 250,
    },
    meals: plannedWeek(life),
  };
};
