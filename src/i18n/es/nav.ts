export const nav = {
  home: 'Inicio',
  meals: 'Comidas',
  myplan: 'Mi Plan',
  habits: 'Bienestar',
  budget: 'Economía',
  you: 'Tú',
};
