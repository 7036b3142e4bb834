export const questionProgress = {
  progress: 'Progreso',
  stepCount: '{{current}} de {{total}}',
  skipStep: 'Saltar esta pregunta',
};
