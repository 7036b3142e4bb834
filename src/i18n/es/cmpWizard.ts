export const cmpWizard = {
  stepCount: '{{current}} de {{total}}',
  generateWithAI: 'Generar con IA',
  generateResultWithAI: 'Generar el resultado con IA',
  skipStep: 'Saltar esta pregunta',
};
