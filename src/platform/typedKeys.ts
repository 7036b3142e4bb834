/** Follows what is typed outside of text fields, while the keys on the screen can be seen. On a phone nothing is. */
export const followKeys =
  (_keys: () => unknown, _onKey: (key: string) => boolean): (() => void) =>
  () => {};
