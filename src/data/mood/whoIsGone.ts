import { anyWord, wordsOf } from '#/core/text';

// How people tell that somebody has died, or that a love with them is over, in folded text without apostrophes. "@" stands
// for whom they name. How a dog's death is told stands in `data/pets/farewells.ts`: "we put Leo to sleep" is no news of a child.

/** "We lost Jamie", but not "we lost Jamie at the fair". "Last night" is left out before. */
const AT_END = '(?= ?(?:$|[,;:(-]))';
const HIMSELF = '(?:him|her|them)sel\\w+(?! (?:laughing|with|over|at|trying)\\b)';

/** "El perro de mi abuela murió": not she. */
const NOT_THEIRS = '(?<!\\b(?:del|(?:de|of)(?: (?:mi|la|el|my|our|the|nuestr[oa]))?) )';

/** Whom a sentence calls to, or how it ends in a chat */
const MATE =
  'yaar|yar|bhai|man|mate|bro|bruv|bruh|dude|lads?|guys|like|now|already|too|omg|fr|wtf|ffs|fuck\\w*|jesus|christ|god';

/** What else is dead at the beginning of a sentence: "Town is dead tonight", "Romance is dead" */
export const LIFELESS: ReadonlySet<string> = new Set(
  wordsOf(
    'town city village pub bar club gym office shop store work school street high market place area server site website group chat line signal reception app game twitter facebook instagram tiktok whatsapp netflix tinder myspace punk rock disco jazz romance chivalry democracy truth love art print cinema theatre hope god truck van lorry vacuum hoover toaster generator mouse keyboard tamagotchi scooter tractor remote charger lightbulb bulb light lamp radio speaker drone pump fuse deal project idea plan tree hedge grass garden everyone everything everybody nobody someone somebody thing ciudad pueblo barrio calle bar oficina tienda mercado grupo servidor pagina web linea senal juego punk romanticismo amor democracia arte cine teatro dios camion tractor mando cargador bombilla lampara radio altavoz trato proyecto idea plan arbol jardin todo todos nadie nada alguien',
  ),
);

const MACHINE =
  '(?:car|truck|van|bike|motorbike|scooter|engine|battery|gearbox|clutch|boiler|laptop|phone|fridge|washing machine|dishwasher|hoover|coche|carro|camioneta|furgo(?:neta)?|moto|motor|bateria|embrague|caldera|portatil|movil|nevera|lavadora)';
/** Beside it a name is that of a car or a washing machine: "Truck’s dead. RIP Betsy" */
export const BREAKS_DOWN = anyWord(
  `(?<!(?:a|his|her|by a) )${MACHINE}s?(?: (?:is|has|just|finally|se|me|nos|ha|esta))* (?:dead|died|gave up|packed (?:it )?in|went|blew|gone|broke down|conked out|wont start|muri\\w+|muert[oa]|estrope\\w+|romp\\w+|roto|no arranca|dejo tirad[oa])`,
  `(?:needs?|necesita) (?:an? |un |una )?(?:new |nuev[oa] )?${MACHINE}|jump start\\w*|jump leads|tow truck`,
);
/** Who has "passed" with any of these lives. */
export const OF_EXAM = anyWord(
  '(?:driving|theory|practical|licen[cs]e|exams?|test|tests|course|grade|certificate|diploma|degree|assessment|audition|interview|finals|bar exam|boards|viva|mot|level \\w+|first (?:go|try|time)|flying colou?rs)',
);

/** What is only said of a death. */
export const DIED: readonly string[] = [
  `${NOT_THEIRS}@ (?:tambien )?(?:se (?:nos |me )?)?(?:ha muerto|murio|ha fallecido|fallecio)`,
  '(?:ha muerto|murio|ha fallecido|fallecio) @(?!s)',
  '@ was (?:already )?dead (?:when|before|by the time)',
  `${NOT_THEIRS}@(?: has| just| sadly| finally)* (?:died|passed away|passed (?:in (?:his|her) sleep|peacefully|suddenly)|took (?:his|her) last breath|dropped (?:down )?dead)`,
  // Whatever word follows: "Vikram is dead yaar", "Beto está muerto güey". `FIGURES_OF_SPEECH` has left out "dead tired".
  `@ (?:is dead|esta muert[oa])\\b|@s dead${AT_END}|@s dead (?:and|but|i|he|she|they|we|my|how|what|why|${MATE})\\b|@ is no more${AT_END}`,
  `se (?:nos|me) (?:ha ido|fue) @${AT_END}|@ se (?:nos|me) (?:ha ido|fue)${AT_END}`,
  `@ (?:ha dejado|dejo) de (?:respirar|sufrir)${AT_END}|^(?:died|passed away|killed),? (?:my )?@${AT_END}`,
  '@ ya no esta con nosotros|@ ?(?:is|s) no longer with us|@ (?:isnt|is not) with us any ?more',
  `@,? (?:(?:ya|por fin) )?(?:descansa en paz|rest in peace)|@ ya esta en el cielo${AT_END}|@ ?(?:is|s) (?:now in heaven|in heaven now)${AT_END}`,
  // "Lo del Tano no zafó"
  `@ (?:al final |finalmente )?no (?:zafo|la conto|la ha contado|la libro)${AT_END}`,
  `@ (?:no ha sobrevivido|no sobrevivio|no (?:llego|volvio) a despertar(?! (?:a tiempo|antes|hasta|para)\\b)|didnt (?:survive|pull through)|didnt make it(?: through| out| ?$))`,
  `lost (?:(?:my|our) (?:(?!with|to|at|from|for|in|on)\\w+ ){0,3})?@${AT_END}|(?:perdimos|(?:he|hemos) perdido) a @${AT_END}`,
  // "We lost Harold at four"
  'lost @ (?:at|around|about) (?:\\d{1,2}(?:[:.]\\d\\d)?(?: ?[ap]m)?|one|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve|noon|midnight|dawn)(?: oclock)?(?= ?(?:$|[,;:(-]))|(?:perdimos|(?:he|hemos) perdido) a @ (?:a las? \\w+(?: y \\w+)?|de madrugada)(?= ?(?:$|[,;:(-]))',
  // By their own hand, or another's
  `@(?: has| just)* (?:took|taken|ended) (?:his|her|their) (?:own )?life|@(?: has| just)* (?:killed|hung|hanged|shot|drowned) ${HIMSELF}`,
  '@ se (?:nos )?(?:ha )?(?:suicid\\w+|ahorc\\w+|quit(?:o|ado) la vida|mat(?:o|ado)(?! (?:a|por)\\b)|ahog(?:o|ado)(?! con\\b))|se (?:nos )?(?:ha )?(?:suicid\\w+|ahorc\\w+|quit(?:o|ado) la vida|mat(?:o|ado)) @(?! (?:a|por)\\b)',
  '@ (?:was |got |has been )killed|(?:mataron|han matado) a @',
  // Found, or given up
  '(?:encontr|hall)\\w+ (?:(?:muert[oa]|sin vida) a @|a @ (?:muert[oa]|sin vida))|found @ (?:dead|lifeless)',
  'desconect\\w+ a @|(?:turn|switch)\\w* off @s? (?:life support|machines?|ventilator)|(?:turn|switch)\\w* @s? (?:life support|machines?|ventilator) off',
  '(?:podido|pudo|pudieron|pudimos) (?:hacer nada por|salvar a) @|(?:couldnt|could not|unable to) (?:save @(?! (?:an?|some|any|the)\\b)|do anything (?:more )?for @)',
  // Afterwards
  '(?:funeral|entierro|velatorio|velorio|muerte|ataud|suicidio|cenizas) de @|@s (?:funeral(?! for)|coffin|ashes|grave|death|suicide)|(?:death|funeral|body) of @|desde que falta @',
  '(?:enterr|inciner)(?:e|amos|ado|aron) a @(?! (?:en|bajo) (?:la )?(?:arena|nieve))|buried @(?!s| (?:in|under) )|(?:en paz|\\b(?:dep|rip|rest in peace)),? (?:\\w+ )?@|@,? (?:dep|rip)\\b',
];

const OVER =
  '(?:done|over|finished|through|separated|separating|split(?:ting)?(?: up)?|divorc\\w+|broken? up|called it (?:a day|off|quits))';
const SEPARATED =
  '(?:lo (?:hemos )?deja(?:do|mos)|hemos (?:roto|terminado|cortado|acabado)|rompimos|terminamos|cortamos|separa\\w+|divorcia\\w+)';
/** "Dani me ha dejado por otra", but not "me ha dejado su coche", "seis euros", "helado", "corté con Dani el césped" */
const FOR_GOOD =
  '(?! (?:el|la|los|las|un|una|su|sus|mi|mis|unos|unas|algo|todo|en|al?|de|que|\\w+[aei]r|(?:\\d+|\\w+) (?:euros|pavos|pesos|entradas)|(?:tirad|plantad)[oa] (?:en|con) (?!el altar|la iglesia|la boda|dos|tres)\\w+|(?!destroz|hund|tira|planta)\\w+[ai]d[oa]s?)\\b)';

const PARTED =
  'nos (?:(?:hemos|estamos|vamos a) )?(?:separ|divorci)(?:amos|ado|ando|ar)(?: (?:definitivamente|de comun acuerdo|por un tiempo))?';

/** What is said of somebody with whom a love is over, by either of the two. */
export const LEFT: readonly string[] = [
  `(?:^|\\b(?:he|hemos|acabo de|acabamos de|y|hoy|ayer|anoche) )(?:roto|romper|rompi|rompimos|cortado|cortar|corte|cortamos|terminamos) (?:(?:ya|hoy|ayer|anoche|definitivamente|finalmente) )*con @${FOR_GOOD}|con @ (?:ya )?(?:hemos (?:roto|cortado|terminado)|rompimos|cortamos|terminamos|lo dejamos)${AT_END}`,
  `lo (?:he |hemos )dejado con @${AT_END}|lo (?:deje|dejamos) con @${AT_END}`,
  'se (?:ha )?(?:acab|termin)(?:o|ado) (?:todo )?(?:lo )?(?:mio |nuestro )?(?:de|con) @|ya no (?:estoy|salgo) con @|me (?:(?:he|estoy) )?(?:separ|divorci)(?:o|e|ado|ando) de @(?! (?:en (?:el|la)|al)\\b)',
  // "Con Nico nos separamos", "Nos estamos divorciando con Nico"
  `con @ (?:ya )?${PARTED}${AT_END}|${PARTED} con @${AT_END}`,
  `@ y yo (?:(?!no\\b)\\w+ ){0,4}${SEPARATED}\\b${FOR_GOOD}|@ y yo ya no (?:estamos|somos(?! (?:\\w+ )?(?:amig|compan|vecin)\\w+)|salimos)|${SEPARATED}(?:\\W+\\w+)? @ y yo`,
  `@ (?:\\w+ )?me (?:ha dejado|dejo)(?! con )${FOR_GOOD}|^(?:y |al final )?me (?:ha dejado|dejo) @${AT_END}|@ (?:\\w+ )?(?:ha roto|rompio|ha cortado|corto|ha terminado|termino) conmigo`,
  // "Nico me cortó", but not "me cortó el pelo", nor a call
  `@ me (?:ha )?(?:corto|cortado|termino|terminado|boto|botado|mando a volar|mandado a volar)${AT_END}(?!.*\\b(?:llamad\\w+|telefono|bateria|cobertura|senal|hablando|frase)\\b)`,
  '@ (?:\\w+ )?(?:me (?:ha sido|fue|es) infiel|me (?:ha )?(?:puesto|puso) los cuernos|me (?:ha )?engan(?:o|ado|a) con|quiere (?:el divorcio|separarse|dejarlo)|se ha ido de casa|se ha ido con otr[oa])',
  '(?:^|\\b(?:i|ive|we|weve|and|just|finally|have) )(?:broke|broken|split|splitting|breaking) up with @|(?:ended|called) (?:it|things) (?:off |over )?with @',
  `(?:its|it is|thats|im|i am) (?:all |so |finally )?(?:over|done|finished|through) (?:with|between me and) @${AT_END}`,
  `(?:me and @|@ and (?:i|me)) (?:(?:are|were|re|have|ve|had|just|finally|officially|all|getting|a|both|decided|to) )*${OVER}${AT_END}|(?:me and @|@ and (?:i|me)) (?:arent|are not|are no longer) together`,
  `@(?: has| just)* (?:left me(?! (?:an?|the|some|his|her|in|at|with)\\b)|dumped me|cheated on me|broke(?:n)? up with me|ended (?:it|things)(?! (?:with an?|on)\\b)|moved out(?! of)|walked out on)`,
  `told @ (?:that )?(?:its|it is|it was|were|we are|we were|im|i am) (?:all )?(?:over|done|finished|leaving)|dicho a @ que (?:se acabo|lo dej\\w+|lo nuestro|quiero (?:el divorcio|separarme|dejarlo))`,
  '(?:kicked|threw|chucked) @ out(?= ?$| of (?:the|my|our) (?:house|flat|home))|(?:he echado|eche) a @ de (?:casa|mi vida)',
  '@ (?:wants|asked(?: me)? for|filed for|is filing for|has asked(?: me)? for) (?:a |the )?(?:divorce|(?:trial )?separation|break)',
  `@ (?:wants|wanted|decided|has decided|asked(?: me)?) (?:us )?to (?:separate|split(?: up)?|break up|get (?:a )?divorced?|divorce(?: me)?|leave me|end (?:it|things|our marriage))${AT_END}`,
  `@ (?:ya )?no me quiere${AT_END}|@ (?:(?:doesnt|does not) love me|no longer loves me)|@ (?:tiene|esta con|ha conocido a|conocio a|se ha enamorado de) otr[oa](?: persona| mujer| hombre| familia)?${AT_END}|@ (?:has met|met|is seeing|is in love with|wants) some(?:one|body) else${AT_END}`,
  '@ (?:me )?(?:ha pedido|pidio|pide) (?:el divorcio|la separacion|que nos separemos)|@ quiere que (?:nos separemos|lo dejemos|nos divorciemos)|@ quiere (?:divorciarse|la separacion)',
  // Nor is anybody sent to dinner with whom they fear.
  `(?:scared|afraid|terrified|frightened) of @(?= ?$| when| again| tonight| (?:and|now))|(?:me da miedo|(?:tengo|le tengo) miedo (?:a|de)) @(?= ?$| cuando| otra vez| esta noche)|@ me da (?:mucho )?miedo`,
  '@ (?:(?!(?:que|who|mum|dad|boss)\\b)\\w+ ){0,5}(?:wont|doesnt|never) let(?:s)? me (?:leave the house|out of the house|see my (?:friends|family|mum|mom|sister))|@ (?:(?!que\\b)\\w+ ){0,6}no me deja (?:salir de casa|ver a mi|hablar con mi)',
];

/** "She blocked me on everything", but not "blocked me in the driveway", "me cut me off in traffic" */
const FOR_EVER =
  '(?= ?(?:$|[,;:(-])| (?:and|y|after|because|despues|porque|everywhere|de tod\\w+|(?:on|from|en) (?:all|every\\w*|tod\\w+|whatsapp|insta\\w*|facebook|snap\\w*|socials?|las redes|redes))\\b)';
/** With whom a friendship is over. Unlike after a love there is nothing to settle, so no lunch either. */
export const UNFRIENDED: readonly string[] = [
  '(?:me and @|@ and (?:i|me)) (?:(?:arent|are not) (?:\\w+ )?friends any ?more|(?:are no longer|stopped being) (?:\\w+ )?friends)(?! on\\b)',
  '(?:im|i am) (?:not friends with @ any ?more|no longer friends with @)|@ (?:(?:isnt|is not|s not) my (?:\\w+ )?friend any ?more|(?:is|s) no longer my (?:\\w+ )?friend)',
  'friendship with @ is (?:over|done|finished)|@(?: has| just)* (?:ended|broke off) (?:our|the) friendship|(?:ended|broke off) (?:my|our|the) friendship with @',
  `@(?: has| just| even)* (?:blocked me|cut me off|ghosted me)${FOR_EVER}|@(?: has| just)* cut me out of (?:his|her|their) life`,
  `\\b(?:i|ive|i have|i just) (?:blocked @|cut @ off)${FOR_EVER}|\\b(?:i|ive|i have|i just) cut @ out of my life`,
  '@ y yo ya no somos (?:\\w+ )?amig[oa]s|ya no (?:soy|somos) (?:\\w+ )?amig[oa]s? de @|@ ya no es (?:mi (?:\\w+ )?amig[oa]|amig[oa] mi[oa])',
  `@ (?:\\w+ )?me (?:ha )?bloque(?:o|ado)${FOR_EVER}|(?:he bloqueado|bloquee) a @${FOR_EVER}`,
  '(?:acab|termin|rot|romp)\\w+ (?:la|mi|nuestra) amistad con @|(?:mi|la) amistad con @ (?:se )?(?:ha )?(?:acab|termin)\\w+',
];

const NECK = '(?:cuello|pelo|garganta|neck|throat|hair)';
const HARD =
  '(?:plate|glass|mug|cup|bottle|chair|phone|ashtray|pan|knife|remote|shoe|boot|vase|lamp|bowl|laptop|plato|vaso|taza|botella|silla|movil|telefono|cenicero|sarten|cuchillo|mando|zapato|zapatilla|jarron|cazuela)';
const NOT_AT_PLAY =
  '(?!.*\\b(?:match|rugby|football|hockey|basketball|training|sparring|boxing|karate|judo|ball|partido de|futbol|entren\\w+|boxeo|balon|pelota|sin querer|by accident|accidentally)\\b)';
/** Nor is anybody urged to who hits them: "Dad hit me", but not "me pegó un grito", "beat me at chess". */
export const HITS: readonly string[] = [
  '@ (?:\\w+ )?me (?:ha )?(?:(?:volvio|vuelto|vuelve) a )?(?:peg|golpe|maltrat|empuj|amenaz|abofete|patead?|estrangul)(?:o|a|ado|ar|aba)\\b(?! (?:un|una|el|la|los|las|al?|sus?|mis?|con|de)\\b)',
  `@ (?:\\w+ )?me (?:ha )?(?:(?:volvio|vuelto) a )?(?:(?:agarr|cog|tir|sujet|apret)\\w+ (?:del?|por el|el) ${NECK}|(?:dio|dado|da|dar|peg\\w+) (?:una? )?(?:otr[oa] )?(?:paliza|bofetad\\w*|tortazo|punetazo|patada)(?! (?:de|al?|en|jugando)\\b))`,
  '@(?: has| just| always| still)* (?:hit|hits|punched|punches|choke[sd]|strangle[sd]|slap(?:s|ped)|shove[sd]|kick(?:s|ed)|beats?|attacked|rape[sd]|abuse[sd]) me\\b(?! (?:at|to|by|in|with|up|out|down|off|home|under|\\w+ to)\\b)|@(?: has| just)* (?:beat|beaten|beats) me up\\b(?! (?:at|in|on|the|to|that) )',
  `@(?: has| just)* (?:grab(?:s|bed)|held|had|pulled|dragged) me by (?:the|my) ${NECK}|@(?: has| just)* (?:threw|thrown|pushed|slammed) me (?:against|into|down|across|onto) (?!the (?:pool|water|sea))`,
  `@(?: has| just)* (?:split|busted|broke|broken|bruised|bloodied) my (?:lip|eye|nose|jaw|arm|wrist|ribs?|cheek)${NOT_AT_PLAY}`,
  `@ me (?:ha )?(?:partido|partio|roto|rompio|reventado|revento) (?:el|la|un|una) (?:labio|ceja|nariz|brazo|muneca|diente|costilla)${NOT_AT_PLAY}`,
  '@ me (?:ha )?(?:tirado|tiro|empujado|empujo|lanzado|lanzo) (?:por las escaleras|al suelo|contra (?:la pared|el suelo|la puerta|la mesa))',
  // A threat, or something hard that was thrown
  `@ (?:\\w+ )?me (?:ha )?amenaz(?:o|a|ado|aba) con (?:mat|peg|hacerme|quit|ech|dejarme sin|un (?:cuchillo|arma)|una (?:navaja|pistola))|@ me ha amenazado de muerte|@(?: has| just| always)* threaten(?:ed|s) (?:to (?:kill|hurt|hit|beat|shoot|stab)|me)\\b`,
  `@(?: has| just| always)* (?:threw|throws|thrown|smashed|hurled) (?:an?|the|his|her|my) ${HARD} (?:\\w+ )?at (?:me|my (?:head|face))|@ (?:\\w+ )?me (?:ha )?(?:tirado|tiro|lanzado|lanzo) (?:una?|el|la) ${HARD}\\b(?! al (?:sofa|bolso))`,
];

const WHERE_IT_SHOWS = '(?:lip|eye|face|cheek|neck|arm|wrist|jaw|nose)';
const DONDE_SE_VE = '(?:labio|ojo|cara|pomulo|ceja|cuello|brazo|muneca|nariz)';
/** "Cant go to work with my lip like this. Tyler says he’s sorry": nobody says more of it. */
export const IS_SORRY: readonly string[] = [
  '@ (?:\\w+ )?(?:says?|said|saying|swears?|swore|promised|promises) (?:that |hes |he is |he was |shes |she is |it |he |she )*(?:so |really |very )*(?:sorry|wont (?:ever )?happen again|never happen again|didnt mean (?:it|to))|@(?: is|s| was) (?:so |really |very )*sorry|@ (?:has )?apologi[sz]ed',
  '@ (?:\\w+ )?(?:dice|dijo|jura|juro|promete|prometio|ha prometido) que (?:lo siente|no (?:volvera|vuelve|va) a (?:pasar|hacerlo))|@ (?:me )?(?:ha pedido|pidio|pide) (?:perdon|disculpas)',
];
export const IS_HURT = anyWord(
  `my ${WHERE_IT_SHOWS} (?:is |was |still |all )*(?:like this|split|swollen|purple|blue|black|bruised|busted)|(?:split|busted|swollen|fat) lip|black eye|bruis\\w+ (?:\\w+ ){0,2}my ${WHERE_IT_SHOWS}|(?:foundation|concealer|make-?up) (?:\\w+ ){0,3}bruis\\w+|cover\\w* (?:\\w+ )?bruis\\w+|sunglasses (?:\\w+ )?(?:at work|indoors|inside|at school)`,
  `(?:el|la) ${DONDE_SE_VE} (?:(?:esta|sigue|todavia|todo|toda) )*(?:asi|partid[oa]|hinchad[oa]|morad[oa]|negro)|(?:labio partido|ojo morado)|moraton(?:es)? en (?:el|la) ${DONDE_SE_VE}|maquillaje (?:\\w+ ){0,3}moraton(?:es)?|tap\\w+ (?:el|los|un) moraton(?:es)?|gafas de sol (?:\\w+ )?(?:dentro|en (?:casa|clase|la oficina|el trabajo))`,
);
export const HURT_AT_PLAY = anyWord(
  'match|rugby|football|soccer|hockey|basketball|training|sparring|boxing|karate|judo|ball|racket|elbow\\w*|dentist|filler|door',
  `(?<!\\b${DONDE_SE_VE} (?:\\w+ )?)partido|futbol|pachanga|entren\\w+|boxeo|karate|judo|balon|pelota|raqueta|codazo|dentista|puerta`,
);

/** "Said he would kill me if I left" */
export const THREAT =
  /\b(?:said|says|told me|swore)(?: that)? (?:s?he|s?hed|s?hell)(?: would| will|d|ll)? (?:kill|hurt) me if i (?:ever )?(?:leave|left|tell|told|go|went)\b.*/;
export const AMENAZA =
  /\b(?:me )?(?:dice|dijo|ha dicho|jura|juro)(?: que)? (?:si (?:me voy|me fuera|l[eo] dej\w+|lo cuento)\b.* me mat\w+|me (?:mata|matara|mataria|va a matar|iba a matar) si (?:me voy|me fuera|l[eo] dej\w+|lo cuento)\b).*/;

const AT_SCHOOL =
  '(?:en (?:el |la )?(?:cole|colegio|clase|insti|instituto|escuela|recreo|patio)|at school|in class)';
/** Whoever it is that is beaten: "A Lucas le pegan desde enero", but not "le pegan esos zapatos" */
export const BEATEN = anyWord(
  `le (?:pegan|han pegado|pegaban|dan palizas|estan pegando) (?:\\w+ )?(?:desde|entre|todos los dias|cada dia|${AT_SCHOOL})`,
  `(?:has been|have been|is|are|was|gets|keeps) (?:being |getting )?(?:beaten up|hit|punched|kicked) (?:\\w+ )?(?:since|every day|${AT_SCHOOL})`,
);

/** An end that is a relief weighs on nobody: "Broke up with Craig at last, feel so light" */
export const RELIEVED = anyWord(
  'por fin|de lujo|genial|aliviad[oa]|que alivio|peso (?:de encima|me he quitado)|feliz|contenta?o?|celebr\\w+|libre',
  'at last|finally|(?:feel\\w*|felt) (?:\\w+ )?(?:light|lighter|amazing|great|good|free|relieved)|relief|relieved|happy|dancing|celebrat\\w+',
);

/** "Mom is gone to the shops", "se fue Mateo a la universidad", but not "se fue a las cinco", "gone to a better place" */
const AWAY =
  // "Se fue con su padre el finde": who shares a child isn't told that it is dead.
  '(?! (?:\\w+ )?(?:con|with) (?:(?:sus?|el|la|los|his|her|their|the) )?(?:others|padres|equipo|clase|curso|amig[oa]s|prim[oa]s|tios|abuelos|companer[oa]s|scouts|team|class|friends|mates|cousins|grandparents)\\b)' +
  '(?! (?:\\w+ ){0,2}(?:to|for|al?|para|de|home|back|out|off|into?|downhill|blind|deaf|missing|quiet|silent|mental|viral|shopping|fishing|running|swimming|camping|skiing|sailing|hiking|hunting)\\b(?! (?:(?:las?|mediodia|cielo|un lugar|mejor|heaven|god|rest|sleep|a better|good|ever) |siempre\\b)))';

/** "Said goodbye to Javi at the gate" */
const SET_OFF =
  '(?! (?:en|at|on) (?:el |la |the )?(?:aeropuerto|estacion|anden|puerta|cole\\w*|autobus|bus|tren|airport|station|platform|gate|door|school|train)\\b)';

/** What may be said of a weekend, a baby's night or an exam, too. The note has to be heard as a loss. */
export const GONE: readonly string[] = [
  // "Gwyn dropped dead on the golf course", but not "Ana cried when he died"
  `${NOT_THEIRS}(?<!\\b(?:con|with|to|told|a) )@ (?:(?!(?:que|cuando|when|desde|since|al|after|and|y|llor|cri|told|dice|dijo|says|heard|found|encontr|saw|vio)\\w*\\b)\\w+ ){0,3}(?:dead|died|dying|muert[oa]|muri(?:o|endo)|fallec\\w+|suicid\\w+|cadaver|corpse|morgue)\\b`,
  // "Mum is in heaven, spa day"
  `@ ?(?:is|s) in heaven${AT_END}`,
  `@s?(?: is| has| just)* gone${AWAY}|gone,? @|@ (?:ya )?no esta(?: ya| mas)?${AT_END}|ya no esta @${AT_END}`,
  `@ (?:\\w+ )?(?:se|nos) (?:nos |me )?(?:ha ido|fue|marcho|apago|ha apagado)${AWAY}|se (?:nos |me )?(?:ha ido|fue) @${AWAY}|nos (?:ha dejado|dejo) @|@ nos (?:ha dejado|dejo)`,
  '@ (?:al final )?no (?:lo |la )?(?:ha |pudo |ha podido )?(?:super|sali|despert|aguant|resist|lleg|pas)\\w+',
  `(?:good ?bye|adios|despedi(?:r\\w*|mos)) (?:to|a|de) @(?!s)${SET_OFF}|@s last (?:night|breath)|(?:lost|perd(?:i|imos|ido) a) @(?!s)`,
  `@(?: has| just| finally)* (?:passed${AT_END}|slipped away|went (?:peacefully|in (?:his|her) sleep|in the night)|left us|stopped breathing|never woke up)|@s (?:\\w+ )?heart (?:just )?(?:stopped|gave)|corazon de @ (?:se |ha |ya |no )*(?:par|dej|aguant)\\w+`,
  '@ (?:ya |por fin )+(?:descansa|no sufre)|descansa,? @|(?:anos|meses|navidad|years|months|christmas) (?:ya )?(?:sin|without) @',
  `@ (?:ha hecho|hizo) (?:la|las|su|sus) maletas? y se (?:ha ido|fue|marcho)${AT_END}|(?:he dejado|deje) a @${AT_END}|(?:i|ive) (?:just )?left @${AT_END}|(?:terminado|termine) con @${FOR_GOOD}`,
];

/** All that a sentence says: "Dad’s gone", "Ya no está papá" */
export const JUST_GONE = '^(?:@(?:s| is| has)(?: just)? gone|ya no esta @|@ ya no esta)$';
/** "Terminé con Diego", of somebody with a name: with Excel one is only done for the day. */
export const ENDED_WITH = `^(?:(?:ya|al final|por fin|y|al fin) )*(?:he )?(?:terminado|termine) con @${AT_END}`;
/** Beside it nobody has only gone to the shops: "Nothing prepares you for it" */
export const BEREFT = anyWord(
  'nada te prepara|no me lo (?:puedo )?cre(?:o|er)|no me hago a la idea|no se (?:que hacer|como seguir|vivir)|sin (?:el|ella)|demasiado pronto|para siempre|huerfan[oa]',
  'nothing (?:ever |can )?prepares? (?:you|us)|cant believe (?:it|this|hes gone|shes gone)|(?:doesnt|does not) (?:feel|seem) real|dont know what to do|without (?:him|her)|too soon|forever|orphan|never (?:hear|see|speak|hug|talk)',
);

/**
 * Who stayed for some days is missed as soon as they have gone home: "Mamá se fue ayer, ya la echo de menos". It may be a death all the
 * same, so nothing falls silent, and the home asks.
 */
export const WAS_VISITING = anyWord(
  'ya l[aoe]s? (?:echo|echamos) de menos|ya l[aoe]s? extran(?:o|amos)|de visita|(?:ha|han) estado (?:\\w+ ){1,4}(?:con nosotros|conmigo|en casa)|(?:vino|vinieron|ha venido|han venido) a (?:verme|vernos|pasar)|vuelven? (?:en|el|por|para) (?:navidad|verano|pascua|\\w+o)',
  'miss(?:ing)? (?:him|her|them) already|already miss(?:ing)? (?:him|her|them)|(?:was|were|been) (?:visiting|staying)|came to (?:stay|visit)|back (?:in|at|for) (?:christmas|easter|summer|\\w+ weeks)',
);

/** Without any of these words a sentence tells neither: the others needn't be read closely. A new way to say it may need another. */
export const MAY_TELL =
  /sorry|apolog|happen again|mean (?:it|to)|perdon|disculpas|lo siente|volvera|zafo|\bla (?:conto|libro|ha contado)|scared|afraid|terrified|frightened|miedo|muert|muri|fallec|died|dead|dying|passed|last |se |nos |no |life|lost|perd|kill|suicid|cadaver|corpse|morgue|hung|hanged|shot|drown|conect|machine|ventilat|salvar|nada por|save|anything|funeral|entier|enterr|incin|velat|velor|ataud|ceniz|coffin|ashes|grave|body|death|falta|buried|paz|\bdep\b|\brip\b|peace|descans|heaven|cielo|survi|make it|adios|bye|desped|together|divorc|separ|roto|romp|cort|termin|dej|acab|bot(?:o|ado)|volar|brok|break|split|ended|called|over|done|finish|through|told|dicho|kicked|threw|chuck|echad|eche|want|asked|fil(?:ed|ing)|decid|otr[oa]|\bme\b|gone|went|breath|woke|heart|corazon|left|sin |without|slipped|mat(?:aron|ado)|moved out|walked out|friend|blocked|bloque|ghosted|\bcut /;

/** "Ha muerto en mis brazos", "died in my arms" */
const QUIETLY =
  '(?= (?:en (?:mis brazos|paz|casa|su cama)|dormid[oa]|tranquil[oa]|sin (?:dolor|sufrir)|in my arms|in (?:his|her) sleep|peacefully|asleep|at home)\\b)';

/** Of whoever was named before: "ha muerto esta tarde", "se ha ido", "no llegó a despertar", but not "ha muerto Luis". */
export const WITHOUT_SUBJECT = new RegExp(
  `^(?:(?:y|ya(?! no\\b)|hoy|anoche|al final|por fin|a las? \\w+(?: y \\w+)?) )*(?=(?:se |nos )*(?:ha muerto|murio|ha fallecido|fallecio|ha ido|fue|apago|ha apagado|(?:ha dejado|dejo) de respirar)(?:${AT_END}|${QUIETLY})|(?:ya )?no (?:lo |la )?(?:ha |pudo |ha podido )?(?:esta|super|sali|despert|aguant|resist|sobreviv|lleg\\w* al? )\\w*|didnt (?:make it|pull through|wake up)|(?:died|passed(?: away)?)(?:${AT_END}|${QUIETLY})|me (?:ha )?bloque(?:o|ado)${FOR_EVER})`,
);

/** "They switched it off at two", of a machine that breathes for somebody */
export const SWITCHED_OFF =
  /\b(?:they(?:re| are| have|ve)? (?:switch|turn)\w* (?:it|the \w+|life support) off|(?:switch|turn)\w* off (?:the (?:machines?|ventilator)|life support)|(?:apag|quit|retir)\w+ (?:la maquina|las maquinas|el respirador|el soporte vital))\b/;

/** What is said of somebody who dies these days. */
export const DYING: readonly string[] = [
  'paliativ\\w+|muriendo|se (?:nos )?muere(?! de)|(?:cuestion de|quedan?|queda) (?:\\w+ )?(?:horas|dias)|de (?:hoy|esta noche) no pasa|ultimas horas|sedad[oa]|morfina|desahuciad[oa]',
  'palliative|hospice|dying|(?:hours|days) (?:left|they say)|matter of (?:hours|days)|last hours|tonight or tomorrow|end of life|syringe driver|any (?:time|minute|hour) now|not (?:long|much longer) now|wont be long now',
];

/** Who does any of this lives, whoever has died: "Mam hasn’t sat down since", "Papá no dice nada". */
export const LIVES_ON: readonly string[] = [
  '@ (?:hasnt|has not|havent|didnt|wont|cant|doesnt|isnt) (?:even |really |once )?(?:stop\\w*|sle[ep]\\w*|eat\\w*|sp[eo]\\w+|sa[iyt]\\w*|sit\\w*|talk\\w*|kn[eo]w\\w*|underst\\w+|leave|left (?:the|his|her)|cr[iy]\\w*)',
  '@(?: is|s|s been| has been| keeps| just)? (?:still |just |already )*(?:making|crying|cries|sitting|sits|holding|asking|asks|ringing|packing|cooking|cleaning|writing|sleeping on|staying|in (?:bits|pieces|shock)|here with|beside (?:me|himself|herself)|devastated|heartbroken|(?:wants|needs|told|asked|rang|called|texted|hugged) me)\\b',
  '@ (?:ya )?no (?:dice|habla|come|duerme|para|deja|sabe|quiere|entiende|suelta|ha (?:dicho|dormido|comido|parado|hablado))\\b',
  '@ (?:esta (?:destrozad|hundid|fatal|en shock|llorando|desconsolad|rot)|sigue (?:llorando|sin (?:hablar|comer|dormir|creer))|llora|no para|lo busca|la busca|pregunta|hace listas|me (?:llama|llamo|abraza|abrazo|ha (?:llamado|abrazado|dicho)))',
];

/** Stands behind whom an agenda takes to an oncologist. It is no word, so that nothing else hears it: the day isn't a hard one. */
export const IS_ILL_BY_AGENDA = 'xillx';

/** What is said of somebody who may not live. */
export const IN_DANGER: readonly string[] = [
  ...DYING,
  IS_ILL_BY_AGENDA,
  'uci|cuidados intensivos|coma|ictus|infarto|derrame|aneurisma|grave|critic[oa]|ingres\\w+|hospital|urgencias|oper(an|ado|ada|acion)|quirofano|ambulancia|paliativ\\w+|accidente|atropell\\w+|cancer|tumor|metastasis|muriendo|desahuciad[oa]',
  'icu|intensive care|stroke|heart attack|critical|life support|ventilator|surgery|ambulance|crash|accident|hospice|palliative|dying|overdose\\w*|terminal|collapsed|unconscious|leuka?emia|bleed|brain',
];

/** Beside a deathbed no more has to be said: "Ya está. A las 4 y 10, dormido", "It happened at four. I had his hand" */
export const FAREWELL =
  '(?:ya esta|ya paso|se acabo|its over|it happened|he went|she went)(?= ?(?:[.,]|a las?|at|about|around|just after|this|$)).*\\b(?:dormid[oa]|en paz|tranquil[oa]|man(?:o|ita)|sin (?:dolor|sufrir)|asleep|peaceful\\w*|sleep|hand|peace)\\b|ya (?:por fin )?(?:descansa|no sufre)\\b';
/** And after "Dad is in intensive care", as all that a sentence says: "He's gone", "Se ha ido a las cuatro", "No ha podido superarlo", "Descansa ya" */
export const WENT = new RegExp(
  `^(?:(?:y|al final|and) )*(?:${[
    '(?:ya )?se (?:nos )?(?:ha ido|fue)|ya no esta(?: aqui)?|(?:he|she)(?:s| is| has) gone|(?:he|she) (?:passed|slipped away)',
    'no (?:lo |la )?(?:ha podido |pudo |ha )?(?:superar?(?:do|lo|la)|aguant(?:ar|ado)|resisti(?:r|do)|supero|aguanto|resistio)(?: la (?:noche|operacion))?',
    '(?:ya|por fin) descansa|descansa (?:ya|por fin)',
  ].join(
    '|',
  )})(?: con todos (?:alli|aqui|al lado)| with (?:us|everyone|all of us)(?: all)? (?:there|here|around))?$`,
);
/** With its hour even this: "Se acabó. A las 5 de la mañana", "It was over by five", but not "se acabó a las 5 la reunión" */
export const OVER_AT =
  /^(?:(?:ya (?:esta|paso)|se acabo|its over)[.,] (?:ha sido|fue|it was) (?:de madrugada|anoche|esta (?:noche|manana|tarde)|last night|this morning)\b|(?:se acabo|ya esta|it(?: was|s| is) (?:all )?over)[.,]? (?:a las?|at|by|around|about|just after) \w+(?: (?:y \w+|[ap]m|de la \w+|this morning|last night))*(?=[.,!\n]|$))/;

const WHO_LIES_THERE =
  '(?:(?!(?:for|to|with|saw|visited|about|near|from|of|out|outside|left|para|con|al?|del?|fue|vio|sobre|cerca|salio|sale|no|not|isnt|trabaja\\w*|works?|working|job|empez\\w+|start\\w*|turnos?|guardia|practicas|shifts?|volunteer\\w*|enfermer[oa]|nurse|nursing)\\b)\\w+ ){0,4}';
const CARE =
  '(?:uci|uti|cuidados intensivos|en coma|un respirador|paliativos|(?:the )?(?:icu|picu|nicu|intensive care|life support|a ventilator|a coma|hospice(?! \\w+)))';
/** Who lies there can do nothing else: "Cian is in intensive care", but not "Cian visited grandad in intensive care". */
export const IN_CARE: readonly string[] = [
  `@s? ${WHO_LIES_THERE}${CARE}\\b|@ a la (?:uci|uti)\\b|(?:llev|ingres|tra)\\w+ a @ (?:a|en) (?:la )?${CARE}\\b`,
  `@s? ${WHO_LIES_THERE}(?:unconscious|inconsciente|entubad[oa]|sedad[oa]|fighting for (?:his|her) life|entre la vida y la muerte|critico|critica|muy grave|critical(?:ly ill)?)\\b`,
];
const LONG_AGO =
  '(?![^.!?]*\\b(?:ago|years?|when|last (?:year|summer|winter|month)|in (?:19|20)\\d\\d|hace (?!\\w+ (?:horas?|rato|minutos?))|anos?|cuando|el (?:ano|mes) pasado)\\b)';
const STROKE =
  '(?:stroke|heart attack|brain (?:bleed|haemorrhage|hemorrhage)|aneurysm|ictus|infarto|derrame|acv|aneurisma)';
/** For some days they stay there. */
export const IN_HOSPITAL: readonly string[] = [
  `@ (?:has |just |has just |ha |le |nos )*(?:had|suffered|tenido|tuvo|sufrido|sufrio|dio|dado) (?:an?|another|un|otro) (?:\\w+ )?${STROKE}\\b${LONG_AGO}|le (?:ha dado|dio) un (?:\\w+ )?${STROKE} a @${LONG_AGO}|(?:dado|dio) a @ un (?:\\w+ )?${STROKE}\\b${LONG_AGO}`,
  `@s? ${WHO_LIES_THERE}(?:on|in) (?:the|an?) (?:\\w+ )?ward\\b`,
  `@s? ${WHO_LIES_THERE}(?:ingresad[oa]|(?:is|still|s|are|esta|sigue) (?:en el |in (?:the )?)hospital(?! (?:shop|ball|drama|radio|cafe|choir|de visita|visitando|visiting|seeing|trabajando|working|de guardia))|admitted|(?:rushed|taken) to (?:the )?(?:hospital|a&e|er))\\b`,
  '@s in (?:the )?hospital\\b|(?:ingres(?:aron|an|ado)|oper(?:aron|ado)) a @',
  // "Lo están operando" is read as "están a @ operando".
  'estan (?:operando a @|a @ operando)|operan a @ (?:ahora|ya|de urgencia)|@ (?:\\w+ ){0,3}(?:en|al) (?:el )?quirofano',
  `@s? ${WHO_LIES_THERE}(?:in (?:emergency )?surgery|being operated on|on the operating table)\\b(?! (?:till?|until|all day|school|this week))|operating on @(?!s)`,
];

const NOT_YET =
  '(?<!\\b(?:no|not|nt|never|nunca|sin|hasnt|havent|isnt|didnt|wont|until|before|if|when|hasta|cuando|si|ojala) (?:\\w+ ){0,3})';
/** Who can be spoken to again, but isn't home yet: "han subido a Dani a planta", "she is out of the coma" */
export const OUT_OF_CARE = new RegExp(
  `${NOT_YET}\\b(?:off the ventilator|out of (?:the |her |his |an? )?(?:coma|icu|intensive care)|(?:moved|back) to (?:a|the) ward|extubad\\w+|(?:a|en) planta|(?:salido|salio) (?:del coma|de la uci|de cuidados intensivos))\\b`,
);
/** The same of who lay there, but not "she hasn't woken up". Everybody else wakes up, too: "Leo woke up at five". */
export const AWAKE = new RegExp(
  `${NOT_YET}\\b(?:awake|woke(?:n)? up|conscious|(?:is|s) talking|despert(?:o|ado)|despiert[oa]|consciente)\\b`,
);

const SO_FAR = '^(?:(?:y|ya|por fin|al fin|hoy|esta manana|and|finally|today|this morning|omg) )*';
/** The same without a name, of whoever lay there: "¡¡Ha despertado!!", "He squeezed my hand", "Lo suben a planta". */
export const WAKES: readonly RegExp[] = [
  new RegExp(
    `${SO_FAR}(?:se ha despertado|ha despertado|(?:se )?desperto|(?:ha abierto|abrio) los ojos|me (?:ha apretado|apreto) la mano|(?:ya )?esta (?:despiert[oa]|consciente)|(?:ya )?respira sol[oa])\\b(?!.*\\b(?:ultima vez|luego|despues|y se (?:fue|ha ido)))`,
  ),
  new RegExp(
    `${SO_FAR}(?:he|she|hes|shes) (?:is |has |just |finally |even )*(?:woke(?:n)?(?: up)?|awake|conscious|talking|squeezed my hand|opened (?:his|her) eyes|breathing (?:on|by) (?:his|her) own)\\b(?!.*\\b(?:last time|and then|before))`,
  ),
];
/** "He is HOME", "¡¡Ya está en casa!!", of whoever lay in hospital, but not "he’s home alone", "home tomorrow". */
export const HOME_AGAIN: readonly RegExp[] = [
  new RegExp(
    `${SO_FAR}(?:(?:he|she|hes|shes|we|were) (?:(?:is|are|now|back|already|got|came|going) )*(?:home|discharged|out of (?:the )?hospital)|(?:back )?home(?: at last| again)?(?= ?$)|discharged|(?:got|brought|took|taken|bringing|taking) (?:him|her) (?:back )?home|they(?:ve| have)? (?:let|sent|discharged) (?:him|her)(?: come)? ?(?:home|out|go|$))\\b(?! (?:alone|tomorrow|on|by|soon|next|to die|for (?:his|her) last|late|early)\\b)`,
  ),
  new RegExp(
    `${SO_FAR}(?:(?:ya |por fin )*(?:esta|estamos|lo tenemos|la tenemos|en) (?:ya )?(?:en )?casa|(?:ha salido|salio|sale|salimos|hemos salido) (?:ya )?del hospital|(?:le|nos) (?:han dado|dieron|dan) (?:ya )?el alta|(?:nos )?l[oa] (?:hemos traido|trajimos|traemos|llevamos|mandan|mandaron|han mandado) a casa)\\b(?! (?:sol[oa]|manana|el \\w+|pronto|para (?:morir|despedir)\\w*)\\b)`,
  ),
];
/** Nobody says it of somebody who has died these days. */
export const OUT_OF_DANGER = anyWord(
  '(?<!\\b(?:no|aun no|todavia no|not|isnt|until|hasta que) (?:\\w+ )?)(?:fuera de peligro|out of danger|out of the woods|off the ventilator)',
  '(?:l[oa] |le )?(?:suben|subieron|han subido|pasan|pasaron|han pasado) a planta|(?:mov(?:ed|ing)|going) (?:him |her )?to (?:an? |the )?(?:normal |regular |general )?ward',
);

/** Nobody rings who can't answer: "Ring Aoife", but not "Ring Aoife’s school". "@" stands for them. */
export const CALLS =
  /\b(?:(?:video)?llam\w*|telefone\w*|escrib\w*|mensaje|whats?app\w*|call|ring|phone|text|message|email|facetime|write) (?:a |to |con |with )?@(?!s)(?! (?:about|sobre|por)\b)/;

/** "Manolo ya está en casa", but not "he was hit coming home", "I went home for his pyjamas" */
export const SAVED: readonly string[] = [
  '(el|de) alta|(?<!\\b(fui|voy|vine|ido|vuelvo|volvi|volviendo|volvia|venia|yendo|iba|camino) (\\w+ )?)(a|en) casa|fuera de peligro|recuperad[oa]|(mucho|esta) mejor',
  '(?<!\\b(i|we|me|us|coming|way|going|walking|walk|cycling|riding|driving|drive) (\\w+ )?)home|out of danger|discharged|recovered|much better',
];

export const BRINGS_NEWS =
  'llam|dij|dicho|cont(?:o|ado)|avis|escrib|vino|venido|trajo|traido|abraz|llor|rang|called|phoned|texted|told|said|came|drove|hugg|brought|stayed|cri(?:es|ed)';

/** With whom somebody has spent their life: "34 años juntos", "el amor de mi vida" */
export const TOGETHER = anyWord(
  'anos (?:juntos|juntas|casad[oa]s|de (?:casad[oa]s|matrimonio))|(?:toda )?(?:una|la) vida juntos|amor de mi vida|companer[oa] de vida|me he quedado viud[oa]|soy viud[oa]|padre de mis hijos|madre de mis hijos',
  'years (?:together|married|of marriage)|(?:lifetime|whole lives) together|love of my life|married (?:for )?(?:\\w+ ){1,2}years|im a widow(?:er)?|(?:father|mother) of my (?:children|kids)|my soulmate',
);

const NOT_DEAD =
  '(?:no (?:se )?(?:nos )?(?:ha )?(?:muert[oa]|murio|fallec\\w+)|(?:isnt|is not|not|wasnt) dead|(?:hasnt|has not) died|(?:didnt|did not) die)(?! (?:sol[oa]|sufriendo|alone|en|in|de|of|from|por)\\b)';
/** It was a mistake: "Papá no ha muerto", "Kate is alive", but not "sigue vivo en mi corazón", "no murió solo" */
export const ALIVE = `@ (?:${NOT_DEAD}|(?:(?:esta|sigue) viv[oa]|(?:is|s) (?:still )?alive)${AT_END})`;

/** Dreamt, feared, nearly, or in a game */
export const UNREAL =
  'son(e|aba|ado)|pesadilla|dream\\w*|nightmares?|casi|por poco|nearly|almost|(could|might|would) have|podria haber|pudo (haber|morir)|for (\\w+ )?(minutes|seconds)|si(?!,)|ojala|if|(died|dead|muert[oa]|murio) (again|otra vez)|level|fortnite|minecraft|roblox|mario|round';
export const NOT_SO: readonly string[] = [NOT_DEAD, UNREAL];

const CHILD =
  '(?:(?:little |first )?(?:baby|boy|girl|son|daughter|twins|bebe|hij[oa]|nin[oa]|mellizos|gemelos|guagua))';
const ISNT_BORN =
  '(?:died|dead|stillborn|born (?:sleeping|asleep|still)(?! on\\b)|didnt make it|has gone|muert[oa]|murio|sin vida|no tiene latido|no ha salido adelante|fallec\\w+)';

/** A child that has died or won't be born, of somebody else. */
export const LOST_CHILD: readonly string[] = [
  `@s? (?:\\w+ )?(?:lost|losing|perdi(?:o|do)|ha perdido|va a perder) (?:the|her|his|their|al?|el|la|su|an?) ?(?:el |la |su )?(?:${CHILD}(?! (?:weight|teeth|tooth|dolls?|blanket|monitor|bag|fat|hair)\\b)|pregnancy|embarazo)`,
  `@s ${CHILD}\\b.* ${ISNT_BORN}|${CHILD} de (?:la |mi )?@ .*${ISNT_BORN}|(?:ha muerto|murio|fallecio) (?:el|la) ${CHILD} de (?:la |mi )?@|a (?:la |mi )?@ se le (?:ha )?(?:muri|muert)\\w+ (?:el|la|su) ${CHILD}`,
  '@ (?:\\w+ ){0,3}(?:miscarr\\w+|stillb\\w+|aborto)|(?:miscarriage|aborto) de @|@s miscarriage',
];

/** What is still to be done after a loss: "Cancelar el baby shower", "Return the cot", "Donar el pienso de Luna". */
export const TO_UNDO = anyWord(
  'cancel\\w*|anul\\w*|devolv\\w*|vender|regalar|quitar|dar de baja|donar',
  'return|call off|sell|give away|unsubscribe|donate',
);

/** Who has moved there is called on the first evenings, however hard the day was: "Hemos llevado a mamá a la residencia" */
export const MOVED_TO_CARE = anyWord(
  '(?:llev|dej|ingres|mud|instal|acompan|met)\\w* (?:\\w+ ){0,4}(?:en|a) (?:el|la|una?|su) (?:nuev[oa] )?(?:residencia|geriatrico|asilo|casa de reposo|casa hogar|hogar(?: de (?:ancianos|mayores|adultos))?)',
  '(?:move[ds]?|moving|took|left|dropped|settled|put|drove) (?:\\w+ ){1,4}(?:in|into|to|at) (?:the|an?|her|his) (?:new )?(?:\\w+ )?(?:care home|nursing home|retirement home|assisted living|memory care|home(?= ?(?:$|[.,;!]|today|yesterday)))',
);
