export const kit = {
  search: 'Search',
  closeSearch: 'Close the search',
  takeOff: 'Remove filter: {{label}}',
  clear: 'Clear',
  choose: 'Choose',
  send: 'Send',
  wouldDo: 'This is what I would do',
  confirm: 'Confirm {{count}}',
  discard: 'Discard',
};
