import type { Pair } from '#/i18n/pick';
import type { Category } from './send';

type Question = Pair & { optional?: boolean };
type Script = { intro: Pair; questions: [Question, Question] };

/** The questions for each kind of ticket. */
export const TICKET_SCRIPTS: Record<Category, Script> = {
  idea: {
    intro: {
      es: 'Me encanta una buena idea. Dos preguntas y creamos tu ticket. 💡',
      en: 'I love a good idea. Two questions and we’ll create your ticket. 💡',
    },
    questions: [
      {
        es: '¿Qué te gustaría poder hacer que ahora no puedes?',
        en: 'What would you like to do that you can’t yet?',
      },
      { es: '¿Cómo te ayudaría en tu día a día?', en: 'How would it help you day to day?' },
    ],
  },
  bug: {
    intro: {
      es: 'Cuéntame del error y lo dejamos anotado con un número de ticket. 🐞',
      en: 'Tell me about the bug and we’ll log it with a ticket number. 🐞',
    },
    questions: [
      { es: '¿Qué estabas haciendo cuando ocurrió?', en: 'What were you doing when it happened?' },
      {
        es: '¿Qué esperabas que pasara, y qué pasó en su lugar?',
        en: 'What did you expect, and what happened instead?',
      },
    ],
  },
  module: {
    intro: {
      es: '¿Falta una función o herramienta? Cuéntame. 🧩',
      en: 'Missing a feature or tool? Tell me. 🧩',
    },
    questions: [
      {
        es: '¿Qué función o herramienta te falta en TOLVEX?',
        en: 'What feature or tool is missing in TOLVEX?',
      },
      { es: '¿Para qué la usarías?', en: 'What would you use it for?' },
    ],
  },
  other: {
    intro: { es: 'Te escucho. Cuéntame lo que quieras. 💬', en: "I'm listening. Tell me anything. 💬" },
    questions: [
      { es: 'Cuéntanos, ¿qué tienes en mente?', en: 'Tell us — what’s on your mind?' },
      {
        es: '¿Algo más que quieras añadir? (opcional)',
        en: 'Anything else to add? (optional)',
        optional: true,
      },
    ],
  },
};
