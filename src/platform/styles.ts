// The phone's toolkit writes no rules.
export {};
