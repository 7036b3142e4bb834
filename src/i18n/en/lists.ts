export const lists = {
  up: 'Move up',
  down: 'Move down',
  position: '{{label}}, position {{at}} of {{count}}',
  less: 'Less: {{label}}',
  more: 'More: {{label}}',
  opens: 'Opens {{title}}',
};
