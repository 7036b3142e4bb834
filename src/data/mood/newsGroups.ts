/**
 * Words that mean much the same, in both languages, where somebody tells what has happened: what was learned from "they took
 * his leg" then also helps with "le amputaron el pie". Half of them are what good and ordinary days are made of. "muer*" is
 * every word that begins like that. After a change the weights have to be learned again (`npx tsx scripts/cries/learn.ts
 * news`).
 */
export const NEWS_GROUPS = {
  // ---------- who ----------
  I: 'yo me mi mis conmigo i im ive ill id my mine myself',
  WE: 'nos nosotros nosotras nuestr* we us our ours were weve well wed',
  THEY: 'ellos ellas les los las they them their theyre theyve theyll theyd',
  HE: 'el ella le lo la se su sus he she him her his hers hes shes hed shed hell shell',
  PARENT: `
    madre padre mama papa papi mami viejo vieja viejos padres jefa jefita apa ama ma pa mum mums mummy mam mams mom moms
    mommy ma dad dads daddy da mother mothers father fathers parents padrastro madrastra stepdad stepmum stepmom stepfather
    stepmother suegr*`,
  GRAND: `
    abuel* yaya yayo tata nona nono tatarabuel* bisabuel* nan nans nana nanny gran grans grandma* grandpa* grandad* granddad*
    grandmother* grandfather* granny grannys pop`,
  CHILD: `
    hij* nin* nen* peque* chamac* chav* guagua gurri* crio cria crios mellizos gemelos son sons daughter* kid kids child
    children childs boy boys girl girls toddler teenage* twins little eldest youngest stepson stepdaughter niet* grandson*
    granddaughter* grandchild* grandkid* sobrin* nephew* niece* ahijad* godson goddaughter`,
  BABY: 'bebe bebes bebito beba baby babys babies newborn recien infant preemie prematur*',
  PARTNER: `
    marido mujer espos* novi* pareja companero husband* hubby wife wifes partner* boyfriend* girlfriend* bf gf fiance*
    spouse`,
  EX: 'ex exmarido exmujer exnovi*',
  SIBLING: `
    herman* prim* ti tio tia tios tias tito tita cunad* compadre comadre padrin* madrin* brother* sister* cousin* uncle*
    aunt* auntie bro sis inlaw nuera yerno`,
  FRIEND: 'amig* amistad* mejor friend* mate mates bestie buddy pal pals housemate* flatmate* roommate* pibe',
  NEIGHBOUR: 'vecin* neighbour* neighbor* next street barrio portal',
  WORKMATE: `
    companer* colega* jefe jefa jefes patron patrona encargad* gerente supervisor* boss bosss manager* colleague* coworker*
    apprentice team equipo`,
  PUPIL: 'alumn* estudiante* clase pupil* student* class year classmate* form',
  PATIENT: 'paciente* patient* resident* cama bed ward client*',
  PET: `
    perr* gat* gatit* cachorr* mascota* conejo hamster loro yegua caballo potr* michi dog dogs puppy pup cat cats kitten*
    pet pets rabbit bunny horse mare foal pony parrot budgie hen hens vet vets veterinari*
    ferret* huron* tortug* tortoise* guinea cobaya* mula mulo burr* donkey*`,
  NOBODY: 'nadie ningun* nobody none noone',

  // ---------- death ----------
  DIE: `
    muer* muri* morir* murio mori fallec* difunt* exitus die died dies dying dead death deaths passed passing deceased
    perish* lost
    expired rip qepd dep`,
  FUNERAL: `
    funeral* entierr* enterr* velorio velatorio velar tanatorio ataud cajon tumba lapida cementerio cremat* crema* cenizas
    urna esquela misa novena luto pesame* condolenc* viud* huerfan* coffin casket grave graveside burial bury buried cemetery
    ashes urn undertaker eulogy wake removal condolence* widow* orphan* crematorium mourn* headstone
    coroner* forense autops* obituar* hearse`,
  SUICIDE: `
    suicid* ahorc* pastillas vida life own overdos* sobredosis hang* hanged jumped puente bridge nota note cut cuts cort*
    harm* blade* cuchilla* sleeves mangas`,
  MISS: 'extran* echo menos falta faltan faltas miss missing missed ausen* vaci* empty still sigue siguen todavia aun',
  BELONGINGS: `
    ropa armario gafas sillon silla taza pijama bata perfume colonia almohada anillo fotos zapatillas wardrobe clothes chair
    armchair glasses slippers cardigan mug pillow voicemail ring gown coat lead collar jacket jumper`,
  PREGNANCY: `
    embaraz* eco ecografia latido latidos aborto legrado parto embrion* transferencia fecund* ovul* regla prueba semanas
    pregnan* scan heartbeat miscarr* stillb* embryo* ivf transfer bump due weeks midwife matrona labour fertil* egg eggs
    cuna crib cot`,

  // ---------- illness ----------
  CANCER: `
    cancer* tumor* tumour* metast* quimio* radio* oncolog* leucemi* leuk* linfoma lymphoma melanoma malign* biopsi* biopsy
    biopsies bulto lump* lumps chemo* radiotherapy oncology mastectom* growth mass nodul* ganglio* polip* mancha manchas
    sarcoma carcinoma spot`,
  GRAVEILL: `
    alzheimer* demencia dementia parkinson* esclerosis sclerosis ms als ela mnd fibrosis lupus epilep* sida vih hiv
    meningitis sepsis neumonia pneumonia ictus derrame* infarto* aneurisma* aneurysm embolia trombo* stroke* clot* cirrosis
    cirrhosis hepatitis diabet* tuberculosis tb anorexi* bulimi* bipolar* esquizofren* schizo* psicosis psychosis psychotic
    distrofia dystrophy huntington* crohn* coma enfermedad* disease* illness* syndrome sindrome disorder trastorno
    degenerat* cronic* chronic rare rara leukaemia`,
  DIAGNOSIS: `
    diagnos* diagnostic* detect* confirm* resultado* result* prueba* test* tac resonancia mri ct scan* radiografia xray*
    mamograf* mammogram analisis bloods informe report encontr* vieron vio found showed shows positivo positive`,
  ORGAN: `
    higado pulmon* rinon* pancreas corazon cerebro estomago colon ovario* utero prostata medula hueso huesos sangre columna
    liver lung* kidney* pancreas heart brain stomach bowel ovar* womb prostate marrow bone bones blood spine spleen skull
    craneo throat garganta`,
  LIMB: `
    pierna* brazo* mano manos pie pies dedo* cadera rodilla* tobillo* hombro* muneca* espalda costilla* cuello cabeza cara
    ojo ojos oido* diente* nariz leg legs arm arms hand hands foot feet finger* hip hips knee* ankle* shoulder* wrist* back
    rib ribs neck head face eye eyes ear ears tooth teeth nose chest pecho breast seno`,
  HOSPITAL: `
    hospital* hosp uci uti icu urgencias quirofano ingres* intern* camilla planta ambulanc* ambulance* a&e er ward theatre
    resus intensive intensiv* intermedios respirador entubad* ventilator suero drip oxigeno oxygen monitor* tubo tubos tubes
    bedside emergency emergencia* paramedic* cuidados admitted`,
  DOCTOR: `
    medic* doctor* doc dr dra cirujan* neurolog* neuro cardiolog* especialista* pediatra gp consultant* surgeon* nurse*
    enfermer* specialist* neurologist* cardiologist* paediatrician pediatrician psiquiatr* psychiatr* consulta clinic*
    hematolog* consultorio`,
  SURGERY: `
    oper* cirugia anestesi* trasplant* amput* sutur* puntos quitar quitan surgery operation* operating operat* anaesthe*
    transplant* stitches removed remove bypass stent`,
  END_OF_CARE: `
    paliativ* hospice palliative terminal desconect* morfina morphine sedad* sedar sedaron resucit* resuscitat* comfortable
    priest cura machine* maquina* sacerdote treatment tratamiento incurable inoperable cure curar`,
  WORSE: `
    peor empeor* grave* gravisim* critic* avanz* extend* extendid* complic* fall* spread* worse worsen* worst critical
    aggressive agresiv* failing failed fails failure infect* returned back volvio vuelto recaida relaps* recai* severe
    advanced stage estadio fase poorly`,
  UNRESPONSIVE: `
    despert* despiert* respond* reaccion* mueve* camin* habla* hablar respir* trag* wake* woke waking respond* breath* speak*
    walk* swallow* move* moving conscious* inconscien* unconscious collaps* desmay* desplom* convuls* seizure* faint*`,
  SENSES: `
    ciego ciega sord* ver veo ve oir oye oigo vista vision sight blind* deaf* see hear hearing mudo muda voz voice paral*
    paralys* wheelchair ruedas ceguera numb`,
  FORGETS: `
    reconoc* recuerd* recorda* acuerd* olvid* llamo nombre quien sabe recognis* recogniz* remember* forget* forgot* forgotten
    know knew who name memory memoria confus* perdid* wander*`,
  CAREHOME: 'residencia asilo geriatrico home carer* cuidador* nursing care',
  PAIN: 'dolor* duel* sufr* agon* pain* hurt* suffer* ache* aching grit* scream*',
  MILD: `
    resfriad* catarro* gripe* mocos tos fiebre alergia* agujetas migran* cold colds sniffle* cough flu runny sneez* estornud*
    blister* ampolla* plaster tirita* bruise* moraton* mosquit* hangover resaca sunburn* sore`,

  // ---------- accidents and violence ----------
  CRASH: `
    accident* choc* choque estrell* atropell* volc* volqu* siniestro crash* smash* collision run ran hit rolled overturned
    skid* embistio`,
  ROAD: `
    coche carro auto moto motocicleta camion* bici* carretera autopista ruta curva semaforo car cars motorbike bike van truck*
    lorry road motorway crossing junction tractor bus`,
  FALL: `
    cay* caid* caer* caig* resbal* tropez* escalera* andamio tejado techo fell fall* fallen stairs ladder scaffold* roof slipped
    tripped`,
  BREAK:
    'romp* rompi* rot* fractur* quebr* parti* part* broke* break* snapped shatter* crush* aplast* destroz* hecho pedazos',
  FIRE: 'incend* quem* fuego llamas humo explot* bombero* fire fires burnt burned burn* flames smoke explod* gas',
  FLOOD: `
    inund* riada* barro lluvia granizo* sequia terremoto temblor huracan desbord* flood* mud hail drought earthquake hurricane
    cyclone storm tormenta frost helada* derrumb* landslide`,
  DROWN: 'ahog* drown* river rio pool alberca piscina pileta canal mar sea lago lake pond',
  ROB: `
    rob* atrac* asalt* ladron* ladrones entraron forzad* steal* stole stolen robbed burgl* mugg* broke broken thief thieves
    hurt* clonaron`,
  SCAM: 'estaf* timo timaron enganio engan* scam* fraud* hacke* hacked pin clave codigo code conned tricked phish*',
  WEAPON:
    'arma armas pistola cuchillo navaja disparo* bala* balacera tiro tiros tiroteo gun guns knife knives shot shoot* stab* apunal* machete',
  HITS: `
    peg* golpe* golpi* empuj* puno punos bofetad* cachetad* patad* hit hits hitting punch* slap* kick* push* shov* grabbed
    agarr* tir* threw thrown beat* strangl* choke*`,
  RAPE: 'viol* abus* acos* toc* manose* rape* abuse* assault* molest* grop* touch* harass* consent forced oblig* forz*',
  THREAT: `
    amenaz* persig* sigue siguio vigil* espi* acech* orden alejamiento threat* stalk* follow* watch* restraining outside
    esper* waiting tracker tracking rastre* geolocal*`,
  FEAR: `
    miedo* asust* susto aterr* panico pavor ansiedad temblan* tembl* terror nervios afraid scared scares frighten* terrif* fear*
    panic* anxiety anxious shaking shak* dread* flinch*`,
  POLICE: `
    polic* comisaria denunci* guardia patrulla esposad* deten* detuv* arrest* carcel preso presa prision celda conden* juicio
    juez jueza fiscal* sentencia culpable police cop cops officer* custody jail* prison* cell court* judge* trial sentence*
    guilty charged bail lawyer* solicitor* abogad* juzgado tribunal* hearing verdict appeal`,
  WAR: `
    guerra bomb* misil* frente soldad* sirena* refugi* frontera deport* asilo visa visado migra* permiso papeles war missile*
    shell* siren* shelter refug* border deported asylum immigration visas permit ice sotano basement`,

  // ---------- love and family ----------
  SEPARATE: `
    separ* divorci* rompi* cortamos cort* dejo dejado dejamos termin* separat* divorc* split* broke dumped breakup left
    leave leaving leaves anul* engagement compromiso`,
  MOVEOUT: `
    maleta* mudo mudado mudanza fue ido marcho marchado irse vaya vayas llaves cerradura suitcase* moved moves moving bags boxes
    cajas keys locks packed sofa couch spare`,
  CHEAT: `
    infiel* enga* cuernos amante otra otro cheat* affair* lover another someone else unfaithful tinder mensajes messages motel
    hotel receipt condon*`,
  NOTLOVE:
    'quiere queria quiso ama amaba enamorad* siente love loves loved feel feels feelings marri* casad* cas* boda wedding anillo ring rings',
  CUSTODY: `
    custodia regimen visitas patria tutela acogida servicios sociales custody contact access visitation foster adoption adopt*
    social services supervised pension manutencion maintenance weekend* fines`,
  SILENT: `
    contest* respond* responde bloque* habla hablan hablamos escrib* llam* dirige palabra answer* reply replied block* ghost*
    speak* spoken talk* ignor* silenc* silent text* call* calls rang ring ringing phone`,
  REJECT: `
    ech* echaron expuls* rechaz* recha* negaron deneg* neg* excl* invit* sacaron reject* refus* denied turned kicked kick* thrown
    excluded uninvited unwelcome welcome invited barred ban* removed`,
  SHAME: `
    verguenza humill* burl* rieron rien insult* inutil gord* fe* puta mierda ridicul* mock* laughed laughing humiliat* embarrass*
    ashamed shame* insult* useless ugly fat stupid idiot* pathetic worthless names called smell`,
  BULLY: 'bully* acoso bulling bullying pegan grupo chat empuj* taquilla locker recreo playground patio',
  ALONE: 'sol* soledad alone lonely lonel* myself by table mesa plato platos sobra',
  CRY: 'llor* lagrimas cry cries crying cried tears sob* weep* wept',
  SORROW: `
    trist* destroz* hundid* rot* desolad* deprim* depres* vaci* angusti* desesper* sad heartbroken devastat* broken depress*
    hopeless despair* numb empty grief griev* duelo sorry siento`,
  CANT: 'puedo puede podia pude podemos podre capaz aguanto can cant cannot couldnt could able unable barely apenas',

  // ---------- work, money, home ----------
  JOB: `
    trabajo* empleo puesto chamba laburo pega curro contrato plantilla empresa fabrica planta turno job jobs work contract
    position role factory plant shift shifts company firm office oficina taller tienda shop`,
  FIRED: `
    despid* despedid* despedi* echado echaron corrieron liquid* finiquito ere recorte* renuev* renov* paro redundan* redund*
    fired sacked laid off layoffs letgo severance unemploy* dole renew* cierr* cerr* closing closed close* closure shut*
    quiebra bankrupt* administrat* concurso notice
    rescind* prescind* sustituy* replaced dismiss* axed bust`,
  HR: 'rrhh humanos recursos hr meeting reunion llamada call email carta letter escritorio desk badge laptop',
  MONEY: `
    dinero plata lana euro euros peso pesos deuda* debo deb* nomina sueldo cobr* pagar pago ahorros banco cuenta tarjeta money
    debt* owe* wage* salary savings bank account card pay* paid bill bills loan prestamo mortgage hipoteca rent alquiler renta
    arriendo gas luz pension benefits`,
  EVICT: `
    desahuci* desaloj* embarg* subast* evict* reposs* bailiff* foreclos* landlord casero dueno* arrendador homeless shelter
    albergue calle street section
    padlock* candado lanzamiento ejected`,
  HUNGER:
    'comer comida hambre cenado nevera fridge hungry hunger food bank banco alimentos eat eating eaten skip*',
  FAIL: `
    suspend* suspens* reprob* jalaron raj* fail* failed desaprob* repet* repeat* expelled expuls* thesis tesis oposicion* exam*
    bar grades notas nota prueba plaza`,
  FARM: `
    vaca* ganado oveja* cosecha siembra campo finca granja tractor colmena* olivar* gallina* cow cows cattle herd sheep lamb* ewes
    crop* harvest farm* bees hives field* vineyard*`,
  LOSE: 'perd* pierd* lose losing lost loss losses gone ido vanish* desaparec* disappear* missing',
  TAKEAWAY: `
    quit* llevaron llevo llevado saca* sacado arranc* taken take takes took taking confisc* seized strip* retir* pulled`,

  // ---------- addiction ----------
  DRINK: `
    alcohol* borrach* beb* tomado tomando botella* vodka whisky ron copa copas trago* drunk drink* drank bottle* gin wine vino
    beer beers cerveza* sober sobri* abstin* sponsor padrino reunion meeting rehab desintox* detox`,
  DRUGS: `
    droga* cocaina coca heroina pastillas porro* drug* cocaine heroin fentanyl using needle* pills recaida apuesta* apost*
    tragaperras casino ludopat* gambl* bet bets betting slots bookies`,

  // ---------- how it is told ----------
  NOT: `
    no ni nunca jamas tampoco sin not never dont wont isnt wasnt wouldnt didnt doesnt hadnt hasnt havent arent aint without
    neither nor nothing nada`,
  NOMORE: 'ya mas anymore longer any more again otra vez nuevo never',
  SAID: 'dicho dijo dijeron dice dicen cont* conto avis* pregunt* said says say told tell tells telling ask* asked admit* confes*',
  NEWSCALL:
    'llam* llamada telefono rang rung phoned phone called call message mensaje carta letter text door puerta timbre knock*',
  JUST: 'hoy acaba acaban acabo ayer anoche madrugada manana today just yesterday tonight morning now ahora this last',
  WHEN: 'lunes martes miercoles jueves viernes sabado domingo monday tuesday wednesday thursday friday saturday sunday week semana',
  TIME: 'ano anos mes meses semanas dias siglo years year months month weeks days ago hace since desde',
  FIRST: 'primer* first ultimo* ultima* last final',
  NUMBER:
    '0 uno dos tres cuatro cinco seis siete ocho nueve diez once doce two three four five six seven eight nine ten eleven twelve',
  WAIT: 'esper* wait* sala room pasillo corridor hasta until',
  KNOWNOT: 'sabemos saben sepa se know idk dunno sabe donde where why porque how como',
  HOWTELL: 'decir decirle decirselo explicar contar tell explain words palabras digo',
  ONLY: 'solo solamente unico unica only just even ni siquiera',
  SIGNED: 'firm* sign* signed papeles papers documento* form forms',
  HOPE: 'esperanza rez* dios virgen ojala hope* pray* god please miracle milagro vela candle',
  WANTED: 'quer* quier* ganas want* wanted wish* plan planned iba ibamos supposed',
  CANTSLEEP:
    'duermo dormir dormi dormido sueno noche noches sleep* slept awake night nights despierta despierto desvel*',

  // ---------- good news ----------
  CLEAR: `
    limpi* benign* negativ* normal normales perfect* bien clear clean fine negative ok okay okey nothing falsa false alarm alarma
    good great remission remision cur* libre free sano sana healthy health`,
  RECOVERED: `
    alta recuper* mejor mejora* mejoria salio salido discharged home better recover* improv* aprueb* aprob* pass passed passes
    safe salvo survived up around`,
  AGREED: `
    acept* accepted offer* oferta ascens* ascend* promot* aumento* raise fijo indefinido permanent gan* win wins won winner
    premio* prize award* medal* medalla* beca scholarship trofeo trophy admitid* got in`,
  GLAD: `
    feliz felic* content* alegr* encant* ilusion* orgull* alivi* gusto gusta* disfrut* happy glad delight* chuffed proud joy*
    relie* love lovely loved enjoy* thrilled excited gorgeous beautiful wonderful brilliant fantastic yay bliss heaven buzzing`,
  FINALLY: 'fin finally last hurrah aleluya toca tocaba ya',
  LAUGH: `
    ri* risa* reimos reir reia chist* broma* gracios* divertid* carcajada* jaja* jeje* laugh* funny joke* giggl* hilarious fun
    haha* lol grin* smil* sonri*`,
  PARTY: `
    fiesta* celebr* brind* cumple* cumpleanos baile* bail* boda bautizo party parties celebrat* birthday* danc* disco toast cheers
    wedding anniversary aniversario christening verbena feria concierto concert festival`,
  NICE: `
    bonit* lind* ric* buen* mejor* tranquil* suave precios* monisim* mono guap* genial chevere bacan padre nice sweet cute cosy cozy
    tasty delicious yummy calm peaceful quiet best sunny warm fresh perfect`,

  // ---------- ordinary days ----------
  FOOD: `
    pan tarta torta pastel bizcocho galleta* queso huevo* sopa arroz pasta pizza pollo carne pescado ensalada tortilla croqueta*
    paella lenteja* tomate* patata* papa papas fruta manzana* limon* naranja* fresa* chocolate helado* azucar sal empanada* asado taco*
    arepa* bread cake* cakes biscuit* cookie* cheese egg soup rice pizza chicken meat fish salad stew curry potato* chips crisps
    apple* lemon* orange* strawberr* pancake* pie scone* sandwich* butter jam sugar salt roast toast noodle* chocolate ice cream
    muffin* tart pudding porridge croissant* churro*`,
  COOK: `
    cocin* receta* horn* guis* cen* desayun* almuerz* almorz* merend* restaurante bar cafe cafeteria mate te cook* recipe* bak* oven
    fried dinner lunch breakfast brunch supper snack restaurant coffee tea kettle pub takeaway barbecue bbq barbacoa menu`,
  SHOP: `
    compr* tienda* rebaja* oferta* mercad* super supermercado regal* barat* car* pedido envio paquete buy buying bought shop* sale
    bargain cheap* market supermarket tesco aldi lidl gift* present presents parcel* deliver* amazon order* ikea`,
  CLOTHES: `
    camis* pantal* vestid* zapato* zapatilla* calcet* bot* abrig* sombrero gorr* bufanda falda shirt* trouser* dress* shoe* sock* boot*
    hat* scarf skirt jeans trainers sneakers swimsuit bikini`,
  CHORES: `
    lavadora* lavar lav* planch* limpi* barr* aspir* orden* friega* fregar platos basura recog* laundry wash* iron* clean* tidy* tidied
    hoover* vacuum* dishes bins bin rubbish dishwasher sweep* mop* sort* declutter*`,
  DIY: `
    pint* mueble* mesa estante* taladro tornillo* mont* arregl* repar* grifo bombilla* cuadro pared paint* shelf shelves drill* screw*
    build built assembl* fix* fixed mend* repair* tap bulb wallpaper curtain* cortina* alfombra rug sofa lamp* lampara* plumber fontanero`,
  GARDEN: `
    jardin* huerto* planta* plant* flor* rosa* rosal* semilla* riego reg* tomat* arbol* maceta* garden* allotment flower* rose* seed* water*
    tree* pot pots lawn mow* weed* compost tulip* bulbs ficus poto* cactus bonsai* orquidea* albahaca suculenta* helecho* hortensia* fern*
    basil orchid* succulent* monstera* seedling*`,
  WEATHER: `
    sol llov* lluvia* nub* viento nieve nev* calor frio paraguas weather rain* sun sunny sunshine snow* wind* cloud* umbrella hot cold heat
    grados degrees fog niebla`,
  HOLIDAY: `
    vacacion* playa* viaj* vuelo* hotel* montana* excursion* camping* avion aeropuerto turist* pueblo holiday* beach* trip* flight* hotel*
    mountain* camp* tent* airport* tourist* travel* train* tren* seaside cottage cruise crucero ferry piscina`,
  SPORT: `
    partid* gol goles futbol* equipo entren* corr* carrera* kilomet* km gimnasio gym yoga nad* baloncesto tenis padel pesas match* goal*
    football* team* train* run* running race* miles mile marathon swim* swam tennis basketball rugby cricket hockey squat* bench lift* cycl*
    parkrun pilates zumba liga league score* penalti* penalty`,
  PLAY: `
    jueg* jug* partida ajedrez domino cartas puzzle* rompecabezas lego parque columpio* play* game* chess cards puzzle* park swing* toy*
    juguete* bingo quiz monopoly console board mando videojuego* level`,
  SHOWS: `
    pelicula* serie* capitulo* novela* libro* leer lei leyendo cancion* musica guitarra piano coro television tele obra teatro actor* actriz
    personaje* film* movie* series episode* season novel book* reading song* music guitar choir tv telly theatre show* character* podcast*
    netflix documentary documental radio museum museo exhibition exposicion band album villano villain detective`,
  TECH: `
    movil celular ordenador compu* computador* app contrasena* wifi internet impresora* pantalla* bateria* cargador* phone laptop computer
    app apps password* wifi internet printer* screen* batter* charg* update* tablet email* excel router teclado keyboard`,
  LOOKS: `
    pelo cabello peluquer* una unas maquill* barba tatuaje* tinte hair* haircut hairdresser* nails makeup beard tattoo* fringe flequillo dye*
    barber* spa masaje* massage*`,
  SCHOOLDAY: `
    colegio cole escuela instituto profe* maestr* deberes curso matematic* ingles universidad school* teacher* homework course maths math english
    uni university lesson* dibujo* drawing* disfraz costume* nursery guarderia excursion`,
  CREATE: `
    cos* coser tej* punto* ganchillo bufanda manualidad* foto* dibuj* escrib* poema* sew* knit* crochet* craft* photo* draw* poem* pottery
    ceramica clay barro`,
  ERRANDS: `
    tramite* cita gestor* seguro* impuesto* renta declaracion ayuntamiento correos turno cola itv dni pasaporte appointment* paperwork insurance
    tax* council queue* mot passport renew* form post office book* booked dentist* dentista revision checkup`,
  ANNOY: `
    pesad* harto harta rabia enfad* molest* ruido atasco trafico tarde lent* annoy* grump* cross noisy noise traffic late slow moan* boring
    aburrid* bored queue typical ugh`,
  REST: `
    siesta descans* sofa manta bano banera nap* rest* rested relax* blanket bath sofa cosy lie tumbad* hammock hamaca pijama pyjamas lazy`,
  MEET: `
    visit* juntamos juntos quedada quedamos charl* paseo pase* caminata caminar vino vinieron ven* visited visit visits together chat* catch* met
    meet* walk* stroll* came round hug* abraz*`,
  LEARN: 'aprend* ensen* clase* practic* learn* taught teach* lesson* practi* tried prob* estren* new nuev*',
  ANIMALS:
    'pajaro* pato* patos abeja* mariposa* zorro bird* birds duck* bee bees butterfly fox squirrel* ardilla* robin* seagull* hedgehog* frog*',
} satisfies Record<string, string>;
