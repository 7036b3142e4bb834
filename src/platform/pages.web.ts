/** A browser lets no app read the pages of others. */
export const canFetchPages = false;
