/** One value that changes while the app runs, for those who want to hear of it. Nothing of it is stored. */
export type Cell<T> = {
  peek: () => T;
  set: (value: T) => void;
  subscribe: (tell: () => void) => () => void;
};

export function createCell<T>(initial: T): Cell<T> {
  let value = initial;
  const listeners = new Set<() => void>();
  return {
    peek: () => value,
    set(next) {
      if (Object.is(value, next)) return;
      value = next;
      for (const tell of [...listeners]) tell();
    },
    subscribe(tell) {
      listeners.add(tell);
      return () => listeners.delete(tell);
    },
  };
}
