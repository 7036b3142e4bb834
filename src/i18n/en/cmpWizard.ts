export const cmpWizard = {
  progress: 'Progress',
  stepCount: '{{current}} of {{total}}',
  skipStep: 'Skip this question',
};
