export const iMeals = {
  macro: {
    yourMacros: 'Your macros today',
    estimatedTag: 'approx.',
    yourMacrosNoTarget: 'With your weight and height I can tell you how much is right for you.',
    of: 'of {{goal}}',
  },
  legend: {
    title: 'What these letters say',
    carbs: 'Bread, pasta, fruit, pulses: energy to move.',
    protein: 'Meat, fish, eggs, pulses: for your muscles.',
    fat: 'Oil, nuts, oily fish: for everything else.',
    netCarbs: 'The carbohydrates without the fibre.',
  },
};
