export const questionnaire = {
  village: 'Cada respuesta enciende una casa.',
  full: 'Hasta {{count}}. Quita una para elegir otra.',
  generate: 'Ver mi resultado',
  empty: 'Aquí no hay preguntas para ti por ahora.',
  textPlaceholder: 'Escríbelo con tus palabras',
  rankEmpty: 'Todavía no hay nada que ordenar.',
  generating: {
    title: 'Lo estoy preparando',
    default: 'Leo tus respuestas con calma…',
    hint: 'Suele tardar unos segundos. Tus respuestas ya están a salvo.',
  },
  error: {
    title: 'Esta vez no salió',
    body: 'Puede ser la conexión. No has perdido nada: prueba otra vez o vuelve a tus respuestas.',
  },
};
