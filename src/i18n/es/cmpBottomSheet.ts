export const cmpBottomSheet = {
  a11y: {
    closeScrim: 'Cerrar y volver a la pantalla',
    closeSheet: 'Cerrar la hoja',
  },
};
