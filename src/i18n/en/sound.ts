export const sound = {
  play: 'Play',
  pause: 'Pause',
  retry: 'Try again',
  close: 'Close the player',
  seek: 'Go forward or back',
  at: '{{time}} of {{all}}',
  reflection: 'Your reflection',
  /** What the player above the tab bar says of its sound. */
  is: {
    idle: 'Paused · {{brand}}',
    loading: 'Preparing the voice…',
    playing: 'Now playing · {{brand}}',
    paused: 'Paused · {{brand}}',
    ended: 'That’s the end',
    failed: 'Tap to retry',
  },
  recording: 'I’m recording. Nothing else plays meanwhile.',
  unavailable: 'Unavailable',
  read: 'Read aloud',
  stopReading: 'Stop reading',
  failed: 'I can’t read it aloud right now. Try again in a moment.',
};
