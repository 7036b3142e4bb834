import { anyWord } from '#/core/text';

// What two people plan who are a couple: an evening, an anniversary, a better marriage. In folded text.

/** "Bodas de oro de mis padres" */
export const OF_OTHER_COUPLE = anyWord('padres|abuelos|suegros|tios|parents|grandparents|folks|in-?laws');

/** "Date night", "Aniversario con Mati", "Couples cooking class" */
export const OF_COUPLE = anyWord(
  'noche de (cita|pareja)|(cita|cena|escapada|noche) romantica|aniversario con',
  '(masajes?|spa|circuito|retiro|escapada|cocina|ceramica|yoga|fotos) (en|de|para) parejas?',
  '(cenar?|desayun(o|ar)|paseo|pasear|peli(cula)?|serie|siesta|cocinar|acostarnos) junt[oa]s(?! (con|a) )|(dinner|breakfast|walk|movie|cook|cooking|eat) together(?! with)',
  'date night|anniversary (\\w+ )?with|romantic (dinner|meal|evening|weekend|getaway)',
  "couple['’]?s?['’]? (massage|spa|yoga|retreat|weekend|getaway|photo\\w*|(\\w+ )?(class|lesson|workshop)(es|s)?)",
);

/** An evening for two: "Cena con Mati". Over a lunch there may be things to settle. */
export const OF_EVENING = anyWord(
  'cenas?|cenar|noche|romantic\\w*|copas|cine|teatro|conciertos?|recital(?:es)?|festival(?:es)?|opera|musical|bailar|baile|escapada|finde|fin de semana|vacaciones|viaje|spa',
  'dinner|date( night)?|romantic|drinks|cinema|movies?|theatre|theater|concert|gig|festival|show|opera|ballet|musical|dancing|getaway|weekend|holidays?|vacation|trip',
);

const COUPLES_THERAPY = 'terapia de pareja|(couples?|marriage|relationship) (therap\\w+|counsell?\\w+)';
export const OF_THERAPY = anyWord(COUPLES_THERAPY);
/** What two people keep: "Comprar regalo de aniversario", "Book Valentine's dinner", "Golden wedding party" */
export const OF_TWO = anyWord(
  COUPLES_THERAPY,
  'bodas de (oro|plata|platino|diamantes?|rubi|perlas?|esmeralda|zafiro|coral|titanio|porcelana|cristal|madera)|\\w+ anos (de )?(casad[oa]s|juntos|matrimonio)',
  '(gold|golden|silver|ruby|pearl|diamond|emerald|sapphire|coral|platinum|china|crystal|tin) (wedding|anniversary)|\\w+ years (married|together|of marriage)|^\\d+(st|nd|rd|th) anniversary',
  'san valentin|(regalo|cena|comida|detalle|reserva\\w*|flores|viaje|escapada|mesa|restaurante) (\\w+ ){0,3}aniversario(?! del? (?!bod|casad|novi))|nuestro aniversario|aniversario de (boda|bodas|casados|novios)|^aniversario$',
  "valentine'?s?( day)?|(our|wedding) anniversary|anniversary (dinner|lunch|meal|gift|present|card|trip|flowers|table|restaurant)|(book|reserve|table|dinner|gift|present|card) (\\w+ ){0,3}anniversary|^anniversary$",
);

/** "Mejorar mi matrimonio", "Be a better wife" */
export const OF_MARRIAGE = anyWord(
  'matrimonio|(mi|nuestra|la) relacion(?= ?$| de pareja)|mejor (espos[oa]|marido|mujer|novi[oa]|pareja)(?= ?$)|(tiempo|momentos) en pareja|renovar (los|nuestros) votos',
  '(my|our) (marriage|relationship)|better (wife|husband|partner|girlfriend|boyfriend)|couple time|renew\\w* (our |the )?(wedding |marriage )?vows|vow renewal',
);
