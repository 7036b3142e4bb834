// How people begin a clause about themselves: "Sigo dando el pecho". In folded text without apostrophes.

const LEAD =
  '(?:(?:hoy|ayer|anoche|ya|otra vez|aqui|sigo|sigue|ando|estoy|yo|me|y|so|and|then|today|tonight|again|yesterday|last night|still|up|been|i|im|ive|i am|i have|i was|just|finally|despierta|levantada|toda la noche|todo el dia|all night|all day) )*';
/** A pattern that finds any of these at the beginning of a clause, whatever small words stand before. */
export const begins = (...patterns: readonly string[]): RegExp =>
  new RegExp(`^${LEAD}(?:${patterns.join('|')})`);

export const WEEKDAY =
  '(?:lunes|martes|miercoles|jueves|viernes|sabado|domingo|mon|tues|wednes|thurs|fri|satur|sun)(?:day)?';
