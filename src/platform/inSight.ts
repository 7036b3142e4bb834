/** Animations run outside the script on a phone, so nothing has to stop them out of sight. */
export const watchSight = (_element: unknown, _tell: (isInSight: boolean) => void): (() => void) | null =>
  null;
