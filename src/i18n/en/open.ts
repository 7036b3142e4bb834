export const open = {
  call: {
    title: 'You can’t call from here',
    body: 'Dial the number yourself: {{what}}',
  },
  map: {
    title: 'The map won’t open',
    body: 'Nothing on this device can open it. Look for “{{what}}” on your map.',
  },
  link: {
    title: 'The page won’t open',
    body: 'This address doesn’t work on this device: {{what}}',
  },
  mail: {
    title: 'There’s no app for mail here',
    body: 'Write from wherever you can to {{what}}',
  },
};
