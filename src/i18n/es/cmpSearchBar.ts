export const cmpSearchBar = {
  placeholder: 'Busca una función',
};
