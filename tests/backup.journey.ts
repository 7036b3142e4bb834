import type { Page } from '@playwright/test';
import { scriptOf } from './fill';
import { button, expect, journey } from './harness';

const PIN = '246810';

/** What lies on the device, looked at from outside the app: a digest of every collection. */
const LOOKER = `
  import { readEverything } from '#/storage/device';
  import { STORAGE_KEYS } from '#/storage/keys';
  // Worked out anew from the others: the picture of the user's life, the layout that fits it, what is scheduled.
  const FOLLOWING = [STORAGE_KEYS.GRAPH, STORAGE_KEYS.USER_BLUEPRINT, STORAGE_KEYS.DEADLINE_REMINDERS];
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

journey('ten years come back on a new phone with code and PIN', async ({ open, picture }) => {
  const old = await open({ route: '/Backup', years: 10 });
  const code = old.getByText(/^GAVRO-.{14}$/);
  await expect(code).toBeVisible();
  await old.getByLabel('Tu PIN', { exact: true }).fill(PIN);
  await button(old, 'Respaldar ahora').click();
  await picture(old, 'backup-busy');
  await expect(old.getByText('Respaldado')).toBeVisible();
  await picture(old, 'backup-done');
  const before = await collections(old);
  const typed = (await code.textContent())!.toLowerCase().replaceAll('-', ' ');

  const fresh = await open();
  await button(fresh, 'Ya tengo una copia de otro teléfono').click();
  await picture(fresh, 'backup-new');
  const restore = async (pin: string) => {
    await fresh.getByLabel('Código de recuperación', { exact: true }).fill(typed);
    await fresh.getByLabel('PIN de la copia').fill(pin);
    await button(fresh, 'Restaurar datos').click();
    await button(fresh, 'Restaurar').click();
  };
  await restore('wrong-pin');
  await expect(fresh.getByText('Código o PIN incorrecto')).toBeVisible();
  await restore(PIN);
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

journey('what is saved to a file comes back from it', async ({ open }) => {
  const old = await open({ route: '/Backup', years: 10 });
  // The first time that the app finds these ten years, it fits its layout to them.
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
    // On a busy machine a sheet may still rise under the finger.
    context: { reducedMotion: 'reduce' },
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

/** As if the user went to another app, and came back. */
const leave = (page: Page, state: 'hidden' | 'visible') =>
  page.evaluate((state) => {
    Object.defineProperty(document, 'visibilityState', { configurable: true, value: state });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

journey('a copy is made by itself when the app is left, until it is deleted', async ({ open, picture }) => {
  const page = await open({ route: '/Backup', state: { user: { name: 'Ana' } } });
  const auto = page.getByRole('switch', { name: 'Respaldo automático al cerrar la app' });
  const pin = page.getByLabel('Tu PIN', { exact: true });
  await pin.fill('12345');
  await auto.click();
  await expect(page.getByText('Pon un PIN primero')).toBeVisible();
  await pin.fill(PIN);
  await auto.click();
  await expect(page.getByRole('switch', { name: 'Recordar el PIN' })).toBeChecked();
  await picture(page, 'backup-auto');
  await leave(page, 'hidden');
  await leave(page, 'visible');
  await expect(page.getByText('Tu última copia es de hoy a las 9:41')).toBeVisible();

  await page.reload();
  await expect(pin).toHaveValue(PIN);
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
