/*
 * Recognises notes that tell of a change in life, and titles on a list that the change makes
 * pointless or leaves standing. The news is kept as arrays of raw pattern strings, the rest as
 * matchers from `anyWord` or plain regexes. Beside its news a topic may have a loose `MAY_BE…`
 * regex of short fragments, a matcher for what cancels the news (a denial, a plan, an old story)
 * and matchers for the titles concerned. Nothing joins them here, so a new phrase has to be
 * checked against its neighbours. The plain regexes carry no flag and the patterns no accents:
 * unfolded text slips through.
 */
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
/**
 * Fragments without word boundaries, so a hit proves nothing yet: `wed` is also in "Wednesday" and
 * `case` in "just in case". It takes a phrase from `MARRIED` to make it news.
 */
export const MAY_BE_OF_MARRIAGE = /married|wife|wed|casad|casamos|case|mujer/;
/** An anniversary, or somebody else's */
export const NOT_NEWLY_MARRIED = anyWord(
  'years?|ago|anniversary|when (?:we|i|they)|since we|dreamt?|going to|getting|not|before we|until',
  'anos?|hace|aniversario|cuando|desde que|sone|vamos a|no (?:nos|me)|antes de',
);
/** What is done for a wedding before it. What comes after it goes on: thank-you cards, the suits that go back, the photographs. */
export const BEFORE_WEDDING = anyWord(
  '(?:final )?(?:head ?count|numbers to the (?:hotel|venue|caterers?))|(?:practi[sc]e|write|finish|rehearse|learn|work on) (?:(?:the|my|our) )?(?:wedding )?(?:speech|vows|first dance)|florists?|caterers?|(?:seating|table) (?:plan|chart)|place cards|guest list|rsvps?|save the dates?|invitations|(?:cake|menu|food|wine) tasting',
  '(?:hair|make-?up)(?: and make-?up)? trial|rehearsal dinner|(?:dress|suit|final) fitting|bridal shower|first dance|(?:danc\\w+ )?(?:practi[sc]e|rehears\\w+) (?:for )?(?:the |our )?(?:sangeet|wedding)|(?:sangeet|wedding) dance|sangeet (?:dance )?(?:practi[sc]e|rehearsal)|marriage licen[cs]e|wedding (?:diet|rehearsal|playlist|dj|cake|flowers|venue|planner|countdown)|(?:fit(?:ting)? into|diet for) (?:(?:the|my) )?(?:wedding|dress|suit)|collect the (?:suits?|dress|rings?)',
  '(?:numero final|confirmar(?: el)? numero|lista) de (?:invitados|comensales)|(?:practicar|ensayar|escribir|preparar) (?:el |los |mi )?(?:discurso|votos|primer baile|baile|vals)|(?:ensayo|clases?) del? (?:primer baile|vals|baile de (?:la )?boda)|florist(?:a|eria)|catering|(?:plano|distribucion) de (?:las )?mesas|invitaciones|(?:prueba|degustacion) (?:del?|de la) (?:menu|banquete|tarta|maquillaje|peinado|vestido|traje)|dieta (?:para|de) (?:la )?boda|(?:caber|entrar) en el (?:vestido|traje)|recoger (?:el vestido|los trajes|las alianzas|los anillos)',
);
/**
 * Speaks for a title that `BEFORE_WEDDING` would catch. "Pay the florist" holds `florists?` from
 * there, but `pay` from here shows that it is still owed after the day. `birthday`, `funeral` and
 * `work` do the same for catering or invitations that belong to another occasion.
 */
export const AFTER_WEDDING = anyWord(
  'thank|return|give back|pay|invoice|photos?|album|funeral|grave|birthday|work|tomb',
  'gracias|devolver|pagar|factura|fotos?|album|funeral|tumba|cementerio|cumple\\w*|trabajo',
);

/**
 * The alternatives have no group around them all, so whoever inserts this must wrap it in `(?:…)`,
 * as `MOVED` does. Without that, its `|` would split the whole pattern, and "nueva casa" alone
 * would count as a move. Spanish has the adjective on either side of the noun, hence the two
 * mirrored halves.
 */
const NEW_HOME =
  '(?:new|our own) (?:house|home|flat|place|apartment)|(?:casa|piso|depa|departamento|apartamento|hogar) nuev[oa]|nuev[oa] (?:casa|piso|depa|departamento|apartamento|hogar)';
/** "We've moved!", but not "moved to tears", "moved desks" */
export const MOVED: readonly string[] = [
  `(?<=^ ?|\\b(?:we|weve|ive|i|have|just|finally|officially) )(?:(?:just|finally|officially|all) )*moved(?= ?$|,| (?:in|house|home|flat|apartments?)(?= ?$|,| (?:today|yesterday|at last|finally|and|last))| (?:today|yesterday)| (?:in)?to (?:the|our|my) new)`,
  `(?:first|1st) (?:night|day|morning|evening) (?:in|at) (?:the|our|my) (?:${NEW_HOME})|(?:primera|primer) (?:noche|dia|manana|tarde) en (?:el |la |mi |nuestr[oa] )?(?:${NEW_HOME})`,
  '(?:ya )?(?:nos hemos|me he) mudado|(?:ya )?(?:nos mudamos|me mude)(?= ?$|,| (?:ayer|hoy|por fin|anoche|al (?!sofa|salon)|a la|a nuestr[oa]))|(?:acabamos|acabe|terminamos|termine) (?:de mudar(?:nos|me)|la mudanza)|mudanza (?:hecha|terminada|acabada)',
];
/**
 * Deliberately wide: `new` also hits "news" and `moved` hits "removed". What it lets through still
 * has to fit a phrase in `MOVED`.
 */
export const MAY_BE_OF_MOVE = /moved|new|mudad|mudamos|mude|mudanza|nuev/;
/**
 * Cancels a move that is long past, still to come or denied. "Todavía no" needs care, as it is
 * also how people marvel at what has just happened: in "todavia no me lo creo" the lookahead finds
 * " me lo cre" and this alternative fails, so the news stands, while "todavia no nos mudamos" is
 * taken as a denial.
 */
export const NOT_MOVED = anyWord(
  'years?|ago|when we|since we|didnt|havent|not|anos?|hace|cuando|desde que|(?:todavia|aun) no(?! (?:me )?lo (?:puedo )?cre)|manana|tomorrow|a ver si',
);
/** What is packed and looked for before a move. The old flat still wants its keys and its last reading. */
export const BEFORE_MOVE = anyWord(
  '(?:pack|box) (?:up )?(?:the |my |our )?(?:kitchen|bed ?rooms?|living ?room|books?|boxes|garage|attic|bath ?room|loft|house|flat|study|glasses|plates)|packing boxes|(?:house|flat|apartment|home)[ -](?:viewings?|hunt(?:ing)?)|^viewings?\\b|(?:book|call|ring) (?:the )?(?:removal\\w*|movers|moving (?:van|company))|(?:look for|find) a (?:flat|house|place|apartment)|rightmove|zillow',
  '(?:empacar|empaquetar|embalar) (?:\\w+ ?)+|(?:hacer|preparar|comprar|pedir) (?:las )?cajas|(?:ver|visitar|visita(?: a| al)?) (?:un |el |la |una )?(?:piso|casa|depa|departamento|apartamento)s?(?= ?$| (?:en|de la calle)\\b)|buscar (?:piso|casa|depa|departamento)|(?:llamar a |contratar |reservar )(?:la )?(?:empresa de )?mudanzas?|idealista|fotocasa',
);
/**
 * Exceptions to `BEFORE_MOVE`. "Pack the glasses for the picnic" fits its `pack … glasses`, but
 * `picnic` tells that nobody is moving. Unpacking is work for the days after a move, so it must
 * not go with the packing.
 */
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
/** "Glass of red with dinner", but neither "Dinner with Dan" nor "No wine with dinner" */
export const DRINK_WITH_MEAL = anyWord(
  '^(?:(?:an?|one|some|my|the|glass(?:es)?|bottle|pint|can|of|red|white|cold) )*(?:wine|red|white|rose|beers?|cider|prosecco|whiske?y|bourbon) (?:with|at|over|before|after) (?:(?:my|the|our) )?(?:dinner|lunch|supper|meals?)',
  '^(?:(?:una?|el|la|mi|copa|copita|vaso|botella|de) )*(?:vin(?:it)?o|tinto|cerve(?:za|cita)|cana|chela|birra|sidra|whisky|vermut)(?: (?:tinto|blanco|fria))? (?:con|en|a|antes de|despues de|tras) (?:la )?(?:cena|comida|almuerzo|cenar|comer)',
);
/**
 * `sin ` keeps its space so that "since" doesn't count, and `aa` stands between boundaries because
 * two letters easily turn up inside a longer word. `tom` is left open to reach tomar, tomo and
 * tomado, at the price of hitting "tomorrow" as well.
 */
export const MAY_BE_OF_DRINK =
  /sin |sobri|tom|beber|alcohol|bebida|trago|chup|copete|\baa\b|sober|drink|booze/;

/**
 * Folding makes "dejó" and "dejo" the same word, so the word before it has to tell who gave up:
 * "hoy dejo de fumar" counts, "mi hermano dejo de fumar" doesn't. The lookaheads at the end do the
 * other half of the work. "Quit smoking today" is news, but "stopped smoking in the car" is not,
 * since " in" is none of the permitted endings.
 */
export const GAVE_UP_SMOKING: readonly string[] = [
  '(?:primer|1er|segundo|tercer) dia sin (?:fumar|tabaco|puchos?|cigarr\\w+|pitis?|vapear)|dia (?:1|uno) sin (?:fumar|tabaco)|ya no fumo(?= ?$|,| mas)|no (?:vuelvo|voy) a fumar(?= ?$|,| (?:mas|nunca))',
  '(?:^|\\b(?:yo|hoy|que|y|he decidido que) )(?:dejo|deje|he dejado|voy a dejar) (?:de (?:fumar|vapear)|el (?:tabaco|cigarr\\w+|pucho|vaper)|l[oa]s (?:puchos|cigarr\\w+|pitis))(?= ?$|,| (?:hoy|ayer|para siempre|del todo|y|por)\\b)',
  '(?:day (?:one|1)|first day|day two|day 2) (?:without (?:a )?(?:cigarettes?|smok\\w+|fags?|vap\\w+)|smoke[- ]free|off (?:the )?(?:cigarettes|fags|smokes|vapes?))|never smoking again|smoked my last',
  '(?:^|\\b(?:i|ive|im|and|am|have) )(?:(?:just|finally|officially) )?(?:quit(?:ting)?|giv(?:en|ing) up|gave up|stopp(?:ed|ing)|done with) (?:smoking|vaping|(?:the )?(?:cigarettes|cigs|fags|smokes))(?= ?$|,| (?:today|yesterday|now|for good|and)\\b)',
];
/**
 * `cigar` reaches cigarro, cigarrillos and cigarette, and `vap` reaches vapear, vaper and vaping.
 * Both are open on either side, so "evaporate" passes here too and is only turned down by the full
 * phrases.
 */
export const MAY_BE_OF_SMOKING = /fum|tabaco|pucho|cigar|piti|vap|smok|\bcigs|\bfags/;
/** "Comprar cigarrillos", "Coffee and a smoke", but not "No smoking" */
export const SMOKES = anyWord(
  '(?:comprar|pedir|traer|pillar|ir por|ir a por) (?:\\w+ ){0,3}(?:cigarr\\w+|tabaco|puchos?|atados?|cajetillas?|pitis?|pitillos?|papel de (?:fumar|liar)|vapers?)|(?:cafe|mate|cafecito) (?:y|con) (?:(?:un|el|mi) )?(?:pucho|cigarr\\w+|piti)',
  '(?:buy|get|grab|pick up|order) (?:\\w+ ){0,3}(?:cigarettes|cigs|smokes|fags|tobacco|rolling papers|vapes?|vape juice)|smoke break|(?:coffee|tea) (?:and|with) (?:an? |my )?(?:smoke|cigarette|cig|fag)',
);

/** "I am DONE with college!!!", but not "done with college applications", "done with school for today" */
export const DONE_STUDYING: readonly string[] = [
  '(?:done|finished) with (?:college|uni(?:versity)?|high ?school|law school|med school|my degree)(?= ?$|,| (?:for ?ever|for good|and|at last)\\b)|(?:i|we|ive|just|finally|officially) (?:have )?graduated(?= ?$|,| (?:today|yesterday|from|with|and)\\b)',
  '(?:termine|acabe|he (?:terminado|acabado)) (?:con )?(?:la |mi )(?:carrera|uni(?:versidad)?|facultad|prepa)(?= ?$|,| (?:por fin|al fin|hoy|ayer|y)\\b)|(?:me gradue|me he graduado|me recibi)(?= ?$|,| (?:por fin|hoy|ayer|de|en|con|y)\\b)',
];
/**
 * Each phrase in `DONE_STUDYING` contains one of these fragments: "me recibi" has `recibi`, "he
 * acabado la carrera" has `acab`. Keep it so: a phrase added there with none of them would need
 * its own fragment here.
 */
export const MAY_BE_DONE_STUDYING = /done|finished|graduat|termin|acab|gradu|recibi/;
export const NOT_DONE_STUDYING = anyWord('years?|ago|when|anos?|hace|cuando|almost|casi');
/** What was learnt for its exams, but not "Study Spanish", "Estudiar para la oposición" */
export const FOR_FINALS = anyWord(
  '(?:study|revise|revision|cram|prep(?:are)?)(?:ing)? (?:for )?(?:my |the )?(?:finals|exams?|midterms?)|^(?:study|revise)(?= ?$)|(?:review|study|revise|do) (?:my |the )?flash ?cards?(?= ?$)|past papers',
  '(?:estudiar|repasar|preparar) (?:para )?(?:los |mis |el |las )?(?:finales|final|examen(?:es)?|parcial(?:es)?)|^(?:estudiar|repasar)(?= ?$)|repasar (?:los |mis )?apuntes(?= ?$)',
);

/**
 * Reaches from the fingers up to the collar bone, because a broken shoulder keeps somebody from
 * playing just as a broken wrist does. It brings its own group, so it can be put into a longer
 * pattern as it is.
 */
const HAND = '(?:muneca|mano|brazo|codo|dedos?|pulgar|antebrazo|hombro|clavicula)';
/**
 * The same parts in the same order as `HAND`. A part added to one belongs in the other, or the two
 * languages drift apart.
 */
const HANDS = '(?:wrist|hand|arm|elbow|fingers?|thumb|forearm|shoulder|collar ?bone)';
export const HURT_HAND: readonly string[] = [
  `me (?:he )?(?:quebr|romp|rot|fractur|parti|disloc|luxa|torci)\\w* (?:\\w+ )?(?:el|la|un|los|dos) ${HAND}|me (?:han )?(?:operad[oa]|operaron|operan|escayolad[oa]|escayolaron|enyesad[oa]|enyesaron) (?:hoy |ayer )?(?:de |del |de la |el |la )+${HAND}`,
  `(?:^|\\b(?:i|ive|and|just) )(?:(?:just|have) )?(?:broke|broken|fractured|snapped|dislocated|sprained) (?:my|a|both|two) (?:(?:right|left) )?${HANDS}|(?:surgery|operation|plate|pins|screws|cast) (?:on|in) my (?:(?:right|left) )?${HANDS}|my (?:(?:right|left) )?${HANDS} (?:is|s) (?:broken|fractured|in (?:a cast|plaster))`,
];
/**
 * Each phrase in `HURT_HAND` names a part from these two lists, so building this from them keeps
 * it complete when a part is added. There are no boundaries: `arm` is also found in "farm" and
 * `mano` in "hermano".
 */
export const MAY_BE_OF_HAND = new RegExp(`${HAND}|${HANDS}`);
/** A cast of one's childhood */
export const HAND_LONG_AGO = anyWord(
  'cuando|de (?:pequen[oa]|chic[oa]|nin[oa])|hace (?:\\w+ )?anos?|primaria|de cuando|la vez que|columpio',
  'when i|as a (?:boy|girl|kid|child)|years? (?:ago|back|old|\\d)|(?:since|from|in) (?:19|20)\\d\\d|grade|at \\d+|healed|came off',
);
/**
 * The counterpart of `HURT_HAND`: the cast is off, or playing works again. "Ya me quitaron el
 * yeso" fits with or without its "ya", but "puedo tocar" needs it, because only "ya" turns being
 * able to play into news.
 */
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

/**
 * Wider than its name: nurses, doctors, teachers, notaries and judges are in it as well. Both
 * languages share the one group, so "business cards abogada" is found like "first day as a nurse".
 * Short forms such as `dr` are why `AFTER_PASSING` puts `\b` on both sides after its `.*`: without
 * the second one, "business cards and drinks" would fit.
 */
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

/**
 * "We are leaving" is said of any party, so `EVACUATED` accepts it only after one of these words:
 * "Wildfire close, we are leaving" counts. The order matters, as the danger has to be named first.
 * `zone` and `river` are no dangers themselves, but people name them when they tell why they had
 * to go.
 */
const FLEES =
  '(?:hurricane|huracan|wild ?fires?|fires?|incendio|fuego|flood\\w*|inundacion|storm|tormenta|volcan|volcano|tsunami|cyclone|typhoon|tornado|zone|zona|river|rio)';
/** "They told our zone to evacuate", "Nos han evacuado por el incendio" */
export const EVACUATED: readonly string[] = [
  `(?:told|ordered|asked) (?:us|our \\w+|everyone|me) to (?:evacuate|leave)|(?:we|weve|ive|i|we are|were|im|have|had to|been|being|got|just) (?:just )?(?:evacuat(?:e|ed|ing))|evacuated (?:from|to|because|due)|mandatory evacuation|evacuation order|${FLEES}\\b.* (?:we are|were|im|we) (?:leaving|evacuating|getting out)(?! for)|(?:told|ordered|asked) to evacuate`,
  `(?:nos|me) (?:han |ha |estan )?evacu\\w+|(?:tenemos|tuvimos|tengo|hay) que evacuar|orden de evacuacion|evacuad[oa]s (?:por|en|a|desde)|${FLEES}\\b.* nos (?:vamos|fuimos|hemos ido) (?:a|con|de)`,
];
/**
 * Each phrase in `EVACUATED` holds one of these. `leav` is needed for "told us to leave" and "nos
 * vamos" for flights told without the word evacuation; both are everyday words, so many harmless
 * notes get this far.
 */
export const MAY_BE_OF_EVACUATION = /evacu|leav|getting out|nos (?:vamos|fuimos|hemos)/;
/** A fire drill, or somebody else's */
export const NO_EVACUATION = anyWord(
  'drill|simulacro|office|oficina|school|colegio|mall|cinema|airport|metro|tube|false alarm|falsa alarma|anos?|years?|film|movie|pelicula|book|serie',
);
/**
 * Ends an evacuation. "En casa" alone is too common, so Spanish asks for "ya", "por fin", "otra
 * vez" or "de vuelta" before it: "ya estamos en casa" counts, "nos quedamos en casa" doesn't. In
 * English "back home" is enough by itself, as "back" already says that one was away.
 */
export const BACK_HOME = anyWord(
  '(?:(?:we are|were|im|finally|safely|all|got) )?back (?:home|in (?:the|our|my) (?:house|flat|home))|evacuation (?:order )?(?:lifted|is over)|(?:let|allowed) (?:us )?(?:back )?(?:home|back)|home again',
  '(?:ya |por fin |otra vez |de vuelta )(?:estamos )?en casa|(?:hemos vuelto|volvimos|he vuelto|volvi) a casa|nos (?:han )?(?:dejado|dejaron) volver',
);
/** What is only done where one lives, beside the home itself */
export const IN_TOWN = anyWord(
  'beach|pool|hair(?:cut|dresser\\w*)?|barbers?|nails|manicure|pedicure|salon|gym|park|picnic|car ?wash|farmers market|bowling|golf|tennis|t-?ball|soccer|swim\\w*',
  'playa|piscina|alberca|pileta|peluquer\\w+|barber\\w+|unas|manicura|gimnasio|parque|mercadillo|padel|tenis|futbol|natacion|cancha',
);

/** "Me vine a vivir a España", "I've moved to Canada" */
export const MOVED_AWAY: readonly string[] = [
  '(?:me|nos) (?:vine|vinimos|he venido|hemos venido|fui|fuimos|he ido) a vivir a(?:l)? \\w+|(?:me mude|nos mudamos|me he mudado|nos hemos mudado|me traslade|emigre|he emigrado|emigramos) (?:de pais|de ciudad|a (?!la |una |un |mi |nuestr|otr[oa] )\\w+)|(?:primer|primera) (?:dia|noche|semana) (?:viviendo )?en mi nuev[oa] (?:pais|ciudad)|(?:cambie|he cambiado) de (?:pais|ciudad)',
  '(?:^|\\b(?:i|ive|we|weve|and|just|have|finally|officially) )(?:(?:just|finally|officially) )?(?:moved|emigrated|relocated) (?:here |over )?(?:abroad|overseas|countr(?:y|ies)|cit(?:y|ies)|(?:over |here |all the way )?to (?!the |a |my |our |tears|another (?:house|flat|room|desk|table)|bed|plan |tuesday|monday|new (?!york|orleans|zealand|jersey|delhi|mexico))(?:(?:new|san|santa|los|las|south|north|buenos|the) )?\\w+(?= ?$|,| (?:today|yesterday|last|for|at|from|with|and|on|because|now|this|finally)\\b))|(?:first|1st) (?:day|night|week) (?:living )?in my new (?:country|city)|new (?:country|city), new life',
];
/**
 * Each phrase in `MOVED_AWAY` contains one of these fragments. `mud` serves mude, mudamos and
 * mudado at once and so also hits English "mud"; `new` and `nuevo` count only right before a
 * country or city, since alone they would let through far too much.
 */
export const MAY_BE_FAR_AWAY =
  /vivir a|mud|traslad|emigr|relocat|moved|(?:nuev[oa]|new) (?:pais|ciudad|country|city)|cambi/;
/** What is done week after week at a place that the title names: "Clase de guitarra en Ñuñoa" */
export const AT_OLD_PLACE =
  /\b(?:clases?|curso|taller|entren\w*|ensayo|gimnasio|yoga|pilates|futbol|natacion|coro|class(?:es)?|lessons?|course|training|rehearsal|gym|choir|practice|club)\b.* (?:en|in|at) (?:(?:el|la|the) )?(?!linea|zoom|casa|online|home|vivo|person|grupo|ingles|line|school|work|night|\d)(\w+)/;

/**
 * All but the place itself is optional, so this also fits a bare "college" and says nothing of a
 * move. `CHILD_MOVED_OUT` adds the moving on one side or the other: "Settled Ellie into her new
 * dorm" has it before, "Off to college today, moved her in" has it after.
 */
const AWAY_TO_STUDY =
  '(?:(?:off )?(?:to|at|in) )?(?:(?:her|his|their|the) )?(?:(?:first|new) )?(?:uni(?:versity)?|college|boarding school|halls|dorms?)';
/** "Ellie moved out today", "Dropped Ellie off at uni. The house is so quiet", but not a lift to a lecture */
export const CHILD_MOVED_OUT: readonly string[] = [
  `(?:has |have |s |is )?(?:(?:just|finally) )?(?:moved|moving) (?:out|into (?:her|his|their) (?:own |first |new )?(?:flat|place|apartment|dorm|halls|room at)|into (?:halls|(?:a |the )?dorms?|student|university))|(?:has |have |s )?(?:left|flown) (?:home(?= ?$|,| (?:for|to|today|and|this))|the nest)|(?:left|leaves|moved|gone|went|off) (?:today |away )?(?:for|to) (?:uni(?:versity)?|college|boarding school)(?= ?$|,| (?:in|today|this|yesterday|and)\\b)|(?:started|starts) (?:at )?boarding school|${AWAY_TO_STUDY} .*\\b(?:moved|moving) (?:in|her|him)(?= ?$|,| in| today)|(?:moved|moving|settled|helped) (?:\\w+ )(?:move )?into ${AWAY_TO_STUDY}`,
  '(?:dropped|left|took|taken|drove|dropping) (?:\\w+ )(?:off )?(?:at|to) (?:uni(?:versity)?|college|boarding school|halls|(?:her|his|the) dorm)',
  '(?:se (?:ha ido|fue|marcho|ha marchado|mudo|ha mudado|independizo|ha independizado)) (?:hoy |ayer |ya )?(?:de casa|a vivir (?:sol[oa]|con|a)|a (?:su|un) (?:propi[oa] )?(?:piso|depa|departamento|apartamento)|a estudiar (?:fuera|a)|a la (?:universidad|uni|residencia)|al internado|a la (?:uni\\w*|resi\\w*))|se (?:independizo|ha independizado|independiza)|(?:dej(?:e|amos|ado)|llev(?:e|amos|ado)) a (?:\\w+ )(?:hoy )?(?:en|al?) (?:la (?:residencia|resi|universidad|uni)|(?:el )?internado|su (?:piso|residencia|colegio mayor))|nido vacio',
];
/**
 * `\buni` is open at its end to reach university and universidad, while the boundary in front
 * keeps out "reunion". `\boff\b` is closed on both sides because of "office" and "coffee". `nido`
 * has no boundary and is also found in "venido", which the full phrases then sort out.
 */
export const MAY_BE_OF_MOVING_OUT =
  /mov(?:ed|ing)|\bleft|flown|gone|went|\boff\b|boarding|\buni|college|dorm|halls|se (?:ha|fue|march|mud|independ)|residencia|\bresi\b|internado|nido/;
/** A lift to a lecture is told without these. */
export const LEFT_BEHIND = anyWord(
  '(?:moved|moving) (?:out|into)|left home|flown|boarding school|nest|halls|dorm|for (?:uni|college)|(?:house|home|room) (?:is |feels )?(?:so |very |too )?(?:quiet|empty|silent)|her room|his room|just (?:me|the two|us)|cried|sobbed|tears|durham|first term|freshers',
  '(?:de casa|vivir|independiz\\w+|piso|depa\\w*|apartamento|estudiar|residencia|resi|internado|colegio mayor|nido)|(?:casa|habitacion|cuarto) (?:\\w+ )?(?:vaci[oa]|en silencio|callada)|llor\\w+',
);
/**
 * Takes back what only sounds like a child leaving. "The neighbours moved out" fits the news word
 * for word, and so does "Drove her to uni open day", until `neighbours` and `open day` are seen.
 * Plans, old stories and partners who leave are sorted out in the same way.
 */
export const NOT_MOVED_OUT = anyWord(
  'next (?:year|week|month)|tomorrow|wants to|will|one day|years? ago|when (?:she|he|i)|if|back home|moved back|(?:open|taster) day|visit(?:ed|ing)?|tour|interview|husband|wife|ex|neighbou?rs?',
  'quiere|quisiera|algun dia|proxim[oa]|manana|hace (?:\\w+ )?anos?|cuando|si se|visita|marido|mujer|ex|vecin[oa]s?|puertas abiertas',
);
/**
 * `for good` is optional, so a bare "back home" is enough. `NOT_MOVED_OUT` has `back home` too,
 * but for another purpose: there it stops a note from being read as a departure, here it tells
 * that an earlier departure is over. A new way to say it may belong in both.
 */
export const CHILD_BACK_HOME = anyWord(
  '(?:is |s |has )?(?:moved )?back home(?: for good)?|moved back in|dropped out',
  '(?:ha vuelto|volvio|vuelve) a (?:casa|vivir)',
);
/** What parents do each day for a child at home, but not "Call Ellie", "Visit Ellie", "Pick Ellie up from the station" */
export const DAILY_FOR_CHILD = anyWord(
  '(?:wake|get) (?:\\w+ )?up|(?:packed )?lunch(?: ?box)?(?! with)|school run|(?:pick|collect|drop|take|drive|fetch) (?!.*(?:station|airport|train|uni|college)).*(?:from|at|to|off|up) (?:\\w+ )?(?:school|hockey|football|soccer|swimming|ballet|dance|piano|practice|training|club|bus|gym\\w*|tennis|rugby|netball|lessons?|class|band|scouts)|homework|bedtime|(?:wash|iron) .*(?:uniform|kit)|(?:dinner|breakfast|tea) for',
  'despertar a|levantar a|(?:preparar|hacer) (?:\\w+ )*(?:tupper|taper|lonche\\w*|bocadillo|almuerzo|merienda|desayuno|mochila)|(?:recoger|llevar|buscar|traer|ir por) a .*(?:cole\\w*|insti\\w*|escuela|prepa|entren\\w*|futbol|ballet|clase|piano|natacion|baile|ingles|hockey|baloncesto)|deberes|tareas?|uniforme',
);
