import { anyWord } from '#/core/text';
import { begins, WEEKDAY } from './clauses';

// How notes and appointments tell of a child to come, a birth, a child that is nursed, or a treatment to have one. In folded text
// without apostrophes.

/** It has to begin what is said: "Ana: estoy embarazada", "I dreamt I'm pregnant". */
export const PREGNANT = new RegExp(
  `^(${[
    '((hoy|ya|por fin|que|noticion|sorpresa):? )*estoy (\\w+ )?embarazada+(?! de (?!\\w+ (semanas|meses)|gemel|melliz))',
    '(hoy |ya )*estoy de \\w+ (semanas|meses)(?= (y|ya|de embarazo)\\b|\\W*$)',
    '((omg|so|and|today|guess what|news|surprise):? )*(im|i am) ((so|very|really|officially|actually|finally|still|\\w+ (weeks|wks|months)) )*pregnant(?! with (?!twins|triplets|my|our|a)\\b)',
    'embarazada de \\w+ (semanas|meses)|pregnant (and|at) (?!(she|he|my|you)\\b)',
    '\\d+ (weeks|wks|months) pregnant|(im|i am) \\d+ (weeks|wks|months) (gone|along)',
  ].join('|')})\\b`,
);
/** So speaks a father, too. */
export const EXPECTS =
  /^((estoy|estamos) esperando (un|otro|a nuestro) (\w+ )?(hijo|bebe|peque)|(vamos a|voy a) (tener (un|otro) bebe|ser (padres|papas|mama|madre|uno mas))|(were|we are) (expecting|having a baby)(?= ?$| (again|in|our|a baby|this)\b)|im having a baby|((por fin|ya|hoy|otra vez) )*embarazada$|((finally|officially|again) )*pregnant( (at last|again|today))*$)/;
/** Of a test, unless the note tells of an illness: that has such tests, too. */
export const TWO_LINES =
  /^(dos ray(it)?as(?= ?$| (en|esta|hoy)\b)|(two|2) (pink )?lines(?= ?$| (on|this|today)\b))/;
export const TEST_OF_ILLNESS = anyWord(
  'covid\\w*|corona\\w*|antigen\\w*|pcr|gripe|fiebre|tos|toso|tosiendo|mocos|garganta|aislad[oa]|me aislo|contagi\\w+',
  'lateral flow|lft|flu|fever\\w*|cough\\w*|throat|isolat\\w+|rapid test|strep',
);
/** "24 weeks!!", but not "24 weeks sober" … */
export const WEEKS =
  /^\d\d( ?\+ ?\d| ?(semanas?|sem|weeks?|wks?))\b( ya| hoy| already| today)*(?! ?(\d|\w+ (old|sober|clean)|de|sin|of|sober|clean|old|postpartum|without|until|till|to|para|hasta|desde|since|tiene|in)\b)/;
/** "Baby kicked during my meeting!! 24 weeks" */
export const WEEKS_LAST = /\b\d\d ?(semanas?|sem|weeks?|wks?)( ya| today| hoy)?[.! ]*$/;
/** … and the child moves. */
export const KICKS = anyWord(
  'me (h?a |da |dio )?(dado |dando )?(una? )?patad(it)?as?',
  'pataditas?',
  'da(r|ndo)? patadas',
  '(she|he|baby|bub|bump|little one)( is|s)? (\\w+ )?kick(s|ed|ing)',
);

export const NURSES = begins(
  '(?:dando|dandole|dar|darle|doy|le doy|le di|le he dado|dandoles) (?:el |la |de )?(?:pecho|teta|tetita|mamar)\\b',
  'amamant(?:o|ando)\\b|(?:la |mi )?lactancia (?:me|va|esta|es|materna|a demanda)\\b|pecho a demanda',
  'me (?:h?e |estoy )?(?:saco|saque|sacado|sacando) (?:la )?leche(?! del? )|saca(?:ndo|r)me (?:la )?leche(?! del? )|con el sacaleches',
  `(?:(?:el |la |mi )?(?:bebe|peque\\w*|nin[oa]|nen[ea]|hij[oa]|enan[oa]) |\\w+ )?(?:no (?:me )?suelta (?:la teta|el pecho)|(?:pegad|enganchad)[oa] (?:a la teta|al pecho))\\b`,
  'breast ?-?feeding(?! (?:class|course|week|support|group|room|clinic|workshop|talk|mums|moms|women|cover|is (?:not|natural)))',
  'breast ?-?fed (?:her|him|the|my|at|all|every)\\b|nursing (?:the |my )?(?:baby|newborn|little one|twins)\\b|nursing (?:every|at \\d)|(?:im|i am|still) nursing$',
  `(?:at \\d\\w* )?nurs(?:ing|ed) (?:(?:him|her|them|(?:the |my )?(?:baby|newborn|little one|twins)) )?(?:every \\w+ (?:hours?|hrs?)|\\w+ times|on demand|to sleep)\\b|cluster ?-?feeding\\b`,
  // Who is "so pumped" only looks forward to something.
  '(?<!\\b(?:so|im|am|was|been|still) )(?:pumped|pumping) (?:at work\\b|every \\w+ (?:hours?|hrs?)\\b|\\w+ times(?! (?:a|per|this) week))',
  '(?:pumped|expressed|pumping|expressing) (?:\\d+ ?(?:ml|oz)|(?:breast ?)?milk)\\b|my milk (?:came in|supply|has come)',
  '(?:my |las |mis )?(?:boobs|breasts|tetas|pechos) (?:(?:are|like|estan|como) )+(?:rocks?|piedras?|leaking|engorged)|(?:\\w+ times|every \\w+ hours?) feeding (?:the |my )?(?:baby|little one|newborn)\\b',
);

const A_BREAST =
  '(?:pezon(?:es)?|(?:el |mi |un |los |mis |las |la )?(?:pechos?|tetas?|mamas?)(?: (?:izquierd|derech)[oa]s?)?|(?:left|right|my|one|both|the)? ?(?:breasts?|boobs?|boobies|tits?|nipples?))';
/** What happens to a breast that gives milk. It is told without a word of the child: "mastitis", "left breast red and hot" */
export const MASTITIS = anyWord(
  'mastitis|(milk|clogged|blocked|plugged) ducts?|milk (blister|fever)|conductos? (de la leche|obstruidos?|taponados?)|obstruccion(es)? (en el|del) pecho|perla de leche',
  '(breast|boob) infection|infection in (my|the|one|a) (breast|boob)|infeccion (en|de) (la|una|mi) (mama|teta)',
  `${A_BREAST} (\\w+ ){0,3}(red|hot|burning|on fire|engorged|rock hard|cracked|roj[oa]s?|calientes?|ardiendo|agrietad[oa]s?|como (una )?piedras?)`,
  `(red|hot|engorged|cracked|bleeding) (${A_BREAST})|grietas en (el|los) (pecho|pezon(es)?)`,
);
/** An animal's, or a breast that hurts for another reason. */
export const NO_NURSING = anyWord(
  'vacas?|cabras?|ovejas?|perr[ao]s?|gat[ao]s?|cows?|goats?|ewes?|herd|ganado|ordenar|ordenadora|dogs?|bitch|cats?|pollo|chicken|robin|petirrojo',
  'radio\\w*|quimio\\w*|chemo\\w*|cancer|biops\\w+|implant\\w*|protesis|quemad[oa]|sol|playa|sun\\w*|tattoo|tatuaje|piercing',
  'maraton|media|correr|carrera|kms?|marathon|run(ning)?|miles?|jersey|sports bra|acidez|reflujo|heartburn|reflux|tos\\w*|topless|beach|cough\\w*',
);
const A_CHILD = '(?:\\w+ ){0,3}(?:baby|boy|girl|son|daughter|nin[oa]|bebe|hij[oa])\\b';
/** "Di a luz un libro", but not "di a luz el martes" */
const NO_BOOK = `(?! (?:(?:a )?(?:una?|el|la)|to (?:an?|the)) (?!${A_CHILD}|(?:pasado )?${WEEKDAY}\\b|(?:otro )?dia\\b|\\d))`;
const SECTION = '(?:cesarea|c-?section|caesarean|cesarean)';
/** "10 days", "dos semanas" */
const FEW =
  '(?:(?:\\d\\d?|una?|dos|tres|cuatro|cinco|seis|siete|ocho|nueve|diez|quince|one|two|three|four|five|six|seven|eight|nine|ten) (?:days?|dias?)|(?:\\d|una|dos|tres|cuatro|cinco|seis|an?|one|two|three|four|five|six) (?:weeks?|wks?|semanas?))';
const LATELY = `(?:hace ${FEW}|${FEW} ago|last week|la semana pasada|(?:el|el pasado|on|this|last) ${WEEKDAY})`;
const JUST_NOW = `(?= ?$| (?:ya|hoy|ayer|anoche|esta|today|yesterday|last night|this morning|at \\d|${LATELY})\\b)`;
const AFTER_BIRTH = 'post ?-?(?:partum|parto)';
/** Only she who gave birth says so, but for a report of forty pages. Whose waters broke has done so by the next day. */
export const GAVE_BIRTH = begins(
  `(?:(?:di|h?e dado) a luz|gave birth)\\b${NO_BOOK}`,
  `(?:h?e parido|pari)(?:${JUST_NOW}| a (?:las|mi|${A_CHILD})\\b| hace\\b| sola\\b)`,
  `(?:me (?:h?an hecho|hicieron)|tuve|h?e tenido|had) (?:(?:una|la|my|an?|the) )?(?:\\w+ )?${SECTION}\\b`,
  `had (?:my|our|a|the) (?:baby|little (?:boy|girl)|twins)${JUST_NOW}|had (?:him|her) ${FEW} ago\\b`,
  `(?:${FEW}|(?:day|dia) \\d\\d?|(?:week|semana) \\d) (?:del? )?${AFTER_BIRTH}\\b|${AFTER_BIRTH} (?:(?:day|dia) \\d\\d?|(?:week|semana) \\d)\\b`,
  `hace (?:${FEW}|un mes) (?:que )?(?:di a luz|pari|me hicieron (?:la|una) ${SECTION})\\b`,
  '(?:my )?waters? (?:just |have |has )*broken?\\b|(?:h?e roto|rompi) aguas\\b|(?:(?:en trabajo )?de parto|in labou?r)(?= ?$| (?:ya|now|camino)\\b)',
);
/** "My sister’s baby is here! Gave birth last night" may be hers. */
export const FIRST_PERSON = anyWord(
  'di a luz|h?e (dado a luz|parido)|pari|me h?an|me hicieron|tuve|i (just )?(gave|had)',
);
/** "Ya nació Leo", "Emergency c-section": so speaks the whole family … */
export const IS_BORN = begins(
  `(?:por fin )?(?:h?an? nacido|nacio|nacieron)\\b${NO_BOOK}`,
  '(?:our |the |my )?(?:baby |little )?\\w+(?: is| was)? (?:finally )?born\\b(?! to)|(?:our |the |my )?(?:little (?:one|girl|boy|man)|baby(?! (?:blues?|showers?|clothes|things|food|monitors?|stuff)\\b)(?: \\w+)?)(?: is| has|s)? (?:finally )?(?:here|arrived)\\b(?! (?:for|with|from|to|home)\\b)',
  // "Leo nació a las 4:12"
  '(?:(?:mi|nuestr[oa]) )?\\w+ (?:ya )?(?:h?a nacido|nacio)(?= ?$| (?:a las|hoy|anoche|ayer|esta (?:manana|tarde|noche|madrugada)|por fin)\\b)',
  '(?:we )(?:just |finally )?had (?:our|the) (?:baby|little (?:one|boy|girl)|twins)\\b(?! (?:for|with|shower|weighed|checked|vaccinated)\\b)|tuvimos a (?:\\w+ )?\\w+ (?:hoy|anoche|ayer|esta (?:manana|tarde|noche|madrugada))$',
  '(?:ya|por fin) somos (?:padres|papas|mamas)$|(?:bienvenid[oa] al mundo|welcome to the world)\\b|(?:we are|were) (?:finally |officially )?parents$',
  `(?:al final )?(?:h?a sido |(?:acabo|ended) (?:en|in) )?(?:an )?(?:emergency |urgent )?${SECTION}(?: de urgencias?|${JUST_NOW})`,
);
/** "Our son was born 10 days ago": her own, where nobody else is spoken of. */
const OUR_CHILD =
  '(?:our|my|mi|nuestr[oa]) (?!(?:sister|brother|wife|friend|cousin|neighbou?r|boss|mum|mom|dad)s )(?:\\w+ )?(?:baby|boy|girl|son|daughter|nin[oa]|bebe|hij[oa])';
export const BORN_LATELY = begins(
  `${OUR_CHILD} (?:(?:was |is )?born|nacio) ${LATELY}\\b|${OUR_CHILD} (?:is ${FEW} old|tiene ${FEW})\\b`,
  `nacio ${OUR_CHILD} ${LATELY}\\b|hace ${FEW} que nacio ${OUR_CHILD}\\b`,
);
export const IS_HERE = begins(
  '(?:por fin )?(?:esta aqui|h?a llegado|llego)\\b|\\w+ (?:ya )?esta (?:aqui|con nosotros)\\b',
  '\\w+(?: is)? (?:finally )?(?:here|arrived)\\b',
);
/** "Emilia is here! 7lb 3oz" */
export const WEIGHT_AT_BIRTH =
  /\b(?:[2-4][.,]\d{1,3} ?(?:kg|kilos?|gr?|gramos)?|[2-4]\d{3} ?(?:gr?|gramos)|(?:[5-9]|1[01]) ?lbs?)(?: ?\d|\b)/;
export const DELIVERED = anyWord(
  'paquetes?|pedido|compra|saco|pienso',
  'parcel|package|order|delivery|bag|sack|flour',
);
/** "Soy madre!!", but not "soy madre de dos" */
export const IS_MOTHER = begins(
  '(?:por fin )?soy (?:madre|mama)$|(?:a|officially a|finally a) (?:mum|mom|mummy|mommy|mother)$',
);
/** … but only she is worn out by it, or was in labour … */
export const WORN_OUT = anyWord(
  '(estoy|im|i am|i feel) (\\w+ )?(molida|agotada|reventada|destrozada|rota|muerta|hecha polvo|dolorida|exhausted|wrecked|knackered|shattered|sore)',
  '(los|mis|my|\\d+) (puntos|stitches)',
);
export const LABOURED = anyWord(
  `(horas|hours|hrs) (de|of|in) (parto|labou?r|contracciones|contractions|pushing)|epidural|${SECTION}`,
);
/** … unless it is another's child, a litter, or a midwife's day. */
export const BORN_TO_OTHERS = anyWord(
  'herman[oa]|cunada|prima|amiga|vecina|companera|mujer|esposa|novia|sobrin[oa]s?|niet[oa]s?|ahijad[oa]|(soy|somos|ya|por fin) (abuel[oa]s?|ti[oa]s?)|(abuela|tia) (ya|por fin|otra vez)',
  'sister|wife|girlfriend|cousin|friend|neighbou?r|colleague|niece|nephew|god(son|daughter|child)|grand(son|daughter|child|kids?|babies|baby)|(im|i am) (a |an )?(\\w+ )?(gran\\w*|nan|nana|aunt|auntie)',
  'perr[oa]s?|perrit[oa]s?|gat[oa]s?|gatit[oa]s?|cachorr[oa]s?|terner[oa]s?|vaca|yegua|potr[oa]|cabra|corder[oa]s?|oveja|camada',
  'dogs?|cats?|pupp(y|ies)|kittens?|litter|cal(f|ves)|cow|mare|foal|lambs?|ewe|goat',
  '(she|ella|madre|mum|mom|mother) (did|was(?! born)|is|esta|y (el |la )?(bebe|nin[oa]|hij[oa])|and (baby|son|daughter))',
  'turno|guardia|practicas|pacientes?|shift|ward|patients?|placement',
);
/** "Nació Emilia, la hija de Marta", but not "la hija de mi vida" */
export const CHILD_OF_OTHERS =
  /\b(?:el|la) (?:hij[oa]|bebe|nin[oa]|nen[ea]|peque\w*) de (?!\d|mis? (?:vida|ojos|alma|corazon|suenos)\b|nuestr)\w+|\b(?!its\b|hes\b|shes\b)\w+s (?:baby|son|daughter|little (?:one|boy|girl)|firstborn)\b/;
/** "Our baby boy arrived", "nació nuestra niña, estamos las dos bien" */
export const OUR_OWN =
  /\bour (?:own |little |baby |first |second )*(?:baby|girl|boy|son|daughter|one|twins)\b|\bwe (?:just |finally )?had our\b|\bnuestr[oa]s? (?:hij|nin|nen|bebe|peque)\w*|\bestamos (?:l[ao]s dos )?(?:muy )?bien(?: l[ao]s dos)?\b|\bboth (?:doing|of us)\b/;
/** So a father tells it: "My wife gave birth", "Mi mujer ha dado a luz" */
export const HALF_GAVE_BIRTH =
  /\b(?:mi|my) (?:mujer|esposa|pareja|novia|wife|partner|girlfriend|fiancee)(?: \w+)? (?:(?:ha dado|dio) a luz|ha parido|pario|(?:(?:has|just) )*(?:gave|given) birth|(?:just )?had (?:the|our|a) baby)\b/;

/** Done to have a child. A consultation about it limits nobody. */
const TREATMENT = [
  'transferencia (?:embrionaria|de(?:l| los| un| dos)? ?embrion(?:es)?)|embryo transfer|frozen transfer|blastocyst transfer',
  '(?:fiv|ivf|icsi) (?:puncion|transfer\\w*|egg (?:retrieval|collection)|retrieval|stims)|(?:puncion|transferencia|transfer|retrieval) (?:de )?(?:la )?(?:fiv|ivf|icsi)',
  'puncion (?:ovarica|folicular|de (?:ovulos|ovocitos|foliculos))|(?:egg|oocyte) retrieval|inseminacion(?: artificial)?(?= ?$)|iui(?= ?$)',
];
export const TREATED = begins(
  `(?:(?:mi|my|our|la|the|nuestra|segunda|second|first|primera|dia de|day of|had|tenido) )*(?:${TREATMENT.join('|')})(?! (?:de|of|for|para) (?!hoy|today))`,
  '(?:(?:day|dia) \\d+ (?:of|de) |empieza )?(?:the |our |my |la |mi )?(?:(?:two|2) ?-?week wait(?! (?:for|to|un))|tww|2ww|beta ?-?espera)\\b',
  '(?:hoy |ayer )?(?:la )?puncion\\b.*\\b(?:ovocitos|ovulos|foliculos)|(?:me )?(?:h?an )?sacado \\d+ (?:ovocitos|ovulos)',
  '(?:egg )?retrieval (?:was |is )?(?:today|yesterday|done)|(?:they got |got )?\\d+ eggs (?:retrieved|collected)',
  '(?:h?an )?(?:transferido|puesto) (?:el|un|dos|los) (?:\\w+ )?embrion',
);

const SCAN = '(ecografia|eco|scan|ultrasound|ultrasonido|matrona|midwife)';
/** All that it is called, but for the place: who notes "20 week scan Jess" goes there with her. */
export const APPOINTMENT = new RegExp(
  `^(mi |my )?(${[
    `${SCAN}( de)?( las?)? (\\d+ (semanas|sem|weeks|wks)|semana \\d+)`,
    `\\d+ ?(weeks?|wks?) ${SCAN}`,
    '(ecografia|eco) morfologica|(anomaly|anatomy|nuchal|dating) scan',
    '(control|consulta|revision|visita|cita) (de|del) embarazo',
    '(antenatal|prenatal|pregnancy) (appointment|visit|check ?up|scan|ultrasound)',
  ].join('|')})( (\\d+|en|at|hospital|clinica|clinic|st|dra?)\\b.*)?$`,
);

/** "Fionn 6 week check", "vacunas 2 meses Leo" */
export const FIRST_MONTHS = anyWord(
  '([1-9]|1[0-2]|one|two|three|four|six|eight) ?-?(weeks?|wks?) (\\w+ )?(check|checkup|jabs?|vaccin\\w*|injections?|immuni[sz]ations?|shots|review)',
  '([1-4]|one|two|three|four|first) ?-?months? (\\w+ )?(check|checkup|jabs?|vaccin\\w*|injections?|immuni[sz]ations?|shots|review)',
  '(revision|vacunas?|control|pediatra) ((de|del|los|las|primer) )*(mes|[1-9] semanas|[1-4] mes(es)?)',
);
/** Only a newborn has these. */
export const OF_NEWBORN = anyWord(
  'newborn|heel prick|health visitor|post ?-?natal (check|appointment|visit|review)|recien nacid[oa]|prueba del talon|cribado neonatal|revision (del )?post ?-?parto',
);
export const OF_BONES = anyWord(
  'dent\\w*|ortho\\w*|orto\\w*|braces?|brackets|cast|plaster|fractur\\w*|yeso|escayola|physio|fisio|eye|glasses|gafas',
);

/** "Lose the baby weight", "Perder los kilos del embarazo" */
export const OF_PREGNANCY = anyWord(
  '(pre|post)? ?-?(baby|pregnancy|partum|natal) (weight|pounds|lbs|kilos|kg|belly|tummy|body|pouch)',
  '(weight|pounds|lbs|kilos|kg|belly|tummy|shape) (\\w+ ){0,2}(after|from|since) (\\w+ )?(baby|pregnancy|birth)',
  '(kilos|kg|peso|barriga|tripa|figura|forma|recuper\\w+) (\\w+ ){0,3}(embarazo|parto|post ?-?parto)',
);

/** An appointment after which nobody expects the child any more. */
export const LOSS = anyWord(
  '(?<!amenaza de )aborto|legrado|perdida gestacional|interrupcion del embarazo',
  'miscarriage|abortion|stillbirth|d ?& ?c',
);

/** "FIV: punción", "Embryo transfer 11:00", but not "Embryo transfer Ana" */
export const TREATMENT_BOOKED = new RegExp(
  `^(?:mi |my |dia de )?(?:${TREATMENT.join('|')}|fet|icsi|egg collection)(?: (?:fiv|ivf|icsi|day|dia|\\d+|en|at|hospital|clinica|clinic|dra?)\\b.*)?$`,
);
/** "Alma nació sin llorar": after such a birth a body recovers as after any other. */
export const STILLBORN = anyWord(
  '(nacio|ha nacido|nacieron) (\\w+ ){0,3}(muert[oa]s?|sin (vida|llorar|respirar|latido))',
  'stillborn|born (sleeping|asleep|still(?= ?$)|without a (cry|breath|heartbeat))',
);

const A_CHILD_TO_COME =
  '(?:(?:an?|another|our|number|no|baby|second|first|third|little) )*(?:baby(?! (?:shower|name|gift|sitter|monitor|clothes|photo))|kid|child|two|three|one|sibling|boy|girl)\\b';
const UN_BEBE =
  '(?:(?:un|otro|una|otra|el|la|nuestro|primer|segundo|tercer|tener|ir|a|por) )*(?:bebe|hijo|hija|hermanit[oa]|embarazo|guagua|wawa|quedar(?:me|nos)? embarazad[oa]s?)\\b';
/** Who hopes for a child, and says so: it begins before anybody knows. */
export const HOPES = begins(
  `(?:\\w+ and (?:i|me) (?:are )?)?(?:(?:we|were|we are|weve|ive|have|been|finally|still|actively|officially|now|actually|started|start|stopped|off the pill) )*(?:trying (?:for ${A_CHILD_TO_COME}|to (?:conceive|get pregnant|fall pregnant|have ${A_CHILD_TO_COME}))|ttc\\b)`,
  `(?:\\w+ y yo )?(?:(?:estamos|estoy|llevamos|llevo|empezamos|hemos empezado|vamos|queremos|\\w+ (?:meses|semanas)|a|ahora|por fin) )*(?:busca(?:ndo|mos|r)|busco|intenta(?:ndo|mos|r)|a por) (?!a mi|al\\b|a nuestr)${UN_BEBE}`,
);
/** Most notes have none of these. */
export const MAY_HOPE = /trying|\bttc\b|busc|intent|a por/;

/** "Soy papá, güey", "I'm a dad!!!": the child was born of somebody else, whatever else such a note sounds like. */
export const IS_FATHER = anyWord(
  '(?:soy|voy a ser|sere) (?:(?:un|el|su|por fin|oficialmente|ya) )*(?:papa|papi|padre)',
  '(?:im|i am|ill be|i became|ive become) (?:(?:finally|officially|now|going to be|gonna be) )*(?:a|her|his) (?:(?:new|proud|girl) )?(?:dad|daddy|father)',
);
/** Of two women one may carry it: then she speaks of her own body. */
export const HAS_WIFE = anyWord('mi (?:mujer|esposa)|mi senora(?! (?:madre|suegra))', 'my (?:wife|missus)');
export const OF_OWN_BELLY = anyWord(
  'estoy (?:\\w+ )?(?:embarazada|prenada|de \\w+ (?:semanas|meses))|mi (?:barriga|panza|tripa|guata|leche|cesarea|parto)|mis (?:pechos|puntos)|(?:le )?doy (?:el |la )?(?:pecho|teta)|(?:he|me han) (?:parido|inducido|transferido)|di a luz|pezones|embrion(?:es)?|dos ray(?:it)?as|(?:test|prueba) positiv[oa]',
  '(?:im|i am) (?:\\w+ )?(?:pregnant|expecting|nursing|breast ?feeding|due|\\w+ (?:weeks|wks|months))|my (?:bump|belly|boobs?|breasts?|milk|waters|stitches|c-?section|labou?r)|i (?:gave birth|was induced|delivered|pumped|nursed)|nipples|embryos?|two lines|positive test',
);
