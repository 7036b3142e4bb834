export const food = {
  unnamed: 'Food',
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
  // Eaten at any hour: the names of the planned snacks say one.
  snack: 'Snack',
  snack2: 'Snack 2',
  otherTime: 'Other',
  source: {
    scan: 'Scanned',
    photo: 'From photo',
    phrase: 'Typed',
    manual: 'Manual',
    copy: 'Copied',
    frequent: 'Frequent',
    plan: 'From your plan',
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
