export const workHours = {
  title: 'Horas de trabajo',
  subtitle: 'Ese rato no lo llena ningún plan.',
  start: 'Empiezas',
  end: 'Terminas',
  save: 'Guardar',
  noFixed: 'No tengo horario fijo',
};
