export const petReport = {
  kicker: 'Informe para el veterinario',
  none: 'Ninguna',
  birthdate: 'Nació el',
  age: 'Edad',
  weight: 'Peso',
  noWeight: 'Sin pesos apuntados.',
  noSymptoms: 'Sin síntomas apuntados.',
  noMeds: 'No toma nada.',
  next: 'Vacunas que tocan por edad',
};
