import { remember } from '#/core/remember';
import { fold, wordsOf } from '#/core/text';
import { CONDITIONS } from '#/data/health/conditions';
import { DATES_AND_SIZES, WORD_NAMES } from '#/data/profile/wordNames';

/** Whom words are about: the user, or somebody they care for. */
export type Whose = 'mine' | 'child' | 'adult' | 'pet';

type Named = { name: string };

/** Who is known by name. */
export type KnownByName = {
  children?: readonly Named[];
  pets?: readonly Named[];
  /** The user: nothing tells them from a child of the same name. */
  user?: { name?: string | null } | null;
};

const CHILD =
  'hij[oa]s?|hijastr[oa]s?|nin[oa]s?|nen[ea]s?|peques?|bebes?|niet[oa]s?|(?:step)?(?:sons?|daughters?)|(?:little )?(?:boys?|girls?)|kids?|child|children|baby|toddler|grand(?:son|daughter|child)|eldest|youngest|twins';
/** Whoever says "mamá" means their own mother, also without "mi". In Spanish, "gran" is an everyday word. */
const CALLED =
  "padres|parents|family|mama|papa|abuel[oa]s?|mum|mom|mam|mummy|mommy|dad|daddy|grandma|grandpa|grand?dad|granny|nanna|gramps|aunt(?:ie|y)|nan(?! bread)|gran(?='s|:|\\)| has| had| is| takes| needs| to|$)";
const ADULT =
  'madre|padres?|marido|mujer|espos[oa]|pareja|novi[oa]|herman[oa]s?|suegr[oa]s?|cunad[oa]|ti[oa]|prim[oa]|amig[oa]|vecin[oa]|(?:grand|step)?(?:mother|father)(?:-in-law)?|parents|husband|wife|partner|girlfriend|boyfriend|(?:brother|sister)(?:-in-law)?|aunt|uncle|cousin|friend|neighbou?r|(?:flat|house|room)mate';
const ANIMAL =
  'perr[oa]s?|perrit[oa]s?|gat[oa]s?|gatit[oa]s?|cachorr[oa]s?|conej[oa]s?|mascotas?|dogs?|cats?|pupp(?:y|ies)|kittens?|rabbits?|pets?';

/** "Tengo diabetes, y mi madre también": who speaks of themselves is meant, whoever else is named. */
const OF_MYSELF =
  /\b(me|yo|conmigo|tengo|estoy|soy|tomo|padezco|myself|i'm|im|i (am|have|had|take|use|inject|got|need)|and i)\b/;
/** "Como mi madre" only compares; a kidney that was one's brother's is one's own. */
const COMPARED =
  /\b((como|igual que|like|same as|hered\w+ (de|por)|herencia de|inherited from) .*|(trasplant|transplant|dona|donor)\w* .*)/;
/** Allergic to cats, bitten by a dog. */
const BY_ANIMALS = /alerg|allerg|mord[ei]|\bbit(e|ten)\b|aranaz|scratch|\bpelo\b|\bhair\b/;
/** The breast, unless the accent of "mamá" is written. */
const BREAST = /\b(ca|cancer|carcinoma|tumor|bulto|quiste|nodulo|ecografia|biopsia) de mama\b/;
/** "My PET scan", "the CAT scan" */
const SCAN = /\b(pet|cat)(?=[ -]?(scan|ct|tac)\b)/;
export const VET = /\b(veterinari\w*|vets?)\b/;

const isOfMothers = (words: string) =>
  [CONDITIONS.pregnant, CONDITIONS.lostPregnancy, CONDITIONS.breastfeeding].some(({ names }) =>
    names.test(words),
  );
/** The child that is named beside a pregnancy or nursing is one's own. Only these can be the mother. */
const OTHER_MOTHER =
  /\b(mi|my) (mujer|esposa|pareja|novia|hermana|cunada|prima|amiga|vecina|wife|partner|girlfriend|sister|cousin|friend)\b|^(esposa|novia|hermana|cunada|amiga|vecina|wife|girlfriend|sister|friend)\b|^(mi hija|my daughter)\b.*(embarazada|is pregnant)/;

/** At the end of so few words a name tells whose it is: "Lantus mamá". */
const SHORT_NOTE = 3;
const MINE =
  '(?:mis?|nuestr[oa]s?|las?|los|el|(?:my|our|the)(?: (?:late|old|older|younger|elderly|big|little))?)';
/** "Diabetes desde niña", "Insulina con mamá" */
const JOINED = /\b(de|con|desde|since|as|a|to|with|by|por|y|and) \S+$/;

/** How words tell that they are about one of these people. `common` words need "mi", "la" or "the" before them. */
function patternsOf(names: readonly string[], common: string) {
  const escaped = names.flatMap((name) => wordsOf(name).join('[^a-z0-9]+') || []);
  const called = [...escaped, ...(common === ADULT ? [CALLED] : [])].join('|') || '(?!)';
  const who = `(?:(?:${MINE} )?(?:${called})|${MINE} (?:${common}))`;
  return {
    /** Most words name nobody: the longer patterns are only needed for the others. */
    isNamed: new RegExp(`(?:^|[^a-z0-9])(?:${called}|${common})(?![a-z0-9])`),
    anywhere: new RegExp(
      [
        // "Mi padre: insuficiencia cardíaca", "Leo diabetes", "Mum's insulin", "Gata: riñones"
        `^${who}(?:'s?)?(?=[ :,;.-])(?! de )`,
        `^(?:${common})(?:'s?|:) `,
        // "Husband had a heart attack", but a woman may call herself "Mujer con diabetes".
        `^(?!mujer|nin|nen|child|bebe|baby|boys? |girls? )(?:${common}) (?:con|has|had|is|tiene|tuvo|esta) `,
        // "Lantus (mamá)"
        `\\((?:(?:de|of|para|for) )?(?:${who}|${common})(?:'s)?\\)`,
        // "Insulina de la gata", "Insulina del gato", "Llevar a Rocky a vacunar"
        `\\b(?:de|of|para|for) ${who}(?![a-z0-9])`,
        `\\b(?:llevar|acompanar|vacunar|take|bring|give) (?:a )?${who}(?![a-z0-9])`,
        // "Collect mum's warfarin"
        `^(?:collect|pick up|get|buy|order|renew|refill|fetch) ${who}'s `,
        `\\b(?:del|llevar al|vacunar al) (?:${common})\\b`,
      ].join('|'),
    ),
    atEnd: new RegExp(
      ` (?:${called}|${common.replace('mujer|', '').replace('|(?:little )?(?:boys?|girls?)', '')})(?:'s)?$`,
    ),
  };
}

/** What only a name is followed by: "Rosa: diabetes", "May has asthma". */
const AFTER_A_NAME =
  /^(?:\s?[:;]|,(?! ?\d)|\s(?:has|had|is|on|takes|needs|tiene|tuvo|está|toma|necesita)\s)/i;

const OF_SOMEBODY = /\b(?:de|para|of|for|llevar a|vacunar a|take|bring|give)\s$/i;

/**
 * The words without those that only look like one of the names: "Will need dialysis", "Stroke in May", "Pastilla rosa". Such
 * a name begins with a capital, and where other words do so too, what stands around it has to tell.
 */
export function withoutMereWords(words: string, names: readonly string[]): string {
  const doubtful = names.filter((name) => WORD_NAMES.has(fold(name)));
  if (!doubtful.length) return words;
  return words.replace(/[\p{L}\p{M}]+/gu, (word, at: number) => {
    if (!doubtful.some((name) => fold(name) === fold(word))) return word;
    const [before, after] = [words.slice(0, at), words.slice(at + word.length)];
    const isCapital = /^\p{Lu}/u.test(word) && word !== word.toUpperCase();
    const isOfDate = /\d\W*$/.test(before) || /^\W*\d/.test(after);
    const isNamed = DATES_AND_SIZES.has(fold(word)) ? OF_SOMEBODY.test(before) : before !== '';
    if (/^['’]s\b/.test(after)) return word;
    return isCapital && (AFTER_A_NAME.test(after) || (isNamed && !isOfDate)) ? word : '';
  });
}

const kindsOf = remember((children: readonly Named[], pets: readonly Named[], user: string) => {
  const isUser = ({ name }: Named) => user !== '' && wordsOf(name)[0] === wordsOf(user)[0];
  const names = (all: readonly Named[]) => all.filter((one) => !isUser(one)).map(({ name }) => name);
  return [
    { whose: 'pet', ...patternsOf(names(pets), ANIMAL) },
    { whose: 'child', ...patternsOf(names(children), CHILD) },
    { whose: 'adult', ...patternsOf([], ADULT) },
  ] as const;
});

/** "Insulina de Hugo", "Insulin for Leo", "Leo's insulin" */
const OF_A_NAME = /\s(?:de|para|of|for) (\p{Lu}\p{Ll}+)(?!\p{L})|(?<!\p{L})(\p{Lu}\p{Ll}+)['’]s(?!\p{L})/u;

/** The name that words give as the owner's, and what they say without it; null where they give none. */
export function ownerNamed(words: string): { name: string; rest: string } | null {
  const found = OF_A_NAME.exec(words);
  return found && { name: (found[1] ?? found[2])!, rest: words.replace(found[0], ' ').trim() };
}

const NOBODY: readonly Named[] = [];

/**
 * Whose a condition, a medicine or an appointment is, by what it is called. In doubt it is the user's own, as one limit too
 * many annoys, and one too few harms: somebody else has to begin the words, to stand in brackets or behind "de" and "of",
 * or to end a note of two or three words.
 */
export function whoseIs(words: unknown, { children = NOBODY, pets = NOBODY, user }: KnownByName = {}): Whose {
  const said = fold(words).replaceAll('’', "'");
  if (OF_MYSELF.test(said)) return 'mine';
  if (VET.test(said)) return 'pet';
  if (/antecedentes? familiar|family history/.test(said)) return 'adult';
  if (isOfMothers(said)) return OTHER_MOTHER.test(said) ? 'adult' : 'mine';
  const written = String(words ?? '').normalize('NFC');
  const names = [...children, ...pets].map(({ name }) => name);
  const named = fold(withoutMereWords(written, names)).replaceAll('’', "'").replace(SCAN, '');
  const own = /mam[áÁ]/i.test(written) ? named : named.replace(BREAST, '$1');
  const text = own.replace(COMPARED, '').trim();
  const isShort = wordsOf(text.replaceAll("'s", '')).length <= SHORT_NOTE && !JOINED.test(text);
  const found = kindsOf(children, pets, fold(user?.name)).find(
    ({ isNamed, anywhere, atEnd }) =>
      isNamed.test(text) && (anywhere.test(text) || (isShort && atEnd.test(text))),
  );
  return !found || (found.whose === 'pet' && BY_ANIMALS.test(text)) ? 'mine' : found.whose;
}
