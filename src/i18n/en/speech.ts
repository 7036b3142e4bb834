export const speech = {
  start: 'Dictate',
  stop: 'Stop dictating',
  listening: 'I’m listening…',
  permTitle: 'The microphone is closed',
  permBody: 'Allow the microphone in the settings and you can dictate.',
  micDenied: {
    title: 'The microphone is closed',
    body: 'Allow the microphone in the settings and you can dictate.',
  },
  unavailable: {
    title: 'I can’t hear you here',
    body: 'This device doesn’t recognize speech. The microphone on your keyboard works too.',
  },
  failed: 'I stopped hearing you. Try again.',
};
