import { NEWS_GROUPS } from './newsGroups';

/**
 * Words that mean much the same, in both languages, where somebody tells how their own body is. After a change the weights have
 * to be learned again (`npx tsx scripts/cries/learn.ts body`).
 */
export const BODY_GROUPS = {
  ...NEWS_GROUPS,
  // ---------- what it has ----------
  FEVER: `
    fiebre febricula febril decimas termometro escalofrio* tirit* sudor* sud* delir* grados fever* feverish temp temperature
    thermometer shiver* chills sweat* sweating burning clammy`,
  THROWUP: `
    vomit* devuel* devolvi* potar poto potando nausea* arcad* gastro* diarrea colitis bano vater inodoro cubo palangana puk* retch*
    sick nauseous barf* threw throwing bucket loo toilet bathroom runs diarrh* tummy bug norovirus poisoning intoxic* guts tripa*
    barriga panza`,
  INFECTED: `
    infecc* infect* bacteria* virus virica* placas pus absceso* abscess anginas amigdal* otitis sinusitis bronquitis pulmonia cistitis
    pielonefritis orina covid gripazo gripe influenza mono varicela culebrilla herpes zoster paperas dengue malaria chikungunya zika
    tonsil* strep bronchitis pneumonia uti kidney cystitis urine flu chickenpox shingles mumps cellulitis celulitis sepsis`,
  DIZZY: `
    mare* vertig* desmay* sincope nubl* tambale* vista negro flojo floja debil debilidad hipo hipoglucemia dizzy dizz* giddy vertigo
    faint* lighthead* woozy spinning spins wobbl* weak weakness blacked passed hypo collaps*`,
  HEARTLUNGS: `
    pecho corazon palpitac* taquicardia arritmia fibrilacion* tension presion ahog* falta aire respir* asma inhalador ventolin pitos
    oxigeno chest heart palpit* racing afib arrhythmia pressure breath* breathless wheez* asthma inhaler oxygen`,
  STUCK: `
    bloque* engancha* pinzad* contractur* lumbago ciatic* hernia disco torticolis rigid* tieso tiesa locked stuck spasm* seized
    sciatica slipped herniat* disc stiff trapped nerve`,
  SPRAIN: `
    esguince* torc* torci* dislo* luxa* ligament* menisc* cruzado tendon* desgarr* rotura fisura* fractur* escayol* yeso ferula cabestrillo
    muletas bota collarin vendaj* venda* coj* cojeando hincha* morado sprain* twist* dislocat* ligament* menisc* acl tendon* torn tore
    tear fractur* cast plaster splint sling crutch* boot brace bandag* limp* hobbl* swollen swelling bruised stitches stitched`,
  // ---------- what is done about it ----------
  OPERATED: `
    operad* operaron operan operacion intervencion quirofano anestesia postoperatorio cicatriz* grapas drenaje* drenes puntos sonda legrado
    cesarea endoscop* colonoscop* laparoscop* implante* protesis cateter* surgery op postop surgical anaesthetic anesthesia incision staples
    drain* catheter* keyhole laparoscop* csection section ectomy* replacement implant* scar theatre laser biopsy scope`,
  TREATED: `
    quimio* chemo* radio* dialisis dialysis infusion* infusion inmunoterapia immunotherapy ciclo* cycle* sesion session round port reservorio
    transfus* plaquetas defensas neutro* platelets counts trasplant* transplant* suero drip`,
  MEDICINE: `
    antibiotic* amoxi* augmentine paracetamol ibuprofeno nolotil tramadol corticoid* cortisona prednis* pastilla* pastillero dosis inyec*
    pinch* heparina insulina antiinflamatori* calmante* tablets pills meds medication dose dosage painkiller* codeine ibuprofen paracetamol
    tylenol steroids inject* jab* shots blood thinners insulin morphine prescription receta`,
  REST: `
    reposo cama sofa tumbad* acostad* baja encamad* descans* recuper* convalec* levant* bed bedrest sofa couch resting rest recover* recup*
    lying laid flat signed sicknote housebound feet up`,
  NOTALLOWED: `
    prohibid* evitar esfuerzos peso cargar coger conducir doctor orders ordenes allowed avoid lifting lift heavy drive driving supposed
    strict estricto nada`,
  FLARE: `
    brote* crisis recaida recaidas reuma* artritis artrosis lupus crohn colitis fibro* esclerosis em ms endometriosis flare* flaring arthritis
    rheumat* fibromyalg* relaps* attack ataque episodio episode convulsion* seizure* epilep* migran* migrain* jaqueca aura`,
  DRAINED: `
    agotad* exhaust* hecha hecho polvo trapo reventad* fundid* fatiga* wiped wrecked knackered fatigue* shattered drained energy energia
    fuerzas cuerpo body`,
  // ---------- a child on its way, or just here ----------
  EXPECTING: `
    embaraz* encinta gesta* semanas trimestre ecografia patad* barrig* prena* matrona ginecolog* predictor cuenta pregnan* preggo expecting
    weeks trimester bump kick* midwife due antenatal scan test lines rayas positivo positive gender`,
  BIRTH: `
    parto parir pari parido luz cesarea contraccion* dilat* epidural puerperio cuarentena loquios placenta aguas nacio nacid* birth labour
    labor contraction* dilated epidural postpartum newborn waters born delivered pushing placenta section`,
  NURSING: `
    pecho teta tetas toma tomas lactan* mamar amamant* leche sacaleches pezon* mastitis subida breastfe* nursing nurse latch* feed feeds
    feeding pump* milk letdown nipple* cluster engorged boob boobs`,
  FERTILITY: `
    fiv ivf icsi iui embrion* embryo* transfer* puncion ovocito* ovulos foliculo* betaespera beta estimulacion hormonas retriev* follic* eggs
    stims trigger clomid progesterona progesterone inseminacion tww`,
  LOSTCHILD:
    'aborto abort* perdida sangrado* mancha* misoprostol legrado ectopic* miscarr* bleed* spotting heartbeat latido abortion',
  // ---------- eating ----------
  EATNOT: `
    comer comido comida como ayun* saltar salt* estomago vacio hambre calori* kcal gramos bascula atracon* ate eat eaten eating food meal meals
    skip* starv* empty hunger hungry calor* cals scale binge* binged fasted restrict*`,
  PURGE:
    'vomit* purg* laxante* diuretic* dedos garganta provoc* escondid* purge* laxative* fingers throat toilet made secret hid hiding',
  BODYSHAME:
    'gord* delgad* flac* hueso* espejo culpa control asco thin skinny fat bones mirror guilt* control disgust* clavic* collarbone*',
  EATCARE:
    'tca anorexi* bulimi* nutricionista unidad dia recaida ed edu relapse* clinic inpatient recovery mealplan',
  // ---------- whose, and when ----------
  MY: 'me mi mis estoy tengo llevo sigo voy i im ive my myself',
  THEIRS: 'su sus le tiene esta lleva sigue his her their has hes shes he she they',
  LONGAGO:
    'anos year years ago hace entonces aquel aquella antes back when pequeno pequena kid used solia child 0',
  OVER: 'ya curad* recuperad* superad* pasad* fuera quitad* over healed better gone cleared recovered finally off behind remission normal vuelta',
  // ---------- names of what ails somebody ----------
  ILLNESS: `
    apendicit* peritonit* vesicula calculos piedra* colico* ulcera* hernia* gastroenterit* gastrit* reflujo diverticul* pancreatit* hepatit*
    neumon* bronquit* pleuresi* pleurit* tosferina laringit* faringit* sinusit* amigdalit* placas otitis conjuntivit* orzuelo flemon*
    escarlatina sarampion rubeola varicela paperas mononucleosis dengue malaria zika chikun* brucelosis tetanos sarna tina impetigo hongos
    candidiasis salmonel* parasitos lombrices herpes zoster culebrilla urticaria eccema eczema dermatit* psoriasis almorranas hemorroid*
    varices trombo* flebitis anemi* tiroid* diabet* gota artrit* reum* fascit* tendinit* bursitis lumbago lumbalgia ciatic* contractura*
    vertigo* laberintit* cefalea* jaqueca* migran* bell ictus infarto pericardit* fibrilac* arritmia* asma alergi* anafil* insolacion
    appendicit* gallstone* gallbladder stone* ulcer* gastroenterit* reflux diverticul* pneumonia pleurisy bronchitis whooping laryngit*
    pharyngit* sinusit* tonsil* conjunctivit* pinkeye stye abscess* scarlet measles mumps chickenpox chicken glandular mono malaria lyme
    tetanus scabies ringworm impetigo thrush salmonella parasite* worms shingles hives eczema psoriasis piles haemorrhoid* hemorrhoid* varicose
    clot* dvt anaemi* anemi* thyroid diabet* gout arthrit* rheumat* plantar tendonit* bursitis sciatica vertigo labyrinth* migraine* cluster
    bells tia pericardit* fibrillation asthma allerg* anaphyla* sunstroke heatstroke slapped norovirus covid flu bug virus gastro uti cystitis
    kidney endo endometrio* crohn* colitis celulit* cellulit* infeccion infection infected`,
  INJURED: `
    esguince* torci torcid* retorc* rompi rompio roto rota fractur* fisur* disloc* luxe luxo luxacion desgarr* corte cortado queme quemad* quemadura*
    ampolla* escald* golpee aplaste pille clave clavad* pinche puntos grapas sutur* chichon moraton* hinchad* inflamad* morad* chasquido
    crujio reventad* mordio mordedura arano aranazo picadura pico picado sprain* twisted rolled broke broken fractur* cracked dislocat* popped
    tore torn ruptur* pulled strained burnt burned burn scald* blister* cut sliced gash* stitch* staples bruis* swollen swelled bitten bite stung
    sting kicked crushed trapped snapped concuss* whiplash splinter grazed`,
  FEELSBAD: `
    duele duelen dolia dolor* arde arden ardor pica pican picor late pincha escuece quema aprieta tirito tiritando tiritona temblando tiemblo sudando
    sudo toso tosi tosiendo vomite vomito vomitando devolvi estornudo mocos moqueo goteo babeo sangro sangrando meo ahogo mareo maree desmaye
    desplome desplomado cai caigo cojeo retengo aguanto trago tragar hurts hurting aches aching achy sore throbbing pounding burning burns itch* stings
    stinging shivering shaking sweating coughing coughed cough wheez* sneez* snotty dripping bleeding bled throwing vomiting puked puking spewed
    retching fainted collapsed dizzy woozy limping swallow breathe breathless killing agony feverish crook rough poorly dribbling numb tingling`,
  PARTS: `
    muela* molar* diente* encia* paladar lengua labio* parpado* ceja* cornea timpano oreja* nuca sien mandibula clavicula esternon axila* sobaco*
    ingle nalga* gemelo* pantorrilla* espinilla* canilla* talon* empeine menisco rotula* manguito biceps triceps tendon* una unas dedito menique
    pulgar juanete* pezon* guata panza tripa* barriga vejiga bazo tiroides ovario* testiculo* tooth molars gum gums tongue lip lips eyelid* eyebrow*
    eardrum* jaw collarbone armpit* groin bum buttock* calf calves shin* heel* instep meniscus kneecap* rotator hamstring* quad quads toe toes
    toenail* fingertip* thumb* pinky knuckle* bunion* nipple* belly tummy guts bladder spleen thyroid ovary testicle*`,
  REMEDY: `
    tirita* curita* vend* gasa* hielo bolsa caliente faja collarin ferula muletas baston nolotil ibuprofeno paracetamol omeprazol pomada gotas
    jarabe supositorio suero balde cubo plaster* bandage* ice icepack peas bottle splint brace crutch* sling lemsip nurofen calpol ibuprofen
    codeine drops ointment gauze dressing cannula bucket bowl flannel`,
  LAIDLOW: `
    maluc* maluquera pachuch* chung* empach* tiritona escalofrios lesion* lastim* clavad* trabad* tiron pinchazo* ko malit* enferm* contagi* recaida
    whiplash chills chunder* shits squits lurgy manky crook poorly ill stubbed knackered bunged gammy dodgy wound* caught trapped rashes rash`,
  // ---------- who is tired is not ill ----------
  TIRED: `
    cansad* cansancio sueno ojeras bostez* madrug* trasnoch* desvelad* insomnio siesta* dormi dormido dormida duermo dormimos despertador cafe*
    zombi* zombie* molid* rendid* muert* fundid* reventad* pestana* parpados tired sleepy knackered shattered exhausted yawn* nap naps napped
    awake asleep insomnia eyebags alarm alarms coffee* caffeine zombie* zonked drowsy dozed dozing snooz* bedtime lie jet lag jetlag`,
  NIGHTBABY: `
    bebe* toma tomas biberon* panal* cuna llora lloro llanto chupete dientes colico* nana peque* gemel* teta monitor baby babys feed feeds feeding
    bottle* nappy nappies diaper* cot crib teething cried crying screamed pacifier dummy toddler twins monitor wakeup regression swaddle`,
  STUDIES: `
    examen* apuntes temario oposicion* parcial* finales biblio biblioteca tesis selectividad mir estudi* repas* tfg entrega exam* revision revis* cramm*
    essay* dissertation thesis deadline library finals notes study* mock mocks uni coursework`,
  THEIRSICK: `
    senor senora senorita don dona viejit* abuelit* ancian* caballero chaval muchacho chamac* madre hijo hija niet* perr* gat* cachorr* mr mrs ms miss
    lady gentleman bloke fella lad lass man woman boy girl kid couple family husband wife owner horse mare cow ewe calf lamb dog cat puppy kitten budgie
    rabbit spaniel labrador tabby`,
  // ---------- who treats others ----------
  ATWORK: `
    turno* guardia* urgencias uci planta consulta consultorio ambulancia quirofano geriatrico residencia paciente* residente* auxiliar
    enfermer* celador* paramedic* farmacia aula clase alumn* cole guarde shift* nights ward ae er icu bay bed ambulance theatre patient*
    resident* nurse* carer* vet vets surgery clinic practice pharmacy unit placement classroom pupils school nursery client*`,
  MANY: `
    dos tres cuatro cinco seis siete ocho nueve diez doce veinte varios varias muchos muchas llen* petad* medio media tod* brote* two three
    four five six seven eight nine ten twelve twenty several many lots half full packed wall outbreak everyone another`,
  FIGURE:
    'risa amor miedo verguenza trabajo aburrimiento broma literal laughing love work boredom joke literally lol jaja* vibes',
} as const;
