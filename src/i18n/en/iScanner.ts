export const iScanner = {
  keto: {
    fits: 'Fits your keto',
    fitsSub: '{{net}} g net; {{remaining}} g left for this meal',
    fitsA11y: 'Fits your keto: {{net}} grams of net carbs, {{remaining}} left',
    over: '{{excess}} g too much',
    overSub: '{{net}} g net; {{remaining}} g left for this meal',
    overA11y: 'Over your keto limit by {{excess}} grams of net carbs',
    swapTip: 'Try half a serving, or something with more fiber and less sugar.',
  },
  netCarb: {
    neutral: '{{net}} g of net carbs per serving',
    neutralA11y: '{{net}} grams of net carbs per serving',
  },
  macroSource: {
    scan: 'From the label',
    a11y: 'The values come from the scanned product',
  },
};
