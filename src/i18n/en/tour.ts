export const tour = {
  step: 'Step {{current}} of {{total}}',
  start: 'Let’s go',
  hub: {
    title: 'How {{brand}} works',
    subtitle: '{{count}} guided tours · {{steps}} steps · replay them whenever you want',
    all: 'Play everything ({{duration}})',
    length_one: '{{count}} step · {{duration}}',
    length_other: '{{count}} steps · {{duration}}',
    seen: 'Seen',
    names: {
      welcome: 'Overview',
      inicio: 'Home',
      miplan: 'My Plan',
      economia: 'Money',
      bienestar: 'Wellness',
      fan: 'Quick actions',
    },
  },
};
