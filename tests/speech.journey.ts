import { expect, journey } from './harness';

/** Simulates speech recognition: `window.say('hola')` is what the user says. */
const HEARS = `window.SpeechRecognition = class {
  start() {
    window.say = (transcript, isFinal) =>
      this.onresult({ resultIndex: 0, results: [Object.assign([{ transcript }], { isFinal })] });
  }
  abort() { this.onend(); }
}`;

journey('dictated text follows typed text, and typing ends the dictation', async ({ open, picture }) => {
  const page = await open({ route: '/Suggestions', context: { permissions: ['microphone'] } });
  await page.evaluate(HEARS);
  const note = page.getByRole('textbox', { name: 'Tu mensaje' });
  await note.fill('Hoy');
  await page.getByRole('button', { name: 'Dictar' }).click();
  const stop = page.getByRole('button', { name: 'Dejar de dictar' });
  await stop.waitFor();
  await page.evaluate("say('he dormido', false)");
  await expect(note).toHaveValue('Hoy he dormido');
  await page.evaluate("say('he dormido bien', true)");
  await expect(note).toHaveValue('Hoy he dormido bien');
  await picture(page, 'dictation');
  await note.fill('Hoy he dormido muy bien');
  await expect(stop).toBeHidden();
  await page.evaluate("say('y algo más', false)");
  await expect(note).toHaveValue('Hoy he dormido muy bien');
});

journey('a browser without speech recognition shows a message', async ({ open }) => {
  const page = await open({ route: '/Suggestions' });
  await page.evaluate('SpeechRecognition = webkitSpeechRecognition = undefined');
  await page.getByRole('button', { name: 'Dictar' }).click();
  await expect(page.getByText('Aquí no puedo escucharte')).toBeVisible();
});
