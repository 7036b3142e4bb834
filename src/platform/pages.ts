/** Whether the pages of others can be read from here. */
export const canFetchPages = true;
