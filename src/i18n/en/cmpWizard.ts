export const cmpWizard = {
  stepCount: '{{current}} of {{total}}',
  skipStep: 'Skip this question',
};
