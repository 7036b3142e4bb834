import { rememberText } from '#/core/remember';
import { slices } from '#/core/slices';
import { anyWord, fold, plain } from '#/core/text';
import { type KnownByName, namesSomebody } from '#/rules/profile/whose';
import { tellsHurt } from '#/rules/today/fate';
import { hearsFate } from '#/rules/today/hearsFate';
import { tellsWeddingOff } from '#/rules/today/weddingOff';
import { tellsMissing, tellsWaking } from '#/rules/today/whereabouts';
import { prepareForDanger, tellsOfDanger } from './emergency';
import { tellsLoss } from './hardNews';
import { hearsBody } from './hearsBody';
import { readerOfNotes } from './soundsLikeHardNews';
import type { Ears, NoteText, Told } from './toldNews';

/** Who waits outside has a hard day, however calmly they write: "En la clínica con Camila, la están operando" */
const IS_OPERATED = anyWord(
  '(l[oae]s? )?estan operando( al?)?|(esta|sigue|entra|entro|entrado) (ya )?(en|al?) (el )?quirofano',
  '(is|\\w+s|still) in (surgery|theatre (now|right now|since)|the operating \\w+)|(being|getting) operated on|operating on',
);
const waitsOutside = (text: string, known: KnownByName): boolean =>
  IS_OPERATED.test(plain(text)) && namesSomebody(fold(text), known);

/**
 * What notes are read with: for hard news, for somebody in danger, in whose day nothing is cheered either, and for a body that
 * needs sparing. The texts given are read ahead, in slices: after an import there are weeks of them.
 */
export async function readerOfAll(texts: readonly NoteText[], known: KnownByName): Promise<Ears> {
  const [tellsNews] = await Promise.all([readerOfNotes(known.pets ?? []), prepareForDanger()]);
  const tellsGood = rememberText((text) => tellsNews(text, true));
  const tells = rememberText((text): Told => {
    if (tellsWaking(text)) return false;
    const isLoss = tellsHurt(text, known) || tellsMissing(text, known) || tellsWeddingOff(text);
    const told = isLoss ? 'lasts' : tellsNews(text);
    if (told !== 'lasts' && tellsOfDanger(text)) return 'danger';
    return told || waitsOutside(text, known);
  });
  const looksLikeLoss = rememberText(tellsLoss);
  const ears: Ears = {
    tells: (text, isGood) => (isGood ? tellsGood : tells)(text),
    hearsBody: rememberText((text) => hearsBody(text, known)),
    hearsFate: rememberText((text) => hearsFate(text, tells(text) === 'lasts')),
    looksLikeLoss,
  };
  const pause = slices();
  for (const { text, isGood } of texts) {
    ears.tells(text, isGood);
    ears.hearsBody(text, known);
    ears.hearsFate!(text);
    looksLikeLoss(text);
    await pause();
  }
  return ears;
}
