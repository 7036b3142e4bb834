export const cmpWizard = {
  progress: 'Progreso',
  stepCount: '{{current}} de {{total}}',
  skipStep: 'Saltar esta pregunta',
};
