export const tour = {
  step: 'Step {{current}} of {{total}}',
  start: 'Let’s go',
};
