export const foodDB = {
  unnamedProduct: 'Producto sin nombre',
};
