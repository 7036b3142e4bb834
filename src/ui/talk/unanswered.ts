/**
 * The text field's content when a message wasn't answered: the message returns above what was typed since. An example
 * that was tapped several times is there once.
 */
export function withUnanswered(sent: string, typed: string): string {
  const isThere = `${typed}\n`.startsWith(`${sent}\n`);
  return isThere ? typed : [sent, typed].filter((text) => text.trim()).join('\n');
}
