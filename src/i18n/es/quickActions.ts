export const quickActions = {
  create: 'Crear nuevo',
};
