import { anyWord } from '#/core/text';

// How people tell that a doctor has signed them off work, and that they go there again. In folded text without apostrophes.

const FOR_HOW_LONG = '(?:an?|one|two|three|four|five|six|the|\\d+|at least|now)';
const LEAVE =
  '(?:baja(?! del\\b| de (?:la|mi|el)\\b)|licencia(?! de (?!un|dos|tres|quince|\\d|maternidad|paternidad))(?: medica| por \\w+)?|incapacidad|reposo laboral)';
/** "Me ha dado la baja", "signed off for a month", but neither "Ana está de baja" nor "me he dado de baja del gimnasio" */
export const ON_LEAVE: readonly string[] = [
  `(?<!\\bno )me (?:han? |acaban? de |van? a )?(?:dado|dieron|dio|dan?|dar|firmado|firmo|firmaron|extendido|extendieron|prorrogado|prorrogaron|alargado|alargaron|renovado|renovaron|cogido|cogi|puesto|pusieron|mandado|mandaron)(?: ya| hoy| otra vez| por fin)* (?:la |una |un mes de |dos semanas de |de |otr[oa] \\w+ de )?${LEAVE}\\b`,
  `(?<!\\bno )(?:estoy|sigo|continuo|me quedo|quedo|ando|estare) (?:\\w+ )?(?:de (?:baja|licencia)|con licencia|incapacitad[oa])|(?:he cogido|cogi|he pedido|pedi|tengo|empiezo|empece) (?:la |una )?(?:baja|licencia medica|incapacidad)\\b`,
  `^(?:(?:ya|hoy|otra vez|oficialmente) )?(?:de )?(?:baja|licencia medica|incapacidad)(?= (?:medica|laboral|temporal|por (?!jubilacion)|hasta|maternal|paternal|de (?:un|dos|tres|\\d)|un|dos|tres|\\d)|$)`,
  `signed me off(?! (?:to|as|for (?!${FOR_HOW_LONG})))|(?:^|\\b(?:i|im|ive|been|am|was|got|being|and|now|officially) )signed off(?= ?$| (?:work|sick|with|until|till|by (?:the |my )?(?:doctor|gp)|from work|for ${FOR_HOW_LONG})\\b)`,
  '(?:^|\\b(?:i|im|ive|am|been|me|now|go|going|start|starting|started|still|officially|day of|put|day one of) )(?:on |off on )?(?:my )?(?:sick|medical|stress|maternity|paternity|parental) leave(?! (?:policy|form|over|for (?!an?\\b|\\d|one|two|three|the)|is|ends|ended))',
  `(?:^|\\b(?:i|im|ive|ill be|am|been|still|now) )(?:(?:off (?:work )?sick|out sick)(?! of)|off work(?= (?:with|until|till|for ${FOR_HOW_LONG}|another)\\b))|(?:doctor|gp|dr) (?:\\w+ )?(?:gave|given|wrote|written|says|said) (?:me )?.*(?:off work|sick note|fit note)`,
];
export const MAY_BE_OF_LEAVE = /baja|licencia|incapaci|reposo laboral|signed|leave|off|out sick|note/;
/** A wish, or somebody else's */
export const NO_LEAVE = anyWord(
  'quiero|quisiera|deberia|ojala|si me|no me (?:han?|quieren?|dan?|dio|dieron)|denegad\\w*|licencia de (?:conducir|obra|caza|armas)|de baja (?:del|de (?:la|mi|un|una) |en (?:el|la)).*',
  'wish|should|want to|might|if (?:i|they)|wont|refused|didnt|driving licen[cs]e|just left|physio\\w*|surgeon|scan',
);
export const CHILD_CARE = /matern|patern|parental/;
export const FOR_TODAY = /\b(?:hoy|today)\b/;
/** Who stays in bed, without a doctor's note */
export const SOME_DAYS = /\b(?:off (?:work )?sick|out sick)\b/;
/** "Después de dos meses de ansiedad" says nothing of how long it lasts. */
export const SINCE =
  /\b(?:hace|llev\w+|despues de|tras|after|for the last|the past) (?:\w+ ){1,3}(?:dias?|semanas?|mes(?:es)?|days?|weeks?|months?)|\b(?:\w+ ){2}ago\b/g;

const WORK = '(?:trabajo|trabajar|curro|currar|laburo|laburar|oficina|pega|chamba|tajo|work|the office)';
export const BACK_AT_WORK = anyWord(
  `(?<!\\bno )(?:vuelvo|volvi|he vuelto|de vuelta|vuelta|regreso|regrese|he regresado|reincorporo|reincorporad[oa]|reincorpore|incorporo|incorpore)(?: ya| hoy| por fin| manana| el \\w+)* (?:al?|a la|en el|en la) ${WORK}|me (?:he )?reincorpor(?:o|e|ado)|me (?:han? )?(?:dado|dieron|dio|dan) (?:ya |hoy |por fin )*el alta|ya (?:tengo el alta|no estoy de baja)`,
  `(?<!\\b(?:not|never|cant go|dont go|before i go) )back (?:at|to|in) ${WORK}|(?:return(?:ed|ing)?) to ${WORK}|no longer (?:signed off|on sick leave)`,
);
export const WEEKDAYS =
  /\b(?:(lunes|monday)|(martes|tuesday)|(miercoles|wednesday)|(jueves|thursday)|(viernes|friday)|(sabado|saturday)|(domingo|sunday))\b/;
/** What the leave itself asks for */
export const PAPERS_OF_LEAVE = anyWord(
  'baja|partes? (?:de (?:confirmacion|baja)|medico)|justificantes?|licencia|incapacidad|mutua|certificado|alta|rrhh|recursos humanos',
  '(?:sick|fit|doctors?|medical) (?:note|certificate|cert)|sick (?:pay|leave)|hr|occupational health|return to work',
);
