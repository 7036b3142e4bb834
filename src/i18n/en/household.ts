export const household = {
  notice: {
    school: 'School payment',
    schoolSoon: 'School payment, {{date}}',
    schoolTomorrow: 'A school payment is due tomorrow',
    schoolToday: 'A school payment is due today',
    chores: 'At home today',
    more: ' and {{count}} more',
  },
};
