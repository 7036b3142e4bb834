export const questionProgress = {
  progress: 'Progress',
  stepCount: '{{current}} of {{total}}',
  skipStep: 'Skip this question',
};
