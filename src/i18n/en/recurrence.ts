export const recurrence = {
  everyDay: 'Every day',
  monToFri: 'Monday to Friday',
  monToFriShort: 'Mon to Fri',
  specificDays: 'Specific days',
  noDays: 'No days chosen',
};
