import { type Pair, pickText } from '#/i18n/pick';
import type { QuestionnaireSpec } from '../questionnaire/engine';
import { defineSectionIntake } from '../questionnaire/section';

const option = (value: string | number, es: string, en: string, icon?: string) => ({
  value,
  icon,
  label: () => pickText({ es, en }),
});
const ask = (es: string, en: string) => () => pickText({ es, en } satisfies Pair);

/** What the food section asks about. Whatever else somebody avoids, they tell the profile. */
export const ASKED_RESTRICTIONS = ['gluten', 'lactose', 'nuts', 'shellfish', 'eggs', 'pork'] as const;

/** The questions that tune everything about food to its user. */
export const buildFoodIntakeSpec = (): QuestionnaireSpec =>
  defineSectionIntake('food', [
    {
      id: 'mealsPerDay',
      type: 'single',
      optional: true,
      q: ask('¿Cuántas comidas al día?', 'How many meals a day?'),
      help: ask(
        'Para que tu plan y avisos encajen con tu ritmo.',
        'So your plan and reminders fit your rhythm.',
      ),
      options: [
        option(2, '2 comidas', '2 meals', 'restaurant-outline'),
        option(3, '3 comidas', '3 meals', 'restaurant-outline'),
        option(4, '4 comidas', '4 meals', 'restaurant-outline'),
        option(5, '5+ comidas', '5+ meals', 'restaurant-outline'),
      ],
    },
    {
      id: 'dietStyle',
      type: 'single',
      optional: true,
      q: ask('¿Qué estilo de alimentación te encaja?', 'What eating style fits you?'),
      options: [
        option('balanced', 'Equilibrada', 'Balanced', 'leaf-outline'),
        option('highProtein', 'Alta en proteína', 'High protein', 'barbell-outline'),
        option('lowCarb', 'Baja en carbos / keto', 'Low carb / keto', 'flame-outline'),
        option('vegetarian', 'Vegetariana', 'Vegetarian', 'nutrition-outline'),
        option('vegan', 'Vegana', 'Vegan', 'flower-outline'),
      ],
    },
    {
      id: 'restrictions',
      type: 'multi',
      max: 6,
      optional: true,
      q: ask('¿Alguna restricción que evitar?', 'Any restrictions to avoid?'),
      help: ask('Las mantendremos fuera de tu plan.', 'We will keep these out of your plan.'),
      options: [
        option('gluten', 'Gluten', 'Gluten'),
        option('lactose', 'Lactosa', 'Lactose'),
        option('nuts', 'Frutos secos', 'Nuts'),
        option('shellfish', 'Mariscos', 'Shellfish'),
        option('eggs', 'Huevo', 'Eggs'),
        option('pork', 'Cerdo', 'Pork'),
      ],
    },
    {
      id: 'weeklyBudget',
      type: 'number',
      optional: true,
      q: ask('¿Presupuesto semanal de comida?', 'Weekly food budget?'),
      help: ask('Opcional — ajusta tu lista de compras.', 'Optional — helps tune your shopping list.'),
      placeholder: '100',
    },
  ]);
