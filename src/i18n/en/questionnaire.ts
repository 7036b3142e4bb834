export const questionnaire = {
  village: 'Each answer lights a house.',
  full: 'Up to {{count}}. Take one out to choose another.',
  generate: 'See my result',
  empty: 'There are no questions for you here right now.',
  textPlaceholder: 'In your own words',
  rankEmpty: 'There’s nothing to put in order yet.',
  generating: {
    title: 'I’m putting it together',
    default: 'Reading your answers carefully…',
    hint: 'It usually takes a few seconds. Your answers are safe.',
  },
  error: {
    title: 'It didn’t work this time',
    body: 'It may be the connection. Nothing is lost: try again, or go back to your answers.',
  },
};
