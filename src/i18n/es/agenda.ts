export const agenda = {
  cat: {
    medical: 'Médico',
    school: 'Colegio',
    meeting: 'Reunión',
    tutor: 'Clase particular',
    activity: 'Actividad',
    other: 'Otro',
  },
  field: { category: 'Tipo', dateTime: 'Día y hora', forWhom: 'Para quién', location: 'Lugar' },
  event: { untitled: 'Evento' },
  gap: {
    freeDay: 'día libre',
    lunch: 'Comer con calma',
    deepWork: 'Avanza algo importante',
    task: 'Una tarea pendiente',
    habit: 'Un hábito corto',
    rest: 'Un respiro',
  },
  task: {
    exercise: 'Entrenamiento',
    chore: 'Tarea de casa',
    shopping: 'Recado de compras',
    mealprep: 'Cocina por adelantado',
    habit: 'Hábito',
    meds: 'Medicamento',
    reminder: 'Recordatorio',
  },
};
