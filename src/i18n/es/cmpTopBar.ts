export const cmpTopBar = {
  back: 'Volver',
};
