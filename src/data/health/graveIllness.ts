/*
 * Gives patterns, in English and Spanish, that tell a note about the writer's own mortal illness
 * from one that only sounds like it. GRAVELY_ILL holds phrases that are clear by themselves, while
 * those in PERHAPS_DYING count only beside a word from OF_DOCTORS. Denial is met twice: inside the
 * phrases, by lookarounds, and by NOT_GRAVE and OF_OTHERS, which speak against a match. All are
 * matched against folded text, so a new word must be written without accents, capitals or
 * apostrophes.
 */
import { anyWord } from '#/core/text';

// How people tell of an illness of their own of which they may die, in folded text without apostrophes.

/** "Not malignant", "por si es maligno" */
const SURELY =
  '(?<!\\b(?:if|whether|not|isnt|wasnt|arent|no|non|nor|or|could|might|may|maybe|hope|hoping|scared|afraid|fear|in case|si|ni|o|puede|podria|quizas?|miedo|sin)(?: \\w+){0,3} )';
/**
 * The group around the names keeps what is put before or after it valid for each of them, not just
 * for the first or last. "leuka?emia" takes both "leukemia" and "leukaemia".
 */
const OF_ILLNESS =
  '(?:cancer|lymphoma|linfoma|leuka?emia|leucemia|melanoma|myeloma|mieloma|sarcoma|carcinoma)';
/**
 * What can turn out "maligno". That word also means wicked, so it counts only up to three words
 * after one of these, or after "es", "ha salido" and the like where a clause begins. None of the
 * words between may be "no": "el bulto es maligno" is found, "el bulto no es maligno" isn't.
 */
const GROWTH =
  '(?:biopsia|bultos?|tumor(?:es)?|lunar|quiste|nodulos?|polipos?|ganglios?|mancha|masa|celulas|resultados?|pruebas?)';

/**
 * SURELY looks back over at most three words for doubt or denial: "not sure if i have cancer" is
 * dropped because of "if". It crosses spaces only, so in "no, tengo cancer" the comma stops it and
 * the phrase counts. Phrases without SURELY guard themselves: "its cancer" has to begin a clause
 * or follow a word like "that", which leaves out "if its cancer". After "terminal" the clause must
 * end or one of a few words follow, so "its terminal 2" is no illness.
 */
export const GRAVELY_ILL = anyWord(
  `${SURELY}malignant(?! (?:hyper|narc)\\w*)`,
  `${SURELY}${GROWTH} (?:(?!no\\b)\\w+ ){0,3}malign[oa]s?|(?<=^|[.,:;!?\\n] ?|\\b(?:que|y|pues|al final|ya|hoy) )(?:es|son|era|eran|(?:me )?(?:ha|han) salido|salio) malign[oa]s?`,
  // "Biopsy came back positive", "Ha salido mal la biopsia"
  'biops(?:ys?|ia)(?: results?)?(?: (?!no\\b|not\\b|wasnt\\b|isnt\\b|nada\\b|negativ)\\w+){0,4} (?:positiv[eoa]|cancerous|bad(?= ?$|[.,!]| news)|mal[ao]?)(?! (?:for|para|en|a|hecha)\\b)(?= ?$|[.,!;]| (?:hoy|today|y|and|news))|(?:salio|salido) (?:muy )?mal (?:la|mi) biopsia',
  `(?<=^|[.,:;!?\\n] ?|\\b(?:that|so|and|yes|que|y|si) )(?:its|it is|es) (?:an? |un )?(?:(?!not?\\b)\\w+ )?${OF_ILLNESS}(?! (?:season|research|charity|awareness|walk|run|screening))`,
  `${SURELY}(?:i have|ive got|i got|tengo|(?:i was|ive been|im|me han|me) diagnos\\w+(?: with| con| de)?|(?:me han|me) (?:encontrado|encontraron|detectado|detectaron)) (?:an? |un )?(?:\\w+ )?${OF_ILLNESS}`,
  '(?:spread|extendido) (?:to|into|al?) (?:my|los|las|la|el)? ?(?:bones|liver|lungs?|brain|lymph nodes|huesos|higado|pulmon(?:es)?|cerebro|ganglios)|(?:my|the) cancers? (?:is |has )?(?:come )?back|(?:me )?ha vuelto el cancer|el cancer ha vuelto|(?:tengo|con|i have) metastas\\w+',
  // Somebody who is told that they will die
  '(?<=^|[.,:;!?\\n] ?|\\b(?:that|and|says|said|que|y|dice|dicen) )(?:its|it is|es|im|i am|soy|estoy|(?:my|the) (?:cancer|illness|disease|diagnosis) is|lo mio es|mi (?:cancer|enfermedad) es) (?:enferm[oa] )?terminal(?:ly ill)?(?= ?(?:$|[.,:;!\\n])| (?:and|y|now|ya|with|cancer|they|dicen?|me)\\b)',
  '(?:doctors?|drs?|consultant|oncologist|specialist|hospital|medic[oa]s?|oncolog[oa])\\b(?: \\w+){0,4} (?:weeks|months|semanas|meses),? (?:not|no) (?:years|months|anos|meses)',
  '(?:i have|ive|ive got|i got|(?:gave|given|give|giving) me|me (?:dan|da|quedan?|han dado|ha dado|dieron|dio)) (?:\\w+ ){0,4}(?:days|weeks|months|years?|dias|semanas|mes(?:es)?|anos?) (?:left )?(?:to live|de vida)',
  '(?:medic[oa]s?|oncolog[oa]|doctora?|oncologist|doctors?|consultant) (?:(?:me|has|have) )?(?:da|dan|ha dado|han dado|dio|dieron|gave me|given me|gives me) (?:(?:unos|como|solo|apenas|maybe|about|only) )*(?:un|medio|dos|tres|cuatro|cinco|seis|pocos|\\d+|an?|two|three|four|five|six|a few) (?:mes(?:es)?|semanas|ano|months?|weeks|year)(?= ?$|[.,!])',
  'nothing (?:more |left |else )?(?:they|the doctors?|anyone) can (?:do|try) for me|no (?:pueden hacer|hay) nada (?:mas )?(?:que hacer )?(?:por|para|con)(?:migo| mi)\\b|(?:ya )?no (?:hay|tengo|tienen) (?:mas )?tratamientos? (?:para|conmigo|que me)',
  '(?:paso|pasare|voy|entro|me (?:pasan|derivan|mandan|llevan|han (?:pasado|derivado|mandado))) (?:ya )?a (?:cuidados )?paliativos|(?:im|i am|ive been|im being) (?:going |moving |moved |referred |put )*(?:to |into |in |on |under )+(?:palliative(?: care)?|(?:a |the )?hospice)(?! (?:nurs|shift|shop|ward|placement|work|course|team)\\w*)',
);
/** What may be meant of a day's work or a hangover, too: the note has to speak of doctors. */
export const PERHAPS_DYING = anyWord(
  '(?:im|i am) dying(?= ?(?:$|[.,!]))|me (?:estoy muriendo|muero)(?= ?(?:$|[.,!]))',
  '(?:stage|estadio|fase) (?:3|4|three|four|iii|iv|tres|cuatro)(?= ?(?:$|[.,!]))',
  '(?:weeks|months|semanas|meses),? (?:not|no) (?:years|anos)',
);
/**
 * Alone these say nothing grave, as a scan may be routine. They decide what a phrase from
 * PERHAPS_DYING means: "im dying" after a run has none of them, "im dying, the chemo failed" has
 * one.
 */
export const OF_DOCTORS = anyWord(
  'biops\\w+|cancer|tumou?r|oncolog\\w+|chemo\\w*|quimio\\w*|treatment|tratamiento|palliative|paliativos|hospice|scan|tac|nothing (?:more|left|else) they can do|(?:no hay|no queda) nada (?:mas )?que hacer',
);

/** Good news, or an illness that is only called alike. */
export const NOT_GRAVE = anyWord(
  'all clear|cancer ?-?free|in remission|no evidence of disease|benign|got it all|wasnt (?:malignant|cancer)|(?:rang|ring|ringing) the bell',
  'en remision|remision completa|benign[oa]s?|libre de (?:cancer|enfermedad)|sin rastro|todo limpio|(?:no|ni) (?:es|era|tengo) (?:cancer|malign[oa])|curad[oa]',
);
/** Of those whom somebody cares for, of a relative, or of the stars. */
export const OF_OTHERS = anyWord(
  '(?:mum|mom|mam|dad|nan|gran\\w*|husband|wife|sister|brother|son|daughter)s (?:\\w+ )?(?:scans?|biopsy|results?|tests?|lump|mole|bloods?|bruises|cough|tumou?r)',
  'horoscop\\w+|zodiac\\w*|piscis|tauro|aries|geminis|virgo|libra|escorpio|sagitario|capricornio|acuario|terminal \\d',
  'patients?|pacientes?|residents?|ward|shift|placement|turno|guardia|practicas|client[ea]?s?|alumn[oa]s?|students?|vet|vets|veterinari[oa]',
);
/** Most notes have none of these. */
export const MAY_BE_GRAVE =
  /malign|biops|cancer|lymphom|linfom|leuk|leucem|melanom|myelom|mielom|sarcom|carcinom|metasta|spread|extendido|terminal|years|anos|months|meses|to live|de vida|for me|para mi|por mi|conmigo|tratamiento|paliativ|palliativ|hospice|dying|murien|muero|stage|estadio|fase/;
