export const agendaMove = {
  title: 'Move {{title}}',
  done: 'Moved: {{day}} at {{time}}',
  freeFor: 'Times with {{time}} free',
  pick: 'At {{time}}',
  empty: 'No room that day. Try another one.',
};
