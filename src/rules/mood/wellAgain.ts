import { type DayKey, lastDays } from '#/core/days';
import { rememberAwhile, rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { finds } from '#/data/health/pattern';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { isStillIll, tellsIllnessOver } from './illnessOver';
import { textsOf, type Written, writtenOn } from './journal';
import type { JournalEntry, MoodEntry } from './record';

// "Hands are working again, thank god": whoever has got over an illness says so in the diary, not in a form.

const PART =
  '(?:manos?|dedos|munecas?|rodillas?|piernas?|pies?|tobillos?|espalda|cuello|hombros?|articulaciones|cuerpo|voz|garganta|estomago|tripa|cabeza|hands?|fingers|wrists?|knees?|legs?|feet|foot|ankles?|back|neck|shoulders?|joints|body|voice|throat|stomach|tummy|head|lungs|chest)';
const ILLNESS =
  '(?:brote|gripe|fiebre|dolor(?:es)?|virus|infeccion|catarro|migrana|lumbago|ciatica|covid|neumonia|mastitis|flare(?:[ -]?up)?|flu|fever|pain|bug|infection|cold|migraine|sciatica|pneumonia|symptoms?|sintomas)';
/** What a body does again. */
const MOVES =
  '(?:cerrar|abrir|mover|doblar|andar|caminar|correr|comer|tragar|hablar|respirar|levantar|subir|dormir|agarrar|coger|sujetar|escribir|vestir|close|open|move|bend|walk|run|eat|swallow|talk|breathe|lift|climb|sleep|hold|grip|write|type|make a fist|stand|feel my)\\w*';
const AS_BEFORE =
  '(?:back to (?:normal|myself|my (?:old|usual) self)(?! (?:at|in|with|after|service|hours|life)\\b)|(?:like|good as|as good as|almost) ?new|like myself again|(?:well|fine|ok|okay|grand|healthy|human|me|myself) again|right as rain|all better|back on my feet|fit again|(?:fully |completely )?recovered(?! (?:my|the|from the shock)\\b)|(?:at |a )?(?:100|cien|hundred)(?: ?%| por cien\\w*| percent)?)';
const COMO_ANTES =
  '(?:como nuev[oa]|como una rosa|recuperad[oa]|curad[oa]|(?:bien|normal) (?:otra vez|de nuevo|del todo|por fin)|(?:otra vez|de nuevo) (?:bien|normal)|al (?:100|cien)(?: ?%| por cien\\w*)?(?! con\\b))';
const WELL = anyWord(
  `(?<=^|\\b(?:im|i am|feel|feeling|felt|woke up|finally|and|today|completely|totally|all|pretty much|${PART}(?: is| are|s)?) ?)${AS_BEFORE}`,
  `(?<=^|\\b(?:estoy|siento|encuentro|ando|amaneci|levantado|desperte|despertado|hoy|ya|por fin|y|totalmente|completamente) ?)${COMO_ANTES}`,
  '(?:ya|por fin) (?:estoy|me (?:siento|encuentro)) (?:ya )?(?:muy )?bien|vuelvo a ser (?:yo|persona|l[ao] de siempre|human[oa])',
  `${PART} (?:are |is |s )?(?:finally )?(?:working|moving|behaving|fine|ok|okay|normal|good) (?:again|today|properly)|${PART} (?:ya |por fin )*(?:me )?(?:vuelven? a \\w+|ya (?:me )?(?:funcionan?|responden?|va|van) (?:bien|normal)?)`,
  `(?:ya|por fin|otra vez|vuelvo a) (?:puedo|consigo|poder) (?:volver a )?${MOVES}|(?:can|could|able to) (?:finally |actually )?${MOVES}(?: \\w+){0,4} again|can finally ${MOVES}`,
  `(?:ya )?no me duele(?:n)?(?: ya)? nada|ya no (?:me duelen?|tengo ${ILLNESS})|(?:se (?:me )?)?(?:ha pasado|paso|ha ido|fue|acabo|ha acabado) (?:por fin )?(?:el|la|los) ${ILLNESS}|(?:sin|ni) ${ILLNESS} (?:ya|desde|por fin)`,
  `${ILLNESS}s? (?:is |has |have )?(?:finally |all |completely |totally )*(?:gone|over|passed|cleared(?: up)?|lifted)|nothing hurts|no (?:more )?${ILLNESS} (?:today|at all|any ?more|left)|(?:over|rid of|shaken off|shaken) (?:the|this|my) ${ILLNESS}`,
);
/** Of a stomach, and of a fever */
const EATS_AGAIN = anyWord(
  '(?:ya|por fin|hoy|vuelvo a|he vuelto a) (?:he )?(?:como|comer|comido|ceno|cenar|cenado|desayuno|desayunado) (?:(?:de todo|algo|otra vez) )?(?:normal|bien|de todo|como siempre|sin problemas?)',
  '(?:eating|ate|eaten) (?:normally|properly|like a horse|real food|solid food) ?(?:again|today)?|(?:kept|keeping) (?:it |food |everything |my \\w+ )?down(?: now| today| again)?|(?:got )?my appetite(?: is|s)? back|he recuperado el apetito',
  '(?:the |my )?fever (?:has )?(?:broke|broken|is down|came down|went down)|(?:me )?(?:ha bajado|bajo|se me ha quitado|se me fue) la fiebre|(?:ya )?(?:llevo|amaneci|me he levantado|hoy) (?:\\w+ ){0,2}sin fiebre',
);
/** Wished for, or nearly so. */
const NOT_YET = anyWord(
  'not|isnt|arent|cant|wont|dont|never|until|till?|when|if|wish|want|hop(?:e|ing)|wait|almost|nearly|supposed|yet|used to',
  '(?<!ya )no(?! me duelen?)|todavia|aun|cuando|hasta|si|ojala|quiero|espero|casi|a ver',
);

/** Nobody says so who is still ill in bed: "De vuelta en la oficina", "hasta he bailado", "my usual walk" */
const UP_AGAIN = anyWord(
  '(?:de vuelta|he vuelto|volvi|ya estoy) (?:ya )?(?:en|a|al) (?:la |el |mi )?(?:oficina|trabajo|curro|laburo|gimnasio|gym|pilates|clase|piscina|pista)|vuelta al (?:trabajo|curro|gimnasio)',
  'back (?:at|to|in) (?:the |my )?(?:work|office|gym|pool|pilates|yoga|class|training)',
  '(?:he|hemos) bailado|baile (?:una?|toda|hasta)|bailamos|danced|(?:paseo|caminata|ruta|partido|entreno|vuelta|pilates|natacion|bici)(?: \\w+){0,5} como siempre|(?:walk|run|swim|ride|round|game)(?: \\w+){0,5} as (?:usual|always|ever)|(?:my|the|our) usual (?:walk|run|swim|ride|round|game|class)',
  `${PART} (?:ya )?casi ni (?:la|lo|las|los|me|se) (?:noto|siento|acuerdo|nota)|(?:barely|hardly) (?:notice|feel) (?:my|the) ${PART}`,
);
/** Beside that they only drag themselves along, or that it is still to come. */
const DRAGS_ON = anyWord(
  'still|awful|terrible|rough|exhausted|cough\\w*|pain(?:ful)?|hurts?|sore|dying|struggl\\w+|too soon|tomorrow|next|on \\w+day|not|cant|wish|want|when|if|until|till?|(?:she|he|they) (?:is|are|was|were|has|have|went)|shes|hes|years ago|used to',
  'sigo|todavia|aun|fatal|tos|toso|dolor\\w*|duelen?|reventad[oa]|agotad[oa]|arrastr\\w+|hech[oa] polvo|manana|proxim[oa]|el (?:lunes|martes|miercoles|jueves|viernes)|no|cuando|si|ojala|quiero|antes',
);

const clausesOfWell = rememberAwhile((text): readonly string[] => {
  const clauses = text.split(/[.!?;,\n]+| (?:but|pero) /).filter((clause) => {
    const said = plain(clause);
    return (
      tellsIllnessOver(clause) ||
      ((finds(WELL, said) || finds(EATS_AGAIN, said)) && !NOT_YET.test(said)) ||
      (finds(UP_AGAIN, said) && !DRAGS_ON.test(plain(text)))
    );
  });
  return clauses.length && isStillIll(text) ? [] : clauses;
});
export const tellsWellAgain = (text: string): boolean => clausesOfWell(text).length > 0;

const saidWell = rememberFor((written: Written): readonly string[] =>
  textsOf(written).flatMap(clausesOfWell),
);

/** However well somebody feels: this takes its weeks. */
const HEALS_SLOWLY = anyWord(
  '(?:re)?oper\\w+|cirugia|quirofano|cesarea|puntos|quitado|sacado|protesis|marcapasos|infarto|ictus|trombo\\w*|embolia|miocarditis|traspl\\w+|transpl\\w+|quimio\\w*|radioterapia|cancer|tumor\\w*|conmocion|convuls\\w*',
  'fractur\\w*|rot[oa]s?|rotura|rompi\\w*|desgarr\\w*|escayol\\w*|yeso|surg\\w+|op|c-?section|stitches|staples|removed|out|replacement|stents?|bypass|pacemaker|heart|stroke|clots?|embolism|myocarditis|chemo\\w*|radiotherapy|tumou?rs?',
  'broke\\w*|tore|torn|ruptured?|cast|plaster|concuss\\w*|seizures?|fits?|knocked out',
);

export type Notes = KnownByName & { journal?: readonly JournalEntry[]; mood?: readonly MoodEntry[] };

/** The last of so many days on which somebody writes that they are well again. */
export const wellAgainOn = (
  { journal = [], mood = [], children, pets, user }: Notes,
  today: DayKey,
  days: number,
): DayKey | undefined =>
  lastDays(today, days).findLast((day) =>
    writtenOn(journal, mood, day)
      .flatMap(saidWell)
      .some((said) => whoseIs(said, { children, pets, user }) === 'mine'),
  );

/** "Me han quitado un pólipo pequeño" leaves nothing that has to heal for weeks. */
const SMALL_MATTER =
  /\b(?:(?:quitado|quitaron|sacado|sacaron|removed|took out|taken out) )?(?:(?:un|dos|tres|unos|el|los|an?|one|two|three|the|some|small|tiny|little) )*(?:polip(?:o|os|ito)|polyps?|lunar(?:es)?|moles?|verrugas?|warts?|skin tags?)(?: (?:was|were|are|is|got))?(?: (?:removed|out|quitados?))?\b/g;

/** Whether an illness that was told in these words is over once its writer feels well. */
export const endsWhenWell = (told: string): boolean =>
  !HEALS_SLOWLY.test(plain(told).replace(SMALL_MATTER, ' '));
