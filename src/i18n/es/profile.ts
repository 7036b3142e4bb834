export const profile = {
  unit: { kg: 'kg', lb: 'lb', cm: 'cm', in: 'pulg', ft: 'pies', ml: 'ml', oz: 'oz' },
};
