import { anyWord } from '#/core/text';
import { ELDERS } from '#/data/profile/relatives';

const AN_HOUR =
  '(?:(?:a|sobre|hacia|como a) las? \\w+(?: (?:y|menos) (?:\\d+|media|cuarto|pico|cinco|diez|veinte|veinticinco))?|(?:at|around|about) (?:(?:about|around|\\w+ (?:past|to)) )?(?:\\d[\\d.:]*(?: ?[ap]m)?|one|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve|noon|midnight))(?: de la (?:manana|tarde|noche|madrugada))?';
/**
 * When something happened. An hour only counts beside a death or a farewell: "Dan and I are done at five" is told of work.
 */
export const WHEN = new RegExp(
  [
    '\\b(?:hoy|ayer|anoche|anteayer|de madrugada|(?:esta|ayer por la) (?:misma )?(?:manana|tarde|noche|madrugada)|el (?:lunes|martes|miercoles|jueves|viernes|sabado|domingo)(?: pasado| por la \\w+)?|hace (?:un rato|una hora|(?:un par de|unas|\\d+|dos|tres) horas))\\b',
    // "Ben didn't make it last night" was missed at a dinner
    '\\b(?<!\\bmake it )(?:today|tonight|yesterday(?: (?:morning|afternoon|evening))?|last night|(?:early )?this (?:morning|afternoon|evening)|(?:on )?(?:mon|tues|wednes|thurs|fri|satur|sun)day(?: (?:morning|afternoon|evening|night))?|(?:an|a few|\\d+|two|three) hours? ago)\\b',
    `\\b(?=(?:a|sobre|hacia|como|at|around|about) )(?<=\\b(?:muri\\w+|muert[oa]|fallec\\w+|ido|fue|apag\\w+|respirar|descansa|died|passed|passed away|slipped away|went|gone|breathing) )${AN_HOUR}\\b`,
  ].join('|'),
  'g',
);

// "Rompimos el récord" breaks no heart, "rompimos el martes" does.
const A_TIME =
  '(lunes|martes|miercoles|jueves|viernes|sabado|domingo|otro|mismo|dia|semana|mes|noche|tarde|finde|fin|compromiso|noviazgo|relacion|matrimonio|amistad)\\b';
const A_THING = `(?! (el|la|los|las|un|una|otr[oa]|todos|todas|a reir|a aplaudir) (?!${A_TIME}))`;
/** "She left me a note", but not "she left me a week ago" */
const GIFT =
  '(?! (an?|the|some|his|her|their) (?!((\\w+ )?(day|night|morning|evening|week|weekend|month|year|hour)|time|while)\\b))';
/** "Se nos fue la luz" */
const PASSES =
  '(?! (la (luz|tarde|manana|noche|mano|olla|hora|idea|senal|conexion)|el (agua|gas|internet|wifi|tren|bus|autobus|avion|metro|dia|tiempo|dinero|santo|hilo|verano|finde|sueldo)|las (horas|vacaciones)|de las manos|volando)\\b)';
/** "Suspendí la reunión" */
const PUT_OFF =
  '(?! (la|el|las|los|mi|una?) (suscripcion|reunion|viaje|cita|cena|comida|fiesta|pago|cuenta|plan|evento|entreno|servicio|tarjeta|gimnasio|membresia|simulacro)\\b)';

/** "Casi me dio un infarto", "ya no está en la UCI" */
const NOT_QUITE = '(?<!\\b(no|nunca|casi|por poco|nearly|almost|never|not) )';
/** "Está en urgencias de guardia", "she's in hospital, the baby is coming" */
const AT_WORK_OR_BIRTH =
  '(?!.*\\b(guardia|turno|trabajando|practicas|shift|working|placement|baby|labou?r|bebe|parto)\\b)';
const GRAVE_ILLNESS =
  '(alzheimers?|demencia|dementia|parkinsons?|leucemia|leuka?emia|lymphoma|linfoma|cancer|metastasis|esclerosis|ms|mnd|als)';

const BEGINS = '(?<=^|[.!?,\\n] ?)';
/** "I had a miscarriage" and "Had a miscarriage last night", but not "Ana had a miscarriage" */
const I_OR_WE = '(?<=^|[.!?,\\n] ?|\\b(i|we|im|were|ive|weve|i have|we have|i ve|we ve|and) (\\w+ )?)';
/** "Mi mujer ha perdido al bebé", but not "Ana ha perdido al bebé" */
const NOT_OTHERS = '(?<!\\b(?!mujer|esposa|pareja|novia)\\w+ ha )';
const BABY = '(bebe|bebit[oa]|guagua|guaguita)';
const CHILD = `(${BABY}|nin[oa]|hij[oa]|peque(n[oa])?|chiquit[oa]|mellizos|gemelos|gemelas)`;
/** "Nació ayer sin vida" */
const ON_A_DAY = '( (hoy|ayer|anoche|anteayer|el \\w+|esta \\w+|a las? \\w+( semanas)?|de \\w+ semanas),?)*';
const WITHOUT_LIFE = `nacio${ON_A_DAY} (muert[oa]|sin vida|dormid[oa]s?|sin latido)(?! de (sueno|hambre|frio))`;
const AT_BIRTH =
  '(en el parto|durante el parto|al nacer|en el vientre|antes de nacer|(during|in|at) ((the )?womb|(child)?birth|labou?r)|before (he|she) was born)';
const LOST_PREGNANCIES = [
  `${NOT_OTHERS}perd(i|imos|ido) (al|el|la|a (la|mi|nuestr[oa])) (${BABY}|embarazo|hij[oa])(?! (de vista|un (segundo|momento)|en (el|la|un) (parque|super\\w*|tienda|playa|mercado|centro)))`,
  '(tuve|tuvimos|he tenido|hemos tenido|sufri|sufrimos|he sufrido) un aborto',
  'aborte(?! (la|el|una?) )',
  `${NOT_OTHERS}perd(i|imos|ido) (al|a (la|mi|nuestr[oa])) ${CHILD} (en la semana|(a|con|de) (las )?\\w+ (semanas|meses de embarazo)|${AT_BIRTH})`,
  `(ha muerto|murio) (mi|nuestr[oa]|el|la) ${BABY}(?! de )`,
  `(mi|nuestr[oa]|el|la) ${BABY} (ha muerto|murio|no va a nacer)|(mi|nuestr[oa]|la|el) ${CHILD} ${WITHOUT_LIFE}`,
  `(mi|nuestr[oa]|my|our) (${CHILD}|son|daughter|baby|twins?) (ha muerto|murio|(has |just )*died) ${AT_BIRTH}`,
  // "Alba nació muerta", but not "la hija de Marta nació sin vida"
  `${BEGINS}(?!su\\b|potr|terner|corder|cachorr|gatit|foal|calf|lamb|pupp|kitten)\\w+ (${WITHOUT_LIFE}|(was )?(stillborn|born (sleeping|asleep|still)))`,
  '(our|my) (son|daughter|girl|boy|twins?) (was |is |were )*(stillborn|born (sleeping|asleep|still))',
  `${I_OR_WE}(had|having|had had) (a|another|the) (\\w+ )?miscarriage`,
  `${I_OR_WE}miscarried`,
  '(im|i am|i was|were) miscarrying',
  '(our|my) (baby( (boy|girl))?|little (boy|girl)) (was |is |has |just )*(died|dead|stillborn|born (sleeping|asleep|still))',
  'no (hay|habia|tiene|tenia) latido(?! (todavia|aun))',
  'no se (le )?(oye|oia|oyo|escucha|escuchaba|escucho) (el |ningun )?latido',
  '(me|nos) (hacen|haran|hicieron|han hecho) (el|un) legrado',
  `(lost|losing) (our|my) (baby|pregnancy)|${I_OR_WE}(lost|losing) the (baby|pregnancy)`,
  'lost our (little )?(boy|girl|son|daughter|twins) at \\d+ weeks',
  // "Missed miscarriage, D&C on Friday", but not "scared of a miscarriage", "amenaza de aborto"
  `${BEGINS}((missed|silent|early|another) )?miscarr(iage|ying)(?! (risk|rate|scare|odds|of justice))`,
  `${BEGINS}(aborto (espontaneo|diferido|retenido|incompleto)|legrado|ectopic(?! ruled out)|born sleeping|stillborn|nacio sin vida)`,
  `${BEGINS}(aborto(?= ?$)|perdida (gestacional|perinatal)|pregnancy loss|stillbirth)`,
  '(?<!\\bno es (un )?)embarazo (ectopico|molar|anembrionico|bioquimico)|chemical pregnancy|blighted ovum|huevo huero',
  '(end|terminat\\w+|interrumpi\\w*) (the|our|my|el|nuestro) (pregnancy|embarazo)',
  `embarazo no (sigue|siguio|ha seguido|evoluciona)|se (ha parado|paro) el embarazo|((our|the|my) |${BEGINS})baby (has )?stopped growing|(embrion|saco|bebe) no ha crecido`,
  '(tuv(e|imos)|he(mos)? (tenido|sufrido)|sufri(mos)?) una perdida (a|en|con) (las? )?(semana \\d+|(\\w+ ){1,3}semanas)|(i|we) (had|suffered) a loss at (\\w+ ){1,3}weeks',
  'no heartbeat(?! yet)',
  '(couldnt|could not|couldn t|cant|cannot|unable to) find (a|the|any|his|her) heartbeat',
  '(the|our|my) baby (didnt|didn t|did not) make it',
  '(no longer|not) pregnant any ?more|no longer pregnant',
  '(el|la|su) (bebe|corazon(cito)?) (ha dejado|dejo) de (crecer|latir)',
  'ya no estoy embarazada',
  '(i|we) (\\w+ )?miscarried|(my|our) miscarriage',
  '(mi|nuestro) aborto',
  'he(mos)? abortado$|(se )?(le )?(ha )?par(o|ado) el corazon (al|del) bebe',
];
const OWN_LOST_CHILD = [
  ...LOST_PREGNANCIES,
  'beta (\\w+ )?negativ[aeo]|negative beta',
  'ivf (\\w+ )?(failed|(didnt|hasnt) (work|take)\\w*)',
  '(fiv|in vitro|inseminacion) (\\w+ )?(no ha funcionado|no funciono|ha fallado|fallo|negativa)',
];

const ELDER = `(${ELDERS.join('|')})`;

const DEATHS = [
  // A death
  // "Mi abuela ya está en el cielo", but not "mi abuela, que está en el cielo, lo hacía mejor"
  `${ELDER},? ((ya|por fin) )*(descans[ae] en paz|dep|rip(?! in\\b)|rest in peace)|${ELDER} ya esta en el cielo`,
  `${ELDER} ?(is|s) (now in heaven|in heaven( now)?$)|(descans[ae] en paz|dep|rip|rest in peace),? ((mi|my|querid[oa]|dear) )*${ELDER}`,
  '(ha|han) muerto',
  'muri(o|eron)',
  '(ha |han )?falleci(o|do|da|dos|eron)',
  `se nos (ha ido|fue)${PASSES}`,
  '(h?e|she|they|\\w+) (just )?died|^died(?! (my|the|of)\\b)',
  'passed away',
  `perd(i|imos|ido) a (mi|nuestr[oa]) (${ELDERS.join('|')}|marido|mujer|pareja|(hij|herman|espos|prim|amig|perr|gat|niet|sobrin|suegr|cunad)[oa])(?! de vista)`,
  `lost (my|our) (best )?(${ELDERS.join('|')}|brother|sister|wife|husband|partner|son|daughter|grand\\w+|friend|dog|cat)`,
  '(se (ha )?suicid|se quit(o|aron) la vida|se ha quitado la vida|suicid(e|io) de)\\w*',
  '(took (his|her|their) own life|killed (him|her)self|died by suicide)',
  'had to put (him|her|\\w+) (down|to sleep)',
  'enterr(amos|aron|ado) a(?! la sardina)',
  'nos ha dejado (el|la|mi|nuestr[oa]) (abuel|ti|padre|madre|herman|suegr|prim|perr|gat)[oa]?',
  `we lost (${ELDERS.join('|')})(?! (in|at) )`,
  '(was|were|been|got) killed (in|by|on) (a|an|the)',
  '(dog|cat) (got|was) run over',
  // A name, and no more: "had to say goodbye to Bella today"
  'had to say goodbye to (?!(the|an?|every\\w+|them|it|this|that)\\b)((my|our) (dog|cat|horse)|\\w+)( (today|tonight|yesterday|this morning))?$',
  '(tenido|tuve|tuvimos) que (sacrificar a|dormir a(l| la| mi| nuestr[oa]) (perr|gat)[oa])',
  ...OWN_LOST_CHILD,
  'aborto',
  'legrado',
  'miscarr\\w+',
  'stillborn',
];
/** Their own child won't be born, as opposed to a friend's. */
export const LOST_CHILD = anyWord(...OWN_LOST_CHILD);
/** The same, without a treatment that didn't work: there a body has nothing to get over. */
export const LOST_PREGNANCY = anyWord(...LOST_PREGNANCIES);
/** A death, or a child that won't be born: a good face on that day was from before. */
export const DEATH = anyWord(...DEATHS);

/** What people write on the day on which it happens, and what weighs on the next one, too. In folded text, without apostrophes. */
export const HARD_NEWS = anyWord(
  ...DEATHS,
  // A job
  'me (han )?(despedido|despidieron|echado|echaron)(?! (de menos|demasiad[oa]|una|la|un)\\b)',
  'perd(i|ido) (el|mi) (trabajo|empleo|curro|laburo|chamba)',
  'me (he quedado|quede|quedo) sin (trabajo|empleo|curro|laburo|chamba)',
  '(got|was|been|am|im) (fired(?! up\\b)|laid off|made redundant)',
  '(my|our|the) (whole |entire )?(team|department|office) (just )?(got|was|were|has been) (cut|axed|sacked|fired|laid off|let go|made redundant)',
  '(they|he|she) (fired me|laid me off|let me go(?! (to|home|early)\\b))',
  // But not "let two of us go early"
  '(let|laid|made) (\\w+ ){1,3}of us (go(?! (home|early|in|into|first|to|out|on|back|backstage|up|down|and|through|ahead|free|for (lunch|a|the))\\b)|off|redundant)|laid off (\\w+ ){1,3}of us',
  'lost my job',
  '(was|got|been|being|getting) let go(?! of\\b)',
  '(a|en) la calle (despues de|tras|con) (\\w+ )?anos',
  'nos desahucian',
  '(being|getting|were|been) evicted',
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
  '\\w+ left me( (today|tonight|yesterday|last night|this \\w+|for .*))?$',
  '(wants|asked for|filed for) (a )?divorce',
  // An abstinence that has ended
  '(he )?recai(do)?',
  'relapsed(?! (into|on) )',
  '(he vuelto|volvi) a (vomitar|purgar\\w*) (despues de|tras|lo que) (com|cen|desayun|merend)\\w*',
  '(threw up|purged|made myself sick) (again )?after (dinner|lunch|breakfast|eating|every meal|i ate)',
  'binged? (\\w+ )?(and|then) (\\w+ )?(purged?|threw up|made myself sick)',
  '(atracado|atracon) y (\\w+ ){0,2}(vomit|purg)\\w+',
  // An illness
  '(tengo|tiene|es) (un )?(cancer|tumor)(?! y )',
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
  'found a lump(?! of)',
  'bulto en el pecho',
  // Violence
  'me (han )?(atracado|atracaron|robado|robaron|violado|violo|violaron)',
  'me (han? )?(pegado|pego)(?! (el|un)\\b)',
  'i (was|got) (robbed|mugged|raped|attacked|assaulted)',
  '(my|our|the) (car|van|truck|motorbike) ?(s|is|was|got|has|been| )* (stolen|nicked|pinched)|^(car|van|truck|motorbike) (was |got |has been )?(stolen|nicked|pinched)|(stole|stolen|nicked|pinched) (my|our|the) (car|van|truck|motorbike)',
  '(he|she) hit me',
);

const EXAM =
  '(examen(es)?|opos?|oposicion(es)?|finales|final|mir|eir|pir|selectividad|ebau|evau|pau|corte(?! de)|materia|asignatura|curso|carnet|carne|teorico|practico|prueba de acceso|exams?|tests?|finals?|bar|boards|resits?|retakes?|course)\\b';

/** What makes a day a bad one, and often looks different on the next. */
export const BAD_DAY = anyWord(
  // An exam
  `(he suspendido|suspendi)${PUT_OFF}`,
  'reprobe|me (han )?(reprob\\w+|suspend\\w+|jal\\w+|raje)(?! (la|el) (cuenta|servicio|sueldo))',
  `no (he )?(aprob(e|ado)|pas(e|ado)) (el|la|los|las|mi) (\\w+ )?${EXAM}`,
  `(i (have )?failed (my|the)|^failed my|(didnt|havent|did not|have not) pass(ed)? (my|the)) (?!mock |practice )(\\w+ )?${EXAM}`,
  // A place at university
  '(not a single|(?<=^ ?|got |received |still )(no|zero|not one)) offers?(?= ?$| from (any|uni|college|my)\\w*)|(none|all) of (my|the) (\\w+ )?(unis?|universities|colleges|schools|choices) (\\w+ )?(took|accepted|want(ed)?|rejected|turned down) me|(rejected|turned down) (by|from) (all|every) (of )?(my |the )?(\\w+ )?(unis?|universit\\w+|colleges?|schools?)',
  '(ninguna (universidad|uni|facultad)|ningun master) me (ha )?(cogido|cogio|admitido|admitio|aceptado|acepto)|no me (han )?(cogido|cogieron|admitido|admitieron|aceptado|aceptaron) en (ninguna|la) (universidad|uni|carrera|facultad)',
  '^(i )?(didnt|havent) pass(ed)?( again| this time)?$|no (estoy|salgo|aparezco) en la lista de aprobados|not on the pass list',
  '^(al final )?no (he )?aprob(e|ado)( ningun[oa])?( otra vez)?$|^(otro |un )?suspenso( otra vez)?$|no tengo plaza$|fuera por \\w+ (decima|centesima|punto)s?',
  // A day in the dark
  '(?<!\\b(sin|no|nunca|no more|without|for|(para|contra|de) (la )?) ?)(migrana|jaqueca|migraine)(?!s? (pills?|tablets?|meds|gone|free|over))',
  // Despair
  'estoy (destrozad|hundid|desolad)[oa]',
  'me (siento|encuentro) (fatal|horrible|como una mierda|hecha? una mierda)',
  '(i )?feel(ing)? (like shit|awful|horrible|terrible|worthless)(?! (about|for)\\b)',
  '(im|i am|were all|we are) (devastated|heartbroken)',
  'cant get out of bed',
  'no tengo ganas de nada',
  'dont feel like doing anything',
  'no (he podido|puedo|podia|pude) (parar|dejar) de llorar(?! de)',
  '(cant|couldnt|cannot) stop crying(?! (with|from|of) )',
  'i (\\w+ )?cried (all (day|night|morning|afternoon|evening)|myself to sleep)',
  // A row
  '(humiliated|(scream|shout|yell)ed at) me in front of',
  'me (grito|humillo|ha (gritado|humillado)|llamo inutil) delante de',
  // Nobody there
  'me? h?an ((dejado|dejao) fuera del|sacado del) (grupo|chat)(?! de riesgo)',
  '(left|kicked|removed) me (out of|from) the (group|chat)',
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
  '(?<!\\b(de|del|en|in) ((el|la|un|una|a|the|my|his|her) )?)(lavadora|lavavajillas|secadora|horno|microondas|licuadora|caldera|nevera|coche|moto|portatil|baterias?|pilas?|movil|cel|celular|celu|telefono|carro|camioneta|bici|auriculares|cascos|consola|televis\\w+|pantalla|compu\\w*|truck|bike|headphones|earphones|airpods|earbuds|console|ipad|kindle|tablet|tele|router|wifi|internet|reloj|camara|motor|plantas?|geranios?|cactus|orquideas?|albahaca|ficus|pot(o|us)|bonsais?|suculentas?|helechos?|rosal(es)?|romero|perejil|limonero|tomateras?|hortensias?|lavanda|cesped|racha|masa madre|impresora|fiesta|machine|dishwasher|dryer|oven|microwave|kettle|freezer|fridge|boiler|car|engine|battery|phone|laptop|ordenador|tv|watch|camera|plants?|flowers|orchids?|ferns?|succulents?|basil|monsteras?|hydrangeas?|seedlings|lawn|streak|tomatoes|sourdough|conversation|printer|heater|party)(?! (crash|accident))';

const STORIES = [
  // Somebody whom they know from there
  '(el|la|una?|the) (actriz|actress|cantante|singer)|la reina|the queen|celebrit(y|ies)|telediario|(on|in) the news|lei que (han? muerto|muri\\w+)',
  'finale',
  'peli(cula)?',
  'serie',
  'documenta(l|ry)',
  'actor',
  '(tele)?novela',
  'libro',
  'personaje',
  'partida',
  'movie',
  'film',
  'novel',
  'book',
  'episode',
  'game',
  '(last|final|new|whole) season',
  'the (show|series)',
  '(ultima|nueva|toda la) temporada',
];

export const STORY = anyWord(
  ...STORIES,
  'pelis',
  'series',
  '(video)?juego',
  'temporada',
  'season',
  'capitulo',
);

const ANIMAL = '(perr[oa]|perrit[oa]|gat[oa]|gatit[oa]|cachorr[oa]|caballo|dog|cat|puppy|kitten|horse)';
/** "When the old dog died", "cuando muere el perro", but not "our dog died" */
export const AN_ANIMAL_DIES = anyWord(
  `(the|el|la) (\\w+ )?${ANIMAL} (\\w+ )?(die[sd]|muere|murio|ha muerto)`,
  `(muere|murio|ha muerto|matan a|mataron a) ?(l|el|la) (\\w+ )?${ANIMAL}`,
);
/** It was an animal at home after all. */
export const AT_HOME = anyWord(
  'vets?',
  'veterinari[oa]',
  'today',
  'hoy',
  'this (morning|afternoon)',
  'esta (manana|tarde)',
);

/** "My dad died, we put on his favourite film", but not "my dad died in the first round of the game" */
export const OWN_DEATH = anyWord(
  '(my|our) (\\w+ )?(mum|mom|mother|dad|father|brother|sister|wife|husband|partner|son|daughter|gran\\w*|nan|aunt|uncle|friend|dog|cat) (has |just )?(died|passed away)(?! in)',
  '(ha muerto|murio|ha fallecido|fallecio) (mi|nuestr[oa]) \\w+(?! en)',
  '(mi|nuestr[oa]) (padre|madre|mama|papa|hij[oa]|herman[oa]|abuel[oa]|marido|mujer|pareja|ti[oa]|prim[oa]|amig[oa]|perr[oa]|gat[oa]) (ha muerto|murio|ha fallecido|fallecio)(?! en)',
);

const AGO = [
  '(?<!\\bhoy )hace (\\w+ ){0,3}(anos?|mes(es)?|siglos|mucho|tiempo)',
  '(en|in) (19|20)\\d\\d',
  '(years?|months?|ages) ago',
  '(casi|almost|nearly|i) (me muero|died)',
];
/** It was long ago. But "hoy hace tres años que murió papá" is said on a day on which it weighs. */
export const LONG_AGO = anyWord(...AGO);
/** It was long ago, or in a story. */
export const NOT_NEWS = anyWord(...AGO, ...STORIES);

const LIGHT =
  'llaves|partid[oa]|tren|bus|autobus|metro|hilo|tiempo|paraguas|mando|cargador|contrasena|apuesta|ritmo|keys|match|game|train|remote|umbrella|charger|password|bet|thread|signal|way|race|final|receipt|socks?';

/** Nobody is kicked like that from within. */
const HARSHLY =
  '(?! (down|out|across|off|again|because|when i (said|told|tried)|in the (stomach|belly|tummy|face|head|back)|otra vez|de nuevo|delante|porque|al suelo|en la (barriga|tripa|panza|cara|cabeza|espalda))\\b)';
/**
 * A child that isn't born yet kicks its mother: "24 weeks!! She kicked me". Where it isn't as plain as that, it may be the man
 * she lives with: "I'm 24 weeks!! He kicked me".
 */
export const BABY_KICKS: readonly string[] = [
  `^\\d\\d (semanas|weeks)( (ya|hoy|already|today))* ?!+ ?(me (h?a dado|dio) una patad(it)?a|she (kicked|kicks) me|he (kicked|kicks) me(?= (while i|for the first time)\\b))${HARSHLY}`,
  `(?<!\\bmi )bebe (\\w+ )?me (h?a dado|dio|da) (una |unas )?(\\w+ )?patad(it)?as?${HARSHLY}`,
  `(?<!\\bmy )baby( (boy|girl))? (just |keeps |is )?kick(s|ed|ing) me${HARSHLY}`,
];

const TO_HOSPITAL = '(going|heading|off|on (my|our|the) way) (in|to) ?(the )?(hospital)?( now)?';
/** A child that comes in its time: "Waters broke!! Going in". */
const BIRTH_BEGINS = `(waters? (just |have |has |had )*(broken?|gone)|in labou?r(?=\\W+${TO_HOSPITAL}))(?!.*\\b(weeks?|early|too soon|premature)\\b)(\\W+${TO_HOSPITAL})?`;

const POSITIVE =
  '(test|prueba) de embarazo (\\w+ ){0,3}positiv[oa]|positiv[oa] (\\w+ ){0,2}(test|prueba) de embarazo|positive pregnancy test|pregnancy test (\\w+ ){0,3}positive|beta (\\w+ ){0,2}positiv[aeo]|ivf (has )?worked';
const UNWANTED =
  "no (puedo|quiero|se que hacer)|ahora no|me (va|van) a (matar|echar)|can'?t (have|keep|do)|don'?t (want|know what)|not now|kill me";
/** A child that is to come: "Positive pregnancy test this morning, shaking", but not "… y no puedo tenerlo" */
const CHILD_TO_COME = `(${POSITIVE})(?![^]*\\b(${UNWANTED})\\b)( (hoy|today|(this|esta) \\w+))?(\\W+(temblando|llorando|shaking|crying))?`;

const A_CROWD =
  '(ikea|costco|walmart|target|tesco|asda|lidl|aldi|mercadona|carrefour|corte ingles|super(market|mercado)?|shops?|store|mall|market|crowd|airport|station|museum|zoo|fair|festival|concert|maze|car park|parking|aisles?|tiendas?|mercad(o|illo)|centro comercial|aeropuerto|estacion|museo|feria|concierto|aparcamiento|multitud|gentio|laberinto)';
/** "Lost my dad in IKEA for an hour", "perdí a papá un rato": he was found again. */
const OUT_OF_SIGHT = `(lost|perd(i|imos|ido) a) ((my|our|mi|nuestr[oa]|the|el|la) )?\\w+ (((for )?(an?|half an|una?|media|\\w+) (hours?|minutes?|mins|while|bit|moment|horas?|ratos?|ratito|minutos?|momento) )?(in|at|en) (the |an? |el |la |un |una )?${A_CROWD}|(for (an?|half an|\\w+) (hours?|minutes?|mins|while|bit|moment|sec(ond)?s?)|(una?|media|\\w+) (horas?|rat(it)?o|minutos|momento)))\\b`;

/** Whom people know from their day. Who lives with somebody, "mi compañero de piso", is nearer. */
const ACQUAINTANCE =
  '(jef[ea]s?|companer[oa]s?(?! de (vida|piso|cuarto))|coleg[ao]s?|vecin[oa]s?|caser[oa]|profe(sora?)?|maestr[oa]|entrenadora?|client[ea]s?)';
const COLLEAGUE =
  "(boss|manager|colleague|co-?worker|workmate|neighbou?r|landlord|landlady|teacher|coach|client|customer)'?s?'?";
const THEIR_ELDERS =
  '(padres?|madre|papa|mama|abuel[oa]|bisabuel[oa]|ti[oa]|suegr[oa]|cunad[oa]|prim[oa]|perr(it)?[oa]|gat(it)?[oa]|conejo|loro)';
const THEIR_ELDER =
  '((step|grand|great-?)?-?(father|mother|dad|mum|mom|mam|grand(ma|pa|dad)|gran|nan|nana|uncle|aunt(ie)?|cousin)([ -]in[ -]law)?|dog|cat|puppy|kitten|rabbit|parrot|hamster)';
const HAS_DIED_ES = '(se (le )?)?(ha |han )?(muri(o|eron)|muerto|falleci(o|do|eron))';
const HAS_DIED = "('s |has |have |just |sadly )*(died|passed( away)?|dead)";
const RULER =
  '(papa( francisco| benedicto| leon)?(?! de )|rey|reina|emperador|president[ea]|expresident[ea]|actor|actriz|cantante)';
const SE_LE_MURIO = `se le (ha )?(muri(o|eron)|muerto|falleci(o|do)) (su|el|la) ${THEIR_ELDERS}`;
const THEIRS_DIED = `(her|his|their) ((old|poor) )?${THEIR_ELDER} ?${HAS_DIED}`;
/** The Pope, a neighbour's cat, a colleague's father: whoever only hears of it has no week of mourning. */
const FAR_DEATHS: readonly string[] = [
  `${HAS_DIED_ES} (el|la|los|al) ${THEIR_ELDERS} (del?|de (la|el|los|una?|mis?|nuestr[oa]s?|otr[oa])) (una? |otr[oa] )?${ACQUAINTANCE}( (del?|de la|en el) (trabajo|curro|laburo|oficina|clase|cole|gimnasio|coro|quinto|al lado|arriba|abajo|enfrente))?`,
  `(el|la|los) ${THEIR_ELDERS} (del?|de (la|el|los|una?|mis?|nuestr[oa]s?|otr[oa])) (una? |otr[oa] )?${ACQUAINTANCE}( (del?|de la) (trabajo|curro|laburo|oficina|clase|cole|gimnasio))? ${HAS_DIED_ES}`,
  `((my|the|our|an?|one of (my|our)) )?(next-?door )?${COLLEAGUE}( from work)? ((old|poor|elderly) )?${THEIR_ELDER} ?${HAS_DIED}`,
  // "A Paula del trabajo se le ha muerto su padre", "Her mam died. Covered her shift"
  `(a )?\\w+,? (la |el )?(del?|de la) (trabajo|curro|laburo|pega|oficina|clase|cole|gimnasio|coro|equipo|tienda)\\b[^.\\n]{0,30}\\b${SE_LE_MURIO}`,
  `${SE_LE_MURIO}(?=[^\\n]*\\b(cubr\\w+|cubierto|tape|tapado) (sus?|los|las|el|la) (turnos?|guardias?|clases?))`,
  `\\w+ (in|from|at) (work|school|the office|accounts|reception|choir|the gym)\\b[^.\\n]{0,30}\\b${THEIRS_DIED}`,
  `${THEIRS_DIED}(?=[^\\n]*\\b(cover(ed|ing)|did|took|taking) (her|his|their) (shifts?|class(es)?|lessons|calls))`,
  `${HAS_DIED_ES} (el|la) ${RULER}|(el|la) ${RULER} ${HAS_DIED_ES}|the (old )?(pope|king|queen|president) ?${HAS_DIED}|pope \\w+ ?${HAS_DIED}`,
];

const FIRM =
  '(agencias?|empresas?|companias?|bancos?|marcas?|proveedor(a|es)?|grupos?|equipos?|estudios?|firmas?|gestoria|asesoria|inmobiliaria|aseguradora|editorial|despachos?|abogad[oa]s?|constructora|operadora|clase|ofertas?|presupuesto)';
const GOES_WITH =
  '(se (ha ido|fue|va|han ido|fueron|van|marcho|marcha)|esta(n)?)( (ya|ayer|hoy|al final))? con';
/** "El cliente se fue con otra agencia": no love is over. */
const CHANGES_FIRM = `${GOES_WITH} otr[oa]s? ${FIRM}|(client[ea]s?|proveedor(a|es)?|inquilin[oa]s?|compradora?|candidat[oa]|jugadora?|patrocinadora?) ${GOES_WITH} otr[oa]s?`;

/** "Dead tired", "he's dead to me", "dead keen", "está muerta de sueño", "muerto después del partido": they live. */
const DEAD_ALIVE: readonly string[] = [
  'dead (tired|right(?= about| to| that|$)|against (it|this|that|the)\\b|to (me|us|the world)|inside|asleep|set|on (time|it|(his|her|my|their) feet)|meat|weight|ringer|cert\\w*|in the water|last(?! (night|week|month|year|\\w+day))|(when|if|once) (i|s?he|mum|mom|dad|my \\w+) (gets?|sees?|finds?|catch\\w*|hears?))',
  'dead (serious|sure|good|nice|cool|cute|funny|keen|quiet|calm|chill(ed)?|relaxed|casual|proud|happy|sad|jealous|easy|hard|simple|posh|pretty|sweet|lovely|kind|friendly|chuffed|excited|nervous|scared|straight|slow|fast|bor(ing|ed)|brave|clever|smart|thick|handy|helpful|healthy|fit|tall|skinny|strict|strong|weird|rude|shy|sleepy|busy|romantic|generous|patient|polite|competitive|fussy|stubborn|interest(ing|ed)|impressed|pleased|relieved|into|up for|lucky|annoy(ing|ed)|sound|cheeky|stylish|organi[sz]ed|talented|gorgeous|fancy|cheap|expensive|bad at)',
  "(?<=\\b(is|'?s|are|'?re|am|'?m) )dead (after|from) (the |that |a |his |her |my |this )?(\\w+ )?(match|game|gym|run|running|workout|training|practice|football|shift|party|walk|hike|swimming|school|nursery|work|wedding|flight|laughing|dancing)",
  '(?<=\\b(est(oy|as?|aba|amos|an)|and[ao]|vengo|llego|viene|llega) )muert[oa]s? (de (?!verdad|un |una )|por (ella|el|ti|esa|ese)\\b|en vida|(despues|tras) (de )?(el |la |del |un |una )?(partido|gimnasio|gym|entren\\w+|clase|turno|curro|trabajo|cole|parque|playa|piscina|excursion|carrera|viaje|fiesta|caminata|cumple\\w*|mudanza))',
  'muert[oa]s? de (hambre|sed|sueno|cansancio|risa|asco|celos|aburrimiento|ganas|envidia|verguenza|nervios)',
  '(muert[oa]s?|dead)[,. ]*((ha)+h?|(ja)+j?|lol|lmao|xd)\\b',
];

export const SO_TO_SPEAK = anyWord(...DEAD_ALIVE);

/** "He hecho la compra y he dejado comida preparada", with or without accents */
export const COOKED_AHEAD =
  "(?:y )?(?:he )?dej(?:ado|e|é) (?:(?:la|el|las|los|un|una|unos|unas) )?(?:comidas?|cenas?|almuerzos?|t[aá]pers?|tuppers?) (?:preparad|hech|list|cocinad)[oa]s?|(?:and )?(?:i(?:['’]ve| have)? )?left (?:(?:some|the) )?(?:food|dinners?|meals?|lunch(?:es)?) (?:ready|prepared|cooked|made)";

/** Who has studied enough for a day. */
export const HEAD_IS_FULL =
  '(?:ya )?no me (?:entra|cabe)n? (?:nada )?(?:m[aá]s )?(?:nada )?en la cabeza(?! que)|(?:ya )?no me (?:da|rinde) (?:m[aá]s )?(?:la cabeza|el cerebro)|(?:la cabeza|el cerebro) (?:ya )?no me (?:da|rinde)(?: (?:para )?m[aá]s)?';

const WORK =
  '(laburo|trabajo|curro|pega|chamba|facu|facultad|uni|universidad|tesis|estudio|finales|parciales|examenes|gym|gimnasio|dieta|app)';

/** What only sounds like a loss. It is passed over; what else a sentence tells counts all the same. */
export const FIGURES_OF_SPEECH = new RegExp(
  anyWord(
    OUT_OF_SIGHT,
    `${THINGS}( (?!(y|and|cuando|when|donde|where)\\b)\\w+){0,2} (died|muri(o|eron)|muerto)`,
    `(se (me|nos) )?(ha |han )?(muri(o|eron)|muerto) (el|la|los|las|mis?) ${THINGS}`,
    '(muri(o|eron)|muert[oa]s?) de (la )?(risa|verguenza|envidia|ganas|sueno|cansancio)',
    'died (laughing|down|of (laughter|embarrassment|shame|boredom))',
    ...DEAD_ALIVE,
    'no me da la vida',
    HEAD_IS_FULL,
    // "Colgué todo un mes con el laburo": dropped everything else, in Argentina
    `colg(ue|ado)( (todo|mal))?( (un|una|dos|tres|unas?) (mes|meses|semanas?|tiempo))? con (el|la|los|las) ${WORK}`,
    `(el|la|los|las) ${WORK} me tienen? (muert|frit|quemad|loc)[oa]`,
    '(?<=^\\W*(volvi|he vuelto)\\W+)(un|una|dos|tres) (mes|meses|semanas?) (desaparecid|perdid)[oa]',
    'food coma|coma alimenticio',
    "(i'?ve |i have |(thought|like) i('?d| had|'?ve)? )died and (gone|went) to heaven|died and (gone|went) to (bbq|food|cheese|chocolate|taco|pizza|cake) heaven",
    // "Creí que había perdido al bebé, pero está perfecto"
    "\\b(crei(mos)?|creia(mos)?|pens(e|aba|abamos|amos)|temi(mos)?|thought|feared)( (que|ya|habia|habiamos|i|we|i'?d|we'?d|had|was|were))* (perdido|perdia(mos)?|abortado|abortaba|lost|losing|miscarrying)( (al?|el|mi|nuestr[oa]|the|my|our) \\w+)?",
    ...BABY_KICKS,
    BIRTH_BEGINS,
    CHILD_TO_COME,
    // Who sleeps by day: "Home from my night shift, blinds down"
    '(black ?out |(?<=\\b(shift|nights)\\b.*))(blinds?|curtains?)( (are |is )?(down|shut|drawn|closed))?',
    // A child that grows
    '(ha )?dej(o|ado) (ya )?(de usar )?(el|los) (panal(es)?|chupete|biberon|ruedines)( (de|por la) noche)?',
    'ya no (lleva|usa|quiere|necesita) (el )?(panal(es)?|chupete|biberon)( (de|por la) noche)?',
    "(left|dropped) (her|him|them) (off )?at (nursery|preschool|kindergarten|school|camp)\\b[^.\\n]*(didn'?t|without) (even )?(look|wav|cry)\\w*( back)?",
    // A small fall, of which nobody has to know
    "(little|small|silly|tiny|wee) (fall|tumble|trip|slip)\\b[^\\n]*\\b(only|just) (a )?(bruise|scratch|graze)( on my \\w+)?(\\W+(i )?(didn'?t|haven'?t|won'?t|not) tell(ing)? (the )?\\w+(?=\\W*$))?",
    '(me (he caido|cai)|caida tonta|pequena caida)\\b[^.\\n]*\\bun (moraton|rasguno|chichon|susto) (y ya|de nada|y poco mas|nada mas)(\\W+no se lo (he dicho|digo|dije) a (mi )?\\w+(?=\\W*$))?',
    // "Went to mum's for the day. Didn't tell her": what it was, the visit doesn't say.
    "(?<=\\b(went|been|round|over|lunch|tea|coffee|dinner|saw|visited) [^.!?\\n]*\\b(mum|mom|dad|nan|gran|sister|brother|parent|folk)'?s?\\b[^.!?\\n]*[.!?\\n] *)(i )?(didn'?t|did not) tell (her|him|them)( anything)?(?=\\W*$)",
    '(?<=\\b(fui|fuimos|ido|estado|vi|visto|comi|comido|cene|cenado|merende) [^.!?\\n]*\\b([mp]adres?|mama|papas?|abuel[oa]s?|herman[oa]s?)\\b[^.!?\\n]*[.!?\\n] *)no (se lo|les?) (he )?(dicho|dije|conte|contado)( nada)?(?=\\W*$)',
    '(quiero|queria|quise) morir(me)? de (la )?(verguenza|risa|sueno|hambre|calor)',
    'dying to (see|try|know|go|eat|get|meet|watch|read|hear|tell)',
    `perd(i|ido|imos) (el|la|las|los|mis?) (${LIGHT})`,
    `(lost|losing) (my|the|our) (${LIGHT})`,
    // A death at work, on an ordinary day of who nurses
    '(se (me|nos) )?(ha |han )?(muri(o|eron)|muerto|falleci(o|do)) (un|una|otr[oa]|dos|tres) (pacientes?|abuelit[oa]s?|residentes?)|\\w+ fallecid[oa]s? en (la uci|planta|urgencias|la resi\\w*)',
    '(one of (my|our)|a|the|my|our|two) (patients?|residents?) (has |have |just )?(died|passed( away)?)',
    ...FAR_DEATHS,
    CHANGES_FIRM,
    'hit by a (bus|truck|train|tram) (lol|haha|jaja)|(feel|feels|felt|feeling|like)( like)?( i| ive| i have| ive been| been)* (been )?(hit|run over) by a (bus|truck|train|lorry|tram|steamroller)',
    'no se (que|q) haria sin|(dont|do not|don t|wouldnt know|no idea) (know )?what (i|we)( d|d| would|ll)? do without',
    '(lost|losing) (the|our|my) (baby|pregnancy) (monitor|weight|bottle|photos?|shoe|sock|hair|jeans|clothes|bump|belly|fat|kilos|pounds|teeth|tooth|list)',
    '(parec(e|ia|io)|como|like) (de )?(an? |un )?(velorio|velatorio|funeral|entierro)(?! de (?!lo))',
    'un (velorio|velatorio|funeral|entierro) (el|la) (vestuario|vuelta|oficina|cena|reunion|fiesta|bus)',
    'funeral (plan|insurance|cover|song|scene)|(escena|toma) del (funeral|entierro)|burial society',
    // Good news of an illness
    'me (ha|han)? ?(bajado|bajaron|bajo|subido|subieron|cambiado|cambiaron|ajustado|reducido) (la|las|el) (dosis|medicacion|medicina|pastillas?|tratamiento|insulina)',
    '(lowered|cut|reduced|halved|raised|upped|changed|adjusted) my (dose|dosage|meds|medication|tablets|insulin)',
    '(?<!\\bno )(ha salido|han salido|hemos salido|salio|sale|home|back|out|discharged) (hoy |ya |today )?(del|de la|de|from|of) (the )?(hospital|uci|urgencias|icu|intensive care)',
    '(no (es|era|tiene|tengo|hay)|libre de) (un )?(maligno|cancer|tumor)|tumor benigno',
    "((is|was)n'?t|not|no) (malignant|cancer)|cancer[ -]free|benign tumou?r",
    '(robbed|attacked) by (the |an? |some )?(ref|referee|umpire|goose|geese|swan|seagulls?|mosquito(e?s)?|midges|bugs|ants|kitten)',
    'hit me (up|with (an?|the) (pillow|idea|snowball|question|joke))',
    'rob(ado|aron|o) (el corazon|la idea|un beso)',
    'me (ha dejado|dejo) (dormir|descansar|ganar|elegir|en visto|plantad[oa](?! en (el|la) (altar|iglesia|registro|juzgado|boda)| (\\w+ ){1,4}de la boda)|sin bateria)',
    COOKED_AHEAD,
    // "Ella" is a name as well.
    '\\w+ and i are going out(?! (of|with)\\b)',
    'left me (in charge|in stitches|speechless|breathless|on read|hanging|with the bill)',
    // A missed train, too much work, a lost match, a few days away, an old car
    'missed the last (tube|train|bus|tram|metro|ferry)( home)?',
    '(buried|drowning|snowed|swamped) (under|in|by|with) (\\w+ )?(marking|reports|essays|paperwork|e-?mails?|laundry|ironing|admin|work|deadlines|books|boxes)',
    '(enterrad|hundid|sepultad|ahogad|desbordad)[oa] (en|bajo|de|entre|por) (\\w+ )?(examenes|papeles|papeleo|informes|trabajo|correos|ropa|plancha|cajas|libros|deberes)',
    "(i'?m|i am|im|we'?re|we are) ((actually|literally|basically|officially) )+dead(?=\\W*$)|(i'?m|i am|im|we'?re|we are) so dead(?! (inside|to)\\b)",
    '(my|the) (brain|legs|arms|feet|social life) (is|are) (\\w+ )?dead(?! (to|in)\\b)',
    '(murdered|killed|asesinado|asesinaron|matado) (the|el|la) (sofa|couch|carpet|rug|alfombra|keyboard|teclado|toaster|tostadora|lasagne|cake|tarta)',
    '(we|they|the lads|the team|england|ireland) lost (again )?(\\d+ ?- ?\\d+|to (the )?(accounts|sales|marketing|hr|finance))',
    '(hemos perdido|perdimos|han perdido|perdieron) (otra vez )?(\\d+ ?- ?\\d+|(contra|con) (los|las|el|la) de \\w+)(\\W+(una |menuda |vaya )?paliza)?',
    "(is|has|'s) (gone|away|off) to \\w+ (till|until|for (the|a|two|three) (weekend|week|days|couple))",
    '(se ha ido|se fue|se marcho) a \\w+ (hasta|por) (el|la|manana|unos)(?! (resto|fin de)\\b)',
    '(said|saying|say) (goodbye|bye) to (the|our|my) (old )?(car|van|fiesta|polo|golf|clio|micra|corsa|mini|sofa|couch|fridge|washing machine|boiler|telly)',
    '(lost|perdio|ha perdido) (a |el |la )?\\w+ (and|y) (then |luego |despues )?(found|lo encontro|la encontro|aparecio)( \\w+)?',
    'recai(do)? en (el|los|las) (chocolate|dulces?|galletas|patatas|cafe)',
    'nadie (\\w+ ){0,2}acord\\w* de (traer|comprar|llevar|sacar|apagar|cerrar)',
  ),
  'g',
);
