import { rememberText } from '#/core/remember';
import { slices } from '#/core/slices';
import type { KnownByName } from '#/rules/profile/whose';
import { tellsHurt } from '#/rules/today/fate';
import { prepareForDanger, tellsOfDanger } from './emergency';
import { tellsLoss } from './hardNews';
import { hearsBody } from './hearsBody';
import { readerOfNotes } from './soundsLikeHardNews';
import type { Ears, NoteText, Told } from './toldNews';

/**
 * What notes are read with: for hard news, for somebody in danger, in whose day nothing is cheered either, and for a body that
 * needs sparing. The texts given are read ahead, in slices: after an import there are weeks of them.
 */
export async function readerOfAll(texts: readonly NoteText[], known: KnownByName): Promise<Ears> {
  const [tellsNews] = await Promise.all([readerOfNotes(known.pets ?? []), prepareForDanger()]);
  const tellsGood = rememberText((text) => tellsNews(text, true));
  const tells = rememberText((text): Told => {
    const told = tellsHurt(text, known) ? 'lasts' : tellsNews(text);
    return told !== 'lasts' && tellsOfDanger(text) ? 'danger' : told;
  });
  const looksLikeLoss = rememberText(tellsLoss);
  const ears: Ears = {
    tells: (text, isGood) => (isGood ? tellsGood : tells)(text),
    hearsBody: rememberText((text) => hearsBody(text, known)),
    looksLikeLoss,
  };
  const pause = slices();
  for (const { text, isGood } of texts) {
    ears.tells(text, isGood);
    ears.hearsBody(text, known);
    looksLikeLoss(text);
    await pause();
  }
  return ears;
}
