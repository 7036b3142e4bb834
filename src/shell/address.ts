/** On the phone the app has no address: links from outside are events. */
export const linking = undefined;
export const nameWindow = (_route?: string): void => {};
