export const kit = {
  search: 'Search',
  closeSearch: 'Close the search',
  takeOff: 'Remove filter: {{label}}',
  choose: 'Choose',
};
