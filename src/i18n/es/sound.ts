export const sound = {
  play: 'Reproducir',
  pause: 'Pausar',
  retry: 'Reintentar',
  close: 'Cerrar el reproductor',
  seek: 'Avanzar o retroceder',
  at: '{{time}} de {{all}}',
  reflection: 'Tu reflexión',
  /** What the player above the tab bar says of its sound. */
  is: {
    idle: 'En pausa · {{brand}}',
    loading: 'Preparando la voz…',
    playing: 'Sonando ahora · {{brand}}',
    paused: 'En pausa · {{brand}}',
    ended: 'Has llegado al final',
    failed: 'Toca para reintentar',
  },
  recording: 'Estoy grabando. Mientras tanto no suena nada más.',
  unavailable: 'No disponible',
  read: 'Leer en voz alta',
  stopReading: 'Dejar de leer',
  failed: 'Ahora no puedo leerlo en voz alta. Prueba dentro de un momento.',
};
