/*
 * Supplies the vocabulary for spotting a note that tells of a lost job, a lost place on a course,
 * retirement, a failed exam or a missed promotion, and for sorting tasks that belong to it.
 * Fragments without `export` are joined into longer pattern sources; exported string arrays hold
 * such sources for a caller to compile, while the rest are `anyWord` matchers or ready RegExps.
 * The `MAY_BE_OF_` expressions are quick tests to run before the long lists. Backslashes are
 * doubled inside strings but single in RegExp literals. `AROUND_WORK` alone has the `g` flag, so
 * `test()` or `exec()` on it carries `lastIndex` between calls.
 */
import { anyWord } from '#/core/text';

// How people tell that they no longer have their job, their place at university or a promotion, and what is about it on their
// lists. In folded text without apostrophes. How a death is told stands in `whoIsGone.ts`.

/** "Got fired", "I've been let go", "Officially redundant", but not "Dad got fired", "Nick's been sacked" */
const I_AM =
  '(?<=^ ?|[.,;:!?\\n] ?|\\b(?:i|im|ive|id|we|weve|have|had|and|just|so|then|today|tonight|yesterday|morning|friday|finally|officially|that|told|work|after|cause) )(?:(?:just|also|officially|finally) )?(?:(?:got|was|were|been|being|am|im|getting|have been|ive been) )';
/**
 * These words don't say who was fired, so `LOST_JOB` uses them in two ways: behind `I_AM`, or at
 * the very start of the text with a word such as "by" or "today", a comma or the end behind them.
 * "i got fired" passes because `I_AM` finds "i " before "got "; "dad got fired" fails because "dad
 * " isn't in its lookbehind. The lookaheads drop other senses, such as "fired up", "let go of",
 * "the sack race" and "dismissed early".
 */
const FIRED =
  '(?:fired(?! (?:up|at by)\\b)|sacked|laid off|made redundant|let go(?! (?:of|home|early))|canned|axed|(?:given )?the (?:boot|sack|push|chop)(?! (?:race|on)\\b)|dismissed(?! early))';

/**
 * The job as something that can be lost, with regional Spanish words for it and two English ones
 * for mixed notes. "Trabajo" is also a piece of schoolwork, which is why the "he perdido el ..."
 * entry in `LOST_JOB` puts a lookahead behind this group: "he perdido el trabajo" counts, "he
 * perdido el trabajo de mates" doesn't. A new use after a verb of losing needs the same guard.
 */
const JOB = '(?:trabajo|empleo|curro|puesto|laburo|chamba|pega|camello|job|position)';
/**
 * Stands after "me echaron del" or "de la", where the place is what turns being thrown out into
 * being dismissed. A bar or a shop also throws out its customers, so `LOST_JOB` follows this group
 * with a lookahead for closing time and the like: "me echaron del bar" counts, but "me echaron del
 * bar a las tres" and "me echaron del bar porque cerraban" don't.
 */
const WORKPLACE =
  '(?:trabajo|curro|laburo|chamba|pega|camello|empresa|oficina|despacho|bar|restaurante|cafeteria|cocina|hotel|hospital|clinica|tienda|super|supermercado|fabrica|planta|taller|almacen|obra|colegio|escuela|banco|periodico|redaccion|agencia|estudio|gimnasio|contrata|imprenta|panaderia|peluqueria)';
/** "Me despidieron en la estación con un abrazo" */
const FONDLY =
  '(?! (?:en|con|a|desde) (?:el |la |los |un |una |mucho )?(?:aeropuerto|estacion|anden|puerta|tren|aplaus\\w+|abraz\\w+|bes\\w+|lagrim\\w+|flores|tarta|globos|carino|fiesta|comida|cena)\\b)';

/** "They let two of us go early" */
const NOT_FOR_TODAY =
  '(?! (?:home|early|in|into|first|to|out|on|back|backstage|up|down|and|through|ahead|free|for (?:lunch|a|the))\\b)';

/** "Me echaron po", "me echaron, tío" */
const FILLER = '(?:po|pos|pues|weon|wey|guey|tio|tia|nomas|che|boludo|man|chicos|amigas?)';
/** Who has to clear their desk */
const BOX_FOR_DESK =
  '(?:dieron|pasaron|dio|paso|dado|pasado) una caja (?:de carton|para (?:mis|las) cosas)|(?:handed|gave|given) (?:me )?an? (?:cardboard |empty )?box|walked (?:me )?out (?:of the (?:office|building) )?with (?:a|my) box|box for my (?:desk|things|stuff)|(?:escorted|walked) me (?:out of|off) the (?:building|premises|office)';

/**
 * Each entry is the source of one expression and is enough by itself, so their order doesn't
 * change whether a text matches. Most of the care goes into verbs with several senses. "Me echaron
 * hoy, tio" matches the entry that starts at `^`, since "hoy" is an allowed filler and a comma
 * follows; "me echaron de menos" and "me echaron una mano" fail there, because neither "de" nor
 * "una" is a filler or an allowed ending. In the same way "my job has been cut" needs the end, a
 * comma or a word like "today" next, so "cut short" is no match. Keep these endings when adding
 * words.
 */
export const LOST_JOB: readonly string[] = [
  BOX_FOR_DESK,
  '(?:pegaron|dieron|dado) la patada|recortes? de (?:personal|plantilla)(?!.*\\b(?:me quedo|me salv\\w+|sigo)\\b)|ya no trabajo (?:en|aqui|ahi|alli)\\b|(?:cortaron|cortado|quitaron|quitado|bloquearon|bloqueado) el acceso',
  'locked (?:me )?out of (?:my |the )?(?:work )?(?:laptop|e-?mail|slack|system)|laptop locked me out(?! again)|let (?:\\w+ )?(?:people|staff|workers) go\\b.*\\b(?:me included|including me|and me|me too)',
  `me (?:han? )?(?:despedido|despidieron|despidio|despiden|corrieron|corrido|liquidaron|finiquitaron)(?! (?:la|el|los|las) )${FONDLY}`,
  `(?:me|nos) (?:han? )?(?:echado|echaron|echan|echo|botaron|sacaron|rajaron) (?:(?:hoy|ayer|tambien|a mi) )?(?:del?(?: la| mi| el)? )${WORKPLACE}(?! (?:a las? \\w+|para que|porque (?:quer|cerr|ib)\\w+|antes|temprano|pronto|un rato)\\b|,? que hoy)`,
  `(?:me|nos) (?:han )?(?:echado|echaron) (?:hoy )?(?:a la calle|por (?:mail|correo|whats\\w+|wasap|telefono|burofax|llegar tarde|estar de baja|quedarme|las ausencias)|estando de (?:baja|licencia)|despues de|tras \\w+ anos|sin (?:finiquito|indemnizacion|preaviso))`,
  `(?:he perdido|perdi|acabo de perder) (?:el|mi) ${JOB}(?! de (?:la|mi|ingles|frances|mates|sociales|naturales|lengua|ciencias|fisica|quimica|plastica|clase|historia|fin de \\w+)\\b)|me (?:he quedado|quede|quedo|han dejado|dejaron) sin ${JOB}|adios a mi (?:puesto|trabajo|empleo|curro)`,
  // From a job, if nothing else is named
  `^(?:\\w+ )?me (?:han )?(?:echado|echaron|rajaron)(?: (?:hoy|ayer|esta \\w+|sin avisar|${FILLER}))*(?= ?$|,| y )`,
  '^no (?:more )?job(?= ?$| from)',
  'no me (?:renuevan|renovaron|han renovado|renovaran|van a renovar)(?! (?:el|la|los|las) (?!contrato\\b))(?= (?:el contrato|en (?:el|la)|y|ni|tras|despues)| ?$|,)',
  // "Despedida" alone may be a party
  '^despedido(?= (?:por|con|tras|despues|hoy|y)\\b| ?$|,)|^despedida (?=(?:por (?:burofax|telefono|whats\\w+|correo|mail|llegar)|tras|despues de \\w+ anos|con \\d|fulminante))|(?:estoy|me veo) (?:despedid[oa]|en el paro)|(?:carta|comunicado) de(?:l)? despido(?! de)|mi despido',
  '(?:han cerrado|cierran|cierra|cerro|quebro|ha quebrado) (?:la|mi|nuestra) (?:empresa|fabrica|planta|oficina|compania)|tod[oa]s a la calle|(?:the |my |our )?(?:company|firm|factory|plant|branch) (?:has |have |is |s )?(?:gone (?:under|bust)|went (?:under|bust)|closed down|shut down|shutting down|closing down)|(?:closed|shut|closing|shutting) (?:down )?(?:the|our|my) (?:branch|factory|plant|office|company)(?: down)?',
  '(?:a|en) la calle (?:despues de|tras|con) (?:\\w+ )?anos|(?:lista|dentro) del? (?:un )?ere\\b|ere\\b.* (?:en la lista|yo|me toca|me ha tocado)|me (?:ha tocado|toca|meten en) (?:el )?ere\\b',
  `${I_AM}${FIRED}|^${FIRED}(?= (?:by|from|after|today|for|this|over|on|again|at \\d)\\b| ?$|,)|^redundant(?= ?$|,| after| at \\d)`,
  '(?:whole |entire |my )+(?:team|department|office|floor|crew) (?:just )?(?:got|was|were|has been|is) (?:cut|axed|sacked|fired|laid off|let go|made redundant)(?! .*\\b(?:except|but not|not) me\\b)|(?:han )?(?:echado|echaron|despedido|despidieron) a todo (?:mi|el) (?:equipo|departamento)(?! menos)',
  `(?:let|laid|made) (?:\\w+ ){1,3}of us (?:go${NOT_FOR_TODAY}|off|redundant)|laid off (?:\\w+ ){1,3}of us\\b|(?:han )?(?:echado|echaron|despedido|despidieron) a (?:\\w+ )?\\w+ de nosotr[oa]s`,
  '(?:fired|sacked|axed|canned) (?:me|us all)\\b|laid (?:me|us(?: all)?) off|made (?:me|us(?: all)?) redundant|let me go(?! (?:shopping|to|home|early|out|first|back|in|with|on|and|see|for|when|if)\\b)',
  '(?:ive |have |just |i )?lost (?:my|me) job(?! (?:offer|title)\\b)|(?:my|the) (?:job|position|role) (?:is|was|has been|s|been|is being)* ?(?:gone|eliminated|made redundant|cut|redundant|axed|being eliminated)(?= ?$|,| (?:today|and|from|after))|my redundancy|(?:im|ive been|thats me|left me) (?:out of (?:a job|work)|unemployed|jobless)|badge off|(?:my|the|got a) p45',
];

/** "They've thrown me out of university", "kicked off the course", "me echan de la carrera" */
const UNI =
  '(?:uni|university|college|(?:the |my |this )?(?:\\w+ )?(?:course|degree|programme|program|faculty)|(?:med|medical|law|nursing|grad|art|vet) school|medicine|law|nursing|engineering)';
/**
 * Subjects that turn a neutral word into one about studies. `OF_STUDIES` asks for a word such as
 * "exam" or "lab" on one side, so a subject alone doesn't match through that entry. The open
 * endings save a long list: "examen de biologia" passes as "bi" plus "ologia", and "physics lab"
 * passes with the subject first. Since `\w{2,}ologia` and its neighbours accept invented words
 * too, the word beside them does the real narrowing.
 */
const SUBJECT =
  '(?:medicina|derecho|enfermeria|ingenieria|arquitectura|magisterio|farmacia|veterinaria|economicas|economia|ade|bellas artes|filologia|historia|fisica|quimica|matematicas|calculo|algebra|estadistica|contabilidad|programacion|filosofia|literatura|\\w{2,}ologia|anatomia|\\w+nomia|medicine|law|nursing|engineering|architecture|pharmacy|maths?|calculus|statistics|physics|chemistry|accounting|philosophy|history|economics|\\w+ology|anatomy)';
/**
 * What somebody can be thrown out of or leave, named by subject, by stage or by kind of school.
 * "Escuela" needs "de" or "superior" after it, so a plain "escuela" isn't enough here. "uni"
 * stands before "universidad", yet the longer word still matches: the `\b` that follows the group
 * in `LOST_STUDIES` rejects "uni" inside it and the engine tries the next alternative. Without
 * that `\b`, part of a word would do.
 */
const CARRERA =
  '(?:medicina|derecho|enfermeria|ingenieria|arquitectura|magisterio|farmacia|veterinaria|carrera|uni|universidad|facultad|facu|grado|master|doctorado|escuela (?:de|superior)|bachillerato|residencia medica|conservatorio|instituto|ciclo|fp)';
/** "Hoy he dejado la carrera, un tirón en el gemelo": the one that is run */
const NO_RACE =
  '(?! (?:de (?:hoy|manana)|en el km|a (?:la )?mitad)|.*\\b(?:km|kilometros?|calambres?|tiron|rodilla|gemelo|tobillo|pie|lesion|esguince|flato|maraton|dorsal|meta|vueltas?|correr|corriendo)\\b)';
/** "Les he dicho que dejo la carrera", but not "lo del hijo, que dejó la carrera" */
const THAT_I = '(?<!\\bhij[oa]s?\\b[^.!?]*)que';
/** "Hoy dejo la uni a las seis" */
const FOR_TODAY = '(?! (?:a las?|a mediodia|tarde|temprano|pronto|antes|por hoy|hasta)\\b)';
/** Without any of these words no note tells of it: the others needn't be read closely. */
export const MAY_BE_OF_STUDIES =
  /uni|college|course|degree|program|faculty|school|medicin|law|nursing|engineer|dropped out|place|carrera|facu|grado|master|doctorado|escuela|bachiller|residencia|conservatorio|instituto|ciclo|\bfp\b|curso|estudios|derecho|enfermeria|ingenieria|arquitect|magisterio|farmacia|veterinaria/;
/**
 * The quick test for `LOST_JOB`. A hit proves nothing, as "work", "caja" or "adios" alone are
 * enough; only a miss is meant to settle the matter. It mixes stems with whole words: `desp[ie]d`
 * takes "despido" as well as "despedido", while `\blet\b` keeps "wallet" and "letter" out. A
 * wording added to `LOST_JOB` with none of these words in it goes unseen wherever this test runs
 * first.
 */
export const MAY_BE_OF_JOB =
  /fired|sack|\bcut\b|laid|redundan|\blet\b|canned|axed|given the|dismiss|\bjob|position|role|\bwork|p45|closed|closing|shut|bust|under|desp[ie]d|\bech|rajaron|patada|recorte|no trabajo|acceso|locked|caja|\bbox|escorted|badge|jobless|unemploy|\bthe (?:boot|push|chop)|corri|liquid|finiquit|botaron|sacaron|perd|(?:qued|dej).*\bsin\b|adios|renov|renuev|paro|calle|\bere\b|cerr|cierra|quebr/;
/**
 * The entries differ in how they make sure that it's the writer's own place. "i got kicked out of
 * uni" relies on `I_AM`; the short form "kicked off the course" must open the text; "they kicked
 * me off the course" needs no subject check because "me" says who. "Left uni" must end in "for
 * good", since without it somebody may just have gone home for the day. "De" and "del" have
 * separate alternatives, because the first one expects a space straight after "de" or "en" and so
 * can't read "del grado".
 */
export const LOST_STUDIES: readonly string[] = [
  `${I_AM}(?:kicked|thrown|chucked|booted|expelled|removed|withdrawn|excluded|asked to leave|dropped) ?(?:out|off)? ?(?:of|off|from)? ?(?:the |my )?${UNI}\\b`,
  `^(?:kicked|thrown|chucked|booted|expelled|removed|withdrawn|excluded) (?:out of|off|from|out off) (?:the |my )?${UNI}\\b`,
  `(?:kicked|thrown|threw|chucked|booted|withdrawing|withdrawn|removed|removing|expelled|expelling|kicking|throwing|asked) me (?:to leave|out of|off|from)(?: of)? (?:the |my )?${UNI}\\b`,
  `(?:lost|losing) my (?:place|seat|spot) (?:at|on|in) (?:the |my )?${UNI}\\b|(?:withdrawn|withdrew|taken away|revoked) my (?:uni |university |college )?place\\b`,
  `(?:^|\\b(?:i|ive|have|just|i have) )(?:dropped out(?! of the)|withdrew from (?:the |my )?${UNI}|left (?:uni|university|college) for good|quit (?:uni|university|college|my degree|my course))\\b`,
  `me (?:han )?(?:echado|echaron|echan|expulsado|expulsaron|expulsan|sacado|sacaron|dieron de baja|dado de baja) (?:de|en) (?:la |el |mi |quinto de )?${CARRERA}\\b|me (?:han )?(?:echado|echaron|echan|expulsado|expulsaron) del (?:grado|master|doctorado|bachillerato|instituto|ciclo|conservatorio|curso)`,
  `^(?:hoy )?(?:expulsad[oa]|fuera) de (?:la |mi )?${CARRERA}\\b|(?:^|\\b(?:he|yo|hoy|y|${THAT_I}) )(?:dejo|deje|dejado|abandono|abandone|abandonado) (?:la carrera${NO_RACE}|(?:la uni\\w*|la facu\\w*|los estudios|el grado|el master|el doctorado)${FOR_TODAY})\\b`,
  'se (?:me )?(?:acabo|ha acabado) la (?:carrera|uni|universidad)|no puedo seguir en la (?:facu\\w*|uni\\w*|carrera)|(?:perdi|he perdido) (?:la|mi) plaza en (?:la )?(?:uni\\w*|facu\\w*|carrera)',
];

/** They have another one, or it goes on for some weeks. */
export const HAS_WORK = anyWord(
  '(?:tengo|encontre|he encontrado|consegui|he conseguido|me (?:han )?(?:dado|dieron)) (?:ya )?(?:el |un |otro )?(?:nuevo )?(?:trabajo|empleo|curro|laburo|puesto)(?! que|s)|me (?:han )?(?:cogido|contratado|contrataron|cogieron|readmitido|readmiten|readmitieron)|(?:primer dia|empiezo|empece|he empezado|estreno) (?:en (?:el|la|mi) (?:nuev[oa] )?(?:trabajo|curro|empresa|oficina)|trabajo|(?:el|mi) (?:nuevo )?(?:trabajo|curro))',
  'got (?:the|a|another|that) (?:new )?job|(?:new job|start work|start the job|started (?:at )?(?:work|the job|my new job)|first day at (?:work|the new|my new))|(?:they|theyve) (?:hired|reinstated) me|(?:i was|ive been|got) (?:hired|reinstated)|found (?:a|another) job|signed (?:the|my) contract',
);
/**
 * For studies what `HAS_WORK` is for jobs: an appeal won, a readmission or a place somewhere else.
 * One note can hold both halves, as in "lost my place at uni but won my appeal", which matches
 * `LOST_STUDIES` by its first half and this by its second. Some wordings name no institution, so
 * "me aceptaron" or "got in" is enough.
 */
export const HAS_STUDIES = anyWord(
  'me (?:han )?(?:readmitido|readmiten|readmitieron|admitido|admitieron|aceptaron|aceptado)|gane el recurso|(?:won|win) (?:my|the) appeal|(?:they|theyve) (?:let me back|readmitted me|reinstated me)|(?:back|new) (?:at|on|in) (?:the |my )?(?:uni|university|college|course)|got (?:in|into|a place|an offer)',
);
/** What nobody writes who no longer goes there: "Llego del curro", "Long shift" */
export const GOES_TO_WORK = anyWord(
  '(?:llego|llegue|vuelvo|salgo) (?:\\w+ )?del? (?:trabajo|curro|laburo|turno|la oficina)|(?:dia|manana|tarde|jornada) (?:\\w+ ){0,2}en (?:el trabajo|el curro|el laburo|la oficina)|turno (?:largo|doble|pesado|de (?:noche|tarde|manana))|hoy (?:he trabajado|trabaje)',
  '(?:long|busy|late|double|night|early|quiet|good|hard|rough|tough) (?:day at (?:work|the office)|shift)|(?:home|back) from work|finished work|worked (?:late|from home)',
);
/**
 * Signs that the writer was in class or at the books on the day, the counterpart of
 * `GOES_TO_WORK`. The verbs need company: "studied for" and "revising all" count, while a bare
 * "studied" doesn't, and "tuve clase" counts only after "hoy". That keeps out memories of classes
 * long past.
 */
export const GOES_TO_CLASS = anyWord(
  '(?:salgo|vuelvo|llego) de (?:clase|la (?:uni\\w*|facu\\w*))|(?:he )?(?:estudiado|estudie|repasado|repase) (?:para|toda|todo|mucho)|hoy (?:tuve|he tenido) (?:clase|examen|un parcial)',
  '(?:home|back) from (?:uni|class|lectures?)|(?:revised|revising|studied|studying) (?:for|all)|(?:lectures?|class|seminar) (?:was|were|today)',
);
/** "Dos semanas de preaviso", "last day is the 30th" */
export const NOTICE = anyWord(
  'preaviso(?! ni)|(?<!ni )(?:hasta|a) (?:fin|finales|final) de (?:mes|ano|\\w+)|acabo el \\d+|mi ultimo dia (?:es|sera)|hasta el \\d+',
  '(?:weeks?|months?)\\W* notice|notice period|last day (?:is|will be) (?!today)|(?:out|done|finish(?:ing)?|until|till) (?:at )?(?:the end of|on the \\d+)',
);
/** Who has a second one still goes there. */
export const TWO_JOBS = anyWord(
  '(?:mi|el|del|al) (?:otro|segundo) (?:trabajo|curro|empleo|laburo)|(?:dos|ambos) (?:trabajos|curros|empleos)',
  '(?:my|the) (?:other|second|evening|weekend|saturday|side) job|(?:two|both|second) jobs?',
);
/** Where people work. Who has lost the bar's job may still have the office's. */
export const WORKPLACES: readonly RegExp[] = [
  /\b(?:bar|restaurantes?|cafeteria|cocina|pub|cafe|kitchen|diner)\b/,
  /\b(?:tienda|super|supermercado|shop|store|supermarket)\b/,
  /\b(?:fabrica|planta|almacen|factory|plant|warehouse)\b/,
  /\b(?:hospital|clinica|residencia|clinic|care home)\b/,
  /\b(?:colegio|escuela|instituto|academia|school|nursery)\b/,
  /\b(?:oficina|despacho|office)\b/,
];

/** What people hope for who want to rise: "Que me asciendan a gerente" */
const PROMOTION =
  'promotion|(?:get|be|getting|being) promoted|promoted to|(?:conseguir|lograr|pedir|ganarme) (?:el |un |mi )?ascenso|^ascenso(?= ?$| a (?!l? ?(?:la|las|los|el|pico|monte|cima)\\b)\\w+)|me asciendan|ascenderme|ascender a (?:gerente|jef[ea]|director\\w*|encargad[oa]|supervisor\\w*)';
/**
 * A bare alternation without its own group, so whoever embeds it has to wrap it, as both uses in
 * `OF_WORK` do; otherwise the `|` would split the whole pattern around it. Saturday and Sunday
 * aren't in it. The English stems want at least one more letter, so "thurs" passes but "thu"
 * doesn't, and they are loose enough that the "meeting" or "call" after them has to carry the
 * meaning.
 */
const DAYS = 'lunes|martes|miercoles|jueves|viernes|mon\\w+|tue\\w+|wed\\w+|thu\\w+|fri\\w+';
/**
 * Also a bare alternation that needs a group around it. It's used on both sides of the noun
 * because the languages order the words differently: "informe semanal" matches with the frequency
 * behind, "weekly report" with it in front. By itself a word like "daily" says nothing about work.
 */
const OFTEN = 'semanal\\w*|mensual\\w*|diari[oa]s?|trimestral\\w*|weekly|monthly|daily|quarterly';
/** What is done at a job, or for it. */
export const OF_WORK = anyWord(
  '(?:llamar|escribir|responder|contestar) (?:a |al |a la |a los )client[ea]s?|(?:call|ring|email|phone) (?:the |my )?clients?|comite(?= ?$| de (?:direccion|empresa|gestion|seguimiento))|(?:steering|management) (?:committee|meeting)',
  'entrega (?:de |del? )?(?:el )?proyecto(?! (?:de|del|fin|final|master|grado|curso|uni\\w*|tf[gm])\\b)|project (?:deadline|handover|delivery)|(?:revisar|mirar|leer|contestar|responder) (?:el |los |al )?(?:correos?|mails?|emails?) (?:del?|de la|de mi) (?:trabajo|curro|laburo|oficina|empresa|pega|chamba)',
  '(?:llamada|call|videollamada|demo|comida|cafe) (?:con|with) (?:el |la |los |the |a |un )?(?:clientes?|clients?|direccion|proveedor(?:es)?|suppliers?|investors?|inversores)|client (?:call|lunch|visit|meeting|demo)|visita a(?:l| un)? clientes?|presentacion (?:a|para|de) (?:la )?(?:direccion|clientes?|resultados)|entrega del proyecto|(?:quarterly|performance) review',
  '(?:junta|reunion) (?:con|de) (?:la )?(?:direccion|gerencia|rrhh|departamento|proyecto|seguimiento|planificacion)|^daily(?= ?$| (?:standup|scrum|meeting|sync))|(?:la|preparar|prep\\w*(?: for)?(?: the)?) daily(?= ?$| (?:del?|para|for)\\b)|(?:revis\\w+|planning|planificar|cerrar|review|plan|close) (?:del? |el |the )?sprint|code reviews?|(?:comida|almuerzo|cafe|feedback|evaluacion|revision|charla|llamada|objetivos|lunch|coffee|review|chat) (?:con|with) (?:el |la |mi |the |my )?(?:jef[ea]|manager|boss|supervisor\\w*|responsable)|(?:board|project|budget|planning) meeting|(?:sprint|daily) (?:planning|scrum|standup)|scrum|retro(?:spective)?(?= ?$)',
  '^after ?(?:office|work)(?= ?$| (?:drinks|beers|con|with|del?)\\b)|^turno de (?:manana|tarde|noche)|^(?:early|late|morning|evening|night|day) shift|(?:comida|cena|fiesta) de (?:la )?empresa|(?:staff|work|office|team) (?:lunch|dinner|party|drinks)|(?:1:1|one[- ]to[- ]one|uno a uno) (?:with|con)\\b',
  '(?:al|del|en el|para el) (?:trabajo|curro|laburo)|(?:a|en|de|para) (?:la|mi) (?:oficina|empresa|pega|chamba|fabrica)',
  '(?:capacitacion|formacion|curso|taller|tupper|vianda|lonche) (?:\\w+ ){0,3}(?:oficina|empresa|trabajo|curro|laburo|pega|chamba)(?= ?$)|viajes? (?:de|por) (?:trabajo|negocios)|work trip|business trip|commut(?:e|ing)|on-?call(?= ?$| (?:rota|shift|week))|(?:team|weekly|daily) sync|(?:1-1|1:1)(?= ?$| with)',
  '(?:to|at|for|from) work|(?:to|at|in|into|from|for) (?:the |my )?office|work (?:emails?|inbox|meeting|clothes|shirts?|uniform|phone|laptop)|correos? (?:de|del) trabajo|inbox zero',
  `(?:reportes?|informes?|reports?) (?:${OFTEN}|de (?:ventas|horas|turno|resultados|actividad))|(?:${OFTEN}|sales|status|shift) (?:reports?|figures)|(?:reporte|informe) (?:para|a) (?:el |la |mi )?(?:jef[ea]|gerente|direccion|cliente)`,
  `(?:junta|reunion|daily|comite) (?:semanal|(?:del?|de los) (?:${DAYS}|equipo|ventas|departamento|personal|trabajo)|con (?:el |la |mi |los )?(?:jef[ea]|gerente|equipo|clientes?))`,
  '(?:presentacion|propuesta|presupuesto|informe|demo) (?:para|a|al|del) (?:el |la |los |un )?clientes?|(?:client|sales|board|pitch) (?:deck|presentation|proposal|report)|(?:prep\\w*|finish|send) (?:the |my )?(?:\\w+ )?(?:deck|slides)',
  `(?:team|staff|sales|client|department|weekly|${DAYS}) (?:meeting|call|catch-?up|huddle)|stand-?ups?(?! (?:comedy|comedian|gig|show|night|paddle))|all[- ]hands|sprint (?:review|planning)|(?:meeting|call|catch-?up|1:1|one[- ]to[- ]one) with (?:the |my )?(?:boss|manager|team|clients?)`,
  'time ?(?:sheets?|cards?)|(?:hoja|parte) de horas|(?:cargar|registrar|imputar|log) (?:las |my |the )?(?:horas|hours)|fichar(?! (?:en|por) )|(?:marcar|checar|picar) (?:la )?(?:tarjeta|entrada|salida|asistencia)|(?:clock|punch)(?:ing)? (?:in|out)|kpis?|okrs?|(?:sales|ventas) (?:target|quota)|(?:objetivos?|meta|cuota) de ventas',
  '(?:coger|tomar|pillar) (?:el )?(?:bus|autobus|tren|metro|subte|camion|colectivo) (?:al|a la|para (?:el|la)) (?:instituto|colegio|cole|escuela|hospital|fabrica|banco|oficina|trabajo|curro|tienda)|(?:bus|train|tube|metro|drive) to (?:the )?(?:school|hospital|factory|bank|office|work|shop)',
  // A teacher's
  '(?:mark|grade|marking|grading) (?:(?:the|my|year|class|\\d+\\w*|\\w+) ){0,3}(?:books|essays|papers|exams|tests|homework|coursework)|^(?:marking|grading)(?= ?$)|(?:plan|prep\\w*|write) (?:\\w+ ){0,2}lessons?(?: plans?)?|lesson plan\\w*',
  'corregir (?:los |las )?(?:examenes|trabajos|cuadernos|redacciones|deberes)|^claustro(?= ?$| (?:de|extraordinario)\\b)|(?:junta|sesion) de evaluacion|preparar (?:las? )?clases?(?= ?$| de (?:\\d|manana|hoy|la semana)| (?:del?|para el?) (?:lunes|martes|miercoles|jueves|viernes|\\d)| para manana)|programacion de aula',
  PROMOTION,
  'pay ?rise|(?:get|ask for|negotiate) (?:a |my )?(?:pay )?raise|(?:aumento|subida) de sueldo|performance review|appraisal|evaluacion (?:de desempeno|anual)|employee of the month|(?:ser|become|make) (?:el |la )?(?:jef[ea]|gerente|encargad[oa]|manager|team lead(?:er)?|partner)',
);
/** "Meditar antes del trabajo", "Podcast on the way to work" */
export const AROUND_WORK =
  /\b(?:(?:antes|despues|de camino|camino|a la salida|saliendo) (?:de ir |de salir )?(?:del?|al) (?:trabajo|curro|laburo|la oficina)|(?:before|after|on (?:the|my) way (?:to|from)|back from) (?:work|the office))\b/g;
/** Somebody else's, or no workplace: "Reunión del equipo de fútbol", "Ir a la oficina de correos" */
export const NOT_OF_WORK = anyWord(
  'oficina de \\w+|futbol|baloncesto|basket|balonmano|voley\\w*|waterpolo|natacion|cole|colegio|ampa|sub ?-?\\d+',
  'football|soccer|basketball|netball|hockey|rugby|hurling|camogie|cricket|swim(?:ming)?|school|pta|(?:under|u) ?-?\\d+s?',
);
/**
 * Readings of the body that people write down as regularly as figures for a boss. "Informe semanal
 * de tension" hits `OF_WORK` through `OFTEN` and also hits this, which is how the two can be told
 * apart. "Tension laboral" is stress at work and is left out by the lookahead. In English "sugar"
 * needs "blood" before it or a plural "s", so a plain "sugar" on a shopping list isn't matched.
 */
export const MEASURES_HEALTH = anyWord(
  'tension(?! laboral)|presion arterial|azucar|glucemia|blood (?:pressure|sugar)|sugars|peak flow',
);
/** Beside a name it is somebody else's job: "Pick Ana up from work" */
export const DRIVES_SOMEBODY = anyWord(
  '(?:recog|llev|acerc|traer)\\w*|pick(?:ing)?|collect|drop|drive|take|fetch',
);
/** What a job that is gone still asks for, and what leads to the next one. */
export const AFTER_A_JOB = anyWord(
  'busc\\w+|solicit\\w+|postul\\w+|cv|curriculum|entrevistas?|portafolio|portfolio|linkedin|(?:nuev[oa]|otr[oa]|segund[oa]) (?:trabajo|empleo|curro|puesto|oficina|empresa)|ofertas?|reincorpor\\w+',
  'look(?:ing)? for|search\\w*|apply\\w*|application\\w*|resume|interviews?|(?:new|second|other|another|side|next) (?:job|role|position|office)|recruiter',
  'inspeccion|ministerio|magistratura|direccion del trabajo|conciliacion|telegrama|carta documento|cesantia|liquidacion|ultimo sueldo|mutua',
  'unemployed|cobra|final (?:pay ?(?:check|slip|cheque)?|wages)|last pay ?(?:check|cheque|slip)|401k|exit interview|sign(?:ing)? on',
  'finiquito|paro|sepe|inem|desempleo|indemniza\\w+|abogad[oa]|sindicato|demanda\\w*|reclam\\w+|recurr\\w+|certificado|referencias?|recomendacion|nomina|rrhh|recursos humanos|despid\\w+|despedi\\w+',
  'redundancy|severance|benefits|job ?centre|unemployment|lawyer|solicitor|union|tribunal|acas|references?|payslip|final pay|p45|p60|hr|pension|farewell|leaving do',
  'llaves|portatil|(?<!\\b(?:marcar|checar|picar) (?:la )?)tarjeta|uniforme|movil de|cosas|cajas|taquilla|mesa|keys|laptop|badge|pass|things|stuff|box(?:es)?|locker|desk|belongings|parking permit',
);

/**
 * The place in "last day at work". `RETIRED` allows only the end, a comma or words like "today"
 * and "for good" after it: "last day at work today" matches, but "last day at work before
 * christmas" doesn't, as "before" isn't among them. Schools and hospitals are missing here, and a
 * last day there counts only when the years are given, through `FOR_YEARS`.
 */
const AT_WORK =
  '(?:work|the (?:office|job|firm|company)|trabajo|el trabajo|curro|laburo|la (?:oficina|empresa))';
/**
 * One to three words must stand between "after" and "years", each ending in a space or a hyphen,
 * so "after 31 years", "after thirty-one years" and "tras mas de 30 anos" all fit, but "after
 * years" doesn't. In "last day at the school after 31 years" the entry in `RETIRED` first takes
 * "the school " as two of its one to four free words. The number isn't read, so "after two years"
 * fits as well.
 */
const FOR_YEARS = '(?:after|tras|despues de) (?:\\w+[ -]){1,3}(?:years|anos)';
/** Nor "Leo's last day at school" */
const OWN_LAST_DAY =
  '(?<!\\b(?:\\w+s|his|her|their|your|sus?|tu) )(?:(?:last|final) (?:ever )?day (?:at|of|in)|ultimo dia (?:de|en))';
/**
 * A lookahead for what may follow "retired", needed because people also retire to bed, hurt or
 * from a race. "Retired after 31 years" passes, while "retired after 3 sets" is stopped by the
 * inner lookahead for distances and rounds. An age counts from 50 to 79: "retired at 62" passes,
 * "retired at 40" doesn't. "From" needs one of the listed employers or kinds of work after it.
 * Nothing is consumed, so more pattern could follow.
 */
const SINCE_WHEN =
  '(?= ?$|,| (?:today|now|yesterday|officially|finally|at last|for good|and|as of|this (?:morning|week|afternoon|friday)|on (?:mon|tues|wednes|thurs|fri)day|after (?!\\w+ (?:km|k|miles?|laps?|sets?|games?|rounds?)\\b)|at (?:5|6|7)\\d|from (?:work|teaching|nursing|the (?:army|navy|police|force|service|bank|school|hospital|company|job|railway|office)))\\b)';
/**
 * The Spanish counterpart of `SINCE_WHEN`, set behind the forms of "jubilar" in `RETIRED`. "Me he
 * jubilado con 65" passes, but "me jubilo el ano que viene" fails, because "el" isn't an allowed
 * next word and the day is still far off. It has no guard against distances as the English one
 * does, since "jubilarse" is said of work; the wider "me retiro" has its own, stricter lookahead
 * in `RETIRED`.
 */
const DESDE_CUANDO =
  '(?= ?$|,| (?:hoy|ya|ayer|por fin|al fin|oficialmente|y|esta (?:manana|tarde|semana)|este (?:lunes|martes|miercoles|jueves|viernes|mes)|despues de|tras|con (?:5|6|7)\\d|a los (?:5|6|7)\\d|desde hoy|del (?:trabajo|curro|laburo|banco|hospital|colegio))\\b)';
/** "I retired today!", "Last day at the school after 31 years", but not "Dad retired today", "me retiro a dormir" */
export const RETIRED: readonly string[] = [
  `(?<=^ ?|[.,;:!?] ?|\\b(?:i|im|ive|i have|i am|thats me|and|today|so|we|weve) )(?:(?:just|officially|finally|now|today|at last) )*retired${SINCE_WHEN}`,
  '(?:i am|im) (?:now |officially |finally )*(?:retiring(?= ?$|,| today)|a (?:retiree|pensioner))|(?:first|1st) day of (?:my )?retirement|my retirement (?:starts|started|begins|began)(?= ?$|,| (?:today|now))',
  `${OWN_LAST_DAY} ${AT_WORK}(?= ?$|,| (?:today|ever|for good|forever|hoy|para siempre|de mi vida)\\b)|${OWN_LAST_DAY} (?:\\w+ ){1,4}${FOR_YEARS}|(?:finished|done with|left) work (?:\\w+ )?(?:for good|forever|for ever)`,
  `(?<!\\b(?:si|cuando|hasta que|no) )me (?:(?:he )?(?:pre)?jubil(?:o|e|ado)|acabo de (?:pre)?jubilar|h?an (?:pre)?jubilado)${DESDE_CUANDO}|me retiro (?=(?:del (?:trabajo|curro|laburo)|tras|despues de) )`,
  `(?:hoy|ya|por fin|al fin|oficialmente|desde hoy) (?:estoy |soy )?(?:oficialmente )?(?:pre)?jubilad[oa]${DESDE_CUANDO}|^(?:pre)?jubilad[oa]${DESDE_CUANDO}|(?:primer|1er) dia de (?:mi )?(?:jubilacion|jubilad[oa])|(?:empieza|empiezo|empece|estreno|estrenando) (?:hoy )?(?:mi |la )?jubilacion`,
];
/**
 * The quick test for `RETIRED`, and each entry there needs at least one of these stems. "Jubil"
 * sits inside "prejubilado" and "jubilacion" alike, "last", "final" and "ultimo" serve the last
 * day at work, and "for good" or "for ever" serve "left work for good", which has no other word to
 * go by. "Last night" passes too, so a hit still has to be checked against the list.
 */
export const MAY_BE_OF_RETIREMENT = /retir|jubil|last|final|ultimo|for good|for ?ever|pensioner/;
/** "Último día de trabajo antes de las vacaciones" */
export const ONLY_A_BREAK = anyWord(
  'vacaciones|navidad(?:es)?|nochebuena|semana santa|puente|playa|aeropuerto|vuelo|maletas?|excedencia|permiso|de baja|maternidad|paternidad|curso escolar|hasta (?:el|la|septiembre|enero|lunes)|antes de(?:l| la| las)?|de la semana|del ano|practicas',
  'holidays?|vacation|christmas|xmas|easter|half[ -]term|summer|break|weekend|annual leave|maternity|paternity|parental leave|flight|airport|beach|days? off|weeks? off|before (?:the|my|our|i)|till|until|of the (?:week|year|term)|placement|internship',
);

/**
 * "Revision" is the delicate word: in Spanish, once its accent is gone, it's also a check-up or a
 * car service. So it counts only at the end, before punctuation, before a number or before words
 * like "for" and "notes": "revision notes" passes, "revision del coche" doesn't. In `OF_STUDIES`
 * the group is followed by `OTHER_STUDIES`, which rejects "study french" and also text with a
 * later "de". "Estudiar examen de calculo" is therefore refused there but still matches the entry
 * with `SUBJECT`, through "examen de calculo".
 */
const STUDY =
  '(?:study(?:ing)?|estudiar|estudio|repasar|revise|revision(?= ?(?:$|[:,-])| (?:for|sessions?|notes|timetable|cards|\\d))|revising|estudios)';
/** What people study who are at no university. */
const OTHER_STUDIES =
  '(?!.*\\b(?:ingles|frances|aleman|italiano|portugues|chino|japones|coreano|arabe|ruso|catalan|euskera|gallego|espanol|idiomas?|vocabul\\w+|english|french|german|italian|spanish|portuguese|chinese|mandarin|japanese|korean|arabic|russian|irish|welsh|languages?|duolingo|guitarra?|piano|violin|canto|musica|music|chess|ajedrez|biblia|bible|coran|quran|torah|scripture|teoric[oa]|carnet|carne|driving|theory|oposici\\w+|opos|cv|interview|entrevista|con|with|al|a|de)\\b)';
/** What is done for a place at university. "Estudiar inglés" goes on, and so does homework with a child. */
export const OF_STUDIES = anyWord(
  `(?:examen|parcial|final|practicas?|clases?|trabajo|entrega|ensayo|seminario|apuntes|exam|class|lab|essay|assignment|tutorial|test|revision) (?:de |del? |of |in |on |for )?${SUBJECT}|${SUBJECT} (?:exam|class|lab|essay|assignment|tutorial|lecture|final|test|midterm)`,
  `${STUDY}(?= ?$|[ :,-])${OTHER_STUDIES}`,
  '(?:pass|finish|survive|get through|aprobar|terminar|acabar|sacar|pasar) (?:el |la |las |los |my |the |all |all my |todas? )*(?:(?:first|second|third|final|fourth|last|1st|2nd|3rd) (?:year|term|semester)|(?:primer|segundo|tercer|cuarto|ultimo|1er|2o|3er) (?:ano|curso|semestre|cuatri\\w*)|primero|segundo|tercero|semestre|cuatri\\w*|semester|modules?|asignaturas?|materias?|finales|finals|exams?|examenes|resits?|carrera|degree|uni)',
  '(?:uni|university|college|campus|facultad|facu) (?:work|lectures?|classes|library|gym|notes|project)|(?:ir a|clases? (?:de|en)) (?:la )?(?:uni|universidad|facultad|facu)|lectures?(?! by)|seminars?|coursework|dissertation|(?:my|the|finish|write) thesis|tf[gm]|tesis|lab report',
  '(?:get|graduate with|finish with|aim for) a (?:first|2:1)|graduat(?:e|ion)|graduarme(?! (?:la|las) (?:vista|gafas))|(?:sacarme|terminar|acabar) (?:la carrera|el grado|el master)|parcial(?:es)?|midterms?|finals(?! (?:match|tickets))|resits?|recuperaciones|gpa|nota media|pasar apuntes|apuntes de',
);
/**
 * What remains to be done once the place is gone, or belongs to another place or to a child:
 * appeals, loans, transfers, certificates, things to fetch. The same task can match `OF_STUDIES`
 * as well. "Ir a la uni a por mis cosas" hits that list by "ir a la uni" and this one by "cosas",
 * so a caller needs both answers before deciding that a task has lost its purpose.
 */
export const AFTER_STUDIES = anyWord(
  'hij[oa]s?|nin[oa]s?|peques?|son|daughter|kids?|appeal\\w*|recurso|recurrir|alegacion\\w*|reclam\\w+|otra|otro|nuev[oa]|another|other|new|apply\\w*|application|reapply|solicit\\w+|ucas|transfer\\w*|traslado|devolver|return|prestamo|loan|finance|beca|tutor\\w*|advis\\w+|dean|decan[oa]|vaciar|move out|cosas|things|llaves|keys|certificado|transcript',
);

/**
 * How many exams were failed, for a result that may cost the year. "One" and "una" are absent,
 * since a single failure says little about graduating. `\d+` does accept 1, but the nouns behind
 * it in `NOT_GRADUATING` are plural: "failed 3 of my modules" matches, "failed 1 exam" doesn't.
 * Adding singular nouns there would undo this.
 */
const COUNT = '(?:two|three|four|five|six|\\d+|some|most|all|dos|tres|cuatro|cinco|seis|varias)';
/** They go on studying, but won't finish with the others. */
export const NOT_GRADUATING: readonly string[] = [
  '(?<=^|[.!?,;] ?|\\b(?:and|so|then|that|but|means) )(?:(?:im|i am|i|we|were|ill) )?(?:(?:probably|definitely|really) )?(?:not|wont|cant|cannot|never)(?: be)?(?: (?:able|going) to)? graduat(?:e|ing)(?! (?:until|till?|yet|before|for)\\b)|(?:^|\\b(?:i|and|so) )(?:didnt pass|flunked|failed) (?:the |my |this )*(?:finals|final year|year)',
  `(?:^|\\b(?:i|ive|have|and|just) )(?:(?:also|just|officially|definitely|actually) )?failed (?:the |my |this |final |last |whole )+(?:year|finals?|degree|course|dissertation|thesis|semester)|(?:^|\\b(?:i|ive|have|and|just) )failed ${COUNT} (?:of (?:my|the) )?(?:modules|subjects|exams|papers|finals)`,
  '(?:have|having|got|need) to (?:repeat|redo|retake) (?:the|this|my|final) (?:\\w+ )?year|repeating the year',
  'no me (?:voy a graduar|gradu(?:o|are)(?! (?:hasta|todavia|aun)\\b)|puedo graduar|podre graduar|dejan graduar\\w*)|(?:adios a la|sin|no (?:hay|habra)) graduacion|no (?:voy a(?: poder)?|puedo|podre) (?:graduarme|titularme)|(?:tengo que |me toca )?repet(?:ir|ire) (?:el )?(?:curso|ano|semestre)|(?<=^ ?|[,;] ?|y )repito (?:curso|ano)',
  `(?:^|\\b(?:he|yo|que|y|hoy) )(?:suspendido|suspendi|reprobado|reprobe|perdido|perdi|jalado|jale) (?:el (?:curso|ano|semestre|tf[gm])|la carrera|${COUNT} (?:asignaturas|materias|examenes))`,
];
/**
 * The quick test for `NOT_GRADUATING`, whose five entries each need one of these stems. "Year" is
 * what lets "have to repeat the year" through, as the English "repeat" doesn't contain "repet",
 * and "repit" is there beside it for the changed vowel in "repito curso". Several stems are very
 * common, such as "perd" in anything lost, so a hit only means that the list is worth trying.
 */
export const MAY_BE_OF_GRADUATION = /failed|finals|year|gradu|titul|repet|repit|suspend|reprob|perd|jal/;
/** "Passed the resits", "Al final me gradúo" */
export const GRADUATES = anyWord(
  '(?<!(?:not|nt|never) )(?:im|i am|will be|still) graduating|i (?:can|will|ll|get to) (?:still )?graduate|(?:i|ive) graduated|but i(?: \\w+)? passed|passed (?:the |my |all |both )*(?:resits?|retakes?|finals|exams|modules|year)',
  '(?<!no )me (?:gradue|gradu[oa]|he graduado|voy a graduar)|(?:aprobe|he aprobado|pase) (?:la |las |los |el |todas? )*(?:recuperacion\\w*|recu\\w*|extraordinari\\w*|finales|curso|ano|asignaturas|materias)',
);
/** What was meant for that day. What is learned for the next exam goes on. */
export const OF_GRADUATION = anyWord(
  'graduat(?:e|ion|ing)|gradu(?:acion|arme|arnos|ar)|titularme|cap (?:and|&|n) gown|mortarboard|class ring|birrete|toga|la orla|fotos? de (?:la )?orla',
  '(?:pass|finish|survive|get through) (?:the |my |this )*(?:(?:first|second|third|final|fourth|last) )?(?:year|finals)|(?:aprobar|pasar|terminar|acabar) (?:el |los )?(?:curso|ano|semestre|(?:primer|segundo|tercer|cuarto|ultimo) (?:ano|curso|semestre)|finales)',
);
/** "Emma's graduation", "Graduación de Lucía", "Graduarme la vista" */
export const GRADUATION_OF_OTHERS =
  /\b\w+['’]?s graduation|gradua(?:cion|r) (?:de|del|a) (?!(?:la|el|l|mi|fin|curso|carrera|uni\w*|promo\w*|clase|master|grado)\b)|\b(?:vista|gafas|lentes)\b/;

/**
 * A promotion, or a higher post named together with a noun like "role" or "job", with room for one
 * word between: "senior analyst position" fits, while "manager" alone doesn't, as it's more often
 * a person. `NOT_PROMOTED` adds who got it. "The promotion went to sam" matches; "the promotion
 * went to me" is stopped by the `(?!me\b)` behind "to".
 */
const HIGHER =
  '(?:promotion|(?:manager|team lead|senior|lead|head|supervisor|partner)\\w*(?: \\w+)? (?:job|role|post|position))';
/**
 * The article or "mi" is part of the pattern and must be there, so users of this fragment mustn't
 * add another. That's also why "no hubo ascenso" and "adios al ascenso" have their own
 * alternatives in `NOT_PROMOTED`. A plain "puesto" isn't enough without the rank after it. "El
 * ascenso se lo dieron a luis" matches there, but with "a mi" at the end the lookahead refuses it.
 */
const ASCENSO =
  '(?:el |mi |la )(?:ascenso|gerencia|jefatura|puesto de (?:gerente|jef[ea]|director\\w*|encargad[oa]|supervisor\\w*))';
/** They still work there, but somebody else has risen. */
export const NOT_PROMOTED: readonly string[] = [
  `${HIGHER} (?:has |is )?(?:gone|went|goes|going) to (?!me\\b)|(?:gave|given|giving) (?:the |my |that )?${HIGHER} to (?!me\\b)|(?:gave|given|giving) (?!me\\b)\\w+ (?:else )?(?:the|my) ${HIGHER}`,
  `(?:i|ive) (?:didnt|havent|wont|never|not) (?:\\w+ )?(?:get|got|getting) (?:the |my |that |a )?(?:${HIGHER}|promoted)|(?:^|\\b(?:i was|got|been|ive been|im) )(?:passed over|turned down) for (?:the |a |my )?(?:${HIGHER}|\\w+ again)|^(?:no|didnt get (?:the|my)) promotion`,
  '(?:they|boss|he|she|theyve) (?:promoted|picked|chose) (?!me\\b)\\w+ (?:\\w+ )?(?:instead|over me|not me)|(?:someone|somebody) else got (?:the|my) promotion',
  `${ASCENSO} (?:se lo (?:han |ha )?(?:dado|dieron|dio|dan|llevo|llevado|lleva)(?! a mi\\b)|(?:es|fue|ha sido) para (?!mi\\b))|(?:le|se lo) (?:han |ha )?(?:dado|dieron|dio|dan) ${ASCENSO} a (?!mi\\b)`,
  `no me (?:han |ha )?(?:ascend(?:ido|ieron|io)|ascienden)|no me (?:han |ha )?(?:dado|dieron|dan) ${ASCENSO}|(?:me (?:he quedado|quede) sin|no (?:consegui|he conseguido)) ${ASCENSO}|no (?:hubo|hay|habra) (?:\\w+ )?ascenso|(?:nada de|adios al?) ascenso|(?:ascendieron|han ascendido) a (?:otr[oa]|\\w+ (?:en vez|en lugar|y no a mi))`,
];
/**
 * The quick test for `NOT_PROMOTED`. Both "ascen" and "ascien" are needed because the vowel
 * changes within the verb: "no me han ascendido" has the first and "no me ascienden" only the
 * second. "Job", "role" and "post" let through a great many notes that have nothing to do with a
 * promotion, so it can only rule out, never confirm.
 */
export const MAY_BE_OF_PROMOTION =
  /promot|passed over|turned down|job|role|post|position|ascen|ascien|gerencia|jefatura|puesto/;
/**
 * The good news, which uses almost the same words as the bad. After "promoted" only the end or
 * "me", "to", "today" or "after" may come, so "they promoted me" matches and "they promoted sam"
 * doesn't. On the Spanish side the lookbehind for "no " keeps "no me ascendieron" out, which
 * belongs to `NOT_PROMOTED`.
 */
export const PROMOTED = anyWord(
  '(?:i|ive|i was|ive been|they) (?:got |been )?promoted(?= ?$| (?:me|to|today|after)\\b)|(?:i|ive) got (?:the|my) promotion',
  '(?<!no )me (?:han ascendido|ascendieron|ascienden|dieron el ascenso|han dado el ascenso)',
);
/**
 * The same source is also an entry of `OF_WORK`, so a change to `PROMOTION` moves both. This one
 * picks out just the hope of rising, for somebody who still has the job and its other tasks.
 * "Ascenso a gerente" matches, while "ascenso a la cima" is a climb and is held back by the
 * lookahead in `PROMOTION`.
 */
export const OF_PROMOTION = anyWord(PROMOTION);

/**
 * A bare alternation, so every use has to put a group around it. In `^(?:...)$` this matters most:
 * without the group `^` would bind only to "coche" and `$` only to the last word, and "fix bike"
 * would match. As it is, "bike" counts when it's the whole text, and otherwise needs "new" or
 * "nueva" beside it, as in "new mountain bike", or one of the other entries of `COSTLY`.
 */
const BIG =
  'coche|carro|auto|moto|camioneta|furgoneta|casa|piso|departamento|depa|terraza|cocina|bici\\w*|movil|celular|iphone|portatil|ordenador|compu\\w*|tele\\w*|sofa|camara|consola|reloj|car|truck|van|motorbike|bike|house|flat|apartment|kitchen|phone|laptop|tv|sofa|camera|console|watch|boat|barco|caravana|camper\\w*';
/** What costs more than anybody without a salary should be urged to spend or to put aside. */
export const COSTLY = anyWord(
  `(?:${BIG}) (?:\\w+ )?nuev[oa]|nuev[oa] (?:${BIG})|new (?:\\w+ )?(?:${BIG})|^(?:${BIG})$`,
  'comprar(?:me|nos|le)?|buy(?:ing)?|ahorr\\w+|sav(?:e|ing|ings)(?! (?:water|energy|time|the))|(?:entrada|enganche) (?:de|del|para)|deposit|down ?payment|hucha|colchon',
  '(?:viajar?|viaje|vacaciones|crucero|escapada) ?|trip to|holidays?|vacation|cruise|honeymoon|reforma\\w*|renovat\\w+|extension|invert\\w+|invest\\w*|(?:pagar|pay off|liquidar) .*(?:deuda|prestamo|hipoteca|debt|loan|mortgage)',
);

/**
 * The lookahead at the end hands the driving test over to `DRIVING`: "he suspendido el examen de
 * conducir" fails here right after "examen" and is matched by `FAILED_DRIVING` instead. It sees
 * only Spanish, where the kind of exam comes after the noun. In English it comes before, so
 * `FAILED_EXAM` and `OF_EXAM` each put `(?!driving )` or a longer version of it in front of this
 * fragment, and a new use needs one too.
 */
const EXAM =
  '(?:examen(?:es)?|opos?|oposicion(?:es)?|mir|eir|pir|selectividad|ebau|evau|pau|exams?|boards?|bar(?: exam)?|nclex|usmle|mcat|lsat|a-?levels?|gcses?)(?! (?:de|del) (?:conducir|coche|moto|manejo))';
/** They may try again, but for some weeks nobody tells them how near it was. */
export const FAILED_EXAM: readonly string[] = [
  `(?:he (?:vuelto a )?(?:suspend|reprob)(?:ido|ado|er|ar)|suspendi|reprobe|no (?:he |hemos )?(?:aprob|pas|sac)(?:e|ado|que)) (?:otra vez )?(?:(?:el|la|los|las|mi|mis) )*${EXAM}\\b`,
  'no (?:he )?(?:sacado|saque|conseguido|consegui|tengo) (?:la )?plaza(?! de garaje)|me (?:he quedado|quede) sin (?:la )?plaza(?! de garaje)|^(?:al final )?no (?:he )?aprob(?:e|ado)(?= ?$)|no (?:estoy|salgo|aparezco) en la lista(?= ?$| de aprobados)',
  // "Suspendido por tres décimas", but not "suspendido el partido"
  '(?<=^ ?|[.!?,\\n] ?)(?:suspendid|reprobad|suspens)[oa](?= ?(?:$|[.,!])| (?:otra vez|de nuevo|por (?:\\w+ )?(?:decimas?|centesimas?|puntos?|nada|poco|una? pregunta)))|(?<=^ ?|[.!?,\\n] ?|\\bi )(?:failed|missed (?:it|the pass|the pass mark)) by (?:\\w+ ){1,2}(?:marks?|points?|questions?|percent)',
  `(?:^ ?|\\b(?:i|ive|have|and|just|officially|again|so|but) )(?:failed|flunked|didnt pass|havent passed|did not pass) (?:again |my |the |this )*(?!mock |practice |blood |eye |driving |his |her )(?:\\w+ )?${EXAM}\\b|^(?:i )?failed(?: again)?(?= ?$)|not on the pass list`,
];
/**
 * The quick test for `FAILED_EXAM`. `FAILED_DRIVING` has none of its own, but its verbs of failing
 * contain these stems as well. "Suspen" covers "suspendido" and "suspensa", and "plaza" and
 * "lista" are there for notes with no verb of failing at all, such as "no estoy en la lista". Good
 * news passes just as easily, since "aprob" and "pass" are in it.
 */
export const MAY_BE_OF_EXAM = /suspen|reprob|missed|aprob|pasad|pase|sacad|saque|plaza|lista|fail|flunk|pass/;
/**
 * Either it went well after all, or the writer has already settled on another attempt. "He
 * aprobado" counts, but the lookbehind refuses "no he aprobado", which tells the opposite.
 * "Retaking it in june" counts although it's no pass, because such a writer is already looking at
 * the next date. Both cases sit in one matcher, so a hit doesn't tell which of them it was.
 */
export const PASSED = anyWord(
  '(?<!no )(?:he aprobado|aprobe|tengo (?:la )?plaza|saque la plaza)|(?:me presento|lo intento|voy a por ella) otra vez',
  '(?:i|ive|and|but) (?:have )?passed|(?:retak|resitt?)ing it|going again',
);
/**
 * Tasks that hang on the result: passing itself, the profession behind it and the party
 * afterwards. A celebration must not be tied to something else, so "cena para celebrar" matches
 * only when the text ends there. "Cena para celebrar el cumple de ana" doesn't match, nor does
 * "celebration dinner for mum", whereas "cena por la plaza" does because the result is named.
 */
export const OF_EXAM = anyWord(
  `(?:aprobar|pasar|sacar(?:me)?|ganar|conseguir) (?:(?:el|la|los|las|mi|mis) )*(?:${EXAM}|plaza)|(?:pass|ace|get|smash) (?:(?:my|the|all|a) )*(?!driving )(?:\\w+ )?${EXAM}`,
  '(?:become|qualify as|ser|hacerme) (?:an? )?(?:nurse|doctor|lawyer|teacher|solicitor|barrister|accountant|police officer|firefighter|enfermer[oa]|medic[oa]|abogad[oa]|maestr[oa]|profesora?|juez[a]?|bomber[oa]|policia|funcionari[oa])',
  '(?:cena|comida|copas|mesa|reserva\\w*) (?:\\w+ )?(?:para |de )(?:la )?celebra(?:cion|r)(?= ?$)',
  '(?:celebrar|celebracion|brindar|fiesta|cena|copas|comida) (?:\\w+ ){0,3}(?:plaza|aprobad[oa]|oposicion|resultados|examen)|celebration (?:dinner|lunch|drinks|party|meal)(?! (?:for|of))|(?:results?|exam) (?:party|drinks|dinner)|celebrate (?:passing|results)',
);

/**
 * Meant to stand behind a verb of failing, because "coche", "teorico" or "practico" alone would be
 * far too wide. There the short forms are enough, as in "he suspendido el practico". English needs
 * both words, "driving test" or "theory exam". "Carne" is "carné" without its accent, so it must
 * not be used where food could be meant.
 */
const DRIVING =
  '(?:(?:examen |practico |teorico |prueba )?(?:de(?:l)? )?(?:conducir|coche|carnet|carne|manejo)|teorico|practico|(?:driving|theory) (?:test|exam))';
/**
 * An array with one entry, which has the same shape as the other lists of this kind. The halves
 * find the writer differently. In Spanish the verb ending does it: "suspendi el teorico" matches,
 * but "suspendio el teorico", said of somebody else, fails because a space must follow "suspendi".
 * In English one of the listed words such as "i" or "just", or the start of the text, must precede
 * "failed", and only "my" or "the" may follow, so "dad failed his driving test" is refused.
 */
export const FAILED_DRIVING: readonly string[] = [
  `(?:he (?:vuelto a )?(?:suspend|reprob)(?:ido|ado|er|ar)|suspendi|reprobe|no (?:he )?(?:aprob|pas)(?:e|ado)) (?:otra vez )?(?:el )?(?:examen )?(?:de )?${DRIVING}\\b|(?:^ ?|\\b(?:i|ive|have|and|just|so) )(?:failed|flunked|didnt pass) (?:my |the )*${DRIVING}\\b`,
];
/**
 * What waits for the licence: the test, the licence itself and the first car. The car needs
 * "first" or "primer", so "buy my first car" matches here and "buy a car" doesn't; the latter is
 * left to `COSTLY`, which matches it by "buy". `licen[cs]e` takes both English spellings.
 */
export const OF_DRIVING = anyWord(
  '(?:aprobar|sacar(?:me)?|conseguir|pasar) (?:el )?(?:examen |teorico |practico )?(?:de )?(?:carnet|carne|conducir|licencia de conducir|teorico|practico)|(?:pass|get) (?:my |the )*(?:driving (?:test|licen[cs]e)|theory test)|(?:buy|comprar(?:me)?) (?:my |mi )?(?:first|primer) (?:car|coche|carro|auto)',
);
