import { anyWord } from '#/core/text';

const BABY = "(bebe|guagua|baby('?s)?)";
/** What one needs that is here: "Comprar leche para el bebé" */
const NEEDS =
  'panal|leche|formula|potito|papilla|comida|toallita|medic|jarabe|gotas|suero|vitamin|termometro|nappies|diaper|milk|food|wipes|drops|calpol|thermometer';

/**
 * What is taken, bought, learned and prepared for a child to come, in the names of habits, goals and appointments. After a
 * miscarriage none of it may ring, and on any other hard day it can wait. In folded text.
 */
export const FOR_A_CHILD = anyWord(
  // The wish for it: "Become parents", but not "Be a better mum"
  '(be|become|becoming) (a )?(parents?|mum|mom|mother|dad|father)(?= ?$| (by|this|next|in|before)\\b)|(get|getting|fall) pregnant|(have|having) (a|another|our (first )?|one more) ?(baby|child|kid)(?= ?$| (by|this|next|in|before)\\b)|(start|grow) (a|our|the) family(?= ?$| (by|this|next|in|before)\\b)|conceive',
  '(ser|convertir(nos|me) en) (padres|madres?|mamas?|papas?|padre)(?= ?$| (antes|este|el|en)\\b)|quedar(me|nos)? embarazad[oa]s?|tener (un|otro|nuestro( primer)?) (hij[oa]|bebe)(?= ?$| (antes|este|el|en|con)\\b)|(formar|agrandar|ampliar) (una |la )?familia(?= ?$| )|concebir',
  // What a body needs for it, and who looks after it
  'folic|folico|prenatal(es)?|antenatal|pregnancy|embarazo|matrona|midwife|(clases?|curso|preparacion|plan) (de|al|del) (pre)?parto',
  'hypnobirth\\w*|hipnoparto|birth(ing)? (plan|class\\w*|ball|partner)|masaje perineal|perineal massage|test de embarazo',
  '(\\d+ )?(weeks?|semanas?) (scan|eco(grafia)?)|eco(grafia)? (de )?(las )?(\\d+ semanas|morfologica)|(anomaly|dating|nuchal) scan',
  // The belly
  '(baby )?bump|patad(it)?as|(count )?kicks|kick count\\w*|(fotos?|crema|aceite) (de|para) (la )?(barriga|tripa|panza|pancita|guatita)|(anti ?-?)?estrias|(stretch ?marks?|belly|bump) (cream|oil|butter)|stretch ?marks?',
  '(habl|le|cant|escrib)\\w* (al|a la|con (el|la)) (bebe|guagua|guatita|panza|pancita|barriga|tripa)|(talk|read|sing|write) to (the |my |our )?(baby|belly)',
  'maternity (jeans|bras?|clothes|dress\\w*|leggings|tops?)|(ropa|pantalon\\w*|sujetador|vestido) premama|gender reveal|revelacion (de|del) (sexo|genero)',
  // Its things, and its room. A nursery is also where an elder child goes.
  'cuna|minicuna|cochecitos?|canastilla|(el|un|comprar|montar) moises|carritos?(?! de)|portabebes?|crib|cot|prams?|pushchairs?|strollers?|buggy|bassinet|moses basket|(hospital|maternity) bag|bolsa del hospital',
  '(paint|finish|decorat\\w+|furnish|plan|set up|build|do up) (the |our )?nursery|^(the )?nursery($| (savings|fund|ready|furniture|decor\\w*|paint\\w*|ideas|done))|baby shower|babymoon|christening gown|(traje|faldon) de bautizo',
  '(elegir|buscar|pensar|decidir|escoger) (en )?(el |un |los |mas )?nombres?($| (con|entre|para (el |la |nuestr[oa] )?(bebe|nin[oa]|guagua|peque)))|(choose|pick|decide on|think of) (a |the |some )?names?($| with)|ropita (de|del|para) (el )?(bebe|guagua)|(tell|contar\\w*) .*(about (the|our) baby|lo del (bebe|embarazo))',
  `(ropa|ropita|lista de nombres|lista nombres|cuarto|habitacion|pieza|nombres?|cosas|libro|carrito|silla|sillita) (del coche )?((del?|para( el| la)?) )?${BABY}`,
  `${BABY} (clothes|names?|room|things|book|list|fund|budget|car seat)`,
  `(comprar|mirar|pedir|encargar|buscar|preparar|montar|tejer|buy|order|get|look at|build|knit)(?! (\\w+ )*(${NEEDS}))( \\w+){1,4} (para|for) ((el|la|nuestr[oa]|the|our|my) )?${BABY}`,
  `(ahorrar|pintar|elegir|save|saving|paint|choose) .*${BABY}`,
);

/** What only somebody buys who has a baby, or expects one. Where no child is known, it was for the one to come. */
export const FOR_A_BABY = anyWord(
  `panal(es)?|toallitas|biberon(es)?|chupetes?|sacaleches|leche de formula|(curso|grupo) de lactancia|bodies|patucos|${BABY}`,
  'nappies|nappy|diapers?|baby wipes|(baby )?bottle steriliser|dummies|pacifiers?|breast ?pump|infant formula|baby ?gro(w)?s?|sleepsuits?|muslins?',
);
