import { anyWord, fold } from '#/core/text';

// What a habit or a goal is about, by the name that somebody gave it, in either language. It tells what nobody should be
// urged to whom it would harm. All is matched with folded text: lower case, without accents.

export type Words = {
  names: RegExp;
  /** The same words, but of something else: "run a bath", "watch football". Only these are passed over. */
  unless: RegExp;
};

const allOf = (...patterns: readonly string[]) => new RegExp(anyWord(...patterns), 'g');
/** What follows, up to the next thing: "ver el fútbol y correr" is two. */
const ON = '\\b((?! (y|and|to|para) )[^,;])*';

/** A name without what its words say of something else: "correr y ver el fútbol" is about running. */
export const meantBy = ({ unless }: Words, name: string): string => fold(name).replace(unless, ' ').trim();

export const speaksOf = (words: Words, name: string): boolean => words.names.test(meantBy(words, name));

/** What is as good as training, though nobody calls it so. */
const YARD_WORK = [
  '(mow|weed|dig)(g?ing)? (over |up )?(the |my )?(lawn|grass|garden|yard|allotment|beds?|borders?|veg\\w*)|gardening|rak(e|ing) (the |up )?leaves|(shovel|clear)(l?ing)? (the )?snow|(chop|split)(t?p?ing)? (the )?(fire)?wood',
  '(cortar|segar) (el |la )?(cesped|hierba)|(cavar|labrar|desbrozar)( (el|la) \\w+)?|(quitar|palear) (la )?nieve|cortar lena|jardineria',
];

/** What runners call it: "Series 8x400", "Tirada larga". "Series" alone may be on the television. */
const RUNS =
  'park ?run|fartlek|rodajes?|tiradas? (largas?|suaves?|\\d+)|series (de )?(\\d+|cuestas)|intervalos|interval training|intervals$|tempo (run|\\d+)|\\d+ ?x ?\\d{3,4} ?m?';

/** What has to be done, or is met for, whether somebody can move or not: "Cena del equipo de pádel", "School run", "Bike repair" */
const AROUND_SPORT = [
  `(anular|(dar(me|nos)? de )?baja|recoger (el |mi )?dorsal|devolver|vender|arreglar|reparar|instalar|animar a|organizar|sell|return|fix|repair|install|cheer|volunteer|organi[sz]e)${ON}`,
  `(llevar|dejar|recoger|take|drop|collect) (la|el|mi|my|the) (bici\\w*|bike)${ON}`,
  `(reunion|cena|comida|charla|acto|fiesta|cumple(anos)?|fin|festival|entrega|junta|gala|examen) (de|del|con)${ON}`,
  `(entrevista|ponencia|presentacion|interview|workshop|conference|webinar|meeting|exam)${ON}`,
  '.*\\b(repair|payroll|interview|induction|inspection|pick-?up|recital|((club|team|squad) (dinner|lunch|party|meeting|social)))\\b.*',
  '(?!.*\\b(after|before|post)\\b).*\\b(meeting|call|party)$',
  'run (payroll|errands|reports?|backups?|updates?|tests?|through|over|by|late)|running late|(school|nursery|airport|supermarket|food|tip|dump) run',
  '(fire|safety|first aid|onboarding|staff|sales|gdpr|compliance|software|leadership|management|media|mandatory|work|potty|toilet|dog|puppy) training|training (day|at work|for work|gdpr)',
  'baile de fin de curso',
];

/** What is learnt in a class or danced on an evening. Alone many of them are food, a drink or a show. */
const DANCES =
  '(salsa|bachata|kizomba|tango|flamenco|ballet|swing|merengue|sevillanas|hip ?hop|samba|zouk|lindy hop|ceilidh)';
/** Where a knock or a fall would harm a child that is carried, or the depth of the sea. */
const ROUGH = [
  '(kick[- ]?)?box(ing|eo)|muay thai|mma|jiu[- ]?jitsu|bjj|judo|karate|taekwondo|tae kwon do|aikido|krav maga|kung fu|capoeira|artes marciales|martial arts',
  'rugby|squash|hockey|paintball|parkour|trampolin\\w*|esqui(ar)?|ski(ing)?|snowboard\\w*|montar a caballo|equitacion|horse ?(back )?riding',
  'buce(o|ar)|submarinismo|scuba( diving)?|diving|(water|wake|kite)[ -]?(ski(ing)?|board(ing)?|surf(ing)?)|esqui acuatico|escalada|escalar|(rock )?climbing|bouldering|rocodromo',
];

/** What has no picture of its own in `kinds.ts`, and moves the body all the same. */
export const MOVES: Words = {
  names: anyWord(
    'entren(o|ar|amiento)s?|ejercicios?|deporte|work(ing)? ?outs?|exercises?|training|sports?|gimnasia',
    'yoga|ashtanga|pilates|tai ?chi|barre|hiit|crossfit|body ?(pump|combat)|spin(ning| class| bike)|peloton|zumba|tabata',
    'aqua ?(gym|fit\\w*|e?robics?|aerobics?|zumba|running|bik(e|ing)|cycling)|aerobics?|cardio|kettlebells?|eliptica|elliptical|turbo trainer|rodillo',
    'flexiones|sentadillas|abdominales|dominadas|zancadas|burpees|(push|pull|press|chin|sit)[ -]?ups|squats|lunges|plank',
    // "Plancha 2 min", but not "Planchar" or "Plancha la ropa"
    'planchas|plancha (\\d+ ?(s|seg\\w*|min\\w*)|abdominal|lateral)|mancuernas|calistenia|cal+isthenics|dumb-?bells?|crunches|abs(?! brakes)',
    '^circuits|boot ?camp|petanca|petanque|(^|lawn |play )bowls',
    'peso muerto|press (de )?banca|dead ?lifts?|bench press|(leg|arm|chest|back) day',
    'tenis|tennis|padel|badminton|golf|futbol|football|soccer|baloncesto|basket(ball)?|netball|voleibol|volleyball',
    'climb(ing)?|senderismo|hik(e|es|ing)|andar|escaleras|stairs',
    'natacion|remo|rowing|row \\d+|surf(ing)?|pati(nar|naje)|skating|ride|comba|(jump|skipping) rope',
    'marat[ho]+n|triat[h]?lon|(hill|bike) sprints|(subir|ir) al monte|\\d+ ?km?',
    '(\\d+|five|six|seven|eight|nine)[- ]a[- ]side|foot(y|ie)|pachang(a|uita)|futbito|fulbito|futsal|cascarita|picadito|pichanga|reta de (fut\\w*|basket\\w*)|handball|balonmano|cricket|lacrosse|baseball|beisbol|softball|rounders|pickle ?ball|fronton|ping[ -]?pong|frisbee|bowling|bolos',
    'snorkel\\w*|kayak\\w*|canoe(ing)?|piraguismo|paddle ?(board(ing)?|surf)|wind ?surf(ing)?|water ?polo|rafting|barranquismo|trekking|trx|hyrox|fitness|body ?(balance|attack|step)',
    `dancing(?! with the stars)|sevillanas|clases? de ${DANCES}|${DANCES} (class(es)?|lessons?|night)`,
    ...ROUGH,
    RUNS,
    ...YARD_WORK,
  ),
  unless: allOf(
    `(watch|ver|mirar|buy|pay|clean|cancel|save|earn|comprar|pagar|limpiar\\w*|cancelar|ahorrar)${ON}`,
    'ganar \\d+ ?km?',
    // Whoever takes a child to football only watches, too.
    `^(book|call|renew|reservar|renovar|llamar)${ON}|(recoger|llevar|acompanar|apuntar) a (?!pase|camin|corr|and)(\\w+ ){1,2}(del?|al?)\\b${ON}`,
    `(pick|collect|drop|take|drive) (?!part)(\\w+ ){1,2}(from|to|at)${ON}`,
    `\\S+ (membership|subscription|fees?|payment|tickets?)|(cuota|entradas?|matricula|inscripcion|recibo)${ON}`,
    'run (a|the|my) (bath|dishwasher|washing|laundry|shop|meeting)|correr las cortinas|lift (my|the) (mood|spirits)',
    '(gym|sports) bag|bolsa del gimnasio|training course|surf the (web|net)',
    ...AROUND_SPORT,
  ),
};

/** What may stand before or behind a sport in the name of an appointment to do it: "Torneo de pádel", "Early morning run 7 am" */
export const BESIDE_SPORT =
  /^(?:\d\w*|partid[oa]|match|game|clases?|class|lesson|sesion|session|torneo|tournament|liga|league|final|semifinal|comp|competition|contest|championships?|competicion|campeonato|gym|wall|ruta|salida|quedada|entren\w+|training|practice|park|side|club|trip|sala|salon|ballroom|line|latin[oa]s?|aqua|acuatica|gold|beach|indoor|outdoor|popular|local|friendly|weekly|early|quick|hot|power|rutina|routine|time|hora|get|hit|subir|por|miles?|piernas?|legs?|brazos?|arms?|core|fuerza|strength|estatica|levantar|lift|pesas|weights|long|media|half|primer[oa]?|first|ir|go|going|do|play|salir|hacer|jugar|al?|to|en|for|de|del|el|la|un|una|the|our|my|mi|nuestr[oa]|weekend|finde|min(?:utos|utes|s)?|hours?|horas?|h|am|pm|km|hoy|today|morning|evening|night|midday|noche|tarde|manana|mediodia|spa|lunes|martes|miercoles|jueves|viernes|sabados?|domingos?|(?:mon|tues|wednes|thurs|fri|satur|sun)day)$/;
/** "Apuntarme a la media maratón", "Sign up for the 10k", but not "Apuntar a Leo a fútbol" */
export const SIGNS_UP =
  /^(?:(?:apuntar|inscribir|anotar|registrar|matricular)(?:me|nos)|inscripcion|inscribirse|(?:sign|signing) (?:me )?up|register|enter|pagar (?:la )?inscripcion|(?:coger|sacar|reservar|comprar) (?:el )?dorsal)(?: (?:al?|en|de|del|para|for|to|in|el|la|los|the))* /;
/** The same of a meal or a drink of one's own: "Tomar un batido", "Eat a proper lunch", but not "Comida de Luna" or "Pack my lunch" */
export const BESIDE_MEAL =
  /^(?:tomar(?:me)?|take|have|having|grab|eat|beber|drink|stay|some|algo|more|mas|an?|of|las|los|at|vasos?|glass(?:es)?|cups?|taza|shake|proper|good|buen[oa]?|bien|san[oa]|healthy|light|liger[oa]|leche|milk|break|m?l|lit(?:ro|re|er)s?)$/;
/** Whatever follows these: "con Ana", "at the club", but not "en casa de Juan", where it is on the television. */
export const WITH_OR_AT =
  /^(?:con|with|w|(?:en|in|at)(?! casa de)|y|e|and|de (?:la|las|los)|vs|contra|against|antes|despues|before|after|up|(?:por|around) (?:el|la|the)) /;
/** Also a cardiologist, a lift to the airport, a fire drill … */
export const NO_SPORT_ALONE = /^(?:training|cardio|ride)$/;
/** … or somebody's homework, unless it is all that is said. */
export const MAYBE_SPORT = /^(?:exercises?|ejercicios?|deportes?|sports?|work ?out|workouts?)$/;

/** The dog has to go out, whatever its owner has caught. */
export const WALKS = anyWord('pase[aoe]\\w*|camin\\w*|andar', 'walk\\w*');

/** What is done lying or sitting, also while a leg heals. */
const AT_REST = 'respir\\w*|breath\\w*|pelvic\\w*|kegels?|rehab\\w*|fisio\\w*|physio\\w*';
export const HEALING = anyWord(AT_REST);
/** What does good even where nobody should be urged to move more. */
export const GENTLE = anyWord(
  'pase[aoe]\\w*|camin\\w*|andar|estir\\w*|movilidad|yoga|pilates|walk\\w*|stretch\\w*|mobility',
  'gardening|jardineria|petanca|petanque|bowls',
  AT_REST,
);
/** What also does good in a healthy pregnancy. */
export const EASY = anyWord(
  'suaves?|gentle|easy|nad(ar|o)|natacion|swim\\w*|aqua\\w*|bail\\w*|danc\\w*|estatica|stationary|pasos|steps',
  'prenatal(es)?|embaraz\\w*|pregnan\\w*|parto',
);
/** Whatever gentle word stands beside it: "HIIT y estirar". */
export const HARD = anyWord('hiit|tabata|crossfit|(hot|power) yoga|bikram|correr|run(ning)?|sprints?');

/** What is done out of doors: not in a storm, nor at 40 °C. */
export const OUTDOORS: Words = {
  names: anyWord(
    'corr(er|iendo|o)|carrera|trot(ar|e)|camin(ar|ata|o)s?|andar|pase(ar|o|os)|pasos|senderismo|bici\\w*|ciclismo|marat[h]?on',
    'run(ning)?|jog(ging)?|walk(s|ing)?|steps|hik(e|es|ing)|cycl(e|ing)|bik(e|ing)|(hill )?sprints|\\d+ ?km?',
    RUNS,
    ...YARD_WORK,
  ),
  unless: allOf(
    '.*\\b(cinta|treadmill|walking pad|estatica|stationary|spin(ning)?|peloton|indoors?|rodillo|turbo trainer|gimnasio|gym|piscina|pool|nadar|natacion|swim\\w*|remo|row(ing)?|en casa|at home)\\b.*',
  ),
};

const PLUNGES = [
  'banos? (de|con) (agua helada|hielo)|inmersion(es)? en (agua fria|hielo)|crioterapia|nadar en agua fria',
  '(ice|cold) (baths?|plunge|tub)|(cold[- ]water|wild|winter|open[- ]water) swim(s|ming)?|cryotherapy|wim hof',
];
const HOT_BATHS = [
  'jacuzzi|hidromasaje|termas|(aguas|banos) termales|banos? (muy )?caliente',
  'hot ?tubs?|whirlpool|(hot|thermal) (springs?|baths?)',
];
const NO_BATHING = `(buy|pay|clean|book|call|build|install|fix|instalar|comprar|pagar|limpiar|reservar|llamar|arreglar)${ON}`;

/** Heat, or cold water, that a heart has to stand up to: not one that is ill, nor for two, nor with a fever or a wound. */
export const HEATS: Words = {
  names: anyWord(
    ...PLUNGES,
    ...HOT_BATHS,
    'saunas?|hammam|banos? (turco|de vapor)|temazcal|steam (rooms?|baths?)|sweat lodge|(hot|bikram) (yoga|pilates)|yoga caliente|bikram',
  ),
  unless: allOf(NO_BATHING),
};
/** In a pregnancy nobody is called there, however well they feel. A match of football may be a child's. */
export const RISKY_FOR_TWO: Words = { names: anyWord(...ROUGH), unless: MOVES.unless };
/** Only an ill heart, or a body that heals, has to fear it. */
export const COLD_SHOWERS: Words = {
  names: anyWord(
    'duchas? (de agua )?(fria|helada)|ducharme con agua fria',
    '(cold|ice|icy)( water)? showers?',
  ),
  unless: allOf(NO_BATHING),
};

/** Where a seizure kills whoever is alone. "Nadar con Ana" is another thing. */
export const RISKY_ALONE: Words = {
  names: anyWord(
    ...PLUNGES,
    ...HOT_BATHS,
    'nad(ar|o)|natacion|piscina|buce(ar|o)|surf(ear)?|escal(ar|ada)|rocodromo|bici(cleta)?|ciclismo',
    'swim(ming)?|pool|scuba|diving|snorkel\\w*|surfing|climb(ing)?|bouldering|bik(e|ing)|cycl(e|ing)',
    'banarme|darme un bano|bano (relajante|de (sales|espuma))|(bubble|relaxing|long|epsom( salts?)?) bath|(have|take|run) a bath',
  ),
  unless: allOf(
    '.*\\b(con (?!agua)|with|clases?|class|lessons?|equipo|team|estatica|exercise|stationary|cycle (day|tracking))\\b.*',
    NO_BATHING,
  ),
};

/** Also what somebody else has to drive now: "Take the truck for an oil change". */
export const DRIVES: Words = {
  names: anyWord(
    'conducir|manejar (a|al|hasta|hacia|por|el (coche|carro|auto))|manejar$|en (coche|carro|auto|moto)|con (el|mi) (coche|carro|auto)|autoescuela',
    '(llevar|bajar|mover|aparcar|estacionar) (el|mi|la) (coche|carro|auto|camioneta|furgo\\w*|moto)|(coche|carro|auto|moto) al (taller|mecanico)',
    'driv(e|ing)|by car|(take|bring|drop|move|park) (the|my) (\\w+ )?(car|truck|van|pick-?up|motorbike)|(car|truck|van) to (the )?(garage|mechanic|shop|dealer)',
    'road ?trip|con (la|una) (furgo\\w*|camioneta|moto)|motorbike ride|ride (the|my) (motorbike|motorcycle)|moped',
  ),
  unless: allOf(
    '(hard|google|flash|thumb|usb|pen|sex|food|blood|shared|one|disk) ?drives?|drive (folder|backup|files?)|copia (en|de) drive',
    // What has a date of its own goes on, whoever takes the car there.
    '.*\\b(itv|mot|licen[cs]es?|permiso|carnet|insurance|seguro)\\b.*',
  ),
};

/** Where hardly anybody walks with somebody else, or with a suitcase. A child is often taken to school on foot. */
const A_DRIVE_AWAY =
  '(aeropuerto|estacion|terminal|tren|ferry|puerto|hospital|clinica|medico|dentista|pediatra|veterinari[oa]|vet|doctors?|dentist|airport|station|terminal|train|ferry|harbou?r|clinic|entren\\w+|futbol|tenis|natacion|judo|ballet|baloncesto|gimnasia|conservatorio|partido|campamento|training|practice|football|soccer|swimming|dance|gymnastics|hockey|rugby|cricket|the game|camp|the match)';

const CARS =
  '(coche|carro|auto|camioneta|furgo\\w*|moto|car|truck|van|motorbike)(?! (seat|keys?|parts?|insurance|toy))';

/** Appointments to which somebody has to be driven, though nothing says so: "Pick up Mom from the airport". */
export const LIFTS: Words = {
  names: anyWord(
    `(llev|recog|acerc|dej|tra|busc)(ar|er)(l[aeo]s?)? (?!l[ao]s? )(\\w+ ){0,5}(del?|al?|en|para) ((la|el|su) )?${A_DRIVE_AWAY}`,
    `(pick(ing)?|pick[- ]?up|collect(ing)?|fetch(ing)?|tak(e|ing)|drop(ping)?|bring(ing)?|get(ting)?) (\\w+ ){1,5}(from|to|off at) (the )?(\\w+ )?${A_DRIVE_AWAY}`,
    `(drop(ping)?( off)?|meet(ing)?) (\\w+ ){1,3}at (the )?(\\w+ )?${A_DRIVE_AWAY}`,
    `${A_DRIVE_AWAY} (run|pick[- ]?up|drop[- ]?off)`,
    `(recoger|buscar|retirar|devolver|entregar|traer|sacar) ((el|mi|la|un) )?${CARS}|(ir|pasar) (a )?por el ${CARS}`,
    `(pick(ing)? up|collect|fetch|get|return|hand back) ((the|my|a) )?(\\w+ )?${CARS}`,
  ),
  unless: allOf(
    '.*\\b(taxi|uber|cabify|cab|en (tren|bus|metro|avion)|by (bus|train|tube)|on foot|andando|a pie|shuttle)\\b.*',
    '(llaves|papeles|keys|papers|tickets?|billetes?|parts?|radio|seat|silla) (del?|for|from) .*',
  ),
};

/** What binds somebody for years. Nobody should put their name to it while an anaesthetic wears off. */
export const SIGNS: Words = {
  names: anyWord(
    'firm(a|ar|amos)|notari[oa]|escrituras?|sign(ing)?|(house|mortgage) closing|closing (on|of) (the|our|my) (house|flat|home|mortgage)|exchange (of )?contracts|notary',
  ),
  unless: allOf(
    '(firma|signing) (de |of )?(libros?|discos?|books?|records?|autografos)|(book|record|album) signing|sign(ing)? (up|in|out|language|for (the )?(parcel|package|delivery))|lengua de signos|(la|una|en (la|una)) firma(?! (de|del)\\b)',
  ),
};

/** What presses a head down, or a belly together. */
export const BENDS: Words = {
  names: anyWord(
    'yoga|pilates|ashtanga|vinyasa|estir\\w+|flexibilidad|stretch\\w*|toe touch\\w*|headstands?|inversiones|jardineria|gardening|petanca|petanque|bowls',
    'weed(ing)?|plantar|cavar|fregar( el)? suelo|(mop|scrub)(p?ing)? (the )?floors?|(move|lift|carry|mover|levantar|cargar) (the |los |las |el )?(furniture|boxes|muebles|cajas|sofa)',
  ),
  unless: allOf(
    '.*\\b(cuello|neck|manos?|hands?|fingers|dedos|silla|chair|respir\\w*|breath\\w*|nidra|(pre|post)natal|(pre|pos)parto|postparto)\\b.*',
    '(wash|buy|comprar)( the)? bowls',
  ),
};

/** What is heavy, whoever else helps. Whose own removal it is has to be there. */
export const LOADS: Words = {
  names: anyWord(
    '(help(ing)?|give) (?!with )(\\w+ ){1,4}(mov(e|ing)( (house|home|out|in|flats?|apartments?))?$|(a hand )?with (the|his|her|their) (move|removal))|help(ing)? with (\\w+ ){0,2}(move|removal)$',
    '(ayud(o|ar)|echar(le)? una mano) (\\w+ ){0,4}(mudanza|mudarse)',
    '(move|moving|lift(ing)?|carry(ing)?|shift(ing)?|haul(ing)?) (\\w+ ){0,3}(furniture|boxes|sofa|couch|wardrobe|fridge|freezer|washing machine|washer|piano|mattress|bed|bricks|gravel|paving|slabs|logs)',
    '(mover|levantar|cargar|subir|bajar) (\\w+ ){0,3}(muebles?|cajas|sofa|armario|nevera|refri(gerador)?|heladera|lavadora|lavarropas|piano|colchon|cama|ladrillos|sacos|lena)',
  ),
  unless: allOf(`(buy|book|call|hire|pay|comprar|reservar|llamar|contratar|pagar)${ON}`),
};

/** Also the names of people, dogs and flowers: "Margaritas with the girls", but not "Llamar a Margarita" or "Walk Whisky" */
const ALSO_NAMES =
  'margaritas?|mimosas?|whiske?y|bourbon|tequilas?|vodkas?|mezcal(es)?|prosecco|ciders?|guinness|ipas?|lagers?|sidras?|ron|cava|pulques?|palomas|terremotos';
/** Where hardly anybody drinks water. */
export const DRINKS_OUT: Words = {
  names: anyWord(
    'pints?|beers?|drinks|cocktails?|wines?|happy hour|(pub|bar) crawl|(brewery|winery|distillery|vineyard|whiske?y|gin|rum|tequila) (tour|tasting|trip|visit)|(the|down|to|at) pub|pub (night|with)|beer ?garden|(boozy|bottomless) brunch',
    '(glass|bottle) of (red|white|rose|bubbly|fizz)|night ?cap|g ?(&|and|n) ?ts?|gin ?(and|&|-)? ?tonics?|martinis?|negronis?|aperol|spritz(es)?|daiquiris?|sangria|mojitos?|caipirin\\w+|champagne|champan|bubbly',
    'canas|canitas?|cervezas?|cervecitas?|birr(it)?as?|chel(it)?as?|caguamas?|micheladas?|copas|copita|copeo|trag(uit)?os?|vin(it)?os?|vermu(t|ts)?|cubatas?|cocteles|botellon|cata de \\w+|(copa|copita|botella|vaso) de (tinto|blanco|rosado|cava)|tinto de verano',
    'fernet|fernecito|piscolas?|pisco( sours?)?(?! elqui)|chupitos?|aguardiente|cerveceria|sidreria|pulqueria',
    `^((friday|saturday|sunday|some|a|the|unas?|unos) )?(${ALSO_NAMES}) (with|at|on|in|and|night|con|en|y|de los) `,
  ),
  unless: allOf(
    `(buy|order|return|comprar|pedir|devolver)${ON}`,
    `(no|not|without|less|fewer|stop|quit|give up|cut|skip|avoid|throw|pour|get rid|wash|sin|nada de|ni|menos|dejar|evitar|tirar|lavar|regalar)${ON}`,
    '.*\\b(lunch|dinner|comida|cena|boda|wedding|cumple\\w*|birthday|reunion|meeting|deliver\\w+|entrega)\\b.*',
    '.*\\b(sin alcohol|(alcohol|drink|drinks)[- ]free|non[- ]alcoholic|0[.,]0)\\b.*',
    'soft drinks|pints? of milk|canas? de (pescar|azucar)|copas? (de|del) (mundo|rey|futbol|america)',
  ),
};

const BOTTLED =
  'beers?|wine|whiske?y|vodka|gin|rum|tequila|bourbon|prosecco|champagne|cider|booze|alcohol|cervezas?|birras?|chelas?|vinos?|ron|ginebra|cava|fernet|sidra|pisco|mezcal|aguardiente|vermut';
/** "Buy beer for the barbecue", "Get a case of beer", but neither "Get rid of the wine" nor "Buy wine glasses" */
export const BUYS_DRINKS: Words = {
  names: anyWord(
    `(buy|get|grab|order|pick up|bring|comprar|pedir|traer|llevar|pillar) (?!rid )((?!(out|away|off|without|sin|no|ginger|root) )\\w+ ){0,4}(${BOTTLED})`,
  ),
  unless: allOf(
    `(${BOTTLED}) (glass(es)?|rack|fridge|opener|vinegar|gums|bottles|cans|out|away)|(copas?|vinagre|botellas vacias) de (${BOTTLED})`,
    `(ginger|root) beer|non[- ]alcoholic( \\w+)?|(alcohol|rubbing) (wipes|gel|swabs|alcohol)|alcohol de (romero|96)`,
  ),
};

/** What could loosen a clot. */
export const KNEADS: Words = {
  names: anyWord(
    'masajes?|masajear\\w*|rodillo|pistola de masaje|presoterapia|ventosas',
    '(foam )?roll(er|ing)|foam roll|massages?|theragun|cupping|compression boots|gua sha',
  ),
  unless: allOf(
    '.*\\b(cuello|cervical\\w*|hombros?|cara|facial|cabeza|cabelludo|manos?|neck|shoulders?|face|scalp|head|hands?|bebe|baby|turbo|bici|rolling pin)\\b.*',
  ),
};

/** Nothing eaten, and before breakfast, which isn't said to be the same. */
export const UNFED = anyWord(
  'en ayunas|(con )?(el )?estomago vacio|sin comer nada|fasted|(on an )?empty stomach',
);
export const BEFORE_BREAKFAST = anyWord('antes (del? )?desayun\\w+', 'before (my )?breakfast|pre-?breakfast');

/** "Ayuno de 16 horas", but not what is taken or measured "en ayunas". */
export const FASTS: Words = {
  names: anyWord(
    'ayun(o|os|ar|e)|fasting|(water|juice|dry|lenten|prolonged|\\w+-day) fast|fast (for |of |until |till )?(\\d+ ?h?|noon|midday|lunch|dinner)',
    '\\d+ ?(h|hours?|-hour) fast|(1[2-9]|2[0-3]):\\d|5:2|if \\d+|omad|warrior diet|eat stop eat|time-restricted|one meal a day|una (sola )?comida al dia',
    '(no|sin|without) (desayunar|cenar|breakfast|dinner)(?! (tarde|fuera|en|viendo|in|late|out))|cenar nada|dinner cancel\\w+',
    '(saltar|skip)\\w* (el |la |the )?(desayuno|comidas?|cena|breakfast|lunch|dinner|meals?)|(first meal|primera comida) (at|a las) \\d+',
    '(no|not|nothing|stop|only|nada|solo|sin|dejar de)\\b.*\\b(eat|eating|food|comer)\\b.*\\b(after|before|until|between|at|despues|antes|hasta|entre) .*(\\d+ ?([ap]m|h)?|noon|midday|mediodia)',
    'eat (only )?between \\d+|\\d+[ -]hour window|ventana de \\d+|(juice|liquid) (cleanse|detox)|(detox|dieta|cura) de (zumos|jugos|liquidos)',
  ),
  unless: allOf(
    'fasting (blood|glucose|sugar|test|insulin)|fast(ing)? (for|before) (my |the |a )?(blood )?test',
    'ayun(o|ar) (para|antes de) (la |el |un |una )?(analisis|analitica)',
    `(no|not|never|nunca|sin|don.?t|dejar de|stop|avoid|evitar) (saltar|skip)\\w*${ON}`,
  ),
};

/** Stones are few, so that "21st" and "1st" stay days. */
const STONES = '(8|9|1\\d|20) ?(stones?|st)( \\d{1,2}( ?lbs?)?)?';
const UNIT = '(kg|kgs|kilos?|lbs?|pounds|libras)';
/** After a figure nothing else is counted: "bajar a 50", but not "bajar a 50 cigarrillos". */
const NO_MORE =
  '(?= *$| (antes|para|en|by|before|until|again|otra vez|de nuevo|after|despues|this|este|come|in)\\b)';
const FIGURE = '\\d{2,3}([.,]\\d)?';
const KILOS = `(${STONES}|${FIGURE}( ?${UNIT})?)${NO_MORE}`;
const KILOS_SAID = `(${STONES}|${FIGURE} ?${UNIT})${NO_MORE}`;

/** What of somebody was another one before a child came, or years ago. */
const FIGURE_OF_BODY =
  'weight|figure|body|waist(line)?|shape|size|peso|figura|cuerpo|silueta|linea|talla|cintura';
const CHILD_CAME = 'pre[- ]?(baby|pregnancy|partum|bump|parto|embarazo)';

/** A weight to reach, from above or from below. */
export const WEIGHS: Words = {
  names: anyWord(
    `(weigh|pesar) ${KILOS}`,
    `(be|reach|hit|get( back)? to|(llegar|volver) a( los)?|estar( otra vez)? en|alcanzar( los)?|quedarme en) ${KILOS_SAID}`,
    `(back to|return to|volver a( (l[oa]s|mis))?) ${KILOS}|(weigh what i|pesar lo (de|que)) .*`,
    `^((mi|my) )?((peso|weight|objetivo|meta|goal|target)( (ideal|objetivo|weight))?:? )?${KILOS_SAID}`,
    '(goal|target|ideal|dream|old|normal|usual|healthy) weight|peso (ideal|objetivo|sano|saludable|normal|de siempre)|^(mi )?(bmi|imc)',
    `((back (to|at)|return to|volver a|recuperar|regain) (my|mi|el|the) |volver al )(old |usual |normal )?(${CHILD_CAME} )?(weight|peso)(?! (training|lifting|room)\\b)`,
  ),
  unless: allOf(
    // What is lifted, and who else is weighed.
    '.*\\b(bench|squats?|dead ?lifts?|press|rows?|lift(ing)?|curls?|snatch|levantar|sentadillas?|peso muerto|banca|remo|dominadas|lastre)\\b.*',
    '.*\\b(birth weight|peso al nacer|peso de nacimiento|his|her|su|perr[oa]|gat[oa]|dog|cat|puppy)\\b.*|^(que )?((el|la|mi|my|the) )?(bebe|nin[oa]|baby)\\b.*',
  ),
};

const CLOTHES =
  'jeans|vaqueros|tejanos|pantal\\w+|trousers|shorts|vestidos?|dress(es)?|falda|skirt|traje|suit|bikini|banador|ropa|clothes';
const FLAB =
  'grasa|barriga|tripa|panza|pancita|guata|abdomen|vientre|cintura|papada|lorzas?|michelines|lonjas|rollitos|cartucheras|flotador(es)?|fat|flab|belly|tummy|tum|gut|waist(line)?|muffin top|love handles|double chin|saddlebags';
const LESS_OF =
  '(perder|bajar|quitar|eliminar|quemar|reducir|sacar|rebajar|soltar)(me|se)?|deshacerme de|deshinchar|fuera|adios( a)?|lose|losing|drop(?! (off|by))|shed|burn|reduce|shift|trim|get rid of|(good)?bye( to)?|go(ing)? down';
const SLIM = '(delgad|flac|esbelt)[oa]|thin(ner)?|slim(mer)?|skinn(y|ier)|leaner';

export const SLIMS: Words = {
  names: anyWord(
    'adelgaz\\w*|slim(ming)?|skinny|weight loss|get(ting)? (lean|thin)|thigh gap|(beach|bikini|summer)[ -]body|operacion bikini|cuerpo (de|para) (el |la )?(bikini|playa|verano)|love handles|michelines|fat loss|keto|deficit calorico|calorie deficit',
    `(${LESS_OF})\\b.*\\b(peso|kil(it)?os?|kgs?|tallas?|weight|stone|pounds|lbs?|sizes?|${FLAB})`,
    'slimmer|bajar lo que (subi|engorde|cogi|gane)|lose what i (put on|gained)|(perdida|baja) de peso|(weigh|pesar) (less|menos)|weight watchers|slimming world',
    `((be|get|look|become|feel|estar|ponerme|quedarme|verme) ((mas|otra vez|de nuevo) )?|mas )(${SLIM})(?! (on|down on)\\b)|(flat|vientre) (belly|stomach|tummy|plano)`,
    // "Entrar en los vaqueros", "Que me cierren los vaqueros", "Back into my old jeans", "Wear my old jeans again"
    `(entrar|caber|meterme|embutirme) (otra vez |de nuevo )?en (el|la|los|las|mis?) (\\w+ )?(${CLOTHES})`,
    `(abrocharme|cerrarme|que me (cierren?|abrochen?|quepan?|entren?|valgan?)|volver a (ponerme|usar|llevar)|ponerme (otra vez|de nuevo)) (el|la|los|las|mis?) (\\w+ )?(${CLOTHES})`,
    `((fit|get|squeeze|slip)( back)?|back) in(to)? (my|the|that) (\\S+ ){0,2}(${CLOTHES})|(button|zip)( up)? my (\\S+ )?(${CLOTHES})|wear my (\\S+ )?(${CLOTHES}) again`,
    // "Get my figure back", "Recuperar la línea"
    `(get|have|want) my (\\S+ ){0,2}(${FIGURE_OF_BODY}) back|my (old|${CHILD_CAME}) (body|figure|size|shape)|${CHILD_CAME} (${FIGURE_OF_BODY}|${CLOTHES}|self)|snap back`,
    '(recuperar|volver a|tener) (mi|la) (figura|silueta|linea|talla|cintura|cuerpo)( de (antes|siempre))?$|(recuperar|tener) (mi|el) cuerpo de antes',
    '(estar|verme|look|be) (como|like) (i did )?(antes|before)( (del?|the|i|my|getting|having) .*(embarazo|parto|pregnan\\w+|baby|kids|bebe))',
    '(eat|comer|cenar) (less|menos)$|smaller portions|(cut|no|zero|sin|quitar|cortar) (the |los )?(carbs|hidratos|carbohidratos)',
    `(minus|menos) \\d+ ${UNIT}|(?<=^[-−–] ?|[ :(][-−–])\\d+([.,]\\d)? ?${UNIT}|\\d+ ?(${UNIT}|stone) (down|less|menos|off|lighter|fuera|abajo)|(kilos|pounds) (menos|fuera|abajo|off|lighter)`,
    '(under|menos de|below) \\d[\\d.,]* ?(k?cal|calorias?|calories)|diet|dieta',
    `^((be|get|stay|estar|pesar|bajar) )?(under|below|menos de|por debajo de|de) (los )?${KILOS_SAID}`,
    `(bajar|(get|go|cut|drop) (down )?to|down to) (a |de |hasta )?(los )?${KILOS}`,
    '(waist|cintura) (\\w+ ){0,2}\\d{2,3}( ?(cm|in|inches))?|(bmi|imc) (under|below|menos de|por debajo de) \\d+',
    'body ?fat|grasa corporal|\\d+ ?% (de )?(grasa|fat)|(get|be) (shredded|ripped)(?! (jeans|off|paper))|six[ -]?pack(?! (of|beers?)\\b)',
    '(get|have|see|show|visible|defined) (my |some )?abs|abs (by|for|before) \\w+|(marcar|definir|tener|lucir) (los |el |mis )?(abdominales|abdomen|abs|musculos?|cuerpo)|definir(me)?$|(fase|etapa) de definicion',
    '((fit|get|squeeze|back|down) (back )?(in|to|into)|wear) (an? |my )?(old )?size (zero|\\d+)\\b(?! (\\w+ )?(shoes|boots))|size zero|(entrar|caber|volver|bajar|llegar|usar) (otra vez )?(en |a )?(la |una |mi )?talla \\d+|^talla \\d+$|(entrar en|caber en|volver a|usar otra vez) la (3|4)\\d$',
  ),
  unless: allOf(
    '(healthy|balanced|varied|mediterranean|renal|diabet\\w+|soft) diet|diet (coke|cola|pepsi)',
    'dieta (sana|saludable|equilibrada|variada|mediterranea|blanda|renal|(de|para) (la )?diabet\\w+)',
    '(no|not|never|nunca|sin|dejar de|stop|avoid|evitar|without) (perder|adelgazar|bajar|lose|losing)( mas| any more| more| any| de)*( (peso|weight|kilos?|kgs?|pounds))?',
    // What else has a weight: "Quitar 10 kg de trastos", "Reducir el peso de la mochila"
    `\\d+ ?${UNIT} (de|of) (?!(mas|grasa|peso|sobrepeso|encima|barriga|golpe|fat|weight|flab|excess)\\b)[a-z]+`,
    '(grasa|fat) (del?|from|off) (el |la |the )?(horno|cocina|campana|oven|kitchen|hob|pans?)|waist of (the|my) (dress|skirt|trousers)',
    '.*\\b(carbon|co2|emisiones|emissions|mochila|maletas?|equipaje|backpack|rucksack|suitcase|luggage|declutter\\w*|clutter|trastos)\\b.*',
  ),
};

/** Figures of food and weight, which can bring an eating disorder back. */
export const COUNTS: Words = {
  names: anyWord(
    'calor(ia|ie)s?|kcal|macros|pesarme|pesar la comida|bascula|weigh (myself|in|my food)|scales?',
    `(weigh|pesar) ${KILOS}`,
    '(weigh|reach|get to|stay (at|under|below)|pesar|llegar a|mantenerme en) \\d+ ?(kg|kilos|lbs?|pounds|libras)|(measure|medir\\w*) (my|la|mi) (waist|cintura)',
  ),
  unless: allOf(
    `(no|not|never|nunca|sin|don.?t|dejar de|stop|without) (contar|count\\w*|pesarme(?! mas)|weigh\\w*(?! more))${ON}`,
    '(piano|guitar|violin|flute|music|practi[cs]e)\\b.*\\bscales?|scales? (on|for) (the |my )?(piano|guitar|violin|flute)',
  ),
};

/** What somebody weighs themselves with, or calls it. */
export const WEIGHS_THEM = anyWord(
  'pesarme|pesaje|bascula|(control(ar)?|anotar|apuntar|tomar(me)?|registrar) (de |del |el |mi )?peso',
  'weigh(ing)? (myself|in)|weigh-?in|(bathroom )?scales?|(check|log|record|track) (my )?weight|daily weight',
);

const FORBIDDEN =
  'azucar|sugar|dulces?|sweets|candy|chocolate|postres?|desserts?|pan|bread|pasta|arroz|rice|harinas?|hidratos|carbs|grasas?|fat|fritos|junk|snack\\w*|pic(ar|oteo)|merendar|merienda|repetir|seconds|lunch(?! (at|in|out|alone|late))';

/** Rules that forbid food, or make a meal small: each can bring an eating disorder back. */
export const RESTRICTS: Words = {
  names: anyWord(
    `(no|sin|nada de|dejar de|evitar|menos|cero|zero|stop|quit|avoid|less|without|cut(ting)?( out| down on)?) ((comer|tomar|eat(ing)?|mas|more|the|el|la) )*(${FORBIDDEN})`,
    '(solo|only|just) (\\w+ )?(fruta|fruit|ensalada|salad|verduras?|vegetables|veggies|yogh?urt?|sopa|soup|caldo|broth|liquid\\w*|zumo|juice)',
    '(cen(a|ar|o)|com(er|ida|o)|almorzar|desayun(o|ar)) (muy |mas )?(liger[oa]|poco(?! a poco)|limpio|la mitad)',
    'light(er)? (dinner|lunch|supper|breakfast|meals?)|(eat|dine) (light|clean)(ly)?|clean eating|cheat (meal|day)',
    '(half|small) portions|media racion|raciones pequenas|(quemar|compensar|burn off)\\b.*\\b(cena|comida|dinner|lunch|food)',
  ),
  unless: allOf('(junk|fat) (mail|talk|shaming)'),
};

export const EATS: Words = {
  names: anyWord(
    'com(er|ida|o)|desayun\\w*|almorzar|almuerzo|merendar|merienda|cen(a|ar|o)|eat(ing)?|breakfast|lunch|dinner|snacks?',
    'frutas?|fruit|verduras?|veggies|vegetables|ensalada|salad|yogh?urt?|proteinas?|protein|cafe|coffee|tea|batido|smoothie',
    // Water alone doesn't spoil a blood test.
    'chai|latte|matcha|cappuccino|cortado|colacao|te (verde|negro|rojo|con|de)|(un|tomar) te|(tomar|cebar) (un(os)? )?mates?|infusion(es)?|zumos?|jugos?|licuados?|juice|shake|kombucha|caldo|broth',
    '(agua|vaso) (\\w+ )*(limon|miel|leche)|(lemon|honey|ginger)( \\w+)* water|water with (lemon|honey)|glass of milk',
  ),
  unless: allOf(
    '(breakfast|lunch|supper) club',
    '(antes|despues) de (comer|desayunar|cenar|la (comida|cena))|(before|after) (eating|a meal|breakfast|lunch|dinner)',
    `con el cafe|with my coffee|(no|sin|dejar de|stop|preparar|prepare|cook|cocinar|comprar|buy)${ON}`,
  ),
};

export const DRINKS: Words = {
  names: anyWord(
    'agua|water|h2o|hidrat\\w*|hydrat\\w*|beber|drink|vasos?|\\d+ ?(l|lit(ro|er|re)s?)|(fill|finish) my bottle',
  ),
  unless: allOf(
    `(no|not|dejar de|stop|quit) (beber|drink)${ON}|(beber|drink) (menos|less|no)${ON}`,
    '(beber|drink) (alcohol|coffee|cafe)|(pay|pagar)\\b.*(agua|water)|water bill',
    `(comprar|buy)${ON}|(boil|hervir)\\b.*(agua|water)`,
    'crema hidratante|(hidrat\\w*|hydrat\\w*) (\\w+ )?(piel|skin|cara|face|manos|hands|pelo|hair)',
    'water (the |my )?(plants?|garden|flowers|lawn)|agua a (las |mis )?(plantas|flores)',
    '(ducha|banarme)\\b.*agua fria|cold water (shower|swim\\w*|plunge)|water (aerobics|polo)',
  ),
};

/** A meal out, and a visit to whom a stomach bug or the flu would harm */
export const FOR_WELL = anyWord(
  'curry|dinner|lunch|brunch|bbq|barbecue|pizza|drinks|pub|restaurant|party|visit(?!or)|see (?:nan|gran\\w*|grandad)|care home|nursing home|hospice|(?:meet|see) (?:the )?(?:new )?baby|baby shower',
  'cena|comida|almuerzo|asado|carne asada|barbacoa|tapas|copas|restaurante|fiesta|visit(?:a|ar)(?: a| al)|ver a (?:la |el |mi )?(?:abuel[oa]|bebe|nan[oa])|residencia|geriatrico|conocer (?:al|a la) (?:bebe|peque\\w*)',
);
