/**
 * The text field's content when a message wasn't answered: the message returns above what was typed since. An example
 * that was tapped again is there once.
 */
export const withUnanswered = (sent: string, typed: string): string =>
  [...new Set([sent, typed])].filter((text) => text.trim()).join('\n');
