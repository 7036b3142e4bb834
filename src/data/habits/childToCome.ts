import { anyWord } from '#/core/text';

const BABY = "(bebes?|guaguas?|baby('?s)?|babies)";
/** What one needs that is here: "Comprar leche para el bebé" */
const NEEDS =
  'panal|leche|formula|potito|papilla|comida|toallita|medic|jarabe|gotas|suero|vitamin|termometro|nappies|diaper|milk|food|wipes|drops|calpol|thermometer';

/** "12 week scan", "Eco (sem 20)", but not "Semana 12 del curso", "Scan documents this week" */
const WEEK = '(\\d+[ -]?(weeks?|wks?|semanas?|sem)|(weeks?|wk|semanas?|sem)\\.? \\d+)';
const SCAN = '(scan|ultra ?sound|eco(grafia)?|ultrasonido|sono(gram)?)';
/** Who works there, or visits a friend, goes on: "Turno en maternidad", "Visitar a Ana en la maternidad" */
const ELSEWHERE =
  '(turno|guardia|practicas|suplencia|contrato|baja|permiso|prestacion|shift|rota|cover|interview|placement|leave|pay|allowance)';
const WHERE_BORN = `(?<!${ELSEWHERE}.*|\\b(en|in|at) ((la|the) )?)(maternidad|maternity|paritorio|(labou?r|delivery) (ward|unit|suite|room))(?!.*\\b${ELSEWHERE}\\b)`;
/** But not "Birth certificate", "date of birth" */
const BIRTH =
  '(?<!(date|place|year|country|time) of )(child ?)?birth(ing)?(?! (certificate|chart|date|control|name|place|sign|mother|father|parents|rate|year|month))';

/** "Become parents", but not "Be a better mum" */
const WISHES = [
  '(be|become|becoming) (a )?(parents?|mum|mom|mother|dad|father)(?= ?$| (by|this|next|in|before)\\b)|(get|getting|fall) pregnant|(have|having) (a|another|our (first )?|one more) ?(baby|child|kid)(?= ?$| (by|this|next|in|before)\\b)|(start|grow) (a|our|the) family(?= ?$| (by|this|next|in|before)\\b)|conceive',
  '(ser|convertir(nos|me) en) (padres|madres?|mamas?|papas?|padre)(?= ?$| (antes|este|el|en)\\b)|quedar(me|nos)? embarazad[oa]s?|tener (un|otro|nuestro( primer)?) (hij[oa]|bebe)(?= ?$| (antes|este|el|en|con)\\b)|(formar|agrandar|ampliar) (una |la )?familia(?= ?$| )|concebir',
];
export const WISHES_FOR_A_CHILD = anyWord(...WISHES);

/**
 * What is taken, bought, learned and prepared for a child to come, in the names of habits, goals and appointments. After a
 * miscarriage none of it may ring, and on any other hard day it can wait. A midwife is still seen then. In folded text.
 */
export const FOR_A_CHILD = anyWord(
  ...WISHES,
  // What a body needs for it, and what parents learn
  '(antojos|nauseas) (y|e) (nauseas|antojos)|nauseas (matutinas|del embarazo)|(cravings|nausea) (and|&) (nausea|cravings)|morning sickness|pregnancy cravings',
  'folic|folico|prenatal(es)?|antenatal|pregnan(t|cy)|embaraz(os?|ad[oa]s?)|gestantes?|gestacion(al)?|test de ovulacion|ovulation (test|kit|strip)s?|raspberry leaf|hoja de frambuesa',
  `(pre)?partos?|hipnoparto|masaje perineal|perineal massage|doula|${BIRTH}|hypno-?birth\\w*|lamaze|(prepare for|pack) labou?r|labou?r (prep\\w*|bag|class)`,
  // In Ireland the NCT is also what a car has to pass.
  'nct (class\\w*|course|group|antenatal|meet\\w*|coffee|weekend|friends|mums)|(mum|mom|mama|dad|parent)s?[ -]to[ -]be|futur[oa]s? (mam|pap|madre|padre)\\w*|(madres?|padres?) primeriz[oa]s?|(first[ -]time|expectant) (mum|mom|dad|parent)s?|new (mum|mom|dad|parent)s? (class|group|course)|parentcraft|what to expect(?= ?$| when)',
  // Looks at it, and at where it will be born
  `${WEEK}\\W+${SCAN}|${SCAN}\\W+((at|de|de las?|la) )?${WEEK}|(midwife|matrona|monitor\\w*)\\W+${WEEK}|${WEEK} (midwife|matrona)`,
  `(anomaly|dating|nuchal|anatomy|growth|gender|reassurance|baby|bump|f(o)?etal|[45]d|first|primera) ${SCAN}|${SCAN} ([345]d|morfologica|fetal|obstetrica|de crecimiento|del? (la |el )?${BABY})`,
  "(cribado|screening|analitica|bloods?|eco(grafia)?) (del? )?(primer|segundo|tercer) trimestre|(first|second|third) trimester|triple screening|translucencia nucal|amnio(centesis)?|nipt|harmony test|o'?sullivan (test|glucosa)|test (de )?o'?sullivan|(escuchar|oir) (el|su) latido",
  WHERE_BORN,
  'salgo de cuentas|salida de cuentas|^((my|our|the) )?due date(?=\\W*$)|baby( is)? due',
  // Its heart is listened to: all that stands there
  '^(monitores|correas|monitoreo|monitorizacion|registro cardiotocografico)( fetal(es)?)?(?= ?$| \\d)|^(ctg|nst|non-?stress test|fetal monitoring)(?= ?$| \\d)',
  // The belly
  '(baby )?bump|patad(it)?as|(count )?kicks|kick count\\w*|(fotos?|crema|aceite) ((de|para) )?(la )?(barriga|tripa|panza|pancita|guatita)|(anti ?-?)?estrias|(stretch ?marks?|belly|bump) (cream|oil|butter)|stretch ?marks?',
  '(habl|le|cant|escrib)\\w* (al|a la|con (el|la)) (bebe|guagua|guatita|panza|pancita|barriga|tripa)|(talk|read|sing|write) to (the |my |our )?(baby|belly)',
  'maternity (jeans|bras?|clothes|dress\\w*|leggings|tops?|wear|(photo ?)?shoot|photos?)|(ropa|pantalon\\w*|sujetador|vestido) premama|gender (reveal|party)|(fiesta de )?revelacion (de|del) (sexo|genero)|fiesta de revelacion',
  // Its things, and its room. A nursery is also where an elder child goes.
  '(mini|practi)?cunas?|cochecitos?|ca(rr|r)[ie]olas?|canastillas?|ajuar|(el|un|comprar|montar|ver|elegir|mirar|buscar) moises|carritos?(?! de)|porta ?-?(bebes?|enfant)|mudador(es)?|cambiador de bebe|cribs?(?! notes)|cots?(?! death)|carry ?-?cots?|prams?|pushchairs?|strollers?|bugg(y|ies)|bassinets?|moses baskets?|layette|onesies?|tejer ((la|una?) )?(mant|cobij|chambr|chaquet|gorr)it[oa]s?|car ?seats? for (the |our )?baby|changing tables?|(baby|infant) (carriers?|slings?|car seats?|registry)',
  'hospital bag|(bolso|bolsa|maleta|bolson) (del? |para )?((el|la) )?(hospital|clinica|maternidad|sanatorio|parto)|ropita|travel system(?! adapt)',
  '(curso|grupo|taller|charla|clase)s? ((de|sobre) )?(lactancia|porteo)|breast ?-?feeding (class(es)?|workshop|course|talk|group)',
  'nursery (wallpaper|furniture|decor\\w*|curtains)|(paint|finish|decorat\\w+|furnish|plan|set up|build|do up) (the |our )?nursery|^(the )?nursery($| (savings|fund|ready|furniture|decor\\w*|paint\\w*|ideas|done))|nursery shopping|baby ?showers?|baby ?moon|godh? bharai|seemantham|valaikaap+u|christening gown|(traje|faldon) de bautizo',
  '(elegir|buscar|pensar|decidir|escoger) (en )?(el |un |los |mas )?nombres?($| (con|entre|para (el |la |nuestr[oa] )?(bebe|nin[oa]|guagua|peque)))|(choose|pick|decide on|think of) (a |the |some )?names?($| with)|ropita (de|del|para) (el )?(bebe|guagua)|(tell|contar\\w*) .*(about (the|our) baby|lo del (bebe|embarazo))',
  "nombres de (nin|chic)[oa]s?|lista de nombres(?= ?$)|(girl|boy)s?(’s|'s)? names|shortlist names",
  `(ropa|ropita|lista de nombres|lista nombres|cuarto|habitacion|pieza|nombres?|cosas|libro|carritos?|coches?|sillas?|sillitas?|catre|huevito|ajuar|banera|banito) (del (coche|auto|carro) )?((del?|(de|para)( el| la)?) )?${BABY}`,
  `${BABY} (clothes|names?|room|things|book|list|fund|budget|car seat)`,
  `(comprar|ver|mirar|pedir|encargar|buscar|preparar|montar|tejer|buy|order|get|look at|build|knit)(?! (\\w+ )*(${NEEDS}))( \\w+){1,4} (para|for) ((el|la|nuestr[oa]|the|our|my) )?${BABY}`,
  `(ahorrar|pintar|elegir|save|saving|paint|choose) .*${BABY}`,
);

/** What only somebody buys who has a baby, or expects one. Where no child is known, it was for the one to come. */
export const FOR_A_BABY = anyWord(
  // "Buy baby spinach"
  `panal(es)?|toallitas|biberon(es)?|mamaderas?|mamilas?|chupetes?|chupones|sacaleches|leche de formula|bodies|patucos|primera puesta|matronatacion|(?<!(espinacas?|zanahorias?|patatas?|mazorcas?) )${BABY}(?! (spinach|carrots?|potato\\w*|corn|leaf|leaves|tomato\\w*|kale|powder|steps))`,
  '(cojin|sujetador) de (lactancia|porteo)|lista de nacimiento|maxi ?-?cosi|cambiador|(buscar|visitar|mirar|elegir) (una )?guarderias?|(elegir|buscar) (padrin|madrin)\\w+(?!.* boda)',
  'breast ?feeding pillow|nursing (bra|pillow)|changing (mat|bag)|(look at|visit|choose|find) (a )?(nurser(y|ies)|daycares?)|(choose|pick|ask) (the )?god(parents?|mother|father)',
  'nappies|nappy|diapers?|baby wipes|(baby )?bottle steriliser|dummies|pacifiers?|breast ?pump|infant formula|baby ?gro(w)?s?|sleepsuits?|muslins?',
);

/** What friends and sisters give to a child to come: "Emma’s baby shower", "Finish the baby blanket", "Comprar cuna para Ana" */
export const GIVEN_TO_BABY = anyWord(
  `baby ?showers?|${BABY} (blanket|shawl|cardigan|booties|hat|gift|present|card)|(gift|present|card|knit\\w*|crochet\\w*|sew\\w*)\\b.* ${BABY}`,
  `(regal(o|ito)|detalle|tejer|tejid[oa]|ganchillo|coser|bordar)\\b.* ${BABY}|(mant|cobij|frazad|chambr|chaquet|gorr)(a|ita)s? (del?|para) ((el|la|su) )?${BABY}`,
  '(cunas?|moises|cochecito|canastilla|ropita|cots?|cribs?|prams?|bassinets?|moses basket|mantita) (de|para|for) (?!(mi|my|our|el|la|the|nuestr[oa])\\b)\\w+',
);

/** What no elder brother or sister needs any more: "Pañales talla 0", "Fotos recién nacida" */
export const FOR_A_NEWBORN = anyWord(
  'recien nacid[oa]s?|panales (de )?(la )?(talla|t) ?[01]|primera puesta|patucos',
  '(newborn|new-?born)s?(?! (ward|unit|lamb|calf|foal))|size [01] (nappies|diapers)|(nappies|diapers) size [01]',
);

/** What a child needs from before it is there: who hopes for one takes it month after month. */
export const VITAMINS_FOR_A_CHILD = anyWord(
  'folic\\w*|(multi)?vitamin\\w* (prenatal(es)?|((del?|para) (el )?)?embarazo)|(?<=^)prenatal(es)?(?= ?$| \\d)',
  '(prenatal|antenatal|pregnancy) (multi)?(vitamins?|pills?|tablets?)|pregnacare|natalben|femibion|elevit|gestagyn|yodocefol',
);

/** The same as a picture: "Semana 14 🤰" */
export const PICTURES_OF_A_CHILD = /🤰|🫄/u;

/** What comes after a child was lost, and is needed: "Grupo de duelo gestacional", "Memory box for our baby" */
export const AFTER_A_LOST_CHILD = anyWord(
  'duelo|perdida|perdid[oa]|legrado|aborto|despues del?|tras|seguimiento|induccion|cesarea|ya no|recuerdos?|cenizas|autopsia|despedida|post?parto|registro civil',
  'loss|lost|grief|bereave\\w*|miscarr\\w*|stillb\\w+|d ?(&|and) ?c|after|follow-?up|early pregnancy unit|no longer|memory|memories|keepsake|ashes|induction|c-section|caesarean|post ?-?mortem|postpartum|post ?-?natal',
);

const LATE_WEEK = '(1[2-9]|[23]\\d|4[0-3])';
const WITH_MIDWIFE =
  '(scan|ultra ?sound|ultrasonido|sonogram|eco(grafia)?|midwife|matrona|monitor\\w*|correas|control|revision|cita|ginecolog[oa]|obstetra|obstetrician|appointment|check ?-?up)';
/**
 * What ends with the birth, as opposed to the pram, the names and the midwife, who still comes then: "Contar patadas", "Clase
 * preparto", "Inducción". In folded text.
 */
export const ONLY_UNTIL_BIRTH = anyWord(
  'patad(it)?as del? (la |el )?(bebe|peque\\w*|nen[ea]|nin[oa])|contar (las )?patad(it)?as|(count )?(baby )?kicks(?= ?$)|count (the )?(baby ?s )?kicks|kick count\\w*|(movimientos|moves|movements?) (del? |of )?(la |el |the |my )?(bebe|baby)|(baby|f(o)?etal) movements?',
  'pre ?-?partos?|(clases?|curso|taller|preparacion) ((de|al|del|para el) )*parto|plan de parto|pelota de parto|hipnoparto|masaje perineal|embaraz(os?|ad[oa]s?)|gestantes?|matronatacion para embarazadas',
  'antenatal|prenatal(es)?|pregnan(t|cy)|birth(ing)? (plan|class|classes|course|ball|prep\\w*)|childbirth class\\w*|hypno-?birth\\w*|lamaze|perineal massage|parentcraft|nct (class\\w*|course)|raspberry leaf|hoja de frambuesa',
  `${WITH_MIDWIFE}\\W+((at|de|de las?|la) )?((weeks?|wk|semanas?|sem)\\.? ${LATE_WEEK}|${LATE_WEEK}[ -]?(weeks?|wks?|semanas?|sem))|${LATE_WEEK}[ -]?(weeks?|wks?|semanas?|sem) ${WITH_MIDWIFE}`,
  // Noted by its bare name it was the child's. That of a hip says so.
  `^((la|mi|the|my|baby|first|last|next|primera|ultima|proxima|anomaly|dating|nuchal|anatomy|growth) )*${SCAN}(?= ?$| ((a las|at) )?\\d)|${SCAN} ([45]d|morfologica|fetal|obstetrica|de crecimiento)|(primer|segundo|tercer|first|second|third) trimest\\w+`,
  '(^|labou?r )induction(?= ?$| (at|of|day|date|hospital|booked)\\b)|^induccion(?= ?$| (del?|al|en|hospital)\\b)|provocar el parto|membrane sweep|stretch and sweep|maniobra de hamilton',
  '^(monitores|monitoreo|monitorizacion|correas|ctg|non-?stress test)( fetal(es)?)?(?= ?$)|f(o)?etal monitoring|(monitoreo|control) fetal|ctg (scan|trace|appointment)|(bolso|bolsa|maleta|bolson) (del? |para )?((el|la) )?(hospital|clinica|maternidad|sanatorio|parto)|hospital bag|labou?r bag',
  'salgo de cuentas|salida de cuentas|fecha (probable|prevista) de parto|^((my|our|the|baby) )*due date(?=\\W*$)|baby( is)? due|(fotos?|photos?|pics?) ((de|of) )?(la |my |the )?(barriga|tripa|panza|bump)|bump (photos?|pics?)',
  '^(cesarea|c-?section|caesarean)( programada)?(?= ?$)|(planned|elective|scheduled) (c-?section|caesarean)',
);
/** What goes on after it: "Vitaminas prenatales", "Revisión tras el parto", "Perder los kilos del embarazo" */
export const ALSO_AFTER_BIRTH = anyWord(
  'vitaminas?|hierro|yodo|acido|folic\\w*|despues|tras|post ?-?(parto|partum|natal)|baja|permiso|prestacion|kilos?|kg|peso|amig\\w+|herman\\w+|prim[oa]|cunada',
  'vitamins?|iron|iodine|acid|pills?|after|follow-?up|leave|pay|allowance|weight|pounds|lbs|friend\\w*|sister|cousin|thank\\w*',
);
