export const agenda = {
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
