import { own } from '#/core/read';
import { pick } from '#/i18n/pick';

/** The kinds and cuisines of the recipe database, which speaks English. */
const SPANISH: Record<string, string> = {
  Beef: 'Ternera',
  Breakfast: 'Desayuno',
  Chicken: 'Pollo',
  Dessert: 'Postre',
  Goat: 'Cabra',
  Lamb: 'Cordero',
  Miscellaneous: 'Variado',
  Pasta: 'Pasta',
  Pork: 'Cerdo',
  Seafood: 'Pescado y marisco',
  Side: 'Guarnición',
  Starter: 'Entrante',
  Vegan: 'Vegano',
  Vegetarian: 'Vegetariano',

  American: 'Estados Unidos',
  British: 'Reino Unido',
  Canadian: 'Canadá',
  Chinese: 'China',
  Croatian: 'Croacia',
  Dutch: 'Países Bajos',
  Egyptian: 'Egipto',
  Filipino: 'Filipinas',
  French: 'Francia',
  Greek: 'Grecia',
  Indian: 'India',
  Irish: 'Irlanda',
  Italian: 'Italia',
  Jamaican: 'Jamaica',
  Japanese: 'Japón',
  Kenyan: 'Kenia',
  Malaysian: 'Malasia',
  Mexican: 'México',
  Moroccan: 'Marruecos',
  Norwegian: 'Noruega',
  Polish: 'Polonia',
  Portuguese: 'Portugal',
  Russian: 'Rusia',
  Spanish: 'España',
  Thai: 'Tailandia',
  Tunisian: 'Túnez',
  Turkish: 'Turquía',
  Ukrainian: 'Ucrania',
  Uruguayan: 'Uruguay',
  Vietnamese: 'Vietnam',
};

/** "Pollo" for "Chicken"; a word that is none of them stays as it is. */
export const recipeWord = (word: string): string => pick(own(SPANISH, word) ?? word, word);
