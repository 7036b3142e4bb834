import { anyWord } from '#/core/text';

// How people hint that a child they expected won't be born, or that none is on its way. In folded text without apostrophes. How
// they say it plainly stands in `hardNews.ts`.

const FERTILITY = '(?:embryos?|embrion(?:es)?|implantation|ivf|fiv|icsi|iui|inseminacion)';
const ROUND = '(?:rounds?|cycles?|transfer|rondas?|ciclos?|transferencia)';
const OF_CANCER = '(?:chemo\\w*|quimio\\w*|radio\\w*|cancer|biops\\w+)';
/** No child this time, and none was there: who goes on trying still takes what it would need. */
const NOT_THIS_TIME = [
  // A treatment that didn't work: "The embryo didn't take", "Third round, negative", but not a father's last round of chemo
  `${FERTILITY}\\b[^.!?]*\\b(?:didnt|hasnt|havent|wont|never|failed|negative|arrested|no|tampoco|ha fallado|fallo|fallid[oa]|negativ[oa])|(?:failed|failing|fallado|fallo|fallid[oa]|prendido|implantado|agarrado) [^.!?]*${FERTILITY}`,
  `negativ[eoa]\\b.*\\b${ROUND}(?!.*${OF_CANCER})|${ROUND}\\b.*\\bnegativ[eoa](?<!${OF_CANCER}.*)`,
  '\\bbeta\\b[^.!?]*\\bnegativ[eoa]|negativ[eoa] [^.!?]*\\bbeta\\b',
  '(?<=^|[.!?,] ?|\\b(?:im|i am|i was|i wasnt|were|still) )(?:still )?not pregnant|no estoy embarazada|bfn|(?:last|final|no more|ultimo|mas) (?:embryos?|embrion(?:es)?)',
  '(?:got|have) my period|period (?:came|arrived|started|is here)|me (?:ha )?(?:bajado|bajo|venido|vino) la regla',
];
export const ONLY_TRIED = anyWord(...NOT_THIS_TIME);

/** What may be said of any other day. The note has to be heard as a loss, too. */
export const HINTS_OF_LOST_CHILD = anyWord(
  '(?:lost|losing) (?:him|her|it|them|both)\\b[^a-z]*(?:(?:at|just|only) )*(?:\\d+|[a-z]+(?:-[a-z]+| [a-z]+)?) weeks|(?:lo|la|los|las) (?:he |hemos )?perd(?:i|ido|imos)\\b[^a-z]*(?:(?:a las|de|con|solo) )*(?:\\d+|\\w+(?: y \\w+)?) semanas',
  '(?:he|she|they) (?:was|were) (?:stillborn|born (?:sleeping|asleep|still))|nacio (?:dormid[oa]|sin vida|muert[oa])|stillb\\w+ at \\w+',
  // "Alma nació el domingo sin llorar", but not "… y luego berreaba"
  `(?:nacio (?:\\w+ ){0,3}(?:sin (?:llorar|llanto|un llanto|respirar|hacer ruido)|callad[oa]|en silencio)|born (?:\\w+ ){0,4}(?:silent\\w*|in silence|not breathing|without an? (?:sound|cry|breath))|(?:came|arrived)\\b[^.]{0,20} silent(?= ?$|[.,])|never (?:cried|took a breath))(?!.*\\b(?:llor(?:o|a|aba|ando)|berre\\w+|grit\\w+|reanim\\w+|scream\\w*|cried|crying|yell\\w*|pink)\\b)`,
  '(?<=^|[.!?,] ?|(?:my|our) )(?:first|second|third|fourth|fifth|two|three|four) miscarriages?|(?<=^|[.!?,] ?|(?:mi|nuestro) )(?:otro|primer|segundo|tercer|cuarto) aborto',
  'there (?:is no|isnt (?:a|one|any)|s no|wont be a|ll be no|will be no) (?:baby|cot|crib|pram|longer|any ?more|more)|(?:baby|one) isnt coming|ya no (?:hay|habra|viene|va a haber) (?:ningun )?(?:bebe|embarazo|guagua)|no baby any ?more',
  // "Se paró. Once semanas", "He was born too soon. 22 weeks"
  '(?<=^ ?)se (?:ha )?par(?:o|ado)\\b[^a-z]*(?:(?:a las|de|con) )?\\w+ semanas|ya no (?:le )?lat(?:e|ia)(?= ?$|[.,])|not having (?:a|the|our) baby(?: any ?more)?(?= ?$|[.,])|born (?:far |much |way )?too (?:soon|early)\\b[^a-z]*(?:at )?(?:1\\d|2[0-3]|twenty(?:[- ](?:one|two|three))?) weeks',
  ...NOT_THIS_TIME,
  '(?:desmont|devolv|devuelt|guard|regal|desarm)\\w* la cuna|(?:tak(?:e|ing|en)|took|return\\w*|sent) (?:down |back )?the (?:cot|crib|pram)(?: (?:down|back|apart))?|paint\\w* over the (?:nursery|yellow)|era ectopico|it was ectopic',
);
/** "Negativo. Otra vez.", from who hopes for a child, unless it was another test. */
export const PERHAPS_NOT_PREGNANT = anyWord(
  'negativ[eo]|(?:only|just|still) one line|one line\\W+again|una? sol[oa] (?:raya|rayita|linea)|solo una (?:raya|rayita)',
);
export const OF_OTHER_TESTS = anyWord(
  'covid|corona\\w*|anti[gb]\\w+|gripe|flu|strep\\w*|biops\\w*|cancer|tumou?r|vih|hiv|its|stis?|drogas?|drugs?|alcohol\\w*|alerg\\w*|allerg\\w*|cultivo|orina|urine|sangre|blood',
  'saldo|cuenta|balance|bank|banco|feedback|reviews?|comentarios?|energia|energy|thoughts?|pensamientos?|people|personas?|pessimist\\w*|attitude|balance',
);
/** "El bebé de Emma nació muerto", "a mi hermana se le murió el bebé": no loss of its writer's own */
export const OF_ANOTHER =
  /(?:\b(?:el|la) (?:bebe|guagua|hij[oa]|nin[oa]) de (?!nuestr|\d)(?:(?:mi|la|el) )?[a-z]{3,}|\ba (?:mi |la )?(?!mi |la |nosotr)[a-z]{3,} se les? (?:ha )?(?:muri|muert)\w+ (?:el|la|su) \w+)[^.!?\n,;]*/g;

/** Without any of these words no note tells or hints that a child was lost: the others needn't be read closely. */
export const MAY_BE_OF_LOST_CHILD =
  /lost|losing|loss|perd|silent|never (?:cried|took)|\bse (?:ha )?para?[od]|no (?:le )?lat[ei]|stillb|born|nacio|nacer|parto|vientre|womb|birth|labou?r|miscarr|abort|baby|bebe|guagua|embaraz|pregn|cuna|crib|\bcot\b|pram|ectopi|embri|embry|implant|\bivf|\bfiv|icsi|\biui|insemin|negativ|nursery|yellow|latido|latir|heartbeat|legrado|little|blighted|huero|crecido|crecer|coming|longer|more\b|vitro|\bbfn|period|regla/;
