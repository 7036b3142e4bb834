export const wheelTime = {
  hour: 'Hora',
  minute: 'Minutos',
  ampm: 'Mañana o tarde',
  sheetTitle: 'Elige la hora',
  done: 'Listo',
};
