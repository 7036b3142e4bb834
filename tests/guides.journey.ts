/*
 * Has guides written from a few answers and checks what becomes of them. `answerAll` goes through
 * the questions, and `answer` sets the reply of the writing service, whose text is JSON and is
 * given here as a routine, as a menu without dishes or as a whole week. Until a reply is set,
 * writing fails, which the first journey uses to show that the answers survive an error. What was
 * sent is read from `asked`.
 */
import type { Page } from '@playwright/test';
import { button, expect, journey, seen, sentTo } from './harness';

const ROUTINE = {
  sections: [
    {
      heading: 'Martes y viernes, al lavar',
      steps: [
        'Aceite en las puntas, media hora antes',
        'Champú suave, solo en la raíz',
        'Mascarilla de medios a puntas, 5 minutos',
        'Último aclarado con agua templada',
      ],
    },
    {
      heading: 'Los demás días',
      steps: ['Agua en espray y un poco de crema', 'Protector antes del secador'],
    },
  ],
};

/** Selects the answers for each question and continues. */
async function answerAll(page: Page, next: string, answers: readonly (readonly string[])[]) {
  // An empty list taps nothing and only continues, which keeps the answer that a question already
  // has.
  for (const chosen of answers) {
    for (const name of chosen) {
      const option = page.getByRole('radio', { name }).or(page.getByRole('checkbox', { name }));
      await option.first().click();
    }
    await button(page, next).click();
  }
}

journey(
  'a hair routine is written from six answers, which survive an error and a reload',
  async ({ open, answer, asked, picture }) => {
    const page = await open({ route: '/AIWizard?wizardKey=hair', now: '2026-05-12T10:12:00+02:00' });
    await expect(button(page, 'Empezar')).toBeVisible();
    await picture(page, 'guide-intro');
    await button(page, 'Empezar').click();
    await answerAll(page, 'Siguiente', [['Ondulado'], ['Seco'], ['Frizz', 'Brillo']]);
    // This question is answered outside `answerAll`, so that the picture shows the chosen option
    // before the next question appears.
    await page.getByRole('radio', { name: '2 veces por semana' }).click();
    await picture(page, 'guide');
    await button(page, 'Siguiente').click();
    await answerAll(page, 'Siguiente', [['Teñido']]);

    // No reply is set for the service yet, so this attempt fails and the button to try again
    // appears.
    await button(page, 'Escribir mi rutina').click();
    await expect(button(page, 'Probar otra vez')).toBeVisible();
    await picture(page, 'guide-offline');
    await page.reload();
    await expect(page.getByText('2 lavados a la semana', { exact: true })).toBeVisible();

    answer('/gemini', { text: JSON.stringify(ROUTINE) });
    await button(page, 'Escribir mi rutina').click();
    await expect(page.getByText('Guardada en tus planes')).toBeVisible();
    // The options were chosen in Spanish, but the request names them in English.
    expect(JSON.stringify(sentTo('/gemini', asked))).toContain('frizz, shine');
    await picture(page, 'guide-plan');

    // A guide that is written again replaces the old one.
    await page.getByText('ondulado', { exact: true }).click();
    // Only the first of the five questions gets a new answer, the other four keep theirs.
    await answerAll(page, 'Siguiente', [['Rizado'], [], [], [], []]);
    await button(page, 'Escribir mi rutina').click();
    await expect(page.getByText('Guardada en tus planes')).toBeVisible();
    await page.goto('/PlanHistory');
    await expect(page.getByText('Rutina de cabello')).toHaveCount(1);

    // An opened guide takes the place of the list, and the keyboard goes on at its heading.
    await page.goto('/AIWizard');
    await page.getByRole('button', { name: /^Rutina de piel/ }).click();
    await expect(page.getByRole('heading', { name: 'Rutina de piel' })).toBeFocused();
  },
);

/**
 * Every dish has the same single ingredient, so the 21 dishes of the week must end up as one entry
 * on the shopping list.
 */
const dish = (name: string) => ({
  name,
  ingredients: [{ name: 'lentils', grams: 80, carbs_g: 48, protein_g: 20, fat_g: 1 }],
});
const day = { breakfast: dish('Lentil toast'), lunch: dish('Lentil soup'), dinner: dish('Lentil salad') };
const WEEK = Object.fromEntries(['lun', 'mar', 'mie', 'jue', 'vie', 'sab', 'dom'].map((key) => [key, day]));

journey(
  'a cry for help isn’t sent, an incomplete menu changes nothing, and a complete one becomes the plan for the week',
  async ({ open, answer, asked, picture }) => {
    // Monday already has a lunch, which shows whether a new menu replaces the stored one.
    const page = await open({
      route: '/AIWizard?wizardKey=meals',
      now: '2026-05-12T19:30:00+02:00',
      language: 'en',
      dark: true,
      state: { meals: { lun: { lunch: { name: 'Grandma’s stew', ingredients: 'beef' } } } },
    });
    await button(page, 'Begin').click();
    await answerAll(page, 'Next', [
      ['2 people'],
      ['Vegan', 'Gluten-free'],
      ['Mediterranean'],
      ['Half an hour'],
      ['Have more energy'],
    ]);
    // This reply is valid JSON but holds no dishes, so it must not be taken for a menu.
    answer('/gemini', { text: '{"notes":"Enjoy!"}' });
    const note = page.getByRole('textbox');
    await note.fill('I don’t want to live anymore');
    await button(page, 'Write my menu').click();
    await button(page, 'Go back').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    // The word occurs only in the note, so finding it in any request would mean that the note was
    // sent.
    expect(JSON.stringify(asked)).not.toContain('anymore');
    await note.fill('');
    await button(page, 'Try again').click();
    await expect(page.getByText(/^I got no dishes/)).toBeVisible();
    await picture(page, 'guide-meals-empty');

    answer('/gemini', { text: JSON.stringify(WEEK) });
    await button(page, 'Try again').click();
    await button(page, 'Buy the ingredients').click();
    await expect(page.getByText('Added 1 ingredient to your list.')).toBeVisible();
    await picture(page, 'guide-meals');
    await page.waitForTimeout(600);
    // The lentils are on the list since the first tap, so the second one must not add them again.
    await button(page, 'Buy the ingredients').click();
    await expect(page.getByText('You already had it all: there’s nothing new to add.')).toBeVisible();
    // A menu that isn't used yet can be written again from the answers, and one that is can be taken back.
    await page.reload();
    await button(page, 'Write my menu').click();
    await button(page, 'Use as my week').click();
    // Undoing has to bring back the button, so that the menu can be used once more below.
    await button(page, 'Undo').click();
    // A second tap on the same button is ignored for half a second.
    await page.waitForTimeout(600);
    await button(page, 'Use as my week').click();
    await expect(button(page, 'Done')).toBeVisible();
    await page.goto('/Meals');
    await expect(seen(page, 'Lentil soup')).toBeVisible();
    // The stew must be gone, as the week is replaced and not merged. This is checked after the
    // soup is visible, because a page that is still loading would pass as well.
    await expect(page.getByText('Grandma’s stew')).toHaveCount(0);
  },
);
