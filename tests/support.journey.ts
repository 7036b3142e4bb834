/*
 * Checks that a support ticket which can't be sent is kept with its picture, and that sending it
 * again after a page load posts the same image.
 */
import { button, expect, journey } from './harness';
import { PICTURES } from './phone';

journey(
  'a ticket that couldn’t be sent keeps its screenshot until it is sent',
  async ({ open, answer, asked, picture }) => {
    const page = await open({ route: '/TicketChat', state: { user: { name: 'Ana' } } });
    await picture(page, 'support-ticket');
    await page.getByRole('radio', { name: 'Error' }).click();
    for (const text of ['Guardaba una nota', 'Se cerró']) {
      await page.getByLabel('Tu respuesta').fill(text);
      await button(page, 'Enviar').click();
    }
    // Waiting starts together with the click, because a chooser that opens before anyone listens
    // would be missed.
    const [chooser] = await Promise.all([
      page.waitForEvent('filechooser'),
      button(page, 'Adjuntar imagen').click(),
    ]);
    await chooser.setFiles(`${PICTURES}support-ticket.png`);
    await button(page, 'Crear ticket').click();
    await expect(page.getByText('Guardado. No pudimos contactar')).toBeVisible();

    answer('/ticket', { ticketNo: 7 });
    await page.goto('/Suggestions');
    await button(page, 'Enviar de nuevo').click();
    await expect(page.getByText('Ticket #7')).toBeVisible();
    const images = asked
      .filter(({ url, method }) => url.endsWith('/ticket') && method === 'POST')
      .map(({ body }) => (body as { imageBase64?: string }).imageBase64);
    // Two posts are expected, the failed one and the repeated one. Comparing with images[0]
    // demands that both carry the identical image.
    expect(images).toEqual([expect.stringMatching(/^\/9j\//), images[0]]);
  },
);
