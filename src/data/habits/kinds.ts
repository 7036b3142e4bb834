import { own, textOr } from '#/core/read';
import { MOVES, meantBy, speaksOf } from './unfitWords';

/** Words that tell the kind of a habit from its name. The first row with a word that occurs there counts. */
const HABIT_KEY_WORDS: readonly (readonly [key: string, ...words: string[]])[] = [
  // What is to be left comes first: "No beber alcohol" isn't about water.
  ['nosmoke', 'fumar', 'tabaco', 'cigarr', 'smok', 'vape', 'vaping'],
  ['noalcohol', 'alcohol'],
  ['nosugar', 'azúcar', 'azucar', 'sugar'],
  ['water', 'agua', 'water', 'hidrat', 'hydrat', 'vaso', 'beber'],
  ['walk', 'camin', 'pase', 'walk', 'pasos', 'steps'],
  ['run', 'correr', 'corriendo', 'carrera', 'run', 'running', 'jog', 'jogging', 'trot'],
  ['meditate', 'medit', 'mindful', 'meditate'],
  ['read', 'leer', 'lectura', 'read', 'libro', 'book'],
  ['sleep', 'dormir', 'sueño', 'sueno', 'sleep', 'acostar', 'cama temprano'],
  ['gym', 'gym', 'gimnasio', 'pesas', 'fuerza', 'weights', 'lift'],
  ['stretch', 'estir', 'stretch', 'flexib', 'movilidad', 'mobility'],
  ['vitamins', 'vitamin', 'suplement', 'supplement', 'pastilla', 'medic'],
  ['fruit', 'fruta', 'fruit', 'verdura', 'veggie', 'ensalada'],
  ['journal', 'diario', 'journal', 'escribir', 'bitácora', 'bitacora'],
  ['gratitude', 'gratitud', 'gratitude', 'agradec', 'thankful'],
  ['study', 'estudiar', 'study', 'estudio'],
  ['savings', 'ahorr', 'saving', 'budget', 'presupuesto'],
  ['nature', 'natural', 'nature', 'aire libre', 'outdoor', 'parque'],
  ['skincare', 'piel', 'skincare', 'skin', 'crema'],
  ['breathe', 'respir', 'breath'],
  ['tidy', 'ordenar', 'tidy', 'limpiar', 'clean', 'orden'],
  ['music', 'música', 'musica', 'music', 'instrumento', 'guitar', 'piano'],
  ['sunlight', 'sol', 'sunlight', 'sun', 'luz solar'],
  ['brush', 'cepillar', 'dientes', 'brush', 'teeth'],
  ['coffee', 'café', 'cafe', 'coffee'],
  ['breakfast', 'desayun', 'breakfast'],
  ['cook', 'cocinar', 'cook', 'preparar comida', 'meal prep'],
  ['noscreen', 'sin pantalla', 'no screen', 'no phone', 'sin móvil', 'sin movil'],
  ['coldshower', 'ducha fría', 'ducha fria', 'cold shower'],
  ['callfamily', 'llamar', 'family', 'familia', 'call'],
  ['pet', 'mascota', 'pet', 'perro', 'gato', 'dog', 'cat'],
  ['affirm', 'afirmac', 'affirm'],
  ['podcast', 'podcast'],
  ['cycle', 'bici', 'ciclis', 'cycle', 'bike'],
  ['swim', 'nadar', 'swim', 'piscina'],
  ['dance', 'bailar', 'dance', 'baile'],
  ['posture', 'postura', 'posture'],
  ['eyerest', 'ojos', 'eye', 'descanso visual'],
  ['language', 'idioma', 'language', 'inglés', 'ingles', 'duolingo'],
  ['code', 'program', 'code', 'coding'],
  ['draw', 'dibujar', 'draw', 'pintar', 'sketch'],
  ['invest', 'invertir', 'invest', 'inversión', 'inversion'],
  ['weigh', 'pesar', 'weigh', 'báscula', 'bascula', 'peso'],
  ['wakeup', 'despertar', 'wake', 'levantar temprano', 'madrugar'],
  ['makebed', 'hacer la cama', 'make bed', 'cama'],
  ['planday', 'planear', 'plan del día', 'plan del dia', 'plan day', 'agenda'],
  ['protein', 'proteína', 'proteina', 'protein'],
  ['handwash', 'lavarme las manos', 'lavarse las manos', 'wash hands', 'wash my hands'],
  ['volunteer', 'voluntari', 'volunteer'],
];

const ICON_HABIT_KEYS: Readonly<Record<string, string>> = {
  water: 'water',
  walk: 'walk',
  book: 'read',
  moon: 'sleep',
  barbell: 'gym',
  heart: 'gratitude',
  leaf: 'meditate',
  sunny: 'sunlight',
  nutrition: 'fruit',
  fitness: 'run',
  bicycle: 'cycle',
  cafe: 'coffee',
  pencil: 'journal',
  'musical-notes': 'music',
};

/** Words of up to three letters are found whole ("sol" isn't in "solo"), longer ones as a beginning ("medit"). */
const occursIn = (name: string, word: string): boolean =>
  word.length > 3 ? name.includes(` ${word}`) : [' ', 's '].some((end) => name.includes(` ${word}${end}`));

/** The kind of a habit, from what it is called, else from its icon: it chooses the picture and the tip. */
export function habitKeyFor(habit: { name?: unknown; title?: unknown; icon?: unknown } | null): string {
  const called = (textOr(habit?.name) || textOr(habit?.title)).toLowerCase();
  const name = ` ${called.replace(/[^\p{L}\p{N}]+/gu, ' ')} `;
  const row = HABIT_KEY_WORDS.find(([, ...words]) => words.some((word) => occursIn(name, word)));
  return row?.[0] ?? own(ICON_HABIT_KEYS, habit?.icon) ?? 'generic';
}

/** The sign of a kind that has no picture of its own. */
export const KEY_ICON: Readonly<Record<string, string>> = {
  water: 'water',
  walk: 'walk',
  run: 'fitness',
  meditate: 'leaf',
  read: 'book',
  sleep: 'moon',
  gym: 'barbell',
  stretch: 'body',
  vitamins: 'medkit',
  fruit: 'nutrition',
  journal: 'journal',
  gratitude: 'heart',
  study: 'school',
  savings: 'cash',
  nature: 'leaf',
  skincare: 'sparkles',
  breathe: 'cloud',
  tidy: 'file-tray-stacked',
  music: 'musical-notes',
  sunlight: 'sunny',
  brush: 'happy',
  handwash: 'hand-left',
  coffee: 'cafe',
  breakfast: 'egg',
  cook: 'restaurant',
  nosmoke: 'ban',
  noalcohol: 'wine',
  nosugar: 'ban',
  noscreen: 'phone-portrait',
  coldshower: 'snow',
  callfamily: 'call',
  pet: 'paw',
  volunteer: 'hand-right',
  affirm: 'chatbubble-ellipses',
  podcast: 'headset',
  cycle: 'bicycle',
  swim: 'water',
  dance: 'musical-notes',
  posture: 'accessibility',
  eyerest: 'eye',
  language: 'language',
  code: 'code-slash',
  draw: 'brush',
  invest: 'trending-up',
  weigh: 'scale',
  wakeup: 'alarm',
  makebed: 'bed',
  planday: 'list',
  protein: 'barbell',
  generic: 'ellipse-outline',
};

export const iconForKey = (key: unknown): string => own(KEY_ICON, key) ?? 'ellipse-outline';

const EXERCISE = ['walk', 'run', 'gym', 'stretch', 'cycle', 'swim', 'dance'];
/** Whether a habit or a goal of this name moves the body: nobody who has to rest is urged to it. */
export const isExercise = (name: string): boolean =>
  speaksOf(MOVES, name) || EXERCISE.includes(habitKeyFor({ name: meantBy(MOVES, name) }));
