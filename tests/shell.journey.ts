/*
 * Exercises what surrounds the screens: tabs, history, focus, sheets, quick actions, theme and
 * language, and how the app starts from an address or from stored data. Most journeys start with a
 * user who already has a name, because a phone without data shows the first questions instead of
 * the tabs. Titles tell which screen is in front. Two helpers handle the centre button, which
 * opens the quick actions on a tap and their settings when held.
 */
import type { Locator, Page } from '@playwright/test';
import { button, expect, journey, sentTo, toEnd } from './harness';
import { TODAY } from './phone';

const ANA = { user: { name: 'Ana' } };

/**
 * Keeps the mouse button down until the result is visible, so no duration has to be guessed. The
 * pointer must be over the target first, because down() presses wherever it is.
 */
async function holdUntil(target: Locator, seen: Locator) {
  await target.hover();
  await target.page().mouse.down();
  await expect(seen).toBeVisible();
  await target.page().mouse.up();
}

/** The names of the quick actions, from left to right. */
async function fanOf(page: Page) {
  await button(page, 'Accesos rápidos').click();
  const names = page.getByRole('dialog').getByRole('button');
  // evaluateAll() doesn't wait for elements. Without this line the list could be read while it is
  // still empty.
  await expect(names.first()).toBeVisible();
  const found = await names.evaluateAll((all) => all.map((one) => one.getAttribute('aria-label')));
  await page.getByRole('navigation').getByRole('button', { name: 'Cerrar' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  return found;
}

journey(
  'a new phone starts with the first questions, that of an existing user with the tabs',
  async ({ open }) => {
    await expect(await open()).toHaveTitle('Primeros pasos · TOLVEX');

    const page = await open({ state: ANA });
    await expect(page.getByRole('tab', { name: 'Inicio' })).toHaveAttribute('aria-selected', 'true');
    await page.getByRole('tab', { name: 'Economía' }).click();
    await expect(page).toHaveTitle('Economía · TOLVEX');
    await expect(button(page, 'Atrás')).toBeHidden();
    await page.goBack();
    await expect(page).toHaveTitle('Inicio · TOLVEX');

    // Going back closes an open sheet first, not the screen below it.
    await page.reload();
    await button(page, 'Añadir un widget').click();
    const sheet = page.getByRole('heading', { name: 'Tus widgets' });
    await expect(sheet).toBeVisible();
    await page.goBack();
    await expect(sheet).toBeHidden();
    await expect(page).toHaveTitle('Inicio · TOLVEX');
  },
);

journey('hidden screens keep their state, and the keyboard can’t reach them', async ({ open }) => {
  const page = await open({ state: ANA });
  // Handles point to these very elements. A locator would search again later, so it might not find
  // a hidden button by its role, and it wouldn't notice that the line had been replaced.
  const search = await button(page, 'Buscar funciones').elementHandle();
  const line = await page.getByRole('tablist').locator('> :last-child').elementHandle();
  await page.getByRole('tab', { name: 'Economía' }).click();
  await expect(page).toHaveTitle('Economía · TOLVEX');
  const canBeReached = () =>
    search!.evaluate((element: HTMLElement) => {
      // Focusing an element that is hidden or inert has no effect, so the comparison tells whether
      // the keyboard could get there.
      element.focus();
      return document.activeElement === element;
    });
  expect(await canBeReached()).toBe(false);
  await page.goBack();
  // Asked repeatedly, because the screen may become reachable a moment after the step back.
  await expect.poll(canBeReached).toBe(true);

  // Hidden screens must keep their size, otherwise their elements would be measured and drawn again. So the line under
  // the tabs must still be the same element.
  await button(page, 'Tú').click();
  const about = page.getByRole('button', { name: /^Acerca de/ });
  // A key press leaves the focus on this row, which is where it must return after the licences are
  // closed.
  await about.press('Enter');
  await page.getByRole('button', { name: /Licencias de código abierto/ }).press('Enter');
  await expect(page).toHaveTitle('Licencias · TOLVEX');
  await expect(page.getByRole('heading', { name: 'Licencias de código abierto' })).toBeFocused();
  await page.goBack();
  await expect(page).toHaveTitle('Tú · TOLVEX');
  await expect(about).toBeFocused();
  expect(await line!.evaluate((element) => element.isConnected)).toBe(true);
});

journey('a tap counts for what was touched, even if the page moves meanwhile', async ({ open }) => {
  const page = await open({ state: ANA });
  // What is drawn while scrolling would move the button before it is touched.
  await toEnd(page);
  const add = button(page, 'Añadir un widget');
  await add.hover();
  await page.mouse.down();
  // The button moves away between press and release. The browser then sends the click to something
  // that contains both places, not to the button, so the app has to go by where the press began.
  await add.evaluate((element) => {
    element.style.marginTop = '300px';
  });
  await page.mouse.up();
  await expect(page.getByRole('heading', { name: 'Tus widgets' })).toBeVisible();
});

journey('a reload doesn’t repeat the question with which a page was opened', async ({ open }) => {
  const page = await open({ state: ANA, route: '/Profile?erase=true' });
  await expect(page.getByRole('heading', { name: '¿Borrar todo?' })).toBeVisible();
  await expect(page).toHaveURL(/\/Profile$/);
});

journey('a module that was turned off can’t be opened by its address', async ({ open }) => {
  const flags = JSON.stringify({ at: Date.parse(TODAY), flags: { 'mod.timers': false } });
  const page = await open({ state: ANA, route: '/Timers', keys: { 'gavro.flags': flags } });
  await expect(page).toHaveTitle('Inicio · TOLVEX');
});

journey('the centre button opens the quick actions that the user has chosen', async ({ open, picture }) => {
  const page = await open({ state: ANA });
  await button(page, 'Accesos rápidos').click();
  await picture(page, 'fan');
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page).toHaveTitle('Inicio · TOLVEX');
  await button(page, 'Accesos rápidos').click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();

  // Every quick action must open a screen that exists.
  const offered = await fanOf(page);
  // Also makes sure that the loop below has something to check, and that there are two actions to
  // swap.
  expect(offered.length).toBeGreaterThanOrEqual(4);
  for (const name of offered) {
    await button(page, 'Accesos rápidos').click();
    await page.getByRole('dialog').getByRole('button', { name: name! }).click();
    await expect(page).not.toHaveTitle('Inicio · TOLVEX');
    // Some screens open a sheet with a question, so one step back may not be enough.
    await expect(async () => {
      // The title is checked before each step, so a repeated attempt doesn't go back beyond the
      // home. The short limit makes room for the next attempt.
      if ((await page.title()) !== 'Inicio · TOLVEX') await page.goBack();
      await expect(page).toHaveTitle('Inicio · TOLVEX', { timeout: 1000 });
    }).toPass();
  }

  await holdUntil(button(page, 'Accesos rápidos'), page.getByRole('heading', { name: 'Accesos rápidos' }));
  // The last button of a row moves it with the arrow keys. One press down swaps the first two
  // actions.
  const first = page.getByRole('listitem').first().getByRole('button').last();
  await first.focus();
  await first.press('ArrowDown');
  await picture(page, 'fan-settings');
  await page.goBack();
  // Going back was enough to keep the new order: of A, B, C, D the fan now shows B, A, C, D.
  expect(await fanOf(page)).toEqual([offered[1], offered[0], ...offered.slice(2)]);
});

journey('a new language and theme apply everywhere at once, and stay after a reload', async ({ open }) => {
  const page = await open({ state: ANA, route: '/MasTab' });
  await page.getByRole('button', { name: /^Aspecto/ }).click();
  await page.getByRole('radio', { name: 'Oscuro' }).click();
  await button(page, 'Listo').click();
  await page.getByRole('button', { name: /^Idioma/ }).click();
  await page.getByRole('radio', { name: 'English' }).click();
  // The tabs were there before the change and must be translated too, not just the screen with the
  // setting.
  await expect(page.getByRole('tab', { name: 'Money' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Money' })).toBeVisible();
  const ground = page.getByRole('tablist');
  await expect(ground.locator('..')).toHaveCSS('background-color', 'rgb(19, 28, 35)');
});

journey('a link to a shared plan opens it instead of the home', async ({ open }) => {
  const page = await open({ state: ANA, route: '/?t=abc' });
  await expect(page).toHaveTitle('Plan compartido · TOLVEX');
  await expect(page).toHaveURL(/SharedPlan\?token=abc/);
});

journey('a screen that fails can be tried again, and others still work', async ({ open, expectError }) => {
  expectError(/LicensesScreen/);
  const page = await open({ state: ANA });
  const code = '**/LicensesScreen*';
  await page.route(code, (route) => route.abort());
  await page.goto('/MasTab');
  const openLicenses = async () => {
    await page.getByRole('button', { name: /^Acerca de/ }).click();
    await page.getByText('Licencias de código abierto').click();
  };
  await openLicenses();
  await expect(page.getByText('Algo salió mal')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveTitle('Tú · TOLVEX');

  // The screen fails a second time while its code is still blocked. The block is lifted before the
  // retry, which has to request the code again and not reuse the failed attempt.
  await openLicenses();
  await expect(button(page, 'Reintentar')).toBeVisible();
  await page.unroute(code);
  await button(page, 'Reintentar').click();
  await expect(page.getByRole('heading', { name: 'Licencias de código abierto' })).toBeVisible();
});

journey('a message that couldn’t be sent is kept and can be sent later', async ({ open, answer, asked }) => {
  const page = await open({ state: ANA, route: '/Suggestions' });
  // No answer for /feedback is set up yet, and sending is expected to fail. The spaces around the
  // text must be removed, as the message compared below has none.
  await page.getByLabel('Tu mensaje').fill('  Un modo para zurdos ');
  await button(page, 'Enviar').click();
  await expect(page.getByText('No se pudo enviar.')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Un modo para zurdos')).toBeVisible();

  answer('/feedback', {});
  await button(page, 'Enviar de nuevo').click();
  await expect(button(page, 'Enviar de nuevo')).toBeHidden();
  // The category wasn't chosen on the screen, so idea is what the app sends by default.
  const idea = { text: 'Un modo para zurdos', category: 'idea', lang: 'es' };
  expect(sentTo('/feedback', asked)).toMatchObject(idea);
});

journey('a ticket is sent after two questions', async ({ open, answer, asked, picture }) => {
  answer('/ticket', { ticketNo: 41 });
  const page = await open({ state: ANA, route: '/TicketChat' });
  await page.getByRole('radio', { name: 'Otra cosa' }).click();
  await page.getByLabel('Tu respuesta').fill('Gracias por la app');
  await button(page, 'Enviar').click();
  // Both questions have a button with the same name. Waiting for the second question keeps the
  // next tap from hitting the first one again.
  await expect(page.getByText('(opcional)')).toBeVisible();
  await button(page, 'Enviar').click();
  await button(page, 'Omitir y crear').click();
  await expect(page.getByText('#41', { exact: true })).toBeVisible();
  await picture(page, 'ticket');
  // The second question was left empty and adds no entry: arrays are compared by length too, so a
  // transcript with two would fail.
  expect(sentTo('/ticket', asked)).toMatchObject({
    category: 'other',
    transcript: [{ q: 'Cuéntanos, ¿qué tienes en mente?', a: 'Gracias por la app' }],
    imageBase64: null,
  });
});

journey('on a phone on its side, timers are in reach and a time is typed at once', async ({ open }) => {
  const page = await open({ route: '/Timers', context: { viewport: { width: 780, height: 360 } } });
  await button(page, 'Añadir').click();
  await page.getByRole('button', { name: /^Encender/ }).click();
  // The whole button has to be in view at a height of 360, without scrolling.
  await expect(button(page, 'Pausar')).toBeInViewport({ ratio: 1 });

  await page.goto('/Agenda');
  await button(page, 'Nuevo evento').click();
  await page.getByRole('textbox', { name: 'Nuevo evento' }).fill('Dentista');
  await page.getByRole('button', { name: /^Hora/ }).click();
  await page.getByRole('spinbutton', { name: 'Hora' }).focus();
  // Four digits fill both parts: 17 goes to the hour and 45 to the minutes, without a tap in
  // between.
  await page.keyboard.type('1745');
  await button(page, 'Listo').click();
  await button(page, 'Añadir para hoy').click();
  await expect(page.getByRole('button', { name: /^17:45.*Dentista/ })).toBeVisible();
});

journey('by keyboard one goes on beside what was deleted, and at it after “Undo”', async ({ open }) => {
  const item = { done: false, qty: null, unit: null, category: 'lacteos' } as const;
  const shopping = ['Leche', 'Queso', 'Yogur'].map((name) => ({ ...item, id: name, name }));
  const page = await open({ route: '/Shopping', state: { shopping } });
  await button(page, 'Más sobre Queso').press('Enter');
  await button(page, 'Quitar de la lista').press('Enter');
  // The focused button disappeared together with Queso. The focus must go to the item after it and
  // not be lost, or somebody using the keyboard would have to start over.
  await expect(page.getByRole('button', { name: /^Yogur/ })).toBeFocused();
  await button(page, 'Deshacer').press('Enter');
  await expect(button(page, 'Más sobre Queso')).toBeFocused();
});
