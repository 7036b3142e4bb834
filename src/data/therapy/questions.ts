import type { Pair } from '#/i18n/pick';

// The options of the assessment, in the order in which they are shown.

export type Option<Key extends string = string> = Pair & { key: Key; icon?: string };

const option = <Key extends string>(key: Key, es: string, en: string, icon?: string): Option<Key> => ({
  key,
  es,
  en,
  ...(icon && { icon }),
});

export const SYMPTOMS: readonly Option[] = [
  option('muscle_tension', 'Tensión muscular', 'Muscle tension', 'contract-outline'),
  option('soreness', 'Dolor', 'Soreness', 'flame-outline'),
  option('stiffness', 'Rigidez', 'Stiffness', 'lock-closed-outline'),
  option('tightness', 'Contracción', 'Tightness', 'remove-circle-outline'),
  option('fatigue', 'Cansancio muscular', 'Muscle fatigue', 'battery-half-outline'),
];

export const DURATION_OPTIONS = [
  option('acute', 'Hoy o ayer', 'Today or yesterday'),
  option('acute2', 'Menos de una semana', 'Less than a week'),
  option('subacute', 'De 1 semana a 3 meses', '1 week to 3 months'),
  option('chronic', 'Más de 3 meses', 'More than 3 months'),
] as const;

export const NEURO: readonly Option[] = [
  option('numbness', 'Adormecimiento', 'Numbness'),
  option('tingling', 'Hormigueo', 'Tingling'),
  option('radiating', 'Dolor que irradia (baja por brazo/pierna)', 'Radiating pain (down arm/leg)'),
  option('weakness', 'Debilidad muscular', 'Muscle weakness'),
];

/** The gravest sign of a back: it sends straight to the emergency room. */
export const NO_CONTROL = option(
  'no_control',
  'Desde que me duele: no controlo la orina o las heces, no consigo orinar, tengo dormida la entrepierna, o se me duermen o fallan las dos piernas',
  'Since it began to hurt: I can’t control my bladder or bowels, I can’t pee, my groin is numb, or both legs are numb or weak',
);

export const SYSTEMIC: readonly Option[] = [
  option('fever', 'Fiebre', 'Fever'),
  option('night_sweats', 'Sudores nocturnos', 'Night sweats'),
  option('weight_loss', 'Pérdida de peso sin causa', 'Unexplained weight loss'),
  option('chest_pain', 'Dolor de pecho', 'Chest pain'),
  option('short_breath', 'Falta de aire que antes no tenías', 'Shortness of breath that is new'),
  option('belly_pain', 'Dolor dentro de la barriga', 'Pain inside the belly'),
  option(
    'head_signs',
    'De repente: ver doble, hablar raro, perder el equilibrio o el peor dolor de cabeza de tu vida',
    'All of a sudden: double vision, slurred speech, loss of balance or the worst headache of your life',
  ),
];
export const NIGHT_PAIN = option(
  'night_pain',
  'Dolor nocturno que interrumpe el sueño',
  'Night pain that disrupts sleep',
);

export const HISTORY: readonly Option[] = [
  option('pregnant', 'Embarazo', 'Pregnancy'),
  option('anticoagulants', 'Tomo anticoagulantes', 'I take blood thinners'),
  option(
    'osteoporosis',
    'Osteoporosis, o cortisona desde hace meses',
    'Osteoporosis, or months of taking steroids',
  ),
  option(
    'prosthesis',
    'Una prótesis en la articulación que me duele',
    'The joint that hurts is an artificial one',
  ),
  option(
    'recent_trauma',
    'Golpe, caída, torcedura o chasquido en los últimos 7 días, u operación reciente',
    'Injury, fall, sprain or a pop in the last 7 days, or a recent operation',
  ),
  option(
    'cant_load',
    'Desde un golpe o una caída no puedo apoyar la pierna, o no puedo mover la articulación',
    'Since a knock or a fall I can’t put weight on my leg, or can’t move the joint',
  ),
  option(
    'swollen_leg',
    'Una pantorrilla o un muslo hinchado, rojo o caliente',
    'A calf or thigh that is swollen, red or warm',
  ),
  option(
    'hot_joint',
    'Una articulación roja y caliente, sin ningún golpe',
    'A red, warm joint without any injury',
  ),
  option('active_cancer', 'Cáncer, ahora o en los últimos años', 'Cancer, now or in the last few years'),
  option('immunocompromised', 'Sistema inmune debilitado', 'Weakened immune system'),
];
export const SWELLING = option(
  'swelling',
  'Hinchazón persistente (2+ semanas)',
  'Persistent swelling (2+ weeks)',
);

export const ACKNOWLEDGEMENTS: readonly Option[] = [
  option('not_medical', 'Entiendo que no es consejo médico', 'I understand this is not medical advice'),
  option(
    'not_replacement',
    'No sustituye a un profesional de la salud',
    'It does not replace a healthcare professional',
  ),
  option('stop_if_pain', 'Pararé si duele más que ahora', 'I will stop if it hurts more than now'),
  option(
    'emergency',
    'Buscaré ayuda profesional si hay síntomas alarmantes',
    'I will seek professional help if alarming symptoms appear',
  ),
];

/** What was heard, as it is named in a sentence. */
export const HINT_LABELS: Readonly<Record<string, Pair>> = {
  numbness: { es: 'adormecimiento', en: 'numbness' },
  tingling: { es: 'hormigueo', en: 'tingling' },
  radiating: { es: 'dolor que irradia', en: 'radiating pain' },
  weakness: { es: 'debilidad', en: 'weakness' },
  fever: { es: 'fiebre', en: 'fever' },
  night_sweats: { es: 'sudores nocturnos', en: 'night sweats' },
  weight_loss: { es: 'pérdida de peso', en: 'weight loss' },
  chest_pain: { es: 'dolor de pecho', en: 'chest pain' },
  short_breath: { es: 'falta de aire', en: 'shortness of breath' },
  belly_pain: { es: 'dolor de barriga', en: 'belly pain' },
  head_signs: {
    es: 'algo en la vista, el habla, el equilibrio o la cabeza',
    en: 'trouble with your sight, speech, balance or head',
  },
  pregnant: { es: 'embarazo', en: 'pregnancy' },
  cant_load: { es: 'que no puedes apoyar o mover algo', en: 'something that you can’t stand on or move' },
  recent_trauma: { es: 'un golpe, una torcedura o una operación', en: 'a recent injury or operation' },
  osteoporosis: { es: 'osteoporosis', en: 'osteoporosis' },
  swollen_leg: { es: 'una pierna hinchada', en: 'a swollen leg' },
  hot_joint: { es: 'una articulación caliente', en: 'a warm joint' },
  prosthesis: { es: 'una prótesis', en: 'an artificial joint' },
  anticoagulants: { es: 'anticoagulantes', en: 'blood thinners' },
  no_control: {
    es: 'que algo no va bien con la orina, las heces, la entrepierna o las dos piernas',
    en: 'trouble with your bladder, your bowels, your groin or both legs',
  },
  night_pain: { es: 'dolor que te despierta', en: 'pain that wakes you' },
  active_cancer: { es: 'cáncer', en: 'cancer' },
  immunocompromised: { es: 'defensas bajas', en: 'a weakened immune system' },
  swelling: { es: 'hinchazón', en: 'swelling' },
};

/** Behind these muscles it may be something else that hurts. Whoever marks one is asked about it. */
export const BEHIND_MUSCLE: Readonly<Record<string, string>> = {
  chest: 'chest_pain',
  abs: 'belly_pain',
  obliques: 'belly_pain',
};

/** Why exercises are refused, in a few words, and where on the body that is. Those without a place have no `on`. */
export const REASONS: Readonly<Record<string, Pair & { on?: 'chest' | 'belly' | 'leg' | 'foot' }>> = {
  cauda_equina_signs: { es: 'Vejiga o entrepierna', en: 'Bladder or groin' },
  chest_pain: { es: 'Dolor en el pecho', en: 'Chest pain', on: 'chest' },
  head_signs: { es: 'Vista, habla o equilibrio', en: 'Sight, speech or balance' },
  short_breath: { es: 'Falta de aire', en: 'Short of breath', on: 'chest' },
  swollen_leg: { es: 'Una pierna hinchada', en: 'A swollen leg', on: 'foot' },
  belly_pain: { es: 'Dolor en la barriga', en: 'Pain in the belly', on: 'belly' },
  radiating_pain: { es: 'El dolor se extiende', en: 'The pain spreads', on: 'leg' },
  numbness: { es: 'Adormecimiento', en: 'Numbness', on: 'foot' },
  tingling: { es: 'Hormigueo', en: 'Tingling', on: 'foot' },
  progressive_weakness: { es: 'Falta de fuerza', en: 'Weakness', on: 'leg' },
  night_pain: { es: 'Dolor que despierta', en: 'Pain that wakes you' },
  fever_systemic: { es: 'Fiebre', en: 'Fever' },
  night_sweats: { es: 'Sudores nocturnos', en: 'Night sweats' },
  unexplained_weight_loss: { es: 'Pérdida de peso', en: 'Weight loss' },
  persistent_swelling: { es: 'Hinchazón', en: 'Swelling' },
  cant_load: { es: 'No puedes apoyar o mover', en: 'Can’t stand on it or move it' },
  recent_trauma_severe: { es: 'Golpe u operación reciente', en: 'Recent injury or surgery' },
  anticoagulant_with_swelling: { es: 'Anticoagulantes e hinchazón', en: 'Blood thinners and swelling' },
  active_cancer: { es: 'Cáncer', en: 'Cancer' },
  immunocompromised: { es: 'Defensas bajas', en: 'Weakened immune system' },
  thin_bones: { es: 'Huesos frágiles', en: 'Fragile bones' },
  new_at_that_age: { es: 'Dolor nuevo de espalda', en: 'New back pain' },
  hot_joint: { es: 'Una articulación caliente', en: 'A warm joint' },
  pregnancy_restricted_zone: { es: 'Embarazo', en: 'Pregnancy' },
};
