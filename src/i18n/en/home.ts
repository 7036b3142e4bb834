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
  widget: {
    done: '{{done}} of {{total}} done',
    more: 'And {{count}} more',
    expand: 'Expand {{name}}',
    collapse: 'Collapse {{name}}',
    large: 'View large: {{name}}',
  },
};
