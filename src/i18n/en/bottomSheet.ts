export const bottomSheet = {
  a11y: {
    closeSheet: 'Close the sheet',
  },
};
