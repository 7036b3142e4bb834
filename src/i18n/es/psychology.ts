export const psychology = {
  goalGradient: {
    start: 'Empieza por el más fácil.',
    building: 'Ya has empezado: lo difícil está hecho.',
    closing: 'Vas muy bien, queda la última parte.',
    almost: 'Un empujón más y cierras el día.',
    complete: 'Todo hecho por hoy. Esa constancia es tu superpoder.',
  },
  peakEndClose: {
    win: 'Lo hiciste todo. Quédate con eso.',
    progress: 'Hoy avanzaste: {{completed}} de {{total}}.',
    showedUp: 'Hoy estuviste aquí, y eso también cuenta.',
  },
  valueAffirmation: 'Hoy cuidaste {{value}}.',
  valueAffirmationMissed: 'Un día así no cambia lo que te importa: {{value}}.',
  values: {
    health: 'tu salud',
    family: 'tu vida en familia',
    growth: 'tu crecimiento',
    freedom: 'tu libertad',
    discipline: 'tu constancia',
    peace: 'tu calma',
    connection: 'tus relaciones',
    achievement: 'tus logros',
  },
};
