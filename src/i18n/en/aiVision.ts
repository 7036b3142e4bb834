export const aiVision = {
  errors: {
    notConfigured: 'Reading photos isn’t available right now.',
    noPrompt: 'There is nothing to ask about the photo.',
    http: 'I couldn’t read the photo (error {{status}}).',
  },
};
