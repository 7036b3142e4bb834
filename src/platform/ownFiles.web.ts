/** A browser keeps no files for the app. */
export const eraseFiles = async (): Promise<void> => undefined;
