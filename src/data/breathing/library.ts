/*
 * Holds the catalogue of breathing exercises and the intents they are grouped under. Each exercise
 * is built once, when the module loads, from a bare list of seconds that is matched by position to
 * the phase labels. Exercises point to an intent by its key, and the assistant's own names point
 * to exercises by their id. The texts carry Spanish and English side by side, so whoever shows
 * them picks the language.
 */
import type { TextPair } from '#/i18n/pick';

/** "hold" is the pause with full lungs, "hold2" the one with empty lungs. */
const PHASE_LABELS = ['inhale', 'hold', 'exhale', 'hold2'] as const;

/**
 * Derived from the list above, whose order matters too: `pattern` gives the first number to the
 * first label, so reordering the labels would change every exercise.
 */
export type PhaseLabel = (typeof PHASE_LABELS)[number];
export type BreathingPhase = { label: PhaseLabel; seconds: number };

const INTENT_KEYS = ['calm', 'sleep', 'energy', 'focus', 'sos'] as const;
/**
 * A new key widens this type, but the compiler does not ask for a matching entry in `INTENTS`,
 * which is a plain array.
 */
export type IntentKey = (typeof INTENT_KEYS)[number];

/**
 * Spanish comes first. Both arguments are strings, so the compiler won't notice if they are
 * swapped.
 */
const say = (es: string, en: string) => ({ es, en });

/** What the user wants from the exercise. `short` is its name where there is little room. */
export type BreathingIntent = {
  key: IntentKey;
  icon: string;
  label: TextPair;
  tagline: TextPair;
  /**
   * A single string for both languages, unlike the label. Where it is absent, the label is the
   * only name there is.
   */
  short?: string;
};

export const INTENTS: readonly BreathingIntent[] = [
  {
    key: 'calm',
    icon: 'leaf-outline',
    label: say('Calmar', 'Calm'),
    tagline: say('Baja el ritmo y suelta tensión', 'Slow down and release tension'),
  },
  {
    key: 'sleep',
    icon: 'moon-outline',
    label: say('Dormir', 'Sleep'),
    tagline: say('Prepara el cuerpo para descansar', 'Prepare your body to rest'),
  },
  {
    key: 'energy',
    icon: 'flash-outline',
    label: say('Energía', 'Energy'),
    tagline: say('Despierta y actívate', 'Wake up and get going'),
  },
  {
    key: 'focus',
    icon: 'eye-outline',
    label: say('Foco', 'Focus'),
    tagline: say('Estabiliza la mente para concentrarte', 'Steady your mind to concentrate'),
  },
  {
    key: 'sos',
    icon: 'pulse-outline',
    label: say('Crisis / SOS', 'Crisis / SOS'),
    tagline: say('Para un momento de ansiedad o pánico', 'For a moment of anxiety or panic'),
    short: 'SOS',
  },
];

/**
 * A session lasts `rounds` times the sum of its phases: `calm-478` takes 4 × (4 + 7 + 8) = 76
 * seconds.
 */
export type BreathingPattern = {
  /**
   * `ASSISTANT_PATTERNS` refers to this as a plain string, so renaming an id here breaks that link
   * without a type error.
   */
  id: string;
  intent: IntentKey;
  /** How many breaths a session has. */
  rounds: number;
  name: TextPair;
  desc: TextPair;
  /**
   * Go by the label, not the index, since empty phases are dropped: [4, 0, 6] becomes inhale 4 and
   * exhale 6, so index 1 is the exhale there but the hold in [4, 7, 8].
   */
  phases: readonly BreathingPhase[];
};

/** `seconds` are those of each phase in their order; a phase of 0 seconds is left out. */
const pattern = (
  id: string,
  intent: IntentKey,
  seconds: readonly number[],
  rounds: number,
  name: TextPair,
  desc: TextPair,
): BreathingPattern => ({
  id,
  intent,
  rounds,
  name,
  desc,
  phases: PHASE_LABELS.map((label, at) => ({ label, seconds: seconds[at] ?? 0 })).filter(
    (phase) => phase.seconds > 0,
  ),
});

/**
 * A skipped phase in the middle needs its 0 to keep later numbers under the right label, while a
 * missing last number counts as 0. Thus [4, 7, 8] has no `hold2`, and [4, 4, 4, 4] has all four
 * phases. Two entries may share their seconds and differ in intent and rounds, as `calm-478` and
 * `sleep-478` do, so the id is what tells them apart.
 */
export const BREATHING_LIBRARY: readonly BreathingPattern[] = [
  pattern(
    'calm-478',
    'calm',
    [4, 7, 8],
    4,
    say('Relajación 4-7-8', 'Relaxing 4-7-8'),
    say(
      'Inhala 4, retén 7, exhala 8. La exhalación larga calma el sistema nervioso.',
      'Inhale 4, hold 7, exhale 8. The long exhale calms your nervous system.',
    ),
  ),
  pattern(
    'calm-46',
    'calm',
    [4, 0, 6],
    6,
    say('Calma 4-6', 'Calm 4-6'),
    say(
      'Exhalación un poco más larga que la inhalación. Sencillo y muy relajante.',
      'Exhale a little longer than you inhale. Simple and very soothing.',
    ),
  ),
  pattern(
    'sleep-478',
    'sleep',
    [4, 7, 8],
    6,
    say('Para dormir 4-7-8', 'Sleep 4-7-8'),
    say(
      'El clásico para conciliar el sueño. Hazlo en la cama, a oscuras.',
      'The classic for falling asleep. Do it in bed, in the dark.',
    ),
  ),
  pattern(
    'sleep-deep',
    'sleep',
    [4, 0, 8],
    8,
    say('Descanso profundo 4-8', 'Deep rest 4-8'),
    say(
      'Exhalación muy larga (el doble que la inhalación) para soltar el día y dormir.',
      'A very long exhale (double the inhale) to let go of the day and drift off.',
    ),
  ),
  pattern(
    'energy-62',
    'energy',
    [6, 0, 2],
    8,
    say('Energiza 6-2', 'Energize 6-2'),
    say(
      'Inhalación larga y exhalación corta. Activa el cuerpo sin cafeína.',
      'Long inhale, short exhale. Wakes up your body without caffeine.',
    ),
  ),
  pattern(
    'energy-44',
    'energy',
    [4, 0, 4],
    8,
    say('Activa 4-4', 'Activate 4-4'),
    say(
      'Respiración pareja y enérgica para arrancar el día o cortar el bajón de la tarde.',
      'Even, brisk breathing to start the day or beat the afternoon slump.',
    ),
  ),
  pattern(
    'focus-box',
    'focus',
    [4, 4, 4, 4],
    5,
    say('Caja 4-4-4-4', 'Box 4-4-4-4'),
    say(
      'Box breathing: cuatro tiempos iguales. Lo usan los Navy SEAL para estabilizar la mente.',
      'Box breathing: four equal counts. Used by Navy SEALs to steady the mind.',
    ),
  ),
  pattern(
    'focus-55',
    'focus',
    [5, 0, 5],
    6,
    say('Coherencia 5-5', 'Coherence 5-5'),
    say(
      'Respiración coherente (~6 por minuto). Equilibra el corazón y aclara la cabeza.',
      'Coherent breathing (~6 per minute). Balances the heart and clears your head.',
    ),
  ),
  pattern(
    'sos-long-exhale',
    'sos',
    [4, 0, 8],
    6,
    say('Calma ahora 4-8', 'Calm now 4-8'),
    say(
      'Exhalación larga, sin aguantar el aire. Pensado para ansiedad o pánico: empieza con un toque.',
      'Long exhale, no breath-holding. Built for anxiety or panic: start with one tap.',
    ),
  ),
  pattern(
    'sos-physio-sigh',
    'sos',
    [4, 1, 7],
    5,
    say('Suspiro fisiológico', 'Physiological sigh'),
    say(
      'Dos inhalaciones cortas y una exhalación muy larga: la forma más rápida de bajar el estrés.',
      'Two short inhales and a long exhale: the fastest way to lower stress.',
    ),
  ),
];

/** What the assistant calls some of them. */
export const ASSISTANT_PATTERNS: Readonly<Record<string, string>> = {
  478: 'calm-478',
  box: 'focus-box',
  energize: 'energy-62',
};
