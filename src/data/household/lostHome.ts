import { anyWord } from '#/core/text';

// How people tell that they have no home any more, or can't live in it: a fire, a flood, an eviction. In folded text without
// apostrophes.

const HOUSE =
  '(?:house|flat|apartment|home|building|bungalow|casa|piso|apartamento|departamento|depto|depa|vivienda|edificio)';
/** Their own: "Our house", "Se quemó la casa", but not "la casa de Ana", "Dan's house" */
const OWN = `(?:(?<=^ ?|[,:] )|\\b(?:our|my|the|mi|la|el|nuestr[oa]) (?:whole |entire )?)${HOUSE}(?! del?\\b)`;
const RUINED =
  '(?:quem(?:o|ado)|incendi(?:o|ado)|inund(?:o|ado)|derrumb(?:o|ado)|ardi(?:o|do)|calcinad[oa]|destruid[oa])';
const BURNT =
  '(?:burn(?:t|ed)(?: down| out| to the ground)?|caught fire|went up in flames|gutted|destroyed|flooded|under ?water|uninhabitable|condemned|collapsed)';

/** Who takes somebody in after a fire */
const HELPERS =
  '(?:red cross|cruz roja|(?:the )?(?:council|insurance|fire department)|el ayuntamiento|el seguro|bomberos)';

export const LOST_HOME: readonly string[] = [
  // "House is gone. Everybody got out", but not "the house is gone quiet"
  `(?<!\\b(?:in|of|from|at|inside) )${OWN} (?:(?:is|s|has|just|all|completely) )+gone(?= ?$|,| and we)|(?:ya )?no (?:hay|tenemos|tengo|queda) casa(?= ?$|,)|(?:nothing|nada) (?:is )?(?:left|queda) (?:of|de) (?:our|the|la|nuestra) (?:house|home|casa)`,
  `(?:the )?bank (?:has )?(?:took|taken|repossessed) (?:our|the|my) ${HOUSE}(?= ?$|,| (?:today|yesterday|back|this|last|and))|${HOUSE} (?:(?:was|got|has|been|is|being) )+repossessed|landlord (?:has )?changed the locks\\b.*\\b(?:stuff|things|pavement|street|outside)|nothing left but the (?:chimney|walls|foundations)`,
  `el banco se (?:ha )?(?:qued(?:o|ado) con|llev(?:o|ado)) (?:la|el|nuestr[oa]|mi) ${HOUSE}|${OWN} (?:ya )?no existe(?= ?$|,| mas| ya)|(?:flood|river) (?:came |was |is |got )?up to the (?:windows?|ceiling|roof)(?= ?$|,)|(?:el rio|la riada) (?:llego|ha llegado) (?:hasta |a )?(?:al|el|las|los) (?:techo|ventanas?)`,
  `${HELPERS} (?:(?:has|have|are|is|just|nos|ha|han) )*(?:put(?:ting)? us up(?! to\\b)|(?:meti|aloj|realoj)\\w+)`,
  `${OWN} (?:(?:is|s|was|has|have|had|got|been|just|completely|all) )*${BURNT}`,
  // "Kitchen caught fire, the whole downstairs is gone"
  `(?:downstairs|upstairs|ground floor|top floor|kitchen|roof) (?:is|was|has|s)(?: \\w+)? (?:gone|destroyed|gutted|burn(?:t|ed) out)`,
  `(?<=^ ?|\\b(?:a|was|had|huge|big|bad|terrible|awful) )(?:fire|flood) (?:at home|at ours|in (?:our|my) ${HOUSE})|(?<=^ ?|\\b(?:a|the|had) )(?:house|flat) fire(?! (?:alarm|drill|door|safety|insurance))`,
  '(?:fire|floods?|water) took (?:everything|(?:our|the) (?:house|home|flat))|(?:lost|perdi(?:do|mos)?) (?:everything|todo) (?:in|to|en|con|por) (?:the|el|la|un|una) (?:fire|floods?|water|incendio|fuego|inundacion|riada|agua|dana)',
  `se (?:nos |me )?(?:ha )?${RUINED} (?:tod[oa] )?${OWN}|${OWN} (?:enter[oa] )?(?:se (?:nos |me )?)?(?:ha (?:quedado )?)?${RUINED}`,
  `(?:incendio|fuego|inundacion) en (?:casa(?! del?\\b)|${OWN})|(?:el (?:agua|rio|fuego|incendio|huracan|tornado)|la (?:riada|dana)) se (?:ha )?(?:nos )?(?:llev(?:o|ado) (?:todo|la casa)|la (?:ha )?llev(?:o|ado))`,
  // An eviction, not the notice of one
  '(?:got|were|was|been|have been|just|i am|im|we are) evicted|(?:^|\\b(?:i|we|and) )(?:got |were |was )?evicted (?:today|this|yesterday|last)|(?:were|we are|im|i am|now|made us|made me) homeless|(?:nowhere|no place) to live',
  `(?:kicked|thrown|threw|chucked|locked|put) (?:us |me )?out of (?:our|my|the) ${HOUSE}|landlord (?:has )?(?:kicked|thrown|threw|chucked) (?:us|me) out|(?:^ ?|(?:we|ive|weve|i) )lost (?:our|my|the) (?:home|house|flat|apartment)(?! keys)`,
  `(?:nos|me) (?:han |ha )?(?:ech(?:ado|aron|o)|sac(?:ado|aron)|desaloj(?:ado|aron)|desahuci(?:ado|aron))(?:(?: del?| de la| de nuestr[oa]| de mi) ${HOUSE}|(?<=desahuci\\w+|desaloj\\w+))`,
  '(?:quedado|quedamos|quede|vivimos|dormimos) en la calle|(?:quedado|quedamos|quede|estamos|estoy) sin (?:casa|techo|hogar)(?! (?:rural|de))|(?:he(?:mos)? perdido|perdi(?:mos)?) (?:la|nuestra|mi) casa',
  '(?:staying|living|sleeping|slept|nights?|moved) (?:at|in|into) (?:a|the) (?:(?:womens?|homeless|emergency|family|night) )?(?:shelter|refuge)|(?:in|at) (?:a|the) womens (?:shelter|refuge)|(?:in|into) (?:temporary|emergency) (?:accommodation|housing)',
  '(?:estamos|estoy|viviendo|vivimos|dormimos|noche) en (?:un|una|el|la) (?:casa de acogida|centro de acogida|albergue (?:para|de emergencia|de la cruz roja|social)|polideportivo)|viviendo en un (?:albergue|refugio)',
];
/** Few notes have any of it. */
export const MAY_BE_OF_HOME =
  /fire|\bbank|banco|existe|up to the|repossess|put(?:ting)? us up|cruz roja|ayuntamiento|bomberos|seguro|no (?:hay|tenemos|tengo|queda) casa|left (?:of|but)|burn|flame|flood|water|gutted|gone|destroy|condemn|collaps|uninhab|evict|homeless|live|landlord|out of|lost|shelter|refuge|accommodation|housing|quem|incend|fuego|inund|ardi|derrumb|destru|calcin|riada|rio|agua|echa|echo|saca|desa|calle|techo|sin |perd|acogida|albergue|polidep|refugio/;

/** They have another one. */
export const HAS_HOME = anyWord(
  '(?:got|have|found|signed for) (?:the keys|(?:a|another|our) new (?:flat|house|apartment|home|place))|moved into (?:our|the|a) new',
  '(?:tenemos|encontramos|he(?:mos)? encontrado|nos han dado) (?:ya )?(?:otr[oa]|un nuevo|una nueva|las llaves)(?: (?:piso|casa|apartamento|departamento))?|nos (?:hemos mudado|mudamos) (?:al|a un|a la|a una)',
);
/** What nobody writes who can't live there: "Back home at last", "He limpiado la cocina" */
export const LIVES_AT_HOME = anyWord(
  '^back home|(?:finally|were|we are|im|moved|all) back (?:home|in(?:to)? (?:the|our|my) (?:house|flat|home|apartment))|(?:cleaned|tidied|mopped|hoovered) (?:the|our|my)|moved back in',
  '(?:de vuelta|por fin|otra vez) en casa|(?:he(?:mos)? vuelto|volvimos) a casa|(?:he |hemos )(?:limpiado|ordenado|fregado) (?:la|el)|(?:limpie|ordene|fregue) (?:la|el)',
);

const ROOMS =
  '(?:house|home|flat|apartment|kitchen|bath ?room|bed ?room|living ?room|lounge|room|floors?|dishes|windows?|wardrobe|closet|garden|lawn|yard|tomato(?:es)?|vegetables?|veggies|roses|flowers|flowerbeds|hedge|shower|fence|deck|ducha|valla|plants|garage|attic|fridge|oven|shed|porch|patio|casa|piso|cocina|bano|salon|sala|cuarto|habitacion|dormitorio|suelos?|platos|ventanas|armarios?|jardin|huerto|tomates|macetas|rosales|seto|plantas|terraza|garaje|trastero|nevera|horno|cesped|balcon)(?! (?:del? (?:hotel|hostal|trabajo|bar|despacho)|at work))';
const HOUSEWORK =
  '(?:clean|tidy|mop|sweep|vacuum|hoover|dust|scrub|wash|wipe|declutter|decorate|redecorate|paint|renovate|furnish|water|weed|mow|redo|remodel|refurb|refit|retil|limpi|orden|recog|freg|barr|aspir|trape|lav|pint|decor|redecor|reform|amuebl|reg|pod|rehac|remodel|alicat)\\w*';
/** What is only done in a home of one's own. */
export const OF_HOME = anyWord(
  `${HOUSEWORK} (?:\\w+ ){0,3}${ROOMS}|(?:keep|mantener|tener) (?:the |my |la |mi )?${ROOMS} (?:clean|tidy|limpi|ordenad)[oa]?`,
  // "New home" is what they look for.
  'new (?:kitchen|bathroom|shower|floors?|windows|deck|patio)|(?:cocina|bano|ducha|suelo|terraza|ventanas) nuev[oa]s?|cambiar (?:las |los |el |la )(?:ventanas|suelos?|puertas?|azulejos|grifos?)(?! del? (?:coche|carro|auto))|build (?:a|the) (?:deck|patio|shed|fence|pergola)',
  // "Fix the porch light", but not "fix the car"
  `(?:fix|mend|repair|change|replace|hang|put up|arregl\\w*|cambi\\w*|colg\\w*|mont\\w*) (?:(?!car\\b|van\\b)\\w+ ){0,3}(?:porch|gutters?|tap|faucet|toilet|sink|shelf|shelves|curtains?|blinds?|doorbell|light switch|light bulbs?|roof|gate|door|window|grifo|cisterna|persiana|estanteria|balda|cortinas?|timbre|enchufe|tejado|gotera|puerta|ventana|lampara)(?! (?:del? (?:coche|carro|auto|trabajo)|of the (?:car|van)|for|para)\\b)`,
  'housework|chores|housewarming|(?:make|making) (?:the|my) beds?|washing ?up|hoover(?:ing)?|vacuum(?:ing)?|mop(?:ping)?|tidy(?:ing)?(?: up)?(?= ?$)|clean(?:ing)?(?= ?$)|(?:bins?|trash|garbage|rubbish|recycling) (?:out|to the (?:curb|kerb)|day|night)|^(?:bins?|trash|garbage|rubbish|recycling)(?= ?$)|take out the (?:bins?|trash|garbage|rubbish|recycling)|(?:dinner|drinks|lunch|barbecue|bbq|cook-?out|party|game night|play ?date|sleepover) at (?:ours|mine|home|(?:our|my) (?:place|house|flat))',
  'hacer las? camas?|tareas (?:de la casa|domesticas|del hogar)|limpieza(?= ?$| general| a fondo)|limpiar(?= ?$)|ordenar(?= ?$)|fregar|barrer|trapear|(?:sacar|bajar|tirar) la basura|^(?:basura|reciclaje)(?= ?$)|(?:cena|comida|barbacoa|asado|parrillada|fiesta) en (?:casa(?= ?$)|(?:nuestra|mi) casa)|inauguracion (?:de la casa|del piso)',
  '(?:boiler|furnace|hvac|a\\/?c|septic(?: tank)?|central heating|gas|chimney|gutters?|smoke alarms?|water heater) (?:service|servicing|check|inspection|filters?|sweep|cleaning|batter\\w+|pressure|guy|man|tech\\w*|tune-?up|appointment|visit)|hvac|(?:service|bleed|clean|check|test|change|replace|sweep) (?:the |our |my )?(?:\\w+ )?(?:boiler|radiators?|chimney|gutters?|smoke alarms?|air filters?|furnace|sheets|bedding|light ?bulbs?)',
  '(?:revision|tecnico|mantenimiento|inspeccion|lectura|limpieza|filtros?|presion|purgar|cambiar|limpiar|revisar) (?:\\w+ ){0,4}(?:caldera|gas(?! ?oil)|calefaccion|radiadores|chimenea|canalones|termo|calentador|aire(?: acondicionado)?|sabanas|toallas|bombillas?|detector de humos?)(?! del? (?:coche|carro|moto|auto))',
  'cook(?:ing)?(?= ?$| at home| dinner| lunch| from scratch)|meal ?prep|bake (?:bread|a cake)|cocinar(?= ?$| en casa| la cena| sano)|batch ?cooking',
);
/** What is left to do after it: "Limpiar la casa para entregar las llaves" */
export const AFTER_A_HOME = anyWord(
  'insurance|insurer|adjuster|claims?|council|landlord|lawyer|solicitor|quotes?|builders?|repairs?|rebuild\\w*|salvage|deposit|keys|inventory|photos?',
  'seguro|perit[oa]|reclam\\w+|ayuntamiento|caser[oa]|abogad[oa]|presupuestos?|albanil\\w*|repar\\w+|reconstru\\w+|rescatar|fianza|llaves|inventario|fotos?',
);
