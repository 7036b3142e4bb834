export const transfer = {
  open: 'Abrir',
  addedToMeals_one: 'Añadí 1 comida a tu semana.',
  addedToMeals_other: 'Añadí {{count}} comidas a tu semana.',
  addedToShopping_one: 'Añadí 1 ingrediente a tu lista.',
  addedToShopping_other: 'Añadí {{count}} ingredientes a tu lista.',
  moreOfEach: 'Ya estaban en tu lista: ahora hay más de cada uno.',
  unknownDishes: 'Aún no sé qué lleva {{dishes}}: ábrelo en tu semana y escríbelo.',
  nothingNew: 'Ya lo tenías todo: no hay nada nuevo que añadir.',
  planSaved: 'Tu plan quedó guardado.',
  habitsCreated_one: 'Creé 1 hábito.',
  habitsCreated_other: 'Creé {{count}} hábitos.',
};
