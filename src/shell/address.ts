/** On the phone screens have no addresses. Links from outside are handled in `links.ts`. */
export const linking = undefined;
export const nameWindow = (_route?: string): void => {};
