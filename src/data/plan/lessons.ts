import type { Pair } from '#/i18n/pick';

export type LessonArea = 'nutrition' | 'training' | 'fasting' | 'habits';
export type MicroLesson = { id: string; area: LessonArea; title: Required<Pair>; body: Required<Pair> };

const lesson = (id: string, area: LessonArea, es: [string, string], en: [string, string]): MicroLesson => ({
  id,
  area,
  title: { es: es[0], en: en[0] },
  body: { es: es[1], en: en[1] },
});

/** One a day, a minute each. */
export const MICRO_LESSONS: readonly MicroLesson[] = [
  lesson(
    'n1',
    'nutrition',
    [
      'Menos déficit, más resultado',
      'Comer un poco menos de lo que gastas funciona porque puedes repetirlo. Perder entre un cuarto y un kilo por semana cuida tu músculo y tu humor; recortar de golpe suele acabar en un atracón. Tu plan ya ha hecho la cuenta.',
    ],
    [
      'A smaller deficit goes further',
      'Eating a little less than you burn works because you can repeat it. Losing a quarter to one kilo a week looks after your muscle and your mood; cutting hard usually ends in a binge. Your plan has done the sums already.',
    ],
  ),
  lesson(
    'n2',
    'nutrition',
    [
      'La proteína te sujeta',
      'Cuando bajas de peso, la proteína es lo que evita que se vaya músculo con la grasa. También es lo que más llena. Repártela: un poco en cada comida rinde más que un gran filete por la noche.',
    ],
    [
      'Protein holds you together',
      'While you lose weight, protein keeps muscle from leaving with the fat. It also fills you up the most. Spread it out: some in every meal does more than one big steak at night.',
    ],
  ),
  lesson(
    'n3',
    'nutrition',
    [
      'Fibra: mucho plato, pocas calorías',
      'Verduras, legumbres y fruta entera ocupan sitio en el plato y en el estómago, y alimentan a tu intestino. Apunta a entre 25 y 35 gramos al día, sube despacio y bebe agua: tu barriga lo agradece.',
    ],
    [
      'Fiber: a full plate, few calories',
      'Vegetables, beans and whole fruit take up room on the plate and in the stomach, and feed your gut. Aim for 25 to 35 grams a day, go up slowly and drink water: your belly will thank you.',
    ],
  ),
  lesson(
    'n4',
    'nutrition',
    [
      'La báscula miente a diario',
      'Agua, sal y carbohidratos mueven tu peso un kilo o dos de un día a otro sin que cambie la grasa. Pésate cuando quieras, pero mira la tendencia de la semana: es la única que habla de ti.',
    ],
    [
      'The scale fibs every day',
      'Water, salt and carbs move your weight by a kilo or two from one day to the next while your fat stays the same. Weigh yourself whenever you like, but look at the weekly trend: only that one speaks of you.',
    ],
  ),
  lesson(
    't1',
    'training',
    [
      'El músculo gasta por ti',
      'Comer menos le dice al cuerpo que ahorre, y lo primero que suelta es lo que no usa. Dos o tres sesiones de fuerza por semana le dicen que el músculo hace falta. Así lo que pierdes es grasa.',
    ],
    [
      'Muscle burns for you',
      'Eating less tells the body to save, and what it drops first is what it doesn’t use. Two or three strength sessions a week tell it that muscle is needed. So what you lose is fat.',
    ],
  ),
  lesson(
    't2',
    'training',
    [
      'Un poco más que la última vez',
      'Mejoras cuando pides un poco más: una repetición, un par de kilos, un descanso más corto. Si la técnica se rompe, ya era demasiado. Primero que salga bien, luego que pese.',
    ],
    [
      'A little more than last time',
      'You improve when you ask for a little more: one repetition, a couple of kilos, a shorter rest. If your form breaks, it was too much already. First make it clean, then make it heavy.',
    ],
  ),
  lesson(
    't3',
    'training',
    [
      'Lo que no parece deporte',
      'Las escaleras, el paseo con el teléfono, ir a por el pan: en un día normal gastan más que muchos entrenos. Si hoy no puedes entrenar, camina diez minutos después de cada comida. Suma de verdad.',
    ],
    [
      'What doesn’t look like sport',
      'The stairs, a walk while on the phone, going for bread: on a normal day they burn more than many workouts. If you can’t train today, walk ten minutes after each meal. It truly adds up.',
    ],
  ),
  lesson(
    'f1',
    'fasting',
    [
      'El hambre viene en olas',
      'Un pico de hambre dura unos veinte minutos y luego baja, comas o no. Un vaso de agua con gas, una infusión o un café solo ayudan a dejarla pasar. Si te mareas, para y come: no es un examen.',
    ],
    [
      'Hunger comes in waves',
      'A peak of hunger lasts some twenty minutes and then falls, whether you eat or not. Sparkling water, herbal tea or black coffee help it pass. If you feel dizzy, stop and eat: this is no exam.',
    ],
  ),
  lesson(
    'f2',
    'fasting',
    [
      'El ayuno ordena, no borra',
      'Ayunar ayuda porque pone límites a cuándo comes, y con menos horas se come algo menos. No compensa un menú pobre: dentro de tu ventana siguen contando la proteína, la verdura y las ganas de repetir mañana.',
    ],
    [
      'Fasting tidies, it doesn’t erase',
      'Fasting helps because it sets limits to when you eat, and fewer hours mean a little less food. It doesn’t make up for a poor menu: within your window, protein, vegetables and wanting to do it again tomorrow still count.',
    ],
  ),
  lesson(
    'f3',
    'fasting',
    [
      'Qué pasa a las doce horas',
      'Hacia la hora doce el hígado ha gastado casi toda su reserva de azúcar y el cuerpo recurre cada vez más a la grasa. No es un interruptor, es una rampa: por eso tu protocolo tiene una meta y no una carrera.',
    ],
    [
      'What happens after twelve hours',
      'Around the twelfth hour the liver has used most of its stored sugar, and the body turns more and more to fat. It’s a ramp, not a switch: that is why your protocol has a target and not a race.',
    ],
  ),
  lesson(
    'f4',
    'fasting',
    [
      'Rompe el ayuno con calma',
      'Empieza con algo pequeño y fácil: un yogur, un huevo, una sopa, fruta. Espera un cuarto de hora y come tu plato normal. Tras muchas horas, una comida enorme de golpe sienta mal y da sueño.',
    ],
    [
      'Break your fast gently',
      'Begin with something small and easy: yogurt, an egg, soup, fruit. Wait a quarter of an hour and have your normal plate. After many hours, a huge meal at once sits badly and makes you sleepy.',
    ],
  ),
  lesson(
    'h1',
    'habits',
    [
      'Nunca dos veces seguidas',
      'Fallar un día no deshace nada: los hábitos se forman con la mayoría de los días, no con todos. La regla que funciona es sencilla: puedes saltarte una vez, la siguiente vuelves, aunque sea en pequeño.',
    ],
    [
      'Never miss twice',
      'Missing one day undoes nothing: habits are made of most days, not of all of them. The rule that works is simple: you may skip once, and the next time you come back, however small.',
    ],
  ),
  lesson(
    'h2',
    'habits',
    [
      'Dormir poco da hambre',
      'Tras una noche corta sube la señal del hambre y baja la de saciedad, y apetece lo dulce. No es falta de voluntad. Si anoche dormiste mal, come cuando lo notes, y acuéstate hoy un poco antes.',
    ],
    [
      'Short nights make you hungry',
      'After a short night the signal for hunger rises and the one for being full falls, and you crave sweet things. It isn’t a lack of will. If you slept badly, eat when you notice it, and go to bed a little earlier tonight.',
    ],
  ),
  lesson(
    'h3',
    'habits',
    [
      'Tu cuerpo se adapta; tu plan también',
      'Cuando pesas menos, gastas menos. Por eso lo que funcionaba en enero se frena en marzo sin que hagas nada mal. Los números se recalculan con tu peso, y el repaso de la semana te dice el siguiente paso.',
    ],
    [
      'Your body adapts; so does your plan',
      'Once you weigh less, you burn less. That’s why what worked in January slows down in March though you did nothing wrong. The numbers follow your weight, and the weekly review tells you the next step.',
    ],
  ),
];
