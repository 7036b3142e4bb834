export const generating = {
  title: 'In the making: {{what}}',
  hint: 'This mostly takes less than a minute.',
};
