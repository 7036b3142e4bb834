export const nav = {
  home: 'Inicio',
  meals: 'Comidas',
  myplan: 'Mi Plan',
  habits: 'Bienestar',
  budget: 'Economía',
  you: 'Tú',
  settings: 'Ajustes',
  soon: 'Esta parte aún no está lista. Llegará con una actualización.',
  back: 'Volver',
};
