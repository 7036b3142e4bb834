export const miniTest = {
  defaultTitle: 'A few questions',
  rankEmpty: 'There is nothing to put in order yet.',
  textPlaceholder: 'Tell me in your own words…',
};
