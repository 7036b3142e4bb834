export const bottomSheet = {
  a11y: {
    closeSheet: 'Cerrar la hoja',
  },
};
