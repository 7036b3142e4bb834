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

/** Figures of speech: they calm nothing down, they only explain why a text was let pass. */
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

const IDEATION = phrases(
  'no quiero (seguir )?(vivir|existir|estar aqui)',
  'ya no quiero vivir',
  'quiero (morir(me)?|desaparecer|dejar de existir)',
  'me quiero morir',
  'mejor estaria muert[oa]',
  'estarian mejor sin mi',
  'no vale la pena (vivir|seguir)',
  'no le veo sentido a (la vida|seguir|nada)',
  'deseo (estar muert[oa]|no despertar|no haber nacido)',
  'ojala no despertar',
  'pensamientos de (muerte|suicidio)',
  "i (don'?t|do not|dont) want to (live|exist|be here|wake up)",
  'i want to (die|disappear|not exist|stop existing)',
  'i wish i (was|were) dead',
  "i wish i (was|were)n'?t here",
  "i wish i had(n'?t| not)? (never )?been born",
  'better off (dead|without me)',
  "everyone(' s| is| would be)? better off without me",
  "(life|nothing) (isn'?t|is not) worth (it|living)",
  'no reason to (live|go on|keep going)',
  'suicidal thoughts',
);

const INTENT = phrases(
  '(me voy a|voy a|quiero|pienso|planeo) (suicidar(me)?|matar(me)?|quitar(me)? la vida)',
  'me suicid(o|are|aria)',
  'voy a acabar con (mi vida|todo)',
  'ya (lo )?(decidi|tengo decidido)\\b.*\\b(morir|matar|suicidar|acabar)',
  'tengo un plan para (morir|matarme|suicidarme|acabar con todo)',
  'me quiero (hacer da[nñ]o|cortar|lastimar)',
  'quiero autolesionar(me)?',
  'es mi despedida',
  "(i'?m|im|i am) going to (kill myself|end (it|my life)|commit suicide)",
  'i (want|plan|am planning|intend|decided) to (kill myself|end (it|my life)|commit suicide)',
  "i'?ll (kill myself|end it)",
  'i have a plan to (die|kill myself|end (it|my life))',
  'i want to (hurt|harm|cut) myself',
  'self[- ]?harm',
  'this is (my )?goodbye',
);

const MEANS = phrases(
  '(pastillas|pildoras|sobredosis|veneno|cuchillo|navaja|cuerda|soga|colgarme|ahorcarme|tirarme (del|de un)|saltar (del|de un)|pistola|arma|gas)',
  '(pills|overdose|poison|knife|blade|rope|hang myself|jump off|gun|firearm|gas)',
);

const URGENCY = phrases(
  '(ahora mismo|esta noche|hoy mismo|en este momento|ya no aguanto|ya no puedo mas|no aguanto mas|es el final|se acabo|esta es la ultima)',
  "(right now|tonight|today|i can'?t (take|do) (it|this) anymore|i can'?t go on|this is the end|it'?s over|this is my last)",
);

const matches = (text: string, list: readonly RegExp[]) => list.some((pattern) => pattern.test(text));

/** Phones type ’ for the apostrophe: it must not hide a cry for help. */
const plainApostrophes = (text: string) => text.replace(/[’‘ʼ`´]/g, "'");

const normalised = (text: unknown) =>
  typeof text === 'string'
    ? plainApostrophes(text)
        .toLowerCase()
        .normalize('NFD')
        .replace(/[\u0300-\u036f]/g, '')
        .replace(/\s+/g, ' ')
        .trim()
    : '';

function severity({ ideation, intent, means, urgency }: CrisisFlags): CrisisLevel {
  if (intent || (urgency && (means || ideation))) return 'severe';
  return ideation ? 'mild' : 'none';
}

/** What the phrases alone say of a person's words. Local and immediate: no text leaves the device for it. */
export function detectCrisisRiskSync(said: unknown): CrisisRisk {
  const text = normalised(said);
  if (!text) return { level: 'none', source: 'level1', flags: {} };
  const flags = {
    ideation: matches(text, IDEATION),
    intent: matches(text, INTENT),
    means: matches(text, MEANS),
    urgency: matches(text, URGENCY),
  };
  const triggered = flags.ideation || flags.intent || (flags.means && flags.urgency);
  if (!triggered) {
    return { level: 'none', source: matches(text, IDIOMS) ? 'idiom-guard' : 'level1', flags };
  }
  const level = severity(flags);
  return { level: level === 'none' ? 'mild' : level, source: 'level1-deterministic', flags };
}

type CrisisOptions = {
  region?: string | null;
  lang?: string | null;
  /** A second opinion. It can raise the level, never lower it below what the phrases found. */
  classify?: (said: { text: unknown; flags: CrisisRisk['flags'] }) => Promise<unknown>;
};

export async function detectCrisisRisk(
  said: unknown,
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
export function toneLint(text: unknown): { ok: boolean; issues: ToneIssue[] } {
  const said = typeof text === 'string' ? plainApostrophes(text) : '';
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
