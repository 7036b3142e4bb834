export const generating = {
  title: 'Preparando: {{what}}',
  hint: 'Suele tardar menos de un minuto.',
};
