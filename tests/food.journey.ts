import type { UserProfile } from '../src/rules/profile/record';
import { filmBarcode } from './barcodeVideo';
import { expect, journey } from './harness';
import config from './playwright.config';

const CODE = '8410700021458';
const { launchOptions } = config.use!;

journey.use({
  launchOptions: {
    ...launchOptions,
    args: [
      ...launchOptions!.args!,
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${filmBarcode(CODE)}`,
    ],
  },
});

/** The answer of the public food database, in its own shape. */
const YOGHURT = {
  status: 1,
  code: CODE,
  product: {
    code: CODE,
    product_name: 'Yogur griego',
    brands: 'La Pastora',
    serving_size: '125 g',
    nutriscore_grade: 'b',
    nova_group: 1,
    additives_tags: [],
    allergens_tags: ['en:milk'],
    ingredients_text: 'Leche pasteurizada, nata, fermentos lácticos',
    nutriments: {
      'energy-kcal_100g': 120,
      proteins_100g: 6,
      carbohydrates_100g: 4,
      fat_100g: 9,
      sugars_100g: 4,
      sodium_100g: 0.05,
    },
  },
};

const PROFILE: UserProfile = {
  sex: 'f',
  age: 34,
  heightCm: 168,
  weightKg: 62,
  jobActivity: 'light',
  primaryGoal: 'maintain',
  restrictions: ['lactose'],
};

const LOOKS = [
  { language: 'es', dark: false },
  { language: 'en', dark: true },
] as const;

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `a yoghurt held before the camera ends up in the day (${look.language})`,
    async ({ open, answer, picture }) => {
      answer('https://world.openfoodfacts.org/api/v2/product', YOGHURT);
      const page = await open({
        ...look,
        route: '/FoodScanner',
        state: { profile: PROFILE },
        context: { permissions: ['camera'] },
      });
      const button = (name: string | RegExp) => page.getByRole('button', { name }).last();

      await expect(page.getByText('Yogur griego')).toBeVisible();
      await expect(page.getByLabel('74 / 100')).toBeVisible();
      await expect(page.getByRole('alert')).toContainText(say('Contiene lactosa', 'Contains lactose'));
      await picture(page, `food-scanner-${look.language}`);

      await button(say('Añadir a mi día', 'Add to my day')).click();
      await page.getByRole('radio', { name: say('Almuerzo', 'Lunch') }).click();
      await page.getByRole('checkbox', { name: 'g', exact: true }).click();
      await page.getByRole('textbox', { name: say('Cantidad', 'Amount') }).fill('50');
      await button(say('Añadir', 'Add')).click();
      await button(say('Abrir', 'Open')).click();

      const food = button(/Yogur griego/);
      await expect(food).toContainText(/[FG]60 ?kcal/);
      await expect(page.getByRole('heading', { name: say('Almuerzo', 'Lunch'), exact: true })).toBeVisible();
      const ring = page.getByLabel(/, 60 \/ .* kcal/);
      await expect(ring).toBeVisible();

      await food.click();
      await button(say('Editar porción', 'Edit portion')).click();
      await page.getByRole('textbox', { name: say('Cantidad', 'Amount') }).fill('100');
      await button(say('Guardar', 'Save')).click();
      await expect(food).toContainText(/[FG]120 ?kcal/);
      await expect(page.getByLabel(/, 120 \/ .* kcal/)).toBeVisible();

      await page.reload();
      await expect(food).toContainText(/[FG]120 ?kcal/);
      await picture(page, `food-diary-${look.language}`);
    },
  );
}
