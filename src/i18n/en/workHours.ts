export const workHours = {
  title: 'Work hours',
  subtitle: 'No plan fills that time.',
  start: 'You start',
  end: 'You finish',
  save: 'Save',
  noFixed: 'I have no fixed hours',
};
