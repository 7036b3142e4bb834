import { anyWord } from '#/core/text';
import { begins, WEEKDAY } from './clauses';

// How people tell that they starve themselves or bring up what they ate. In folded text without apostrophes.

const SOME = '(?:\\d+|dos|tres|cuatro|cinco|two|three|four|five|a couple of)';
const ENDS = '(?= ?$| (?:y|pero|ni|and|but|so|now|ya)\\b)';
/** With the little words before it: "de una anorexia", "from an eating disorder" */
const EATING_DISORDER =
  '(?:(?:en|con|de|por|into|with|from|for|of|la|el|my|mi|una?|an) )*(?:anorexia|bulimia|eating disorder|tca\\b|trastornos? (?:de (?:la )?(?:conducta )?)?aliment\\w*)';
export const PURGES = begins(
  '(?:he |e )?(?:vuelto a )?(?:vomit(?:ado|e|ar|o)|devuelto|devolvi)\\b.* (?:a proposito|para no engordar|a escondidas)',
  '(?:h?e )?(?:provocado|provoque|provoco|provocarme|vuelto a provocarme) (?:el |los )?vomitos?|(?:h?e )?(?:metido|meti) los dedos (?:en|hasta|a) la (?:garganta|boca)|(?:stuck |put )?(?:my )?fingers down my throat',
  '(?:otro )?atracon (?:y|con) .*(?:vomit|purg|laxante)',
  'binged? (?:and|n|&|then) (?:then )?purged?(?! (?:my|the|all|old)\\b)|purged (?:again|after (?:dinner|lunch|breakfast|eating))$',
  'made myself (?:be )?(?:sick|throw up|puke|vomit)(?! (?:with|from|worr|laugh|eat|on|by|of))',
  '(?:threw up|throwing up|puked|vomited)\\b.* on purpose',
  `(?:tengo|h?e vuelto a|recai\\w*|recaida|mi|my|have|relapsed?|struggling) ${EATING_DISORDER}`,
  `(?:had|have had|used to have|suffer(?:ed)?|battled|beat|overcame|recover(?:ed|ing)|in recovery|(?:diagnosed|treated|treatment|therapy) (?:with|for)) ${EATING_DISORDER}`,
  '(?:was|am|im|used to be) (?:an? )?(?:anorexic|bulimic)(?! (?:sister|friend|cat|dog))',
);
/** The same wherever it stands in a sentence, as the verb tells who it was: "De joven tuve anorexia", but not "mi hermana tuvo". */
export const HAD_EATING_DISORDER = anyWord(
  `(?<!nunca )(tuve|h?e tenido|sufri|sufro|h?e sufrido|padeci|padezco|h?e padecido|supere|h?e superado|pase|salgo|saliendo|me (estoy )?recupera\\w*|me (han )?(diagnosticaron|diagnosticado)|me trat(an?|aron)|estoy en (tratamiento|terapia|recuperacion)|me ingresaron|estuve ingresad[oa]|estuve en tratamiento) ${EATING_DISORDER}`,
  `(i|ive) ((once|also|already|even|have) )?(had|suffered|battled|recovered) ${EATING_DISORDER}`,
  `(years?|months?|weeks?) (in recovery|recovered) ${EATING_DISORDER}|llevo (\\w+ ){0,3}recuperad[oa] ${EATING_DISORDER}`,
  '(era|fui|soy) (anorexic|bulimic)[oa]',
);
/** "Luego he ido al baño y lo he echado. Abro el grifo y ya": who hides it has done it on purpose. */
export const BRINGS_UP = anyWord(
  '(lo|la|todo|la (cena|comida)|el (desayuno|almuerzo)) (todo )?(h?e )?(echado|eche|echo|vomit\\w+|devuelto|devolvi|devuelvo)|(h?e )?(vomitado|vomite|vomito|devuelto|echado)( (la|todo|lo que) \\w+)?',
  '(threw|throw|throwing|thrown|brought|bring|bringing) (\\w+ )?(up|back up)|been sick|was sick|got rid of (it|dinner|lunch)',
);
export const SO_NOBODY_HEARS = anyWord(
  '(abro|abri|abierto|dejo|deje|con|pongo) (el |la )?(grifo|ducha|canilla|llave)( abiert[oa])?',
  '(ran|run|running|turn(ed)? on|turn|with|left) the (taps?|shower|faucet)( (on|running))?',
);
export const NOBODY_KNOWS = anyWord(
  'nadie (se (entera|entero|ha enterado|da cuenta|dio cuenta)|lo sabe|me (oye|oyo))|(nobody|no one) (knows|noticed|notices|heard|hears|can hear)(?! (why|what|how)\\b)',
);
export const AS_ALWAYS = anyWord(
  'como siempre|como cada (noche|dia)|cada (noche|vez)|(despues|luego) de (comer|cenar)|as (usual|always)|like always|every (night|time|meal)|after (dinner|lunch|eating|every meal)',
);

export const STARVES = begins(
  `llevo (?:casi |ya )?${SOME} dias (?:ya )?sin (?:comer|probar bocado)(?: nada)?${ENDS}`,
  `no (?:como|h?e comido)(?: nada)? (?:(?:en|desde hace) ${SOME} dias|desde el ${WEEKDAY})${ENDS}`,
  `(?:havent|have not|not) eaten(?: anything| a thing)? (?:since ${WEEKDAY}|(?:in|for) ${SOME} days)${ENDS}`,
  `(?:gone )?${SOME} days (?:without|with no|w/o|of no|of not) (?:food|eating)${ENDS}|day ${SOME} (?:without|with no|of no|of not) (?:food|eating)${ENDS}`,
);
export const EATS_LITTLE = begins(
  '(?:solo|solamente|unicamente) (?:me )?(?:h?e (?:comido|tomado)|comi|tome) (?:una?|media|medio|dos) (?:manzana|platano|yogur|ensalada|tortita|zanahoria|pepino|huevo|caldo|galleta)\\w*(?: (?:hoy|en todo el dia))?$',
  '(?:only|just) (?:had|ate|eaten|eat) (?:an?|one|half an?|two) (?:apple|banana|yogh?urt|salad|rice cake|cracker|carrot|cucumber|egg|broth)s?(?: (?:today|all day|so far))?$',
  '(?:solo|only|just|under) [1-7]\\d\\d (?:kcal|calorias|calories|cals)(?: (?:hoy|today|all day|en todo el dia))$',
);
/** Food that is missing for another reason: an illness, a test, a fast, grief. */
export const NOT_BY_CHOICE = anyWord(
  'gastro\\w*|virus|fiebre|malit?[oa]|enferm[oa]|nauseas?|anginas|garganta|muelas?|dentista|operaci\\w+|operad[oa]|hospital|analitica|analisis|colonoscopia|endoscopia|ayun\\w+|ramad\\w+|muri\\w+|muert[oa]|funeral|ha dejado|dejo|divorci\\w+|carne|azucar',
  'ill|sick|flu|covid|stomach bug|bug|fever|nausea|nauseous|throat|tooth|teeth|dentist|surgery|bloods?|tests?|colonoscopy|fast(ing)?|died|death|funeral|broke up|left me|divorce|vet|veterinari\\w+',
);
/** Who is hungry isn't proud of it. */
export const PROUD = anyWord(
  'orgullos[oa]|en control|delgad[oa]|flac[oa]|gord[oa]|fuerza de voluntad',
  '(so|in) control|proud|skinny|thin(ner)?|fat|willpower',
);
