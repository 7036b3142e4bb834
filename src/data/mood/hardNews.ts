import { anyWord } from '#/core/text';

// "Rompimos el récord" breaks no heart, "rompimos el martes" does.
const WHEN =
  '(lunes|martes|miercoles|jueves|viernes|sabado|domingo|otro|mismo|dia|semana|mes|noche|tarde|finde|fin|compromiso|noviazgo|relacion|matrimonio|amistad)\\b';
const A_THING = `(?! (el|la|los|las|un|una|otr[oa]|todos|todas|a reir|a aplaudir) (?!${WHEN}))`;
/** "She left me a note", but not "she left me a week ago" */
const GIFT =
  '(?! (an?|the|some|his|her|their) (?!((\\w+ )?(day|night|morning|evening|week|weekend|month|year|hour)|time|while)\\b))';
/** "Se nos fue la luz" */
const PASSES =
  '(?! (la (luz|tarde|manana|noche|mano|olla|hora|idea|senal|conexion)|el (agua|gas|internet|wifi|tren|bus|autobus|avion|metro|dia|tiempo|dinero|santo|hilo|verano|finde|sueldo)|las (horas|vacaciones)|de las manos|volando)\\b)';
/** "Suspendí la reunión" */
const PUT_OFF =
  '(?! (la|el|las|los|mi|una?) (suscripcion|reunion|viaje|cita|cena|comida|fiesta|pago|cuenta|plan|evento|entreno|servicio|tarjeta|gimnasio|membresia)\\b)';

/** "Casi me dio un infarto", "ya no está en la UCI" */
const NOT_QUITE = '(?<!\\b(no|nunca|casi|por poco|nearly|almost|never|not) )';
/** "Está en urgencias de guardia", "she's in hospital, the baby is coming" */
const AT_WORK_OR_BIRTH =
  '(?!.*\\b(guardia|turno|trabajando|practicas|shift|working|placement|baby|labou?r|bebe|parto)\\b)';
const GRAVE_ILLNESS =
  '(alzheimers?|demencia|dementia|parkinsons?|leucemia|leuka?emia|lymphoma|linfoma|cancer|metastasis|esclerosis|ms|mnd|als)';

/** Who is missed: "Ya no tengo madre", "Mum is gone" */
const DEAR =
  '(madre|padre|mama|papa|(hij|herman|abuel|espos|ti|prim|amig|perr|gat)[oa]|marido|mujer|pareja|mum|mom|mother|dad|father|brother|sister|wife|husband|partner|son|daughter|gran\\w*|nan|aunt|uncle|friend|dog|cat)';

/** What people write on the day on which it happens. Matched with folded text, without apostrophes. */
export const HARD_NEWS = anyWord(
  // A death
  '(ha|han) muerto',
  'muri(o|eron)',
  '(ha |han )?falleci(o|do|da|dos|eron)',
  `se nos (ha ido|fue)${PASSES}`,
  '(h?e|she|they|\\w+) (just )?died',
  'passed away',
  `perd(i|imos|ido) a (mi |nuestr[oa] )?${DEAR}(?! de vista)`,
  `lost (my|our) (best )?${DEAR}`,
  '(se (ha )?suicid|se quit(o|aron) la vida|se ha quitado la vida|suicid(e|io) de)\\w*',
  '(took (his|her|their) own life|killed (him|her)self|died by suicide)',
  'had to put (him|her|\\w+) (down|to sleep)',
  'enterr(amos|aron|ado) a(?! la sardina)',
  'nos ha dejado (el|la|mi|nuestr[oa]) (abuel|ti|padre|madre|herman|suegr|prim|perr|gat)[oa]?',
  'we lost (grand(ad|dad|ma|pa)|gran|nan|mum|mom|dad)(?! (in|at) )',
  '(was|were|been|got) killed (in|by|on) (a|an|the)',
  '(dog|cat) (got|was) run over',
  // Told without that word. "Dad's gone" ends there, or he is at the shops
  `(${DEAR}|he|she) ?(s|is|has) (gone|dead|no longer with us)$`,
  `(${DEAR}|he|she) didnt make it$`,
  `dont have an? ${DEAR} any ?more`,
  `ya no tengo (a mi )?${DEAR}$`,
  `${DEAR} (se ha ido|se fue|nos ha dejado|ya no esta|esta muert[oa])( para siempre| con nosotros| hoy| esta (manana|tarde|noche|madrugada))?$`,
  '(passed|slipped away|went) (peacefully|in (his|her) sleep)|se (ha ido|fue) (en paz|sin sufrir|mientras dormia)',
  '(took|breathed) (his|her) last breath|ultimo (aliento|suspiro)',
  `buried (my |our )?${DEAR}|(his|her|${DEAR}s) ashes|cenizas (de|del) ((la|mi) )?${DEAR}`,
  'im a widow(er)? now|me (he quedado|quede) viud[oa]',
  // A name, and no more: "had to say goodbye to Bella today"
  'had to say goodbye to (?!(the|an?|every\\w+|them|it|this|that)\\b)((my|our) (dog|cat|horse)|\\w+)( (today|tonight|yesterday|this morning))?$',
  '(tenido|tuve|tuvimos) que (sacrificar a|dormir a(l| la| mi| nuestr[oa]) (perr|gat)[oa])',
  // A child that won't be born
  'perd(i|imos|ido) (al|el|a (mi|nuestr[oa])) (bebe|embarazo|hij[oa])',
  'aborto',
  'legrado',
  'no (hay|habia|tiene|tenia) latido',
  '(lost|losing) (the|our|my) (baby|pregnancy)',
  'miscarr\\w+',
  'no heartbeat',
  'stillborn',
  'ivf (\\w+ )?(failed|(didnt|hasnt) (work|take)\\w*)',
  '(fiv|in vitro|inseminacion) (\\w+ )?(no ha funcionado|no funciono|ha fallado|fallo|negativa)',
  // A job
  'me (han )?(despedido|despidieron|echado|echaron)(?! (de menos|una|la|un)\\b)',
  'perd(i|ido) (el|mi) (trabajo|empleo)',
  'me (he quedado|quede) sin (trabajo|empleo)',
  '(got|was|been|am|im) (fired(?! up\\b)|laid off|made redundant)',
  '(they|he|she) (fired me|laid me off|let me go(?! (to|home|early)\\b))',
  'lost my job',
  'nos desahucian',
  '(being|getting|were|been) evicted',
  // An exam
  `(he suspendido|suspendi)${PUT_OFF}`,
  'reprobe',
  '(i (have )?failed (my|the)|^failed my) (\\w+ )?(exam|test|final)',
  // Love
  'me (ha dejado|dejo) (mi (novi|marid|muj|espos|parej)\\w*|por otr[oa])',
  '(mi (novi|marid|muj|espos|parej)\\w*) me (ha dejado|dejo)(?! (el|la|las|los|un|una|en|su|sus|con)\\b)',
  `(rompimos|hemos roto)${A_THING}`,
  '(ha roto|rompio) conmigo',
  'infiel',
  'se (ha ido|ha marchado|marcho) de casa$',
  '(husband|wife|boyfriend|girlfriend|partner) (has )?moved out',
  '(quiere|pedido|pidio) el divorcio',
  '(dumped|cheated on|broke up with) me',
  '(got|was|been) dumped',
  `we broke up${GIFT}`,
  `(he|she|husband|wife|boyfriend|girlfriend) left me${GIFT}`,
  '(wants|asked for|filed for) (a )?divorce',
  // An abstinence that has ended
  '(he )?recai(do)?',
  'relapsed',
  // An illness
  '(tengo|tiene|es) (un )?(cancer|tumor)',
  'es maligno',
  '(have|has|got|its|is) cancer',
  'malignant',
  `(dicho que|diagnosticado|diagnosticaron|confirmado|diagnosed with) (\\w+ ){0,4}${GRAVE_ILLNESS}`,
  'empez(ado|o|amos) (con )?la quimio(terapia)?',
  'start(s|ed) chemo(therapy)?',
  // Somebody in hospital
  `${NOT_QUITE}(ha tenido|he tenido|tuvo|ha sufrido|sufrio|(le|me) (ha dado|dio)) un (infarto|ictus|derrame)`,
  `${NOT_QUITE}(had|suffered) a (mini )?(heart attack|stroke(?! of))`,
  `${NOT_QUITE}(esta|estan|sigue) (ingresad[oa]s?|en (urgencias|la uci|cuidados intensivos))${AT_WORK_OR_BIRTH}`,
  `(is|are|was|been) (still )?(in|(rushed|taken) to) (the )?(hospital|icu|intensive care|a&e)${AT_WORK_OR_BIRTH}`,
  'in a coma',
  'found a lump',
  'bulto en el pecho',
  // Despair
  'estoy (destrozad|hundid|desolad)[oa]',
  '(im|i am|were all|we are) (devastated|heartbroken)',
  'cant get out of bed',
  'no tengo ganas de nada',
  'dont feel like doing anything',
  'no (he podido|puedo|podia|pude) (parar|dejar) de llorar(?! de)',
  '(cant|couldnt|cannot) stop crying(?! (with|from|of) )',
  'i (\\w+ )?cried (all (day|night|morning|afternoon|evening)|myself to sleep)',
  // Violence
  'me (han )?(atracado|atracaron|robado|robaron|violado|violo|violaron)',
  'me (han? )?(pegado|pego)(?! (el|un)\\b)',
  'i (was|got) (robbed|mugged|raped|attacked|assaulted)',
  '(he|she) hit me',
  // Nobody there
  'nadie (\\w+ ){0,3}(llam|felicit|acord)\\w*',
  'no (me |se )?(ha )?(llam|felicit|escri|acord)\\w* nadie(?! del?\\b)',
  '(navidad|nochebuena|nochevieja|cumpleanos) sol[oa](?! (con|para|los|las|la|el|una?|nosotros|familia)\\b)',
  '(christmas|birthday)( day| eve)? (alone|by myself|on my own)',
  '(nobody|no one) (called|came|remembered|cares)',
);

export const PANIC = anyWord(
  `${NOT_QUITE}(tuve|he tenido|me (ha dado|dio)) un ataque de (panico|ansiedad)`,
  `${NOT_QUITE}had (a|another) panic attack`,
);

// In a car people die as well: "En el coche murió Ana", "In the car crash Ben died"
const THINGS =
  '(?<!\\b(de|del|en|in) ((el|la|un|una|a|the|my|his|her) )?)(lavadora|caldera|nevera|coche|moto|portatil|bateria|movil|tablet|tele|router|wifi|internet|reloj|camara|motor|plantas?|geranios?|cactus|orquideas?|albahaca|masa madre|impresora|fiesta|machine|fridge|boiler|car|engine|battery|phone|laptop|computer|ordenador|tv|watch|camera|plants?|flowers|orchids?|tomatoes|sourdough|conversation|printer|heater|party)(?! (crash|accident))';

/** It was long ago, or in a story. But "hoy hace tres años que murió papá" is said on a day on which it weighs. */
export const NOT_NEWS = anyWord(
  '(?<!\\bhoy )hace (\\w+ ){0,3}(anos?|mes(es)?|siglos|mucho|tiempo)',
  '(en|in) (19|20)\\d\\d',
  '(years?|months?|ages) ago',
  '(casi|almost|nearly|i) (me muero|died)',
  'peli(cula)?',
  'serie',
  'documenta(l|ry)',
  'novela',
  'libro',
  'personaje',
  'partida',
  'movie',
  'film',
  'novel',
  'book',
  'episode',
  'game',
);

const LIGHT =
  'llaves|partid[oa]|tren|bus|autobus|metro|hilo|tiempo|paraguas|mando|cargador|contrasena|apuesta|ritmo|keys|match|game|train|remote|umbrella|charger|password|bet|thread|signal|way|race|final|receipt|socks?';

/** What only sounds like a loss. It is passed over; what else a sentence tells counts all the same. */
export const FIGURES_OF_SPEECH = new RegExp(
  anyWord(
    `${THINGS}( (?!(y|and|cuando|when|donde|where)\\b)\\w+){0,2} (died|muri(o|eron)|muerto)`,
    `(se (me|nos) )?(ha |han )?(muri(o|eron)|muerto) (el|la|los|las|mis?) ${THINGS}`,
    '(muri(o|eron)|muert[oa]s?) de (la )?(risa|verguenza|envidia|ganas|sueno|cansancio)',
    'died (laughing|down|of (laughter|embarrassment|shame|boredom))|dead tired',
    'dying to (see|try|know|go|eat|get|meet|watch|read|hear|tell)',
    `perd(i|ido|imos) (el|la|las|los|mis?) (${LIGHT})`,
    `(lost|losing) (my|the|our) (${LIGHT})`,
    '(lost|losing) (the|our|my) baby (monitor|weight|bottle|photos?|shoe|sock)',
    'funeral (plan|insurance|cover|song)|burial society',
    // Good news of an illness
    '(ha salido|han salido|hemos salido|salio|sale|home|back|out|discharged) (hoy |ya |today )?(del|de la|de|from|of) (the )?(hospital|uci|urgencias|icu|intensive care)',
    '(no (es|era|tiene|tengo|hay)|libre de) (un )?(maligno|cancer|tumor)|tumor benigno',
    "((is|was)n'?t|not|no) (malignant|cancer)|cancer[ -]free|benign tumou?r",
    '(robbed|attacked) by (the |an? |some )?(ref|referee|umpire|goose|geese|swan|seagulls?|mosquito(e?s)?|midges|bugs|ants|kitten)',
    'hit me (up|with (an?|the) (pillow|idea|snowball|question|joke))',
    'rob(ado|aron|o) (el corazon|la idea|un beso)',
    'me (ha dejado|dejo) (dormir|descansar|ganar|elegir)',
    'left me (in charge|in stitches|speechless|breathless)',
    'recai(do)? en (el|los|las) (chocolate|dulces?|galletas|patatas|cafe)',
    'nadie (\\w+ ){0,2}acord\\w* de (traer|comprar|llevar|sacar|apagar|cerrar)',
  ),
  'g',
);
