/** The text field's content when a message wasn't answered: the message returns above what was typed since. */
export const withUnanswered = (sent: string, typed: string): string =>
  [sent, typed].filter((text) => text.trim()).join('\n');
