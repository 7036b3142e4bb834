import { slices } from '#/core/slices';
import { prepareForDanger, tellsOfDanger } from './emergency';
import { hearsBody } from './hearsBody';
import { readerOfNotes } from './soundsLikeHardNews';
import type { Ears, NoteText, Told } from './toldNews';

/**
 * What notes are read with: for hard news, for somebody in danger, in whose day nothing is cheered either, and for a body that
 * needs sparing. The texts given are read ahead, in slices: after an import there are weeks of them.
 */
export async function readerOfAll(
  texts: readonly NoteText[],
  pets: Parameters<typeof readerOfNotes>[0],
): Promise<Ears> {
  const [tellsNews] = await Promise.all([readerOfNotes(pets), prepareForDanger()]);
  const read = new Map<string, Told>();
  const tells = (text: string, isGood: boolean): Told => {
    const name = `${isGood} ${text}`;
    const known = read.get(name);
    if (known !== undefined) return known;
    const news = tellsNews(text, isGood);
    const told = news !== 'lasts' && !isGood && tellsOfDanger(text) ? 'danger' : news;
    read.set(name, told);
    return told;
  };
  const pause = slices();
  for (const { text, isGood } of texts) {
    tells(text, isGood);
    await pause();
  }
  return { tells, hearsBody };
}
