export const pets = {
  notice: {
    dose: 'La medicina de {{name}}',
    doseOfAll: 'La medicina de tu mascota',
    vet: 'Mañana hay veterinario',
  },
  unit: { mg: 'mg', ml: 'ml', g: 'g', pastilla: 'pastilla', gota: 'gota' },
};
