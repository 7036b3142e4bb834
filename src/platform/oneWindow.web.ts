/**
 * Runs work that only one window of the app may do at a time. The others wait, and go on with it when that window is
 * closed: `isFirst` is false for them. Without a secure connection a page can't know of the others.
 */
export async function inOneWindow(name: string, work: (isFirst: boolean) => Promise<void>): Promise<void> {
  const { locks } = navigator;
  if (!locks) return work(true);
  const isDone = await locks.request(name, { ifAvailable: true }, async (lock) => {
    if (lock) await work(true);
    return lock !== null;
  });
  if (!isDone) await locks.request(name, () => work(false));
}
