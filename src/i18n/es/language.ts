export const language = {
  auto: 'Automático',
  autoDesc: 'Como tu teléfono',
  esDesc: 'En español',
  enDesc: 'En inglés',
  a11y: 'Idioma {{label}}: {{desc}}',
};
