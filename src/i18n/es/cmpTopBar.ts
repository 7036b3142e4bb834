export const cmpTopBar = {};
