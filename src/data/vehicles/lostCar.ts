import { anyWord } from '#/core/text';

// How people tell that they have no car any more: an accident or a theft. In folded text without apostrophes.

const MAKES =
  'audi|bmw|byd|chevrolet|chevy|citroen|cupra|dacia|fiat|ford|honda|hyundai|jeep|kia|lexus|mazda|mercedes|mini|mitsubishi|nissan|opel|peugeot|polo|renault|seat|skoda|subaru|suzuki|tesla|toyota|vauxhall|volkswagen|volvo|vw';
const CAR = `(?:coche|carro|auto|camioneta|furgoneta|car|truck|van|suv|${MAKES})(?: \\w+)?`;
/** Which of two cars is spoken of. */
export const MAKE = new RegExp(`\\b(?:${MAKES})\\b`);

export const LOST_CAR: readonly string[] = [
  `(?<=\\b(?:el|la|mi|nuestro|nuestra|the|my|our) )${CAR},?(?: (?:is|was|has|been|s|got|a|just|complete|es|esta|ha|sido|quedado|quedo|fue|declarad[oa]|un))* (?:write-?off|written off|totall?ed|total loss|scrapped|stolen|siniestro(?: total)?|perdida total|destrozad[oa]|para (?:el )?desguace|chatarra)`,
  `(?:wrote|written|writing|write) off (?:the|my|our) ${CAR}|(?:totall?ed|scrapped|crashed and lost) (?:the|my|our) ${CAR}|(?:stole|stolen) (?:the|my|our) ${CAR}`,
  // "Car got nicked last night", "Some toerag had the car off the drive"
  `(?:(?<=^ ?)|(?<=\\b(?:the|my|our) ))${CAR}(?: (?:s|got|was|is|has|been|just))* (?:nicked|pinched|stolen|robbed|swiped|jacked|taken (?:off|from) (?:the|my|our))`,
  `(?:nicked|pinched|swiped|jacked|robbed) (?:the|my|our) ${CAR}|(?:had|took|taken) (?:the|my|our) ${CAR} (?:off|from) (?:the|my|our) (?:drive(?:way)?|street|road)`,
  `(?:me|nos) (?:han )?(?:mangado|birlado|levantado|chorizado|afanado|afanaron|levantaron|volado|volaron|choreado|chorearon) (?:el|la|mi|nuestro) ${CAR}|(?:el|mi|nuestro) ${CAR} (?:ha )?desapareci\\w+|robo del ${CAR}`,
  `siniestro total(?! (?:de )?(?:la |mi )?(?:moto|bici))|(?:me|nos) (?:han )?(?:robado|robaron) (?:el|la|mi|nuestro) ${CAR}`,
];
export const MAY_BE_OF_CAR =
  /nicked|pinched|swiped|jacked|robbed|taken|\boff\b|mangado|birlado|levanta|choriz|afana|vol(?:ado|aron)|chore|desaparec|robo|write-?off|written off|wrote off|writing off|total|scrapp|stole|siniestro|destroz|desguace|chatarra|robad|robaron|perdida/;
/** They have another one, or have it back. */
export const HAS_CAR = anyWord(
  `(?:got|bought|picked up|collected) (?:a|the|my|our) new ${CAR}|(?:new|another) car (?:is here|today)|(?:got|found|have) (?:the|my|our) car (?:back|again)|police found (?:the|my|our) car`,
  `(?:tengo|tenemos|he comprado|hemos comprado|compre|estreno|estrenamos|recogi) (?:ya )?(?:(?:el|otro|un|la|otra|una) )?(?:nuev[oa] )?(?:coche|carro|auto|camioneta)|(?:ha aparecido|aparecio|recupere|he recuperado) (?:el|mi) (?:coche|carro|auto)`,
);
/** What is only done for a car that drives. */
export const OF_CAR = anyWord(
  `(?:cambi\\w+|revis\\w+) (?:(?:de|del|el|la|los|las) )*(?:aceite|ruedas|neumaticos|llantas|cubiertas|frenos|pastillas de freno|bateria del? (?:coche|carro|auto)|limpiaparabrisas|correa)|itv|vtv|revision tecnica|verificacion vehicular|tecnomecanica`,
  `(?:lavar|limpiar|aspirar|revision|revisar|taller|lavado|gasolina|llenar|mantenimiento) (?:(?:de|del|el|la|al|para|mi) )*${CAR}`,
  `oil change|change (?:the )?(?:oil|tyres|tires|wipers)|mot(?= ?$| test| for| due| \\d)|(?:new|rotate|check) (?:the )?(?:tyres|tires|brakes|wipers)|tyre pressure|tire (?:pressure|rotation)|smog check|(?:car|${MAKES}) (?:wash|service|servicing|inspection|check-?up|tune-?up)|(?:wash|clean|service|hoover|vacuum|wax|fill up) (?:the|my|our) (?:car|truck|van)`,
);
/** What a wreck or a theft still asks for, and what isn't that car: "Devolver el coche de alquiler" */
export const AFTER_A_CAR = anyWord(
  'seguro|perit\\w+|parte|indemniza\\w+|desguace|baja|grua|policia|denuncia|cosas|recoger mis|nuev[oa] (?:coche|carro|auto)|(?:coche|carro|auto) nuevo|alquiler|prestado|empresa|motos?|bicis?|bicicleta|patinete|scooter|casa|cocina|freidora',
  'insurance|insurer|claims?|scrap\\w*|tow\\w*|police|things|stuff|new (?:car|truck|van)|rental|hire|borrowed|company|motorbike|motorcycle|bikes?|bicycle|house|kitchen|fryer',
);
