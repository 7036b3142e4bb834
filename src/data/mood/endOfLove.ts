import { anyWord } from '#/core/text';

// How people tell that they no longer are a couple, mostly without a name: "We got divorced". In folded text without apostrophes.
// What is said of somebody by their name stands in `whoIsGone.ts`.

const NO_GIFT =
  '(?! (an?|the|some|his|her|in|at|with|to|alone|el|la|los|las|una?|sus?|en|con|al?|\\w+[aei]r)\\b(?! (\\w+ )?(day|night|week|month|year|dia|noche|semana|mes|ano)\\b))';
const PARTNER =
  '(?<=^ ?|\\b(hes?|shes?|husbands?|wifes?|partners?|boyfriends?|girlfriends?|marido|mujer|espos[oa]|pareja|novi[oa]) )';
/** "Kate wants to separate" */
const BY_NAME = PARTNER.replace('^ ?', '^ ?(\\w+ )?');
const WANTS_OUT =
  '(wants|wanted|decided|is asking|has asked me)( (us|me))? (to (separate|split( up)?|break up|get (a )?divorced?|divorce( me)?|leave me|end (it|things|(the|our) (marriage|relationship)))|out)(?= ?$| (after|from me|tonight|today)\\b)|(wants|wanted|(has )?asked( me)? for|(has )?(filed|filing) for) (an? |the )?(divorce|(trial )?separation|break(?= ?$| from (me|us)))(?! from (?!me\\b))';
const QUIERE_DEJARLO =
  '(quiere|quiso|me ha dicho que quiere|ha decidido|decidio) (el divorcio|la separacion|separarse(?! de (?!mi\\b))|divorciarse(?! de (?!mi\\b))|dejarlo(?= ?$| conmigo)|que (nos )?(separemos|divorciemos|lo dejemos))|((me |nos )?(ha )?(pedido|pidio)|me pide) (el divorcio|la separacion|separarse|divorciarse|que nos separemos|un tiempo)';
/** Their own wedding is off, as opposed to their parents' marriage. */
export const ENDED_LOVE = anyWord(
  '(?<!no )(nos (separamos|divorciamos|hemos (separado|divorciado)|estamos (separando|divorciando)|vamos a (separar|divorciar))(?! (en|de|del|al)\\b)|me (?:separo|divorcio|separe|divorcie|he (?:separado|divorciado))(?! del? (?!(?:mi|el|ella)\\b))|vamos a (separarnos|divorciarnos)(?! (en|de|del|al)\\b))',
  `${BY_NAME}(${QUIERE_DEJARLO})|se (ha ido|fue) con otr[oa]`,
  `${BY_NAME}(${WANTS_OUT})|${PARTNER}(is |has |been )*(having an affair|cheating(?! at\\b))|(we are|were|we re|im|i am|i are) (getting )?(a )?(divorc(ed|ing)|(?<=getting a )divorce|separating|splitting up(?! the\\b))`,
  'rompio conmigo|ha roto conmigo|dumped me',
);
/** All that a clause says: "Got divorced today", "The divorce is final", "Ya estoy divorciado", but not "Ana's divorce is final" */
export const OWN_DIVORCE = new RegExp(
  `^ ?(?:${[
    '(?:(?:i|ive|im|i am|we|were|weve|we are|have|got|get|now|just|finally|officially|legally|newly|at last) )*divorced(?: (?:now|at last|at \\d+))?',
    '(?:(?:the|my|our) )?divorce(?: papers)? (?:(?:is|was|has|have|been|s|just|now|finally|officially|all) )*(?:final|finali[sz]ed|through|came through|come through|granted|done|official|signed|absolute)(?: now| at last)?',
    '(?:(?:i|ive|we|weve|just|finally|have) )*(?:signed|got) (?:the |my |our )?(?:divorce(?: papers)?|decree (?:nisi|absolute))',
    '(?:(?:ya|por fin|oficialmente|hoy) )*(?:(?:estoy|soy|estamos|somos) )?(?:(?:ya|por fin|oficialmente|una?|hombre|mujer) )*divorciad[oa]s?',
    '(?:ya |por fin |hoy )*(?:me he divorciado|me divorcie|nos hemos divorciado|nos divorciamos)',
    '(?:ya |por fin |hoy )*(?:tengo|tenemos|firm(?:e|amos)|(?:he|hemos) firmado|me (?:han dado|dieron)) (?:ya )?(?:(?:los papeles|la sentencia|el convenio) de)?l? ?(?:el )?divorcio',
    '(?:(?:el|mi|nuestro) )?divorcio (?:(?:ya|por fin) )*(?:es|esta|ha salido|salio|quedo)(?: (?:ya|por fin|firme|firmado|listo|definitivo|hecho|resuelto))*',
    '(?:(?:la|los) )?(?:sentencia|papeles)(?: firmes?)? del? divorcio',
  ].join('|')})(?: (?:el|la) \\w+ que viene| next \\w+| manana| tomorrow)?$`,
);

/** What may be said of any other day. The note has to be heard as a loss, too. */
const HINTS: readonly string[] = [
  '(?:ya )?no me quiere(?= ?$| ya| mas| y )|ya no (?:siente|esta enamorad[oa]|quiere (?:estar|seguir|vivir) conmigo)|no quiere (?:seguir|casarse|estar) (?:conmigo|con nosotros)|(?:esta|se ve|se fue|se acuesta) con otr[oa]|(?:hay|tiene|ama a|conocido a|enamorado? de) otr[oa] (?:persona|mujer|hombre|familia)',
  '(?:doesnt|does not|never) love(?:d|s)? me(?: any ?more)?|doesnt want (?:to (?:marry|be with) me|me any ?more|us any ?more)|(?:theres|there is|has met|met|seeing|in love with|wants) (?:some ?one|some ?body) else|(?:she|he) (?:has|s got) (?:another (?:woman|man|family)|a girlfriend|a boyfriend)',
  '(?:ha )?vaci(?:o|ado) (?:su|el) (?:lado del )?armario|(?:placard|ropero|armario|closet) (?:\\w+ )?vacio|otra vez solter[oa]|solter[oa] (?:otra vez|de nuevo)|lo (?:mio con|nuestro con|de) \\w+ se (?:ha )?(?:termin|acab)(?:o|ado)(?= ?$|[.,])|(?:hizo|ha hecho) (?:la|las|su|sus) maletas?|(?:dejo|ha dejado|devolvio|se quito) (?:su |el |la |las |los |sus )?(?:anillo|alianza|llaves (?:en|sobre|encima|arriba))|(?:packed|took) (?:his|her) (?:bags|things|clothes)|(?:his|her) (?:side of the )?(?:closet|wardrobe)s? (?:is |are )?(?:empty|bare)',
  'single again|sleeping with (?:some ?(?:one|body)|an ?other|his|her)\\b',
  'left (?:his|her|the) (?:wedding )?(?:ring|keys?) (?:on|by|in|under|beside)|(?:took|taken) (?:his|her) (?:wedding )?ring off|(?:his|her|\\w+s) (?:wedding )?ring (?:is |was )?(?:left )?on the',
  '(?:firm(?:e|amos|ado)|llego|papeles|demanda) (?:los papeles )?(?:del?|el) divorcio|(?:signed|got|served) (?:the |my )?divorce|divorce (?:papers|came through|is final)|(?:my|our) marriage is over|mi matrimonio (?:se acabo|ha terminado)|(?:asked for|gave back|given back) the ring',
];
/** Said of a jigsaw, too: "Terminamos", "moved out", "they are done" */
export const PERHAPS_ENDED = anyWord(
  // "Me ha dejado", but not "me ha dejado su coche", "he left me a note"
  `me (ha )?dej(o|ado)${NO_GIFT}|left me${NO_GIFT}`,
  'hemos (roto|cortado|terminado)|lo hemos dejado|rompimos|(rompi|he roto) con (?!(el|la|los|las|un|una|mi|eso|esto|todo)\\b)\\w+|terminamos|cortamos|infiel',
  'broke(n)? up|split up|moved out|cheated|ended (it|things)|(are|re) (done|over|finished)',
  ...HINTS,
);
/** "Locked myself in the bathroom till he fell asleep": by whom they were hurt, they don't say. */
export const HIDES = anyWord(
  '(locked myself|shut myself|hid|hiding|barricaded myself) in (the|my) (bathroom|toilet|bedroom|car|closet|wardrobe|garage)\\b.* (till?|until|while|because) s?he',
  '(encerre|encerrado|encierro|escondi|escondido|escondo) en (el|la|mi) (bano|cuarto|habitacion|coche|armario|dormitorio|garaje)\\b.* (hasta que|mientras|porque) (el |ella )?(se (durmio|calmo|fue)|dormia|gritaba|golpeaba|paso)',
);
/** Beside that it was no child that wouldn't sleep. */
export const IS_HURT = anyWord(
  'purple|bruis\\w+|black eye|swollen|blood\\w*|bleeding|scared|terrified|drunk|drinking|punch\\w*|smash\\w*',
  'morad[oa]|moraton(es)?|hinchad[oa]|sangr\\w+|miedo|borrach[oa]|bebid[oa]|golpe\\w*',
);
/** "Corté con la peluquera de siempre, me siento infiel" */
export const OF_SHOP = anyWord(
  '(cort|cambi|dej)\\w+ (con|de|a) ((la|el|mi) )?(peluquer|barber|panader|carnicer|fruter|dentista|fisio|banco|gimnasio)\\w*',
  '(left|leaving|broke up with|breaking up with|cheat\\w+ on|changed) (my|the) (hairdresser|barber|dentist|butcher|baker|bank|gym)',
);
/** "My wife wants to separate", "Me ha dejado": by which name they are called, the note doesn't say. */
export const WITHOUT_NAME =
  /^ ?(?:(?:my|mi) )?(?:wife|husband|partner|girlfriend|boyfriend|mujer|marido|espos[oa]|novi[oa]|pareja|he|she|hes|shes|we|were|weve|me|nos|ella|hemos|lo hemos)\b/;

const HOST =
  '(?:herman[oa]s?|madre|padres?|amig[oa]s?|prim[oa]|hotel|brothers?|sisters?|mums?|moms?|mothers?|dads?|parents|folks|friends?|mates?|cousins?)';
/** Beside it whoever has gone is the one: "No wedding. Olly is at his brother’s", "Seba se llevó la guitarra. Dejó las llaves" */
export const HAS_GONE: readonly string[] = [
  // Who calls off the wedding has ended it.
  '@ (?:(?!and\\b)\\w+ )?(?:call(?:ed|ing) (?:it off|off (?:the|our) (?:wedding|engagement)|(?:the|our) (?:wedding|engagement) off)|(?:cancell?ed|broke off) (?:the|our) (?:wedding|engagement)|(?:backed|pulled) out|jilted me|left me at the altar|(?:doesnt|does not|didnt|no longer) wants? to (?:get married|marry me)|(?:wont|isnt going to|refuses to) marry me)',
  '@ me (?:ha )?(?:dejo|dejado) (?:plantad[oa]|en el altar)|@ (?:(?:me|ya|al final|hoy|ha|se) )*(?:cancel(?:o|ado)|anul(?:o|ado)|suspend(?:io|ido)) (?:(?:la|nuestra) boda|todo)|@ (?:ha roto|rompio) (?:el|nuestro) compromiso|@ (?:ya |al final )?no (?:se )?quiere (?:casarse|casar)|@ se (?:ha )?(?:ech(?:o|ado) (?:para )?atras|raj(?:o|ado))',
  `@ (?:\\w+ )?(?:se (?:ha )?llev(?:o|ado)|(?:ha )?(?:recog|empac|vaci)(?:io|ido|o|ado)|(?:hizo|ha hecho) (?:la|las|su|sus) maletas?|(?:ha )?dej(?:o|ado) (?:el|la|las|su|sus) (?:anillo|alianza|llaves)|se (?:ha )?(?:mud|march)(?:o|ado)|me (?:ha )?dev(?:olvio|uelto) (?:el|la|las) (?:anillo|alianza|llaves)|se (?:acuesta|acosto|ha acostado) con)|lo (?:mio con|nuestro con|de) @ se|@ (?:esta|duerme|se (?:queda|fue|ha ido)) (?:en|a|con|donde) (?:(?:casa|lo) de )?(?:su|sus|un|una) ${HOST}`,
  `@(?:s| is| has| just| now| already)* (?:packed|took|taken|left (?:his|her|the)|cleared out|been sleeping with|gave back|given back)|@(?:s| is| has| just| now| already)* (?:(?:staying|gone|moved|back|in) )*(?:at|to|with) (?:his|her|a) ${HOST}`,
];
