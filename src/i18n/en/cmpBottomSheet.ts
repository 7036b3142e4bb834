export const cmpBottomSheet = {
  a11y: {
    closeScrim: 'Close and go back to the screen',
    closeSheet: 'Close the sheet',
  },
};
