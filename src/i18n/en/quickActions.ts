export const quickActions = {
  create: 'Create new',
};
