export const celebration = {
  defaultTitle: 'You did it!',
  continue: 'Keep going',
};
