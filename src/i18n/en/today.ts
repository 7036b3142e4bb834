export const today = {
  hill: {
    morning: 'The morning is yours',
    midday: 'Midday is yours',
    afternoon: 'The afternoon is yours',
    evening: 'The evening is yours',
    night: 'The night is yours',
  },
  pulse: {
    streak_one: '{{count}} day in a row',
    streak_other: '{{count}} days in a row',
    streakStart: 'Today is your day 1',
  },
  quick: { title: 'What matters to you' },
  progress: { label: '{{done}} of {{total}} things done' },
  sentence: {
    begin: 'Start with a single thing. A glass of water counts.',
    next: 'Next: {{time}}, {{name}}.',
    left: 'Still to do: {{things}}.',
    more_one: 'one more thing',
    more_other: '{{count}} more things',
    few_one: 'one thing',
    few_other: '{{count}} things',
    free: 'Nothing is waiting today.',
    done: 'All done. The rest of the day is yours.',
  },
};
