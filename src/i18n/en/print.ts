export const print = {
  defaultTitle: 'Document',
  madeOn: 'Made on {{date}}',
  footer: 'Made with {{brand}}',
  expense: {
    title: 'The month in figures',
    income: 'Income',
    totalSpent: 'Spent',
    available: 'Left',
    toPay: 'Still to pay',
    byCategory: 'By category',
    empty: 'There are no categories yet.',
  },
  receipt: {
    title: 'Receipt',
    from: 'Received from',
    to: 'Payable to',
    amount: 'The amount of',
    concept: 'For',
    notes: 'Notes',
  },
  letter: { title: 'Letter', to: 'To', from: 'From', body: 'Text' },
};
