// Only the browser needs this: there every style becomes a CSS rule.
export {};
