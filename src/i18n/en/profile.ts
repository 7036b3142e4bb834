export const profile = {
  unit: { kg: 'kg', lb: 'lb', cm: 'cm', in: 'in', ft: 'ft', ml: 'ml', oz: 'fl oz' },
};
