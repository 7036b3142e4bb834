/*
 * Walks through the questions of the first start with taps and typed text, and checks what the app
 * does with the answers. `reply` waits for the heading of a question, taps the given options and
 * leaves the step to the next question to `goOn`, so a journey reads as the list of questions in
 * their order. The order matters, because earlier answers decide which questions follow; a missing
 * or additional one fails at the next heading. `home` marks the end of the questions. Reloads and
 * directly opened pages then show that the answers were stored and not just held by the open page.
 */
import type { Page } from '@playwright/test';
import { expect, journey } from './harness';

/**
 * The anchors make the pattern match whole names, so a skip button needs more words after "Saltar"
 * or "Skip" to be found here. Disabled buttons don't match, so the click waits until the question
 * can be left.
 */
const goOn = (page: Page) =>
  page
    .getByRole('button', {
      name: /^(Siguiente|Next|Continuar|Listo|Done|Saltar .*|Skip .*)$/,
      disabled: false,
    })
    .click();

/** Answers a question with the given options; without any it is skipped. */
async function reply(page: Page, question: string, ...answers: string[]) {
  // The buttons have the same names on many questions. Without this wait, a tap could still hit
  // the previous question. Part of the heading is enough and case doesn't matter.
  await expect(page.getByRole('heading', { name: question })).toBeVisible();
  for (const name of answers) {
    // One helper serves questions with a single choice and with several. A tap on a checked
    // checkbox would clear it, so only pass options that aren't chosen yet.
    await page.getByRole('radio', { name }).or(page.getByRole('checkbox', { name })).click();
  }
  await goOn(page);
}

const home = (page: Page) => page.getByRole('tab', { name: /^(Inicio|Home)$/ });

journey('a new user can answer all questions with taps, and isn’t asked again', async ({ open }) => {
  const page = await open();
  await reply(page, '¿Cómo te llamamos?');
  await reply(page, '¿Qué quieres que TOLVEX haga por ti?', 'Entrenar', 'Organizar mi día');
  await reply(page, '¿Compartes la vida con alguien?', 'Solo yo');
  await reply(page, '¿Tienes peques en casa?', 'No');
  await reply(page, '¿Qué buscas al entrenar?', 'Ganar músculo');
  await reply(page, '¿Cuánto tiempo al día quieres dedicarle?', '15 minutos');
  await reply(page, '¿cuál es tu sexo biológico?', 'Hombre');
  await reply(page, 'Unos números para tus metas');
  await reply(page, '¿Te interesa el ayuno intermitente?', 'No');
  await expect(home(page)).toBeVisible();
  // The reload drops what the page holds in memory. If the end of the questions weren't stored,
  // the first question would come back instead of the home.
  await page.reload();
  await expect(home(page)).toBeVisible();

  // Answers that are given later are stored too.
  await page.goto('/Onboarding');
  // The questions opened later are worded differently, "llamas" instead of "llamamos" and "hijos"
  // instead of "peques", so the headings also tell the two runs apart.
  await reply(page, '¿Cómo te llamas?');
  await reply(page, '¿Qué quieres que TOLVEX haga por ti?');
  await reply(page, '¿Compartes la vida con alguien?');
  await reply(page, '¿Tienes hijos en casa?');
  await reply(page, '¿Qué partes de tu vida te importan ahora?', 'Mascotas');
  await expect(home(page)).toBeVisible();
  await page.goto('/Pets');
  await expect(page.getByRole('heading', { name: 'Mascotas' })).toBeVisible();
});

journey(
  'targets are computed from pounds and feet, and the profile shows the same values',
  async ({ open, picture }) => {
    const page = await open({ language: 'en' });
    // Typed text has to be filled in before `reply`, which only taps options and continues.
    await page.getByRole('textbox').fill(' Ana ');
    await reply(page, 'What should we call you?');
    await reply(page, 'What do you want TOLVEX to do for you?', 'Lose weight');
    for (const question of [
      'Do you share your life',
      'Any little ones',
      'What are you after',
      'How much time',
    ]) {
      await reply(page, question);
    }
    // Names match in part and without regard to case, so "Male" would find this option too, while
    // "Female" finds just one.
    await reply(page, 'what’s your biological sex?', 'Female');
    // This question follows from the answer before. In the first journey, "Hombre" leads straight
    // to the numbers.
    await reply(page, 'menstrual cycle');
    // A profile holds centimetres and kilograms, so these values are converted twice: 5 ft 7 in is
    // 67 in or about 170 cm, and 154 lb is about 69.9 kg. The profile must show the typed numbers
    // again, without a rounding error.
    const numbers = { 'Age, years': '34', feet: '5', inches: '7', 'Weight, lb': '154' };
    for (const [name, value] of Object.entries(numbers))
      await page.getByLabel(name, { exact: true }).fill(value);
    await reply(page, 'A few numbers for your targets');
    await reply(page, 'Interested in intermittent fasting?');
    await expect(home(page)).toBeVisible();
    await picture(page, 'firstrun-home');
    await page.goto('/Profile');
    for (const fact of ['Your name, Ana', 'Age, 34 years', 'Height, 5 ft 7 in', 'Weight, 154 lb']) {
      await expect(page.getByRole('button', { name: fact })).toBeVisible();
    }
  },
);

journey('a user who skips all questions can use the app and isn’t asked again', async ({ open }) => {
  const page = await open();
  // Without answers there are fewer questions: four are skipped here, and the double tap below
  // skips the last one.
  for (let question = 0; question < 4; question++) await goOn(page);
  // The quick actions appear where the last button was. The second half of a double tap must not open one.
  await page.getByRole('button', { name: 'Saltar' }).dblclick();
  await expect(home(page)).toBeVisible();
  // Moves the page's clock on by a second, so that a dialog with a delayed opening would be there
  // by now. Without this, the next check could pass too early.
  await page.clock.runFor(1000);
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.reload();
  await expect(home(page)).toBeVisible();

  // A double tap only moves one question forward or back.
  const hurried = await open();
  // A locator looks its element up at each use, so this one also works after going back.
  const first = hurried.getByRole('heading', { name: '¿Cómo te llamamos?' });
  // If both taps counted, the third question would be shown and the next check would fail.
  await hurried.getByRole('button', { name: 'Saltar' }).dblclick();
  await expect(hurried.getByRole('heading', { name: '¿Qué quieres que TOLVEX' })).toBeVisible();
  await hurried.getByRole('button', { name: 'Atrás' }).dblclick();
  await expect(first).toBeVisible();
  // The browser's back button does the same. Otherwise it would leave the app and lose all answers.
  await goOn(hurried);
  // Going back before the second question is shown could leave the app, as its step may not be in
  // the browser's history yet.
  await expect(hurried.getByRole('heading', { name: '¿Qué quieres que TOLVEX' })).toBeVisible();
  await hurried.goBack();
  await expect(first).toBeVisible();
  await expect(hurried.getByRole('button', { name: 'Cancelar' })).toBeHidden();
});

journey(
  'answers are kept after a reload, unlikely values are questioned, and finished tasks count',
  async ({ open, picture }) => {
    const page = await open();
    await page.getByRole('textbox').fill('María José');
    await reply(page, '¿Cómo te llamamos?');
    // The option is only tapped, not confirmed with the next button, so the reload shows that
    // unfinished answers are kept too.
    await page.getByRole('checkbox', { name: 'Bajar de peso' }).click();
    await page.reload();
    await expect(page.getByRole('checkbox', { name: 'Bajar de peso' })).toBeChecked();
    // "Bajar de peso" is still checked and isn't named again, because another tap would clear it.
    await reply(page, '¿Qué quieres que TOLVEX haga por ti?', 'Cuidar mi salud');
    for (const question of [
      '¿Compartes',
      '¿Tienes peques',
      '¿Qué buscas',
      '¿Cuánto tiempo',
      'sexo biológico',
    ]) {
      await reply(page, question);
    }
    const weight = page.getByLabel('Peso, kg');
    await weight.fill('700');
    // The heading is still that of the numbers, but this time the app asks about the weight
    // instead of going on. After the correction the same step is repeated with 70.
    await reply(page, 'Unos números para tus metas');
    await expect(page.getByText('¿Pesas 700 kg?')).toBeVisible();
    await page.getByRole('button', { name: 'Corregir' }).click();
    await weight.fill('70');
    await reply(page, 'Unos números para tus metas');
    await reply(page, '¿Te interesa el ayuno intermitente?');

    await expect(page.getByText('0 de 5 en tu lista de hoy')).toBeVisible();
    await page.getByRole('button', { name: 'Ver la lista' }).click();
    // While a page scrolls it ignores taps, so this scrolls first.
    await page.getByRole('checkbox', { name: 'la próxima cita' }).scrollIntoViewIfNeeded();
    await page.waitForTimeout(500);
    // Four of the five tasks are ticked, so the counter must stop at 4 and not show a finished
    // list.
    for (const step of ['una comida de hoy', 'las medicinas', 'la cena de mañana', 'la próxima cita']) {
      await page.getByRole('checkbox', { name: step }).click();
    }
    await expect(page.getByText('4 de 5 en tu lista de hoy')).toBeVisible();
    await picture(page, 'firstrun-four-of-five');
    await page.reload();
    await expect(page.getByText('4 de 5 en tu lista de hoy')).toBeVisible();
    await page.getByRole('button', { name: 'Tú', exact: true }).click();
    await expect(page.getByRole('heading', { name: 'María José' })).toBeVisible();
  },
);

journey(
  'the monthly spending told at first is used in the money section, and not asked again',
  async ({ open, picture }) => {
    const page = await open();
    // Takes the last visible match, since a name can occur more than once on the page.
    const tap = (name: string) => page.getByRole('button', { name }).filter({ visible: true }).last().click();
    await reply(page, '¿Cómo te llamamos?');
    // This answer brings the questions about money, such as the currency and the monthly spending,
    // in place of those about training.
    await reply(page, '¿Qué quieres que TOLVEX haga por ti?', 'Ordenar mi dinero');
    for (const question of [
      '¿Compartes',
      '¿Tienes peques',
      'mayor dolor',
      '¿Cuánto tiempo',
      '¿En qué moneda',
    ])
      await reply(page, question);
    await page.getByRole('textbox').fill('1600');
    await reply(page, '¿Cuánto gastas al mes');
    await expect(home(page)).toBeVisible();

    // Later questions start with it.
    await page.goto('/Onboarding');
    for (const question of ['¿Cómo te llamas?', '¿Qué quieres', '¿Compartes', '¿Tienes hijos'])
      await reply(page, question);
    await reply(page, '¿Qué partes de tu vida te importan ahora?', 'Presupuesto');
    await reply(page, 'moneda');
    // The amount from the first run is already filled in, and `reply` confirms it unchanged.
    await expect(page.getByRole('textbox')).toHaveValue('1600');
    await reply(page, '¿Cuánto quieres gastar al mes como mucho?');
    await expect(home(page)).toBeVisible();

    await page.goto('/Budget?quickAdd=expense');
    // The amount is entered digit by digit. Without `exact`, "0" would also match longer names
    // that contain it.
    for (const digit of ['2', '0']) await page.getByRole('button', { name: digit, exact: true }).click();
    await tap('Añadir gasto');
    // No category was chosen, so the expense is listed under "Otros". The space before 20 rules
    // out amounts such as 120 €.
    await expect(page.getByRole('button', { name: /^Otros.* 20 €/ })).toBeVisible();
    await page.goto('/BudgetTab');
    await expect(page.getByText('Este mes llevas 20 € de los 1600 € que cuentas con gastar.')).toBeVisible();
    await picture(page, 'firstrun-money');

    await tap('Crear mi presupuesto');
    await page.getByRole('textbox', { name: '¿Cuánto entra en casa al mes?' }).fill('2000');
    await tap('Siguiente');
    await page.getByRole('radio', { name: 'Yo pongo mis montos' }).click();
    await picture(page, 'firstrun-money-choice');
    await tap('Poner mis montos');
    // The amounts start from the 1600 € told at first, not from the 2000 € of income: food is
    // suggested with 400, a quarter of 1600.
    await expect(page.getByRole('textbox', { name: 'Gasto mensual de Comida' })).toHaveValue('400');
    await expect(page.getByText('1600 €', { exact: true })).toBeVisible();
    await picture(page, 'firstrun-money-amounts');
    await tap('Crear mi presupuesto');
    await tap('Seguir');
    // The amounts are left open, and only the wording around them is checked.
    await expect(
      page.getByText(
        /^Lo que toca a un día de los .* que dejan el alquiler, .* menos lo que gastaste estos días/,
      ),
    ).toBeVisible();
  },
);
