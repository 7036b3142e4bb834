import { rememberText } from '#/core/remember';
import { fold, wordsOf } from '#/core/text';
import { speller } from './spelling';
import { SPELT, SPELT_MEDICINES } from './spelt';

// Medicines that limit what somebody may do. Each word is the beginning of a name, as doctors and boxes write it in either
// language: "glimepirid" finds "Glimepirida 2 mg" and "Glimepiride". Names of two words stand here as one. A dot ends a name
// that also begins, or is, an everyday word. New medicines of a kind mostly end alike, "[a-z]{2,6}gliptin".

/** Medicines from which the same follows. */
export type Kind = {
  /** What stands on the box. */
  names: string;
  /** What people call them, as a pattern: "pastilla del corazón". */
  called?: string;
};

const kinds: Kind[] = [];

function names(list: string, called?: string): Kind {
  const kind = { names: list, called };
  kinds.push(kind);
  return kind;
}

const listOf = (text: string): string[] => text.trim().split(/\s+/);
const isPlain = (name: string): boolean => /^[a-z]+$/.test(name);

type Index = {
  begin: Map<string, Kind[]>;
  patterns: [names: RegExp | null, called: RegExp | null, kind: Kind][];
};
let index: Index | null = null;

/** Put together when first asked for, not when the app starts. */
function indexOfKinds(): Index {
  if (index) return index;
  const begin = new Map<string, Kind[]>();
  const patterns = kinds.map((kind): Index['patterns'][number] => {
    const all = listOf(kind.names);
    for (const name of all.filter(isPlain)) begin.set(name, [...(begin.get(name) ?? []), kind]);
    const others = all.filter((name) => !isPlain(name)).map((name) => name.replace(/\.$/, '(?![a-z])'));
    return [
      others.length ? new RegExp(`^(${others.join('|')})`) : null,
      kind.called ? new RegExp(`^${kind.called}`) : null,
      kind,
    ];
  });
  index = { begin, patterns };
  return index;
}

/** The kinds that are named, also in two words: "Novo Rapid". */
function kindsIn(words: readonly string[], asCalled: boolean): Set<Kind> {
  const { begin, patterns } = indexOfKinds();
  const found = new Set<Kind>();
  words.forEach((word, at) => {
    const rest = words.slice(at, at + MOST_WORDS).join('');
    for (let length = 3; length <= Math.min(rest.length, LONGEST_NAME); length++)
      for (const kind of begin.get(rest.slice(0, length)) ?? []) found.add(kind);
    for (const [names, called, kind] of patterns)
      if (names?.test(word) || names?.test(rest) || (asCalled && called?.test(rest))) found.add(kind);
  });
  return found;
}
const MOST_WORDS = 5;
const LONGEST_NAME = 24;

/** What is put on the skin, or into eyes and nose, hardly reaches the rest of the body. */
const OUTSIDE =
  /\b(cremas?|creams?|pomadas?|ointments?|unguentos?|(emul)?gel|colirios?|oftalm\w+|ophthalm\w+|otic[oa]s?|(eye|ear) ?drops|gotas para (los )?(ojos|oidos)|champu|shampoo|locion|lotion|vaginal)\b/;

/** A name as it is spelt: "warfrin" is "warfarin". */
const spelt = speller(() => listOf(`${SPELT_MEDICINES}${SPELT}`), { isBeginning: true });
/** Only where no name is known by itself: the pen "SoloStar" is no misspelt pill. */
const readNames = (words: readonly string[]): readonly string[] =>
  words.some((word) => isName(word)) ? words : words.map((word) => (isPlain(word) && spelt(word)) || word);

const kindsOf = rememberText((medicine: string): ReadonlySet<Kind> => {
  if (OUTSIDE.test(fold(medicine))) return new Set();
  const words = wordsOf(medicine);
  return new Set([...kindsIn(words, true), ...kindsIn(readNames(words), true)]);
});

/** Whether a medicine is of this kind. */
export const isAnyOf =
  (kind: Kind) =>
  (medicine: unknown): boolean =>
    kindsOf(String(medicine ?? '')).has(kind);

/** What medicines are named among words about something else: "Diabetes, con Lantus". */
export const kindsNamedIn = rememberText(
  (words: string): ReadonlySet<Kind> => kindsIn(wordsOf(words), false),
);

/** These lower the blood sugar whatever is eaten: who takes one and fasts may faint. */
export const INSULINS = names(
  `
  glargin detemir degludec aspart(?!a) lispro glulisin abasaglar actrapid admelog apidra awiqli basaglar fiasp
  humalog humulin insulatard insuman lantus levemir lyumjev mixtard novolin novolog novomix novorapid rezvoglar
  ryzodeg semglee soliqua suliqua toujeo tresiba xultophy icodec efsitora nph. afrezza myxredlin optisulin insulex
  insugen densulin betalin protaphan hypurin velosulin monotard ultratard trurapi kirsty merilog lusduna ozulim
  basalin glaritus bonglixan galactus wosulin gensulin merioneb inpremzia
`,
  '(insulin|basal)',
);

/** So do these pills: sulfonylureas and glinides. */
export const SUGAR_PILLS = names(
  `
  sulfonylurea sulfonilurea glibenclamid glyburid gliburid gliclazid glimepirid glipizid glisentid amaryl(?!l)
  daonil diabeta diamicron duetact euglucon glucotrol glucovance glynase micronase minodiab norglicem roname
  tandemact repaglinid nateglinid enyglid novonorm prandin prandimet starlix staglid gliquidon glurenor tolbutamid
  chlorpropamid clorpropamid tolazamid orinase diabinese tolinase pluriglim bieuglucon glimetal mellitron norboral
  glucoven gardoton glemaz islopir glidanil nazdol zicron laaglyda edicil bilxona vitile dacadis mitiglinid
  glimepirya glupropan avaglim avandaryl metaglip bidizalon
`,
);

/** They work on the sugar of one meal. Taken hours after it, they lower it too far. */
export const WITH_A_MEAL = names(
  `
  aspart(?!a) lispro glulisin actrapid admelog apidra fiasp humalog(?!mix) lyumjev novolog(?!mix) novorapid
  repaglinid nateglinid enyglid novonorm prandin starlix staglid
`,
  '(insulina(deaccion)?(ultrar)?rapida|(fast|rapid|quick|short)(acting)?insulin|insulin(fast|rapid|quick|short))',
);

/** Taken once a week. A dose that was forgotten for more than two days is left out. */
export const METHOTREXATE = names(
  `
  metotrexat methotrexat metoject nordimet bertanel imeth otrexup rasuvo trexall xatmep
`,
);

/**
 * Contraceptive pills with two hormones. Many are taken for 21 days, then not for seven; one that was forgotten is made up
 * for at once.
 */
export const COMBINED_PILLS = names(
  `
  anticoncept contracept birthcontrol etinilestradiol ethinylestradiol ethinyloestradiol ailyn alesse anaomi
  balianca belara brevinor cilest cilique cryselle daylette desogen diane donabel dretin drosianelle drospil drosure
  edelsin eloine femexin femodene femodette gedarel gracial gynera gynovin harmonet junel levesia levest levobel
  levora linelle liofora loestrin loette logynon lucette marvelon meliane melodene mercilon microdiol microgestin
  microgynon millinette minesse miranova neogynona nordette norimin ocella ovoplex ovranette ovysmen qlaira
  rigevidon sibilla sprintec suavuret triagynon tricyclen trigynon yasmin yaz yiznell zoely
`,
);

/** Contraceptive pills that no longer protect when they are taken three hours late. */
export const MINIPILLS = names(
  `
  norethindrone norethisteron noretisteron micronor noriday camila errin jolivette jencycla deblitane incassia
  norgeston opill.
`,
);

/** Those of one hormone that allow half a day. */
export const LATER_MINIPILLS = names(
  `
  desogestrel cerazet cerelle azalia aizea zelleta desirett desomono feanolla lovima nacrez slinda slynd
`,
  'minipill',
);

/**
 * For a body that keeps too much water, mostly because of a weak heart or ill kidneys: how much to drink, the doctor
 * says.
 */
export const WATER_PILLS = names(
  `
  furosemid frusemid torasemid torsemid bumetanid lasix seguril salidur sutril dutor isodiur tadegan demadex soaanz
  bumex burinex fordiuran sacubitril entresto diureticos. etacrin ethacryn edecrin metolazon zaroxolyn xaqua
  furoscix frumil lasilacton coamilofrus piretanid perbilen errolon diurmessel tolvaptan samsca
`,
  '(diuretico|diureticpill|water(pill|tablet)|paraorinar)',
);

/** Vitamins for who carries a child, or hopes to. */
export const PRENATALS = names(
  `
  natalben femibion gestagyn seidibion ogestan elevit pregnacare pregnavit cariban diclegis bonjesta xonvea
  diclectin yodocefol iodocefol prenavit natele. exeltisembarazo
`,
  '(prenatal|embarazo|pregnancy|gestacion)',
);

/** Only taken by whose heart is ill: it fails, beats out of time, or hurts. */
export const HEART_PILLS = names(
  `
  sacubitril entresto neparvis vericiguat verquvo ivabradin procoralan corlanor corlentor digoxin lanoxin amiodaron
  trangorex pacerone flecainid apocard propafenon rytmonorm dronedaron multaq ranolazin ranexa nitroglycerin
  nitroglicerin nitrostat cafinitrin vernies nitroderm nitrodur isosorbid lanicor digitoxin mavacamten camzyos
  tafamidis vyndaqel vyndamax acoramidis disopyramid disopiramid norpace dicorynan rythmodan mexiletin quinidin
  dofetilid tikosyn tambocor rythmol rytmol arythmol cordaron ritmocardyl atlansil braxan isordil imdur. ismo.
  monoket elantan uniket coronur nitroplast nitrolingual solinitrin suscard nitrospray gtnspray glyceryltrinitrat
  gtn. nicorandil ikorel dancor. trimetazidin vastarel idaptan bosentan ambrisentan macitentan opsumit tracleer
  volibris letairis riociguat adempas selexipag uptravi omecamtiv instenon sotalol sotapor betapace sotacor
`,
  '((del|parael)corazon(?!sano)|heart(pill|tablet|med|failure))',
);

/** Against osteoporosis: with these bones every kilo less costs more of them. */
export const BONE_MEDICINES = names(
  `
  alendron risedron ibandron zoledron denosumab raloxifen teriparatid romosozumab aclasta actonel boniva bonviva
  evenity evista forsteo forteo fosamax fosavance prolia reclast abaloparatid tymlos eladynos ranelat protelos
  osseor calcitonin miacalc etidron didronel binosto atelvia adrovance bondronat bondenza jubbonti ospomyv stoboclo
  bazedoxifen conbriza optruma bonesyn terrosa movymia sondelbay livogiva fosval marvil. ostex. osteofos
`,
);

/** Taken for months, they make the bones thin. */
export const STEROIDS = names(
  `
  prednison prednisolon metilpredni methylpredni deflazacort dacortin urbason corticoid corticosteroid steroids.
  steroid. cortison triamcinolon dexametason dexamethason fortecortin decadron dexacort medrol medron. solumedrol solumoderin
  depomedrol cortancyl prezolon meticorten deltacort deltison deltason zamene dezacor calcort emflaza estilson
  pulmison rayos. millipred orapred betnesol celeston
`,
);

/** Against clots: after a fall with one of them, somebody can bleed inside. */
export const BLOOD_THINNERS = names(
  `
  anticoagul acenocumarol acenocoumarol warfarin apixaban rivaroxaban dabigatran edoxaban enoxaparin bemiparin
  tinzaparin fondaparinux heparin aldocumar arixtra clexane coumadin eliquis hibor innohep lixiana lovenox pradaxa
  savaysa sintrom xarelto xeralto [a-z]{2,6}xaban bloodthinn thinner. nadroparin dalteparin fragmin fraxiparin fraxodi ivor.
  inhixa enoxa hepaxan becat. arovi. ledraxen crusia ghemaxan marevan jantoven dindevan phenindion fenprocumon
  phenprocoumon marcoumar argatroban dabigatr azecar. warfant cumadin acenoc
`,
);

/** Against high blood pressure, by way of the kidneys. A child that is carried needs its own. */
export const ON_RENIN = names(
  `
  benazepril captopril enalapril fosinopril imidapril lisinopril perindopril quinapril ramipril trandolapril
  zofenopril azilsartan candesartan eprosartan irbesartan losartan olmesartan telmisartan valsartan aliskiren altace
  aprovel atacand(?!o) avapro benicar(?!l) coversyl cozaar diovan exforge hyzaar micardis olmetec prinivil renitec
  tritace twynsta vasotec zestril [a-z]{3,8}sartan [a-z]{2,6}lapril [a-z]{2,6}nopril moexipril cilazapril delapril
  spirapril accupril accuretic accuprin acuitel aceon. capoten cesplon glioten lotrial baypril crinoren naprilen
  dabonal lotensin cibacen monopril univasc mavik. gopten odrik tarka. triapin acovil carasel preterax bipreterax
  coversam viacoram triplixam zestoretic tensikey doneka secubar losacor paxon. fortzaar pritor. tolucombi actelsar
  amias. blopress parapres avalid coaprovel karvea karvezid ixia. openvas sevikar azor. tribenzor edarbi ipreziv
  teveten codiovan dafiro copalia kalpress miten. tareg. nisis. provas. nitten. tekturna rasilez lotrel. lortaan
`,
);

/**
 * Against high blood pressure. Who takes one had better not hold their breath for long, nor fast without their doctor's word:
 * without food and water the pressure falls too far.
 */
export const PRESSURE_PILLS = names(
  `
  ${ON_RENIN.names}
  antihipertensiv antihypertensiv amlodipin felodipin lercanidipin manidipin nifedipin nitrendipin diltiazem verapamil
  hidroclorotiazid hydrochlorothiazid hctz clortalidon chlorthalidon chlortalidon indapamid bendroflumethiazid
  espironolacton spironolacton eplerenon doxazosin moxonidin metildop methyldop hidralazin hydralazin adalat carduran
  cardura norvasc? zanidip [a-z]{3,6}dipin[aeo]? astudal istin. amlostin katerzia plendil perfudal sular. syscor
  procardia coracten adipin tensipin cardizem tiazac. cartia dinisor masdil tildiem adizem dilzem slozem securon
  isoptin manidon. calan. verelan lerzam lercadip artedil motens lacipil lacimen baypress cardene. clonidin catapres
  tenex. apresolin microzid dyreni esidrix prazosin minipress terazosin hytrin. aldomet higroton hygroton esidrex
  natrilix tertensif aldactone triamteren dyazid maxzid amilorid ameride moduretic loniten nebivolol tenoretic caduet
`,
  '(bloodpressure|presionarterial|(dela|parala)presion|tension(?!muscular|ocular|cervical|headache))',
);

/** They slow the heart down: its beats no longer tell how hard an exercise is, nor how a night was. */
export const BETA_BLOCKERS = names(
  `
  betablo acebutolol atenolol betaxolol bisoprolol carvedilol celiprolol labetalol metoprolol nadolol nebivolol
  propranolol sotalol bystolic cardicor concor(?!d) coreg emconcor euradal inderal lobivon lopressor sumial tenormin
  toprol trandate [a-z]{2,8}olol. [a-z]{2,6}dilol dilatrend coropres kredex eucardic normoten nebilet nebilox
  silostar temerit hypoloc byvalson ziac. zebeta congescor monocor. betaloc beloken lopresor seloken selozok
  kapspargo kerlone corgard solgol blokium tenoretic neatenol hemangeol bedranol betapace sotacor sotapor sectral
  brevibloc normodyn cardem. visken corbis. lostaprolol
`,
);

/**
 * For diabetes, the heart or the kidneys. Whoever fasts or eats hardly any carbohydrate with them can get sour blood, also at
 * an ordinary blood sugar. By themselves they don't lower it too far.
 */
export const GLIFLOZINS = names(
  `
  [a-z]*gliflozin sglt-?2 isglt-?2 ebymect edistride farxiga forxiga glyxambi inpefa invokamet invokana jardiance
  qtern segluromet steglatro steglujan synjardy trijardy vokanamet xigduo
`,
);

/** For diabetes. It doesn't lower the sugar too far by itself, but a long fast is for the doctor to allow. */
export const METFORMINS = names(
  `
  metformin competact dianben efficib eucreas fortamet glucophage glumetza glucovance icandra janumet jentadueto
  kombiglyze komboglyze ristfor synjardy velmetia vipdomet vokanamet xigduo zomarist [a-z]{2,6}gliptin
  [a-z]{2,6}glitazon glafornil predial. dabex dimefor metmorfin ficonax islotin dbi. medobis diaformin glucaminol riomet
  sukkarto bolamyn meijumet glucient metabet diagemet metforal actos. actoplus avandia avandamet januvia xelevia
  tesavel galvus jalra. xiliarx onglyza trajenta tradjenta vipidia nesina incresync kazano oseni. acarbos glucobay
  precose glumida miglitol glyset diastabol glustin
`,
  '((del|parael)azucar|(dela|parala)diabetes|(diabetes|sugar)(pill|tablet|med))',
);

/** They take away hunger, and the stomach stays full for long: a long fast is for the doctor to allow. */
export const GLUTIDES = names(
  `
  [a-z]{2,6}glutid [a-z]{3,7}enatid exenatid lixisenatid tirzepatid retatrutid orforglipron glp-?1 ozempic wegovy
  rybelsus victoza saxenda trulicity mounjaro zepbound byetta bydureon lyxumia adlyxin tanzeum eperzan nevolat
  poviztra dutide obetid symlin pramlintid
`,
);

/** Against clots, by the blood’s platelets. Aspirin alone doesn’t count. */
export const ANTIPLATELETS = names(
  `
  clopidogrel plavix iscover duoplavin grepid prasugrel efient effient ticagrelor brilique brilinta possia
  ticlopidin tiklid vorapaxar zontivity cilostazol pletal ekistol dipiridamol dipyridamol persantin asasantin
  aggrenox triflusal disgren troken. nabratin antiplaq antiagregant antiplatelet
`,
);

/** Who fasts, or loses water, has too much of it in the blood. */
export const LITHIUM = names(
  `
  lithium(?!batter|iron|bater) litio. carbonatodelitio plenur priadel camcolit liskonum lithobid eskalith carbolit
  carbolith litheum ceglution theralit lithonat
`,
);

/** In place of a hormone without which nobody bears a fast, and against a sugar that falls too far. */
export const LIFE_SAVERS = names(
  `
  fludrocortison florinef astonin hidroaltesona cortef plenadren alkindi efmody hidrocortisona[0-9]+mg
  hydrocortisone[0-9]+mg hydrocortisonetab diazoxid proglycem glucagon glucagen baqsimi gvoke ogluo zegalogue
`,
);

/** Against seizures. A short night or an empty stomach can bring one. */
export const SEIZURE_MEDICINES = names(
  `
  levetiracetam keppra brivaracetam briviact brivact fenitoin phenytoin epanutin dilantin sinergina lacosamid vimpat
  perampanel fycompa eslicarbazepin zebinix aptiom oxcarbazepin trileptal carbamazepin tegretol valproat valproic
  depakin depakot divalpro epilim epival episenta convulex lamotrigin lamictal labileno crisomet etosuximid ethosuximid
  zarontin vigabatrin sabril. clobazam noiafren frisium onfi. cenobamat ontozry xcopri rufinamid inovelon banzel
  stiripentol diacomit fenobarbital phenobarbital luminal. primidon mysoline zonisamid zonegran tiagabin gabitril
  felbamat epidiolex epidyolex buccolam buccalmidazolam antiepilept anticonvuls atemperator
`,
  '((de|para)laepilepsia|(for)?(epilepsy|seizure)(pill|tablet|med))',
);

/** Against gout: a fast brings on an attack. */
export const GOUT_MEDICINES = names(
  `
  alopurinol allopurinol aluprol aloprim zyloric zyloprim febuxostat adenuric uloric colchicin colchimax colcrys
  mitigare probenecid benzbromaron urinorm krystexxa pegloticas lesinurad
`,
  '((de|para)lagota(?!s)|(for)?gout)',
);

/** For an ill liver or gut, or stones of the gall. */
export const LIVER_AND_GUT = names(
  `
  ursodeox ursodesox ursodiol ursochol ursobilan ursofalk ocaliva obetichol rezdiffra resmetirom epclusa harvoni
  sovaldi maviret mavyret zepatier sofosbuvir entecavir baraclud rifaximin xifaxan zaxine spiraxin mesalazin
  mesalamin pentasa claversal salofalk asacol lialda octasa mezavant vedolizumab entyvio creon. kreon. pancreatin
`,
);

/** For ill kidneys, mostly in dialysis. */
export const KIDNEY_MEDICINES = names(
  `
  sevelamer renvela renagel lantano lanthanum fosrenol cinacalcet mimpara sensipar etelcalcetid parsabiv finerenon
  kerendia ketosteril roxadustat evrenzo velphoro phosphatebind quelantedelfosforo captordelfosforo patiromer
  veltassa lokelma resincalcio resinsodio nephrovit nephplex renavit darbepoetin aranesp mircera
`,
  '((de|para)(el|los)rin(on|ones)|(for(my)?)?kidney(pill|tablet|med))',
);

/** For lungs that bear no strain. */
export const LUNG_MEDICINES = names(
  `
  spiriva tiotropi trelegy trimbow breztri anoro. ultibro ulunar xoterna duaklir brimica laventair stiolto spiolto
  yanimo incruse rolufta eklira bretaris seebri enurev tovanor braltus roflumilast daxas. daliresp nintedanib ofev.
  pirfenidon esbriet ohtuvayre
`,
);

/** Against cancer, by hormones or at a certain point. Some have other uses, too. */
export const CANCER_MEDICINES = names(
  `
  tamoxifen nolvadex soltamox letrozol femara anastrozol arimidex exemestan aromasi fulvestrant faslodex
  [a-z]{3,7}ciclib ibrance kisqali verzenio (?!tofac|baric|upada|filgo|abroc|delgo|ritle|povor)[a-z]{2,7}tinib
  gleevec glivec tasigna sprycel tagrisso iressa tarceva nexavar sutent. votrient lenvima cabometyx inlyta imbruvica
  calquence brukinsa jakavi jakafi [a-z]{3,5}parib lynparza zejula abirateron zytiga enzalutamid xtandi apalutamid
  erleada darolutamid nubeqa bicalutamid casodex leuprorelin leuprolid lupron eligard prostap decapeptyl triptorelin
  goserelin zoladex degarelix firmagon trastuzumab herceptin kadcyla enhertu pertuzumab perjeta phesgo pembrolizumab
  keytruda nivolumab opdivo ipilimumab yervoy atezolizumab tecentriq durvalumab imfinzi bevacizumab avastin
  cetuximab erbitux megestrol zometa. zoledronic4
`,
);

/** So do these, and they take the body’s defences with them. */
export const CHEMOTHERAPIES = names(
  `
  capecitabin xeloda temozolomid temodal temodar lonsurf trifluridin tegafur teysuno etoposid vepesid ciclofosfamid
  cyclophosphamid endoxan genoxal paclitaxel docetaxel taxol taxotere abraxane cisplatin carboplatin oxaliplatin
  doxorubicin adriamycin adriamicin epirubicin vincristin vinorelbin navelbin gemcitabin fluorouracil 5fu folfox
  folfiri folfirinox irinotecan pemetrexed alimta lenalidomid revlimid pomalidomid imnovid pomalyst talidomid
  thalidomid bortezomib velcade daratumumab darzalex venetoclax venclexta venclyxto hidroxiurea hydroxyurea
  hidroxicarbamid hydroxycarbamid hydrea. busulfan melfalan melphalan alkeran clorambucil chlorambucil leukeran
  azacitidin vidaza. decitabin eribulin halaven trabectedin sacituzumab trodelvy
`,
  '(quimio|chemo)',
);

/** They hold the body’s defences down: after a transplant, or where these attack the body itself. */
export const IMMUNOSUPPRESSANTS = names(
  `
  inmunosupres immunosuppres tacrolimus prograf. advagraf envarsus adoport astagraf modigraf ciclosporin cyclosporin
  sandimmun neoral micofenol mycophenol cellcept myfortic azatioprin azathioprin imurel imuran. azasan mercaptopurin
  purinethol xaluprin sirolimus rapamun everolimus certican zortress afinitor belatacept nulojix leflunomid arava.
  teriflunomid aubagio adalimumab humira imraldi amgevita hyrimoz hulio. yuflyma idacio hadlima cyltezo etanercept
  enbrel benepali erelzi infliximab remicade inflectra remsima flixabi golimumab simponi certolizumab cimzia
  ustekinumab stelara guselkumab tremfya risankizumab skyrizi secukinumab cosentyx ixekizumab taltz. natalizumab
  tysabri ocrelizumab ocrevus ofatumumab kesimpta rituximab mabthera rituxan truxima tocilizumab actemra roactemra
  sarilumab kevzara abatacept orencia anakinra kineret canakinumab ilaris belimumab benlysta anifrolumab saphnelo
  tofacitinib xeljanz baricitinib olumiant upadacitinib rinvoq filgotinib jyseleca ruxolitinib fingolimod gilenya
  siponimod mayzent ozanimod zeposia ponesimod cladribin mavenclad alemtuzumab lemtrada eculizumab soliris
  ravulizumab voclosporin timoglobulin thymoglobulin biktarvy dovato triumeq genvoya dolutegravir tivicay darunavir
  symtuza prezcobix rezolsta efavirenz atripla stribild juluca. cabenuva odefsey eviplera
`,
);

/** For a memory that fades. */
export const DEMENTIA_MEDICINES = names(
  `
  donepezil aricept rivastigmin exelon. prometax memantin ebixa axura. namenda namzaric galantamin reminyl razadyne
  lecanemab leqembi donanemab kisunla
`,
);

// What a pharmacist would ask about before handing it over.

/** Who is allergic to one of them may be to all. */
export const PENICILLINS = names(
  `
  [a-z]{2,8}c[iy]ll?in amoxi augmentin clavul clamoxyl betalactam
`,
);

const WITH_IBUPROFEN = `
  ibuprof [a-z]{2,8}profen nurofen nuromol advil motrin espidifen espididol dalsy. junifen algidrin actron combiflam
  brufen. cuprofen ibugesic ibupirac algiasdin saetil. gelofen brufezen antiinflam nsaids? aines?. naprox antalgin
  aleve. naprosyn anaprox flanax naprelan vimovo naxdom momendol aliviomax diclofenac voltaren voltarol voltadol
  voveran cataflam dolotren arthrotec artrotec aceclofenac airtal. zerodol hifenac dioxaflex doloneurobion enantyum
  quiralam ketesse. orudis. indometa inacid. ketorolac toradol droal. supradol dolten. [a-z]{2,6}oxicam mobic. movalis
  feldene [a-z]{3,8}coxib celebrex arcoxia mefenamic ponstan ponstel. meftal nimesulid nabumeton relifex etodolac
  sulindac dorixina clonixin difene. easofen brupro
`;
/** Ibuprofen and its kin: with them wounds and stomachs bleed longer. */
export const ANTI_INFLAMMATORIES = names(WITH_IBUPROFEN);

/** Of the same kin, but in small doses often meant to be taken beside a blood thinner, or in a pregnancy. */
export const ASPIRINS = names(
  `
  aspirina aspirin(?!g) cafiaspirin alkaseltzer excedrin anadin adiro. cardioaspirin cardiaspirin tromalyt bioplak
  caspirin acetilsalicilic acetylsalicylic ecosprin ecotrin disprin bayaspirin aas. asa. aspro.
  nuseals caprin.
`,
);

/** Against hot flushes, or in place of a pill each day: a breast cancer may grow by them. */
export const HORMONES = names(
  `
  [a-z]{0,4}estradiol estradot estrofem evorel estrogel oestrogel lenzetto premarin premique prempro prempak climara
  vivelle divigel femoston activell angeliq. progynova progyluton elleste kliovance kliogest kliofem livial boltin.
  tibolon climen trisequens novofem novafem duaviv utrogestan prometrium progeffik progesteron medroxiprogesteron
  medroxyprogesteron depoprovera depoprodasone nuvaring ornibel evra xulane nexplanon implanon mirena kyleena jaydess
  liletta levonorgestrel hrt. thm. thh.
`,
  '(hormonereplacement|terapiahormonalsustitutiva)',
);

/** They can harm a child that is carried. */
export const HARMS_UNBORN = names(
  `
  ${WITH_IBUPROFEN}
  isotretinoin roac+utan accutan absoric claravis amnesteem zenatan acnemin dercutan isdiben isoacne flexresan mayesta
  oratane curacne neotrex isotroin sotret. zoretanin epuris acitretin neotigason soriatan alitretinoin toctino
  bexaroten targretin talidomid thalidomid lenalidomid revlimid pomalidomid imnovid pomalyst metotrexat methotrexat
  metoject nordimet bertanel otrexup rasuvo trexall leflunomid arava. teriflunomid aubagio misoprostol cytotec
  arthrotec artrotec statins. statin. estatina [a-z]{2,6}vastatin lipitor crestor zarator cardyl zocor. inegy. vytorin
  livazo alipza pravachol lescol. sortis. caduet finasterid proscar propecia dutasterid avodart duodart danazol
  testosteron ribavirin [a-z]{2,7}c[iy]clin(?!g) vibracina vibramycin vibramicina tetralysal minocin ergotamin
  cafergot semaglutid ozempic wegovy rybelsus liraglutid saxenda victoza tirzepatid mounjaro zepbound dulaglutid
  trulicity exenatid byetta bydureon
`,
);

/** They can, too, but whoever leaves them out of their own accord may have a seizure, a clot or a stroke. */
export const HARMS_UNBORN_BUT_NEEDED = names(
  `
  ${ON_RENIN.names} ${GLIFLOZINS.names}
  depakin depakot divalpro epilim epival episenta convulex topiramat topamax topiragen eprontia qsymia carbamazepin
  tegretol fenitoin phenytoin epanutin dilantin sinergina fenobarbital phenobarbital luminal. primidon mysoline
  acenocumarol acenocoumarol sintrom aldocumar warfarin coumadin marevan jantoven fenprocumon phenprocoumon marcoumar
  [a-z]{2,6}xaban eliquis xarelto lixiana savaysa dabigatran pradaxa micofenol mycophenol cellcept myfortic
  lithium(?!batter|iron|bater) litio. plenur priadel camcolit lithobid carbimazol metimazol methimazol tirodril
  neotomizol bosentan tracleer ambrisentan volibris macitentan opsumit riociguat adempas fingolimod gilenya amiodaron
  trangorex tamoxifen nolvadex hidroxiurea hydroxyurea hidroxicarbamid hydroxycarbamid espironolacton spironolacton
  aldactone entresto neparvis depaken valpro valcote leptilan valparin encorate orfiril topamac topictal trokendi
  qudexy tegretal pregabalin lyrica. tofacitinib xeljanz baricitinib olumiant upadacitinib rinvoq filgotinib jyseleca
  siponimod mayzent ozanimod zeposia ponesimod cladribin mavenclad carbatrol equetro timonil epamin. eptoin gardenal.
  alepsal neosintrom marcumar azecar. cumadin warfant dindevan litheum ceglution eskalith carbolit
`,
);

// Whether something is a medicine at all: what is taken at its hour, and can't wait for a better day.

/** Those that stand in none of the lists above, by the beginnings of their names. A dot ends a name that also begins everyday words. */
const OTHERS = `
  insulin nph. paracetamol acetaminof acetaminoph apiretal gelocatil efferalgan termalgin dolocatil panadol tylenol tempra. calpol
  tafirol ibuprof dalsy junifen espidifen neobrufen algidrin advil motrin nurofen actron. naproxen antalgin aleve.
  naprosyn flanax enantyum diclofenac voltaren voltadol cataflam aspirina aspirin. aspirins. adiro. cardioaspirin disprin anadin excedrin
  alkaseltzer metamizol dipiron dipyron nolotil novalgin neomelubrin tramadol adolonta zaldiar codein cocodamol codamol solpadein
  morfina morphine oramorph oxycod oxicod oxycontin percocet vicodin hydrocodon fentan durogesic targin. palexia tapentadol
  buprenorf buprenorph subutex suboxon metadona methadon naloxon narcan meloxicam celecoxib celebrex arcoxia etoricoxib
  indometa ketorolac toradol buscapin buscopan buscofen saridon imigran maxalt relpax
  amoxi augmentin clamoxyl penicil ampicil cefalexin cephalexin cefurox cefixim ceftriax zinnat keflex zitromax zithromax
  cotrimoxazol septrin bactrim nitrofuran macrobid monurol flagyl linezolid rifampi isoniazid
  diflucan canesten zovirax tamiflu paxlovid truvada biktarvy descovy dovato triumeq genvoya ivermectin albendazol
  mebendazol vermox
  cetirizin ebastin ebastel aerius. xazal bilaxten bilastin rupafin zyrtec claritin clarityn allegra. fexofenadin piriton
  piriteze benadryl difenhidramin diphenhydramin polaramin atarax hidroxicin montelukast singulair ventolin salbutamol
  albuterol proair symbicort seretide advair spiriva pulmicort budesonid flixotide flovent trelegy relvar atrovent
  combivent terbasmin bricanyl flonase nasonex avamys rhinocort afrin. otrivin frenadol couldina bisolgrip pharmagrip
  desenfriol tabcin dayquil nyquil theraflu lemsip sudafed mucinex robitussin mucosan bisolvon flumil fluimucil
  acetilcistein acetylcystein mucosolvan ambroxol dextromet strepsils epipen jext. altellus anapen auviq glucagon glucagen
  baqsimi gvoke
  nexium losec prilosec protonix prevacid famotidin pepcid ranitidin zantac almax. gaviscon rennies tums. maalox peptobis
  mylanta primperan metoclopram domperidon motilium zofran loperamid fortasec imodium dulcolax duphalac lactulos movicol
  miralax casenlax plantaben metamucil senokot micralax aerored simeticon mesalazin mesalamin pentasa creon. dioralyte
  sueroral pedialyte
  concor. norvasc hidroclorot hydrochlorot spironolact espironolact
  aldactone lipitor crestor zarator cardyl ezetimib ezetrol digoxin amiodaron flecainid nitroglicer nitroglycer cafinitrin
  isosorbid ivabradin procoralan clopidogrel plavix brilique brilinta ticagrelor prasugrel
  repatha
  praluent
  amaryl. januvia ozempic wegovy saxenda victoza trulicity
  rybelsus mounjaro zepbound tirzepat byetta trajenta galvus
  eutirox euthyrox levotirox levothyrox tiroxin thyroxin synthroid levoxyl tirosint carbimazol metimazol methimazol
  zoloft besitran altrulin prozac seroxat paxil cipralex lexapro esertia venlafaxin desvenlafaxin effexor dobupal vandral
  cymbalta xeristar pristiq mirtazapin trazodon deprax bupropion wellbutrin elontril zyban champix chantix vareniclin
  anafranil orfidal ativan valium trankimazin xanax rivotril klonopin lexatin noctamid zolpidem stilnox ambien. dormidina
  doxilamin doxylamin zopiclon lunesta melatonin quetiapin seroquel olanzapin zyprexa risperidon risperdal abilify
  haloperidol clozapin clozaril invega paliperidon xeplion litio. lithium. plenur lamotrigin lamictal valproat valproic
  depakin depakot levetiracetam keppra carbamazepin tegretol oxcarbazepin trileptal topiramat topamax fenitoin phenytoin
  epanutin lacosamid vimpat gabapentin neurontin pregabalin lyrica. methylphenidat metilfenidat concerta. rubifen medikinet
  ritalin equasym elvanse vyvanse adderall strattera guanfacin intuniv levodopa sinemet madopar stalevo rasagilin azilect
  pramipexol ropinirol neupro. donepezil aricept rivastigmin exelon memantin ebixa namenda baclofen tizanidin
  ciclobenzaprin cyclobenzaprin flexeril yurelax metocarbamol methocarbamol robaxin
  yaz. drospir levonorgestrel nuvaring norlevo ellaone estradiol
  oestradiol progesteron utrogestan letrozol anastrozol arimidex tamoxifen testosteron finasterid dutasterid avodart
  flomax viagra cialis. solifenacin vesicare mirabegron betmiga oxibutinin oxybutynin desmopres minurin
  prednis cortison hidrocortison hydrocortison hidroaltesona celestone medrol
  fludrocortison azatioprin azathioprin imurel micofenolat mycophenolat cellcept
  tacrolimus prograf. advagraf ciclosporin cyclosporin sandimmun sirolimus everolimus hidroxicloro hydroxychloro plaquenil
  dolquine humira. enbrel etanercept remicade stelara dupixent cosentyx xolair ocrevus tysabri xeljanz rinvoq olumiant
  otezla sulfasalazin colchicin alopurinol allopurinol zyloric febuxostat adenuric capecitabin xeloda
  latanoprost xalatan tobrex tobradex cosopt azopt betadine fucidin mupirocin bactroban thrombocid fenistil roacutan
  accutane isotretinoin tretinoin
  hidroferol deltius ferrogradumet foliferron acidofolico folicacid
  bravecto nexgard simparica milbemax seresto heartgard drontal apoquel antiparasit
`;

/**
 * How names of medicines end that are related to each other, the world over: "omeprazol", "pantoprazole". A final "a",
 * "e" or "o" is left out.
 */
const ENDINGS = `cillin cilin micin mycin floxacin ciclin cyclin conazol nidazol prazol clovir amivir ratadin profen
  triptan setron opril lapril mipril sartan olol dilol dipin statin xaban parin gliptin gliflozin glutid oxetin tralin
  opram triptilin triptylin pramin zepam zolam ulosin azosin enafil alafil metason methason lukast tinib lizumab limumab ximab`;

type Names = { begin: Set<string>; whole: Set<string>; end: Set<string> };
let known: Names | null = null;

/** Put together when first asked for, not when the app starts. */
function knownNames(): Names {
  if (known) return known;
  const others = OTHERS.trim().split(/\s+/);
  // "Aspart" begins other words, too: it stands beside "insulin".
  const plain = kinds.flatMap((kind) => listOf(kind.names)).filter(isPlain);
  known = {
    begin: new Set([...plain, ...others.filter((name) => !name.endsWith('.'))]),
    whole: new Set(others.filter((name) => name.endsWith('.')).map((name) => name.slice(0, -1))),
    end: new Set(ENDINGS.trim().split(/\s+/)),
  };
  return known;
}

const [SHORTEST, LONGEST] = [4, 14];

function isName(word: string, next = ''): boolean {
  const { begin, whole, end } = knownNames();
  if (word.length < 3) return false;
  if (whole.has(word)) return true;
  // "Novo Rapid", "Epi-Pen"
  const both = word + next;
  for (let length = SHORTEST; length <= Math.min(both.length, LONGEST); length++)
    if (begin.has(both.slice(0, length))) return true;
  const stem = word.replace(/[aeo]$/, '');
  for (let length = SHORTEST; length < Math.min(stem.length, LONGEST); length++)
    if (end.has(stem.slice(-length))) return true;
  return false;
}

/** What else is called a "pastilla" or a tablet: for the brakes, the soup, the dishwasher. */
const NO_MEDICINE = [
  '(?:discos y )pastillas?',
  'pastillas? (?:(?:del?|para) (?:(?:el|la|los|las) )?)?(?:frenos?|caldo|sopa|avecrem|jabon|cloro|chocolate|turron|mantequilla|levadura|encend\\w+|barbacoa|chimenea|lavavajillas|lavaplatos|lavadora|piscina|wc|inodoro|vater|cisterna|coche|moto|bici|delanteras|traseras|antical|antipolillas)',
  'capsulas? (?:de |del )?(?:cafe|nespresso|dolce|tassimo|te|tiempo|cafetera)|capsule (?:wardrobe|hotel|collection)|(?:coffee|time) capsules?',
  '(?:dishwasher|washing machine|chlorine|salt|stock|toilet|cleaning|descal\\w+) (?:tablets?|pills?)|tablets? for the (?:dishwasher|pool)',
  'jarabe de (?:arce|agave|maiz|chocolate)|gotas de (?:lluvia|chocolate|limon)|inyeccion (?:de )?(?:gasolina|diesel)|fuel injection',
  '(?:clases?|examen|estudiar|facultad|carrera|grado|libros?|apuntes|estudiantes?|escuela|congreso) (?:de )?medicina|medicina (?:interna|general|deportiva|estetica|del trabajo)|medicine (?:ball|cabinet|exam|class|lecture)|prescription (?:sun)?glasses',
].join('|');

/** Their everyday names, and amounts in which nothing else comes: "500 mg". */
const SAID = [
  'pastillas?|pildoras?|comprimidos?|capsulas?|grageas?|medicinas?|medicamentos?|medicacion|(?<!que )remedio(?! caser)',
  'antibioticos?|antiinflamatorios?|analgesicos?|antihistaminicos?|ansioliticos?|antidepresivos?|anticoagulantes?',
  'jarabes?|colirios?|gotas|supositorios?|inhalador(?:es)?|inyecci(?:on|ones)|pomadas?|insulinas?|vitaminas?|dosis',
  'pills?|tablets|(?:tak(?:e|ing)|took|give|gave) (?:(?:the|my|a|one|his|her) )?tablet|(?:pressure|thyroid|iron|water|sleeping) tablet',
  'meds|medicines?|medications?|capsules?|antibiotics?|painkillers?|antihistamines?|antidepressants?|blood thinners?',
  '(?:eye|ear|nose|nasal|vitamin) ?drops|cough (?:syrup|mixture)|birth control|yasmin(?= (?:\\d|todos|cada|every|daily))|nasal spray|ointment|suppositor(?:y|ies)',
  '(?<!(?:maple|golden|corn|sugar|chocolate) )syrup|inhalers?|injections?|insulins?|vitamins?|prescriptions?|prescripcion|recetas? (?:medica|electronica)s?|rx',
  '\\d ?(?:mg|mcg|ug|ui|iu)',
].join('|');

const SAID_MEDICINE = new RegExp(`(?<![a-z])(?:(?<other>${NO_MEDICINE})|${SAID})(?![a-z])`, 'g');

/**
 * Whether words name a medicine: "Sintrom 20h", "dar el jarabe a Leo", "500 mg de Zeclar". Whoever wants to know what it
 * does to somebody asks the lists above.
 */
export function isMedicine(words: unknown): boolean {
  const said = fold(words);
  for (const { groups } of said.matchAll(SAID_MEDICINE)) if (!groups?.other) return true;
  return wordsOf(said).some((word, at, all) => isName(word, all[at + 1]));
}

/** Whether a word is the name of a medicine, or of a kind: "Lantus" and "insulina", but not "pastilla". */
export const isMedicineName = (word: string): boolean => isName(fold(word));

/** Whether words name a medicine and nothing else: "pill", "vitamina D", but not "pill check". */
export const isOnlyMedicine = (words: string): boolean =>
  isMedicine(words) && !/[a-z]{2}/.test(fold(words).replace(SAID_MEDICINE, ''));
