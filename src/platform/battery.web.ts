/** A page that isn't open does nothing anyway. */
export const mayPutAppToSleep = async (): Promise<boolean> => false;
