import { MODULES } from '../modules';
import type { OpenRoute, RouteName } from '../routes';

type Words = { label: string; hint: string };

/** One line of the search: something the app can do, and the words under which people look for it. */
export type CapabilityEntry = {
  /** The route's own name, unless the function is only a part of what its screen does. */
  id: string;
  route: RouteName;
  /** Open it at this function. */
  params?: object;
  icon: string;
  es: Words;
  en: Words;
  /** Other words for it, in both languages. */
  syn: readonly string[];
  /** The version code with which it came, while it is news. */
  since?: number;
};

type Both = readonly [es: string, en: string];

/** For a function that is only a part of a screen: its own name, icon and id. */
type Own = { id?: string; icon?: string; name?: Both; since?: number; params?: object };

function can(route: OpenRoute, hint: Both, words: string, own: Own = {}): CapabilityEntry {
  const place = MODULES[route];
  const [es, en] = own.name ?? [place.es, place.en ?? place.es];
  return {
    id: own.id ?? route,
    route,
    params: own.params,
    icon: own.icon ?? place.icon,
    es: { label: es, hint: hint[0] },
    en: { label: en, hint: hint[1] },
    syn: words.split(', '),
    since: own.since,
  };
}

/** Each area from the general to the particular. A screen comes before the functions that are a part of it. */
export const CAPABILITIES: readonly CapabilityEntry[] = [
  // home
  can(
    'DailyCoach',
    ['Una charla corta para empezar y cerrar el día', 'A short talk to begin and end the day'],
    'consejos, motivación, reflexión, entrenador personal, buenos días, advice, motivation, reflection, life coach',
    { since: 588 },
  ),
  can(
    'CoachHistory',
    ['Lo que te dijo tu coach, para leerlo o escucharlo', 'What your coach told you, to read or hear again'],
    'conversaciones, charlas pasadas, past talks, conversations',
  ),
  can(
    'AIAssistant',
    [
      'Pídele algo con tus palabras; lo hace cuando le dices que sí',
      'Ask in your own words; it acts once you say yes',
    ],
    'ia, inteligencia artificial, chat, preguntar, robot, ayudante, ai, artificial intelligence, ask, bot, helper',
  ),
  can(
    'AIWizard',
    [
      'Unas preguntas y la IA te prepara lo que elijas',
      'A few questions and the AI prepares what you choose',
    ],
    'guiado, paso a paso, ia, ayúdame a decidir, guided, step by step, wizard, ai',
    { since: 594, name: ['Guías', 'Guides'] },
  ),
  can(
    'Agenda',
    ['Tus citas y planes por día, semana y mes', 'Your appointments and plans by day, week and month'],
    'cita, calendario, evento, reunión, horario, planificador, doctor, dentista, appointment, calendar, event, meeting, schedule, planner, dentist',
  ),
  can(
    'Agenda',
    ['Con su hora, y te avisa cuando empieza', 'With its time, and a reminder when it begins'],
    'añadir evento, apuntar una cita, add event, new event',
    { id: 'new-event', icon: 'add-circle', name: ['Cita nueva', 'New appointment'], params: { mode: 'new' } },
  ),
  can(
    'Agenda',
    ['Pone lo pendiente en tus ratos libres', 'Fits what is still open into your free time'],
    'organizar el día, planificar, tiempo libre, qué hago hoy, organize my day, schedule, free time',
    { id: 'plan-day', icon: 'today', name: ['Planear mi día', 'Plan my day'], params: { mode: 'plan' } },
  ),
  can(
    'Agenda',
    ['Di a qué hora trabajas y tus planes lo respetan', 'Say when you work and your plans respect it'],
    'jornada laboral, turno, oficina, shift, office hours, work schedule',
    {
      id: 'work-hours',
      icon: 'briefcase',
      name: ['Horario de trabajo', 'Working hours'],
      params: { mode: 'hours' },
    },
  ),
  can(
    'Agenda',
    ['Di qué días descansas', 'Say which days you are off'],
    'fin de semana, plan para el fin de semana, festivos, descanso, día libre, weekend plan, holidays, free day, rest day',
    { id: 'days-off', icon: 'sunny', name: ['Mis días libres', 'My days off'], params: { mode: 'daysOff' } },
  ),
  can(
    'Reminders',
    ['Avisos que pones tú, una vez o cada día', 'Notes to yourself, once or every day'],
    'recordar, recuérdame, alarma, despertador, no olvidar, remember, remind me, alarm, forget',
  ),
  can(
    'Reminders',
    ['Vuelven solos cada año', 'They come back every year by themselves'],
    'aniversario, felicitar, regalo, anniversary, bday, gift',
    { id: 'birthdays', icon: 'gift', name: ['Cumpleaños', 'Birthdays'] },
  ),
  can(
    'QuickAdd',
    [
      'Una frase basta: queda en tu agenda o en tus gastos',
      'One sentence will do: it lands in your agenda or spending',
    ],
    'anotar, apuntar, dictar, voz, write down, jot, dictate, voice',
  ),
  can(
    'SmartCapture',
    ['Toma una foto y te propone qué apuntar', 'Take a photo and it suggests what to note'],
    'cámara, escanear, foto de un papel, camera, scan, picture, paper',
  ),
  can(
    'Timeline',
    ['Tu día en orden, de la mañana a la noche', 'Your day in order, from morning to night'],
    'hoy, línea del tiempo, pendientes, tareas, cosas por hacer, timeline, today, tasks, to do list, todo',
  ),
  can(
    'Activity',
    ['Lo que hiciste en las últimas dos semanas', 'What you did in the last two weeks'],
    'historial, qué hice, history, log',
  ),
  can(
    'Recap',
    ['Cómo te fue en la semana, el mes o el año', 'How your week, month or year went'],
    'estadísticas, informe, progreso, logros, resumen del año, statistics, stats, report, progress, achievements, monthly summary, yearly summary',
  ),
  can(
    'Companion',
    ['Vazu crece con lo que haces cada día', 'Vazu grows with what you do each day'],
    'vazu, mascota virtual, personaje, nivel, juego, virtual pet, character, level, game',
  ),
  can(
    'Community',
    ['Grupos para compartir metas y darse ánimo', 'Groups to share goals and cheer each other on'],
    'amigos, familia, retos, invitar, friends, family, challenge, invite, join',
  ),
  can(
    'Travel',
    ['Un viaje entero: días, reservas, dinero y maleta', 'A whole trip: days, bookings, money and packing'],
    'vacaciones, vuelo, hotel, itinerario, equipaje, turismo, vacation, holiday, flight, itinerary, luggage',
  ),
  can(
    'Profile',
    [
      'Tu nombre, tus medidas y cómo se comporta la app',
      'Your name, your measurements and how the app behaves',
    ],
    'ajustes, configuración, opciones, cuenta, cambiar nombre, foto, avatar, edad, fecha de nacimiento, altura, alergias, intolerancias, vegetariano, vegano, estadísticas de uso, settings, preferences, options, account, change name, photo, age, date of birth, height, allergies, vegetarian, vegan, usage statistics',
  ),
  can(
    'MasTab',
    ['Tú, la app y dónde están tus datos', 'You, the app and where your data lies'],
    'privacidad, versión, tutorial, visitas guiadas, acerca de, privacy, version, tutorial, guided tours, tour, about',
  ),
  can(
    'Licenses',
    ['Con qué está hecha la app', 'What the app is made with'],
    'código abierto, derechos, open source, copyright, license',
  ),
  can(
    'MasTab',
    ['Español, inglés o el de tu teléfono', 'Spanish, English or that of your phone'],
    'lenguaje, traducir, language, translate',
    { id: 'language', icon: 'language', name: ['Cambiar el idioma', 'Change the language'] },
  ),
  can(
    'MasTab',
    ['El signo con que se escribe tu dinero', 'The sign your money is written with'],
    'divisa, euros, dólares, pesos, euros, dollars',
    { id: 'currency', icon: 'cash', name: ['Cambiar la moneda', 'Change the currency'] },
  ),
  can(
    'MasTab',
    ['Claro, oscuro o como tu teléfono', 'Light, dark or like your phone'],
    'tema, colores, apariencia, noche, theme, colors, colours, appearance, night',
    { id: 'theme', icon: 'contrast', name: ['Modo oscuro', 'Dark mode'] },
  ),
  can(
    'Profile',
    ['Kilos o libras, centímetros o pies', 'Kilos or pounds, centimeters or feet'],
    'métrico, imperial, formato de hora, 24 horas, metric, clock format, 24 hour',
    { id: 'units', icon: 'resize', name: ['Unidades de medida', 'Units of measurement'] },
  ),
  can(
    'Profile',
    ['Trae tus pasos, tu sueño y tu pulso', 'Brings in your steps, sleep and heart rate'],
    'reloj, pulsera, health connect, sincronizar, smartwatch, watch, wearable, band, sync',
    { id: 'health-data', icon: 'watch', name: ['Conectar mi reloj', 'Connect my watch'] },
  ),
  can(
    'MiPlanIntake',
    [
      'Dilo, y el plan, la comida y el ejercicio lo cuidan',
      'Tell me, and your plan, food and exercise will mind it',
    ],
    'estoy embarazada, embarazo, bebé, posparto, lactancia, dar el pecho, trastorno alimentario, pregnant, pregnancy, baby, postpartum, breastfeeding, eating disorder',
    {
      id: 'told-health',
      icon: 'shield-checkmark',
      name: ['Embarazo y salud', 'Pregnancy and health'],
      params: { round: 'fasting', tellsOnly: true },
    },
  ),
  can(
    'Profile',
    ['Quita todo lo tuyo de este dispositivo', 'Removes all that is yours from this device'],
    'eliminar cuenta, resetear, empezar de cero, restablecer, borrar todo, delete account, reset, start over, wipe, erase everything',
    { id: 'erase', icon: 'trash', name: ['Borrar mis datos', 'Erase my data'], params: { erase: true } },
  ),
  can(
    'Onboarding',
    ['Responde otra vez las preguntas del principio', 'Answer the first questions again'],
    'cuestionario, empezar de nuevo, questionnaire, start again',
  ),
  can(
    'InterestsSettings',
    ['Elige qué se ve en tu Inicio', 'Choose what shows on your Home'],
    'personalizar, gustos, ocultar, mostrar, customize, personalize, hide, show',
  ),
  can(
    'Backup',
    ['Una copia cifrada, por si pierdes el teléfono', 'Encrypted, in case you lose your phone'],
    'respaldo, guardar mis datos, nube, recuperar, restaurar, teléfono nuevo, perdí mi teléfono, móvil nuevo, cambiar de móvil, cambiar de celular, importar copia, contraseña, código de recuperación, back up, cloud, restore, recovery code, pin, new phone, lost my phone, save my data, password',
  ),
  can(
    'Backup',
    ['Todo lo tuyo en un archivo que guardas tú', 'All that is yours in a file you keep'],
    'descargar, importar, archivo, pasar a otro teléfono, download, import, transfer',
    { id: 'data-file', icon: 'download', name: ['Exportar mis datos', 'Export my data'] },
  ),
  can(
    'NotificationSettings',
    ['Qué te recuerda la app y a qué hora', 'What the app reminds you of, and when'],
    'notificaciones, alertas, recordatorios, apagar notificaciones, silenciar, sonido, alerts, reminders, turn off notifications, mute, sound',
  ),
  can(
    'NotificationSettings',
    ['Nada suena mientras duermes', 'Nothing rings while you sleep'],
    'no molestar, noche, silencio, do not disturb, night, silence',
    { id: 'quiet-hours', icon: 'notifications-off', name: ['Horas de silencio', 'Quiet hours'] },
  ),
  can(
    'CustomizeFan',
    ['Elige lo que abre el botón ⚡', 'Choose what the ⚡ button opens'],
    'atajos, botón del rayo, acciones rápidas, personalizar, shortcuts, lightning button, customize',
  ),
  can(
    'ModulosTab',
    ['Todo lo que hay en la app, por temas', 'Everything in the app, by topic'],
    'funciones, menú, qué puedo hacer, features, menu, functions',
  ),
  can(
    'Suggestions',
    ['Cuéntanos una idea o lo que te hace falta', 'Tell us an idea or what you miss'],
    'opinión, comentario, mejorar, proponer, feedback, feature request, improve',
  ),
  can(
    'TicketChat',
    ['Cuéntanos qué falla', 'Tell us what goes wrong'],
    'soporte, error, problema, no funciona, contacto, reportar, help, bug, problem, contact, crash, not working, report',
  ),

  // my plan
  can(
    'MiPlanTab',
    ['Comidas, entrenamiento y ayuno de hoy, en un plan', 'Today’s meals, training and fasting in one plan'],
    'dieta, adelgazar, bajar de peso, perder peso, ponerme en forma, diet, lose weight, get fit, slim down',
  ),
  can(
    'MiPlanIntake',
    ['Unas preguntas y tienes un plan a tu medida', 'A few questions and you have a plan of your own'],
    'crear plan, plan personalizado, rehacer, create a plan, custom plan, redo',
  ),
  can(
    'PlanHistory',
    ['Los planes que la IA te hizo y guardaste', 'The plans the AI made for you and you kept'],
    'mis planes, planes de antes, my plans, earlier plans',
  ),
  can(
    'WeeklyReview',
    ['Cómo te fueron los últimos siete días', 'How your last seven days went'],
    'resumen de la semana, balance, revisión, weekly summary, week in review',
  ),
  can(
    'Habits',
    ['Marca lo de hoy y cuida tus rachas', 'Tick off today and keep your streaks'],
    'rutina, costumbre, constancia, disciplina, routine, streak, habit tracker',
  ),
  can(
    'Goals',
    ['Lo que quieres lograr, paso a paso', 'What you want to achieve, step by step'],
    'objetivo, propósito, año nuevo, target, resolution, new year',
  ),
  can(
    'ComidasTab',
    ['Cómo va tu comida hoy y qué toca después', 'How your food is going today and what comes next'],
    'comer, tengo hambre, desayuno, almuerzo, cena, nutrición, alimentación, eat, hungry, breakfast, lunch, dinner, nutrition',
  ),
  can(
    'Meals',
    [
      'Qué comes cada día, a tu gusto o con ideas de la IA',
      'What you eat each day, your way or with ideas from the AI',
    ],
    'planear comidas, qué cocino hoy, plan de comidas, dieta, meal plan, what to eat, diet',
    { icon: 'calendar-number', name: ['Menú de la semana', 'Weekly menu'] },
  ),
  can(
    'FoodDiary',
    ['Apunta lo que comes y mira cuánto te queda', 'Log what you eat and see what is left'],
    'calorías, contar calorías, macros, proteínas, carbohidratos, azúcar, comida, registrar comida, calories, calorie counter, protein, carbs, sugar, meal, track food, log a meal',
  ),
  can(
    'FoodScanner',
    ['Escanea el código de barras y mira qué lleva', 'Scan the barcode and see what is in it'],
    'escanear alimento, producto, etiqueta, ingredientes, aditivos, saludable, calidad, bar code, product, label, ingredients, additives, healthy',
  ),
  can(
    'FoodCamera',
    ['Toma una foto del plato y calcula sus calorías', 'A photo of your plate gives its calories'],
    'fotografiar, plato, picture, meal photo',
  ),
  can(
    'Recipes',
    [
      'Encuentra qué cocinar o guarda una receta de internet',
      'Find something to cook or save a recipe from the web',
    ],
    'cocina, platillo, postre, cooking, kitchen, dish, dessert',
  ),
  can(
    'MealPrep',
    ['Cocina una vez para varios días', 'Cook once for several days'],
    'batch cooking, tuppers, comida para la semana, sobras, leftovers, cook ahead',
  ),
  can(
    'MealPrepHistory',
    ['Las tandas que guardaste, para repetirlas', 'The batches you saved, to cook them again'],
    'mis tandas, repetir, my batches, again',
  ),
  can(
    'Pantry',
    ['Qué tienes en casa y qué caduca pronto', 'What you have at home and what expires soon'],
    'nevera, refrigerador, congelador, alacena, caducidad, vencimiento, fridge, freezer, cupboard, expiry date, stock',
  ),
  can(
    'Shopping',
    ['Lo que falta por comprar, por pasillos', 'What is left to buy, aisle by aisle'],
    'supermercado, mercado, mandado, despensa, lista del súper, groceries, grocery list, supermarket',
  ),
  can(
    'Shopping',
    ['Un cálculo con los precios de tu ciudad', 'An estimate with the prices of your city'],
    'precio del súper, presupuesto de compra, grocery prices, grocery budget',
    { id: 'grocery-cost', icon: 'pricetag', name: ['Cuánto costará la compra', 'Cost of the groceries'] },
  ),
  can(
    'Exercise',
    ['Tu semana de entrenamiento, día a día', 'Your week of training, day by day'],
    'entrenar, gimnasio, gym, ejercicio en casa, rutina de ejercicios, pesas, correr, deporte, flexiones, abdominales, sentadillas, yoga, workout at home, fitness, run, running, sport, weights, push-ups, abs, squats',
  ),
  can(
    'Exercise',
    ['Series, pesos y tus récords', 'Sets, weights and your records'],
    'repeticiones, fuerza, músculo, marcas, reps, strength, muscle, personal best',
    { id: 'workout-log', icon: 'stats-chart', name: ['Apuntar un entrenamiento', 'Log a workout'] },
  ),
  can(
    'Fasting',
    ['El reloj de tu ayuno y en qué fase vas', 'Your fasting clock and the phase you are in'],
    'ayuno intermitente, ayunar, 16 8, ventana de comida, intermittent fasting, eating window',
    { since: 582 },
  ),

  // money
  can(
    'BudgetTab',
    ['Lo que puedes gastar hoy y lo que viene', 'What you can spend today and what is coming'],
    'dinero, finanzas, plata, cuánto puedo gastar, finances, cash',
  ),
  can(
    'Budget',
    ['Cuánto llevas gastado este mes y qué te queda', 'How much you have spent this month and what is left'],
    'gastos, mis gastos, categorías, límite mensual, controlar gastos, expenses, spending, categories, monthly limit',
  ),
  can(
    'Budget',
    ['Escríbelo o díctalo y cuenta en tu mes', 'Type it or say it and it counts in your month'],
    'apuntar gasto, anotar gasto, compra, pagué, compré, spend, spending, paid, bought, purchase, add expense',
    {
      id: 'expense',
      icon: 'remove-circle',
      name: ['Registrar un gasto', 'Log an expense'],
      params: { quickAdd: 'expense' },
    },
  ),
  can(
    'Budget',
    ['Tu sueldo o lo que te hayan pagado', 'Your salary or whatever you were paid'],
    'salario, nómina, cobré, ganancias, wage, paycheck, earnings, add income',
    {
      id: 'income',
      icon: 'add-circle',
      name: ['Registrar un ingreso', 'Log an income'],
      params: { quickAdd: 'income' },
    },
  ),
  can(
    'Budget',
    ['Una foto y el gasto queda apuntado', 'One photo and the expense is in'],
    'ticket, factura, boleta, cuenta del restaurante, bill, invoice, scanner',
    {
      id: 'receipt',
      icon: 'receipt',
      name: ['Escanear un recibo', 'Scan a receipt'],
      params: { openScan: true },
    },
  ),
  can(
    'Budget',
    ['Desde el archivo que te da tu banco', 'From the file your bank gives you'],
    'extracto, estado de cuenta, csv, pdf, transacciones, transactions, statement',
    {
      id: 'statement',
      icon: 'document-attach',
      name: ['Importar movimientos del banco', 'Import bank movements'],
      params: { openImport: true },
    },
  ),
  can(
    'BankConnect',
    [
      'Cómo llenar tu presupuesto con tus archivos del banco',
      'How to fill your budget from your bank’s files',
    ],
    'conectar banco, vincular tarjeta, connect bank, link card',
  ),
  can(
    'EmailSync',
    [
      'Las encuentra en tu correo y tú eliges cuáles cuentan',
      'Finds them in your mail; you choose which ones count',
    ],
    'gmail, email, pedidos, orders, mail receipts',
  ),
  can(
    'Accounts',
    ['Tus saldos y lo que tienes en total', 'Your balances and what you own in total'],
    'saldo, cuánto dinero tengo, banco, efectivo, tarjetas, patrimonio, how much money i have, bank, cash, cards, net worth',
  ),
  can(
    'Payments',
    ['Qué toca pagar, cuándo y cuánto', 'What is due, when and how much'],
    'facturas, recibos, luz, alquiler, renta, servicios, vencimientos, bills, rent, electricity, utilities, due dates',
  ),
  can(
    'Subscriptions',
    ['Lo que pagas cada mes y lo que ya no usas', 'What you pay each month and what you no longer use'],
    'cancelar suscripción, netflix, streaming, membresía, cobros repetidos, cancel subscription, membership, recurring',
  ),
  can(
    'Debt',
    ['Lo que debes y cómo terminar antes de pagarlo', 'What you owe and how to pay it off sooner'],
    'préstamo, crédito, tarjeta de crédito, hipoteca, debo, cuotas, loan, credit card, mortgage, installments',
  ),
  can(
    'FinanceGoals',
    [
      'Aparta para lo que quieres y para imprevistos',
      'Put money aside for what you want and for emergencies',
    ],
    'ahorrar, ahorros, fondo de emergencia, alcancía, hucha, save money, emergency fund, piggy bank',
  ),
  can(
    'CoupleFinance',
    ['Quién pagó qué y quién le debe a quién', 'Who paid what and who owes whom'],
    'dividir gastos, compartir gastos, gastos compartidos, a medias, novio, novia, esposo, esposa, couple, partner, split expenses, shared expenses, split bills, boyfriend, girlfriend, husband, wife',
  ),
  can(
    'Ledger',
    ['Todo lo que has gastado e ingresado, en una lista', 'All you have spent and earned, in one list'],
    'historial, transacciones, buscar un gasto, extracto, history, transactions, find an expense',
  ),
  can(
    'EventBudgets',
    ['Cuánto costará y cuánto apartar cada mes', 'What it will cost and how much to save each month'],
    'boda, cumpleaños, celebración, organizar una fiesta, wedding, birthday, celebration',
    {
      id: 'event-budget',
      icon: 'balloon',
      name: ['Presupuesto de una fiesta', 'Budget for a party'],
      since: 586,
    },
  ),
  can(
    'BudgetTab',
    ['Sigue tus acciones, el oro y las divisas', 'Follow your shares, gold and currencies'],
    'acciones, invertir, bolsa de valores, portafolio, mercado, shares, invest, stock market, portfolio',
    {
      id: 'market',
      icon: 'trending-up',
      name: ['Bolsa e inversiones', 'Stocks and investments'],
      params: { market: true },
    },
  ),
  can(
    'Registros',
    ['Libretas para llevar cuentas o asistencia', 'Books to keep accounts or attendance'],
    'caja chica, ofrendas, libro de cuentas, lista de asistencia, iglesia, petty cash, ledger, dues, church',
  ),
  can(
    'RideBilling',
    ['Marca los días que hubo viaje y saca el recibo', 'Mark the days with a ride and get the invoice'],
    'transporte, factura, hacer una factura, cobrar, chofer, rides, billing, make an invoice, driver, carpool',
  ),

  // wellness
  can(
    'HabitsTab',
    ['Tu energía, tu sueño y tu ánimo, juntos', 'Your energy, sleep and mood in one place'],
    'salud, estrés, cómo estoy, wellbeing, stress',
  ),
  can(
    'HabitsTab',
    [
      'Unas preguntas y la IA te dice qué usar y cuándo',
      'A few questions and the AI says what to use and when',
    ],
    'cara, crema, acné, rutina de belleza, pelo, skincare, face, cream, acne',
    { id: 'beauty', icon: 'rose', name: ['Cuidado de piel y cabello', 'Skin and hair care'] },
  ),
  can(
    'Water',
    ['Cuánto has bebido hoy y cuánto te falta', 'What you drank today and what is left'],
    'tomar agua, beber agua, hidratación, hidratarme, vasos, sed, drinking, hydration, hydrate, glasses, thirsty',
  ),
  can(
    'Sleep',
    ['Cuánto duermes y qué te ayuda a descansar', 'How you sleep and what helps you rest'],
    'dormir, insomnio, siesta, noche, sleeping, insomnia, nap, night',
  ),
  can(
    'Mood',
    ['Cómo te sientes hoy y qué lo cambia', 'How you feel today and what changes it'],
    'estado de ánimo, emociones, triste, ansiedad, feliz, humor, emotions, feelings, sad, anxious, anxiety, depressed, happy',
  ),
  can(
    'Journal',
    [
      'Una página al día: lo que agradeces y lo que piensas',
      'A page a day: what you are grateful for and what you think',
    ],
    'escribir, gratitud, diario personal, querido diario, write, gratitude, thoughts, diary',
  ),
  can(
    'Breathing',
    ['Un minuto para calmarte, dormir o concentrarte', 'One minute to calm down, fall asleep or focus'],
    'respirar, ansiedad, ansioso, ansiosa, agobio, agobiado, agobiada, ataque de pánico, SOS, estrés, nervios, breathe, anxiety, anxious, overwhelmed, panic attack, stress, relax',
  ),
  can(
    'Meditation',
    ['Sesiones guiadas, con voz y sonidos', 'Guided sessions with voice and sounds'],
    'meditar, relajarme, relajación, mindfulness, ansiedad, ansioso, ansiosa, agobio, ataque de pánico, SOS, sonidos para dormir, meditate, relax, calm, anxiety, anxious, overwhelmed, panic attack, sleep sounds',
  ),
  can(
    'SelfCare',
    ['Rutinas para ti, con sus pasos y su aviso', 'Routines for yourself, with their steps and a reminder'],
    'cuidarme, cuidado personal, rutina de noche, take care of myself, evening routine, me time',
  ),
  can(
    'Therapy',
    ['Alivia un músculo que duele con ejercicios suaves', 'Ease a sore muscle with gentle exercises'],
    'dolor de espalda, dolor de cuello, lumbago, ciática, tortícolis, estirar, estiramientos, contractura, fisioterapia, back pain, back hurts, neck pain, stiff neck, sciatica, stretching, physio',
  ),
  can(
    'Meds',
    ['Qué tomar y a qué hora, con aviso', 'What to take and when, with a reminder'],
    'medicamentos, recordar pastillas, pastillas, píldoras, vitaminas, dosis, suplementos, remedio, medication, pills, vitamins, dose, supplements, meds, remind me',
  ),
  can(
    'Health',
    ['Tus pasos, tu pulso y lo que te ha dolido', 'Your steps, your pulse and what has ailed you'],
    'pasos, corazón, frecuencia cardíaca, síntomas, enfermedad, fiebre, dolor de cabeza, resfriado, tos, oxígeno, caminar, steps, heart rate, symptoms, illness, fever, headache, cough, oxygen, walking',
  ),
  can(
    'Cycle',
    ['Tu regla, tus días fértiles y cómo te sientes', 'Your period, your fertile days and how you feel'],
    'regla, periodo, menstruación, ovulación, embarazo, period, menstruation, ovulation, pregnancy, pms',
    { icon: 'calendar' },
  ),
  can(
    'Body',
    ['Tu peso y hacia dónde va', 'Your weight and where it is heading'],
    'peso, apuntar peso, pesarme, báscula, balanza, kilos, weight, log weight, weigh myself, scale, pounds',
  ),
  can(
    'BodyScan',
    ['Tu grasa corporal con dos fotos o una cinta', 'Your body fat from two photos or a tape'],
    'porcentaje de grasa, medidas, cintura, fat percentage, waist, measurements',
  ),
  can(
    'Focus',
    ['Trabaja en bloques, con descansos', 'Work in blocks, with breaks'],
    'concentración, concentrarme, pomodoro, productividad, distracciones, concentrate, productivity, deep work',
  ),

  // home and family
  can(
    'HogarSection',
    ['Cómo va la casa hoy y qué toca', 'How the house stands and what is next'],
    'familia, tareas del hogar, household, family',
  ),
  can(
    'Cleaning',
    ['Qué toca limpiar y a quién', 'What to clean, and whose turn it is'],
    'aseo, lavar ropa, sacar la basura, barrer, quehaceres, tareas de la casa, ordenar, chores, laundry, take out the trash, tidy, housework, vacuum',
  ),
  can(
    'CleaningIntake',
    ['Unas preguntas y la semana queda repartida', 'A few questions and the week is shared out'],
    'repartir tareas, organizar la casa, share chores, cleaning schedule',
    { name: ['Plan de limpieza', 'Cleaning plan'] },
  ),
  can(
    'Services',
    ['Encuentra a quien arregle algo en casa', 'Find someone to fix things at home'],
    'plomero, fontanero, electricista, cerrajero, reparación, gotera, técnico, plumber, electrician, locksmith, repair, handyman, leak',
  ),
  can(
    'SchoolPayments',
    ['Colegiatura, uniformes y útiles, con su fecha', 'Tuition, uniforms and supplies, each with its date'],
    'colegio, hijos, niños, matrícula, pagos escolares, kids, children, school fees',
  ),
  can(
    'Pets',
    ['Vacunas, comida y cuidados de cada una', 'Vaccines, food and care for each of them'],
    'perro, gato, cachorro, vacuna, dog, cat, puppy, kitten, vaccine',
  ),
  can(
    'PetFood',
    ['Mira si un alimento le hace daño a tu mascota', 'See if a food is bad for your pet'],
    'perro, gato, chocolate, tóxico, veneno, alimento para mascotas, dog, cat, toxic, poison, pet food',
  ),
  can(
    'PetVets',
    ['Cerca de ti, también de urgencias', 'Near you, also for emergencies'],
    'veterinaria, clínica, perro, gato, mascota, veterinarian, animal hospital, dog, cat, pet',
  ),
  can(
    'PetAppointment',
    ['Cuenta qué le pasa y la cita queda preparada', 'Say what is wrong and the appointment is ready'],
    'llevar al veterinario, perro, gato, mascota, vet visit, dog, cat, pet',
  ),
  can(
    'Vehicles',
    ['Mantenimiento, gasolina y papeles', 'Servicing, fuel and papers'],
    'coche, carro, auto, moto, gasolina, aceite, seguro, kilometraje, car, motorbike, oil change, insurance, mileage, gas, fuel',
  ),
  can(
    'VehicleDiagnosis',
    [
      'Describe el ruido o la luz del tablero y mira qué puede ser',
      'Describe the noise or the warning light and see what it may be',
    ],
    'coche, carro, avería, testigo, mecánico, taller, car, breakdown, mechanic, engine light',
    { name: ['¿Qué le pasa al coche?', 'Car trouble'] },
  ),
  can(
    'Nearby',
    ['Farmacias, gimnasios, parques y más', 'Pharmacies, gyms, parks and more'],
    'mapa, lugares, ocio, dónde hay, map, places, around me, near me',
  ),
  can(
    'Processes',
    [
      'Una cena con invitados o una semana sana, paso a paso',
      'A dinner party or a healthy week, step by step',
    ],
    'organizar una cena, preparar, trámites, organize, prepare, project',
    { since: 592 },
  ),

  // tools
  can(
    'Tools',
    ['Escáneres, códigos y papeles de cada día', 'Everyday scanners, codes and papers'],
    'utilidades, utilities',
  ),
  can(
    'Tools',
    ['Escribe el texto y sale en una hoja', 'Type the text and it comes out on a page'],
    'carta, documento, letter, document',
    {
      id: 'print-document',
      icon: 'print',
      name: ['Imprimir una carta o un recibo', 'Print a letter or a receipt'],
    },
  ),
  can(
    'Notes',
    ['Ideas y listas, escritas o dictadas', 'Ideas and lists, typed or dictated'],
    'apuntes, nota de voz, bloc, anotar, memo, notepad, voice note, write',
  ),
  can(
    'Recorder',
    ['Graba una charla y recibe el texto y un resumen', 'Record a talk and get its text and a summary'],
    'audio, voz, transcribir, reunión, dictáfono, clase, voice, transcribe, meeting, lecture',
  ),
  can(
    'Documents',
    ['Resume un PDF, una página web o unas hojas', 'Sums up a PDF, a web page or some sheets'],
    'resumen, resumir, contrato, leer, artículo, summary, summarize, contract, article, scan document, podcast',
  ),
  can(
    'University',
    ['Materias, entregas y calificaciones', 'Courses, assignments and grades'],
    'universidad, escuela, exámenes, deberes, tareas, promedio, university, college, exams, homework, gpa, school',
  ),
  can(
    'University',
    ['Repasa cada una justo antes de olvidarla', 'Review each one just before you forget it'],
    'estudiar, memorizar, examen, fichas, study, memorize, exam, quiz',
    { id: 'flashcards', icon: 'albums', name: ['Tarjetas de estudio', 'Flashcards'] },
  ),
  can(
    'Work',
    ['Proyectos, tareas y entregas', 'Projects, tasks and due dates'],
    'oficina, pendientes, job, office, deadline, to do',
  ),
  can(
    'Calculators',
    ['Científica, propina, préstamo y porcentajes', 'Scientific, tip, loan and percentages'],
    'calcular, sumar, propina, préstamo, imc, descuento, regla de tres, interés, matemáticas, calculate, math, tip, loan, bmi, discount, interest',
  ),
  can(
    'Converter',
    ['Medidas, temperaturas y monedas', 'Measures, temperatures and currencies'],
    'convertir, dólares a pesos, euros, libras, millas, tipo de cambio, divisas, convert, dollars, pounds, miles, exchange rate',
  ),
  can(
    'Timers',
    ['Varias cuentas atrás a la vez', 'Several countdowns at once'],
    'cronómetro, cuenta regresiva, minutero, alarma, stopwatch, kitchen timer, alarm',
  ),
  can(
    'QrTools',
    ['De un texto, de tu wifi o de un contacto', 'From a text, your wifi or a contact'],
    'generar qr, hacer qr, compartir wifi, generate, make, share wifi, wi-fi',
    { name: ['Crear un código QR', 'Create a QR code'] },
  ),
  can(
    'QrTools',
    ['Con la cámara, y ves qué lleva dentro', 'With the camera, and you see what it holds'],
    'escanear qr, lector de qr, abrir qr, qr reader, read',
    { id: 'qr-scan', icon: 'scan', name: ['Leer un código QR', 'Scan a QR code'] },
  ),
  can(
    'Counter',
    ['Toma una foto y cuenta lo que hay', 'Take a photo and it counts what is there'],
    'contar, inventario, cuántos hay, inventory, how many',
  ),
  can(
    'Species',
    ['Toma una foto de una planta o de un animal', 'Take a photo of a plant or an animal'],
    'planta, animal, flor, árbol, insecto, pájaro, identificar, plant, flower, tree, bug, bird, identify',
  ),
];
