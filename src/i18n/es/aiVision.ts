export const aiVision = {
  errors: {
    notConfigured: 'Ahora mismo no puedo leer fotos.',
    noPrompt: 'No hay nada que preguntar sobre la foto.',
    http: 'No pude leer la foto (error {{status}}).',
  },
};
