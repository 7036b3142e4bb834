export const cmpList = {
  up: 'Subir',
  down: 'Bajar',
  position: '{{label}}, posición {{at}} de {{count}}',
  opens: 'Abre {{title}}',
};
