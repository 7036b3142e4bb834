/** A record whose area has no rules yet: it is carried, shown by nobody and never changed on the way. */
export type OpenRecord = { id?: string; [field: string]: unknown };
