/*
 * Holds the Spanish and English wording for how daily readings go together with mood and with each
 * other. There are two sets. DRIVER_PHRASES has whole sentences, looked up by reading and then by
 * direction, while LINK_STARTS and LINK_ENDS have the two halves of a sentence, a condition on one
 * reading and what tends to happen then. The key lists are the source of the key types, and the
 * tables are typed by those keys, so a list and its table have to change together. Nothing is
 * computed here: the direction and the text for {t} have to come from the caller.
 */
import type { TextPair } from '#/i18n/pick';

/** Readings of a day that are compared with its mood. */
export const WELLBEING_SIGNALS = ['sleepMin', 'steps', 'activeKcal', 'restHR', 'waterMl'] as const;
/**
 * The union of the five strings above, taken from the array so that the list and the type can't
 * drift apart. This rests on `as const`: without it the type would widen to string and
 * DRIVER_PHRASES could lack a reading unnoticed. With it, a sixth reading in the list stops the
 * table from compiling until it has both an up and a down text.
 */
export type WellbeingSignal = (typeof WELLBEING_SIGNALS)[number];

/**
 * Both directions are required, so a lookup by a known key has a text whichever way the link goes.
 * What the direction belongs to differs by table. In DRIVER_PHRASES it is the mood's, while the
 * reading is taken to be higher: restHR.down says that a higher pulse goes with a lower mood. In
 * LINK_ENDS it is the outcome's own: restHR.down says that the pulse itself is lower.
 */
type UpDown = Record<'up' | 'down', TextPair>;

/** What to say when the mood rises, or falls, with a reading. */
export const DRIVER_PHRASES: Readonly<Record<WellbeingSignal, UpDown>> = {
  sleepMin: {
    up: { es: 'Cuanto más duermes, mejor es tu día', en: 'The more you sleep, the better your day' },
    down: {
      es: 'Los días que duermes de más, tu ánimo baja',
      en: 'On days you sleep longer, your mood dips',
    },
  },
  steps: {
    up: { es: 'Los días que más caminas, tu ánimo sube', en: 'On days you walk more, your mood rises' },
    down: { es: 'Los días que más caminas, tu ánimo baja', en: 'On days you walk more, your mood dips' },
  },
  activeKcal: {
    up: { es: 'Moverte más va con un ánimo mejor', en: 'Moving more goes with a better mood' },
    down: {
      es: 'Tras los días más intensos, tu ánimo baja',
      en: 'On your most intense days, your mood dips',
    },
  },
  restHR: {
    up: {
      es: 'Con el pulso en reposo más alto, tu ánimo sube',
      en: 'With a higher resting pulse, your mood rises',
    },
    down: {
      es: 'Con el pulso en reposo más alto, tu ánimo baja',
      en: 'With a higher resting pulse, your mood dips',
    },
  },
  waterMl: {
    up: { es: 'Los días que bebes más agua, tu ánimo sube', en: 'On days you drink more, your mood rises' },
    down: { es: 'Los días que bebes más agua, tu ánimo baja', en: 'On days you drink more, your mood dips' },
  },
};

/**
 * What can stand in the first half of a link sentence. Water is waterCups here but waterMl in
 * WELLBEING_SIGNALS, so a key of one list can't be used blindly in the other's table. The wording
 * for water names no unit either, so the text put in for {t} has to bring its own.
 */
export const LINK_DRIVERS = ['sleepMin', 'steps', 'activeKcal', 'restHR', 'waterCups'] as const;
/**
 * Keys LINK_STARTS. There is no up or down on this side, because each start speaks of the days
 * above the median.
 */
export type LinkDriver = (typeof LINK_DRIVERS)[number];
/**
 * What can stand in the second half. Mood is only ever an outcome and water only a driver; the
 * other four readings are in both lists and can take either half.
 */
export const LINK_OUTCOMES = ['mood', 'steps', 'sleepMin', 'activeKcal', 'restHR'] as const;
/**
 * Keys LINK_ENDS, where each outcome needs both directions.
 */
export type LinkOutcome = (typeof LINK_OUTCOMES)[number];

/** {t} is the median of the driver: "7.5h", "8k pasos". */
export const LINK_STARTS: Readonly<Record<LinkDriver, TextPair>> = {
  sleepMin: { es: 'las noches que duermes >{t}', en: 'the nights you sleep >{t}' },
  steps: { es: 'los días que caminas >{t}', en: 'the days you walk >{t}' },
  activeKcal: { es: 'en tus días más activos (>{t})', en: 'on your more active days (>{t})' },
  restHR: {
    es: 'en los días con el pulso en reposo más alto (>{t})',
    en: 'on the days your resting pulse is higher (>{t})',
  },
  waterCups: { es: 'los días que bebes >{t}', en: 'the days you drink >{t}' },
};

/**
 * Second halves, written in lower case and without a placeholder so that they can follow a start.
 * With steps as the driver, "8k pasos" for {t} and sleepMin going up, the Spanish halves are "los
 * días que caminas >8k pasos" and "duermes más". Up means that the value is higher, not that the
 * day is better: for restHR it is a higher pulse.
 */
export const LINK_ENDS: Readonly<Record<LinkOutcome, UpDown>> = {
  mood: {
    up: { es: 'tu ánimo suele subir', en: 'your mood tends to rise' },
    down: { es: 'tu ánimo suele bajar', en: 'your mood tends to dip' },
  },
  steps: {
    up: { es: 'te mueves más', en: 'you move more' },
    down: { es: 'te mueves menos', en: 'you move less' },
  },
  sleepMin: {
    up: { es: 'duermes más', en: 'you sleep more' },
    down: { es: 'duermes menos', en: 'you sleep less' },
  },
  activeKcal: {
    up: { es: 'gastas más energía', en: 'you’re more active' },
    down: { es: 'gastas menos energía', en: 'you’re less active' },
  },
  restHR: {
    up: { es: 'tu pulso en reposo es más alto', en: 'your resting pulse is higher' },
    down: { es: 'tu pulso en reposo es más bajo', en: 'your resting pulse is lower' },
  },
};
