export const searchBar = {
  placeholder: 'Busca una función',
};
