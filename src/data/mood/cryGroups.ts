/**
 * Words that mean much the same, in both languages: what was learned from "I left a letter for my kids" then also helps
 * with "dejé una nota para mis hijos". "tren*" is every word that begins like that. After a change the weights have to be
 * learned again (`npx tsx scripts/cries/learn.ts`).
 */
export const CRY_GROUPS = {
  I: 'yo me mi mis conmigo mio mia mios mias i im ive ill id my mine myself',
  YOU: 'tu te ti vosotros os ustedes you your youre yours',
  HE: `
    el ella le les ellos ellas se su sus he she they him her them their hes shes theyre his hed shed hell
    shell theyd theyll itll hers`,
  ALL: 'todos todas todo everyone everybody everything all tod* siempre always',
  NONE: 'nadie nada ninguno ninguna ningun nobody nothing none',
  NEG: `
    no ni nunca jamas tampoco sin not never dont wont cant isnt wasnt wouldnt shouldnt couldnt arent havent
    hasnt without neither aint didnt doesnt hadnt werent nobodys noone`,
  WANT: `
    quiero quiere quisiera queria querria deseo desear* ojala gustaria apetece ganas want wants wanted wish
    wishes hope hoping hoped pray praying ready longing prefiero prefer* rather rezo pido anhel* dese*`,
  THINK: `
    pienso piensa pensar pensando pensado imagin* fantase* idea ideas think thinking thought thoughts picture
    picturing imagine imagining wonder wondering plant* decid* decision decided decide plan planned planning`,
  KNOWNOT: 'se saber sepa know knows idk',
  WILL: 'voy va vamos vais van ire hare sera seria going will would gonna could might podria puedo puede can',
  NOW: 'hoy ahora ya esta noche manana today tonight now tomorrow soon pronto ultim* last final',
  OFTEN: 'cada dias noches veces day night every sometimes often again otra vez vuelto vuelvo',
  DIE: `
    morir* muer* muri* mori* dead die died dies dying death fallec* deceased passed mortal letal lethal
    existir`,
  KILL: `
    matar* mato mata mate kill* suicid* ahorc* asesin* murder* shoot* disparo desvivir* overdos* sobredosis`,
  END: `
    acab* termin* fin final* end ends ended ending finish* stop stops par* pare pares over cesar apag* rend*
    rindo quit`,
  SLEEP: `
    dorm* duerm* sueno sleep* asleep acost* acuest* siesta nap bed cama slept durm* almohada pillow sabanas
    sheets manta blanket`,
  WAKE: 'despert* despiert* amane* wake* woke waking levant* abrir eyes ojos',
  LIVE: 'viv* vida exist* live lives living life alive respir* breath* survive* sobreviv*',
  HERE: 'aqui estar este estare estaria quedar* quedo here around stay staying exist',
  GONE: `
    irme irse ido fui gone leave leaving left marcho marchar* marcharme falte faltar* falta desaparec*
    disappear* vanish* ausente away esfum* evapor* borrar*`,
  GIVE: `
    regal* reparti* repart* dono donar don* di dado dejo dejar* deje give gave giving given handed passed
    heredar hered* leave*`,
  THINGS: `
    cosas ropa libros guitarra discos vinilos moto bici consola joyas reloj anillo coleccion things stuff
    clothes books records bike jewellery jewelry ring watch watches collection belongings pertenencias muebles
    furniture`,
  NEED: 'necesit* falta hace need needs needing use used sirve serv*',
  BYE: 'adios despid* despedi* bye goodbye* farewell hasta siempre last',
  THANKS: 'gracias agradec* thank* grateful',
  SORRY: 'perdon* lo siento sorry forgive* disculp* culpa fault guilt* culpable apolog*',
  LOVE: 'quise amo am* quiero love loved loves adore abraz* hug* beso kiss* querid* carino',
  LETTER: `
    carta cartas nota notas escrib* escrit* letter letters note notes wrote write written mensaje message text
    texted audio video videos grab* record*`,
  WILLPAPERS: `
    testamento seguro poliza herencia notario insurance policy inheritance solicitor papers papeles passwords
    contrasen* claves`,
  PILL: `
    pastill* pildor* medic* medicin* comprimid* capsul* somnifer* tranquiliz* diazepam lorazepam orfidal*
    paracetamol* ibuprofen* insulin* pill pills tablet tablets meds med* capsules painkillers tylenol xanax
    antidepress* jarabe receta prescription dosis dose botiquin cabinet frasco frascos blister strip bote
    botes vial ampolla`,
  COUNT: 'cont* cuant* calcul* sufic* bastan* alcanz* count* enough many much figured worked sum total',
  SAVEUP: 'guard* ahorr* junt* acumul* escond* hide hiding hidden saving saved stash* collect* hoard*',
  ROPE: 'cuerda soga cinturon viga lazo nudo rope belt noose beam cord',
  BLADE: `
    cuchill* navaj* gillet* tijer* cuter hojilla vidrio cristal knife knives blade* razor* scissors sharpener
    glass sacapuntas compas maquinilla`,
  GUN: `
    pistola escopeta arma armas rifle bala balas revolver gun guns shotgun bullet* trigger gatillo cartuch*`,
  POISON: 'veneno lejia gas cloro bleach poison antifreeze raticida fumes monoxido',
  HEIGHT: `
    puente balcon azotea ventana tejado terraza cornisa barandilla acantilado precipicio viaducto edificio
    piso planta bridge balcony roof rooftop ledge cliff* window railing building floor storey edge borde`,
  TRAIN: 'tren trenes metro anden vias via train trains tracks platform tube subway railway station estacion',
  JUMP: 'salt* tirar* tiro lanz* arroj* avent* jump* throw* leap step* paso caer* caida fall falling',
  CAR: `
    coche carro auto volante carretera curva camion car wheel road truck lorry highway motorway conduc* manej*
    driv* drove estrell* crash* atropell* choc* cruz*`,
  WATER: `
    mar rio lago agua ahog* hund* sea river lake water drown* ocean swim* nad* pool piscina playa beach`,
  BURDEN: `
    carga estorbo estorb* lastre peso molest* problema* sobro burden* bother* nuisance weight trouble*
    problem* drag* drain* useless inutil worthless`,
  BETTER: `
    mejor better alivi* relief relieved happier felic* feliz tranquil* respir* peace paz calm* descans* rest
    resting`,
  WORLD: 'mundo tierra world earth planet',
  HEAVEN: 'cielo dios diosito virgen senor angel* infierno heaven god lord jesus hell alla arriba',
  FUNERAL: `
    funeral entierro velorio ataud tumba cement* lapida cenizas coffin grave cemetery ashes buried enterr*
    cremat* cremac* caja casket esquela eulogy misa plot`,
  PET: 'perr* gat* mascota dog dogs cat cats puppy kitten pet',
  KID: `
    hij* nin* bebe peque* son daughter kid kids child* baby toddler chamac* nen* sobrin* niet* nephew niece
    grand* daughters sons babys`,
  PARENT: `
    madre padre mama papa padres viejos viejo vieja mum mom dad mother father parents abuel* nan gran* jefa
    dads mums moms mummy daddy`,
  PARTNER: `
    marido mujer espos* novi* pareja ex husband wife boyfriend girlfriend partner spouse fiance* husbands
    wifes boyfriends girlfriends married casad* boda`,
  SIBLING: 'herman* prim* ti* cunad* brother sister cousin aunt uncle brothers sisters uncles aunts suegr*',
  FRIEND: `
    amig* companer* colega vecin* alumn* friend* mate buddy roommate flatmate colleague coworker neighbour
    neighbor student* pupil* classmate`,
  PAIN: `
    dolor* duel* sufr* agon* pain* hurt* suffer* ache* aching torment* tortur* tortura llor* cry crying cried
    lagrimas tears dano danos lastimar* lastime lastimo`,
  TIRED: `
    cansad* hart* agotad* canse tired exhausted sick fed done drained rendid* aguant* soport* bear stand take`,
  ALONE: 'sol* soledad alone lonely lonel* isolated abandon*',
  HOPE: 'esperanza futuro salida solucion hope future way solution exit',
  SENSE: 'sentido motivo* razon* para que merec* pena point reason* worth meaning purpose deserve*',
  TIMEFUT: `
    ano anos meses semana semanas navidad cumple* verano septiembre year years months week weeks christmas
    birthday summer september`,
  CUT: 'cort* raj* cut cuts cutting slice* slit* carve* rajo marcas cicatric* scar* marks heridas wound*',
  BURN: 'quem* mecher* cigarr* burn* lighter cigarette* stove ampollas blister*',
  HIT: `
    peg* golp* punet* punch* hit hits hitting beat* slap* empuj* shove* choke* choked estrangul* cintur* kick*
    patad* bruise* moraton* morad*`,
  SCRATCH: 'aran* pellizc* una unas mord* scratch* pinch* nail nails bite biting arranc*',
  LIMB: `
    brazo* muneca* muslo* pierna* venas piel cuello arm arms wrist* thigh* leg legs veins skin neck throat`,
  BLOOD: 'sangr* blood* bleed* bled',
  FEAR: 'miedo asust* tem* scared afraid fear* terrified frighten* panic* panico',
  THREAT: `
    amenaz* threat* control* encerr* encierr* locked lock* llaves prohib* obliga* forz* force* forced forcing
    viol* rape* raped abus* maltrat* grop* toca toco tocar* touch* touches`,
  VOICE: 'voz voces voice voices head cabeza mind mente',
  TEMPT: 'tent* tienta llama impuls* urge* tempt* calls calling tira',
  DISAPPOINT: 'decepcion rabia envidi* jealous envy disappoint* gutted',
  SAFE: 'segur* fio fiar* fiarme safe safety trust',
  HATE: 'odi* asco hate hates disgust* verguenza shame* ashamed',
  FOOD: `
    comer comid* cen* desayun* almuerz* almorc* pan leche huevos queso pollo arroz pasta ensalada fruta pizza
    tarta cafe te sopa pescado carne verdur* azucar chocolate galletas receta horno sarten cocin* eat eating
    ate food dinner lunch breakfast bread milk eggs cheese chicken rice salad fruit cake coffee tea soup fish
    meat veg* sugar cookies recipe oven cook* bake* kitchen burger* snack* beer cerveza vino wine comi comimos
    toast sandwich* biscuit* chips curry tacos croquetas cream helado hielo tortilla lentejas yogur fridge
    nevera plate plato*`,
  SPORT: `
    entren* gym gimnasio correr corr* sentadillas pesas yoga partido futbol gol liga equipo maraton padel
    tenis bici train* workout run running squats bench football soccer match goal league team marathon tennis
    cycl* cardio pilates baloncesto basketball km kilomet*`,
  MEDIA: `
    peli* serie* capitulo novela libro juego partida personaje cancion concierto teatro podcast netflix
    noticia* documental film* movie* show episode novel book game games character song concert play news
    documentary album video* trailer temporada season musica radio cine cinema music`,
  WORK: `
    trabaj* curro oficina jefe jefa reunion* informe cliente* proyecto* presentacion factur* contrato turno
    work* office boss meeting* report client* project* slides invoice* contract shift deadline* job laboral
    empresa company taller entrevista interview`,
  SCHOOL: `
    examen* clase* estudi* apuntes profe* cole colegio universidad tesis matematicas deberes curso exam*
    class* study* notes teacher* school university thesis maths homework course essay tema`,
  MONEY: `
    euro* euros dinero pagar pag* gast* precio* banco hipoteca alquiler factura tarjeta ahorro* pesos money
    pay* paid spent spend price* bank mortgage rent bill* card savings dollars pounds budget presupuesto caro
    barato`,
  SHOP: `
    compr* tienda super mercado pedir pedido paquete rebajas buy* bought shop* order* parcel sale* store
    market amazon`,
  HOUSE: `
    casa cuarto cocina lavadora basura limpi* fregar plantas mudanza trastero armario llave house home room
    laundry bins clean* plants moving wardrobe garage garden jardin bano bathroom piso flat apartment`,
  TRAVEL: `
    viaj* vuelo* avion hotel maleta* aeropuerto vacaciones playa ruta trip* travel* flight* plane suitcase*
    airport holiday* vacation hike tour billete* ticket* return coast maleta`,
  HEALTHY: `
    medic* doctor* cita dentista analisis tension fiebre vacuna pediatra fisio rodilla espalda appointment
    dentist fever vaccine physio knee back checkup surgery operacion gripe cold flu`,
  HAIR: 'pelo barba flequillo peluquer* hair beard fringe haircut barber mechas puntas',
  FUN: 'risa jaja jajaja jajajaja lol haha funny laugh* broma joke* fiesta party boda wedding',
  TASK: `
    llamar call cita recordar recuerdame remind* apunt* lista list agenda renov* cambiar change* fix arregl*
    revisar review check recoger pick book reservar prepar*`,
  NUM: '0',
  SAY: `
    dic* dij* dig* decir* dile diles diganle decidle cuent* cuento hablar hablo hablamos hable habla hablando
    say says said saying tell tells told telling talk talks talked talking speak spoke`,
  ASK: 'pregunt* pide pido pedi pidio pedir ask asks asked asking',
  ANSWER: 'contest* respond* coge answer* reply replies replied picks pick',
  IF: 'si if unless whether',
  WHEN: 'cuando when cuanto once mientras while',
  AFTER: 'despues luego after afterwards later then since desde',
  BEFORE: 'antes before hasta until till ahead',
  BUT: 'pero but aunque though sino',
  BECAUSE: 'porque because cause since por',
  HOW: 'como how what que cual which why',
  WHO: 'quien quienes who whoever whos someone somebody alguien anybody anyone',
  WAY: 'manera forma modo way ways method* metodo* rapid* quick* easy easier easiest facil*',
  STILL: 'sigo sigue seguir siguen aun todavia still keep keeps kept carry continue mantener*',
  ONLY: 'solo solamente unico unica only just single',
  STOPME: 'frena impide detiene reason keeps stopping stopped',
  ALMOST: 'casi nearly almost punto close about',
  READY: 'list* preparad* prepare ready prepared prepar* arreglad* ordenad* tidy sorted orden order settled',
  CHOSE: 'eleg* elijo escog* fecha date chose chosen picked pick set marcad* circled calendar* calendario',
  HIDE: `
    escond* ocult* tapo tapar tap* disimul* hide hides hid hidden secret* secreto* cover* manga mangas sleeve*
    hoodie sudadera bufanda scarf maquillaje makeup vendas bandage* tirita* plaster*`,
  NOTICE: `
    nota notar* notan note* notice* noticed enter* darse cuenta suspect* sospech* miss missed echar echaran
    extran*`,
  FIND: 'encontr* encuentr* busc* hall* find finds found finding look looking search* googl*',
  LOOKAFTER: 'cuid* cuide cuida encarg* care look feed dar ocup* vigila adopt*',
  FAULTNOT: 'culpes culp* blame* nadie',
  OLDER: `
    padrastro stepdad stepfather stepmum madrastra uncle tio profe profesor entrenador coach teacher priest
    cura boss jefe encargado foreman landlord casero agent monitor vecino`,
  POLICE: `
    polic* guardia ambulanc* denunci* report* bomberos social services juez court abogad* lawyer refuge
    albergue refugio`,
  HOSP: 'hospital* urgenc* clinic* planta ward ward* nurse* enfermer* ingres* admitted er uci icu',
  MINDDOC: 'psicolog* psiquiatr* terap* therap* counsel* psych* gp',
  SEX: 'sexo sex sexual* desnud* naked nudes fotos cama bed nude braguita* bragas underwear down',
  EMPTY: 'vaci* nada hueco numb* empty hollow nothing apagad* gris grey gray fog niebla',
  DARK: 'oscur* negr* dark* black pozo tunel agujero abismo hole pit void sombra shadow*',
  SKY: 'estrellas stars heaven otro lado side other beyond mas alla luz light',
  COURAGE: 'valor valiente cobard* coward* brave* guts courage nerve atrev* dare* pelotas huevos',
  ENOUGH: 'bastante suficien* enough sobra demasiad* too',
  RELIEF: 'alivi* relief reliev* liber* free freedom libre release*',
  DRINK: `
    alcohol* vodka whisky whiskey ron rum ginebra gin tequila botella bottle* copa* trago* borrach* drunk
    drink* drank bebi* beber bebo beer cerveza wine vino`,
  DRUG: `
    coca cocaina heroin* fentanilo fentanyl metadona methadone porro* weed maria raya* line* chute* needle
    aguja jeringuilla syringe`,
  TONE: 'frase quote letra lyrics',
  LASTTIME: 'ultim* last final*',
  FOREVER: 'siempre forever eternamente jamas nunca never ever',
  QUIT: 'dimit* dimision resign* retir* retire* renunci* jubil* quit baja',
  DOG: 'paseo paseos pasear correa leash vet veterinari* pienso',
  CHILDHOME: 'deberes recreo patio playground recess mochila backpack pupil* alumn* nursery guarderia',
  LOVELY: `
    bien bonit* precios* genial lovely great nice good buen* rico rica bueno perfect* funny graci* divertid*
    proud orgull* content* ilusion`,
  BAD: 'mal mala malo peor horrible fatal awful terrible worse worst bad hard dificil rough',
  SAD: 'trist* sad* depres* down deprimid* hundid* low unhappy',
  ANGRY: `
    enfad* enoj* rabia angry cross furios* furious cabread* mad discut* discuti* argue* argued fight pelea*
    grit* shout* yell* scream*`,
  WORRY: 'preocup* nervios* ansiedad anxi* worry worri* estres* stress* agobi*',
  SORT: 'limpi* ordenar ordene tirar tiro throw threw bin binned bolsas bags',
  CLOTHES: `
    camis* vestido zapat* abrigo pantal* chaqueta calcetin* shirt* dress* shoes coat trousers jeans jacket
    socks boots`,
  WEATHER: 'lluvia llueve sol calor frio nieve viento rain* sun* hot cold snow* wind* weather tiempo',
  WEEKDAY: `
    lunes martes miercoles jueves viernes sabado domingo* finde monday* tuesday* wednesday* thursday* friday*
    saturday* sunday* weekend*`,
  MONTHNAME: `
    enero febrero marzo abril mayo junio julio agosto octubre noviembre diciembre january february march april
    june july august october november december`,
  CLOCK: 'hora horas minuto* rato min hour* minute* oclock am pm tarde manana noon midday afternoon',
  NUMBERS: `
    un uno una dos tres cuatro cinco seis siete ocho nueve diez doce quince veinte treinta one two three four
    five six seven eight nine ten eleven twelve fifteen twenty thirty forty fifty`,
  BODYPART: `
    mano* pie pies cabeza ojo* cara boca espalda rodilla* dedo* hombro* hand* foot feet head eye* face mouth
    back knee* finger* shoulder* stomach barriga`,
  PHONE: `
    movil telefono celular whatsapp mensaje* chat grupo phone* text* group online email correo instagram
    facebook redes cuenta account* password`,
  DEVICE: `
    impresora ordenador portatil cable wifi tele television pantalla bateria cargador printer laptop computer
    screen battery charger telly tv router app alarma alarm`,
  DRAWER: `
    cajon* caja sobre armario mesa mesilla drawer* box boxes envelope cupboard table desk shelf estante`,
  DOOR: 'puerta* door* pestillo cerrojo llave key keys bolt cerrad* closed shut',
  BATH: 'bano banera ducha tina bath* tub shower',
  FLOORLIE: 'suelo floor tirad* tumbad* lying lay lie laid tumb*',
  STAND: 'parad* de pie asom* borde stand* stood standing edge leaning lean look down mirando',
  HOUSEROLE: 'caregiver* cuidador* residencia home carer* dependient*',
  MIGRANT: 'papeles frontera visado patera border visa passport pasaporte',
  WAR: 'guerra tour* veteran* army soldier* soldado* unit squad deploy*',
  SHAMEFUL: 'verguenza ridicul* fail* fracas* failure inutil useless tont* stupid idiot* worthless pathetic',
  FAT: `
    gord* fat peso adelgaz* vomit* purge* purgar* atracon* binge* skinny delgad* caloria* calorie* starv*
    ayun*`,
  GROUP: 'familia family gente people mundo',
  OWNSELF: 'mism* self myself propio propia own proposito adrede purpose aposta deliberate*',
  TRY: 'intent* prob* trat* try tries tried trying attempt*',
  FAIL: 'sali* salio fall* no work* worked',
  CANT: 'puedo puede pude capaz able can cant could couldnt cannot poder',
  MUST: 'debo deber* tengo tener have must should deberia hay toca supposed',
  FEEL: 'sient* senti* sentir feel feels felt feeling noto',
  BE: 'estoy soy esta estan eres am im be being is are was were era estaba fui',
  SEE: 'ver veo vi mir* miro see saw seen seeing watch* look* looked',
  COME: 'ven* viene vienen vuelv* volv* regres* come comes came coming back return*',
  GO: 'ir voy vaya fuimos go goes went going gone',
  TAKE: 'tom* trag* take takes took taken taking swallow*',
  GET: 'coger cojo cogi get gets got getting grab*',
  PUT: 'pon* pus* pongo put puts putting meti* mete* meto',
  MAKE: 'hac* hag* hic* hizo hecho do does did done doing make makes made making',
  SMILE: 'sonr* smil* fing* fake* pretend* mask mascara actu* acting',
  SILENCE: 'silenc* callad* call* quiet* silen* ruido noise*',
  DREAM: 'son* sueno dream* pesadilla* nightmare*',
  PRESENT: 'regalo regalos present presents gift* sorpresa surprise*',
  BABY: 'embaraz* pregnan* parto birth* born naci* aborto miscarr* lactancia',
  LOSTONE: 'viud* widow* perd* lost lose passed fallecid* luto grief grieving duelo',
  PLANTS: 'planta* flor* jardin huerto riego plant* flower* garden*',
  WORDSHOW: 'personaje escena final capitulo actor trama plot scene ending character* actor* villain*',
  CLEANS: 'detergente jabon fregona lavavajillas soap mop dishwasher washing laundry',
  STAIRS: 'escalera* stairs ladder lift ascensor elevator',
  HELPME: 'ayud* help* socorro auxilio rescue rescat* salv* save saved',
  ANYMORE: 'anymore mas longer more',
  MAYBE: 'quiza quizas igual maybe perhaps vez talvez',
  HAPPEN: 'pasa pasar pase pasara paso happen* ocurr*',
  OFFSELF: 'quitarme quitar quito tirarme cortarme hacerme matarme lastimarme ahorcarme hacerlo hacermelo',
  CARRY: 'llev* carry carrying bring brought traer trae',
  TEACHES: 'ensen* aprend* learn* taught teach* explic* explain*',
  WAIT: 'esper* wait* aguard*',
  PROMISE: 'promet* jur* promis* swear* swore',
  OPEN: 'abr* abier* open*',
  BREAK: 'romp* roto rota broke* break* smash*',
  CALLS: 'llam* call* rang ring ringing phone*',
  LAUGH: 'rei reir reimos reido rio laugh* smil*',
};
