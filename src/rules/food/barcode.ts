type Code = string | null | undefined;

/** The digits of a product code, 8 to 14 of them; null for anything else that a camera or a person reads. */
export function readBarcode(value: Code): string | null {
  const digits = String(value ?? '').replace(/[\s-]/g, '');
  return /^\d{8,14}$/.test(digits) ? digits : null;
}

/** The same product is printed with and without zeros in front. */
const bare = (code: Code) =>
  String(code ?? '')
    .replace(/[\s-]/g, '')
    .replace(/^0+/, '');

export const isSameCode = (one: Code, other: Code): boolean => bare(one) !== '' && bare(one) === bare(other);
