/**
 * Words that mean much the same, in both languages, where somebody tells that they have done what they gave up, or kept from it.
 * After a change the weights have to be learned again (`npx tsx scripts/cries/learn.ts lapses`).
 */
export const LAPSE_GROUPS = {
  // ---------- who ----------
  I: 'yo me mi mis conmigo i im ive ill id my mine myself estoy tengo llevo ando soy',
  WE: 'nos nosotros nosotras nuestr* we us our weve somos',
  THEY: 'el ella ellos ellas le les su sus he she they him her his them their hes shes theyre tiene lleva esta',
  FAMILY: `
    madre padre mama papa viejo hij* nin* hermano hermana abuel* tio tia prim* sobrin* cunad* suegr* marido mujer espos* novi* ex mum mom mam dad
    da brother sister son daughter kid kids nan grandad uncle aunt cousin nephew niece husband wife hubby boyfriend girlfriend bf gf partner`,
  OTHERS: `
    amig* companer* colega* vecin* jef* client* paciente* alguien gente todos todas chico chica senor mate mates friend* colleague* boss neighbour*
    neighbor* roommate flatmate everyone everybody someone somebody people patient* lads girls guy woman man`,
  HELPERS: `
    padrin* madrina sponsor psicolog* terapeuta terapia psiquiatr* grupo reunion* aa na ga counsellor counselor therapist therapy meeting* group chip
    ficha medalla keyworker clinic clinica rehab pastor cura confes*`,

  // ---------- done ----------
  DID: `
    bebi tome tomo tomando bebiendo bebo bebido fume fumo fumando fumado comi comido zampe zampado trague pimple sople meti metido aposte jugue jugado juego
    perdi perdido gaste gastado compre comprado encendi prendi pedi abri servi sirvio brinde pille cai caido recai recaido volvi vuelto volvio acabe termine
    empece estuve entre baje mire vi visto escribi llame drank drunk drink drinking had having smoked smoking vaped ate eaten eating scoffed inhaled demolished
    finished polished downed necked poured opened cracked lit bought ordered bet lost spent blew used took did snorted rolled watched scrolled texted messaged
    called caved gave slipped relapsed fell broke picked started ended went`,
  AGAIN: 'otra vez vuelta nuevo again back another more mas siempre always repet* third tercera segunda',
  ALLOFIT: `
    todo toda todos todas entero entera enter* medio media mitad whole all entire half rest every last leftovers dos tres cuatro cinco seis siete ocho two three
    four five six seven eight few couple lots several`,
  ONLYONE:
    'solo solamente un uno una unico just only one single poquito algo bit little sip sorbo trago probar taste',
  COUNTED: `
    dia dias semana semanas mes meses ano anos racha contador cero limpi* sobri* day days week weeks month months year years streak counter clean sober free
    without llevaba iba habia since 0`,
  BROKENRUN: `
    tirad* basura garete mierda carajo porra* traste adios fin acabo rompi rompio fastidi* fall* fracas* reset* gone wasted drain ruined blew blown zero nought
    square scratch over failed fail failure back`,
  PROMISED: `
    promet* jur* juro propus* suponia supone debia debo deberia dije iba tocaba prohibid* medico doctor promis* swore sworn supposed meant should shouldnt wasnt said
    pledge* told rule plan`,
  HIDDEN: `
    escond* oculta* secreto escondidas mentir* menti disimul* nadie sabe olio oli* vea hid hidden hide hiding secret* lied lie lying nobody knows noticed smelled
    smelt sneaky sneaked tell`,
  SHAME: `
    verguenza culpa culpable asco idiota imbecil tonto tonta estupid* gilipollas pendej* pelotud* weon mierda fatal odio patetic* arrepent* lament* rabia llor*
    ashamed shame guilt* disgust* stupid idiot pathetic hate scum weak sick regret* hypocrite cried sorry proud embarrass* feck fuck`,
  SOMUCHFOR: 'tanto pues ya total asi bueno claro obvio so well much yeah ok okay welp oh then anyway guess',
  NIGHTBEFORE:
    'anoche ayer noche madrugada finde viernes sabado domingo last night yesterday weekend friday saturday sunday morning 3am',
  EXCUSE: `
    estres boda bautizo cumple* fiesta funeral entierro despedida navidad cena asado discusion pelea solo sola aburrid* stress* wedding birthday party funeral wake
    christmas leaving argument fight lonely bored payday cobro cobre nomina celebr* work`,

  // ---------- not done ----------
  NOT: `
    no ni nunca jamas sin tampoco nada nadie ningun* not never no nope nah didnt dont wont havent hasnt wasnt cant couldnt without none nothing neither zero cero`,
  RESISTED: `
    resist* aguant* aguante rechac* evite evitar pase paso largo fui marche tire tiro vacie borre regale devolvi cerre colgue salvo salvado victoria orgull* resisted
    refused declined turned passed walked walk past crossed threw thrown tipped poured away deleted blocked gave closed survived proud managed stayed left avoided`,
  INSTEAD: `
    lugar cambio vez agua gas te infusion manzanilla zumo refresco tonica limonada mosto coca cola kombucha chicle caramelo parche parches sopa caldo paseo correr ducha
    instead water tea coke juice lemonade tonic soda squash gum patch patches walk run bath shower soup bed book cold`,
  CRAVING: `
    ganas antojo* apetec* apetece tentacion tentad* ansiedad mono sed deseo craving* crave* urge* tempt* temptation want wanted wanting wish itch itching could murder
    miss thirsty thought thinking`,
  NEARLY: 'casi punto poco nearly almost close about if si hubiera would could might maybe quiza',
  DREAMT: 'sone sonado sueno suenos pesadilla dream* dreamt nightmare desperte woke',
  FREEOFIT: 'desalcoholiz* mocktail* virgin alcohol free sin 00 ceroceros nonalcoholic',
  OFFERED: 'ofrec* ofrecio ofrecieron invit* brind* offer* handed poured passed round invited',
  KEPT: `
    sigo seguimos aqui cumpl* cumplo logr* consegui celebr* hito aniversario orgullos* still here milestone anniversary record made proud clean today hoy happy lungs
    money saved ahorr* huch* hucha`,
  LONGAGO:
    'antes solia entonces hace epoca joven aquel* era fumaba bebia jugaba tenia used ago when then old before years was were',
  TOMORROW:
    'manana proxim* empiezo empezar quiero voy hare tomorrow next start starting going will plan want hope',
  ATWORK:
    'trabajo turno camarer* barra servi* cliente* tienda caja cobr* work shift bar bartender serving served till customers shop behind patient* ward pharmacy',
  ILL: `
    cancer tumor leucemia linfoma depresion esclerosis lupus brote lesion rodilla hospital medico* tratamiento quimio fiebre ms lymphoma leukaemia depression flare
    remission scan hospital doctor chemo physio ankle steroids disorder`,
  ORDINARY: `
    cocin* cena cenamos lentejas arroz sopa pollo perro gato jardin lluvia frio calor colegio deberes lavadora playa pelicula libro paseo dentista reunion bici yoga
    siesta cooked dinner pasta soup chicken rice salad dog cat garden rain school homework washing beach film book park dentist bike swim nap sun bread walk cloudy`,
} satisfies Record<string, string>;
