export const pets = {
  notice: {
    dose: '{{name}}’s medicine',
    doseOfAll: 'Your pet’s medicine',
    vet: 'Vet visit tomorrow',
  },
  unit: { mg: 'mg', ml: 'ml', g: 'g', pastilla: 'pill', gota: 'drop' },
};
