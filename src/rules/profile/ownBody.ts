import type { DayKey } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import { WATCHED } from '#/data/agenda/hardDays';
import { ACCIDENT, BROKEN, CONDITIONS, IMPLANTED, type Meaning } from '#/data/health/conditions';
import type { EventLike } from '#/rules/agenda/calendar';
import { shownOn } from '#/rules/agenda/day';
import { weakens } from '#/rules/agenda/treatments';
import { hasDoubleInsulin } from '#/rules/health/medicationTwice';
import { meantAsSaid, withoutStories } from '#/rules/mood/hardNews';
import { withoutOver } from '#/rules/mood/illnessOver';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { HURT, meaningsAmong, meaningsOf } from './conditionWords';
import { isTreatmentOfRelative } from './illRelative';
import type { UserProfile } from './record';
import { beginsWithName, type KnownByName, namesSomebody } from './whose';

// What somebody tells of their own body outside of Salud, by the same words: a diary has "con 39 de fiebre y tiritando", an
// agenda "Appendectomy".

/** What lasts is for Salud, where it is noted on purpose. */
const TOLD: readonly Meaning[] = [
  ...HURT,
  'infection',
  'shortIllness',
  'lowSugar',
  'dizziness',
  'chestPain',
  'cancerNow',
];

/** Also as people type: "me e roto". */
const MYSELF = anyWord(
  'yo|conmigo|tengo|tuve|estoy|estuve|sigo|llevo|ando|amaneci',
  'me (h?e|encuentro|siento|dio|cai|rompi|torci|maree|desmaye|operaron|hicieron|pusieron|sube|subio|baja|bajo|pille|h?an? (dado|subido|bajado|operado|hecho|puesto|contagiado|pegado|escayolado|enyesado|sedado|dormido)|enyesaron|escayolaron|quebre|trone|fracture|parti)',
  'se me (h?a )?nubl\\w+|(perdi|h?e perdido) el (conocimiento|sentido)|perdi la cons?ciencia|me desvaneci',
  "i|i'?m|i'?ve|(?<=^ ?)had (a|another) (fit|seizure)|(broke|fractured|dislocated|tore) my|(sedated|gave) me|my (\\w+ )?(temp\\w*|fever|sugar|ankle|knee|wrist|foot|leg|arm|hand|finger|toe|pupils?|eyes?)",
);
/** Others than those of `namesSomebody`. */
const OTHERS = anyWord(
  '(?<!\\bme )ha|tiene|tienen|le|les|se (han|puso|cayo|rompio|torcio|mareo|desmayo)|esta (con|mal\\w*|enferm\\w+)|estan|sus?|vuestr\\w+',
  '(flat|room|bay|cubicle) \\d+|habitacion \\d+|aislad[oa]s|outbreak',
  'pequen[oa]|compan\\w+|jef[ea]|alguien|gente|clientes?|pacientes?|alumn\\w+|vacas|ganado|guardia|(medi[oa]|tod[oa] (el|la)) (clase|equipo|oficina|plantilla|familia)',
  // But "he dormido fatal"
  "he(?! \\w+(do|cho|sto|rto|oto)\\b)|she|they|he'?s|she'?s|they'?re|(?<!\\b(back|knee|hip|ankle|foot|leg) )has(?! (\\w+ )?me\\b)|him|her|his|their|you|your|everyone|everybody|someone|somebody|half|patients?|colleagues?|coworkers?|boss|office|class|team|ward|herd",
);
/** "Everybody has flu except me" */
const BUT_ME = anyWord('(menos|salvo|excepto) yo', '(except|but|apart from) me');
export const UNWELL = anyWord(
  'mal(it[oa])?|enferm[oa]|pediatra|urgencias|hospital|clinica|quirofano|ill|sick|poorly|unwell|doctor|a ?& ?e|emergency room|surgery',
);

const NOT_NOW = anyWord(
  'si|ojala|espero|antes|cuando|desde(?! (la caida|el golpe|ayer|anoche|esta manana))|pasad[oa]|ya paso|hace (\\w+ )?(anos|meses|semanas|tiempo)|fuera|quit\\w+|curad[oa]|recuperad[oa]|cicatriz|casi (me )?(rompo|tuerzo|desmayo)',
  'if|in case|hope|when|since(?! (the|my|this|yesterday|last night|\\d|midnight|breakfast|lunch|dinner))|last(?! night)|ago|(?<!\\b(my|me|lower|(gout|epilepsy)( is|.s)) )back(?! from (chemo|radio))|(?<!\\b(trip\\w*|f[ae]ll\\w*|stumbl\\w*) )over (the|my)|(came|coming|is) off(?! (the|my|a) (\\w+ )?(bike|horse|motorbike|scooter|board|pony|quad))|healed|better|came down|scar|recovering|makes me|in (jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)\\w*|(nearly|almost) (broke|sprained|twisted|rolled|fainted|passed out)',
);

/** What was operated or broken these weeks still heals, and what was taken out doesn't grow again. */
const THESE_WEEKS = new RegExp(
  anyWord(
    'hace (una|dos|tres|[1-4]|un par de) semanas?|la semana pasada|el \\w+ pasado|desde (la|mi) (operacion|cirugia)',
    '(an?|one|two|three|[1-4]|(a )?couple of) weeks? ago|\\w+ days ago|last (week|\\w+day)',
    '(quitado|quitaron) (la vesicula|(\\w+ ){0,2}(cataratas?|muelas?|cordales?|dientes?)|el (apendice|bazo|utero|rinon))',
  ),
  'g',
);
const HEALS_FOR_WEEKS: readonly Meaning[] = ['operation', 'eyeOperation', 'brokenLeg', 'toothOut'];

/** A bank has operations, and a surgery rings: only what was done to the writer counts. */
const OPERATED = anyWord(
  '(me (h?an hecho|hicieron)|tuve|h?e tenido) (una |la )?cesarea',
  // The day before counts, too: nobody has to run on it.
  '(hoy|manana|pasado manana) me operan|me operan (de .* )?(hoy|manana|el (lunes|martes|miercoles|jueves|viernes|sabado|domingo))',
  '(?<!\\b(drs?|vets?|doctors?|gp|dentist|dental) )(surgery|operation|op) (is )?(today|tomorrow)|having (my |an? |the )?(\\w+ ){1,3}(out|removed|replaced|repaired) (today|tomorrow|on \\w+day)',
  'legrado|(had|having|after|post) (a |the |my )?(d ?& ?c|dnc)\\b',
  'me (h?an? )?(quitado|quitaron|sacado|sacaron|hice|hicieron|hecho) (la |las |una |el )?(catarat\\w+|(cirugia |operacion )?(con )?laser)',
  'cataracts? (\\w+ )?(done|out|removed|gone)|(had|got|having) (my |both )?eyes? lasered|(?<!\\b(book|booked|booking|want|considering|for|about|before|until) (the |my )?)laser (eye surgery|on (my|both) eyes)|quirofano .*catarat\\w+',
  'me (h?an operado|operaron|(h?an )?(quitado|quitaron|sacado|sacaron) (la vesicula|el (apendice|bazo|utero|rinon)))|(?<!\\bhe )operad[oa] (del?|d|ayer|hoy)',
  '(home|back) from surgery|(had|after) (my |the |an? )?(\\w+ )?(surgery|operation(?! date)|op|replacement|c-section|\\w+ectomy)|(had|got) (my )?(lasik|prk)|had my (appendix|gall ?bladder|tonsils|spleen|womb) (out|removed)|post[ -]?op(erat\\w+)?',
  // "El ojo operado", "Eye op done"
  '(ojos?|rodilla|cadera|hombro|mano|pie|tobillo|hernia) (ya )?operad[oa]s?|(eyes?|cataract|knee|hip|shoulder|hand|foot|ankle|hernia) (op|surgery|operation) (is |was |all )?(done|over|went)',
  '(dias|semanas) (de|desde|tras) (la|mi) (operacion|cirugia)|(surgery|\\w+ectomy) (last week|\\w+ (days|weeks) ago)|(days|weeks) since (my|the) (\\w+ )?(surgery|operation|op)',
);
/** "Got rear-ended on the way home", but not "saw a car accident" */
const IN_ACCIDENT = anyWord(
  '(had|been in|was in|were in|in) (an?|my) (\\w+ )?(accident|crash|wreck)|(got|was|were|been) rear-?ended|rear-?ended (me|us)',
  '(tuve|tuvimos|h?emos tenido|h?e tenido|he sufrido) un (\\w+ )?accidente|(me|nos) (h?an? )?atropell\\w+',
);
/** "Me han operado el móvil", "my laptop is back from surgery" */
const OF_THINGS = anyWord(
  '(operado|operaron|operan) (el|la|al|a la|mi) (movil|telefono|celular|portatil|ordenador|compu\\w*|tablet|consola|coche|carro|auto|moto|bici\\w*|reloj|lavadora)',
  '(my|the) (phone|laptop|computer|pc|mac\\w*|tablet|car|van|bike|watch|dishwasher|boiler) (?!accident|crash)(\\w+ ){0,3}(surgery|operation|op)',
);
const SPRAINED = anyWord('esguince|torc\\w+|sprain(ed)?|(twisted|rolled) my');

/** As opposed to the pills against them. */
const SEIZED =
  /(seizures?|convulsion\w*|\bfits?|tonic[ -]clonic|grand mal)\b(?! (med|pill|tablet|drug|training))|(crisis|ataque)s? |epilepsy('s| is) back/;

/** "Dizzy on the stairs", but not "dizzy with joy" */
const DIZZY =
  /^ ?(next thing i\b|(came|woke) (to|round|around|up) (on|in) (the|an)\b|lo (siguiente|primero|proximo) que (se|recuerdo|supe|vi)\b)|^ ?((so|very|really|a bit|bit|still|must have|muy|algo|un poco) )*(fainted|(passed|blacked|knocked) out|lost consciousness|un desmayo|desmayo|sincope|lipotimia|(dizzy|woozy|light-?headed|maread[oa])(?! (with|de)\b))/;
const GOT_DIZZY =
  /\b(got|felt|feel|feeling|went|came over) ((so|very|really|a bit|a little|bit|all|quite) )*(dizzy|woozy|light-?headed|faint)\b/;
/** "Mareado de tanto papeleo", but not "mareado de hambre" */
const OVERWHELMED =
  /(dizzy|mare\w+) (with|from|de|con|por) ((tant|tod|est|l)[aeo]s? |so (much|many) |all |the |this )*(papel|numer|cuentas|factur|burocra|notici|informaci|datos|opciones|mudanza|reunion|llamadas|correos|e-?mails?|alegr|felici|amor|emocion|joy|excite|happi|love|delight|success|power|pride|paperwork|numbers|options|choices|meetings|admin|news|possib)/;

/** A chest aches after training, coughing and nursing, too, and sorrow weighs on it … */
const NO_HEART = anyWord(
  'agujetas|flexiones|press|banca|dia de pecho|de (tanto )?(reir|toser)\\w*|mamar|teta|lactancia|regla|ataque de (panico|ansiedad)|(?<!vale la )pena|tristeza|echo de menos',
  'doms|bench\\w*|(push|press)[ -]?ups?|chest (day|workout|press)|from (laughing|coughing)|breast ?-?feeding|(panic|anxiety) attack|grief|sadness|miss (her|him|them|my)',
);
/** … but what comes on the stairs is looked at, whatever somebody takes it for. */
const EFFORT = anyWord(
  'escaleras?|cuestas?|subi\\w+|andar|andando|camin\\w+|corr(er|iendo|ia)',
  'stairs|steps|(up)?hill|walk\\w*|climb\\w*|running|jogging',
);
/** "My chest hurts when I walk" is no other time: it is what strain does. */
const IN_EFFORT =
  /\b(when(ever)?|if|cuando|si) (i )?(walk|climb|run|exercise|go up|hurry|cycle|carry|ando|camino|subo|corro|hago (ejercicio|esfuerzos?))/;

/** "Concussion confirmed by the hospital" */
const CONCUSSED = /^ ?((mild|bad|slight|another|a|una?|otra) )*(concuss|conmocion)/;

/** "Came off the bike, broken wrist" */
const FEW_WORDS = 4;

/** Legs that ache after training carry nobody less far: "agujetas, voy cojeando". */
const SORE = anyWord(
  'agujetas|se me (h?a )?(durmio|dormido)|sentadillas|dia de piernas?|piernas (muertas|cargadas)|(media )?marat[h]?on',
  'doms|squats|lunges|leg day|sore (legs|quads|calves|from)|legs (are )?(sore|dead|jelly)|(half )?marathon',
);

const CANCER_TREATMENT =
  '(?:quimio|chemo|radioterapia|radiotherapy|inmunoterapia|immunotherapy)(?:terapia|therapy|s)?\\b(?! (?:del?|of|for|para) (?!hoy|ayer|esta|today))';
/** "Tercera quimio", "me han puesto la quimio", "tengo cáncer", but not "Ana empieza la quimio" */
const HAS_CANCER = new RegExp(
  [
    `^ ?(?:(?:had|start|starting|hoy|ayer|me|toca|toco|today|yesterday|primera|segunda|tercera|cuarta|quinta|sexta|ultima|otra|first|second|third|fourth|fifth|sixth|final|another|next|\\d+\\w*|la|mi|the|my|dia|day|days|de|of|sesion|session|ciclo|cycle|round|post|tras|despues|after|from|back|home|por|con|en|on) )*${CANCER_TREATMENT}`,
    `\\b(?:tengo|estoy|llevo|voy|vengo|empiezo|empece|empezado|me (?:h?an? )?(?:dan|dieron|dado|ponen|pusieron|puesto|toca|tocaba)|mi|my|i (?:have|had|start|started|got)|i'?m|i'?ve) (?:(?!about|sobre|who|que|to|ver)\\w+ ){0,4}${CANCER_TREATMENT}`,
    "\\b(?:tengo|i have|i'?ve got|diagnos\\w+(?: with| de| con)?) (?:(?:un|el|a|breast|lung|bowel|prostate|skin) )*cancer\\b",
  ].join('|'),
);

const LATER = anyWord(
  '(?<!(esta|por la) )manana|proxim[oa]|quiero|deberia|hay que|voy a|toca|quien|donde|cita|el (lunes|martes|miercoles|jueves|viernes|sabado|domingo)',
  'tomorrow|next|want|should|going to|need to|book\\w*|schedul\\w+|sign(ed)? up|on \\w+day',
);

/** "Me han diagnosticado diabetes", but not "he leído sobre la diabetes" */
const HAS_DIABETES =
  /\b(?:tengo|soy|me (?:h?an? )?(?:diagnostic\w+|detect\w+|dicho|dijeron|salido|encontr\w+)|i have|i['’]?ve got|i['’]?m|diagnosed)\b/;

/** "New wheelchair came today", but not "held the door for a wheelchair" */
const SITS_IN =
  /(\b(my|mi|new|nueva|in (a|the|my)|en|use an?|uso) ((electric|manual|power) )?(wheel ?chair|silla de ruedas))|wheel ?chair user|usuari[oa] de silla|ple[jg]/;

/** Legs, operations and broken bones are spoken of more often than they are one's own and new. */
function isMeant(meaning: Meaning, clause: string, sentence: string, before: string): boolean {
  if (meaning === 'dizziness' || meaning === 'fainted')
    return [MYSELF, DIZZY, GOT_DIZZY].some((words) => words.test(clause)) && !OVERWHELMED.test(clause);
  if (meaning === 'chestPain')
    return EFFORT.test(sentence) || !(NO_HEART.test(sentence) || NO_HEART.test(before));
  if (meaning === 'lame') return !SORE.test(before) && !SORE.test(sentence);
  if (meaning === 'concussed')
    return MYSELF.test(sentence) || CONCUSSED.test(clause) || clause.trim().split(' ').length <= FEW_WORDS;
  if (meaning === 'seizures') return SEIZED.test(clause);
  if (meaning === 'drained' || meaning === 'sedated') return !LATER.test(clause);
  if (meaning === 'cancerNow') return HAS_CANCER.test(clause);
  if (meaning === 'sprainedLeg') return SPRAINED.test(clause);
  if (meaning === 'diabetes') return HAS_DIABETES.test(sentence);
  if (meaning === 'wheelchair') return SITS_IN.test(clause);
  if (!HURT.includes(meaning)) return true;
  const isTold = MYSELF.test(sentence) || clause.trim().split(' ').length <= FEW_WORDS;
  if (meaning === 'injury') return ACCIDENT.test(clause) ? IN_ACCIDENT.test(clause) : isTold;
  return (
    (OPERATED.test(clause) && !OF_THINGS.test(clause)) ||
    IMPLANTED.some((words) => words.test(clause)) ||
    (isTold && BROKEN.some((words) => words.test(clause)))
  );
}

/** "Dog pulled me over, broken wrist" */
const FELLED = anyWord('me (tir|empuj|arrastr|derrib)(o|aron)', '(pulled|knocked|pushed|dragged|tripped) me');
/** "Me han operado a la niña", "tengo con fiebre al peque" */
const TO_WHOM = /^ (?:del?|al?|of) (?:\S+ ?){1,2}/;

/**
 * The part of a clause that tells whose an illness is: from who speaks to what they have, and to whom it came. Who else was
 * there doesn't matter: "broke my wrist walking the dog".
 */
function owned(clause: string, from: number, some: readonly Meaning[]): string {
  const ends = some
    .flatMap((meaning) => [...CONDITIONS[meaning].names.all(clause)])
    .map(({ index, 0: name }) => index + name.length)
    .filter((end) => end >= from);
  const end = ends.length ? Math.min(...ends) : clause.length;
  return clause.slice(from, end) + (TO_WHOM.exec(clause.slice(end))?.[0] ?? '');
}

/** "My wife has flu so I'm cooking" tells of two people. */
const CLAUSES =
  /[,;:()]| (?:y|e|and|pero|but|porque|because|mientras|while|aunque|though|asi que|so(?= i\b)) (?!shiver|chills|tirit|tembl|sudando|(?:con )?sudor|sudad|sweat|clammy|shak|trembl)/;

/**
 * The sentences of a note, each with the one before it, that tell of anybody's body. Few notes have any, so the whole text is
 * looked through first.
 */
const tellingIn = rememberFor((note: Written) => {
  const texts = textsOf(note).map((text) => ({ text, said: fold(text).replace(/’/g, "'") }));
  return rememberFor((some: readonly Meaning[]) =>
    texts
      .filter(({ said }) => said && some.some((meaning) => CONDITIONS[meaning].names.test(said)))
      .flatMap(({ text }) =>
        meantAsSaid(withoutStories(withoutOver(text)))
          .split(/[.!?\n]+(?!\d)/)
          .map((sentence, at, all) => ({ sentence, before: all[at - 1] ?? '' }))
          .filter(({ sentence }) => meaningsAmong(sentence, some).length > 0),
      ),
  );
});

function toldIn(note: Written, some: readonly Meaning[], known: KnownByName): Meaning[] {
  const isOfOthers = (words: string) =>
    OTHERS.test(words) || namesSomebody(words.replace(/\bcancer de mama\b/, 'cancer'), known);
  return tellingIn(note)(some).flatMap(({ sentence, before }) => {
    const clauses = sentence.split(CLAUSES);
    // "Javi con gripe, 39 de fiebre", "Marta, fiebre 39"
    const isOfNamed =
      beginsWithName(sentence, known) &&
      (meaningsAmong(clauses[0]!, some).length > 0 || !clauses[0]!.trim().includes(' '));
    return clauses.flatMap((clause) => {
      const when = /chest|pecho/.test(clause) ? clause.replace(IN_EFFORT, ' ') : clause;
      if (WATCHED.test(clause) || BUT_ME.test(clause)) return [];
      const stillHeals = !NOT_NOW.test(when.replace(THESE_WEEKS, ' '));
      const told = NOT_NOW.test(when)
        ? some.filter((one) => stillHeals && HEALS_FOR_WEEKS.includes(one))
        : some;
      const own = MYSELF.exec(clause);
      const isMine = own
        ? !isOfOthers(owned(clause, own.index + own[0].length, told))
        : !isOfNamed &&
          !isOfOthers(clause) &&
          !beginsWithName(clause, known) &&
          (FELLED.test(sentence) ||
            // "Leo, malito. 39 de fiebre"
            (!isOfOthers(sentence) && !(UNWELL.test(before) && isOfOthers(before))));
      return isMine
        ? meaningsAmong(clause, told).filter((meaning) => isMeant(meaning, clause, sentence, before))
        : [];
    });
  });
}

export type ToldElsewhere = KnownByName & {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  agenda?: readonly EventLike[];
  profile?: Pick<UserProfile, 'sex'> | null;
};

/** What the diary, the notes beside moods and the agenda of a day tell of somebody's own body, among these meanings. */
export function ownBodyOn(
  records: ToldElsewhere,
  day: DayKey,
  some: readonly Meaning[] = TOLD,
): ReadonlySet<Meaning> {
  const { journal = [], mood = [], agenda = [] } = records;
  const treatments = shownOn(agenda, day).filter((event) => weakens(event, records));
  return new Set<Meaning>([
    ...writtenOn(journal, mood, day).flatMap((note) =>
      toldIn(note, some, records).filter(
        (meaning) =>
          meaning !== 'cancerNow' || !textsOf(note).some((text) => isTreatmentOfRelative(text, records, day)),
      ),
    ),
    ...(some.includes('drained') && hasDoubleInsulin(records, day) ? (['drained'] as const) : []),
    ...treatments.flatMap(({ title = '' }) =>
      HURT.filter((hurt) => some.includes(hurt) && meaningsOf(title).has(hurt)),
    ),
  ]);
}
