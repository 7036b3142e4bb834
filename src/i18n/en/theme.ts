export const theme = {
  auto: 'Automatic',
  autoDesc: 'Same as your phone',
  light: 'Light',
  lightDesc: 'Always day',
  dark: 'Dark',
  darkDesc: 'Always night',
  a11y: 'Look {{label}}: {{desc}}',
};
