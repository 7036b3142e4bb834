export const recorderPdf = {
  kicker: 'Grabación',
  speaker: 'Voz {{n}}',
  duration: 'Duración',
  generatedOn: 'Hecho el {{date}}',
  footer: 'Escrito a partir de una grabación. Puede contener errores.',
};
