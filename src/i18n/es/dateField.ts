export const dateField = {
  date: 'Fecha',
  time: 'Hora',
  chooseDate: 'Elige el día',
  chooseTime: 'Elige',
  a11yDate: 'Fecha: {{value}}',
  a11yTime: 'Hora: {{value}}',
  previousMonth: 'Mes anterior',
  nextMonth: 'Mes siguiente',
};
