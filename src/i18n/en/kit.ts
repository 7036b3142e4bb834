export const kit = {
  search: 'Search',
  closeSearch: 'Close the search',
  takeOff: 'Remove filter: {{label}}',
  clear: 'Clear',
  choose: 'Choose',
  send: 'Send',
  wouldDo: 'Here’s what I’d do',
  confirm: 'Confirm {{count}}',
  discard: 'Discard',
};
