export const macros = {
  carbsShort: 'C',
  proteinShort: 'P',
  fatShort: 'F',
  kcal: 'Kcal',
  carbs: 'Carbs',
  protein: 'Protein',
  fat: 'Fat',
  netCarbs: 'Net carbs',
};
