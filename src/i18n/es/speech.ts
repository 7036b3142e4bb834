export const speech = {
  start: 'Dictar',
  stop: 'Dejar de dictar',
  permTitle: 'El micrófono está bloqueado',
  permBody: 'Permite el micrófono en los ajustes y podrás dictar.',
  unavailable: {
    title: 'Aquí no puedo escucharte',
    body: 'Este dispositivo no reconoce la voz. El micrófono de tu teclado también sirve.',
  },
  recording: 'Estoy grabando, y el micrófono es uno solo. Dicta cuando acabe la grabación.',
  failed: 'Dejé de oírte. Prueba otra vez.',
};
