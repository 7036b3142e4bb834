// A browser has its own random source.
export {};
