import { fold, wordsOf } from '#/core/text';

// Medicines that limit what somebody may do. Each word is the beginning of a name, as doctors and boxes write it in either
// language: "glimepirid" finds "Glimepirida 2 mg" and "Glimepiride". Names of two words stand here as one.

/** All that stand in one of the lists. */
const listed: string[] = [];

function names(...words: readonly string[]): RegExp {
  listed.push(...words);
  return new RegExp(`^(${words.join('|')})`);
}

/** Whether a medicine has one of these names, also where it is written in two words: "Novo Rapid". */
export const isAnyOf = (names: RegExp) => (medicine: unknown) =>
  wordsOf(medicine).some((_, at, words) => names.test(words.slice(at).join('')));

/** These lower the blood sugar whatever is eaten: who takes one and fasts may faint. */
export const INSULINS = names(
  'insulin',
  'glargin',
  'detemir',
  'degludec',
  // Not magnesium aspartate, nor aspartame.
  'aspart(?!a)',
  'lispro',
  'glulisin',
  'abasaglar',
  'actrapid',
  'admelog',
  'apidra',
  'awiqli',
  'basaglar',
  'fiasp',
  'humalog',
  'humulin',
  'insulatard',
  'insuman',
  'lantus',
  'levemir',
  'lyumjev',
  'mixtard',
  'novolin',
  'novolog',
  'novomix',
  'novorapid',
  'rezvoglar',
  'ryzodeg',
  'semglee',
  'soliqua',
  'suliqua',
  'toujeo',
  'tresiba',
  'xultophy',
);

/** So do these pills: sulfonylureas and glinides. */
export const SUGAR_PILLS = names(
  'sulfonylurea',
  'sulfonilurea',
  'glibenclamid',
  'glyburid',
  'gliburid',
  'gliclazid',
  'glimepirid',
  'glipizid',
  'glisentid',
  'amaryl(?!l)',
  'daonil',
  'diabeta',
  'diamicron',
  'duetact',
  'euglucon',
  'glucotrol',
  'glucovance',
  'glynase',
  'micronase',
  'minodiab',
  'norglicem',
  'roname',
  'tandemact',
  'repaglinid',
  'nateglinid',
  'enyglid',
  'novonorm',
  'prandin',
  'prandimet',
  'starlix',
  'staglid',
);

/** They work on the sugar of one meal. Taken hours after it, they lower it too far. */
export const WITH_A_MEAL = names(
  'aspart(?!a)',
  'lispro',
  'glulisin',
  'actrapid',
  'admelog',
  'apidra',
  'fiasp',
  'humalog(?!mix)',
  'lyumjev',
  'novolog(?!mix)',
  'novorapid',
  'repaglinid',
  'nateglinid',
  'enyglid',
  'novonorm',
  'prandin',
  'starlix',
  'staglid',
);

/** Taken once a week. A dose that was forgotten for more than two days is left out. */
export const METHOTREXATE = names(
  'metotrexat',
  'methotrexat',
  'metoject',
  'nordimet',
  'bertanel',
  'imeth',
  'otrexup',
  'rasuvo',
  'trexall',
  'xatmep',
);

/**
 * Contraceptive pills with two hormones. Many are taken for 21 days, then not for seven; one that was forgotten is made up
 * for at once.
 */
export const COMBINED_PILLS = names(
  'anticoncept',
  'contracept',
  'birthcontrol',
  'etinilestradiol',
  'ethinylestradiol',
  'ethinyloestradiol',
  'ailyn',
  'alesse',
  'anaomi',
  'balianca',
  'belara',
  'brevinor',
  'cilest',
  'cilique',
  'cryselle',
  'daylette',
  'desogen',
  'diane',
  'donabel',
  'dretin',
  'drosianelle',
  'drospil',
  'drosure',
  'edelsin',
  'eloine',
  'femexin',
  'femodene',
  'femodette',
  'gedarel',
  'gracial',
  'gynera',
  'gynovin',
  'harmonet',
  'junel',
  'levesia',
  'levest',
  'levobel',
  'levora',
  'linelle',
  'liofora',
  'loestrin',
  'loette',
  'logynon',
  'lucette',
  'marvelon',
  'meliane',
  'melodene',
  'mercilon',
  'microdiol',
  'microgestin',
  'microgynon',
  'millinette',
  'minesse',
  'miranova',
  'neogynona',
  'nordette',
  'norimin',
  'ocella',
  'ovoplex',
  'ovranette',
  'ovysmen',
  'qlaira',
  'rigevidon',
  'sibilla',
  'sprintec',
  'suavuret',
  'triagynon',
  'tricyclen',
  'trigynon',
  'yasmin',
  'yaz',
  'yiznell',
  'zoely',
);

/** Contraceptive pills that no longer protect when they are taken three hours late. */
export const MINIPILLS = names(
  'norethindrone',
  'norethisteron',
  'noretisteron',
  'micronor',
  'noriday',
  'camila',
  'errin',
  'jolivette',
);

/**
 * For a body that keeps too much water, mostly because of a weak heart or ill kidneys: how much to drink, the doctor
 * says.
 */
export const WATER_PILLS = names(
  '(diuretico|diureticpill|water(pill|tablet)|paraorinar)',
  'furosemid',
  'frusemid',
  'torasemid',
  'torsemid',
  'bumetanid',
  'lasix',
  'seguril',
  'salidur',
  'sutril',
  'dutor',
  'isodiur',
  'tadegan',
  'demadex',
  'soaanz',
  'bumex',
  'burinex',
  'fordiuran',
  'sacubitril',
  'entresto',
);

/** Vitamins for who carries a child, or hopes to. */
export const PRENATALS = names(
  '(prenatal|embarazo|pregnancy|gestacion)',
  'natalben',
  'femibion',
  'gestagyn',
  'seidibion',
  'ogestan',
  'elevit',
  'pregnacare',
  'pregnavit',
);

/** Only taken by whose heart is ill: it fails, beats out of time, or hurts. */
export const HEART_PILLS = names(
  // As people call them.
  '((del|parael)corazon(?!sano)|heart(pill|tablet|med|failure))',
  'sacubitril',
  'entresto',
  'neparvis',
  'vericiguat',
  'verquvo',
  'ivabradin',
  'procoralan',
  'corlanor',
  'corlentor',
  'digoxin',
  'lanoxin',
  'amiodaron',
  'trangorex',
  'pacerone',
  'flecainid',
  'apocard',
  'propafenon',
  'rytmonorm',
  'dronedaron',
  'multaq',
  'ranolazin',
  'ranexa',
  'nitroglycerin',
  'nitroglicerin',
  'nitrostat',
  'cafinitrin',
  'vernies',
  'nitroderm',
  'nitrodur',
  'isosorbid',
);

/** Against osteoporosis: with these bones every kilo less costs more of them. */
export const BONE_MEDICINES = names(
  'alendron',
  'risedron',
  'ibandron',
  'zoledron',
  'denosumab',
  'raloxifen',
  'teriparatid',
  'romosozumab',
  'aclasta',
  'actonel',
  'boniva',
  'bonviva',
  'evenity',
  'evista',
  'forsteo',
  'forteo',
  'fosamax',
  'fosavance',
  'prolia',
  'reclast',
);

/** Taken for months, they make the bones thin. */
export const STEROIDS = names(
  'prednison',
  'prednisolon',
  'metilpredni',
  'methylpredni',
  'deflazacort',
  'dacortin',
  'urbason',
);

/** Against clots: after a fall with one of them, somebody can bleed inside. */
export const BLOOD_THINNERS = names(
  'anticoagul',
  'acenocumarol',
  'acenocoumarol',
  'warfarin',
  'apixaban',
  'rivaroxaban',
  'dabigatran',
  'edoxaban',
  'enoxaparin',
  'bemiparin',
  'tinzaparin',
  'fondaparinux',
  'heparin',
  'aldocumar',
  'arixtra',
  'clexane',
  'coumadin',
  'eliquis',
  'hibor',
  'innohep',
  'lixiana',
  'lovenox',
  'pradaxa',
  'savaysa',
  'sintrom',
  'xarelto',
);

/**
 * Against high blood pressure. Who takes one had better not hold their breath for long, nor fast without their doctor's word:
 * without food and water the pressure falls too far.
 */
export const PRESSURE_PILLS = names(
  // As My Plan's own answer has it, and as people call them.
  '(bloodpressure|presionarterial|tension(?!muscular|ocular|cervical|headache))',
  'antihipertensiv',
  'antihypertensiv',
  'benazepril',
  'captopril',
  'enalapril',
  'fosinopril',
  'imidapril',
  'lisinopril',
  'perindopril',
  'quinapril',
  'ramipril',
  'trandolapril',
  'zofenopril',
  'azilsartan',
  'candesartan',
  'eprosartan',
  'irbesartan',
  'losartan',
  'olmesartan',
  'telmisartan',
  'valsartan',
  'amlodipin',
  'felodipin',
  'lercanidipin',
  'manidipin',
  'nifedipin',
  'nitrendipin',
  'diltiazem',
  'verapamil',
  'hidroclorotiazid',
  'hydrochlorothiazid',
  'hctz',
  'clortalidon',
  'chlorthalidon',
  'chlortalidon',
  'indapamid',
  'bendroflumethiazid',
  'espironolacton',
  'spironolacton',
  'eplerenon',
  'doxazosin',
  'moxonidin',
  'metildop',
  'methyldop',
  'hidralazin',
  'hydralazin',
  'aliskiren',
  'adalat',
  'altace',
  'aprovel',
  'atacand(?!o)',
  'avapro',
  'benicar(?!l)',
  'carduran',
  'cardura',
  'coversyl',
  'cozaar',
  'diovan',
  'exforge',
  'hyzaar',
  'micardis',
  'norvasc?',
  'olmetec',
  'prinivil',
  'renitec',
  'tritace',
  'twynsta',
  'vasotec',
  'zanidip',
  'zestril',
);

/** They slow the heart down: its beats no longer tell how hard an exercise is, nor how a night was. */
export const BETA_BLOCKERS = names(
  'betablo',
  'acebutolol',
  'atenolol',
  'betaxolol',
  'bisoprolol',
  'carvedilol',
  'celiprolol',
  'labetalol',
  'metoprolol',
  'nadolol',
  'nebivolol',
  'propranolol',
  'sotalol',
  'bystolic',
  'cardicor',
  'concor(?!d)',
  'coreg',
  'emconcor',
  'euradal',
  'inderal',
  'lobivon',
  'lopressor',
  'sumial',
  'tenormin',
  'toprol',
  'trandate',
);

/**
 * For diabetes, the heart or the kidneys. Whoever fasts or eats hardly any carbohydrate with them can get sour blood, also at
 * an ordinary blood sugar. By themselves they don't lower it too far.
 */
export const GLIFLOZINS = names(
  '[a-z]*gliflozin',
  'sglt-?2',
  'isglt-?2',
  'ebymect',
  'edistride',
  'farxiga',
  'forxiga',
  'glyxambi',
  'inpefa',
  'invokamet',
  'invokana',
  'jardiance',
  'qtern',
  'segluromet',
  'steglatro',
  'steglujan',
  'synjardy',
  'trijardy',
  'vokanamet',
  'xigduo',
);

/** For diabetes. It doesn't lower the sugar too far by itself, but a long fast is for the doctor to allow. */
export const METFORMINS = names(
  '((del|parael)azucar|(dela|parala)diabetes|(diabetes|sugar)(pill|tablet|med))',
  'metformin',
  'competact',
  'dianben',
  'efficib',
  'eucreas',
  'fortamet',
  'glucophage',
  'glumetza',
  'glucovance',
  'icandra',
  'janumet',
  'jentadueto',
  'kombiglyze',
  'komboglyze',
  'ristfor',
  'synjardy',
  'velmetia',
  'vipdomet',
  'vokanamet',
  'xigduo',
  'zomarist',
);

// Whether something is a medicine at all: what is taken at its hour, and can't wait for a better day.

/** Those that stand in none of the lists above, by the beginnings of their names. A dot ends a name that also begins everyday words. */
const OTHERS = `
  paracetamol acetaminof acetaminoph apiretal gelocatil efferalgan termalgin dolocatil panadol tylenol tempra. calpol
  tafirol ibuprof dalsy junifen espidifen neobrufen algidrin advil motrin nurofen actron. naproxen antalgin aleve.
  naprosyn flanax enantyum diclofenac voltaren voltadol cataflam aspirina aspirin. aspirins. adiro. cardioaspirin disprin anadin excedrin
  alkaseltzer metamizol dipiron dipyron nolotil novalgin neomelubrin tramadol adolonta zaldiar codein cocodamol solpadein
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
  eutirox euthyrox levotirox levothyrox synthroid levoxyl tirosint carbimazol metimazol methimazol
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
  const plain = listed.filter((name) => /^[a-z]+$/.test(name));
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

const SUPPLIES =
  /\b(tiras (reactivas|de (glucosa|glucemia|azucar)|del azucar)|(test|glucose|ketone) strips?|lancetas?|lancets?|glucometro|gluco(se )?met(er|re)|glucosa|glucose|freestyle libre|sensor(es)? libre|libre sensors?|dexcom|jering(as?|uillas?)|syringes?|pen needles?|oxigeno|oxygen|(colos|ileos|uros|os)tom(ia|y)|stoma|sondas?|catheters?|gasas?|gauze|nebuli[sz](ador|er)|cpap|autoin(yector|jector)(es|s)?|suero)\b/;

/** What whoever needs it can't do without either: test strips, syringes, oxygen. */
export const isMedicalSupply = (words: unknown): boolean => SUPPLIES.test(fold(words));
