export const foodIntel = {
  fallbackName: 'Comida',
  errors: {
    proxyNotConfigured: 'Esta versión de la app no puede reconocer comida por foto ni estimarla.',
    imageUnavailable: 'La foto no ha llegado. Haz otra.',
    visionFailed: 'No se reconoce ninguna comida en la foto. Prueba con más luz o más cerca.',
  },
};
