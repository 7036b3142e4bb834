export const lists = {
  up: 'Subir',
  down: 'Bajar',
  position: '{{label}}, posición {{at}} de {{count}}',
  less: 'Menos: {{label}}',
  more: 'Más: {{label}}',
  opens: 'Abre {{title}}',
};
