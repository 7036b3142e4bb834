import { anyWord } from '#/core/text';

const SHIFT =
  '(?:nights?(?: ?shifts?| duty)|nights(?= ?$|,| and\\b)|on-? ?call|graveyard(?: shift)?|(?:long|late) shift on the ward)';
/** "Just got in", "Home", but not "Dan’s home" */
const BEGINS =
  '(?<=^ ?|[,;:(] ?|\\b(?:i|im|ive|am|just|finally|got|and|so|then) )(?:(?:just|finally|only just|got|came|coming|walked) )*';
const GUARDIA = '(?:guardia|(?:turno|jornada) de noche|turno nocturno|noches?(?= ?$|,| y\\b))';

/** How people tell in the morning that they have worked all night, where no agenda knows of it. In folded text without apostrophes. */
export const NIGHT_AT_WORK = anyWord(
  `${BEGINS}(?:in|home|back|off|out) (?:from |after |of |off )?(?:(?:a|an|my|the|another|last|\\w+) )?(?:(?:long|busy|quiet|awful|rough|\\w+) )?${SHIFT}`,
  `${BEGINS}(?:finished|survived|done|did|worked|ended) (?:with )?(?:(?:a|my|the|another|\\w+) )?(?:\\w+ )?${SHIFT}|${BEGINS}(?:worked|been working|was working|been on call) (?:all|through the) night`,
  `(?<=^ ?|[,;] ?)(?:(?:my|another|\\w+) )?(?:\\w+ )?${SHIFT} (?:is |are )?(?:done|over|finished|survived)`,
  `(?:llego|llegue|acabo de (?:llegar|salir|volver)|recien (?:llego|salgo|llegad[oa]|salid[oa])|vuelvo|volvi|salgo|sali|saliendo|saliente|vengo|termino) (?:(?:ahora|ya|a casa|por fin|recien) )*del? (?:la |una |mi |hacer )?${GUARDIA}`,
  `(?:termine|acabe|he (?:terminado|acabado|hecho)) (?:la|el|mi|una|un|otra|otro) ${GUARDIA}|(?<=^ ?|[,;] ?)(?:\\w+ )?${GUARDIA} (?:hech[oa]|terminad[oa]|acabad[oa]|superad[oa])`,
  '(?:he trabajado|trabaje|he currado|curre|trabajando|currando|de guardia) (?:toda la noche|la noche entera)|toda la noche (?:trabajando|currando|de guardia)',
);
