export const today = {
  hill: {
    morning: 'La mañana es tuya',
    midday: 'El mediodía es tuyo',
    afternoon: 'La tarde es tuya',
    evening: 'La noche es tuya',
    night: 'La noche es tuya',
  },
  pulse: {
    streak_one: '{{count}} día seguido',
    streak_other: '{{count}} días seguidos',
    streakStart: 'Hoy es tu día 1',
  },
  quick: { title: 'Lo que te importa' },
  progress: { label: '{{done}} de {{total}} cosas hechas' },
  sentence: {
    begin: 'Empieza por una sola cosa. Un vaso de agua ya cuenta.',
    next: 'Lo próximo: {{time}}, {{name}}.',
    left: 'Aún por hacer: {{things}}.',
    more_one: 'una cosa más',
    more_other: '{{count}} cosas más',
    few_one: 'una cosa',
    few_other: '{{count}} cosas',
    free: 'Hoy no hay nada pendiente.',
    done: 'Todo hecho. Lo que queda del día es tuyo.',
  },
};
