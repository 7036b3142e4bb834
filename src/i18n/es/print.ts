export const print = {
  defaultTitle: 'Documento',
  madeOn: 'Hecho el {{date}}',
  footer: 'Hecho con {{brand}}',
  expense: {
    title: 'Resumen del mes',
    income: 'Ingresos',
    totalSpent: 'Gastado',
    available: 'Queda',
    toPay: 'Por pagar',
    byCategory: 'Por categoría',
    empty: 'Aún no hay categorías.',
  },
  receipt: {
    title: 'Recibo',
    from: 'Recibí de',
    to: 'A nombre de',
    amount: 'La cantidad de',
    concept: 'En concepto de',
    notes: 'Notas',
  },
  letter: { title: 'Carta', to: 'Para', from: 'De', body: 'Texto' },
};
