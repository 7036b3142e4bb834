export const mealPrepPrint = {
  defaultTitle: 'Cocina de la semana',
  stepFallback: 'Paso {{n}}',
  minsShort: '{{n}} min',
  hoursMins: '{{h}} h {{r}} min',
  hoursShort: '{{h}} h',
};
