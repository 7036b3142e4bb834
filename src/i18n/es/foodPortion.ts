export const foodPortion = {
  name: 'Nombre de la comida',
  amount: 'Cantidad',
  less: 'Menos cantidad',
  more: 'Más cantidad',
  energy: 'Energía',
  conversion: 'Son unos {{amount}} {{unit}}.',
  add: 'Añadir',
  save: 'Guardar',
  keep: 'Guardar entre mis comidas',
};
