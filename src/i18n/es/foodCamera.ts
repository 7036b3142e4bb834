export const foodCamera = {
  title: 'Agregar comida',
  mode: { photo: 'Foto del plato', barcode: 'Código', manual: 'Galería' },
  hint: {
    photo: 'Apunta y dispara — la IA reconoce la comida y estima sus macros.',
    barcode: 'Centra el código de barras — traemos los macros exactos del producto.',
    manual: 'Elige una foto de tu galería para estimar sus macros.',
  },
  gallery: 'Galería',
  capture: 'Capturar',
  howItWorks: 'Cómo funciona',
  unknownCode: 'No conozco el código {{code}}. Prueba con una foto.',
};
