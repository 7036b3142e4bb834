// How people tell that their animal has died, in folded text without apostrophes. "@" stands for its name or for "mi gata", "&"
// also for "la", "lo", "him", "her", and "~" for these alone.

const DAYS = 'lunes|martes|miercoles|jueves|viernes|sabado|domingo';
const WHEN = `hoy|tdy|2day|ayer|anoche|ya|por fin|esta (?:manana|tarde|noche|madrugada|semana)|el (?:${DAYS})(?: por la \\w+)?|(?:a|al|de) (?:mediodia|madrugada)|a (?:las|la) [\\d:]+|today|tonight|yesterday|last night|overnight|just now|this \\w+|(?:on )?\\w+day(?: \\w+)?|at (?:half |noon|lunch\\w*|dawn|\\w+ oclock)|at [\\d:]+(?: ?[ap]m)?`;
const WHERE =
  '(?:en|con) (?:el veterinari[oa]|la veterinaria|la clinica)|at (?:the|our) (?:vets?|yard|surgery|clinic)';
/** "Dormimos a Luna" and "dormimos a Luna esta tarde", but not "dormimos a Luna en su cama", nor "y nos fuimos a cenar" */
export const ENDS = `(?=(?: (?:${WHEN}|${WHERE}))* ?(?:$|[,;:()-]|(?:pero|but|porque|because|tras|after|despues)\\b))`;
const ENDS_OR_GOES_ON = ENDS.replace('(?:pero', '(?:y|e|and|pero');

/** "A Luna no la han sacrificado", "nearly died" */
const NOT = '(?<!\\b(?:no|nunca|casi|not|never|nearly|almost|habria que|would have to) )';
const BAD_NIGHT = '(?:la |esta |el |the )?(?:noche|operacion|cirugia|quirofano|anestesia)';

/** "Tuvimos que dormir a Luna y los niños lloran", but not "para la radiografía" */
const HAD_TO: readonly string[] = [
  '@(?: has)?(?: sadly| peacefully)? passed',
  '(?:tenido|tuve|tuvimos|hubo|toco|tocado) (?:que |q )?(?:sacrificar|eutanasiar|dormir|poner a dormir|decir adios|despedir(?:nos|me)|decirle adios) (?:a|de) &',
  '(?:tuve|tuvimos|tenido) que llevar a @ a (?:dormir|sacrificar)',
  'had to (?:shoot &|put & (?:down|to sleep)|have & put (?:down|to sleep)|let & go|say good ?bye to &)',
];

/** What is only said of a death. */
export const DIED: readonly string[] = [
  `(?:${HAD_TO.join('|')})${ENDS_OR_GOES_ON}`,
  `(?<!\\b(?:de|of) )@ (?:tambien )?(?:se (?:nos |me )?)?(?:ha muerto|murio|ha fallecido|fallecio)`,
  `${NOT}(?:ha muerto|murio|ha fallecido|fallecio) @(?!s)`,
  '(?<!\\b(?:de|of) )@(?: has| just| sadly| finally)* (?:died|passed away|passed on)\\b',
  '@ (?:ya )?no esta (?:ya |mas )?con nosotros|@ (?:is|s) no longer with us',
  '@ (?:\\w+ )?(?:cruzo|ha cruzado) (?:ya )?el (?:arco ?iris|puente)|@(?: has| \\w+)? crossed (?:over )?the (?:rainbow|bridge)',
  '@ (?:se (?:fue|ha ido)|esta) (?:ya )?(?:al|en el) cielo',
  '@s? (?:has )?(?:gone )?over the rainbow bridge|@(?: is|s) (?:dead(?! (?:tired|asleep|lazy|to|on|chuffed|keen|set))|in heaven)|@ esta muert[oa](?! de)|@ (?:se durmio|nos ha dejado|nos dejo) para siempre',
  '@,(?: se)? (?:murio|ha muerto)(?= (?:en|esta|hoy|a|sin|antes)\\b| ?$)|(?:con|with) (?:las estrellas|los angeles|the angels),? @|@ .*\\b(?:con|with) (?:las estrellas|los angeles|the angels)',
  'ultim[oa] (?:abrazo|beso|caricia|adios) a @|last (?:cuddle|hug|kiss) (?:for|with|to) @',
  // At home, with its family: "El veterinario durmió a Tango en casa"
  '(?:veterinari[oa]|vet) (?:\\w+ ){0,4}(?:durmio|dormid[oa]|dormir|puso a dormir|puesto a dormir) a @ (?:en|sobre) (?:casa|nuestra casa|su \\w+|mis? \\w+|el sofa)(?! para| antes)',
  '(?:vet|veterinari[oa]) (?:\\w+ ){0,4}put @ to sleep (?:at home|in (?:my|our|his|her) \\w+|on (?:my|his|her) \\w+)(?! (?:for|to|before))',
  '@ (?:la palmo|la ha palmado|estiro la pata|kicked the bucket)',
  // At the vet's
  `${NOT}(?:sacrifi(?:camos|caron|que|cado|co)|eutanasia(?:mos|ron|do)?) a &`,
  `had & (?:put (?:down|to sleep)|pts|euthani[sz]ed)|${NOT}euthani[sz]ed &`,
  '@ (?:was|had to be|has been|got) (?:put (?:down|to sleep)|pts|shot|euthani[sz]ed)',
  // What was found
  '(?:encontr|hall|descubr)\\w+ (?:(?:a )?@ (?:muert[oa]|ties[oa]|fri[oa]|sin vida)|(?:muert[oa]|sin vida) a @)|@ (?:ha )?(?:amaneci(?:o|do)|apareci(?:o|do)) (?:muert|ties|sin vida)',
  '(?:found|woke up to|came home to) @ (?:\\w+ )?(?:dead|lifeless|cold)|@ was (?:dead|lifeless)(?! (?:on|tired|right|wrong|set|good))',
  '(?:podido|pudo|pudieron|pudimos) (?:hacer nada por|salvar a) &|(?:couldnt|could not|unable to) (?:save|do anything for|do any more for) &',
  '@ no (?:se levanto|volvio a levantarse|(?:volvio|llego) a despertar(?:se)?)(?: mas)?|envenen(?:aron|ado) a @',
  '@ (?:was |got |has been )(?:killed|taken by (?:a|the) (?:fox|dog|hawk))|(?:mat(?:o|aron)|matado) a @|(?<!\\b(?:nearly|almost|not|have|never) )killed @(?!s)|zorro se (?:llevo|ha llevado) a @',
  // What it didn't live through
  `@ no (?:ha )?(?:sali(?:o|do)|sobrevivi(?:o|do)|super(?:o|ado)|despert(?:o|ado)|aguant(?:o|ado)|pas(?:o|ado)) (?:a |de )?${BAD_NIGHT}|@ no (?:ha )?sobrevivi(?:o|do)`,
  '@ (?:didnt|did not) (?:survive|pull through|make it(?! (?:to|up|onto|over|past|in time|home)\\b)|wake up (?:from|after))',
  'corazon(?:cito)? de @ (?:(?:se|ya|no|ha) )*(?:par|dej|aguant|lat)\\w+|@s (?:little |poor )?heart (?:just )?(?:stopped|gave)|@ (?:ha )?dej(?:o|ado) de respirar|@ (?:stopped breathing|took (?:his|her|its) last breath)',
  '(?:home|casa|back|volv\\w+|vuelto) (?:\\w+ ){0,3}(?:with|con) (?:just|only|solo|nada mas que) (?:his|her|the|su|el|la) (?:collar|lead|leash|correa)',
  // Afterwards
  '(?:enterr|inciner)(?:e|amos|ado|aron) a &|buried @(?!s)(?! (?:(?:in|under) (?:the |a |his |her )?(?:sand|snow|leaves|blankets?|duvet|cushions|pillows|toys)))',
  'cenizas de @|@s (?:ashes|grave|funeral|cremation)|(?:tumba|hoyo|agujero|cruz) (?:de|para) @|(?:grave|cross|hole) for @|cremat\\w+ (?:of|for) @|incineracion de @',
  'descans[ae] (?:en paz)?,? ?(?:mi |nuestr[oa] )?(?:\\w+ )?@|@,? (?:que )?(?:descans[ae]|descanses) en paz|\\b(?:dep|rip|rest in peace),? (?:\\w+ )?@|@,? (?:dep|rip)\\b',
  '(?:vuela alto|fly (?:high|free)|run free|hasta siempre|rest easy),? (?:\\w+ ){0,2}@',
];

/** What is said of a death, if the sentence says no more: "we lost Molly", but not "we lost Molly behind the sofa". */
export const DIED_AT_END: readonly string[] = [
  '(?:dormi|dormimos|durmieron|durmio|(?:he|hemos|han) (?:dormido|puesto a dormir)|pus(?:e|imos|ieron) a dormir) a @',
  '(?<!\\bto )put @ (?:down|to sleep)|helped @ (?:to )?(?:go|pass|cross)|(?:laid|layed) @ to rest',
  '(?:perdi|perdimos|(?:he|hemos) perdido) a @|lost (?:(?:my|our) (?:(?!with|to|at|from|for|in|on)\\w+ ){1,3})?@',
  '(?:se nos (?:ha ido|fue)|nos (?:ha dejado|dejo)) @|@ (?:se nos (?:ha ido|fue)|nos (?:ha dejado|dejo)|ha partido|(?:has )?left us)',
  '@ (?:por fin |ya )+(?:descansa|no sufre)|@ (?:never woke up|didnt wake up|no (?:se )?(?:desperto|ha despertado))',
  'let @ go|dejado ir a @|dejamos ir a @',
  '(?:said good ?bye to|(?:dijimos|dicho|dije) adios a|despedimos de|despedido de) @ (?:at the vets?|en (?:el|la) (?:veterinari[oa]|clinica))',
  '@ (?:went|se (?:fue|ha ido)) (?:\\w+ )?(?:peacefully|in (?:his|her|its) sleep|en paz|dormid[oa]|tranquil[oa]|sin sufrir)(?: in (?:his|her|its) sleep)?',
  '@ (?:slipped away|se apago|se ha apagado)',
];

/** A farewell that may be one for a weekend. What else is said has to tell. */
export const LEFT: readonly string[] = [
  '(?:adios|hasta luego|gracias(?: por todo)?|good ?bye|bye|farewell|thank you),? (?:(?:my|mi|sweet|dear|little|old|querid[oa]) )*@',
  '(?:despedi(?:r(?:nos|me)?|mos|do)?|adios|good ?byes?) (?:de|a|to) &',
  '@(?:s|,)?(?: [\\w,]+){0,6} gone(?! (?:to|for|off|out|back|home|mad|crazy|up|down|into)\\b)|@ (?:se (?:me |nos )?(?:ha ido|fue)|ya no esta)',
  'se (?:me |nos )?(?:ha ido|fue) (?:\\S+ ){0,6}@',
  'let & go|(?:lost|perd(?:i|imos|ido) a) &|(?:sin|without) @|no more @(?!s)',
  '(?:decision|decidi(?:mos|do)) (?:\\w+ ){0,3}@',
  '@s last (?:day|night|morning)|ultim[oa] (?:dia|noche|manana|paseo) (?:de|con) @|last (?:walk|night|day) (?:with|for) @|@ .*(?:last time|ultima vez)',
  '(?:dorm|durm)\\w+ a &(?! (?:en|con|encima|dentro|sobre)\\b)|put & (?:down|to sleep)(?! (?:in (?:his|her|a|my|our|the (?:bed|basket|crate|cot|box))|on|with|for)\\b)|@ (?:\\w+ ){0,3}(?:slipped away|se (?:apago|ha apagado))',
  '(?:inyeccion|injection) (?:a|to) @|atropell\\w+ a @|@ (?:got |was )?(?:hit by|run over)',
  '(?:miss|echo de menos a|extrano a|echar(?:e|emos) de menos a) @',
];

/** Without any of these words a sentence tells of no death and no farewell: the others needn't be read closely. */
export const MAY_TELL =
  /muert|muri|fallec|died|dead|passed|nada|nothing|last |ultim|ido\b|\bfue\b|ya no|longer|sacrif|eutan|euthan|dorm|durm|desped|adios|bye|had |cielo|heaven|rainbow|siempre|estrellas|angeles|angels|palm|pata|bucket|\bput\b|pts|shot|ties|fri[oa]|sin |woke|cold|lifeless|salvar|nada por|save|anything|levant|despert|enven|kill|taken|mat[oa]|zorro|noche|surv|pull|make it|wake|corazon|heart|breath|collar|lead|leash|correa|enterr|inciner|buried|ceniz|ashes|grave|funeral|cremat|tumba|hoyo|agujero|cruz|cross|hole|descans|\bdep\b|\brip\b|vuela|\bfly|free|helped|rest\b|lost|perd|dej|left|sufr|let |apag|slipped|luego|gracias|thank|farewell|gone|without|more |deci|injec|inyec|atropell|hit by|run over|miss|menos|extran|sobreviv|operac|cirug|quirof|anest|con nosotros|went/;

/** What shows that a farewell was the last one. */
export const GRIEF_FOR_PET: readonly string[] = [
  '\\d+ (?:anos|anitos|meses|years|yrs|months)|\\w+teen years|(?:doce|trece|catorce|quince|dieci\\w+) anos|(?:he|she) was (?:only |nearly |almost )?(?:\\d+|\\w+teen|one|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve)\\b|(?:toda una|whole) (?:vida|life)',
  // "Tobi ya no está. Lo dormimos ayer"
  '(?:dorm|durm)\\w+ a ~|(?:pus|puest)\\w+ a dormir a ~|put ~ (?:down|to sleep)',
  '(?:casa|house|home|piso|flat) (?:\\w+ ){0,3}(?:vaci[oa]|silencio|empty|quiet|silent|otra|not the same|isnt the same|no es la misma)',
  '(?:hasta|till?|until) (?:el|the) (?:\\w+ )?(?:final|end|ultimo)',
  '(?:sufr(?:e|io|ia|ir|ido|iendo)|suffer\\w*|pain|dolor)',
  'brazos|regazo|patita|my (?:arms|lap)|(?:his|her) (?:little )?paw',
  'tumor|cancer|rinon(?:es)?|kidneys?|spleen|bazo|colic\\w*|failure|insuficiencia',
  'llor(?:o|e|ar|ando|amos)|lagrimas|cry(?:ing)?|cried|tears|roto|rota|heart ?broken|destrozad[oa]|duele|hurts',
  'para siempre|por ultima vez|forever|(?:one|the) last time|final goodbye',
  'peace\\w*|en paz|tranquil[oa]|ready to go|was ready|era su (?:hora|momento)|(?:his|her) time',
  'la decision|the decision|eutanasia|no ha sobrevivido|s?hes gone|no more walks|hardest|best thing|lo mas (?:dificil|duro)|no se que hacer|dont know what to do|broken? (?:a |his |her )?leg|in the night|before (?:we|i|the vet)|by the time|antes de llegar',
  '(?:vet|veterinari[oa]) (?:\\w+ )?(?:was (?:so |very |lovely|wonderful)?(?:kind)?|(?:muy |tan )(?:amable|carinos[oa]|bien)|came|vino|no pudo|stopped|couldnt)',
  '(?:best|good) (?:boy|girl|dog|cat|friend|\\w+ ever)|mejor (?:amig|perr|gat|compan)\\w+|companer[oa]',
  '(?:his|her|su|el|the|la) (?:bowl|lead|leash|bed|collar|basket|comedero|correa|cama|manta) (?:is |are |sigue |esta )?(?:still|empty|ahi|aqui|vaci[oa])|(?:with|con) (?:just |solo )?(?:the|his|her|el|la) (?:lead|leash|collar|correa)',
  'nadie (?:que )?me (?:reciba|espera|espere|recibe)|nobody (?:to greet|at the door|waiting)|(?:keep|kept) (?:hearing|looking for|expecting|listening)|(?:sigo|me parece) (?:oyendo|oir|buscando)\\w*',
  '(?:te|lo|la) (?:quiero|queremos|querremos|echar\\w+ de menos|extran\\w+)|(?:love|miss) (?:you|him|her)',
];

/** Also in the sentence after it: "Lost Rex today. Found him by the car" */
export const RETURNED =
  '(?:lo|la) (?:encontr\\w+|hemos encontrado)|(?:volvio|aparecio|ha vuelto|ha aparecido)|found (?:him|her|@)|came back|turned up|estaba (?:en|dentro|detras|debajo)|was (?:in|behind|under)|(?:vuelve|back) (?:el|on|at|tomorrow|manana)|recog(?:emos|er|ere)\\w*|pick(?:ing)? (?:him|her|@) up';

/** What tells of the death of an only animal that isn't named: "volvimos del veterinario solo con la correa". */
export const UNNAMED: readonly string[] = [
  '(?:said goodbye|dijimos adios|nos despedimos|le dije adios)\\b[^]*\\b(?:(?:his|her) (?:bowls?|lead|basket)|su (?:plato|correa|comedero)) ',
  'ultima (?:hamburguesa|salchicha|chuche|golosina)\\b[^]*\\b(?:brazos|durmio|veterinari[oa])|last (?:cheese)?(?:burger|steak|sausage|treat)\\b[^]*\\b(?:arms|vets?|sleep)',
  '(?:brought|carried|took) (?:his|her|the) (?:lead|leash|collar) (?:back |home )+(?:in|alone|without|instead|from the vets?)\\b|(?:traje|trajimos|volvi con|volvimos con) (?:su|el|la) (?:correa|collar) en (?:una|la|el|mi) (?:bolsa|mano|bolsillo)',
  '(?:vets?|veterinari[oa])\\b[^]*\\b(?:let (?:me|us) (?:hold|stay with|be with|cuddle) (?:him|her)|(?:me|nos) dej(?:o|aron) (?:abraz|sosten|acompan|estar con)\\w*)\\b[^.]*(?:to|till?|until|hasta) (?:the|el) (?:very )?(?:end|final)\\b',
  // At home, in somebody's lap
  '(?![^]*\\b(?:booster|vacc?[iu]n|jabs?\\b|chip|nails?|unas|check|revisi|better|mejor))(?:vet (?:came|has come)|(?:vino|ha venido) (?:el|la) veterinari[oa]|veterinari[oa] (?:vino|ha venido)) (?:\\w+ ){0,3}(?:house|home|us|casa)\\b[^]*\\b(?:lap|arms|regazo|brazos)\\b',
  '(?:ya no|nunca mas) (?:me )?(?:va a|vuelve a|volvera a) (?:ladrar|maullar|esperarme|recibirme)|(?:wont|will never|never going to) (?:bark|meow|greet me)',
  '(?:solo|nada mas que) con (?:la|su|el) (?:correa|collar)|(?:with|carrying) (?:just|only) (?:the|his|her) (?:lead|leash|collar)',
  '(?:guard|met|recog)\\w+ (?:su|la|el) (?:plato|correa|collar|cama|comedero) .*(?:caja|bolsa|trastero|desvan)|(?:packed|boxed|put) (?:up |away )?(?:his|her) (?:bowls?|lead|leash|collar|bed) .*(?:box|attic|loft|garage)',
];

/** Beside it the only dog is meant, whatever other animals there are. */
export const OF_A_DOG = '(?:collar|lead|leash|correa|bark\\w*|ladr\\w+|walks|paseos)';

/** What an animal does that is still there: it stays in a kennel until Sunday, is asleep on the sofa, has its teeth cleaned. */
export const STILL_HERE: readonly string[] = [
  'residencia|guarderia|hotel|kennels?|cattery|boarding|sitter|cuidador\\w*|peluquer\\w*|groom\\w*|farrier|herrador',
  `(?:hasta|until|till?) (?:el |la |on |next )?(?:${DAYS}|manana|luego|noche|tarde|finde|\\w+day|later|tomorrow|tonight|then)`,
  '(?:back|home) (?:on|by|at|in|tomorrow|tonight|home|now)|vuelv\\w+|volv\\w+ (?:el|a por|manana)|recog\\w+|pick(?:ing)? (?:him|her|@) up|collect\\w*',
  'radiografia|x ?rays?|scan|ecografia|dientes|dental|teeth|limpi\\w+|esteriliz\\w*|castr\\w*|spay\\w*|neuter\\w*|grogui|groggy|wobbly|sedad[oa]',
  'siesta|nap|despert(?:o|ado|aba)|wakes|(?<!never )woke(?! up (?:to|and))|ronc\\w+|snor\\w+|sofa|couch|keyboard|teclado',
  'finde|vacaciones|holidays?|weekend|jardin|garden|park|parque|work|trabajar|oficina|office',
  '(?:next|proxim[oa]) \\w+|(?:la semana|el mes) que viene|tomorrow|(?<!\\b(?:esta|la|de|por la|ayer) )manana',
  RETURNED,
];

/** Dreamt, feared, or told of somebody else's animal. */
export const NOT_TOLD_OF_PET: readonly string[] = [
  'son(?:e|aba|ado)|pesadilla|pense|crei|dream\\w*|nightmares?|thought',
  'neighbou?rs?|vecin[oa]s?|friends? (?:of|had|has)|a friend|un[oa]? amig[oa]|cuento|story|stories',
];
/** Who finds or harms an animal isn't its owner: "The neighbour found Milo", "run over by the neighbour", "en el patio del vecino" */
export const NEIGHBOUR_NEAR_IT = [
  '(?:neighbou?rs?|vecin[oa]s?)(?= (?:\\w+ ){0,3}(?:found|saw|spotted|rang|called|came|knocked|brought|carried|ran|hit|attacked|poisoned|shot|killed|encontr\\w+|hall\\w+|vio|vieron|llam\\w+|avis\\w+|tra(?:jo|ido|jeron)|atropell\\w+|mat(?:o|aron|ado)|envenen\\w+)\\b)',
  '(?:by|por) (?:(?:the|our|my|an?|el|la|mi|una?|nuestr[oa]) )?(?:neighbou?r|vecin[oa])s?|neighbou?rs?(?= (?:garden|yard|shed|drive\\w*|car|pool|porch|house|garage|hedge|lawn)\\b)',
  '(?:jardin|patio|garaje|puerta|portal|coche|piscina|casa|terraza|huerto) (?:del?|de la|de los|de las) vecin[oa]s?',
].join('|');
/** Not so yet, where it stands before the animal: "si Luna hubiera muerto", "should we put Rex down", "mañana dormimos a Luna" */
export const SUPPOSED =
  'si|cuando|if|when|should|deber\\w+|(?:vamos|voy|van) a|(?:hay|habra|tenemos|tengo) que|going to|gonna|(?:will|may|might|dont) have to|quizas?|tal vez|a lo mejor|maybe|(?<!\\b(?:esta|la|de|ayer) )manana|tomorrow|next \\w+|la semana que viene';
/** And where it follows: "dormimos a Luna mañana" */
export const NOT_YET = 'manana|tomorrow|next \\w+|la semana que viene|el (?:proximo|\\w+ que viene)';

/** What somebody calls their animal, by its kind. */
export const PET_WORDS = {
  dog: 'perr(?:o|a|it[oa])|cachorr[oa]|dog(?:gy|gie)?|pup(?:py)?',
  cat: 'gat(?:o|a|it[oa])|minin[oa]|cat|kitty|kitten',
  other:
    'conej(?:o|a|it[oa])|caballo|yegua|poni|canari[oa]|periquit[oa]|lor(?:o|it[oa])|p[aá]jar(?:o|it[oa])|tortug(?:a|uita)|h[aá]mster|cobaya|hur[oó]n|rabbit|bunny|horse|mare|pony|canary|budgie|parrot|bird|tortoise|turtle|guinea pig|ferret|gerbil',
} as const;
/** "Lo sacrificaron", "hoy la hemos dormido", "had to put her down" */
export const DONE_TO_PETS =
  'sacrifi|eut[aá]n|euthan|dormid|dorm[ií]|durmi|put (?:him|her|it) |(?:him|her|it) put';
export const ANY_PET = 'old (?:boy|girl|lady)|nin[oa] pelud[oa]|pelud(?:o|a|it[oa])|fur ?baby|mascota|pet';

/** Beside them it may be somebody else who has died, and the animal is only taken leave of. */
export const RELATIVES: readonly string[] = [
  'abuel\\w+|madre|padres?|mama|papa|ti[oa]|herman[oa]|marido|hospital|tanatorio|funeral',
  'mum|mom|dad|mother|father|parents|gran\\w*|nan|uncle|aunt|brother|sister|husband|wife',
];
