export const optionSheet = {
  title: 'Options',
};
