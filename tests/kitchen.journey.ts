/*
 * Plays the kitchen part of the app in a browser as a user would: planning meals, shopping,
 * pantry, recipes and cooking sessions. Each journey sets replies with `answer`, opens a page with
 * `open`, often with saved state, and then works through roles, labels and visible texts. A reply
 * can be replaced halfway, which is how a refusal or a lost connection is played. `page.goto`
 * loads the app anew, so whatever is still there afterwards has been stored. The first journey
 * runs for each look in `LOOKS`, the others expect Spanish texts.
 */
import { WEEKDAYS } from '../src/core/days';
import { type Asked, button, expect, hold, journey, LOOKS, seen } from './harness';

const RECIPES = 'https://www.themealdb.com/api/json/v1/1';

/**
 * The search and the lookup both answer with this recipe, so its `idMeal` is the 52 that is later
 * expected in the lookup's address.
 */
const HAKE = {
  idMeal: '52',
  strMeal: 'Merluza al horno',
  strCategory: 'Seafood',
  strArea: 'Spanish',
  strMealThumb: null,
  strInstructions: '1. Corta las patatas.\n2. Hornea la merluza.',
  strIngredient1: 'Merluza',
  strMeasure1: '2',
  strIngredient2: 'Patatas',
  strMeasure2: '500 g',
};

/**
 * A body without a prompt gives the text "undefined", so `includes` can still be called on the
 * result. The body itself must exist.
 */
const promptOf = ({ body }: Asked) => String((body as { prompt?: string }).prompt);

/**
 * The calories add up to 156 + 90 = 246, the total that the Kcal label must show.
 */
const EGGS_AND_TOAST = {
  items: [
    { name: 'Huevos', qty: '2', kcal: 156, protein_g: 13, carbs_g: 1, fat_g: 11, fiber_g: 0 },
    { name: 'Tostada', qty: '1', kcal: 90, protein_g: 3, carbs_g: 17, fat_g: 1, fiber_g: 1 },
  ],
};

for (const look of LOOKS) {
  // Picks the text for the current look. Any language other than `en` gets the Spanish one.
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `a week of meals is planned and its ingredients are bought without a connection (${look.language})`,
    async ({ open, answer }) => {
      // Set before the page opens, so that no request can come before its reply. The food is JSON
      // inside a text, as the AI's answers are in the other journeys.
      answer('/gemini', { text: JSON.stringify(EGGS_AND_TOAST) });
      const page = await open({ ...look, route: '/Meals' });
      const lunch = button(page, say('Almuerzo, martes', 'Lunch, Tuesday'));
      // A locator is only looked up when it is used, so it can be made before the idea is on the
      // page.
      const idea = page.getByRole('button', { name: say('Ensalada de pollo', 'Chicken salad') });
      await hold(lunch, idea);
      await idea.click();
      // More than one button may carry this name, and `toBeVisible` fails on a locator with
      // several matches, hence `first`.
      await expect(
        page.getByRole('button', { name: say('Ensalada de pollo', 'Chicken salad') }).first(),
      ).toBeVisible();

      // The pattern finds the field in both languages by one word of its name.
      await page
        .getByRole('textbox', { name: /galletas|cookies/ })
        .fill(say('dos huevos y una tostada', 'two eggs and a toast'));
      await button(page, say('Enviar', 'Send')).click();
      await expect(page.getByLabel(/^Kcal: 246/)).toBeVisible();

      await button(page, say('Compra', 'Shopping')).click();
      await button(page, say('Abrir', 'Open')).click();
      // The list shows what was added, even if it is in several aisles.
      for (const name of say(
        'pollo lechuga tomate aguacate aceite',
        'chicken lettuce tomato avocado olive',
      ).split(' '))
        await expect(page.getByRole('checkbox', { name: new RegExp(`^${name}`) })).toBeVisible();
      // Without `exact`, a name matches any longer name that contains it, and a click needs a
      // single match.
      await page.getByRole('checkbox', { name: say('pollo', 'chicken'), exact: true }).click();

      await page.goto('/Pantry');
      await button(page, say('Añadir a la despensa', 'Add to the pantry')).first().click();
      await page.getByRole('textbox', { name: say('Producto', 'Product') }).fill(say('Leche', 'Milk'));
      // A quantity of 0 is accepted: the product stays in the pantry and is shown as used up.
      await page.getByRole('textbox', { name: say('Cantidad', 'Quantity') }).fill('0');
      await button(page, say('Añadir', 'Add')).click();
      await expect(seen(page, say('agotado', 'used up'))).toBeVisible();

      // From here on the AI can't be reached, as in the basement of a shop.
      answer('/gemini', undefined);
      await button(page, say('A la lista', 'Add to list')).click();
      await button(page, say('Abrir', 'Open')).click();
      await expect(page.getByRole('checkbox', { name: say('Leche', 'Milk'), exact: true })).toBeVisible();
      await page.goto('/Meals');
      await expect(
        page.getByRole('button', { name: say('Ensalada de pollo', 'Chicken salad') }).first(),
      ).toBeVisible();
      // The 246 kcal must come from what was stored, because the AI no longer answers.
      await expect(page.getByLabel(/^Kcal: 246/)).toBeVisible();
    },
  );
}

// The two milks differ in more than the tick: the list has "leche" and the pantry "Leche", so they
// have to be matched regardless of capitals.
journey(
  'milk that has run out is added once to the shopping list, even if last week’s is still in the cart',
  async ({ open }) => {
    const page = await open({
      route: '/Pantry',
      state: {
        shopping: [{ id: 'a', name: 'leche', done: true, qty: null, unit: null, category: 'lacteos' }],
        pantry: [
          {
            id: 'm',
            name: 'Leche',
            qty: 0,
            unit: 'L',
            category: 'lacteos',
            lowAt: 1,
            expiresISO: '2026-05-13',
          },
        ],
      },
    });
    await expect(page.getByText('agotado')).toBeVisible();
    // The milk expires on 2026-05-13, so "mañana" is only right while the page's date is 12 May
    // 2026. The other dates in these journeys count from that same Tuesday.
    await expect(page.getByText('caduca mañana')).toBeVisible();
    await button(page, 'A la lista').click();
    await button(page, 'Abrir').click();
    // `exact` also respects capitals, so an entry that is still called "leche" wouldn't be found.
    await expect(page.getByRole('checkbox', { name: 'Leche', exact: true })).toBeVisible();
    // The amount has to be split from the name: "2 kg de arroz" becomes the entry "arroz, 2 kg".
    await page.getByRole('textbox', { name: 'Añade algo más' }).fill('2 kg de arroz, pan');
    await page.keyboard.press('Enter');
    await expect(button(page, 'arroz, 2 kg')).toBeVisible();
    await page.getByRole('checkbox', { name: 'arroz' }).click();
    await page.goBack();
    await button(page, 'A la lista').click();
    // The milk is now waiting on the list, so a second tap gives this message instead of another
    // entry.
    await expect(page.getByText('Ya está en tu lista')).toBeVisible();
    // Resolving the path against the current address keeps the origin and drops the rest of the
    // old path and query.
    await page.goto(new URL('/Shopping', page.url()).href);
    await expect(page.getByText('por comprar', { exact: true })).toBeVisible();
    // The rice was just ticked, so it is the one in the cart. If last week's milk still counted
    // there, the number would be 2.
    await expect(seen(page, '1 en el carrito')).toBeVisible();
  },
);

journey('a new plan keeps meals already eaten, and can be undone with one tap', async ({ open, answer }) => {
  const dish = (name: string) => ({
    name,
    ingredients: [{ name: 'arroz', grams: 80, carbs_g: 60, protein_g: 5, fat_g: 1 }],
  });
  const day = { breakfast: dish('Gachas'), lunch: dish('Paella'), dinner: dish('Sopa') };
  // Every weekday gets the same three dishes, so Paella can appear on several days. That is why
  // `adjust` looks at the first one.
  answer('/gemini', { text: JSON.stringify(Object.fromEntries(WEEKDAYS.map((key) => [key, day]))) });
  const page = await open({
    route: '/Meals',
    state: {
      meals: {
        mar: {
          breakfast: { name: 'Tostadas', ingredients: 'pan', calories: 300 },
          lunch: { name: 'Lentejas', ingredients: 'lentejas', calories: 450 },
        },
      },
    },
  });
  // Both meals must be marked as eaten before the plan changes, since that mark is what should
  // protect them. The name starts the button's label, and "comido" follows it once the meal is
  // eaten.
  for (const name of ['Tostadas', 'Lentejas']) {
    await page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
    await button(page, 'Ya lo he comido').click();
    await expect(page.getByRole('button', { name: new RegExp(`${name}.*comido`) })).toBeVisible();
  }
  // Asks for a new week and waits until it is shown. It runs twice: once to be undone, and once to
  // stay.
  const adjust = async () => {
    await button(page, 'Cuéntame qué cambio').click();
    await page.getByRole('textbox', { name: 'Lo que quieres' }).fill('mucho arroz');
    await button(page, 'Cambiar mi semana').click();
    await expect(page.getByRole('button', { name: /Paella/ }).first()).toBeVisible();
  };
  await adjust();
  await button(page, 'Deshacer').click();
  // `toHaveCount` waits until the last Paella has gone, so one day that wasn't restored is enough
  // to fail.
  await expect(page.getByRole('button', { name: /Paella/ })).toHaveCount(0);
  // The diary must be checked with a new plan in place. After the undo alone, the old meals would
  // be there anyway.
  await adjust();
  await page.goto('/FoodDiary');
  await expect(page.getByText('Tostadas')).toBeVisible();
  await expect(page.getByText('Lentejas')).toBeVisible();
});

// The pantry has 2 kg of rice and Saturday's dish needs 200 g, so only its 300 g of chicken has to
// be bought. Tuesday's dish has an empty ingredient text, so there is nothing to buy for it until
// the user fills it in.
journey('food at home isn’t bought, and a dish without ingredients is asked about', async ({ open }) => {
  const dish = (name: string, ingredients: string) => ({ lunch: { name, ingredients } });
  const page = await open({
    route: '/Pantry',
    state: {
      shopping: [],
      pantry: [{ id: 'r', name: 'Arroz', qty: 2, unit: 'kg', category: 'despensa', lowAt: 0 }],
      meals: {
        sab: dish('Arroz con pollo', '200 g arroz, 300 g pollo'),
        mar: dish('Macarrones con atún', ''),
      },
    },
  });
  await button(page, 'Añadir a la despensa').click();
  await page.getByRole('textbox', { name: 'Producto' }).fill('Merluza fresca');
  // The app suggests this date for fresh hake. From 12 May to 14 May gives the "caduca en 2 días"
  // expected below.
  await button(page, 'Suele durar hasta el 14 may').click();
  await button(page, 'Añadir').click();
  await expect(page.getByText('caduca en 2 días')).toBeVisible();

  await page.goto('/Meals');
  await button(page, 'Compra').click();
  await expect(page.getByText(/Aún no sé qué lleva Macarrones con atún/)).toBeVisible();
  await page.getByRole('button', { name: /^Macarrones con atún/ }).click();
  await page.getByRole('textbox', { name: 'Aún no sé qué lleva.' }).fill('500 g macarrones, 2 latas de atún');
  await page.keyboard.press('Enter');
  // The ingredients are typed with a comma between them but shown with a dot.
  await expect(seen(page, '500 g macarrones · 2 latas de atún')).toBeVisible();
  await page.goto('/Shopping');
  await expect(page.getByText('pollo', { exact: true })).toBeVisible();
  // A count of 0 is also true of a list that hasn't loaded yet, so the check for the chicken has
  // to come first.
  await expect(page.getByText('arroz', { exact: true })).toHaveCount(0);
});

journey('somebody who can’t eat fish is warned about dishes with it', async ({ open, answer, asked }) => {
  answer(`${RECIPES}/search.php`, { meals: [HAKE] });
  answer(`${RECIPES}/lookup.php`, { meals: [HAKE] });
  answer(`${RECIPES}/list.php`, { meals: [{ strCategory: 'Seafood' }] });
  // The reply depends on the question: a prompt with "dish names" gets the hake back in a list,
  // and any other gets `null`, which is valid JSON without data.
  answer('/gemini', (question: Asked) => ({
    text: promptOf(question).includes('dish names') ? '["Merluza al horno"]' : 'null',
  }));
  const page = await open({
    route: '/Meals',
    state: {
      profile: { allergies: ['pescado'] },
      meals: { mar: { dinner: { name: 'Merluza al horno', ingredients: 'merluza, patatas' } } },
    },
  });
  // The allergy says "pescado" and the dish only "merluza", so the warning needs to know that hake
  // is a fish.
  await expect(page.getByText('Contiene pescado')).toBeVisible();
  await page.goto('/Recipes');
  await page.getByRole('button', { name: 'Merluza al horno' }).first().click();
  await expect(page.getByRole('alert').getByText('Contiene pescado')).toBeVisible();
  // This has to happen while the services still answer. The list it fills is checked at the end,
  // when they no longer do.
  await button(page, 'Añadir todo a la compra').click();
  // Shows that the recipe was requested by its id and not just taken from the search results.
  expect(asked.some(({ url }) => url.startsWith(`${RECIPES}/lookup.php?i=52`))).toBe(true);

  // Recipes that were opened before are available without a connection.
  for (const path of ['search', 'lookup', 'list']) answer(`${RECIPES}/${path}.php`, undefined);
  answer('/gemini', undefined);
  await page.goto('/Recipes');
  await page.getByRole('button', { name: 'Merluza al horno' }).first().click();
  await expect(page.getByText('Hornea la merluza.')).toBeVisible();
  await page.goto('/Shopping');
  await page.getByRole('button', { name: /^Carne, pescado y huevos/ }).click();
  await expect(page.getByText('Contiene pescado')).toBeVisible();
});

journey(
  'a cooking session is made from a few answers, which stay if the AI refuses, and its steps are ticked',
  async ({ open, answer }) => {
    // The steps take 10 + 30 = 40 minutes, and ticking the first leaves 30. The texts below depend
    // on these numbers.
    const session = {
      title: 'Dos cenas',
      days: ['Jue', 'Vie'],
      dishes: [{ name: 'Lentejas', days: ['Jue'], ingredients: ['lentejas'] }],
      steps: [
        { order: 1, task: 'Corta la verdura', minutes: 10 },
        { order: 2, task: 'Cuece las lentejas', minutes: 30 },
      ],
      shopping: [{ name: 'lentejas', qty: '500 g' }],
    };
    // Both addresses refuse with status 402, so the same message appears whichever one the app
    // asks.
    for (const path of ['/gemini', '/chat'])
      answer(path, { error: 'La cuenta de la IA no tiene saldo.' }, 402);
    const page = await open({ route: '/MealPrep' });
    await button(page, 'Organizar una tanda').click();
    // One choice for each question, in the order they are asked. `exact` keeps "2" from matching
    // other choices that contain that digit.
    for (const choice of ['2', '2', '5', '3', '60 min']) {
      await page.getByRole('radio', { name: choice, exact: true }).click();
      await button(page, 'Siguiente').click();
    }
    // The last question is passed without choosing anything.
    await button(page, 'Siguiente').click();
    await button(page, 'Organizar mi cocina').click();
    await expect(page.getByText('La cuenta de la IA no tiene saldo.')).toBeVisible();
    answer('/gemini', { text: JSON.stringify(session) });
    // No choice is made this time: the final button can be tapped at once because the earlier
    // answers were kept.
    await button(page, 'Organizar una tanda').click();
    await button(page, 'Organizar mi cocina').click();
    await expect(page.getByText('Te quedan 40 minutos en la cocina.')).toBeVisible();
    // A double tap only completes one step.
    await button(page, 'Hecho: Corta la verdura').dblclick();
    await expect(page.getByText('Te quedan 30 minutos en la cocina.')).toBeVisible();
    // Moves the page's clock on by a second, so that the next tap is clearly apart from the double
    // tap.
    await page.clock.fastForward(1000);
    await button(page, 'Hecho: Cuece las lentejas').click();
    await expect(page.getByText('Todo listo')).toBeVisible();
    // The finished session must survive a reload, and its ingredients can still be added to the
    // list afterwards.
    await page.reload();
    await expect(page.getByText('Todo listo')).toBeVisible();
    await page.getByRole('button', { name: /^Añadir a la compra/ }).click();
    await button(page, 'Abrir').click();
    await expect(page.getByRole('checkbox', { name: 'lentejas' })).toBeVisible();
  },
);
