import { anyWord } from '#/core/text';

// A death that is told without a name, in the sentence after the one that names somebody: "Mamá se cayó en la cocina. Murió en la
// ambulancia", "Rex was very ill. He died in my arms". In folded text without apostrophes; "@" stands for whoever was named.

/** What may stand before it. */
const FIRST =
  '(?:(?:y|e|ya|pero|al final|por fin|luego|despues|and|but|then|sadly|a las? \\w+(?: y \\w+)?|cuando llegamos|when we got there|by the time \\w+ \\w+ (?:there|home)) ?,? )*';
/** Whoever is named behind it has died instead: "ha muerto Luis", "murió el vecino". */
const GOES_ON =
  '(?= ?(?:$|[,;:(-])| (?:en|antes|de (?:camino|un|una|repente|madrugada|golpe|noche|cancer)|camino|mientras|por|tras|durante|sin|con|rodead[oa]|sol[oa]|dormid[oa]|tranquil[oa]|poco|al|a l[oa]s?|entre|casi|mismo|alli|aqui|delante|justo|enseguida)\\b)';
/** "Murió en el acto", "he died before the ambulance came": of whoever was spoken of. */
export const DIED_NEXT = new RegExp(
  `^${FIRST}(?:(?:se (?:nos |me )?)?(?:h(?:a|abia) muerto|murio|h(?:a|abia) fallecido|fallecio)${GOES_ON}|(?:(?:he|she) )?(?:has |had |just |sadly |already )*(?:died|passed away)\\b|(?:he|she) (?:was|is) (?:already |pronounced |found )?dead(?! (?:tired|asleep|set|right|wrong|on|against|good|chuffed|keen|lucky)\\b)|(?:(?:ya|la|lo) )*(?:estaba|encontr\\w+|llego|ingreso) (?:ya )?(?:muert[oa]|sin vida)(?! (?:de|del)\\b)|(?:he|she) was killed\\b|dead (?:before|on arrival|at the scene|by the time|instantly)\\b)`,
);

const SAVE =
  '(?:salvar|reanimar|revivir|recuperar|traer de vuelta|save|revive|resuscitate|bring back|bring(?= (?:him|her) (?:back|round|around)))';
/** The same in words that only tell it of somebody who was ill or hurt: "No pudieron hacer nada", "she didn't make it" */
export const LOST_NEXT = new RegExp(
  `^${FIRST}(?:${[
    `no (?:se )?(?:(?:pudo|pudieron|ha podido|han podido|podia|podian) hacer (?:ya )?nada|(?:habia|hubo) (?:ya )?nada que hacer)(?= ?$|,| mas| por (?:el|ella|salvar\\w*)\\b)`,
    // "Lo enterramos mañana a las 11", "We’re burying him on Friday"
    '(?:(?:hoy|manana|el \\w+) )?(?:ya )?l[oa] (?:enterr(?:amos|aron|aremos)|entierran|velamos|velan|(?:hemos|han) enterrado|vamos a (?:enterrar|velar))\\b(?! en (?:la arena|el jardin))',
    '(?:we|they)(?: are| re|re)? (?:bury(?:ing)?|buried) (?:him|her)\\b(?! in (?:the )?(?:sand|snow))',
    `(?:\\w+ )?(?:\\w+ )?no (?:l[oa] )?(?:pudieron|pudo|lograron|logro|consiguieron|consiguio|han podido|ha podido|han logrado) ${SAVE}(?:l[oa])?(?= ?$|,)`,
    '(?:there was |there is )?nothing (?:more |else )?(?:(?:they|anyone|anybody|the \\w+) (?:could|can) do|(?:could|to) be done)',
    `(?:they|(?:the )?(?:vets?|doctors?|medics?|paramedics|surgeons?|hospital|ambulance crew)) (?:couldnt|could not|were unable to|was unable to|didnt manage to) (?:${SAVE} (?:him|her)|do anything|do any more)`,
    `(?:(?:he|she) )?(?:couldnt|could not) ${SAVE} (?:him|her)`,
    '(?:he|she) was already gone(?= ?$|,)|(?:he|she) (?:wasnt|was not|had stopped) breathing|(?:ya )?no respiraba|habia dejado de respirar',
    '(?:ya )?no (?:l[oa] )?(?:ha |pudo |ha podido )?(?:super(?:o|ado|arl[oa]|ar)|sobreviv\\w+|resist(?:io|ido|ir)|aguant(?:o|ado|ar)|(?:sali(?:o|do) (?:\\w+ ){0,3}con vida))(?= ?(?:$|,)| (?:la|el|a la|al) (?:noche|operacion|cirugia|golpe|accidente|viaje)\\b)',
    '(?:(?:he|she) )?(?:didnt|did not) (?:make it(?= ?$|,| through| to (?:the )?(?:hospital|vets?|morning))|pull through|survive)',
    '(?:(?:he|she) )?never (?:woke up|came (?:round|home|back|out)|regained consciousness)|no (?:volvio a|llego a|ha vuelto a) despertar(?:se)?(?= ?$|,)',
    '(?:he|she) (?:slipped away|passed(?= ?$|,| peacefully)|went (?:peacefully|in (?:his|her) sleep))|(?:we|i) (?:had to )?let (?:him|her) go(?= ?$|,)',
    '(?:ya )?(?:se (?:nos )?(?:ha ido|fue)|nos (?:ha dejado|dejo))(?= ?$|,| (?:en paz|dormid[oa]|tranquil[oa]|sin sufrir))',
  ].join('|')})`,
);

/** Ill or hurt, beside what `IN_DANGER` knows. */
export const ILL_OR_HURT =
  'cay(?:o|ido)|caid\\w*|desmay\\w+|desplom\\w+|en el suelo|atragant\\w+|ahog\\w+|atropell\\w+|arroll\\w+|pill(?:o|aron|ado) (?:una? )?(?:coche|carro|furgoneta|moto|camion|autobus)|golpe|mal(?:ito|ita)?|malit[oa]s?|enferm\\w+|pach\\w+|corazon|neumonia|infeccion|covid|sangr\\w+|envenen\\w+|torsion|convuls\\w+|veterinari[oa]|pelead\\w+|mordi\\w+|fall|fell|collaps\\w+|faint\\w*|hit by|ran over|run over|knocked|hurt|injur\\w+|ill|unwell|poorly|sick|pneumonia|infection|sepsis|heart|choked|choking|poison\\w*|bloat|seizures?|fits?|bleeding|tumou?rs?|cancer|kidneys?|rinon(?:es)?|went in for|operation|vets?|emergency|attacked|bitten|operated';

/** Another person who is named, so that the next sentence may be theirs. "Others" stands for "Ana's dad". */
export const SOMEBODY_ELSE =
  'others|padres?|madre|papa|mama|abuel\\w+|yay[oa]|ti[oa]|herman[oa]|hij[oa]|marido|mujer|espos[oa]|novi[oa]|pareja|amig[oa]|vecin[oa]|prim[oa]|suegr[oa]|cunad[oa]|jef[oa]|perr[oa]|gat[oa]|personaje|protagonista|dad|mum|mom|mother|father|gran|grand\\w+|granny|nan|uncle|aunt|auntie|brother|sister|son|daughter|husband|wife|partner|boyfriend|girlfriend|friend|neighbou?r|cousin|boss|dog|cat|character|hero|man|woman|guy';

/** With whom it happened, or who grieves, isn't the one who died: "Cené con mamá. Murió …", "Marta está destrozada" */
export const NOT_THEM: readonly string[] = [
  '(?:con|with|told|tell|llame a|visite a|texted|rang|called|thanked|hugged|abrace a) @',
  '@s? (?:\\w+ ){0,2}(?:destrozad[oa]|hundid[oa]|fatal por|llor\\w+|devastated|heartbroken|in (?:bits|pieces|tears)|crying|inconsolable)',
];

/** Who found or took them there: "Dad was found by my brother. He died in the ambulance" */
export const HELPED_BY = '(?:by|por|beside|next to|junto a) (?:(?:my|our|the|mi|nuestr[oa]|la|el) )?';

const HIM =
  '(?:him|it|her(?= ?(?:$|,| (?:in|on|at|to|by|with|from|under|up|back|home|there|inside|outside|dead)\\b)))(?!\\w)';
const FOUND_THEM = `(?:saw|found|watched|heard|brought|carried|drove|rushed|pulled|picked|looked for) ${HIM}|(?:(?:me|nos|se) )?l[oa] (?:h(?:a|an|abia|abian) )?(?:traj|traid|encontr|vio|visto|vieron|recog|llev|levant|cog|agarr|sac|carg|busc)\\w*`;
const FIRST_PERSON = '^(?:(?:the|our|my|an?|some|el|la|una?|mi|nuestr[oa]) )*\\w+ ';
/** "Olive saw it", "Mi hermano lo encontró": whoever does something to "him" is another one. */
export const HAS_FOUND_THEM = new RegExp(`${FIRST_PERSON}(?:${FOUND_THEM})`);
/** "Neighbour knocked with him in a towel": the same in any words, as far as the person who does it, so that the rest is left. */
export const WHO_TENDS_THEM = new RegExp(
  `${FIRST_PERSON}(?=${FOUND_THEM}|(?:(?!(?:when|who|because|that|as)\\b)\\w+ ){1,5}(?!it\\b)${HIM})`,
);

/** What may stand between them: "Fue todo muy rápido", "Llamamos a la ambulancia", "A van hit him" */
export const MEANWHILE =
  /\bl[oa] \w+|^(?:fue|todo|no|nos|me|ya|muy|nada|tan|por|a las?|\w+(?:amos|emos|imos|eron|aron)|it|i|we|they|so|nobody|all|the (?:ambulance|doctors?|paramedics|vet|hospital))\b|\b(?:he|she|him|her|his)\b/;

/** Nobody has died of whom somebody only dreamt. */
export const DREAMT = anyWord('son(?:e|aba|ado)|pesadilla', 'dream\\w*|nightmares?');
