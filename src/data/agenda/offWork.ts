// How people note in their agenda that they don't work. Each pattern stands for a whole title: "Vacaciones: reservar hotel" is an
// errand, and "Leo's day off" somebody else's.

const whole = (...patterns: readonly string[]): RegExp =>
  new RegExp(`^(?:${patterns.join('|')})(?: (?:today|all day|hoy|todo el dia))?$`);

const FIRST = '(?:(?:mi|my|el|the|primer|ultimo|first|last|segundo|second) )*';
const FEAST =
  '(?:mayo|diciembre|noviembre|octubre|agosto|san jose|semana santa|navidad|reyes|verano|invierno|otono|primavera|(?:la )?constitucion|(?:la )?inmaculada|(?:el )?pilar|(?:todos )?(?:los )?santos|(?:la )?hispanidad|carnaval(?:es)?)';
const WHERE = '(?: (?:in|at|on|to|with|en|a|con) .+)?';

/** A holiday, or a day off that was taken or is due. */
export const DAY_OFF = whole(
  `${FIRST}days? off(?: work)?|(?:a |my )?(?:week|time) off(?: work)?|off work|not working|no work`,
  '(?:on )?(?:my )?(?:annual|paid|personal) leave|(?:day of )?(?:pto|toil)|(?:personal|lieu|duvet|leave|vacation|holiday) day|day in lieu|ooo|out of (?:the )?office|staycation',
  `(?:last day of )?(?:on )?(?:my )?(?:summer |christmas |easter |winter )?(?:holidays?|vacation)${WHERE}`,
  '(?:bank|public|national|local) holiday(?: monday| friday)?',
  `${FIRST}(?:dias? )?(?:de )?(?:mis )?(?:vacaciones|vacas)(?: de ${FEAST})?${WHERE}`,
  `${FIRST}(?:dias?|semana) (?:libres?|off|festiv[oa]s?|feriados?|francos?|personal(?:es)?|de (?:descanso|permiso|libranza|fiesta|puente|asuntos propios))`,
  '(?:dias? )?(?:de )?(?:asuntos (?:propios|particulares)|moscosos?|libranza)|festivos?|feriados?|(?:fiesta|festivo|feriado) (?:local|nacional|autonomic[oa]|regional|puente)',
  `(?:de )?puente(?: (?:de|del) ${FEAST})?|no (?:trabajo|curro|laburo)|fuera de la oficina`,
);

/** The same, where it takes half a day at least: "Libre" for an hour is a gap, "Fiesta" a party. */
export const LONG_OFF = whole('off|leave|libr[eo]|franco|descanso|permiso|fiesta');

/** Away from work, but nothing to look forward to, or busy with a child. */
export const ON_LEAVE = whole(
  '(?:on )?(?:my )?(?:sick|medical|maternity|paternity|parental|compassionate|bereavement|carers?|unpaid|study|stress) leave|off sick|sick day|signed off(?: work)?',
  '(?:de |mi )?baja(?: (?:medica|laboral|maternal|paternal|por .+|de (?:maternidad|paternidad)))?|(?:licencia|permiso|incapacidad) (?:medic[oa]|laboral|maternal|paternal|temporal|por .+|de (?:maternidad|paternidad|lactancia|duelo|matrimonio))|excedencia',
);
