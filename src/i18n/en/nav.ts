export const nav = {
  home: 'Home',
  meals: 'Meals',
  myplan: 'My Plan',
  habits: 'Wellness',
  budget: 'Money',
  you: 'You',
  settings: 'Settings',
  soon: 'This part isn’t ready yet. It will come with an update.',
  back: 'Go back',
};
