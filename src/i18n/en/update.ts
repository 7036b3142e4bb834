export const update = {
  title: 'There’s a new version',
  fallbackMessage: 'It brings improvements and fixes.',
  cta: 'Update',
  dismiss: 'Not now',
};
