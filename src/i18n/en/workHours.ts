export const workHours = {
  title: 'Work hours',
  subtitle: 'Plans will keep that time free.',
  start: 'You start',
  end: 'You finish',
  save: 'Save',
  noFixed: 'I don’t have fixed hours',
};
