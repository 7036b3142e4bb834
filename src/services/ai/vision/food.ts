import { isRecord, oneOf, readText } from '#/core/read';
import { pick } from '#/i18n/pick';
import { jsonPrompt } from '../jsonPrompt';
import { readNutrient } from '../nutrients';
import { labelAnswer, labelUnits } from './labels';
import { lookAt, type Photo } from './look';

/** What is in the serving that a photo shows. */
export type FoodPhotoEstimate = {
  name: string;
  calories: number | null;
  protein_g: number | null;
  carbs_g: number | null;
  fat_g: number | null;
  note: string | null;
};

export type FoodAutoResult =
  /** The values printed on a package, as they were read. */
  | { kind: 'label'; label: Record<string, unknown> }
  | { kind: 'dish' | 'product'; food: FoodPhotoEstimate }
  | { kind: 'none' };

const estimateAnswer = () => ({
  name: pick('el plato en español, 5 palabras como mucho', 'the dish in English, at most 5 words'),
  calories: pick('número: kcal de la ración que se ve', 'number: kcal of the serving in view'),
  protein_g: pick('número: gramos de proteína', 'number: grams of protein'),
  carbs_g: pick('número: gramos de carbohidratos', 'number: grams of carbohydrates'),
  fat_g: pick('número: gramos de grasa', 'number: grams of fat'),
  note: pick('una frase corta en español, o null', 'one short sentence in English, or null'),
});

const estimateRules = () => [
  pick(
    'Estima la ración visible con cantidades razonables: cuenta también el aceite, las salsas y el pan.',
    'Estimate the serving in view with reasonable amounts: count oil, sauces and bread too.',
  ),
  pick('Los números van solos: sin rangos, sin unidades.', 'Numbers stand alone: no ranges, no units.'),
];

export const FOOD_PHOTO_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Eres nutricionista y reconoces la comida a simple vista. Analiza la foto de este plato y estima lo que aporta la ración que se ve.',
      'You are a nutritionist who recognises food by sight. Analyse the photo of this dish and estimate what the serving in view provides.',
    ),
    answer: estimateAnswer(),
    rules: [
      ...estimateRules(),
      pick(
        'Si no se distingue comida, los cinco primeros campos van a null y la nota dice por qué.',
        'When no food can be made out, the first five fields are null and the note says why.',
      ),
    ],
  });

export const FOOD_AUTO_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Eres nutricionista. Decide primero qué muestra la foto y lee después lo que corresponda: "label" es una tabla nutricional impresa que se puede leer; "dish", comida servida o lista para comer; "product", un alimento suelto o envasado sin su tabla a la vista; "none", nada de eso.',
      'You are a nutritionist. First decide what the photo shows, then read what belongs to it: "label" is a printed nutrition table that can be read; "dish" is food served or ready to eat; "product" is a single or packaged food without its table in view; "none" is none of these.',
    ),
    answer: {
      kind: 'label | dish | product | none',
      label: labelAnswer(),
      food: estimateAnswer(),
    },
    rules: [
      pick(
        'Con "label" rellena `label` y deja `food` en null; con "dish" y "product", al revés; con "none", los dos en null.',
        'With "label" fill in `label` and leave `food` null; with "dish" and "product" the other way round; with "none" both are null.',
      ),
      pick(
        'De la tabla copia solo lo impreso; lo que no ponga va a null.',
        'From the table copy only what is printed; what it doesn’t say is null.',
      ),
      labelUnits(),
      ...estimateRules(),
    ],
  });

/** An estimate without a name is dropped, as it can't be shown. */
function readEstimate(answer: Record<string, unknown>): FoodPhotoEstimate | null {
  const name = readText(answer.name);
  if (!name) return null;
  return {
    name,
    calories: readNutrient(answer, 'calories'),
    protein_g: readNutrient(answer, 'protein_g'),
    carbs_g: readNutrient(answer, 'carbs_g'),
    fat_g: readNutrient(answer, 'fat_g'),
    note: readText(answer.note),
  };
}

export const analyzeFoodPhoto = (photo: Photo): Promise<FoodPhotoEstimate | null> =>
  lookAt(photo, { prompt: FOOD_PHOTO_PROMPT(), maxTokens: 600, read: readEstimate });

export const analyzeFoodAuto = (photo: Photo): Promise<FoodAutoResult | null> =>
  lookAt<FoodAutoResult>(photo, {
    prompt: FOOD_AUTO_PROMPT(),
    maxTokens: 1200,
    json: true,
    read: ({ kind, label, food }) => {
      if (kind === 'label' && isRecord(label)) return { kind, label };
      const eaten = oneOf(kind, ['dish', 'product'] as const, null);
      const estimate = eaten && isRecord(food) ? readEstimate(food) : null;
      return eaten && estimate ? { kind: eaten, food: estimate } : { kind: 'none' };
    },
  });
