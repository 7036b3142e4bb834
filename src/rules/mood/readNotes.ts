import { prepareForDanger, tellsOfDanger } from './emergency';
import { readerOfNotes } from './soundsLikeHardNews';
import type { Told } from './toldNews';

/** What notes are read with: for hard news, and for somebody in danger, in whose day nothing is cheered either. */
export async function readerOfAll(
  pets: Parameters<typeof readerOfNotes>[0],
): Promise<(text: string, isGood?: boolean) => Told> {
  const [tells] = await Promise.all([readerOfNotes(pets), prepareForDanger()]);
  return (text, isGood) => {
    const told = tells(text, isGood);
    return told !== 'lasts' && !isGood && tellsOfDanger(text) ? 'danger' : told;
  };
}
