export const speech = {
  start: 'Dictar',
  stop: 'Dejar de dictar',
  listening: 'Te escucho…',
  permTitle: 'El micrófono está cerrado',
  permBody: 'Permite el micrófono en los ajustes y podrás dictar.',
  micDenied: {
    title: 'El micrófono está cerrado',
    body: 'Permite el micrófono en los ajustes y podrás dictar.',
  },
  unavailable: {
    title: 'Aquí no puedo escucharte',
    body: 'Este dispositivo no reconoce la voz. El micrófono de tu teclado también sirve.',
  },
  failed: 'He dejado de oírte. Prueba otra vez.',
};
