/** Runs work that only one window of the app may do at a time. On a phone there is only one. */
export const inOneWindow = (_name: string, work: (isFirst: boolean) => Promise<void>): Promise<void> =>
  work(true);
