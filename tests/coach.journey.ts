import { button, expect, journey } from './harness';

const NIGHT = '2026-05-12T20:15:00+02:00';
const ANSWER =
  'Normal que hoy te pese todo. Dormiste cinco horas y, aun así, Hugo y Vega llegaron al cole a tiempo. Eso también cuenta. ¿Qué te vendría bien soltar esta noche?';

journey(
  'the coach hears how somebody is, moves an appointment and gives it back',
  async ({ open, answer, asked, picture }) => {
    answer('/chat', { text: ANSWER });
    const page = await open({
      route: '/DailyCoach',
      now: NIGHT,
      state: {
        user: { name: 'Ana' },
        agenda: [
          {
            id: 'd',
            title: 'Dentista',
            date: '2026-05-12T21:00',
            category: 'medical',
            location: '',
            notes: '',
          },
        ],
      },
    });
    const field = page.getByRole('textbox', { name: 'Cuéntale más…' });
    await page.getByRole('radio', { name: 'Mal', exact: true }).click();
    await field.fill('cansada');
    await button(page, 'Seguir').click();
    await button(page, 'De acuerdo').click();
    await expect(page.getByText('Normal que hoy te pese todo.')).toBeVisible();
    const { body } = asked.findLast(({ url }) => url.endsWith('/chat'))!;
    expect(JSON.stringify(body)).toMatch(/Mal \(2\/5\).*cansada/);
    await button(page, 'Siguiente frase').click();
    await picture(page, 'coach');

    answer('/chat', { text: 'A veces no hace falta saberlo.' });
    await field.fill('No sé qué me pasa');
    await button(page, 'Enviar').click();
    await expect(page.getByText('A veces no hace falta saberlo.')).toBeVisible();
    await field.fill('Mueve el dentista a mañana a las 10');
    await button(page, 'Enviar').click();
    await expect(page.getByText('Hecho: Dentista, mañana a las 10:00.')).toBeVisible();
    await picture(page, 'coach-move');
    await button(page, 'Deshacer').click();
    await expect(page.getByText('Lo devolví a su hora original.')).toBeVisible();
  },
);
