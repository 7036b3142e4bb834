export const subscriptions = {
  title: 'Suscripciones',
  add: 'Añadir suscripción',
  unnamed: 'Suscripción',
  year: 'En un año pagas',
  unused: '{{amount}} al año se van en lo que no usas.',
  allUsed: 'Son {{amount}} al mes.',
  notUsed: 'no la usas',
  trial: 'gratis hasta el {{day}}',
  empty: {
    title: '¿Qué pagas cada mes sin pensarlo?',
    description: 'Apunta música, series, gimnasio. Verás lo que cuestan en un año.',
  },
  found: {
    title: 'De tus estados de cuenta',
    add: 'Añadir {{name}}',
    added: '{{name}} ya está en la lista',
    dismiss: 'Descartar',
  },
  look: {
    title: 'Vale la pena revisar',
    twice: '{{label}}: parece cobrado {{count}}× — ¿es el mismo servicio?',
  },
  suggested: { title: 'Añade lo que probablemente pagas', one: '{{name}} · {{amount}}/mes' },
  form: {
    name: 'Nombre',
    placeholder: 'Música',
    missingName: 'Falta el nombre',
    amount: 'Monto',
    missingAmount: 'Falta el monto',
    cadence: 'Frecuencia',
    unused: 'No la uso',
    trial: 'Fin de prueba gratis',
  },
  cancelled: {
    title: '¿La cancelaste?',
    message:
      'Si de verdad cancelaste {{name}}, cuento los {{amount}}/mes que libera como dinero que te encontré.',
    some: 'esta suscripción',
    yes: 'Sí, la cancelé (+{{amount}}/mes)',
    only: 'Solo quítala de aquí',
    removed: '{{name}}, fuera de la lista',
  },
};
