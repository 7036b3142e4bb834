export const today = {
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
