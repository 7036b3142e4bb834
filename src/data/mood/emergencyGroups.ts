/**
 * Words that mean much the same, in both languages, where somebody's life may be in danger: what was learned from "my dad's
 * lips are blue" then also helps with "la nena está morada". "hinch*" is every word that begins like that. After a change
 * the weights have to be learned again (`npx tsx scripts/cries/learn.ts emergencies`).
 */
export const EMERGENCY_GROUPS = {
  I: 'yo me mi mis conmigo i im ive ill my mine myself',
  HE: 'el ella le lo la les se su sus he she they him her them his hes shes theyre hed shed',
  CHILD: `
    hij* nin* bebe* bebito* beba nene* nena* peque* guagua* chamac* chav* chic* crio* cria sobrin* niet* son
    sons daughter* kid kids child* baby babys toddler* newborn infant little boy girl nephew niece grandson
    granddaughter recien yo yr old month months meses`,
  PARENT: `
    madre padre mama papa papi mami viejo vieja viejos abuel* suegr* jefa yaya yayo tata mum mums mummy mom
    moms momma mommy dad dads daddy mother father nan nans nana nanny gran grandma grandmas granny grandpa
    grandad* granddad grandfather grandmother`,
  PARTNER: `
    marido mujer espos* senora novi* pareja husband* hubby wife wifes boyfriend* girlfriend* partner* bf gf
    fiance*`,
  OTHER: `
    herman* prim* tio tia cunad* amig* companer* colega* vecin* senor tipo hombre alguien gente persona alumn*
    compadre comadre roomie roommate* flatmate* friend* mate mates buddy brother* sister* cousin* uncle* aunt*
    auntie neighbo* coworker* colleague* someone somebody someones man guy woman lady people person stranger
    student* teacher*`,
  PET: `
    perr* gat* gatit* cachorr* mascota* conejo hamster loro caballo dog dogs puppy cat cats kitten kitty pet
    pets rabbit bunny parrot horse veterinari* vet`,
  NEG: `
    no ni sin nada never not dont doesnt didnt wont cant cannot isnt aint arent hasnt havent without tampoco
    ya`,
  BREATHE: `
    respir* aire aliento ahog* asfixi* resuell* jade* breath* breathe breathing air gasp* wheez* suffocat*
    puff puffs inhal* silb* pecho ventolin salbutamol albuterol oxigeno oxygen`,
  CHOKE: `
    atragant* ator* atasc* atraves* garganta trag* chok* throat stuck lodged swallow* heimlich gag gagging
    airway`,
  CHEST: 'pecho chest torax corazon heart esternon breastbone palpit* late latidos heartbeat* pulse pulso',
  ARM: 'brazo* mandibula arm arms jaw shoulder hombro espalda back neck cuello',
  PRESS: `
    opri* apriet* aprem* presion* opresion pesa peso aplast* crush* squeez* tight* pressure heavy weight
    elephant elefante band cincha agarra agarro clutch* grab* holding`,
  PAIN: `
    dolor* duel* dolio punzad* puntad* pinch* retorci* agon* pain* hurt* ache* aching stabbing sharp agony
    cramp* colico*`,
  AWFUL: `
    insoportable terrible horrible brutal fortisim* muchisim* bestia fuerte* unbearable severe worst peor
    terribl* excruciating intense insane killer massive enorme* huge really super bad badly`,
  SUDDEN: `
    golpe repente repentin* pronto subit* segundo sudden* suddenly instant nowhere thunderclap momento acaba
    acabo acaban just`,
  NOW: `
    ahora ya ahorita mismo rapido urgente now right quick quickly fast hurry asap immediately minutos min mins
    minutes ago lleva llevo`,
  SWEAT: `
    sud* sweat* clammy palid* palida blanc* gris grey gray pale white colou* color ashen frio fria helad* cold
    freezing sudor* empapad* soaked soaking dripping`,
  BLUE: 'azul* morad* lila violeta blue bluish purple cianotic*',
  FAINT: `
    desmay* desvanec* desplom* mare* inconscien* faint* collaps* unconscious passed blacked blackout pass
    black dizzy lightheaded woozy colaps*`,
  UNRESPONSIVE: `
    respond* reaccion* contest* despert* despiert* respon* wake* waking awake answer* react* moving move
    mueve* mover* muevo moves vuelve coming come round abre open`,
  LIMP: `
    floj* flacid* floppy limp lifeless ido ida atontad* adormilad* dormid* somnolient* drowsy sleepy lethargic
    barely apenas casi medio half drows*`,
  CONFUSED: `
    confus* desorient* delir* incoheren* disparat* raro rara raros borrach* reconoc* confused disorient*
    nonsense gibberish delirious weird strange funny drunk sense sentido coordin* incoherent*`,
  FACE: 'cara boca labio* lengua ojo ojos parpado* sonri* face mouth lip lips tongue eye eyes eyelid smile',
  DROOP: `
    torcid* torci* chuec* caid* ladead* dormid* dormi* adormec* entumec* paraliz* droop* dropped crooked
    lopsided numb* paralys* paralyz* tingl* hormigue* sient* feel cant siento weak debil`,
  SIDE: 'lado mitad izquierd* derech* side left right half medio media',
  SPEECH: 'habl* palabra* trab* balbuc* slur* speak* speech talk* words word sentence frase',
  SWELL: `
    hinch* inflam* swell* swollen puff* puffy blow* ballon* balloon bulto* gord* cierra* cerrando closing
    close* shut`,
  RASH: `
    ronch* habon* sarpull* urticaria manch* punto* puntit* erupcion rash hives welts spots dots blotch*
    mottled bruis* moret* itch* pica picando glass vaso`,
  ALLERGEN: `
    alerg* cacahu* mani nuez nueces almendra* marisco* camaron* gamba* avispa* abeja* sesamo anacardo* allerg*
    peanut* nut nuts walnut* cashew* almond* shellfish shrimp prawn* bee wasp sting stung picad* pico picaron
    penicilin* penicillin sesame egg huevo leche milk crab kiwi`,
  EPI: 'epipen* epi autoinyector* adrenalina adrenaline epinephrine anafila* anaphyla*',
  SEIZURE: `
    convuls* epilep* sacud* tembl* temblan* espasm* tieso tiesa rigid* seiz* fit fitting fits jerk* shak*
    spasm* stiff twitch* foam* espuma* froth* rolled babe* drool*`,
  SUGAR: `
    azucar glucosa glucometro glucemia diabet* hipogluc* hipo insulin* sugar sugars glucose diabetic* diabetes
    hypo hypos low type glucagon meter lo hi`,
  INSULIN: `
    insulina insulin lantus humalog novorapid novolog fiasp tresiba basaglar toujeo levemir rapida lenta
    unidades units pen pens pluma* inyect* inject* pinch* jab* pump bomba`,
  MEDICINE: `
    pastill* pildor* comprimid* medic* jarabe* frasco* bote blister* pastillero sintrom paracetamol ibuprofen*
    apiretal dalsy tylenol advil calpol aspirin* morfina fentan* metadona pill pills tablet tablets meds med
    medicine* medication* bottle* syrup warfarin eliquis methadone morphine patch* parche* dosis dose doses
    dosage xanax benadryl gummies gomitas`,
  TOOMUCH: `
    doble triple demasiad* sobredosis veces enter* todas todo medio whole entire twice double triple times too
    much many overdos* od extra more handful punado empty vaci*`,
  MISTAKE: `
    equivoc* error accident* confund* confundi* querer lugar vez mistake* accident* instead wrong mixed
    confus* meant`,
  SWALLOWED: `
    trag* comi* comio beb* bebi* bebio tom* tomo ingiri* chup* mordi* met* swallow* ate eaten eating drank
    drunk drink* took taken got chewed licked sucked ingest*`,
  POISON: `
    lejia lavandina cloro clorox salfuman aguarras amoniaco detergente* friegasuelos suavizante lavavajillas
    sosa acido herbicida insecticida veneno* raticida anticongelante quitaesmalte gasolina bleach ammonia
    detergent pod pods drain cleaner antifreeze weedkiller paint thinner poison* remover turpentine gasoline
    petrol acid lye chemical* quimic* seta* hongo* mushroom* berries bayas battery bateria pila pilas magnet*
    iman imanes moneda coin cleaner vape vapeador`,
  BLOOD: `
    sangr* desangr* hemorrag* blood* bleed* bled hemorrhag* haemorrhag* chorro* borboton* gush* spurt* squirt*
    pumping artery arteria vena vein empap* charco puddle pool`,
  WOUND: `
    cort* clav* apunal* amput* hueso fractur* romp* part* part* cut cuts sliced stab* impaled bone broken
    broke snapped wound* herid* deep profund* hole agujero open finger* dedo*`,
  VOMIT: 'vomit* vomito* throw* threw throwing puk* puking sick arroj* devol*',
  FALL: `
    cay* caid* caer* caido resbal* tropez* fell fall* fallen slipped tumbled dropped tejado techo andamio
    escaler* balcon ventana piso roof ladder stairs scaffold* window height altura`,
  HEAD: 'cabeza nuca craneo head skull concuss*',
  HITHEAD: 'golpe* golpeo golpeado pego choco hit bang* bump* smack* knock* slam*',
  BODYLEGS: 'pierna* piernas pie pies cadera cintura leg legs foot feet hip waist groin ingle',
  PREGNANT: `
    embaraz* parto parir pario parir pari semanas contraccion* fuente aguas placenta cordon pregnan* labour
    labor contraction* waters water broke birth weeks placenta cord matrona midwife crowning`,
  BURN: 'quem* abras* ardi* ampoll* escald* piel burn* burnt scald* blister* skin peel* raw',
  HOTTHING: `
    hirviendo aceite olla sarten plancha brasas caldero tetera petardo boiling oil kettle pan pot stove
    firework fryer grill bbq soup sopa cafe coffee tea`,
  FIRE: `
    fuego incendi* llama* humo prend* arde ardiendo explot* explosion* fire fires flames flame smoke burning
    alight explod* blaze wildfire bomberos`,
  GAS: `
    gas gases monoxid* bombona butano propano calefon caldera brasero calenton monoxide co leak* fuga escape
    boiler furnace propane hiss* detector alarm* alarma*`,
  SMELL: 'huel* olor* smell* stink* stench reek* fumes',
  ELECTRIC: `
    electrocut* corriente calambr* calambrazo descarga enchufe cable* rayo electrocut* electric* shock*
    shocked wire wires socket outlet lightning cable`,
  WATER: `
    piscina pileta alberca mar rio lago playa agua banera corriente pool sea river lake beach ocean water bath
    tub bathtub current tide waves ola olas pond`,
  DROWN: `
    ahog* hund* sumerg* drown* under underwater sank sinking sacamos pulled surface bottom fondo floating
    flotando`,
  HEAT: `
    calor sol insolacion caluros* ardiendo heat heatstroke sun sunstroke hot boiling overheat* temp
    temperature fiebre fever grados degrees`,
  COLD: 'nieve hielo congel* hipoterm* snow ice frozen hypotherm* shivering tirit*',
  NECK: 'cuello nuca rigid* tieso luz barbilla neck stiff light chin',
  CAR: `
    coche carro auto camion moto bici autobus carretera autopista car truck van bus motorbike motorcycle bike
    road freeway motorway highway scooter patinete vehicle`,
  CRASH: `
    accidente choc* choque* chocamos volc* atropell* estrell* crash* accident wreck* collid* flipped
    overturned hit run over runover rolled`,
  TRAPPED: 'atrapad* encerrad* atascad* trapped stuck locked pinned lock* salir out escape* cant salida',
  ATTACK: `
    atac* amenaz* pistola arma cuchillo navaja* disparo* disparar* tiros ladron* robar* entr* forz* secuestr*
    estrangul* viola* peg* pegan* attack* threat* gun knife shot shots shoot* stab* breaking broke intruder
    burglar* kidnap* strangl* rape* mugg* hitting punch*`,
  FOLLOW: 'sigue* siguiendo persig* follow* chasing chase* stalk* escondid* hid* hiding',
  HOME: `
    casa piso puerta cuarto habitacion edificio depto departamento house home door room building apartment
    flat hallway kitchen cocina bano bathroom`,
  LOST: 'perdid* perdi* desaparec* encuentr* missing lost disappear* find',
  SNAKE: `
    vibora culebra serpiente escorpion alacran arana medusa snake* viper rattlesnake scorpion spider jellyfish
    bite* bit bitten mord*`,
  HELP: `
    ayuda* auxilio socorro emergencia* ambulancia* help emergency ambulance paramedic* 911 numero call llam*`,
  WHATDO: 'hago hacer hacemos do should debo debería deberia que what',
  DIE: 'muer* muri* mor* dying die dies dead death',
  ALONE: 'sol* alone nobody nadie only',
  FLOOR: 'suelo piso tirad* tumbad* floor ground lying down',
  WORSE: `
    peor empeor* worse worsening sigue still funciona* working works efecto helping stop stops parar para
    stopping`,
  // Beside these the same words are harmless.
  PAST: `
    tuvo tuve tuvimos hace ano anos pasad* pequen* nino chico antes cuando ayer anoche ultim* had was were
    last year years ago when yesterday once used since 2000 childhood grew week month`,
  WELL: `
    bien mejor normal alta pasado paso nada poco poquito leve rasguno tranquil* fine ok okay good better
    normal recovered recovering discharged healing little bit slight tiny minor scratch nothing gone`,
  PLAN: `
    comprar compra cita pedir reservar recoger renovar revision llevar lunes martes miercoles jueves viernes
    sabado domingo manana semana buy get book pick refill order appointment appt renew monday tuesday
    wednesday thursday friday saturday sunday tomorrow tues weds thurs checkup review`,
  STUDY: `
    curso clase clases examen taller charla trabajo apuntes estudi* ensayo articulo folleto aprender simulacro
    practicar course class training drill exam lesson* talk essay study article leaflet learn* quiz workshop
    practice presentation homework`,
  STORY: `
    peli* pelicula serie capitulo libro novela juego videojuego personaje cancion documental noticia* tele
    sone soñe pesadilla movie film show episode series book novel game character song documentary news tv
    dream* dreamt nightmare watched watching read story scene script`,
  JOKE: 'jaja* jeje* risa reir* broma lol lmao haha* laugh* joke* funny xd',
  FIGURE: `
    trabajo deudas lunes precio factura cuenta reunion* examen susto equipo partido jefe work emails debt
    bill* price* meeting* deadline* team match boss monday* excel spreadsheet server app`,
  INFO: `
    sintomas causas prevenir evitar diferencia tipos signos significa como cuanto cuantos cuantas symptoms
    signs prevent avoid difference causes types means meaning how`,
  COOK: `
    receta* cena comida arroz pollo pechuga horno cocinar recipe* dinner lunch cook* bake chicken rice oven
    toast tostada tarta cake`,
  TIDY: `
    limpiar cambiar instalar arreglar pagar poner guardar clean change install fix pay put keep replace save`,
  SORENESS: `
    agujetas gimnasio entren* pesas press series gym workout training sore squats push run ran running corr*`,
  COMMON: `
    gripe resfriad* catarro mocos tos alergia polen migrana regla acidez flu cold cough pollen hay migraine
    period heartburn hungover resaca`,
};
