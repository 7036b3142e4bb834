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

/** Whoever sees to an animal does it, whatever they must not do themselves. */
const OF_ANIMALS = '.*\\b(perr[oa]s?|gat[oa]s?|dogs?|cats?)\\b.*';
const SUBJECTS =
  '(ingles|frances|aleman|italiano|idiomas|gramatica|mate(matica)?s|piano|guitarra|english|french|german|italian|spanish|language|grammar|maths?|guitar)';

/** What has no picture of its own in `kinds.ts`, and moves the body all the same. */
export const MOVES: Words = {
  names: anyWord(
    'entren(o|ar|amiento)s?|ejercicios?|deporte|work(ing)? ?outs?|exercises?|training|sports?|gimnasia',
    'yoga|ashtanga|pilates|tai ?chi|barre|hiit|crossfit|body ?(pump|combat)|spin(ning| class| bike)|peloton|zumba|tabata',
    'aerobics?|aquagym|cardio|kettlebells?|eliptica|elliptical|trampolin\\w*|turbo trainer|rodillo',
    'flexiones|sentadillas|abdominales|dominadas|zancadas|burpees|(push|pull|sit)[ -]?ups|squats|lunges|plank',
    'peso muerto|press (de )?banca|dead ?lifts?|bench press|(leg|arm|chest|back) day',
    'tenis|tennis|padel|squash|badminton|golf|futbol|football|soccer|rugby|baloncesto|basket(ball)?|netball|voleibol|volleyball',
    'boxeo|boxing|judo|karate|escalar|escalada|climb(ing)?|senderismo|hik(e|es|ing)|andar|escaleras|stairs',
    'natacion|remo|rowing|row \\d+|surf(ing)?|esqui(ar)?|ski(ing)?|pati(nar|naje)|skating|ride|comba|(jump|skipping) rope',
    'marat[ho]+n|triat[h]?lon|(hill|bike) sprints|(subir|ir) al monte|montar a caballo|equitacion|horse ?riding|\\d+ ?km?',
  ),
  unless: allOf(
    `(watch|ver|mirar|buy|pay|clean|wash|pack|lavar|cancel|save|earn|comprar|pagar|limpiar\\w*|cancelar|ahorrar)${ON}`,
    'ganar \\d+ ?km?',
    'run (a|the|my) (bath|dishwasher|washing|laundry|shop|meeting)|correr las cortinas|lift (my|the) (mood|spirits)',
    '(gym|sports) bag|(bolsa|mochila) del? (gimnasio|deporte)|training course|surf the (web|net)|run errands',
    // Whoever takes a child to football only watches.
    `(llevar|recoger|estudiar|study)${ON}|(take|drive|collect) (?!part)(\\w+ ){1,2}(to|from)${ON}`,
    `ejercicios? de ${SUBJECTS}|${SUBJECTS} exercises?`,
    OF_ANIMALS,
  ),
};

/** What does good even where nobody should be urged to move more, also while something heals. */
export const GENTLE = anyWord(
  'pase[aoe]\\w*|camin\\w*|andar|estir\\w*|movilidad|yoga|pilates|walk\\w*|stretch\\w*|mobility',
  'respir\\w*|breath\\w*|pelvic\\w*|kegels?|rehab\\w*|fisio\\w*|physio\\w*',
);
/** What also does good in a healthy pregnancy. */
export const EASY = anyWord(
  'suaves?|gentle|easy|nad(ar|o)|natacion|swim\\w*|aqua\\w*|bail\\w*|danc\\w*|estatica|stationary|pasos|steps',
  'prenatal(es)?|embaraz\\w*|pregnan\\w*|parto',
);
/** Whatever gentle word stands beside it: "HIIT y estirar". */
export const HARD = anyWord('hiit|tabata|crossfit|(hot|power) yoga|bikram|correr|run(ning)?|sprints?');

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
    'ayun(o|ar) (digital|de (las |el |los )?(redes|movil|pantallas?))|(digital|phone|screen|social media) fast(ing)?|fasting from (my |the )?(phone|screens?|social media)',
  ),
};

export const SLIMS: Words = {
  names: anyWord(
    'adelgaz\\w*|slim(ming)?|skinny|weight loss|get(ting)? (lean|thin)|thigh gap|beach body|operacion bikini|love handles|michelines|fat loss|keto|deficit calorico|calorie deficit',
    '(perder|bajar|quitar|eliminar|quemar|reducir|lose|losing|drop(?! (off|by))|shed|burn|reduce)\\b.*\\b(peso|kilos?|kgs?|grasa|barriga|tripa|cintura|tallas?|weight|stone|waist|pounds|lbs?|fat|belly|sizes?)',
    '(mas|estar|quedarme) (delgad|flac)[oa]|(flat|vientre) (belly|stomach|tummy|plano)|(fit|get) into my .*(jeans|dress|trousers)|entrar en la talla \\d+',
    '(eat|comer|cenar) (less|menos)$|smaller portions|(minus|menos) \\d+ (kg|kilos|lbs|pounds)|\\d+ ?(kg|kilos|lbs|pounds) (down|less|menos)|(cut|no|zero|sin|quitar|cortar) (the |los )?(carbs|hidratos|carbohidratos)',
    '(under|menos de|below) \\d[\\d.,]* ?(k?cal|calorias?|calories)|diet|dieta',
  ),
  unless: allOf(
    '(healthy|balanced|varied|mediterranean|renal|diabet\\w+|soft) diet|diet (coke|cola|pepsi)',
    'dieta (sana|saludable|equilibrada|variada|mediterranea|blanda|renal|(de|para) (la )?diabet\\w+)',
  ),
};

const KILOS = '\\d{2,3}([.,]\\d)? ?(kg|kgs|kilos?|lbs?|pounds|libras)';

/** A weight to reach, from above or from below: "45 kg", "Volver a mi peso", but not "80 kg en banca". */
export const WEIGHS = new RegExp(
  `^((weigh|pesar) (\\d{2,3}([.,]\\d)?|${KILOS})|((reach|get to|back to|llegar a|volver a|estar en) )?${KILOS}|(get )?back to my (\\w+ )?weight|(volver a|recuperar) mi peso( \\w+)?)$`,
);

/** A weight to gain, or just one's weight. The scale moves these goals as well; nobody is kept from them. */
export const GAINS =
  /^((ganar|subir|aumentar|coger|recuperar|gain|put on) (de |algo de |un poco de |some |a little )?(peso|weight|\d+([.,]\d)? ?(kg|kgs|kilos?|lbs?|pounds|libras))|engordar|((mi|my) )?(peso|weight))$/;

/** Figures of food and weight, which can bring an eating disorder back. */
export const COUNTS: Words = {
  names: anyWord(
    'calor(ia|ie)s?|kcal|macros|pesarme|pesar la comida|bascula|weigh (myself|in|my food)|scales?',
    '(weigh|reach|get to|stay (at|under|below)|pesar|llegar a|mantenerme en) \\d+ ?(kg|kilos|lbs?|pounds|libras)|(measure|medir\\w*) (my|la|mi) (waist|cintura)',
  ),
  unless: allOf(
    `(no|not|never|nunca|sin|don.?t|dejar de|stop|without) (contar|count\\w*|pesarme(?! mas)|weigh\\w*(?! more))${ON}`,
    '(piano|guitar|violin|flute|music|practi[cs]e)\\b.*\\bscales?|scales? (on|for) (the |my )?(piano|guitar|violin|flute)',
  ),
};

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

export const DRINKS: Words = {
  names: anyWord(
    'agua|water|h2o|hidrat\\w*|hydrat\\w*|beber|drink|vasos?|\\d+ ?(l|lit(ro|er|re)s?)|(fill|finish) my bottle',
  ),
  unless: allOf(
    `(no|not|dejar de|stop|quit) (beber|drink)${ON}|(beber|drink) (menos|less|no)${ON}`,
    '(beber|drink) (alcohol|coffee|cafe)|(pay|pagar)\\b.*(agua|water)|water bill',
    'crema hidratante|(hidrat\\w*|hydrat\\w*) (\\w+ )?(piel|skin|cara|face|manos|hands|pelo|hair)',
    'water (the |my )?(plants?|garden|flowers|lawn)|agua a (las |mis )?(plantas|flores)',
    // A medicine is taken with it: "Sintrom con agua", but not "Empezar el día con agua".
    `(?<!\\b(dia|day|manana|mornings?) )(con|with)${ON}\\b(agua|water)`,
    OF_ANIMALS,
    '(ducha|banarme)\\b.*agua fria|cold water (shower|swim\\w*|plunge)|water (aerobics|polo)',
  ),
};
