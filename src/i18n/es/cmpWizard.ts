export const cmpWizard = {
  stepCount: '{{current}} de {{total}}',
  skipStep: 'Saltar esta pregunta',
};
