export const today = {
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
