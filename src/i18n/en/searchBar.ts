export const searchBar = {
  placeholder: 'Find a feature',
};
