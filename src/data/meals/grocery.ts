/** The aisles in the order in which a shop is walked through; the pantry's shelves are the same. */
export const CATEGORY_ORDER = [
  'frutas',
  'verduras',
  'lacteos',
  'panaderia',
  'carnes',
  'despensa',
  'congelados',
  'otros',
] as const;

export type GroceryAisle = (typeof CATEGORY_ORDER)[number];

/** "Crema para pañal" is no dairy product. */
export const FOR_THE_SKIN =
  /\bcremas? (?:para|solar|hidratante|facial|corporal|antiarrugas|de (?:manos|cara|pies|afeitar|sol|dia))\b|\b(?:sun|hand|face|diaper|nappy|shaving|foot|moisturi[sz]ing) cream\b/;

/**
 * What is made of several things, so that an "and" may stand in its name: "yogur de fresa y plátano", "ham and cheese
 * sandwich". Without accents; in Spanish, then in English.
 */
export const MIXTURES = {
  es: 'pizzas? yogur(?:es)? batidos? zumos? jugos? cremas? sopas? caldos? pure ensaladas? sandwich(?:es)? bocadillos? empanad(?:a|illa)s? croquetas? tartas? tortas? helados? mermeladas? galletas? salsas? tortillas? lasana raviol(?:is?|es) tortellini infusion(?:es)? te hummus chocolate barritas? caramelos? patatas papas mezcla surtido mix'.split(
    ' ',
  ),
  en: 'pizzas? yogh?urts? smoothies? juice soups? broth salads? sandwich(?:es)? wraps? pies? quiches? cakes? muffins? cookies pudding pickles jam ice-?cream sauce dressing ravioli tortellini pasta tea hummus dip crisps chips crackers bars? mix granola muesli sausages burgers stuffing seasoning'.split(
    ' ',
  ),
} as const;

/** What a whole aisle is called. Within a name it says little: "yogur de frutas". */
export const AISLE_CALLED: Record<string, GroceryAisle> = {
  fruta: 'frutas',
  fruit: 'frutas',
  verdura: 'verduras',
  verduras: 'verduras',
  vegetables: 'verduras',
};

/** Lower case, without accents; in Spanish, then in English. */
export const CATEGORY_DICT: Partial<Record<GroceryAisle, readonly string[]>> = {
  frutas: [
    'manzana',
    'banana',
    'platano',
    'pera',
    'naranja',
    'mandarina',
    'fresa',
    'fresas',
    'uva',
    'uvas',
    'limon',
    'limones',
    'apple',
    'pear',
    'orange',
    'tangerine',
    'strawberry',
    'strawberries',
    'grape',
    'lemon',
  ],
  verduras: [
    'tomate',
    'lechuga',
    'cebolla',
    'ajo',
    'zanahoria',
    'papa',
    'papas',
    'calabacin',
    'apio',
    'aguacate',
    'pimiento',
    'brocoli',
    'tomato',
    'lettuce',
    'onion',
    'garlic',
    'carrot',
    'potato',
    'zucchini',
    'celery',
    'avocado',
    'bell pepper',
    'broccoli',
    'eggplant',
    'green beans',
  ],
  lacteos: [
    'leche',
    'queso',
    'yogur',
    'mantequilla',
    'crema',
    'queso parmesano',
    'milk',
    'cheese',
    'yoghurt',
    'butter',
    'cream',
    'parmesan',
  ],
  panaderia: ['pan', 'panecillo', 'panko', 'arepa', 'tortilla', 'galletas', 'bread', 'cookies', 'crackers'],
  carnes: [
    'pollo',
    'carne',
    'res',
    'cerdo',
    'pescado',
    'atun',
    'salmon',
    'salchichon',
    'huevos',
    'huevo',
    'chicken',
    'meat',
    'beef',
    'pork',
    'fish',
    'tuna',
    'egg',
  ],
  despensa: [
    'arroz',
    'pasta',
    'frijoles',
    'avena',
    'aceite',
    'aceite de oliva',
    'sal',
    'azucar',
    'panela',
    'cafe',
    'harina',
    'harina de maiz',
    'comino',
    'albahaca',
    'miel',
    'rice',
    'beans',
    'oats',
    'oil',
    'olive oil',
    'salt',
    'sugar',
    'coffee',
    'flour',
    'corn flour',
    'cumin',
    'basil',
    'honey',
    'peanut butter',
  ],
  congelados: [
    'helado',
    'pizza congelada',
    'verduras congeladas',
    'ice cream',
    'frozen pizza',
    'frozen vegetables',
  ],
};

/** How an ingredient of a dish was cooked, which isn't part of its name in a shop. The longer phrases come first. */
export const COOKING_PHRASES = [
  'en spray de oliva',
  'en aceite de oliva',
  'en aceite vegetal',
  'en aceite',
  'al horno',
  'a la plancha',
  'al vapor',
  'a la parrilla',
  'en spray',
  'in olive oil spray',
  'in olive spray',
  'in olive oil',
  'in oil',
  'in spray',
] as const;

const SPANISH_STEMS = [
  ...['cocid', 'frit', 'hervid', 'asad', 'hornead', 'saltead', 'tostad'].flatMap((stem) => [
    `${stem}o`,
    `${stem}a`,
    `${stem}os`,
    `${stem}as`,
  ]),
  ...['cocinad', 'guisad', 'estofad', 'escalfad', 'gratinad'].flatMap((stem) => [`${stem}o`, `${stem}a`]),
];

export const ENGLISH_COOKING_WORDS: ReadonlySet<string> = new Set([
  'cooked',
  'fried',
  'boiled',
  'baked',
  'grilled',
  'roasted',
  'sauteed',
  'sautéed',
  'steamed',
  'toasted',
  'poached',
  'braised',
  'stewed',
]);

export const COOKING_WORDS: ReadonlySet<string> = new Set([...SPANISH_STEMS, ...ENGLISH_COOKING_WORDS]);
