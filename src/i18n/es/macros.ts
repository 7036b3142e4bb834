export const macros = {
  carbsShort: 'C',
  proteinShort: 'P',
  fatShort: 'G',
  kcal: 'Kcal',
  carbs: 'Carbos',
  protein: 'Proteína',
  fat: 'Grasa',
  netCarbs: 'Carbos netos',
};
