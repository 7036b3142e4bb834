export const dateField = {
  date: 'Date',
  time: 'Time',
  chooseDate: 'Choose a day',
  chooseTime: 'Choose',
  a11yDate: 'Date: {{value}}',
  a11yTime: 'Time: {{value}}',
  previousMonth: 'Previous month',
  nextMonth: 'Next month',
};
