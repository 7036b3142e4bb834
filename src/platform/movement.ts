/** The phone moves what is animated beside the script; there is nothing to add. */
export {};
