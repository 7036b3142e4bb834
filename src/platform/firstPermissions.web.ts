/** A browser only asks right after a tap, so each permission is asked for where it is needed. */
export const FIRST_PERMISSIONS: readonly (() => Promise<unknown>)[] = [];
