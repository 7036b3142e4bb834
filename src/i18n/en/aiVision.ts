export const aiVision = {
  errors: {
    noPrompt: 'There is nothing to ask about the photo.',
  },
};
