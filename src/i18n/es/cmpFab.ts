export const cmpFab = {
  create: 'Crear nuevo',
};
