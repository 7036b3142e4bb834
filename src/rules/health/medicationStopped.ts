import { type DayKey, dayOf, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberFor, rememberNamed, rememberText } from '#/core/remember';
import { anyWord, plain, wordsOf } from '#/core/text';
import { isMedicine } from '#/data/health/medicines';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { thingsIn } from '#/rules/food/avoided';
import { textsOf, type Written } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { toldOn } from '#/rules/mood/talks';
import type { ToldNews } from '#/rules/mood/toldNews';
import { type KnownByName, namesSomebody, whoseIs } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { isAbout } from '#/rules/today/notesAbout';
import { isFinished } from './medication';
import { isTakenAfter } from './medicationTaken';
import type { HealthEvent, Medication } from './record';

// "El médico me ha quitado la metformina", in the diary. The note may be misread, and somebody may need that medicine: it
// still rings, but nobody is told to take it before they have checked, until they say whether they go on.

/** For so many days such a note counts. */
const DAYS = 180;

// ---------- which medicine a sentence names ----------

/** The same for "warfarina" and "warfarin", "amoxicilina" and "amoxicillin". */
export const stemOf = (word: string): string =>
  word
    .replace(/ph/g, 'f')
    .replace(/th/g, 't')
    .replace(/y/g, 'i')
    .replace(/(.)\1/g, '$1')
    .replace(/[aeo]$/, '');

/** What many medicines are called, or says only when or how much of it is taken. */
const COMMON = anyWord(
  'pastillas?|pildoras?|comprimidos?|capsulas?|medic\\w+|jarabes?|gotas|inyeccion|dosis|vitaminas?|alergias?|para|manana|tarde|noche|diari[oa]',
  'pills?|tablets?|capsules?|meds|syrup|drops|injection|dose|vitamins?|allerg(?:y|ies)|with|from|morning|evening|night|daily',
);
/** What is forbidden by the name of all of them: "alérgica a la penicilina", "nada de antiinflamatorios" */
const GROUPS: readonly (readonly [its: RegExp, called: readonly string[]])[] = [
  [/c[iy]l+in|augment|clavul/, ['penicilina', 'penicilinas', 'penicillins']],
  [
    /ibupro|nurofen|advil|motrin|neobrufen|espidifen|naprox|aleve|diclof|voltaren|ketoprof|enantyum|aspirin|celecox|etoricox|meloxicam/,
    ['aine', 'aines', 'nsaid', 'nsaids', 'antiinflamatorio', 'antiinflamatorios'],
  ],
  [/metamizol|nolotil|dip[iy]ron|novalgin/, ['metamizol', 'nolotil', 'dipirona']],
  [
    /septrin|bactrim|trimoxazol|^sulfa|salazop/,
    ['sulfamida', 'sulfamidas', 'sulfa', 'sulfas', 'sulfonamides'],
  ],
  [/paracetamol|acetamino|gelocatil|efferalgan|termalgin|panadol|tylenol/, ['paracetamol', 'acetaminophen']],
];
const groupsOf = (name: string): readonly string[] =>
  GROUPS.flatMap(([its, called]) => (its.test(name.toLowerCase()) ? called : []));

/** The stems by which a medicine is known: "Insulina rápida" by both words, "Pastilla de la tensión" by the last. */
export const stemsOf = rememberText((name: string): readonly string[] => {
  const words = wordsOf(name).filter((word) => /^\p{L}{4}/u.test(word) && !COMMON.test(word));
  return [...words, ...groupsOf(name)].map(stemOf);
});

/** Whether words name one of these: "Control del Sintrom" */
export const namesMedicine = (words: string, meds: readonly Medication[]): boolean => {
  const said = meds.length ? wordsOf(words).map(stemOf) : [];
  return meds.some(({ name }) => stemsOf(name).some((stem) => said.includes(stem)));
};

/** How they begin: most notes have none of it, and the start reads months of them. */
const beginningsOf = rememberText((name: string): readonly string[] =>
  [...stemsOf(name), ...wordsOf(name).filter((word) => stemsOf(name).includes(stemOf(word)))].map((word) =>
    word.slice(0, 4),
  ),
);

// ---------- what it says of it ----------

/** The sentences of a note, each with the one before it, in most notes none. */
const HINTS =
  /quit|retir|suspen|suprim|prohib|cambi|dej|no (tomo|puedo|debo|tengo|necesito|mas)|adios|alerg|intoler|reac|roncha|urticaria|vuel|vuelt|sigo|retom|\boff\b|stop|no (more|longer)|cancel|discontinu|paused|quit|allerg|hives|rash|any ?more|back on|restart|still|switch|swap|replac|changed|moved|pulled|withdr|tom[ea]|took|taken|dado|puesto|started|fuera|evit|avoid|contraind/;
const sentencesIn = rememberFor((written: Written): readonly string[] =>
  textsOf(written).flatMap((text) =>
    HINTS.test(plain(text))
      ? text
          // Without its accent "dejó" would be said of oneself.
          .replace(/dejó(?!\p{L})/giu, 'dejaba')
          .split(/[.!?;\n]+(?!\d)/)
          .map(plain)
          .filter(Boolean)
      : [],
  ),
);

/** Between "took me off" and the medicine, "@"; others are "#". */
const IT =
  '(?:,? (?:el|la|los|las|mis?|del?|al?|tomar(?:me)?|tomando|ponerme|pincharme|usar|hoy|ya|ayer|tambien|y|ni|e|the|my|that|this|of|taking|take|using|today|now|and|or|both|all|#))*,? @';
const QUIT = '(?:quit|retir|suspend|suprim|prohib)(?:ad[oa]s?|id[oa]s?|aron|ieron|an?|en?|o|io)';
const STOPPED = new RegExp(
  [
    // "Me han quitado la metformina"
    `\\bme (?:l[ao]s? )?(?:h?an? )?${QUIT}${IT}`,
    `(?:^|\\bme )(?:l[ao]s? )?(?:h?an? )?cambi(?:ado|aron|ar?|o)${IT} por\\b(?! la (?:manana|tarde|noche))`,
    `\\b(?:que (?:ya )?deje|(?:tengo que|tuve que|tenido que|toca|debo) dejar|he dejado|(?<!\\b(?:me|le|se|lo|la) )dej[eo])(?: de)?${IT}(?! (?:en|sobre|encima|para|hasta|olvid\\w+)\\b)`,
    `\\bya no (?:me )?(?:tomo|tomare|tengo que|puedo|debo|necesito|pongo|pincho|uso)${IT}`,
    `\\bno (?:puedo|debo|tomo|tomare|voy a|me dejan) (?:volver a )?(?:tomar )?mas${IT}|\\bno (?:puedo|debo)${IT} (?:mas|nunca)\\b`,
    `\\bque (?:ya )?(?:no (?:me )?tom(?:e|ara)(?: mas)?|suspend(?:a|iera)|dejara(?: de)?)${IT}(?! (?:con|sin|en|hasta|antes|despues|junto)\\b)`,
    `^(?:adios|fuera|no mas|(?:prohib|suspend|retir)[ai]d[oa]s?)${IT}`,
    '@ (?:fuera|(?:prohib|suspend|retir)[ai]d[oa]s?)(?= ?$|,| por\\b)',
    // "Took me off warfarin", "I’m off the warfarin", "stopped my metformin"
    `\\b(?:took|taken|taking|take|pulled|weaned|weaning) me off${IT}`,
    `(?:^|\\b(?:im|i am|now|came|come|coming|been|finally|completely) )off${IT}`,
    `\\b(?:pulled|withdrew|withdrawn)${IT}(?! out\\b)`,
    `\\b(?:switched|changed|swapped|moved)(?: me)? from${IT} to\\b|\\b(?:switched|swapped|replaced)${IT} (?:for|with)\\b`,
    `\\b(?:stop(?:ped|ping)?|cancel+ed|discontinued|paused|quit)(?: me)?(?: from)?${IT}(?! working| (?:\\w+ )?(?:hours?|hrs?|days?|weeks?|nights?) (?:before|prior)\\b)`,
    `\\bno (?:more|longer (?:on|need|allowed))?(?:longer)?${IT}(?! (?:left|in|at|until|till|today|tonight)\\b)`,
    `\\b(?:not|cant|cannot|dont|mustnt|shouldnt) (?:\\w+ ){0,3}(?:take|have|need)${IT} (?:any ?more|again|ever)\\b`,
    // An allergy, told of oneself
    `(?:^|\\b(?:soy|era|estoy|resulto|im|i am|i was|i (?:must|might|may|could) be) )(?:(?:muy|super|tambien|very|also|really|actually|badly|severely) )*(?:al+ergic[oa]?|intolerante?) (?:al?|to)${IT}`,
    `(?<!\\b(?:sin|without) )\\b(?:alergia|intolerancia|reaccion|allergy|reaction|reacted|ronchas|urticaria|hives|rash)(?: \\w+)? (?:al?|con|por|del?|to|from)${IT}`,
    // An order: "Evitar antiinflamatorios", "Avoid NSAIDs"
    `^(?:evitar|avoid|no tomar|(?:do not|dont) take|contraindicad[oa]s?|dejar(?: de)?|quitar|retirar|suspender|suprimir)${IT}(?! (?:\\w+ ){0,2}(?:antes|before|prior)\\b)(?! (?:del? (?!momento)|(?:con|sin|en|hasta|antes|despues|junto|with|without|on|before|after|until|at)\\b))`,
    // As in Salud: "Penicillin allergy", "Alergias: polen, penicilina", "Positivo a penicilina"
    '(?<!\\b(?:no|sin) )@(?: (?:allergy|intolerance)|(?::| \\() ?(?:allerg(?:y|ic)|alergi(?:a|c[oa])|positiv[oae]))\\b',
    '\\bpositiv[oae]s? (?:al?|en|to|for) (?:[#\\w]+(?:,| y| and|,? e) )*(?:la |the )?@',
    '^(?:(?:pruebas?|test) (?:de )?)?(?:alergias?|intolerancias?|alergic[oa]|allerg(?:y|ies|ic))(?: (?:a |to )?(?:medic\\w+|farmacos|drugs?|conocidas?))?(?: tests?)?(?:(?::| -) (?:[#\\w]+(?:,| y| and|,? e) )*| )(?:al? |to )?(?:la |the )?@',
    '@ (?:me (?:h?a )?(?:da|dio|dado|produjo|producido|provoco|provocado)|gave me|has given me) (?:\\w+ ){0,3}(?:alergia|reaccion|ronchas|urticaria|sarpullido|hives|rash|reaction)\\b',
    '@ (?:has |have |is |was |been |got )*(?:stopped(?! working)|discontinued|cancel+ed)\\b',
    // "Ya no tengo que tomar metformina, me la suspendió el doctor", "The warfarin? They stopped it"
    `@[^#@]{0,90}\\b(?:me l[ao]s? (?:h?an? )?${QUIT}|ya no l[ao]s? tomo|l[ao]s? he dejado|(?:took|taken) me off (?:it|them)|(?:im|i am|now|came) off (?:it|them)|(?:stopped|had to stop|have to stop|told me to stop) (?:taking )?(?:it|them))\\b`,
  ].join('|'),
);
/** Before it: only wished for, doubted, forgotten, to come, or long ago. */
const NOT_MEANT = anyWord(
  'no|nunca|ni|si|ojala|quiero|quisiera|querria|gustaria|espero|pienso|cuando|olvid\\w+|se me|(?<!(esta|por la|partir de|desde) )manana|proxim[oa]|preguntar',
  'not|never|dont|didnt|cant|wont|want|wanna|wish|hope|hoping|like|love|thinking|if|whether|when|should i|might|forgot|tomorrow(?<!from tomorrow)|next|ask',
);
const LONG_AGO = anyWord(
  'hace (\\w+ )?anos|de pequen[oa]|de ni[nñ][oa]|el ano pasado|years? ago|last year|used to|as a (child|kid)',
);
/** "Vuelvo a tomar la metformina", "back on warfarin" */
const GOES_ON = new RegExp(
  `\\b(?:sigo(?: con)?|vuel(?:vo|to) a|retomo|me (?:h?an? )?(?:dado|puesto|recetado|devuelto|vuelto a \\w+)|he tomado|me he tomado|me tome|back on|me on|still on|restart\\w*|took|still)${IT}`,
);

const MYSELF = anyWord('yo|me|soy|estoy|tengo|he', 'i|im|ive|me|myself');
const isOfOthers = (said: string, children: KnownByName['children']): boolean =>
  !MYSELF.test(said) &&
  (namesSomebody(said, { children }) || wordsOf(said).some((word) => FIRST_NAMES.has(word)));

const CLAUSES = /,| (?:y|and|but|pero|so|porque|because|que) /;

const ALLERGY = /al+erg|intoler/;
/** "Prueba de alergia a la penicilina" may still be to come, and "Alergia a la amoxicilina: negativa" is none. */
const A_TEST = /\b(?:pruebas?|tests?|tested|estudio)\b/;
const FOUND = /positiv|confirm|\+/;
const IS_NONE =
  /negativ|descart|ruled out|\b(?:ningun\w*|no conocid\w*|none|nkda|not allergic|clear|normal|tolera(?:d[oa]|ted)?)\b|\b(?:no|sin) (?:\w+ )?(?:al+erg|reac)/;
const isOnlyTested = (said: string): boolean =>
  ALLERGY.test(said) &&
  A_TEST.test(said) &&
  !FOUND.test(said) &&
  (IS_NONE.test(said) || !/: ?[\w@#]/.test(said));

/** They are taken against an allergy, so beside one they stand for that. */
const AGAINST_ALLERGY =
  /al+erg|vacuna|in?munoterap|immunotherap|ventolin|salbutamol|albuterol|terbutalin|avamys|fluticason|flixonase|nasonex|mometason|budesonid|rhinocort|azelast|dymista|aerius|xyzal|hidroxi[cz]in|hydroxyzin|atarax|benadryl|d[iy]fen?h[iy]dr|diphenhydr|symbicort|seretide|prednis|urbason|dexameta|dexametha|deflazacort|hidrocortis|hydrocortis|cetiri[zs]in|lorata?din|ebastin|ebastel|bilast|bilaxten|rupat|fexofenad|desloratad|clorfen|chlorphen|dexclor|polaramin|epipen|jext|adrenalin|epinephrin|montelukast|zyrtec|claritin|telfast/;

type Told = 'stopped' | 'goesOn' | null;

/** What a sentence, in which the medicine is "@", says of it. `before` is the one before it. */
function saysOf(sentence: string, before: string, children: KnownByName['children']): Told {
  const isMeant = (told: RegExpExecArray | null): boolean => {
    const lead = told?.input.slice(0, told.index).split(CLAUSES).at(-1) ?? '';
    return told !== null && !NOT_MEANT.test(lead) && !isOfOthers(lead + told[0], children);
  };
  const both = () => (before.includes('@') ? STOPPED.exec(`${before} ${sentence}`) : null);
  if (isOnlyTested(sentence)) return null;
  // Who was allergic as a child may still be.
  if ((!LONG_AGO.test(sentence) || ALLERGY.test(sentence)) && isMeant(STOPPED.exec(sentence) ?? both()))
    return 'stopped';
  return isMeant(GOES_ON.exec(sentence)) ? 'goesOn' : null;
}

/** What a note says of the first of these medicines, one a line. Below an empty one stand the names of the children. */
const toldIn = rememberFor((written: Written) =>
  rememberText((names: string): Told => {
    const [name] = names.split('\n', 1);
    const all = isAbout(written, beginningsOf(name!)) ? sentencesIn(written) : [];
    const sentences = AGAINST_ALLERGY.test(plain(name!)) ? all.filter((said) => !ALLERGY.test(said)) : all;
    if (!sentences.length) return null;
    const [meds, home] = names.split('\n\n').map((part) => part.split('\n'));
    const [own, ...others] = meds!.map(stemsOf);
    const children = home!.filter(Boolean).map((name) => ({ name }));
    const marked = sentences.map((sentence) => {
      const said = new Set(wordsOf(sentence).map(stemOf));
      const hits = (stems: readonly string[]) => stems.filter((stem) => said.has(stem)).length;
      // "La insulina rápida" isn't the slow one.
      const isMeant =
        hits(own!) > 0 &&
        others.every((stems) => hits(stems) <= hits(own!) || !stems.some((stem) => own!.includes(stem)));
      return isMeant
        ? sentence
            .replace(/\b\d+ ?(?:mg|mcg|ug|ui|iu|ml|g)?\b ?/g, '')
            .replace(/[a-z]+/g, (word) =>
              own!.includes(stemOf(word)) ? '@' : word.length > 3 && isMedicine(word) ? '#' : word,
            )
            .replace(/@(?: @)+/g, '@')
        : sentence;
    });
    const told = marked.map((sentence, at) => saysOf(sentence, marked[at - 1] ?? '', children));
    return told.includes('stopped') ? 'stopped' : (told.find(Boolean) ?? null);
  }),
);

/** "… por los riñones", "… because of my kidneys", and what is said once more */
const WHY =
  /\b(?:(?:por|porque|because|due to) [^,]*|ya no l[ao]s? tomo[^,]*|(?:im|i am) off (?:it|them)[^,]*|i no longer take (?:it|them)|(?:desde|a partir de) (?:hoy|ahora|manana)|from (?:today|now|tomorrow)(?: on)?|(?:el|la|mi) (?:medic[oa]|doctora?)|(?:the|my) (?:doctor|gp)|for good|para siempre|del todo)/g;
/** A text without "me quitó la metformina": that was no operation. */
export const withoutStopped = (text: string): string =>
  text.replace(/[^.!?;\n]+/g, (sentence) => {
    const said = plain(sentence).replace(/[a-z]+/g, (word) =>
      word.length > 3 && isMedicine(word) ? '@' : word,
    );
    const told = said.includes('@') && STOPPED.exec(said);
    if (!told) return sentence;
    const left = said.replace(told[0], ' , ').replace(WHY, ' ');
    // "They’ve" alone says nothing.
    return wordsOf(left).length > 1 ? left : '';
  });

// ---------- what Salud tells ----------

/** "Negativa", "Descartada", below an allergy, but not "Ninguna otra" */
const TAKES_BACK =
  /^(?:(?:resultado|result|al final|finalmente|turned out):? )*(?:negativ|descart|ruled out|superad|outgrown|not allergic|(?:ya )?no (?:soy|es|era|al+erg|hay)|tolera\b)/;
/** `of`: the words that tell whose it is. */
type Page = JournalEntry & { of: readonly string[] };
const NO_EVENTS: readonly HealthEvent[] = [];
const pageOf = (dateISO: DayKey, note: string): JournalEntry => ({ dateISO, good: [], note, mood: null });

/**
 * The user's own entries in Salud as pages of a diary: "Alergia a la penicilina", "Me quita la metformina" below a visit. They count
 * from the day on which they were noted, as an allergy often stands there with the year of its first rash.
 */
const pagesOfSalud = rememberFor((healthEvents: readonly HealthEvent[]): readonly Page[] =>
  healthEvents.flatMap(({ id, type, title, whenISO, notes, result }) => {
    const dateISO = [dayOf(whenISO), dayOf(uidTime(id))].map((day) => day ?? '').sort()[1]!;
    const lines = `${notes ?? ''}\n${result ?? ''}`.split(/[.;\n]+/).filter((line) => line.trim());
    const named = plain(title);
    const isOfAllergy = ALLERGY.test(named);
    const isTest = type === 'lab' || A_TEST.test(named);
    // Who is tested for an allergy, or sees a doctor for it, may have none.
    const isKnown = !isOfAllergy || (type === 'condition' && !isTest);
    const told = lines.map((line) =>
      isOfAllergy && (isKnown || isTest) ? `${title}: ${line.trim()}` : line,
    );
    const isNone = isOfAllergy && [title, ...lines].some((text) => TAKES_BACK.test(plain(text).trim()));
    const texts = isKnown ? [title, ...told] : told;
    if (isNone || !HINTS.test(plain(texts.join('\n')))) return [];
    // "Leo" alone below it says whose it is.
    const of = [title, ...lines.map((line) => `(${line.trim()})`)];
    return [{ ...pageOf(dateISO, texts.join('\n')), of }];
  }),
);

const ownInSalud = ({ healthEvents = NO_EVENTS, ...known }: Notes): readonly Page[] =>
  pagesOfSalud(healthEvents).filter(({ of }) => of.every((words) => whoseIs(words, known) === 'mine'));

/** The medicines of a home, and what may be told of them until a day. */
export type MedsAndNotes = KnownByName & {
  meds: readonly Medication[];
  day: DayKey;
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
};
type WithAllergies = MedsAndNotes & {
  healthEvents?: readonly HealthEvent[];
  /** As the profile has them. */
  allergies?: unknown;
};
type Notes = Omit<WithAllergies, 'meds' | 'day'>;

/** The last day on which notes tell that a medicine was stopped, and none since that it goes on. */
function stoppedOn(med: Medication, meds: readonly Medication[], notes: Notes, day: DayKey): DayKey | null {
  const taken = [med, ...meds.filter((other) => other.id !== med.id && other.name)];
  const names = [taken, notes.children ?? []]
    .map((named: readonly { name: string }[]) => named.map(({ name }) => name).join('\n'))
    .join('\n\n');
  const noted = ownInSalud(notes);
  for (const on of lastDays(day, DAYS).reverse()) {
    const written = [...toldOn(notes, on), ...noted.filter(({ dateISO }) => dateISO === on)];
    const told = written.flatMap((page) => toldIn(page)(names) ?? []);
    if (told.length) return told.at(-1) === 'stopped' ? on : null;
  }
  return null;
}

/** Who is allergic to one of these may be to the others, whatever stands on the box. */
const KIN: readonly RegExp[] = [
  /c[iy]l+in(?!e)|augment|clavul|amox|\bpen v\b|beta ?-?lactam/,
  /ibupro|nurofen|advil|motrin|neobrufen|espidifen|naprox|aleve|diclof|voltaren|ketoprof|enantyum|a[cs]pirin|adiro|acetilsalicilic|acetylsalicylic|celecox|etoricox|meloxicam|aines?\b|nsaid|antiinflamator/,
];
/** "Alergia a la aspirina" as it is read for "Adiro 100": "Alergia a la adiro". */
const ofKin = (note: string, name: string): string =>
  KIN.filter((kin) => kin.test(plain(name))).reduce((text, kin) => {
    const called = wordsOf(name).find((word) => kin.test(word)) ?? name;
    return text.replace(/\p{L}{4,}/gu, (word) => (kin.test(plain(word)) ? called : word));
  }, note);

/** The day on which an allergy to it was noted in Salud, however long ago; empty where only the profile names it. */
function allergicSince(med: Medication, notes: Notes, day: DayKey): DayKey | null {
  const told = thingsIn(notes.allergies).map((thing) => pageOf('', `Alergia: ${thing}`));
  const noted = ownInSalud(notes).filter(({ dateISO, note }) => dateISO <= day && ALLERGY.test(plain(note)));
  const page = [...told, ...noted].findLast((one) => {
    const note = ofKin(one.note, med.name);
    return toldIn(note === one.note ? one : pageOf(one.dateISO, note))(`${med.name}\n\n`) === 'stopped';
  });
  return page?.dateISO ?? null;
}

const NONE: readonly Medication[] = [];

/**
 * The medicines of the user's own that may be stopped, by their notes. Not one that was noted or taken on a later day, or of which they have
 * said since that they go on. What they are allergic to is asked about even if it was noted since: whoever prescribed it may not know.
 */
export const perhapsStopped = rememberNamed(
  ({ meds, day, ...notes }: WithAllergies): readonly Medication[] => {
    const found = meds.filter((med) => {
      if (!med.name || isFinished(med, day) || whoseMedicine(med.name, notes) !== 'mine') return false;
      const isAskedSince = (on: DayKey) => (med.goesOnSince ?? '') < on && !isTakenAfter(med, on);
      const on = stoppedOn(med, meds, notes, day);
      const noted = dayOf(med.notedAt ?? uidTime(med.id)) ?? '';
      if (on && noted <= on && isAskedSince(on)) return true;
      const allergic = allergicSince(med, notes, day);
      return allergic !== null && !med.goesOnSince && !isTakenAfter(med, allergic);
    });
    return found.length ? found : NONE;
  },
);
