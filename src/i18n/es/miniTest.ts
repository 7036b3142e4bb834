export const miniTest = {
  defaultTitle: 'Unas preguntas',
  rankEmpty: 'Aún no hay nada que ordenar.',
  textPlaceholder: 'Cuéntame con tus palabras…',
};
