export const home = {
  space: {
    title: 'Your space',
    reorder: 'Reorder',
    customize: 'Customize',
    add: 'Add a widget',
    widgets: 'Your widgets',
    choose: 'Pick the modules you want on your Home.',
    remove: 'Remove {{name}}',
  },
  search: {
    open: 'Search features',
    label: 'Search functions',
    placeholder: 'Search functions…',
    byArea: 'Browse by area',
    new: 'New in {{brand}}',
    count_one: '{{count}} function',
    count_other: '{{count}} functions',
    none: 'No functions found',
    noneHint: 'Try another word — or browse by area below.',
  },
  widget: {
    done: '{{done}} of {{total}} done',
    more: 'And {{count}} more',
    expand: 'Expand {{name}}',
    collapse: 'Collapse {{name}}',
    large: 'View large: {{name}}',
  },
};
