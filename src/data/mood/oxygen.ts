/** By how much larger a drop has to be with this condition before it is mentioned. */
export const RESP_TOLERANCE: Readonly<Record<string, number>> = {
  asthma: 1.5,
  heart: 1.6,
  apnea: 1.8,
  copd: 2.2,
};
/** For a condition that isn't listed. */
export const OTHER_TOLERANCE = 1.5;

export const OXYGEN_LABELS = {
  noData: {
    es: 'Aún no tengo lecturas de tu oxígeno.',
    en: 'I don’t have your oxygen readings yet.',
  },
  learning: {
    es: 'Estoy aprendiendo cuál es tu oxígeno normal. Con unas noches más te cuento.',
    en: 'I’m still learning what your normal oxygen looks like. A few more nights and I’ll tell you.',
  },
  stable: {
    es: 'Tu oxígeno se mantiene en tu rango de siempre.',
    en: 'Your oxygen is holding in your usual range.',
  },
  above: {
    es: 'Tu oxígeno va bien estos días.',
    en: 'Your oxygen is doing well these days.',
  },
  gentle: {
    es: 'Tu oxígeno nocturno ha estado un poco por debajo de tu normal estos días. Descansar bien suele ayudar.',
    en: 'Your night-time oxygen has been a little below your normal these past few days. Resting well often helps.',
  },
} as const;
