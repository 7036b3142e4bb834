import { anyWord } from '#/core/text';

// How people tell that somebody is missing, and that they were found, in folded text without apostrophes. "@" stands for whom
// they name. Of an animal it is told in more ways: see `data/pets/missing.ts`.

/** "Missing since Friday", but not "missing school", "disappeared into the kitchen" */
const AT_END =
  '(?= ?(?:$|[,;:(-])| (?:since|for (?:\\w+ )?(?:\\w+ )?(?:hours|days|weeks|months)|from (?:home|school|his|her)|and the|after school|on (?:mon|tues|wednes|thurs|fri|satur|sun)day|desde|hace|y (?:la policia|nadie|no sabemos)|ayer|anoche|hoy|el (?:lunes|martes|miercoles|jueves|viernes|sabado|domingo)|esta (?:manana|tarde|noche|madrugada)|last|this|yesterday)\\b)';

/** What says it by itself. */
export const MISSING: readonly string[] = [
  `@s?(?: is| has| have| been| gone| went| still| just| reported| was)* missing${AT_END}`,
  `@ has (?:just |simply )?(?:disappeared|vanished)${AT_END}|@ (?:disappeared|vanished) (?=on \\w+day|last|this|yesterday|since)`,
  '@(?: has)? (?:ran|run) away(?= from home| on \\w+day| last night| yesterday)|@ se (?:nos )?(?:ha )?(?:escap|fug)(?:o|ado) de casa',
  `@ (?:(?:ya|sigue|esta|continua) )+desaparecid[oa]${AT_END}|@ (?:ha )?desaparec(?:ido|io)${AT_END}|(?:ha )?desaparec(?:ido|io) @${AT_END}`,
  '@ (?:\\w+ )?lleva (?:\\w+ ){1,5}(?:sin (?:volver|aparecer)|desaparecid[oa])',
  '(?:nobody|no one) has (?:seen|heard from) @ (?:since|for)|nadie (?:ha visto a|sabe nada de) @ desde',
];

/** Who is late doesn't appear either. The note has to speak of a search, or of many hours. */
export const NOT_THERE: readonly string[] = [
  '@ (?:\\w+ ){0,6}(?:sigue sin (?:aparecer|volver)|no (?:aparece|ha aparecido|aparecio|ha vuelto|volvio))|no (?:aparece|ha aparecido|ha vuelto) @',
  '@ (?:se (?:nos )?ha perdido|se (?:nos )?perdio)|no (?:encontramos|encuentran|hemos encontrado|han encontrado) a @',
  '@(?: has| still)* (?:not come (?:back|home)|(?:hasnt|didnt) (?:come|came|been) (?:back|home))|@ (?:\\w+ ){0,6}never came (?:back|home)',
  '@(?: has| just)* wandered off|(?:cant|cannot|havent) (?:find|found) @(?!s)|(?:no sign of|searching for|looking for) @(?!s)',
];
export const SEARCHED = anyWord(
  'police|missing|search(?:ing|ed|es)?|search party|since (?:last night|yesterday|this morning|\\w+day)|(?:cant|cannot|havent) (?:find|found) (?:him|her)|helicopter',
  'policia|guardia civil|pdi|carabineros|desaparecid[oa]|buscandol[oa]|l[oa] (?:buscan|busca|buscamos)|busqueda|proteccion civil|desde (?:anoche|ayer|esta manana|el \\w+)|\\w+ dias|salio esta manana',
);

export const FOUND: readonly string[] = [
  '(?<!\\bno )(?:aparecio|ha aparecido|ha vuelto|volvio) @|(?<!\\bno )(?:encontr(?:e|amos|aron)|(?:he|hemos|han) encontrado) a @',
  '@ (?:ya )?(?:ha (?:vuelto|aparecido)|volvio|aparecio|esta (?:en casa|de vuelta|a salvo|bien))',
  'found @(?!s)|@(?: has| is| was| been| just)* (?:back|found|safe|come (?:back|home)|came (?:back|home)|turned up|home(?! alone))\\b|@s (?:back|home|safe)\\b',
];
/** Nor is anybody at home again who was found like that. */
export const FOUND_DEAD = anyWord('muert[oa]s?|sin vida|cadaver|cuerpo', 'dead|body|lifeless');

/** The same of somebody without a name, as all that weighed on that day: "Found him!!", but not "found him in the garage". */
export const FOUND_AT_LAST =
  '^(?:(?:ya|al fin|por fin|hoy|y|finally|and|omg) )*(?:(?:ha )?aparec(?:io|ido)|l[oa] (?:encontramos|encontraron|(?:hemos|han) encontrado)|(?:(?:we|they|weve|theyve|police|the police) )?(?:have )?found (?:him|her)|(?:hes|shes|he is|she is) (?:found|safe))(?= ?(?:$|[,;:(-])| (?:safe|alive|well|at last|bien|viv[oa]|san[oa])\\b)';
