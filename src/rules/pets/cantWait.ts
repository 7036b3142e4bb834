import { anyWord, fold, wordsOf } from '#/core/text';
import { lookupPetFood } from './petFood';

const ATE = anyWord(
  '(?:ha|han|haya|habia) (?:\\w+ )?(?:comido|tragado|lamido|bebido|mordido|mordisqueado|ingerido|chupado|masticado)',
  'comio|trago|lamio|bebio|ingirio|mordisqueo|chupo|mastico|comerse|tragarse',
  "(?<!\\b(?:i|we|i've|we've|i have|we have)(?: just| only| also)? )(?:ate|eaten|swallowed|licked|drank|drunk|chewed|nibbled|ingested|got into)",
);
/** "No ha comido" tells of no meal. "No sé si ha comido pasas" does. */
const NOT_EATEN =
  /\b(?:no|ni|sin|nunca|apenas|hasn'?t|hasnt|has not|didn'?t|never|not) (?:(?:se|lo|la|las|los) )?$/;

/** Its own medicine is no accident, but somebody else's is. */
const OWN_PILL =
  /(?<!\b(?:mis?|nuestras?|my|our|de personas|blister de|caja de|bote de|human|packet of|box of|bottle of) )\b(?:pastillas?|pills?)\b(?! (?:mias?|de (?:mi|la abuela|el abuelo|personas|dormir)|para dormir))/g;

/** It pees, but not here, or not so much: "no hace pis en el arenero". "En dos días" says for how long it hasn't. */
const ELSE =
  '(?! (?:(?:en|in)(?! (?:todo el dia|(?:el|las?|los|the) (?:ultim|last)|(?:\\w+ ){0,2}(?:dias?|days?|horas?|hours?)|\\d+ ?h))|dentro|fuera|on|outside|mucho|much|tanto|as))';

/** What a vet has to see within the hour. */
const SIGNS = new RegExp(
  anyWord(
    // A male cat that can't pee dies within two days
    `no (?:puede |ha podido |pudo |consigue |logra |ha )?(?:orinar?|orina(?:do)?|mear?|mea(?:do)?|hac(?:e|er) (?:pis|pipi)|hecho (?:pis|pipi))${ELSE}`,
    `(?:can'?t|cannot|isn'?t|not|hasn'?t|doesn'?t|unable to|straining to|trying to|won'?t) (?:been )?(?:pee|peeing|peed|urinat(?:e|ing|ed))${ELSE}`,
    `(?:sin (?:poder )?|intenta )(?:orinar|mear|hacer (?:pis|pipi))${ELSE}|strain\\w* (?:in|on|over) (?:the|her|his) (?:litter|tray|box)`,
    'vomit\\w+ (?:con )?sangre|(?:vomit\\w*|throw(?:s|ing)? up|threw up) blood',
    'convulsi(?:on|ones|ona|onando)|ataques? epileptic\\w*|seizures?|fitting|having a fit|had a fit',
    'no (?:puede )?respirar?|(?:le cuesta|cuesta|le costaba|dificultad para) (?:mucho )?respirar',
    'respira (?:muy )?(?:mal|con dificultad)|se (?:esta )?(?:ahoga\\w*|asfixia\\w*|atraganta\\w*)',
    "(?:can'?t|cannot|isn'?t|not|no longer|stopped|struggling to|trouble|difficulty|hard to) breath(?:e|ing)",
    "(?:is|he'?s|she'?s) choking|gasping",
    '(?:barriga|vientre|tripa|abdomen|estomago) (?:\\w+ )?(?:hinchad[oa]|duro y hinchado|como un tambor)',
    '(?:hinchad[oa]) (?:de|la|el) (?:barriga|vientre|tripa|abdomen)',
    '(?:swollen|bloated|distended) (?:belly|stomach|abdomen|tummy)',
    '(?:belly|stomach|abdomen|tummy) (?:is )?(?:very )?(?:swollen|bloated|distended)',
    'atropell\\w+|run over|hit by (?:a|the) (?:car|bike|van|truck|motorbike)',
    'encias (?:\\w+ )?(?:palidas|blancas|azul\\w*|moradas|grises)|(?:pale|white|blue|grey|gray) gums',
    'gums (?:are |look )?(?:very )?(?:pale|white|blue|grey|gray)',
    'inconsciente|se ha desmayado|se desmay\\w+|no (?:responde|reacciona|se despierta)|unconscious',
    "collapsed|unresponsive|won'?t wake",
    'golpe de calor|heat ?stroke|procesionaria|envenenad[oa]|intoxicad[oa]|poisoned|vibora|snake ?bite',
    'bitten by a snake',
    "no (?:para|deja) de sangrar|sangra mucho|won'?t stop bleeding|bleeding (?:a lot|heavily|badly)",
    '(?:ha caido|se ha caido|cayo|caido) (?:de|del|desde|por) (?:el |la |un |una )?(?:balcon|ventana|terraza|tejado|\\w+ piso)',
    'fell (?:off|from|out of) (?:the|a) (?:balcony|window|roof)',
  ),
  'g',
);

/** Said of something that is over, or of an appointment. */
const NOT_NOW = anyWord(
  'hace (?:\\w+ )?(?:semanas?|mes|meses|anos?)|(?:el|la) (?:semana|mes|ano) pasad[oa]',
  '(?:weeks?|months?|years?) ago|last (?:week|month|year)|revision|(?<!\\b(?:el|lost) )control|seguimiento',
  'check-?up|follow-?up|ya (?:respira|orina|esta) bien|epilepsia controlada',
);

/** What takes back the sign that follows: "sin convulsiones", but not "sin fuerzas y le cuesta respirar". */
const DENIED =
  /\b(?:sin|no|ni|nunca|never|not|without|(?:has|is|did|does)n'?t)(?: (?:se|le|el|la|las|ha|tenido|tiene|tuvo|tener|vuelto a|volver a|mas|otr[oa]|ningun[oa]?|had|have|having|been|an?|any|more|longer))* $/;

const hasSign = (said: string): boolean =>
  [...said.matchAll(SIGNS)].some(({ index }) => !DENIED.test(said.slice(0, index)));

const withoutNames = (text: string, names: readonly string[]) =>
  names.reduce((rest, name) => {
    const called = wordsOf(name).join('[^a-z0-9]+');
    return called ? rest.replace(new RegExp(`\\b${called}\\b`), ' ') : rest;
  }, text);

/**
 * Whether what somebody writes about their animal can't wait for an appointment: something poisonous was eaten, or it
 * can't pee or breathe. `names` are those of the pets, as "Oreo ha comido bien" tells of no biscuit.
 */
export function cantWait(words: unknown, species = 'any', names: readonly string[] = []): boolean {
  const said = fold(words).replaceAll('’', "'");
  if (hasSign(said) && !NOT_NOW.test(said)) return true;
  const meal = ATE.exec(said);
  if (!meal) return false;
  const before = said.slice(0, meal.index);
  if (NOT_EATEN.test(before)) return false;
  const eaten = `${withoutNames(before, names)}${said.slice(meal.index)}`.replace(OWN_PILL, ' ');
  return lookupPetFood(eaten, species)?.level === 'toxic';
}
