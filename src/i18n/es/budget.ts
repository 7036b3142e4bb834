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
};
