import type { Page } from '@playwright/test';
import { filmBarcode, withCamera } from './barcodeVideo';
import { button, expect, journey } from './harness';
import { dailyTimes, waiting } from './waiting';

const CODE = '3254560000018';

journey.use({ launchOptions: withCamera(filmBarcode(CODE)) });

const SAY = {
  es: <T>(es: T, _: T) => es,
  en: <T>(_: T, en: T) => en,
};
type Say = (typeof SAY)['es'];
const HOME = { keys: { 'gavro.homeWidgets.v1': '["Pets"]' }, state: { profile: { onboarded: true } } };

/** Adds Luna, who was born on 14 March and is allergic to chicken. */
async function addLuna(page: Page, say: Say) {
  await button(page, say('Añadir mascota', 'Add pet')).first().click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox', { name: say('¿Cómo se llama?', 'What’s its name?') }).fill('Luna');
  await sheet.getByRole('textbox', { name: say('Alergias', 'Allergies') }).fill(say('pollo', 'chicken'));
  await sheet.getByRole('button', { name: say('Nació el', 'Born on') }).click();
  const month = button(page, say('Mes anterior', 'Previous month'));
  await month.click();
  await month.click();
  await page.getByRole('button', { name: say('sábado, 14 de marzo', 'Saturday, March 14') }).click();
  await sheet.getByRole('button', { name: say('Añadir mascota', 'Add pet') }).click();
  await expect(page.getByRole('button', { name: /^Luna: / })).toBeVisible();
}

for (const language of ['es', 'en'] as const) {
  const say = SAY[language];

  journey(
    `a puppy’s vaccinations are listed, and forbidden food is known without a connection (${language})`,
    async ({ open, answer, picture }) => {
      answer('https://world.openpetfoodfacts.org/api', {
        status: 1,
        product: { product_name: 'Croquettes', ingredients_text: 'poulet, oignon' },
      });
      const page = await open({
        ...HOME,
        route: '/Pets',
        language,
        dark: language === 'en',
        context: { permissions: ['camera'] },
      });
      await addLuna(page, say);
      await picture(page, `pets-${language}`);
      await page.getByRole('button', { name: /^Luna: / }).click();
      await expect(page.getByText(say('2 dosis, 14 de mayo', '2 doses, May 14'))).toBeVisible();
      await picture(page, `pet-${language}`);
      await page.goto('/');
      await expect(page.getByRole('button', { name: /^2 (días|days), .* · Luna$/ })).toHaveCount(2);

      await page.goto('/PetFood');
      const field = page.getByRole('textbox').first();
      await field.fill('chocolate');
      await expect(page.getByRole('heading', { name: say('Nunca', 'Never') })).toBeVisible();
      await picture(page, `pet-food-never-${language}`);
      await field.fill(say('pollo', 'chicken'));
      await expect(page.getByRole('heading', { name: 'No', exact: true })).toBeVisible();
      await expect(page.getByText(say(/alergia/, /allerg/)).first()).toBeVisible();
      await button(page, say('Escanear una etiqueta', 'Scan a label')).click();
      await expect(page.getByText('Croquettes')).toBeVisible();
      await expect(page.getByText(/poulet/i).first()).toBeVisible();
      await expect(page.getByText(/oignon/i).first()).toBeVisible();
      await picture(page, `pet-food-label-${language}`);
    },
  );

  journey(
    `deleting a pet removes its reminders and appointments, and undo restores them (${language})`,
    async ({ open, answer, picture }) => {
      answer('/chat', {
        text: JSON.stringify({
          petName: 'Luna',
          reason: say('No come desde ayer', 'Hasn’t eaten since yesterday'),
          doctor: 'Ana Ferrer',
          clinic: 'Clínica Retiro',
          whenISO: '2026-05-21T17:00:00',
          reply: '',
        }),
      });
      const page = await open({
        ...HOME,
        route: '/Pets',
        language,
        dark: language === 'en',
        context: { permissions: ['notifications'] },
      });
      await addLuna(page, say);
      await page.getByRole('button', { name: /^Luna: / }).click();
      await page.getByRole('button', { name: say('Añadir una medicina', 'Add a medicine') }).click();
      const sheet = page.getByRole('dialog');
      await sheet.getByRole('textbox').first().fill('Apoquel');
      await sheet.getByRole('radio', { name: '2', exact: true }).click();
      await sheet.getByRole('button', { name: say('Añadir medicina', 'Add medicine') }).click();
      await expect.poll(() => dailyTimes(page, 'petMeds')).toEqual(['08:00', '20:00']);

      await page.goto('/PetAppointment');
      await page
        .getByRole('textbox')
        .fill(say('Luna no come, el jueves 21 a las cinco', 'Luna doesn’t eat, Thursday 21 at five'));
      await button(page, say('Preparar la cita', 'Prepare the visit')).click();
      await expect(page.getByText('Clínica Retiro')).toBeVisible();
      await picture(page, `pet-visit-${language}`);
      await button(page, say('Añadir a la agenda', 'Add to the agenda')).click();
      await expect(button(page, say('En la agenda', 'In the agenda'))).toBeVisible();
      await expect.poll(() => waiting(page, 'petAppointments')).toHaveLength(1);
      expect((await waiting(page, 'petAppointments'))[0]?.at).toBe('2026-05-20 17:00');

      await page.goto('/Pets');
      await page.getByRole('button', { name: /^Luna: / }).click();
      await button(page, say('Editar la ficha de Luna', 'Edit Luna’s profile')).click();
      await button(page, say('Eliminar', 'Delete')).click();
      await expect.poll(() => dailyTimes(page, 'petMeds')).toEqual([]);
      await expect.poll(() => waiting(page, 'petAppointments')).toEqual([]);
      await expect.poll(() => waiting(page, 'agenda')).toEqual([]);
      await button(page, say('Deshacer', 'Undo')).click();
      await expect.poll(() => dailyTimes(page, 'petMeds')).toEqual(['08:00', '20:00']);
      await expect.poll(() => waiting(page, 'petAppointments')).toHaveLength(1);
      await expect.poll(() => waiting(page, 'agenda')).toHaveLength(1);
    },
  );

  journey(
    `after eating chocolate, one tap calls the nearest emergency vet (${language})`,
    async ({ open, answer, picture }) => {
      const clinic = (id: number, name: string, north: number, tags: object) => ({
        type: 'node',
        id,
        lat: 40.4168 + north,
        lon: -3.7038 + north / 2,
        tags: { amenity: 'veterinary', name, ...tags },
      });
      answer('https://overpass-api.de', {
        elements: [
          clinic(1, 'Clínica Retiro', 0.009, {
            phone: '+34 911 222 333',
            opening_hours: 'Mo-Fr 09:00-20:00',
          }),
          clinic(2, 'Veterinaria Centro', 0.002, {}),
          clinic(3, 'Urgencias Norte', 0.03, { phone: '+34 911 444 555', opening_hours: '24/7' }),
        ],
      });
      const page = await open({
        ...HOME,
        route: '/PetFood',
        language,
        dark: language === 'en',
        context: { permissions: ['geolocation'], geolocation: { latitude: 40.4168, longitude: -3.7038 } },
      });
      await page.getByRole('textbox').first().fill('chocolate');
      await expect(page.getByRole('button', { name: /Urgencias Norte/ })).toBeVisible();
      await page.goto('/PetVets');
      await expect(page.getByRole('button', { name: /Urgencias Norte$/ }).first()).toBeVisible();
      await expect(page.getByText('Veterinaria Centro')).toBeVisible();
      await picture(page, `pet-vets-${language}`);
    },
  );
}
