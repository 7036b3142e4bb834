/*
 * Follows a new user through the tours and checks that they appear at their place, can be left by
 * finishing, skipping or pressing Escape, and don't return after a reload. Tours are found by
 * dialog name and their steps by heading. Before a tour is said not to come, the journey waits in
 * real time, since a check for something hidden passes at once.
 */
import type { Page } from '@playwright/test';
import { button, expect, journey } from './harness';

const tour = (page: Page, name: string) => page.getByRole('dialog', { name });
const title = (page: Page, text: string) => page.getByRole('heading', { name: text });

/** Enough time for a tour to load and appear. */
const LONG_ENOUGH = 1500;

/**
 * A negative dx swipes to the left, towards the next step. The intermediate moves make it a
 * movement and not a single jump.
 */
async function drag(page: Page, dx: number) {
  await page.mouse.move(200, 600);
  await page.mouse.down();
  await page.mouse.move(200 + dx, 600, { steps: 5 });
  await page.mouse.up();
}

journey('a new user sees each tour once, when they first get to its place', async ({ open, picture }) => {
  const page = await open({ tours: true, context: { permissions: ['camera'] } });
  const welcome = tour(page, 'Un paseo por la app');
  await expect(title(page, '¿Cómo te llamamos?')).toBeVisible();
  await page.waitForTimeout(LONG_ENOUGH);
  await expect(welcome).toBeHidden();

  for (let question = 1; question <= 5; question++) {
    await button(page, 'Saltar esta pregunta').click();
  }
  await expect(welcome).toBeVisible();
  await expect(title(page, 'Qué bien tenerte aquí')).toBeVisible();
  // The tour ignores touches while it appears.
  await page.clock.runFor(400);
  // On the first step a swipe back has nowhere to go, and 40 pixels are too few to move on, so
  // step 1 stays. The 120 pixels below are enough.
  await drag(page, 200);
  await drag(page, -40);
  await expect(welcome.getByText('Paso 1 de 7')).toBeVisible();
  await drag(page, -120);
  await expect(title(page, 'Aquí ves lo que toca ahora')).toBeVisible();
  await button(page, 'Atrás').click();
  await picture(page, 'tour-welcome');
  for (let step = 1; step < 7; step++) {
    await button(page, 'Siguiente').click();
    await expect(welcome.getByText(`Paso ${step + 1} de 7`)).toBeVisible();
  }
  await button(page, 'Empezar').click();
  await expect(welcome).toBeHidden();

  await button(page, 'Accesos rápidos').click();
  const shortcuts = tour(page, 'Tus atajos');
  await expect(shortcuts).toBeVisible();
  await picture(page, 'tour-fan');
  await button(page, 'Saltar').click();
  await expect(shortcuts).toBeHidden();
  // Skipping closes only the tour, and the dialog with the shortcuts stays open.
  await expect(page.getByRole('dialog').getByRole('button').first()).toBeVisible();

  await page.reload();
  await button(page, 'Accesos rápidos').click();
  await page.waitForTimeout(LONG_ENOUGH);
  await expect(welcome.or(shortcuts)).toBeHidden();

  await page.goto('/FoodCamera');
  const help = tour(page, 'Cómo agregar comida');
  await expect(help).toBeVisible();
  await picture(page, 'tour-camera');
  await page.keyboard.press('Escape');
  await expect(help).toBeHidden();
  await page.reload();
  await expect(button(page, 'Capturar')).toBeVisible();
  await page.waitForTimeout(LONG_ENOUGH);
  await expect(help).toBeHidden();
  // Asked for by hand, the help comes again although it was seen.
  await button(page, 'Cómo funciona').click();
  await expect(title(page, 'Foto del plato')).toBeVisible();
});
