// How people tell that their animal has run away, and that it is back, in folded text without apostrophes. "@" stands for it.

const HIS_OR_A =
  '(?:me|us|you|him|her|his|the|an?|out|my|our|mum|mom|dad|some|one|two|teeth|summer|winter|breakfast|dinner|lunch)';

const BANGS =
  '(?:petardos?|cohetes?|fuegos|pirotecnia|mascleta|truenos?|tormenta|fireworks?|bangers?|firecrackers?|thunder|storm)';

/** What says by itself that nobody knows where it is. */
export const MISSING: readonly string[] = [
  '@ (?:(?:ya|sigue|esta|anda|continua) )+(?:desaparecid[oa]|perdid[oa]|extraviad[oa])(?! (?:en|con|por|entre|de) )',
  '@ se (?:nos |me )?(?:ha )?(?:perdido|perdio|extravi(?:o|ado))(?! (?:el|la|los|las|un|una|su)\\b)|se (?:nos |me )?(?:ha )?(?:perdido|perdio|extravi(?:o|ado)) @',
  '@ (?:\\w+ )?(?:lleva|llevaba) (?:\\w+ ){1,5}(?:sin (?:volver|aparecer|venir)|desaparecid[oa]|perdid[oa])',
  '@s?(?: is)? (?:not anywhere|nowhere)(?= ?$|,| to be)|@ no esta (?:por|en) ningun(?:a parte| lado)',
  '(?:sin aparecer|no aparece|no ha (?:vuelto|aparecido)|no (?:volvio|aparecio)) @',
  '@ (?:\\w+ )?(?:sigue sin (?:aparecer|volver)|no (?:aparece|aparecio|ha aparecido)(?! en (?:la |las |el |los )?(?:foto|video|list|app)\\w*)|no (?:ha vuelto|volvio)(?= a casa| ?$| (?:desde|anoche|esta)))',
  'no (?:encuentr\\w+|encontr(?:e|amos|aron)|(?:he|hemos|han) encontrado) a @|carteles? (?:\\w+ )?(?:de|por|con|para) @',
  `@s?(?: is| has| been| gone| went| still| just)* missing(?! ${HIS_OR_A}\\b)`,
  // "Trufa se ha escapado", "Trufa bolted at the fireworks", but not "escaped from the bath", "se ha escapado otra vez, y ya está en casa"
  `(?:@ se (?:nos |me )?ha (?:escapado|largado)|se (?:nos |me )?ha escapado @|@(?: has|s)(?: just)? (?:run (?:away|off)|escaped|got(?:ten)? out|bolted))(?: (?:hoy|anoche|esta (?:manana|tarde|noche)|tonight|today|this (?:morning|afternoon|evening)|last night))?(?= ?$)`,
  `@ (?:\\w+ ){0,4}(?:escap|arranc|larg|sali|huy)\\w+ (?:\\w+ )?(?:con|por) (?:\\w+ )?${BANGS}|@(?: has| just)* (?:ran|run|bolted|escaped|got out|took off|legged it) (?:\\w+ ){0,4}${BANGS}`,
  '@s?(?: has| still)* (?:been gone (?:since|for|all)|not come (?:back|home)|(?:hasnt|didnt|havent) (?:come|came|been) (?:back|home))',
  '(?:cant|cannot|couldnt|havent|never) (?:find|found) @(?!s)|(?:no sign of|(?:nobody|no one) has seen|posters? (?:up )?(?:for|of)) @(?!s)',
];

/** It got out. Beside `NOT_FOUND` it is missing. */
export const ESCAPED: readonly string[] = [
  '(?:porton|puerta|reja|valla|verja)\\b.*\\bse (?:fue|ha ido) @',
  '@ (?:se (?:nos |me )?(?:ha )?(?:escap|arranc|larg)\\w+|(?:ha )?sali(?:o|do) (?:corriendo|disparad[oa]))|@ se (?:nos |me )?(?:ha )?sali(?:o|do)|se (?:nos |me )?(?:ha )?(?:(?:escap|arranc)\\w+|sali(?:o|do)) @|(?:perdi|perdimos|perdido) a @',
  '@(?: has| just)* (?:ran|run) (?:off|away)|@(?: has| just)* (?:got out|escaped|bolted|took off|slipped (?:(?:his|her|its|the) (?:lead|leash|collar|harness)|out|through|under))|lost @',
];

export const NOT_FOUND: readonly string[] = [
  'no l[oa] (?:encuentr|encontr|vemos|hemos (?:visto|encontrado)|he (?:visto|encontrado))\\w*|no (?:aparece|ha vuelto|ha aparecido|vuelve)|sin aparecer|ningun lado|buscandol[oa]|carteles',
  // "Llevamos cuatro horas con linternas"
  '(?:llevamos|llevo) (?:\\w+ ){1,3}(?:horas|dias|noche)|linternas?|torches|flashlights?|(?:been )?out (?:looking|calling|searching)|hours (?:looking|calling|searching|with torches)',
  'nothing since|nada desde (?:entonces|ayer|anoche|hoy|las|el)',
  // "Ya anduvimos toda la colonia gritándole y nada"
  '(?:buscando|gritando|llamando|chiflando|silbando)(?:l[aeo])? (?:\\w+ ){0,4}y nada|(?:anduvi|recorri|busca|camina|peina|dimos vueltas)\\w* (?:\\w+ )?(?:tod[oa] (?:el|la) (?:colonia|cuadra|barrio|zona|pueblo|parque|manzana|urbanizacion|monte)|todas las calles|por todos lados|por todas partes)',
  '(?:cant|cannot|couldnt|havent) (?:find|found) (?:him|her|it)|no sign of|(?:nobody|no one) has seen|(?:not|hasnt) (?:come |been )?(?:back|home)|looking everywhere|searched everywhere|posters',
  '(?:walked|driven|drove|searched|combed|been) (?:\\w+ )?(?:every (?:street|road|field)|the whole (?:neighbou?rhood|estate|town|village|block)|up and down|all over|round and round)|(?:shouting|calling|whistling) (?:for )?(?:him|her|it)(?: name)?(?= ?$| (?:all|for|and)\\b)',
];

/** It is back, whatever else is told. */
export const FOUND: readonly string[] = [
  '(?<!\\bno )(?:aparecio|ha aparecido|ha vuelto|volvio) @|(?<!\\bno )(?:encontr(?:e|amos|aron)|(?:he|hemos|han) encontrado|recuperamos|tenemos) a @',
  '@ (?:ya )?(?:ha (?:vuelto|aparecido)|volvio|aparecio|esta (?:en casa|de vuelta|a salvo|conmigo))',
  'found @(?!s)|@(?: has| is| was| been| just)* (?:back|found|safe|come (?:back|home)|came (?:back|home)|turned up|home(?! alone))\\b|@s (?:back|home|safe)\\b',
];

/** Wanted, or of an earlier day: "I miss my walks with Luna", "ojalá duerma" */
const NOT_NOW =
  '(?<!\\b(?:last|ultim[oa]s?|miss|menos|extran\\w+|wish|ojala|sin|no|without|before|antes de) (?:\\S+ ){0,4})';
/** What is only told of an animal that is there: "Paseo con Luna por el río", "Luna’s asleep on the sofa" */
export const HERE: readonly string[] = [
  `${NOT_NOW}(?:pase(?:o|ito|ando)|siesta|mimos|jugando|jugue) con @|${NOT_NOW}(?:pasee|bane|cepille|saque a(?: pasear a)?|(?:le )?di(?:mos)? de (?:comer|cenar|desayunar) a|(?:he|hemos) (?:paseado|banado|cepillado)|paseamos) (?:(?:a|con) )?@`,
  `${NOT_NOW}@ (?:\\w+ ){0,2}(?:duerme|durmiendo|dormid[oa]|roncando|ronca|comiendo|ha comido|comio|se comio|se ha comido|ladrando|jugando)`,
  `${NOT_NOW}(?:walks?|cuddles?|nap|playing|played) with @(?!s)|${NOT_NOW}(?:walked|brushed|bathed|fed) @(?!s)|${NOT_NOW}took @ (?:to the|for a|out|swimming)\\b|${NOT_NOW}@s? (?:\\w+ ){0,2}(?:ate|eating|chewed|barked|licked|stole|asleep|sleeping|snoring|snuggled|curled)`,
];

/** The same where it isn't named: "¡¡Apareció!!", "She's home" */
export const FOUND_UNNAMED =
  '^(?:(?:ya|al fin|por fin|hoy|y|finally|and) )*(?:aparecio|ha aparecido|ha vuelto|volvio|l[oa] (?:encontramos|encontre|encontraron|hemos encontrado|han encontrado|he encontrado)|(?:(?:we|ive|weve|i|they|someone|somebody|\\w+ \\w+) )?found (?:him|her)|(?:(?:we|ive|weve|i) )?(?:finally )?(?:have |got )(?:him|her)(?= ?$|,| (?:back|home|safe))|(?:(?:a|the|our|some) )?(?:neighbou?r|lady|woman|man|guy|couple|family|vet|shelter)\\b[^.]*\\b(?:had|has|found|brought|kept) (?:him|her)(?= ?$| (?:in|at|safe|all|since|with|back|home|to|inside|the)\\b)|(?:ya )?(?:lo|la) (?:tenemos|tengo|tenia|recuperamos|hemos recuperado)(?= ?$|,| (?:de vuelta|en casa|en su|con)| (?:un|una|el|la) vecin)|(?:hes|shes|he is|she is|weve got (?:him|her)) (?:back|home|safe)|esta (?:en casa|de vuelta|a salvo)|(?:nos )?l[oa] (?:trajo|trajeron|ha traido|han traido|devolvieron|han devuelto)|(?:he|she) (?:came (?:back|home)|turned up))\\b(?! (?:muert|sin vida|dead))';
