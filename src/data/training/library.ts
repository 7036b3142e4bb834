export type LibraryExercise = {
  name_es?: string;
  name_en?: string;
  /** "band" marks one that needs an elastic band. */
  equipment: string;
  why?: string;
  why_en?: string;
};

export type SubMuscle = {
  name_es: string;
  name_en: string;
  withEquipment: readonly LibraryExercise[];
  noEquipment: readonly LibraryExercise[];
};

export type MuscleEntry = { name_es: string; name_en: string; submuscles: Record<string, SubMuscle> };

/** Every muscle group with its parts, and the exercises for each, the preferred ones first. */
export type ExerciseLibrary = { groups: Record<string, MuscleEntry> };

type Row = [es: string, en: string, equipment: string, why: string, whyEn: string];

const exercises = (rows: readonly Row[]): LibraryExercise[] =>
  rows.map(([name_es, name_en, equipment, why, why_en]) => ({ name_es, name_en, equipment, why, why_en }));

const part = (name_es: string, name_en: string, gym: readonly Row[], home: readonly Row[]): SubMuscle => ({
  name_es,
  name_en,
  withEquipment: exercises(gym),
  noEquipment: exercises(home),
});

export const EXERCISE_LIBRARY: ExerciseLibrary = {
  groups: {
    chest: {
      name_es: 'Pecho',
      name_en: 'Chest',
      submuscles: {
        mid: part(
          'Pecho medio',
          'Mid chest',
          [
            [
              'Press de banca',
              'Bench press',
              'barbell',
              'El que más carga admite para todo el pecho.',
              'Takes the most load for the whole chest.',
            ],
            [
              'Press de pecho con mancuernas',
              'Dumbbell chest press',
              'dumbbells',
              'Cada lado trabaja por su cuenta.',
              'Each side works on its own.',
            ],
            [
              'Aperturas en polea',
              'Cable fly',
              'cables',
              'Tensión hasta el final del recorrido.',
              'Tension to the end of the movement.',
            ],
          ],
          [
            [
              'Flexiones',
              'Push-ups',
              'none',
              'Pecho, brazos y abdomen sin nada más.',
              'Chest, arms and core with nothing else.',
            ],
            [
              'Press de pecho con banda',
              'Band chest press',
              'band',
              'La banda aprieta más cuanto más extiendes.',
              'The band pulls harder the further you press.',
            ],
          ],
        ),
        upper: part(
          'Pecho superior',
          'Upper chest',
          [
            [
              'Press inclinado con mancuernas',
              'Incline dumbbell chest press',
              'dumbbells',
              'Lleva el trabajo a la parte alta.',
              'Shifts the work to the upper part.',
            ],
            [
              'Press inclinado con barra',
              'Incline bench press',
              'barbell',
              'Más carga para la parte alta.',
              'More load for the upper part.',
            ],
          ],
          [
            [
              'Flexiones con pies elevados',
              'Decline push-ups',
              'chair',
              'Los pies en alto cargan el pecho superior.',
              'Raised feet load the upper chest.',
            ],
            [
              'Apertura ascendente con banda',
              'Low-to-high band fly',
              'band',
              'Sigue la dirección de las fibras altas.',
              'Follows the direction of the upper fibers.',
            ],
          ],
        ),
        lower: part(
          'Pecho inferior',
          'Lower chest',
          [
            [
              'Fondos en paralelas',
              'Parallel bar dips',
              'bars',
              'Inclínate hacia delante y lo notarás.',
              'Lean forward and you will feel it.',
            ],
            [
              'Press declinado',
              'Decline bench press',
              'barbell',
              'Recorrido corto y mucha fuerza.',
              'A short movement with a lot of force.',
            ],
          ],
          [
            [
              'Flexiones inclinadas',
              'Incline push-ups',
              'table',
              'Manos en alto: más fáciles y más abajo en el pecho.',
              'Raised hands: easier, and lower on the chest.',
            ],
          ],
        ),
      },
    },
    back: {
      name_es: 'Espalda',
      name_en: 'Back',
      submuscles: {
        lats: part(
          'Dorsales',
          'Lats',
          [
            [
              'Jalón al pecho',
              'Lat pulldown',
              'cables',
              'El peso justo para llegar a todas las repeticiones.',
              'Just the weight to reach every repetition.',
            ],
            [
              'Dominadas',
              'Pull-ups',
              'bar',
              'Nada ensancha más la espalda.',
              'Nothing widens the back more.',
            ],
          ],
          [
            [
              'Jalón con banda',
              'Band pulldown',
              'band',
              'Ánclala arriba de una puerta.',
              'Anchor it on top of a door.',
            ],
            [
              'Remo invertido bajo la mesa',
              'Inverted table row',
              'table',
              'Tira de tu propio peso.',
              'Pull your own weight.',
            ],
          ],
        ),
        middle: part(
          'Espalda media',
          'Mid back',
          [
            [
              'Remo con barra',
              'Barbell row',
              'barbell',
              'Da grosor y enseña a sujetar el tronco.',
              'Builds thickness and teaches you to brace.',
            ],
            [
              'Remo sentado en polea',
              'Seated cable row',
              'cables',
              'Aprieta los omóplatos al final.',
              'Squeeze your shoulder blades at the end.',
            ],
            [
              'Remo con mancuerna',
              'Dumbbell row',
              'dumbbells',
              'Una mano apoyada descansa la espalda.',
              'A hand on a support rests your back.',
            ],
          ],
          [
            [
              'Remo con mochila',
              'Backpack row',
              'backpack',
              'Llénala de libros y rema con una mano en una silla.',
              'Fill it with books and row with one hand on a chair.',
            ],
            [
              'Remo con banda',
              'Band row',
              'band',
              'Ideal después de horas sentado.',
              'Ideal after hours of sitting.',
            ],
          ],
        ),
        lower: part(
          'Zona lumbar',
          'Lower back',
          [
            [
              'Hiperextensiones',
              'Back extensions',
              'bench',
              'Refuerza lo que sostiene todo lo demás.',
              'Strengthens what holds up everything else.',
            ],
          ],
          [['Superman', 'Superman', 'none', 'Lento y sin tirones.', 'Slow and without jerks.']],
        ),
      },
    },
    shoulders: {
      name_es: 'Hombros',
      name_en: 'Shoulders',
      submuscles: {
        front: part(
          'Deltoides anterior',
          'Front delts',
          [
            [
              'Press militar',
              'Overhead press',
              'barbell',
              'Fuerza por encima de la cabeza.',
              'Strength above your head.',
            ],
            [
              'Press de hombro con mancuernas',
              'Dumbbell shoulder press',
              'dumbbells',
              'Más amable con la articulación.',
              'Kinder to the joint.',
            ],
          ],
          [
            [
              'Flexiones en pica',
              'Pike push-ups',
              'none',
              'Un press de hombro con tu peso.',
              'A shoulder press with your own weight.',
            ],
            [
              'Press de hombro con banda',
              'Band shoulder press',
              'band',
              'Písala y empuja.',
              'Stand on it and press.',
            ],
          ],
        ),
        side: part(
          'Deltoides lateral',
          'Side delts',
          [
            [
              'Elevación lateral con mancuernas',
              'Dumbbell lateral raise',
              'dumbbells',
              'Poco peso y codo blando: da anchura.',
              'Light weight and soft elbows: it builds width.',
            ],
          ],
          [
            [
              'Elevación lateral con botellas',
              'Bottle lateral raise',
              'bottles',
              'Dos botellas llenas bastan.',
              'Two full bottles are enough.',
            ],
            [
              'Elevación lateral con banda',
              'Band lateral raise',
              'band',
              'Resistencia suave y constante.',
              'Smooth, steady resistance.',
            ],
          ],
        ),
        rear: part(
          'Deltoides posterior',
          'Rear delts',
          [
            [
              'Face pull',
              'Face pull',
              'cables',
              'Compensa las horas de pantalla.',
              'Makes up for hours at a screen.',
            ],
          ],
          [
            [
              'Ángeles en la pared',
              'Wall angels',
              'none',
              'Abre el pecho y coloca los hombros.',
              'Opens the chest and sets the shoulders.',
            ],
            [
              'Pull-apart con banda',
              'Band pull-aparts',
              'band',
              'Veinte al día cambian la postura.',
              'Twenty a day change your posture.',
            ],
          ],
        ),
      },
    },
    biceps: {
      name_es: 'Bíceps',
      name_en: 'Biceps',
      submuscles: {
        biceps: part(
          'Bíceps',
          'Biceps',
          [
            [
              'Curl con barra',
              'Barbell curl',
              'barbell',
              'El básico: codos quietos.',
              'The basic one: elbows still.',
            ],
            [
              'Curl inclinado con mancuernas',
              'Incline dumbbell curl',
              'dumbbells',
              'Estira el músculo antes de cada subida.',
              'Stretches the muscle before every curl.',
            ],
          ],
          [
            [
              'Curl con mochila',
              'Backpack curl',
              'backpack',
              'Agárrala por el asa.',
              'Hold it by the handle.',
            ],
            [
              'Curl con banda',
              'Band curl',
              'band',
              'Písala con los dos pies.',
              'Stand on it with both feet.',
            ],
          ],
        ),
        brachialis: part(
          'Braquial',
          'Brachialis',
          [
            [
              'Curl martillo',
              'Hammer curl',
              'dumbbells',
              'Da grosor al brazo y ayuda al antebrazo.',
              'Thickens the arm and helps the forearm.',
            ],
          ],
          [
            [
              'Curl martillo con banda',
              'Band hammer curl',
              'band',
              'Con los pulgares hacia arriba.',
              'With your thumbs up.',
            ],
          ],
        ),
      },
    },
    triceps: {
      name_es: 'Tríceps',
      name_en: 'Triceps',
      submuscles: {
        long: part(
          'Cabeza larga',
          'Long head',
          [
            [
              'Extensión de tríceps con mancuerna',
              'Dumbbell triceps extension',
              'dumbbells',
              'Con los brazos en alto, la única forma de estirarla del todo.',
              'With your arms overhead, the only way to stretch it fully.',
            ],
          ],
          [
            [
              'Extensión de tríceps con banda',
              'Band triceps extension',
              'band',
              'Codos cerca de las orejas.',
              'Elbows close to your ears.',
            ],
            [
              'Flexiones de rodillas con codos cerrados',
              'Kneeling close push-ups',
              'none',
              'Los codos rozan las costillas.',
              'Elbows brush your ribs.',
            ],
          ],
        ),
        lateral: part(
          'Cabeza lateral',
          'Lateral head',
          [
            [
              'Extensión de tríceps en polea',
              'Triceps pushdown',
              'cables',
              'Fácil de aprender y de progresar.',
              'Easy to learn and to progress.',
            ],
          ],
          [
            [
              'Fondos en silla',
              'Chair dips',
              'chair',
              'Baja solo hasta donde el hombro esté cómodo.',
              'Go down only as far as the shoulder is happy.',
            ],
          ],
        ),
      },
    },
    forearms: {
      name_es: 'Antebrazos',
      name_en: 'Forearms',
      submuscles: {
        grip: part(
          'Agarre',
          'Grip',
          [
            [
              'Paseo del granjero',
              "Farmer's walk",
              'dumbbells',
              'Agarre, hombros y tronco a la vez.',
              'Grip, shoulders and trunk at once.',
            ],
          ],
          [
            [
              'Colgarse de una barra',
              'Dead hang',
              'bar',
              'Empieza por veinte segundos.',
              'Start with twenty seconds.',
            ],
            [
              'Apretar una toalla',
              'Towel squeeze',
              'towel',
              'Retuércela como si escurriera.',
              'Wring it as if it were wet.',
            ],
          ],
        ),
        wrist: part(
          'Muñeca',
          'Wrist',
          [
            [
              'Curl de muñeca',
              'Wrist curl',
              'dumbbells',
              'Apoya el antebrazo en el muslo.',
              'Rest your forearm on your thigh.',
            ],
          ],
          [
            [
              'Curl de muñeca con banda',
              'Band wrist curl',
              'band',
              'Recorrido corto y controlado.',
              'A short, controlled movement.',
            ],
          ],
        ),
      },
    },
    core: {
      name_es: 'Abdomen',
      name_en: 'Core',
      submuscles: {
        front: part(
          'Abdomen',
          'Abs',
          [
            [
              'Crunch en polea',
              'Cable crunch',
              'cables',
              'El abdomen también crece con carga.',
              'Abs grow with load too.',
            ],
            [
              'Elevación de piernas colgado',
              'Hanging leg raise',
              'bar',
              'Sin balanceo.',
              'Without swinging.',
            ],
          ],
          [
            ['Plancha', 'Plank', 'none', 'Aprieta glúteos y respira.', 'Squeeze your glutes and breathe.'],
            [
              'Dead bug',
              'Dead bug',
              'none',
              'La espalda no se despega del suelo.',
              'Your back never leaves the floor.',
            ],
            [
              'Bird dog',
              'Bird dog',
              'none',
              'A cuatro patas, estira un brazo y la pierna contraria.',
              'On all fours, reach with one arm and the opposite leg.',
            ],
          ],
        ),
        obliques: part(
          'Oblicuos',
          'Obliques',
          [
            [
              'Press Pallof',
              'Pallof press',
              'cables',
              'Entrena a no girar, que es su trabajo.',
              'Trains not turning, which is their job.',
            ],
          ],
          [
            [
              'Plancha lateral',
              'Side plank',
              'none',
              'Protege la espalda en el día a día.',
              'Protects your back every day.',
            ],
            [
              'Press Pallof con banda',
              'Band Pallof press',
              'band',
              'Resiste el giro de la banda.',
              'Resist the turn of the band.',
            ],
          ],
        ),
      },
    },
    quads: {
      name_es: 'Cuádriceps',
      name_en: 'Quads',
      submuscles: {
        all: part(
          'Muslo delantero',
          'Front thigh',
          [
            [
              'Sentadilla',
              'Squat',
              'barbell',
              'El ejercicio que más da a las piernas.',
              'The exercise that gives legs the most.',
            ],
            [
              'Prensa',
              'Leg press',
              'machine',
              'Carga sin exigir a la espalda.',
              'Load without asking much of your back.',
            ],
            [
              'Sentadilla goblet',
              'Goblet squat',
              'dumbbells',
              'El peso delante del pecho te mantiene erguido.',
              'The weight at your chest keeps you upright.',
            ],
          ],
          [
            [
              'Sentadilla con peso corporal',
              'Bodyweight squat',
              'none',
              'Baja en tres segundos y será otra cosa.',
              'Take three seconds down and it changes.',
            ],
            [
              'Sentadilla con banda',
              'Band squat',
              'band',
              'Más difícil justo al final.',
              'Harder right at the end.',
            ],
            [
              'Levantarse de la silla',
              'Chair stands',
              'chair',
              'Sin manos y despacio: es lo que más ayuda a una rodilla.',
              'Slowly and without hands: nothing helps a knee more.',
            ],
          ],
        ),
        single: part(
          'A una pierna',
          'Single leg',
          [
            [
              'Sentadilla búlgara',
              'Bulgarian split squat',
              'dumbbells',
              'Iguala las dos piernas.',
              'Evens out both legs.',
            ],
          ],
          [['Zancadas', 'Lunges', 'none', 'Fuerza y equilibrio.', 'Strength and balance.']],
        ),
      },
    },
    hamstrings: {
      name_es: 'Isquiotibiales',
      name_en: 'Hamstrings',
      submuscles: {
        hip: part(
          'Desde la cadera',
          'From the hip',
          [
            [
              'Peso muerto rumano',
              'Romanian deadlift',
              'barbell',
              'Los estira con carga, que es lo que más les sirve.',
              'Stretches them under load, which serves them best.',
            ],
            [
              'Peso muerto con mancuernas',
              'Dumbbell deadlift',
              'dumbbells',
              'Las pesas bajan pegadas a las piernas.',
              'The weights go down close to your legs.',
            ],
          ],
          [
            [
              'Peso muerto a una pierna',
              'Single-leg deadlift',
              'none',
              'Equilibrio y control.',
              'Balance and control.',
            ],
            [
              'Good morning con banda',
              'Band good morning',
              'band',
              'Cadera atrás, espalda larga.',
              'Hips back, long spine.',
            ],
          ],
        ),
        knee: part(
          'Desde la rodilla',
          'From the knee',
          [
            [
              'Curl femoral',
              'Leg curl',
              'machine',
              'La otra mitad de su trabajo.',
              'The other half of their job.',
            ],
          ],
          [
            [
              'Curl femoral con toalla',
              'Towel leg curl',
              'towel',
              'Los talones resbalan sobre la toalla.',
              'Your heels slide on the towel.',
            ],
            [
              'Puente con los talones lejos',
              'Long glute bridge',
              'none',
              'Cuanto más lejos los talones, más trabaja la parte de atrás del muslo.',
              'The farther your heels, the more the back of your thighs works.',
            ],
          ],
        ),
      },
    },
    glutes: {
      name_es: 'Glúteos',
      name_en: 'Glutes',
      submuscles: {
        max: part(
          'Glúteo mayor',
          'Gluteus maximus',
          [
            [
              'Hip thrust',
              'Hip thrust',
              'barbell',
              'Toda la carga va al glúteo.',
              'All of the load goes to the glutes.',
            ],
          ],
          [
            [
              'Puente de glúteo',
              'Glute bridge',
              'none',
              'Dos segundos arriba en cada repetición.',
              'Two seconds at the top of every repetition.',
            ],
            [
              'Patada de glúteo con banda',
              'Band glute kicks',
              'band',
              'Sin arquear la espalda.',
              'Without arching your back.',
            ],
          ],
        ),
        medius: part(
          'Glúteo medio',
          'Gluteus medius',
          [
            [
              'Abductores en máquina',
              'Abductor machine',
              'machine',
              'Estabiliza la cadera al caminar.',
              'Steadies your hip as you walk.',
            ],
          ],
          [
            [
              'Abductores de lado en el suelo',
              'Side-lying abductor raise',
              'none',
              'Tumbado de lado, sin prisa.',
              'On your side, without haste.',
            ],
            [
              'Paso lateral con banda',
              'Band side step',
              'band',
              'La banda por encima de las rodillas.',
              'The band above your knees.',
            ],
          ],
        ),
      },
    },
    calves: {
      name_es: 'Pantorrillas',
      name_en: 'Calves',
      submuscles: {
        standing: part(
          'De pie',
          'Standing',
          [
            [
              'Elevación de gemelos en máquina',
              'Standing calf raise',
              'machine',
              'Pausa abajo y arriba.',
              'Pause at the bottom and at the top.',
            ],
          ],
          [
            [
              'Elevación de gemelos en un escalón',
              'Step calf raise',
              'step',
              'Deja caer el talón por debajo del escalón.',
              'Let your heel drop below the step.',
            ],
            [
              'Gemelos con banda',
              'Band calf press',
              'band',
              'Sentado, con la banda en la planta del pie.',
              'Sitting, with the band around the ball of your foot.',
            ],
          ],
        ),
        seated: part(
          'Sentado',
          'Seated',
          [
            [
              'Elevación de gemelos sentado',
              'Seated calf raise',
              'machine',
              'Llega al sóleo, que aguanta mucho.',
              'Reaches the soleus, which can take a lot.',
            ],
          ],
          [
            [
              'Elevación de gemelos a una pierna',
              'Single-leg calf raise',
              'none',
              'El doble de carga sin equipo.',
              'Twice the load without equipment.',
            ],
          ],
        ),
      },
    },
  },
};
