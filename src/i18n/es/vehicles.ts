export const vehicles = {
  maintType: {
    oil: 'Aceite',
    tires: 'Neumáticos',
    brakes: 'Frenos',
    filters: 'Filtros',
    battery: 'Batería',
    coolant: 'Refrigerante',
    transmission: 'Transmisión',
    inspection: 'Inspección técnica',
    insurance: 'Seguro',
    other: 'Otro',
  },
};
