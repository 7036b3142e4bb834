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

journey('a yoghurt held before the camera ends up in the day', async ({ open, answer, picture }) => {
  answer('https://world.openfoodfacts.org/api/v2/product', YOGHURT);
  const page = await open({
    route: '/FoodScanner',
    state: { profile: PROFILE },
    context: { permissions: ['camera'] },
  });
  await expect(page.getByText('Yogur griego')).toBeVisible();
  await picture(page, 'food-scanner');
});
