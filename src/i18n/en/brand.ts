export const brand = {
  name: 'TOLVEX',
};
