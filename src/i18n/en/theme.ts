export const theme = {
  auto: 'Automatic',
  autoDesc: 'Same as phone',
  light: 'Light',
  lightDesc: 'Always day',
  dark: 'Dark',
  darkDesc: 'Always night',
  a11y: 'Look {{label}}: {{desc}}',
};
