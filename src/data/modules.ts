import { own } from '#/core/read';
import type { Pair } from '#/i18n/pick';
import { type SectionId, sectionForRouteName } from '#/theme/accents';
import type { RouteName, StackRoute } from './routes';

/** A screen's name, icon, section and log name, for everybody who lists, opens, colours or logs it. */
export type Module = Pair & {
  en: string;
  /** The section it belongs to, and with it its colour. */
  section: SectionId;
  /** The filled icon; where there is an outlined one it is the same name with "-outline". */
  icon: string;
  /** The name under which the activity log and the usage counter know it. */
  log: string;
  /** The switch that shows or hides an optional module. A place without one is always there. */
  flag?: string;
};

const place = (
  section: SectionId,
  icon: string,
  log: string,
  es: string,
  en: string,
  flag?: string,
): Module => ({ section, icon, log, es, en, ...(flag && { flag }) });

export const MODULES: Record<RouteName, Module> = {
  // the tabs
  Inicio: place('inicio', 'home', 'home', 'Inicio', 'Home'),
  ModulosTab: place('inicio', 'grid', 'modules', 'Secciones', 'Sections'),
  ComidasTab: place('miplan', 'restaurant', 'meals', 'Comidas', 'Meals'),
  MiPlanTab: place('miplan', 'reader', 'myplan', 'Mi Plan', 'My Plan'),
  AgendaTab: place('inicio', 'calendar', 'agenda', 'Agenda', 'Agenda'),
  HogarTab: place('hogar', 'home', 'cleaning', 'Hogar', 'Home & family'),
  HabitsTab: place('bienestar', 'heart', 'wellness', 'Bienestar', 'Wellness'),
  BudgetTab: place('economia', 'wallet', 'budget', 'Economía', 'Money'),
  FastingTab: place('miplan', 'timer', 'fasting', 'Ayuno', 'Fasting'),
  ExerciseTab: place('miplan', 'barbell', 'exercise', 'Ejercicio', 'Exercise'),
  MasTab: place('inicio', 'person', 'you', 'Tú', 'You'),

  // the shell
  Tabs: place('inicio', 'home', '', 'Inicio', 'Home'),
  CustomizeFan: place('inicio', 'flash', 'fan', 'Accesos rápidos', 'Quick actions'),
  Licenses: place('inicio', 'document-text', '', 'Licencias', 'Licenses'),
  Suggestions: place('inicio', 'bulb', 'support', 'Sugerencias', 'Suggestions'),
  TicketChat: place('inicio', 'chatbubbles', 'support', 'Ayuda', 'Support'),

  // notifications and backup
  Backup: place('inicio', 'cloud-upload', 'backup', 'Copia de seguridad', 'Backup'),
  NotificationSettings: place('inicio', 'notifications', 'notifications', 'Avisos', 'Notifications'),

  // today
  Activity: place('inicio', 'pulse', 'activity', 'Actividad', 'Activity'),
  Recap: place('inicio', 'stats-chart', 'recap', 'Tu resumen', 'Your recap'),
  Timeline: place('inicio', 'list-circle', 'timeline', 'Línea del día', 'Timeline'),

  // profile
  InterestsSettings: place('inicio', 'options', 'profile', 'Tus intereses', 'Your interests'),
  MasterOnboarding: place('inicio', 'sunny', 'onboarding', 'Primeros pasos', 'First steps'),
  MiPlanIntake: place('miplan', 'reader', 'myplan', 'Prepara tu plan', 'Set up your plan'),
  Onboarding: place('inicio', 'person-add', 'onboarding', 'Tus datos', 'About you'),
  Profile: place('inicio', 'person', 'profile', 'Perfil', 'Profile'),

  // assistant
  AIAssistant: place('inicio', 'sparkles', 'assistant', 'Asistente', 'Assistant'),
  AIWizard: place('inicio', 'color-wand', 'assistant', 'Guía', 'Guide'),
  Processes: place('hogar', 'git-network', 'process', 'Procesos', 'Processes'),

  // coach
  CoachHistory: place('inicio', 'time', 'coach', 'Historial del coach', 'Coach history'),
  DailyCoach: place('inicio', 'sparkles', 'coach', 'Coach diario', 'Daily coach'),

  // food
  FoodCamera: place('miplan', 'camera', 'foodscanner', 'Cámara de comida', 'Food camera'),
  FoodDiary: place('miplan', 'restaurant', 'food', 'Diario de comida', 'Food diary'),
  FoodScanner: place('miplan', 'scan', 'foodscanner', 'Escáner de comida', 'Food scanner'),
  Water: place('bienestar', 'water', 'water', 'Agua', 'Water'),

  // meals
  MealPrep: place('miplan', 'fast-food', 'mealprep', 'Cocina por tandas', 'Meal prep'),
  MealPrepDetail: place('miplan', 'fast-food', 'mealprep', 'Cocina por tandas', 'Meal prep'),
  MealPrepHistory: place('miplan', 'fast-food', 'mealprep', 'Tandas guardadas', 'Saved meal preps'),
  Meals: place('miplan', 'restaurant', 'meals', 'Comidas', 'Meals'),
  Pantry: place('miplan', 'file-tray-stacked', 'pantry', 'Despensa', 'Pantry'),
  Recipes: place('miplan', 'book', 'recipes', 'Recetas', 'Recipes'),
  Shopping: place('miplan', 'cart', 'shopping', 'Lista de la compra', 'Shopping list'),

  // training
  Exercise: place('miplan', 'barbell', 'exercise', 'Ejercicio', 'Exercise'),

  // fasting
  Fasting: place('miplan', 'timer', 'fasting', 'Ayuno', 'Fasting'),

  // plan
  MyPlan: place('miplan', 'reader', 'myplan', 'Mi Plan', 'My Plan'),
  PlanDetail: place('miplan', 'reader', 'plans', 'Plan', 'Plan'),
  PlanHistory: place('miplan', 'albums', 'plans', 'Planes guardados', 'Saved plans'),

  // body
  Body: place('bienestar', 'body', 'body', 'Cuerpo', 'Body'),
  BodyScan: place('bienestar', 'scan', 'body', 'Escaneo corporal', 'Body scan'),

  // habits
  Goals: place('miplan', 'flag', 'goals', 'Metas', 'Goals'),
  Habits: place('bienestar', 'repeat', 'habits', 'Hábitos', 'Habits'),
  SelfCare: place('bienestar', 'flower', 'selfcare', 'Autocuidado', 'Self-care'),

  // health
  Cycle: place('bienestar', 'ellipse', 'cycle', 'Ciclo', 'Cycle'),
  Health: place('bienestar', 'fitness', 'health', 'Salud', 'Health'),
  Meds: place('bienestar', 'medkit', 'meds', 'Medicinas', 'Medicines'),
  Sleep: place('bienestar', 'moon', 'sleep', 'Sueño', 'Sleep'),

  // mood
  Journal: place('bienestar', 'book', 'journal', 'Diario', 'Journal'),
  Mood: place('bienestar', 'happy', 'mood', 'Ánimo', 'Mood'),
  WeeklyReview: place('miplan', 'calendar-number', 'weeklyreview', 'Repaso semanal', 'Weekly review'),

  // therapy
  Breathing: place('bienestar', 'leaf', 'breathing', 'Respiración', 'Breathing'),
  Meditation: place('bienestar', 'flower', 'meditation', 'Meditación', 'Meditation'),
  Therapy: place('bienestar', 'bandage', 'therapy', 'Terapia', 'Therapy', 'mod.terapia'),

  // companion
  Companion: place('inicio', 'paw', 'companion', 'Compañero', 'Companion'),

  // agenda
  Agenda: place('inicio', 'calendar', 'agenda', 'Agenda', 'Agenda'),
  Reminders: place('inicio', 'notifications', 'reminders', 'Recordatorios', 'Reminders'),

  // travel
  Nearby: place('hogar', 'location', 'nearby', 'Cerca de ti', 'Nearby'),
  Travel: place('inicio', 'airplane', 'travel', 'Viajes', 'Travel', 'mod.viajes'),
  Trip: place('inicio', 'airplane', 'travel', 'Viaje', 'Trip'),
  TripCost: place('inicio', 'wallet', 'travel', 'Lo que cuesta el viaje', 'What the trip costs'),

  // work
  Focus: place('bienestar', 'timer', 'focus', 'Enfoque', 'Focus'),
  University: place('herramientas', 'school', 'university', 'Estudios', 'Studies', 'mod.universidad'),
  Work: place('herramientas', 'briefcase', 'work', 'Trabajo', 'Work', 'mod.trabajo'),

  // household
  Cleaning: place('hogar', 'brush', 'cleaning', 'Limpieza', 'Cleaning'),
  CleaningIntake: place('hogar', 'brush', 'cleaning', 'Tu casa', 'Your home'),
  HogarSection: place('hogar', 'home', 'household', 'Hogar', 'Home & family'),
  SchoolPayments: place('hogar', 'school', 'school', 'Escuela', 'School'),
  Services: place('hogar', 'construct', 'services', 'Servicios', 'Services'),
  SharedPlan: place('hogar', 'people', 'sharedplan', 'Plan compartido', 'Shared plan'),

  // pets
  PetAppointment: place('hogar', 'calendar', 'pets', 'Cita veterinaria', 'Vet appointment'),
  PetDetail: place('hogar', 'paw', 'pets', 'Mascota', 'Pet'),
  PetFood: place('hogar', 'nutrition', 'pets', '¿Puede comerlo?', 'Can they eat it?'),
  Pets: place('hogar', 'paw', 'pets', 'Mascotas', 'Pets', 'mod.mascotas'),
  PetVets: place('hogar', 'medkit', 'pets', 'Veterinarios', 'Vets'),

  // vehicles
  VehicleDetail: place('hogar', 'car-sport', 'vehicles', 'Vehículo', 'Vehicle'),
  VehicleDiagnosis: place('hogar', 'build', 'vehicles', '¿Qué le pasa?', 'What’s wrong with it?'),
  Vehicles: place('hogar', 'car-sport', 'vehicles', 'Vehículos', 'Vehicles', 'mod.vehiculos'),

  // money
  Accounts: place('economia', 'business', 'accounts', 'Cuentas', 'Accounts'),
  BankConnect: place('economia', 'document-attach', 'bank', 'Estados de cuenta', 'Statements'),
  Budget: place('economia', 'wallet', 'budget', 'Presupuesto', 'Budget'),
  Debt: place('economia', 'card', 'debt', 'Deudas', 'Debts'),
  EmailSync: place('economia', 'mail', 'email', 'Compras por correo', 'Purchases by email'),
  EventBudgets: place('economia', 'gift', 'events', 'Presupuesto de eventos', 'Event budgets'),
  FinanceGoals: place('economia', 'trending-up', 'financegoals', 'Metas de ahorro', 'Savings goals'),
  Ledger: place('economia', 'swap-vertical', 'ledger', 'Movimientos', 'Transactions'),
  Payments: place('economia', 'calendar-number', 'payments', 'Pagos', 'Payments'),
  Subscriptions: place('economia', 'repeat', 'subscriptions', 'Suscripciones', 'Subscriptions'),

  // community
  Community: place('inicio', 'people', 'community', 'Comunidad', 'Community'),
  CommunityGroup: place('inicio', 'people', 'community', 'Grupo', 'Group'),
  CommunityItem: place('inicio', 'people', 'community', 'Compartido', 'Shared'),
  CoupleFinance: place('economia', 'people', 'couple', 'Dinero en pareja', 'Money together'),
  FastCircle: place('inicio', 'timer', 'community', 'Círculo de ayuno', 'Fasting circle'),
  SharedShopping: place('miplan', 'cart', 'shopping', 'Compra compartida', 'Shared shopping'),

  // records
  RegistroDetail: place('economia', 'book', 'registros', 'Registro', 'Record book'),
  Registros: place('economia', 'book', 'registros', 'Registros', 'Records'),
  RideBilling: place('economia', 'receipt', 'rides', 'Cobros y pagos', 'Charges & payments'),
  RideInvoice: place('economia', 'receipt', 'rides', 'Recibo', 'Invoice'),

  // tools
  Calculators: place(
    'herramientas',
    'calculator',
    'calculators',
    'Calculadoras',
    'Calculators',
    'mod.calculadoras',
  ),
  Converter: place(
    'herramientas',
    'swap-horizontal',
    'converter',
    'Conversor',
    'Converter',
    'mod.conversores',
  ),
  Counter: place('herramientas', 'apps', 'counter', 'Contador de objetos', 'Object counter', 'mod.contador'),
  QrTools: place('herramientas', 'qr-code', 'qr', 'Códigos QR', 'QR codes', 'mod.qr'),
  SmartTools: place('herramientas', 'construct', 'tools', 'Herramientas', 'Tools'),
  Species: place('hogar', 'leaf', 'species', '¿Qué especie es?', 'What species is it?', 'mod.especie'),
  Timers: place('herramientas', 'stopwatch', 'timers', 'Temporizadores', 'Timers', 'mod.timers'),
  Tools: place('herramientas', 'construct', 'tools', 'Herramientas', 'Tools'),

  // notes
  Documents: place('herramientas', 'folder', 'documents', 'Documentos', 'Documents', 'mod.documentos'),
  Notes: place('herramientas', 'document-text', 'notes', 'Notas', 'Notes'),
  Document: place('herramientas', 'document-text', 'documents', 'Documento', 'Document'),
  QuickAdd: place('inicio', 'add-circle', 'quickadd', 'Apunte rápido', 'Quick add'),
  Recorder: place('herramientas', 'mic', 'recordings', 'Grabadora', 'Recorder'),
  Recording: place('herramientas', 'mic', 'recordings', 'Grabación', 'Recording'),
  SmartCapture: place('inicio', 'scan-circle', 'vision', 'Captura mágica', 'Magic capture'),
};

export const moduleOf = (route?: string | null): Module | null => own(MODULES, route) ?? null;

/** The section that a screen stands in, and with it its colour. */
export const sectionOf = (route?: string | null): SectionId =>
  moduleOf(route)?.section ?? sectionForRouteName(route);

/** The place that an area of the activity log is about: of an optional area, the screen that its switch opens. */
export function moduleByLog(log: string): Module | null {
  const places = Object.values(MODULES).filter((module) => module.log === log);
  return places.find(({ flag }) => flag) ?? places[0] ?? null;
}

/** The name under which the opening of a route is counted; empty for places that say nothing about their use. */
export const normalizeModule = (route?: string | null): string => moduleOf(route)?.log ?? '';

// Optional modules

/** The switch of each optional module, by its route. Screens that are opened from it have none of their own. */
export const MODULE_FLAGS: Record<string, string> = Object.fromEntries(
  Object.entries(MODULES).flatMap(([route, { flag }]) => (flag ? [[route, flag]] : [])),
);

/** Shown only where a server or the build says so: the user can't switch these on. */
export const RUTAS_RETIRADAS: readonly string[] = ['Timers', 'Counter', 'Species', 'Therapy'];

/** The app suggests these when somebody seems to need them, and the user switches them on. */
export const DISCOVERABLE_MODULES: readonly StackRoute[] = [
  'Travel',
  'Vehicles',
  'Pets',
  'University',
  'Work',
  'Documents',
];

export const flagKeyForRoute = (route?: string | null): string | null => moduleOf(route)?.flag ?? null;

export const estaRetirada = (route?: string | null): boolean => RUTAS_RETIRADAS.includes(route ?? '');

export const isDiscoverable = (route?: unknown): route is StackRoute =>
  DISCOVERABLE_MODULES.includes(route as StackRoute) && !estaRetirada(route as string);

type FlagTest = (flag: string) => unknown;

export function isRouteVisibleWith(route: string | null | undefined, isEnabled: FlagTest): boolean {
  const flag = flagKeyForRoute(route);
  return flag === null || isEnabled(flag) === true;
}

export const shouldBlockRouteWith = (route: string | null | undefined, isEnabled: FlagTest): boolean =>
  !isRouteVisibleWith(route, isEnabled);

/** The activated modules with one more, where it is one that the user may switch on. */
export function addActivatedModule(list: unknown, route: unknown): string[] {
  const activated = Array.isArray(list) ? list.filter((entry) => typeof entry === 'string') : [];
  return isDiscoverable(route) && !activated.includes(route) ? [...activated, route] : activated;
}
