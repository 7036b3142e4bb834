/*
 * Describes the cards of two section pages, bienestar and economia, as plain data: labels, icon,
 * default place and the conditions for being shown. Each list is written as short tuples that
 * inOrder turns into objects when the module loads, numbering them from 1 by position. Moving a
 * line therefore changes the default page, and inserting one shifts the number of each card after
 * it. Hiding, waiting and arranging are only declared here, and the code that draws a page has to
 * apply them. The registry is keyed by plain strings, so the compiler doesn't catch a section name
 * that has no list.
 */
import type { RouteName } from '#/data/routes';
import type { Pair } from '#/i18n/pick';

/** A card that a section's page is made of, under the id by which people's arrangements name it. */
export type SectionCardMeta = Pair & {
  /**
   * Has to be unique within its section and stay the same once in use, since an arrangement that
   * holds the old id no longer matches a renamed card. It can't be worked out from areas: 'mood'
   * and 'mood-strip-14d' both speak of Mood, and 'hydration' speaks of Water.
   */
  id: string;
  /**
   * Stated beside Pair, so a card needs an English label as a plain string whatever Pair asks for.
   * In the tuples it comes after the Spanish one, and as both are strings, swapping them still
   * compiles.
   */
  en: string;
  /**
   * Any string is accepted, so a misspelt icon name passes the type check. It is no key either:
   * 'moon-outline' serves both sleep and meditation.
   */
  icon: string;
  /** The places it speaks of: once its user has hidden all of them, the card goes too. */
  areas?: readonly RouteName[];
  /** It can be moved, never hidden. */
  alwaysOn?: boolean;
  /** Its place in a page that nobody has arranged, the smallest first; without one it comes last. */
  defaultOrder?: number;
  /** Stays away until something in its user's life calls for it. */
  waits?: boolean;
};

/**
 * The optional last item of a tuple: areas, alwaysOn and waits. The omitted fields are those that
 * inOrder fills from the tuple and its position. They must stay omitted because inOrder spreads
 * this object last, where a defaultOrder or id in it would replace the one just set. For example,
 * 'meds' is third in bienestar, at index 2, so it gets defaultOrder 2 + 1 = 3 and then its areas.
 * A card without this object, such as 'day-score', simply has none of the three, as spreading
 * undefined adds nothing.
 */
type More = Omit<SectionCardMeta, 'id' | 'icon' | 'es' | 'en' | 'defaultOrder'>;

/** A list whose order is the default one. */
const inOrder = (
  ...cards: readonly [id: string, icon: string, es: string, en: string, more?: More][]
): readonly SectionCardMeta[] =>
  cards.map(([id, icon, es, en, more], at) => ({ id, icon, es, en, defaultOrder: at + 1, ...more }));

/** The sections whose pages are columns of cards. */
export const SECTION_REGISTRIES: Readonly<Record<string, readonly SectionCardMeta[]>> = {
  bienestar: inOrder(
    ['health-summary', 'sunny-outline', 'Lo de ahora', 'Right now', { alwaysOn: true }],
    ['my-routines', 'repeat-outline', 'Mis rutinas', 'My routines', { alwaysOn: true }],
    ['meds', 'medkit-outline', 'Medicinas', 'Medicines', { areas: ['Meds'] }],
    ['mood', 'happy-outline', 'Ánimo', 'Mood', { areas: ['Mood'] }],
    ['sleep', 'moon-outline', 'Sueño', 'Sleep', { areas: ['Sleep'] }],
    ['health-readiness', 'battery-half-outline', 'Tu energía', 'Your energy', { areas: ['Health'] }],
    ['hydration', 'water-outline', 'Agua', 'Water', { areas: ['Water'] }],
    ['breathe', 'leaf-outline', 'Respirar', 'Breathe', { areas: ['Breathing'] }],
    ['therapy', 'bandage-outline', 'Molestias', 'Aches', { areas: ['Therapy'] }],
    ['meditation', 'moon-outline', 'Meditar', 'Meditate', { areas: ['Meditation'] }],
    ['mood-strip-14d', 'calendar-outline', 'Tus 14 días', 'Your 14 days', { areas: ['Mood'] }],
    ['journal', 'book-outline', 'Diario', 'Journal', { areas: ['Journal'] }],
    ['selfcare', 'flower-outline', 'Autocuidado', 'Self-care', { areas: ['SelfCare'] }],
    ['day-score', 'speedometer-outline', 'Tu día', 'Your day'],
    ['day-summary', 'document-text-outline', 'Resumen del día', 'Day summary'],
    ['weekly-report', 'calendar-outline', 'Tu semana', 'Your week'],
    ['health-trends', 'trending-up-outline', 'Tendencias', 'Trends', { areas: ['Health'] }],
    ['body', 'body-outline', 'Cuerpo', 'Body', { areas: ['Body'] }],
    ['health-correlations', 'git-compare-outline', 'Qué te sienta bien', 'What’s good for you'],
    ['health-device', 'watch-outline', 'Reloj y salud', 'Watch & health', { areas: ['Health'] }],
    ['routine-builder', 'add-circle-outline', 'Crear una rutina', 'Build a routine'],
    ['together', 'people-outline', 'Cuidarse juntos', 'Take care together'],
    ['help', 'heart-circle-outline', 'Ayuda', 'Help', { alwaysOn: true }],
  ),
  economia: inOrder(
    ['available', 'wallet-outline', 'Hoy puedes gastar', 'You can spend today', { alwaysOn: true }],
    ['budget-categories', 'pie-chart-outline', 'Categorías del mes', 'Categories this month'],
    ['upcoming-payments', 'calendar-outline', 'Próximos pagos', 'Upcoming payments', { areas: ['Payments'] }],
    ['proactive-recommendations', 'bulb-outline', 'Qué puedes mejorar', 'What could be better'],
    ['goals-funds', 'flag-outline', 'Metas de ahorro', 'Savings goals', { areas: ['FinanceGoals'] }],
    ['debts-payoff', 'trending-down-outline', 'Deudas', 'Debts', { areas: ['Debt'] }],
    ['subscriptions-audit', 'repeat-outline', 'Suscripciones', 'Subscriptions', { areas: ['Subscriptions'] }],
    ['metrics-strip', 'stats-chart-outline', 'Tus cifras', 'Your figures'],
    [
      'net-worth',
      'business-outline',
      'Cuentas y patrimonio',
      'Accounts & net worth',
      { areas: ['Accounts'] },
    ],
    ['economist-analysis', 'reader-outline', 'Tu mes, explicado', 'Your month, explained'],
    ['inflation-impact', 'pricetag-outline', 'Lo que se lleva la inflación', 'What inflation takes'],
    ['future-self', 'hourglass-outline', 'Tu yo futuro', 'Your future self'],
    ['money-life', 'heart-outline', 'Dinero y vida', 'Money & life'],
    ['together-goal', 'people-outline', 'Ahorrar juntos', 'Save together', { areas: ['Community'] }],
    [
      'couple-summary',
      'people-outline',
      'Cuentas en pareja',
      'Money as a couple',
      { areas: ['CoupleFinance'], waits: true },
    ],
    ['market', 'analytics-outline', 'Mercado', 'Market', { waits: true }],
    ['registros', 'albums-outline', 'Registros', 'Records', { areas: ['Registros'], waits: true }],
    [
      'rides',
      'car-outline',
      'Viajes y facturas',
      'Rides & invoices',
      { areas: ['RideBilling'], waits: true },
    ],
    ['auto-flows', 'swap-horizontal-outline', 'Apuntes automáticos', 'Automatic entries', { waits: true }],
  ),
};
