export const notif = {
  channel: { reminders: 'Recordatorios', alarms: 'Alarmas' },
  test: { title: 'Te avisaré así', body: 'Esto es una prueba: los avisos llegan a tu pantalla.' },
  fasting: {
    progress: { title: 'A mitad de camino', body: 'Llevas unas {{hours}} h de {{goal}}. Vas muy bien.' },
    goal: {
      title: 'Lo has conseguido',
      body: '{{goal}} h de ayuno. Rómpelo con algo suave, cuando quieras.',
    },
    window: {
      title: '⏳ Tu ventana de comida está por cerrar',
      body: 'Cierra a las {{time}}. ¿Última comida ligera y empezamos el ayuno?',
    },
  },
  reflectionReady: { title: 'Tu reflexión está lista', body: 'Ábrela cuando tengas un momento para ti.' },
};
