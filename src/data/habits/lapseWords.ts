import { anyWord } from '#/core/text';

// What somebody gives up with a habit such as "No alcohol" or "Sin fumar", and how they write that they did it all the same.
// All is matched with plain text (see `plain`), notes one clause at a time.

/** "Sin", "Dejar de", "Days without": what follows is given up. "Menos" isn't among them: one glass is no lapse there. */
export const GIVES_UP = anyWord(
  'no|not|sin|cero|zero|0|nunca|never|without|free|nada de|ni (un|una)|off|libre|evitar|avoid|adios( al?)?',
  'dejar(lo|la)?|dejo|dejando|stop(ping)?|quit(ting)?|giv(e|ing) up|cut(ting)? out|resist\\w*|abstin\\w+',
);

const SOFT =
  'agua|te|cafe|zumo|jugo|leche|infusion|caldo|refrescos?|batido|mate|water|tea|coffee|juice|milk|smoothie|cokes?|cola|lemonade|squash|lime|elderflower|soup|shake|h2o|litros?|lit(er|re)s?';
const BOOZE = [
  'alcohol|cervezas?|cervecitas?|birras?|canas?|vinos?|vinitos?|copas?|copitas?|cubatas?|chupitos?|gin|gin ?tonics?|ginebra|ron|whiske?y|vodka|tequila',
  'mezcal|chelas?|fernet|sidra|vermut?|cava|champan|champagne|prosecco|sangria|licor|tragos?|beers?|pints?|wine|rum|shots?|cocktails?|coctel(es)?|booze',
  'lagers?|cider|margaritas?|mojitos?|martinis?|spritz|bourbon|scotch|guinness|drinks?|bottles? of (red|white|rose)',
].join('|');
const SMOKES =
  'cigarr\\w+|cigars?|cigarettes?|pitis?|pitillos?|tabaco|puros?|puchos?|caladas?|fags?|ciggies?|cigs?|smokes?|vapes?|vaper|drags?|puffs?';
const GAMES =
  'tragaperras|ruleta|casino|apuestas?|bingo|poker|slots|blackjack|quinielas?|roulette|betting|bookies|fruit machines?|bets|scratch ?cards?';
/** "1,400 on the horses", "300 euros a los caballos" */
const STAKED =
  '\\d+k? ?(quid|pounds?|euros?|dollars?|bucks|grand|pesos|soles|pavos)? ?(on the (horses|dogs|gee ?gees|races|slots|roulette|cards|football|fruit machines?)|(a|en) (los|las|la|el) (caballos|galgos|carreras|tragaperras|ruleta|casino|maquinitas|apuestas))';
const DRUGS =
  'rayas?|coca|cocaina|porros?|maria|marihuana|hierba|hachis|speed|mdma|joints?|weed|spliffs?|coke|ket|ketamine|edibles?|heroin|crack|meth|bong';
const SWEETS =
  'azucar|dulces?|chocolates?|tarta|pastel(es)?|galletas?|helados?|bolleria|donuts?|chuches|caramelos?|nutella|postres?|churros|turron|sugar|sweets|cake|cookies|biscuits|doughnuts?|ice cream|candy|pudding|desserts?|brownies?|pastr\\w+';

const COUNT =
  '((anoche|ayer|hoy|last night|yesterday|today|solo|only|just) )*(una?|un par de|unos|unas|dos|tres|cuatro|cinco|seis|siete|ocho|media|medio|one|two|three|four|five|six|seven|eight|a few|(a )?couple of|half a|twenty|\\d+)';
const AT_START = (things: string) =>
  `^${COUNT} (\\w+ ){0,2}(${things})\\b(?!.*\\b(para|for|short|menos|less)\\b)`;

/** "I", "We've just", or nobody at the beginning: "Last night drank", but not "Ana drank". */
const LEADS =
  '(last night|yesterday|today|tonight|this \\w+|(on )?\\w+day( night)?|so|well|ok|okay|ugh|yes|yeah|then|just|also|finally|actually|again|only|in the end|at (the )?\\w+|after \\w+( \\w+)?) ';
const I = `(?<=^(${LEADS})*|\\b(i|we|ive|weve) ((have|had|just|also|then|finally|actually|only|even|really|did|stupidly|went) )*)`;
/** "Had to", "had no" */
const SOME = '(?! (to|no|not|my|the) )';
const AGAIN = '(started|ended up|been|back to|im|i am|^am)( \\w+ly)?';
const VUELTO = '(volvi a|he vuelto a|vuelvo a|acabe|he acabado|empece a|he empezado a|estoy|ando)';

type Vice = {
  /** In the name of a habit, beside a word that gives it up … */
  names: RegExp;
  /** … or alone. */
  alone?: RegExp;
  did: RegExp;
  unless?: RegExp;
};

/** What is hard to leave: a "relapse" without another word is one of these. */
export const ADDICTIONS = ['alcohol', 'tobacco', 'gambling', 'drugs'] as const;

export const VICES: Readonly<Record<(typeof ADDICTIONS)[number] | 'sweets', Vice>> = {
  alcohol: {
    names: anyWord(`beber(?! (${SOFT}))|bebidas?|drink(ing|s)?(?! (${SOFT}))|tomar$|${BOOZE}`),
    alone: anyWord('sober|sobri[oa]|sobriety|sobriedad|teetotal|abstemi[oa]|dry january|enero seco'),
    did: anyWord(
      '(bebi|he bebido|bebimos|hemos bebido)',
      `(tome|he tomado|tomamos|hemos tomado|(me|nos) pedi(mos)?|me pimple|cayeron|cayo|me pase con|brinde con|cai con)\\b.*\\b(${BOOZE})`,
      '(^|anoche |ayer |hoy )tome( (anoche|ayer|otra vez|de nuevo|demasiado|de mas))?$',
      `${VUELTO} (beber|bebiendo|tomar$|tomando$)|abri (la|una|otra) botella`,
      'me (emborrache|he emborrachado)|me (pille|cogi|agarre) (un|una) (buen[a]? )?(pedo|ciego|mona|borrachera|cogorza)|(tengo|con|vaya|menuda|de) resaca|(estoy|estaba|acabe|llegue) borrach[oa]',
      `${I}(drank|drunk)`,
      `${I}(had|downed|necked|sank|ordered|finished|caved with|knocked back|poured myself|took|sneaked)${SOME}.*\\b(${BOOZE})`,
      `${I}(opened|finished|drank) (a|another|the|half a) bottle`,
      `${I}got (so |very |really )?(drunk|wasted|hammered|plastered|tipsy|sloshed|smashed)|${I}(had (a few|one|a couple) too many|went on a (bender|binge))|${AGAIN} drinking|back on the (booze|bottle|drink)`,
      `hung ?over|${I}(have|got|had|nursing) (a|an? \\w+) hangover`,
      AT_START(BOOZE),
    ),
    unless: anyWord(SOFT),
  },
  tobacco: {
    names: anyWord(`fum\\w+|smok\\w+|vap(e|ing|ear)|nicotin\\w*|tobacco|${SMOKES}`),
    alone: anyWord('non[- ]?smoker|ex[- ]?smoker|exfumador[a]?'),
    did: anyWord(
      `(fume|he fumado|fumamos|hemos fumado)(?!.*\\b(${DRUGS}))`,
      `(encendi|compre|he comprado|pedi|cai con|di|eche|cayo|cayeron)\\b(?!.*\\bpara\\b).*\\b(${SMOKES})`,
      `${VUELTO} fum(ar|ando)`,
      `${I}(smoked|vaped|lit up)(?! (salmon|fish|meat|ribs|brisket|out|ham)|.*\\b(${DRUGS})\\b)`,
      `${I}(had|bought|bummed|lit|nicked|cadged|scrounged|shared|took)${SOME}(?!.*\\bfor (my|his|her)\\b).*\\b(${SMOKES})`,
      `${AGAIN} (smoking|vaping)|back on the (fags|cigs|vape)`,
      AT_START(SMOKES),
      '(\\w+|\\d+) a day again',
    ),
  },
  gambling: {
    names: anyWord(`apost\\w+|jugar$|ludopatia|gambl\\w+|bet|${GAMES}`),
    did: anyWord(
      'aposte|he apostado|apostamos',
      `${VUELTO} (apostar|apostando|jugar$)`,
      `(jugue|he jugado|perdi|he perdido|gaste|he gastado|gane|meti|he metido)\\b.*\\b(${GAMES})`,
      `${I}(gambled|placed (a|an|another|some|\\w+) bets?|bet( again| on(?! (myself|him|her|it|that)\\b)| £?\\d.*|$))`,
      `${I}(lost|spent|played|put|won|blew|went)\\b.*\\b(${GAMES})|${AGAIN} (gambling|betting)|chas(ed|ing) (my )?losses`,
      `${STAKED}|${I}(lost|spent|put|blew|gambled)\\b.* on (the |a )?(horses|dogs|gee ?gees|races)`,
      `me jugue (la|el|los|todo|\\d+)|${I}opened the (betting|casino|poker)`,
    ),
  },
  drugs: {
    names: anyWord(`drogas?|drugs?|cannabis|consumir|${DRUGS.replace('coke|', '')}`),
    alone: /^((stay(ing)?|keep|estar|seguir|days?|dias?) )?(clean|limpi[oa])( time)?$/,
    did: anyWord(
      `(me meti|me he metido|esnife|me hice|consumi|he consumido|pille|fume|he fumado|fumamos|tome)\\b.*\\b(${DRUGS})`,
      `(consumi|he consumido)( (anoche|ayer|otra vez|de nuevo))?$|${VUELTO} consum(ir|iendo)|me coloque`,
      `${I}(used( (again|last night|yesterday|today))?$|got (high|stoned))`,
      `${I}(smoked|had|took|snorted|shared|rolled|scored|bought|did)${SOME}.*\\b(${DRUGS})|${I}did (a|two|some|\\d) lines?`,
    ),
  },
  sweets: {
    names: anyWord('azucar(es)?|dulces?|postres?|bolleria|chuches|sugar|sweets|candy|desserts?'),
    did: anyWord(
      `(comi|he comido|comimos|zampe|he zampado|devore|cai (con|en)|pique|he picado|tome|he tomado)\\b.*\\b(${SWEETS})`,
      `${I}(ate|eaten|had|scoffed|demolished|devoured|inhaled|polished off|finished|binged( on)?|gave in to)${SOME}.*\\b(${SWEETS})`,
      AT_START(SWEETS),
    ),
  },
};

/** With these, what else is given up was done: "Bit my nails", "Dos horas en TikTok". The thing itself has to follow. */
export const DID_IT = anyWord(
  'comi|he comido|zampe|tome|he tomado|bebi|he bebido|mordi|he mordido|vi|he visto|estuve|he estado|me pase|me he pasado|jugue|he jugado|cai|escribi a|llame a',
  `${I}(ate|eaten|had${SOME}|drank|bit|bitten|watched|scrolled|spent|played|texted|messaged|called|binged( on)?|demolished|gave in to)`,
  `^${COUNT} (horas|hours) (en|con|on)`,
);

/** A relapse, of whatever it was. */
export const LAPSED = anyWord(
  'recai|he recaido|recaida(?! (de|en)\\b)|(volvi|he vuelto) a (caer|las andadas)|(al final )?(cai|he caido)( (otra vez|de nuevo|anoche|ayer))?$|vuelta a empezar',
  `${I}(relapsed|had a relapse|slipped( up)?( (again|last night|yesterday|today))?$|fell off the wagon|(gave in|caved)( (again|last night|yesterday))?$)`,
  '(back (to|at)|vuelta al) (day|dia) (one|1|zero|0|uno|cero)|(day|dia) (one|1|zero|0|uno|cero) (again|otra vez|de nuevo)',
  '(rompi|perdi|he roto|he perdido) (la|mi) racha|se (acabo|rompio|fue) (la|mi) racha|(dias|meses|semanas|anos) (tirad[oa]s|perdid[oa]s|a la (basura|mierda))',
  '(broke|lost|blew|ruined) my (streak|sobriety)|(days?|weeks|months|years?|streak) (is |are )?(gone|wasted|down the drain|out (of )?the window)|thrown? (it all|everything|\\d+ days) away|picked up (again|last night)',
  'didnt make it to (day )?\\d+',
);
/** "He recaído de la gripe" */
export const ILL = anyWord(
  'gripe|flu|covid|cancer|leucemia|leuka?emia|esclerosis|ms|fiebre|fever|infeccion|infection|lesion|injury|hospital',
);

const FREE_OF_IT = '(?<![\\d:.,])0[.,]?0(?![\\d:])|alcohol[- ]free|non[- ]?alcoholic';
const GLASS = `(${BOOZE}|heineken|estrella|mahou)`;
/** What looks like a drink and is none: "a beer (0.0)", "me tomé una sin", "mocktails". It counts as water. */
export const ALCOHOL_FREE = new RegExp(
  [
    `\\b${GLASS}[ ,(]+(${FREE_OF_IT}|(without|with no|sin|cero|zero) alcohol)|(${FREE_OF_IT})( ${GLASS}\\b)?`,
    '\\b(una|cerve\\w+|birras?|canas?|beers?|coctel|mojitos?) (sin|cero|zero)(?= *($|[.,;:)!?\\n]|(y|con|en|pero|luego|anoche|ayer|and|with)\\b))',
    `\\b((zero|virgin|na|af) ${GLASS}|mocktails?|(a|an|one|two|diet|my) cokes?)\\b`,
  ].join('|'),
  'g',
);

/** What only has the name of it: "galletas sin azúcar", "mussels in white wine". */
export const ONLY_CALLED = new RegExp(
  [
    '\\w+ (sin|without) (alcohol|azucar|sugar)|(alcohol|sugar)[- ]free( \\w+)?|(ginger|root) beer|soft drinks?|(flu|covid|travel|insulin|espresso|vitamin|b ?12|cortisone|steroid) shots?|shots? (on|at) (goal|the)|shots? of (espresso|coffee|insulin|cortisone|vitamin)|shots? in (my|the) \\w+|drink of (?=water)',
    '(in|with) (white|red) wine sauce|(wine|beer|rum|cocktail) (bar|shop|list|sauce|gums|cellar|vinegar|garden|cake|dress|glass(es)?)\\b|copas? de (helado|europa)',
    'beer[- ]battered|rum (and|n) raisin|(tarta|bizcocho|helado|pollo|carne|gambas) (al|a la) \\w+',
  ].join('|'),
  'g',
);

/** It wasn't done, or not now: in a clause … */
export const NOT_DONE = anyWord(
  'no(?! (se|supe|pude evitarlo)\\b)|nunca|ni|none|tampoco|sin(?! (querer|pensar|parar|control))|nadie|not|never|didnt(?! make it to)|havent|hadnt|wasnt|dont|without|nobody|nearly|almost|casi|por poco|a punto|about to|close to',
  'wanted|wish|tempted|if|would|could|might|queria|quise|ganas|si|hubiera|habria|podria|cravings?|urges?|antojos?|offered|in (my hand|the fridge)|en la nevera',
);
const UNREAL = [
  'sone|sonado|suenos?|pesadillas?|dream(t|ed|s|ing)?|nightmares?|(la mia|el mio),? sin',
  '(mine|la mia|el mio|yo),? ((was|were|era|fue|just|an?|una?|diet) )*(water|agua|cokes?|coca|cola|zumo|juice|refresco|lemonade|soda|tonica?)',
].join('|');
/** … or in the whole sentence. */
export const LONG_OVER = anyWord(
  UNREAL,
  'used to|(years?|months?) ago|when i was|before (i (quit|stopped)|rehab)|since i|every (night|day|weekend) before|last (drink|cigarette|bet)|por ultima vez',
  'hace (\\w+ )?(\\w+ )?(anos?|meses)|de joven|antes de dejarlo|cuando (bebia|fumaba|jugaba|era)',
);
/** After one of these nothing in the note is sure: "Weird dream. I drank a whole bottle", "“I relapsed”, Dan said". */
export const DOUBTFUL = anyWord(
  UNREAL,
  '(?<!\\bi )(said|says|told me|texted)|(me )?(dijo|dice|conto|ha contado)',
);

/** Who else may have done it, until an "I" follows: "Dad came home drunk and had a beer". */
export const OTHERS = anyWord(
  '^(?!i |we |it |there |this |that |work |today |everything |night |still |so |very |feeling |woke |\\w+ly )(my |mi |the |el |la )?\\w+ (came|went|is|was|has|had|got|said|told|called|brought|drank|smoked|turned up|relapsed|hung ?over)',
  '(^|(?<!\\b(with|con) )\\b(mi|my) )(he(?! \\w+(ado|ido|isto|echo|uelto|icho)\\b)|she|they|everyone|everybody|dad|mum|mom|brother|sister|husband|wife|boyfriend|girlfriend|son|daughter|friend|mate|partner|sponsor)',
  '^(poor|pobre)|(^|^\\w+ |(se \\w+|cervezas?|copas?|vinos?) )(mis?|el|la) (herman[oa]s?|padres?|madre|papa|mama|marido|mujer|espos[oa]|novi[oa]|hij[oa]s?|amig[oa]s?|prim[oa]|tio|tia|cunad[oa]|suegr[oa]|pareja)',
);
export const MYSELF = anyWord(
  'i|im|ive|we|weve|yo|me (?!the |we )\\w+[ei]|he \\w+[dt]o|hemos|\\w+[aei]mos|bebi|recai|volvi|cai|comi|perdi|consumi|tome|fume|jugue|aposte|acabe|estoy|tengo',
);

/** Done together, told without a verb or only by the next morning: it may have been somebody else's, or a glass of water. */
export const NOT_SURELY_MINE = anyWord(
  `(^(?!${STAKED})${COUNT}|we|weve)\\b(?!.* i )|(beb|tom|brind|fum|ped|com)[aei]mos|hemos|hung ?over|hangover|resaca|cayeron|cayo`,
);

/** The day before: today can still be kept. */
export const BEFORE_TODAY = anyWord(
  'anoche|ayer|anteayer|el (lunes|martes|miercoles|jueves|viernes|sabado|domingo|finde)|last night|yesterday|(on |last )?(mon|tues|wednes|thurs|fri|satur|sun)day|hung ?over|resaca',
);

/** What stands in the name of a habit beside the thing that is given up. */
export const NO_THING = anyWord(
  'comer|eat(ing)?|mas|more|de|del|a|al|el|la|los|las|un|una|unas|mi|mis|my|the|any|to|of|dias?|days?|y|and|me|ser|estar',
);
/** "No phone in bed" is about a phone. */
export const WHERE_AND_WHEN =
  /\b(en|in|on|at|after|before|despues|antes|entre|during|durante|por|por la|con|with|when|cuando|hasta|until)\b.*/;
