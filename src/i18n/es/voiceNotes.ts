export const voiceNotes = {
  savedTitle: 'Duración',
  summary: 'Resumen',
  keyPoints: 'Puntos clave',
  actionItems: 'Tareas',
  transcript: 'Transcripción',
  noTranscript: 'Sin transcripción.',
  actionAddedTitle: 'Añadido a tu agenda',
  actionAddedBody: '{{title}}',
};
