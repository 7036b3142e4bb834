import { expect, test } from 'vitest';
import { readJournalEntry } from './record';
import { heardOfBody, newsInNotes } from './toldNews';

const [ILL, WELL, TODAY] = ['2026-05-12', '2026-05-17', '2026-05-18'];
const wrote = (dateISO: string, note: string) => readJournalEntry({ dateISO, note })!;
const FLARE = 'Flare. Every joint on fire, could barely lift the kettle';

test.each([
  [FLARE, 'Hands are working again, thank god', true],
  [FLARE, 'back to normal', true],
  [FLARE, 'hoy me he levantado como nueva', true],
  [FLARE, 'Ya puedo cerrar las manos', true],
  [FLARE, 'Se me ha pasado el brote', true],
  [FLARE, 'The flare is gone', true],
  [FLARE, 'My hands don’t hurt anymore', true],
  [FLARE, 'Se me ha pasado el brote, pero sigo en cama', false],
  [FLARE, 'My fever is gone, but I’m still ill', false],
  [FLARE, 'The flare is gone. In bed with a good book', true],
  [FLARE, 'Me han quitado los puntos del dedo', false],
  [FLARE, 'Not back to normal yet', false],
  [FLARE, 'Todavía no puedo cerrar las manos', false],
  [FLARE, 'Mamá ya está como nueva', false],
  [FLARE, 'El sofá ha quedado como nuevo', false],
  [FLARE, 'The boiler is working again', false],
  [FLARE, 'Back at work, feels good', true],
  [FLARE, 'Back at work, still exhausted', false],
  [FLARE, 'La espalda ya casi ni la noto, hasta he bailado una sevillana', true],
  [FLARE, 'Paseo por la ribera como siempre', true],
  [FLARE, 'De vuelta en la oficina el lunes', false],
  ['Me han quitado un pólipo pequeño, grogui', 'De vuelta en la oficina', true],
  ['Me han quitado un riñón', 'De vuelta en la oficina', false],
  // Its weeks are the heart's, however well somebody feels.
  ['Home from hospital with two stents', 'I feel like new', false],
])('after «%s», «%s» means that it is over: %s', (ill, later, isOver) => {
  const journal = [wrote(ILL, ill), wrote(WELL, later)];
  const hearsBody = (text: string) => (text === ill ? ('weeks' as const) : null);
  const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, { tells: () => false, hearsBody }, TODAY);
  expect(heardOfBody({ journal, toldNews }, TODAY)).toHaveLength(isOver ? 0 : 1);
});
