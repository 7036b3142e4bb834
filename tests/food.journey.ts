/*
 * Follows food on its way into the diary: scanned as a barcode, typed in by hand or photographed.
 * A filmed barcode takes the place of the camera, and `answer` sets what the services reply, so
 * each result can be computed from the data given here. The journeys check the page, reload it to
 * see what was stored, and use `sentTo` to look at what was sent to a service. The first one runs
 * for each of the `LOOKS`, the others once in Spanish.
 */
import type { Page } from '@playwright/test';
import type { UserProfile } from '../src/rules/profile/record';
import { filmBarcode, withCamera } from './barcodeVideo';
import { expect, journey, LOOKS, seen, sentTo } from './harness';
import { historyOf } from './history';

/**
 * The last digit is a check digit: 8+1+7+0+2+4 plus three times 4+0+0+0+1+5 makes 52, and 8
 * completes it to 60. Another code needs a matching last digit, or a barcode reader rejects it.
 */
const CODE = '8410700021458';

// Launch options belong to the browser and not to a page, so the journeys below share this camera,
// even the one that photographs a dish.
journey.use({ launchOptions: withCamera(filmBarcode(CODE)) });

/** A response in the format of the public food database. */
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
    allergens_tags: ['en:milk', 'en:gluten'],
    ingredients_text: 'Leche pasteurizada, nata, copos de avena sin gluten 6 %, fermentos lácticos',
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

/**
 * The restriction is what turns the yoghurt into a product that isn't for this person. Its score
 * alone would be a good one.
 */
const PROFILE: UserProfile = {
  sex: 'f',
  age: 34,
  heightCm: 168,
  weightKg: 62,
  jobActivity: 'light',
  primaryGoal: 'maintain',
  restrictions: ['gluten'],
};

/** The text with the largest font size on the screen. */
const largestWords = (page: Page) =>
  page.evaluate(() => {
    // The callback runs in the page and can't use functions of the test, so this one is declared
    // inside. A computed size is a text such as "32px", of which `parseFloat` reads 32.
    const sizeOf = (element: Element) => Number.parseFloat(getComputedStyle(element).fontSize);
    // React Native for Web gives its texts `dir="auto"`, which finds them without their names.
    // Hidden decoration is left out.
    const texts = [...document.querySelectorAll('main [dir="auto"]:not([aria-hidden])')];
    // With equal sizes the first text in the document wins, as sorting keeps their order. Without
    // any text the result is undefined, and the comparison fails.
    return texts.sort((a, b) => sizeOf(b) - sizeOf(a))[0]?.textContent;
  });

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `a yoghurt is scanned and added to the diary (${look.language})`,
    async ({ open, answer, picture }) => {
      // The reply has to be set before the app opens, because the scanner is the first screen and
      // reads the code at once.
      answer('https://world.openfoodfacts.org/api/v2/product', YOGHURT);
      const page = await open({
        ...look,
        route: '/FoodScanner',
        state: { profile: PROFILE },
        context: { permissions: ['camera'] },
      });
      const button = (name: string | RegExp) => page.getByRole('button', { name }).last();

      await expect(page.getByText('Yogur griego')).toBeVisible();
      // The product declares gluten, even though one ingredient is gluten-free.
      await expect(page.getByRole('alert')).toContainText(say('Contiene gluten', 'Contains gluten'));
      // The warning must outweigh the score: 74 of 100 is a good choice in general, but not for
      // somebody who avoids gluten.
      expect(await largestWords(page)).toBe(say('No es para ti', 'Not for you'));
      await expect(
        page.getByText(say('74 de 100, buena elección', '74 of 100, a good choice')),
      ).toBeVisible();
      await picture(page, `food-scanner-${look.language}`);

      await button(say('Añadir igualmente', 'Add it anyway')).click();
      await page.getByRole('radio', { name: say('Almuerzo', 'Lunch') }).click();
      // Switches the amount to grams. The name is a single letter, so without `exact` it would
      // match many others.
      await page.getByRole('checkbox', { name: 'g', exact: true }).click();
      // The product has 120 kcal per 100 g, so 50 g make the 60 kcal expected below.
      await page.getByRole('textbox', { name: say('Cantidad', 'Amount') }).fill('50');
      // A double tap adds the food only once.
      await button(say('Añadir', 'Add')).dblclick();
      await button(say('Abrir', 'Open')).click();

      const food = button(/Yogur griego/);
      // The letter right before the number rules out a longer one, such as 160 kcal.
      await expect(food).toContainText(/[FG]60 ?kcal/);
      await expect(page.getByRole('heading', { name: say('Almuerzo', 'Lunch'), exact: true })).toBeVisible();
      // The home below the diary shows the same ring, so there are two; the last one is in the diary.
      const ring = (kcal: number) => page.getByLabel(new RegExp(`, ${kcal} / .* kcal`)).last();
      await expect(ring(60)).toBeVisible();

      await food.click();
      await button(say('Editar porción', 'Edit portion')).click();
      await page.getByRole('textbox', { name: say('Cantidad', 'Amount') }).fill('100');
      await button(say('Guardar', 'Save')).click();
      // 100 g are 120 kcal. The ring must show 120 as well: 180 would mean that the edited portion
      // was added to the old one.
      await expect(food).toContainText(/[FG]120 ?kcal/);
      await expect(ring(120)).toBeVisible();

      // The diary was opened on top of the scanner, so it takes two steps to get back to the home.
      for (const _ of ['diary', 'scanner']) await button(say('Atrás', 'Back')).click();
      for (const _ of ['one', 'two']) await button(say('Añadir un vaso', 'Add a glass')).click();
      await page.reload();
      await expect(page.getByText('2/8')).toBeVisible();
      await expect(ring(120)).toBeVisible();
      await page.goto('/FoodDiary');
      await expect(food).toContainText(/[FG]120 ?kcal/);
      await picture(page, `food-diary-${look.language}`);
      const water = say('Agua', 'Water');
      // The yoghurt was added first and is expected last. It occurs once, so editing its portion
      // didn't leave a second entry.
      expect(await historyOf(page, ['meals', 'water'])).toEqual([water, water, 'Yogur griego']);
    },
  );
}

journey(
  'an unknown barcode is entered once by hand, and recognised from then on',
  async ({ open, answer }) => {
    // A status of 0 means that the database doesn't know the product. The other two services
    // return no nutrition values either, so the user has to type them in.
    answer('https://world.openfoodfacts.org/api/v2/product', { status: 0 });
    answer('/food-estimate', { foods: [] });
    answer('/food-vision', { name: 'Producto' });
    // The app opens on another screen first, so that the failing requests can be set up before the
    // scanner loads.
    const page = await open({ context: { permissions: ['camera'] }, state: { user: { name: 'Ana' } } });
    // The connection fails for a moment while the camera opens.
    await page.route('**/*.wasm', (route) => route.abort(), { times: 2 });
    await page.goto('/FoodScanner');
    const type = (name: string, text: string) => page.getByRole('textbox', { name, exact: true }).fill(text);

    await expect(page.getByText('No conozco este código')).toBeVisible();
    await page.getByRole('button', { name: 'Añadir esta comida' }).click();
    await type('Nombre', 'Pan de la abuela');
    // One kilocalorie is 4.184 kJ, so 2500 kJ are 597.5 kcal, which the app offers as 598.
    await type('Energía', '2500');
    // A decimal comma has to be understood, and the value is shown with it again after the reload.
    await type('Proteína', '8,5');
    await page.getByRole('button', { name: 'Guardar comida' }).click();
    // No food has this much energy, so the value was probably typed in kilojoules.
    await page.getByRole('button', { name: 'Son kilojulios: 598 kcal' }).click();
    await expect(page.getByText('De tus comidas')).toBeVisible();
    // A wrong value can be corrected later.
    await page.getByRole('button', { name: '¿Algo no cuadra?' }).click();
    await type('Energía', '250');
    await page.getByRole('button', { name: 'Guardar comida' }).click();
    await page.getByRole('button', { name: '¿Algo no cuadra?' }).click();
    await expect(page.getByRole('textbox', { name: 'Energía' })).toHaveValue('250');
    // The camera still shows the same code and the database still doesn't know it, so the name and
    // values can only come from the food saved by hand.
    await page.reload();
    await expect(page.getByRole('heading', { name: 'Pan de la abuela' })).toBeVisible();
    await expect(page.getByText('8,5')).toBeVisible();
    await expect(seen(page, '250', { exact: true })).toBeVisible();
  },
);

journey(
  'a photo of a dish is logged as a meal, and a deleted meal can be restored',
  async ({ open, answer, asked }) => {
    answer('/food-vision', { name: 'Lentejas', calories: 450, protein_g: 24, carbs_g: 60, fat_g: 12 });
    const page = await open({ route: '/FoodCamera', context: { permissions: ['camera'] } });
    await page.getByRole('tab', { name: 'Etiqueta' }).click();
    await page.getByRole('button', { name: 'Capturar' }).click();
    await expect(page.getByRole('textbox', { name: 'Energía' })).toHaveValue('450');
    // Both tabs use the same service and get the same reply here. Only the mode in the request
    // tells a label from a dish.
    expect(sentTo('/food-vision', asked)).toMatchObject({ mode: 'label' });
    await page.getByRole('button', { name: 'Cerrar' }).last().click();

    await page.getByRole('tab', { name: 'Foto del plato' }).click();
    await page.getByRole('button', { name: 'Capturar' }).click();
    await expect(page.getByRole('textbox', { name: 'Energía' })).toHaveValue('450');
    // Only the start of the image is compared, as the rest depends on the camera picture.
    expect(sentTo('/food-vision', asked)).toMatchObject({
      mode: 'product',
      imageBase64: expect.stringMatching(/^\/9j/),
    });
    // The corrected value isn't saved before the reload, so this checks that the draft is kept.
    // The diary must then show 520 and not the estimated 450.
    await page.getByRole('textbox', { name: 'Energía' }).fill('520');
    await page.reload();
    await expect(page.getByRole('textbox', { name: 'Energía' })).toHaveValue('520');
    await page.getByRole('button', { name: 'Añadir', exact: true }).click();
    await page.getByRole('button', { name: 'Cerrar' }).last().click();
    await page.goto('/FoodDiary');
    const lentils = page.getByRole('button', { name: 'Lentejas' });
    await expect(lentils).toContainText(/520 ?kcal/);

    await lentils.click();
    await page.getByRole('button', { name: 'Borrar' }).click();
    await expect(lentils).toBeHidden();
    await page.getByRole('button', { name: 'Deshacer' }).dblclick();
    // The count fails both when the meal is missing and when the double tap restored it twice.
    await expect(lentils).toHaveCount(1);

    await page.getByRole('button', { name: 'Registrar comida', exact: true }).dblclick();
    const sheet = page.getByRole('dialog', { name: '¿Qué comiste?' });
    await expect(sheet).toBeVisible();
    // The second half of a double tap must not close the sheet that the first one opened. A later tap beside the sheet
    // closes it.
    await page.clock.runFor(400);
    await expect(sheet).toBeVisible();
    // This spot near the top edge is outside the sheet. It has no name to look for, so the mouse
    // clicks at a position.
    await page.mouse.click(200, 30);
    await expect(sheet).toBeHidden();
  },
);
