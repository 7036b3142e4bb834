import { plain } from '#/core/text';

// "Ya no tengo fiebre", "The flu is gone", "Got my cast off": whoever writes so isn't ill. What listens for illness and hard news
// knows a fever by its name, so it isn't given these words. "Ya no tengo trabajo" and "She’s gone" it hears.

const PART =
  '(?:manos?|dedos?|munecas?|codos?|brazos?|rodillas?|piernas?|pies?|tobillos?|caderas?|espalda|cuello|hombros?|articulaciones|garganta|estomago|tripa|barriga|cabeza|muelas?|dientes?|boca|oidos?|ojos?|cara|hands?|fingers?|thumb|wrists?|elbows?|arms?|knees?|legs?|feet|foot|toes?|ankles?|hips?|back|neck|shoulders?|joints|throat|stomach|tummy|belly|head|tooth|teeth|mouth|ears?|eyes?|face)';
const SIDE = '(?: (?:derech|izquierd)[oa]s?)?';
const MY_PART = `(?:(?:el|la|los|las|mis?|my|the) )(?:(?:left|right|lower|bad) )?${PART}${SIDE}`;
const SICK = `(?:(?:dolor(?:es)? de ${PART}|${PART} ?(?:pain|ache|infection)|(?:pain|ache|dolor|swelling|hinchazon) (?:in|en) ${MY_PART}|sore throat|(?:stomach |tummy )?(?:bug|flu|virus)|chest infection)|brote|gripe|fiebre|virus|infeccion|catarro|resfriado|migranas?|jaqueca|lumbago|ciatica|covid|neumonia|bronquitis|gastroenteritis|mastitis|anginas|otitis|tos|mocos|diarrea|nauseas?|vomitos|mareos?|vertigos?|hinchazon|sarpullido|flare(?:[ -]?up)?|fever|temperature|infection|cold|cough|headaches?|migraines?|backache|toothache|earache|sciatica|pneumonia|bronchitis|tonsillitis|diarrh?oea|nausea|dizziness|vertigo|swelling|rash)`;
const SWOLLEN =
  '(?:(?:tan )?(?:hinchad|inflamad|dolorid|entumecid|dormid)[oa]s?|(?:so )?(?:swollen|sore|stiff|numb|inflamed|puffy|painful|hurting|aching))';
const ILL = `(?:mal(?:a|o|it[oa])|enferm[oa]|maread[oa]|resfriad[oa]|acatarrad[oa]|constipad[oa]|congestionad[oa]|afonic[oa]|ronc[oa]|coj[oa]|contagios[oa]|con ${SICK}|sick|ill|poorly|unwell|dizzy|feverish|nauseous|congested|contagious|hoarse|coughing|limping|vomiting|throwing up|in bed)`;
const SUPPORT =
  '(?:escayola|yeso|puntos|grapas|ferula|vendaje|vendas?|collarin|cabestrillo|muletas?|baston|cast|plaster|stitches|staples|splint|sling|brace|boot|bandages?|crutch(?:es)?|cane)';
const MY_SUPPORT = `(?:(?:el|la|los|las|mis?|my|the) )?${SUPPORT}(?: (?:del?|en|on|from|in) (?:${MY_PART}|${PART}${SIDE}))?`;
const THE = '(?:(?:el|la|los|las|mis?|my|the|that|this|a|an|any|nada de|ni) )*';
const ANY_MORE = '(?:any ?more|any longer)';

const ILLNESS_OVER = [
  `ya no (?:tengo|hay|tiene) ${THE}${SICK}(?: ni ${THE}${SICK})*`,
  `(?:ya )?(?:estoy bien|he salido|me he recuperado) de ${THE}${SICK}|(?:im|i am) (?:finally )?over ${THE}${SICK}`,
  `ya no tengo ${MY_PART} ${SWOLLEN}(?: ni me duelen?)?`,
  `ya no (?:estoy|ando|me (?:siento|encuentro)) (?:tan )?${ILL}`,
  'ya no (?:toso|vomito|cojeo|estornudo|tirito|me mareo)',
  `ya no me duelen? (?:nada )?${MY_PART}`,
  `se me (?:han? (?:quitado|pasado|ido)|quito|paso|fue|quitaron|pasaron|fueron) (?:ya |por fin |del todo )*${THE}${SICK}`,
  `${THE}${SICK} (?:ya |por fin )*(?:se )?(?:me )?(?:ha (?:ido|pasado|desaparecido)|fue|paso|desaparecio)`,
  `(?:i )?(?:dont|do not) have ${THE}${SICK}(?: or ${THE}${SICK})* ${ANY_MORE}|(?:i )?no longer have ${THE}${SICK}|no more ${SICK}`,
  `(?:im|i am) not ${ILL} ${ANY_MORE}|i dont feel ${ILL} ${ANY_MORE}|(?:im|i am|i) no longer (?:feel )?${ILL}`,
  `${MY_PART} (?:isnt|is not|arent|are not) ${SWOLLEN} ${ANY_MORE}|${MY_PART} (?:is|are) no longer ${SWOLLEN}`,
  `${MY_PART} (?:doesnt|does not|dont|do not) (?:hurt|ache) ${ANY_MORE}|${MY_PART} no longer (?:hurts?|aches?)|${MY_PART} (?:has |have )?stopped (?:hurting|aching)`,
  `${THE}${SICK}(?:s| is| are| has| have)? (?:finally |all |completely |now )*(?:gone(?: away| down)?|over|passed|cleared(?: up)?|disappeared|went away)`,
].join('|');
/** The cast is off, and what it held still heals. */
const CAST_OFF = [
  `ya no (?:necesito|uso|llevo|ando con|voy con|camino con) ${MY_SUPPORT}`,
  `me (?:han )?(?:quitado|quitaron|retirado|retiraron|sacado|sacaron) (?:ya |por fin )*${MY_SUPPORT}`,
  `(?:i )?(?:finally )?(?:got|had|have had|ive had) ${MY_SUPPORT} (?:taken )?(?:off|out|removed)`,
  `(?:they|the (?:doctor|nurse|hospital))(?:ve| have| has)? (?:finally )?(?:took|taken|removed) (?:(?:off|out) )?${MY_SUPPORT}(?: off| out)?`,
  `${MY_PART} (?:is |s )?(?:finally )?out of (?:the|its|a) ${SUPPORT}|${MY_SUPPORT}(?: is| are| came| come)? (?:finally )?(?:off|out)`,
  `(?:im |i am )?off ${THE}crutches|(?:i )?(?:no longer (?:need|use) ${MY_SUPPORT}|dont need ${MY_SUPPORT} ${ANY_MORE})`,
].join('|');
const BEFORE =
  '(?:(?:hoy|ayer|ahora|ya|por fin|al fin|esta manana|gracias a dios|menos mal(?: que)?|y|pero|today|yesterday|now|finally|at last|this morning|thank god|thankfully|and|but|good news) )*';
const AFTER =
  '(?: (?:hoy|ayer|ya|por fin|esta manana|del todo|gracias a dios|today|yesterday|now|finally|at last|this morning|completely|at all|thank god))*';
const [TELLS_ILLNESS_OVER, TELLS_CAST_OFF] = [ILLNESS_OVER, CAST_OFF].map(
  (over) => new RegExp(`^${BEFORE}(?:${over})${AFTER}$`),
) as [RegExp, RegExp];

/** Said of now by whoever is ill. A cough stays for weeks, and "estoy en la cama" is said at bedtime, too. */
const ILL_NOW = new RegExp(
  `^${BEFORE}(?:yo )?(?:${[
    '(?:(?:todavia|aun|hoy) )*(?:estoy|sigo|ando|me quedo|me encuentro|me siento)(?: (?:todavia|aun|hoy|muy|otra vez|metid[oa]|todo el dia))* (?:en cama|enferm[oa]|mal(?:a|o|it[oa])?|fatal|vomitando|tiritando|con (?:\\w+ )?(?:fiebre|gripe|covid|vomitos|diarrea))',
    'sigo en la cama|en cama|encamad[oa]|no (?:puedo|consigo) (?:ni )?(?:levantarme|salir de la cama)|(?:todavia |aun )?tengo (?:\\w+ (?:de )?)?(?:fiebre|gripe|covid)',
    '(?:(?:im|i am|ive been) )?(?:still |back |stuck |ill |sick )+in bed|(?:im |i am )?in bed (?:all day|with (?:an? |the |my )?(?:fever|temperature|flu|bug|virus))|(?:i )?(?:still )?(?:cant|cannot) get out of bed',
    '(?:im|i am|(?:i )?still feel|still)(?: (?:still|very|really|so))* (?:ill|sick(?! of)|poorly|unwell|feverish|throwing up|vomiting|burning up)|(?:i )?(?:still (?:have|got)|have|ive (?:still )?got|im (?:still )?running) (?:an? |the )?(?:\\w+ )?(?:fever|temperature|flu|bug)',
  ].join('|')})\\b`,
);

const CLAUSES = /(?<=[.!?;:,\n])|(?=\s(?:y|and|pero|but|so|aunque|though)\s)/i;

const bare = (clause: string): string => plain(clause).replace(/^\s+|[.!?;:,\s]+$/g, '');

/** What such a clause has. The patterns above are large, and browsers take long to translate them: most notes need none. */
const SAYS_OVER =
  /\b(?:ya no|estoy bien de|salido de|recuperado de|se me|me (?:han )?(?:quit|retir|sac)|ido|pasado|desaparec|fue|paso|no longer|no more|any ?more|any longer|gone|over|passed|cleared|disappeared|went away|stopped|off|out|removed)/;
const OF_BODY = new RegExp(
  `\\b(?:${PART}|${ILL}|${SICK}|${SWOLLEN}|${SUPPORT}|toso|vomito|cojeo|estornudo|tirito|mareo)s?\\b`,
);
const mayBeOver = (said: string): boolean => SAYS_OVER.test(said) && OF_BODY.test(said);

/** Whether a clause says that an illness or a pain is over, and nothing else. */
export const tellsIllnessOver = (clause: string): boolean => {
  const said = bare(clause);
  return mayBeOver(said) && TELLS_ILLNESS_OVER.test(said);
};

/** Whether a text says that its writer is ill now, whatever is over: "Ya no tengo fiebre, pero sigo en cama". */
export const isStillIll = (text: string): boolean =>
  text.split(CLAUSES).some((clause) => {
    const said = bare(clause);
    return ILL_NOW.test(said) && !(mayBeOver(said) && TELLS_ILLNESS_OVER.test(said));
  });

const PASSED_ON = /(?<!\bse )\bme (han?) pasado (?=\p{L}+ (\p{L}+))/giu;
const IS_SICK = new RegExp(`^${SICK}$`);
/** "Me han pasado la gripe" is said of those who had it before. So is "me ha pasado la gripe" by whoever lies in bed. */
const asCaught = (text: string): string =>
  text.replace(PASSED_ON, (said, has: string, what: string) =>
    IS_SICK.test(plain(what)) && (has.endsWith('n') || isStillIll(text)) ? 'me he pillado ' : said,
  );

/** A text without "ya no tengo fiebre". What it says beside that is still heard: "pero sigo en cama". */
export const withoutOver = (text: string): string =>
  asCaught(text)
    .split(CLAUSES)
    .filter((clause) => {
      const said = bare(clause);
      return !(mayBeOver(said) && (TELLS_ILLNESS_OVER.test(said) || TELLS_CAST_OFF.test(said)));
    })
    .join('');
