export const cmpWizard = {
  stepCount: '{{current}} of {{total}}',
  generateWithAI: 'Generate with AI',
  generateResultWithAI: 'Generate the result with AI',
  skipStep: 'Skip this question',
};
