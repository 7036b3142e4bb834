export const update = {
  title: 'Hay una versión nueva',
  fallbackMessage: 'Trae mejoras y arreglos.',
  cta: 'Actualizar',
  dismiss: 'Ahora no',
};
