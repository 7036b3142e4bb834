/** The key that deletes the last character. */
export const BACK = 'back';

/** The text after another key: at most one decimal mark and two decimals, no leading zeros. */
export function afterKey(typed: string, key: string, { decimals = 2, digits = 9 } = {}): string {
  if (key === BACK) return typed.slice(0, -1);
  const [whole = '', rest] = typed.split('.');
  if (key === '.') return rest === undefined && decimals > 0 ? `${whole || '0'}.` : typed;
  if (rest !== undefined) return rest.length < decimals ? typed + key : typed;
  return whole.length < digits ? whole.replace(/^0$/, '') + key : typed;
}
