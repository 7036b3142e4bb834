export const cmpBottomSheet = {
  a11y: {
    closeSheet: 'Cerrar la hoja',
  },
};
