export const cmpBottomSheet = {
  a11y: {
    closeSheet: 'Close the sheet',
  },
};
