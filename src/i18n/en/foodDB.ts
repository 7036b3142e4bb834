export const foodDB = {
  unnamedProduct: 'Unnamed product',
};
