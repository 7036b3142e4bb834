export const food = {
  unnamed: 'Food',
  meal: 'Meal',
  unit: {
    g: 'g',
    oz: 'oz',
    lb: 'lb',
    ml: 'ml',
    cup: 'cup',
    tbsp: 'tbsp',
    tsp: 'tsp',
    serving: 'serving',
  },
  add: {
    optional: 'Optional',
    optionalShort: 'opt.',
    error: {
      noLabel: 'No label in sight. Move closer to the table of values and try again.',
      scanFailed: 'The label could not be read. Try another photo or type the values.',
    },
  },
};
