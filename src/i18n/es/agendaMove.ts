export const agendaMove = {
  title: 'Mover {{title}}',
  done: 'Movido: {{day}} a las {{time}}',
  freeFor: 'Horas con {{time}} libre',
  pick: 'A las {{time}}',
  empty: 'Ese día no queda sitio. Prueba con otro.',
};
