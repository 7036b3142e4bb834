import { remember } from '#/core/remember';
import { anyWord, fold, hasWord, plain, wordsOf } from '#/core/text';
import { mayFind } from '#/data/health/pattern';
import { STORY } from '#/data/mood/hardNews';
import * as MISSING from '#/data/mood/missingPerson';
import * as SAID from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { meantAsSaid, tellsDeath, tellsLoss, waysToSay, withoutWhen } from '#/rules/mood/hardNews';
import { diesNext, isLastNamed, IT as NAME, ofNamed, withNameOfNext } from '#/rules/mood/spokenOf';
import { STOPWORDS } from '#/rules/notes/passages';
import { anyOf, sentencesWith } from '#/rules/pets/farewell';
import { type KnownByName, withoutMereWords } from '#/rules/profile/whose';
import { alsoCalled, FAMILY, isRelative, kinInOneWord, RELATIVES } from './kin';

/**
 * Who has died needs nothing any more; who only left still takes their medicine; who hits is called no more, nor whose friendship is over. "Perhaps" is told in
 * words that are also said of a weekend, in a note that is heard as a loss.
 */
export type Fate = 'died' | 'hits' | 'left' | 'unfriended' | 'perhaps';

const NOBODY = wordsOf(
  'my our we he she they his her him their us was been lost who job work quien trabajo empleo nuestro nuestra hemos mañana tarde noche madrugada morning night',
);
/** Whether a word may name anybody at all: no weekday, nor "quien". */
export const isSomebody = (word: string): boolean =>
  !STOPWORDS.has(fold(word)) && !NOBODY.includes(fold(word)) && withoutWhen(fold(word)) !== '';
/** Which of several is meant: "mi tía Rosa ha muerto" says nothing of "tía Carmen". */
export const ownNameIn = (written: string, names: readonly string[]): string | undefined => {
  const called = [...written.matchAll(/\p{L}+(?= (\p{Lu}\p{Ll}+))/gu)].find(
    ([word]) => isRelative(word) && names.includes(fold(word)),
  );
  return called && fold(called[1]);
};

const OTHERS = `${RELATIVES.join('|')}|padres|parents|novi[oa]|boyfriend|girlfriend|partner|pareja|prim[oa]|cousin|amig[oa]|friend|mate|jef[oa]|boss|vecin[oa]|neighbou?r|suegr[oa]|perr[oa]|gat[oa]|dog|cat|bebe|baby|nin[oa]|boy|girl|kid`;
/** "El padre de Ana", "a Ana se le murió el padre", "Dan's mum", "bens mum", "her dad": somebody else's, whose own goes on. */
const OF_OTHERS = new RegExp(
  `(?<=\\bse les? (?:ha )?(?:murio|muerto|fallecio|fallecido|fue|ido) )(?:el|la|su) (?:${RELATIVES.join('|')})\\b|\\b(?:el|la|al?|del|un|una) (?:${OTHERS}) de? (?:la |el |mi |una? )?(?!nuestr|\\d)\\w+|\\b(?:su|tu|his|her|their|your) (?:${RELATIVES.join('|')})\\b|\\b(?!(?:is|was|its|as|has|this|miss|yes|always|us|days|hours|weeks|months|years|loss|kiss|makes|does|lets|thats|whats|unless|besides|times|across)\\b)\\w+'?s (?:${OTHERS})\\b`,
  'g',
);

/** "My best friend Jamie", "la tía Encarna", "don Luis" */
const INTRODUCED = ofNamed(
  `\\b(?:(?:el|la|mi|my|our|nuestr[oa]) )?(?:(?:best|old|dear|little|big|mejor|querid[oa]) )*(?:amig[oa]|friend|mate|colleague|companer[oa]|vecin[oa]|neighbou?r|prim[oa]|cousin|cunad[oa]|${RELATIVES.join('|')}|don|dona)(?: @|, @(?= ?(?:$|[,;:(-])))`,
  'g',
);
/** "My little brother", "nuestro vecino", whose name the next sentence says */
const SOMEBODY_OWN = new RegExp(
  `\\b(?:el|la|mi|my|our|nuestr[oa]) (?:(?:best|old|dear|little|big|baby|older|younger|only|mejor|querid[oa]|unic[oa]) )*(?:${RELATIVES.join('|')}|amig[oa]|friend|mate|colleague|companer[oa]|vecin[oa]|neighbou?r|prim[oa]|cousin|cunad[oa]|novi[oa]|boyfriend|girlfriend|partner|pareja)(?: (?:mayor|menor|pequen[oa]|chic[oa]|del alma))?\\b`,
);

/** "Jean from bridge passed away" */
const PLACED = ofNamed(
  '@,? (?:from|del?|el del?|la del?) (?:my |the |la |el )?\\w+,? (?=(?:has |just |se |ha )*(?:died|passed|muri|muerto|fallec))',
  'g',
);
/** "Kate told me she wants a divorce" */
const TOLD_ME = ofNamed(
  '@ (?:(?:has )?(?:just )?told me|says|said|(?:me )?(?:ha dicho|dijo|dice))(?: tonight| today| hoy| anoche)?(?: that| que)? (?:(?:she|he|ella|el) (?=\\w)|(?=quiere|ya no))',
  'g',
);
/** "A Manolo lo han desconectado" */
const TURNED = ofNamed('\\ba (@) l[oae]s? ((?:h?an?|hemos) )?(\\w+)', 'g');
export const NAMED = ofNamed('@');
export const [IT, ITS] = [NAMED.source, `${NAMED.source}s`];

export const simply = (said: string) =>
  said
    .replace(SAID.THREAT, 'threatened to kill me')
    .replace(SAID.AMENAZA, 'me ha amenazado de muerte')
    .replace(INTRODUCED, IT)
    .replace(TOLD_ME, `${IT} `)
    .replace(PLACED, `${IT} `)
    .replace(TURNED, '$2$3 a $1');

/** "He died", "ha muerto esta tarde", "lo han desconectado": of whoever was spoken of before. */
const withSubject = (said: string): string =>
  withoutWhen(said)
    .replace(/\b(?:he|she|him)(?=s?\b)/g, IT)
    .replace(/\b(?:his|her)\b/g, ITS)
    .replace(/^(?:(?:y|ya|hoy|anoche|al final) )*(?=l[oa] )/, `a ${IT} `)
    .replace(SAID.WITHOUT_SUBJECT, `${IT} `);

const [hasDied, hasLeft, isUnfriended, hits, isGone] = [
  SAID.DIED,
  SAID.LEFT,
  SAID.UNFRIENDED,
  SAID.HITS,
  SAID.GONE,
].map((ways) => anyOf(ways));
const TRIED =
  '(intent(o|ado|aba)|trat(o|ado) de|tried to|attempted( to)?) (suicid\\w+|matarse|ahorcarse|quitarse la vida|kill (him|her|them)sel\\w+|(take|end) (his|her|their) (own )?life|hang (him|her|them)sel\\w+)|suicide attempt|intento de suicidio';
export const NOT_SO = anyWord(...SAID.NOT_SO, TRIED);

const FOUND_DEAD = ofNamed(
  '@ (?:was|has been|fue|ha sido) (?:found|encontrad[oa]|hallad[oa]) (?:dead|lifeless|muert[oa]|sin vida)',
);
/** "Second christmas without Ruth", but not "without Ruth's trifle" */
const FEAST_WITHOUT = ofNamed(
  '\\b(?:first|second|third|fourth|fifth|another|[1-9](?:st|nd|rd|th)|primer[ao]?|segund[oa]|tercer[ao]?|cuart[oa]|quint[oa]|otr[oa]) (?:christmas|xmas|birthday|easter|thanksgiving|new years?(?: eve)?|(?:mother|father)s day|anniversary|navidad(?:es)?|nochebuena|nochevieja|reyes|cumple(?:anos)?|aniversario|dia del? (?:la )?[mp]adre) (?:without|sin) (?:(?:my|our|mi|nuestr[oa]) )?@(?!s)',
);

const read = (said: string, isFamily: boolean): Fate | null => {
  if (!SAID.MAY_TELL.test(said)) return null;
  if (hasDied!(said) || FOUND_DEAD.test(said)) return 'died';
  if (hits!(said)) return 'hits';
  if (FEAST_WITHOUT.test(said) || (!isFamily && hasLeft!(said))) return 'left';
  if (!isFamily && isUnfriended!(said)) return 'unfriended';
  return isGone!(said) ? 'perhaps' : null;
};

function fateOf(sentences: readonly string[], isFamily = false): Fate | null {
  const fates = sentences
    .filter((said) => NAMED.test(said))
    .flatMap(waysToSay)
    .map(simply)
    .filter((said) => read(said, isFamily) && !NOT_SO.test(said) && !STORY.test(said))
    // "Ben died laughing"
    .map((said) => read(meantAsSaid(said), isFamily));
  return (
    (['died', 'hits', 'left', 'unfriended', 'perhaps'] as const).find((fate) => fates.includes(fate)) ?? null
  );
}

/** "I lost hope", "Se fue el sol", "Descansa en paz", "First christmas without sugar" */
const LOST_THINGS = wordsOf(
  'hope faith joy will chance sol luz paz salud vida esperanza sugar alcohol wine meat present presents gift gifts azucar vino carne regalo regalos',
);

/** "Ha muerto el Papa Francisco": as opposed to "papá", he has no accent and an article. */
export const POPE =
  /(?<!\p{L})(?:[Ee]l|[Aa]l|[Dd]el) [Pp]apa(?!\p{L})(?: \p{Lu}\p{Ll}+)?|(?<!\p{L})Pope \p{Lu}\p{Ll}+/gu;

/** "La tele vieja murió": only as a noun it is a mother. */
const MERELY_OLD =
  /(?<=\b(?:el|la|mi|un|una|nuestr[oa]) (?!(?:a|la|el|mi|tu|su|querid[oa]|pobre|amad[oa]|lind[oa])\b)\w+) viej[oa]\b/g;

/** "Ben is dead 😂" */
const LAUGHS = /(?<=\b(?:dead|muert[oa])[\s.!]*)[😂🤣]/giu;

const sentencesOf = (written: string, names: readonly string[]): string[] => {
  const doubtful = names.filter((name) => LOST_THINGS.includes(name));
  const said = withoutMereWords(
    written.normalize('NFC').replace(POPE, 'others').replace(LAUGHS, ' lol'),
    doubtful,
  );
  const sentences = withNameOfNext(
    sentencesWith(kinInOneWord(plain(said)).replace(MERELY_OLD, '').replace(OF_OTHERS, 'others'), names),
    SOMEBODY_OWN,
  );
  return SOUNDS_DEAD.test(written)
    ? withoutThings(sentences, plain(written), names.some(isRelative))
    : sentences;
};
/** Most notes have none of it. */
const SOUNDS_DEAD = /passed|dead|muert[oa]|\brip\b|peace|\bdep\b|en paz/i;
/** "Truck’s dead. RIP Betsy", "Betsy’s dead, needs a new battery" */
const RIP = '\\b(?:rip|rest in peace|dep|descans[ae] en paz),? (?:\\w+ )?@|@,? (?:rip|dep)\\b';
const [RIP_LIKE_A_THING, DEAD_LIKE_A_THING] = [
  ofNamed(RIP, 'g'),
  ofNamed(`${RIP}|@(?:s| is| esta) (?:dead|muert[oa])\\b`, 'g'),
];
/** "Didi passed!! Driving licence at 36" */
const PASSED = ofNamed('@ (?:has |just |finally )*passed(?! away\\b)', 'g');
/** Without what is only said of a car that has a name, or of an exam. */
function withoutThings(sentences: readonly string[], said: string, isKin: boolean): string[] {
  const isOfExam = SAID.OF_EXAM.test(said);
  const isOfThing = !isKin && SAID.BREAKS_DOWN.test(said);
  return sentences.map((one) => {
    const text = isOfExam ? one.replace(PASSED, `${NAME} did it`) : one;
    if (!isOfThing) return text;
    return text.replace(SAID.BREAKS_DOWN.test(text) ? DEAD_LIKE_A_THING : RIP_LIKE_A_THING, '');
  });
}

/** Who rings, comes or cries isn't the one of whom the next sentence tells: "Ana called. He died" */
export const MESSENGER = ofNamed(`@ (?:\\w+ ){0,2}(?:${SAID.BRINGS_NEWS})`);

/** "Tenía fiebre. Lo he dejado con Ana" */
const LEFT_WITH = /^lo (?:he |hemos )?dej\w+ /;

const HERS = ['mama', 'abuela', 'tia', 'hermana', 'hija', 'mujer', 'novia'].flatMap(alsoCalled);
const HIS = ['papa', 'abuelo', 'tio', 'hermano', 'hijo', 'marido', 'novio'].flatMap(alsoCalled);
/** By which word none of them is meant: "Mum was with grandad. He died" */
const notCalled = (names: readonly string[]): RegExp | undefined => {
  const [isHer, isHim] = [HERS, HIS].map((words) => names.some((name) => words.includes(name)));
  if (isHer === isHim) return undefined;
  return isHer ? /\b(?:hes?|him|muerto)\b(?<!\bha muerto)/ : /\b(?:shes?|her|muerta)\b/;
};

/**
 * Also where only the sentence before names them: "Mum’s gone. She died at four". Several questions are asked of each note in turn.
 */
export const sentencesAbout = remember((written: string, names: readonly string[]): readonly string[] => {
  const text = plain(written);
  if (!SAID.MAY_TELL.test(text) && !mayFind(NEWS_OF_THE_LIVING, text)) return [];
  const sentences = sentencesOf(written, names);
  const notBy = notCalled(names);
  const told = sentences.map((said, at, all) => {
    const before = all[at - 1] ?? '';
    if (NAMED.test(said)) return at ? said.replace(LEFT_WITH, 'he ') : said;
    const isMeant =
      NAMED.test(before) && !MESSENGER.test(before) && isLastNamed(before) && !notBy?.test(said);
    return isMeant ? withSubject(said) : said;
  });
  const spokenOf = sentences.map((one) => (MESSENGER.test(one) ? 'others' : one));
  return diesNext(spokenOf, { notBy }) ? [...told, `${NAME} died`] : told;
});

export const [IN_DANGER, SAVED] = [anyWord(...SAID.IN_DANGER, TRIED), anyWord(...SAID.SAVED)];
/** Without a word of these or of a loss a note says nothing of anybody's fate. */
const NEWS_OF_THE_LIVING: readonly string[] = [
  ...[IN_DANGER, SAVED, SAID.OUT_OF_CARE, SAID.AWAKE].map(({ source }) => source),
  SAID.ALIVE,
  ...SAID.IN_CARE,
  ...SAID.IN_HOSPITAL,
  ...MISSING.MISSING,
  ...MISSING.NOT_THERE,
  ...MISSING.FOUND,
];

/** Whether a sentence has other news: "They fired me", beside "Ana ya se ha ido". */
const isOtherNews = (said: string): boolean =>
  !NAMED.test(said) && tellsLoss(said) && !tellsDeath(said) && !IN_DANGER.test(said);

const [JUST_GONE, ENDED_WITH] = [ofNamed(SAID.JUST_GONE), ofNamed(SAID.ENDED_WITH)];

const isSorry = anyOf(SAID.IS_SORRY);
const tellsInjury = (said: string): boolean => SAID.IS_HURT.test(said) && !SAID.HURT_AT_PLAY.test(said);

/** What a note tells of whoever is called by one of these names, as the subject or object of a sentence. */
export function fateIn(written: string, names: readonly string[]): Fate | null {
  const sentences = sentencesAbout(written, names);
  const fate = fateOf(
    sentences,
    names.some((name) => FAMILY.includes(name)),
  );
  if (!fate && sentences.some(isSorry) && tellsInjury(plain(written))) return 'hits';
  // Whoever hits because of a dementia is cared for, and taken to their doctor.
  if (fate === 'hits' && OUT_OF_MIND.test(plain(written))) return null;
  if (fate !== 'perhaps') return fate;
  if (
    names.some((name) => FIRST_NAMES.has(name)) &&
    sentences.some((said) => ENDED_WITH.test(withoutWhen(said)))
  )
    return 'left';
  if (sentences.some((said) => JUST_GONE.test(withoutWhen(said))) && SAID.BEREFT.test(plain(written)))
    return 'died';
  return sentences.some(isOtherNews) ? null : fate;
}

const OUT_OF_MIND = anyWord(
  'demencia\\w*|dementia|al[sz]h?eimer\\w*|senil\\w*|deliri\\w+|delirious|sundown\\w*',
);

const isAlive = anyOf([SAID.ALIVE]);
const UNREAL = anyWord(SAID.UNREAL);

/** Whether a note tells that one of them lives, after all. */
export const tellsAlive = (written: string, names: readonly string[]): boolean =>
  sentencesAbout(written, names).some((said) => isAlive(said) && !UNREAL.test(said));

const NO_HALF = new RegExp(
  `\\b(?:${FAMILY.join('|')}|prim[oa]|cousin|amig[oa]|friend|mate|jef[oa]|boss|vecin[oa]|neighbou?r|suegr[oa]|cunad[oa]|perr(?:it)?[oa]|gat(?:it)?[oa]|caballo|dog|puppy|cat|kitten|horse),? (\\w+)`,
  'g',
);
/** With whom its writer has shared a life: "Antonio… 34 años juntos", but not "my dog Rex… 12 years together" */
export function sharedLifeWith(written: string): string[] {
  if (!SAID.TOGETHER.test(plain(written))) return [];
  const others = othersIn(written);
  return namesIn(written).filter(
    (name) => withoutWhen(name) && !STOPWORDS.has(name) && !isRelative(name) && !others.includes(name),
  );
}

/** Who is spoken of as somebody else than the other half of its writer: "mi hermano Antonio", "my dog Rex" */
export const othersIn = (written: string): string[] =>
  [...fold(written).matchAll(NO_HALF)].map(([, name]) => name!);

/** Whom people know from their day, by what they do. */
const ACQUAINTED =
  'jefe|companer[oa]|coleg[oa]|colleague|co-?worker|profe(?:sora?)?|maestr[oa]|teacher|alumn[oa]|student|paciente|patient|client[ea]?|medic[oa]|doctora?|nurse|cura|parroco|priest|vicar|conserje|porter[oa]|postman|cartero|caser[oa]|landlord|landlady|entrenadora?|coach|\\w{3,}(?:ader|eter|uter|inter|quer)[oa]';
/** Where they know them from: "Carlos, de contabilidad", "Dave from work" */
const KNOWN_FROM =
  'trabajo|curro|laburo|oficina|empresa|contabilidad|ventas|administracion|informatica|recursos|personal|recepcion|almacen|taller|cole(?:gio)?|insti(?:tuto)?|uni(?:versidad)?|clase|barrio|pueblo|portal|bloque|bar|tienda|gimnasio|gym|coro|club|equipo|parroquia|iglesia|piscina';
/** "Antonio, el vecino, ha muerto", "Carlos, el de la frutería", "Dave from accounts" */
const SAID_WHO = new RegExp(
  `(\\w+)(?:, (?:(?:el|la|mi|una?|the|my|our|an?|nuestr[oa]) )+(?:\\w+ )?(?:${OTHERS}|${ACQUAINTED})\\b|,? (?:el|la) del? |,? del? (?:la |el )?(?:${KNOWN_FROM})\\b|,? (?:from|at) (?!(?:the |his |her |an? )*(?:cancer|covid|pneumonia|complications|heart|stroke|home|hospital|hospice|clinic|end|age|last|\\d|one|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve|noon|midnight|dawn|night|peace))\\w+)`,
  'g',
);
/** "El compañero Carlos", "my colleague Dave", "don Antonio"; "mi compañero" may be who somebody lives with. */
const CALLED_WHO = new RegExp(
  `\\b(?:(?!(?<=\\bmi )companer)(?:${ACQUAINTED})|don|dona|senora?|(?:sra?|mrs?)\\.?) (\\w+)`,
  'g',
);

/** Who has died by a note that has no more than their first name: "Antonio murió anoche". Who they were to its writer, it doesn't say. */
export function diedByFirstName(written: string): string[] {
  const names = [...written.matchAll(/(?<!\p{L})\p{L}{3,}(?!\p{L}| \p{Lu})/gu)].map(([name]) => fold(name));
  const others = [
    ...othersIn(written),
    ...[SAID_WHO, CALLED_WHO].flatMap((who) => [...fold(written).matchAll(who)].map(([, name]) => name!)),
  ];
  return [...new Set(names)].filter(
    (name) => FIRST_NAMES.has(name) && !others.includes(name) && fateIn(written, [name]) === 'died',
  );
}

/** Who has a name there: "Rompí con Mati" */
export const namesIn = (written: string): string[] => [
  ...new Set(
    (written.match(/(?<!\p{L})(?!She\b|They\b|Neighbours?\b|Lodger\b)\p{Lu}\p{Ll}{2,}/gu) ?? []).map(fold),
  ),
];

/** Whom a sentence calls dead: "Vikram is dead yaar", "Beto está muerto", but neither "Tina Turner is dead" nor "the Queen is dead" */
const SAID_DEAD =
  /(?<!\p{L}|\p{Lu}\p{Ll}+ |\b[Tt]he )(\p{Lu}\p{Ll}+)(?:(?:['’]?s| is|,? est[aá])(?: \p{L}+)? (?:dead|no more|muert[oa])| (?:was|got) killed)(?!\p{L})/gu;
/** Whether somebody whom a note names is dead. "Town is dead tonight" and "Kettle’s dead" tell of nobody. */
const tellsDead = (written: string, pets: KnownByName['pets'] = []): boolean =>
  [...written.matchAll(SAID_DEAD)]
    .map(([, name]) => fold(name))
    .some(
      (name) =>
        !SAID.LIFELESS.has(name) &&
        meantAsSaid(`${name} died`) !== '' &&
        !pets.some((pet) => hasWord(pet.name, name)) &&
        fateIn(written, alsoCalled(name)) === 'died',
    ) && !STORY.test(plain(written));

/**
 * Whether a note tells of somebody whom it names that they have died, that a love with them is over, or that they hit its writer: no
 * child or dog of theirs. Or a child is beaten.
 */
export const tellsHurt = (written: string, { children = [], pets = [] }: KnownByName = {}): boolean =>
  SAID.BEATEN.test(plain(written)) ||
  tellsDead(written, pets) ||
  (namesIn(written)
    .filter((name) => ![...children, ...pets].some((own) => hasWord(own.name, name)))
    .some((name) => ['hits', 'left'].includes(fateIn(written, alsoCalled(name)) ?? '')) &&
    !SAID.RELIEVED.test(plain(written)));

const livesOn = anyOf(SAID.LIVES_ON);
/** Whether one of them may be whose death a note tells without a name: "He’s gone. Mam hasn’t sat down since" */
export const mayBeMeant = (written: string, names: readonly string[]): boolean =>
  !notCalled(names)?.test(plain(written).split(/[.!?\n]/)[0]!) && !isLivingIn(written, names);

/** Whether a note tells what one of them does since. */
export const isLivingIn = (written: string, names: readonly string[]): boolean =>
  sentencesOf(written, names).some(livesOn);

/** What a note tells of somebody without saying of whom: "Lo han desconectado esta tarde", "Se ha ido. No llegó a despertar" */
export function unnamedFateIn(written: string): Fate | null {
  const sentences = plain(written)
    .split(/[.!?\n]/)
    .map((said) => withSubject(said.trim().replace(SAID.SWITCHED_OFF, `desconectado a ${IT}`)));
  return fateOf(sentences.slice(0, 1)) && fateOf(sentences);
}

/** Whether a note tells that one of them is gravely ill or had an accident, or no longer is; null if it says nothing of it. */
export function dangerIn(written: string, names: readonly string[]): boolean | null {
  const said = sentencesAbout(written, names).filter((one) => NAMED.test(one) && !MESSENGER.test(one));
  if (said.some((one) => SAVED.test(one))) return false;
  return said.some((one) => IN_DANGER.test(one)) || null;
}

const IS_DYING = anyWord(...SAID.DYING);
const isFarewell = anyOf([SAID.FAREWELL]);

/** Whether a note tells that one of them has only hours or days left. */
export const tellsDying = (written: string, names: readonly string[]): boolean =>
  names.some((name) => hasWord(written, name) || hasWord(written, `${name}s`)) &&
  IS_DYING.test(plain(written));

/** Whether a note begins with "he's gone". Of somebody in intensive care no more is said. */
export const tellsGone = (written: string): boolean =>
  SAID.WENT.test(withoutWhen(plain(written).split(/[.!?,\n]/)[0]!)) || SAID.OVER_AT.test(plain(written));

/** What is written beside a deathbed, without a name or a verb: "Ya está. A las 4 y 10, dormido" */
export const tellsFarewell = (written: string): boolean => tellsGone(written) || isFarewell(plain(written));

const hasLostChild = anyOf(SAID.LOST_CHILD);

/** Whether a note tells that the child of one of them has died, or won't be born: "Meera's baby was stillborn". */
export const tellsLostChildOf = (written: string, names: readonly string[]): boolean =>
  sentencesWith(written, names)
    .map(simply)
    .some((said) => hasLostChild(said) && !NOT_SO.test(said));
