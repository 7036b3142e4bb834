const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Whether two values would be the same text as JSON, whatever the order of their fields. */
function same(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (!isObject(a) || !isObject(b) || Array.isArray(a) !== Array.isArray(b)) return false;
  const keys = Object.keys(a);
  return (
    keys.length === Object.keys(b).length &&
    keys.every((key) => Object.hasOwn(b, key) && same(a[key as keyof typeof a], b[key as keyof typeof b]))
  );
}

/**
 * A normaliser that reads each record once. One that is whole already is answered itself, so reading ten years
 * of records again after one of them changed costs as much as reading that one, and none is written anew.
 */
export function readOnce<T extends object | null>(
  read: (raw: Record<string, unknown>) => T,
): (raw: Record<string, unknown>) => T {
  const known = new WeakMap<object, T>();
  return (raw) => {
    const hit = known.get(raw);
    if (hit !== undefined) return hit;
    const made = read(raw);
    const whole = same(made, raw) ? (raw as T) : made;
    known.set(raw, whole);
    if (whole) known.set(whole, whole);
    return whole;
  };
}
