/** A phone runs animations outside the script. Only the browser needs the file beside this one. */
export {};
