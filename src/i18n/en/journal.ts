export const journal = {
  complete: 'Three good things',
  progress: '{{count}} of {{total}}',
  good: 'The good of the day',
  note: 'Your note',
};
