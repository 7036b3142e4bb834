export const toast = {
  notice: 'Aviso',
};
