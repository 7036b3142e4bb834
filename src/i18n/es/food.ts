export const food = {
  unnamed: 'Alimento',
  meal: 'Comida',
  unit: {
    g: 'g',
    oz: 'oz',
    lb: 'lb',
    ml: 'ml',
    cup: 'taza',
    tbsp: 'cda',
    tsp: 'cdta',
    serving: 'ración',
  },
  add: {
    optional: 'Opcional',
    optionalShort: 'opc.',
    error: {
      noLabel: 'No se ve ninguna etiqueta. Acércate a la tabla de valores y prueba otra vez.',
      scanFailed: 'La etiqueta no se ha podido leer. Prueba con otra foto o escribe los valores.',
    },
  },
};
