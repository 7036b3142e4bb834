/*
 * Runs short Spanish and English notes through tellsHardNews, setting real losses beside
 * look-alikes such as a dead phone.
 */
import { expect, test } from 'vitest';
import { tellsHardNews } from './hardNews';

// Sentences are weighed apart, so the paella takes nothing from the death after it. A false row
// matches no news, loses it among the figures of speech, or has NOT_NEWS in the same sentence.
test.each([
  ['Ha muerto la abuela.', true],
  ['Comimos paella. Murió el perro de Ana', true],
  ['Dad passed away at 6', true],
  ['Nobody remembered my birthday', true],
  ['They let me go today. HR, a box, a taxi', true],
  ['Ben took his own life on Sunday', true],
  ['He recaído, después de 90 días', true],
  ['My boyfriend dumped me', true],
  ['Papá murió hace diez años', false],
  ['En la serie murió el malo', false],
  ['My phone died', false],
  ['Me han robado el móvil', true],
  ['Mi novio me dejó las llaves en la mesa', false],
  ['My car died, need a tow', false],
  ['Me han echado una mano con la mudanza', false],
  ['They let me go home early', false],
  ['Perdí el autobús', false],
])('«%s» is hard news: %s', (written, isHard) => expect(tellsHardNews(written)).toBe(isHard));
