export const food = {
  unnamed: 'Alimento',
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
  // Eaten at any hour: the names of the planned snacks say one.
  snack: 'Snack',
  snack2: 'Snack 2',
  otherTime: 'Otro momento',
  source: {
    scan: 'Escaneado',
    photo: 'Por foto',
    phrase: 'Escrito',
    manual: 'Manual',
    copy: 'Copiado',
    frequent: 'Frecuente',
    plan: 'De tu plan',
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
