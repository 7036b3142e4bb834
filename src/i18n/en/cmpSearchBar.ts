export const cmpSearchBar = {
  placeholder: 'Find a feature',
};
