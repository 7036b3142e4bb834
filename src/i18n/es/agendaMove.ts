export const agendaMove = {
  title: 'Mover {{title}}',
  done: 'Movido: {{day}} a las {{time}}',
  freeFor: 'Huecos de {{time}}',
  pick: 'A las {{time}}',
  empty: 'Ese día no queda hueco. Prueba con otro.',
};
