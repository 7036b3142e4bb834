import { anyWord } from '#/core/text';

// A wedding that was called off, and what had been arranged for it. In folded text without apostrophes.

/** What a note has that may tell it. Only those are read closely. */
export const MAY_BE_OF_WEDDING = /boda|altar|cas(?:amos|o|ar)|compromiso|wedding|marry|married|engagement/;

const ENDS =
  '(?= ?$| (?:today|tonight|yesterday|last|this|now|after|because|with|two|three|\\d|hoy|ayer|anoche|esta|este|por|tras|despues|con|a)\\b)';
const MONTH =
  '(?:enero|febrero|marzo|abril|mayo|junio|julio|agosto|septiembre|octubre|noviembre|diciembre|verano|otono|primavera|invierno)';
/** "La boda del 12", but not "la boda de Ana" */
const OWN = `(?! de(?:l| la| mis?)? (?!\\d|${MONTH}\\b))`;
const LATER = '(?! (?:hasta|todavia|aun|en|por|de|este|con|antes|until|till?|yet|in|this|before|for|at)\\b)';

/** "Hemos cancelado la boda", "The wedding is off", but not "Kate’s wedding is off", "off till spring" */
export const WEDDING_OFF = anyWord(
  `(?:cancel|anul|suspend)\\w+ (?:la|nuestra) boda${OWN}|(?<!\\bsu )boda (?:(?:se|ha|esta|queda|sido|ya) )*(?:cancel|anul|suspend)(?:ad)?[ao]`,
  `(?:ya |al final |finalmente )?no (?:hay|habra|va a haber) boda${OWN}|adios (?:a la )?boda${OWN}|(?:roto|rompi|rompimos) (?:el|nuestro) compromiso`,
  `(?:(?:ya|al final|finalmente|que) no (?:nos casamos|me caso|nos vamos a casar|me voy a casar|nos casaremos)|(?<=^ ?)no nos (?:casamos|vamos a casar|casaremos)(?= ?$| (?:ya|al final)\\b))${LATER}`,
  `(?:call(?:ed|ing)?|broke|broken) off (?:the|our|my) (?:wedding|engagement)|(?:cancel\\w+|ended) (?:the|our|my) (?:wedding|engagement)${ENDS}`,
  '(?<=^ ?|\\b(?:the|our|my) )(?:wedding|engagement)(?:s| is| was| has been| is now)? (?:off|cancell?ed|called off|not happening)(?! (?:till?|until|to)\\b)',
  '(?:dej(?:o|ado)|dejaron) (?:(?:plantad|tirad|sol)[oa] )?(?:en el altar|(?:a )?(?:una?|dos|tres|cuatro|pocos|pocas|\\d+) (?:mes(?:es)?|semanas?|dias?) (?:antes )?de la boda)|left (?:me )?at the altar|jilted',
  `(?:back(?:ed|ing)|pull(?:ed|ing)) out of (?:the|our) (?:wedding|engagement)|(?:doesnt|does not|no longer) wants? to (?:get married|marry me)(?: any ?more)?\${ENDS}`,
  '(?:decided|agreed|chosen) not to (?:get married|marry)(?! (?:in|at|until|till?|yet|this|before)\\b)|(?:not|never) going to (?:get married|marry (?:me|him|her))(?= ?$| (?:any ?more|after all))|(?:decidido|decidimos|acordado) no casar(?:nos|me)(?! (?:hasta|todavia|aun|en|por|de)\\b)',
  `(?:not|isnt|arent|wont be|no longer) (?:getting married|marrying (?:me|him|her))(?: any ?more| after all| now)?(?= ?$)|(?:there wont be a|there is no|theres no|(?<=^ ?)no) wedding(?: any ?more| after all| now)?(?= ?$)`,
);
/** They marry all the same. */
export const WEDDING_ON = anyWord(
  '(?:al final si|por fin|si que|si) nos casamos|boda (?:sigue (?:adelante|en pie)|vuelve a estar en pie)|vuelve a haber boda|nos casamos (?:otra vez|al final)',
  'wedding(?:s| is) (?:back )?on(?: again)?(?= ?$)|(?<!\\bnot )getting married after all',
);

/** What nobody else has arranged: their own dress, their own cake. */
const ARRANGED =
  '(?:vestido|traje|zapatos|ramo|velo|tocado)(?: de)? novi[oa]|prueba (?:del? |de mi )?(?:vestido|traje)(?:(?: de)? novi[oa])?|luna de miel|casar(?:me|nos)|alianzas|(?:curs(?:o|illo)|expediente) (?:pre)?matrimonial|' +
  '(?:wedding )?dress fitting|wedding (?:dress|cake|rings?|bands?|dj|venue|planner|menu|caterers?|flowers|florist)|bridal|honeymoon|get married|marriage licen[cs]e|save the dates?';
const HEN =
  'despedida de solter[oa]s?|stag (?:do|night|party|weekend)|hen (?:do|night|party|weekend)|bachelor(?:ette)? (?:party|weekend)|bridal shower';
export const OWN_WEDDING = anyWord(ARRANGED);
/** Also for somebody else's */
export const OF_WEDDING = anyWord(
  'boda|noche de (cita|pareja)|cita romantica|wedding|date night|bride',
  ARRANGED,
  HEN,
);
/** What is called after nobody but who works there: "Florista Rosa", "DJ Carlos" */
export const WORKS_FOR_IT =
  /(?<=\b(?:[Ff]lorist\w*|[Ff]otografo|[Ff]otografa|[Pp]hotographer|[Vv]ideogra\w+|DJ|[Cc]atering|[Cc]aterers?|[Vv]enue|[Ff]inca|[Rr]estaurante) )\p{Lu}\p{L}+/gu;
/** After "the wedding is off" these are of that one, too. In other weeks a florist may be rung for a grave. */
export const AROUND_WEDDING = anyWord(
  'bodas?|weddings?|bridesmaids?|groomsmen|damas de honor',
  ARRANGED,
  HEN,
  '(?:prueba|degustacion) (?:del?|de la) (?:menu|banquete|tarta|maquillaje|peinado|peluqueria)|florist(?:a|eria)|(?:el|con|reunion) dj|dj|fotograf[oa]|videograf[oa]|invitaciones|banquete|catering|lista de (?:invitados|bodas)|(?:visita\\w*|ver) (?:a |de )?(?:la )?finca|primer baile|(?:plano|distribucion) de (?:las )?mesas|(?:caber|entrar) en el vestido|mesas de los invitados',
  '(?:cake|menu|food|wine) tasting|florists?|photographer|videographer|invit(?:ations|es)|cater(?:ers?|ing)|venue (?:visit|tour|walk-?through|meeting)|(?:visit|see|tour) (?:the )?venue|guest list|(?:seating|table) (?:plan|chart)|place cards|fit(?:ting)? into (?:the|my) (?:dress|gown|suit)|first dance|(?:hair|make-?up)(?: and make-?up)? trial|rehearsal dinner|celebrant|registrar|marquee|gift registry|best man|vows|fav(?:ou)?rs|hotel block',
  // Whatever of it is bought, tried on or rehearsed
  '(?:suit|tux(?:edo)?|gown|blouse|veil|sar(?:ee|i)|final|first|last|second) fitting|^fitting|(?:hire|rent|collect|pick up) (?:the )?(?:suits?|tux(?:edo)?s?)|veil|ceremony (?:music|readings?|rehearsal)|(?:pay|book|meet|choose|hire) (?:the )?(?:live )?band|band (?:deposit|advance|booking)|(?:pay|book) (?:the )?venue|venue (?:balance|payment|advance)|(?:collect|pick up|buy|choose) (?:the |my |our )?(?:dress|rings)|jewell?ery trial|pandit',
  '(?:recoger|comprar|elegir) (?:el |mi |los |las |nuestr[oa]s )?(?:vestido|anillos|alianzas)|velo|chaque|mariachi|(?:mesa|lista) de regalos|(?:curso|platicas) prematrimonial(?:es)?|arras|pedida de mano|amonestaciones|tornaboda|barra libre|padrin[oa]s|(?:pagar|reservar|apartar|ver|contratar) (?:a |al )?(?:el |la )?(?:salon|banda|finca|grupo|orquesta)|(?:anticipo|apartado|senal) del? (?:la )?(?:salon|banda|finca|grupo|orquesta)|(?:detalles|bus|autobus|hotel) (?:de|para) (?:los )?invitados',
  'lehengas?|sherwanis?|sangeet|me(?:he|h|)ndi|haldi(?! powder)|baraat|mandap|trousseau|mangalsutra|roka|vidaai|varmala|jaimala|(?:wedding|shaadi) cards?|shaadi|choora',
);
/** Nobody pays ahead for what won't be. What is owed has an invoice, and a deposit is also claimed back. */
export const PAYS_AHEAD = anyWord(
  '(?:pag(?:ar|o|ue)|transferir|abonar|ingresar)\\b(?:.*\\b(?:senal|fianza|deposito)\\b)?',
  'pay(?:ing|ment)?\\b(?:.*\\bdeposit\\b)?',
);
/** Who calls somebody or claims something back may be undoing it. */
export const TO_SETTLE = anyWord(
  'llam\\w+|avis\\w+|escrib\\w+|decir|hablar|senal|fianza|deposito|reembolso|devolucion|reclam\\w+|cobr\\w+|recuper\\w+|factura|seguro|abogad[oa]|cumple\\w*|comunion|bautizo|graduacion',
  'call|ring|phone|tell|email|text|write|let|deposit|refund|claim|invoice|insurance|lawyer|solicitor|birthday|christening|communion|graduation',
);
