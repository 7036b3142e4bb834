export const dayTimeline = {
  atWork: 'At work',
  clash: 'Overlaps with {{title}}',
  actions: {
    complete: 'Done',
    again: 'Not done',
    edit: 'Edit',
    move: 'Move',
    delete: 'Delete',
  },
  freeFrom: 'Free from {{from}} to {{to}}',
  idea: '{{title}}, at {{time}}',
  somethingElse: 'Something else',
  fits: 'Room for: {{things}}',
};
