export const iScanner = {
  keto: {
    fits: 'Encaja en tu keto',
    fitsSub: '{{net}} g netos; te quedan {{remaining}} g para esta comida',
    fitsA11y: 'Encaja en tu keto: {{net}} gramos de carbohidratos netos, te quedan {{remaining}}',
    over: 'Se pasa por {{excess}} g',
    overSub: '{{net}} g netos; te quedan {{remaining}} g para esta comida',
    overA11y: 'Se pasa de tu límite keto por {{excess}} gramos de carbohidratos netos',
    swapTip: 'Prueba media ración o algo con más fibra y menos azúcar.',
  },
  netCarb: {
    neutral: '{{net}} g de carbohidratos netos por ración',
    neutralA11y: '{{net}} gramos de carbohidratos netos por ración',
  },
  macroSource: {
    scan: 'De la etiqueta',
    a11y: 'Los valores vienen del producto escaneado',
  },
};
