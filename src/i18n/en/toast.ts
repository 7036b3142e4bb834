export const toast = {
  notice: 'Notice',
};
