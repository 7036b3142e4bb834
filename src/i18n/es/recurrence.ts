export const recurrence = {
  everyDay: 'Todos los días',
  monToFri: 'De lunes a viernes',
  monToFriShort: 'Lun a vie',
  specificDays: 'Días concretos',
  noDays: 'Sin días elegidos',
};
