import type { TextPair } from '#/i18n/pick';

type Term = { term: TextPair; text: TextPair };

const term = (es: string, en: string, textEs: string, textEn: string): Term => ({
  term: { es, en },
  text: { es: textEs, en: textEn },
});

/** The words of training, for whoever hears them for the first time. */
export const FITNESS_GLOSSARY: Readonly<Record<string, Term>> = {
  rpe: term(
    'RPE',
    'RPE',
    'Esfuerzo percibido del 1 al 10. RPE 8 = duro: te quedan ~2 repeticiones antes del fallo. RPE 10 = no podrías hacer ni una más.',
    'Perceived effort from 1 to 10. RPE 8 = hard: about 2 reps left before failure. RPE 10 = you could not do one more.',
  ),
  rir: term(
    'RIR',
    'RIR',
    'Repeticiones en reserva: cuántas te quedan al acabar la serie. RIR 2 = podías hacer dos más. Es el «primo» del RPE.',
    'Repetitions in reserve: how many you have left at the end of a set. RIR 2 = two more were possible. It is the “cousin” of RPE.',
  ),
  series: term(
    'Series',
    'Sets',
    'Una serie («set») es un grupo de repeticiones seguidas. «3 series» = haces el ejercicio tres veces, con descanso entre ellas.',
    'A set is one group of consecutive repetitions. “3 sets” = you do the exercise three times, with rest between them.',
  ),
  reps: term(
    'Repeticiones (reps)',
    'Reps',
    'Una repetición es cada movimiento completo (bajar y subir = 1 rep). «12 reps» = doce seguidas.',
    'One repetition is each full movement (down and up = 1 rep). “12 reps” = twelve in a row.',
  ),
  tempo: term(
    'Tempo',
    'Tempo',
    'El ritmo del movimiento en segundos. Tempo «3-1-1» = bajas en 3 s, paras 1 s, subes en 1 s. Más lento, más control y tensión.',
    'The pace of the movement in seconds. Tempo “3-1-1” = lower in 3 s, pause 1 s, lift in 1 s. Slower means more control and tension.',
  ),
  '1rm': term(
    '1RM',
    '1RM',
    '1RM = el peso máximo que podrías levantar UNA sola vez con buena técnica. Sirve de referencia; aquí se ESTIMA, no hace falta probarlo.',
    '1RM = the most weight you could lift just ONCE with good form. A reference; here it is ESTIMATED, you do not need to test it.',
  ),
  calentamiento: term(
    'Calentamiento',
    'Warm-up',
    'Movimientos suaves antes de entrenar para preparar músculos y articulaciones. Reduce lesiones y mejora el rendimiento. 5-10 min basta.',
    'Gentle movements before training to prep muscles and joints. Lowers injury risk and improves performance. 5-10 min is enough.',
  ),
  descanso: term(
    'Descanso',
    'Rest',
    'La pausa entre series para recuperar fuerzas. Para fuerza, 1-3 min; para resistencia, 30-60 s. El cronómetro de abajo te lo cuenta.',
    'The pause between sets to recover. For strength, 1-3 min; for endurance, 30-60 s. The timer below counts it for you.',
  ),
  fallo: term(
    'Fallo muscular',
    'Failure',
    'Llegar al fallo = no poder hacer ni una repetición más con buena técnica. No hace falta llegar ahí siempre; deja 1-2 reps de margen.',
    'Going to failure = not being able to do one more rep with good form. You do not always need to; leave 1-2 reps in the tank.',
  ),
  superserie: term(
    'Superserie',
    'Superset',
    'Dos ejercicios seguidos sin descanso entre ellos (p. ej. bíceps y tríceps). Ahorra tiempo y sube la intensidad.',
    'Two exercises back-to-back with no rest between them (e.g. biceps then triceps). Saves time and raises intensity.',
  ),
  dropset: term(
    'Dropset',
    'Dropset',
    'Tras llegar casi al fallo, bajas el peso y sigues sin descanso. Exprime el músculo al final de una serie. Úsalo con moderación.',
    'After nearly reaching failure, you drop the weight and keep going with no rest. Squeezes the muscle at the end of a set. Use sparingly.',
  ),
  amrap: term(
    'AMRAP',
    'AMRAP',
    'AMRAP = «tantas repeticiones como puedas» (As Many Reps As Possible) con buena técnica. Mide tu tope del día en esa serie.',
    'AMRAP = As Many Reps As Possible with good form. It measures your top of the day on that set.',
  ),
};
