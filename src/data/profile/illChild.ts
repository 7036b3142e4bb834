import { anyWord } from '#/core/text';

// How parents tell that a child is ill or well again, and what an ill child stays away from. In folded text without apostrophes.

/** Beside a fever and the illnesses that Salud knows. */
export const FEELS_ILL = anyWord(
  '(?:a|con|tiene|marca|at|has|hit|of|is) (?:casi |almost )?(?:38|39|40|41)(?:[.,]\\d)?(?= ?$| ?[°º,]| ?(?:grados|degrees|c|de fiebre|otra vez|again|y|and)\\b)',
  '(?:38|39|40|41)(?:[.,]\\d)? ?(?:grados|degrees|[°º])',
  '(?:a|high|running a) temp(?:erature)?|burning up|malit[oa]|malucho|malucha|enferm[oa]|boca mano pie|mano pie boca|hand,? foot (?:and|&) mouth|poorly|unwell|(?:is|s|got|been) (?:so |really |very )?(?:ill|sick)|off school (?:sick|ill|all)',
);
const SCHOOL =
  '(?:cole(?:gio)?|escuel(?:it)?a|kinder|guarde(?:ria)?|jardin(?:cito)?|preescolar|prepa|primaria|secundaria|insti(?:tuto)?|liceo|infantil|maternal|escoleta|school|nursery|kindergarten|pre-?school|play ?school|play ?group|creche|day ?care)';
const THERE = `(?:(?:al?|a la|a su|del?|de la|en el|en la|to|from|in|into|at) )?(?:the )?${SCHOOL}`;
/** Where a lift of a child leads to on school days. */
export const TO_SCHOOL = anyWord(SCHOOL);
/** That a child stays away from school: "Mañana no va al kinder", "Keeping him off tomorrow" */
export const NO_SCHOOL = anyWord(
  `no (?:va|ira|van|iran|fue|fueron|ha ido|han ido|puede ir|podra ir|vuelve|regresa|l[oae]s? (?:llevo|llevare|mando|mandare|voy a (?:llevar|mandar)|llevamos|mandamos))(?: a ir| hoy| manana| todavia| aun)* ${THERE}|no (?:hay|tiene|tendra) ${SCHOOL}|sin ${SCHOOL}|falta(?:ra)? (?:hoy |manana )?${THERE}`,
  '(?:se queda(?:ra)?|l[oa] dejo|l[oa] dejamos) (?:hoy |manana )?en casa',
  `no ${SCHOOL}|off (?:sick )?(?:from )?${SCHOOL}|(?:not|isnt|wont be|wont) (?:be )?(?:go(?:ing)?|back) (?:in )?(?:tomorrow|today|${THERE})|(?:missing|miss) ${SCHOOL}`,
  '(?:stays|staying|stay) (?:at )?home|(?:keeping|kept|keep) (?!\\w+ing |(?:it|me|us|on|my|the|warm) )\\w+ (?:at )?(?:home|off)|kept home',
);
export const TOMORROW = anyWord('manana(?! por la| siguiente)|tomorrow');
export const ALL_WEEK = anyWord(
  '(?:toda|en toda|el resto de) la semana|esta semana|(?:all|the rest of the|this) week',
);

/** What is over in some days, whoever has it */
export const PASSING = anyWord(
  'fiebre|(?:38|39)(?:[.,]\\d)?|vomit\\w*|gastroenteritis|diarrea|mocos|otitis|anginas|varicela|gripe|malit[oa]|resfriad[oa]',
  'fever|temperature|throwing up|threw up|being sick|tummy bug|stomach bug|diarrh?oea|ear infection|tonsillitis|chicken ?pox|flu|poorly',
);
/** Nobody takes that lightly, whatever fever is told beside it. */
export const GRAVE = anyWord(
  'hospital\\w*|urgencias|ingres\\w+|uci|uti|coma|meningitis|convulsi\\w+|ambulanc\\w+|sepsis|cancer|leucemia|quimio\\w*|neumonia|tumor|muer\\w+|muri\\w+|fallec\\w+',
  'intensive care|icu|emergency|meningitis|seizures?|fits?|pneumonia|leuk\\w+|chemo\\w*|died|dead|death|dying|passed away|unresponsive|icu|a&e|er',
);

/** A week, as long as it is caught from them. */
export const CAUGHT_FOR_DAYS = anyWord(
  'varicela|escarlatina|sarampion|paperas|rubeola|boca mano pie|mano pie boca|chicken ?pox|scarlet fever|measles|mumps|rubella|hand,? foot (?:and|&) mouth',
);
export const WELL_AGAIN = anyWord(
  `(?<!\\bno (?:\\w+ )?)(?:mejor|mucho mejor|bien|curad[oa]|recuperad[oa]|como nuev[oa]|de vuelta (?:al|a la|en el|en la) ${SCHOOL}|(?:ya va|vuelve|volvio|volvera|regresa|regreso|regresara|ha vuelto|ha regresado)(?: hoy| manana| ya)* (?:al?|a la) ${SCHOOL})|(?:sin|ya no tiene) fiebre|(?:solo|ya) costras`,
  `(?<!\\b(?:not|isnt|no|any) (?:\\w+ )?)(?:better|fine|well again|(?:back|goes|going|returns?) (?:at|to|in) (?:${SCHOOL}|himself|herself|normal)|recovered|scabbed|crusted|over it)|no (?:more )?(?:fever|temperature)|(?:fever|temperature)s? (?:has |is )?(?:gone|down|broke|over)`,
);
export const OF_MYSELF = anyWord('tengo|estoy|yo|me|conmigo', 'i|im|ive|id|my (?:temp\\w*|fever|throat)');
/** An injection against it, the others at school, or years ago */
export const NOT_THEIRS = anyWord(
  'vacun\\w+|jabs?|vaccin\\w*|hay (?:\\w+ )*en|going (?:round|around)|brote|outbreak|compan\\w+|amig[oa]s?|classmates?|friends?|de (?:pequen|bebe|nin)\\w*|hace (?:\\w+ )?anos|years ago|cuando|when|as a (?:baby|toddler|child)|sick (?:of|and tired)|hart[oa]',
);
/** Beside all sports. A lift home, the doctor and the child's own birthday go on. */
export const STAYS_AWAY_FROM = anyWord(
  'partidos?|torneo|ballet|baile|danza|gimnasia|piscina|excursion|campamento|fiesta|(?:clases?|taller|ensayo|coro|teatro) (?:de|con)|extraescolar\\w*|granja escuela|parque de bolas|fiesta de pijamas|scouts',
  'match|game|tournament|ballet|dance|dancing|gymnastics|pool|school trip|field trip|camp|party|parties|play ?date|sleepover|rehearsal|choir|lessons?|class(?:es)?|club|scouts|brownies|cubs|soft play',
);
export const BIRTHDAY = /\b(?:cumple(?:anos)?|birthday|bday)\b/;

/** "Los niños con varicela", but not "the kids at school" */
export const ALL_CHILDREN = anyWord(
  '(?:los|mis|nuestr[oa]s|las|ambos) (?:(?:dos|tres|cuatro) )?(?:nin[oa]s|hij[oa]s|peques|crios|crias|nen[ea]s|gemel[oa]s|melliz[oa]s)(?! (?:del?|en)\\b)',
  '(?:the|my|our|both|all)(?: (?:the|my|our|two|three|four))? (?:kids|children|boys|girls|twins|little ones)(?! (?:at|in|from|of|on|i)\\b)',
);
/** What is for all of them: "Piscina con los niños", "Kids’ party" */
export const FOR_ALL = anyWord(
  '(?:los|mis) (?:nin[oa]s|hijos|peques|crios|nenes)',
  '(?:the|my|our) kids|(?:my|our) children',
);
export const GIRL = /hija|nina|nena|daughter|girl/;
export const BOY = /hijo|nino|nene|\bson|boy/;
