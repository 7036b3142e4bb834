export const language = {
  auto: 'Automatic',
  autoDesc: 'Same as your phone',
  esDesc: 'In Spanish',
  enDesc: 'In English',
  a11y: 'Language {{label}}: {{desc}}',
};
