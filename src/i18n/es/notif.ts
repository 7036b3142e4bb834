export const notif = {
  channel: { reminders: 'Recordatorios' },
  test: { title: 'Te avisaré así', body: 'Esto es una prueba: los avisos llegan a tu pantalla.' },
};
