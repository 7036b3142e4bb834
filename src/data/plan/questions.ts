import type { Pair } from '#/i18n/pick';

/** An answer as it is offered. */
export type Offer = Required<Pair> & {
  value: string | number;
  icon?: string;
  hint?: Required<Pair>;
};

const offer = (
  value: Offer['value'],
  es: string,
  en: string,
  icon?: string,
  hint?: [string, string],
): Offer => ({
  value,
  es,
  en,
  ...(icon && { icon }),
  ...(hint && { hint: { es: hint[0], en: hint[1] } }),
});

export const YES_NO: readonly Offer[] = [
  offer('yes', 'Sí', 'Yes', 'checkmark-circle'),
  offer('no', 'No', 'No', 'close-circle'),
];

const NONE = offer('none', 'Ninguna', 'None');

// ---------- nutrition ----------

export const SEXES: readonly Offer[] = [
  offer('female', 'Mujer', 'Woman', 'female-outline'),
  offer('male', 'Hombre', 'Man', 'male-outline'),
  offer('other', 'Otro', 'Other', 'transgender-outline'),
];

export const GOALS: readonly Offer[] = [
  offer('lose', 'Bajar de peso', 'Lose weight', 'trending-down-outline'),
  offer('maintain', 'Mantenerme', 'Stay as I am', 'remove-outline'),
  offer('gain', 'Ganar músculo', 'Build muscle', 'barbell-outline'),
  offer('recomp', 'Menos grasa, más músculo', 'Less fat, more muscle', 'sync-outline'),
];

type Rate = { value: string; metric: Required<Pair>; imperial: Required<Pair>; hint: Required<Pair> };

/** Kilograms a week, whatever they are shown in. */
export const RATES: readonly Rate[] = [
  {
    value: '0.25',
    metric: { es: 'Tranquilo · 0,25 kg/sem', en: 'Relaxed · 0.25 kg/wk' },
    imperial: { es: 'Tranquilo · ~0,5 lb/sem', en: 'Relaxed · ~0.5 lb/wk' },
    hint: { es: 'Más fácil de mantener', en: 'Easiest to sustain' },
  },
  {
    value: '0.5',
    metric: { es: 'Constante · 0,5 kg/sem', en: 'Steady · 0.5 kg/wk' },
    imperial: { es: 'Constante · ~1 lb/sem', en: 'Steady · ~1 lb/wk' },
    hint: { es: 'Equilibrio recomendado', en: 'Recommended balance' },
  },
  {
    value: '0.75',
    metric: { es: 'Rápido · 0,75 kg/sem', en: 'Fast · 0.75 kg/wk' },
    imperial: { es: 'Rápido · ~1,5 lb/sem', en: 'Fast · ~1.5 lb/wk' },
    hint: { es: 'Más exigente', en: 'More demanding' },
  },
  {
    value: '1',
    metric: { es: 'Agresivo · 1 kg/sem', en: 'Aggressive · 1 kg/wk' },
    imperial: { es: 'Agresivo · ~2 lb/sem', en: 'Aggressive · ~2 lb/wk' },
    hint: {
      es: 'Lo más rápido. Requiere disciplina; bajo tu responsabilidad.',
      en: 'Fastest. Requires discipline; at your own responsibility.',
    },
  },
];

export const ACTIVITIES: readonly Offer[] = [
  offer('sedentary', 'Me muevo poco', 'Mostly sitting', 'desktop-outline'),
  offer('light', 'De pie a ratos', 'On my feet now and then', 'walk-outline'),
  offer('moderate', 'En movimiento', 'On the move', 'bicycle-outline'),
  offer('active', 'Trabajo físico', 'Physical work', 'hammer-outline'),
  offer('very_active', 'Trabajo muy duro', 'Very hard work', 'flame-outline'),
];

export const CUISINES: readonly Offer[] = [
  offer('mediterranean', 'Mediterránea', 'Mediterranean'),
  offer('latin', 'Latina', 'Latin'),
  offer('mexican', 'Mexicana', 'Mexican'),
  offer('italian', 'Italiana', 'Italian'),
  offer('asian', 'Asiática', 'Asian'),
  offer('arab', 'Árabe', 'Middle Eastern'),
  offer('home', 'Casera de siempre', 'Plain home cooking'),
];

export const DISLIKES: readonly Offer[] = [
  offer('fish', 'Pescado', 'Fish'),
  offer('redMeat', 'Carne roja', 'Red meat'),
  offer('legumes', 'Legumbres', 'Legumes'),
  offer('mushrooms', 'Setas', 'Mushrooms'),
  offer('onion', 'Cebolla', 'Onion'),
  offer('spicy', 'Picante', 'Spicy food'),
  offer('broccoli', 'Brócoli', 'Broccoli'),
  offer('avocado', 'Aguacate', 'Avocado'),
];

export const MEAL_COUNTS: readonly Offer[] = [
  offer(2, '2 comidas', '2 meals'),
  offer(3, '3 comidas', '3 meals'),
  offer(4, '4 comidas', '4 meals'),
  offer(5, '5 comidas', '5 meals'),
];

export const BUDGETS: readonly Offer[] = [
  offer('low', 'Ajustado', 'Tight', 'pricetag-outline', [
    'Legumbres, huevos, de temporada',
    'Beans, eggs, in season',
  ]),
  offer('medium', 'Normal', 'Normal', 'basket-outline'),
  offer('high', 'Sin mirar mucho', 'Not a worry', 'star-outline'),
];

export const CONDITIONS: readonly Offer[] = [
  offer('hypertension', 'Tensión alta', 'High blood pressure'),
  offer('diabetes', 'Diabetes', 'Diabetes'),
  offer('cholesterol', 'Colesterol alto', 'High cholesterol'),
  offer('kidney', 'Riñón', 'Kidney disease'),
  offer('thyroid', 'Tiroides', 'Thyroid'),
  offer('reflux', 'Reflujo o gastritis', 'Reflux or gastritis'),
  NONE,
];

export const MEDS: readonly Offer[] = [
  offer('insulin', 'Insulina', 'Insulin'),
  offer('sulfonylureas', 'Sulfonilureas', 'Sulfonylureas'),
  offer('bloodPressure', 'Para la tensión', 'For blood pressure'),
  NONE,
];

export const SCOFF: readonly Offer[] = [
  offer(
    'S',
    'Me provoco el vómito cuando siento que he comido demasiado.',
    'I make myself sick when I feel uncomfortably full.',
  ),
  offer(
    'C',
    'Me preocupa haber perdido el control de cuánto como.',
    'I worry that I have lost control over how much I eat.',
  ),
  offer(
    'O',
    'He perdido más de 6 kilos en los últimos tres meses.',
    'I have lost more than 14 pounds (6 kg) in the last three months.',
  ),
  offer(
    'F',
    'Me veo con sobrepeso aunque me digan lo contrario.',
    'I believe I am fat when others say I am thin.',
  ),
  offer('Fd', 'Diría que la comida domina mi vida.', 'I would say that food dominates my life.'),
];

// ---------- exercise ----------

export const EXPERIENCES: readonly Offer[] = [
  offer('beginner', 'Principiante', 'Beginner', undefined, [
    '< 6 meses de entrenamiento consistente',
    '< 6 months of consistent training',
  ]),
  offer('intermediate', 'Intermedio', 'Intermediate', undefined, ['6 meses – 2 años', '6 months – 2 years']),
  offer('advanced', 'Avanzado', 'Advanced', undefined, [
    '> 2 años, técnica sólida',
    '> 2 years, solid technique',
  ]),
];

export const EQUIPMENT_OFFERS: readonly Offer[] = [
  offer('bodyweight', 'Sin equipo', 'Bodyweight only'),
  offer('dumbbells', 'Mancuernas', 'Dumbbells'),
  offer('barbell', 'Barra olímpica', 'Barbell'),
  offer('cables', 'Poleas', 'Cable machine'),
  offer('machines', 'Máquinas', 'Machines'),
  offer('gym', 'Gimnasio completo', 'Full gym'),
  offer('bands', 'Bandas elásticas', 'Resistance bands'),
  offer('kettlebell', 'Kettlebell', 'Kettlebell'),
];

export const TRAINING_DAYS: readonly Offer[] = [2, 3, 4, 5, 6].map((days) =>
  offer(days, `${days} días`, `${days} days`),
);

export const FOCUSES: readonly Offer[] = [
  offer('hypertrophy', 'Ganar músculo (hipertrofia)', 'Build muscle (hypertrophy)', 'barbell', [
    '8-12 reps, volumen alto',
    '8-12 reps, higher volume',
  ]),
  offer('strength', 'Fuerza máxima', 'Max strength', 'barbell-outline', [
    '3-6 reps, descansos largos',
    '3-6 reps, long rests',
  ]),
  offer('endurance', 'Resistencia muscular', 'Muscular endurance', 'repeat', [
    '15+ reps, descansos cortos',
    '15+ reps, short rests',
  ]),
  offer('fatloss', 'Perder grasa / tonificar', 'Lose fat / tone', 'flame', [
    'Circuitos, ritmo alto',
    'Circuits, higher pace',
  ]),
  offer('health', 'Salud general', 'General health', 'heart', [
    'Equilibrado y sostenible',
    'Balanced and sustainable',
  ]),
];

export const SESSION_MINUTES: readonly Offer[] = [20, 30, 45, 60].map((minutes) =>
  offer(minutes, `${minutes} minutos`, `${minutes} minutes`),
);

export const STYLES: readonly Offer[] = [
  offer('strength', 'Fuerza / pesas', 'Strength / weights', 'barbell'),
  offer('cardio', 'Cardio', 'Cardio', 'heart'),
  offer('mixed', 'Mixto', 'Mixed', 'shuffle'),
  offer('functional', 'Funcional / HIIT', 'Functional / HIIT', 'flash'),
  offer('mobility', 'Movilidad / yoga', 'Mobility / yoga', 'leaf'),
];

export const INJURIES: readonly Offer[] = [
  offer('knee', 'Rodilla', 'Knee'),
  offer('lowerBack', 'Espalda baja', 'Lower back'),
  offer('shoulder', 'Hombro', 'Shoulder'),
  offer('wrist', 'Muñeca', 'Wrist'),
  offer('hip', 'Cadera', 'Hip'),
  offer('ankle', 'Tobillo', 'Ankle'),
  offer('neck', 'Cuello', 'Neck'),
  NONE,
];

export const PARQ: readonly Offer[] = [
  offer(
    'P1',
    'Tengo un problema de corazón por el que mi médico me limita la actividad física.',
    'I have a heart condition for which my doctor limits my physical activity.',
  ),
  offer(
    'P2',
    'Me da dolor en el pecho al hacer esfuerzo físico.',
    'I get chest pain when I physically exert myself.',
  ),
  offer(
    'P3',
    'En el último mes he notado dolor en el pecho incluso en reposo.',
    'In the last month I’ve felt chest pain even while resting.',
  ),
  offer(
    'P4',
    'Sufro mareos que me hacen perder el equilibrio, o me desmayo.',
    'I get dizzy spells that make me lose my balance, or I faint.',
  ),
  offer(
    'P5',
    'Tengo una lesión o problema de huesos o articulaciones que podría agravarse con el ejercicio.',
    'I have a bone or joint issue that could get worse with exercise.',
  ),
  offer(
    'P6',
    'Tomo medicación recetada para la tensión arterial o el corazón.',
    'I take prescription medication for blood pressure or my heart.',
  ),
  offer(
    'P7',
    'Existe cualquier otro motivo por el que no debería hacer ejercicio intenso.',
    'There’s any other reason I shouldn’t do intense exercise.',
  ),
];

// ---------- fasting ----------

export const FASTING_EXPERIENCES: readonly Offer[] = [
  offer('never', 'Nunca he ayunado', 'I have never fasted', undefined, [
    'Te explicaremos todo paso a paso.',
    'We will explain everything step by step.',
  ]),
  offer('beginner', 'Principiante', 'Beginner', undefined, [
    'Algún intento, sin protocolo fijo.',
    'Tried it, no fixed protocol.',
  ]),
  offer('experienced', 'Con experiencia', 'Experienced', undefined, [
    'Sigo un protocolo de forma regular.',
    'I follow a protocol regularly.',
  ]),
];

export const FASTING_CONTRA: readonly Offer[] = [
  offer('elderlyFrail', 'Soy mayor de 70 años y/o frágil', 'I am over 70 and/or frail'),
  offer(
    'immunocompromised',
    'Sistema inmune comprometido / trasplante',
    'Immunocompromised / organ transplant',
  ),
  offer('dementia', 'Demencia o deterioro cognitivo severo', 'Dementia or severe cognitive decline'),
  offer('minor', 'Soy menor de 18 años', 'I am under 18 years old'),
];

// ---------- habits ----------

export const IDENTITIES: readonly Offer[] = [
  offer('energetic', 'Alguien con energía', 'Someone energetic', 'flash'),
  offer('fit', 'Alguien en forma', 'Someone fit', 'barbell'),
  offer('calm', 'Alguien con calma mental', 'Someone calm', 'leaf'),
  offer('organized', 'Alguien que se organiza', 'Someone organized', 'checkbox'),
  offer('learner', 'Alguien que aprende siempre', 'A lifelong learner', 'book'),
  offer('connected', 'Presente con mi gente', 'Present with my people', 'heart'),
  offer('rested', 'Alguien que descansa bien', 'Someone well-rested', 'moon'),
];

export const HABIT_AREAS: readonly Offer[] = [
  offer('energy', 'Energía física', 'Physical energy', 'flash'),
  offer('sleep', 'Sueño', 'Sleep', 'moon'),
  offer('food', 'Comida e hidratación', 'Food & hydration', 'nutrition'),
  offer('mind', 'Mente y calma', 'Mind & calm', 'leaf'),
  offer('focus', 'Enfoque y productividad', 'Focus & productivity', 'checkbox'),
  offer('learning', 'Aprendizaje', 'Learning', 'book'),
  offer('relationships', 'Vínculos', 'Relationships', 'heart'),
  offer('screen', 'Menos pantalla', 'Less screen time', 'phone-portrait'),
];

export const ANCHORS: readonly Offer[] = [
  offer('wake', 'Al despertar', 'When I wake up', 'sunny'),
  offer('coffee', 'Con el café o desayuno', 'With coffee/breakfast', 'cafe'),
  offer('afterMeal', 'Después de comer', 'After a meal', 'restaurant'),
  offer('arriveHome', 'Al llegar a casa', 'When I get home', 'home'),
  offer('beforeBed', 'Antes de dormir', 'Before bed', 'moon'),
  offer('brushTeeth', 'Al lavarme los dientes', 'When I brush my teeth', 'water'),
  offer('exercise', 'Al entrenar', 'When I exercise', 'barbell'),
];

export const BEST_TIMES: readonly Offer[] = [
  offer('morning', 'Por la mañana', 'Morning', 'sunny'),
  offer('midday', 'Al mediodía', 'Midday', 'partly-sunny'),
  offer('afternoon', 'Por la tarde', 'Afternoon', 'cloudy'),
  offer('night', 'Por la noche', 'Night', 'moon'),
];

export const HABIT_COUNTS: readonly Offer[] = [
  offer('one', 'Solo 1 — enfócame', 'Just 1 — keep me focused', undefined, [
    'Máxima probabilidad de lograrlo',
    'Highest chance of sticking',
  ]),
  offer('few', '2-3 — recomendado', '2-3 — recommended', undefined, ['Equilibrio ideal', 'The sweet spot']),
  offer('auto', 'Los justos para mí', 'Whatever fits me', undefined, [
    'Decidimos juntos según tu vida',
    'We decide together based on your life',
  ]),
];

export const HABIT_MINUTES: readonly Offer[] = [
  offer('2', '2 minutos', '2 minutes', undefined, ['Empezar minúsculo', 'Start tiny']),
  offer('10', '5-10 minutos', '5-10 minutes'),
  offer('15', '15+ minutos', '15+ minutes'),
];

export const OBSTACLES: readonly Offer[] = [
  offer('time', 'Falta de tiempo', 'Lack of time'),
  offer('forget', 'Se me olvida', 'I forget'),
  offer('motivation', 'Pierdo la motivación', 'I lose motivation'),
  offer('tired', 'Cansancio', 'Tiredness'),
  offer('unsure', 'No sé por dónde empezar', 'I don’t know where to start'),
];

export const TENDENCIES: readonly Offer[] = [
  offer('self', 'Por mi cuenta', 'For myself'),
  offer('others', 'Cuando alguien cuenta conmigo', 'When someone’s counting on me'),
];
