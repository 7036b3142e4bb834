import { anyWord } from '#/core/text';

// A blow to the head, as people write it in a diary. Matched with plain text: lower case, no accents, no apostrophes.

const HEAD = '(cabeza|cabecita|frente|nuca|sien|coco|craneo)';
const MY_HEAD = '(my|the) (\\w+ ){0,3}(head|forehead|temple|skull|noggin)';

export const HEAD_BLOW = anyWord(
  'chinchon(es)?|chichon(es|cito)?|chipote|cototo',
  `me (h?e )?(dado|di|pegado|pegue|golpeado|golpee|abierto|abri|partido|parti)( (un|una) \\w+)?( (muy )?(fuerte|bien|tremendo))? (en|con|contra)? ?(la|mi|el) ${HEAD}`,
  `(golpe|golpazo|golpetazo|porrazo|coscorron|trompazo|brecha|cabezazo) (\\w+ ){0,3}${HEAD}|me (h?e )?(dado|di|pegado|pegue) (un|tremendo) (\\w+ )?(coscorron|cabezazo)`,
  `(hit|bumped|banged|smacked|knocked|whacked|cracked|clonked|bashed|bonked|struck|split|thumped) ${MY_HEAD}`,
  `(hit|whacked|smacked|knocked|bonked) (me )?(\\w+ )?on the head|landed on my head|head ?butted`,
  `(bump|lump|egg|gash|knock|blow|bang|cut) (\\w+ ){0,2}(on|to|at) ${MY_HEAD}`,
);

/** Only nearly, long ago, or as a figure of speech. */
export const NO_HEAD_BLOW = anyWord(
  'casi|por poco|hace (\\w+ ){1,2}(anos|meses|semanas)|de (pequen|nin|chic)\\w+|como si|golpe de calor',
  'nearly|almost|(years|months|weeks) ago|as a (kid|child)|when i was|like i|feels? like|brick wall|nail on the head',
);

/** Somebody has looked at it … */
export const WAS_SEEN = anyWord(
  'urgencias|medic[oa]|doctor\\w*|hospital|tac|escaner|ambulatorio|centro de salud|enfermer[oa]|clinica',
  'a ?(and|&)? ?e|er|emergency( room)?|gp|doctors?|ct|scan(ned)?|checked( out| over)?|clinic|nurse|paramedics?|urgent care',
);
/** … but not where they won’t go: "no voy a ir a urgencias" */
export const NOT_SEEN =
  /\b(no|ni|sin|nada de|paso de|not|no need|without|dont|didnt|wont|havent|never)\b(?! (me )?(ven|encuentran|han encontrado|bleed)\w*)( \w+){0,7}/g;
