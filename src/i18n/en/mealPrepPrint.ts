export const mealPrepPrint = {
  defaultTitle: 'Cooking for the week',
  stepFallback: 'Step {{n}}',
  minsShort: '{{n}} min',
  hoursMins: '{{h}} h {{r}} min',
  hoursShort: '{{h}} h',
};
