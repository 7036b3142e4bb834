import type { TextPair } from '#/i18n/pick';
import { SECTION_ACCENTS } from '#/theme/accents';
import type { StackRoute } from './routes';
import { TOUR_FLAGS, type TourKey } from './tourFlags';

/** A title and what is said below it. */
type Said = { t: string; d: string };

export type DemoStep = {
  /** The animated picture above the text; without one the icon is shown. */
  illo?: string;
  icon?: string;
  /** Which quick action of the fan is spoken of. */
  highlight?: string;
  es: Said;
  en: Said;
  /** At most three are shown. */
  bullets?: readonly TextPair[];
  tip?: TextPair;
  /** A button that opens a screen from within the tour. */
  action?: TextPair & { route: StackRoute };
  /** The screen that the step is about. Where it is hidden, the step is left out. */
  route?: StackRoute;
};

export type DemoScript = {
  eyebrow: TextPair;
  accent: string;
  steps: readonly DemoStep[];
  /** Under this key lies "1" once the tour has been seen. */
  flagKey: string;
};

/** The first thing that is said to a new user: only what the app does from its first day on. */
const WELCOME: DemoStep[] = [
  {
    illo: 'logo',
    es: {
      t: 'Qué bien tenerte aquí',
      d: 'Te enseño la casa en un minuto. Si prefieres curiosear a tu aire, toca Saltar.',
    },
    en: {
      t: 'Good to have you here',
      d: 'Let me show you around in a minute. If you’d rather explore by yourself, tap Skip.',
    },
  },
  {
    illo: 'heroCard',
    es: {
      t: 'Aquí ves lo que toca ahora',
      d: 'Inicio te dice qué viene después y cuánto llevas hecho. Marca cada cosa con un toque.',
    },
    en: {
      t: 'Here you see what’s next',
      d: 'Home tells you what comes next and how much is done. Tick things off with a tap.',
    },
  },
  {
    illo: 'sections',
    es: {
      t: 'Tus cuatro espacios',
      d: 'Abajo tienes Inicio, Mi Plan, Economía y Bienestar, cada uno con su color.',
    },
    en: {
      t: 'Your four places',
      d: 'At the bottom are Home, My Plan, Money and Wellness, each in its own color.',
    },
  },
  {
    illo: 'fan',
    es: {
      t: 'El rayo te ahorra camino',
      d: 'Tócalo y salen tus atajos. Si lo mantienes pulsado, los cambias por otros.',
    },
    en: {
      t: 'The bolt saves you steps',
      d: 'Tap it and your shortcuts fan out. Hold it to swap them for others.',
    },
  },
  {
    icon: 'search',
    es: {
      t: '¿Buscas algo?',
      d: 'Toca la lupa de arriba y escribe con tus palabras lo que quieres hacer.',
    },
    en: {
      t: 'Looking for something?',
      d: 'Tap the magnifying glass at the top and type what you want to do, in your own words.',
    },
  },
  {
    illo: 'meal',
    es: {
      t: 'Una foto y queda apuntado',
      d: 'Enfoca lo que comes o su código de barras. Tú decides la cantidad antes de guardar.',
    },
    en: {
      t: 'One photo and it’s logged',
      d: 'Point the camera at your food or its barcode. You choose the amount before saving.',
    },
  },
  {
    icon: 'lock-closed',
    es: {
      t: 'Lo tuyo se queda contigo',
      d: 'Tus datos viven en este dispositivo. Sale lo que haga falta cuando pides algo, como leer una foto, y poco más: tu perfil te dice qué.',
    },
    en: {
      t: 'What’s yours stays yours',
      d: 'Your data lives on this device. What leaves it is what’s needed when you ask for something, like reading a photo, and little else: your profile says what.',
    },
  },
];

const HOME: DemoStep[] = [
  {
    illo: 'nowCard',
    es: {
      t: 'Primero, lo importante',
      d: 'Miro cómo has dormido, tu agenda y tu dinero, y te propongo un solo paso.',
    },
    en: {
      t: 'First things first',
      d: 'I look at how you slept, your day and your money, and suggest one single step.',
    },
  },
  {
    illo: 'heroCard',
    es: { t: 'Tu día, en una tarjeta', d: 'Cuánto llevas hecho, tu racha y una línea de tu coach.' },
    en: { t: 'Your day on one card', d: 'How much is done, your streak and a line from your coach.' },
  },
  {
    illo: 'glanceTiles',
    es: { t: 'Tus números, de un vistazo', d: 'Agua, pasos, calorías, ánimo… lo que hayas apuntado hoy.' },
    en: { t: 'Your numbers at a glance', d: 'Water, steps, calories, mood… whatever you’ve logged today.' },
  },
  {
    illo: 'team',
    route: 'MyPlan',
    es: {
      t: 'Aquí tienes equipo',
      d: 'Cuatro coaches te echan una mano con tu plan. Tócalos y los conoces.',
    },
    en: {
      t: 'You’ve got a team',
      d: 'Four coaches lend you a hand with your plan. Tap them to get to know them.',
    },
  },
  {
    illo: 'bento',
    es: {
      t: 'Apunta sin salir de aquí',
      d: 'Tus tarjetas se abren en Inicio: marca un hábito o suma un vaso de agua.',
    },
    en: {
      t: 'Log it without leaving',
      d: 'Your cards open right on Home: tick a habit or add a glass of water.',
    },
  },
  {
    illo: 'reorderCards',
    es: {
      t: 'Ordénalo a tu manera',
      d: 'Toca Personalizar y arrastra. Si no tocas nada, lo que más usas sube solo.',
    },
    en: {
      t: 'Arrange it your way',
      d: 'Tap Customize and drag. Leave it alone, and what you use most moves up by itself.',
    },
  },
  {
    illo: 'travel',
    route: 'Travel',
    es: { t: '¿Te vas de viaje?', d: 'Te preparo la ruta día a día y calculo lo que puede costar.' },
    en: { t: 'Off on a trip?', d: 'I plan the route day by day and work out what it may cost.' },
  },
  {
    illo: 'recap',
    route: 'Recap',
    es: { t: 'Mira atrás cuando quieras', d: 'Tu semana, tu mes o tu año, en un resumen corto.' },
    en: { t: 'Look back any time', d: 'Your week, your month or your year, in a short recap.' },
  },
];

const PLAN: DemoStep[] = [
  {
    illo: 'generate',
    route: 'MyPlan',
    es: {
      t: 'Un toque y tienes tu plan',
      d: 'Comida, ejercicio, ayuno y hábitos, pensados juntos para tu meta.',
    },
    en: {
      t: 'One tap, one plan',
      d: 'Food, exercise, fasting and habits, made together for your goal.',
    },
  },
  {
    illo: 'macros',
    route: 'FoodDiary',
    es: {
      t: 'Sabes cuánto te queda hoy',
      d: 'Calorías, proteína, carbohidratos y grasa, al día con cada comida.',
    },
    en: {
      t: 'You know what’s left today',
      d: 'Calories, protein, carbs and fat, up to date with every meal.',
    },
  },
  {
    illo: 'meal',
    route: 'Meals',
    es: {
      t: 'Cada plato trae su receta',
      d: 'Ábrelo para ver los pasos. ¿No te apetece? Cámbialo por otro.',
    },
    en: {
      t: 'Every dish has its recipe',
      d: 'Open it to see the steps. Not in the mood? Swap it for another.',
    },
  },
  {
    icon: 'cart',
    route: 'Shopping',
    es: { t: 'Tu compra se apunta sola', d: 'Lo que piden tus comidas pasa a la lista.' },
    en: { t: 'Your list writes itself', d: 'What your meals need goes straight to your shopping list.' },
  },
  {
    illo: 'workout',
    route: 'Exercise',
    es: {
      t: 'Entrena a tu ritmo',
      d: 'Tú pones los días. En cada serie ves qué toca y cuánto levantaste la última vez.',
    },
    en: {
      t: 'Train at your own pace',
      d: 'You set the days. Each set shows what’s due and what you lifted last time.',
    },
  },
  {
    illo: 'muscle',
    route: 'Exercise',
    es: {
      t: 'Tú eliges los músculos',
      d: 'Y si tienes una lesión, cuéntalo: el plan la tiene en cuenta.',
    },
    en: {
      t: 'You choose the muscles',
      d: 'And if you have an injury, say so: the plan takes it into account.',
    },
  },
  {
    illo: 'fasting',
    route: 'Fasting',
    es: { t: 'Si ayunas, cuento yo', d: 'Ves las horas que llevas y cuándo te toca comer.' },
    en: { t: 'If you fast, I keep count', d: 'You see how long it’s been and when it’s time to eat.' },
  },
  {
    illo: 'body',
    route: 'Body',
    es: {
      t: 'Tu cuerpo, con el tiempo',
      d: 'Apunta tu peso, o haz dos fotos: se miden en el teléfono y no salen de él.',
    },
    en: {
      t: 'Your body over time',
      d: 'Log your weight, or take two photos: they’re measured on the phone and stay there.',
    },
  },
  {
    illo: 'chart',
    route: 'WeeklyReview',
    es: {
      t: 'Cada semana, un repaso',
      d: 'Tus coaches te dicen qué ha ido bien y en qué fijarte ahora.',
    },
    en: { t: 'A check-in every week', d: 'Your coaches tell you what went well and what to look at next.' },
  },
];

const MONEY: DemoStep[] = [
  {
    illo: 'budget',
    route: 'Budget',
    es: {
      t: 'Lo que puedes gastar hoy',
      d: 'Aparto tus pagos y lo que va a tus metas, y reparto el resto entre los días que quedan.',
    },
    en: {
      t: 'What you can spend today',
      d: 'I set aside your bills and what goes to your goals, and share out the rest over the days left.',
    },
  },
  {
    illo: 'quickAdd',
    route: 'Budget',
    es: { t: 'Dilo y queda apuntado', d: '«Café 2 y autobús 1,50»: cada gasto va a su categoría.' },
    en: { t: 'Say it and it’s logged', d: '“Coffee 2 and bus 1.50”: each expense goes to its category.' },
  },
  {
    icon: 'document-attach',
    route: 'BankConnect',
    es: {
      t: 'Tu banco, también aquí',
      d: 'Sube el extracto en PDF o CSV. Lo que ya tenías no se repite.',
    },
    en: {
      t: 'Your bank, here too',
      d: 'Add your statement as PDF or CSV. What you already had isn’t repeated.',
    },
  },
  {
    illo: 'subs',
    route: 'Subscriptions',
    es: {
      t: '¿Usas todo lo que pagas?',
      d: 'Te aviso antes de cada renovación y te digo cómo darte de baja.',
    },
    en: {
      t: 'Using all you pay for?',
      d: 'I remind you before each renewal and tell you how to cancel.',
    },
  },
  {
    illo: 'debt',
    route: 'Debt',
    es: { t: 'Tus deudas, cuesta abajo', d: 'Ves cuál conviene pagar primero y en qué mes terminas.' },
    en: {
      t: 'Your debts, downhill',
      d: 'You see which one to pay first and in which month you’re done.',
    },
  },
  {
    illo: 'chart',
    route: 'FinanceGoals',
    es: {
      t: 'Ponle nombre a tu ahorro',
      d: 'Un viaje, una bici, un colchón. Ves cuánto falta y para cuándo.',
    },
    en: {
      t: 'Give your savings a name',
      d: 'A trip, a bike, a cushion. You see how much is missing and by when.',
    },
  },
  {
    illo: 'copilot',
    route: 'Budget',
    es: {
      t: '¿Por dónde empezar?',
      d: 'Te propongo un plan por pasos, y lo aplicas con un toque.',
    },
    en: {
      t: 'Where to start?',
      d: 'I suggest a plan in steps, and you apply it with a tap.',
    },
  },
];

const WELLNESS: DemoStep[] = [
  {
    illo: 'mood',
    action: { route: 'Mood', es: 'Decir cómo estoy', en: 'Say how I feel' },
    es: { t: '¿Cómo estás hoy?', d: 'Toca una cara. Con los días verás qué te sienta bien.' },
    en: { t: 'How are you today?', d: 'Tap a face. As days go by you’ll see what does you good.' },
  },
  {
    illo: 'sleep',
    route: 'Sleep',
    es: { t: 'Tus noches cuentan', d: 'Apunta cuánto dormiste y te digo con qué fuerzas empiezas el día.' },
    en: {
      t: 'Your nights count',
      d: 'Log how long you slept and I’ll tell you how rested you start the day.',
    },
  },
  {
    illo: 'breathe',
    action: { route: 'Breathing', es: 'Probar ahora', en: 'Try it now' },
    es: { t: 'Un minuto para respirar', d: 'Elige qué necesitas y sigue el círculo.' },
    en: { t: 'One minute to breathe', d: 'Choose what you need and follow the circle.' },
  },
  {
    illo: 'meditation',
    route: 'Meditation',
    es: { t: 'Cierra los ojos', d: 'Yo te guío. Tú pones el tiempo y el sonido de fondo.' },
    en: { t: 'Close your eyes', d: 'I’ll guide you. You set the time and the sound in the background.' },
  },
  {
    icon: 'book',
    route: 'Journal',
    es: { t: 'Dos líneas en tu diario', d: 'Si la página en blanco se te resiste, te hago una pregunta.' },
    en: { t: 'Two lines in your journal', d: 'If the blank page won’t give in, I’ll ask you a question.' },
  },
  {
    illo: 'meds',
    route: 'Meds',
    es: { t: 'Tus medicinas, a su hora', d: 'Te aviso de cada toma y la marcas con un toque.' },
    en: { t: 'Your medicines, on time', d: 'I remind you of each dose and you check it off with a tap.' },
  },
  {
    illo: 'cycle',
    route: 'Cycle',
    es: { t: 'Si llevas tu ciclo aquí', d: 'Sabrás cuándo se acerca la regla y cómo suelen ser esos días.' },
    en: {
      t: 'If you track your cycle',
      d: 'You’ll know when your period is near and what those days tend to be like.',
    },
  },
  {
    illo: 'therapy',
    route: 'Therapy',
    es: {
      t: '¿Te duele algo?',
      d: 'Dime dónde y busco ejercicios suaves. Si hace falta un profesional, te lo digo.',
    },
    en: {
      t: 'Does something hurt?',
      d: 'Tell me where and I’ll find gentle exercises. If you need a professional, I’ll say so.',
    },
  },
  {
    illo: 'recap',
    route: 'WeeklyReview',
    es: {
      t: 'Tu semana, en resumen',
      d: 'Cómo han ido tu descanso y tu ánimo, y una sola cosa en la que fijarte.',
    },
    en: {
      t: 'Your week, in short',
      d: 'How your rest and your mood have been, and one thing to look at.',
    },
  },
];

const FAN: DemoStep[] = [
  {
    illo: 'fan',
    es: { t: 'Aquí están tus atajos', d: 'Los tienes a un toque desde cualquiera de los cuatro espacios.' },
    en: { t: 'Here are your shortcuts', d: 'One tap away from any of the four places.' },
  },
  {
    illo: 'fan',
    highlight: 'camera',
    route: 'SmartCapture',
    es: {
      t: 'Cámara: una foto y listo',
      d: 'Un recibo, una receta, una nota: leo la foto y te propongo qué apuntar.',
    },
    en: {
      t: 'Camera: snap and done',
      d: 'A receipt, a recipe, a note: I read the photo and suggest what to log.',
    },
  },
  {
    illo: 'fan',
    highlight: 'coach',
    route: 'DailyCoach',
    es: {
      t: 'Coach: un rato para ti',
      d: 'Cuéntale cómo te ha ido. Te escucha y te deja una idea para hoy.',
    },
    en: {
      t: 'Coach: a moment for you',
      d: 'Tell it how things are going. It listens and leaves you one idea for today.',
    },
  },
  {
    illo: 'fan',
    highlight: 'log',
    route: 'QuickAdd',
    es: {
      t: 'Apunte: dilo en una frase',
      d: '«Dentista el martes a las 5» va a tu agenda. «Pan, 2,50», a tus gastos.',
    },
    en: {
      t: 'Quick add: just say it',
      d: '“Dentist on Tuesday at 5” goes to your agenda. “Bread, 2.50” to your expenses.',
    },
  },
  {
    illo: 'fan',
    highlight: 'tools',
    route: 'SmartTools',
    es: {
      t: 'Herramientas: a mano',
      d: 'La grabadora, los resúmenes de documentos y las calculadoras.',
    },
    en: { t: 'Tools: for everyday things', d: 'The recorder, document summaries and the calculators.' },
  },
  {
    illo: 'reorderCards',
    es: { t: 'Cámbialos cuando quieras', d: 'Mantén pulsado el rayo y elige entre cuatro y seis.' },
    en: { t: 'Change them any time', d: 'Hold the bolt and choose between four and six.' },
  },
];

/** The guided tours: one of the whole app, one of each section in the tab bar, and one of the quick actions. */
export const SECTION_DEMOS: Readonly<Record<TourKey, DemoScript>> = {
  welcome: {
    eyebrow: { es: 'Un paseo por la app', en: 'A walk through the app' },
    accent: SECTION_ACCENTS.inicio.dark,
    steps: WELCOME,
    flagKey: TOUR_FLAGS.welcome,
  },
  inicio: {
    eyebrow: { es: 'Tu día', en: 'Your day' },
    accent: SECTION_ACCENTS.inicio.dark,
    steps: HOME,
    flagKey: TOUR_FLAGS.inicio,
  },
  miplan: {
    eyebrow: { es: 'Comer y moverte', en: 'Eating and moving' },
    accent: SECTION_ACCENTS.miplan.light,
    steps: PLAN,
    flagKey: TOUR_FLAGS.miplan,
  },
  economia: {
    eyebrow: { es: 'Tu dinero', en: 'Your money' },
    accent: SECTION_ACCENTS.economia.light,
    steps: MONEY,
    flagKey: TOUR_FLAGS.economia,
  },
  bienestar: {
    eyebrow: { es: 'Cuidarte', en: 'Taking care' },
    accent: SECTION_ACCENTS.bienestar.light,
    steps: WELLNESS,
    flagKey: TOUR_FLAGS.bienestar,
  },
  fan: {
    eyebrow: { es: 'Tus atajos', en: 'Your shortcuts' },
    accent: SECTION_ACCENTS.inicio.dark,
    steps: FAN,
    flagKey: TOUR_FLAGS.fan,
  },
};
