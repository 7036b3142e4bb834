export const language = {
  auto: 'Automatic',
  autoDesc: 'Like your phone',
  esDesc: 'In Spanish',
  enDesc: 'In English',
  a11y: 'Language {{label}}: {{desc}}',
};
