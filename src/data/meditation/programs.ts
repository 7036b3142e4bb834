import type { TextPair } from '#/i18n/pick';

// What is said in a meditation. A phase of 21 seconds and one of six minutes have the same words: their pauses stretch,
// so the words must fit the shortest session (a test watches over that). "[PAUSE 5]" says how long a pause is beside the
// others.

export type MeditationPhase = {
  /** "settling" and "closing" stay short in a long session. */
  type: 'settling' | 'body' | 'closing';
  /** Its share of the whole, in seconds. */
  baseSec: number;
  focus: TextPair;
  script: TextPair;
};

/** What must be known of somebody before they meditate. It comes from the health answers of their plan. */
export type Condition = 'chestPain' | 'heart' | 'dizziness' | 'hypertension' | 'pregnant' | 'dementia';

export type ProgramId = 'sleep' | 'anxiety' | 'focus' | 'breathing' | 'body_scan' | 'gratitude' | 'sos_panic';

export type MeditationProgram = {
  id: ProgramId;
  name: TextPair;
  icon: string;
  /** One line on what it leads to, and one on how. */
  goal: TextPair;
  basis: TextPair;
  /** In minutes. */
  durationsAvailable: readonly number[];
  defaultDuration: number;
  phases: readonly MeditationPhase[];
  ambientDefault: AmbientId | null;
  /** How often a bell is felt; 0 for never. */
  bellIntervalSec: number;
  /** Whoever has one of these can't begin it … */
  block: readonly Condition[];
  /** … and whoever has one of these should be careful. */
  caution: readonly Condition[];
  disclaimer?: TextPair;
  /** The disclaimer has to be confirmed first. */
  requiresOptIn?: boolean;
};

const say = (es: string, en: string): TextPair => ({ es, en });

type Words = readonly [focus: TextPair, script: TextPair];

/** Arriving, three steps, and the way back. */
const inFive = (settling: Words, ...[first, second, third, closing]: [Words, Words, Words, Words]) =>
  (
    [
      ['settling', 60, settling],
      ['body', 120, first],
      ['body', 150, second],
      ['body', 120, third],
      ['closing', 60, closing],
    ] as const
  ).map(([type, baseSec, [focus, script]]): MeditationPhase => ({ type, baseSec, focus, script }));

export const MEDITATION_PROGRAMS: readonly MeditationProgram[] = [
  {
    id: 'sleep',
    name: say('Dormir', 'Sleep'),
    icon: 'moon-outline',
    goal: say('Suelta el día y deja que llegue el sueño', 'Let go of the day and let sleep come'),
    basis: say(
      'Relajación por partes del cuerpo: sueltas una y pasas a la siguiente.',
      'You relax your body part by part: let go of one, then move on to the next.',
    ),
    durationsAvailable: [5, 10, 15, 20],
    defaultDuration: 15,
    ambientDefault: 'rain-soft',
    bellIntervalSec: 0,
    block: [],
    caution: [],
    phases: inFive(
      [
        say('Llegar', 'Arriving'),
        say(
          'Ya no queda nada que hacer hoy. [PAUSE 3] Busca la postura en la que mejor estés. [PAUSE 3] Cierra los ojos y suelta el aire despacio. [PAUSE 5]',
          'There is nothing left to do today. [PAUSE 3] Find the position that feels best. [PAUSE 3] Close your eyes and let the air out slowly. [PAUSE 5]',
        ),
      ],
      [
        say('Pies y piernas', 'Feet and legs'),
        say(
          'Siente los pies. Pesan, y pueden pesar más. [PAUSE 6] Suelta las pantorrillas, luego las rodillas. [PAUSE 6] Las piernas se hunden en el colchón. No tienes que sostenerlas. [PAUSE 8]',
          'Feel your feet. They are heavy, and can be heavier still. [PAUSE 6] Let go of your calves, then your knees. [PAUSE 6] Your legs sink into the mattress. You don’t have to hold them. [PAUSE 8]',
        ),
      ],
      [
        say('Espalda y hombros', 'Back and shoulders'),
        say(
          'La espalda se extiende poco a poco, de abajo arriba. [PAUSE 6] Deja que los hombros caigan. La almohada los sostiene. [PAUSE 8] Las manos se abren solas. [PAUSE 8]',
          'Your back grows wide, little by little, from the bottom up. [PAUSE 6] Let your shoulders drop. The pillow holds them. [PAUSE 8] Your hands open by themselves. [PAUSE 8]',
        ),
      ],
      [
        say('Cara', 'Face'),
        say(
          'Afloja la mandíbula. Los dientes no se tocan. [PAUSE 6] La frente se alisa y los ojos descansan. [PAUSE 8] Si llega un pensamiento, déjalo pasar. Mañana seguirá ahí. [PAUSE 8]',
          'Loosen your jaw. Your teeth don’t touch. [PAUSE 6] Your forehead smooths out and your eyes rest. [PAUSE 8] If a thought comes, let it pass. It will still be there tomorrow. [PAUSE 8]',
        ),
      ],
      [
        say('Dejarse ir', 'Letting go'),
        say(
          'No hace falta que sigas escuchando. [PAUSE 5] Respira como quieras. El cuerpo ya sabe. [PAUSE 5] Buenas noches. [PAUSE 5]',
          'You don’t need to listen any more. [PAUSE 5] Breathe however you like. Your body knows how. [PAUSE 5] Good night. [PAUSE 5]',
        ),
      ],
    ),
  },
  {
    id: 'anxiety',
    name: say('Ansiedad', 'Anxiety'),
    icon: 'water-outline',
    goal: say('Del oleaje a la calma', 'From high waves to calm water'),
    basis: say(
      'Nombras lo que sientes, vuelves a los sentidos y sueltas el aire más despacio.',
      'You name what you feel, come back to your senses and breathe out more slowly.',
    ),
    durationsAvailable: [3, 5, 10, 15],
    defaultDuration: 10,
    ambientDefault: 'ocean-waves',
    bellIntervalSec: 0,
    block: [],
    caution: [],
    phases: inFive(
      [
        say('Llegar', 'Arriving'),
        say(
          'Siéntate donde notes el peso del cuerpo. [PAUSE 2] No hay que quitar nada. Solo vamos a hacerle sitio. [PAUSE 4]',
          'Sit where you can feel your own weight. [PAUSE 2] Nothing has to go away. We will just make room for it. [PAUSE 4]',
        ),
      ],
      [
        say('Nombrar', 'Naming'),
        say(
          '¿Dónde la notas? En el pecho, en la garganta, en el estómago. [PAUSE 5] Dile por dentro: esto es ansiedad. Viene, sube y baja, como una ola. [PAUSE 6]',
          'Where do you feel it? In your chest, your throat, your stomach. [PAUSE 5] Tell yourself: this is anxiety. It comes, it rises and it falls, like a wave. [PAUSE 6]',
        ),
      ],
      [
        say('Los sentidos', 'The senses'),
        say(
          'Escucha el sonido más lejano. Ahora, el más cercano. [PAUSE 6] Nota tres puntos en los que tu cuerpo toca algo. [PAUSE 6] Estás aquí, y aquí no tienes que resolver nada. [PAUSE 6]',
          'Listen for the furthest sound. Now, the nearest. [PAUSE 6] Notice three points where your body touches something. [PAUSE 6] You are here, and here there is nothing you have to solve. [PAUSE 6]',
        ),
      ],
      [
        say('El aire', 'The breath'),
        say(
          'Toma aire sin prisa, y suéltalo más despacio de lo que entró. [PAUSE 6] Otra vez. Con cada aire que sale, la ola pierde fuerza. [PAUSE 8]',
          'Breathe in without hurry, and let the air out more slowly than it came. [PAUSE 6] Once more. With every breath out, the wave loses strength. [PAUSE 8]',
        ),
      ],
      [
        say('Volver', 'Coming back'),
        say(
          'Mueve los dedos de las manos y de los pies. [PAUSE 3] Lo que quede de la ola puede venir contigo. Ya sabes que pasa. [PAUSE 3]',
          'Move your fingers and your toes. [PAUSE 3] What is left of the wave can come along. You know that it passes. [PAUSE 3]',
        ),
      ],
    ),
  },
  {
    id: 'focus',
    name: say('Foco', 'Focus'),
    icon: 'eye-outline',
    goal: say('Una sola cosa a la vez', 'One thing at a time'),
    basis: say(
      'Atiendes a un solo punto. Cada vez que te vas, vuelves: ese es el ejercicio.',
      'You attend to a single point. Every time you drift off, you return: that is the exercise.',
    ),
    durationsAvailable: [3, 5, 10, 15],
    defaultDuration: 10,
    ambientDefault: 'brown-noise',
    bellIntervalSec: 120,
    block: [],
    caution: [],
    phases: inFive(
      [
        say('Llegar', 'Arriving'),
        say(
          'Endereza la espalda, sin rigidez. [PAUSE 2] Deja a un lado lo que estabas haciendo. Te espera. [PAUSE 4]',
          'Straighten your back, without stiffness. [PAUSE 2] Put aside what you were doing. It will wait for you. [PAUSE 4]',
        ),
      ],
      [
        say('Un punto', 'One point'),
        say(
          'Elige un punto: el aire que entra por la nariz. [PAUSE 4] Fresco al entrar, tibio al salir. Quédate justo ahí. [PAUSE 8]',
          'Choose a point: the air that comes in through your nose. [PAUSE 4] Cool on its way in, warm on its way out. Stay right there. [PAUSE 8]',
        ),
      ],
      [
        say('Volver', 'Returning'),
        say(
          'La mente se irá. No pasa nada: darte cuenta ya es volver. [PAUSE 8] Cuenta cada vez que sueltas el aire, del uno al diez. Si te pierdes, empieza en el uno. [PAUSE 10]',
          'Your mind will wander. That’s fine: to notice it is to be back. [PAUSE 8] Count each breath out, from one to ten. If you lose count, begin again at one. [PAUSE 10]',
        ),
      ],
      [
        say('Una sola cosa', 'One thing'),
        say(
          'Piensa en lo siguiente que vas a hacer. Una sola cosa. [PAUSE 6] Imagina que la empiezas, sin prisa, hasta el primer paso. [PAUSE 8]',
          'Think of what you will do next. One thing only. [PAUSE 6] Imagine that you begin it, without hurry, up to the first step. [PAUSE 8]',
        ),
      ],
      [
        say('Empezar', 'Beginning'),
        say(
          'Abre los ojos y deja que entre la luz. [PAUSE 3] Empieza por esa cosa. Lo demás puede esperar. [PAUSE 3]',
          'Open your eyes and let the light in. [PAUSE 3] Begin with that one thing. The rest can wait. [PAUSE 3]',
        ),
      ],
    ),
  },
  {
    id: 'breathing',
    name: say('Respiración', 'Breathing'),
    icon: 'leaf-outline',
    goal: say('Sigue el vaivén del aire', 'Follow the sway of your breath'),
    basis: say(
      'Respiras en cuatro tiempos iguales. Al cabo de un rato el pulso se calma.',
      'You breathe in four equal counts. After a while your pulse calms down.',
    ),
    durationsAvailable: [3, 5, 10],
    defaultDuration: 5,
    ambientDefault: 'forest-breeze',
    bellIntervalSec: 60,
    block: ['chestPain'],
    caution: ['heart', 'hypertension', 'dizziness', 'pregnant'],
    disclaimer: say(
      'Este ejercicio tiene pausas con el aire dentro. Si te duele el pecho, no lo hagas y consulta con tu médico. Con tensión alta, problemas de corazón, mareos o embarazo, respira sin retener el aire.',
      'This exercise has pauses with the breath held. If you get chest pain, don’t do it and see your doctor. With high blood pressure, a heart condition, dizziness or during pregnancy, breathe without holding.',
    ),
    phases: inFive(
      [
        say('Llegar', 'Arriving'),
        say(
          'Pon una mano en el vientre. [PAUSE 2] Deja que el aire entre y salga como quiera, sin cambiar nada. [PAUSE 4]',
          'Put a hand on your belly. [PAUSE 2] Let the air come and go as it likes, without changing anything. [PAUSE 4]',
        ),
      ],
      [
        say('Cuatro tiempos', 'Four counts'),
        say(
          'Toma aire en cuatro. Quédate en cuatro. Suelta en cuatro. Espera en cuatro. [PAUSE 6] Si te cuesta retener el aire, no lo retengas: entra y sale. [PAUSE 8]',
          'Breathe in for four. Stay for four. Let go for four. Wait for four. [PAUSE 6] If holding your breath is hard, don’t hold it: just in and out. [PAUSE 8]',
        ),
      ],
      [
        say('El vaivén', 'The sway'),
        say(
          'Sigue así, a tu ritmo. El aire sube, descansa, baja y descansa. [PAUSE 10] Nota cómo la mano se mueve con el vientre. [PAUSE 10]',
          'Go on like this, at your own pace. Your breath rises, rests, falls and rests. [PAUSE 10] Notice how your hand moves with your belly. [PAUSE 10]',
        ),
      ],
      [
        say('Sin contar', 'Without counting'),
        say(
          'Deja de contar. La respiración encuentra sola su sitio. [PAUSE 8] Fíjate en el momento en que el aire se da la vuelta. [PAUSE 10]',
          'Stop counting. Your breath finds its own place. [PAUSE 8] Notice the moment in which the air turns around. [PAUSE 10]',
        ),
      ],
      [
        say('Volver', 'Coming back'),
        say(
          'Quédate con dos respiraciones más, como salgan. [PAUSE 6] Y vuelve despacio a lo que te rodea. [PAUSE 2]',
          'Stay for two more breaths, however they come. [PAUSE 6] And return slowly to what is around you. [PAUSE 2]',
        ),
      ],
    ),
  },
  {
    id: 'body_scan',
    name: say('Escaneo corporal', 'Body scan'),
    icon: 'body-outline',
    goal: say('De los pies a la frente', 'From your feet to your forehead'),
    basis: say(
      'Recorres el cuerpo de abajo arriba y miras lo que hay, sin cambiarlo.',
      'You go through your body from the bottom up and look at what is there, without changing it.',
    ),
    durationsAvailable: [5, 10, 15, 20],
    defaultDuration: 20,
    ambientDefault: 'tibetan-bowl',
    bellIntervalSec: 0,
    block: [],
    caution: ['dementia'],
    disclaimer: say(
      'Si has vivido algo traumático o has tenido un episodio psicótico, atender al cuerpo puede removerte. Hazlo con los ojos abiertos, o mejor con alguien a tu lado, y para cuando quieras.',
      'If you have lived through something traumatic or had a psychotic episode, attending to your body can stir things up. Keep your eyes open, or better have someone beside you, and stop whenever you like.',
    ),
    requiresOptIn: true,
    phases: inFive(
      [
        say('Llegar', 'Arriving'),
        say(
          'Túmbate o siéntate, con la espalda apoyada. [PAUSE 4] No buscamos relajarnos. Solo vamos a mirar. [PAUSE 5]',
          'Lie down or sit, with your back supported. [PAUSE 4] We are not trying to relax. We are only going to look. [PAUSE 5]',
        ),
      ],
      [
        say('Pies y piernas', 'Feet and legs'),
        say(
          'Lleva la atención a los dedos de los pies. Calor, frío, hormigueo, nada. Todo vale. [PAUSE 8] Sube por los tobillos y las rodillas hasta las caderas. [PAUSE 10]',
          'Bring your attention to your toes. Warm, cold, tingling, nothing. Anything goes. [PAUSE 8] Move up past your ankles and knees to your hips. [PAUSE 10]',
        ),
      ],
      [
        say('Vientre y espalda', 'Belly and back'),
        say(
          'Nota el vientre, que sube y baja. [PAUSE 8] Recorre la espalda, hueso a hueso. Donde haya tensión, respira hacia allí. [PAUSE 10] No la cambies. Salúdala y sigue. [PAUSE 8]',
          'Notice your belly, how it rises and falls. [PAUSE 8] Go along your back, bone by bone. Where it is tense, breathe towards it. [PAUSE 10] Don’t change it. Say hello and move on. [PAUSE 8]',
        ),
      ],
      [
        say('Manos, cuello y cara', 'Hands, neck and face'),
        say(
          'Las manos: su peso, el pulso en las yemas. [PAUSE 8] Los brazos, los hombros, el cuello. [PAUSE 8] La mandíbula, los ojos, la frente. [PAUSE 8]',
          'Your hands: their weight, the pulse in your fingertips. [PAUSE 8] Your arms, your shoulders, your neck. [PAUSE 8] Your jaw, your eyes, your forehead. [PAUSE 8]',
        ),
      ],
      [
        say('Todo el cuerpo', 'The whole body'),
        say(
          'Siente el cuerpo entero a la vez, de los pies a la frente. [PAUSE 6] Muévete un poco cuando te apetezca. [PAUSE 3]',
          'Feel your whole body at once, from your feet to your forehead. [PAUSE 6] Move a little when you feel like it. [PAUSE 3]',
        ),
      ],
    ),
  },
  {
    id: 'gratitude',
    name: say('Gratitud', 'Gratitude'),
    icon: 'sunny-outline',
    goal: say('Tres cosas buenas de hoy', 'Three good things about today'),
    basis: say(
      'Lo bueno se queda cuando lo recuerdas con detalle: tres cosas, una a una.',
      'Good things stay when you remember their details: three of them, one by one.',
    ),
    durationsAvailable: [3, 5, 10],
    defaultDuration: 10,
    ambientDefault: 'fountain-indoor',
    bellIntervalSec: 0,
    block: [],
    caution: [],
    phases: inFive(
      [
        say('Llegar', 'Arriving'),
        say(
          'Respira hondo una vez y deja caer los hombros. [PAUSE 3] Hoy, entre todo lo demás, hubo algo bueno. [PAUSE 4]',
          'Take one deep breath and let your shoulders drop. [PAUSE 3] Today, among everything else, there was something good. [PAUSE 4]',
        ),
      ],
      [
        say('Una cosa pequeña', 'A small thing'),
        say(
          'Busca una cosa pequeña: un café, una luz, un mensaje. [PAUSE 6] Vuelve a ese momento. ¿Qué se oía? ¿Qué tenías en las manos? [PAUSE 8]',
          'Look for a small thing: a coffee, the light, a message. [PAUSE 6] Go back to that moment. What could you hear? What was in your hands? [PAUSE 8]',
        ),
      ],
      [
        say('Alguien', 'Somebody'),
        say(
          'Ahora, una persona que te hizo bien, aunque no lo sepa. [PAUSE 8] Imagina su cara y dale las gracias, por dentro. [PAUSE 8]',
          'Now, a person who did you good, even if they don’t know. [PAUSE 8] Picture their face and thank them, silently. [PAUSE 8]',
        ),
      ],
      [
        say('Tú', 'You'),
        say(
          'La tercera es tuya: algo que hiciste, aunque te parezca poco. [PAUSE 8] Dítelo como se lo dirías a alguien a quien quieres. [PAUSE 8]',
          'The third one is yours: something you did, even if it seems little. [PAUSE 8] Say it to yourself as you would to someone you love. [PAUSE 8]',
        ),
      ],
      [
        say('Guardarlo', 'Keeping it'),
        say(
          'Quédate con la que más te abriga. [PAUSE 5] Puedes volver a ella cuando quieras. [PAUSE 3]',
          'Stay with the one that warms you most. [PAUSE 5] You can come back to it whenever you like. [PAUSE 3]',
        ),
      ],
    ),
  },
  {
    id: 'sos_panic',
    name: say('SOS pánico', 'Panic SOS'),
    icon: 'pulse-outline',
    goal: say('Una luz a la que agarrarte', 'A light to hold on to'),
    basis: say(
      'Los pies en el suelo, los ojos en lo que hay, y el aire que sale despacio.',
      'Your feet on the ground, your eyes on what is there, and a slow breath out.',
    ),
    durationsAvailable: [3],
    defaultDuration: 3,
    ambientDefault: 'ocean-waves',
    bellIntervalSec: 0,
    block: [],
    caution: [],
    phases: inFive(
      [
        say('Aquí', 'Here'),
        say(
          'Estoy contigo. Esto es pánico, y va a pasar. [PAUSE 2] No tienes que hacer nada bien. [PAUSE 3]',
          'I’m with you. This is panic, and it will pass. [PAUSE 2] You don’t have to do anything right. [PAUSE 3]',
        ),
      ],
      [
        say('Los pies', 'Your feet'),
        say(
          'Pon los pies en el suelo y empuja un poco. El suelo te sostiene. [PAUSE 4] Suelta el aire por la boca, como si apagaras una vela muy despacio. [PAUSE 6]',
          'Put your feet on the floor and push a little. The floor holds you. [PAUSE 4] Let the air out through your mouth, as if you blew out a candle very slowly. [PAUSE 6]',
        ),
      ],
      [
        say('Los ojos', 'Your eyes'),
        say(
          'Mira a tu alrededor y nombra cinco cosas que veas. [PAUSE 10] Toca una de ellas. ¿Está fría? ¿Es suave? [PAUSE 6] Y suelta el aire otra vez, muy largo. [PAUSE 6]',
          'Look around and name five things that you see. [PAUSE 10] Touch one of them. Is it cold? Is it soft? [PAUSE 6] And let the air out again, very long. [PAUSE 6]',
        ),
      ],
      [
        say('La bajada', 'The way down'),
        say(
          'El miedo sube, se queda un momento y baja. Siempre baja. [PAUSE 6] Sigue soltando el aire despacio. Al entrar, entra solo. [PAUSE 8]',
          'Fear rises, stays for a moment and falls. It always falls. [PAUSE 6] Keep letting the air out slowly. It comes back in by itself. [PAUSE 8]',
        ),
      ],
      [
        say('Después', 'Afterwards'),
        say(
          'Has llegado hasta aquí. [PAUSE 2] Bebe un poco de agua, y si quieres compañía, llama a alguien. [PAUSE 3]',
          'You have come this far. [PAUSE 2] Drink some water, and if you want company, call somebody. [PAUSE 3]',
        ),
      ],
    ),
  },
];

const ambient = <Id extends string>(id: Id, icon: string, es: string, en: string) => ({
  id,
  icon,
  name: say(es, en),
});

/** What sounds in the background. The app makes these sounds itself. */
export const MEDITATION_AMBIENTS = [
  ambient('rain-soft', 'rainy-outline', 'Lluvia suave', 'Soft rain'),
  ambient('ocean-waves', 'water-outline', 'Olas del mar', 'Ocean waves'),
  ambient('forest-breeze', 'leaf-outline', 'Brisa del bosque', 'Forest breeze'),
  ambient('tibetan-bowl', 'ellipse-outline', 'Cuenco tibetano', 'Tibetan bowl'),
  ambient('sitar-drone', 'musical-notes-outline', 'Sitar (drone)', 'Sitar drone'),
  ambient('brown-noise', 'radio-outline', 'Ruido marrón', 'Brown noise'),
  ambient('fountain-indoor', 'sparkles-outline', 'Fuente interior', 'Indoor fountain'),
  ambient('gong-space', 'disc-outline', 'Gong espacial', 'Spacious gong'),
] as const;

export type AmbientId = (typeof MEDITATION_AMBIENTS)[number]['id'];
