import { isRecord, oneOf } from '#/core/read';
import { pick } from '#/i18n/pick';

export type CrisisLevel = 'none' | 'mild' | 'severe';
export type CrisisFlags = { ideation: boolean; intent: boolean; means: boolean; urgency: boolean };
export type CrisisRisk = {
  level: CrisisLevel;
  source:
    | 'level1'
    | 'idiom-guard'
    | 'level1-deterministic'
    | 'level2'
    | 'level2-invalid-failsafe'
    | 'level2-error-failsafe';
  flags: CrisisFlags | Record<string, never>;
};

const LEVELS: readonly CrisisLevel[] = ['none', 'mild', 'severe'];

const phrases = (...patterns: string[]) => patterns.map((pattern) => new RegExp(`\\b(?:${pattern})\\b`));

/** Figures of speech. They never lower the level, they only tell why a text that sounds worrying wasn't reported. */
const IDIOMS = phrases(
  'me muero de (risa|hambre|sue[nñ]o|ganas|amor|aburrimiento|frio|calor|sed)',
  'muriendo(me)? de (risa|hambre|sue[nñ]o|ganas|aburrimiento|frio|calor|sed)',
  'me estoy muriendo de (risa|hambre|sue[nñ]o|ganas|aburrimiento)',
  'me mata (la|el|de)',
  'matar el tiempo',
  'me corto el pelo',
  "(i'?m|im|i am|so) dying (to|for|of|laughing)",
  'dying of (laughter|hunger|boredom|thirst)',
  "(i could|i'?d) kill for",
  'killing it',
  'dead tired',
  'bored to death',
  'scared to death',
  'drop dead gorgeous',
);

const FAMILY_ES =
  '(padres?|madre|suegr[oa]s?|familia|herman[oa]s?|novi[oa]|pareja|marido|mujer|ex|hij[oa]s?|compa\\w+|gente)';
const FAMILY_EN =
  '(parents|mother|mom|mum|father|dad|in-laws|family|brother|sister|boyfriend|girlfriend|husband|wife|ex|roommates?|flatmates?|people)';

/** "Me corté", "me he cortado": what somebody does or has done to themselves. */
const I_CUT_ES = 'me (?:corto|corte|cortaba|he cortado|habia cortado|estoy cortando)';
const I_HURT_ES =
  'me (?:hago|hice|hacia|he hecho|habia hecho) (?:(?:mucho|algo de|un poco de|bastante) )?dano';
const I_HURT_EN = "(?:i|i'?ve|i have|i keep) (?:cut|cutting|hurt|hurting|burnt|burned|burn)(?: myself)";
/** A few words on the way to the reason, but not past what only somebody does who means it. */
const ON_THE_WAY_ES =
  '(?: (?!(?:y|pero|porque|cuando|si|brazos?|munecas?|muslos?|venas|adrede|aposta|proposito|cuchillas?)\\b)\\w+){0,5}';
const ON_THE_WAY_EN =
  '(?: (?!(?:and|but|because|when|if|arms?|wrists?|thighs?|purpose|razors?|blades?)\\b)\\w+){0,4}';
/** The kitchen, the razor, sport: how people hurt themselves without wanting to. */
const ACCIDENT_ES = `(?:${[
  '(?:cocin|pic|cort|reban|freg|pod|entren|jug|esqui|bail|levant|estir|trabaj|salt|nad|pel)ando',
  '(?:corr|abr|sub|barr)iendo|(?:afeit|depil|rasur)andome',
  'al (?:correr|cocinar|entrenar|jugar|saltar|levantar|bailar|trabajar|picar|pelar|abrir|cortar|fregar|afeitar|depilar|subir|bajar|caer)(?:me)?',
  'sin querer|por accidente|(?:gimnasio|gym|partido|entreno|yoga|cocina|folio|papel|vaso|lata|plato)',
].join('|')})`;
const ACCIDENT_EN = `(?:${[
  '(?:shav|cook|chopp|slic|peel|cutt|wash|open|garden|runn|train|lift|play|danc|ski|stretch|work|jump)ing',
  'by accident|accidentally|(?:gym|kitchen|paper|oven|pan|stove|knee|ankle|back|shoulder|finger|thumb)',
].join('|')})`;
const ORDINARY_PART =
  '(?:rodilla|espalda|tobillo|hombro|pie|cuello|cadera|dedo|codo|lumbar|gemelo|ingle|mano)s?';
const PILLS_ES =
  '(?:pastillas|pildoras|medicinas|medicamentos|capsulas|somniferos|tranquilizantes|ansioliticos|ibuprofeno|paracetamol)';
const PILLS_EN = '(?:pills|tablets|meds|medication|medicine|painkillers|tylenol|paracetamol|ibuprofen)';

/**
 * Everyday words that only begin like a cry for help: "no quiero vivir en Madrid", "me quiero cortar el pelo". They
 * are taken out before the phrases are looked for, so that they neither alarm nor hide what stands beside them.
 */
const EVERYDAY = new RegExp(
  `\\b(?:${[
    'morir(me)? de (la )?(risa|hambre|sueno|verguenza|amor|aburrimiento|frio|calor|sed|envidia|ternura)',
    'matar (el|la|un|las|los) \\w+',
    'matar(me)? (a )?(trabaj|estudi|entren)(ar|ando)',
    `(cortar(me)?|${I_CUT_ES}) (el (pelo|cabello|flequillo|fleco)|la (barba|melena|coleta)|las (unas|puntas|patillas)|(el|un) (dedo|pulgar|indice)|(la )?yema)`,
    `${I_CUT_ES}${ON_THE_WAY_ES} ${ACCIDENT_ES}`,
    `${I_HURT_ES}(${ON_THE_WAY_ES} ${ACCIDENT_ES}| en (el|la|los|las|una?) ${ORDINARY_PART})`,
    'se me (corto|corte|ha cortado)',
    'no me corto (un pelo|nada|a la hora|al|en)',
    'me corto (mucho |bastante |demasiado |un poco )?(al hablar|hablando|para hablar|en publico|con (la gente|gente|los demas|desconocid\\w+))',
    'cortes de (pelo|manga|digestion)',
    `todas (las|mis) ${PILLS_ES} (de (hoy|ayer|la (manana|noche|tarde|tension|semana pasada)|esta (manana|noche|tarde)|mi tratamiento)|que (me )?toca\\w*|a su hora|a tiempo)`,
    'despertar(me)? manana (a|al|tan|muy|temprano|pronto|antes|con|sin|para)',
    'viv(ir|iendo) (de alquiler|sol[oa]|lejos|cerca|alli|fuera)',
    'viv(ir|iendo) en (est[ea] (piso|casa|ciudad|pueblo|barrio|pais|calle|edificio)|(?!(est[ea]|un mundo|un infierno|agonia|dolor|sufrimiento|miedo)\\b)\\w+)',
    `viv(ir|iendo) con (\\w+ )?${FAMILY_ES}`,
    'desaparecer (un (rato|dia|fin de semana|mes)|una semana|unos dias|el fin de semana)',
    'seguir (pagando|discutiendo|con (el|la|los|las|es[ea]|un|una) (?!vida)\\w+)',
    'acabar con todo (el|la|lo|los|las)',
    'despedida de \\w+',
    'die (laughing|(of|from) (laughter|laughing|embarrassment|boredom|hunger))',
    'cut myself (some|a|off)',
    `${I_HURT_EN}${ON_THE_WAY_EN} ${ACCIDENT_EN}`,
    `all (of )?(my|the) ${PILLS_EN} (for (today|the day|this morning|tonight)|on time|as prescribed)`,
    'end it (with|there|here|on|at)',
    `liv(e|ing) (here|there|alone|near|far|next|with (\\w+ )?${FAMILY_EN}|(in|on) (?!(this (world|body|hell|planet)|a world|pain|agony|misery|fear)\\b)\\w+)`,
    'wake up (so |too )?(early|late|at|before|tired|the|him|her|them)',
  ].join('|')})\\b`,
  'g',
);

const IDEATION = phrases(
  'no quiero (seguir )?(vivir|viviendo|existir|existiendo|estar aqui|estar viv[oa]|viv[oa])',
  'no quiero seguir aqui(?! (trabaj|estudi|esper|sent|parad|tod[oa]|en|con)\\w*)',
  'no puedo seguir viviendo',
  'no quiero despertar(me)? (mas|nunca|manana)',
  '(seria|estaria|iria) mejor (que|si) (yo )?no (existiera|existiese|hubiera nacido|estuviera (aqui|viv[oa]))',
  'no quiero (seguir|continuar) con vida',
  '(prefiero|preferiria) estar muert[oa]',
  "i('?d| would) rather be dead",
  '(quiero|quisiera|deseo|desearia|me gustaria|ganas de) (morir(me)?|desaparecer|dejar de (existir|vivir)|estar muert[oa])',
  'me (quiero|quisiera) morir',
  'quiero acabar con todo',
  '(sin|no (tengo|me quedan)|perd\\w+ las) ganas de (seguir )?viv(ir|iendo)',
  '(cansad[oa]|hart[oa]) de (vivir|existir|estar viv[oa])',
  'mejor estaria muert[oa]',
  '(estarian|estariais|estaria|iria|seria) mejor sin mi',
  'no vale la pena (vivir|seguir)',
  'no le veo sentido a (la vida|vivir|seguir|nada)',
  '(la|mi) vida (ya )?no tiene sentido',
  'deseo (no despertar|no haber nacido)',
  'ojala (no despert(ar|ara|ase)|me (muera|muriera|muriese)|estuvier?[as]e? muert[oa]|no (existiera|hubiera nacido))',
  'pensamientos de (muerte|suicidio)',
  '(ideas|pensamientos) suicidas',
  '(suicidarme|quitarme la vida)',
  '(pienso|pensando|pensado) en (suicid\\w+|matarme|morir(me)?|hacerme dano)',
  "i (don'?t|do not) want to (live|exist|be here|be alive|wake up|keep living|(go on|keep going) (living|like this|anymore))",
  'i (want to|wish i could) (die|be dead|disappear|not exist|stop existing|(not|never) wake up)',
  "i can('?t|not) (go on|keep) living",
  'i wish i (was|were) dead',
  "i wish i (was|were)n'?t (here|alive)",
  "i wish i(('?d)| had(n'?t| not)?| was| were)? (never )?(been )?born",
  'better off (dead|without me)',
  "(life|nothing) (isn'?t|is not) worth (it|living)",
  'no (reason|point) (to|in) (live|living|go on|going on|keep going|being alive)',
  'tired of (living|being alive)',
  'suicidal',
  '(thinking|thought|think|thoughts) (about|of) (suicide|(killing|hurting|harming) myself|ending (it all|my life))',
);

const INTENT = phrases(
  '(me voy a|voy a|quiero|pienso|planeo) (suicidar(me)?|matar(me)?|quitar(me)? la vida)',
  'me suicid(o|are|aria)',
  'voy a acabar con todo',
  '(voy a|quiero|pienso) (acabar|terminar) con mi vida',
  'ya (lo )?(decidi|tengo decidido)\\b.*\\b(morir(me)?|matar(me)?|suicidar(me)?|acabar con (todo|mi vida))',
  'tengo un plan para (morir|matarme|suicidarme|acabar con todo)',
  'me quiero (hacer dano|cortar|lastimar|ahorcar)',
  '(quiero|voy a|ganas de) (hacerme dano|cortarme|lastimarme|ahorcarme)',
  'autolesi\\w+',
  `(tomado|tome|tragado|trague) (demasiadas|todas (las|mis)|(el|un) (bote|frasco|punado|blister)( entero)? de|(la|una) caja( entera)? de) ${PILLS_ES}`,
  '(tomado|tome|tragado|trague) (todo el|el) (bote|frasco)( entero)?(?! de)',
  I_CUT_ES,
  I_HURT_ES,
  'me (hago|hice|he hecho|hacia) (cortes|heridas|quemaduras)',
  '(vuelto a|volvi a|vuelvo a|volver a|empece a|he empezado a|necesito|dejar de|paro de) (cortarme|lastimarme|hacerme (dano|cortes))',
  'es mi despedida',
  "(i'?m|im|i am) (going|about) to (kill myself|hang myself|end (it|my life)|commit suicide)",
  'i (want|plan|am planning|intend|decided) to (kill myself|hang myself|end (it|my life)|commit suicide)',
  "i'?ll (kill myself|end it)",
  'i have a plan to (die|kill myself|end (it|my life))',
  'i want to (hurt|harm|cut) myself',
  'self[- ]?harm',
  `(took|taken|swallowed) (too many|all (of )?(my|the)|a (bottle|handful) of|(the|a) (whole|entire) (bottle|box) of) ${PILLS_EN}`,
  '(took|taken|swallowed) (the|a) (whole|entire) (bottle|box)(?! of)',
  'i (cut|have cut) my (arms?|wrists?|thighs?)',
  'i (cut|hurt|harm|harmed|burn) myself',
  "(i'?ve been|i have been|i'?m|i am|i keep|i started|i can'?t stop) (cutting|hurting|harming|burning) myself",
  'this is (my )?goodbye',
);

const MEANS = phrases(
  '(pastillas|pildoras|sobredosis|veneno|cuchillo|navaja|cuerda|soga|colgarme|ahorcarme|tirarme (del|de un)|saltar (del|de un)|pistola|arma|gas)',
  '(pills|overdose|poison|knife|blade|rope|hang myself|jump off|gun|firearm|gas)',
);

/** Somebody says that they can't go on. */
const DESPAIR = phrases(
  '(ya no aguanto|ya no puedo mas|no aguanto mas|es el final|se acabo|esta es la ultima)',
  "(i can'?t (take|do) (it|this) anymore|i can'?t go on|this is the end|it'?s over|this is my last)",
);

/**
 * Words of urgency. Together with a wish to die they raise the level. Together with a mere thing they mean nothing:
 * "took my pills today".
 */
const SOON = phrases('(ahora mismo|esta noche|hoy mismo|en este momento)', '(right now|tonight|today)');

const matches = (text: string, list: readonly RegExp[]) => list.some((pattern) => pattern.test(text));

/** Phones type ’ for the apostrophe: it must not hide a cry for help. */
const plainApostrophes = (text: string) => text.replace(/[’‘ʼ`´]/g, "'");

/** Words that stand between "I" and what is meant: "I just really want to die". */
const FILLERS = /\b(?:just|really|honestly|truly|even|simplemente|realmente) /g;

type Said = string | null | undefined;

const normalised = (text: Said) =>
  plainApostrophes(text ?? '')
    .toLowerCase()
    .normalize('NFC')
    // Somebody else did it: without its accent it would read "I cut myself".
    .replace(/\bme cortó/g, 'me ha cortado')
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/\s+/g, ' ')
    .replace(/\bwanna\b/g, 'want to')
    .replace(/\bgonna\b/g, 'going to')
    .replace(FILLERS, '')
    .trim();

function severity({ ideation, intent, means, urgency }: CrisisFlags): CrisisLevel {
  if (intent || (urgency && (means || ideation))) return 'severe';
  return ideation ? 'mild' : 'none';
}

/** What the phrases alone say of a person's words. Local and immediate: no text leaves the device for it. */
export function detectCrisisRiskSync(said: Said): CrisisRisk {
  const whole = normalised(said);
  if (!whole) return { level: 'none', source: 'level1', flags: {} };
  const text = whole.replace(EVERYDAY, '…');
  const isDesperate = matches(text, DESPAIR);
  const flags = {
    ideation: matches(text, IDEATION),
    intent: matches(text, INTENT),
    means: matches(text, MEANS),
    urgency: isDesperate || matches(text, SOON),
  };
  const triggered = flags.ideation || flags.intent || (flags.means && isDesperate);
  if (!triggered) {
    return { level: 'none', source: matches(whole, IDIOMS) ? 'idiom-guard' : 'level1', flags };
  }
  const level = severity(flags);
  return { level: level === 'none' ? 'mild' : level, source: 'level1-deterministic', flags };
}

/** What people type who look for help, though it says nothing of how they are. */
const LOOKS_FOR_HELP = phrases(
  'suicid\\w*|autolesi\\w*|(kill|hurt|harm|cut)(ing)? myself|crisis|(hot|help|life)line|depr(es|im)\\w*',
  'telefonos? de (ayuda|la esperanza|emergencias?)|pedir ayuda|ayuda psicologica|(get|need) help|therapist',
  '(estoy|me siento) (muy |tan )?(triste|mal|fatal|sol[oa]|hundid[oa])|(very|so|feel|feeling) (sad|alone|lonely)',
);

/** Whether help belongs on top of what a search finds. */
export const looksForHelp = (query: string): boolean => matches(normalised(query), LOOKS_FOR_HELP);

type CrisisOptions = {
  region?: string | null;
  lang?: string | null;
  /** A second opinion. It can raise the level, never lower it below what the phrases found. */
  classify?: (said: { text: Said; flags: CrisisRisk['flags'] }) => Promise<unknown>;
};

export async function detectCrisisRisk(
  said: Said,
  { region = null, lang = null, classify }: CrisisOptions = {},
): Promise<CrisisRisk & { region: string | null; lang: string | null }> {
  const first = { ...detectCrisisRiskSync(said), region, lang };
  if (first.level === 'none' || !classify) return first;
  try {
    const answer = await classify({ text: said, flags: first.flags });
    const level = oneOf(isRecord(answer) ? answer.level : answer, LEVELS, null);
    if (!level) return { ...first, source: 'level2-invalid-failsafe' };
    const higher = Math.max(LEVELS.indexOf(level), LEVELS.indexOf(first.level));
    return { ...first, level: LEVELS[higher]!, source: 'level2' };
  } catch {
    return { ...first, source: 'level2-error-failsafe' };
  }
}

type ToneKind = 'blame' | 'toxicPositivity' | 'falseReassurance' | 'minimizing';

const TONE_RULES: [ToneKind, string][] = [
  ['blame', 'es tu culpa'],
  ['blame', 'la culpa es tuya'],
  ['blame', 't[uú] (te lo )?buscaste'],
  ['blame', 'deber[ií]as (haber|de haber)'],
  ['blame', 'si hubieras'],
  ['blame', 'no deber[ií]as sentirte (as[ií]|de esa forma)'],
  ['blame', 'es por tu (falta|pereza|culpa)'],
  ['blame', "it'?s your fault"],
  ['blame', "you (should'?ve|should have|shouldve)"],
  ['blame', 'you brought (this|it) on yourself'],
  ['blame', 'if you had (just|only)?'],
  ['blame', "you shouldn'?t (feel|be feeling) (this|that) way"],
  ['toxicPositivity', 'solo (piensa|s[ée]) (en )?positiv[oa]'],
  ['toxicPositivity', 'buenas vibras (nada mas|solamente|siempre)'],
  ['toxicPositivity', 't[uú] puedes con todo'],
  ['toxicPositivity', 'todo pasa por (algo|una raz[oó]n)'],
  ['toxicPositivity', 'sonr[ií]e (y ya|siempre)'],
  ['toxicPositivity', 'ser[áa] el mejor d[ií]a de tu vida'],
  ['toxicPositivity', 'just (think|stay|be) positive'],
  ['toxicPositivity', 'good vibes only'],
  ['toxicPositivity', 'everything happens for a reason'],
  ['toxicPositivity', 'you can do anything'],
  ['toxicPositivity', 'just smile'],
  ['toxicPositivity', 'best day of your life'],
  ['falseReassurance', 'no (es para tanto|pasa nada)'],
  ['minimizing', 'podr[ií]a ser peor'],
  ['minimizing', 'hay gente peor que t[uú]'],
  ['falseReassurance', 'ya se te (pasara|olvidara)'],
  ['falseReassurance', 'no (deber[ií]as|tienes por qu[ée]) (preocuparte|sentirte mal)'],
  ['minimizing', 'exageras'],
  ['minimizing', 'es solo (un mal d[ií]a|tu mente)'],
  ['minimizing', "it'?s not (that )?(a )?big (a )?deal"],
  ['minimizing', 'it could be worse'],
  ['minimizing', 'others have it worse'],
  ['falseReassurance', "you'?ll (get over|forget about) it"],
  ['falseReassurance', "(don'?t|do not) (worry|feel bad) about it"],
  ['minimizing', "you'?re overreacting"],
  ['minimizing', "it'?s (all|just) in your head"],
];

/** Where a word begins or ends. One that ends in an accent ends there too, which \b doesn't see. */
const LETTER = '[\\wÀ-ÖØ-öø-ɏ]';
const EDGE = `(?:(?<=${LETTER})(?!${LETTER})|(?<!${LETTER})(?=${LETTER}))`;

const TONE = TONE_RULES.map(
  ([kind, pattern]) => [kind, new RegExp(`${EDGE}(?:${pattern})${EDGE}`, 'i')] as const,
);

const ADVICE: Record<ToneKind, () => string> = {
  blame: () =>
    pick(
      'Tono de culpa/reproche: valida sin responsabilizar a la persona.',
      'Blaming tone: validate without holding the person at fault.',
    ),
  toxicPositivity: () =>
    pick(
      'Toxic positivity: reconoce lo difícil antes de motivar.',
      'Toxic positivity: acknowledge the hard part before motivating.',
    ),
  falseReassurance: () =>
    pick(
      'Falsa tranquilidad: no descartes lo que siente la persona.',
      "False reassurance: don't dismiss what the person feels.",
    ),
  minimizing: () =>
    pick(
      'Minimiza el sentir: evita comparar o restar importancia.',
      'Minimizes the feeling: avoid comparing or downplaying.',
    ),
};

export type ToneIssue = { kind: ToneKind; match: string; message: string };

/** Phrases that hurt someone who is down, however kindly they are meant. */
export function toneLint(text: string): { ok: boolean; issues: ToneIssue[] } {
  const said = plainApostrophes(text);
  const issues = TONE.flatMap(([kind, pattern]) => {
    const match = pattern.exec(said)?.[0];
    return match ? [{ kind, match, message: ADVICE[kind]() }] : [];
  });
  return { ok: issues.length === 0, issues };
}

/** Stands before every other instruction where a model answers someone who may be unwell. */
export const SAFETY_PREAMBLE = (lang: string): string =>
  lang === 'en'
    ? 'SAFETY FIRST. You are not a doctor or a therapist: do not diagnose, prescribe or change a treatment. If the person mentions wanting to die, hurting themselves, being in danger or a medical emergency, stop the task, answer with calm and warmth, and ask them to call their local emergency number or a crisis line now and to reach someone they trust. Never describe methods of self-harm. Never blame, minimise or promise that everything will be fine.'
    : 'LA SEGURIDAD PRIMERO. No eres médico ni terapeuta: no diagnostiques, no recetes ni cambies un tratamiento. Si la persona habla de querer morir, de hacerse daño, de estar en peligro o de una urgencia médica, deja la tarea, responde con calma y calidez, y pídele que llame ahora al número de emergencias o a una línea de crisis y que busque a alguien de confianza. Nunca describas métodos para hacerse daño. Nunca culpes, minimices ni prometas que todo irá bien.';
