/*
 * Plans a monthly budget step by step at /Processes, starting from empty lists, and checks that
 * the finished process is still there after a reload. The same steps run in Spanish with the light
 * look and in English with the dark one, and say() picks the label for the language.
 */
import { expect, journey } from './harness';

for (const language of ['es', 'en'] as const) {
  journey(`a process for a budget is planned, confirmed and stored (${language})`, async ({ open }) => {
    const isSpanish = language === 'es';
    const say = (es: string, en: string) => (isSpanish ? es : en);
    const page = await open({
      route: '/Processes',
      language,
      dark: !isSpanish,
      state: { processes: [], goals: [] },
    });
    const next = () => page.getByRole('button', { name: say('Siguiente', 'Next') }).click();
    await page.getByRole('button', { name: say('Presupuesto del mes', 'This month’s budget') }).click();
    await page.getByRole('textbox').fill('2000');
    await next();
    await page.getByRole('checkbox', { name: say('Comida', 'Food') }).click();
    await page.getByRole('checkbox', { name: say('Hogar', 'Home') }).click();
    await next();
    await next();
    await page.getByRole('button', { name: say('Saltar', 'Skip') }).click();

    // The count must be exact: a third 900 on the page fails here just like a missing one.
    await expect(page.getByText(/900/)).toHaveCount(2);
    const confirm = page.getByRole('button', { name: say('Confirmar 4', 'Confirm 4') });
    await confirm.click();
    // After an undo the plan can be confirmed again.
    await page.getByRole('button', { name: say('Deshacer', 'Undo') }).click();
    await confirm.click();
    await page.getByRole('button', { name: say('Volver a procesos', 'Back to processes') }).click();
    await expect(page.getByText(say('Completado', 'Completed'))).toBeVisible();
    // The text alone could come from memory. After a reload it has to come from what was stored.
    await page.reload();
    await expect(page.getByText(say('Completado', 'Completed'))).toBeVisible();
  });
}
