import { anyWord } from '#/core/text';

// What stands on lists to be done for somebody, and what of it goes on once they have died or left. In folded text, with "@" in
// place of their name.

const GIFT =
  '(regalos?|tarta|pastel|torta|globos|cumple\\w*|felicitacion|sorpresa|gifts?|presents?|cake|card|balloons?|birthday|surprise)';
const CARE =
  '(pastillas?|medicinas?|medicamentos?|inyeccion|recetas?|rehab\\w*|(quimio|radio)(terapia)?|dialisis|transfusion|audifonos?|medic[oa]|dentista|fisio\\w*|peluquer\\w*|analitica|revision|podolog[oa]|pills?|tablets?|medicines?|meds|injection|prescriptions?|chemo\\w*|dialysis|scans?|hearing aids?|doctors?|dentist|hairdresser|physio|podiatrist|check-?up)';
const MEAL = '(cena|comida|merienda|cafe|dinner|lunch|coffee|brunch)';
/** What is booked or bought for an evening: "Book table for me and Darren" */
const TREAT =
  '(mesa|restaurante|vinos?|cava|champan|entradas|hotel|habitacion|vuelos|billetes|pasajes|table|restaurant|wine|prosecco|champagne|tickets|room|flights)';
const GREETING =
  '(mensaj(it)?[eo]s?|whats?app|wasap|audios?|nota de voz|(buen|lind|feliz) (dia|noche)|buen[oa]s (dias|tardes|noches)|bes(it)?os?|abrazos?|good ?(morning|night)|voice note|kiss(es)?|hugs?)';
/** What is done with or for somebody who is here, "@": "Regalo cumple Dani", "Take mum to hairdresser", but not "Call mum’s bank". */
export const FOR_THEM = new RegExp(
  [
    '\\b(llam|telefone|escrib|visit|felicit|invit|recog|llev|acompan|videollam|mand|envi)\\w* (a |al |con )?@(?!s)',
    '\\b(call|ring|phone|text|write|send|message|facetime|visit|see|wish|meet|invite|take|drive|collect|fetch|pick up) (to |with |up )?@(?!s)',
    '\\b(ver a|con|with|w) @(?!s)',
    // "Buenos días a Nico", "Good morning text to Nico"
    `\\b${GREETING} (.* )?@(?!s)`,
    `\\b(flores|rosas|ramo|bombones|anillo|collar|perfume|flowers|roses|bouquet|chocolates|ring|necklace) (para|for|de) @(?!s)`,
    `\\b${TREAT} (para|for) (me and |us and |mi y )?@(?!s)`,
    `\\b(${GIFT}|${CARE}|${MEAL}) (.* )?@|@s? (.* )?(${GIFT}|${CARE}|${MEAL})\\b`,
  ].join('|'),
);
/** What a death or a farewell asks for: "Llamar al médico de papá", "Certificado médico de papá". */
export const AFTERWARDS = anyWord(
  'certificad\\w*|informes?|papeles|herencia|notari[oa]|pension|seguro|cosas|misa|tumba|cementerio',
  'certificate|paperwork|probate|pension|insurance|things|grave|cemetery|undertakers?',
  'recog\\w* mis?|(collect|pick up|get) my',
  // "Tomar mi pastilla, la de mamá es azul"
  '(mis?|my) (\\w+ )?(pastillas?|medic\\w+|inhalador|insulina|parche|pills?|tablets?|meds|medicine|inhaler|insulin|patch)',
);
/** And what heirs see to, if it was noted before. */
export const FOR_HEIRS = anyWord(
  'testament\\w*|ultimas voluntades|bancos?|cuentas?|hacienda|renta|impuestos?|esquela|lapida|nicho|columbario|cenizas|registro|gestor\\w*|abogad[oa]s?|juzgado|sucesion\\w*|tramites?|viudedad|autopsia|homenaje|responso|novena|velas?|ropa|fotos?|muerte|fallecimiento|defuncion|vender|venta',
  'will|banks?|accounts?|tax(es)?|estate|solicitors?|lawyers?|registrar|coroner|inquest|headstone|gravestone|plaque|memorial|wake|tribute|eulogy|obituary|ashes|clothes|belongings|photos?|death|executors?|autopsy|post-?mortem|sell|sale',
);
/** What they leave behind, and somebody has to see to: "Regar las plantas de mamá", "Pay dad’s care home" */
export const LEFT_BEHIND = anyWord(
  '(?<!\\ben )(casa|piso)|llaves?|coche|carro|moto|plantas?|macetas?|regar|jardin|huerto|perr[oa]s?|gat[oa]s?|correo|buzon|cartas?|muebles|mudanza|vaciar|trastero|nevera|calefaccion|contador|luz|tintoreria',
  '(?<!\\b(at|in) (@s? )?)(house|flat|apartment)|keys?|car|plants?|watering|garden|allotment|dogs?|cats?|post|mail|letters?|furniture|clear(ing)? out|lock up|freezer|fridge|heating|boiler|meter|bins|dry[ -]clean\\w*',
  // Who has to be paid, or told
  'pag(ar|o|os)|facturas?|recibos?|cuotas?|alquiler|deudas?|finiquito|contratos?|suscripci\\w+|contrasenas?|cuidador[ae]s?|padron|baja de|dependencia|teleasistencia',
  'pay|bills?|invoices?|fees?|rent|debts?|contract|subscriptions?|passwords?|carers?|blue badge|back to (?!@)\\w+',
  // A farewell
  'rez\\w+|oraci\\w+|lecturas?|recordatorios?|coro|ataud',
  'pray\\w*|prayers?|candles?|mass|hymns?|readings?|coffin|casket|order of service|caterers?|black (tie|suit|dress|shoes)',
);
/** But nobody pays for what they were to do: "Eli college application fee", "Pagar la excursión de Leo" */
export const AHEAD_OF_THEM = anyWord(
  'applications?|apply|prom|enrol\\w*|registration|register|sign(ing)? up|camp|practice|exams?|tests?|tutor\\w*|lessons?|class(es)?|uniform|tickets?|driving|permit|graduation|yearbook|braces|cleats|boots|school trip|tour|season|membership|tuition',
  'matricul\\w*|inscripcion|inscribir|preinscripcion|campamento|examen(es)?|clases?|uniforme|entradas?|entrenamientos?|carnet|graduacion|excursion|viaje|extraescolar\\w*|comedor|equipacion|botas|ortodoncia',
);
/** What they would be given: "Return Suresh his charger", "Llevarle las gafas a papá", "Pay Danny back" */
export const GIVEN_TO_THEM =
  /\b(return|give|bring|lend|pay) (back )?(to )?@(?!s)|\b(return|give|bring|lend|take)\b.* to @(?!s)|\b(devolver|llevar|traer|dar|prestar|dejar|pagar)(les?)?\b(?! al? (?!@)).* a @/;
/** "Cena en Casa Paco", "Fontanero Paco": a place, or somebody of the same name who comes to work. */
export const ANOTHER =
  /\b(casa|bar|meson|taberna|restaurante|taller|calle|plaza|san|santa|saint|st|(fontaner|albanil|carpinter|jardiner|cerrajer|mecanic)\w*|electricista|pintor|tecnico|plumber|electrician|painter|builder|gardener|mechanic|locksmith) @|@,? (el |la |the )?((fontaner|albanil|carpinter|jardiner|cerrajer|mecanic)\w*|electricista|pintor|tecnico|plumber|electrician|painter|builder|gardener|mechanic|locksmith)\b/;
/** For a grave, too. */
export const HAS_FLOWERS = anyWord('flores|rosas|ramo|flowers|roses|bouquet');
/** "Collect Mark’s suit", "Recoger el traje de Mark": nobody runs errands for whom they fear, or who has left. */
export const RUNS_ERRAND =
  /\b(collect|pick up|fetch|iron|wash|mend|drop off|buy|order|book) @s (?!(things|stuff|belongings|keys?)\b)|\b(recog|busc|retir|planch|lav|compr|pid|ped|reserv|arregl|llev)\w* (el|la|los|las) (?!(cosas|llaves?)\b)(\w+ ){1,2}de @/;
/** "Cook for Mike" */
export const SERVES = anyWord('(cook|bake|iron)(ing)? for', 'cocinar(le)? (para|a)|planchar(le)? (para|a)');

/** Who else may come along: "BBQ with Cian and the boys" */
export const GROUP =
  'pib[ea]s|chic[oa]s|nin[oa]s|niet[oa]s|peques|crios|hij[oa]s|amig[oa]s|prim[oa]s|tios|padres|abuelos|suegros|famili\\w*|compan\\w+|demas|otr[oa]s|todos|equipo|kids|children|boys|girls|lads|guys|friends|family|cousins|parents|grandparents|others|everyone|everybody|team|gang|rest|twins';

/** Who waits at a gate */
export const CHILDREN = anyWord(
  'nin[oa]s|nen[ea]s|peques?|crios|hij[oa]s|niet[oa]s|gemel[oa]s|melliz[oa]s|bebe',
  '(grand)?(kids|children)|boys|girls|twins|little ones|baby',
);

/** Where friends meet: "Dinner with Jim and the Millers", "Jim & Pat golf". Without one of them nobody is called there. */
export const OF_FRIENDS = anyWord(
  'desayunos?|desayunar|meriendas?|merendar|once|cenas?|cenar|comidas?|almuerzos?|brunch|tardeo|juntar(?:nos|se)|salida|compras|unas|spa|playa|karaoke|asado|barbacoa|copas|canas|cervezas|cafe|golf|padel|bolos|cartas|domino|mus|cine|teatro|concierto|excursion|escapada',
  'breakfast|dinner|lunch|tea|shopping|nails|spa|beach|karaoke|bbq|barbecue|cookout|drinks|pints|coffee|bowling|bridge|poker|cards|fishing|cinema|movies?|theatre|theater|concert|game night',
);
/** "Dinner for Cian and Róisín", "Pack lunch": somebody waits for it. */
export const FOR_OTHERS = anyWord('for|para|pack|make|cook|hacer|preparar|cocinar');

const AT_TABLE =
  '(cena|comida|almuerzo|merienda|asado|once|desayuno|dinner|lunch|brunch|tea|roast|bbq|breakfast)';
/** Without a word of these nobody is at anybody's home or family. */
export const OF_FAMILY =
  /\b(donde|lo de|casa de|at) |viej|[mp]adre|[mp]apa|mama|famil|abuel|herman|prim[oa]|parents|folks|mum|mom|dad|nan|gran|sister|brother/;
/**
 * After a love is over nobody is called to the other one's home or family: "Asado en lo de los viejos de Cami", "Almuerzo donde la
 * Cata", "Lunch at Dan’s parents"
 */
export const AT_THEIR_FAMILY = new RegExp(
  [
    '\\b(en|con|a|donde) (lo |casa |la casa )?(de )?(l[oa]s? |su )?(viej[oa]s?|padres|papas|famil\\w+|madre|padre|mama|papa|abuel[oa]s?|herman[oa]s?|prim[oa]s?) de (la |el )?@',
    '\\b(at|with|to|meet) @s? (parents|folks|family|mums?|moms?|dads?|nans?|grans?|sisters?|brothers?)\\b',
    `\\b${AT_TABLE} (donde|en lo de|en (la )?casa de) @$|\\b${AT_TABLE} at @s?( (house|place|flat))?$`,
  ].join('|'),
);

/** "Text Rob about the school run", "Llamar a Dani por la hipoteca" */
export const ON_MATTERS =
  /@ (about|re|sobre|por) |habl\w+ con @ de|\b(court|lawyers?|solicitors?|mediat\w+|notary|bank|mortgage|(?<!(couples?|marriage|relationship) )therap\w+|school|doctors?|juzgado|juicio|abogad[oa]s?|mediaci\w+|notari[oa]|banco|hipoteca|terapia(?! de pareja)|cole\w*|medic[oa]|pediatra|firma\w*)\b/;

export const VISIT = anyWord('visit\\w*|ver a|see');
