export const household = {
  notice: {
    school: 'Pago del colegio',
    schoolSoon: 'Pago del colegio, {{date}}',
    schoolTomorrow: 'Mañana vence un pago del colegio',
    schoolToday: 'Hoy vence un pago del colegio',
    chores: 'Hoy en casa',
    more: ' y {{count}} más',
  },
};
