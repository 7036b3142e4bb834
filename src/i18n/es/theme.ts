export const theme = {
  auto: 'Automático',
  autoDesc: 'Como tu teléfono',
  light: 'Claro',
  lightDesc: 'Siempre de día',
  dark: 'Oscuro',
  darkDesc: 'Siempre de noche',
  a11y: 'Aspecto {{label}}: {{desc}}',
};
