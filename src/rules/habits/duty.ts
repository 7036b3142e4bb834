import { anyWord, fold, hasAnyWord } from '#/core/text';
import { FOR_A_CHILD, VITAMINS_FOR_A_CHILD } from '#/data/habits/childToCome';
import { habitKeyFor } from '#/data/habits/kinds';
import { isMedicine } from '#/data/health/medicines';
import { finds } from '#/data/health/pattern';
import type { KnownByName } from '#/rules/profile/whose';

/** Where children wait for whoever fetches them. */
const AT_SCHOOL =
  'school|preschool|pre[ -]?k|kindergarten|nursery|daycare|day care|cr[eè]che|after[ -]?school(?: club)?|cole(?:gio)?|escuela|escoleta|kinder|guarde(?:ria)?|jardin(?: de infantes| infantil)?|ludoteca|extraescolares';
const TO_FETCH =
  'recog(?:er|ida|o)|llevar|traer|buscar|ir (?:a )?por|salida|entrada|bus|autobus|ruta|pick[ -]?up|collect|drop(?:[ -]?off)?|fetch';

/** What a body needs, or somebody who can't look after themselves. */
const NEEDED = anyWord(
  'dosis|doses?|pills?|gotas|drops|inhal\\w+|cpap|cur(a|ar|arme)|vendaje|bandage|wound|dressing',
  'medir\\w*|tension|glucosa|glucose|blood (pressure|sugar)',
  'nin[oa]s?|bebe|hij[oa]s?|peques?|baby|kids?|child(ren)?|son|daughter|panal(es)?|nappy|nappies|diapers?',
  `(?:${AT_SCHOOL}) (?:run|pick[ -]?up|collection|drop[ -]?off|bus)|(?:${TO_FETCH}) .*\\b(?:${AT_SCHOOL})|^(?:(?:el|la) )?(?:${AT_SCHOOL})$`,
  'lonch(?:es|eras?)|lunch ?box(?:es)?|packed lunch(?:es)?',
  // Steps are no duty, but a dog has to go out.
  '(pase\\w*|sacar|bajar) ((al?|con|el|la|l[oa]s|mis?) )*perr(it)?[oa]s?|(walk|take)( out)? ((the|my|our) )?(dogs?|puppy)|dog walk',
  'dar(le)? de (comer|cenar|desayunar)|feed|banar a|bath(e)? (mum|mom|dad|gran\\w*)',
  // Plants and animals live on through somebody's bad days.
  'reg(ar|amos|o|ado)(?! (el|mi|los) (coche|patio))|riego|water(ing)? (the|my|our|all) (?!(bottle|flask|tank)\\b)\\w+|^(the |my |house ?)?plants$|^((cuidar|mis|las) )*plantas$',
  '(limpi\\w+|cambiar|vaciar|clean|change|empty|scoop) (el |la |the )?(arenero|jaula|pecera|acuario|gallinero|litter( box| tray)?|cage|(fish )?tank|hutch|coop|stable)|muck out',
  'gallinas|cabras|ovejas|peces|hens|chickens|goats|sheep|goldfish|hamsters?|tortugas?|tortoises?|(see to|brush|groom|turn out|bring in) the (horses?|pony|ponies)',
);

/** Who or what helps somebody to stay sober, or through a hard time: on a hard day all the more. */
const HELP = anyWord(
  'padrin[oa]|madrina|sponsor|aa|na|alcoholic[oa]?s anonim[oa]s|alcoholics anonymous|(narcotics|gamblers) anonymous|narcoticos anonimos|al-?anon|smart recovery',
  '(12|doce|twelve)[ -](pasos|steps?)|grupo de (apoyo|ayuda|duelo)|support group|recovery (group|meeting)|psic(olog|oterap|iatr)\\w*|terapeuta|terapia|therap(y|ist)|counsell?(or|ing)|psychiatrist|psychologist',
);

/** What is only nice for them: a story can wait where a bath can't. */
const PLAY = /^(leer(les?)?|jugar|dibujar|cuentos?|read|play|draw) (.* )?(al?|con|to|with)\b/;

/**
 * Whether a habit can't wait for a better day: a pill, the dog's dinner, a child's bath, a call to the sponsor. A run can, a story
 * for a child, and a call to an aunt.
 */
export const isDuty = (name: string, { children = [], pets = [] }: KnownByName = {}): boolean =>
  VITAMINS_FOR_A_CHILD.test(fold(name)) ||
  (![FOR_A_CHILD, PLAY].some((canWait) => finds(canWait, fold(name))) &&
    (isMedicine(name) ||
      HELP.test(fold(name)) ||
      ['vitamins', 'pet'].includes(habitKeyFor({ name })) ||
      NEEDED.test(fold(name)) ||
      hasAnyWord(
        name,
        [...children, ...pets].map((one) => one.name),
      )));

/** "Quran", "Rezar el rosario" */
const PRAYER = anyWord(
  'quran|koran|coran|salah|salat|namaz|dhikr|pray\\w*|bible|scripture|rosary|mass|church|torah|shabbat|puja|devotional|psalms?',
  'rez(?:ar|o)|oracion(?:es)?|orar|biblia|rosario|misa|iglesia|salmos?',
);
const CALLS_CLOSE = anyWord(
  '(?:call|ring|phone|text|facetime|talk to|chat with) (?:my )?(?:mum|mom|mam|mama|mammy|mummy|ma|amma|mother|dad|daddy|papa|pa|appa|father|parents|sister|brother|best friend)',
  '(?:llamar|marcar(?:le)?|hablar|escribir|llamada) (?:a |con )?(?:mi |mis |la |el )?(?:mama|mami|madre|ama|papa|papi|padre|padres|hermana|hermano|mejor amig[oa])',
);
export const isPrayer = (name: string): boolean => PRAYER.test(fold(name));
/** Who is called on a bad day all the more. */
export const isCallToClose = (name: string): boolean => CALLS_CLOSE.test(fold(name));
