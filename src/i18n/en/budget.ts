export const budget = {
  cat: {
    comida: 'Food',
    hogar: 'Home',
    servicios: 'Utilities',
    transporte: 'Transport',
    ocio: 'Leisure',
    ropa: 'Clothing',
    salud: 'Health',
    ahorro: 'Savings',
    educacion: 'Education',
    otros: 'Other',
  },
  subs: {
    trial: '{{label}}: trial over? check whether you keep it',
    stale_one: '{{label}}: no charge since yesterday — are you still paying for it?',
    stale_other: '{{label}}: no charge for {{count}} days — are you still paying for it?',
    renew_one: '{{label}}: renews in ~1 day',
    renew_other: '{{label}}: renews in ~{{count}} days',
  },
};
