import { type DayKey, lastDays } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';

// Who writes of a father's cancer says "chemo starts Monday" some days later, without naming him again.

const DAYS = 120;

const CANCER =
  '(?:cancer|tumou?r|leuka?emia|leucemia|lymphoma|linfoma|myeloma|mieloma|metastas\\w+|melanoma)';
const RELATIVE =
  '(?:papa|papi|padre|viejo|mama|mami|madre|vieja|abuel\\w+|ti[oa]|herman[oa]|marido|mujer|espos[oa]|novi[oa]|hij[oa]|suegr[oa]|prim[oa]|amig[oa]|dad|daddy|father|appa|mum|mom|mummy|mam|mother|amma|gran\\w*|nan|uncle|aunt\\w*|brother|sister|husband|wife|partner|son|daughter|cousin|friend)';
/** "Papa has lung cancer", "A mi mamá le encontraron un tumor", but not "Told Dad I have cancer" */
const THEIRS = new RegExp(
  `(?:^|[.!?,;\\n] *)(?:(?:a|al|el|la|my|our|mi|nuestr[oa]|so|today|hoy|ayer|best|mejor) )*${RELATIVE}(?:s| has| is| was| got| tiene| esta| le)\\b(?:(?! (?:i|ive|im|me|tengo|my|mi) )[^.!?\\n]){0,40}\\b${CANCER}`,
);
const MINE = anyWord(
  `(?:i have|ive got|i got|tengo|me (?:han |ha )?(?:encontr\\w+|detect\\w+|diagnostic\\w+)|my|mi) (?:\\w+ ){0,3}(?:${CANCER}|chemo\\w*|quimio\\w*|radio ?therapy|radioterapia|oncolog\\w+)`,
);
const TREATMENT = anyWord(
  'chemo\\w*|quimio\\w*|radio ?therapy|radioterapia|immuno ?therapy|inmunoterapia|biops\\w+',
);
const FIRST_PERSON = anyWord(
  'i|im|ive|ill|me|my|myself',
  'yo|mi|mis|tengo|estoy|empiezo|empece|voy|vengo|llevo|salgo|termine|acabo',
);

export const tellsCancerOfRelative = (text: string): boolean => THEIRS.test(plain(text));

const cancerIn = rememberFor((written: Written) =>
  textsOf(written).map((text) => ({ isTheirs: tellsCancerOfRelative(text), isMine: MINE.test(plain(text)) })),
);

/** Whether the treatment in a text is that of somebody else, of whose cancer a note of these months tells. */
export function isTreatmentOfRelative(
  text: string,
  { journal = [], mood = [] }: { journal?: readonly JournalEntry[]; mood?: readonly MoodEntry[] },
  day: DayKey,
): boolean {
  const told = plain(text)
    .split(/[.!?\n]+/)
    .filter((sentence) => TREATMENT.test(sentence));
  if (!told.length || told.some((sentence) => FIRST_PERSON.test(sentence))) return false;
  const known = lastDays(day, DAYS).flatMap((on) => writtenOn(journal, mood, on).flatMap(cancerIn));
  return known.some(({ isTheirs }) => isTheirs) && !known.some(({ isMine }) => isMine);
}
