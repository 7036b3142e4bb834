export const cmpTopBar = {
  back: 'Go back',
};
