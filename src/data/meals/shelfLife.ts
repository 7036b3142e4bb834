import type { TextPair } from '#/i18n/pick';
import type { GroceryAisle } from './grocery';

export type StoragePlace = 'fridge' | 'freezer' | 'pantry' | 'counter';

export const DEFAULT_PLACE: StoragePlace = 'pantry';

export const STORAGE_PLACES: Record<StoragePlace, TextPair> = {
  fridge: { es: 'Nevera', en: 'Fridge' },
  freezer: { es: 'Congelador', en: 'Freezer' },
  pantry: { es: 'Despensa', en: 'Pantry' },
  counter: { es: 'A temperatura ambiente', en: 'At room temperature' },
};

export type ShelfLife = { days: number; where?: StoragePlace };

export type FoodKeeperEntry = ShelfLife & {
  /** Words that name the food, the main one first. */
  match: readonly string[];
  category?: GroceryAisle;
  labelEs?: string;
  labelEn?: string;
};

/** For a food that no row below names. */
export const CATEGORY_SHELF_LIFE: Partial<Record<GroceryAisle, ShelfLife>> = {
  frutas: { days: 7, where: 'fridge' },
  verduras: { days: 7, where: 'fridge' },
  lacteos: { days: 10, where: 'fridge' },
  panaderia: { days: 4, where: 'counter' },
  carnes: { days: 2, where: 'fridge' },
  despensa: { days: 365, where: 'pantry' },
  congelados: { days: 180, where: 'freezer' },
};

type Row = [es: string, en: string, days: number, more?: readonly string[]];

const shelf = (category: GroceryAisle, where: StoragePlace, rows: readonly Row[]): FoodKeeperEntry[] =>
  rows.map(([labelEs, labelEn, days, more = []]) => ({
    match: [labelEs.toLowerCase(), labelEn.toLowerCase(), ...more],
    days,
    where,
    category,
    labelEs,
    labelEn,
  }));

/** Frozen, canned or dried, any food keeps for long. */
export const PRESERVING = [
  'congelado',
  'congelada',
  'frozen',
  'conserva',
  'lata',
  'enlatado',
  'enlatada',
  'canned',
  'tinned',
  'polvo',
  'powdered',
  'deshidratado',
  'deshidratada',
  'dehydrated',
] as const;

/** Words for something that was cooked. */
export const DISHES = [
  'sopa',
  'guiso',
  'ensalada',
  'estofado',
  'potaje',
  'cazuela',
  'lasaña',
  'paella',
  'caldereta',
  'soup',
  'stew',
  'salad',
  'casserole',
  'lasagne',
  'lasagna',
  'curry',
  'risotto',
  'albóndigas',
  'meatballs',
  'croquetas',
  'empanada',
  'pizza',
] as const;

/** Beside the words for cooking: who writes these has made something of it. */
export const HOME_MADE = [
  'casero',
  'casera',
  'caseros',
  'caseras',
  'homemade',
  'home-made',
  'puré',
  'purée',
  'mashed',
  'relleno',
  'rellena',
  'rellenos',
  'rellenas',
  'stuffed',
  'leftover',
] as const;

/** Boiled ones are meant where they come with something else: "arroz con pollo", "pasta with tomato". */
export const STAPLES = [
  'arroz',
  'rice',
  'pasta',
  'espagueti',
  'spaghetti',
  'macarrones',
  'fideos',
  'noodles',
  'lentejas',
  'lentils',
  'garbanzos',
  'chickpeas',
  'frijoles',
  'alubias',
  'judías',
  'beans',
  'quinoa',
] as const;

/** Of what is else dried or canned, these words name the fresh food: "atún fresco", "fresh peas". */
export const FRESH = ['fresco', 'fresca', 'frescos', 'frescas', 'fresh'] as const;

/** Products that keep as long as they do whatever flavour is in their name: "strawberry jam". */
export const FLAVOURED = [
  'mermelada',
  'jam',
  'vinagre',
  'vinegar',
  'aceite',
  'oil',
  'helado',
  'ice cream',
  'yogur',
  'yogurt',
  'galletas',
  'cookies',
  'chocolate',
  'té',
  'tea',
  'vino',
  'wine',
  'miel',
  'honey',
  'refresco',
  'soda',
] as const;

/** How long food keeps at home when it is bought fresh and stored in the right place; rather too short than too long. */
export const __FOODKEEPER: readonly FoodKeeperEntry[] = [
  ...shelf('frutas', 'fridge', [
    ['Manzana', 'Apple', 28],
    ['Pera', 'Pear', 7],
    ['Naranja', 'Orange', 21],
    ['Mandarina', 'Tangerine', 14, ['clementina', 'mandarin', 'clementine']],
    ['Limón', 'Lemon', 28],
    ['Lima', 'Lime', 21],
    ['Toronja', 'Grapefruit', 21, ['pomelo']],
    ['Uvas', 'Grapes', 7],
    ['Fresas', 'Strawberries', 3, ['frutilla', 'strawberry']],
    ['Arándanos', 'Blueberries', 7, ['blueberry']],
    ['Frambuesas', 'Raspberries', 2, ['raspberry']],
    ['Moras', 'Blackberries', 3, ['blackberry', 'zarzamora']],
    ['Cerezas', 'Cherries', 5, ['cherry']],
    ['Kiwi', 'Kiwi', 10],
    ['Granada', 'Pomegranate', 21],
  ]),
  ...shelf('frutas', 'counter', [
    ['Plátano', 'Banana', 5, ['banano', 'guineo', 'cambur']],
    ['Mango', 'Mango', 5],
    ['Papaya', 'Papaya', 4, ['lechosa']],
    ['Piña', 'Pineapple', 4],
    ['Melón', 'Melon', 5, ['cantaloupe']],
    ['Sandía', 'Watermelon', 7, ['patilla']],
    ['Melocotón', 'Peach', 4, ['durazno']],
    ['Ciruelas', 'Plums', 4],
    ['Aguacate', 'Avocado', 4, ['palta']],
  ]),
  ...shelf('verduras', 'fridge', [
    ['Tomate', 'Tomato', 7, ['jitomate']],
    ['Lechuga', 'Lettuce', 7, ['cogollo']],
    ['Espinacas', 'Spinach', 5],
    ['Rúcula', 'Arugula', 4, ['rocket']],
    ['Brócoli', 'Broccoli', 5],
    ['Coliflor', 'Cauliflower', 7],
    ['Repollo', 'Cabbage', 21, ['col', 'lombarda']],
    ['Zanahoria', 'Carrot', 28],
    ['Calabacín', 'Zucchini', 5, ['zapallito', 'courgette']],
    ['Pepino', 'Cucumber', 7],
    ['Pimiento', 'Bell pepper', 10, ['pimentón', 'morrón']],
    ['Berenjena', 'Eggplant', 5, ['aubergine']],
    ['Apio', 'Celery', 14],
    ['Champiñones', 'Mushrooms', 5, ['setas', 'hongos']],
    ['Judías verdes', 'Green beans', 5, ['ejotes', 'vainitas', 'chauchas']],
    ['Espárragos', 'Asparagus', 4],
    ['Puerro', 'Leek', 14],
    ['Cebolleta', 'Spring onion', 7, ['cebollín', 'scallion']],
    ['Cilantro', 'Coriander', 7],
    ['Perejil', 'Parsley', 7],
    ['Hierbas frescas', 'Fresh herbs', 7],
    ['Fresco', 'Fresh', 3],
    ['Albahaca', 'Basil', 5],
    ['Remolacha', 'Beetroot', 14, ['betabel', 'beet']],
    ['Maíz', 'Corn', 3, ['choclo', 'mazorca', 'elote']],
  ]),
  ...shelf('verduras', 'pantry', [
    ['Papa', 'Potato', 30, ['patata']],
    ['Batata', 'Sweet potato', 21, ['camote', 'boniato']],
    ['Cebolla', 'Onion', 30],
    ['Ajo', 'Garlic', 90],
    ['Calabaza', 'Pumpkin', 60, ['zapallo', 'auyama', 'squash']],
    ['Yuca', 'Cassava', 7],
    ['Jengibre', 'Ginger', 21],
  ]),
  ...shelf('lacteos', 'fridge', [
    ['Leche', 'Milk', 7],
    ['Yogur', 'Yogurt', 14, ['yoghurt']],
    ['Kéfir', 'Kefir', 14],
    ['Queso fresco', 'Fresh cheese', 7, ['requesón', 'ricotta', 'mozzarella', 'cottage']],
    ['Queso', 'Cheese', 21],
    ['Queso parmesano', 'Parmesan', 60, ['queso curado', 'manchego']],
    ['Mantequilla', 'Butter', 60],
    ['Margarina', 'Margarine', 90],
    ['Crema', 'Cream', 7, ['nata']],
    [
      'Bebida vegetal',
      'Plant milk',
      7,
      ['leche de avena', 'leche de almendras', 'leche de soja', 'oat milk'],
    ],
  ]),
  ...shelf('lacteos', 'pantry', [
    ['Leche en polvo', 'Powdered milk', 365],
    ['Leche condensada', 'Condensed milk', 365],
    ['Leche larga vida', 'Long-life milk', 120, ['leche uht', 'uht milk']],
  ]),
  ...shelf('panaderia', 'counter', [
    ['Pan', 'Bread', 3, ['baguette', 'barra de pan']],
    ['Pan de molde', 'Sliced bread', 7, ['pan tajado', 'pan lactal', 'pan de caja']],
    ['Croissant', 'Croissant', 2],
    [
      'Bizcocho',
      'Cake',
      4,
      ['queque', 'torta', 'tarta', 'pastel', 'pie', 'cheesecake', 'muffin', 'magdalena'],
    ],
  ]),
  ...shelf('panaderia', 'pantry', [
    ['Tortillas', 'Tortillas', 14],
    ['Galletas', 'Cookies', 120, ['biscuit', 'cracker']],
    ['Pan rallado', 'Breadcrumbs', 180],
  ]),
  ...shelf('carnes', 'fridge', [
    ['Pollo', 'Chicken', 2, ['pechuga']],
    ['Pavo', 'Turkey', 2],
    ['Carne', 'Meat', 3, ['res', 'ternera', 'beef', 'steak', 'filete', 'bistec']],
    ['Carne molida', 'Ground beef', 1, ['carne picada', 'minced meat', 'mince', 'hamburguesa', 'burger']],
    ['Cerdo', 'Pork', 3, ['chuleta']],
    ['Cordero', 'Lamb', 3],
    ['Salchichas', 'Sausages', 7, ['hot dog']],
    ['Chorizo', 'Chorizo', 21],
    ['Jamón', 'Ham', 5, ['jamón cocido', 'pavo cocido', 'cooked ham']],
    ['Tocino', 'Bacon', 7, ['panceta', 'beicon']],
    [
      'Pescado',
      'Fish',
      2,
      [
        ...['merluza', 'bacalao', 'tilapia', 'atún fresco', 'sardinas', 'boquerones', 'caballa', 'jurel'],
        ...['trucha', 'lubina', 'dorada', 'lenguado', 'rape', 'corvina', 'mero', 'pargo', 'pez espada'],
        ...['cod', 'fresh tuna', 'sardines', 'mackerel', 'trout', 'sea bass', 'haddock', 'hake', 'sole'],
      ],
    ],
    [
      'Marisco',
      'Seafood',
      2,
      [
        ...['mejillones', 'almejas', 'calamares', 'pulpo', 'sepia', 'vieiras', 'ostras', 'cangrejo', 'jaiba'],
        ...['mussels', 'clams', 'squid', 'octopus', 'scallops', 'oysters', 'crab'],
      ],
    ],
    ['Salmón', 'Salmon', 2],
    ['Camarones', 'Shrimp', 2, ['gambas', 'langostinos', 'prawn']],
    ['Huevos', 'Eggs', 28],
    ['Huevos duros', 'Boiled eggs', 7, ['huevo cocido', 'hard-boiled egg']],
    ['Tofu', 'Tofu', 7],
  ]),
  ...shelf('despensa', 'pantry', [
    ['Arroz', 'Rice', 730],
    ['Arroz integral', 'Brown rice', 180],
    ['Pasta', 'Pasta', 730, ['espagueti', 'spaghetti', 'macarrones', 'fideos', 'noodle']],
    ['Frijoles', 'Beans', 730, ['alubias', 'judías', 'porotos', 'caraotas', 'habichuelas']],
    ['Lentejas', 'Lentils', 730],
    ['Garbanzos', 'Chickpeas', 730],
    ['Quinoa', 'Quinoa', 730],
    ['Avena', 'Oats', 365, ['oatmeal']],
    ['Cereales', 'Cereal', 180, ['granola', 'muesli', 'corn flakes']],
    ['Harina', 'Flour', 240],
    ['Harina de maíz', 'Corn flour', 240, ['harina pan', 'cornmeal']],
    ['Azúcar', 'Sugar', 1825],
    ['Sal', 'Salt', 1825],
    ['Miel', 'Honey', 1825],
    ['Aceite', 'Oil', 365],
    ['Aceite de oliva', 'Olive oil', 540],
    ['Vinagre', 'Vinegar', 1095],
    ['Café', 'Coffee', 180],
    ['Té', 'Tea', 540, ['infusión']],
    ['Chocolate', 'Chocolate', 365],
    ['Cacao', 'Cocoa', 730],
    ['Atún en lata', 'Canned tuna', 1095, ['atún', 'tuna']],
    ['Conserva', 'Canned food', 730, ['lata', 'enlatado', 'enlatada', 'canned', 'tinned']],
    ['En polvo', 'Powdered', 365, ['polvo', 'deshidratado', 'deshidratada', 'dehydrated']],
    ['Salsa de tomate', 'Tomato sauce', 365, ['tomate frito', 'passata']],
    [
      'Snacks',
      'Snacks',
      90,
      [
        'patatas fritas',
        'papas fritas',
        'maíz frito',
        'cebolla frita',
        'potato chips',
        'crisps',
        'fried onions',
      ],
    ],
    ['Alubias en salsa', 'Baked beans', 730],
    ['Pimientos asados', 'Roasted peppers', 365, ['pimientos del piquillo']],
    ['Mermelada', 'Jam', 365],
    ['Mantequilla de maní', 'Peanut butter', 180, ['crema de cacahuete', 'manteca de maní']],
    [
      'Frutos secos',
      'Nuts',
      180,
      ['almendra', 'almond', 'nuez', 'nueces', 'walnut', 'maní', 'cacahuete', 'cacahuate', 'peanut'],
    ],
    ['Especias', 'Spices', 730, ['comino', 'orégano', 'pimienta', 'canela', 'cumin', 'cinnamon']],
    ['Caldo', 'Broth', 365, ['stock']],
  ]),
  ...shelf('despensa', 'fridge', [
    ['Pasta fresca', 'Fresh pasta', 3],
    ['Mayonesa', 'Mayonnaise', 60, ['mayo']],
    ['Mostaza', 'Mustard', 365],
    ['Kétchup', 'Ketchup', 180],
    ['Hummus', 'Hummus', 7],
    ['Aceitunas', 'Olives', 14, ['aceitunas rellenas', 'stuffed olives']],
    ['Pasta rellena', 'Filled pasta', 7, ['ravioli', 'tortellini']],
  ]),
  ...shelf('congelados', 'freezer', [
    ['Congelado', 'Frozen', 120, ['congelada', 'congelados', 'congeladas']],
    ['Helado', 'Ice cream', 60],
    ['Pizza congelada', 'Frozen pizza', 60],
    ['Verduras congeladas', 'Frozen vegetables', 240, ['guisantes congelados', 'frozen peas']],
    ['Fruta congelada', 'Frozen fruit', 240, ['frutos rojos congelados', 'frozen berries']],
    ['Pescado congelado', 'Frozen fish', 120, ['gambas congeladas']],
    ['Pollo congelado', 'Frozen chicken', 270],
    ['Carne congelada', 'Frozen meat', 120],
    ['Pan congelado', 'Frozen bread', 90],
  ]),
  // Drinks have no aisle of their own.
  ...shelf('otros', 'pantry', [
    ['Agua', 'Water', 365],
    ['Refresco', 'Soda', 180, ['gaseosa']],
    ['Cerveza', 'Beer', 180],
    ['Vino', 'Wine', 730],
  ]),
  ...shelf('otros', 'fridge', [
    [
      'Jugo',
      'Juice',
      7,
      [
        'zumo',
        'zumo de naranja',
        'jugo de naranja',
        'orange juice',
        'zumo de manzana',
        'jugo de manzana',
        'apple juice',
      ],
    ],
    ['Sobras', 'Leftovers', 3, ['comida preparada', 'restos']],
    ['Arroz cocido', 'Cooked rice', 1],
    ['Mayonesa casera', 'Homemade mayonnaise', 1, ['alioli casero', 'homemade aioli']],
    ['Ajo en aceite', 'Garlic in oil', 4, ['aceite de ajo casero', 'ajo confitado', 'garlic confit']],
    ['Sopa', 'Soup', 3],
    ['Gazpacho', 'Gazpacho', 5, ['salmorejo']],
    ['Guacamole', 'Guacamole', 2],
    ['Pescado crudo', 'Raw fish', 1, ['sushi', 'ceviche', 'tartar', 'poke']],
    [
      'Comida cocinada',
      'Cooked food',
      3,
      [
        'pasta cocida',
        'lentejas cocidas',
        'frijoles cocidos',
        'tortilla de patatas',
        'tortilla de papas',
        'tortilla española',
        'arroz con leche',
        'pollo asado',
        'puré de patatas',
        'puré de papas',
        'cooked pasta',
        'cooked lentils',
        'cooked beans',
        'rice pudding',
        'mashed potatoes',
        'roast chicken',
      ],
    ],
  ]),
];

const called = (label: string): FoodKeeperEntry => __FOODKEEPER.find(({ labelEn }) => labelEn === label)!;

/** For dishes that have no entry of their own. */
export const COOKED = called('Cooked food');
/** What survives the cooking grows in rice faster than in anything else. */
export const COOKED_RICE = called('Cooked rice');
export const FRESH_FOOD = called('Fresh');
/** Roasted or fried, they keep as before. */
export const NUTS = called('Nuts');
