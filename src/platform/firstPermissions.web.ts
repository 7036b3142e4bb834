/** A browser answers such questions only where the user has just touched something: there they are asked. */
export const FIRST_PERMISSIONS: readonly (() => Promise<unknown>)[] = [];
