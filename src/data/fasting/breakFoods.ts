/*
 * Describes foods for ending a fast as plain data, each with what is needed to choose it: the
 * lengths of fast it suits, the diets that leave it out and the words that recognise it in a
 * pantry. The order carries meaning, so filtering must keep it for the gentlest fitting food to
 * stay in front. For a vegan after a long fast that leaves 'bone-broth', 'fermented', 'avocado'
 * and 'cooked-veg', in this order.
 */
import type { DietStyleKey } from '../food/dietStyles';

/**
 * The type sets no hours for the three lengths. They are not steps of one scale either:
 * 'fermented' and 'fish' suit medium and long fasts but not short ones, and 'nuts' only short
 * ones. A food therefore has to be tested by whether its list contains the tier, not by comparing
 * tiers.
 */
export type FastTier = 'short' | 'medium' | 'long';

/**
 * A missing `notIn` means that no diet leaves the food out, so it must be read as an empty list.
 * The words in `match` are in lower case, keep their accents and mix both languages, so a pantry
 * name has to be brought to the same form before comparing. 'nuez' and 'nueces' are both there
 * because the plural doesn't contain the singular, while 'huevos' already contains 'huevo'.
 */
export type BreakFood = {
  /**
   * Unique in the list and independent of language, so it can identify a food when its wording or
   * its position changes.
   */
  key: string;
  emoji: string;
  /**
   * May name several foods at once, such as yogurt or kefir; `match` then has words for each. The
   * broth can be made of bones or vegetables, which is why it has no `notIn`.
   */
  food: string;
  foodEn: string;
  /**
   * Spanish is in the plain field and English in the one ending in En, so a change to one needs
   * the same change in the other.
   */
  why: string;
  whyEn: string;
  /** The names under which the pantry may hold it. */
  match: readonly string[];
  /** After how long a fast it is easy to digest. */
  tiers: readonly FastTier[];
  /** The diets that leave it out. */
  notIn?: readonly DietStyleKey[];
};

/** Gentle foods to end a fast with, the gentlest first. */
export const BREAK_FOODS: readonly BreakFood[] = [
  {
    key: 'bone-broth',
    emoji: '🍲',
    food: 'Caldo de hueso o de verduras',
    foodEn: 'Bone or vegetable broth',
    why: 'Caliente, hidratante y con minerales: lo más amable para despertar el estómago tras un ayuno largo.',
    whyEn: 'Warm, hydrating and mineral-rich: the gentlest way to wake the stomach after a long fast.',
    match: ['caldo', 'broth', 'bone broth', 'consomé', 'sopa', 'soup', 'cubito'],
    tiers: ['long', 'medium', 'short'],
  },
  {
    key: 'yogurt',
    emoji: '🥛',
    food: 'Yogur natural o kéfir',
    foodEn: 'Plain yogurt or kefir',
    why: 'Probióticos que cuidan tu flora y proteína ligera fácil de digerir.',
    whyEn: 'Probiotics that care for your gut flora plus light, easy-to-digest protein.',
    match: ['yogur', 'yogurt', 'yoghurt', 'kéfir', 'griego', 'greek'],
    tiers: ['long', 'medium', 'short'],
    notIn: ['vegan'],
  },
  {
    key: 'fermented',
    emoji: '🥬',
    food: 'Fermentados (chucrut, kimchi, encurtidos)',
    foodEn: 'Fermented foods (sauerkraut, kimchi, pickled veg)',
    why: 'Probióticos vivos que reactivan tu digestión con suavidad.',
    whyEn: 'Live probiotics that gently restart your digestion.',
    match: ['chucrut', 'sauerkraut', 'kimchi', 'encurtido', 'pepinillo', 'fermentado', 'fermented', 'miso'],
    tiers: ['long', 'medium'],
  },
  {
    key: 'egg',
    emoji: '🥚',
    food: 'Huevo cocido o pasado por agua',
    foodEn: 'Boiled or soft-cooked egg',
    why: 'Proteína completa y ligera; cae bien y sacia sin pesar.',
    whyEn: 'Complete, light protein; sits well and satisfies without weighing you down.',
    match: ['huevo', 'egg'],
    tiers: ['long', 'medium', 'short'],
    notIn: ['vegan'],
  },
  {
    key: 'avocado',
    emoji: '🥑',
    food: 'Aguacate (palta)',
    foodEn: 'Avocado',
    why: 'Grasa buena y fibra suave que estabiliza tu energía sin golpe de azúcar.',
    whyEn: 'Healthy fat and gentle fiber that steady your energy with no sugar spike.',
    match: ['aguacate', 'avocado', 'palta'],
    tiers: ['long', 'medium', 'short'],
  },
  {
    key: 'cooked-veg',
    emoji: '🥕',
    food: 'Verdura cocida (calabacín, zanahoria, calabaza)',
    foodEn: 'Cooked vegetables (zucchini, carrot, squash)',
    why: 'Blanda y caliente: fibra fácil que no irrita el intestino dormido.',
    whyEn: 'Soft and warm: easy fiber that does not irritate a sleepy gut.',
    match: [
      'calabacín',
      'zucchini',
      'zapallo',
      'zanahoria',
      'carrot',
      'calabaza',
      'squash',
      'pumpkin',
      'verdura',
      'vegetal',
      'brócoli',
      'broccoli',
      'espinaca',
      'spinach',
    ],
    tiers: ['long', 'medium', 'short'],
  },
  {
    key: 'banana',
    emoji: '🍌',
    food: 'Plátano (banana)',
    foodEn: 'Banana',
    why: 'Potasio y azúcares lentos para recuperar energía sin saturar.',
    whyEn: 'Potassium and slow sugars to recover energy without overloading.',
    match: ['plátano', 'banana', 'banano', 'guineo'],
    tiers: ['medium', 'short'],
    notIn: ['keto'],
  },
  {
    key: 'berries',
    emoji: '🫐',
    food: 'Frutos rojos (fresas, arándanos)',
    foodEn: 'Berries (strawberries, blueberries)',
    why: 'Dulces, hidratantes y suaves; antioxidantes con poca carga.',
    whyEn: 'Sweet, hydrating and gentle; antioxidants with a light load.',
    match: [
      'fresa',
      'frutilla',
      'strawberry',
      'strawberries',
      'arándano',
      'blueberry',
      'blueberries',
      'frambuesa',
      'raspberry',
      'raspberries',
      'mora',
      'berries',
      'frutos rojos',
    ],
    tiers: ['medium', 'short'],
  },
  {
    key: 'fish',
    emoji: '🐟',
    food: 'Pescado blanco al vapor o salmón',
    foodEn: 'Steamed white fish or salmon',
    why: 'Proteína magra y fácil de digerir para una segunda comida del día.',
    whyEn: 'Lean, easy-to-digest protein for a second meal of the day.',
    match: ['pescado', 'fish', 'salmón', 'merluza', 'bacalao', 'cod', 'tilapia', 'atún', 'tuna'],
    tiers: ['long', 'medium'],
    notIn: ['vegan', 'vegetarian'],
  },
  {
    key: 'nuts',
    emoji: '🥜',
    food: 'Puñado de frutos secos (almendras, nueces)',
    foodEn: 'A handful of nuts (almonds, walnuts)',
    why: 'Grasa buena y proteína en porción pequeña; mastica despacio.',
    whyEn: 'Healthy fat and protein in a small portion; chew slowly.',
    match: [
      'almendra',
      'almond',
      'nuez',
      'nueces',
      'walnut',
      'fruto seco',
      'nuts',
      'pistacho',
      'pistachio',
      'anacardo',
      'cashew',
    ],
    tiers: ['short'],
  },
  {
    key: 'oats',
    emoji: '🥣',
    food: 'Avena suave (porridge)',
    foodEn: 'Soft oatmeal (porridge)',
    why: 'Caliente y reconfortante; fibra que libera energía poco a poco.',
    whyEn: 'Warm and comforting; fiber that releases energy slowly.',
    match: ['avena', 'oat', 'oatmeal', 'porridge'],
    tiers: ['medium', 'short'],
    notIn: ['keto'],
  },
];
