export const agendaMove = {
  title: 'Move {{title}}',
  done: 'Moved: {{day}} at {{time}}',
  freeFor: 'Free for {{time}}',
  pick: 'At {{time}}',
  empty: 'No room that day. Try another one.',
};
