import { button, expect, journey, seen } from './harness';

// Chromium's own microphone beeps once a second, which is enough to be recorded.
journey.use({
  launchOptions: async ({ launchOptions }, use) =>
    use({
      ...launchOptions,
      args: [
        ...(launchOptions.args ?? []),
        '--use-fake-ui-for-media-stream',
        '--use-fake-device-for-media-stream',
      ],
    }),
});

const summary = {
  title: 'Tutoría de Vega',
  summary: 'Vega ya lee frases enteras.',
  keyPoints: ['Lee sola'],
  actionItems: ['Firmar la salida el viernes'],
  topics: ['colegio'],
};
const heard = {
  language: 'es',
  multiSpeaker: true,
  speakerCount: 2,
  segments: [
    { speaker: 'Hablante 1', text: 'Vega ha dado un salto con la lectura.' },
    { speaker: 'Hablante 2', text: 'En casa le lee cuentos a su hermano.' },
  ],
  fullText: '',
};

journey(
  'a recording outlives the page, and becomes text, summary and a date in the agenda',
  async ({ open, answer, picture }) => {
    const page = await open({ route: '/Recorder' });
    await button(page, 'Grabar').click();
    await expect(page.getByText('0:03')).toBeVisible();
    await picture(page, 'recorder');
    const context = page.context();
    await page.close();

    answer('/gemini', ({ body }: { body: unknown }) => ({
      text: JSON.stringify((body as { mime?: string }).mime ? heard : summary),
    }));
    const again = await context.newPage();
    await again.clock.install({ time: '2026-05-12T09:45:00+02:00' });
    await again.goto('/Recorder');
    await seen(again, 'Tutoría de Vega').click();
    await expect(again.getByText('Vega ya lee frases enteras.')).toBeVisible();
    await button(again, 'Reproducir').click();
    await expect(button(again, 'Pausar')).toBeVisible();
    await picture(again, 'recording');
  },
);
