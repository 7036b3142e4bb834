export const celebration = {
  defaultTitle: '¡Lo lograste!',
  continue: 'Seguir',
};
