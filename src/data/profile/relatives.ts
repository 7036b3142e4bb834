// What the same people are called, from Spain to Chile and from Ireland to Texas: "Papá" in a reminder is "mi padre" in a diary.
// In folded text. "Jefe" is left out, as most have another one, and "pa", which stands for "para".

const DAD =
  'papa papi papito papaito padre viejo viejito jefito jefecito taita apa apito aita pai dad daddy dada dadda pop pops poppa father';
const MUM =
  'mama mami mamita mamaita madre vieja viejita jefita jefecita ama amatxu mum mom mam ma mummy mommy mammy mumma momma mumsy amma mother';
const GRANDAD =
  'abuelo abuelito yayo nono nonno tata tatita lelo iaio aitona grandpa grampa gramps grandad granddad grandda granda grandpop papaw peepaw opa taid grandfather';
const GRANDMA =
  'abuela abuelita abue abu yaya yayita nona nonna lela iaia amona amama grandma gramma granny grannie gran nan nana nanna nanny nannie oma mamaw mawmaw memaw meemaw nain grandmother';

const UNCLE = 'tio tito tiito uncle';
const AUNT = 'tia tita tiita aunt auntie aunty';

/** A generation or two above whoever writes. */
export const ELDERS = [DAD, MUM, GRANDAD, GRANDMA, UNCLE, AUNT].flatMap((words) => words.split(' '));

export const FAMILY_CALLED: readonly (readonly string[])[] = [
  DAD,
  MUM,
  GRANDAD,
  GRANDMA,
  'bisabuelo bisabuelito bisa',
  'bisabuela bisabuelita',
  UNCLE,
  AUNT,
  'hermano hermanito carnal brother bro',
  'hermana hermanita carnala sister sis',
  'hijo hijito son',
  'hija hijita daughter',
  'nieto nietecito grandson',
  'nieta nietecita granddaughter',
  'sobrino nephew',
  'sobrina niece',
  'suegro',
  'suegra',
  'cunado',
  'cunada',
  'primo',
  'prima',
  'cousin',
].map((words) => words.split(' '));

export const HALVES_CALLED: readonly (readonly string[])[] = [
  'marido esposo husband hubby',
  'mujer esposa wife',
  'novio boyfriend bf pololo',
  'novia girlfriend gf polola',
  'pareja partner',
].map((words) => words.split(' '));

/** Those who are called by several words, by one of the others. */
export const IN_ONE_WORD: readonly (readonly [RegExp, string])[] = [
  [/\b(my|our) old man\b/gi, '$1 dad'],
  [/\b(?:mother|mum|mom)[ -]in[ -]law\b/gi, 'suegra'],
  [/\b(?:father|dad)[ -]in[ -]law\b/gi, 'suegro'],
  [/\bbrother[ -]in[ -]law\b/gi, 'cunado'],
  [/\bsister[ -]in[ -]law\b/gi, 'cunada'],
];
