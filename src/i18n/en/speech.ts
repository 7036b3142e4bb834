export const speech = {
  start: 'Dictate',
  stop: 'Stop dictating',
  permTitle: 'The microphone is blocked',
  permBody: 'Allow it in the settings and you can dictate.',
  unavailable: {
    title: 'I can’t hear you here',
    body: 'This device doesn’t recognize speech. The microphone on your keyboard works too.',
  },
  recording: 'I’m recording, and there is only one microphone. Dictate when the recording is over.',
  failed: 'I stopped hearing you. Try again.',
};
