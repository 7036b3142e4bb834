import type { RouteName } from '#/data/routes';

type Words = { es: string; en: string };

/** What a part of the readiness says where it helped, and where it didn't. */
export const FACTOR_PHRASES = {
  sleep: {
    good: { es: 'Dormiste bien', en: 'You slept well' },
    bad: { es: 'Dormiste poco', en: 'You slept little' },
  },
  restHR: {
    good: { es: 'Pulso en reposo estable', en: 'Resting HR steady' },
    bad: { es: 'FC en reposo alta', en: 'Resting HR high' },
  },
  hrv: {
    good: { es: 'Buena variabilidad (HRV)', en: 'Good HRV' },
    bad: { es: 'Variabilidad (HRV) baja', en: 'Low HRV' },
  },
  load: {
    good: { es: 'Carga equilibrada', en: 'Balanced load' },
    bad: { es: 'Carga alta ayer', en: 'High load yesterday' },
  },
  energy: {
    good: { es: 'Con energía', en: 'Feeling energized' },
    bad: { es: 'Poca energía', en: 'Low energy' },
  },
} satisfies Record<string, { good: Words; bad: Words }>;

/** What is offered against the weakest part. */
export type ReadinessAction = { cta: Words; route: RouteName };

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
    es: 'Pareces bien descansado/a — buen día para exigirte un poco.',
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
} satisfies Record<string, Words>;
