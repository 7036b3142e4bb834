export const speech = {
  start: 'Dictar',
  stop: 'Dejar de dictar',
  permTitle: 'El micrófono está bloqueado',
  permBody: 'Permite el micrófono en los ajustes y podrás dictar.',
  unavailable: {
    title: 'Aquí no puedo escucharte',
    body: 'Este dispositivo no reconoce la voz. El micrófono de tu teclado también sirve.',
  },
  failed: 'Dejé de oírte. Prueba otra vez.',
};
