import type { Page } from '@playwright/test';
import { scriptOf } from './fill';
import { button, expect, journey } from './harness';

const PIN = '246810';

/** Computes a hash of every stored collection, without using the app. */
const LOOKER = `
  import { readEverything } from '#/storage/device';
  import { STORAGE_KEYS } from '#/storage/keys';
  // These are computed from the other data and may differ after a restore: the picture of the user's life, the layout,
  // and which reminders and blocks were scheduled or shown.
  const { GRAPH, USER_BLUEPRINT, DEADLINE_REMINDERS, ORCH_HISTORY, HOME_AFFINITY } = STORAGE_KEYS;
  const FOLLOWING = [GRAPH, USER_BLUEPRINT, DEADLINE_REMINDERS, ORCH_HISTORY, HOME_AFFINITY];
  globalThis.look = async () => {
    const texts = await readEverything();
    const digest = async (text) =>
      [...new Uint8Array(await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text)))].join();
    const found = {};
    for (const name of Object.values(STORAGE_KEYS)) {
      const text = texts['@velmora:' + name];
      if (text && !FOLLOWING.includes(name)) found[name] = text.length + ' ' + (await digest(text));
    }
    return found;
  };`;

async function collections(page: Page): Promise<Record<string, string>> {
  const other = await page.context().newPage();
  await other.route('**/__look', (route) =>
    route.fulfill({ contentType: 'text/html', body: `<script>${scriptOf(LOOKER)}</script>` }),
  );
  await other.goto('/__look');
  const found = await other.evaluate(() =>
    (globalThis as unknown as { look(): Promise<Record<string, string>> }).look(),
  );
  await other.close();
  return found;
}

const CODE = /^GAVRO-.{14}$/;
// Without animations, because on a slow machine a tap can miss a sheet that is still moving.
const still = { context: { reducedMotion: 'reduce' } } as const;

/** What the button is called before the first copy, and later. */
const BACK_UP = /^(Activar copia de seguridad|Respaldar ahora)$/;

/** Makes the first backup after opening the app, which asks for the PIN. */
async function startBackup(page: Page, pin: string) {
  await page.getByRole('button', { name: BACK_UP }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox', { name: 'Tu PIN' }).fill(pin);
  await sheet.getByRole('button', { name: BACK_UP }).click();
}

async function backUp(page: Page, pin: string): Promise<string> {
  await startBackup(page, pin);
  await expect(page.getByText('Respaldado')).toBeVisible();
  return (await page.getByText(CODE).textContent())!;
}

/** Fills in the recovery code and the PIN. */
async function typeCopy(page: Page, code: string, pin: string) {
  await page.getByLabel('Código de recuperación', { exact: true }).fill(code);
  await page.getByLabel('PIN de la copia').fill(pin);
  await page.getByRole('dialog').getByRole('button', { name: 'Restaurar datos' }).click();
}

async function restore(page: Page, code: string, pin: string) {
  await page
    .getByRole('button', { name: /^Restaurar datos/ })
    .first()
    .click();
  await typeCopy(page, code, pin);
}

journey('ten years of data are restored on a new phone with code and PIN', async ({ open, picture }) => {
  const old = await open({ ...still, route: '/Backup', years: 10 });
  const code = old.getByText(CODE);
  await expect(code).toBeVisible();
  // A few seconds after the start the app adapts its layout. This waits for it, because the same happens on the new
  // phone.
  await old.clock.runFor(6000);
  await startBackup(old, PIN);
  await picture(old, 'backup-busy');
  await expect(old.getByText('Respaldado')).toBeVisible();
  await picture(old, 'backup-done');
  const before = await collections(old);
  const typed = (await code.textContent())!.toLowerCase().replaceAll('-', ' ');

  const fresh = await open(still);
  await button(fresh, 'Ya tengo una copia de otro teléfono').click();
  await picture(fresh, 'backup-new');
  await restore(fresh, typed, 'wrong-pin');
  await button(fresh, 'Restaurar').click();
  await expect(fresh.getByText('Código o PIN incorrecto')).toBeVisible();
  // The typed code and PIN are still there, so that they can be corrected.
  await picture(fresh, 'restore-again');
  await typeCopy(fresh, typed, PIN);
  await button(fresh, 'Restaurar').click();
  await picture(fresh, 'restore-busy');
  await expect(fresh.getByText('Datos restaurados')).toBeVisible();
  await picture(fresh, 'restore-done');
  expect(await collections(fresh)).toEqual(before);
  await button(fresh, 'Ver mi inicio').click();
  const home = fresh.getByRole('tab', { name: 'Inicio' });
  await expect(home).toBeVisible();
  await fresh.reload();
  await expect(home).toBeVisible();
});

journey(
  'after deleting everything the backup can still be restored, even if somebody else uses the phone next',
  async ({ open, picture }) => {
    const phone = await open({ ...still, route: '/Backup', state: { user: { name: 'Ana' } } });
    const code = await backUp(phone, PIN);
    await phone.goto('/Profile');
    await phone.getByRole('button', { name: /^Borrar todo/ }).click();
    const sheet = phone.getByRole('dialog');
    await expect(sheet.getByText(code)).toBeVisible();
    await picture(phone, 'erase');
    await button(phone, 'Borrar todo').last().click();
    await expect(phone.getByText('Todo borrado')).toBeVisible();

    await phone.goto('/Profile');
    await phone.getByRole('button', { name: /^Tu nombre/ }).click();
    await phone.getByRole('textbox').fill('Eva');
    await button(phone, 'Listo').click();
    await phone.goto('/Backup');
    const next = await backUp(phone, 'another PIN');
    expect(next).not.toBe(code);

    const fresh = await open({ ...still, route: '/Backup' });
    await restore(fresh, code, PIN);
    await button(fresh, 'Restaurar').click();
    await expect(fresh.getByText('Datos restaurados')).toBeVisible();
    await fresh.goto('/Profile');
    await expect(fresh.getByRole('button', { name: 'Tu nombre, Ana' })).toBeVisible();
  },
);

journey(
  'a phone with data asks whose backup is restored, and keeps its own code if it is somebody else’s',
  async ({ open, picture }) => {
    const ana = await open({ ...still, route: '/Backup', state: { user: { name: 'Ana' } } });
    const ofAna = await backUp(ana, PIN);
    const eva = await open({ ...still, route: '/Backup', state: { user: { name: 'Eva' } } });
    const ofEva = await backUp(eva, 'of Eva');

    await restore(eva, ofAna, PIN);
    await picture(eva, 'restore-whose');
    await button(eva, 'No, es de otra persona').click();
    await picture(eva, 'restore-sure');
    await button(eva, 'Restaurar').click();
    await expect(eva.getByText('La copia está en este teléfono')).toBeVisible();
    await picture(eva, 'restore-other');
    await eva.reload();
    await expect(eva.getByText(CODE)).toHaveText(ofEva);
    // The cloud still holds Eva's own backup, which must not be replaced without asking.
    await startBackup(eva, 'of Eva');
    await expect(eva.getByText('¿Reemplazar la copia de la nube?')).toBeVisible();
    await picture(eva, 'backup-replace');
    await button(eva, 'Cancelar').click();

    await restore(eva, ofEva, 'of Eva');
    await button(eva, 'Restaurar').click();
    await expect(eva.getByText('Tus datos están aquí otra vez')).toBeVisible();
    await restore(eva, ofAna, PIN);
    await button(eva, 'Sí, es mía').click();
    // After this restore the phone no longer knows Eva's code, so the sheet shows it once more.
    await expect(eva.getByRole('dialog').getByText(ofEva)).toBeVisible();
    await button(eva, 'Restaurar').click();
    await expect(eva.getByRole('dialog')).toHaveCount(0);
    await expect(eva.getByText(CODE)).toHaveText(ofAna);
  },
);

journey('data exported to a file can be imported again', async ({ open }) => {
  const old = await open({ route: '/Backup', years: 10 });
  // After its first start with ten years of data, the app adapts its layout to them.
  await expect.poll(() => collections(old)).toHaveProperty('hidden_modules');
  const [download] = await Promise.all([
    old.waitForEvent('download'),
    old.getByText('Exportar mis datos').click(),
  ]);
  expect(download.suggestedFilename()).toBe('tolvex-respaldo-2026-05-12.json');
  const before = await collections(old);

  const fresh = await open({
    route: '/Backup',
    state: { notes: [{ id: 'n', text: 'otra' }] as never },
    ...still,
  });
  const load = async (file: string | { name: string; mimeType: string; buffer: Buffer }) => {
    const [chooser] = await Promise.all([
      fresh.waitForEvent('filechooser'),
      fresh.getByText('Importar un archivo').click(),
    ]);
    await chooser.setFiles(file);
  };
  await load({ name: 'a.json', mimeType: 'application/json', buffer: Buffer.from('{"app":"Otra"}') });
  await expect(fresh.getByText('Este archivo no es una copia de TOLVEX.')).toBeVisible();
  await load((await download.path())!);
  await button(fresh, 'Importar').click();
  await expect(fresh.getByText('Datos importados')).toBeVisible();
  expect(await collections(fresh)).toEqual(before);
  await expect(button(fresh, 'Ver mi inicio')).toBeInViewport();
});

/** Simulates that the user switches to another app or comes back. */
const leave = (page: Page, state: 'hidden' | 'visible') =>
  page.evaluate((state) => {
    Object.defineProperty(document, 'visibilityState', { configurable: true, value: state });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

journey('leaving the app makes a backup, until the backup is deleted', async ({ open, picture }) => {
  const page = await open({ ...still, route: '/Backup', state: { user: { name: 'Ana' } } });
  const auto = page.getByRole('switch', { name: 'Respaldo automático al cerrar la app' });
  const pin = page.getByRole('textbox', { name: 'Tu PIN' });
  await auto.click();
  await pin.fill('12345');
  await button(page, 'Encender').click();
  await expect(page.getByText('Elige un PIN de al menos 6 caracteres')).toBeVisible();
  await pin.fill(PIN);
  await button(page, 'Encender').click();
  const row = page.getByRole('button', { name: 'Tu PIN, Guardado aquí' });
  await expect(row).toBeVisible();
  await picture(page, 'backup-auto');
  await leave(page, 'hidden');
  await leave(page, 'visible');
  await expect(page.getByText('Tu última copia es de hoy a las 9:41')).toBeVisible();

  await page.reload();
  await expect(row).toBeVisible();
  await expect(auto).toBeChecked();
  await button(page, 'Borrar la copia de la nube').click();
  await picture(page, 'backup-delete');
  await button(page, 'Borrar').click();
  await expect(page.getByText('Copia borrada')).toBeVisible();
  await expect(auto).not.toBeChecked();
  await expect(page.getByText('Tus datos viven en tu teléfono')).toBeVisible();

  await auto.click();
  await expect(auto).toBeChecked();
  await page.evaluate(() => indexedDB.deleteDatabase('tolvex.secrets'));
  await leave(page, 'hidden');
  await expect(auto).not.toBeChecked();
  await leave(page, 'visible');
  await expect(page.getByText('Este teléfono ya no recuerda tu PIN.')).toBeVisible();
});
