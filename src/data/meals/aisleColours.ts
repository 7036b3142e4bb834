import type { GroceryAisle } from './grocery';

/** The colour in which food of an aisle is drawn, cooked or packed. */
export const AISLE_COLOURS: Record<GroceryAisle, string> = {
  frutas: '#E9785B',
  verduras: '#8FB573',
  lacteos: '#F0D48A',
  panaderia: '#D9A766',
  carnes: '#D9714F',
  despensa: '#DDA45E',
  congelados: '#8FB9C4',
  otros: '#E8A84C',
};
