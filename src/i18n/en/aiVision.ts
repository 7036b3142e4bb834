export const aiVision = {
  errors: {
    notConfigured: 'I can’t read photos right now.',
    noPrompt: 'There is nothing to ask about the photo.',
    http: 'I couldn’t read the photo (error {{status}}).',
  },
};
