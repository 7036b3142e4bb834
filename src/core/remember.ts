import { grouped } from './lists';
import { zoneNow } from './zone';

/**
 * Keeps the last answer of a costly pure function and gives it again while every argument is the same one.
 * Records are never changed in place, so a new list or record is a new identity. In another time zone everything is worked
 * out anew: a moment may lie on another day there.
 */
export function remember<A extends unknown[], R>(compute: (...args: A) => R): (...args: A) => R {
  let last: { args: A; result: R; zone: number } | null = null;
  return (...args) => {
    const known = last;
    if (
      known &&
      known.zone === zoneNow() &&
      known.args.length === args.length &&
      args.every((arg, at) => Object.is(arg, known.args[at]))
    ) {
      return known.result;
    }
    const result = compute(...args);
    last = { args, result, zone: zoneNow() };
    return result;
  };
}

/** The same for a function of many arguments, which it takes by their names. */
export function rememberNamed<F extends object, R>(compute: (fields: F) => R): (fields: F) => R {
  let last: { fields: F; result: R; zone: number } | null = null;
  return (fields) => {
    const known = last;
    const names = Object.keys(fields) as (keyof F)[];
    if (
      known &&
      known.zone === zoneNow() &&
      Object.keys(known.fields).length === names.length &&
      names.every((name) => Object.is(fields[name], known.fields[name]))
    ) {
      return known.result;
    }
    const result = compute(fields);
    last = { fields, result, zone: zoneNow() };
    return result;
  };
}

/** The same for a function of a short text, of which there are few: colours, names. Every answer is kept for good. */
export function rememberText<R>(compute: (text: string) => R): (text: string) => R {
  const known = new Map<string, R>();
  return (text) => {
    let answer = known.get(text);
    if (answer === undefined) {
      answer = compute(text);
      known.set(text, answer);
    }
    return answer;
  };
}

/** The same for a function of one record or list, whose answer lives as long as that record does. */
export function rememberFor<K extends object, R>(compute: (key: K) => R): (key: K) => R {
  const known = new WeakMap<K, { result: R; zone: number }>();
  return (key) => {
    const hit = known.get(key);
    if (hit?.zone === zoneNow()) return hit.result;
    const result = compute(key);
    known.set(key, { result, zone: zoneNow() });
    return result;
  };
}

/** The records of a list by their day, or by whatever `keyOf` says. Each list is gone through once, however often it is asked. */
export const groupedBy = <T, K>(keyOf: (record: T) => K) =>
  rememberFor((list: readonly T[]): ReadonlyMap<K, readonly T[]> => grouped(list, keyOf));
