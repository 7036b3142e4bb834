import { addDays, addMonths, type DayKey, dayOf, daysBetween, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberFor } from '#/core/remember';
import { anyWord, fold, hasWord, plain } from '#/core/text';
import { finds } from '#/data/health/pattern';
import { LOST_PREGNANCY } from '#/data/mood/hardNews';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import type { AgendaEvent } from '#/rules/agenda/record';
import type { Goal } from '#/rules/habits/record';
import { tells as tellsNews } from '#/rules/mood/hardNews';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import { isAshamedOfFood, makesUpForFood } from '#/rules/mood/leftOut';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { type Heard, heardOfBody, type ToldNews } from '#/rules/mood/toldNews';
import { lostChildOn } from '#/rules/today/lostChild';
import { ADULT } from './age';
import { isGravelyIll } from './gravelyIll';
import type { UserProfile } from './record';
import { type KnownByName, whoseIs } from './whose';

// Some tell only in the diary, or by the appointments they note, that they are pregnant, gave birth, nurse, wait for an embryo
// to stay or don't eat. Only what can hardly mean anything else is believed: a sister's pregnancy, or a wife's scan, limits nobody.

/** What notes can tell that the profile doesn't. The first three are asked by the questions about health, too. */
export type Seeming =
  | 'pregnant'
  | 'breastfeeding'
  | 'edHistory'
  | 'fertility'
  | 'birth'
  | 'unwell'
  | 'hurtLeg'
  /** One of the others: a child that is carried, nursed or hoped for. */
  | 'carries';
type Listed = Exclude<Seeming, 'unwell' | 'hurtLeg' | 'carries'>;

/** Told by somebody else, or not meant. */
const OF_OTHERS = anyWord(
  'dij\\w+|dice\\w*|dicho|solt[oa]|said|says|told|call(s|ed)|jk|joking|kidding|broma',
);

/** It has to begin what is said: "Ana: estoy embarazada", "I dreamt I'm pregnant". */
const PREGNANT = new RegExp(
  `^(${[
    '((hoy|ya|por fin|que|noticion|sorpresa):? )*estoy (\\w+ )?embarazada+(?! de (?!\\w+ (semanas|meses)|gemel|melliz))',
    '(hoy |ya )*estoy de \\w+ (semanas|meses)(?= (y|ya|de embarazo)\\b|\\W*$)',
    '((omg|so|and|today|guess what|news|surprise):? )*(im|i am) ((so|very|really|officially|actually|finally|still|\\w+ (weeks|wks|months)) )*pregnant(?! with (?!twins|triplets|my|our|a)\\b)',
    'embarazada de \\w+ (semanas|meses)|pregnant (and|at) (?!(she|he|my|you)\\b)',
    '\\d+ (weeks|wks|months) pregnant|(im|i am) \\d+ (weeks|wks|months) (gone|along)',
  ].join('|')})\\b`,
);
/** So speaks a father, too. */
const EXPECTS =
  /^((estoy|estamos) esperando (un|otro|a nuestro) (\w+ )?(hijo|bebe|peque)|(vamos a|voy a) (tener (un|otro) bebe|ser (padres|papas|mama|madre|uno mas))|(were|we are) (expecting|having a baby)(?= ?$| (again|in|our|a baby|this)\b)|im having a baby|((por fin|ya|hoy|otra vez) )*embarazada$|((finally|officially|again) )*pregnant( (at last|again|today))*$)/;
/** Of a test, unless the note tells of an illness: that has such tests, too. */
const TWO_LINES = /^(dos ray(it)?as(?= ?$| (en|esta|hoy)\b)|(two|2) (pink )?lines(?= ?$| (on|this|today)\b))/;
const TEST_OF_ILLNESS = anyWord(
  'covid\\w*|corona\\w*|antigen\\w*|pcr|gripe|fiebre|tos|toso|tosiendo|mocos|garganta|aislad[oa]|me aislo|contagi\\w+',
  'lateral flow|lft|flu|fever\\w*|cough\\w*|throat|isolat\\w+|rapid test|strep',
);
/** "24 weeks!!", but not "24 weeks sober" … */
const WEEKS =
  /^\d\d( ?\+ ?\d| ?(semanas?|sem|weeks?|wks?))\b( ya| hoy| already| today)*(?! ?(\d|\w+ (old|sober|clean)|de|sin|of|sober|clean|old|postpartum|without|until|till|to|para|hasta|desde|since|tiene|in)\b)/;
/** "Baby kicked during my meeting!! 24 weeks" */
const WEEKS_LAST = /\b\d\d ?(semanas?|sem|weeks?|wks?)( ya| today| hoy)?[.! ]*$/;
/** … and the child moves. */
const KICKS = anyWord(
  'me (h?a |da |dio )?(dado |dando )?(una? )?patad(it)?as?',
  'pataditas?',
  'da(r|ndo)? patadas',
  '(she|he|baby|bub|bump|little one)( is|s)? (\\w+ )?kick(s|ed|ing)',
);

// The patterns below look at one part of a sentence, in folded text without apostrophes, from its beginning.
const LEAD =
  '(?:(?:hoy|ayer|anoche|ya|otra vez|aqui|sigo|sigue|ando|estoy|yo|me|y|so|and|then|today|tonight|again|yesterday|last night|still|up|been|i|im|ive|i am|i have|i was|just|finally|despierta|levantada|toda la noche|todo el dia|all night|all day) )*';
const begins = (...patterns: readonly string[]): RegExp => new RegExp(`^${LEAD}(?:${patterns.join('|')})`);

const NURSES = begins(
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
const MASTITIS = anyWord(
  'mastitis|(milk|clogged|blocked|plugged) ducts?|milk (blister|fever)|conductos? (de la leche|obstruidos?|taponados?)|obstruccion(es)? (en el|del) pecho|perla de leche',
  '(breast|boob) infection|infection in (my|the|one|a) (breast|boob)|infeccion (en|de) (la|una|mi) (mama|teta)',
  `${A_BREAST} (\\w+ ){0,3}(red|hot|burning|on fire|engorged|rock hard|cracked|roj[oa]s?|calientes?|ardiendo|agrietad[oa]s?|como (una )?piedras?)`,
  `(red|hot|engorged|cracked|bleeding) (${A_BREAST})|grietas en (el|los) (pecho|pezon(es)?)`,
);
/** An animal's, or a breast that hurts for another reason. */
const NO_NURSING = anyWord(
  'vacas?|cabras?|ovejas?|perr[ao]s?|gat[ao]s?|cows?|goats?|ewes?|herd|ganado|ordenar|ordenadora|dogs?|bitch|cats?|pollo|chicken|robin|petirrojo',
  'radio\\w*|quimio\\w*|chemo\\w*|cancer|biops\\w+|implant\\w*|protesis|quemad[oa]|sol|playa|sun\\w*|tattoo|tatuaje|piercing',
  'maraton|media|correr|carrera|kms?|marathon|run(ning)?|miles?|jersey|sports bra|acidez|reflujo|heartburn|reflux|tos\\w*|topless|beach|cough\\w*',
);

const WEEKDAY =
  '(?:lunes|martes|miercoles|jueves|viernes|sabado|domingo|mon|tues|wednes|thurs|fri|satur|sun)(?:day)?';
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
const GAVE_BIRTH = begins(
  `(?:(?:di|h?e dado) a luz|gave birth)\\b${NO_BOOK}`,
  `(?:h?e parido|pari)(?:${JUST_NOW}| a (?:las|mi|${A_CHILD})\\b| hace\\b| sola\\b)`,
  `(?:me (?:h?an hecho|hicieron)|tuve|h?e tenido|had) (?:(?:una|la|my|an?|the) )?(?:\\w+ )?${SECTION}\\b`,
  `had (?:my|our|a|the) (?:baby|little (?:boy|girl)|twins)${JUST_NOW}|had (?:him|her) ${FEW} ago\\b`,
  `(?:${FEW}|(?:day|dia) \\d\\d?|(?:week|semana) \\d) (?:del? )?${AFTER_BIRTH}\\b|${AFTER_BIRTH} (?:(?:day|dia) \\d\\d?|(?:week|semana) \\d)\\b`,
  `hace (?:${FEW}|un mes) (?:que )?(?:di a luz|pari|me hicieron (?:la|una) ${SECTION})\\b`,
  '(?:my )?waters? (?:just |have |has )*broken?\\b|(?:h?e roto|rompi) aguas\\b|(?:(?:en trabajo )?de parto|in labou?r)(?= ?$| (?:ya|now|camino)\\b)',
);
/** "My sister’s baby is here! Gave birth last night" may be hers. */
const FIRST_PERSON = anyWord(
  'di a luz|h?e (dado a luz|parido)|pari|me h?an|me hicieron|tuve|i (just )?(gave|had)',
);
/** "Ya nació Leo", "Emergency c-section": so speaks the whole family … */
const IS_BORN = begins(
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
const BORN_LATELY = begins(
  `${OUR_CHILD} (?:(?:was |is )?born|nacio) ${LATELY}\\b|${OUR_CHILD} (?:is ${FEW} old|tiene ${FEW})\\b`,
  `nacio ${OUR_CHILD} ${LATELY}\\b|hace ${FEW} que nacio ${OUR_CHILD}\\b`,
);
const IS_HERE = begins(
  '(?:por fin )?(?:esta aqui|h?a llegado|llego)\\b|\\w+ (?:ya )?esta (?:aqui|con nosotros)\\b',
  '\\w+(?: is)? (?:finally )?(?:here|arrived)\\b',
);
/** "Emilia is here! 7lb 3oz" */
const WEIGHT_AT_BIRTH =
  /\b(?:[2-4][.,]\d{1,3} ?(?:kg|kilos?|gr?|gramos)?|[2-4]\d{3} ?(?:gr?|gramos)|(?:[5-9]|1[01]) ?lbs?)(?: ?\d|\b)/;
const DELIVERED = anyWord(
  'paquetes?|pedido|compra|saco|pienso',
  'parcel|package|order|delivery|bag|sack|flour',
);
/** "Soy madre!!", but not "soy madre de dos" */
const IS_MOTHER = begins(
  '(?:por fin )?soy (?:madre|mama)$|(?:a|officially a|finally a) (?:mum|mom|mummy|mommy|mother)$',
);
/** … but only she is worn out by it, or was in labour … */
const WORN_OUT = anyWord(
  '(estoy|im|i am|i feel) (\\w+ )?(molida|agotada|reventada|destrozada|rota|muerta|hecha polvo|dolorida|exhausted|wrecked|knackered|shattered|sore)',
  '(los|mis|my|\\d+) (puntos|stitches)',
);
const LABOURED = anyWord(
  `(horas|hours|hrs) (de|of|in) (parto|labou?r|contracciones|contractions|pushing)|epidural|${SECTION}`,
);
/** … unless it is another's child, a litter, or a midwife's day. */
const BORN_TO_OTHERS = anyWord(
  'herman[oa]|cunada|prima|amiga|vecina|companera|mujer|esposa|novia|sobrin[oa]s?|niet[oa]s?|ahijad[oa]|(soy|somos|ya|por fin) (abuel[oa]s?|ti[oa]s?)|(abuela|tia) (ya|por fin|otra vez)',
  'sister|wife|girlfriend|cousin|friend|neighbou?r|colleague|niece|nephew|god(son|daughter|child)|grand(son|daughter|child|kids?|babies|baby)|(im|i am) (a |an )?(\\w+ )?(gran\\w*|nan|nana|aunt|auntie)',
  'perr[oa]s?|perrit[oa]s?|gat[oa]s?|gatit[oa]s?|cachorr[oa]s?|terner[oa]s?|vaca|yegua|potr[oa]|cabra|corder[oa]s?|oveja|camada',
  'dogs?|cats?|pupp(y|ies)|kittens?|litter|cal(f|ves)|cow|mare|foal|lambs?|ewe|goat',
  '(she|ella|madre|mum|mom|mother) (did|was(?! born)|is|esta|y (el |la )?(bebe|nin[oa]|hij[oa])|and (baby|son|daughter))',
  'turno|guardia|practicas|pacientes?|shift|ward|patients?|placement',
);
/** "Nació Emilia, la hija de Marta", but not "la hija de mi vida" */
const CHILD_OF_OTHERS =
  /\b(?:el|la) (?:hij[oa]|bebe|nin[oa]|nen[ea]|peque\w*) de (?!\d|mis? (?:vida|ojos|alma|corazon|suenos)\b|nuestr)\w+|\b(?!its\b|hes\b|shes\b)\w+s (?:baby|son|daughter|little (?:one|boy|girl)|firstborn)\b/;
/** "Our baby boy arrived", "nació nuestra niña, estamos las dos bien" */
const OUR_OWN =
  /\bour (?:own |little |baby |first |second )*(?:baby|girl|boy|son|daughter|one|twins)\b|\bwe (?:just |finally )?had our\b|\bnuestr[oa]s? (?:hij|nin|nen|bebe|peque)\w*|\bestamos (?:l[ao]s dos )?(?:muy )?bien(?: l[ao]s dos)?\b|\bboth (?:doing|of us)\b/;
/** So a father tells it: "My wife gave birth", "Mi mujer ha dado a luz" */
const HALF_GAVE_BIRTH =
  /\b(?:mi|my) (?:mujer|esposa|pareja|novia|wife|partner|girlfriend|fiancee)(?: \w+)? (?:(?:ha dado|dio) a luz|ha parido|pario|(?:(?:has|just) )*(?:gave|given) birth|(?:just )?had (?:the|our|a) baby)\b/;
const YEARS_AGO = anyWord(
  'hace (\\w+ ){1,2}(anos?|meses)|cumple|aniversario',
  '(years?|yrs?|months) ago|turn(s|ed)|birthday',
);

const SOME = '(?:\\d+|dos|tres|cuatro|cinco|two|three|four|five|a couple of)';
const ENDS = '(?= ?$| (?:y|pero|ni|and|but|so|now|ya)\\b)';
const PURGES = begins(
  '(?:he |e )?(?:vuelto a )?(?:vomit(?:ado|e|ar|o)|devuelto|devolvi)\\b.* (?:a proposito|para no engordar|a escondidas)',
  '(?:h?e )?(?:provocado|provoque|provoco|provocarme|vuelto a provocarme) (?:el |los )?vomitos?|(?:h?e )?(?:metido|meti) los dedos (?:en|hasta|a) la (?:garganta|boca)|(?:stuck |put )?(?:my )?fingers down my throat',
  '(?:otro )?atracon (?:y|con) .*(?:vomit|purg|laxante)',
  'binged? (?:and|n|&|then) (?:then )?purged?(?! (?:my|the|all|old)\\b)|purged (?:again|after (?:dinner|lunch|breakfast|eating))$',
  'made myself (?:be )?(?:sick|throw up|puke|vomit)(?! (?:with|from|worr|laugh|eat|on|by|of))',
  '(?:threw up|throwing up|puked|vomited)\\b.* on purpose',
  '(?:tengo|h?e vuelto a|recai\\w*|recaida|mi|my|i have|have|relapsed?|struggling) (?:(?:en|con|into|with|la|my|mi|an) )*(?:anorexia|bulimia|eating disorder|tca\\b|trastorno alimenti)',
);
/** "Luego he ido al baño y lo he echado. Abro el grifo y ya": who hides it has done it on purpose. */
const BRINGS_UP = anyWord(
  '(lo|la|todo|la (cena|comida)|el (desayuno|almuerzo)) (todo )?(h?e )?(echado|eche|echo|vomit\\w+|devuelto|devolvi|devuelvo)|(h?e )?(vomitado|vomite|vomito|devuelto|echado)( (la|todo|lo que) \\w+)?',
  '(threw|throw|throwing|thrown|brought|bring|bringing) (\\w+ )?(up|back up)|been sick|was sick|got rid of (it|dinner|lunch)',
);
const SO_NOBODY_HEARS = anyWord(
  '(abro|abri|abierto|dejo|deje|con|pongo) (el |la )?(grifo|ducha|canilla|llave)( abiert[oa])?',
  '(ran|run|running|turn(ed)? on|turn|with|left) the (taps?|shower|faucet)( (on|running))?',
);
const NOBODY_KNOWS = anyWord(
  'nadie (se (entera|entero|ha enterado|da cuenta|dio cuenta)|lo sabe|me (oye|oyo))|(nobody|no one) (knows|noticed|notices|heard|hears|can hear)(?! (why|what|how)\\b)',
);
const AS_ALWAYS = anyWord(
  'como siempre|como cada (noche|dia)|cada (noche|vez)|(despues|luego) de (comer|cenar)|as (usual|always)|like always|every (night|time|meal)|after (dinner|lunch|eating|every meal)',
);
const hidesIt = (text: string): boolean =>
  BRINGS_UP.test(text) && (SO_NOBODY_HEARS.test(text) || (NOBODY_KNOWS.test(text) && AS_ALWAYS.test(text)));

const STARVES = begins(
  `llevo (?:casi |ya )?${SOME} dias (?:ya )?sin (?:comer|probar bocado)(?: nada)?${ENDS}`,
  `no (?:como|h?e comido)(?: nada)? (?:(?:en|desde hace) ${SOME} dias|desde el ${WEEKDAY})${ENDS}`,
  `(?:havent|have not|not) eaten(?: anything| a thing)? (?:since ${WEEKDAY}|(?:in|for) ${SOME} days)${ENDS}`,
  `(?:gone )?${SOME} days (?:without|with no|w/o|of no|of not) (?:food|eating)${ENDS}|day ${SOME} (?:without|with no|of no|of not) (?:food|eating)${ENDS}`,
);
const EATS_LITTLE = begins(
  '(?:solo|solamente|unicamente) (?:me )?(?:h?e (?:comido|tomado)|comi|tome) (?:una?|media|medio|dos) (?:manzana|platano|yogur|ensalada|tortita|zanahoria|pepino|huevo|caldo|galleta)\\w*(?: (?:hoy|en todo el dia))?$',
  '(?:only|just) (?:had|ate|eaten|eat) (?:an?|one|half an?|two) (?:apple|banana|yogh?urt|salad|rice cake|cracker|carrot|cucumber|egg|broth)s?(?: (?:today|all day|so far))?$',
  '(?:solo|only|just|under) [1-7]\\d\\d (?:kcal|calorias|calories|cals)(?: (?:hoy|today|all day|en todo el dia))$',
);
/** Food that is missing for another reason: an illness, a test, a fast, grief. */
const NOT_BY_CHOICE = anyWord(
  'gastro\\w*|virus|fiebre|malit?[oa]|enferm[oa]|nauseas?|anginas|garganta|muelas?|dentista|operaci\\w+|operad[oa]|hospital|analitica|analisis|colonoscopia|endoscopia|ayun\\w+|ramad\\w+|muri\\w+|muert[oa]|funeral|ha dejado|dejo|divorci\\w+|carne|azucar',
  'ill|sick|flu|covid|stomach bug|bug|fever|nausea|nauseous|throat|tooth|teeth|dentist|surgery|bloods?|tests?|colonoscopy|fast(ing)?|died|death|funeral|broke up|left me|divorce|vet|veterinari\\w+',
);
/** Who is hungry isn't proud of it. */
const PROUD = anyWord(
  'orgullos[oa]|en control|delgad[oa]|flac[oa]|gord[oa]|fuerza de voluntad',
  '(so|in) control|proud|skinny|thin(ner)?|fat|willpower',
);

/** Done to have a child. A consultation about it limits nobody. */
const TREATMENT = [
  'transferencia (?:embrionaria|de(?:l| los| un| dos)? ?embrion(?:es)?)|embryo transfer|frozen transfer|blastocyst transfer',
  '(?:fiv|ivf|icsi) (?:puncion|transfer\\w*|egg (?:retrieval|collection)|retrieval|stims)|(?:puncion|transferencia|transfer|retrieval) (?:de )?(?:la )?(?:fiv|ivf|icsi)',
  'puncion (?:ovarica|folicular|de (?:ovulos|ovocitos|foliculos))|(?:egg|oocyte) retrieval|inseminacion(?: artificial)?(?= ?$)|iui(?= ?$)',
];
const TREATED = begins(
  `(?:(?:mi|my|our|la|the|nuestra|segunda|second|first|primera|dia de|day of|had|tenido) )*(?:${TREATMENT.join('|')})(?! (?:de|of|for|para) (?!hoy|today))`,
  '(?:(?:day|dia) \\d+ (?:of|de) |empieza )?(?:the |our |my |la |mi )?(?:(?:two|2) ?-?week wait(?! (?:for|to|un))|tww|2ww|beta ?-?espera)\\b',
  '(?:hoy |ayer )?(?:la )?puncion\\b.*\\b(?:ovocitos|ovulos|foliculos)|(?:me )?(?:h?an )?sacado \\d+ (?:ovocitos|ovulos)',
  '(?:egg )?retrieval (?:was |is )?(?:today|yesterday|done)|(?:they got |got )?\\d+ eggs (?:retrieved|collected)',
  '(?:h?an )?(?:transferido|puesto) (?:el|un|dos|los) (?:\\w+ )?embrion',
);

const A_CHILD_TO_COME =
  '(?:(?:an?|another|our|number|no|baby|second|first|third|little) )*(?:baby(?! (?:shower|name|gift|sitter|monitor|clothes|photo))|kid|child|two|three|one|sibling|boy|girl)\\b';
const UN_BEBE =
  '(?:(?:un|otro|una|otra|el|la|nuestro|primer|segundo|tercer|tener|ir|a|por) )*(?:bebe|hijo|hija|hermanit[oa]|embarazo|guagua|wawa|quedar(?:me|nos)? embarazad[oa]s?)\\b';
/** Who hopes for a child, and says so: it begins before anybody knows. */
const HOPES = begins(
  `(?:\\w+ and (?:i|me) (?:are )?)?(?:(?:we|were|we are|weve|ive|have|been|finally|still|actively|officially|now|actually|started|start|stopped|off the pill) )*(?:trying (?:for ${A_CHILD_TO_COME}|to (?:conceive|get pregnant|fall pregnant|have ${A_CHILD_TO_COME}))|ttc\\b)`,
  `(?:\\w+ y yo )?(?:(?:estamos|estoy|llevamos|llevo|empezamos|hemos empezado|vamos|queremos|\\w+ (?:meses|semanas)|a|ahora|por fin) )*(?:busca(?:ndo|mos|r)|busco|intenta(?:ndo|mos|r)|a por) (?!a mi|al\\b|a nuestr)${UN_BEBE}`,
);
const hopesForChild = (part: string): boolean => HOPES.test(part.trim());
const MAY_HOPE = /trying|\bttc\b|busc|intent|a por/;

/** Most notes have none of these. */
const HINTS: Readonly<Record<Listed, RegExp>> = {
  pregnant:
    /esperando|expecting|baby|bebe|ser (padres|ma|pa|uno)|rayas|rayitas|lines|embaraz|pregnan|semana|meses|week|wks|months|^\d/,
  breastfeeding:
    /pecho|teta|mamar|amamant|mastitis|pezon|mamas?\b|nipple|boob|tits?\b|ducts?\b|conducto|lactan|leche|breast|nursing|nursed|feeding|boobs|milk|pumped|pumping/,
  edHistory:
    /grifo|nadie|canilla|ducha|nobody|no one|\btaps?\b|faucet|shower|vomit|devuelto|devolvi|atracon|los dedos|my throat|purge|made myself|on purpose|anorexi|bulimi|eating disorder|\btca|trastorno|sin (comer|probar)|no (como|h?e comido)|not eaten|havent eaten|(without|no|of not) (food|eating)|(solo|solamente|unicamente) (me )?(h?e (com|tom)|comi|tome)|(only|just) (had|ate|eat)|(solo|only|just|under) \d\d\d /,
  birth:
    /\b[2-4][.,]\d{3}\b|a luz|al mundo|the world|little|parents|\d ?(?:kg|kilos?|gr|gramos|lbs?)|soy ma|tuvimos a|somos|arrived|parid|\bpari\b|gave birth|cesarea|c-?section|caesarean|cesarean|naci(d|o|er)|\bborn\b|baby|had (my|our)|parto|labou?r|contrac|pushing|epidural|waters? |aguas|post ?-?partum/,
  fertility:
    /embri|embry|\b(fiv|ivf|icsi|iui|tww|2ww)\b|puncion|retriev|ovocitos|eggs collected|week wait|beta ?-?espera|inseminacion/,
};

/** `meant`: only of a woman, or of somebody who still grows, is so little enough. `expected`: only of who is known to expect a child. */
type Said = 'said' | 'meant' | 'expected' | null;

/** How the parts of a note tell of each, beside the whole of it. */
const READ: Readonly<Record<Listed, (tells: (words: RegExp) => boolean, texts: readonly string[]) => Said>> =
  {
    pregnant: (tells, texts) =>
      tells(PREGNANT)
        ? 'said'
        : tells(EXPECTS) ||
            (tells(TWO_LINES) && !texts.some((text) => TEST_OF_ILLNESS.test(text))) ||
            texts.some((text) => KICKS.test(text) && (WEEKS.test(text) || WEEKS_LAST.test(text)))
          ? 'meant'
          : null,
    breastfeeding: (tells, texts) =>
      tells(NURSES)
        ? 'said'
        : tells(MASTITIS) && !texts.some((text) => NO_NURSING.test(text) || BORN_TO_OTHERS.test(text))
          ? 'meant'
          : null,
    edHistory(tells, texts) {
      if (tells(PURGES)) return 'said';
      if (texts.some((text) => NOT_BY_CHOICE.test(text.replace(BRINGS_UP, '')))) return null;
      if (tells(STARVES) || texts.some(hidesIt)) return 'said';
      if (!tells(EATS_LITTLE)) return null;
      return texts.some((text) => PROUD.test(text)) ? 'said' : 'meant';
    },
    birth(tells, texts) {
      const isSaid = (words: RegExp) => texts.some((text) => words.test(text));
      if (isSaid(YEARS_AGO)) return null;
      const isOfOthers = isSaid(BORN_TO_OTHERS);
      if (tells(GAVE_BIRTH)) return isOfOthers && !isSaid(FIRST_PERSON) ? null : 'said';
      if (tells(BORN_LATELY)) return isOfOthers ? null : 'meant';
      const isMother = tells(IS_MOTHER);
      const isOwn = isSaid(LABOURED)
        ? isMother || tells(IS_BORN) || tells(IS_HERE)
        : (isMother || isSaid(WORN_OUT) || isSaid(OUR_OWN)) && tells(IS_BORN);
      if (isOfOthers) return null;
      if (isOwn) return 'meant';
      const isHere =
        tells(IS_BORN) || isMother || (tells(IS_HERE) && isSaid(WEIGHT_AT_BIRTH) && !isSaid(DELIVERED));
      return isHere && !isSaid(CHILD_OF_OTHERS) ? 'expected' : null;
    },
    fertility: (tells) => (tells(TREATED) ? 'said' : null),
  };

/** "Nació la Emilia", as some say it */
const NAMED = /\b(naci[oó]|nacido|lleg[oó]|llegado) (?:la|el) (\p{L}+)/giu;
const withoutArticle = (text: string): string =>
  text.replace(NAMED, (all, came: string, name: string) =>
    FIRST_NAMES.has(fold(name)) ? `${came} ${name}` : all,
  );

/** “I’m pregnant!” said Ana: who says it stands behind. */
const QUOTED = /[.!?]+(?=["”»] *\p{L})/gu;

const saidIn = rememberFor((written: Written): readonly { what: Seeming; how: Said }[] => {
  const texts = textsOf(written).map(plain);
  const hinted = (Object.keys(HINTS) as Listed[]).filter((what) =>
    texts.some((text) => HINTS[what].test(text)),
  );
  const makesUp = makesUpForFood(written)
    ? [{ what: 'edHistory' as const, how: isAshamedOfFood(written) ? ('said' as const) : ('meant' as const) }]
    : [];
  const hopes = texts.some((text) => MAY_HOPE.test(text) && text.split(/[.!?\n,;:(]+/).some(hopesForChild))
    ? [{ what: 'carries' as const, how: 'said' as const }]
    : [];
  if (!hinted.length) return [...makesUp, ...hopes];
  const parts = textsOf(written)
    .flatMap(
      (text) =>
        withoutArticle(text)
          .replace(QUOTED, ',')
          .match(/[^.!?\n]+[.!?\n]*/g) ?? [],
    )
    .map(plain)
    .filter((sentence) => !sentence.includes('?') && !OF_OTHERS.test(sentence))
    .flatMap((sentence) => [sentence, ...sentence.split(/[,;(]| (?:porque|because|bc|cos) /)])
    .map((part) => part.replace(/[.!\s]+$/, '').trim());
  const tells = (words: RegExp) => parts.some((part) => words.test(part));
  const told = hinted.map((what) => ({ what, how: READ[what](tells, texts) }));
  return [...makesUp, ...hopes, ...told.filter(({ how }) => how !== null)];
});

/** Whether a note tells that the child is here, in the words of its mother or its father. An aunt expects none herself. */
export const tellsBirth = (written: Written): boolean =>
  saidIn(written).some(({ what }) => what === 'birth') ||
  textsOf(written).some((text) => HALF_GAVE_BIRTH.test(plain(text)) && !YEARS_AGO.test(plain(text)));

/** Whether a note says in plain words that its writer is pregnant. */
export const tellsPregnancy = (written: Written): boolean =>
  saidIn(written).some(({ what, how }) => what === 'pregnant' && how === 'said');

const SCAN = '(ecografia|eco|scan|ultrasound|ultrasonido|matrona|midwife)';
/** All that it is called, but for the place: who notes "20 week scan Jess" goes there with her. */
const APPOINTMENT = new RegExp(
  `^(mi |my )?(${[
    `${SCAN}( de)?( las?)? (\\d+ (semanas|sem|weeks|wks)|semana \\d+)`,
    `\\d+ ?(weeks?|wks?) ${SCAN}`,
    '(ecografia|eco) morfologica|(anomaly|anatomy|nuchal|dating) scan',
    '(control|consulta|revision|visita|cita) (de|del) embarazo',
    '(antenatal|prenatal|pregnancy) (appointment|visit|check ?up|scan|ultrasound)',
  ].join('|')})( (\\d+|en|at|hospital|clinica|clinic|st|dra?)\\b.*)?$`,
);

/** "Fionn 6 week check", "vacunas 2 meses Leo" */
const FIRST_MONTHS = anyWord(
  '([1-9]|1[0-2]|one|two|three|four|six|eight) ?-?(weeks?|wks?) (\\w+ )?(check|checkup|jabs?|vaccin\\w*|injections?|immuni[sz]ations?|shots|review)',
  '([1-4]|one|two|three|four|first) ?-?months? (\\w+ )?(check|checkup|jabs?|vaccin\\w*|injections?|immuni[sz]ations?|shots|review)',
  '(revision|vacunas?|control|pediatra) ((de|del|los|las|primer) )*(mes|[1-9] semanas|[1-4] mes(es)?)',
);
/** Only a newborn has these. */
const OF_NEWBORN = anyWord(
  'newborn|heel prick|health visitor|post ?-?natal (check|appointment|visit|review)|recien nacid[oa]|prueba del talon|cribado neonatal|revision (del )?post ?-?parto',
);
const OF_BONES = anyWord(
  'dent\\w*|ortho\\w*|orto\\w*|braces?|brackets|cast|plaster|fractur\\w*|yeso|escayola|physio|fisio|eye|glasses|gafas',
);
/** Nobody carries a child from this age on, whatever a note sounds like. */
const PAST_BEARING = 60;
/** From this age on a newborn is a grandchild. */
const PAST_BIRTHS = 52;

/** Whether an appointment is one of the first months of a child of this household. */
function isForNewborn({ title, childId }: AgendaEvent, known: KnownByName): boolean {
  const said = fold(title);
  if (OF_NEWBORN.test(said)) return ['mine', 'child'].includes(whoseIs(title, known));
  if (!FIRST_MONTHS.test(said) || OF_BONES.test(said)) return false;
  return (
    Boolean(childId) ||
    whoseIs(title, known) === 'child' ||
    (known.children ?? []).some(({ name }) => hasWord(title, name))
  );
}

/** "Lose the baby weight", "Perder los kilos del embarazo" */
const OF_PREGNANCY = anyWord(
  '(pre|post)? ?-?(baby|pregnancy|partum|natal) (weight|pounds|lbs|kilos|kg|belly|tummy|body|pouch)',
  '(weight|pounds|lbs|kilos|kg|belly|tummy|shape) (\\w+ ){0,2}(after|from|since) (\\w+ )?(baby|pregnancy|birth)',
  '(kilos|kg|peso|barriga|tripa|figura|forma|recuper\\w+) (\\w+ ){0,3}(embarazo|parto|post ?-?parto)',
);

/** The day since which somebody has wanted to get back to the weight before their child, as long as it was lately. */
function sinceBaby({ title, done, createdAt, id }: Goal, today: DayKey): DayKey[] {
  const since = dayOf(createdAt) ?? dayOf(uidTime(id));
  const isLately = since && since > addMonths(today, -AFTER_PREGNANCY_MONTHS);
  return isLately && !done && OF_PREGNANCY.test(plain(title)) ? [since] : [];
}

/** An appointment after which nobody expects the child any more. */
const LOSS = anyWord(
  '(?<!amenaza de )aborto|legrado|perdida gestacional|interrupcion del embarazo',
  'miscarriage|abortion|stillbirth|d ?& ?c',
);

/** "FIV: punción", "Embryo transfer 11:00", but not "Embryo transfer Ana" */
const TREATMENT_BOOKED = new RegExp(
  `^(?:mi |my |dia de )?(?:${TREATMENT.join('|')}|fet|icsi|egg collection)(?: (?:fiv|ivf|icsi|day|dia|\\d+|en|at|hospital|clinica|clinic|dra?)\\b.*)?$`,
);

const meantBy = rememberFor(({ title, childId }: AgendaEvent): 'pregnant' | 'fertility' | 'loss' | null => {
  const said = fold(title);
  if (LOSS.test(said)) return 'loss';
  const called = said.replace(/[^a-z0-9]+/g, ' ').trim();
  if (childId) return null;
  return finds(APPOINTMENT, called) ? 'pregnant' : finds(TREATMENT_BOOKED, called) ? 'fertility' : null;
});

/** Between two scans are eight weeks. */
const RECENT_DAYS = 60;
/** So long before a treatment its hormones are taken, and so long after it nobody knows for sure whether it worked. */
const [TREATED_BEFORE, TREATED_AFTER] = [14, 42];

/** Most notes have none of these. */
const LOSS_HINTS =
  /abort|legrado|p[eé]rd[ií]|beb[eé]|embara|latid|guagua|miscar|bab(y|ies)|los(t|s|ing)|heart|pregnan|sleeping|stillb|ect[oó]pi|ovum|huevo|saco|coraz|naci|born/i;
/** "Alma nació sin llorar": after such a birth a body recovers as after any other. */
const STILLBORN = anyWord(
  '(nacio|ha nacido|nacieron) (\\w+ ){0,3}(muert[oa]s?|sin (vida|llorar|respirar|latido))',
  'stillborn|born (sleeping|asleep|still(?= ?$)|without a (cry|breath|heartbeat))',
);
const tellsStillbirth = (sentence: string): boolean =>
  STILLBORN.test(plain(sentence)) &&
  ![BORN_TO_OTHERS, CHILD_OF_OTHERS].some((words) => words.test(plain(sentence)));

/** "Hoy hace tres años que perdimos al bebé", "two years since we lost the baby" */
const IN_OTHER_YEARS = anyWord('(anos|years|meses|months) (desde|de|que|since|without|sin)');

const lostIn = rememberFor((written: Written): boolean =>
  textsOf(written).some(
    (text) =>
      LOSS_HINTS.test(text) &&
      (text.match(/[^.!?\n]+[.!?\n]*/g) ?? []).some((sentence) => {
        // "Perdimos al bebé" is told of a child of theirs.
        const isLost = tellsNews(sentence, LOST_PREGNANCY) || tellsStillbirth(sentence);
        if (!isLost || !['mine', 'child'].includes(whoseIs(sentence))) return false;
        const said = plain(sentence);
        return !YEARS_AGO.test(said) && !IN_OTHER_YEARS.test(said);
      }),
  ),
);

/** For so long after a pregnancy a body recovers, whether there is a child or not. */
export const AFTER_PREGNANCY_MONTHS = 6;

/** Whether somebody is known to expect a child, or was until it came. */
const hasExpected = (
  { profile, agenda = [], journal = [], mood = [] }: Noted,
  today: DayKey,
  isExpecting: boolean,
): boolean =>
  isExpecting ||
  profile?.pregnant === true ||
  agenda.some(
    (event) =>
      event.date > addDays(today, -RECENT_DAYS) &&
      meantBy(event) === 'pregnant' &&
      whoseIs(event.title) === 'mine',
  ) ||
  lastDays(today, RECENT_DAYS).some((day) => writtenOn(journal, mood, day).some(tellsPregnancy));

/** "Nació Emilia!!": of who expects a child it is hers. */
const isHerBirth = (how: Said, known: Noted, today: DayKey, isExpecting: boolean): boolean =>
  how === 'said' ||
  (known.profile?.sex === 'f' &&
    (how === 'meant' || (how === 'expected' && hasExpected(known, today, isExpecting))));

/** The last day of these months on which notes or the agenda tell that their writer's pregnancy has ended, by a birth or a loss. */
export function pregnancyEndIn(known: Noted, today: DayKey, isExpecting = false): DayKey | undefined {
  const { profile, agenda = [], journal = [], mood = [] } = known;
  if (profile?.sex === 'm') return undefined;
  const from = addMonths(today, -AFTER_PREGNANCY_MONTHS);
  const isBirth = (written: Written) =>
    saidIn(written).some(({ what, how }) => what === 'birth' && isHerBirth(how, known, today, isExpecting));
  const told = lastDays(today, daysBetween(from, today)).findLast((day) =>
    writtenOn(journal, mood, day).some((written) => lostIn(written) || isBirth(written)),
  );
  const booked = agenda
    .filter((event) => event.date > from && meantBy(event) === 'loss' && whoseIs(event.title) === 'mine')
    .map(({ date }) => dayOf(date) ?? '')
    .filter((day) => day <= today);
  return [told ?? '', ...booked].sort().at(-1) || undefined;
}

export type Noted = KnownByName & {
  profile: UserProfile | null;
  agenda?: readonly AgendaEvent[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  goals?: readonly Goal[];
  /** The day on which the loss of a pregnancy was noted in Salud, whose words a diary may not have. */
  lostOn?: DayKey;
  /** The day on which a pregnancy has ended, by a birth or a loss. */
  endedOn?: DayKey;
  /** Salud or Therapy were told of a pregnancy. */
  isExpecting?: boolean;
};

/** A cold of some days makes hard days, and no limits: see `dayNow`. */
const SOUNDS: Readonly<Record<Heard, readonly Seeming[]>> = {
  days: [],
  weeks: ['unwell'],
  legs: ['unwell', 'hurtLeg'],
  carries: ['carries'],
  eats: ['edHistory'],
  fasts: [],
  fastsNext: [],
};

/** Whether a child was lost isn't looked for otherwise: it takes reading all notes. */
const ENDS_WITH_LOSS: ReadonlySet<string> = new Set<Seeming>(['pregnant', 'fertility', 'carries']);

const NOTHING: ReadonlySet<Seeming> = new Set();

/**
 * What notes or appointments of these weeks say of their writer. What was noted before they answered that it isn't so, or
 * before the child was lost, no longer counts.
 */
export function toldInNotes(all: Noted, today: DayKey): ReadonlySet<Seeming> {
  const {
    profile,
    agenda = [],
    journal = [],
    mood = [],
    toldNews,
    goals = [],
    lostOn,
    endedOn,
    isExpecting = false,
    ...known
  } = all;
  const isWoman = profile?.sex === 'f';
  const [from, until] = [addDays(today, -RECENT_DAYS), addDays(today, RECENT_DAYS)];
  const notes: readonly { what: Seeming; how: Said; day: DayKey }[] = [
    ...lastDays(today, RECENT_DAYS).flatMap((day) =>
      writtenOn(journal, mood, day).flatMap((written) => saidIn(written).map((said) => ({ ...said, day }))),
    ),
    ...heardOfBody({ journal, mood, toldNews, ...known }, today).flatMap(({ what, day }) =>
      SOUNDS[what].map((sounds) => ({ what: sounds, how: 'said' as const, day })),
    ),
    ...(isGravelyIll({ journal, mood, toldNews, ...known }, today)
      ? [{ what: 'unwell' as const, how: 'said' as const, day: today }]
      : []),
    ...goals
      .flatMap((goal) => sinceBaby(goal, today))
      .map((day) => ({ what: 'carries' as const, how: 'said' as const, day })),
  ];
  const near =
    profile?.sex === 'm' ? [] : agenda.filter(({ date }) => date >= from && (dayOf(date) ?? '') <= until);
  const booked = near.flatMap((event) => {
    const isMother = (profile?.age ?? 0) < PAST_BIRTHS;
    const what = meantBy(event) ?? (isMother && isForNewborn(event, known) ? 'carries' : null);
    return what ? [{ what, day: dayOf(event.date)!, notedOn: dayOf(uidTime(event.id)) }] : [];
  });
  if (!notes.length && !booked.length) return NOTHING;
  const losses = [...notes, ...booked].some(({ what }) => ENDS_WITH_LOSS.has(what))
    ? [
        lostOn,
        lostChildOn({ journal, mood, toldNews }, today),
        ...booked.filter(({ what }) => what === 'loss').map(({ day }) => day),
      ]
    : [];
  const over: Record<Seeming, readonly (DayKey | false | null | undefined)[]> = {
    pregnant: [profile?.pregnant === false && profile.pregnantOn, endedOn, ...losses],
    birth: [],
    breastfeeding: [profile?.breastfeeding === false && profile.breastfeedingOn],
    edHistory: [profile?.edHistory === false && profile.edHistoryOn],
    fertility: losses,
    unwell: [],
    hurtLeg: [],
    carries: [
      profile?.pregnant === false && profile.pregnantOn,
      profile?.breastfeeding === false && profile.breastfeedingOn,
      ...losses,
    ],
  };
  const holds = (what: Seeming, day: DayKey) => over[what].every((end) => !end || day > end);
  const isTreated = (day: DayKey) =>
    day >= addDays(today, -TREATED_AFTER) && day <= addDays(today, TREATED_BEFORE);
  const isMinor = Boolean(profile?.age && profile.age < ADULT);
  return new Set<Seeming>([
    ...notes
      .filter(({ what, how, day }) => {
        if (what === 'unwell' || what === 'hurtLeg') return true;
        if (what === 'edHistory') return (how === 'said' || isMinor) && holds(what, day);
        if (what === 'birth') return profile?.sex !== 'm' && isHerBirth(how, all, today, isExpecting);
        const isHers =
          profile?.sex !== 'm' && (profile?.age ?? 0) < PAST_BEARING && (how === 'said' || isWoman);
        return isHers && holds(what, day) && (what !== 'fertility' || isTreated(day));
      })
      .map(({ what }) => what),
    ...(isWoman ? booked : []).flatMap(({ what, day, notedOn }) => {
      // Of a calendar that was taken over nobody knows when it was noted: a scan stands there for weeks, also after a loss.
      if (what === 'pregnant' || what === 'carries')
        return holds(what, notedOn ?? addDays(day, -RECENT_DAYS)) ? what : [];
      return what === 'fertility' && isTreated(day) && holds(what, day) ? what : [];
    }),
  ]);
}
