/**
 * A normaliser that reads each record once. What came out of it is whole, so it is given back as it is:
 * reading ten years of records again after one of them changed costs as much as reading that one.
 */
export function readOnce<T extends object | null>(
  read: (raw: Record<string, unknown>) => T,
): (raw: Record<string, unknown>) => T {
  const known = new WeakMap<object, T>();
  return (raw) => {
    const hit = known.get(raw);
    if (hit !== undefined) return hit;
    const whole = read(raw);
    known.set(raw, whole);
    if (whole) known.set(whole, whole);
    return whole;
  };
}
