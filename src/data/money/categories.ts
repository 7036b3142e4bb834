/** The three parts of a budget: what has to be paid, what is nice to have, and savings. */
export type CategoryBlock = 'needs' | 'life' | 'save';

/** The usual split of an income over the three blocks. */
export const BLOCK_SHARES: Readonly<Record<CategoryBlock, number>> = { needs: 0.5, life: 0.3, save: 0.2 };

export type CategoryDef = {
  key: string;
  block: CategoryBlock;
  /** Its part of the block. */
  weight: number;
};

/** The categories every new budget begins with, in the order in which they are shown. */
export const DEFAULT_CATEGORY_DEFS: readonly CategoryDef[] = [
  { key: 'comida', block: 'needs', weight: 0.4 },
  { key: 'hogar', block: 'needs', weight: 0.3 },
  { key: 'servicios', block: 'needs', weight: 0.18 },
  { key: 'transporte', block: 'needs', weight: 0.12 },
  { key: 'ocio', block: 'life', weight: 0.45 },
  { key: 'ropa', block: 'life', weight: 0.3 },
  { key: 'salud', block: 'life', weight: 0.25 },
  { key: 'ahorro', block: 'save', weight: 1 },
];

export const SAVINGS_KEY = 'ahorro';
export const HOME_KEY = 'hogar';
/** Where spending goes that has no category of its own. */
export const OTHER_KEY = 'otros';
export const EDUCATION_KEY = 'educacion';

type CategoryLook = { icon: string; color: string };

/** How a category looks wherever money is shown. */
const LOOKS: Readonly<Record<string, CategoryLook>> = {
  comida: { icon: 'restaurant', color: '#D97706' },
  transporte: { icon: 'car', color: '#2F6FD0' },
  hogar: { icon: 'home', color: '#2F7F95' },
  salud: { icon: 'medkit', color: '#0E9F8E' },
  educacion: { icon: 'school', color: '#4F56C9' },
  ocio: { icon: 'game-controller', color: '#C2478F' },
  servicios: { icon: 'flash', color: '#7C5BD1' },
  ropa: { icon: 'shirt', color: '#A9663B' },
  ahorro: { icon: 'trending-up', color: '#1E804F' },
  otros: { icon: 'ellipsis-horizontal', color: '#64748B' },
};
const OWN_LOOK: CategoryLook = { icon: 'pricetag', color: '#64748B' };

/** The icon and colour of a category. One that the user or the assistant made has a price tag. */
export const categoryLook = (key: string): CategoryLook => LOOKS[key] ?? OWN_LOOK;

/** The categories for spending: all but savings. */
export const SPEND_CATEGORY_KEYS: readonly string[] = DEFAULT_CATEGORY_DEFS.map(({ key }) => key).filter(
  (key) => key !== SAVINGS_KEY,
);

/** Needs that are bought many times a month, unlike rent and bills. */
export const EVERYDAY_WORDS: readonly string[] = [
  'comida',
  'alimentacion',
  'alimentos',
  'supermercado',
  'super',
  'food',
  'groceries',
  'transporte',
  'gasolina',
  'transport',
  'transportation',
  'fuel',
];

/** Words that tell the block of a category which somebody else named: the user, or the assistant. */
export const BLOCK_WORDS: Readonly<Record<'needs' | 'save', readonly string[]>> = {
  needs: [
    'comida',
    'alimentacion',
    'alimentos',
    'supermercado',
    'super',
    'hogar',
    'casa',
    'vivienda',
    'alquiler',
    'renta',
    'hipoteca',
    'servicios',
    'luz',
    'agua',
    'gas',
    'internet',
    'telefono',
    'transporte',
    'gasolina',
    'educacion',
    'colegio',
    'hijos',
    'seguro',
    'seguros',
    'impuestos',
    'deuda',
    'deudas',
    'prestamo',
    'food',
    'groceries',
    'home',
    'housing',
    'rent',
    'mortgage',
    'utilities',
    'electricity',
    'water',
    'phone',
    'transport',
    'transportation',
    'fuel',
    'education',
    'school',
    'childcare',
    'insurance',
    'taxes',
    'debt',
    'debts',
    'loan',
    'loans',
  ],
  save: [
    'ahorro',
    'ahorros',
    'inversion',
    'inversiones',
    'emergencia',
    'savings',
    'saving',
    'investment',
    'investments',
    'emergency',
  ],
};
