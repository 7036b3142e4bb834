/** There is no such setting for a page. */
export const mayPutAppToSleep = async (): Promise<boolean> => false;
