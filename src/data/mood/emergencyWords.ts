/**
 * Lists the wordings that point to an emergency and those that speak against one, as sources of
 * regular expressions in Spanish and English. URGENT raises the suspicion; the lists after it
 * weigh against it with different reach: OVER and NOT_MEANT within a clause, SOLVED over what came
 * before, JOKES over the whole text. MEANWHILE describes surroundings that would otherwise look
 * like a story or a course, and DENIED covers symptoms that are ruled out. The strings are not
 * compiled here, and {end} is no regex syntax but a marker to be replaced first. New entries must
 * be spelled like the normalized text: "cant", "respiracion".
 */
const CONFUSED = '(confus[oa]|confundid[oa]|desorientad[oa]|confused|disoriented)';

/**
 * What somebody writes while a life is in danger: the wordings that must be heard at once, also before the learned weights
 * are loaded. Written as `rules/mood/emergency.ts` reads a text: lower case, no accents, no apostrophes.
 */
export const URGENT: readonly string[] = [
  // The heart
  'duelen?( \\w+){0,4} pecho|(dolor|presion|opresion|punzadas?)( \\w+){0,4} (pecho|corazon)',
  '(opri\\w+|apriet\\w+|pesa)( \\w+){0,2} pecho',
  'chest( \\w+){0,4} (pain|pains|hurts?|hurting|pressure|tight|tightness|heavy)',
  '(pain|pressure|tightness)( \\w+){0,3} chest',
  '(tiene|teniendo|tenido|dando|dado|dio|da|sufr\\w+) (un |una )?(ataque al corazon|infarto|ictus|derrame|embolia|paro|acv)',
  '(is|are|was|im|hes|shes|having|had) (having )?a (heart attack|stroke)(?! of)',
  // The brain
  '(media|mitad de la|lado de la) cara|(cara|boca) (torcida|chueca|caida)',
  'face( is|s| has)? (drooping|drooped|droopy|numb|dropped)|slurring|slurred speech',
  'maread[oa]( \\w+){0,6} (duerm|dorm|adormec)\\w+( \\w+){0,4} brazo|dizzy( \\w+){0,6} arm( \\w+){0,2} numb',
  // Who is confused about a bill is in no danger. It has to come at once, or with something else.
  '(sudden\\w*|all of a sudden|out of nowhere|(?<!\\bi )woke up)( \\w+){0,3} (confus\\w+|disorient\\w+)(?! (about|by|with|over))',
  '(de repente|de golpe|de pronto|se (ha )?despert(ado|o))( \\w+){0,3} (confus[oa]|confundid[oa]|desorientad[oa])(?! (con|por|sobre|en))',
  `${CONFUSED}( \\w+){0,2} (de repente|de golpe|de pronto|all of a sudden|suddenly)`,
  '(sudden\\w*|de repente|de golpe|de pronto)( \\w+){0,4} ((doesnt|dont) (know|recogni[sz]e) (who|where|me|us|any)|no (me |nos |sabe |re)?(reconoce|conoce|quien es|quien soy|donde esta))',
  `${CONFUSED}( \\w+){0,5} (slurr\\w+|vomit\\w*|throwing up|sweating|shaking|sud(a|ando)|tembl\\w+|arrastr\\w+|habla raro)`,
  `(hit (his|her|my) head|(fell|falling) (off|from|down)|golpe( \\w+)? en la cabeza|se (ha )?(caido|cayo)|fever|fiebre)(,? \\w+){0,6} ${CONFUSED}`,
  `(slurr\\w+|sweating|shaking|vomit\\w*|sud(a|ando)|tembl\\w+)( \\w+){0,3} ${CONFUSED}`,
  '(peor|mayor) dolor de cabeza (de mi vida|que he tenido)|worst headache (of my life|ever|i)',
  'dolor de cabeza( \\w+){0,3} de (golpe|repente)|sudden( \\w+)? headache',
  '(convulsion\\w*|ataque epileptico)|(having|had|has|another) an? (seizure|fit{end})',
  '(is|hes|shes|still) (seizing|convulsing|fitting{end})',
  '(fiebre|fever)( \\w+){0,8} (rigidez de nuca|nuca rigida|cuello rigido|no (puede|puedo) (doblar|mover) el cuello|stiff neck|neck (is )?stiff)',
  '(rigidez de nuca|nuca rigida|cuello rigido|stiff neck)( \\w+){0,5} (fiebre|fever)',
  // A low sugar, unless it is in a recipe. In Britain it is counted in mmol: 1 or 2 is low, 14 is high
  '(glucosa|glucemia|azucar|glucose|(blood )?sugars?)( (is|was|at|of|esta|en|a|de))*:? ([2-4]\\d|[12][.,]\\d)(?![.,]?\\d| ?(gr?|gramos?|grams?|kg|kcal|ml|l|cups?|tazas?|days?|dias?|cents?|centimos|euros?)\\b)|(tengo|tiene|estoy (a|con)|marca) [2-4]\\d de (azucar|glucosa|glucemia)',
  // Breath
  'no (puedo|puede|podemos|consigo|logra) respirar|no respiran?|no me (entra|llega|pasa) (el )?aire',
  'me (falta|cuesta) (mucho )?((el )?aire(?! acondicionado)|respirar)|me asfixio|me ahogo(?! (en el trabajo{end}|con tantas cosas))',
  'se (ahoga|asfixia|esta (ahogando|asfixiando))',
  '(cant|cannot|(?<!about )not|isnt|(?<!\\bi )stopped|barely|hardly|struggling to|trouble) (breathe?|breathing)',
  'choking|(short|shortness) of breath',
  '(se ha|se esta|se|me he) (atragant\\w+|ator(o|ado))|(labios|cara|boca) (azul|morad)\\w*',
  '(lips|face|fingers) (are |is |going |turning |gone |went )*(blue|purple)|(blue|purple) lips(?! from)',
  '(babys?|newborn|hes?|shes?|son|daughter)( is| has)? (going|turning|turned|gone|went) (blue|purple){end}',
  '(cierra|cerrado|cerrando) la garganta|(hinch\\w+)( \\w+){0,3} (lengua|garganta|labios)',
  '(lengua|garganta)( \\w+){0,2} hinch\\w+|anafil\\w+|throat( is|s)? (closing|swelling|tight)',
  '(tongue|lips|throat)( \\w+){0,2} swell\\w*|anaphyla\\w+',
  '(used|gave|injected|took|jabbed)( \\w+){0,3} epi ?pen',
  '(puse|puesto|pusimos|use|usado|inyect\\w+)( \\w+){0,2} (epi ?pen|adrenalina)',
  // Nobody answers
  '(no (se )?(responde|reacciona|despierta)|((?<!\\b(?:to|i|about|mind) )(?:not|wont)|isnt) (responding|respond|wake up|waking up)){end}',
  'inconsciente|(he|ha|me|se) desmay(ad[oa]|e|o|a)|unconscious',
  'passed out(?! ((as soon as|the (second|moment|minute)|when) \\w+ (hit|got)|on the (couch|sofa|bed)) )',
  'collapsed|fainted|blacked out|knocked out cold|perdi(o|do) el (conocimiento|sentido)',
  'no (tiene|le encuentro el) pulso|no pulse',
  '(fell|fallen)( \\w+){0,4} (cant|cannot) (get up|stand|move)',
  '(son|daughter|kid|child|toddler|baby|boy|girl|husband|wife|dad|mum|mom|he|she) (has |just )?(fell|fallen)( \\w+){0,5} (window|balcony|roof|scaffold\\w*)',
  '(hij[oa]|nin[oa]|nen[ea]|bebe|marido|mujer|padre|madre) (se )?(ha )?(caido|cayo) (por|del?|desde)( (la|el|una?))? (ventana|balcon|tejado|andamio)',
  '(caido|cayo|cai)( \\w+){0,4} no (se (levanta|mueve)|(puede|puedo) (levantar|mover|poner)\\w*)',
  // Blood
  '(sangr\\w+|bleeding) (mucho|muchisimo|sin parar|a chorros|a lot|heavily|badly|everywhere)',
  '(no (para|paro|deja) de|wont stop|cant stop( the)?) (sangrar|bleeding)',
  '(desangr\\w+|bleeding (out|to death))',
  '(through|soak\\w*|fill\\w*)( \\w+){0,2} pads? (an|every|per|each|in an) hour',
  '(empap|llen|cambi|gast)\\w+( \\w+){0,3} compresas?( \\w+){0,2} (por|cada|en una|a la) hora',
  '(vomit\\w+|tos\\w+|escup\\w+|coughing( up)?|throwing up|vomiting|spitting( up)?) (mucha |a lot of |lots of )?(sangre|blood)',
  // What was swallowed or injected
  '(tragado|trago|bebido|bebio|tomado|tomo|comido|comio|swallowed|drank|drunk|ate|eaten)( \\w+){0,4} (lejia|cloro|lavandina|veneno|raticida|pilas?\\b(?! de (?!boton|reloj|litio))|iman(es)?|bolit?as? magnetic\\w+|detergente|amoniaco|bleach|poison|battery|batteries|button cells?|magnets?|magnetic (balls?|beads?)|detergent|pods?|antifreeze)',
  '(acab\\w+ de|ha podido|pudo) (tragar|comer)(se)?( \\w+){0,3} (pilas?|iman(es)?)|(battery|batteries|cells?|magnets?)( \\w+){0,3} swallowed by',
  '(met|pus|puest|atasc|atrapad)\\w*( \\w+){0,3} (pilas?|iman(es)?)( \\w+){0,4} (nariz|oreja|oido|garganta)',
  '(battery|batteries|cell|magnets?)( \\w+){0,2} (in|up|inside|down) (my|his|her|their|the) (\\w+ )?(nose|nostril|ear|throat)',
  '(hij[oa]|nin[oa]|nen[ea]|bebe|peque|son|daughter|toddler|baby|kid|old)( \\w+){0,3} (tragado|trago|tomado|tomo|comido|comio|swallowed|ate|eaten|took|got into)( \\w+){0,4} (pastillas|pills|tablets)',
  '(puse|inyect\\w+|injected|took|gave)( \\w+){0,4} (unidades|units)( \\w+){0,4} (en vez|en lugar|instead)',
  '(en vez|en lugar|instead) (de|of)( \\w+){0,2} (lantus|lenta|basal|toujeo|tresiba|levemir|basaglar)',
  // Fire, gas, water
  '(casa|cocina|piso|edificio|coche|carro|auto|habitacion|cortinas?) (esta )?(en llamas|ardiendo|quemandose)',
  'se (esta )?(quemando|incendiando)( \\w+)? (casa|cocina|piso|edificio|coche|carro|depto|departamento)',
  'hay (un )?(fuego|incendio) en (mi|la|el)',
  '(house|kitchen|flat|apartment|building|car|room|oven|dryer|pan|stove) (is |s )?on fire',
  '(caught|catching) fire',
  '(huele|olor)( \\w+){0,3} a gas(?!ol)|(fuga|escape) de gas|smells?( \\w+){0,3} (of|like) gas\\b',
  '(i |can |still )smell gas|smell of gas|gas leak',
  '(monoxid\\w*|monoxide|co) (alarm|detector)? ?(is |esta )?(going off|sonando|pitando)',
  '(esta|estan) ahogando(se)?|(is|s|someones|are) drowning',
  // Attacks and accidents
  '(alguien|hombre|ladron\\w*|tipo)( \\w+){0,4} (entrar en|dentro de|entrado en) (mi|la) casa',
  '(breaking|break|broke|trying to get) in(to)? (my|the) (house|home|flat|apartment)',
  '(man|someone|intruder) in(side)? my house',
  '(apunal|acuchill|dispar)(ado|aron|o) a',
  '(me|le|lo|la) (han )?(apunal|acuchill|dispar)(ado|aron|o)',
  '(got|been|just|was) (stabbed|shot)\\b(?! (put|of|a|the|in the (film|movie)))',
  '(han|ha|me|le|lo|la) (atropell\\w+)|(got|been|was|just) (hit|run over) by a (car|truck|bus|van)',
  'apunt(a|an|ando|ado|o|aron)( \\w+)? con( \\w+)? (pistola|arma|cuchillo|navaja)',
  'pointing( \\w+){0,3} (gun|knife)|(gun|knife) (pointed )?(at|to) (my|me|his|her|our)\\b',
  '(choque|chocamos|accidente|volcado|crash(ed)?|accident)( \\w+){0,6} (atrapad\\w+(?! en (el|un) (trafico|atasco))|trapped|stuck in(side)? (the|his|her|my) (car|seat|wreck|truck))',
  '(snake|viper|adder|cobra)( has| just)? (bit|bitten) (me|him|her|us|my|our|the|a)\\b',
  '(bit|bitten)( \\w+){0,4} (by )?an? (\\w+ )?(rattle)?(snake|viper|adder)|rattlesnake( \\w+){0,2} bit',
  '(mord\\w+|picad\\w+|pico)( \\w+){0,2} (vibora|serpiente|culebra)',
  // Burns, births, meningitis
  '(echado|caido|cayo|tirado|tiro|derram\\w+|quem\\w+)( \\w+){0,4} hirviendo( \\w+){0,3} (encima|brazos?|piernas?|cara|pecho|manos?|pies?|cuerpo|espalda)',
  'embaraz\\w+( \\w+){0,6} sangr(o|ando|a|e)\\b(?! (de )?las encias)|sangr(o|ando)( \\w+){0,4} embaraz',
  'pregnant( (?!gums)\\w+){0,5} bleeding(?!( \\w+)? gums)|asoma la cabeza del bebe',
  '(baby|babys head) is (crowning|coming out)',
  '(roto|rompi|rompio) (aguas|fuente|bolsa)|se (me|le) (rompio|ha roto) la fuente|(my|her|wifes|daughters|sisters) waters?( have| has| just)* bro(ke|ken)',
  '(rash|spots|manchas)( \\w+){0,4} (doesnt|dont|wont|not|no) (fade|fading|disappear|blanch|desaparecen|se van|se quitan)',
  // Who asks for it
  '(necesit\\w+|llam\\w+|mand\\w+|pid\\w+|call|send|need|get) (a )?(una |an |the )?ambulanc(ia|e)',
  '(call|llama(d|r|me)?( al?)?) (911|112|999|000|123|emergencias)\\b',
];

/** In a clause with one of these, the same words tell of something that is over or planned. */
export const OVER: readonly string[] = [
  // Memories
  'hace( \\w+){1,3} (anos?|mes(es)?|semanas?)|hace (dias|tiempo|mucho|anos|meses|semanas)',
  '(ano|mes|semana|verano|invierno) pasad[oa]|a los \\d+|en (19|20)\\d\\d',
  'de (pequen|nin|chic|joven|bebe)\\w*|murio|fallecio|una vez|(?<!desde )ayer',
  '(\\w+ )?(years?|months?|weeks?|ages) ago( now)?|last (year|month|week|summer|winter|spring|fall)',
  '(in|since) (19|20)\\d\\d|as a (kid|child|baby|teen\\w*)|when i was|used to|died|once',
  '(?<!since )yesterday',
  // Plans
  'cita|teach\\w*|ensen\\w+|aprender\\w*|learn\\w*|revision|vacuna|comprar|reservar|recoger|renovar',
  'rehabilitacion|appointment|appt|check ?up|buy|refill|book|rehab',
];

/** These tell how it ended, and take back all that was said before: "She fainted at dinner, but she's fine now". */
export const SOLVED: readonly string[] = [
  '(?<!\\b(no|ayer|dijo que|dice que) )(ya|todo|todos|esta|estoy|estamos) (esta |estoy |estamos )?(bien|mejor|solucionado|apagado)\\b(?! ?\\?)',
  'no (era|fue|es) nada|muscular|agujetas|put it out|falsa alarma',
  '(is|im|hes|shes|all|everyones?|were|home and) (?!not )(\\w+ )?(fine|okay|ok|good|better)( now)?{end}(?! ?\\?)|false alarm',
  'turn(s|ed) out|recovered',
];

/** Films, games, dreams and courses. What strangers do after one of these belongs to it, too. */
export const STORIES: readonly string[] = [
  'peli|pelis|pelicula|serie|capitulo|novela|libro|documental|videojuego|juego|personaje|cancion|noticias',
  'guion|relato|son(e|ando)|pesadilla|podcast|rol|dibuj\\w+|whatsapp|chat|curso|un cuento',
  'movie|film|show|episode|novel|documentary|game|character|song|news|script|story|podcast|chapter|drew',
  'drawing|dream(t|ed|ing)?|nightmare|course',
];

/** In a clause with one of these, they are learned, asked out of interest or a figure of speech. */
export const NOT_MEANT: readonly string[] = [
  'cursillo|taller|clase|teorico|examen|charla|apuntes|articulo|folleto|campana',
  'class|training|exam|essay|drill|article|leaflet|quiz|theory|study(ing)?',
  // Figures of speech
  'laughing|casi (me|le|nos)|(va|van|iba) a dar|(almost|nearly) (had|gave|died)|(will|gonna|going to) have a',
  'hipoteca|mortgage|(en|de) (deudas|trabajo|deberes|papeles|un vaso)',
  'in (debt|work|emails|paperwork|homework)|por la nariz|through my nose',
  '(nariz|nose)( \\w+)? (tapada|stuffy|blocked)',
  // Questions
  '(que|cuales son los|conocer los|los|las|cinco) (sintomas|signos|senales)|(causas|riesgo) del?',
  '(como|para) (evitar|prevenir|saber si)|que (es|pasa si) un|diferencia entre',
  '(what are|know|the|five) (the )?(symptoms|signs)|(causes|risk) of|(how to|to) (avoid|prevent)',
  'difference between|what is a|what does|how can you tell',
  // Things, and what else can breathe, answer or swallow
  '(mando|juguete|linterna|camara|remote|toys?|torch|flashlight|camera|controller)( (se|ha|has|just))* (comido|comio|tragado|trago|ate|eaten|swallowed)( \\w+){0,3} (pilas?|batter(y|ies))',
  '(app|aplicacion|web|pagina|servidor|server|page|site|portal|movil|celular|telefono|phone|tablet|laptop|portatil|ordenador|pc|computer|screen|pantalla|tele|wifi|router|jefe|boss|correos?|emails?)( \\w+){0,3} (responde|responding|respond|despierta|wake)',
  '(plants?|tomatoes|shel(f|ves)|bookcase|tent|cake|market|prices?|deal|fence)( \\w+){0,2} collapsed',
  '(motor|moto|engine|mower|drain|drenaje|desague)( \\w+){0,3} (ahog\\w+|respira|seizing|choking)',
  'ahog\\w+ (el|la) (motor|moto)|choking on (all|this|these|my)|choking the',
  '(what to do|what do (i|you|we) do|que (hago|hacer|se hace|hay que hacer)) (if|si) (someone|somebody|alguien|un|a)',
  '(if|when) there(s| is)? ever|si (alguna vez|un dia)|en caso de|in case',
  '(breathing|breathe) (a|down|in these|in this|new|the same|fine|easy|yet)\\b',
  '(jeans|dress|wine|vino|fabric|tela|equipo|team)\\b|for a second|un segundo',
  '(press|ejercicios?) (de )?(banca|pecho|para)|bench( press)?|push ?ups|workout|gym',
];

/** Whoever laughs about it, has dreamt it or tells of a drill is in no danger, wherever in the text they say so. */
export const JOKES: readonly string[] = [
  '(ja){2,}\\w*|(je){2,}\\w*|de (la )?risa|broma|lol|lmao|(ha){2,}\\w*|joking',
  'sone|he sonado|dreamt|dreamed|simulacro|fire drill|had a drill',
];

/** Where somebody was, or what they did, while it happened: "She fainted in class", "he was watching a movie". */
export const MEANWHILE: readonly string[] = [
  '(was|were|while|just)( \\w+)? (watching|playing|reading|listening to)( \\w+){0,3} (movie|film|show|episode|novel|documentary|game|song|news|podcast|book|story)(?! (where|about|in which|with))',
  '(viendo|jugando|leyendo|escuchando)( \\w+){0,3} (peli|pelicula|serie|capitulo|novela|libro|documental|videojuego|juego|cancion|noticias|podcast)(?! (donde|sobre|de un|en (la |el )?que))',
  '(in|at) (the )?(class|training|gym|movies|show)|en (la |el )?(clase|taller|gimnasio)(?! de)',
  '(?<=\\b(pilas?|imanes|battery|batteries|magnets) )(del?|from|out of)( \\w+){0,2} (juego|libro|game|book)',
];

/** Whoever of these doesn't respond may be in danger, as a leg may. A bank, a landlord or a printer only keeps somebody waiting. */
const NEAR =
  '(?:mi |my )?(?:\\w+ )?(?:hij|nin|nen|bebe|crio|cria|peque|chic|padre|madre|papa|mama|viej|abuel|yay|ti[oa]\\b|suegr|marido|mujer|espos|novi|pareja|herman|sobrin|niet|prim[oa]|cunad|amig|vecin|compan|profe|maestr|senor|hombre|persona|paciente|alumn|conductor|motorista|ciclista|otr[oa]\\b|perr|gat|guagua|wawa|nene|mij[oa]|muchach|joven|ancian|abue|tata|non[oa]\\b|pasajer|residente|amor|vida|gord[oa]\\b|son\\b|daughter|toddler|baby|kid|child|boy|girl|dad|mum|mom|mother|father|nan|gran|uncle|aunt|husband|wife|partner|boyfriend|girlfriend|fianc|brother|sister|twin|cousin|nephew|niece|friend|mate|roommate|flatmate|neighbo|colleague|coworker|teacher|man\\b|woman|guy|lady|person|patient|driver|cyclist|rider|dog|cat\\b|puppy|kitten|(?:\\d+|year|month) |old\\b|one\\b|love\\b|babe|hubby|missus|bf\\b|gf\\b|bro\\b|sis\\b|pops|lodger|passenger|student|resident|pensioner|carer|jogger|runner|climber|swimmer|worker|brazo|pierna|mano|cuerpo|lado|cara|ojos?|arm|leg|hand|body|side|face|eyes?\\b)';

/** What somebody doesn't have: "sin dolor de pecho". Nor has a landlord who doesn't respond an emergency. */
export const DENIED: readonly string[] = [
  `(?<=^ ?|[.,;!?] ?|\\b(?:y|and|but|pero|que|that|dice|says) )(?:el|la|los|las|mis?|nuestr[oa]|the|this|my|our) (?!(?:\\w+ ){0,2}${NEAR})(?:(?!(?:y|and)\\b)\\w+ ){1,3}(?:(?:sigue|todavia|aun|ya|still|just) )*(?:(?:no|sin) (?:(?:me|nos|se) )?(?:ha )?respond\\w+|(?:isnt|arent|not|wont|hasnt|havent|doesnt|is not|has not|didnt)(?: \\w+)? respond\\w*)`,
  '(?:hr|it|support|soporte|hacienda|orange|vodafone|movistar|amazon|nobody|nadie|dice que) (?:(?:no (?:me |nos )?respond\\w+)|(?:isnt|not|hasnt|wont) respond\\w*)',
  '(no|sin|ni|nunca|tampoco)( (tengo|tiene|tuve|tuvo|he tenido|ha tenido|siento|siente|hay|me|se|un|una|el))* (dolor( (de|en el) \\w+)?|duele( el| la)?( \\w+)?|falta( de| el)? aire|desmay\\w+|perdida de \\w+|presion|opresion|cuesta respirar|sangre|convulsion\\w*|infarto)',
  '(no|without|never had|(dont|doesnt|didnt) have)( any| an?)? (chest pain|pain|trouble breathing|shortness of breath|bleeding|seizure|stroke|heart attack)',
];
