import type { RouteName } from '#/data/routes';
import type { TextPair } from '#/i18n/pick';

/** Why somebody is rested or tired, as clauses that are joined to sentences. */
export const FACTOR_PHRASES = {
  sleep: {
    good: { es: 'dormiste bien', en: 'you slept well' },
    bad: { es: 'dormiste poco', en: 'you slept little' },
  },
  restHR: {
    good: { es: 'tu pulso en reposo está estable', en: 'your resting pulse is steady' },
    bad: { es: 'tu pulso en reposo está alto', en: 'your resting pulse is up' },
  },
  hrv: {
    good: { es: 'tu cuerpo ha descansado', en: 'your body is rested' },
    bad: { es: 'tu cuerpo aún se está recuperando', en: 'your body is still recovering' },
  },
  load: {
    good: { es: 'ayer no cargaste de más', en: 'you didn’t overdo it yesterday' },
    bad: { es: 'ayer llevaste mucha carga', en: 'yesterday was a heavy day' },
  },
  energy: {
    good: { es: 'te notas con energía', en: 'you feel full of energy' },
    bad: { es: 'te notas con poca energía', en: 'you feel low on energy' },
  },
} satisfies Record<string, { good: TextPair; bad: TextPair }>;

/** In place of praise for a night that its sleeper tells differently than the device. */
export const DOUBTED_NIGHT: TextPair = {
  es: 'de la noche, haz caso a cómo te notas',
  en: 'as for the night, go by how you feel',
};

/** What is suggested when this part is the weakest. */
export type ReadinessAction = { cta: TextPair; route: RouteName };

const gentle: ReadinessAction = {
  route: 'HabitsTab',
  cta: { es: 'Tómate un día suave', en: 'Take a gentle day' },
};

export const FACTOR_ACTIONS: Record<keyof typeof FACTOR_PHRASES, ReadinessAction> = {
  sleep: { route: 'Sleep', cta: { es: 'Prioriza descansar hoy', en: 'Prioritize rest today' } },
  restHR: gentle,
  hrv: gentle,
  load: { route: 'HabitsTab', cta: { es: 'Que hoy sea ligero', en: 'Keep today light' } },
  energy: gentle,
};

export const DEFAULT_ACTION: ReadinessAction = {
  route: 'HabitsTab',
  cta: { es: 'Escucha cómo te sientes', en: 'Listen to how you feel' },
};

/** Of a readiness that is only estimated. */
export const ESTIMATE_TIPS = {
  descansado: {
    es: 'Parece que descansaste bien: buen día para exigirte un poco.',
    en: 'You seem well-rested — a good day to lean in.',
  },
  cansado: {
    es: 'Con poca batería — tómate hoy con calma y descansa esta noche.',
    en: 'Running low — keep today gentle and rest up tonight.',
  },
  normal: {
    es: 'Una mañana equilibrada — dosifícate y observa cómo te sientes.',
    en: 'A balanced morning — pace yourself and see how you feel.',
  },
} satisfies Record<string, TextPair>;
