export const cmpFab = {
  create: 'Create new',
};
