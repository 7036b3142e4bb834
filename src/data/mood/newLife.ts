import { anyWord } from '#/core/text';

// Changes after which some things on a list have had their time, though nothing is lost: a wedding that was yesterday, a move that is
// done, the first day without alcohol. And a hand that can't play. In folded text without apostrophes.

const WHEN =
  '(?= ?$|[,;]| (?:yesterday|today|last|on|this|at last|finally|and|in front|by|ayer|hoy|anoche|el|este|por fin|al fin|y|en|por)\\b)';

/** "Ciara and I got married yesterday", but not "My sister got married" */
export const MARRIED: readonly string[] = [
  `(?<=^ ?|\\b(?:i|we|weve|ive|have|just|finally|and|only|officially) )(?:got|gotten) married${WHEN}|^(?:just )?married${WHEN}|(?:^|\\b(?:we|were|we are|im|i am|now) )(?:officially |now |finally )*(?:married(?= ?$|,| at last| now)|husband and wife|mr and mrs|newly ?weds|a married (?:man|woman))`,
  `nos hemos casado|me he casado|nos casamos (?=ayer|anoche|por fin|el (?:sabado|viernes|domingo) pasado)|me case(?= ?$|,| (?:ayer|anoche|hoy|con|por fin|el))|(?:ya |por fin |oficialmente |recien )(?:estamos |somos |estoy )?(?:casad[oa]s?|marido y mujer)`,
];
export const MAY_BE_OF_MARRIAGE = /married|wife|wed|casad|casamos|case|mujer/;
/** An anniversary, or somebody else's */
export const NOT_NEWLY_MARRIED = anyWord(
  'years?|ago|anniversary|when (?:we|i|they)|since we|dreamt?|going to|getting|not|before we|until',
  'anos?|hace|aniversario|cuando|desde que|sone|vamos a|no (?:nos|me)|antes de',
);
/** What is done for a wedding before it. What comes after it goes on: thank-you cards, the suits that go back, the photographs. */
export const BEFORE_WEDDING = anyWord(
  '(?:final )?(?:head ?count|numbers to the (?:hotel|venue|caterers?))|(?:practi[sc]e|write|finish|rehearse|learn|work on) (?:(?:the|my|our) )?(?:wedding )?(?:speech|vows|first dance)|florists?|caterers?|(?:seating|table) (?:plan|chart)|place cards|guest list|rsvps?|save the dates?|invitations|(?:cake|menu|food|wine) tasting',
  '(?:hair|make-?up)(?: and make-?up)? trial|rehearsal dinner|(?:dress|suit|final) fitting|bridal shower|first dance|marriage licen[cs]e|wedding (?:diet|rehearsal|playlist|dj|cake|flowers|venue|planner|countdown)|(?:fit(?:ting)? into|diet for) (?:(?:the|my) )?(?:wedding|dress|suit)|collect the (?:suits?|dress|rings?)',
  '(?:numero final|confirmar(?: el)? numero|lista) de (?:invitados|comensales)|(?:practicar|ensayar|escribir|preparar) (?:el |los |mi )?(?:discurso|votos|primer baile|baile)|florist(?:a|eria)|catering|(?:plano|distribucion) de (?:las )?mesas|invitaciones|(?:prueba|degustacion) (?:del?|de la) (?:menu|banquete|tarta|maquillaje|peinado|vestido|traje)|dieta (?:para|de) (?:la )?boda|(?:caber|entrar) en el (?:vestido|traje)|recoger (?:el vestido|los trajes|las alianzas|los anillos)',
);
export const AFTER_WEDDING = anyWord(
  'thank|return|give back|pay|invoice|photos?|album|funeral|grave|birthday|work|tomb',
  'gracias|devolver|pagar|factura|fotos?|album|funeral|tumba|cementerio|cumple\\w*|trabajo',
);

const NEW_HOME =
  '(?:new|our own) (?:house|home|flat|place|apartment)|(?:casa|piso|depa|departamento|apartamento|hogar) nuev[oa]|nuev[oa] (?:casa|piso|depa|departamento|apartamento|hogar)';
/** "We've moved!", but not "moved to tears", "moved desks" */
export const MOVED: readonly string[] = [
  `(?<=^ ?|\\b(?:we|weve|ive|i|have|just|finally|officially) )(?:(?:just|finally|officially|all) )*moved(?= ?$|,| (?:in|house|home|flat|apartments?)(?= ?$|,| (?:today|yesterday|at last|finally|and|last))| (?:today|yesterday)| (?:in)?to (?:the|our|my) new)`,
  `(?:first|1st) (?:night|day|morning|evening) (?:in|at) (?:the|our|my) (?:${NEW_HOME})|(?:primera|primer) (?:noche|dia|manana|tarde) en (?:el |la |mi |nuestr[oa] )?(?:${NEW_HOME})`,
  '(?:ya )?(?:nos hemos|me he) mudado|(?:ya )?(?:nos mudamos|me mude)(?= ?$|,| (?:ayer|hoy|por fin|anoche|al (?!sofa|salon)|a la|a nuestr[oa]))|(?:acabamos|acabe|terminamos|termine) (?:de mudar(?:nos|me)|la mudanza)|mudanza (?:hecha|terminada|acabada)',
];
export const MAY_BE_OF_MOVE = /moved|new|mudad|mudamos|mude|mudanza|nuev/;
export const NOT_MOVED = anyWord(
  'years?|ago|when we|since we|didnt|havent|not|anos?|hace|cuando|desde que|todavia no|aun no|manana|tomorrow|a ver si',
);
/** What is packed and looked for before a move. The old flat still wants its keys and its last reading. */
export const BEFORE_MOVE = anyWord(
  '(?:pack|box) (?:up )?(?:the |my |our )?(?:kitchen|bed ?rooms?|living ?room|books?|boxes|garage|attic|bath ?room|loft|house|flat|study|glasses|plates)|packing boxes|(?:house|flat|apartment|home)[ -](?:viewings?|hunt(?:ing)?)|^viewings?\\b|(?:book|call|ring) (?:the )?(?:removal\\w*|movers|moving (?:van|company))|(?:look for|find) a (?:flat|house|place|apartment)|rightmove|zillow',
  '(?:empacar|empaquetar|embalar) (?:\\w+ ?)+|(?:hacer|preparar|comprar|pedir) (?:las )?cajas|(?:ver|visitar|visita(?: a| al)?) (?:un |el |la |una )?(?:piso|casa|depa|departamento|apartamento)s?(?= ?$| (?:en|de la calle)\\b)|buscar (?:piso|casa|depa|departamento)|(?:llamar a |contratar |reservar )(?:la )?(?:empresa de )?mudanzas?|idealista|fotocasa',
);
export const AFTER_MOVE = anyWord('unpack|lunch|picnic|desempacar|old (?:house|flat)|piso viejo|casa vieja');

/** "Hoy es mi primer día sin alcohol" */
export const GAVE_UP_DRINK: readonly string[] = [
  '(?:primer|1er|segundo|tercer) dia (?:sin (?:alcohol|beber|tomar)|sobri[oa])|dia (?:1|uno) (?:sin (?:alcohol|beber|tomar)|sobri[oa])|ya no (?:voy a|quiero) (?:tomar(?= ?$|,| (?:mas|nunca|alcohol))|beber(?= ?$|,| (?:mas|nunca|alcohol)))',
  '(?:^|\\b(?:yo|hoy|que|y|he decidido que) )(?:dejo|deje|he dejado|voy a dejar) (?:de (?:beber|tomar)(?= ?$|,| (?:hoy|para siempre|alcohol|del todo))|el alcohol|la bebida)|no (?:vuelvo|voy) a (?:beber|tomar|probar)(?= ?$|,| (?:mas|nunca|una? gota|alcohol|ni))',
  '(?:day (?:one|1)|first day|day two|day 2) (?:sober|without (?:a )?(?:drink|alcohol|drinking|booze)|no (?:alcohol|drink|booze)|off (?:the )?(?:drink|booze|alcohol))',
  '(?:^|\\b(?:i|ive|im|and|am|have) )(?:(?:just|finally|officially) )?(?:quit(?:ting)?|giv(?:en|ing) up|gave up|stopp(?:ed|ing)|done with) (?:drinking(?! (?!alcohol|today|now|for good|and|since|because)\\w)|alcohol|the (?:drink|booze)|booze)|im not drinking any ?more|never drinking again',
  '(?:(?:se acabo|adios|no mas) (?:el |al? )?(?:alcohol|trago|chupe|bebida)|(?:deje|dejo|he dejado) (?:el (?:trago|chupe|copete)|de chupar)|decidido dejar (?:de (?:beber|tomar)(?= ?$|,)|el alcohol|la bebida)|^no tomo mas(?= ?$))',
  '^(?:no more (?:alcohol|booze|drinking)(?= ?$|,| for me)|not drinking any ?more|im done drinking)|(?:^|\\b(?:im|ive been|been|i am) )sober (?:since (?:this|today|last)|from today)|my first aa meeting|mi primera (?:reunion|junta) de (?:aa|alcoholicos)',
];
export const MAY_BE_OF_DRINK =
  /sin |sobri|tom|beber|alcohol|bebida|trago|chup|copete|\baa\b|sober|drink|booze/;

const HAND = '(?:muneca|mano|brazo|codo|dedos?|pulgar|antebrazo|hombro|clavicula)';
const HANDS = '(?:wrist|hand|arm|elbow|fingers?|thumb|forearm|shoulder|collar ?bone)';
export const HURT_HAND: readonly string[] = [
  `me (?:he )?(?:quebr|romp|rot|fractur|parti|disloc|luxa|torci)\\w* (?:\\w+ )?(?:el|la|un|los|dos) ${HAND}|me (?:han )?(?:operad[oa]|operaron|operan|escayolad[oa]|escayolaron|enyesad[oa]|enyesaron) (?:hoy |ayer )?(?:de |del |de la |el |la )+${HAND}`,
  `(?:^|\\b(?:i|ive|and|just) )(?:(?:just|have) )?(?:broke|broken|fractured|snapped|dislocated|sprained) (?:my|a|both|two) (?:(?:right|left) )?${HANDS}|(?:surgery|operation|plate|pins|screws|cast) (?:on|in) my (?:(?:right|left) )?${HANDS}|my (?:(?:right|left) )?${HANDS} (?:is|s) (?:broken|fractured|in (?:a cast|plaster))`,
];
export const MAY_BE_OF_HAND = new RegExp(`${HAND}|${HANDS}`);
/** A cast of one's childhood */
export const HAND_LONG_AGO = anyWord(
  'cuando|de (?:pequen[oa]|chic[oa]|nin[oa])|hace (?:\\w+ )?anos?|primaria|de cuando|la vez que|columpio',
  'when i|as a (?:boy|girl|kid|child)|years? (?:ago|back|old|\\d)|(?:since|from|in) (?:19|20)\\d\\d|grade|at \\d+|healed|came off',
);
export const HAND_WELL = anyWord(
  `(?:ya )?me (?:han )?(?:quitado|quitaron|sacaron|sacado) (?:la escayola|el yeso|la ferula)|ya (?:puedo|muevo) (?:tocar|usar|mover|bien)|(?:got|had) (?:my|the) cast (?:taken )?off|cast(?:s| is) off|(?:can|could) play again`,
);
/** What takes two hands, and is no sport */
export const TAKES_HANDS = anyWord(
  '(?:tocar|practicar|ensayar|clases? de) (?:\\w+ )?(?:guitarra|piano|bajo|bateria|violin|violonchelo|chelo|flauta|ukelele|acordeon|saxo\\w*|trompeta|charango)|(?:guitarra|piano)(?= ?$| \\d)|tejer|ganchillo|punto de cruz|dibujar|ceramica|coser|bordar|mecanografia',
  '(?:(?:play|practi[sc]e) (?:the |my )?)?(?:guitar|piano|drums?|violin|cello|flute|ukulele|bass|saxophone|trumpet|banjo|fiddle)(?= ?$| (?:practi[sc]e|lessons?|class|\\d))|knit(?:ting)?|crochet(?:ing)?|sew(?:ing)?|pottery|draw(?:ing)?(?= ?$)',
);

/** An instrument can also be bought or heard. */
export const NOT_BY_HAND = anyWord(
  'compr\\w+|vend\\w+|afinar|arreglar|reparar|llevar|recoger|concierto|entradas',
  'buy|sell|tune|repair|fix|collect|pick up|concert|gig|tickets|bar|shop',
);

const LAWYER =
  '(?:attorney|lawyer|esq|solicitor|barrister|nurse|rn|doctor|dr|md|cpa|teacher|abogad[oa]|enfermer[oa]|medic[oa]|notari[oa]|juez|jueza|funcionari[oa])';
/** What only follows from an exam that was passed: the oath, and the cards with the title */
export const AFTER_PASSING = anyWord(
  `swearing[ -]in|sworn in|(?:oath|pinning|white coat|admission|call|licensing) ceremony|(?:call(?:ed)?|admission|admitted) to the bar|(?:business cards?|name ?plate|door ?plate|stamp) .*\\b${LAWYER}\\b|${LAWYER} (?:business cards?|name ?plate)|first day as an? ${LAWYER}`,
  `^jura(?: de (?:cargo|abogad\\w+|letrad\\w+))?(?= ?$| (?:en|del?) )|toma de posesion|colegiar(?:me|se)|colegiacion|(?:eleg|escog)\\w+ (?:de )?(?:plaza|destino)|(?:tarjetas de (?:visita|presentacion)|placa|sello) .*\\b${LAWYER}\\b|primer dia (?:como|de) ${LAWYER}`,
);
export const HAS_PASSED = anyWord(
  '(?<!no )(?:he aprobado|aprobe|tengo (?:la )?plaza|saque la plaza)|(?:i|ive) (?:have )?(?:finally )?passed',
);
