export const foodPortion = {
  name: 'Name of the food',
  amount: 'Amount',
  less: 'Less of it',
  more: 'More of it',
  energy: 'Energy',
  conversion: 'That’s about {{amount}} {{unit}}.',
  add: 'Add',
  save: 'Save',
  keep: 'Keep among my foods',
};
