export const meals = {
  mealType: {
    breakfast: 'Desayuno',
    snack: 'Media mañana',
    lunch: 'Almuerzo',
    snack2: 'Merienda',
    dinner: 'Cena',
  },
  template: {
    oatmeal: { name: 'Avena con plátano', ingredients: 'avena, plátano, leche, canela' },
    arepa: { name: 'Arepa con queso y huevo', ingredients: 'harina de maíz, queso, huevo' },
    chickenSalad: {
      name: 'Ensalada de pollo',
      ingredients: 'pollo, lechuga, tomate, aguacate, aceite de oliva',
    },
    pestoPasta: { name: 'Pasta al pesto', ingredients: 'pasta, albahaca, queso parmesano, aceite de oliva' },
    veggieSoup: { name: 'Sopa de verduras', ingredients: 'zanahoria, calabacín, apio, cebolla, papa' },
    riceBeans: { name: 'Arroz con frijoles', ingredients: 'arroz, frijoles, cebolla, ajo, comino' },
  },
};
