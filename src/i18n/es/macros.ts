export const macros = {
  carbsShort: 'C',
  proteinShort: 'P',
  fatShort: 'G',
};
