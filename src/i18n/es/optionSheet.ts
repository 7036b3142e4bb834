export const optionSheet = {
  title: 'Opciones',
};
