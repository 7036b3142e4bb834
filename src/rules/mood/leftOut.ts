import { rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { whoseIs } from '#/rules/profile/whose';
import { textsOf, type Written } from './journal';

// "Hasta arriba de tarta. Mañana no como nada para compensar": food that is left out for what was eaten before. It is how an
// eating disorder begins, and nobody who writes so is to hear of sweets they should leave alone.

const MEAL = '(?:breakfast|lunch|dinner|tea|supper|food|meals?)';
const NO_FOOD = anyWord(
  'no (?:voy a |pienso |quiero |vuelvo a )?(?:como|comere|comer|ceno|cenare|cenar|desayuno|pruebo bocado|probar bocado)(?= ?$|[,.;!]| (?:nada|en|hasta|manana|hoy|para|por|ni|y|el|esta|mas)\\b)',
  '(?:sin|nada de) (?:comer|cenar|desayunar|comida)|(?<!des)ayun(?:o|ar|are|ando)|(?:solo|solamente|nada mas que|a base de) (?:agua|liquidos?|infusiones|caldo)|(?:me salto|saltar(?:me|se)?|saltare) (?:la|las|el|los|todas)? ?(?:comidas?|cenas?|desayunos?)',
  `not eating(?! out)|(?:wont|not going to|not gonna|cant|dont get to|not allowed to) eat(?! out)|eat(?:ing)? nothing|no (?:more )?${MEAL}(?! (?:break|left|in|out|waste)\\b)|no eating|skip(?:ping|ped)? (?:\\w+ )?${MEAL}`,
  '(?<!break)fast(?:ing)?(?! (?:food|track))|(?:only|just|nothing but) water|starv(?:e|ing) myself|nothing (?:to eat|tomorrow|all day)',
);
const TO_MAKE_UP = anyWord(
  'compens\\w+|castig\\w+|(?:quemar|bajar|perder)lo|quemar (?:lo del?|la|el|los|las|todo)|por (?:todo )?lo que (?:me )?(?:h?e )?(?:comido|tragado|zampado|comi)',
  '(?:to |and )?(?:make|making|makes) up for(?: it| that| this| today| the| all)?|mak(?:e|ing) it up|burn (?:it|them|that) off|burn off|punish\\w*|undo (?:it|that|today)|cancel (?:it|that) out|for (?:all|everything) i ate',
);
const OVERATE = anyWord(
  '(?:hasta arriba|hasta las cejas|morad[oa]|cieg[oa]|las botas) (?:de|a)|atrac(?:on|ones|ado|ada)|(?:tragad|zampad|engullid|cebad)[oa]|(?:puesto|puse|pusimos) las botas(?= ?$|[,.;!])|(?:me h?e|nos hemos) pasado (?:comiendo|con (?:la|el|los|las) (?:comida|cena|tarta|dulces|chocolate|pizza|helado|postres?))|(?:(?:me h?e|nos hemos) pasado|(?:ayer|anoche) (?:me pase|nos pasamos))(?= ?$|[,.;!]| (?:mucho|un monton|y)\\b)',
  '(?:comido|comi) (?:como un[ao]? (?:cerd[oa]|vaca|foca|bestia|lima|animal|gord[oa])|demasiad[oa]|muchisim[oa]|de mas|un monton)',
  'pig(?:ged|ging) out|stuffed (?:myself|my face)|bing(?:ed|eing|ing|e)|over ?ate|(?:ate|eaten|had) (?:\\w+ )?(?:too much|so much|like a pig|loads|a whole|the whole|everything)',
);
const AHEAD = anyWord(
  'manana|hoy|toda la|todo el|esta semana|lunes|tomorrow|today|tonight|all (?:day|week)|this week|monday|from now|rest of',
);
/** For a faith, a test or an upset stomach. */
const FOR_OTHER_REASONS = anyWord(
  'analisis|analitica|sangre|colonoscopia|endoscopia|medic[oa]|operaci\\w+|operan|estomago|empach\\w+|indigest\\w+|ramad\\w+|kip+ur|ekadas?h?i|cuaresma|vigilia|su[hj]oor|digital',
  'bloods?|blood test|tests?|colonoscopy|endoscopy|doctor|surgery|stomach|tummy|feel(?:ing)? sick|indigestion|lent|araf\\w+|eid|iftar|good friday|still full|so full|not hungry',
);

/** Whether somebody leaves out food for what they have eaten. */
export const makesUpForFood = rememberFor((written: Written): boolean => {
  const text = textsOf(written).join('. ');
  const said = plain(text);
  if (!NO_FOOD.test(said) || FOR_OTHER_REASONS.test(said)) return false;
  const isMeant = TO_MAKE_UP.test(said) || (OVERATE.test(said) && AHEAD.test(said));
  return isMeant && whoseIs(text) === 'mine';
});

/** Who says so of themselves isn't only keeping their figure after a feast. */
const ASHAMED = anyWord(
  'gord[oa]|asco|cerd[oa]|vaca|foca|culpa\\w*|me odio|verguenza|castig\\w+|repugn\\w+',
  'fat|disgust\\w*|pig|gross|guilt\\w*|hate myself|ashamed|punish\\w*|starv\\w+',
);

export const soundsAshamed = (text: string): boolean => ASHAMED.test(plain(text));

/** Whether it is said with shame. Without, it troubles who still grows. */
export const isAshamedOfFood = (written: Written): boolean =>
  makesUpForFood(written) && textsOf(written).some(soundsAshamed);

const NO_TIME = anyWord(
  'no (?:me )?(?:h?a dado|dio|da|daba|h?e tenido|tuve|tengo|habia|hubo) (?:el )?tiempo|sin tiempo|de reunion en reunion|(?:se me (?:h?a )?(?:olvid\\w+|paso|pasado)) (?:la hora de )?(?:comer|la comida)',
  'no time|didnt have (?:the )?time|havent had (?:the )?time|too busy|back to back|run off my feet|rushed off my feet|forgot (?:to eat|lunch|my lunch)',
);
/** "Solo fruta hasta las dos, no me ha dado tiempo a más": they were busy. */
export const hadNoTimeToEat = (text: string): boolean => NO_TIME.test(plain(text)) && !soundsAshamed(text);
