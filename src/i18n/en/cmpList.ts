export const cmpList = {
  up: 'Move up',
  down: 'Move down',
  position: '{{label}}, position {{at}} of {{count}}',
  opens: 'Opens {{title}}',
};
