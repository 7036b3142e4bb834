export const transfer = {
  open: 'Open',
  addedToMeals_one: 'I added 1 meal to your week.',
  addedToMeals_other: 'I added {{count}} meals to your week.',
  addedToShopping_one: 'I added 1 ingredient to your list.',
  addedToShopping_other: 'I added {{count}} ingredients to your list.',
  moreOfEach: 'They were already on your list: now there’s more of each.',
  unknownDishes: 'I don’t know yet what goes into {{dishes}}: open it in your week and type it.',
  nothingNew: 'You already had it all: there’s nothing new to add.',
  planSaved: 'Your plan is saved.',
  habitsCreated_one: 'I created 1 habit.',
  habitsCreated_other: 'I created {{count}} habits.',
};
