import { addDays, type DayKey } from '#/core/days';
import type { GroceryAisle } from '#/data/meals/grocery';
import type { MealPrepPlan, SavedRecipe } from '#/rules/meals/record';
import type { Area } from '.';
import { instant, type Life } from './life';

/** The name in both languages, the aisle, the amount, and the days until it spoils. */
type Product = readonly [
  es: string,
  en: string,
  shelf: GroceryAisle,
  qty: number,
  unit: string,
  spoils?: number,
];

const AT_HOME: readonly Product[] = [
  ['Espinacas', 'Spinach', 'verduras', 300, 'g', 0],
  ['Merluza', 'Hake', 'carnes', 400, 'g', 1],
  ['Fresas', 'Strawberries', 'frutas', 250, 'g', 2],
  ['Yogures', 'Yoghurts', 'lacteos', 4, 'ud', 4],
  ['Pan integral', 'Wholemeal bread', 'panaderia', 1, 'ud', 5],
  ['Huevos', 'Eggs', 'carnes', 8, 'ud', 14],
  ['Leche', 'Milk', 'lacteos', 1, 'L', 6],
  ['Tomates', 'Tomatoes', 'verduras', 1, 'kg', 7],
  ['Zanahorias', 'Carrots', 'verduras', 1, 'kg', 20],
  ['Ajo', 'Garlic', 'verduras', 1, 'ud'],
  ['Cebollas', 'Onions', 'verduras', 1, 'kg'],
  ['Plátanos', 'Bananas', 'frutas', 5, 'ud', 4],
  ['Queso curado', 'Cured cheese', 'lacteos', 200, 'g', 40],
  ['Arroz', 'Rice', 'despensa', 2, 'kg'],
  ['Lentejas', 'Lentils', 'despensa', 1, 'kg'],
  ['Garbanzos cocidos', 'Cooked chickpeas', 'despensa', 2, 'ud'],
  ['Pasta', 'Pasta', 'despensa', 3, 'paq'],
  ['Aceite de oliva', 'Olive oil', 'despensa', 1, 'L'],
  ['Sal', 'Salt', 'despensa', 1, 'ud'],
  ['Café', 'Coffee', 'despensa', 0, 'paq'],
  ['Guisantes', 'Peas', 'congelados', 1, 'paq', 90],
];

const TO_BUY: readonly (readonly [string, string, string, number | null, string | null, boolean])[] = [
  ['Tomates', 'Tomatoes', 'verduras', 1, 'kg', true],
  ['Lechuga', 'Lettuce', 'verduras', 1, 'u', true],
  ['Manzanas', 'Apples', 'frutas', 6, 'u', true],
  ['Leche', 'Milk', 'lacteos', 6, 'l', false],
  ['Yogures', 'Yoghurts', 'lacteos', 8, 'u', false],
  ['Pan integral', 'Wholemeal bread', 'panaderia', 1, 'u', false],
  ['Pechuga de pollo', 'Chicken breast', 'carnes', 600, 'g', false],
  ['Huevos', 'Eggs', 'carnes', 12, 'u', false],
  ['Café', 'Coffee', 'despensa', null, null, false],
];

const RECIPES = [
  [
    'Garbanzos con espinacas',
    'Chickpeas with spinach',
    'garbanzos cocidos, espinacas, huevos, ajo, pimentón',
    456,
    150,
  ],
  ['Arroz con pollo', 'Rice with chicken', 'arroz, pollo, pimiento, cebolla, azafrán', 610, 60],
  ['Crema de calabacín', 'Courgette soup', 'calabacín, cebolla, queso, aceite de oliva', 240, 25],
  ['Tortilla de patatas', 'Spanish omelette', 'huevos, patatas, cebolla, aceite de oliva', 480, 45],
] as const;

const savedRecipes = ({ days, say }: Life): SavedRecipe[] =>
  RECIPES.map(([es, en, ingredients, calories, minutes], at) => ({
    id: `recipe_${at}`,
    name: say(es, en),
    ingredients,
    calories,
    carbs_g: 52,
    protein_g: 26,
    fat_g: 16,
    steps: [
      say('Sofríe el ajo laminado hasta que se dore.', 'Fry the sliced garlic until golden.'),
      say(
        `Añade el resto y un vaso de agua. ${minutes} minutos a fuego lento.`,
        `Add the rest and a glass of water. ${minutes} minutes on low heat.`,
      ),
    ],
    createdAt: instant(days.at(-at - 3) ?? days[0]!, '20:00'),
  }));

const STEPS = [
  ['Lava y corta toda la verdura', 'Wash and cut all the vegetables', 15],
  ['Sofríe la cebolla y la zanahoria', 'Fry the onion and the carrot', 10],
  ['Cuece las lentejas a fuego lento', 'Boil the lentils on low heat', 25],
  ['Hornea el pollo con las patatas', 'Bake the chicken with the potatoes', 25],
  ['Tritura el calabacín', 'Blend the courgette', 10],
  ['Reparte en fiambreras', 'Share out into boxes', 5],
] as const;

function session({ say }: Life, day: DayKey, done: number): MealPrepPlan {
  return {
    id: `prep_${day}`,
    title: say('Tres cenas', 'Three dinners'),
    servings: 12,
    totalMinutes: 90,
    days: ['Jue', 'Sáb', 'Dom'],
    dishes: [
      {
        name: say('Lentejas con verduras', 'Lentils with vegetables'),
        days: ['Jue'],
        ingredients: [
          say('lentejas', 'lentils'),
          say('zanahoria', 'carrot'),
          say('cebolla', 'onion'),
          say('laurel', 'bay leaf'),
        ],
      },
      {
        name: say('Pollo con patatas', 'Chicken with potatoes'),
        days: ['Sáb'],
        ingredients: [say('pollo', 'chicken'), say('patatas', 'potatoes')],
      },
      {
        name: say('Crema de calabacín', 'Courgette soup'),
        days: ['Dom'],
        ingredients: [say('calabacín', 'courgette')],
      },
    ],
    steps: STEPS.map(([es, en, minutes], at) => ({
      order: at + 1,
      task: say(es, en),
      minutes,
      done: at < done,
    })),
    shopping: [
      { name: say('lentejas', 'lentils'), qty: '1 kg' },
      { name: say('pollo', 'chicken'), qty: '1,5 kg' },
      { name: say('calabacín', 'courgette'), qty: '4' },
    ],
    createdAt: instant(day, '18:00'),
    done: done === STEPS.length,
  };
}

/** The pantry, the shopping list, and the meals cooked in advance. */
export const kitchen: Area = (life) => {
  const { days, today, say } = life;
  const sundays = days.filter((_, at) => at % 28 === 6).reverse();
  return {
    pantry: AT_HOME.map(([es, en, category, qty, unit, spoils], at) => ({
      id: `pantry_${at}`,
      name: say(es, en),
      qty,
      unit,
      category,
      lowAt: at === 6 ? 2 : 0,
      ...(spoils !== undefined && { expiresISO: addDays(today, spoils) }),
    })),
    shopping: TO_BUY.map(([es, en, category, qty, unit, done], at) => ({
      id: `shop_${at}`,
      name: say(es, en),
      qty,
      unit,
      category,
      done,
    })),
    savedRecipes: savedRecipes(life),
    mealPrep: [session(life, today, 2), ...sundays.map((day) => session(life, day, STEPS.length))],
  };
};
