export const subscriptions = {
  title: 'Subscriptions',
  add: 'Add subscription',
  unnamed: 'Subscription',
  year: 'In a year you pay',
  unused: '{{amount}} a year goes on what you don’t use.',
  allUsed: 'That’s {{amount}} a month.',
  notUsed: 'not used',
  trial: 'free until {{day}}',
  empty: {
    title: 'What do you pay every month without thinking?',
    description: 'Add music, series, the gym. You’ll see what they cost in a year.',
  },
  found: {
    title: 'From your statements',
    add: 'Add {{name}}',
    added: '{{name}} is on the list',
    dismiss: 'Dismiss',
  },
  look: {
    title: 'Worth a look',
    twice: '{{label}}: looks charged {{count}}× — same service?',
  },
  suggested: { title: 'Add what you probably pay', one: '{{name}} · {{amount}}/mo' },
  form: {
    name: 'Name',
    placeholder: 'Music',
    missingName: 'Name needed',
    amount: 'Amount',
    missingAmount: 'Amount needed',
    cadence: 'Billing cycle',
    unused: 'I don’t use it',
    trial: 'Free trial ends',
  },
  cancelled: {
    title: 'Did you cancel it?',
    message:
      'If you actually cancelled {{name}}, I’ll count the {{amount}}/mo it frees as money I found you.',
    some: 'this subscription',
    yes: 'Yes, I cancelled it (+{{amount}}/mo)',
    only: 'Just remove it from here',
    removed: '{{name}} taken off the list',
  },
};
