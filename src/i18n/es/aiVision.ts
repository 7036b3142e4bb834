export const aiVision = {
  errors: {
    noPrompt: 'No hay nada que preguntar sobre la foto.',
  },
};
