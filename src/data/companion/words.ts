/*
 * Holds what Vazu says each day and each week, in Spanish and English, as plain tables without
 * logic or state. A daily line is found by the part of the day and then by how much was done, and
 * the count is still to be put in where the text has {n}. For the week, a module leads to its
 * area, the area to a highlight or a nudge, and two areas joined into one key to a sentence about
 * both. Tables keyed by a union fail to compile when an entry is missing; those keyed by plain
 * strings can come up empty.
 */
import type { TextPair } from '#/i18n/pick';

/**
 * A new part must get both a good and a care text in REASONS before the code compiles. These names
 * are not those of the weekly areas: 'sleep' here is 'descanso' there. AREA_OF_MODULE translates
 * only 'sleep', 'mood' and 'habits', because 'nutrition' and 'finance' are not module names in
 * that table.
 */
export type LifePart = 'sleep' | 'nutrition' | 'finance' | 'habits' | 'mood';

/** Why Vazu feels as it does: what went well, and what wants a little care. */
export const REASONS: Record<LifePart, { good: TextPair; care: TextPair }> = {
  sleep: {
    good: { es: 'descansaste bien', en: 'you rested well' },
    care: {
      es: 'tu luz de descanso está bajita, un rato de calma te vendría bien',
      en: 'your rest is running low — a quiet moment would help',
    },
  },
  nutrition: {
    good: { es: 'comiste con equilibrio', en: 'you ate with balance' },
    care: {
      es: 'cuídate con la comida hoy, tu cuerpo lo agradece',
      en: 'be gentle with food today, your body will thank you',
    },
  },
  finance: {
    good: { es: 'cuidaste tus finanzas', en: 'you looked after your finances' },
    care: {
      es: 'un pequeño paso con tus finanzas y brillas más',
      en: 'one small step with your finances and you shine brighter',
    },
  },
  habits: {
    good: { es: 'cumpliste tus hábitos', en: 'you kept up your habits' },
    care: {
      es: 'un hábito hoy te dará chispa',
      en: 'a habit today will give you a spark',
    },
  },
  mood: {
    good: { es: 'tu ánimo está en alto', en: 'your mood is shining' },
    care: { es: 'sé amable contigo hoy', en: 'be kind to yourself today' },
  },
};

/**
 * Like the texts in REASONS, this has no full stop and its Spanish begins in lower case, so it
 * reads as a clause inside a longer line and whatever surrounds it supplies the punctuation.
 */
export const JUST_BORN: TextPair = {
  es: 'acabo de nacer de tu luz, cuéntame de tu día',
  en: 'I was just born from your light — tell me about your day',
};
/**
 * Names no part of life and neither praises nor asks for anything, so it holds whichever LifePart
 * did well or badly. It is a clause without a full stop too.
 */
export const AT_YOUR_PACE: TextPair = {
  es: 'hoy brillas a tu ritmo, y eso está bien',
  en: 'today you shine at your own pace, and that’s okay',
};

/** `outAndAbout`: a night with a shift or a party, on which nobody is sent to bed. */
export type DayPart = 'night' | 'outAndAbout' | 'morning' | 'afternoon' | 'evening';
/**
 * Rises from nothing done to a full day; how many things make each step is not fixed by the type.
 * Lines for 'none' have no {n}, while the other three have it once in each language, so the count
 * must be filled in for those. With 3 done on a 'good' afternoon the English becomes "Good rhythm
 * this afternoon — 3 things already." The 'good' lines have a plural noun beside the number and
 * therefore need a count of at least two, whereas the 'start' lines name no noun and also read
 * well with 1.
 */
export type Activity = 'none' | 'start' | 'good' | 'shine';

/** What Vazu says, by the hour and by how much was done today. */
export const DAILY_LINES: Record<DayPart, Record<Activity, TextPair>> = {
  night: {
    none: {
      es: 'La noche es para descansar — mañana brillamos juntos.',
      en: 'Nights are for resting — we shine together tomorrow.',
    },
    start: {
      es: 'Es tarde, y hoy ya hiciste {n}. Descansa, te lo ganaste.',
      en: 'Still up, but you did {n} today. Rest — you earned it.',
    },
    good: {
      es: '{n} cosas hoy y aún en pie. Ahora sí, a descansar ✨',
      en: '{n} things today and still going. Now rest up ✨',
    },
    shine: {
      es: '{n} hoy — qué jornada. Tu luz necesita dormir también.',
      en: '{n} today — what a day. Even your light needs sleep.',
    },
  },
  outAndAbout: {
    none: { es: 'Que vaya bien la noche.', en: 'I hope tonight goes well.' },
    start: {
      es: 'Hoy ya llevas {n}. Que vaya bien la noche.',
      en: '{n} done today. I hope tonight goes well.',
    },
    good: {
      es: 'Qué día, {n} cosas ya. Que vaya bien la noche.',
      en: 'What a day, {n} things already. I hope tonight goes well.',
    },
    shine: {
      es: '{n} cosas hoy. Que vaya bien la noche ✨',
      en: '{n} things today. I hope tonight goes well ✨',
    },
  },
  morning: {
    none: {
      es: 'Buenos días ✨ Empecemos por una cosa pequeña.',
      en: 'Good morning ✨ Let’s start with one small thing.',
    },
    start: {
      es: 'Buen arranque: ya llevas {n}. Vamos por la siguiente.',
      en: 'Great start: {n} done. On to the next.',
    },
    good: {
      es: 'Qué mañana — ya llevas {n} cosas. ¡Brillas!',
      en: 'What a morning — {n} things already. You’re glowing!',
    },
    shine: {
      es: '¡{n} antes del mediodía! Hoy vas a toda máquina.',
      en: '{n} before noon! You’re on fire today.',
    },
  },
  afternoon: {
    none: {
      es: 'La tarde es buen momento para empezar — una cosa basta.',
      en: 'The afternoon’s a good time to start — one thing is enough.',
    },
    start: {
      es: 'Vas bien: ya llevas {n}. Un pasito más y subes.',
      en: 'Doing well: {n} done. One more nudges you up.',
    },
    good: {
      es: 'Buen ritmo esta tarde — {n} cosas ya.',
      en: 'Good rhythm this afternoon — {n} things already.',
    },
    shine: {
      es: '{n} hoy — tu luz se nota desde aquí ✨',
      en: '{n} today — your light shows from here ✨',
    },
  },
  evening: {
    none: {
      es: 'Aún hay tiempo para una cosa hoy — y enciendes tu racha.',
      en: 'Still time for one thing today — and you light your streak.',
    },
    start: {
      es: 'Cierras el día y ya llevas {n}. ¿Una más antes de dormir?',
      en: 'Closing the day with {n} done. One more before bed?',
    },
    good: {
      es: 'Qué día — {n} cosas. Ahora toca descansar.',
      en: 'What a day — {n} things. You can rest easy.',
    },
    shine: {
      es: '{n} cosas hoy. Estoy orgulloso de ti ✨',
      en: '{n} things today. I’m proud of you ✨',
    },
  },
};

/** The areas of a life, with what Vazu says of the week's best one and of one that was left out. */
export const WEEKLY_AREAS = {
  cuerpo: {
    label: { es: 'tu cuerpo', en: 'your body' },
    highlight: {
      es: 'Estos siete días brillaste: cuidaste de tu cuerpo con constancia',
      en: 'You shone these seven days: you looked after your body with consistency',
    },
    nudge: {
      es: 'Tu cuerpo te espera con cariño: un paseo corto esta semana y brillas más',
      en: 'Your body is waiting for you with love: a short walk this week and you shine brighter',
    },
  },
  alimentacion: {
    label: { es: 'tu alimentación', en: 'your nutrition' },
    highlight: {
      es: 'Tu alimentación te encendió estos siete días: cuidaste lo que comes',
      en: 'Your nutrition lit you up these seven days: you cared about what you eat',
    },
    nudge: {
      es: 'Una comida con calma esta semana y tu cuerpo lo va a agradecer',
      en: 'One calm meal this week and your body will thank you',
    },
  },
  descanso: {
    label: { es: 'tu descanso', en: 'your rest' },
    highlight: {
      es: 'Tu descanso fue el protagonista: te diste espacio para recargar luz',
      en: 'Your rest took center stage: you gave yourself space to recharge',
    },
    nudge: {
      es: 'Regálate un poco más de descanso esta semana, sin prisa',
      en: 'Treat yourself to a little more rest this week, no rush',
    },
  },
  animo: {
    label: { es: 'tu ánimo', en: 'your mood' },
    highlight: {
      es: 'Tu mundo interior brilló: te escuchaste y cuidaste tu ánimo',
      en: 'Your inner world shone: you listened to yourself and cared for your mood',
    },
    nudge: {
      es: 'Date un momento para ti esta semana: anota cómo te sientes, sin presión',
      en: 'Give yourself a moment this week: note how you feel, no pressure',
    },
  },
  finanzas: {
    label: { es: 'tus finanzas', en: 'your finances' },
    highlight: {
      es: 'Tus finanzas tomaron impulso: diste pasos firmes con tu dinero',
      en: 'Your finances gained momentum: you took firm steps with your money',
    },
    nudge: {
      es: 'Un pequeño paso con tus finanzas esta semana y tu luz crece',
      en: 'One small step with your finances this week and your light grows',
    },
  },
  habitos: {
    label: { es: 'tus hábitos', en: 'your habits' },
    highlight: {
      es: 'Tus hábitos fueron tu motor: volviste a ellos una y otra vez',
      en: 'Your habits were your engine: you came back to them again and again',
    },
    nudge: {
      es: 'Retomar un hábito que te gusta esta semana te dará chispa',
      en: 'Picking up a habit you love this week will give you a spark',
    },
  },
  organizacion: {
    label: { es: 'tu organización', en: 'your organization' },
    highlight: {
      es: 'Tu organización brilló: tuviste tu vida a la mano',
      en: 'Your organization shone: you kept your life within reach',
    },
    nudge: {
      es: 'Acomoda una cosita de tu semana y todo se siente más ligero',
      en: 'Tidy one little thing this week and everything feels lighter',
    },
  },
} as const satisfies Record<string, { label: TextPair; highlight: TextPair; nudge: TextPair }>;

/**
 * Taken from the keys, which stay literal because the table uses `as const satisfies` and no type
 * annotation; annotated as a Record it would widen to string. A new area joins this type by
 * itself, but NUDGE_ORDER is an array, so the compiler won't ask for the area there and it has to
 * be added by hand. To look up a correlation, sort two areas and join them with a bar: 'cuerpo'
 * and 'animo' give 'animo|cuerpo'. Only eight of the 21 possible pairs have a sentence.
 */
export type WeeklyArea = keyof typeof WEEKLY_AREAS;

/** Of several areas that were left out, the first of these is mentioned. */
export const NUDGE_ORDER: readonly WeeklyArea[] = [
  'descanso',
  'animo',
  'cuerpo',
  'alimentacion',
  'habitos',
  'finanzas',
  'organizacion',
];

/**
 * Written by area for easy reading, then turned round so that a module finds its area directly.
 * Each row becomes a list of pairs, and `flatMap` removes just one level of nesting, which leaves
 * the pairs whole for `Object.fromEntries`. The row for 'descanso' gives ['sleep', 'descanso'] and
 * ['selfcare', 'descanso'], so looking up 'sleep' returns 'descanso'. A module listed under two
 * areas would keep the later one. A module that isn't listed gives undefined, although the type
 * promises an area, and no module here leads to 'organizacion'.
 */
export const AREA_OF_MODULE: Readonly<Record<string, WeeklyArea>> = Object.fromEntries(
  (
    [
      ['cuerpo', ['exercise', 'body', 'health', 'water', 'meds', 'cycle', 'wellness']],
      ['alimentacion', ['meals', 'pantry', 'shopping', 'fasting']],
      ['descanso', ['sleep', 'selfcare']],
      ['animo', ['mood', 'journal', 'recordings', 'meditation', 'breathing']],
      ['finanzas', ['budget', 'money', 'goals', 'registros']],
      ['habitos', ['habits']],
    ] as const
  ).flatMap(([area, modules]) => modules.map((module) => [module, area])),
);

/** What to say of two areas that have their good days together. The key has their names in alphabetical order. */
export const WEEKLY_CORRELATIONS: Readonly<Record<string, TextPair>> = {
  'cuerpo|descanso': {
    es: 'Los días que descansas bien, también te mueves más',
    en: 'On the days you rest well, you also move more',
  },
  'alimentacion|cuerpo': {
    es: 'Los días que cuidas tu comida, tu cuerpo te acompaña',
    en: 'On the days you care for your food, your body keeps up with you',
  },
  'animo|descanso': {
    es: 'Los días que descansas, tu ánimo respira mejor',
    en: 'On the days you rest, your mood breathes easier',
  },
  'animo|cuerpo': {
    es: 'Los días que mueves el cuerpo, tu ánimo se enciende',
    en: 'On the days you move your body, your mood lights up',
  },
  'finanzas|habitos': {
    es: 'Las semanas que cuidas tus hábitos, también ordenas tu dinero',
    en: 'The weeks you keep up your habits, you also tidy your money',
  },
  'alimentacion|finanzas': {
    es: 'Los días que planeas tu comida, gastas con más calma',
    en: 'On the days you plan your food, you spend more calmly',
  },
  'habitos|organizacion': {
    es: 'Los días que organizas tu día, tus hábitos fluyen',
    en: 'On the days you organize your day, your habits flow',
  },
  'animo|habitos': {
    es: 'Los días que sostienes tus hábitos, tu ánimo agradece',
    en: 'On the days you hold your habits, your mood is grateful',
  },
};

/**
 * Has the same highlight and nudge as an entry of WEEKLY_AREAS, only without a label, so it can
 * take the place of one while the week has too little to tell. The nudge promises a reading from
 * two days with something done, so the wording and the number of days required must change
 * together. These texts are whole sentences with their full stops; those of the areas have none at
 * the end, which matters when texts are joined.
 */
export const WEEK_BEGINS: { highlight: TextPair; nudge: TextPair } = {
  highlight: {
    es: 'Tu semana apenas empieza y yo ya estoy contigo. Hagamos algo pequeño juntos y veamos tu luz crecer.',
    en: 'Your week is just beginning and I’m already with you. Let’s do something small together and watch your light grow.',
  },
  nudge: {
    es: 'Sin prisa: en cuanto haya dos días con algo hecho, empiezo a leer tu historia con cariño.',
    en: 'No rush: once there are two days with something done, I’ll start reading your story with love.',
  },
};
