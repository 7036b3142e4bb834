import { prepareForDanger, tellsOfDanger } from './emergency';
import { hearsBody } from './hearsBody';
import { readerOfNotes } from './soundsLikeHardNews';
import type { Ears } from './toldNews';

/**
 * What notes are read with: for hard news, for somebody in danger, in whose day nothing is cheered either, and for a body that
 * needs sparing.
 */
export async function readerOfAll(pets: Parameters<typeof readerOfNotes>[0]): Promise<Ears> {
  const [tells] = await Promise.all([readerOfNotes(pets), prepareForDanger()]);
  return {
    tells(text, isGood) {
      const told = tells(text, isGood);
      return told !== 'lasts' && !isGood && tellsOfDanger(text) ? 'danger' : told;
    },
    hearsBody,
  };
}
