export const streaks = {
  days_one: '{{count}} día',
  days_other: '{{count}} días',
};
