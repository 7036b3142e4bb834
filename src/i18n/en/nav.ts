export const nav = {
  home: 'Home',
  meals: 'Meals',
  myplan: 'My Plan',
  habits: 'Wellness',
  budget: 'Money',
  you: 'You',
};
