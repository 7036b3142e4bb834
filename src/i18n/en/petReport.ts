export const petReport = {
  kicker: 'Report for the vet',
  none: 'None',
  birthdate: 'Born on',
  age: 'Age',
  weight: 'Weight',
  noWeight: 'No weights noted.',
  noSymptoms: 'No symptoms noted.',
  noMeds: 'Takes nothing.',
  next: 'Vaccines due by age',
};
