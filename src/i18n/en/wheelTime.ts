export const wheelTime = {
  hour: 'Hour',
  minute: 'Minutes',
  ampm: 'Morning or afternoon',
  sheetTitle: 'Choose the time',
  done: 'Done',
};
