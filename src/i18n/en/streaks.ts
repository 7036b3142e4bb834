export const streaks = {
  days_one: '{{count}} day',
  days_other: '{{count}} days',
};
