import type { Pair } from '#/i18n/pick';
import type { GoalKey } from './plans';

/** `isHard` tips ask for effort or weight, and aren't for people who must go gently. */
export type CoachingTip = Required<Pair> & { icon: string; isHard?: boolean };

/** Tips about food and drink have one of these. */
const FOOD_ICONS = ['restaurant-outline', 'water-outline'];

const tip = (icon: string, en: string, es: string): CoachingTip => ({ icon, en, es });
const hard = (icon: string, en: string, es: string): CoachingTip => ({ icon, en, es, isHard: true });

/** Shown for every goal. */
const GENERAL_TIPS: readonly CoachingTip[] = [
  tip(
    'resize-outline',
    'Use a full range of motion: lower into the stretch and come up under control. Half a rep, half the result.',
    'Usa rango de movimiento completo: baja hasta el estiramiento y sube controlando. Media repetición = medio resultado.',
  ),
  hard(
    'speedometer-outline',
    'Take each set to RIR 0-3 (0-3 reps left in the tank). If you had 6 more reps, that set barely counts.',
    'Lleva cada serie a RIR 0-3 (0-3 reps "en el tanque"). Si te sobran 6 reps, esa serie casi no cuenta para crecer.',
  ),
  hard(
    'trending-up-outline',
    'Progressive overload: each week aim for 1 more rep or a bit more weight on your key lifts. No progression, no sustained growth.',
    'Sobrecarga progresiva: cada semana intenta 1 rep más o un poco más de peso en tus ejercicios clave. Sin progresión no hay crecimiento sostenido.',
  ),
  hard(
    'time-outline',
    'Rest 2-3 min on heavy compounds (squat, press, deadlift, row) and 1-2 min on isolation work. Better recovery = more reps per set.',
    'Descansa 2-3 min en los compuestos pesados (sentadilla, press, peso muerto, remo) y 1-2 min en aislamientos. Recuperar bien = más reps por serie.',
  ),
  tip(
    'moon-outline',
    'Sleep 7-9 h: muscle grows while you rest, not while you train. Too little sleep cuts protein synthesis, strength and recovery.',
    'Duerme 7-9 h: el músculo crece descansando, no entrenando. Dormir poco recorta síntesis proteica, fuerza y recuperación.',
  ),
  tip(
    'checkmark-done-outline',
    'Consistency beats perfection: 3 solid workouts a week for months build more muscle than a perfect plan you quit in 3 weeks.',
    'La constancia gana a la perfección: 3 entrenos buenos por semana durante meses construyen más músculo que un plan perfecto que abandonas en 3 semanas.',
  ),
];

const GOAL_TIPS: Readonly<Record<GoalKey, readonly CoachingTip[]>> = {
  hypertrophy: [
    hard(
      'barbell-outline',
      'Aim for ~10-20 hard sets per muscle per week, starting low and building up. More volume helps, with diminishing returns.',
      'Apunta a ~10-20 series duras por músculo a la semana, empezando bajo y subiendo. Más volumen ayuda, con rendimientos decrecientes.',
    ),
    tip(
      'restaurant-outline',
      'Eat ~1.6-2.2 g of protein per kg per day, split across 3-5 meals. Without enough protein the stimulus won’t turn into muscle.',
      'Come ~1,6-2,2 g de proteína por kg al día, repartida en 3-5 tomas. Sin proteína suficiente, el estímulo no se convierte en músculo.',
    ),
  ],
  strength: [
    hard(
      'flame-outline',
      'For strength, prioritize heavy loads (3-6 reps) and long rests (3 min): recovering between sets preserves the power of each rep.',
      'Para fuerza, prioriza cargas altas (3-6 reps) y descansos largos (3 min): recuperar entre series preserva la potencia de cada repetición.',
    ),
    hard(
      'repeat-outline',
      'You don’t need to train to failure: stopping 1-2 reps shy gives nearly the same strength result with far less fatigue.',
      'No necesitas llegar al fallo: parar a 1-2 reps del fallo da casi el mismo resultado en fuerza con mucha menos fatiga.',
    ),
  ],
  endurance: [
    hard(
      'pulse-outline',
      'For endurance/toning, use high rep ranges (15-25) and short rests (~60 s), keeping clean technique to the end.',
      'Para resistencia/tonificar, usa rangos altos (15-25 reps) y descansos cortos (~60 s), manteniendo la técnica limpia hasta el final.',
    ),
    tip(
      'water-outline',
      'Stay hydrated: dehydration lowers strength and performance within the session.',
      'Hidrátate: la deshidratación baja fuerza y rendimiento dentro de la sesión.',
    ),
  ],
  fatloss: [
    hard(
      'shield-checkmark-outline',
      'When losing fat, keep weight and volume to PRESERVE muscle; the deficit comes from diet, not from cutting your training.',
      'En pérdida de grasa, mantén el peso y el volumen para CONSERVAR músculo; el déficit lo crea la dieta, no recortar el entreno.',
    ),
    tip(
      'restaurant-outline',
      'Raise protein (~2 g/kg): it protects muscle mass and keeps you fuller in a calorie deficit.',
      'Sube la proteína (~2 g/kg): protege la masa muscular y sacia más en déficit calórico.',
    ),
  ],
  health: [
    tip(
      'body-outline',
      'For general health, train each muscle 2× a week at a comfortable effort (RIR 2-3): consistency and technique over max loads.',
      'Para salud general, entrena cada músculo 2× por semana con esfuerzo cómodo (RIR 2-3): consistencia y técnica sobre cargas máximas.',
    ),
    tip(
      'walk-outline',
      'Pair strength with daily walking: together they look after your heart, joints and energy.',
      'Combina la fuerza con caminar a diario: la suma de ambos cuida corazón, articulaciones y energía.',
    ),
  ],
};

/**
 * The tips for a goal. Who must not drink much reads neither of water nor of much protein; who is to keep their weight
 * hears of no deficit.
 */
export const tipsFor = (
  goal: GoalKey,
  {
    mustNotDrinkMuch = false,
    mustGoGently = false,
    keepsWeight = false,
  }: { mustNotDrinkMuch?: boolean; mustGoGently?: boolean; keepsWeight?: boolean } = {},
): readonly CoachingTip[] =>
  [...GENERAL_TIPS, ...GOAL_TIPS[keepsWeight && goal === 'fatloss' ? 'health' : goal]].filter(
    ({ icon, isHard }) => !(mustNotDrinkMuch && FOOD_ICONS.includes(icon)) && !(mustGoGently && isHard),
  );
