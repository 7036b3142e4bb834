export const workHours = {
  title: 'Horas de trabajo',
  subtitle: 'Ningún plan ocupará ese rato.',
  start: 'Empiezas',
  end: 'Terminas',
  save: 'Guardar',
  noFixed: 'No tengo horario fijo',
};
