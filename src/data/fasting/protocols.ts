/*
 * Holds the fasting protocols as constant data, in two lists that share their ids. PROTOCOLS has
 * the bare hours with a translation key, while FASTING_PROTOCOLS adds bilingual texts, a level and
 * a difficulty for presentation. Both contain the same nine ids in the same order and repeat the
 * same hours, but no code here ties them together, so a change to one has to be made in the other
 * too. DEFAULT_PROTOCOL and DAILY_PROTOCOL_IDS point to entries by id, and LEVEL_LABELS turns a
 * catalogue level into words.
 */
import type { Pair } from '#/i18n/pick';

export type FastingProtocol = {
  /**
   * A plain string, so the compiler does not notice a misspelt id. DEFAULT_PROTOCOL,
   * DAILY_PROTOCOL_IDS and the catalogue have to spell it exactly as PROTOCOLS does.
   */
  id: string;
  /** The part of the keys under `fasting.protocol` that names it. */
  i18nKey: string;
  /**
   * Null means that no length is set, as for custom, while 0 means no eating window at all, as for
   * 24h and 36h. A plain truthiness test would mix the two up, so compare with null.
   */
  eatHours: number | null;
  /**
   * Can exceed a day, as 36h does, so 24 minus this value is not always the eating time. It is
   * null in the same row as eatHours.
   */
  fastHours: number | null;
};

/**
 * From 12:12 to OMAD the two numbers add up to 24: 16:8 fasts 16 and eats 8, OMAD fasts 23 and
 * eats 1. The id puts the fasting hours first but the rows put eatHours first, which is easy to
 * swap when adding one. The i18nKey follows no single rule that could be computed from the id:
 * 16:8 has p168, but 24h has p24 without the h.
 */
export const PROTOCOLS: readonly FastingProtocol[] = [
  { id: '12:12', i18nKey: 'p1212', eatHours: 12, fastHours: 12 },
  { id: '14:10', i18nKey: 'p1410', eatHours: 10, fastHours: 14 },
  { id: '16:8', i18nKey: 'p168', eatHours: 8, fastHours: 16 },
  { id: '18:6', i18nKey: 'p186', eatHours: 6, fastHours: 18 },
  { id: '20:4', i18nKey: 'p204', eatHours: 4, fastHours: 20 },
  { id: 'OMAD', i18nKey: 'omad', eatHours: 1, fastHours: 23 },
  { id: '24h', i18nKey: 'p24', eatHours: 0, fastHours: 24 },
  { id: '36h', i18nKey: 'p36', eatHours: 0, fastHours: 36 },
  { id: 'custom', i18nKey: 'custom', eatHours: null, fastHours: null },
];

/** Stands in for a protocol that is missing or that nobody knows. */
export const DEFAULT_PROTOCOL = '16:8';

/** The protocols that repeat every day. */
export const DAILY_PROTOCOL_IDS: readonly string[] = ['12:12', '14:10', '16:8', '18:6', '20:4', 'OMAD'];

/**
 * In the catalogue, beginner goes with difficulty 1 and 2, intermediate with 3, and advanced with
 * 4 and 5. Both values are written by hand, so nothing keeps them in step.
 */
export type FastingLevel = 'beginner' | 'intermediate' | 'advanced';
/**
 * The type does not tie the lengths of the two lists together. The catalogue keeps them equal,
 * with each item translated at the same position.
 */
type Texts = { es: readonly string[]; en: readonly string[] };

/** A protocol as the catalogue presents it. */
export type CatalogProtocol = {
  id: string;
  /**
   * The label to show, which can differ from the id: 24h has "24 h" with a space, and custom has a
   * pencil sign. Look a protocol up by id, not by this.
   */
  code: string;
  /**
   * Required makes both languages mandatory, so an entry that lacks one of them does not compile.
   */
  name: Required<Pair>;
  description: Required<Pair>;
  bestFor: Required<Pair>;
  warning: Required<Pair>;
  benefits: Texts;
  level: FastingLevel;
  /** 1, the easiest, to 5. */
  difficulty: number;
  /**
   * Left out for custom, where PROTOCOLS writes null instead. Code that reads both lists has to
   * allow for undefined here and null there.
   */
  fastHours?: number;
  eatHours?: number;
};

/**
 * Some texts depend on the hours of their entry: 14:10 speaks of eating within the next ten hours,
 * and 16:8 of noon to eight. Changing eatHours there means rewriting the description in both
 * languages.
 */
export const FASTING_PROTOCOLS: readonly CatalogProtocol[] = [
  {
    id: '12:12',
    code: '12:12',
    name: { es: 'Ayuno de noche', en: 'Overnight fast' },
    description: {
      es: 'Doce horas sin comer, casi todas durmiendo: cenas a las ocho y desayunas a las ocho.',
      en: 'Twelve hours without food, most of them asleep: dinner at eight, breakfast at eight.',
    },
    bestFor: { es: 'Empezar sin notarlo.', en: 'Starting without noticing.' },
    warning: { es: '', en: '' },
    benefits: {
      es: ['Acaba con el picoteo nocturno', 'Ayuda a dormir sin el estómago lleno'],
      en: ['Ends late-night snacking', 'Helps you sleep without a full stomach'],
    },
    level: 'beginner',
    difficulty: 1,
    fastHours: 12,
    eatHours: 12,
  },
  {
    id: '14:10',
    code: '14:10',
    name: { es: 'Desayuno tardío', en: 'Late breakfast' },
    description: {
      es: 'Retrasas el desayuno un par de horas y comes durante las diez siguientes.',
      en: 'You push breakfast back a couple of hours and eat within the next ten.',
    },
    bestFor: { es: 'Quien ya lleva bien doce horas.', en: 'Anyone at ease with twelve hours.' },
    warning: { es: '', en: '' },
    benefits: {
      es: ['Caben tres comidas', 'Compatible con la vida familiar'],
      en: ['Leaves room for three meals', 'Fits family life'],
    },
    level: 'beginner',
    difficulty: 2,
    fastHours: 14,
    eatHours: 10,
  },
  {
    id: '16:8',
    code: '16:8',
    name: { es: 'Ocho horas para comer', en: 'Eight hours to eat' },
    description: {
      es: 'Comes entre el mediodía y las ocho de la tarde. Dos comidas y algo entre medias.',
      en: 'You eat between noon and eight in the evening. Two meals and something in between.',
    },
    bestFor: { es: 'Una rutina que se sostiene meses.', en: 'A routine that lasts for months.' },
    warning: {
      es: 'Si te mareas o entrenas fuerte en ayunas, acórtalo.',
      en: 'If you feel dizzy or train hard while fasting, shorten it.',
    },
    benefits: {
      es: ['Menos decisiones sobre qué comer', 'Facilita comer menos sin contar', 'Energía más estable'],
      en: ['Fewer decisions about food', 'Makes it easier to eat less without counting', 'Steadier energy'],
    },
    level: 'beginner',
    difficulty: 2,
    fastHours: 16,
    eatHours: 8,
  },
  {
    id: '18:6',
    code: '18:6',
    name: { es: 'Seis horas para comer', en: 'Six hours to eat' },
    description: {
      es: 'Dos comidas completas, por ejemplo a la una y a las siete.',
      en: 'Two full meals, for instance at one and at seven.',
    },
    bestFor: { es: 'Quien domina las dieciséis horas.', en: 'Anyone who has mastered sixteen hours.' },
    warning: {
      es: 'Cuida la proteína: en dos comidas cuesta llegar.',
      en: 'Mind your protein: two meals make it hard to reach.',
    },
    benefits: {
      es: ['Más horas usando grasa como energía', 'Tardes con menos hambre'],
      en: ['More hours running on fat', 'Less hungry evenings'],
    },
    level: 'intermediate',
    difficulty: 3,
    fastHours: 18,
    eatHours: 6,
  },
  {
    id: '20:4',
    code: '20:4',
    name: { es: 'Cuatro horas para comer', en: 'Four hours to eat' },
    description: {
      es: 'Una comida grande y otra pequeña en una sola tarde.',
      en: 'One large meal and one small one within a single afternoon.',
    },
    bestFor: { es: 'Días sueltos, no todas las semanas.', en: 'Single days, not every week.' },
    warning: {
      es: 'Es fácil comer de menos o darse un atracón. Planifica lo que vas a comer.',
      en: 'It is easy to eat too little or to binge. Plan what you will eat.',
    },
    benefits: {
      es: ['Un día muy sencillo de organizar', 'Pausa larga para la digestión'],
      en: ['A very simple day to organize', 'A long rest for digestion'],
    },
    level: 'advanced',
    difficulty: 4,
    fastHours: 20,
    eatHours: 4,
  },
  {
    id: 'OMAD',
    code: 'OMAD',
    name: { es: 'Una comida al día', en: 'One meal a day' },
    description: {
      es: 'Toda la comida del día en una hora.',
      en: 'All of the day’s food within one hour.',
    },
    bestFor: { es: 'Experiencia larga y uso ocasional.', en: 'Long experience and occasional use.' },
    warning: {
      es: 'No es para todos los días: cuesta cubrir lo que tu cuerpo necesita.',
      en: 'Not for every day: it is hard to cover what your body needs.',
    },
    benefits: { es: ['Una sola comida que preparar'], en: ['A single meal to prepare'] },
    level: 'advanced',
    difficulty: 4,
    fastHours: 23,
    eatHours: 1,
  },
  {
    id: '24h',
    code: '24 h',
    name: { es: 'Un día entero', en: 'A whole day' },
    description: {
      es: 'De una cena a la cena siguiente, con agua e infusiones.',
      en: 'From one dinner to the next, with water and herbal tea.',
    },
    bestFor: { es: 'Una vez por semana como mucho.', en: 'Once a week at most.' },
    warning: {
      es: 'No conduzcas ni entrenes fuerte si te notas débil. Rómpelo sin culpa.',
      en: 'Do not drive or train hard if you feel weak. Break it without guilt.',
    },
    benefits: {
      es: ['Descanso completo para la digestión', 'Aprendes a distinguir hambre de costumbre'],
      en: ['A full rest for digestion', 'You learn to tell hunger from habit'],
    },
    level: 'advanced',
    difficulty: 5,
    fastHours: 24,
    eatHours: 0,
  },
  {
    id: '36h',
    code: '36 h',
    name: { es: 'Día y medio', en: 'A day and a half' },
    description: {
      es: 'Desde una cena hasta el desayuno de dos días después.',
      en: 'From one dinner until breakfast two days later.',
    },
    bestFor: { es: 'Solo con supervisión de un profesional.', en: 'Only under professional supervision.' },
    warning: {
      es: 'Habla antes con tu médico. Nunca con medicación para la glucosa ni en el embarazo.',
      en: 'Talk to your doctor first. Never on glucose medication or during pregnancy.',
    },
    benefits: {
      es: ['Una pausa muy larga, para ocasiones contadas'],
      en: ['A very long pause, for rare occasions'],
    },
    level: 'advanced',
    difficulty: 5,
    fastHours: 36,
    eatHours: 0,
  },
  {
    id: 'custom',
    code: '✎',
    name: { es: 'A tu manera', en: 'Your own way' },
    description: {
      es: 'Abres y cierras la ventana de comida a las horas que tú digas.',
      en: 'You open and close your eating window whenever you say.',
    },
    bestFor: { es: 'Turnos, familia y semanas distintas.', en: 'Shifts, family and uneven weeks.' },
    warning: { es: '', en: '' },
    benefits: { es: ['Se adapta a tu horario'], en: ['Adapts to your schedule'] },
    level: 'beginner',
    difficulty: 2,
  },
];

/**
 * The Record type demands a label for each level, so a level added to FastingLevel does not
 * compile until it is named here.
 */
export const LEVEL_LABELS: Record<FastingLevel, Required<Pair>> = {
  beginner: { es: 'Para empezar', en: 'To start with' },
  intermediate: { es: 'Con práctica', en: 'With practice' },
  advanced: { es: 'Con experiencia', en: 'With experience' },
};
