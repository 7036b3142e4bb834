/**
 * Calls back when the device has a connection again. Android doesn't tell an app without a module of its own, so there it
 * is noticed with the next try.
 */
export const onReconnected =
  (_listener: () => void): (() => void) =>
  () => {};
