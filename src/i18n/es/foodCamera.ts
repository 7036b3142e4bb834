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
  help: {
    title: 'Cómo agregar comida',
    photo: {
      title: 'Foto del plato',
      text: 'Apunta al plato y dispara: la IA reconoce la comida y estima sus macros.',
      points: [
        'Mejor con el plato completo y buena luz',
        'Puedes ajustar la cantidad antes de guardar',
        'La foto se descarta al leerla: no se guarda',
      ],
    },
    barcode: {
      title: 'Código de barras',
      text: 'Para productos envasados: centra el código y traemos los macros EXACTOS.',
      points: [
        'Solo en este modo aparece el marco de escaneo',
        'Se lee solo: no hace falta disparar',
        'Macros exactos del fabricante, no estimados',
      ],
    },
    gallery: {
      title: 'Galería',
      text: 'Elige una foto que ya tengas —o la etiqueta nutricional— y estimamos sus macros.',
      points: ['Sirve para comidas de antes o etiquetas', 'Mismo resultado: eliges cantidad y guardas'],
    },
    tip: '¿Dudas luego? Toca el "?" junto al disparador.',
    start: 'Empezar',
  },
};
