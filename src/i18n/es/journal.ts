export const journal = {
  complete: 'Tres cosas buenas',
  progress: '{{count}} de {{total}}',
  good: 'Lo bueno del día',
  note: 'Tu nota',
};
