export const tour = {
  step: 'Paso {{current}} de {{total}}',
  start: 'Empezar',
};
