/** The phone moves what it draws beside the script, so that nobody has to know whether it is seen. */
export const watchSight = (_element: unknown, _tell: (isInSight: boolean) => void): (() => void) | null =>
  null;
