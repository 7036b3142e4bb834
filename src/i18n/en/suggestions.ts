export const suggestions = {
  title: 'Suggestions',
  subtitle: 'Tell us what you’d improve',
  intro: 'We read every message. What you write here helps us decide what comes next.',
  categoryLabel: 'What’s it about?',
  textLabel: 'Your message',
  placeholder: 'I’d like to…',
  submit: 'Send',
  thanks: 'Sent. Thank you!',
  mailed: 'We opened your mail app with the message already written: all that’s left is to send it.',
  kept: 'It couldn’t be sent. Your message is kept below, and you can send it later.',
  privacyNote:
    'Your message travels with the app’s version, its language and the id of this install. Nothing else.',
  yourSuggestions: 'Your messages',
  empty: 'What you send us will show up here.',
  unsent: 'Not sent',
  sendAgain: 'Send again',
  ticket: 'Ticket #{{number}}',
  categories: {
    idea: 'Idea',
    bug: 'Bug',
    module: 'Something’s missing',
    other: 'Something else',
  },
  mailto: {
    subject: 'TOLVEX: {{category}}',
    body: '{{text}}\n\n—\nVersion {{version}}\nInstall {{deviceId}}',
  },
};
