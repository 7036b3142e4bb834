/** What somebody can wish for when a whole week of dishes is planned: how to eat, and what for, each with its icon. */
export const WEEK_DIETS = [
  ['equilibrada', 'leaf-outline'],
  ['mediterranea', 'fish-outline'],
  ['altaproteina', 'barbell-outline'],
  ['lowcarb', 'flame-outline'],
  ['keto', 'egg-outline'],
  ['vegetariana', 'nutrition-outline'],
  ['vegana', 'flower-outline'],
] as const;

export const WEEK_GOALS = [
  ['mantener', 'happy-outline'],
  ['bajar', 'trending-down-outline'],
  ['musculo', 'barbell-outline'],
  ['energia', 'flash-outline'],
] as const;
