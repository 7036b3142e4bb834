import { button, expect, journey, LOOKS, seen } from './harness';

const ANA = {
  user: { name: 'Ana' },
  profile: { onboarded: true },
  activatedModules: ['Work', 'University'],
};
const BOARD = { 'gavro.homeWidgets.v1': '["Work","Focus"]', '@gavro:widget_shopping_seeded_v2': '1' };

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `ticking a task that is due today lowers the number of open tasks on the home (${look.language})`,
    async ({ open, picture }) => {
      const page = await open({ ...look, route: '/Work', state: ANA, keys: BOARD });
      await button(page, say('Crear un proyecto', 'Create a project')).click();
      await page.getByRole('textbox', { name: say('Nuevo proyecto', 'New project') }).fill('Web');
      await button(page, say('Añadir proyecto', 'Add project')).last().click();
      const quote = say('Enviar el presupuesto', 'Send the quote');
      for (const title of [quote, say('Elegir las fotos', 'Choose the photos')]) {
        const field = page.getByRole('textbox', { name: say('Añadir tarea', 'Add task') });
        await field.fill(title);
        const added = page.getByRole('checkbox', { name: title }).first();
        await expect(async () => {
          if (!(await added.isVisible())) await field.press('Enter');
          await expect(added).toBeVisible({ timeout: 1000 });
        }).toPass();
      }

      await button(page, say(`Plazo y prioridad de ${quote}`, `Due date and priority for ${quote}`)).click();
      await page.getByRole('button', { name: say('Vence el', 'Due on') }).click();
      await page.getByRole('button', { name: say('martes, 12 de mayo', 'Tuesday, May 12') }).click();
      await button(page, say('Guardar', 'Save')).click();
      await expect(page.getByText(say('Hoy vence una tarea.', 'One task is due today.'))).toBeVisible();
      // The task appears three times: as a suggestion to start with, under what is due, and in its project.
      await expect(page.getByRole('checkbox', { name: quote })).toHaveCount(3);
      await picture(page, `work-${look.language}`);

      await page.goto('/');
      await expect(page.getByText(say('2 tareas abiertas', '2 open tasks'))).toBeVisible();
      await page.goto('/Work');
      await page.getByRole('checkbox', { name: quote }).first().click();
      await page.goto('/');
      await expect(page.getByText(say('1 tarea abierta', '1 open task'))).toBeVisible();
    },
  );
}

journey('a focus block continues while the app is closed, then notifies', async ({ open, picture }) => {
  const context = { permissions: ['notifications'] };
  const page = await open({ route: '/Focus', state: ANA, keys: BOARD, context });
  await page.getByRole('radio', { name: /^25 min/ }).click();
  await button(page, 'Empezar').click();
  await expect(page.getByText('Al ponerse el sol, 5 min de descanso.')).toBeVisible();
  await page.clock.fastForward('10:00');
  await button(page, 'Pausar').click();
  await page.clock.fastForward('05:00');
  await page.reload();
  await expect(page.getByText('En pausa. El sol te espera.')).toBeVisible();
  await button(page, 'Seguir').click();
  await expect(page.getByRole('timer')).toHaveAccessibleName(/^1[45]:/);
  await picture(page, 'focus');

  await page.goto('/NotificationSettings');
  await expect(page.getByText(/El siguiente, a las 10:1\d: Enfoque/)).toBeVisible();
  await page.clock.fastForward('16:00');
  // The block counts although the app wasn't open when it ended.
  await page.goto('/');
  await expect(seen(page, '1 bloque hoy · 25 min de enfoque')).toBeVisible();
});

journey('a flashcard that was known is asked again on another day', async ({ open, picture }) => {
  const page = await open({ route: '/University', state: ANA });
  await button(page, 'Añadir una asignatura').click();
  await page.getByRole('textbox', { name: 'Nueva asignatura' }).fill('Biología');
  await button(page, 'Añadir asignatura').last().click();
  await button(page, 'Nuevo mazo').click();
  await page.getByRole('textbox', { name: 'Nombre del mazo' }).fill('Células');
  await button(page, 'Crear').click();
  for (const word of ['núcleo', 'membrana']) {
    await page.getByRole('textbox', { name: /^Frente/ }).fill(`¿Qué es el ${word}?`);
    await page.getByRole('textbox', { name: /^Reverso/ }).fill(word);
    await button(page, 'Añadir').last().click();
    await expect(page.getByRole('textbox', { name: /^Frente/ })).toHaveValue('');
  }
  await button(page, 'Listo').click();
  await button(page, 'Estudiar 2').click();
  await button(page, 'Borrar esta tarjeta').click();
  await expect(page.getByText('¿Qué es el membrana?')).toBeVisible();
  await button(page, 'Deshacer').click();
  await expect(page.getByText('¿Qué es el núcleo?')).toBeVisible();
  for (const grade of ['Bien · 1 día', 'Otra vez · 1 día']) {
    await button(page, 'Revelar respuesta').last().click();
    await button(page, grade).click();
  }
  await expect(page.getByText('2 tarjetas repasadas · 1 para repetir pronto.')).toBeVisible();
  await picture(page, 'review');
  await button(page, 'Listo').click();
  await page.reload();
  await expect(page.getByText('Todo al día')).toBeVisible();
});
