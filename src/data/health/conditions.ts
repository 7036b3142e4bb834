// Conditions as people note them by hand in Salud, in either language. All is matched with folded text: lower case, without
// accents. `meaningsOf` (rules/profile/conditionWords.ts) reads them: it mends the spelling first, and knows "no", "fear of"
// and "used to have". Only what is peculiar to one condition stands under `unless`.

import { Pattern } from './pattern';

/** What a condition can mean for the rest of the app. */
export type Meaning =
  | 'pregnant'
  | 'breastfeeding'
  | 'birth'
  | 'postpartum'
  | 'lostPregnancy'
  | 'eatingDisorder'
  | 'underweight'
  | 'insulin'
  | 'diabetes'
  | 'mustEat'
  | 'fastDoubted'
  | 'seizures'
  | 'weakHeart'
  | 'illHeart'
  | 'illLungs'
  | 'infection'
  | 'shortIllness'
  | 'healing'
  | 'operation'
  | 'brokenBone'
  | 'sprain'
  | 'leg'
  | 'noStrain'
  | 'chestPain'
  | 'dizziness'
  | 'fainted'
  | 'hypertension'
  | 'illKidneys'
  | 'thinBones'
  | 'bleeds'
  | 'wheelchair'
  | 'newHip'
  | 'newKnee'
  | 'newShoulder'
  | 'cancer'
  | 'cancerNow'
  | 'immunocompromised'
  | 'dementia';

/**
 * Hands each expression on as an argument of its own, so a long list can be cut into several lines
 * and an alternative or an anchor such as `^` stays within its own expression. Single expressions
 * and spread lists can be mixed, as in `any(...SEIZURES, GOUT)`. That is why the shared pieces
 * below come in two shapes: plain lists or single expressions where entries add words of their
 * own, finished patterns where they are taken whole. No expression here has a `g` or `y` flag, so
 * one object can stand in several entries without a `lastIndex` carried from one test to the next.
 */
const any = (...parts: readonly RegExp[]) => new Pattern(...parts);

/**
 * Only `names` is required; the other three narrow or restore what it finds. Under `illKidneys`,
 * "calculos renales" is named by `renal`, but `calculo` stands under `unless` and nothing under
 * `always` fits, so the exception holds. "Insuficiencia renal por calculos" meets the same two,
 * yet `always` knows "insuficiencia renal" and the meaning stays. `only` is a second demand beside
 * `names`: `healing` names an operation and also wants a word for how recent it is. When a broad
 * word is added to `unless`, look whether a serious form of the condition then needs a place under
 * `always`.
 */
type Words = {
  names: Pattern;
  /** The same words, but of something else: "pérdida del embarazo", "cálculos renales". */
  unless?: Pattern;
  /** What holds whatever stands beside it: "insuficiencia renal por cálculos". */
  always?: Pattern;
  /** What has to be said, too. */
  only?: Pattern;
};

/**
 * Used twice under `pregnant`: as a name, and through `.source` inside the expression for what is
 * lost or past. There it sits in brackets, which its bare alternatives need, and flags would not
 * come along with the source. "Perdi el embarazo" is thus named by `embaraz` and taken back by
 * `perdi` before it. A threatened miscarriage is still a pregnancy, so it is named here, and the
 * lookbehinds there keep "aborto" after "amenaza de " from cancelling it. "Tuve amenaza de aborto"
 * is past and does get cancelled, by `tuve`. A word added here therefore widens both sides at
 * once.
 */
const PREGNANCY = /embaraz|pregnan|gestacion|gestational|gestante|amenaza de aborto|threatened miscarriage/;

/**
 * Builds the ways to say that one joint was replaced, from its Spanish and its English name. Both
 * go into the expressions as they are, so they must be in folded spelling, not empty and without
 * characters that mean something in a regular expression. Backslashes are doubled because these
 * are strings. Up to three words may stand between: "protesis total de la cadera" has exactly
 * three and matches. The short form takes the first English letter, so "hip" gives `\bth[ar]\b`
 * for THA and THR, and "knee" gives TKA and TKR. It returns a list, not a pattern, so that it can
 * be spread.
 */
const artificial = (es: string, en: string): readonly RegExp[] => [
  new RegExp(`(protesis|artroplastia|reemplazo) (\\w+ ){0,3}${es}|${es} (artificial|de titanio|nueva)`),
  new RegExp(`${en} (replacement|arthroplasty|prosthesis|implant)`),
  new RegExp(`(artificial|replaced|new|titanium|prosthetic|metal) ${en}\\b`),
  new RegExp(`replaced (my |both )?${en}|${en}s? replaced|${es}s? (reemplazad|operadas)|(dos|ambas) ${es}s`),
  // As doctors shorten it: THR, TKA
  new RegExp(`\\bt${en[0]}[ar]\\b`),
];
/**
 * The names are bound by position, so the order on the left has to follow the order of the calls.
 * Each list is spread in two places: in `OPERATION` and in the entry for its own joint. "Protesis
 * de cadera" therefore counts as `newHip` and as `operation`, and as `leg` too, which knows
 * "cadera" by itself. `healing` shares the words but also asks for something recent, so an old hip
 * doesn't set it. These constants are read while the module loads: they must stand below
 * `artificial` and above `OPERATION`.
 */
const [HIP, KNEE, SHOULDER] = [
  artificial('cadera', 'hip'),
  artificial('rodilla', 'knee'),
  artificial('hombro', 'shoulder'),
];

const OPERATION = any(
  /operad[oa]|operacion|\boperaron|\boperan\b|\bextirpacion/,
  /(hernia|valve|tendon|ligament|meniscus|rotator cuff) repair/,
  /(hip|knee|valve|shoulder|joint) replacement/,
  /(gallbladder|appendix|tumou?r|kidney|spleen|womb|ovary|thyroid) (removal|removed|out)\b|\bcirugia|quirurgic/,
  /apendicitis|appendicitis|marcapaso|pacemaker|desfibrilador|defibrillator|\bstents?\b|\bshunt|derivacion ventric/,
  /intervenid[oa]|quirofano|surger|surgical|operation|operated|post-?op|\w{4}ectom(y|ia)\b/,
  /\w{4}plast(y|ia)\b|artroscop|arthroscop|laparoscop|cesarea|c-section|caesarean|cesarean/,
  /\bme (han )?(sacaron|quitaron|quitado|sacado|extirp\w+)/,
  /\b(had|got) (my|the|a) (\w+ ){1,3}(out|removed|replaced|repaired|fixed)/,
  /\bbroke(n)? (my|a|the) |me (he )?(rompi|roto) /,
  ...HIP,
  ...KNEE,
  ...SHOULDER,
);
/** What breaks, and isn't always operated. */
const BONES =
  '(huesos?|dedos?|manos?|munecas?|brazos?|codos?|hombros?|clavicula|costillas?|cadera|pelvis|piernas?|femur|tibia|perone|rodillas?|rotula|tobillos?|pies?|talon|bones?|fingers?|thumb|hand|wrists?|arms?|elbow|shoulder|collar ?bone|ribs?|hip|legs?|knees?|kneecap|ankles?|foot|toes?|heel)\\b';
/**
 * Stands under `unless` for `healing`, `operation` and `brokenBone`, because the words for
 * operations and breaks are wide. "Had my tooth out yesterday" fits `OPERATION` through "had my …
 * out" and `JUST_NOW` through "yesterday"; without `tooth` here it would count as healing. "Me
 * rompi un diente" is likewise met by "me rompi " and taken back by `diente`. The word boundaries
 * matter for the short words: `\bmoles?\b` finds a mole but not "molestia". A word added here
 * silences all three entries, so it should fit nothing that keeps somebody from moving.
 */
const SMALL_OPERATION = any(
  /dent(al|ist)|diente|muela|tooth|teeth|\blunar|\bmoles?\b|laser|lasik|\bojos?\b|\beyes?\b|vasectom/,
  /verruga|wart|estetica|cosmetic|botox/,
);
/**
 * A list and not a pattern, because `fastDoubted` spreads it among its own words while `seizures`
 * takes it alone. Each entry then has its own exceptions: "convulsion febril" is named in both and
 * dropped in both by `febril`, whereas "epilepsia" also stands under `always` in `fastDoubted`.
 * "Crisis" and "ataque" need one of the listed kinds behind them, so "crisis tonica" fits and
 * "ataque de panico" doesn't. `\bfits\b` takes only the plural as a whole word, which leaves "fit"
 * and "fitness" alone.
 */
const SEIZURES: readonly RegExp[] = [
  /epilep|seizure|convulsi|(crisis|ataques?) (de ausencia|tonic|comicial|parcial)|grand mal|petit mal/,
  /\bfits\b|dravet|lennox/,
];
/**
 * Tells the sickness of a journey from dizziness that says something about health, and is used in
 * two ways. For `dizziness` it is the whole `unless`: "mareos en coche" is named and dropped. For
 * `fainted` its source goes into a lookahead that belongs only to "mareo", "mareado" and "dizzy",
 * so "mareado en el coche" doesn't count while "desmayo en el coche" still does, through another
 * expression. A fainting fit is never excused by a car. `\bcar\b` needs its boundaries: without
 * them "cardiaco" would read as a car.
 */
const ON_THE_MOVE = /coche|barco|avion|viaj|\bcar\b|boat|travel|motion|altura|heights/;
/**
 * Gout stands in three entries. `fastDoubted` has it beside uric acid; `sprain` and `leg` both
 * have it because a leg limits nobody by itself and only weighs together with something like a
 * sprain. The single word "gota" gives both at once, so no joint has to be named. Taken out of
 * `leg`, it would leave a sprain that belongs to no leg. The closing boundary in `\bgota\b` keeps
 * "gotas" out, the drops somebody takes, while `\bgout` is open at its end and finds "gouty" too.
 */
const GOUT = /\bgota\b|\bgout|gotosa|podagra/;
/**
 * The same pattern names `cancer` and `cancerNow`; the two differ only in their exceptions. "Tuve
 * cancer de mama" is found here for both, and `tuve` then drops it from the second. Treatments
 * count like the illness itself: "quimio" alone sets both, and `immunocompromised` as well, which
 * lists it separately. Short or ambiguous words are held in by what surrounds them. "Ca" counts
 * only at the very start and before an organ, as in "ca de mama"; "radio" needs sessions, days or
 * chemotherapy beside it; and "cancer" followed by "sign" or "horoscope" is the zodiac.
 */
const CANCER = any(
  /\bcancer(es|s)?\b(?! (zodiac|sign|horosc))/,
  /^ca (de |of (the )?)?(mama|prostata|colon|pulmon|breast|prostate|lung)\b|carcinoma|neoplasia/,
  /neoplasm|linfoma|lymphoma|hodgkin|mieloma|myeloma|melanoma|sarcoma|glioma|glioblastoma|astrocitoma/,
  /astrocytoma|blastoma\b|mesoteliom|mesotheliom|seminoma|metasta|\bmets\b|leucemi|leuk(a)?emi/,
  /\btumou?r(es|s)?\b|malign|\b(aml|cll|cml|dlbcl|nhl|llc|lma|lmc|lla|gist)\b|mielodisplas/,
  /myelodysplas|waldenstrom/,
  /quimio|chemo|radioterapia|radiotherapy|\bradio (y|and) quimio|(sesiones|dias) de radio\b/,
  /radiation (therapy|treatment)|\b(having|on|after|had) radiation|inmunoterapia|immunotherapy/,
  /oncolog|mastectom|lumpectom|tumorectom/,
);
/**
 * Spread into the exceptions of both cancer entries, so what is no cancer at all is dropped from
 * both; `cancerNow` adds remission and the past to it. In the first expression the word has to
 * come before "cancer": "miedo al cancer" is dropped, but "cancer sin metastasis" stays, since its
 * `sin` comes after. The others answer words that `CANCER` takes widely: "tumor benigno" is named
 * by `tumor`, "non-malignant" by `malign`, and immunotherapy by its own name, which is why one
 * against pollen or mites is taken back here.
 */
const NO_CANCER: readonly RegExp[] = [
  /(miedo|riesgo|cribado|prevencion|sin|no|descart\w*|fear|risk|screening|ruled out) .*cancer/,
  /basocelular|basal cell|(inmunoterapia|immunotherapy).*(alerg|allerg|polen|pollen|acaro|mite)/,
  /non-?malign|no malign|benign|charity|voluntari|volunteer|tiroid.*radioactiv/,
];
/**
 * The second demand of `healing`: an operation alone isn't enough, something must say that it is
 * recent, still healing or about to come. "Operada de hernia hace 2 semanas" fits through "hace 2
 * semanas". Months are limited by their number: "hace dos meses" fits, "hace 3 meses" doesn't, and
 * in English only "a month ago" does. A weekday needs "on", "el", "last", "this" or "pasado" with
 * it. "Tomorrow" and "next week" count too, so a planned operation is treated like a fresh one,
 * and so do signs such as stitches, "puntos" or "grapas", without any date.
 */
const JUST_NOW = any(
  /recien|reciente|recent|\bjust\b/,
  /\b(hace|hacen) (\w+ )?(pocos?|dias?|semanas?|(un|1|2|dos) mes(es)?)\b/,
  /\b(days?|weeks?|a month) (ago|post)/,
  /\b(la semana|el mes|el (lunes|martes|miercoles|jueves|viernes|sabado|domingo)) pasad[oa]/,
  /\besta (semana|manana)/,
  /\b(last|this) (week|month|monday|tuesday|wednesday|thursday|friday|saturday|sunday)/,
  /\b(on|el) (monday|tuesday|wednesday|thursday|friday|saturday|sunday|lunes|martes|miercoles|jueves|viernes|sabado|domingo)\b/,
  /\bayer\b|yesterday|\bmanana$|tomorrow|next week|la semana que viene|proxim[oa] semana|recuperando/,
  /recuperacion|recover|convalec|post-?op|stitches|\bpuntos\b|\bgrapas\b|healing/,
);

/**
 * The `Record` type makes the compiler ask for an entry for every `Meaning`, so a new meaning
 * needs its words here. Entries overlap, and one note can carry several: "diabetes tipo 1" fits
 * both `diabetes` and `insulin`. Where a number decides, the limit is written into the digits:
 * "bmi 17" fits `underweight` through `1[0-8]` and "bmi 22" doesn't; "bp 150/90" fits
 * `hypertension` and "bp 120/80" doesn't; "hemoglobina 7" fits `noStrain`, but "hemoglobina 7%" is
 * kept out by the lookahead for the percent sign. To move a limit, rewrite the digit class and try
 * the values on both sides.
 */
export const CONDITIONS: Readonly<Record<Meaning, Words>> = {
  pregnant: {
    names: any(
      PREGNANCY,
      /pre-?eclampsia|eclampsia|placenta|hiperemesis|hyperemesis|morning sickness|hellp syndrome/,
      /sindrome de hellp|cerclaje|cerclage|(incompetent|short) cervix|polihidram|polyhydram|oligohidram/,
      /oligohydram/,
      /\bexpecting (a baby|twins|in|again|my|our|number|baby)\b|\bexpecting$/,
      /(bebe|baby|bebes|babies|twins|gemelos)( (\w+|#\d) )? ?(en camino|on the way|due|on board)/,
      /(espero|esperando) (un|una|a mi|a nuestr[oa]|mi) (\w+ )?(bebe|nin|hij)/,
      /(espero|esperamos|esperando) ((un|una|a) )?(bebe|gemel|melliz|trilliz|varon|nen[ea]|nin[oa])/,
      /prenad|en ?cinta\b|due date|due in (jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)|\b(fpp|edd)\b/,
      /(first|second|third|1st|2nd|3rd) (trimester|tri\b)|(primer|segundo|tercer|1er|2o|3er) trimestre/,
      /\b(voy|vamos) a (tener (un |una |mi )?(bebe|nin|hij|gemel|melliz)|ser (mama|madre))/,
      /^(we re |we are |i m |im |i am )?having (a (baby|boy|girl)|twins)|\bpreg(o|go|gers)?\b/,
      /dulce espera|^(estoy )?en estado( interesante| de buena esperanza)?$|\bestoy de encargo/,
      /bun in the oven|up the duff|knocked up|with child$|mum-to-be|mom-to-be|futura mama/,
      /salgo de cuentas|fecha (probable|prevista) de parto|(panza|barriga|tripa) de \d/,
      /meses de (panza|barriga|tripa)|(para|a punto de) (dar a luz|parir)|about to give birth/,
      /carrying (twins|a baby|a child)/,
      /\b(baby|bebe|nin[oa]|girl|boy) (\w+ )?(arriv\w+|nacera|nace|llega|coming) (en|in|for|para)/,
      /\bdue (in |on )?(early |late |mid )?(jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)/,
      /(amenaza|riesgo) de parto|threatened (preterm|premature)|braxton/,
      /(ivf|fiv|icsi|iui|in vitro).*(worked|positiv|success|funciono|exito|\d+ (weeks|wks|semanas))/,
      /\d+ ?week scan/,
      // As midwives write it, and a number of weeks that stands alone.
      /^\d+ ?\+ ?[0-6]\b|^\d+ ?(weeks|wks?|w|semanas|semanitas|sem)( ?\d ?d(ays)?)?$|baby bump/,
      /(bebe|baby) (en|para|in|for) (ene|feb|mar|abr|may|jun|jul|ago|sep|oct|nov|dic|jan|apr|aug|dec)/,
      /\b(estoy|voy) (de|por la semana|en la semana|en el mes) \d+/,
      /\b(estoy|voy) de (\w+ )?(semanas|meses)\b|\d+ (weeks|wks|months) (along|gone|preg)/,
      /\b(multi|primi|secundi)gesta\b|\bgravid/,
    ),
    unless: any(
      // Lost, ended, or in the past.
      new RegExp(
        `(perdi|(?<!amenaza de )aborto|interrup|\\bloss|\\blost|(?<!threatened )miscarr|termination|despues|tras\\b|after\\b|\\btuve|\\bhad\\b|previ[ao]s? |past ).*(${PREGNANCY.source}|eclampsia)`,
      ),
      /(embaraz\w+|gestacional|pregnancy|gestational diabetes|eclampsia) (anterior|previ[ao]|pasad[ao]|perdid[ao]|ectopic|molar|loss|terminat|interrumpid|in 20|en 20)/,
      /(ectopic|molar) pregnancy|post[ -]?(embarazo|pregnancy)|(last|previous|first) pregnancy$/,
      // Wished for, feared or ruled out.
      /(quier|busc|intent|plane|dese|miedo|evitar|preven|trying|want|wish|hop(e|ing)|plan|fear|avoid|prevent).*(embaraz|pregnan)/,
      /(?<!acabo de )quedar(me|se|nos)? (en )?embaraz|(get|getting|become) pregnant/,
      /(voy|vamos) a ser (mama|madre) algun dia/,
      /\b(no|not|nunca|never|sin) (estoy |soy |am )?(embaraz|pregnan)/,
      /(prueba|test) de embarazo negativ|negative pregnancy test|(test|prueba).* negativ/,
    ),
  },
  breastfeeding: {
    names: any(
      /lactancia|lactando|\blacto a\b|amamant|(doy|dar|dando|sigo dando) de (mamar|lactar)/,
      /pecho a demanda|(madre|mama|soy) lactante|^(still |exclusively )?(nursing|pumping)$/,
      /^nursing (?!home|care|shift|job|exam|class|uni|bra)\w+$|\b(exclusive(ly)?|still) pump/,
      /(doy|dando|dar) (el |la |mi )?(pecho|teta|chiche|chichi)|\bteteando/,
      /\bbf(ing)? my (\d|bab|son|daughter|newborn)/,
      /feeding my baby|(pump\w*|express\w*) (breast ?)?milk|(sacandome|sacarme|me saco) (la )?leche/,
      /leche materna|toma (solo )?(pecho|teta)|(teta|pecho) a demanda|dandole (pecho|teta)|dar pecho/,
      /(breast|milk) (pump|supply)|(sacaleches|extractor de leche)|cluster feed|breast ?milk|mastitis/,
      /(breast|chest) ?-?(feed|fed)|\b(nursing|nurse) (my|a|the|twins|mother|mum|mom)|\bstill nursing/,
      /\bebf\b|tandem nursing|relactation|(low|poca) (milk supply|leche)|destetando|weaning my/,
    ),
    unless: any(
      /(fin|final|termin|dej|stopp|end(ed)?|after|tras|despues|no|not) .*(lactancia|pecho|breast)/,
      /(school|degree|student)/,
    ),
  },
  // For some weeks nobody strains themselves.
  birth: {
    names: any(
      /^parto\b|\bparto (natural|normal|vaginal)|\b(di|he dado) a luz|^(child ?)?birth( of .*)?$|gave birth/,
      /vaginal (birth|delivery)/,
    ),
    unless: any(/plan|clase|class|miedo|fear|prepara/),
  },
  // Who nurses and who doesn't: nobody is sent to lose weight in the first months.
  postpartum: {
    names: any(
      /post?-? ?(parto|partum)\b|post-?natal|puerper|cesarea|c-section|caesarean|cesarean/,
      /\b(di|dar|dado) a luz|gave birth|\bnew (mum|mom|mother)|recien parida/,
      /(just )?had (a|my|our) (baby|son|daughter|twins)\b|\bnewborn|recien nacid|nacio mi|baby blues/,
    ),
  },
  lostPregnancy: {
    names: any(
      /miscarr|\baborto\b|\babortion\b|still ?-?(birth|born)|\blegrado\b|(pregnancy|baby) loss|(ectopic|molar) pregnancy/,
      /perdida (gestacional|(del?|de mi) (embarazo|bebe))|perdi(do|mos)? (el|al|(a )?(mi|nuestro)) (embarazo|bebe)|lost (the|our|my) (baby|pregnancy)/,
      /embarazo (ectopic|molar|interrumpid|perdid)|interrupcion (voluntaria )?del embarazo|terminat\w+ (of )?(my |the )?pregnancy/,
    ),
    unless: any(
      /amenaza|riesgo|miedo|threatened|\brisk|fear|previ[oa]|anterior|antecedente|previous|history|recurrent/,
    ),
  },
  eatingDisorder: {
    names: any(
      /anorexi|anorexic|bulimi|\btca\b/,
      /(trastornos?|desorden(es)?) (de (la )?conducta |de (la )?alimentacion|por atracon|alimenta|alimentici|de alimentacion|de pica)/,
      /atracon|eating disorder|binge|night eating|\barfid\b|ortorexi|orthorexi|vigorexi|bigorexi|megarexi/,
      /diabulimi|\bednos\b|\bosfed\b|disordered eating|food disorder|self-?starv/,
      /(food|calorie) restriction|body dysmorph|dismorfi|rumination disorder/,
      /(problemas?|(mala|dificil) relacion|relacion (mala|dificil|complicada)) con la comida(?! (picante|grasa|frita|del?|china|mexicana|india|basura)\b)/,
      /(issues?|problems?|(bad|difficult|unhealthy|troubled|disordered) relationship) with (food(?! (poison|colo|allerg|intoler|add))|eating$)/,
      /recover\w* from (an |my )?ed\b|\bed recovery|miedo a (engordar|comer\b)/,
      /(fear|afraid|scared) of (gaining|getting fat|eating|food)/,
      /obses\w+ (with|about|con|por) (\w+ )?(calori|food|comida|weight|peso)/,
      /purg(ing|as|andome)|vomit\w* (despues|tras|after) (de )?(com|eat)|provo\w+ (el |los )?vomito/,
      /me hacia vomitar|vomit\w* (a proposito|para (no|adelgaz|bajar))/,
      /ma(ke|king|de) myself (sick|throw up|vomit|puke)|self-?induced vomit/,
      /(abus\w+|misus\w+) (de |of )?laxa|laxative abuse|laxantes para (adelgazar|bajar)/,
      /(comer|como|comia) (\w+ ){0,2}compulsiv|comedor[a]? (compulsiv|emocional)|compulsive (over)?eat/,
      /overeaters anon|hiperfagia|(emotional|compulsive) eater/,
      /\bno como (para|por) (no )?(engordar|adelgazar|bajar)|starv(e|ed|ing) myself|me mataba de hambre/,
      /restrict(ing|ed|s)? (my )?(food|eating|calories|intake)|restrictive eating|calori\w+ obses/,
      /(problemas?|trastornos?) aliment|eating problems|(history|hx) of (an )?ed\b/,
      /(adiccion a la comida|food addict)/,
    ),
  },
  underweight: {
    names: any(
      /under-?weight|\b(imc|bmi)( is| es)? ?[:=]? ?(de |of )?1[0-8]\b|pes(o|aba) muy poco|infrapeso/,
      /\bbajo (de )?peso\b|peso (muy |demasiado )?(bajo|insuficiente)|falta de peso|me falta peso/,
      /por debajo de mi peso|below (a )?healthy weight|low (body ?)?weight/,
      /(demasiado|muy|extrema\w*|super|excesivamente|peligrosamente) (delgad|flac)|delgadez/,
      /\b(too|very|really|so|\w+ly) (thin|skinny)(?! (skin|hair|blood|bone))|flacura/,
      /\bno (subo|engordo|gano peso|aumento)\b/,
      /\b(bmi|imc) (is |de |es )?(under|below|less than|menor de|por debajo de|<) ?1[0-9]/,
      /\b(peso|weigh|weight) (3\d|4[0-2]) ?k|skin and bones?|(estoy )?en los huesos|des?nutri(cion|d)/,
      /malnutri|malnourish|undernourish|caquexia|cachexia|cachectic|sarcopenia|emaciat|muscle wasting/,
      /(no (consigo|logro|puedo)|me cuesta|can ?n?o?'?t|unable to|struggl\w+ to|trouble) (to )?(engordar|subir de peso|ganar peso|coger peso|gain\w* weight|put\w* on weight|keep\w* (my )?weight)/,
      /(perdida|perdiendo|bajando|bajo) (de )?peso (sin|inexplica|involunta)/,
      /(unexplained|unintentional|unintended) weight loss|losing weight without/,
      /perdida (involuntaria|inexplicable) de peso/,
    ),
    unless: any(/al nacer|birth|miedo|fear|quiero|lift|pesas/),
  },
  insulin: {
    names: any(
      /^insulin[ae]?( \d.*)?$/,
      /insulin\w* (\d+|una|dos|tres|cuatro|once|twice|daily|diaria|cada) ?(veces|vez|times|a day|al dia|dia)?/,
      /diabet.*\b((tipo|type) ?(1|i|uno|one)\b|me (pincho|inyecto)|i inject|injections|pump)\b/,
      /diabet\w* (mellitus )?(de )?((tipo|type|t)[ -]?)?(1|i|uno|one)\b(?! (ano|mes|dia|year|month))/,
      /(type|tipo|\bt)[ -]?(1|i|one) (diabet|dm)|\b(dm ?t?1|t1dm?|t1)\b|diabet.*insulin/,
      /insulin\w*[ -]?(depend|requir|treated)|(insulin|treated|depend\w+)[ -]diabet/,
      /\b(on|take|taking|inject|injecting|use|using|llevo|uso|tomo|pincho|pongo|inyecto|inyectarme|pincharme|with|con|needs?|need) (la )?insulin/,
      /(insulin|insulina) (shots?|pens?|injections?|user|therapy|rapida|lenta|basal)/,
      /(insulin pump|bomba de insulin)|(juvenile|juvenil|autoimmune|autoinmune) diabet/,
      /diabet\w* autoinmun|diabet\w* juvenil|\blada\b|omnipod|minimed|closed loop|asa cerrada/,
      /cetoacidosis|ketoacidosis|\bdka\b|pancreatogenic|pancreatectom|type 3c|tipo 3c/,
    ),
    unless: any(
      /\b(sin|no|not|without)\b.*insulin|resist/,
      /(pincho|inyecto) (el dedo|ozempic|semaglut|trulicity|victoza|mounjaro|saxenda)/,
      /inject (ozempic|semaglut|trulicity|victoza|mounjaro|saxenda)/,
    ),
  },
  diabetes: {
    names: any(
      /diabet|\b(dm ?t?2|dm ?ii|t2dm?|t2d|niddm)\b|^dm$/,
      /(azucar|glucosa|glucemia|glicemia) (muy |algo |un poco )?(alt[ao]|elevad[ao])/,
      /azucar en (la )?sangre/,
      /(tengo|sufro de|enferm[oa] de|padezco|problemas? de|enfermedad del) (el )?azucar|^azucar$/,
      /sugar (disease|diabetes|problem)|high (blood |fasting )?(sugars?|glucose)/,
      /(blood )?(sugars?|glucose) (\w+ )?(too |very )?high|hiperglu?c|hipergluc|hyperglyc/,
      /\b(azucar|glucosa|glucemia|glicemia|sugars?|glucose) (\w+ )?(en|de|a|at|of|is|around) (1[4-9]\d|[2-9]\d\d)\b/,
      /(hba1c|\ba1c|glicosilada|glicada|hemoglobina glic\w+) (\w+ )?([7-9]|1\d|alta|high|elevad)|\bmody\b/,
    ),
    unless: any(/pre-?diabet|insipid/),
  },
  // Without food these are in danger: the sugar falls, or the body has no reserve of its own.
  mustEat: {
    names: any(
      /hipoglu?c|hipoglic|hypoglyc|\bhypos?\b/,
      /(bajon|bajones|bajada|bajadas|bajas?|caidas?|crisis) de (azucar|glucosa|glucemia)/,
      /(azucar|glucosa|glucemia|glicemia) (\w+ )?(baj[ao]|por los suelos)/,
      /(baja|cae) (mucho )?(el|la) (azucar|glucosa)|low (blood )?(sugars?|glucose)/,
      /(sugars?|glucose) (\w+ ){0,2}(drops?|dropping|crash\w*|low|lows|dips?)\b|sugar crash/,
      /(shaky|faint|dizzy|tiembl\w+|tembl\w+|me mareo) (if|when|si|cuando) (i don'?t|i haven'?t|no) (eat|eaten|como)/,
      /insulinoma|nesidioblast|sindrome de dumping|dumping syndrome/,
      /cirro[st]|cirrho|(insuf\w*\.?|fallo|falla) (hepatic|(del?|de mi) higado)/,
      /(liver|hepatic) (failure|insufficiency)|\bascitis|\bascites|encefalopatia hepatic|hepatic encephal/,
      /varices esofag|(o)?esophageal varic|end-?stage liver|\besld\b|liver (is |s )?(failing|giving up)/,
      /(agua|liquido) en (la|el) (barriga|tripa|panza|vientre|abdomen)/,
      /(fluid|water) (in|on) (my |the )?(belly|tummy|abdomen|stomach)/,
      /hepatitis (aguda|alcoholica|fulminante)|(acute|alcoholic) hepatitis/,
      /addison|(insuficiencia|crisis|hiperplasia) (supra|adre)n?renal/,
      /(insuficiencia|crisis|hiperplasia) (suprarrenal|adrenal)/,
      /adrenal (insufficiency|crisis|failure|hyperplasia)|hipopituit|hypopituit|panhipopit|sheehan/,
      /glucogenosis|glycogen storage|\b(mcad|lchad|vlcad|mcadd)\b|fatty acid oxidation/,
      /oxidacion de acidos grasos|galactosemi|urea cycle|ciclo de la urea|porfiri|porphyri/,
      /enfermedad mitocondrial|mitochondrial|acid(a)?emia (organica|metil|propion)/,
      /(organic|methylmalonic|propionic) acid|aciduria|fenilcetonuri|phenylketonuri|\bpku\b/,
      // Their salt in the blood may not change with what they eat and drink.
      /\b(tomo|con|en tratamiento con|on|take|taking) (litio|lithium)\b/,
    ),
    unless: any(/diet|dieta|\b(bebida|yogur|snack)/),
  },
  // Nobody swims, climbs or drives alone.
  seizures: { names: any(...SEIZURES), unless: any(/febril/) },
  // A short fast, and only with their doctor's word.
  fastDoubted: {
    names: any(
      ...SEIZURES,
      GOUT,
      /(acido urico|uric acid)|hiperuric|hyperuric|\btofos?\b|\btoph/,
      /hepatitis|\bhep\.? ?[bcd]\b|\b(vhc|vhb|hcv|hbv)\b/,
      /(enfermedad|fibrosis|inflamacion|problemas?) (hepatic|(del?|de|en el) higado)|hepatopat/,
      /(liver|hepatic) (disease|fibrosis|damage|problems?|condition|inflammation|scarring)/,
      /higado (\w+ )?(inflamad|enferm|mal\b|danad|delicad)|\b(bad|ill|damaged|scarred|inflamed) liver/,
      /steatohepat|esteatohepat|\b(nash|mash|pbc|psc)\b|\bhigado\b|\bliver\b|\bhepatic/,
      /(elevated|high|raised) lfts|\blfts (\w+ )?(high|raised|elevated)|transaminasas (\w+ )?(alta|elevad)|hemocromat|ha?emochromat/,
      /(altas|elevadas) (las )?transaminasas|(mucho|demasiado|exceso de|sobrecarga de) hierro/,
      /too much iron|iron overload/,
      /(enfermedad de|wilson'?s) (wilson|disease)|(colangitis|cholangitis)/,
      /\bcrohn|colitis (ulcer|microsc|cronic|indeterm)/,
      /(ulcerative|inflammatory|microscopic|chronic) colitis|pancolitis|proctitis|ulcerative/,
      /(intestin\w+|bowel|gut) inflam|\b(ibd|eii|cuci)\b|inflamatoria intestinal/,
      /inflamacion (intestinal|del intestino)|inflammatory bowel/,
      /(ulcera|ulceras) (\w+ )?(de |en el |del )?(gastric|duoden|peptic|estomag|sangr)/,
      /(stomach|peptic|duodenal|gastric|bleeding) ulcer|gastropares|pancreatit|(ileos|colos)tom/,
      /short (bowel|gut)|intestino corto/,
      /(calculos?|piedras?|barro|arenilla|colicos?) (biliar|en la (vesicula|hiel))|colelitias/,
      /colecistitis|cholecystitis|gall ?stones?|biliary/,
      /bariatric|(bypass|by-pass|manga|banda|balon|sleeve) gastric|gastric (bypass|sleeve|band|balloon)/,
      /gastrectom|sleeve surgery|\bvsg\b|roux|\brny(gb)?\b|duodenal switch|cruce duodenal|lap-? ?band/,
      /weight[ -]loss surgery|reduccion de estomago|stomach (stapl|reduc)/,
      /cirugia (de la|para la|contra la|de) (obesidad|bajar de peso|adelgazar|perder peso)/,
      /operad[oa] (para adelgazar|de obesidad|del estomago|de estomago)|manguito gastrico|\bmini ?bypass/,
      /manga gastrica|(pusieron|hice|hicieron) (la |el |una? )?(manga|banda|balon|bypass)|sleeved\b/,
      /redujeron el estomago/,
      /(tension|presion)( arterial)? (muy |algo )?baja|(low|lowish) (blood pressure|bp)\b|hipotension/,
      /hypotension|alcoholi[cs]|alcohol (use|abuse|depend|addict)/,
      /(problemas?|adiccion) (con el|al) alcohol|anemia falciforme|sickle|drepanocit/,
    ),
    unless: any(
      /hepatitis a\b|esteatosis|steatosis/,
      /(higado|liver|hepatic).*(gras[oa]|fatty|normal|\bbien\b|fine|quiste|cyst|angioma|detox|spot)/,
      /(quistes?|cysts?|angiomas?) (\w+ ){1,3}(higado|liver)/,
      /(gras[oa]|fatty|normal|healthy) (en el )?(higado|liver)|aceite de higado|cod liver|vacun|vaccin/,
      /\b(shot|jab)\b|febril|febrile|quita|remov|\bout\b|gotas|alcohol.?free/,
    ),
    always: any(/epilep|bypass gastric|gastric bypass|cirugia bariatric|bariatric surg|\bcrohn/),
  },
  // So weak that even much water is too much for it.
  weakHeart: {
    names: any(
      /(insuf\w*\.?|fallo|debilidad|falla) (\w+ )?(cardiac|(del?|de mi) corazon)/,
      /corazon (muy )?(debil|flojo|cansado|bombea (poco|mal))|me falla el corazon|miocardiopati/,
      /cardiomiopati|cardiomyopath|(heart|cardiac) (\w+ )?(failure|insufficiency)|enlarged heart/,
      /corazon (muy )?(grande|agrandado|dilatado|crecido)|cardiomegal|ventricular dysfunction/,
      /disfuncion ventricular|congestive heart|weak heart|heart is (weak|failing)/,
      /(ejection fraction|fraccion de eyeccion)|\bhf[mpr]+ef\b|\bic-?fe[rpi]+\b/,
      /\b(lv)?ef (of |is |at |= ?)?[1-4]\d\b|\bfevi\b|\b(icc|chf|hcm|hocm|dcm|lvad)\b|cor pulmonale/,
      /takotsubo|amiloidosis cardiac|cardiac amyloid|(water|fluid) (in|on) (my |the )?lungs/,
      /(agua|liquido) en (los |el )?pulmon|edema (agudo )?(de |del )?pulmon|pulmonary o?edema/,
      /(fluid restriction|restriccion de liquidos)/,
    ),
    unless: any(/(eyeccion|ejection fraction|ventricular|fevi) .*normal|normal ejection/),
  },
  // These may drink freely. Those of the brain's vessels bear no strain, either.
  illHeart: {
    names: any(
      /\binfart|\b(brain|cerebral|cardiac|lung|pulmonary) infarct|preinfarto|heart attack/,
      /myocardial infarction|cardiopat|coronar|\bangina\b|\bangor\b|\bstents?\b|marcapaso|pacemaker/,
      /desfibrilador|defibrillator|\b(dai|icd|crt-?[dp]?|mce)\b/,
      /(heart|cardiac|cardiovascular) (disease|condition|problem|trouble|surgery|valve)/,
      /valve (replacement|repair|surgery|disease)/,
      /(enfermedad|problemas?|operacion|operad[oa]|cirugia|valvula) (cardi|coronari|(del?|de mi) corazon)/,
      /enferm[oa] del corazon/,
      // Whoever notes their heart or arteries at all has more than a cold.
      /\bcorazon\b|\bcardiac[oa]?s?\b|\bheart(beat)?\b|\barter(ias?|y|ies)\b|latidos|tromb(o|os|osis)\b/,
      /flebitis profunda|thrombosis|\b(dvt|tvp|vte)\b|(blood|a) clots?\b|clots? in|\bcoagulos?\b/,
      /ataque (al corazon|cardiac)|\biam(cest|sest)?\b|\bn?stemi\b/,
      /^(an? |had |acute |previous |old )*a?mi\b( in| \d|$)|(parada|paro) (cardi|cardio)|cardiac arrest/,
      /(?<!gastric |stomach |mini ?)\bby-?pass\b(?! gastric)|angioplast/,
      /muelles? en (el corazon|las? arterias?)|\b(cabg|pci|ptca|cad|ihd|acs|sca|scasest|scacest)\b/,
      /revasculariza|cateterismo|isch?a?emic (heart|cardio)|cardiopatia isquem/,
      /ventric[ul]|\baaa\b|isquemi|isch?a?em|m[iy]ocard|\baort|cardiolog|pace ?maker|\bfib\b|\bvalves?\b/,
      /(padezco|sufro|mal|delicad[oa]) del corazon|(bad|ill|sick|dodgy|dicky|weak) (heart|ticker)|ticker is (weak|bad)/,
      /heart (issues?|murmur)|soplo (cardiac|en el corazon|al corazon)|^(un |tengo (un )?)?soplo\b/,
      // The valves.
      /valvul(a|as|ar|opatia)\b(?! (de mano|del inodoro))/,
      /(mitral|aortic|tricuspid|leaky|leaking|mechanical|tissue|pig|heart|pulmonary) valve/,
      /(estenosis|insuficiencia|incompetencia|prolapso|regurgitacion|fuga|recambio|reparacion) (mitral|aortic|valvular|tricusp|pulmonar)/,
      /(mitral|aortic|tricuspid|valve) (stenosis|regurg|insufficiency|incompeten|prolapse|replac|repair|leak)/,
      /bicuspid|\b(tavi|tavr|savr|mvp|avr|mvr)\b|mitraclip|estenosis aortica|aortic stenosis|valvulopat/,
      // The rhythm.
      /taquicardi|tachycardi|bradicardi|bradycardi/,
      /\b(svt|psvt|tsv|tpsv|pvcs?|wpw|lbbb|rbbb|avnrt|avrt|vt|vfib|v-?fib|tv)\b|\bacxfa\b/,
      /\bfa (paroxistica|persistente|permanente|cronica)|^fa$|long qt|qt largo|brugada|arritmi/,
      /arr?h?ythmi|fibrilacion|fibrillation|\ba-? ?fib\b|\bafl?\b|(atrial|auricular) flutter|^flutter\b/,
      /aleteo auricular|extrasistol|ectopic beats|ectopics|wolff[- ]park|sick sinus/,
      /enfermedad del (nodo|seno)|nodo sinusal|bloqueo (av\b|auriculo|de rama|cardiac|completo)/,
      /heart block|bundle branch|(?<!endometrial |uterine |nerve )ablation\b|ablacion|cardioversi/,
      /(irregular|skipped) (pulse|beats?)|pulso irregular|late (muy )?(rapido|irregular)/,
      /latidos? irregular/,
      // From birth, and the great vessels.
      /fallot|\b(pfo|vsd|fop|coa|tga)\b|foramen oval|comunicacion inter(auricular|ventricular)/,
      /\b(cia|civ) (operada|cerrada|congenita)|septal defect|defecto septal|ductus/,
      /transposi(tion|cion) (of|de) (the great|grandes)|coartacion|coarctation|\bfontan\b|marfan/,
      /(vascular|tipo iv) ehlers|ehlers.*vascular|kawasaki|aterosclero|atheroscl|arteriosclero|ateroma/,
      /(estenosis|placas?|obstruccion) (en |de )?(la |las )?(carotid|arteri)|carotid/,
      /peripheral (arter|vascular)|arterial (insufficiency|disease|blockage)|insuficiencia arterial/,
      /vascular periferica|(venous|leg|lung|pulmonary|brain) clots?|arteriopatia|arterial periferica/,
      /claudica|\b(pad|pvd)\b|fiebre reumatica|rheumatic (fever|heart)|chagas/,
      /\bmini-? ?(stroke|ictus)|^tias?( (in|en) )?( ?\d+)?$|\b(a|un|had) tia\b|isquemic[oa] transitori/,
      /transient isch|\bait\b|infarto cerebral/,
      /(mio|peri|endo)carditis|myocarditis/,
      /\bictus\b|derrame cerebral/,
      /^(un |tuve un |mini ?)?derrame\b(?! (pleural|ocular|sinovial|articular|en (el|la) (ojo|rodilla)))/,
      /cerebro ?vascular|embolia|embolism|cerebrovascular|\b(acva?|evc|cva|avm|mav)\b/,
      /(?<!heat ?|sun ?)\bstrokes?\b|aneurism|aneurysm|diseccion (aortica|de aorta)|aortic dissection/,
      /(hemorragia|sangrado) cerebral|(brain|cerebral) (bleed|ha?emorrhage)|subarac?n|subarach|cavernom/,
    ),
    unless: any(
      /^(riesgo|prevenir|prevencion|miedo|sin|no|risk|prevent|fear|without)\b|descartad|ruled out/,
      /breaststroke|corazon (roto|partido|san)|(broken|healthy|good) heart/,
      /(corazon|heart|cardiac).*normal|normal.*(corazon|heart)/,
      /(soplo|murmur).*(inocente|funcional|innocent)|(innocent|functional) (heart )?murmur|heart ?burn/,
    ),
  },
  illLungs: {
    names: any(
      /\b(epoc|copd|coad|ipf|ild|epid|fpi)\b|enfisem|emphysem|fibrosis (pulmonar|quistica)/,
      /(pulmonary|cystic|lung) fibrosis|(bronquitis cronica|chronic bronchitis)|bronquiectas|bronchiectas/,
      /(hipertension|enfermedad|embolia|tromboembolismo|infarto) pulmonar/,
      /pulmonary (\w+ )?(hypertension|disease|embolism)|lung high blood pressure|\bpah\b|smoker'?s lung/,
      /pulmon(es)? de fumador|acute lung|\bards\b|\bsdra\b|\btep\b|interstitial lung/,
      /lung (disease|damage|resection)|insuficiencia respiratoria|respiratory failure/,
      /\basma (\w+ )?(grave|sever[oa]|descontrolad[oa]|(mal|no) controlad[oa]|fuerte)\b/,
      /\b(severe|brittle|uncontrolled|bad|poorly controlled|serious) asthma/,
      /asthma.*(hospital|severe|uncontrolled|steroids)|asma.*(hospital|ingres|uci)/,
      /ox[iy]geno(terapia| (en casa|domiciliario|portatil|por la noche|las 24))/,
      /(con|uso|llevo|necesito) oxigeno|(home|portable|supplemental|on|need) oxygen/,
      /oxygen (at home|therapy|at night|concentrator)|neumotorax|pneumothorax|collapsed lung/,
      /pulmon colapsado|silicosis|asbestosis|neumoconiosis|pneumoconiosis|sarcoid|(alfa|alpha)-? ?1/,
      /lobectom|pneumonectom|neumonectom|derrame pleural|pleural effusion/,
      /pulmon(es)? (\w+ )?(mal|danad|enferm|destroz|hechos? (polvo|trizas))|enferm[oa] de(l| los) pulmon/,
      /pulmones con cicatrices|un solo pulmon|(bad|weak|damaged|scarred) lungs?|lungs (\w+ )?(shot|wrecked|ruined|damaged|scarred)|one lung/,
      /falta (un|medio|(un trozo|parte) del?) pulmon|(part|half|piece|lobe) of (a|my|one|the) (\w+ )?lung/,
      /(fibrosis|cicatrices) en (el|los) pulmon|scar(s|ring) (on|in|of) (my |the |both )?lungs?/,
      /(presion|tension) (alta )?en los pulmones|pressure in (my |the )?lungs|bronquios dilatad/,
      /colapso (un|el) pulmon|lung (has )?collapsed|(sleep|duermo) (with|con) (oxygen|oxigeno)/,
    ),
  },
  // Over in a few weeks, but until then they weigh on heart and lungs.
  infection: {
    names: any(
      /neumonia|pulmonia|pneumonia|(lung|chest|pulmonary) infection/,
      /infeccion (pulmonar|respiratoria|de pulmon|en (el|los) pulmon)|pleures|pleurisy|pleuritis|mononucleos|\bmono$/,
      /glandular fever|enfermedad del beso|\bsepsis|\bseptic|dengue|chikung|\bzika|malaria|paludismo/,
      /tifoidea|typhoid|tuberculos|\btb\b|meningit|pielonefrit|pyelonephrit|whooping|tos ?ferina/,
    ),
    unless: any(
      /vacun|vaccin|\b(shot|jab)\b|pasad[oa]|\blast\b|de pequen|as a (child|kid)|mediterrane|latent/,
    ),
  },
  // Two weeks in which nobody strains themselves, nor leaves out a meal that they can keep.
  shortIllness: {
    names: any(
      /\bgripe\b|\bgripa\b|\bflu\b|influenza|\bcovid|coronavirus|bronquitis|bronchitis/,
      /concuss|conmocion cerebral|traumatismo cran|(egg|oocyte) (retrieval|collection)|puncion (ovarica|folicular)/,
      /(puncion|extraccion|captacion|recogida) de (ovulos|ovocitos)/,
      /(?<!hay |rheumatic |yellow |glandular )\bfever\b|\bfiebre\b(?! (del heno|reumatica|amarilla))/,
      /gastroenterit|(stomach|tummy) (flu|bug|virus)|norovirus|rotavirus|salmonel|campylobac|\bcolera\b/,
      /cholera|(food poisoning|intoxicacion alimentari)|intoxicad[oa]|diarre|diarrh/,
      /\bvomit(o|os|ando|ing|s)?\b|throwing up|can ?n?o?'?t keep (\w+ )?(food|anything) down/,
      /no (retengo|tolero) nada|deshidrat|dehydrat|disenter|dysenter|gastro$|^virus estomacal/,
      /virus (de|en el) (estomago|panza)/,
    ),
    unless: any(
      /(provo\w+|despues de comer|after eating|myself|proposito|chronic|cronic|viaj|travel|coche|\bcar\b|fobia|phobia|miedo|fear)/,
      /vacun|vaccin|\b(shot|jab)\b|pasad[oa]|\blast\b|(long|persistent\w*|post).?covid|covid (persistente|largo|prolongado)/,
    ),
  },
  healing: { names: OPERATION, only: JUST_NOW, unless: SMALL_OPERATION },
  // Only counts where its day is known: most people note what was operated long ago.
  operation: { names: OPERATION, unless: SMALL_OPERATION },
  brokenBone: {
    names: any(
      /\bfractur|\bescayol|\bin a cast\b/,
      new RegExp(`\\b(broken?|dislocated) (my |an? |the )?(\\w+ )?${BONES}`),
      new RegExp(`\\b(rompi|roto) (el|la|un|una) (\\w+ )?${BONES}|\\b${BONES} (rot|dislocad)[oa]s?\\b`),
    ),
    unless: SMALL_OPERATION,
  },
  // An attack of gout hurts as much.
  sprain: { names: any(/esguince|torcid|torcedura|sprain|twisted|\btorn\b|rotura|desgarr/, GOUT) },
  // By itself it limits nobody. With a sprain, a broken bone or an operation there is no walk.
  leg: {
    names: any(
      /tobillo|\bpies?\b|pierna|rodilla|cadera|pelvis|femur|tibia|perone|rotula|menisc|cruzado|aquiles|metatars|juanete/,
      /\b(ankles?|foot|feet|legs?|knees?|kneecap|hips?|heel|toes?|fibula|acl|achilles|bunions?)\b/,
      GOUT,
    ),
  },
  noStrain: {
    names: any(
      /palpitacion|palpitation|(falta|faltando|falta de) (de |el )?(aire|aliento)|me ahogo/,
      /short(ness)? of breath|breathless|disnea|dyspn|(long|persistent|post).?covid/,
      /covid (persistente|largo|prolongado)|(fatiga|cansancio) cronic|chronic fatigue/,
      /\b(me\/cfs|cfs|sfc|em\/sfc)\b|myalgic|encefalomielitis mialgic|rabdomiol|rhabdomyol/,
      /desprendimiento de (la )?retina|(retinal|retina) detach|detached retina|anemia falciforme|sickle/,
      /drepanocit|miastenia|myasthenia|prolapso (uterin|vaginal|pelvic|de (utero|vejiga|matriz))/,
      /(uterine|pelvic( organ)?|bladder) prolapse/,
      // Blood that carries little oxygen.
      /anemia (muy |bastante )?(fuerte|grave|sever[oa]|importante)|(severe|serious|bad) ana?emia|(very|severely) ana?emic/,
      /hemoglobina (muy )?(baja|por los suelos)|hemoglobina (de |a |en )?[4-8]\b(?! ?%)/,
      /(low ha?emoglobin|ha?emoglobin (\w+ )?(low|[4-8]))\b(?! ?%)|celulas falciformes/,
      /(thala?ss?a?emia|talasemia) (major|mayor|intermedia)|\b(me ponen|necesito) transfusiones/,
      /\b(get|need|having|regular) (blood )?transfusions/,
    ),
  },
  chestPain: {
    names: any(
      /(dolor(es)?|opresion|presion|pinchazos?|punzadas?|molestias?|ardor|apreton|peso) (fuerte )?(en|de|del) (el |mi )?pecho\b/,
      /dolor (pecho|precordial)|(dolor|opresion) toracic[oa]/,
      /chest (pains?|tightness|pressure|discomfort|ache)/,
      /(pain|pains|tightness|pressure|ache|discomfort|squeezing|heaviness) (in|on|across) (my |the )?chest/,
      /tight(ness in)? (my |the )?chest/,
      /(duele|aprieta|oprime|pincha|molesta|quema) (mucho |a veces |un poco )?(el )?pecho\b/,
      /pecho (a veces )?(me )?(duele|aprieta|oprim)/,
      /chest (\w+ )?(hurts?|aches?|(is|feels|gets|goes) (\w+ )?(tight|heavy|painful))/,
    ),
  },
  // What comes again
  dizziness: {
    names: any(
      /vertigo|\bmareos\b|\bme (mareo|desmayo)\b|dizziness|dizzy spells|desmayos|\bfaint(ing|s)\b|meniere|\bpots\b/,
      /\bi (get dizzy|(faint|pass out|black ?out)\b)|blackouts|pass(ing|es) out\b|light-? ?headed|sincopes|lipotimias/,
      /perdidas de (conocimiento|conciencia|consciencia)|pierdo el (conocimiento|sentido)/,
      /\bvahidos|se me va la cabeza|ort(h)?ostatic|\b(vppb|bppv)\b|labyrinthit|laberintit|vasovagal/,
      /d[iy]sautonom|room spins/,
    ),
    unless: any(ON_THE_MOVE),
  },
  // Once, or these days: a doctor should have a look first.
  fainted: {
    names: any(
      /desmay|\bfaint(ed)?\b|sincope|syncop|black(ed)? ?out\b|pass(ed)? out\b|lipotimi|\bvahido\b/,
      /perdida de (conocimiento|conciencia|consciencia)/,
      new RegExp(`(?<!\\bme )\\b(mareo|maread[oa]|dizzy)\\b(?!.*(${ON_THE_MOVE.source}))`),
    ),
  },
  hypertension: {
    names: any(
      /hipertens|hypertens|\b(hta|hbp|htn)\b/,
      /\b(tension|presion|ta|pa)( arterial| sanguinea)? (muy |algo |un poco )?(alta|elevada|descompensada)/,
      /(high|raised|elevated) (blood pressure|b\/?p)\b/,
      /(blood pressure|\bbp) (\w+ )?(too |very |a bit )?high/,
      /(sube|subidas? de) (mucho )?(la )?(tension|presion)|(tension|presion) por las nubes/,
      /(tension|presion|\bbp|blood pressure)( arterial)?( (muy )?(alta|descontrolada|descompensada|is|was|around|runs))? ?:? ?(de |of |is )?(a |en )?(1[4-9]|1[4-9]\d|2\d\d)( ?(\/|over|sobre|con|-)|\b(?! (anos|years)))/,
      /(pastillas?|pills?|meds?|tablets?) (para la (tension|presion)|for (my )?(blood pressure|bp))/,
    ),
    unless: any(/ocular|pulmon|portal|intracran|^(sin|no)\b/),
  },
  illKidneys: {
    names: any(
      /\brenal|\brinon|nefro(pat|tic|scler)|nefriti|\bkidney|nephropath|nephriti|nephrotic|nephrosis/,
      /nefrosis|nephroscl|nefrolog|nephrolog|glomerul|alport|\bfsgs\b|berger|dialisis|dialysis|\bdializ/,
      /\bdialys|creatinin[ae] (\w+ )?(alta|elevada|high|raised|[2-9])|(high|raised|elevated) creatinine/,
      /(filtrado( glomerular)?|e?gfr) ?:?(of |de |is )?(muy )?(bajo|low|\d)|low (e?gfr|filtration)/,
      /proteinuri|albuminuri|(proteinas?|albumina) en (la )?orina|protein in (my |the )?(urine|pee)/,
      /\b(erc|irct?|ckd|crf|arf|esrd|eskd|erca|aki)\d?[ab]?\b|uremi|uraemi/,
      /proteinas? por (la )?orina|(los(e|ing)|leak(ing)?) protein/,
    ),
    // These need much water, or leave the kidneys well.
    unless: any(
      /bean|calculo|piedra|litiasis|colico|stone|infecci|infection|pielo|pyelo|trasplant|transplant/,
      /quiste|cyst|poliquis|un solo rinon|one kidney|\bdon(e|ate|ated|ante|or)\b/,
      /(dolor|pain|sore|aching).*(rinon|kidney)|(rinon|kidney).*(dolor|pain|ache)|suprarrenal|adrenal/,
    ),
    always: any(
      /(enfermedad|insuficiencia|fallo|falla) (\w+ )?(renal|del? (los )?rinon)/,
      /(kidney|renal) (disease|failure|insufficiency)|\bno (kidney|renal) function|dialisis|dialysis/,
      /\bdializ|\b(erc|irct?|ckd|esrd|eskd|erca)\d?[ab]?\b|creatinin[ae] (alta|elevada|high)/,
      /high creatinine/,
      // A single cyst does no harm, many of them do.
      /poliquistosis(?! (ovar|hepatica|de (los )?ovar))|(rinon\w*|renal(es)?) poliquistic|\b(ad|ar)?pkd\b/,
      /polycystic (kidney|renal)|poliquistica (renal|del? (los )?rinon)/,
      /(rinones|rinon) (\w+ )?llen[oa]s? de quistes|quistes en (los dos|ambos) rinones/,
      /kidneys? (\w+ )?(full of|covered in) cysts|cysts (in|on) both (my )?kidneys/,
      /\b(one|un solo|single) (kidney|rinon)\b.*\b(half|mal|medias|medio|bad|badly|barely|poorly)\b/,
    ),
  },
  thinBones: {
    names: any(
      /osteoporo|osteopeni|osteogenesis|osteomalac|descalcific/,
      /huesos (muy )?(fragiles|finos|debiles|de cristal|de vidrio|porosos|blandos)/,
      /(thin|thinning|brittle|fragile|weak|porous|soft|crumbling) bones?/,
      /romp\w+ (los )?huesos (con facilidad|facil)|(baja|poca) (densidad|masa) osea/,
      /(densidad|masa) osea (muy )?baja|perdida (de masa |de densidad |de )?(osea|hueso)/,
      /(low|reduced|poor) bone (density|mass)|bone (loss|thinning|density (is )?low)/,
      /t-?score ?(of |de |:)? ?(-|minus|menos)/,
      /(fragility|osteoporotic|compression|insufficiency) fracture/,
      /fractura (por fragilidad|vertebral|osteoporotica|por compresion)|vertebras? aplastad/,
      /aplastamiento vertebral/,
    ),
    unless: any(
      /dent|diente|muela|encia|gum|jaw|mandibul|(riesgo|prevenir|prevencion|risk|prevent).*osteoporo/,
    ),
  },
  // By a medicine, or by themselves: after a fall they can bleed inside.
  bleeds: {
    names: any(
      /anti-?coagul|blood[ -]?thin|thin(s|ning)? (my )?blood|sangre (liquida|aguada)|antiagregante/,
      /antiplatelet|ha?emophil|hemofili|willebrand|factor viii|plaquetas (muy )?bajas|low platelets/,
      /thrombocytop|trombocitop|trombopeni|\b(itp|pti)\b|bleeding disorder|coagulopat/,
      /para (la )?coagulacion|(sangre|blood) (no|does ?n.t|won.t|does not) (\w+ )?(coagul|clot)/,
      /\b(pocas|bajas) plaquetas|low platelet|platelets (\w+ )?(too |very )?low|\b[1-9]\d?[.,]?000 (plaquetas|platelets)/,
      /factor (vii|viii|ix|xi)\b|falta un factor/,
    ),
  },
  wheelchair: {
    names: any(/silla de ruedas|wheel ?chair|\b(para|tetra|cuadri|quadri)ple[jg]/),
    unless: any(/miedo|fear|rampa|\bramp\b|basketball|baloncesto|unos dias|few days/),
  },
  newHip: { names: any(...HIP) },
  newKnee: { names: any(...KNEE) },
  newShoulder: { names: any(...SHOULDER) },
  cancer: { names: CANCER, unless: any(...NO_CANCER) },
  // In treatment, most likely: who has had one may run and fast like everybody else.
  cancerNow: {
    names: CANCER,
    unless: any(
      ...NO_CANCER,
      /remiss?i|cancer[ -]?free|surviv|supervivient|\b(tuve|i had|history of|antecedentes?|previous) /,
    ),
  },
  immunocompromised: {
    names: any(
      /inmunodep|inmunosup|inmunocompr|immunocompr|immunosup|immunodef|inmunodef|quimio|chemo/,
      /tra(n)?splant|(liver|kidney|heart|lung|renal|marrow) tx\b|leucemi|leuk(a)?emi|seropositiv/,
      /\b(vih|hiv|cvid|gvhd|eich|scid)\b|\b(tengo|con|el) sida\b|^sida$|^aids$|neutropeni|agammaglob/,
      /h[iy]pogammaglob|(esplen|splen)ectom|sin bazo|no spleen|asplen|spleen (removed|out)/,
      /(sacaron|quitaron) el bazo/,
      /defensas (muy )?(baj|debil)|(pocas|bajas) defensas|medula que no (fabrica|produce|funciona)|(sistema inmun\w*) (muy )?(baj|debil|deprim)/,
      /(low|weak|weakened|suppressed|compromised|bad) immun|immune?[ -]?(suppress|comprom|defic)/,
      /immune system (is )?(weak|low|suppress|comprom)|le[uk]+open|leucopeni/,
      /(low|bajos) (white (blood )?(cells?|count)|globulos blancos|leucocitos)|(bone marrow|stem cell)/,
      /injerto contra|aplasia medular|aplastic|an?emia aplasica|mielodisplas|myelodysplas/,
    ),
    unless: any(/capilar|pelo|\bhair|cornea|barba|beard|descart|prep\b/),
  },
  dementia: {
    names: any(
      /demencia|dementia|demented|alzheimer|(deterioro|declive) cognitiv|cognitive (impairment|decline)/,
      /cuerpos de lewy|lewy body|frontotemporal|\b(mci|ftd)\b|\bsenil|perdida de (la )?memoria/,
      /memory loss|losing my memory/,
    ),
  },
};
