import type { Pair } from '#/i18n/pick';

type Words = {
  /** What was noticed, and how it is said where it stands out clearly. */
  info: Pair;
  watch: Pair;
  /** A small thing to try. */
  idea: Pair;
  /** The same after three days and more. */
  still: Pair;
};

/** What a gentle alert says. Never a diagnosis: what changed, and something kind to do. */
export const ALERT_WORDS = {
  sleep: {
    info: { es: 'Duermes algo menos.', en: 'You are sleeping a little less.' },
    watch: { es: 'Duermes menos.', en: 'You are sleeping less.' },
    idea: { es: 'Prueba a acostarte media hora antes.', en: 'Try going to bed half an hour earlier.' },
    still: {
      es: 'Deja una noche libre para recuperar sueño.',
      en: 'Keep one evening free to catch up on sleep.',
    },
  },
  steps: {
    info: { es: 'Te mueves algo menos.', en: 'You are moving a little less.' },
    watch: { es: 'Te mueves menos.', en: 'You are moving less.' },
    idea: { es: 'Un paseo corto ya cuenta.', en: 'A short walk already counts.' },
    still: {
      es: 'Busca un rato fijo para salir, aunque sean diez minutos.',
      en: 'Find a fixed time to go out, even for ten minutes.',
    },
  },
  mood: {
    info: { es: 'Tu ánimo está algo más bajo.', en: 'Your mood is a little lower.' },
    watch: { es: 'Tu ánimo está más bajo.', en: 'Your mood is lower.' },
    idea: { es: 'Haz hoy algo pequeño que te siente bien.', en: 'Do one small thing today that feels good.' },
    still: {
      es: 'Cuéntaselo a alguien de confianza. Si sigue así, hablar con un profesional ayuda.',
      en: 'Tell someone you trust. If it goes on, talking to a professional helps.',
    },
  },
  restHR: {
    info: { es: 'Tu pulso en reposo va algo más alto.', en: 'Your resting pulse runs a little higher.' },
    watch: { es: 'Tu pulso en reposo va más alto.', en: 'Your resting pulse runs higher.' },
    idea: { es: 'Bebe agua, descansa y ve con calma.', en: 'Drink water, rest and take it easy.' },
    still: {
      es: 'Si te encuentras mal o sigue así, consúltalo con tu médico.',
      en: 'If you feel unwell or it goes on, ask your doctor.',
    },
  },
} satisfies Record<string, Words>;
