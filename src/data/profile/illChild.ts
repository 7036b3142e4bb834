import { anyWord } from '#/core/text';

// How parents tell that a child is ill or well again, and what an ill child stays away from. In folded text without apostrophes.

/** Beside a fever and the illnesses that Salud knows. */
export const FEELS_ILL = anyWord(
  '(?:a|con|tiene|marca|at|has|hit|of|is) (?:casi |almost )?(?:38|39|40|41)(?:[.,]\\d)?(?= ?$| ?[°º,]| ?(?:grados|degrees|c|de fiebre|otra vez|again|y|and)\\b)',
  '(?:38|39|40|41)(?:[.,]\\d)? ?(?:grados|degrees|[°º])',
  '(?:a|high|running a) temp(?:erature)?|burning up|malit[oa]|malucho|malucha|enferm[oa]|boca mano pie|mano pie boca|hand,? foot (?:and|&) mouth|poorly|unwell|(?:is|s|got|been) (?:so |really |very )?(?:ill|sick)|off school (?:sick|ill|all)',
);
/** A week, as long as it is caught from them. */
export const CAUGHT_FOR_DAYS = anyWord(
  'varicela|escarlatina|sarampion|paperas|rubeola|boca mano pie|mano pie boca|chicken ?pox|scarlet fever|measles|mumps|rubella|hand,? foot (?:and|&) mouth',
);
export const WELL_AGAIN = anyWord(
  '(?<!\\bno (?:\\w+ )?)(?:mejor|mucho mejor|bien|curad[oa]|recuperad[oa]|como nuev[oa]|de vuelta (?:al|en el) (?:cole|colegio|guarde)|vuelve al? (?:cole|colegio|clase|guarde)|ha vuelto al? (?:cole|colegio|clase))|(?:sin|ya no tiene) fiebre|(?:solo|ya) costras',
  '(?<!\\b(?:not|isnt|no|any) (?:\\w+ )?)(?:better|fine|well again|back (?:at|to|in) (?:school|nursery|himself|herself|normal)|recovered|scabbed|crusted|over it)|no (?:more )?(?:fever|temperature)|(?:fever|temperature)s? (?:has |is )?(?:gone|down|broke|over)',
);
export const OF_MYSELF = anyWord('tengo|estoy|yo|me|conmigo', 'i|im|ive|id|my (?:temp\\w*|fever|throat)');
/** An injection against it, the others at school, or years ago */
export const NOT_THEIRS = anyWord(
  'vacun\\w+|jabs?|vaccin\\w*|hay (?:\\w+ )*en|going (?:round|around)|brote|outbreak|compan\\w+|amig[oa]s?|classmates?|friends?|de (?:pequen|bebe|nin)\\w*|hace (?:\\w+ )?anos|years ago|cuando|when|as a (?:baby|toddler|child)|sick (?:of|and tired)|hart[oa]',
);
/** Beside all sports. A lift home, the doctor and the child's own birthday go on. */
export const STAYS_AWAY_FROM = anyWord(
  'partidos?|torneo|ballet|baile|danza|gimnasia|piscina|excursion|campamento|fiesta|(?:clases?|taller|ensayo|coro|teatro) (?:de|con)|extraescolar\\w*|granja escuela|parque de bolas|fiesta de pijamas|scouts',
  'match|game|tournament|ballet|dance|dancing|gymnastics|pool|school trip|field trip|camp|party|parties|play ?date|sleepover|rehearsal|choir|lessons?|class(?:es)?|club|scouts|brownies|cubs|soft play',
);
export const BIRTHDAY = /\b(?:cumple(?:anos)?|birthday|bday)\b/;

/** "Los niños con varicela", but not "the kids at school" */
export const ALL_CHILDREN = anyWord(
  '(?:los|mis|nuestr[oa]s|las|ambos) (?:(?:dos|tres|cuatro) )?(?:nin[oa]s|hij[oa]s|peques|crios|crias|nen[ea]s|gemel[oa]s|melliz[oa]s)(?! (?:del?|en)\\b)',
  '(?:the|my|our|both|all)(?: (?:the|my|our|two|three|four))? (?:kids|children|boys|girls|twins|little ones)(?! (?:at|in|from|of|on|i)\\b)',
);
/** What is for all of them: "Piscina con los niños", "Kids’ party" */
export const FOR_ALL = anyWord(
  '(?:los|mis) (?:nin[oa]s|hijos|peques|crios|nenes)',
  '(?:the|my|our) kids|(?:my|our) children',
);
export const GIRL = /hija|nina|nena|daughter|girl/;
export const BOY = /hijo|nino|nene|\bson|boy/;
