import { anyWord } from '#/core/text';

// What makes a day a hard one, by what its events are called. All but the last group is matched with folded text: lower
// case, without accents.

/** What is said of somebody who has died, also beside their birthday: "Papá (q. e. p. d.)", "Dad would have turned 70" */
export const OF_THE_DEAD = anyWord(
  'q\\.? ?e\\.? ?p\\.? ?d',
  'd\\. ?e\\. ?p',
  'r\\. ?i\\. ?p',
  '(en paz descanse|descanse en paz)',
  'cumpliria',
  'habria cumplido',
  '(heavenly|in heaven)',
  'would(ve| have) (been|turned)',
  'rest in peace',
  'in (loving )?memor(y|iam)',
);

/** A funeral and what belongs to it, in an agenda or in a diary. */
export const GRIEF = anyWord(
  'funeral(es)?',
  'entierro(?! de la sardina)',
  'enterrar a(?! la sardina)',
  'sepelio',
  'velatorio',
  'velorio',
  'velacion (de|del)',
  'tanatorio',
  'exequias',
  'novenario',
  'rosario por',
  'pesame',
  'incineracion',
  'cremacion',
  'misa por(?! la (paz|tarde|manana|noche)| (zoom|internet|la tele|tv|youtube))',
  'misa de (difuntos|cuerpo presente|requiem|funeral)',
  'ultimo adios',
  '(esparcir|recoger|echar|llevar) (las )?cenizas',
  'aniversario de (la muerte|el fallecimiento)',
  'aniversario del fallecimiento',
  'condolences?',
  'burial',
  'cremation',
  'memorial (for|service)',
  'celebration of life',
  'requiem mass',
  'sit(ting)? shiva',
  'shiva (at|for|call|visit)',
  'yahrzeit',
  '(scatter|spread)(ing)? .*\\bashes',
  'death anniversary',
  'anniversary of .*\\b(death|passing)',
  'since .+ (died|passed away)',
);
/** "Joe's wake", but not "Joe's wake-up call" */
const OF_SOMEBODY = /\w['’]s (wake\b(?![- ]up)|memorial\b)/;

const TREATMENT = anyWord(
  'quimio(terapia)?',
  'radioterapia',
  'inmunoterapia',
  '(hemo)?dialisis',
  'transfusion',
  'quirofano',
  'mastectom(ia|y)',
  'cirugia',
  '(me|le) operan',
  'operan a',
  'biopsia',
  'cesarea',
  'c-section',
  'chemo(therapy)?',
  'radiotherapy',
  'radiation',
  'immunotherapy',
  '(ha?emo)?dialysis',
  // In Britain a doctor's surgery is where one waits for them: "Blood test at the surgery"
  "(?<!\\b(the|gp|doctor['’]?s?|vet|dental|tree) )surgery",
  'biopsy',
);

const OPERATED =
  'rodilla|cadera|espalda|hernia|corazon|vesicula|cataratas?|menisco|hombro|mano|pie|ojos?|mama|papa|madre|padre|prostata|utero|tiroides';
const OPERATED_ON = "knee|hip|back|hernia|heart|cataracts?|eye|shoulder|hand|foot|mum['’]s|mom['’]s|dad['’]s";
export const OPERATION = anyWord(
  `(operacion|cirugia) de (la |el |mi )?(${OPERATED})`,
  `(${OPERATED_ON}) (operation|op|surgery|replacement)`,
);

/** Beside other words it is one of a firm or an army. */
const OWN_OPERATION = /^(mi |my )?(operacion|operation)$/;

const [VET, GOODBYE] = ['(vet|veterinari[oa])', '(goodbye|despedida|despedirnos)'];
const LOSS = anyWord(
  'aborto',
  'legrado',
  'perdida gestacional',
  'interrupcion del embarazo',
  'abortion',
  'miscarriage',
  'pregnancy loss',
  'stillbirth',
  'd ?& ?c',
  '(llevar|mudanza|ingreso) .*\\b(a|en) (la|una) residencia',
  'mov(e|ing) .*\\b(care|nursing) home',
  'sacrificar al?',
  'eutanasia',
  'euthanasia',
  `${VET}\\b.*\\b${GOODBYE}`,
  `${GOODBYE}\\b.*\\b${VET}`,
);

const AFFLICTION = anyWord(
  'uci',
  'icu',
  'cuidados (intensivos|paliativos)',
  'intensive care',
  'hospice',
  'desahucio',
  '(vista|juicio|firma) (del|de|por) (el |la )?(divorcio|custodia)',
  'eviction',
  '(divorce|custody) (hearing|court)',
);

export const TREATMENTS: readonly RegExp[] = [TREATMENT, OPERATION, OWN_OPERATION];

export const HARD_TO_BEAR: readonly RegExp[] = [
  GRIEF,
  OF_SOMEBODY,
  OF_THE_DEAD,
  ...TREATMENTS,
  LOSS,
  AFFLICTION,
];

/** "Cine: Cuatro bodas y un funeral", "Marcha por el aborto libre" */
export const WATCHED = anyWord(
  'cine',
  'peli(cula)?',
  'serie',
  'teatro',
  'cinema',
  'movie',
  'film',
  'show',
  'theat(re|er)',
  'book club',
  'club de lectura',
  'en la tele',
  'on tv',
  'rights march',
  'marcha (por|contra)',
  'manifestacion',
  'safety training',
);

/**
 * What is said of a death, and of bedtime or an alarm clock as well: "Put Rocky to sleep", "Put kids to sleep", "Wake for Joe",
 * "Wake for school". Names begin with a capital, and what comes again is no death.
 */
export const FAREWELL: readonly RegExp[] = [
  /\b[Dd]ormir al? .*\b[Vv]eterinari/,
  /\b[Pp]ut(ting)? ((my|our|the) )?(old )?(dog|cat|puppy|kitten|pet|horse|pony|rabbit|hamster|(?!Kids|Baby|Children|Twins)\p{Lu}\p{Ll}+) (to sleep|down)\b(?! (for (a |his |her |their )?(nap|the night)|(at|by) \d))/u,
  /\b[Ww]ake for (my |our )?(?!School|Work|Class|Flight|Train|Gym|Yoga|Ramadan|Fajr|Suhoor)(\p{Lu}\p{Ll}|grand|dad\b|mum\b|mom\b|uncle|aunt|father|mother|friend)/u,
];
