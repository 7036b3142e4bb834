export const budget = {
  cat: {
    comida: 'Comida',
    hogar: 'Hogar',
    servicios: 'Servicios',
    transporte: 'Transporte',
    ocio: 'Ocio',
    ropa: 'Ropa',
    salud: 'Salud',
    ahorro: 'Ahorro',
    educacion: 'Educación',
    otros: 'Otros',
  },
  subs: {
    trial: '{{label}}: ¿fin de prueba? revisa si la conservas',
    stale_one: '{{label}}: sin cargo desde ayer — ¿sigues pagándola?',
    stale_other: '{{label}}: sin cargo hace {{count}} días — ¿sigues pagándola?',
    renew_one: '{{label}}: se renueva en ~1 día',
    renew_other: '{{label}}: se renueva en ~{{count}} días',
  },
};
