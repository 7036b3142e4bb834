export const aiVision = {
  errors: {
    notConfigured: 'Leer fotos no está disponible ahora mismo.',
    noPrompt: 'No hay nada que preguntar sobre la foto.',
    http: 'No pude leer la foto (error {{status}}).',
  },
};
